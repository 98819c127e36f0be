/*
 * Fills the pay table from the rows of one bet. Each row is a copy of one of two templates in the
 * scene, put beside its template, switched on and given its symbols and its highest win.
 */
#include "minigames/slots/PanelSlotMachinePayTable.h"

#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/Sprite.h"
#include "minigames/slots/SlotMachineInfoManager.h"

namespace bowling {

/// A row of the reels, and what it can win at best.
class PanelSlotMachinePayTableSlot final : public SceneComponent {
public:
    void Show(const SlotMachineInfoManager::IconInfo& row) {
        constexpr const char* Any     = "question";
        const int             icons[] = {row.icon1, row.icon2, row.icon3};
        // An icon number counts from 1, so 1 takes the first name; 0 stands for any symbol and
        // shows the question mark. At most three sprites may be bound, as there are three icons.
        for (size_t i = 0; i < spriteIcon.size(); ++i)
            spriteIcon[i]->SetSprite(icons[i] ? SlotMachineInfoManager::spriteName[icons[i] - 1] : Any);
        // Widened before the multiplication, so that a large prize does not overflow an int.
        labelChip->SetText(Localisation::Get("Number", int64_t{row.prize} * SlotMachineInfoManager::Instance()->MaxBonus()));
    }

private:
    std::vector<Ref<Sprite>> spriteIcon;
    Ref<Label>               labelChip;
    FIELDS(spriteIcon, labelChip)
};

COMPONENT(PanelSlotMachinePayTable, UIPopupPanel)
COMPONENT(PanelSlotMachinePayTableSlot, Component)

void PanelSlotMachinePayTable::OnIn(bool isFirstCall) {
    constexpr size_t BigRows = 2;
    // The copies stay in the panel, and a second filling would list the rows twice.
    if (!isFirstCall) return;
    const auto rows = SlotMachineInfoManager::Instance()->IconsOf(CommonDefine::SlotMachineTicketType::Ticket8);
    for (size_t i = 0; i < rows.size(); ++i) {
        // The first two rows take the big template, so the order that IconsOf() returns decides
        // which rows stand out.
        Object* const original = (i < BigRows ? bigSlot : smallSlot)->Owner();
        Object* const slot     = original->Copy(original->Parent());
        slot->SetActive(true);
        slot->Get<PanelSlotMachinePayTableSlot>()->Show(*rows[i]);
    }
    // Once is enough, after the last copy: the grid has to place them together.
    smallSlot->Owner()->Parent()->Get<Grid>()->Reposition();
}

}  // namespace bowling
