/*
 * Lets the player pick one of several faces and makes it his profile picture. Each slot reports a
 * tap through its event, the panel's Select marks that slot and unmarks the others, and OnChange
 * hands the chosen face to the account. Nothing is stored before OnChange, so leaving the panel
 * another way changes nothing.
 */
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Widget.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

/// One face to choose; its object is called as the face.
class PanelPopupProfileImageSlot final : public SceneComponent {
public:
    // Carries the slot itself, so that one handler of the panel serves all slots.
    Event<PanelPopupProfileImageSlot*> selected;

    void Mark(bool isSelected) {
        m_CheckMark->SetActive(isSelected);
        m_ProfileRing->color = isSelected ? m_SelectColor : m_DefaultColor;
    }
    // The object's name is the key of the texture; renaming a slot in the template changes which
    // face it loads.
    std::shared_ptr<Texture> Face() const { return AccountInfoManager::LoadFaceTexture(Owner()->Name()); }

private:
    void OnSelect() { selected(this); }

    Ref<Object>  m_CheckMark;
    Ref<Widget>  m_ProfileRing;
    Ref<Picture> m_ProfileTexture;
    Color        m_SelectColor{0.16f, 0.35f, 0.8f, 1}, m_DefaultColor{1, 1, 1, 1};

    void OnEnabled() override { m_ProfileTexture->texture = Face(); }
    FIELDS(m_CheckMark, m_ProfileRing, m_ProfileTexture)
    OPERATIONS(OnSelect)
};
COMPONENT(PanelPopupProfileImageSlot, Component)

/// Who has no picture of a social network chooses a face.
class PanelPopupProfileImageSelect final : public UIPopupPanel {
    void OnIn(bool isFirstCall) override {
        // Slots are gathered and bound once. Doing so again would list each twice and call Select
        // twice for a tap.
        if (isFirstCall)
            for (PanelPopupProfileImageSlot* slot : Owner()->GetAllBelow<PanelPopupProfileImageSlot>()) {
                m_ImageSlots.emplace_back(slot);
                slot->selected += Bind<&PanelPopupProfileImageSelect::Select>(this);
            }
        // Each showing starts with no choice: null matches no slot, so all marks go out and the
        // change button hides.
        Select(nullptr);
    }

    void Select(PanelPopupProfileImageSlot* selected) {
        m_selected = selected;
        for (const auto& slot : m_ImageSlots) slot->Mark(slot.Get() == selected);
        m_btnChangeTexture->SetActive(selected != nullptr);
    }

    void OnChange() {
        if (m_selected) AccountManager::Instance()->SetProfileTexture(m_selected->Face());
        Out();
    }

    std::vector<Ref<PanelPopupProfileImageSlot>> m_ImageSlots;
    Ref<PanelPopupProfileImageSlot>              m_selected;
    Ref<Object>                                  m_btnChangeTexture;
    FIELDS(m_btnChangeTexture)
    OPERATIONS(OnChange)
};
COMPONENT(PanelPopupProfileImageSelect, UIPopupPanel)

}  // namespace bowling
