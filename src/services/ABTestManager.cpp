/*
 * Settles which variant of a feature is on, from flag values and trial groups that Read fills with
 * defaults and then overlays with two tables. Getters that depend on them go through ValueOf,
 * GroupOf or IsOn, and the source given at Login decides whether IsOn looks at a trial. Load
 * passes the outcome to the game server, so Login has to come before it for the source to count.
 */
#include "services/ABTestManager.h"

#include "core/ShardConfigInfo.h"
#include "core/Table.h"
#include "data/AccountManager.h"
#include "data/awards/AchievementManager.h"
#include "engine/http/Transfer.h"
#include "engine/storage/Settings.h"
#include "net/game/OVNetwork.h"
#include "net/web/OVApi.h"

namespace bowling {

ABTestManager::ABTestManager() { Read(); }

void ABTestManager::Login(Source source) {
    m_source = source;
    Read();
}

void ABTestManager::Read() {
    struct Row {
        int key = 0, value = 0;
    };
    // Rows of the table replace these one by one; a flag in neither place reads as 0, as
    // LondonStageOnOff does without a row.
    m_values = {{Flag::LevelUpReward, 1}, {Flag::MissionReward, 1}, {Flag::AchievementReward, 1},
                {Flag::JackpotKing, 1},   {Flag::TrickShot, 1},     {Flag::TrickShotStage_Macau, 1},
                {Flag::BuyStaminaCnt, 1}, {Flag::NewBowlingRush, 1}};
    // Rows replace these too, and as 1006 is stored under 6, the later of two such rows counts.
    m_groups = {{20, 1}, {9000, 2}, {9001, 2}};
    for (const auto& row : ReadTable<Row>("New_RefABTestDefine.xts", {{"DefineType", &Row::key}, {"DefineValue", &Row::value}}))
        m_values[Flag(row->key)] = row->value;
    // Most trials have two numbers, 6 and 1006: one for each service that has run them.
    for (const auto& row : ReadTable<Row>("New_RefNorva.xts", {{"ID", &Row::key}, {"DefaultGroupType", &Row::value}}))
        m_groups[row->key > 1000 && row->key < 2000 ? row->key - 1000 : row->key] = row->value;
}

int ABTestManager::ValueOf(Flag flag) const {
    const auto found = m_values.find(flag);
    return found == m_values.end() ? 0 : found->second;
}
int ABTestManager::GroupOf(int trial) const {
    const auto found = m_groups.find(trial);
    return found == m_groups.end() ? 0 : found->second;
}
bool ABTestManager::IsOn(Flag flag, int trial) const {
    // Without a trial a value above 0 switches a flag on; for BuyStaminaCnt a negative one does so
    // too.
    if (trial == 0 || m_source != Source::eNorva) return flag == Flag::BuyStaminaCnt ? ValueOf(flag) != 0 : ValueOf(flag) > 0;
    // Group 1 is the off side of a trial, 2 or more is on. The table's value stands in for an
    // absent group and is held to the same bound, so 1 is off here.
    return (m_groups.contains(trial) ? GroupOf(trial) : ValueOf(flag)) > 1;
}

/// Nobody waits for the trial service, and its answer changes nothing: the groups are those of the table.
void ABTestManager::AskTrials() {
    constexpr float LongestWait = 10;
    const auto      address     = OVApi::Instance()->MakeURLFromBaseURL(ShardConfigInfo::Instance()->NorvaURL());
    m_query = std::make_shared<Transfer>(HttpRequest{.address = address + "?userid=" + AccountManager::Instance()->GameID(),
                                                     .headers = {{"apikey", Settings::Text("NorvaKey")}},
                                                     .limit   = LongestWait});
}

Dictionary<EABTEST_TYPE, bool> ABTestManager::Variants() const {
    // The server gets a plain yes or no, so values with more meanings are narrowed: JackpotKing is
    // true for 1 alone, BuyStaminaCnt when the largest pack has 50 hearts and not 60.
    return {{Flag::LevelUpReward, GetRewardLevelup()},
            {Flag::MissionReward, GetRewardMission()},
            {Flag::AchievementReward, GetRewardAchievement()},
            {Flag::JackpotKing, GetJackpotKingNewVersion() == 1},
            {Flag::NewWeeklyChallengeTwo, GetChallengeNewRewardEnable()},
            {Flag::LondonStageOnOff, Get1on1LondonEnable()},
            {Flag::TrickShot, GetTrickshotEnable()},
            {Flag::NewBowlingRush, GetBowlingRushEnable()},
            {Flag::BuyStaminaCnt, Getheart_10dallor() == 50},
            {Flag::TutorialChallenge, GetTutorialNewVersion()},
            {Flag::TrickShotStage_Macau, GetTrickshotMacao()},
            {Flag::ReorganizeShop, IsNewPinLane()},
            {Flag::CollectChipVideoADOnOFF, GetOneOnOneResultAds()}};
}

void ABTestManager::Load() {
    if (m_source == Source::eOmniata) return;  // the game server then goes by the table
    if (m_source == Source::eNorva) AskTrials();
    OVNetwork::Instance()->NotifyABTestType(Variants());
}

void ABTestManager::Try(Flag flag, bool isOn) {
    // Stored as 1 or 0 until the next Login, whose Read builds the map anew.
    m_values[flag] = isOn;
    Load();
}

void ABTestManager::RemoveAchievementByABTest() {
    if (Get1on1LondonEnable()) return;
    for (const char* id : {"178", "179", "180", "181"}) {
        AchievementInfoManager::Instance()->RemoveAchievement(id);
        AchievementManager::Instance()->RemoveAchievement(id);
    }
}

}  // namespace bowling
