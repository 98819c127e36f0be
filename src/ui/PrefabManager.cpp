#include "ui/PrefabManager.h"

#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "engine/draw/Camera.h"
#include "engine/templates/Template.h"
#include "match/top/PanelPlayingTutorial.h"
#include "minigames/rush/MinigameRolltheBallLaneController.h"
#include "services/ABTestManager.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/lane/BowlingCamera.h"
#include "simulation/paths/BowlingNetworkObjects.h"
#include "simulation/paths/BowlingNetworkObjectsOpponent.h"
#include "simulation/paths/BowlingPinsOpponent.h"
#include "simulation/throw/BowlingBallController.h"

namespace bowling {

COMPONENT(PrefabManager, Component)

namespace {

enum class Parent { Center, Top, Bottom, Game, Scene };

struct EntryInfo {
    const char* name;
    const char* path;
    const void* type;
    Parent      parent;
    Vec3        position;
};
const EntryInfo entries[] = {
#define ENTRY(entry, Type, path, parent, ...) {#entry, path, &TypeKey<Type>, Parent::parent, {__VA_ARGS__}},
#include "ui/PrefabEntries.inc"
#undef ENTRY
};

}  // namespace

std::string_view PrefabManager::NameOf(Entry entry) { return entries[static_cast<size_t>(entry)].name; }

std::vector<PrefabManager::Entry> PrefabManager::Screens() {
    std::vector<Entry> screens;
    for (size_t i = 0; i < std::size(entries); ++i)
        if (std::string_view(entries[i].path).starts_with("UI/")) screens.push_back(static_cast<Entry>(i));
    return screens;
}

bool PrefabManager::IsFurnished(Entry entry) {
    const Component* panel = Get(entry);
    return panel && !panel->Owner()->Children().empty();
}

Component* PrefabManager::Get(Entry entry) {
    const auto index = static_cast<size_t>(entry);
    if (entry == Entry::panelNetworkUnstable && bOnDestryNetworkUnstable) return nullptr;
    if (m_slots[index]) return m_slots[index];

    const EntryInfo& info = entries[index];
    const char*      path = info.path;
    if (entry == Entry::panelSlotMachine && ABTestManager::Instance()->GetSlotToSpin())
        path = "UI/Roulette/Prefabs/PanelRoulette_New";
    const auto prefab = Template::Load(path);
    if (!prefab || !prefab->Original()) return nullptr;

    Object* const parents[] = {m_tfAnchorCenter, m_tfAnchorTop, m_tfAnchorBottom, m_tfGame, nullptr};
    Object*       copy      = prefab->Original()->Copy(parents[static_cast<size_t>(info.parent)], info.position);
    Linked*       component = FindForField(*copy, info.type);
    if (!component) {
        copy->Destroy();
        if (!std::exchange(m_reported[index], true))
            LogError(path, ": its root lacks the component that its entry promises; it is not shown");
        return nullptr;
    }
    m_slots[index].PointTo(component);
    return m_slots[index];
}

static MatchDisplay Display() { return GameManager::Instance()->Rules().display; }

Ref<PanelScore> PrefabManager::panelScore() {
    return Display() == MatchDisplay::Quickfire ? panelQuickFireScore() : panelScoreNormal();
}

Ref<PanelGameTopBase> PrefabManager::panelGameTop() {
    static constexpr Entry bars[] = {Entry::panelOneOnOneGameTop, Entry::panelSingleGameTop, Entry::panelQuickFireGameTop,
                                     Entry::panelJackpoKingTop};
    return As<PanelGameTopBase>(Get(bars[static_cast<size_t>(Display())]));
}

Ref<PanelScore3LineBase> PrefabManager::panelScore3Line() {
    static constexpr Entry boards[] = {Entry::panelOneOnOne, Entry::panelSingleScoreB, Entry::panelOneOnOne,
                                       Entry::panelJackpotKingScoreB};
    return As<PanelScore3LineBase>(Get(boards[static_cast<size_t>(Display())]));
}
Ref<PanelScore3LineBase> PrefabManager::panelOneOnOneScore3Line() { return As<PanelScore3LineBase>(Get(Entry::panelOneOnOne)); }

// ---- the alley -----------------------------------------------------------------------------------------------------

static bool IsHundredPins() { return GameManager::Instance()->Rules().pinCount == 100; }

/// Nothing is made only to be hidden.
void PrefabManager::Hide(std::initializer_list<Entry> hidden) {
    for (const Entry entry : hidden)
        if (const Ref<Component>& one = m_slots[static_cast<size_t>(entry)]) one->SetActive(false);
}

Component* PrefabManager::ShowOneOf(Entry shown, Entry hidden) {
    Hide({hidden});
    Component* chosen = Get(shown);
    if (chosen) chosen->SetActive(true);
    return chosen;
}

Ref<BowlingRail> PrefabManager::bowlingRail() {
    return As<BowlingRail>(IsHundredPins() ? ShowOneOf(Entry::bowlingRail100, Entry::bowlingRail10)
                                           : ShowOneOf(Entry::bowlingRail10, Entry::bowlingRail100));
}

Ref<BowlingPins> PrefabManager::bowlingPins() {
    if (IsHundredPins()) return As<BowlingPins>(ShowOneOf(Entry::bowlingPins100, Entry::bowlingPins10));
    if (!GameManager::Instance()->IsRolltheBall()) return As<BowlingPins>(ShowOneOf(Entry::bowlingPins10, Entry::bowlingPins100));
    Hide({Entry::bowlingPins10, Entry::bowlingPins100});
    return {};
}

void PrefabManager::HideBowlingRail() { Hide({Entry::bowlingRail10, Entry::bowlingRail100}); }

Ref<MinigameRolltheBallLaneController> PrefabManager::minigameRolltheBallLaneController() {
    using namespace AssetBundleDefine;
    const DownloadAssetManager* packs = DownloadAssetManager::Existing();
    if (!m_rushLanes && packs && packs->IsAsset(stage_bowling_rush))
        if (const auto stage = packs->GetAsset<Template>(stage_bowling_rush, stage_asset))
            m_rushLanes = stage->Copy<MinigameRolltheBallLaneController>();
    return m_rushLanes;
}
void PrefabManager::DestroyRushLanes() {
    if (m_rushLanes) m_rushLanes->Owner()->Destroy();
}

Ref<BowlingBall> PrefabManager::bowlingBall() {
    const auto arm = bowlingBallController();
    return arm ? arm->m_bowlingBall : nullptr;
}
Ref<BowlingNetworkObjects> PrefabManager::bowlingNetworkObjects() {
    const auto pins = bowlingPins();
    return As<BowlingNetworkObjects>(pins ? pins->bowlingNetworkObjects : nullptr);
}
Ref<BowlingNetworkObjectsOpponent> PrefabManager::bowlingNetworkObjectsOpponent() {
    const auto pins = bowlingPinsOpponent();
    return As<BowlingNetworkObjectsOpponent>(pins ? pins->bowlingNetworkObjects : nullptr);
}
Ref<BowlingNetworkObject> PrefabManager::ballNetworkObject() {
    const auto ball = bowlingBall();
    return ball ? ball->Owner()->Get<BowlingNetworkObject>() : nullptr;
}
Ref<Camera> PrefabManager::GameCamera() {
    const auto camera = bowlingCamera();
    return camera ? camera->cameraTransform->Get<Camera>() : nullptr;
}

// ---- in depth ------------------------------------------------------------------------------------------------------

/// Made at the first request, at the root of the scene.
static Ref<Object> Once(Ref<Object>& slot, std::string_view path) {
    if (!slot)
        if (const auto prefab = Template::Load(path)) slot = prefab->Copy();
    return slot;
}

Ref<Object> PrefabManager::tfUIRoot3D() { return Once(m_tfUIRoot3D, "Game/Prefabs/UIRoot(3D)"); }
Ref<Object> PrefabManager::shopCameraTransform() { return Once(m_shopCameraTransform, "UI/Shop2/ShopCamera"); }

Ref<Camera> PrefabManager::UI3DCamera() {
    const auto root = tfUIRoot3D();
    return root ? root->GetBelow<Camera>() : nullptr;
}
Ref<PanelPlayingTutorial> PrefabManager::panelPlayingTutorial() {
    const auto    root  = tfUIRoot3D();
    const Object* panel = root ? root->Child("PanelPlayingTutorial3D") : nullptr;
    return panel ? panel->Get<PanelPlayingTutorial>() : nullptr;
}

}  // namespace bowling
