#pragma once

namespace bowling {

/// Starts the game as a player does who comes back, against a server of its own, and prints one line of JSON: milliseconds until
/// the lobby is drawn, frames a second of the living lobby, the game's own work in a frame, and how much memory it takes.
int BenchLobby();

}  // namespace bowling
