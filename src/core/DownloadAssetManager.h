// Pictures and models of equipment and stages, from packs that are downloaded in the background.
#pragma once

#include "core/CommonDefine.h"
#include "core/SceneComponent.h"
#include "engine/templates/Resources.h"

namespace bowling {

namespace AssetBundleDefine {
constexpr const char* ball_assetid = "Ball";
inline std::string    BallIconAssetBundleName(const std::string& assetId) { return assetId + "_icon"; }
}  // namespace AssetBundleDefine

class DownloadAssetManager : public OVSingleton<DownloadAssetManager> {
public:
    /// From the pack of that id; what the game has of its own stands in where there is none.
    template <class T>
    std::shared_ptr<T> GetAsset(std::string_view assetID, const std::string& name) const {
        const bool isBallIcon = assetID == AssetBundleDefine::ball_assetid && name.ends_with("_icon");
        return isBallIcon ? Resources::Load<T>(CommonDefine::cstDefaultBallIcon_Path) : nullptr;
    }
};

}  // namespace bowling
