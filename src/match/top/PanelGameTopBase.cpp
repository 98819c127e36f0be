/*
 * Runs what the bars over a match have in common: item buttons, the button to change the ball, the
 * bonus and the lessons for beginners. PlayGame, StopGame, PlayRound and RollBall do the shared
 * work and call a hook of the derived bar. InitTutorial settles for the whole game which items may
 * be used and whether there is a lesson; PlayRound shows the items accordingly, and
 * OnPlayRoundTutorial adds the hint for the frame. A click on a taught button comes back through
 * OnClickTutorial, which ends its hint. While enabled, the bar also follows changes of the
 * account.
 */
#include "match/top/PanelGameTopBase.h"

#include "core/CommonDefine.h"
#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/define/Shop.h"
#include "data/AccountManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Sprite.h"
#include "match/top/PanelGameTopBonus.h"
#include "match/top/PanelGameTopItemBtn.h"
#include "match/top/PanelGameTopTutorial.h"
#include "services/ABTestManager.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/equipment/PanelPopupChangeEquipment.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelGameTopBase, UIPopupPanel)

static bool IsMyTurn() { return BowlingPlayerManager::Instance()->CurrentPlayer()->IsMine(); }

void PanelGameTopBase::PlayGame() {
    OnPlayGame();
    if (panelGameTopBonus) panelGameTopBonus->StopNow();
}

void PanelGameTopBase::StopGame() {
    for (const auto& button : panelGameTopItemBtn) button->Stop();
    OnStopGame();
}

// On the rival's turn the group is hidden as a whole and the single buttons are left as they are.
void PanelGameTopBase::PlayRound() {
    if (btnChangeBall) btnChangeBall->SetActive(!GameManager::Instance()->Rules().isOffline);
    if (itemButtonGroup) itemButtonGroup->SetActive(IsMyTurn());
    if (IsMyTurn())
        for (size_t i = 0; i < std::min(panelGameTopItemBtn.size(), m_canUseItem.size()); ++i) {
            panelGameTopItemBtn[i]->SetActive(m_canUseItem[i]);
            if (m_canUseItem[i]) panelGameTopItemBtn[i]->Play();
        }
    // Has to come last: the lesson of a derived bar may hide btnChangeBall again, or show an item
    // that m_canUseItem still holds back.
    OnPlayRound();
}

void PanelGameTopBase::RollBall() {
    for (const auto& button : panelGameTopItemBtn) button->RollBall();
    // On the rival's throw the button stays, so the ball can be changed meanwhile.
    if (btnChangeBall && IsMyTurn()) btnChangeBall->SetActive(false);
    OnRollBall();
}

void PanelGameTopBase::ProcessedBall() {
    if (itemButtonGroup) itemButtonGroup->SetActive(false);
}

void PanelGameTopBase::HideItems() {
    for (const auto& button : panelGameTopItemBtn) button->SetActive(false);
}

std::string PanelGameTopBase::PotText(int64_t chips) {
    std::string text = CommonDefine::NumberToString(chips);
    if (std::isdigit(static_cast<unsigned char>(text.back()))) return text;  // 1.800 of a German has thousands, not decimals
    const size_t point = text.find_first_of(".,");
    // Keeps one decimal before a suffix of one letter, by cutting and not by rounding: in 1.29M
    // the point is at 1 and one character goes from position 3, which leaves 1.2M. 1.2M itself is
    // too short to be cut.
    if (point != text.npos && text.size() > point + 3) text.erase(point + 2, text.size() - point - 3);
    return text;
}

void PanelGameTopBase::PlayItem(int itemId) {
    for (const auto& button : panelGameTopItemBtn) button->PlayItem(static_cast<CommonDefine::InGameItem>(itemId));
}
void PanelGameTopBase::PlaySkill(eEffectSkillType eType) {
    for (const auto& button : panelGameTopItemBtn) button->PlaySkill(eType);
}

void PanelGameTopBase::PlayQuestionBoxItem(const QuestionBoxInfo& info) {
    if (panelGameTopBonus) panelGameTopBonus->Play(info);
}
void PanelGameTopBase::StopQuestionBoxItem() {
    if (panelGameTopBonus) panelGameTopBonus->Stop();
}

