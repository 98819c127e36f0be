/*
 * Keeps the load steps of the reference tables in one array of plain functions, so that a caller
 * can pause between two steps or run them in a row. Most steps are an instance of the Load
 * template, which calls the singleton of one manager. The texts come first, and the last two steps
 * build on what was loaded. The final step sets areLoaded, by which LoadTitleTables knows that
 * nothing is left to do.
 */
#include "startup/title/TitleTables.h"

#include "core/DesignDataLocalization.h"
#include "core/DownloadAssetManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountInfoManager.h"
#include "data/AccountRewardManager.h"
#include "data/awards/AchievementInfoManager.h"
#include "data/awards/MissionManager.h"
#include "data/equipment/EffectInfoManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/rankings/RankManager.h"
#include "data/shop/ShopInfoManager.h"
#include "engine/services/Store.h"
#include "minigames/hilo/HighLowManager.h"
#include "minigames/rush/RolltheBallHurdleInfoManager.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "minigames/wheel/RouletteInfoManager.h"
#include "modes/challenge/WeeklyChallengeReward.h"
#include "modes/challenge/WeeklyChallengeScore.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "modes/obstacles/QuestionBoxManager.h"
#include "modes/stages/StageInfoManager.h"
#include "modes/tournament/TournamentStageInfo.h"
#include "net/web/WWWManager.h"
#include "shop/offers/HotDealManager.h"
#include "social/friends/DailyPopupUI.h"

namespace bowling {

// Gives the managers one common signature, void(), so that their loads fit into the same array.
template <class Manager>
static void Load() {
    Manager::Instance()->Load();
}

/// Its texts also say how long web requests may take.
static void LoadTexts() {
    DesignDataLocalization& texts = *DesignDataLocalization::Instance();
    texts.Load();
    // If the text cannot be read as a number, the time limit stays as it was.
    if (float seconds = 0; ReadValue(texts.Get("TimeOutMaxTime"), seconds)) WWWManager::_cfTimeOutMaxTime = seconds;
}

// Set by the last step alone, so a run that stopped halfway still counts as not loaded.
static bool areLoaded = false;

// Needs the shop table, so it must stay behind the ShopInfoManager step.
static void TellStore() { Service<Store>().SetProducts(ShopInfoManager::Instance()->GetStoreProductIds()); }

std::span<void (*const)()> TitleTables() {
    // Static, because the returned span only points to the array.
    static constexpr void (*steps[])() = {
        LoadTexts,
        Load<ShardConfigInfo>,  // before what it tunes: how many pieces make a pin set
        Load<AccountInfoManager>,
        Load<AccountRewardManager>,
        Load<AchievementInfoManager>,
        Load<EquipmentInfoManager>,
        Load<HotDealManager>,
        Load<HurdleInfoManager>,
        Load<RankManager>,
        Load<RolltheBallHurdleInfoManager>,
        Load<RouletteInfoManager>,
        Load<ShopInfoManager>,
        Load<SlotMachineInfoManager>,
        Load<StageInfoManager>,
        Load<TournamentStageInfoManager>,
        Load<QuestionBoxInfoManager>,
        Load<MissionManager>,
        Load<HighLowManager>,
        Load<EffectInfoManager>,
        Load<WeeklyChallengeReward>,
        Load<WeeklyChallengeScore>,
        Load<WeeklyChallengePos>,
        TellStore,
        [] { DailyPopupUI::Instance()->Init(), areLoaded = true; },
    };
    return steps;
}

void LoadTitleTables() {
    if (areLoaded) return;
    DownloadAssetManager::Instance()->Preload();
    for (const auto step : TitleTables()) step();
}

}  // namespace bowling
