// What players are and how they are shown.
#pragma once

#include "engine/math/Maths.h"
#include "engine/text/NamedEnum.h"

namespace bowling::CommonDefine {

/// Player league grade.
NAMED_ENUM(UserGrade, Invalid = -1, Bronze, Silver, Gold, Platinum, GrandPlatinum, Diamond, RoyalDiamond, MaxNum)
/// Achievement kinds.
NAMED_ENUM(AchievementType, Invalid = -1, Strike, Spare, StrikeStreak, Score, Win, WinStreak, Gutter, RemainGold, RemainChip,
           RemainTicket, TotalWinning, FallenPin, OwnedBall, UseCSItem, PlayAtStage1, PlayAtStage2, PlayAtStage3, PlayAtStage4,
           PlayAtStage5, PlayAtStage6, PlayAtStage7, LevelUp, Continuousattendance, PlayTime, SM_BigWin, SM_MegaWin,
           SwitchAccount, TouchProfile, TouchOpponentProfile, EnterShop, TouchAchievement, CollectChip, CollectChipBeforeCoolTime,
           TouchCredits, Defeat, Rematch, PlayWithFriend, PlayWithFriend_Win, PlayAtStage8, RemainChip_LessThen, PlayAtStage9,
           PlayAtStage10, RemainDiamond, PlayAtStage22, PlayAtStage51, PlayAtStage52, PlayAtStage53, PlayTournamentMatch,
           WinTournamentMatch)
/// Source of a friend.
NAMED_ENUM(FriendType, Invalid = -1, InGameFriend, FacebookFriend)
/// Profile picture source.
NAMED_ENUM(ProfileTextureTypes, FacebookTexture, Default1, Default2, Default3, Default4, Default5, Default6, Default7, Default8,
           Default9, Max)
/// Parts of the account to refresh from the server.
NAMED_ENUM(ChangeActorData, Invalid = -1, Actor, Ball, ConsumeItem, Pin, Lane, Char, Interior)
/// Bowler character animations.
NAMED_ENUM(CharacterAnimationType, Invalid = -1, Wait, Intro, Strike, Spare, ThrowReady, Shot, Win, Lose)
/// Bowler character sounds.
NAMED_ENUM(CharacterSoundType, Invalid = -1, Wait, Intro, Strike, Spare, ThrowReady, Shot, Win, Lose)

constexpr int           cstLeftCharID  = 4001;                         ///< character id of the left side
constexpr int           cstRightCharID = 4002;                         ///< character id of the right side
constexpr engine::Color clrRed{205 / 255.f, 43 / 255.f, 43 / 255.f};   ///< marks of other players
constexpr engine::Color clrBlue{43 / 255.f, 90 / 255.f, 205 / 255.f};  ///< marks of the own player

}  // namespace bowling::CommonDefine
