// All reference tables that the game plays by, in the order in which they build on each other.
#pragma once

#include <span>

namespace bowling {

/// One manager each, so that the title can go on moving between them.
std::span<void (*const)()> TitleTables();
/// For tools and scripts: all of them at once, unless they are there. New records would make the player's things strange to him.
void LoadTitleTables();

}  // namespace bowling
