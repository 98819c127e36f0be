#pragma once

#include "engine/storage/Files.h"
#include "net/session/Link.h"
#include "server/rooms/GameServer.h"

#include <atomic>
#include <thread>

namespace bowling {

/// A game server that serves on a thread of its own, with folders that vanish.
struct LiveServer {
    explicit LiveServer(double pace = 1) {
        game.SetPace(pace);
        thread = std::thread([this] {
            while (!mustEnd) {
                game.FrameMove();
                Link::WaitForTraffic(game.Pause());
            }
        });
    }
    ~LiveServer() {
        mustEnd = true;
        Link::Wake();
        thread.join();
    }

    const bool        isScratch = (engine::Files::UseScratchFolders(), true);
    Database          database{engine::Files::DataFolder() + "/accounts.db"};
    Accounts          accounts{database};
    GameServer        game{0, accounts};
    std::atomic<bool> mustEnd = false;
    std::thread       thread;
};

}  // namespace bowling
