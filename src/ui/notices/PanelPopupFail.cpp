/*
 * Shows many kinds of message in one panel. The public openers fill the labels of their kind and
 * go through Open, which stores the callbacks and calls Show; Show switches on the group and the
 * buttons and plays the popup. Answer takes the callbacks out, runs the chosen one and then
 * leaves, stays because the callback opened the panel again, or brings back a message that was
 * interrupted. One such message is held in m_interrupted: one that somebody awaited when a message
 * nobody awaits covered it.
 */
#include "ui/notices/PanelPopupFail.h"

#include "core/CommonDefine.h"
#include "core/ErrorManager.h"
#include "core/UILocalizationManager.h"
#include "core/Utility.h"
#include "engine/input/Input.h"
#include "engine/services/Device.h"
#include "engine/storage/Settings.h"
#include "engine/widgets/Label.h"
#include "protocol/ErrorCodes.h"
#include "ui/UIPopupPanelManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelPopupFail, UIPopupPanel)

using Kind    = PanelPopupFail::PopupFailTypes;
using Buttons = PanelPopupFail::ButtonState;

// ---- opening -------------------------------------------------------------------------------------------------------

void PanelPopupFail::Open(Kind kind, Buttons buttons, const VoidDelegate& ok, const VoidDelegate& cancel,
                          const VoidDelegate& buttonToDo) {
    // Where there is nothing to decline, and somebody waits for the answer, the back key is as good as the button.
    const bool isNews =
        kind == Kind::Notice || kind == Kind::Disconnect || kind == Kind::Elsewhere || kind == Kind::ServerMaintenance;
    // Asked before m_ok and m_cancel change below. An awaited message drops what was interrupted;
    // one that nobody awaits keeps the awaited one it covers, to be shown again afterwards. No
    // text is stored, as it still stands in the labels of its kind. A message of the same kind
    // uses the same group, so there the covered one is not kept.
    const bool isAwaited = ok || cancel, wasAwaited = IsAwaited();
    if (isAwaited)
        m_interrupted = {};
    else if (wasAwaited && kind != m_CurFailType)
        m_interrupted = {m_CurFailType, m_buttonState, m_ok, m_cancel, m_buttonToDo};
    m_ok         = ok;
    m_cancel     = isNews && !cancel ? ok : cancel;
    m_buttonToDo = buttonToDo;
    m_read       = {};
    Show(kind, buttons);
}

void PanelPopupFail::Show(Kind kind, Buttons buttons) {
    SetVisibleObj(kind);
    SetButton(buttons);
    UIPopupPanelManager::PlayPopup(this);
}

void PanelPopupFail::SetVisibleObj(Kind kind) {
    m_CurFailType = kind;
    // The kinds have a gap in their numbers, the groups none.
    const size_t shown = static_cast<size_t>(kind) - (kind >= Kind::NonConsum ? 1 : 0);
    // m_groups has to follow the order of the kinds. The loop leaves one group on, so the second
    // one for MaxInvite must be switched on after it.
    for (size_t i = 0; i < KindCount; ++i) m_groups[i]->SetActive(i == shown);
    // Its picture and title are the same as there.
    if (kind == Kind::MaxInvite) m_groups[static_cast<size_t>(Kind::EndTimeChar)]->SetActive(true);
}

void PanelPopupFail::SetButton(Buttons state) {
    m_buttonState = state;
    using enum NoticeButton;
    // Indexed by ButtonState, so the rows must keep its order and a new state needs its row. A
    // layout with one button names it twice.
    static constexpr std::pair<NoticeButton, NoticeButton> layouts[] = {
        {btnOkCenter, btnOkCenter},
        {btnContinueCenter, btnContinueCenter},
        {btnContinue, btnCancel},
        {btnRetry, btnCancel},
        {btnRetry, btnPlayOffline},
        {btnAccept, btnDecline},
        {btnYes, btnNo},
        {btnOkRight, btnGoFacebookPage},
        {btnConnectCenter, btnConnectCenter},
        {btnBanQnA, btnBanClose},
    };
    const auto [one, other] = layouts[static_cast<size_t>(state)];
    for (size_t i = 0; i < ButtonCount; ++i)
        m_buttons[i]->SetActive(i == static_cast<size_t>(one) || i == static_cast<size_t>(other));
}

