/*
 * Draws one reward in a slot, for a range of places or for a challenge. Both forms of Play fill
 * the labels of their own case, then bring their reward into a CReward for SetReward, which shows
 * an icon with an amount, or the picture of a ball. Labels that a layout may lack are checked
 * before use.
 */
#include "modes/challenge/PanelPopupChallengeRankingRewardSlot.h"

#include "core/AssetBundleDefine.h"
#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "data/rankings/RankManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/challenge/WeeklyChallengeInfo.h"
#include "modes/challenge/WeeklyChallengeReward.h"

namespace bowling {

COMPONENT(PanelPopupChallengeRankingRewardSlot, Component)

void PanelPopupChallengeRankingRewardSlot::Play(const RankingRewardInfo& info) {
    if (labelRank)
        labelRank->SetText(info.conditionValueMin == info.conditionValueMax
                               ? std::to_string(info.conditionValueMin)
                               : Localisation::Get("PanelPopupChallengeRankingRewardSlot_Min_Max", info.conditionValueMin,
                                                   info.conditionValueMax));
    if (spriteMedal) {
        constexpr const char* Medals[] = {"MedalGold", "MedalSilver", "MedalBronze"};
        // Only a single place among the first three has a medal: 2 to 2 gives Medals[1], silver,
        // while 1 to 3 is written as a range. Single places count from 1, since the index is the
        // place less 1.
        const bool            hasMedal = info.conditionValueMin == info.conditionValueMax && info.conditionValueMin <= 3;
        spriteMedal->SetActive(hasMedal);
        // A layout with a medal must have labelRank too, as it is not checked again here.
        labelRank->SetActive(!hasMedal);
        if (hasMedal) spriteMedal->SetSprite(Medals[info.conditionValueMin - 1]);
    }
    SetReward({info.rewardType, info.rewardKey, static_cast<int32_t>(info.rewardValue)});
}

void PanelPopupChallengeRankingRewardSlot::Play(bool bIsClear, int nStageNum, const WeeklyRewardInfo& info) {
    // Null for a challenge without a state; its score label is then hidden and its text left
    // alone.
    const auto* state = WeeklyChallengeInfo::Instance()->GetState(info.nID);
    if (labelRank) labelRank->SetText(std::to_string(nStageNum));
    if (goClear) goClear->SetActive(bIsClear);
    if (labelScore) {
        labelScore->SetActive(bIsClear && state);
        if (state) labelScore->SetText(Localisation::Get("PanelPopupChallengeRankingRewardSlot_Score", state->i32BestScore));
    }
    SetReward({info.eRewardType, info.nRewardItemID, info.nRewardValue});
}

// Null means that the reward has no icon, as for a ball; SetReward hides the icon and the amount
// on it.
static const char* IconOf(const CReward& reward) {
    switch (reward.Type) {
        case RewardType::Chip: return "Chip";
        case RewardType::Ticket: return "AchievementTicket";
        case RewardType::Cash: return "CashBig";
        case RewardType::Diamond: return "DiamondIcon";
        case RewardType::Stamina: return "HeartIcon";
        case RewardType::Item:
            // For an item the key tells which one it is.
            switch (CommonDefine::InGameItem(reward.Key)) {
                case CommonDefine::InGameItem::SizeUp: return "IconSizeUp";
                case CommonDefine::InGameItem::NoGutter: return "IconGutterShield";
                case CommonDefine::InGameItem::SplitBall: return "IconSplit";
                case CommonDefine::InGameItem::Rewind: return "hourglass";
                default: return nullptr;
            }
        default: return nullptr;
    }
}

void PanelPopupChallengeRankingRewardSlot::SetReward(const CReward& reward) {
    const char* icon = IconOf(reward);
    // Looked up for balls alone, as the key of another type is not a ball's.
    const auto  ball = reward.Type == RewardType::Ball ? EquipmentInfoManager::Instance()->GetBallInfo(reward.Key) : nullptr;
    spriteReward->SetActive(icon);
    labelReward->SetActive(icon);
    texBall->SetActive(ball != nullptr);
    if (icon) spriteReward->SetSprite(icon);
    // A narrow slot writes 99,999 in full and passes 100,000 to NumberToString; a wide one writes
    // both in full. An amount of 0 stays empty.
    constexpr int Long = 100'000;
    labelReward->SetText(!reward.Value ? ""
                         : isWide || reward.Value < Long
                             ? Localisation::Get("Number", reward.Value)
                             : CommonDefine::NumberToString(static_cast<float>(reward.Value), false, true));
    if (ball)
        texBall->texture = DownloadAssetManager::Instance()->GetAsset<Texture>(
            AssetBundleDefine::ball_assetid, AssetBundleDefine::BallIconAssetBundleName(ball->assetId));
}

}  // namespace bowling
