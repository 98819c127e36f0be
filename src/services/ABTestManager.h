// Which variant of a feature this player sees.
#pragma once

#include "core/SceneComponent.h"
#include "core/define/Lobby.h"
#include "protocol/Dictionary.h"
#include "protocol/Enums.h"

#include <map>

namespace engine {
class Transfer;
}

namespace bowling {

/// The table of variants decides, or the groups of the trials that run; the game server is told what the game has chosen.
class ABTestManager : public OVSingleton<ABTestManager> {
public:
    using Flag   = EABTEST_TYPE;
    using Source = CommonDefine::ABTestType;

    /// At the web sign-in: reads both tables anew.
    void Login(Source source);
    /// At the game server's.
    void Load();
    /// As the game server knows them.
    Dictionary<EABTEST_TYPE, bool> Variants() const;
    /// For whoever tries out a variant; the game server hears of it.
    void Try(Flag flag, bool isOn);
    /// After the table of achievements was read.
    void RemoveAchievementByABTest();

    // ---- rewards
    bool GetRewardLevelup() const { return IsOn(Flag::LevelUpReward); }
    bool GetRewardMission() const { return IsOn(Flag::MissionReward); }
    bool GetRewardAchievement() const { return IsOn(Flag::AchievementReward); }
    bool GetChallengeNewRewardEnable() const { return IsOn(Flag::NewWeeklyChallengeTwo, 13); }

    // ---- modes and stages
    int  GetJackpotKingNewVersion() const { return ValueOf(Flag::JackpotKing); }  ///< 1 the newer lobby; above it there is none
    bool Get1on1LondonEnable() const { return IsOn(Flag::LondonStageOnOff, 14); }
    bool GetTrickshotEnable() const { return IsOn(Flag::TrickShot); }
    bool GetTrickshotMacao() const { return IsOn(Flag::TrickShotStage_Macau); }
    bool GetBowlingRushEnable() const { return IsOn(Flag::NewBowlingRush); }
    bool GetQuickFire() const { return GroupOf(19) > 1; }
    bool GetSlotToSpin() const { return GroupOf(20) == 3; }  ///< a wheel in place of the slot machine
    bool GetIsTournament() const { return true; }

    // ---- screens
    bool GetTutorialNewVersion() const { return IsOn(Flag::TutorialChallenge); }
    bool IsNewPinLane() const { return IsOn(Flag::ReorganizeShop, 6); }             ///< the equipment shop in its newer layout
    int  Getheart_10dallor() const { return IsOn(Flag::BuyStaminaCnt) ? 50 : 60; }  ///< hearts in the largest pack
    bool GetOneOnOneResultAds() const { return IsOn(Flag::CollectChipVideoADOnOFF, 18); }
    bool GetSafeCodeRematch() const { return GroupOf(9000) > 1; }
    bool GetSafeCodeRematch9001() const { return GroupOf(9001) > 1; }
    bool IsPurchase() const { return true; }  ///< are things listed that cost real money?

private:
    friend OVSingleton;
    ABTestManager();

    void AskTrials();
    void Read();
    int  ValueOf(Flag flag) const;
    int  GroupOf(int trial) const;
    /// Where the trial service chooses, the trial has the last word.
    bool IsOn(Flag flag, int trial = 0) const;

    Source              m_source = Source::eNone;
    std::map<Flag, int> m_values;  // of the table
    std::map<int, int>  m_groups;  // of the trials: ENORVA_GROUP_TYPE

    std::shared_ptr<Transfer> m_query;  // to the trial service
};

}  // namespace bowling
