/*
 * Shows a pin or lane design with covers over its pieces, and plays the light on one piece. Show
 * sets up the board and hides the light, so it comes before ShowNewPiece.
 */
#include "shop/equipment/DesignBoard.h"

#include "data/equipment/EquipmentInfoManager.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/draw/Texture.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "shop/equipment/EquipmentKind.h"
#include "shop/equipment/PieceCovers.h"

namespace bowling {

COMPONENT(DesignBoard, Component)

void DesignBoard::Show(const CollectEquipmentInfo& design) {
    const bool isPins = design.type == CollectEquipmentInfo::Type::Pin;
    labelSetName->SetText(design.Name());
    const EquipmentKind kind = isPins ? EquipmentKind::Title::Pin : EquipmentKind::Title::Lane;
    labelSpec->SetText(Localisation::Get("PanelPopupTierPieceGet_Spec", kind.DescriptionOf(design.id)));
    texture->texture = kind.WholeIconOf(design.id);
    covers->Show(design);
    blink->SetActive(false);
}

void DesignBoard::ShowNewPiece(int slot, bool isNew, const Action<>& ended) {
    m_piece = covers->CoverOf(slot);
    // Without a cover there is nothing to light, but the caller is still told, so it does not wait
    // forever.
    if (!m_piece) return ended();
    m_isUnlockNewSlot = isNew;
    // A new piece starts out covered, until OnBGDisappear takes the cover away.
    m_piece->SetActive(isNew);
    blink->SetLocalPosition(m_piece->LocalPosition());
    blink->Get<Widget>()->SetSize(m_piece->Get<Widget>()->Size());
    blink->SetActive(true);
    Run(Light(ended));
}

// Takes the callback by value, since the routine goes on after ShowNewPiece has returned.
Routine DesignBoard::Light(Action<> ended) {
    _animation()->Play("Light");
    co_await Until([this] { return !_animation()->IsPlaying(); });
    ended();
}

void DesignBoard::OnBGDisappear() {
    if (m_isUnlockNewSlot) m_piece->SetActive(false);
}

}  // namespace bowling
