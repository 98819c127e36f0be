#pragma once

namespace bowling {

/// Opens the equipment shop on its longest list, scrolls it, and looks at an alley. Prints one line of JSON: milliseconds until
/// the list stands, and frames a second of the other two.
int BenchShop();

}  // namespace bowling
