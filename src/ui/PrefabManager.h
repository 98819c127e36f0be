// The one place that screens and lane objects come from: each is made from its template when it is first asked for, and
// kept for the life of the scene.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Camera;
}  // namespace engine

namespace bowling {

class BowlingBall;
class BowlingNetworkObject;
class BowlingNetworkObjects;
class BowlingNetworkObjectsOpponent;
class MinigameRolltheBallLaneController;
class PanelPlayingTutorial;
#define ENTRY(entry, Type, ...) class Type;
#include "ui/PrefabEntries.inc"
#undef ENTRY

class PrefabManager final : public SceneComponent, public SceneSingleton<PrefabManager> {
public:
    enum class Entry {
#define ENTRY(entry, ...) entry,
#include "ui/PrefabEntries.inc"
#undef ENTRY
        Count
    };
    /// Prefabs().panelMainMenu(), and so on for each entry; none if its template is missing.
#define ENTRY(entry, Type, ...) \
    Ref<Type> entry() { return As<Type>(Get(Entry::entry)); }
#include "ui/PrefabEntries.inc"
#undef ENTRY

    // ---- entries that choose by the game mode; only the chosen one is made
    Ref<PanelScore>          panelScore();
    Ref<PanelGameTopBase>    panelGameTop();
    Ref<PanelScore3LineBase> panelScore3Line();
    Ref<PanelScore3LineBase> panelOneOnOneScore3Line();

    /// The rail and the rack of ten-pin or hundred-pin play; the other one is hidden. No rack in the bowling rush.
    Ref<BowlingRail> bowlingRail();
    Ref<BowlingPins> bowlingPins();
    void             HideBowlingRail();

    // ---- what the lane objects hold; none while their template is missing
    Ref<BowlingBall>           bowlingBall();
    Ref<Camera>                GameCamera();
    Ref<BowlingNetworkObject>  ballNetworkObject();
    Ref<BowlingNetworkObjects> bowlingNetworkObjects();
    /// On the second lane of quick fire.
    Ref<BowlingNetworkObjectsOpponent> bowlingNetworkObjectsOpponent();
    /// The lanes of the bowling rush, made when their pack is there. Choosing a stage takes them away again.
    Ref<MinigameRolltheBallLaneController> minigameRolltheBallLaneController();
    void                                   DestroyRushLanes();

    // ---- what stands in depth before the eye; none while its template is missing
    Ref<Object>               tfUIRoot3D();
    Ref<Camera>               UI3DCamera();
    Ref<PanelPlayingTutorial> panelPlayingTutorial();
    /// The eye of the shop's preview; hidden until the preview shows.
    Ref<Object> shopCameraTransform();

    Component* Get(Entry entry);

    /// For tools that walk through them: all that are no lane objects.
    static std::vector<Entry> Screens();
    static std::string_view   NameOf(Entry entry);

    Ref<Camera> UICamera() const { return UI2DCamera; }

    bool bOnDestryNetworkUnstable = false;  ///< while set, the sign of a bad connection is not shown

private:
    void Wake() override { Register(this); }

    template <class T>
    static Ref<T> As(Component* component) {
        Ref<T> typed;
        typed.PointTo(component);
        return typed;
    }
    Component* ShowOneOf(Entry shown, Entry hidden);
    void       Hide(std::initializer_list<Entry> hidden);

    Ref<Object>                                                   m_tfAnchorCenter, m_tfAnchorTop, m_tfAnchorBottom, m_tfGame;
    Ref<Camera>                                                   UI2DCamera;
    std::array<Ref<Component>, static_cast<size_t>(Entry::Count)> m_slots;
    std::array<bool, static_cast<size_t>(Entry::Count)>           m_reported{};
    Ref<MinigameRolltheBallLaneController>                        m_rushLanes;
    Ref<Object>                                                   m_tfUIRoot3D, m_shopCameraTransform;

    FIELDS(OPTIONAL(m_tfAnchorCenter), OPTIONAL(m_tfAnchorTop), OPTIONAL(m_tfAnchorBottom), OPTIONAL(m_tfGame),
           OPTIONAL(UI2DCamera))
};

/// Prefabs().panelMainMenu(), Prefabs().bowlingPins().
inline PrefabManager& Prefabs() { return *PrefabManager::Instance(); }

}  // namespace bowling
