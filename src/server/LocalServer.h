#pragma once

#include <cstdint>

namespace bowling {

/// The operator's side on this machine: web API and game server. Serves until the process is asked to end, and returns its
/// exit code. Without a port for the web it takes the settings'. What it knows lies below server/ in the data folder; files/
/// there holds what is handed out. Matches run so many times as fast as real time.
int RunLocalServer(int gamePort, int webPort, double pace = 1);

}  // namespace bowling
