#pragma once

namespace bowling {

/// All that rooms read, the same as the clients. What is loaded already stays, for others hold its rows.
void LoadTables();

}  // namespace bowling
