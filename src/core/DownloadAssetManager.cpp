/*
 * Brings in packs one at a time. LoadInfo reads the list for this store, and Queue decides whether
 * a pack is ready, can be used from the game or the cache, or has to wait for a download. Step
 * starts the next waiting pack when no transfer is held; Download fetches it, unpacks it on
 * another thread and mounts it, or puts it back for a later try. The paths in m_dictAssetBundles
 * tell which packs are ready, and GetAsset builds on them, with DefaultPath naming what stands in.
 */
#include "core/DownloadAssetManager.h"

#include "core/CommonDefine.h"
#include "core/Table.h"
#include "core/define/Resources.h"
#include "engine/formats/Cipher.h"
#include "engine/formats/Zip.h"
#include "engine/loop/Time.h"
#include "engine/math/Random.h"
#include "engine/storage/Files.h"
#include "engine/templates/Scenes.h"

#include <filesystem>
#include <future>

namespace bowling {

namespace fs = std::filesystem;

void DownloadAssetManager::Wake() {
    Register(this);
    Scenes::Keep(*Owner());
}

// ---- the list ------------------------------------------------------------------------------------------------------

void DownloadAssetManager::LoadInfo() {
    // The store type only serves to choose rows; it is dropped when a row is stored as AssetInfo.
    struct Row : AssetInfo {
        int storeType = 0;
    };
    // The old list is kept for the comparison below, where a changed address or version makes the
    // pack count as not loaded, so that Queue takes it up again. On the first call it is empty.
    const auto before = std::exchange(m_dictAssetInfos, {});
    for (const auto& row : ReadTable<Row>(
             "New_RefDownloadAssetInfo_U5.xts",
             {{"AssetId", &Row::assetID}, {"OSType", &Row::storeType}, {"Url", &Row::url}, {"Version", &Row::version}}))
        if (row->storeType != static_cast<int>(CommonDefine::StoreType))
            continue;
        else if (Files::IsPlainName(row->assetID))
            m_dictAssetInfos[row->assetID] = *row;
        else
            LogWarning("\"", row->assetID, "\" cannot be the name of an asset pack; it is passed over");
    // Who keeps the game open while a new version comes out would never see what is new in it.
    for (const auto& [id, info] : m_dictAssetInfos)
        if (const auto old = before.find(id);
            old != before.end() && std::tie(old->second.url, old->second.version) != std::tie(info.url, info.version))
            m_dictAssetBundles.erase(id);
}

void DownloadAssetManager::Preload() {
    LoadInfo();
    // Waiting entries hold copies of the old list's addresses. Dropping them also ends their
    // pauses and sets their failures back to 0.
    m_preloadAssetInfos.clear();
    for (const auto& [id, info] : m_dictAssetInfos) Queue(info);
}

void DownloadAssetManager::RefreshAssetLoad(std::string_view assetID) {
    // An id that is not in the list is ignored.
    const auto found = m_dictAssetInfos.find(assetID);
    if (found != m_dictAssetInfos.end()) Queue(found->second);
}

/// The folder below the cache where this version of the pack is kept. Its beginning names the pack.
static std::string FolderOf(const DownloadAssetManager::AssetInfo& info) {
    // Version 3 of a pack "Ball" lies in packs/Ball@3- followed by eight hex digits from its
    // address, so a new version or another address leads to another folder. Unpack relies on the
    // "@" to find older ones.
    return Files::CacheFolder() + "/packs/" + info.assetID + "@" + std::to_string(info.version) + "-" +
           ToHex(Sha256(info.url)).substr(0, 8);
}

/// What Resources find under `Packs/ID` from now on.
static std::string Mount(const DownloadAssetManager::AssetInfo& info) {
    const std::string path = "Packs/" + info.assetID;
    Resources::Mount(path, FolderOf(info));
    return path;
}

void DownloadAssetManager::Queue(const AssetInfo& info) {
    const bool      isWaiting = std::any_of(m_preloadAssetInfos.begin(), m_preloadAssetInfos.end(),
                                            [&](const Waiting& waiting) { return waiting.info.assetID == info.assetID; });
    // With an error code, a folder that cannot be examined counts as absent instead of throwing.
    std::error_code ignored;
    if (IsAsset(info.assetID) || isWaiting) return;
    // An address without "://" is already a resource path and needs no mounting. For the others,
    // the folder in the cache is proof enough of a whole pack, because Unpack gives it this name
    // only as its last step.
    if (info.url.find("://") == info.url.npos)
        m_dictAssetBundles[info.assetID] = info.url;
    else if (fs::is_directory(FolderOf(info), ignored))
        m_dictAssetBundles[info.assetID] = Mount(info);
    else
        m_preloadAssetInfos.push_back({info});
}

// ---- loading -------------------------------------------------------------------------------------------------------

/// Beside first, so that a pack is there whole or not at all; then older versions go.
static bool Unpack(std::string archive, std::string folder, std::string assetID) {
    constexpr size_t  Largest = 256 << 20;
    const auto        pack    = ZipPack::Open(std::move(archive), Largest);
    const std::string beside  = folder + ".new";
    std::error_code   failure;
    // A try that broke off may have left files here, and they must not get mixed into this one.
    fs::remove_all(beside, failure);
    if (!pack) return false;
    for (const std::string& path : pack->Paths()) {
        const auto bytes = pack->Read(path);
        if (!bytes || !Files::WriteAtomic(beside + "/" + path, *bytes)) return false;
    }
    // The "@" keeps "Ball" from removing the folders of "Ball2". The target itself goes too if it
    // exists, which clears the way for the rename.
    for (const auto& entry : fs::directory_iterator(fs::path(folder).parent_path(), failure))
        if (entry.path().filename().string().starts_with(assetID + "@") && entry.path() != beside)
            fs::remove_all(entry.path(), failure);
    // Only this step decides the result, as it sets the error code anew. If nothing was written
    // there is no folder to rename, and the pack counts as failed.
    fs::rename(beside, folder, failure);
    return !failure;
}

void DownloadAssetManager::Step() {
    if (m_currentLoad) return;
    // Packs still in their pause are skipped, so one that keeps failing does not hold up those
    // behind it.
    const auto next = std::find_if(m_preloadAssetInfos.begin(), m_preloadAssetInfos.end(),
                                   [](const Waiting& waiting) { return waiting.from <= Time::Real(); });
    if (next == m_preloadAssetInfos.end()) return;
    // Taken out before the erase, which makes the iterator invalid. Download gets it by value and
    // so owns it across its waits.
    Waiting taken = std::move(*next);
    m_preloadAssetInfos.erase(next);
    Run(Download(std::move(taken)));
}

Routine DownloadAssetManager::Download(Waiting next) {
    constexpr float LongestPause = 300;
    // From here until the reset at the end, Step starts nothing else.
    m_currentLoad =
        std::make_unique<Transfer>(HttpRequest{.address = next.info.url, .connectLimit = 20, .stallLimit = 30, .limit = 1800});
    co_await Until([this] { return m_currentLoad->IsDone(); });
    std::string error = m_currentLoad->Reply().error;
    if (error.empty()) {  // unpacking takes longer than a frame
        // The thread works on its own copies of the arguments and touches no member of this
        // object.
        std::future<bool> unpacked =
            std::async(std::launch::async, Unpack, m_currentLoad->Reply().bytes, FolderOf(next.info), next.info.assetID);
        // A wait of zero seconds only asks whether the result is there, so the game goes on
        // meanwhile.
        co_await Until([&] { return unpacked.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
        if (!unpacked.get()) error = "it is no whole pack";
    }
    if (error.empty()) {
        // Entered before the event, so that whoever hears it already gets the pack's own assets.
        m_dictAssetBundles[next.info.assetID] = Mount(next.info);
        PackLoaded();
    } else {
        // The pauses double from 1 s: 1, 2, 4 up to 256, then 300 instead of 512. The exponent
        // stops at 10 while the count goes on.
        const float pause = std::min(std::ldexp(1.f, std::min(next.failures++, 10)), LongestPause);
        next.from         = Time::Real() + pause;
        LogWarning("the asset pack ", next.info.assetID, " did not arrive: ", error, "; again in ", pause, " s");
        m_preloadAssetInfos.push_back(next);
    }
    // Held until now so that unpacking, too, keeps the next download back.
    m_currentLoad.reset();
}

size_t DownloadAssetManager::CountLoaded() const {
    return static_cast<size_t>(std::count_if(m_dictAssetInfos.begin(), m_dictAssetInfos.end(),
                                             [this](const auto& info) { return IsAsset(info.first); }));
}

float DownloadAssetManager::LoadProgress() const {
    // With an empty list nothing is awaited, and the division below would be by zero.
    if (m_dictAssetInfos.empty()) return 1;
    // With two of four packs loaded and a third half fetched this is 2.5 / 4 = 0.625. A pack just
    // mounted counts twice until its transfer is dropped, hence the upper bound.
    const float loaded = static_cast<float>(CountLoaded()) + (m_currentLoad ? m_currentLoad->Progress() : 0);
    return std::min(loaded / static_cast<float>(m_dictAssetInfos.size()), 1.f);
}

// ---- what stands in ------------------------------------------------------------------------------------------------

std::string DownloadAssetManager::DefaultPath(std::string_view assetID, std::string_view name) {
    using namespace CommonDefine;
    // The order of the tests matters: "_iconeffect" and "_fullicon" contain "icon" and have to be
    // asked for first. An empty path means that nothing stands in.
    const auto has = [&](std::string_view part) { return name.find(part) != name.npos; };
    if (assetID == AssetBundleDefine::ball_assetid) {
        if (has("_iconeffect")) return {};
        if (has("icon")) return cstDefaultBallIcon_Path;
        // For other balls chance picks the model, so asking twice for the same one may give
        // different results.
        return has("Ball_1") || Random::Range(0, 2) == 0 ? cstDefaultBall_Path : cstDefaultBall_Path2;
    }
    if (assetID == AssetBundleDefine::pin_assetid) {
        if (has("_info")) return cstDefaultPinInfo_Path;
        if (has("_fullicon") || has("shopimage")) return cstDefaultPinFullIcon_Path;
        return has("icon") ? cstDefaultPinIcon_Path : cstDefaultPin_Path;
    }
    if (assetID == AssetBundleDefine::lane_assetid) {
        if (has("_fullicon")) return cstDefaultLaneFullIcon_Path;
        if (has("icon")) return cstDefaultLaneIcon_Path;
        return has("shopimage") ? cstDefaultLaneShopImage_Path : cstDefaultLane_Path;
    }
    if (name == AssetBundleDefine::stage_asset) return cstDefaultStage_Path;
    if (name == AssetBundleDefine::stage_emblem_name)
        return assetID.find("Stage_LosAngeles") != assetID.npos ? cstDefaultStageTutorialEmblem_Path : cstDefaultStageEmblem_Path;
    if (name == AssetBundleDefine::stage_icon_name || name == AssetBundleDefine::stage_subcategory_name)
        return cstDefaultStageEmblem_Path;
    if (name == AssetBundleDefine::stage_bar_name) return cstDefaultStageBar_Path;
    if (name == AssetBundleDefine::stage_smallbar_name) return cstDefaultStageSmallBar_Path;
    // Obstacles keep their own name below the default folder; for anything else the path is empty.
    return assetID == AssetBundleDefine::hurdle_assetid ? cstDefaultHurdleSet_Path + std::string(name) : std::string();
}

COMPONENT(DownloadAssetManager, SceneComponent)

}  // namespace bowling
