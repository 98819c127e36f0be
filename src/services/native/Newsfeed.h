// The bridge to the publisher's board of news.
#pragma once

#include "services/native/osservices.h"

#include <memory>
#include <string>

namespace bowling {

// Declared ahead because the implementations take a reference to it, while the manager in turn
// holds an implementation.
class NewsfeedManager;

/// What a game can ask of the board. Without one nothing happens.
class NewsfeedImplementation {
public:
    // Virtual because the manager deletes its implementation through this base.
    virtual ~NewsfeedImplementation() = default;
    // The defaults do nothing and answer false or 0, so the manager needs no special case for an
    // implementation that cannot do something.
    virtual void StartNewsfeed(NewsfeedManager&) {}
    virtual void Reset() {}
    virtual bool IsRunning() { return false; }
    virtual bool ShowBoard() { return false; }
    virtual bool ShowUrgentBoard() { return false; }
    virtual bool CanShowUrgentBoard() { return false; }
    virtual void DismissBoard() {}
    virtual int  GetMessagesCount() { return 0; }
    virtual int  GetUnreadMessagesCount() { return 0; }
    virtual int  GetUnreadUrgentMessagesCount() { return 0; }
};
// Lives on the defaults alone and never keeps the manager it is given.
class FakeNewsfeedImplementation final : public NewsfeedImplementation {};

/// By the functions of the module.
class CApiNewsfeedImplementation final : public NewsfeedImplementation {
public:
    void StartNewsfeed(NewsfeedManager& manager) override;
    void Reset() override;
    bool IsRunning() override;
    bool ShowBoard() override;
    bool ShowUrgentBoard() override;
    bool CanShowUrgentBoard() override;
    void DismissBoard() override;
    int  GetMessagesCount() override;
    int  GetUnreadMessagesCount() override;
    int  GetUnreadUrgentMessagesCount() override;
};

/// Hears on the game's thread what the board does.
class NewsfeedManager {
public:
    virtual ~NewsfeedManager() = default;

    // Asked anew each time, like the other counts; nothing is cached here.
    int  TotalNews() const { return implementation->GetMessagesCount(); }
    int  UnreadNews() const { return implementation->GetUnreadMessagesCount(); }
    int  UnreadUrgents() const { return implementation->GetUnreadUrgentMessagesCount(); }
    // Both are needed: the board can be showable for an urgent message that has been read already,
    // and then there is no reason to press it on the player.
    bool AreThereShowableUrgents() const { return UnreadUrgents() > 0 && implementation->CanShowUrgentBoard(); }
    // Follows the board's reports, not the calls below: after ShowBoard it stays false until the
    // event of the appearance has run.
    bool IsShowingNewsfeed() const { return isShowingNewsfeed; }
    bool ShowBoard() { return implementation->ShowBoard(); }
    bool ShowUrgentBoard() { return implementation->ShowUrgentBoard(); }
    void DismissBoard() { implementation->DismissBoard(); }
    bool CanShowUrgentBoard() const { return implementation->CanShowUrgentBoard(); }
    bool IsRunning() const { return implementation->IsRunning(); }
    void Reset() { implementation->Reset(); }

    // ---- how the board behaves: the module keeps that to itself
    void SetPayingUser(bool isPaying) { os_newsfeed_setPayingUser(isPaying); }
    int  GetMinimumSessionDuration() const { return os_newsfeed_minimumSessionDuration(); }
    void SetMinimumSessionDuration(int seconds) { os_newsfeed_setMinimumSessionDuration(seconds); }
    int  GetUrgentMessagesDelay() const { return os_newsfeed_urgentMessagesDelay(); }
    void SetUrgentMessagesDelay(int seconds) { os_newsfeed_setUrgentMessagesDelay(seconds); }
    void SetStyle(bool isDark, bool isSquared) { os_newsfeed_setStyle(isDark, isSquared); }
    void SetVideoMinimumOS(uint32_t os, uint32_t a, uint32_t b, uint32_t c) { os_newsfeed_setVideoMinimumOS(os, a, b, c); }
    void SetVideoMinimumMemory(uint32_t minMemory) { os_newsfeed_setVideoMinimumMemory(minMemory); }
    void SetCanShowVideo(bool isEnabled) { os_newsfeed_setCanShowVideo(isEnabled); }
    void SetSandBox(bool mode) { os_newsfeed_setSandBox(mode); }
    void SetNativeLogsEnabled(bool isEnabled) { os_newsfeed_setLogsEnabled(isEnabled); }
    void SetShowBadge(bool mode) { os_newsfeed_setShowBadge(mode); }
    void SetLanguage(std::string_view currentLangId) {  ///< what it does not know reads as English
        // Each code takes three characters with its blank, so the place divided by 3 is the number
        // of the language: "de" stands at 9 and gives 3, "pt" at 15 gives 5. This counts on
        // two-letter codes, as a part of one would be found too. The order of the list is the
        // module's numbering and must not change.
        const size_t place = std::string_view("en fr it de es pt").find(currentLangId);
        os_newsfeed_setLanguage(place == std::string_view::npos ? 0 : static_cast<uint32_t>(place / 3));
    }

    // This and the next two are called by the posted events, so they may touch the game's state
    // without a lock.
    void         OnBoardDidAppear() { isShowingNewsfeed = true; }
    void         OnBoardDidDisappear() { isShowingNewsfeed = false; }
    // For derived classes that want to show the number. The call comes from a posted event and not
    // from within the constructor, where an override would not be reached yet.
    virtual void OnUnreadMessagesCountChanged(int /*count*/) {}

protected:
    // Protected, so that only a derived class can be made. The implementation exists by now, since
    // members are initialised before this body.
    NewsfeedManager() { implementation->StartNewsfeed(*this); }

private:
    const std::unique_ptr<NewsfeedImplementation> implementation    = std::make_unique<CApiNewsfeedImplementation>();
    bool                                          isShowingNewsfeed = false;
};

}  // namespace bowling
