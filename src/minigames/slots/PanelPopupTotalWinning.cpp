/*
 * Shows the last total win of the slot machine and lets the player post it on Facebook. OpenOnce
 * guards the daily showing, OnIn fills the labels, and OnShare either logs in or posts; OnFeed
 * then hears how the post went and closes the panel if it went out.
 */
#include "minigames/slots/PanelPopupTotalWinning.h"

#include "core/Utility.h"
#include "data/AccountManager.h"
#include "data/AccountRewardManager.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "minigames/slots/SlotMachineInfoManager.h"
#include "net/game/OVNetwork.h"
#include "social/network/FacebookManager.h"
#include "ui/Doors.h"

namespace bowling {

COMPONENT(PanelPopupTotalWinning, UIPopupPanel)

bool PanelPopupTotalWinning::OpenOnce() {
    constexpr const char* Day = "TotalWinningDay";
    if (Preferences::Get(Day, 0) == Utility::DayCount()) return false;
    // Noted on opening, not on sharing: closing the popup without a post uses up the day as well.
    Preferences::Set(Day, Utility::DayCount());
    doors::Show(doors::Entry::panelSlotMachineTotalWinning);
    return true;
}

void PanelPopupTotalWinning::OnIn(bool) {
    constexpr auto              Post    = CommonDefine::RewardType::FacebookFeedMsg;
    const AccountRewardManager& rewards = *AccountRewardManager::Instance();
    const int64_t               won     = SlotMachineInfoManager::Instance()->LastTotalWinning;
    // Null when no reward can be had for a post now; the reward's part of the panel is then hidden
    // and its label left alone.
    const auto                  reward  = rewards.IsRewardPossible(Post) ? rewards.GetRewardInfo(Post) : nullptr;
    labelInfo->SetText(Localisation::Get("PopupTotalWinning_Info", won));
    labelTotalWinning->SetText(Localisation::Get("Number", won));
    goReward->SetActive(reward != nullptr);
    if (reward) labelShareReward->SetText(Localisation::Get("Number", reward->rewardCost));
}

void PanelPopupTotalWinning::OnShare() {
    using CommonDefine::SlotMachineResultType;
    // Without a login the tap only starts one. Nothing here posts afterwards, so the player has to
    // tap again.
    if (!AccountManager::Instance()->IsFacebookLogin()) return FacebookManager::Instance()->Login({}, true);
    const SlotMachineInfoManager& table = *SlotMachineInfoManager::Instance();
    // Picks the texts by the kind of win: a type named X leads to the key
    // SNSFeed_LinkName_SlotMachineX.
    const std::string             win   = "_SlotMachine" + NameOf(table.LastResultType);
    FacebookManager::Instance()->Feed(
        {.to              = FacebookManager::Instance()->FacebookID(),
         .link            = Localisation::Get("SNSFeed_LinkURL"),
         .linkName        = Localisation::Get("SNSFeed_LinkName" + win),
         .linkDescription = Localisation::Get("SNSFeed_Description" + win, Localisation::Get("Number", table.LastTotalWinning)),
         .picture         = Localisation::Get("SNSFeed_PictureUrl")},
        Bind<&PanelPopupTotalWinning::OnFeed>(this));
}

void PanelPopupTotalWinning::OnFeed(bool isOut) {
    // The panel stays open after a failed post, so that the player can try again.
    if (!isOut) return;
    OVNetwork::Instance()->NotifyFacebookFeedMsg();
    Out();
}

}  // namespace bowling
