// The one notice of the game: a kind with its words and picture, a set of buttons, and what they do.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

NAMED_ENUM(NoticeKind, NoJackpot, ServerMaintenance, NoNetwork, MaxInvite, EndTimeChar, FullStamina, Disconnect, PurchaseError,
           AddFriendRequest, MenuOffLine, Guest, MenuTournament, AcceptFriendRequest, FriendBusy, QuitGame, PurchaseErrorGuide,
           ServerMessage, CheckAge, Notice, AlreadyHaveBall, EnoughChips, EnoughTickets, PayMentLimit, ConnectRetry,
           NonConsum = 25, RePurchaseTimeover, Elsewhere, None)
NAMED_ENUM(NoticeButtons, OK, Continue, ContinueCancel, RetryCancel, RetryPlayOffline, AcceptDecline, YesNo, OKFacebook,
           ConnectOK, Ban)
/// One of them, or two side by side.
NAMED_ENUM(NoticeButton, btnOkCenter, btnContinueCenter, btnConnectCenter, btnCancel, btnContinue, btnRetry, btnPlayOffline,
           btnDecline, btnAccept, btnYes, btnNo, btnOkRight, btnGoFacebookPage, btnBanQnA, btnBanClose)

class PanelPopupFail final : public UIPopupPanel {
public:
    using VoidDelegate   = Action<>;
    using PopupFailTypes = NoticeKind;
    using ButtonState    = NoticeButtons;

#define NOTICE(inFacade, Operation, kind, buttons) \
    void Operation(const VoidDelegate& ok = {}) { Open(PopupFailTypes::kind, ButtonState::buttons, ok); }
#include "ui/PlainNotices.inc"
#undef NOTICE
    void OpenServerMaintenance(std::string_view message, int startUtcTime, int endUtcTime, const VoidDelegate& ok);
    void OpenNoNetwork(const VoidDelegate& retry, const VoidDelegate& PlayOffLine);
    void OpenAddFriendRequest(std::string name, int pid);
    void OpenAcceptFriendRequest(std::string_view username, const VoidDelegate& accept, const VoidDelegate& decline);
    /// Only RetryCancel has a use for `cancel`.
    void OpenFriendBusy(int errorCode, const VoidDelegate& retry, const VoidDelegate& cancel, ButtonState buttons);
    /// Nothing while such a notice is shown.
    void OpenPurchaseErrorGuide(const VoidDelegate& ok);
    void OpenServerMessage(std::string title, std::string message, const VoidDelegate& ok);
    /// `read` runs when he has read it: not when something else closes it, or takes its place.
    void OpenNews(std::string title, std::string message, const VoidDelegate& read);
    void OpenCheckAge(std::string message, const VoidDelegate& ok);
    void OpenBanNotice(std::string_view message, const VoidDelegate& qna, const VoidDelegate& cancel);
    /// With both callbacks it asks Yes or No, else there is one button.
    void OpenNotice(std::string title, std::string message, const VoidDelegate& ok, const VoidDelegate& cancel);
    void OpenAlreadyHaveBall(const VoidDelegate& ok, const VoidDelegate& cancel, std::string_view ballName);

    /// Each notice takes the place of the one before.
    bool Shows(PopupFailTypes kind) const { return IsActive() && m_CurFailType == kind; }
    /// Does somebody wait for the answer? Then it comes back after news.
    bool IsAwaited() const { return _activeSelf() && !IsLeaving() && (m_ok || m_cancel); }

    static std::string GetFriendBusyText(int errorCode);

private:
    static constexpr size_t ButtonCount = 15, KindCount = 27;

    void OnUpdate() override;
    void OnDisabled() override { m_CurFailType = PopupFailTypes::None, m_interrupted = {}, m_read = {}; }

    void Open(PopupFailTypes kind, ButtonState buttons, const VoidDelegate& ok = {}, const VoidDelegate& cancel = {},
              const VoidDelegate& buttonToDo = {});
    void Show(PopupFailTypes kind, ButtonState buttons);
    void SetVisibleObj(PopupFailTypes kind);
    void SetButton(ButtonState state);
    void OpenFacebookPage();
    void Answer(VoidDelegate answer);

    // ---- of the buttons
    void Ok() { Answer(m_ok); }
    void Cancel() { Answer(m_cancel); }
    void ButtonToDo() { m_buttonToDo(); }

    std::array<Ref<Object>, ButtonCount> m_buttons;
    std::array<Ref<Object>, KindCount>   m_groups;  // one for each kind, with its picture and words
    Ref<Label> labelServerMaintenance, labelAddFriendRequest, labelAcceptFriendRequestTitle, labelAcceptFriendRequestDescription,
        labelServerMessageTitle, labelServerMessageMessage, labelFriendBusy, labelAlreadyHaveBall, labelCheckAge,
        labelNoticeTitle, labelNoticeMsg, labelErrorState;

    VoidDelegate   m_ok, m_cancel, m_buttonToDo, m_read;
    PopupFailTypes m_CurFailType = PopupFailTypes::None;
    ButtonState    m_buttonState = ButtonState::OK;

    /// Somebody waits for its answer, so it comes back after the news that lie over it.
    struct Question {
        PopupFailTypes kind    = PopupFailTypes::None;
        ButtonState    buttons = ButtonState::OK;
        VoidDelegate   ok, cancel, buttonToDo;
    };
    Question m_interrupted;

    friend struct ::engine::FieldAccess;
    template <class List>
    void DescribeFields(List& list) {
        std::apply([&](auto&... button) { list.Add(this, EnumNames(NoticeButton()), button...); }, m_buttons);
        std::apply([&](auto&... group) { list.Add(this, GroupNames, group...); }, m_groups);
        list.Add(
            this,
            "labelServerMaintenance, labelAddFriendRequest, labelAcceptFriendRequestTitle, labelAcceptFriendRequestDescription, "
            "labelServerMessageTitle, labelServerMessageMessage, labelFriendBusy, labelAlreadyHaveBall, labelCheckAge, "
            "labelNoticeTitle, labelNoticeMsg, labelErrorState",
            labelServerMaintenance, labelAddFriendRequest, labelAcceptFriendRequestTitle, labelAcceptFriendRequestDescription,
            labelServerMessageTitle, labelServerMessageMessage, labelFriendBusy, labelAlreadyHaveBall, labelCheckAge,
            labelNoticeTitle, labelNoticeMsg, labelErrorState);
    }
    OPERATIONS(Ok, Cancel, ButtonToDo)

    /// In the order of the kinds.
    static constexpr std::string_view GroupNames =
        "objNoJackpot, objServerMaintenance, objNoNetwork, objMaxInvite, objEndTimeChar, objFullStamina, objDisconnected, "
        "objPurchaseError, objAddFriendRequest, objOffLine, objGuest, objTournament, objAcceptFriendRequest, objFriendBusy, "
        "objQuitGame, objPurchaseErrorGuide, objServerMessage, objCheckAge, objNotice, objAlreadyHaveBall, objEnoughChips, "
        "objEnoughTickets, objPaymentLimit, objConnenctRetry, objNonConsum, objRepurchaseTimeover, "
        "objElsewhere";
};

}  // namespace bowling