void PanelPopupFail::OpenServerMaintenance(std::string_view message, int startUtcTime, int endUtcTime, const VoidDelegate& ok) {
    const auto local = [](int utc) { return Utility::ToDateTime(int64_t{utc}).ToLocal(); };
    labelServerMaintenance->SetText(LocalMgr::Get("PopupFail_ServerMaintenace", message, local(startUtcTime), local(endUtcTime)));
    // The button to the page is offered if the settings hold something to open.
    const bool tellsMore = !Settings::Text("SocialPageUrl").empty();
    Open(Kind::ServerMaintenance, tellsMore ? Buttons::OKFacebook : Buttons::OK, ok, {},
         Bind<&PanelPopupFail::OpenFacebookPage>(this));
}

void PanelPopupFail::OpenNoNetwork(const VoidDelegate& retry, const VoidDelegate& PlayOffLine) {
    labelErrorState->SetText(ErrorManager::Instance()->GetErrorString());
    Open(Kind::NoNetwork, Buttons::RetryPlayOffline, retry, PlayOffLine);
}

void PanelPopupFail::OpenAddFriendRequest(std::string name, int pid) {
    name = UIUtility::SetLabelTextPossible(labelAddFriendRequest, name, CommonDefine::PIDToUID(pid));
    labelAddFriendRequest->SetText(LocalMgr::Get("PopupFail_AddFriendRequest", name));
    Open(Kind::AddFriendRequest, Buttons::OK);
}

void PanelPopupFail::OpenAcceptFriendRequest(std::string_view username, const VoidDelegate& accept, const VoidDelegate& decline) {
    labelAcceptFriendRequestTitle->SetText(LocalMgr::Get("PopupFail_AcceptFriendTitle", username));
    labelAcceptFriendRequestDescription->SetText(LocalMgr::Get("PopupFail_AcceptFriendDescription", username));
    Open(Kind::AcceptFriendRequest, Buttons::AcceptDecline, accept, decline);
}

void PanelPopupFail::OpenFriendBusy(int errorCode, const VoidDelegate& retry, const VoidDelegate& cancel, Buttons buttons) {
    labelFriendBusy->SetText(GetFriendBusyText(errorCode));
    // The cancel callback is passed on with RetryCancel alone; with another layout it is dropped.
    Open(Kind::FriendBusy, buttons, retry, buttons == Buttons::RetryCancel ? cancel : VoidDelegate());
}

std::string PanelPopupFail::GetFriendBusyText(int errorCode) {
    const auto code = static_cast<COMMON_ERROR_CODE>(errorCode);
    switch (code) {
        case COMMON_ERROR_CODE::ERROR_FRIEND_BLOCK_MY_ACCOUNT: return LocalMgr::Get("PopupFail_LabelSorry_GameMatchPlayer");
        case COMMON_ERROR_CODE::ERROR_JOIN_LANE_NOT_ENOUGH_ENTRY_FEE: return LocalMgr::Get("PopupFail_FriendIsPoor");
        // The name of the code is itself the text key, so these texts have to be called like the
        // constants.
        case COMMON_ERROR_CODE::ERROR_FRIEND_BATTLE_LOW_CLIENT_VERSION:
        case COMMON_ERROR_CODE::ERROR_FRIEND_BATTLE_HIGH_CLIENT_VERSION:
        case COMMON_ERROR_CODE::ERROR_FRIEND_BATTLE_NOT_ALLOW_STAGE: return LocalMgr::Get(NameOf(code));
        default: return LocalMgr::Get("PopupFail_LabelSorry");
    }
}

