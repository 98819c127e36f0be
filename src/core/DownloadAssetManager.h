// Pictures and models of equipment, stages and obstacles, from packs that load in the background.
#pragma once

#include "core/AssetBundleDefine.h"
#include "core/SceneComponent.h"
#include "engine/http/Transfer.h"
#include "engine/templates/Resources.h"

#include <deque>

namespace bowling {

/// A pack is a folder of resources. It ships with the game, then the list names its path below res/, or it is a ZIP archive
/// somewhere on the web, kept unpacked in the cache for the next start.
class DownloadAssetManager final : public SceneComponent, public SceneSingleton<DownloadAssetManager> {
public:
    struct AssetInfo {
        std::string assetID, url;
        int         version = 0;
    };

    /// Reads the list anew and loads every pack that is not there yet.
    void  Preload();
    void  RefreshAssetLoad(std::string_view assetID);
    bool  IsAsset(std::string_view assetID) const { return m_dictAssetBundles.contains(assetID); }
    bool  IsLoadComplete() const { return CountLoaded() == m_dictAssetInfos.size(); }
    float LoadProgress() const;  ///< 0 to 1
    /// One more is there: pictures that stood in for its own can go.
    inline static Event<> PackLoaded;

    /// A picture as GetAsset<Texture>, a model as GetAsset<Template>. What the game has of its own stands in for what is
    /// missing; none if it has nothing of that kind.
    template <class T>
    std::shared_ptr<T> GetAsset(std::string_view assetID, std::string_view name) const {
        if (auto asset = GetAssetNotDefalut<T>(assetID, name)) return asset;
        const std::string path = DefaultPath(assetID, name);
        return path.empty() ? nullptr : Load<T>(path);
    }
    template <class T>
    std::shared_ptr<T> GetAssetNotDefalut(std::string_view assetID, std::string_view name) const {
        const auto pack = m_dictAssetBundles.find(assetID);
        return pack == m_dictAssetBundles.end() ? nullptr : Load<T>(pack->second + "/" + std::string(name));
    }

private:
    struct Waiting {
        AssetInfo info;
        int       failures = 0;
        float     from     = 0;  // real time before which it is not tried again
    };

    template <class T>
    static std::shared_ptr<T> Load(const std::string& path) {
        if constexpr (requires { T::Load(path); })
            return T::Load(path);
        else
            return Resources::Load<T>(path);
    }
    static std::string DefaultPath(std::string_view assetID, std::string_view name);

    void    Wake() override;
    void    Step() override;
    void    LoadInfo();
    size_t  CountLoaded() const;  // of the list; packs of an earlier one may be there too
    void    Queue(const AssetInfo& info);
    Routine Download(Waiting next);

    std::map<std::string, AssetInfo, std::less<>>   m_dictAssetInfos;
    std::map<std::string, std::string, std::less<>> m_dictAssetBundles;  // the folder of each loaded pack, as a resource path
    std::deque<Waiting>                             m_preloadAssetInfos;
    std::unique_ptr<Transfer>                       m_currentLoad;
};

}  // namespace bowling
