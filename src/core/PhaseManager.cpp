/*
 * Runs the game as one phase at a time. StartPhases finds the phase objects in the scene,
 * registers them by class name and enters the first; from then on ChangePhase does each switch. It
 * leaves the old phase, closes the screens, enters the new phase, tells the listeners and last
 * sets music and background through ApplyPhaseInfo. Another change may be asked for in the middle
 * of this: m_isLeaving drops such a request during the closing half, and m_changes detects one
 * made while the new phase is being entered.
 */
#include "core/PhaseManager.h"

#include "core/AudioManager.h"
#include "core/CheckAge.h"
#include "core/GameManager.h"
#include "data/AccountManager.h"
#include "ui/Patience.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PhaseBase, Component)
COMPONENT(PhaseManager, Component)

using CommonDefine::Phase;

void PhaseBase::Enter() {
    // Flag and count are set before OnEnter, which can therefore read them and may itself go on to
    // another phase.
    m_isEnter = true;
    ++m_phaseCount;
    OnEnter();
}

void PhaseBase::Leave(Phase next) {
    m_isEnter = false;
    try {
        OnLeave(next);
    } catch (const std::exception& error) { LogEscaped(this, "OnLeave", error); }  // the next phase comes all the same
}

// ---- who there is --------------------------------------------------------------------------------------------------

/// In the order in which the phases are registered and initialised. Some numbers have no phase.
static constexpr std::pair<Phase, std::string_view> PhaseClasses[] = {
    {Phase::Initialize, "PhaseInitialize"},
    {Phase::Title, "PhaseTitle"},
    {Phase::Mainmenu, "PhaseMainmenu"},
    {Phase::GameReady, "PhaseGameReady"},
    {Phase::Game, "PhaseGame"},
    {Phase::GameResult, "PhaseGameResult"},
    {Phase::SingleGameReady, "PhaseSingleGameReady"},
    {Phase::SingleGame, "PhaseSingleGame"},
    {Phase::SingleGameResult, "PhaseSingleGameResult"},
    {Phase::Minigame, "PhaseMinigame"},
    {Phase::MinigameRullet, "PhaseMinigameRullet"},
    {Phase::MinigameHighLow, "PhaseMinigameHighLow"},
    {Phase::OfflineGame, "PhaseOfflineGame"},
    {Phase::OfflineGameReady, "PhaseOfflineGameReady"},
    {Phase::OfflineGameResult, "PhaseOfflineGameResult"},
    {Phase::MinigameJackpotKing, "PhaseMinigameJackpotKing"},
    {Phase::MinigameJackpotKingReady, "PhaseMinigameJackpotKingReady"},
    {Phase::MinigameJackpotKingResult, "PhaseMinigameJackpotKingResult"},
    {Phase::Tournament, "PhaseTournament"},
    {Phase::TournamentReady, "PhaseTournamentReady"},
    {Phase::TournamentResult, "PhaseTournamentResult"},
    {Phase::MinigameRolltheBall, "PhaseMinigameRolltheBall"},
    {Phase::Quickfire, "PhaseQuickfire"},
    {Phase::QuickfireReady, "PhaseQuickfireReady"},
    {Phase::IDFA, "PhaseIDFA"},
    {Phase::PrivacyPolicy, "PhasePrivacyPolicy"},
    {Phase::CCPAPrivacyPolicy, "PhaseCCPAPrivacyPolicy"},
    {Phase::BasicPrivacyPolicy, "PhaseBasicPrivacyPolicy"},
};

PhaseManager* PhaseManager::Instance() {
    PhaseManager* manager = SceneSingleton::Instance();
    manager->StartPhases();
    return manager;
}

void PhaseManager::StartPhases() {
    // Set before the work begins: a phase that calls Instance() while it is initialised comes back
    // here and must not start everything a second time.
    if (std::exchange(m_isStart, true)) return;
    std::vector<Ref<PhaseBase>> inScene;
    for (const Object* root : Roots())
        for (PhaseBase* phase : root->GetAllBelow<PhaseBase>()) inScene.push_back(phase);
    // The outer loop runs over the table, so its order, not that of the scene, decides the order
    // of registration and of Init. A phase whose class is not in the table is left out.
    for (const auto& [number, className] : PhaseClasses)
        for (const Ref<PhaseBase>& phase : inScene)
            if (phase && phase->Class().name == className) RegisterPhase(number, phase);
    for (const auto& [number, phase] : m_dictPhase) {
        phase->Init();
        phase->SetActive(false);
    }
    ChangePhase(Phase::Initialize);
}

