#pragma once

namespace bowling {

/// What players' dearest requests take, and how long an honest player waits while sixty others send them; prints it as JSON.
int BenchCrowd();

}  // namespace bowling
