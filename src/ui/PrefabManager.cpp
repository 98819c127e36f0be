/*
 * Turns registry entries into live components: Get finds an entry's row in a table, copies the
 * template under the parent named there and keeps the component in a slot, which later calls
 * return. The table, the Entry enum, m_slots and m_reported share one index, since rows and enum
 * come from the same list. The two objects in depth bypass the table: Once makes them without a
 * parent.
 */
#include "ui/PrefabManager.h"

#include "engine/draw/Camera.h"
#include "engine/templates/Template.h"
#include "services/ABTestManager.h"

namespace bowling {

COMPONENT(PrefabManager, Component)

namespace {

// Serves as an index into parents[] in Get, so both must keep the same order; Scene picks the
// nullptr.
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

Component* PrefabManager::Get(Entry entry) {
    const auto index = static_cast<size_t>(entry);
    // Comes before the look at the slot, so that a panel made earlier is withheld as well.
    if (entry == Entry::panelNetworkUnstable && bOnDestryNetworkUnstable) return nullptr;
    if (m_slots[index]) return m_slots[index];

    const EntryInfo& info = entries[index];
    const char*      path = info.path;
    // Matters only while the slot is empty: a panel that is already made stays what it was.
    if (entry == Entry::panelSlotMachine && ABTestManager::Instance()->GetSlotToSpin())
        path = "UI/Roulette/Prefabs/PanelRoulette_New";
    const auto prefab = Template::Load(path);
    if (!prefab || !prefab->Original()) return nullptr;

    Object* const parents[] = {m_tfAnchorCenter, m_tfAnchorTop, m_tfAnchorBottom, m_tfGame, nullptr};
    Object*       copy      = prefab->Original()->Copy(parents[static_cast<size_t>(info.parent)], info.position);
    Linked*       component = FindForField(*copy, info.type);
    if (!component) {
        copy->Destroy();
        // The slot stays empty, so a further request copies and destroys again; the flag limits
        // the log to one line per entry.
        if (!std::exchange(m_reported[index], true))
            LogError(path, ": its root lacks the component that its entry promises; it is not shown");
        return nullptr;
    }
    m_slots[index].PointTo(component);
    return m_slots[index];
}

// ---- in depth -------------------------------------------------------------------------------------------------------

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

}  // namespace bowling
