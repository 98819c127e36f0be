#pragma once

#include "engine/objects/Action.h"
#include "engine/services/StandIn.h"

namespace engine {

/// The machine the game runs on, and what it can do outside the game.
class Device {
public:
    struct Facts {
        std::string model, processor, system;
        int         cores           = 0;
        int64_t     memoryMegabytes = 0;
    };
    struct Margins {
        int left, top, right, bottom;  ///< pixels
    };

    virtual ~Device() = default;
    static std::unique_ptr<Device> MakeStandIn();  ///< true facts; without a window links go to the log

    virtual Facts GetFacts() const = 0;
    /// Only http, https, mailto and market links are opened, and never by a shell.
    virtual bool OpenLink(const std::string& address) = 0;
    /// False if the app that is to get it is not installed; an empty one lets the player choose. On a desktop it is a mail.
    virtual bool ShareText(const std::string& app, const std::string& subject, const std::string& text) = 0;
    virtual bool IsInstalled(const std::string& app) const                                              = 0;
    /// The advertising id and whether it may be used. False if the machine has none: no answer comes then.
    virtual bool AskAdvertisingId(Action<const std::string&, bool> done) = 0;

    /// A page inside the game's window. False if nothing can show it.
    virtual bool ShowPage(const std::string& address, Margins margins) = 0;
    virtual void ClosePage()                                           = 0;
};

}  // namespace engine
