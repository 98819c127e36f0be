// Stages, and the obstacles on their lanes.
#pragma once

#include "engine/text/NamedEnum.h"

namespace bowling::CommonDefine {

/// Kind of stage.
NAMED_ENUM(StageType, Invalid = -1, Matching, WeeklyChallenge, JackpotKing, TrickShot, Single, Matching100, Quickfire)
/// Keys of the loaded stage objects.
NAMED_ENUM(StageObjectKeys, My, Rival, Shop, Max)
/// Classic obstacle kinds.
NAMED_ENUM(HurdleType, Invalid = -1, Jump, Triangle, Cylinder, GuideLine, Hammer, MetalDoor, Jump2, Chip, Pin, Coin, Diamond,
           Rock, TriangleRock, MaxNum)
/// Effects of the new obstacles.
NAMED_ENUM(eNewHurdleEffectType, None, WormHall, Dynamite, Magnet, Octopus, Cymbals, OilHall, KetchuoCooker, MayonnaiseHall,
           IceHall, Fan, Toad, TiltReverse, Switch, SpringTrap, Meat, Whirlwind, Fog, CloseWall, TwinDoor, Banana, TarHall, Cat,
           PizzaCooker, Coke, MaxCount)
/// Question-box contents.
NAMED_ENUM(QuestionBoxType, Invalid = -1, Cash, Chip, Ticket, InGameItem, TiltReverse)

constexpr int         cstDefaultChallengeID = 1;     ///< weekly challenge of offline play
constexpr int         cstDefaultStage       = 18;    ///< stage of offline play
constexpr int         NewHurdleIndexStart   = 2000;  ///< obstacle ids from this value up are new obstacles
constexpr const char* strStarName           = "Challenge_Star";
constexpr const char* strEmptyStarName      = "Challenge_Star_BG";
constexpr const char* StageCaribbeanAssetID = "Stage_Caribbean";

}  // namespace bowling::CommonDefine
