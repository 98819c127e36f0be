// All reference tables that the game plays by, in the order in which they build on each other.
#pragma once

#include <span>

namespace bowling {

/// One manager each, so that the title can go on moving between them.
std::span<void (*const)()> TitleTables();
/// For tools and scripts: all of them at once, and only the first time.
void LoadTitleTables();

}  // namespace bowling
