#include "rewards/awards/AwardIcon.h"

#include "data/awards/AchievementInfoManager.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WWWManager.h"

namespace bowling {

COMPONENT(AwardIcon, Component)

void AwardIcon::Show(const AchievementInfo& info) {
    WWWManager&       web     = *WWWManager::Instance();
    const std::string address = info.iconUrl();
    m_key                     = WWWManager::MakePrivateKey(address);
    const auto stored         = web.Cache().LoadCache(m_key);
    auto&      picture        = Owner()->Get<Picture>()->texture;
    picture                   = stored ? Texture::Decode(*stored) : nullptr;
    // Many places show the same one: none of them stops its download.
    if (!picture)
        web.LoadWWWAsync(DownLoadTypes::Texture, address, {.isSaveFile = true, .onCallback = Bind<&AwardIcon::OnLoaded>(this)});
}

/// Rows and popups show one award after another: the picture of an earlier one may come last.
void AwardIcon::OnLoaded(WWWObject& download) {
    if (download.privateKey == m_key) Owner()->Get<Picture>()->texture = download.Texture();
}

}  // namespace bowling
