// The asset packs and the names of what lies in them.
#pragma once

#include <string>

namespace bowling::AssetBundleDefine {

constexpr const char* Char_assetid          = "Character";
constexpr const char* pin_assetid           = "Pin";
constexpr const char* ball_assetid          = "Ball";
constexpr const char* lane_assetid          = "Lane";
constexpr const char* hurdle_assetid        = "Hurdle";
constexpr const char* ChallengeSaga_assetid = "ChallengeSaga";
// This is a pack of its own, like the entries above it, whereas the stage names below are looked
// up inside a pack.
constexpr const char* stage_bowling_rush    = "Stage_BowlingRush";

// Every stage has a pack of its own, with these in it.
constexpr const char* stage_asset            = "stage";
// These names are the same in every stage's pack, so a name alone does not tell the stage; the
// pack has to be chosen first.
constexpr const char* stage_bar_name         = "bar";
constexpr const char* stage_smallbar_name    = "smallbar";
constexpr const char* stage_emblem_name      = "emblem";
constexpr const char* stage_icon_name        = "flagicon";
constexpr const char* stage_subcategory_name = "subcategory";
constexpr const char* stage_audio_name       = "audio";

// The names of equipment, from an item's asset id.
using Name = std::string;
// The functions from here on only join strings and check nothing: an empty id gives the bare
// suffix, here "_info".
inline Name PinAssetInfoAssetBundleName(const Name& assetId) { return assetId + "_info"; }
// The number is appended without padding, so "classic" and 7 give "classic_7".
inline Name PinAssetBundleName(const Name& assetId, int pinNumber) { return assetId + "_" + std::to_string(pinNumber); }
inline Name PinIconAssetBundleName(const Name& assetId) { return assetId + "_icon"; }
inline Name PinFullIconAssetBundleName(const Name& assetId) { return assetId + "_fullicon"; }
inline Name PinShopImageAssetBundleName(const Name& assetId) { return assetId + "_shopimage"; }
// Balls, lanes and hurdles go by the bare id, unlike pins, which carry a number.
inline Name BallAssetBundleName(const Name& assetId) { return assetId; }
inline Name BallIconAssetBundleName(const Name& assetId) { return assetId + "_icon"; }
inline Name BallIconEffectAssetBundleName(const Name& assetId) { return assetId + "_iconeffect"; }
inline Name LaneAssetBundleName(const Name& assetId) { return assetId; }
// Pins, balls and lanes share the "_icon" ending, so equal ids in two kinds of equipment would
// give equal icon names.
inline Name LaneIconAssetBundleName(const Name& assetId) { return assetId + "_icon"; }
inline Name LaneFullIconAssetBundleName(const Name& assetId) { return assetId + "_fullicon"; }
inline Name LaneShopImageAssetBundleName(const Name& assetId) { return assetId + "_shopimage"; }
inline Name HurdleAssetBundleName(const Name& assetId) { return assetId; }

}  // namespace bowling::AssetBundleDefine
