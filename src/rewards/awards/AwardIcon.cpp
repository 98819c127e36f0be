#include "rewards/awards/AwardIcon.h"

#include "data/awards/AchievementInfoManager.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WWWManager.h"

namespace bowling {

COMPONENT(AwardIcon, Component)

void AwardIcon::Show(const AchievementInfo& info) {
    // Some dozens, and small: rows that scroll by show them again and again.
    static std::map<std::string, std::shared_ptr<Texture>> pictures;
    WWWManager&                                            web     = *WWWManager::Instance();
    const std::string                                      address = info.iconUrl();
    m_key                                                          = WWWManager::MakePrivateKey(address);
    auto& picture                                                  = pictures[m_key];
    if (!picture)
        if (const auto stored = web.Cache().LoadCache(m_key)) picture = Texture::Decode(*stored);
    Owner()->Get<Picture>()->texture = picture;
    // Many places show the same one: none of them stops its download.
    if (!picture)
        web.LoadWWWAsync(DownLoadTypes::Texture, address, {.isSaveFile = true, .onCallback = Bind<&AwardIcon::OnLoaded>(this)});
}

/// Rows and popups show one award after another: the picture of an earlier one may come last.
void AwardIcon::OnLoaded(WWWObject& download) {
    if (download.privateKey == m_key) Owner()->Get<Picture>()->texture = download.Texture();
}

}  // namespace bowling
