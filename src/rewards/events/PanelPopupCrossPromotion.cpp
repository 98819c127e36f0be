/*
 * Fetches a picture when the panel comes in, and opens a link when it is pressed. SetData has to
 * be called before the panel opens, because OnIn reads the picture's address from it.
 */
#include "rewards/events/PanelPopupCrossPromotion.h"

#include "engine/services/Device.h"
#include "engine/widgets/Sprite.h"
#include "net/web/CrossPromotionManager.h"
#include "net/web/WWWManager.h"

namespace bowling {

COMPONENT(PanelPopupCrossPromotion, UIPopupPanel)

void PanelPopupCrossPromotion::OnIn(bool) {
    WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, m_imgUrl,
                                         {.isSaveFile = true, .onCallback = Bind<&PanelPopupCrossPromotion::OnPicture>(this)});
}

void PanelPopupCrossPromotion::OnPicture(WWWObject& download) {
    // Without a texture the widget keeps the one it had.
    if (const auto picture = download.Texture()) texture->texture = picture;
}

void PanelPopupCrossPromotion::OnBanner() {
    Service<Device>().OpenLink(m_url);
    CrossPromotionManager::Instance()->SendPromotionEvent(CPM_EventType::Regist);
    Out();
}

}  // namespace bowling
