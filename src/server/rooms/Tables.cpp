/*
 * Fills the data tables that rooms read, with a guard before nearly every one: a lookup shows
 * whether the table holds anything, and loading runs only when it finds nothing. A second call
 * therefore leaves filled tables as they are, while a table that came up empty is tried again.
 * ShardConfigInfo has no such guard and is loaded on each call. No lock is taken here.
 */
#include "server/rooms/Tables.h"

#include "core/ShardConfigInfo.h"
#include "core/define/Rewards.h"
#include "data/AccountInfoManager.h"
#include "data/AccountRewardManager.h"
#include "data/awards/AchievementInfoManager.h"
#include "data/equipment/EffectInfoManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/rankings/RankManager.h"
#include "data/shop/ShopInfoManager.h"
#include "minigames/hilo/HighLowManager.h"
#include "minigames/rush/RolltheBallHurdleInfoManager.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "minigames/wheel/RouletteInfoManager.h"
#include "modes/challenge/WeeklyChallengeReward.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/stages/StageInfoManager.h"
#include "modes/tournament/TournamentStageInfo.h"

namespace bowling {

void LoadTables() {
    ShardConfigInfo::Instance()->Load();
    if (EquipmentInfoManager::Instance()->BallInfos().empty()) EquipmentInfoManager::Instance()->Load();
    if (StageInfoManager::Instance()->GetStageInfos().empty()) StageInfoManager::Instance()->Load();
    if (TournamentStageInfoManager::Instance()->GetStageInfos().empty()) TournamentStageInfoManager::Instance()->Load();
    // The probe is a single row here, not a list: no score under key 1 means not loaded. Without
    // that row in the data, each call would load the table again.
    if (!WeeklyChallengeScore::Instance()->GetWeeklyChallengeScore(1)) WeeklyChallengeScore::Instance()->Load();
    if (WeeklyChallengeReward::Instance()->GetWeeklyRewardInfos(true).empty()) WeeklyChallengeReward::Instance()->Load();
    if (EffectInfoManager::Instance()->GetEffectInfos(1).empty()) EffectInfoManager::Instance()->Load();
    if (ShopInfoManager::Instance()->GetStoreProductIds().empty()) ShopInfoManager::Instance()->LoadTables();
    if (QuestionBoxInfoManager::Instance()->Boxes().empty()) QuestionBoxInfoManager::Instance()->Load();
    // One probe stands for two loads. Once the Rate row is there, the periodic rewards count as
    // loaded too, so both calls belong in this block.
    if (!AccountRewardManager::Instance()->GetRewardInfo(CommonDefine::RewardType::Rate)) {
        AccountRewardManager::Instance()->LoadReward();
        AccountRewardManager::Instance()->LoadPeriodicReward();
    }
    if (AchievementInfoManager::Instance()->GetAchievement().empty()) AchievementInfoManager::Instance()->Load();
    if (RolltheBallHurdleInfoManager::Instance()->Layouts().empty()) RolltheBallHurdleInfoManager::Instance()->Load();
    if (RankManager::Instance()->GetMyLeagueInfoz().empty()) RankManager::Instance()->Load();
    if (SlotMachineInfoManager::Instance()->IconIds().empty()) SlotMachineInfoManager::Instance()->Load();
    if (RouletteInfoManager::Instance()->GetRewardInfos(eRouletteType::Ball).empty()) RouletteInfoManager::Instance()->Load();
    if (!HighLowManager::Instance()->GetentryFee(1)) HighLowManager::Instance()->Load();
    // A value of 1 or less for level 1 counts as not loaded, so the test is not for zero alone.
    if (AccountInfoManager::Instance()->GetLevelMaxExp(1) <= 1) AccountInfoManager::Instance()->LoadLevelInfo();
}

}  // namespace bowling
