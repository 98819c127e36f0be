// What of the scene's registry belongs to the alley: which things there are in which mode, and how they follow the phases.
#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "engine/draw/Camera.h"
#include "engine/templates/Template.h"
#include "match/top/PanelPlayingTutorial.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "modes/stages/StageLoader.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingNetworkObjectsOpponent.h"
#include "simulation/paths/BowlingPinsOpponent.h"
#include "simulation/throw/BowlingBallController.h"
#include "ui/PrefabManager.h"

namespace bowling {

// ---- the panels of the mode -----------------------------------------------------------------------------------------

static MatchDisplay Display() { return GameManager::Instance()->Rules().display; }

// Quickfire alone has a score panel of its own; the other displays share the normal one.
Ref<PanelScore> PrefabManager::panelScore() {
    return Display() == MatchDisplay::Quickfire ? panelQuickFireScore() : panelScoreNormal();
}

Ref<PanelGameTopBase> PrefabManager::panelGameTop() {
    // Indexed by the number of the MatchDisplay, so the order here must follow that enum, and a
    // new display needs an entry in this table and in the one of panelScore3Line.
    static constexpr Entry bars[] = {Entry::panelOneOnOneGameTop, Entry::panelSingleGameTop, Entry::panelQuickFireGameTop,
                                     Entry::panelJackpoKingTop};
    return As<PanelGameTopBase>(Get(bars[static_cast<size_t>(Display())]));
}

Ref<PanelScore3LineBase> PrefabManager::panelScore3Line() {
    // The first and the third display share one board.
    static constexpr Entry boards[] = {Entry::panelOneOnOne, Entry::panelSingleScoreB, Entry::panelOneOnOne,
                                       Entry::panelJackpotKingScoreB};
    return As<PanelScore3LineBase>(Get(boards[static_cast<size_t>(Display())]));
}
// Gives this board whatever the mode is, where panelScore3Line chooses by display.
Ref<PanelScore3LineBase> PrefabManager::panelOneOnOneScore3Line() { return As<PanelScore3LineBase>(Get(Entry::panelOneOnOne)); }

// Looked up by name below the 3D root at each call, not kept in a slot; empty while the root or
// the panel is missing.
Ref<PanelPlayingTutorial> PrefabManager::panelPlayingTutorial() {
    const auto    root  = tfUIRoot3D();
    const Object* panel = root ? root->Child("PanelPlayingTutorial3D") : nullptr;
    return panel ? panel->Get<PanelPlayingTutorial>() : nullptr;
}

// ---- the things on the lane -----------------------------------------------------------------------------------------

static bool IsHundredPins() { return GameManager::Instance()->Rules().pinCount == 100; }

/// Nothing is made only to be hidden.
void PrefabManager::Hide(std::initializer_list<Entry> hidden) {
    // Looks into the slots instead of calling Get, so an empty slot stays empty.
    for (const Entry entry : hidden)
        if (const Ref<Component>& one = m_slots[static_cast<size_t>(entry)]) one->SetActive(false);
}

// Hides the other one first, so that the two variants do not show together. If Get yields nothing,
// the other stays hidden and the result is null.
Component* PrefabManager::ShowOneOf(Entry shown, Entry hidden) {
    Hide({hidden});
    Component* chosen = Get(shown);
    if (chosen) chosen->SetActive(true);
    return chosen;
}

// More than a getter: each call switches the rail of the mode on, and so undoes an earlier
// HideBowlingRail.
Ref<BowlingRail> PrefabManager::bowlingRail() {
    return As<BowlingRail>(IsHundredPins() ? ShowOneOf(Entry::bowlingRail100, Entry::bowlingRail10)
                                           : ShowOneOf(Entry::bowlingRail10, Entry::bowlingRail100));
}

// Switches pins on and off like bowlingRail. When rolling the ball neither set stands, and callers
// get an empty reference that they have to check.
Ref<BowlingPins> PrefabManager::bowlingPins() {
    if (IsHundredPins()) return As<BowlingPins>(ShowOneOf(Entry::bowlingPins100, Entry::bowlingPins10));
    if (!GameManager::Instance()->IsRolltheBall()) return As<BowlingPins>(ShowOneOf(Entry::bowlingPins10, Entry::bowlingPins100));
    Hide({Entry::bowlingPins10, Entry::bowlingPins100});
    return {};
}

void PrefabManager::HideBowlingRail() { Hide({Entry::bowlingRail10, Entry::bowlingRail100}); }

Ref<MinigameRolltheBallLaneController> PrefabManager::minigameRolltheBallLaneController() {
    using namespace AssetBundleDefine;
    // The lanes are copied at the first call that finds the pack and its template; until then the
    // result is empty and the next call tries again.
    const DownloadAssetManager* packs = DownloadAssetManager::Existing();
    if (!m_rushLanes && packs && packs->IsAsset(stage_bowling_rush))
        if (const auto stage = packs->GetAsset<Template>(stage_bowling_rush, stage_asset))
            m_rushLanes = stage->Copy<MinigameRolltheBallLaneController>();
    return m_rushLanes;
}
void PrefabManager::DestroyRushLanes() {
    // Goes by the stored reference, because the getter might copy the lanes only for them to be
    // destroyed.
    if (m_rushLanes) m_rushLanes->Owner()->Destroy();
}

Ref<BowlingBall> PrefabManager::bowlingBall() {
    // The ball belongs to the controller that throws it, so without a controller there is no ball.
    const auto arm = bowlingBallController();
    return arm ? arm->m_bowlingBall : nullptr;
}
Ref<BowlingNetworkObjects> PrefabManager::bowlingNetworkObjects() {
    // Asking for the pins also shows the set of the mode. When rolling the ball there are none,
    // and the result is empty.
    const auto pins = bowlingPins();
    return As<BowlingNetworkObjects>(pins ? pins->bowlingNetworkObjects : nullptr);
}
Ref<BowlingNetworkObjectsOpponent> PrefabManager::bowlingNetworkObjectsOpponent() {
    const auto pins = bowlingPinsOpponent();
    return As<BowlingNetworkObjectsOpponent>(pins ? pins->bowlingNetworkObjects : nullptr);
}
Ref<BowlingNetworkObject> PrefabManager::ballNetworkObject() {
    // Found on the ball's own object, so it is empty as long as bowlingBall is.
    const auto ball = bowlingBall();
    return ball ? ball->Owner()->Get<BowlingNetworkObject>() : nullptr;
}
Ref<Camera> PrefabManager::GameCamera() {
    // The Camera is sought on cameraTransform, not on the BowlingCamera itself.
    const auto camera = bowlingCamera();
    return camera ? camera->cameraTransform->Get<Camera>() : nullptr;
}

// ---- phases ---------------------------------------------------------------------------------------------------------

namespace {

/// The alley hears of each phase, and steps back behind a background.
struct Alley {
    // The only Alley is a global, so it subscribes before main starts and the bound `this` holds
    // while the game runs.
    Alley() {
        PhaseManager::entered += Bind<&Alley::OnEntered>(this);
        PhaseManager::backgroundChanged += Bind<&Alley::OnBackground>(this);
    }

    void OnEntered(CommonDefine::Phase phase) {
        const bool isRush = phase == CommonDefine::Phase::MinigameRolltheBall;  // it has lanes and a camera of its own
        if (isRush) {
            // The stage goes before the getter below makes the lanes, so that both do not stand
            // there at once.
            StageLoader::Instance()->DestroyCurrentAsset();
            if (const auto lanes = Prefabs().minigameRolltheBallLaneController())
                lanes->Owner()->Send("OnPhaseChange", static_cast<int>(phase));
        }
        // Told of each phase, the rush included, and after the stage has been destroyed.
        StageLoader::Instance()->OnPhaseChange(phase);
        // Any phase other than the rush switches the lane's camera on again.
        if (const auto camera = Prefabs().bowlingCamera()) camera->SetActive(!isRush);
    }

    // When the background goes, the stage comes back except when rolling the ball, whose phase has
    // destroyed it and shows lanes instead.
    void OnBackground(bool isShown) {
        if (isShown)
            StageLoader::Instance()->HideStages();
        else if (!GameManager::Instance()->IsRolltheBall())
            StageLoader::Instance()->SetVisible(true, true);
    }
} alley;

}  // namespace

}  // namespace bowling
