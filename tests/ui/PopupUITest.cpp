/*
 * Opens the game's ready-made popups through PopupUI and checks what their buttons, the back key
 * and their labels do. The fixture provides two actions that write into one record; a test hands
 * them to a popup, presses something and compares the record. Several tests stack or queue popups
 * to see that one does not take over the answer or the content of another. Many checks rely on
 * FindObject giving nothing for an object that is not shown.
 */
#include "core/define/Rewards.h"
#include "ui/PopupUI.h"

#include "Stage.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"
#include "engine/widgets/Label.h"
#include "ui/PanelBtnBack.h"
#include "ui/PrefabManager.h"
#include "ui/notices/PanelPopupFail.h"

namespace bowling {
namespace {

using Stack = UIPopupPanelManager;

/// Remembers what was called.
struct Calls : Component {
    std::string said;
    void        Ok() { said += "ok "; }
    void        No() { said += "no "; }
    // Empties the record as it is read, so "" afterwards means that nothing was called since the
    // last look.
    std::string Told() { return std::exchange(said, {}); }
};
COMPONENT(Calls, Component)

class Popups : public ScreenTest {
protected:
    Calls*   calls = nullptr;
    // Both write to the same Calls, so the record also shows in which order they ran.
    Action<> ok, no;

    void SetUp() override {
        ScreenTest::SetUp();
        calls = Object::Create("Calls")->Add<Calls>();
        ok = Bind<&Calls::Ok>(calls), no = Bind<&Calls::No>(calls);
    }
    // A label that is not shown gives an empty text, so the comparison fails instead of the test
    // crashing.
    static std::string TextOf(std::string_view label) {
        const Object* object = FindObject(label);
        return object ? object->Get<Label>()->Text() : "";
    }
};

TEST_F(Popups, NoticesDoWhatTheirButtonsSay) {
    struct Case {
        std::function<void()> open;
        const char *          button, *told, *hidden;  // an empty button is the back key
    };
    // The back key stands for the one button if a notice has just ok, and for no if it has both.
    // With a friend's request it calls neither, though both actions are given: the popup just
    // closes.
    for (const auto& [open, button, told, hidden] : std::initializer_list<Case>{
             {[&] { PopupUI::OpenQuitGame(ok); }, "btnYes", "ok ", "btnOkCenter"},
             {[&] { PopupUI::OpenQuitGame(ok); }, "btnNo", "", "btnOkCenter"},
             {[&] { PopupUI::OpenNotice("A", "B", ok); }, "btnOkCenter", "ok ", "btnYes"},
             {[&] { PopupUI::OpenNotice("A", "B", ok); }, "", "ok ", "btnYes"},
             {[&] { PopupUI::OpenDisconnect(ok); }, "", "ok ", "btnYes"},
             {[&] { PopupUI::OpenServerMaintenance("A", 0, 0, ok); }, "", "ok ", "btnYes"},
             {[&] { PopupUI::OpenNotice("A", "B", {}, no); }, "btnOkCenter", "", "btnNo"},
             {[&] { PopupUI::OpenNotice("A", "B", {}, no); }, "", "no ", "btnNo"},
             {[&] { PopupUI::OpenNotice("A", "B", ok, no); }, "btnNo", "no ", "btnOkCenter"},
             {[&] { PopupUI::OpenNoNetwork(ok, no); }, "", "no ", "btnOkCenter"},
             {[&] { PopupUI::OpenAcceptFriendRequest("Ann", ok, no); }, "btnDecline", "no ", "btnOkCenter"},
             {[&] { PopupUI::OpenAcceptFriendRequest("Ann", ok, no); }, "", "", "btnOkCenter"},
             {[&] { PopupUI::OpenFriendBusy(1806, ok, no); }, "btnCancel", "no ", "btnOkCenter"},
             {[&] { PopupUI::OpenFriendBusy(1806, ok); }, "", "", "btnRetry"},
             {[&] { PopupUI::OpenBanNotice("A", ok, no); }, "btnBanClose", "no ", "btnOkCenter"},
         }) {
        open();
        // Gives the popup time to come in before its buttons are looked for and pressed.
        RunFor(0.5f);
        EXPECT_FALSE(FindObject(hidden)) << hidden;
        if (*button)
            Press(button);
        else
            PressBack();
        EXPECT_EQ(calls->Told(), told) << button;
        // Whatever the answer was, the notice has to be closed, or it would be in the way of the
        // next case.
        EXPECT_FALSE(PopupUI::IsPopupFail());
    }
    PopupUI::OpenNoNetwork(ok, no);
    // The later presses arrive two frames apart, while the popup may still be closing.
    for (int i = 0; i < 3; ++i) Input::PressBack(), RunFrames(2);
    EXPECT_EQ(calls->Told(), "no ") << "once, however often the key is pressed";
    RunFor(0.5f);
    PopupUI::OpenBanNotice("A", ok, no);
    Press("btnBanQnA");
    EXPECT_EQ(calls->Told(), "ok ");
    EXPECT_TRUE(PopupUI::IsPopupFail()) << "the questions leave it open";
}

/// Opens the next popup as the answer to the last one.
struct Follower : Component {
    void Notice() { PopupUI::OpenNotice("Second", ""); }
    void Confirm() { PopupUI::OpenConfirmation("Second", "", {}); }
};
COMPONENT(Follower, Component)

TEST_F(Popups, StayWhenTheAnswerHasOpenedThemAgain) {
    auto* follower = Object::Create("Follower")->Add<Follower>();
    // The answer opens the same popup that the press is about to close. The closing must not take
    // the new notice along, so its title is the one to be found.
    PopupUI::OpenNotice("First", "", Bind<&Follower::Notice>(follower));
    Press("btnOkCenter");
    EXPECT_EQ(TextOf("labelNoticeTitle"), "Second");
    PopupUI::ClosePopupFail();
    // The confirmation is a popup of its own with its own labels, so it needs the same check.
    PopupUI::OpenConfirmation("First", "", Bind<&Follower::Confirm>(follower));
    Press("btnYes");
    EXPECT_EQ(TextOf("labelTitle"), "Second");
}

TEST_F(Popups, AQuestionOutlastsTheNewsThatComeOverIt) {
    PopupUI::OpenNotice("Again?", "", ok, no);
    PopupUI::OpenServerMessage("News", "");
    // This button belongs to the news, which have come over the question. Pressing it may not
    // answer the question, which comes back with its own buttons and still holds its actions.
    Press("btnOkCenter");
    EXPECT_EQ(calls->Told(), "");
    Press("btnNo");
    EXPECT_EQ(calls->Told(), "no ");
    EXPECT_FALSE(PopupUI::IsPopupFail());

    // Of two questions the later one counts.
    PopupUI::OpenNotice("Again?", "", ok, no);
    PopupUI::OpenServerMessage("News", "");
    PopupUI::OpenNoNetwork(ok, no);
    // One press leaves nothing open: neither the news nor the first question comes back after the
    // later one.
    Press("btnRetry");
    EXPECT_EQ(calls->Told(), "ok ");
    EXPECT_FALSE(PopupUI::IsPopupFail());
}

TEST_F(Popups, NewsComeAgainUntilTheyAreRead) {
    PopupUI::OpenNews("First", "");
    RunFor(0.5f);
    // The second news have to wait, as the first are still shown. CloseAll then takes the first
    // away unread, so both are still owed and come in their old order.
    PopupUI::OpenNews("Second", "");
    Stack::CloseAll();  // a match begins
    for (const char* title : {"First", "Second"}) {
        RunFor(0.5f);
        EXPECT_EQ(TextOf("labelServerMessageTitle"), title);
        PressBack();
    }
    RunFor(0.5f);
    EXPECT_FALSE(PopupUI::IsPopupFail());
}

TEST_F(Popups, APurchaseThatHangsIsToldOfOnce) {
    PopupUI::OpenPurchaseErrorGuide(ok);
    // The guide is already open, so this call changes nothing: no second level appears, and the
    // press below still runs ok.
    PopupUI::OpenPurchaseErrorGuide(no);
    EXPECT_EQ(Stack::CurrentLevel(), 1);
    Press("btnOkCenter");
    EXPECT_EQ(calls->Told(), "ok ");
    // Once answered, the guide may open again.
    PopupUI::OpenPurchaseErrorGuide(no);
    EXPECT_TRUE(PopupUI::IsPopupFail());
}

TEST_F(Popups, RewardsComeOneAfterAnother) {
    using enum CommonDefine::RewardCostType;
    PopupUI::OpenRewardPopup(Chip, 1, 0);
    PopupUI::OpenRewardPopup(Gold, 2, 0);
    PopupUI::OpenRewardPopup(ConsumeItem, 3, 5);
    // Three rewards are asked for at once, and each has to wait for the button of the one before
    // and then show its own amount.
    for (const auto& [picture, amount] : {std::pair("rewardChip", "×1"), {"rewardCash", "×2"}, {"rewardItemNoGutter", "×3"}}) {
        RunFor(0.5f);
        EXPECT_EQ(TextOf("labelCost"), amount);
        // Just the picture of this reward may be visible; one left over from the reward before
        // would be found here.
        for (const char* one : {"rewardChip", "rewardCash", "rewardItemNoGutter"})
            EXPECT_EQ(FindObject(one) != nullptr, one == std::string_view(picture)) << amount;
        Press("btnOk");
    }
    EXPECT_FALSE(FindObject("PanelPopupHooray"));

    // Whoever has invited friends gets both: congratulations, and then the reward.
    PopupUI::OpenCongratulations("Thanks");
    PopupUI::OpenRewardPopup(Gold, 5, 0);
    RunFor(0.5f);
    // The reward is held back while the congratulations are open and shows once they are answered.
    EXPECT_FALSE(FindObject("PanelPopupHooray"));
    Press("btnOkCenter");
    RunFor(0.5f);
    EXPECT_EQ(TextOf("labelCost"), "×5");
    Press("btnOk");

    // One that waits behind another popup of its level keeps what it is to show.
    const Ref<UIPopupPanel> reward = dynamic_cast<UIPopupPanel*>(Prefabs().Get(PrefabManager::Entry::panelPopupHooray));
    // The reward popup still holds ×5 from before and now waits behind this one. The reward of 4
    // arrives meanwhile and must not overwrite it, so ×5 is what appears first.
    PopupUI::OpenCongratulations("Busy");
    Stack::Play(reward);
    PopupUI::OpenRewardPopup(Gold, 4, 0);
    RunFor(0.5f);
    EXPECT_FALSE(reward->IsActive());
    Press("btnOkCenter");
    EXPECT_EQ(TextOf("labelCost"), "×5");
}

TEST_F(Popups, TouchDefenceClosesAtTheFirstDelay) {
    PopupUI::OpenTouchDefence(10);
    RunFor(1);
    // Asking again with 0 adds no level and does not change the end set by the first call: the
    // blocker is there at 9.8 s and gone at 10.2 s.
    PopupUI::OpenTouchDefence(0);
    EXPECT_EQ(Stack::CurrentLevel(), 1);
    RunFor(8.8f);
    EXPECT_TRUE(FindObject("PanelTouchDefence"));
    RunFor(0.4f);
    EXPECT_FALSE(FindObject("PanelTouchDefence"));
}

TEST_F(Popups, InvitationsAppearOnceADay) {
    AccountManager& account = *AccountManager::Instance();
    // Tells whether the call opened something and clears the stack, so that the next call is
    // judged by itself.
    const auto      shows   = [](bool isDaily) {
        PopupUI::OpenInviteFriendFacebook(isDaily);
        const bool isShown = Stack::CurrentLevel() > 0;
        Stack::CloseAll();
        return isShown;
    };
    WallClock::Set(DateTime(2026, 12, 23, 12));
    EXPECT_FALSE(shows(true)) << "not connected";
    account.FacebookID = "7";
    EXPECT_TRUE(shows(true));
    EXPECT_FALSE(shows(true));
    // The limit of one a day applies to the daily call; a call that is not daily opens all the
    // same.
    EXPECT_TRUE(shows(false));
    // Just over twelve hours later, but on the next date: it is the calendar day that counts, not
    // 24 hours.
    WallClock::Set(DateTime(2026, 12, 24, 0, 1));
    EXPECT_TRUE(shows(true));
    // With 40 friends invited, not even the call that ignores the day opens anything.
    account.InviteFriendCount = 40;
    EXPECT_FALSE(shows(false));
}

TEST_F(Popups, TheWelcomeGiftTellsWhatTheAccountGot) {
    AccountManager& account = *AccountManager::Instance();
    // The chips exceed what 32 bits can hold and must be shown in full. The amounts are set before
    // the panel is made and played.
    account.LoginCash = 25, account.LoginChip = 5'000'000'000, account.LoginTicket = 3;
    Stack::Play(Template::Load("UI/OutGame/Prefabs/PanelWelcomeGift")->Copy<UIPopupPanel>());
    RunFor(0.5f);
    for (const auto& [label, text] : {std::pair("labelCash", "25"), {"labelChip", "5000000000"}, {"labelTicket", "3"}})
        EXPECT_EQ(TextOf(label), text);
    Press("btnOk");
    EXPECT_FALSE(FindObject("PanelWelcomeGift"));
}

TEST_F(Popups, TheBackButtonRunsWhatWasAddedUntilItGoes) {
    const Ref<PanelBtnBack> back = Prefabs().panelBtnBack();
    Stack::Play(back);
    // The same action is added twice and runs twice, in the order of adding.
    for (const Action<>& handler : {ok, no, ok}) back->AddBackBtnClickDelegate(handler);
    RunFor(0.5f);
    Press("btnBack");
    EXPECT_EQ(calls->Told(), "ok no ok ");
    // Takes away one of the two equal entries, the later one: "ok no ok " becomes "ok no ", not
    // "no ok ".
    back->DeleteBackBtnClickDelegate(Bind<&Calls::Ok>(calls));
    PressBack();
    EXPECT_EQ(calls->Told(), "ok no ");
    PopupUI::OpenConfirmation("Covers it", "", {});
    RunFor(0.5f);
    // The key goes to the popup on top, which closes; the back button below it must not run its
    // handlers as well.
    PressBack();
    EXPECT_EQ(calls->Told(), "");
    EXPECT_FALSE(FindObject("PanelPopupConfirmation"));
    back->OutNow();
    // Called directly after the button has gone, it must find no handlers left to run.
    back->Back();
    EXPECT_EQ(calls->Told(), "");
}

}  // namespace
}  // namespace bowling
