/*
 * Shows one stage on a card and decides whether it is wanted, locked or affordable. Play fills
 * both faces once; what can change later, such as the lock, the online count and the friends, is
 * renewed by OnEnabled and Step. The carousel uses the card's answers to arrange the strip, and
 * OnSelect hands the chosen stage back to it.
 */
#include "modes/select/StageCard.h"

#include "core/AudioManager.h"
#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/select/PanelStageSelect.h"
#include "modes/select/StageCardFriends.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

COMPONENT(StageCard, CarouselCard)

using CommonDefine::GameMode;
using CommonDefine::StageType;

// Must run before the carousel arranges the card, because IsWanted, Stake and IsLocked read the
// stage without testing it. The carousel pointer is kept for OnSelect.
void StageCard::Play(const std::shared_ptr<StageInfo>& stage, StageCarousel* carousel) {
    m_stageInfo = stage;
    m_carousel  = carousel;

    const bool isHundred = stage->stageType == StageType::Matching100, isQuick = stage->stageType == StageType::Quickfire;
    labelStageName->SetText(isHundred ? Localisation::Get("1-on-1_StageSelect_100Pin_Stage_Title", stage->name())
                                      : stage->name());
    labelPrize->SetText(Localisation::Get("Number", stage->winChip));
    labelEnterChip->SetText(Localisation::Get("Number", stage->entryChip));
    // The limit is divided by 1000 for the text: 60000 is shown as 60.
    labelRules->SetText(isQuick ? Localisation::Get("Quick Fire_SelectStage_StageRule", stage->timeLimit / 1000)
                                : Localisation::Get("StageSelect_Rules", stage->maxFrame));
    // At most one of these four marks is lit. The stage types for a hundred pins and quick fire
    // outrank both flags, and a trick shot outranks a question box.
    trickShotObject->SetActive(stage->isTrickShot && !isHundred && !isQuick);
    questionBoxObject->SetActive(stage->isQuestionBox && !stage->isTrickShot && !isHundred && !isQuick);
    Matching100Object->SetActive(isHundred);
    QuickFireObject->SetActive(isQuick);
    ShowBack();
    ShowPictures();
}

/// The other face tells the rules in full.
void StageCard::ShowBack() {
    const StageInfo& stage   = *m_stageInfo;
    const bool       isQuick = stage.stageType == StageType::Quickfire;
    labelInfoRules->SetText(isQuick ? Localisation::Get("Quick Fire_SelectStage_StageRule_Desc1", stage.timeLimit / 1000)
                            : stage.stageType == StageType::Matching100
                                ? Localisation::Get("StageSelect_Info_Rules_100Pin", stage.maxFrame)
                                : Localisation::Get("StageSelect_Info_Rules", stage.maxFrame));
    labelWinningRules->SetText(isQuick ? Localisation::Get("Quick Fire_SelectStage_StageRule_Desc2", stage.timeLimit / 1000)
                                       : Localisation::Get("StageSelect_Info_Winning"));
    labelInfoPrize->SetText(Localisation::Get("Number", stage.winChip));
    // winChipPercent is a share of one: 0.95 gives a fee of about 5, and 1 leaves the label blank.
    const float fee = (1 - stage.winChipPercent) * 100;
    labelRentalFee->SetText(fee > 0 ? Localisation::Get("StageSelect_Info_RentalFee", fee) : "");
}

void StageCard::ShowPictures() {
    texEmblem->texture =
        DownloadAssetManager::Instance()->GetAsset<Texture>(m_stageInfo->assetID, AssetBundleDefine::stage_emblem_name);
}

// ---- whether it can be played --------------------------------------------------------------------------------------

bool StageCard::IsWanted() const {
    // The beginners' hall gets no place in the strip; OnSelect leads to it from the other halls.
    if (m_stageInfo->id == ShardConfigInfo::Instance()->BeginnerStageID() && m_stageInfo->stageType == StageType::Matching)
        return false;
    return !GameManager::Instance()->IsWithFriendGame() || m_stageInfo->isAllowFriendBattle;
}
// A locked card counts as too dear whatever the balance, so it also ends the carousel's search for
// the card to open on.
bool StageCard::IsAffordable() const { return !IsLocked() && m_stageInfo->IsPlayPossibleChip(AccountManager::Instance()->Chip); }
int64_t StageCard::Stake() const { return m_stageInfo->entryChip; }
bool    StageCard::IsLocked() const { return AccountManager::Instance()->Level < m_stageInfo->reqLevel; }

// Turning the card is barred along with choosing it, so a card at the side can't be flipped by a
// stray touch.
void StageCard::SetCurrentStageSlot(bool isCurrent) {
    for (const Ref<Widget>& button : {btnSelectStage, btnInfoMore, btnBackInfo}) button->touch = isCurrent;
}

// ---- while it is shown ---------------------------------------------------------------------------------------------

void StageCard::OnEnabled() {
    // The card may be enabled before Play has given it a stage.
    if (!m_stageInfo) return;
    ShowPictures();  // its pack may have come meanwhile
    m_LockObject->SetActive(IsLocked());
    m_ReqLevelLabel->SetText(Localisation::Get("PanelTournamentStageSelectSlot_LockLevel", m_stageInfo->reqLevel));
    // Makes the next Step choose the friends' display again, since the mode may have changed while
    // the card was hidden.
    m_friendsFrom = -1;
}

void StageCard::Step() {
    if (!m_stageInfo) return;
    ShowOnline(m_stageInfo->userCount);
    const int listed = static_cast<int>(OVNetwork::Instance()->LastNotifyOnlineFriendsTime());
    // The friends are redrawn only when the time of the last list differs from the one remembered.
    if (std::exchange(m_friendsFrom, listed) != listed) ShowFriends();
}

// Friends appear only in modes and on stages where they can be challenged; otherwise an earlier
// display is stopped.
void StageCard::ShowFriends() {
    const GameMode mode = GameManager::Instance()->CurrentGameMode();
    if ((mode == GameMode::OneOnOne || mode == GameMode::TrickShot) && m_stageInfo->isAllowFriendBattle)
        panelStageSelectStageSlotFriend->Play(m_stageInfo->id);
    else
        panelStageSelectStageSlotFriend->Stop();
}

void StageCard::OnSelect() {
    if (IsLocked()) return;
    // Whoever has just begun learns in the first hall, whichever he chooses. But a friend is asked to the chosen one, and trick
    // shots and quick fire are played where they are.
    const bool isHall = m_stageInfo->stageType == StageType::Matching || m_stageInfo->stageType == StageType::Matching100;
    if (isHall && AccountManager::Instance()->IsBeginner() && !GameManager::Instance()->IsWithFriendGame()) {
        // A copy is changed, because the card still holds the original stage and would otherwise
        // show and judge the wrong one. This path asks for no chips, but the lock above still
        // applies.
        const auto first = std::make_shared<StageInfo>(*m_stageInfo);
        first->id        = ShardConfigInfo::Instance()->BeginnerStageID();
        first->stageType = StageType::Matching;
        return m_carousel->OnStageSelect(first);
    }
    // A player short of chips is led to the chip shop and hears the refusal; no stage is chosen.
    if (IsAffordable()) return m_carousel->OnStageSelect(m_stageInfo);
    ShopUI::OpenChipShop();
    AudioManager::Instance()->PlayAudioClip(cannotJoinAudioClip, AudioType::Effect);
}

}  // namespace bowling
