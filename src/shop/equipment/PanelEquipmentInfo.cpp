/*
 * Shows the ball, lane and pin in use, once as a strip that opens the shop and once for a figure.
 * Both ask EquipmentKind for the id in use and its icon. The strip follows account changes and
 * loaded packs by itself, while the figure is drawn only on enabling or when UpdateInfo is called.
 */
#include "core/DownloadAssetManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Sprite.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/frame/ShopUI.h"

namespace bowling {

/// What the player uses, as a strip of pictures that leads into the equipment shop.
class PanelEquipmentInfo final : public SceneComponent {
    void OnEnabled() override {
        AccountManager::Changed += Bind<&PanelEquipmentInfo::Play>(this);
        // An icon depends on its pack, so the pictures are set again whenever one has loaded.
        DownloadAssetManager::PackLoaded += Bind<&PanelEquipmentInfo::Play>(this);
        Play();
    }
    void OnDisabled() override {
        AccountManager::Changed -= Bind<&PanelEquipmentInfo::Play>(this);
        DownloadAssetManager::PackLoaded -= Bind<&PanelEquipmentInfo::Play>(this);
    }
    void Play() {
        using Title = EquipmentKind::Title;
        // The first entry spells out std::pair so that the braced ones after it take its type.
        for (const auto& [picture, title] : {std::pair(texBall, Title::Ball), {texLane, Title::Lane}, {texPin, Title::Pin}})
            picture->texture = EquipmentKind(title).IconOf(EquipmentKind(title).InUse());
    }
    // Opens on the balls, whatever picture is pressed.
    void OnOpen() { ShopUI::OpenEquipmentShop(CommonDefine::EquipTitleType::Ball, false); }

    Ref<Picture> texBall, texLane, texPin;
    FIELDS(texBall, texLane, texPin)
    OPERATIONS(OnOpen)
};
COMPONENT(PanelEquipmentInfo, Component)

/// The same for a figure that wears it: where nothing is in use, a mark holds the place.
class PanelMainScreenCharEquipInfo final : public SceneComponent {
    void OnEnabled() override { UpdateInfo(); }
    void UpdateInfo() {
        using Title = EquipmentKind::Title;
        for (const auto& [picture, empty, title] : {std::tuple(texBall, ObjEmptyBall, Title::Ball),
                                                    {texLane, ObjEmptyLane, Title::Lane},
                                                    {texPin, ObjEmptyPin, Title::Pin}}) {
            const EquipmentKind kind(title);
            // An id of 0 or below counts as nothing in use. With ball 12 and lane 0, the ball
            // shows its picture and the lane its mark.
            const bool          isWorn = kind.InUse() > 0;
            empty->SetActive(!isWorn);
            // Hides the object that holds the picture, not just the texture, so no earlier icon
            // shows beside the mark.
            picture->Owner()->SetActive(isWorn);
            // Asked only for a real id, unlike in the strip above.
            if (isWorn) picture->texture = kind.IconOf(kind.InUse());
        }
    }

    Ref<Object>  ObjEmptyBall, ObjEmptyLane, ObjEmptyPin;
    Ref<Picture> texBall, texLane, texPin;
    FIELDS(ObjEmptyBall, ObjEmptyLane, ObjEmptyPin, texBall, texLane, texPin)
    OPERATIONS(UpdateInfo)
};
COMPONENT(PanelMainScreenCharEquipInfo, Component)

}  // namespace bowling
