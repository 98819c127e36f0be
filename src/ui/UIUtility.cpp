/*
 * Works on the widgets it is given and keeps no state of its own; a missing widget is passed over.
 * SetRewardImage chooses the icon and hands it to SetSprite or SetTexture, each of which hides the
 * other's widget. The two routines run over many frames and test their label anew before each
 * change, as it may be gone after a wait.
 */
#include "ui/UIUtility.h"

#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/TimeHelper.h"
#include "core/UILocalizationManager.h"
#include "core/Utility.h"
#include "core/define/Shop.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/draw/Texture.h"
#include "engine/text/Unicode.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"

namespace bowling::UIUtility {

using CommonDefine::RewardCostType;

std::string BalanceText(int64_t balance) {
    constexpr int64_t Billion = 1'000'000'000;
    // 999,999,999 is the last amount written in full; a negative one is too, whatever its size.
    return balance < Billion ? LocalMgr::Get("Number", balance) : CommonDefine::NumberToString(balance);
}

static void ShowNumber(Label* label, int64_t number) {
    if (label) label->SetText(BalanceText(number));
}

Routine ChipLabelAnim(Ref<Label> label, float startTime, float endTime, int64_t startChip, int64_t endChip, bool setFirstTime,
                      VoidDelegate delegateEnd) {
    const float  duration = endTime - startTime;
    // Both times count from the start of the routine: 0.5 and 2 give 1.5 seconds of counting. From
    // 1000 to 3000, the label shows about 2000 after 1.25 seconds.
    const double begin    = TimeHelper::time() + startTime;
    if (setFirstTime) ShowNumber(label, startChip);
    co_await Seconds(startTime);
    while (TimeHelper::time() < begin + duration) {
        const float part = Clamp01(TimeHelper::DurationTime(begin) / duration);
        ShowNumber(label, startChip + static_cast<int64_t>(part * static_cast<float>(endChip - startChip)));
        co_await NextFrame();
    }
    // The steps go through float and can be rounded for large amounts, so the end amount is
    // written as it is.
    ShowNumber(label, endChip);
    delegateEnd();
}

Routine WaitState(Ref<Label> label, float waitTime, VoidDelegate delegateEnd) {
    constexpr float Blink = 0.3f;
    for (int i = 0; i < 5; ++i) {
        if (i > 0) co_await Seconds(Blink);
        if (label) label->color = i % 2 ? Color::Hex(0xFFFFFF) : Color::Hex(0xFFEB04);
    }
    // Yellow came at 0, 0.6 and 1.2 seconds, white at 0.3 and 0.9, so a waitTime of 3 leaves 1.8
    // seconds. A waitTime below 1.2 still takes the whole blinking.
    co_await Seconds(std::max(waitTime - 4 * Blink, 0.f));
    delegateEnd();
}

std::string SetLabelTextPossible(const Label* label, const std::string& text, const std::string& failText) {
    return label ? Utility::ShownName(text, failText) : failText;
}

void SetUserName(Label* label, std::string_view strName) {
    constexpr size_t LongestName = 9;
    if (!label) return;
    std::u32string name = ToCodePoints(strName.substr(0, strName.find(' ')));
    // Counted in code points, so an umlaut is one. "Maximilian", with 10, becomes "Maximilia...";
    // "Alexandrina B" has a blank and gives "Alexandrina" uncut.
    if (strName.find(' ') == strName.npos && name.size() > LongestName) name.replace(LongestName, name.npos, U"...");
    label->SetText(ToUtf8(name));
}

// ---- icons ---------------------------------------------------------------------------------------------------------

void SetSprite(std::string_view name, Sprite* sprite, Picture* texture) {
    if (texture) texture->SetActive(false);
    if (!sprite) return;
    sprite->SetActive(true);
    sprite->SetSprite(name);
}

void SetTexture(RewardCostType eType, int nID, Sprite* sprite, Picture* texture) {
    if (sprite) sprite->SetActive(false);
    if (!texture) return;
    texture->SetActive(true);
    // Other types show the widget with the texture it already has; so does a ball whose info is
    // not found.
    if (eType != RewardCostType::Ball) return;
    if (const auto ball = EquipmentInfoManager::Instance()->GetBallInfo(nID))
        texture->texture = DownloadAssetManager::Instance()->GetAsset<Texture>(
            AssetBundleDefine::ball_assetid, AssetBundleDefine::BallIconAssetBundleName(ball->assetId));
}

void SetRewardImage(RewardCostType eType, int nID, Sprite* sprite, Picture* texture) {
    using CommonDefine::InGameItem;
    switch (eType) {
        case RewardCostType::Gold: return SetSprite("CashBig", sprite, texture);
        case RewardCostType::Chip: return SetSprite("Chip", sprite, texture);
        case RewardCostType::Ticket: return SetSprite("AchievementTicket", sprite, texture);
        case RewardCostType::Diamond: return SetSprite("DiamondIcon", sprite, texture);
        case RewardCostType::Stamina: return SetSprite("HeartIcon", sprite, texture);
        case RewardCostType::ConsumeItem:
            // An item that matches none of these leaves both widgets as they are.
            if (nID == static_cast<int>(InGameItem::NoGutter)) SetSprite("IconGutterShield", sprite, texture);
            if (nID == static_cast<int>(InGameItem::SizeUp)) SetSprite("IconSizeUp", sprite, texture);
            if (nID == static_cast<int>(InGameItem::SplitBall)) SetSprite("IconSplit", sprite, texture);
            if (nID == static_cast<int>(InGameItem::Rewind)) SetSprite("refresh", sprite, texture);
            return;
        default: return SetTexture(eType, nID, sprite, texture);
    }
}

// ---- lists ---------------------------------------------------------------------------------------------------------

void ScrollViewMoveRelative(Object* object, Vec3 moveRelative, bool bounds) {
    if (!object) return;
    const DragHandle* handle = object->Get<DragHandle>();
    // If the object has both a scroll view and a drag handle with one, both views are moved.
    for (ScrollView* view : {object->Get<ScrollView>(), handle ? handle->scrollView.Get() : nullptr}) {
        if (!view) continue;
        view->MoveTo(moveRelative);
        view->Restrict(bounds);
    }
}

}  // namespace bowling::UIUtility
