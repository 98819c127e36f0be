// The lobby: its menu and its rooms, and where notices lead.
#pragma once

#include "core/PhaseBase.h"
#include "core/define/Lobby.h"
#include "startup/lobby/LobbyWelcome.h"
#include "ui/PrefabManager.h"

namespace bowling {

/// Any screen may ask for a room; it opens as soon as no popup is in the way.
class PhaseMainmenu final : public PhaseBase {
public:
    enum class State {
        None = -1,
        Menu,
        StageSelect,
        Minigame,
        WeeklyChallenge,
        TournamentStageSelect,
        StageSelect_TrickShot,
        ChallengeMenu,
        ChallengeSagaMap,
        StatgeSelect_QuickFire
    };
    static void SetState(State state) { s_nextState = state; }
    /// Carried out when the lobby is entered next.
    static void SetNoticeMove(CommonDefine::NoticeMove noticeMove) { s_noticeMove = noticeMove; }
    static bool HasNoticeMove() { return s_noticeMove != CommonDefine::NoticeMove::Invalid; }

    State CurrentState() const { return m_state; }

    // ---- of the lobby's buttons
    void Back();
    void OnQuitGame();

private:
    using Entry = PrefabManager::Entry;

    void OnInit() override;
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase phase) override;
    void Step() override;

    void OnFilmSeen();

    // ---- entering
    void AdvertiseOffer(CommonDefine::Phase left);
    void RestoreState(CommonDefine::Phase left);
    void ShopEventCallback();
    void UpdateNoticeMove();

    // ---- rooms
    void UpdateState();
    void ChangeState(State state);
    void ChangeRoom(CommonDefine::GameMode mode, State state);

    // ---- midnight
    void AskForNewDay();
    void OnNewDay(bool isSuccess, int, const std::string& text);

    // ---- challenges from friends
    bool    OpenChallenge();
    void    ReturnToFriends();
    Routine OfflineChallengeCheck();

    State         m_state = State::None;  // on the screen
    LobbyWelcome  m_welcome;
    bool          m_isOfflineChallengeOpen = false;  // whoever asked for a match meanwhile has been announced
    RoutineHandle m_offlineChallengeCheck;

    inline static State                    s_nextState  = State::None;
    inline static CommonDefine::NoticeMove s_noticeMove = CommonDefine::NoticeMove::Invalid;
};

}  // namespace bowling
