// What kind of game the player is in. Screens set it before they change the phase.
#pragma once

#include "core/CommonDefine.h"
#include "core/GameModes.h"
#include "core/SceneComponent.h"

namespace bowling {

class GameManager : public OVSingleton<GameManager> {
public:
    void                   ChangeGameMode(CommonDefine::GameMode mode) { m_gameMode = mode; }
    CommonDefine::GameMode CurrentGameMode() const { return m_gameMode; }
    /// Which friend screen asked for the match.
    void                 ChangeUIMode(CommonDefine::UIMode mode) { m_UIMode = mode; }
    CommonDefine::UIMode CurrentUIMode() const { return m_UIMode; }

    /// What holds in the current mode, on the selected stage.
    const GameRules& Rules() const { return RulesOf(m_gameMode, IsMatchingPin100()); }

    bool IsOneOnOne() const { return Rules().isOneOnOne; }
    bool IsWithFriendGame() const { return Rules().rival == Rival::Friend; }
    bool IsTrickShot() const { return Rules().isTrickShot; }
    bool IsSingleMode() const { return Rules().isSingle; }
    bool IsNewObstacle() const { return Rules().hasNewObstacles; }
    bool IsSagaMode() const { return Rules().isSaga; }
    bool IsQuickfire() const { return Rules().isQuickfire; }
    bool IsTournament() const { return m_gameMode == CommonDefine::GameMode::Tournament; }
    bool IsJackpotKing() const { return m_gameMode == CommonDefine::GameMode::MinigameJackpotKing; }
    bool IsRolltheBall() const { return m_gameMode == CommonDefine::GameMode::MinigameRolltheBall; }  ///< the bowling rush
    /// Is the selected stage one with a hundred pins?
    bool IsMatchingPin100() const;

    /// By how much the entry fee of a rematch is multiplied.
    int GetEntryChipRate() const;

    int  CurChallengeID    = 0;  ///< the weekly challenge of the single-player stage being played
    int  CurMissionGroupID = 0;
    bool IsEventStage      = false;
    int  RematchCount      = 0;      ///< rematches in a row against the same opponent
    bool IsAllInGame       = false;  ///< the match stakes all of the player's chips

private:
    CommonDefine::GameMode m_gameMode = CommonDefine::GameMode::OneOnOne;
    CommonDefine::UIMode   m_UIMode   = CommonDefine::UIMode::Invalid;
};

}  // namespace bowling
