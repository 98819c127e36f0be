/*
 * Opens and closes popups for the rest of the game, each operation fetching its popup through
 * Prefabs. The notices share one PanelPopupFail: Notice calls the open method it is given on that
 * popup and passes the data along. Other popups go through Show, which hands over the data before
 * the popup is played. The touch defence adds a timer, kept on the PopupUI instance, that is
 * cancelled when the cover is closed by hand.
 */
#include "ui/PopupUI.h"

#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "ui/Doors.h"
#include "ui/notices/PanelPopupConfirmation.h"
#include "ui/notices/PanelPopupCongratulations.h"
#include "ui/notices/PanelPopupFail.h"

namespace bowling {

COMPONENT(PopupUI, Component)

using namespace doors;

// Each POPUP entry of the included list becomes an operation that shows one popup without data, so
// the macro has to be defined before the include.
#define POPUP(Operation, entry) \
    void PopupUI::Operation() { Show(Entry::entry); }
#include "ui/PlainPopups.inc"
#undef POPUP

// ---- notices -------------------------------------------------------------------------------------------------------

/// Does it on the notice popup, if that can be made.
template <class... Params, class... Data>
static void Notice(void (PanelPopupFail::*open)(Params...), Data&&... data) {
    // Params and Data are deduced separately, so an argument need only convert to what the method
    // takes, as the nullptr in OpenFriendBusy does.
    if (const Ref<PanelPopupFail> notice = Prefabs().panelPopupFail()) (notice.Get()->*open)(std::forward<Data>(data)...);
}

// Each NOTICE entry becomes an operation that takes just the ok handler. Further arguments of an
// entry are accepted but not used here.
#define NOTICE(Operation, open, ...) \
    void PopupUI::Operation(const VoidDelegate& ok) { Notice(&PanelPopupFail::open, ok); }
#include "ui/PlainNotices.inc"
#undef NOTICE

void PopupUI::OpenServerMessage(std::string title, std::string message, const VoidDelegate& ok) {
    Notice(&PanelPopupFail::OpenServerMessage, std::move(title), std::move(message), ok);
}
void PopupUI::OpenServerMaintenance(const std::string& message, int startUtcTime, int endUtcTime, const VoidDelegate& ok) {
    Notice(&PanelPopupFail::OpenServerMaintenance, message, startUtcTime, endUtcTime, ok);
}
void PopupUI::OpenNoNetwork(const VoidDelegate& retry, const VoidDelegate& PlayOffLine) {
    Notice(&PanelPopupFail::OpenNoNetwork, retry, PlayOffLine);
}
void PopupUI::OpenPurchaseErrorGuide(const VoidDelegate& ok) { Notice(&PanelPopupFail::OpenPurchaseErrorGuide, ok); }
void PopupUI::OpenAddFriendRequest(const std::string& name, int pid) { Notice(&PanelPopupFail::OpenAddFriendRequest, name, pid); }
void PopupUI::OpenAcceptFriendRequest(const std::string& username, const VoidDelegate& accept, const VoidDelegate& decline) {
    Notice(&PanelPopupFail::OpenAcceptFriendRequest, username, accept, decline);
}
void PopupUI::OpenFriendBusy(int errorCode, const VoidDelegate& retry, const VoidDelegate& cancel) {
    Notice(&PanelPopupFail::OpenFriendBusy, errorCode, retry, cancel, PanelPopupFail::ButtonState::RetryCancel);
}
// Without a cancel handler the notice gets the OK state instead of RetryCancel, and retry is still
// handed over.
void PopupUI::OpenFriendBusy(int errorCode, const VoidDelegate& retry) {
    Notice(&PanelPopupFail::OpenFriendBusy, errorCode, retry, nullptr, PanelPopupFail::ButtonState::OK);
}
void PopupUI::OpenAlreadyHaveBall(const VoidDelegate& ok, const VoidDelegate& cancel, const std::string& ballName) {
    Notice(&PanelPopupFail::OpenAlreadyHaveBall, ok, cancel, ballName);
}
void PopupUI::OpenCheckAgeMsg(std::string message, const VoidDelegate& ok) {
    Notice(&PanelPopupFail::OpenCheckAge, std::move(message), ok);
}
// Borrows the title of the offline notice and the description of the tournament one, and passes no
// handlers.
void PopupUI::OpenComingSoon() {
    OpenNotice(LocalMgr::Get("PopupFail_OffLine_Title"), LocalMgr::Get("PopupFail_Tournament_Desc"));
}
void PopupUI::OpenNotice(std::string title, std::string message, const VoidDelegate& ok, const VoidDelegate& cancel) {
    Notice(&PanelPopupFail::OpenNotice, std::move(title), std::move(message), ok, cancel);
}
void PopupUI::OpenBanNotice(const std::string& message, const VoidDelegate& qna, const VoidDelegate& cancel) {
    Notice(&PanelPopupFail::OpenBanNotice, message, qna, cancel);
}
// Closes whichever notice is up, since they all use this popup.
void PopupUI::ClosePopupFail() { CloseNow(Entry::panelPopupFail); }
bool PopupUI::IsPopupFail() {
    // Null if there is no such panel, which counts as not open.
    const UIPopupPanel* notice = PanelOf(Entry::panelPopupFail);
    return notice && notice->_activeSelf();
}

// ---- popups --------------------------------------------------------------------------------------------------------

void PopupUI::OpenConfirmation(std::string title, std::string message, const VoidDelegate& yes, const VoidDelegate& no) {
    const Ref<PanelPopupConfirmation> popup = Prefabs().panelPopupConfirmation();
    // Show makes the same check, but the handlers are set before it is reached.
    if (!popup) return;
    // The handlers go in before the popup is shown, so that its buttons do not answer with those
    // of an earlier question.
    popup->SetCallback(yes, no);
    Show(popup, &PanelPopupConfirmation::SetMsg, std::move(title), std::move(message));
}
void PopupUI::CloseConfirmation() { CloseNow(Entry::panelPopupConfirmation); }
void PopupUI::OpenCongratulations(std::string message, const VoidDelegate& ok) {
    Show(Prefabs().panelPopupCongratulations(), &PanelPopupCongratulations::Congratulations, std::move(message), ok);
}
void PopupUI::OpenGameGradeInfo() {
    // Without the account's IsDeliberate flag the call does nothing.
    if (AccountManager::Instance()->IsDeliberate) Show(Entry::panelPopupGameGreadeInfo);
}

// ---- touch defence -------------------------------------------------------------------------------------------------

void PopupUI::OpenTouchDefence(float fAutoDelayTime) {
    Show(Entry::panelTouchDefence);
    // Zero or less starts no timer.
    if (fAutoDelayTime <= 0) return;
    // Each timed call starts the wait anew: opened for 5 seconds and again for 5 after 3 of them,
    // the lift comes 8 seconds after the first call.
    Instance()->Cancel<&PopupUI::LiftTouchDefence>();
    Instance()->CallLater<&PopupUI::LiftTouchDefence>(fAutoDelayTime);
}

void PopupUI::CloseTouchDefence() {
    // A lift still pending would otherwise strike a cover that is opened later.
    Instance()->Cancel<&PopupUI::LiftTouchDefence>();
    CloseNow(Entry::panelTouchDefence);
}

}  // namespace bowling