// ---- beginners -----------------------------------------------------------------------------------------------------

/// The second match explains the things beside the lane. Whoever has been at the challenges, in a cup or with a friend since his
/// first one hears it as well, when he is back.
static int LessonOf(bool isNewVersion) {
    const AccountManager& account = *AccountManager::Instance();
    // A beginner with a BeginnerTutorialCount of 1 gets lesson 2 here, however many games he has
    // played; with the new version the number of games decides.
    return !isNewVersion && account.IsBeginner() ? account.BeginnerTutorialCount + 1 : account.AllGamePlayCount;
}

void PanelGameTopBase::StopTutorial() {
    Switch(m_ObjTutorialHand, false);
    if (panelGameTopTutorial) panelGameTopTutorial->Stop();
}

void PanelGameTopBase::InitTutorial(bool isNewVersion) {
    const AccountManager& account    = *AccountManager::Instance();
    const int             games      = LessonOf(isNewVersion);
    const GameRules&      rules      = GameManager::Instance()->Rules();
    // Without the new version only a one-on-one match against a found rival teaches.
    const bool            isTaught   = isNewVersion || (rules.isOneOnOne && rules.rival == Rival::Found);
    const bool            isBeginner = account.IsNewInstaller && isTaught;
    const bool            isStaged   = isBeginner && (!isNewVersion || account.ClearBeginnerTutorial);
    // A beginner gets the ball button and the items from his third game on, and only if his
    // lessons are staged; everybody else has them at once.
    const bool            isOffered  = !isBeginner || (isStaged && games > 2);
    StopTutorial();
    Switch(btnChangeBall, isOffered);
    m_canUseItem[0] = isOffered;
    m_canUseItem[1] = isOffered && ShardConfigInfo::Instance()->CanUseNogutterInMulti();
    m_canUseItem[2] = false;
    // The new version teaches in game 2 alone, the other in each staged game.
    m_bIsTutorial   = isStaged && (!isNewVersion || games == 2);
    if (!m_bIsTutorial || !panelGameTopTutorial) return;
    panelGameTopTutorial->Init();
    // Does nothing unless m_bIsTutorial is set, so it has to follow that line.
    SetTutorialBtn(true);
    if (games == 2) panelGameTopTutorial->SetTutorial(TutorialHint::MyProfile, 0);
}

void PanelGameTopBase::OnPlayRoundTutorial(int nCurrentFrame, bool isNewVersion) {
    StopTutorial();
    if (!isNewVersion && !m_bIsTutorial) return;
    const int  games  = LessonOf(isNewVersion);
    // The new version teaches everything one frame later: its frame 3 is step 2, the ball.
    const int  step   = nCurrentFrame - (isNewVersion ? 1 : 0);
    const bool isMine = IsMyTurn();
    // No change of ball in the first game, nor in the second until step 2 explains it.
    Switch(btnChangeBall, games != 1 && !(games == 2 && step <= 1));
    // From here on it is about my own turns in the first five games; the hand shows in frames 1 to
    // 3 of each.
    if (!isMine || games > 5) return;
    Switch(m_ObjTutorialHand, nCurrentFrame < 4);
    if (games != 2 || !panelGameTopTutorial) return;
    switch (step) {
        case 1:
            if (!isNewVersion) panelGameTopTutorial->SetTutorial(TutorialHint::MyProfile, 0);
            break;
        case 2: PlayTutorialEffect(btnChangeBall, TutorialHint::Equipment, "ItemTutorial"); break;
        case 3: OfferItem(0, TutorialHint::SizeUp); break;
        case 4:
            // From now on PlayRound shows the items by itself. In step 3 the flag was still off,
            // so OfferItem had to show the button.
            m_canUseItem[0] = true;
            m_canUseItem[1] = ShardConfigInfo::Instance()->CanUseNogutterInMulti();
            // With both items on offer both calls ask for the NoGutter hint, so the second does
            // not change it; with one item it is SizeUp again.
            OfferItem(0, m_canUseItem[1] ? TutorialHint::NoGutter : TutorialHint::SizeUp);
            if (m_canUseItem[1]) OfferItem(1, TutorialHint::NoGutter);
            break;
        case 5:
            if (!isNewVersion) panelGameTopTutorial->SetTutorial(TutorialHint::RivalProfile, 0);
            break;
        default: break;
    }
}

