#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/stages/StageInfoManager.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// Congratulates on a new level, and tells what it has brought.
class PanelPopupLevelUp final : public UIPopupPanel {
    void OnIn(bool) override {
        const int level = AccountManager::Instance()->Level;
        int       chip = 0, cash = 0, ticket = 0;
        AccountInfoManager::Instance()->GetLevelUpReward(level, chip, cash, ticket);
        labelLevel->SetText(std::to_string(level));
        const auto show = [](const Ref<Object>& reward, const Ref<Label>& label, int amount) {
            reward->SetActive(amount > 0);
            label->SetText(Localisation::Get("Number", amount));
        };
        show(chipObject, labelChipRewardCount, chip);
        show(cashObject, labelCashRewardCount, cash);
        show(ticketObject, labelTicketRewardCount, ticket);
        ShowHall(level);
    }

    /// The hall that this level opens, if there is one.
    void ShowHall(int level) {
        const auto halls = StageInfoManager::Instance()->GetStageInfos(CommonDefine::StageType::Matching);
        const auto found = std::find_if(halls.begin(), halls.end(), [level](const auto& one) { return one->reqLevel == level; });
        hall->SetActive(found != halls.end());
        if (found == halls.end()) return;
        labelHall->SetText((*found)->name());
        labelHallPrize->SetText(CommonDefine::NumberToString((*found)->winChip));
        texHall->texture =
            DownloadAssetManager::Instance()->GetAsset<Texture>((*found)->assetID, AssetBundleDefine::stage_emblem_name);
    }

    Ref<Object>  hall;
    Ref<Picture> texHall;
    Ref<Label>   labelHall, labelHallPrize;
    Ref<Label>   labelLevel, labelChipRewardCount, labelCashRewardCount, labelTicketRewardCount;
    Ref<Object>  chipObject, cashObject, ticketObject;
    FIELDS(labelLevel, labelChipRewardCount, labelCashRewardCount, labelTicketRewardCount, chipObject, cashObject, ticketObject,
           hall, texHall, labelHall, labelHallPrize)
};
COMPONENT(PanelPopupLevelUp, UIPopupPanel)

}  // namespace bowling
