#include "server/GameServer.h"

#include <string>

/// `bowling server [port]` serves games, `bowling guest [port] [address]` looks at such a server.
int main(int argc, char** argv) {
    std::string mode = argc > 1 ? argv[1] : "", address = argc > 3 ? argv[3] : "127.0.0.1";
    auto        port = static_cast<uint16_t>(argc > 2 ? std::atoi(argv[2]) : 32100);
    if (mode == "server") return bowling::RunGameServer(port);
    if (mode == "guest") return bowling::RunGuest(address, port);
    return 0;
}
