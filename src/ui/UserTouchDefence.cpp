/*
 * Switches the touch collider and the dark background separately, so touches can be blocked
 * without darkening the screen; Init turns both off, and the colour setters show nothing by
 * themselves.
 */
#include "ui/UserTouchDefence.h"

#include "engine/widgets/Widget.h"

namespace bowling {

COMPONENT(UserTouchDefence, Component)

void UserTouchDefence::Init() {
    SetCollider(false);
    SetBlackBack(false);
}
void UserTouchDefence::SetCollider(bool bSW) { m_goCollider->SetActive(bSW); }
void UserTouchDefence::SetBlackBack(bool bSW) { m_goBlackBack->SetActive(bSW); }
void UserTouchDefence::SetDefaultColor() { Back->color = m_ColorDefault; }
void UserTouchDefence::SetRewardCenterVideo() { Back->color = m_ColorRewardCenterVideo; }

}  // namespace bowling
