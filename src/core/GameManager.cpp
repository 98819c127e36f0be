#include "core/GameManager.h"

#include "core/ShardConfigInfo.h"
#include "modes/stages/StageManager.h"

namespace bowling {

using CommonDefine::GameMode;

static bool IsOneOf(GameMode mode, std::initializer_list<GameMode> modes) {
    return std::find(modes.begin(), modes.end(), mode) != modes.end();
}

bool GameManager::IsOneOnOne() const { return IsOneOf(m_gameMode, {GameMode::OneOnOne, GameMode::PlayWithFriends}); }
bool GameManager::IsWithFriendGame() const {
    return IsOneOf(m_gameMode, {GameMode::PlayWithFriends, GameMode::TrickShotPlayWithFriends, GameMode::PlayWithFriendMenu,
                                GameMode::QuickfireWithFriends});
}
bool GameManager::IsTrickShot() const { return IsOneOf(m_gameMode, {GameMode::TrickShot, GameMode::TrickShotPlayWithFriends}); }
bool GameManager::IsSingleMode() const {
    return IsOneOf(m_gameMode, {GameMode::Single, GameMode::OffLineGame, GameMode::OfflineSaga, GameMode::ChallengeSaga});
}
bool GameManager::IsNewObstacle() const { return IsTrickShot() || IsSagaMode(); }
bool GameManager::IsSagaMode() const { return IsOneOf(m_gameMode, {GameMode::OfflineSaga, GameMode::ChallengeSaga}); }
bool GameManager::IsJackpotKing() const { return m_gameMode == GameMode::MinigameJackpotKing; }
bool GameManager::IsRolltheBall() const { return m_gameMode == GameMode::MinigameRolltheBall; }
bool GameManager::IsQuickfire() const { return IsOneOf(m_gameMode, {GameMode::Quickfire, GameMode::QuickfireWithFriends}); }
bool GameManager::IsTournament() const { return m_gameMode == GameMode::Tournament; }
bool GameManager::IsMatchingPin100() const {
    return !IsOneOf(m_gameMode, {GameMode::Tournament, GameMode::MinigameRolltheBall}) &&
           StageManager::Instance()->EqualStageType(CommonDefine::StageType::Matching100);
}

int GameManager::GetEntryChipRate() const {
    const ShardConfigInfo& config = *ShardConfigInfo::Instance();
    const auto [limit, rate]      = IsWithFriendGame()
                                        ? std::pair(config.FriendsRebattleLimitGrowthCount(), config.FriendsRebattleGrowthRate())
                                        : std::pair(config.RebattleLimitGrowthCount(), config.RebattleGrowthRate());
    return RematchCount <= limit ? rate : 1;
}

}  // namespace bowling
