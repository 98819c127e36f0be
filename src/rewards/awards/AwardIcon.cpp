#include "rewards/awards/AwardIcon.h"

#include "data/awards/AchievementInfoManager.h"
#include "engine/widgets/Sprite.h"
#include "net/web/WWWManager.h"

namespace bowling {

COMPONENT(AwardIcon, Component)

void AwardIcon::Show(const AchievementInfo& info) {
    WWWManager&       web     = *WWWManager::Instance();
    const std::string address = info.iconUrl();
    const auto        stored  = web.Cache().LoadCache(WWWManager::MakePrivateKey(address));
    auto&             picture = Owner()->Get<Picture>()->texture;
    picture                   = stored ? Texture::Decode(*stored) : nullptr;
    // Many places show the same one: none of them stops its download.
    if (!picture)
        web.LoadWWWAsync(DownLoadTypes::Texture, address, {.isSaveFile = true, .onCallback = Bind<&AwardIcon::OnLoaded>(this)});
}

void AwardIcon::OnLoaded(WWWObject& download) { Owner()->Get<Picture>()->texture = download.Texture(); }

}  // namespace bowling
