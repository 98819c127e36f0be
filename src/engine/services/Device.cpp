/*
 * Reads the machine's facts from the system and hands links to the desktop, or to the log when no
 * window is shown. ShareText and ShowPage both go through OpenLink, so its list of schemes binds
 * them too. Installed apps and the advertising id depend on the mood instead.
 */
#include "engine/services/Device.h"

#include "engine/draw/Window.h"
#include "engine/formats/EscapeUrl.h"
#include "engine/log/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Words.h"

#include <spawn.h>
#include <sys/utsname.h>
#include <sys/wait.h>
#include <unistd.h>
#include <thread>

namespace engine {

namespace {

/// By the program that the desktop keeps for it. It gets the address as one word, which no shell reads.
bool OpenOnDesktop(const std::string& address) {
    // Writable copies, because the argument list takes char* and not const char*; it must end with
    // a null pointer.
    std::string name = "xdg-open", word = address;
    char*       words[] = {name.data(), word.data(), nullptr};
    pid_t       process = 0;
    if (posix_spawnp(&process, words[0], nullptr, nullptr, words, environ) != 0) {
        LogWarning("this desktop has no xdg-open; ", address, " stays closed");
        return false;
    }
    // An ended child stays a zombie until it is waited for; a thread of its own does this without
    // holding up the game.
    std::thread([process] { waitpid(process, nullptr, 0); }).detach();
    return true;
}

class ThisMachine final : public Device, StandIn {
public:
    ThisMachine() : StandIn("Device", Mood::Fails) {}

    Facts GetFacts() const override {
        utsname system{};
        uname(&system);
        const std::string model = Files::Read("/sys/devices/virtual/dmi/id/product_name").value_or("");
        // A missing or empty file gives "computer". Memory is multiplied in 64 bits before the
        // shift: 4194304 pages of 4096 bytes give 16384 megabytes.
        return {.model           = model.empty() ? "computer" : std::string(Trimmed(model)),
                .processor       = system.machine,
                .system          = std::string(system.sysname) + " " + system.release,
                .cores           = static_cast<int>(std::thread::hardware_concurrency()),
                .memoryMegabytes = int64_t{sysconf(_SC_PHYS_PAGES)} * sysconf(_SC_PAGE_SIZE) >> 20};
    }
    bool OpenLink(const std::string& address) override {
        const auto isKnown = [&](std::string_view scheme) { return address.starts_with(scheme); };
        if (!isKnown("http://") && !isKnown("https://") && !isKnown("mailto:") && !isKnown("market:")) return false;
        // Market links are only logged, even with a window, and still count as opened.
        if (Window::IsShown() && !isKnown("market:")) return OpenOnDesktop(address);
        LogInfo("would open ", address);
        return true;
    }
    bool ShareText(const std::string& app, const std::string& subject, const std::string& text) override {
        if (!app.empty() && !IsInstalled(app)) return false;
        // Escaped so that an & in the text does not start another field of the mail link.
        return OpenLink("mailto:?subject=" + EscapeUrl(subject) + "&body=" + EscapeUrl(text));
    }
    bool IsInstalled(const std::string&) const override { return CurrentMood() == Mood::Succeeds; }
    bool AskAdvertisingId(Action<const std::string&, bool> done) override {
        // Returns before Answer, so done is never called after false.
        if (CurrentMood() == Mood::Fails) return false;
        Answer([done](bool) { done("this-machine", true); });
        return true;
    }
    bool ShowPage(const std::string& address, Margins) override { return OpenLink(address); }
    void ClosePage() override {}
};

}  // namespace

std::unique_ptr<Device> Device::MakeStandIn() { return std::make_unique<ThisMachine>(); }

}  // namespace engine
