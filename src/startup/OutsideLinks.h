// Where the game sends its players outside itself.
#pragma once

namespace bowling {

/// Its page in the store.
void OpenStorePage();
/// A letter to the support that says whose game it is, and which version.
void OpenSupportMail();

}  // namespace bowling
