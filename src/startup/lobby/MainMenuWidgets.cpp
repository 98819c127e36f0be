// Small parts of the lobby's menu that keep themselves up to date. They stand in templates alone.
#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "minigames/menu/FreeSpin.h"
#include "services/ABTestManager.h"
#include "startup/lobby/PanelMainMenuTutorial.h"
#include "ui/PopupUI.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelMainMenuTutorial, Component)

void PanelMainMenuTutorial::Play() { SetActive(AccountManager::Instance()->IsBeginner()); }

/// Scales a picture of 640 x 960, with all that moves in it, until it covers the window. It grows around the pins: they stay
/// where they are as long as the picture reaches that far.
class HallView final : public SceneComponent {
    void Step() override {
        constexpr float PinsUp = 150;
        const Panel*    panel  = Owner()->GetAbove<Panel>();
        const Vec2      room   = panel ? panel->BaseClipSize() : Vec2();
        if (room.x == m_room.x && room.y == m_room.y) return;
        m_room            = room;
        const float scale = std::max({room.x / 640, room.y / 960, 1.f}), spare = std::max((960 * scale - room.y) / 2, 0.f);
        Owner()->SetLocalScale({scale, scale, 1});
        Owner()->SetLocalPosition({0, std::max(PinsUp * (1 - scale), -spare), 0});
    }

    Vec2 m_room;
};
COMPONENT(HallView, Component)

/// What one deed pays: connecting, or liking. Hidden where nothing is paid for it, or not a second time. The steps of inviting
/// friends stay, so that one sees how far one has come.
class DeedReward : public SceneComponent {
    void OnEnabled() override {
        using namespace CommonDefine;
        const AccountRewardManager& rewards = *AccountRewardManager::Instance();
        const auto                  row     = rewards.GetRewardInfo(rewardType);
        const bool                  isStep  = AccountRewardManager::GetInviteFriendCount(rewardType) > 0;
        if (!row || !(isStep ? ShardConfigInfo::Instance()->IsRewardPossible(rewardType) : rewards.IsRewardPossible(rewardType)))
            return SetActive(false);
        const bool isChip = row->rewardCostType == RewardCostType::Chip;
        UIUtility::SetRewardImage(row->rewardCostType, row->rewardItemId, spriteReward, texBall);
        if (labelReward) labelReward->SetText(Localisation::Get("Number", row->rewardCost));
        if (labelHead) labelHead->SetKey(headKey + std::string(NameOf(row->rewardCostType)));
        if (objChipReward) objChipReward->SetActive(isChip);
        if (objNoChipReward) objNoChipReward->SetActive(!isChip);
    }

    CommonDefine::RewardType rewardType = CommonDefine::RewardType::FacebookLogin;
    std::string              headKey    = "Mainmenu_LoginRewardHead_";
    Ref<Object>              objChipReward, objNoChipReward;
    Ref<Sprite>              spriteReward;
    Ref<Picture>             texBall;
    Ref<Label>               labelReward, labelHead;
    FIELDS(rewardType, headKey, OPTIONAL(objChipReward), OPTIONAL(objNoChipReward), OPTIONAL(spriteReward), OPTIONAL(texBall),
           OPTIONAL(labelReward), OPTIONAL(labelHead))
};
COMPONENT(DeedReward, Component)

/// A free pack can be earned, and then it is there.
class BtnFreepack final : public SceneComponent {
    void OnEnabled() override {
        AccountManager::Changed += Bind<&BtnFreepack::SetBtnState>(this);
        SetBtnState();
    }
    void OnDisabled() override { AccountManager::Changed -= Bind<&BtnFreepack::SetBtnState>(this); }

    void SetBtnState() {
        const FIRST_PURCHASE_STATE state   = AccountManager::Instance()->eFirstPurchaseState;
        const bool                 isThere = state == FIRST_PURCHASE_STATE::AfterFirstPurchase;
        if (!isThere && state != FIRST_PURCHASE_STATE::BeforeFirstPurchase) return SetActive(false);
        goFreePackEff->SetActive(isThere);
        m_LabelFreePack->SetKey(isThere ? "FisrtPurchaseReward_Main_Collect" : "FisrtPurchaseReward_Main_Freepack");
    }
    void OnFreePack() { PopupUI::OpenPopupFreePack(); }

    Ref<Label>  m_LabelFreePack;
    Ref<Object> goFreePackEff;
    FIELDS(m_LabelFreePack, goFreePackEff)
    OPERATIONS(OnFreePack)
};
COMPONENT(BtnFreepack, Component)

/// How many minigames wait to be played.
class PanelMinigameBadge final : public SceneComponent {
    void OnEnabled() override {
        AccountManager::Changed += Bind<&PanelMinigameBadge::UpdateData>(this);
        Run(KeepUpToDate());
    }
    void OnDisabled() override { AccountManager::Changed -= Bind<&PanelMinigameBadge::UpdateData>(this); }

    /// A free spin comes by the clock, and so do games of the jackpot king.
    Routine KeepUpToDate() {
        for (;;) {
            FreeSpin::Notice();
            UpdateData();
            co_await Seconds(30);
        }
    }

    static int GetMiniGameMaxCount() {
        const AccountManager& account = *AccountManager::Instance();
        const ABTestManager&  flags   = *ABTestManager::Instance();
        int                   count   = flags.GetJackpotKingNewVersion() >= 2 ? 0 : account.MinigameJackpotKingPossibleCount();
        if (flags.GetBowlingRushEnable() && account.Level >= ShardConfigInfo::Instance()->BowlingRushOpenLevel())
            count += account.MinigameRushPossibleCount();
        if (!account.IsDeliberate && !account.IsHideSlotMachine) count += account.MinigamePlayPossibleCount();
        return CommonDefine::MaxBageView(count);
    }
    void UpdateData() {
        const int count = GetMiniGameMaxCount();
        countObject->SetActive(count > 0);
        labelCount->SetText(std::to_string(count));
    }

    Ref<Object> countObject;
    Ref<Label>  labelCount;
    FIELDS(countObject, labelCount)
};
COMPONENT(PanelMinigameBadge, Component)

}  // namespace bowling