void PanelPopupFail::OpenPurchaseErrorGuide(const VoidDelegate& ok) {
    // While this is the current kind, further errors change neither the message nor its callback.
    if (m_CurFailType != Kind::PurchaseErrorGuide) Open(Kind::PurchaseErrorGuide, Buttons::OK, ok);
}

void PanelPopupFail::OpenServerMessage(std::string title, std::string message, const VoidDelegate& ok) {
    labelServerMessageTitle->SetText(std::move(title));
    labelServerMessageMessage->SetText(std::move(message));
    Open(Kind::ServerMessage, Buttons::OK, ok);
}

void PanelPopupFail::OpenNews(std::string title, std::string message, const VoidDelegate& read) {
    OpenServerMessage(title.empty() ? LocalMgr::Get("News") : std::move(title), std::move(message), {});
    // Set after the call, because Open clears m_read. It is not passed as ok, so news does not
    // count as awaited, and a question that it covers comes back.
    m_read = read;
}

void PanelPopupFail::OpenCheckAge(std::string message, const VoidDelegate& ok) {
    labelCheckAge->SetText(std::move(message));
    Open(Kind::CheckAge, Buttons::OK, ok);
}

void PanelPopupFail::OpenBanNotice(std::string_view message, const VoidDelegate& qna, const VoidDelegate& cancel) {
    labelNoticeTitle->SetText(LocalMgr::Get("PanelPopupFail_Notice"));
    labelNoticeMsg->SetText(LocalMgr::Get("Popup_BanTitle") + "\n" + LocalMgr::Get("Color_Red_Code", message));
    Open(Kind::Notice, Buttons::Ban, {}, cancel, qna);
}

void PanelPopupFail::OpenNotice(std::string title, std::string message, const VoidDelegate& ok, const VoidDelegate& cancel) {
    labelNoticeTitle->SetText(std::move(title));
    labelNoticeMsg->SetText(EscapeMarkup(message));
    // With ok alone there is one button, and Open stores ok as cancel too, for the back key.
    Open(Kind::Notice, ok && cancel ? Buttons::YesNo : Buttons::OK, ok, cancel);
}

void PanelPopupFail::OpenAlreadyHaveBall(const VoidDelegate& ok, const VoidDelegate& cancel, std::string_view ballName) {
    labelAlreadyHaveBall->SetText(LocalMgr::Get("PanelPopupMsgAlreadyHaveBall_Desc", ballName));
    Open(Kind::AlreadyHaveBall, Buttons::YesNo, ok, cancel);
}

// ---- answering -----------------------------------------------------------------------------------------------------

void PanelPopupFail::Answer(VoidDelegate answer) {
    // A second press while the panel goes out does nothing.
    if (IsLeaving()) return;
    std::exchange(m_read, {})();
    // The answer was taken by value: if it were a reference to m_ok, clearing that here would
    // empty the very callback that is about to run.
    m_ok = m_cancel = {};  // what the answer opens interrupts nothing
    if (ReopenedBy(std::move(answer))) return;
    if (m_interrupted.kind == Kind::None) return Out();
    auto [kind, buttons, ok, cancel, buttonToDo] = std::exchange(m_interrupted, {});
    // Show switches the old group and buttons back on, and the callbacks are put back as Open had
    // stored them. So a retry question covered by news returns complete once the news is answered.
    m_ok = ok, m_cancel = cancel, m_buttonToDo = buttonToDo;
    Show(kind, buttons);
}
void PanelPopupFail::OpenFacebookPage() { Service<Device>().OpenLink(Settings::Text("SocialPageUrl")); }

/// Not even a popup that moves keeps the player from refusing. But who asks to be a friend can wait for his answer.
void PanelPopupFail::OnUpdate() {
    // An empty answer closes the request without running accept or decline.
    if (Input::IsBackPressed()) m_CurFailType == Kind::AcceptFriendRequest ? Answer({}) : Cancel();
}

}  // namespace bowling