void PhaseManager::RegisterPhase(Phase phase, PhaseBase* phaseBase) {
    // The first object registered for a phase stays; a second one or a null is ignored.
    if (!phaseBase || GetPhaseBase(phase)) return;
    m_dictPhase.emplace_back(phase, phaseBase);
    phaseBase->SetActive(false);
}

PhaseBase* PhaseManager::GetPhaseBase(Phase phase) const {
    for (const auto& [number, base] : m_dictPhase)
        if (number == phase) return base;
    return nullptr;
}

int PhaseManager::CurrentPhaseCount() const {
    const PhaseBase* current = GetPhaseBase(m_currentPhase);
    return current ? current->PhaseCount() : 0;
}

// A function-local static is built at first use. Closer is meant for static objects in other
// source files, whose order of construction is not fixed, so a plain global might not exist yet.
// Closers of equal order run as they were added.
static std::multimap<int, void (*)()>& Closers() {
    static std::multimap<int, void (*)()> closers;
    return closers;
}
PhaseManager::Closer::Closer(int order, void (*close)()) { Closers().emplace(order, close); }

// ---- changing ------------------------------------------------------------------------------------------------------

void PhaseManager::ChangePhase(Phase phase) {
    const bool isChance = phase == Phase::Minigame || phase == Phase::MinigameRullet;
    if (isChance && AccountManager::Instance()->IsDeliberate) return;
    if (std::exchange(m_isLeaving, true)) return;  // a closing screen asks to go elsewhere: where we go is settled
    if (PhaseBase* current = GetPhaseBase(m_currentPhase)) {
        // CurrentPhase() still names the old phase here and while the screens close.
        current->Leave(phase);
        current->SetActive(false);
    }
    for (const auto& [order, close] : Closers()) {
        try {
            close();
        } catch (const std::exception& error) { LogEscaped(this, "closing a room", error); }  // or no phase would ever follow
    }
    UIPopupPanelManager::CloseAll();
    // Some screens play their own music in place of the phase's: it ends with them, or the next one would not begin.
    if (AudioManager* audio = AudioManager::Instance(); !audio->IsPlaying(m_lastBGMClip)) audio->StopOutgameBGM();

    Patience::Follow(phase);
    m_isLeaving        = false;
    m_lastPhase        = std::exchange(m_currentPhase, phase);
    // Each switch takes its own number. If this one is 5 and OnEnter calls ChangePhase, the inner
    // call makes it 6 and finishes first; back here 5 no longer matches, and listeners and music
    // are left to the inner call.
    const int  changes = ++m_changes;
    PhaseBase* next    = GetPhaseBase(phase);
    if (next) {
        next->SetActive(true);
        next->Enter();
    }
    if (changes != m_changes) return;  // it went on to another phase at once, and what follows was done for that one

    entered(phase);
    // A phase without an object is still announced, but m_lastBGMClip and the background panel
    // stay those of the phase before.
    if (next) ApplyPhaseInfo(phase);
}

void PhaseManager::ApplyPhaseInfo(Phase phase) {
    const auto row = std::find_if(phaseInfo.begin(), phaseInfo.end(), [&](const PhaseInfo& one) { return one.phase == phase; });
    // Without a row the info is empty, so the old music stops and the old background goes.
    const PhaseInfo info = row == phaseInfo.end() ? PhaseInfo() : *row;

    // Has to come before m_lastBGMClip is replaced, since the stop works on that field. Two phases
    // with the same clip skip it, and the music runs on without a break.
    if (info.bgmAudioClip != m_lastBGMClip) StopOutGameLastBGM();
    m_lastBGMClip = info.bgmAudioClip;
    BeginBGM();

    // With the same panel nobody is told. From one panel to another the listeners get false and
    // then true, from a panel to none just false.
    if (m_lastPanelBackPanel == info.backPanel) return;
    if (m_lastPanelBackPanel) {
        m_lastPanelBackPanel->OutNow();
        backgroundChanged(false);
    }
    m_lastPanelBackPanel = info.backPanel;
    if (m_lastPanelBackPanel) {
        m_lastPanelBackPanel->In();
        backgroundChanged(true);
    }
}

