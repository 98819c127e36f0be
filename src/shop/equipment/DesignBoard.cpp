#include "shop/equipment/DesignBoard.h"

#include "core/AssetBundleDefine.h"
#include "core/DownloadAssetManager.h"
#include "data/equipment/EquipmentInfoManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Texture.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "shop/equipment/EquipmentKind.h"

namespace bowling {

COMPONENT(DesignBoard, Component)

constexpr int Lines = 5;

void DesignBoard::Show(const CollectEquipmentInfo& design) {
    const bool isPins = design.type == CollectEquipmentInfo::Type::Pin;
    labelSetName->SetText(design.Name());
    const EquipmentKind kind = isPins ? EquipmentKind::Title::Pin : EquipmentKind::Title::Lane;
    labelSpec->SetText(Localisation::Get("PanelPopupTierPieceGet_Spec", kind.DescriptionOf(design.id)));
    texture->texture = DownloadAssetManager::Instance()->GetAsset<Texture>(
        kind.PackOf(design.id), AssetBundleDefine::PinFullIconAssetBundleName(design.assetId));

    const int  count = static_cast<int>(design.arrCollectPiece.size()), perLine = std::max(1, (count + Lines - 1) / Lines);
    const Vec2 room = texture->Size(), cell(room.x / static_cast<float>(perLine), room.y / Lines);
    for (const auto& old : covers) old->Destroy();
    covers.clear();
    cover->SetActive(false);
    blink->SetActive(false);
    blink->Get<Widget>()->SetSize(cell);
    for (int slot = 0; slot < count; ++slot) {
        const auto x = static_cast<float>(slot % perLine), y = static_cast<float>(slot / perLine);
        covers.emplace_back(
            cover->Copy(texture->Owner(), Vec3(cell.x * (x + 0.5f) - room.x / 2, room.y / 2 - cell.y * (y + 0.5f))));
        covers.back()->Get<Widget>()->SetSize(cell - Vec2(2, 2));
        covers.back()->SetActive(!design.isActive && !design.IsCollectSlot(slot));
    }
}

void DesignBoard::ShowNewPiece(int slot, bool isNew, const Action<>& ended) {
    if (slot < 0 || slot >= static_cast<int>(covers.size())) return ended();
    m_slot            = slot;
    m_isUnlockNewSlot = isNew;
    const auto& piece = covers[static_cast<size_t>(slot)];
    piece->SetActive(isNew);
    blink->SetLocalPosition(piece->LocalPosition());
    blink->SetActive(true);
    Run(Light(ended));
}

Routine DesignBoard::Light(Action<> ended) {
    _animation()->Play("Light");
    co_await Until([this] { return !_animation()->IsPlaying(); });
    ended();
}

void DesignBoard::OnBGDisappear() {
    if (m_isUnlockNewSlot) covers[static_cast<size_t>(m_slot)]->SetActive(false);
}

}  // namespace bowling
