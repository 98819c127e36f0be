// The bridge to the publisher's board of news.
#pragma once

#include <memory>
#include <string>

namespace bowling {

class NewsfeedManager;

/// What a game can ask of the board. Without one nothing happens.
class NewsfeedImplementation {
public:
    virtual ~NewsfeedImplementation() = default;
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

    int  TotalNews() const { return implementation->GetMessagesCount(); }
    int  UnreadNews() const { return implementation->GetUnreadMessagesCount(); }
    int  UnreadUrgents() const { return implementation->GetUnreadUrgentMessagesCount(); }
    bool AreThereShowableUrgents() const { return UnreadUrgents() > 0 && implementation->CanShowUrgentBoard(); }
    bool IsShowingNewsfeed() const { return isShowingNewsfeed; }
    bool ShowBoard() { return implementation->ShowBoard(); }
    bool ShowUrgentBoard() { return implementation->ShowUrgentBoard(); }
    void DismissBoard() { implementation->DismissBoard(); }

    void         OnBoardDidAppear() { isShowingNewsfeed = true; }
    void         OnBoardDidDisappear() { isShowingNewsfeed = false; }
    virtual void OnUnreadMessagesCountChanged(int /*count*/) {}

protected:
    NewsfeedManager() { implementation->StartNewsfeed(*this); }

private:
    const std::unique_ptr<NewsfeedImplementation> implementation    = std::make_unique<CApiNewsfeedImplementation>();
    bool                                          isShowingNewsfeed = false;
};

}  // namespace bowling