void PanelGameTopBase::OfferItem(size_t index, TutorialHint hint) {
    // A bar may have fewer buttons than the lesson has items.
    if (index >= panelGameTopItemBtn.size()) return;
    const auto& button = panelGameTopItemBtn[index];
    button->SetActive(true);
    button->Play();
    PlayTutorialEffect(button->Owner(), hint, "ItemTutorial01");
}

/// On the first throw of a frame the thing moves first, and the hint comes when it stands still.
void PanelGameTopBase::PlayTutorialEffect(Object* object, TutorialHint eType, std::string_view strAniName) {
    // Something without clips, or no object at all, gets its hint without delay.
    ClipPlayer* player = object ? object->Get<ClipPlayer>() : nullptr;
    const bool  moves  = player && BowlingPlayerManager::Instance()->CurrentPlayer()->CurrentRound() == 0;
    if (moves) player->Play();
    panelGameTopTutorial->SetTutorial(eType, moves ? player->Length(strAniName) : 0);
}

std::vector<Widget*> PanelGameTopBase::TutorialButtons() const {
    std::vector<Widget*> buttons;
    if (btnChangeBall) buttons.push_back(btnChangeBall->Get<Widget>());
    for (const auto& button : panelGameTopItemBtn) buttons.push_back(button->UseFace());
    return buttons;
}

void PanelGameTopBase::SetTutorialBtn(bool bAdd) {
    if (!m_bIsTutorial) return;
    const auto handler = Bind<&PanelGameTopBase::OnClickTutorial>(this);
    for (Widget* button : TutorialButtons()) {
        // Taken off before it is added, so that a second call does not make one click count twice.
        button->click -= handler;
        if (bAdd) button->click += handler;
    }
}

void PanelGameTopBase::OnClickTutorial(Object* go) {
    if (go == btnChangeBall) panelGameTopTutorial->OffTutorial(TutorialHint::Equipment);
    // Only the first two buttons have a hint: 0 is SizeUp, 1 is NoGutter.
    for (size_t i = 0; i < std::min<size_t>(panelGameTopItemBtn.size(), 2); ++i)
        if (go == panelGameTopItemBtn[i]->UseFace()->Owner())
            panelGameTopTutorial->OffTutorial(i == 0 ? TutorialHint::SizeUp : TutorialHint::NoGutter);
}

// ---- what he has bought meanwhile ----------------------------------------------------------------------------------

void PanelGameTopBase::OnEnabled() {
    // The event is static and outlives the panel, so OnDisabled must take the handler off again.
    // ShowBall follows because the ball may have changed while nobody listened.
    AccountManager::Changed += Bind<&PanelGameTopBase::OnAccount>(this);
    ShowBall();
}

void PanelGameTopBase::OnDisabled() {
    AccountManager::Changed -= Bind<&PanelGameTopBase::OnAccount>(this);
    SetTutorialBtn(false);
}

void PanelGameTopBase::OnAccount() {
    ShowBall();
    // After a change of the account each button may have something else to offer.
    for (const auto& button : panelGameTopItemBtn) button->OfferAgain();
}

void PanelGameTopBase::ShowBall() {
    const EquipmentKind balls = EquipmentKind::Title::Ball;
    if (texMyBall) texMyBall->texture = balls.IconOf(balls.InUse());
}

void PanelGameTopBase::OnChangeBall() {
    PrefabManager& screens = *PrefabManager::Instance();
    if (ABTestManager::Instance()->IsNewPinLane())
        UIPopupPanelManager::PlayPopup(screens.panelPopupChangeBallNew());
    else
        UIPopupPanelManager::PlayPopup(screens.panelPopupChangeBall());
}

}  // namespace bowling
