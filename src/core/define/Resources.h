// Resource paths; the OffLine ones stand in for asset packs that are missing.
#pragma once

namespace bowling::CommonDefine {

constexpr const char* cstDefaultBallIcon_Path            = "OffLine/Ball/DefaultBallIcon";
constexpr const char* cstDefaultBall_Path                = "OffLine/Ball/DefaultBall";
constexpr const char* cstDefaultBall_Path2               = "OffLine/Ball/DefaultBall2";
constexpr const char* cstDefaultPin_Path                 = "OffLine/Pin/DefaultPin";
constexpr const char* cstDefaultPinInfo_Path             = "OffLine/Pin/DefaultPin_info";
constexpr const char* cstDefaultPinFullIcon_Path         = "OffLine/Pin/DefaultPin_FullIcon";
constexpr const char* cstDefaultPinIcon_Path             = "OffLine/Pin/DefaultPin_Icon";
constexpr const char* cstDefaultLane_Path                = "OffLine/Lane/DefaultLane";
constexpr const char* cstDefaultLaneFullIcon_Path        = "OffLine/Lane/DefaultLane_FullIcon";
constexpr const char* cstDefaultLaneShopImage_Path       = "OffLine/Lane/DefaultLane_ShopImage";
constexpr const char* cstDefaultLaneIcon_Path            = "OffLine/Lane/DefaultLane_Icon";
constexpr const char* cstDefaultStage_Path               = "OffLine/Stage/DefaultStage";
constexpr const char* cstDefaultStageTutorialEmblem_Path = "OffLine/Stage/TutorialEmblem";
constexpr const char* cstDefaultStageEmblem_Path         = "OffLine/Stage/DefaultEmblem";
constexpr const char* cstDefaultStageBar_Path            = "OffLine/Stage/DefaultBar";
constexpr const char* cstDefaultStageSmallBar_Path       = "OffLine/Stage/DefaultSmallBar";
// The closing slash makes this the beginning of a path: the name of a set has to follow it
// directly, without another slash.
constexpr const char* cstDefaultHurdleSet_Path           = "OffLine/HurdleSet/";
constexpr const char* cstDefaultBowlingAlley_Path        = "OffLine/BowlingAlley_New/DefaultBowlingAlley";
constexpr const char* cstBowlingAlleyNoIcon_Path         = "OffLine/BowlingAlley_New/No_icon";
// From here on the paths lie outside the OffLine folder. This one ends in a slash and takes a name
// directly behind it, whereas the emblem and bar paths below end in a word, so anything appended
// joins that word: "Stage/Emblem" and "18" would make "Stage/Emblem18".
constexpr const char* cstStagePath                       = "Stage/";
constexpr const char* cstStageEmblemPath                 = "Stage/Emblem";
constexpr const char* cstStageBarPath                    = "Stage/Bar";
constexpr const char* cstStageSmallBarPath               = "Stage/SmallBar";
constexpr const char* cstStageBowlingRushPath            = "Stage/Stage_BowlingRush";
// Includes the closing slash, so a table's name can follow at once.
constexpr const char* cstXTS_Path                        = "Res/xts/";

}  // namespace bowling::CommonDefine
