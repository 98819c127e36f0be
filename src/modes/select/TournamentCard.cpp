/*
 * Fills a cup's card and decides whether a player may enter one of its rounds.
 * TournamentCard::Play stores the cup, writes the texts and passes the cup on to each
 * TournamentCardRound, which shows its own prizes and buttons. A touch on a round goes back to the
 * card's OnRound, where lock, ticket and money are checked before the carousel gets the choice.
 * Round one is paid in chips; round two takes a ticket or cash. Enabling the card reads its
 * picture, lock and tickets anew, as these can change while it is hidden.
 */
#include "modes/select/TournamentCard.h"

#include "core/AudioManager.h"
#include "core/CommonDefine.h"
#include "core/DownloadAssetManager.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "modes/select/PanelTournamentStageSelect.h"
#include "modes/tournament/TournamentManager.h"
#include "shop/frame/ShopUI.h"
#include "ui/PopupUI.h"

namespace bowling {

COMPONENT(TournamentCardRound, Component)
COMPONENT(TournamentCard, CarouselCard)

static AccountManager& Account() { return *AccountManager::Instance(); }

// ---- a round -------------------------------------------------------------------------------------------------------

void TournamentCardRound::Play(const std::shared_ptr<TournamentStageInfo>& stage, TournamentCard* card) {
    m_stageInfo = stage;
    m_card      = card;
    UpdateChip();
    UpdateBtn();
}

void TournamentCardRound::UpdateChip() {
    const TournamentStageInfo& stage = *m_stageInfo;
    // Takes a double so that half a fee survives, and passes over labels that a round's template
    // lacks.
    const auto                 show  = [](const Ref<Label>& label, double number) {
        if (label)
            label->SetText(Localisation::Get("Number", CommonDefine::NumberToString(static_cast<float>(number), false, false)));
    };
    const bool isOnly = !stage.HasTwoRounds();
    // The two labels change meaning with the round. A single round shows its prize and its fee.
    // The first of two shows the fee and half of it, so 1000 and 500 for a fee of 1000. The second
    // shows what champion and runner-up get.
    show(labelPrize1, isOnly ? stage.nRound1_Prize : m_bIsRound1 ? stage.nRound1_EntryFee : stage.nRound2_ChampionPrize);
    show(labelPrize2, isOnly ? stage.nRound1_EntryFee : m_bIsRound1 ? stage.nRound1_EntryFee / 2.0 : stage.nRound2_RunnerupPrize);
    show(labelEntryFee, stage.nRound1_EntryFee);
    show(labelSkipFee, stage.nRound2_EntryFee);
}

/// Who holds a ticket has won the first round.
void TournamentCardRound::UpdateBtn() {
    if (!m_stageInfo) return;
    // A cup with one round never counts as having a ticket, so its play button stays.
    const bool hasTicket = m_stageInfo->HasTwoRounds() && TournamentManager::Instance()->GetRound2Ticket(m_stageInfo->nID) > 0;
    // Round one can be played while there is no ticket, round two once there is one: the button
    // shows exactly when the two flags differ.
    btnPlay->Owner()->SetActive(hasTicket != m_bIsRound1);
    Switch(btnYouWon, hasTicket);
    if (btnSkipRound) btnSkipRound->Owner()->SetActive(!hasTicket);
}

void TournamentCardRound::SetCurrentStageSubSlot(bool isCurrent) {
    // Buttons of a card that is not the current one take no touch.
    btnPlay->touch = isCurrent;
    if (btnSkipRound) btnSkipRound->touch = isCurrent;
}

void TournamentCardRound::OnPlay() { m_card->OnRound(m_bIsRound1 ? 1 : 2); }
void TournamentCardRound::OnSkipRound() {
    // Skipping costs cash, so it is confirmed first. Consent leads to OnRound(2), the same way the
    // second round's play button takes, and the money is checked there.
    PopupUI::OpenConfirmation(Localisation::Get("PanelPopupConfirmation_Title1"),
                              Localisation::Get("PanelPopupConfirmation_Msg", m_stageInfo->nRound2_EntryFee),
                              Bind<&TournamentCardRound::ClickSkipRound>(this));
}
void TournamentCardRound::ClickSkipRound() { m_card->OnRound(2); }

// ---- the card ------------------------------------------------------------------------------------------------------

void TournamentCard::Play(const std::shared_ptr<TournamentStageInfo>& stage, PanelTournamentStageSelect* carousel) {
    // Stored first, because ShowPictures below reads it.
    m_stageInfo      = stage;
    m_carousel       = carousel;
    const bool isTwo = stage->HasTwoRounds();
    labelStageName->SetText(stage->strCodeName());
    labelRules->SetText(Localisation::Get("StageSelect_Rules", stage->nFrameCnt));
    // With two rounds the headline is the sum of the first prize label of each: 1000 for round one
    // and 5000 for the champion give 6000.
    labelPrize->SetText(
        Localisation::Get("Number", isTwo ? stage->nRound1_EntryFee + stage->nRound2_ChampionPrize : stage->nRound1_Prize));
    labelInfo->SetText(Localisation::Get(isTwo ? "Cup_RulesTwoRounds" : "Cup_Rules", stage->nFrameCnt));
    // A cup of 3 frames lights cells 0 to 2 and hides the rest; if it has more frames than there
    // are cells, all are lit.
    for (size_t i = 0; i < frames.size(); ++i) frames[i]->SetActive(static_cast<int>(i) < stage->nFrameCnt);
    oneRoundObject->SetActive(!isTwo);
    twoRoundsObject->SetActive(isTwo);
    // Goes to hidden rounds too; which of them are seen is up to the two objects switched above.
    for (const auto& round : rounds) round->Play(stage, this);
    ShowPictures();
}

void TournamentCard::ShowPictures() {
    texEmblem->texture =
        DownloadAssetManager::Instance()->GetAsset<Texture>(m_stageInfo->strAssetID, AssetBundleDefine::stage_emblem_name);
}

// Reaching the required level is enough: at level 10 a cup that asks for 10 is open.
bool TournamentCard::IsLocked() const { return Account().Level < m_stageInfo->nReqLevel; }

void TournamentCard::SetCurrentStageSlot(bool isCurrent) {
    btnInfoMore->touch = btnBackInfo->touch = isCurrent;
    for (const auto& round : rounds) round->SetCurrentStageSubSlot(isCurrent);
}

void TournamentCard::OnEnabled() {
    // The card can be enabled before Play has given it a cup.
    if (!m_stageInfo) return;
    ShowPictures();  // its pack may have come meanwhile
    LockObject->SetActive(IsLocked());
    labelLockLevel->SetText(Localisation::Get("PanelTournamentStageSelectSlot_LockLevel", m_stageInfo->nReqLevel));
    for (const auto& round : rounds) round->UpdateBtn();
}

void TournamentCard::Step() {
    // Repeated on each step, so a new user count appears without another Play.
    if (m_stageInfo) ShowOnline(m_stageInfo->nUserCount);
}

void TournamentCard::OnRound(int nRound) {
    if (IsLocked()) return;
    // Asked before the money, so a ticket opens round two whatever cash the account has.
    const bool hasTicket = nRound == 2 && TournamentManager::Instance()->GetRound2Ticket(m_stageInfo->nID) > 0;
    if (hasTicket || m_stageInfo->IsPlayPossible(nRound, nRound == 1 ? Account().Chip : Account().Cash))
        return m_carousel->OnStageSelect(nRound, m_stageInfo);
    // The shop matches the currency that fell short: chips for round one, cash for round two.
    nRound == 1 ? ShopUI::OpenChipShop() : ShopUI::OpenCashShop();
    AudioManager::Instance()->PlayAudioClip(cannotJoinAudioClip, AudioType::Effect);
}

}  // namespace bowling
