// From the choice of a stage, or of a friend, to a match against somebody.
#pragma once

#include "core/CommonDefine.h"
#include "core/PhaseBase.h"
#include "net/game/OVNetwork.h"

namespace bowling {

/// Asks the server for a rival, shows him, and goes on when the server starts the game. The match of two friends, the one
/// against the clock and all others but those of a tournament begin here.
class PhaseGameReady : public PhaseBase {
    using LaneState = OVNetwork::LaneState;

    void OnInit() override {}
    void OnEnter() override;
    void OnLeave(CommonDefine::Phase next) override;
    void Step() override;

    // ---- asking for a rival
    void ShowScreens();
    void AskForRival();
    void AskFriend();
    void JoinLaneAck(bool isSuccess, int nErrorCode);
    void JoinFriendBattleAck(bool isSuccess, int nErrorCode);
    void AcceptFriendBattleAck(bool isSuccess, int nErrorCode);
    void OpenFriendBusy(int nErrorCode);
    void ReTryBattle();
    void OkButtonClick();

    // ---- as the lane goes on
    void ChangeState(LaneState state);
    void JoinPlayer();
    void JoinPlayerComplete();
    void OutAnimation();
    void StartNextPhase();

    void BackBtnClick() { LeaveLane(false); }
    void LeaveLane(bool isFromServer);

    void    ChangeGameServerReq(ECHANGE_SERVER_TYPE type, const std::string& strServerIP, int ServerPort);
    Routine MoveToServer(ECHANGE_SERVER_TYPE type);

    Ref<Object> m_ObjLoading;
    LaneState   m_lastLaneState = LaneState::None;
    bool        m_isOuting = false, m_isLeaveLane = false;  // the bars are on their way out; so is the player
    bool        m_isChangeGameseServer = false;             // the lane is lost for a moment, and the match is not

    FIELDS(OPTIONAL(m_ObjLoading))
};

/// The same for a match on two lanes; a phase has one number.
class PhaseQuickfireReady final : public PhaseGameReady {};

}  // namespace bowling
