// Pins or a lane as a picture in pieces: those that are still to be won lie under covers.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace bowling {

class PieceCovers;
struct CollectEquipmentInfo;

class DesignBoard final : public SceneComponent {
public:
    void Show(const CollectEquipmentInfo& design);
    /// The piece lights up, and comes out if it was under its cover. Tells when it is over.
    void ShowNewPiece(int slot, bool isNew, const Action<>& ended);

private:
    void    OnBGDisappear();
    Routine Light(Action<> ended);

    Ref<Label>       labelSetName, labelSpec;
    Ref<Picture>     texture;
    Ref<PieceCovers> covers;
    Ref<Object>      blink;

    Ref<Object> m_piece;  // the cover of the new one
    bool        m_isUnlockNewSlot = false;

    FIELDS(labelSetName, labelSpec, texture, covers, blink)
    OPERATIONS(OnBGDisappear)
};

}  // namespace bowling
