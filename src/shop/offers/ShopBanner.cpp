/*
 * Puts a package's picture on its widget, at once if ShopInfoManager has it and otherwise after a
 * download.
 */
#include "shop/offers/ShopBanner.h"

#include "data/shop/ShopInfoManager.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WWWManager.h"

namespace bowling {

COMPONENT(ShopBanner, Component)

void ShopBanner::Show(const std::string& address) {
    const auto known                 = ShopInfoManager::Instance()->GetSpecialshopTexture(address);
    // An unknown picture clears the old one, so a banner used again does not keep the last
    // package's.
    Owner()->Get<Picture>()->texture = known;
    if (known || address.empty()) return;
    // Filled only while a download runs, which tells OnDisabled whether there is one to stop.
    m_address = address;
    WWWManager::Instance()->LoadWWWAsync(DownLoadTypes::Texture, address, {.onCallback = Bind<&ShopBanner::OnLoaded>(this)});
}

void ShopBanner::OnLoaded(WWWObject& download) {
    m_address.clear();
    Owner()->Get<Picture>()->texture = download.Texture();
}

void ShopBanner::OnDisabled() {
    if (!m_address.empty()) WWWManager::Instance()->StopWWW(WWWManager::MakePrivateKey(std::exchange(m_address, {})));
}

}  // namespace bowling