// ---- what phase is it ----------------------------------------------------------------------------------------------

bool PhaseManager::IsInGamePhase(bool exclude_result, bool exclude_ready, bool exclude_game) const {
    return IsInGamePhase(m_currentPhase, exclude_result, exclude_ready, exclude_game);
}

bool PhaseManager::IsInGamePhase(Phase phase, bool exclude_result, bool exclude_ready, bool exclude_game) {
    // Each flag takes one group out: GameReady gives true with all three unset and false once
    // exclude_ready is set. Phases of no group give false whatever the flags.
    switch (phase) {
        case Phase::Game:
        case Phase::SingleGame:
        case Phase::MinigameRolltheBall:
        case Phase::OfflineGame:
        case Phase::MinigameJackpotKing:
        case Phase::Tournament:
        case Phase::SagaGame:
        case Phase::Quickfire: return !exclude_game;
        case Phase::GameReady:
        case Phase::SingleGameReady:
        case Phase::OfflineGameReady:
        case Phase::MinigameJackpotKingReady:
        case Phase::TournamentReady:
        case Phase::SagaReady:
        case Phase::QuickfireReady: return !exclude_ready;
        case Phase::GameResult:
        case Phase::SingleGameResult:
        case Phase::OfflineGameResult:
        case Phase::MinigameJackpotKingResult:
        case Phase::TournamentResult:
        case Phase::SagaResult: return !exclude_result;
        default: return false;
    }
}

bool PhaseManager::isOfflineGamePhase() const {
    switch (m_currentPhase) {
        case Phase::OfflineGame:
        case Phase::OfflineGameReady:
        case Phase::OfflineGameResult:
        case Phase::OfflineGameMenu:
        case Phase::OfflineSagaMap: return true;
        // The saga phases serve both sagas, so the phase alone cannot tell and the rules decide.
        case Phase::SagaReady:
        case Phase::SagaGame:
        case Phase::SagaResult: return GameManager::Instance()->Rules().isOffline;
        default: return false;
    }
}

// ---- music ---------------------------------------------------------------------------------------------------------

void PhaseManager::StopOutGameLastBGM() {
    // Music that a screen plays in place of the phase's is left alone.
    if (AudioManager::Instance()->IsPlaying(m_lastBGMClip)) AudioManager::Instance()->StopOutgameBGM();
}
void PhaseManager::PlayOutGameLastBGM() {
    if (!AudioManager::Instance()->IsPlaying(m_lastBGMClip)) AudioManager::Instance()->StopOutgameBGM();
    BeginBGM();
}
/// Unless it plays already, or a screen that has come with the phase has its own.
void PhaseManager::BeginBGM() {
    if (AudioManager::Instance()->IsPlaying(m_lastBGMClip)) return;
    // A flag left from an earlier clip would make BGMMute(true) return at once and leave the new
    // clip audible.
    m_isMuted = false;
    AudioManager::Instance()->PlayOutgameBGMClip(m_lastBGMClip, true);
}
void PhaseManager::BGMMute(bool isMute) {
    AudioManager* audio = AudioManager::Instance();
    // Repeating the same state does nothing, as a second mute would save the volume 0 and lose the
    // real one. From 0.6, muting stores 0.6 and sets 0, and unmuting brings 0.6 back.
    if (!audio->IsPlaying(m_lastBGMClip) || std::exchange(m_isMuted, isMute) == isMute) return;
    if (isMute) m_lastMuteVolume = audio->GetVolume(m_lastBGMClip);
    audio->SetVolume(m_lastBGMClip, isMute ? 0 : m_lastMuteVolume);
}

CheckAge* PhaseManager::_CheckAge() { return Owner()->Need<CheckAge>(); }

}  // namespace bowling
