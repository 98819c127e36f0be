// Numbers that client and server give the same names.
#pragma once

#include "engine/text/NamedEnum.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

namespace bowling {

using engine::IsMember;  // only members are taken from a message
using engine::NameOf;

NAMED_ENUM(EWIN_TYPE, None, Win, UnearnedWin, Draw)
NAMED_ENUM(EABTEST_TYPE, Invalid, LevelUpReward, MissionReward, AchievementReward, JackpotKing, WeeklyChallenge, LondonStageOnOff,
           TrickShot, BowlingRush, BuyStaminaCnt, TutorialChallenge, NewWeeklyChallenge, NewBowlingRush, ReorganizeShop,
           NewWeeklyChallengeTwo, TrickShotStage_Macau, SendLoginPushToFriend, CollectChipVideoADOnOFF, Num)
NAMED_ENUM(ECHANGE_SERVER_TYPE, None, GlobalMatching, TournamentGlobalMatching)
NAMED_ENUM(ECHALLENGESAGA_ROUND_TPYE, None, Round1, Round2, Round3, Round4, Round5, Round6, Round7, Round8, Round9, Round10, Max)
NAMED_ENUM(ENORVA_GROUP_TYPE, Invalid, GroupA, GroupB, GroupC, GroupD, Num)

// These travel as plain numbers, mostly in one byte.
enum class eGameMode {
    None = -1,
    WeeklyChallenge,
    NormalBattle,
    FriendBattle,
    Tournament,
    JackpotKing,
    TrickShotBattle,
    BowlingRush,
    ChallengeSaga,
    TrickShotBattle_Friend,
    PinExpansionBattle,
    PinExpansionBattle_Friend,
    QuickFire,
    Num
};
enum class eTurnType {
    eTurnType_Invalid = -1,
    eTurnType_None,
    eTurnType_first,
    eTurnType_Spare,
    eTurnType_Bonus,
    eTurnType_Bonus_Spare,
    eTurnType_Bonus_Secound
};
enum class eLaneEndType { eLaneEndType_Invalid = -1, eLaneEndType_ShowDown, eLaneEndType_Leave, eLaneEndTypeNum };
enum class EMINI_GAME_COST_TYPE { None, Chip, ViewAD, Cash, Num };
enum class eEffectActionType { Invalid = -1, Buff, DeBuff, MaxCount };
enum class eEffectUseType { Invalid, Passive, Active, MaxCount };
enum class eEffectSkillType {
    Invalid = -1,
    NoneSkill,
    IncreaseBallSize,
    NoGutter,
    PlayRewind,
    IncreaseChip,
    DecreaseChip,
    IncreaseExp,
    IgnoreObstacle,
    IncreaseTurnLimitTime,
    SplitBall,
    MaxCount
};
enum class eItemType {
    Invalid = -1,
    EquipBall,
    ConsumableItem,
    QuestionBox,
    RollbackFrame,
    EquipPin,
    EquipLane,
    EquipChar,
    EquipInterior
};

/// An effect id is a number whose digits tell what kind of effect it is: 120301 is a debuff (1), active (2), rewinding (03).
struct CEffectType {
    int32_t m_i32EffectID;

    eEffectActionType GetActionType() const { return eEffectActionType(m_i32EffectID % 1'000'000 / 100'000); }
    eEffectUseType    GetUseType() const { return eEffectUseType(m_i32EffectID % 100'000 / 10'000); }
    eEffectSkillType  GetSkillType() const { return eEffectSkillType(m_i32EffectID % 10'000 / 100); }
    /// The id of the opposite effect; 0 if there is none.
    int32_t GetReverseSkill() const {
        if (GetActionType() == eEffectActionType::Buff) return m_i32EffectID + 100'000;
        return GetActionType() == eEffectActionType::DeBuff ? m_i32EffectID - 100'000 : 0;
    }
};

}  // namespace bowling
