#include "core/DownloadAssetManager.h"
#include "core/Drav_Xts.h"
#include "engine/formats/Zip.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Template.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <mutex>
#include <thread>

namespace bowling {
namespace {

/// A resource that knows only where it was looked for.
struct Probe {
    std::string path;
};

class AssetPacks : public testing::Test {
protected:
    AssetPacks() {
        Files::UseScratchFolders();
        // Each path under OffLine/ yields a Probe and any other path yields null, so the path of
        // the Probe tells which fallback was picked.
        Resources::SetLoader<Probe>([](const std::string& path) -> std::shared_ptr<void> {
            return path.starts_with("OffLine/") ? std::make_shared<Probe>(Probe{path}) : nullptr;
        });
    }
    ~AssetPacks() { ResetEngine(); }

    static void List(const std::string& rows) {
        std::string table = "<T>" + rows + "</T>";
        Files::WriteAtomic(Files::CacheFolder() + "/New_RefDownloadAssetInfo_U5.xts", Drav_Xts::Decrypt(table));
    }
    static std::string Row(const std::string& id, const std::string& url, const std::string& more = {}) {
        return "<Node><AssetId>" + id + "</AssetId><Url>" + url + "</Url>" + more + "</Node>";
    }
};

TEST_F(AssetPacks, TheGamesOwnStandsInForWhatIsMissing) {
    const auto& packs = *DownloadAssetManager::Instance();
    for (const auto& [pack, name, path] : std::vector<std::tuple<const char*, std::string, std::string>>{
             {"Ball", AssetBundleDefine::BallIconAssetBundleName("1001"), "OffLine/Ball/DefaultBallIcon"},
             {"Ball", AssetBundleDefine::BallIconEffectAssetBundleName("1001"), ""},
             {"Ball", "Ball_1", "OffLine/Ball/DefaultBall"},
             {"Pin", AssetBundleDefine::PinShopImageAssetBundleName("2001"), "OffLine/Pin/DefaultPin_FullIcon"},
             {"Pin", AssetBundleDefine::PinAssetBundleName("2001", 3), "OffLine/Pin/DefaultPin"},
             {"Lane", AssetBundleDefine::LaneIconAssetBundleName("3001"), "OffLine/Lane/DefaultLane_Icon"},
             {"Lane", "3001", "OffLine/Lane/DefaultLane"},
             {"Stage_LosAngeles", "emblem", "OffLine/Stage/TutorialEmblem"},
             {"Stage_Paris", "subcategory", "OffLine/Stage/DefaultEmblem"},
             {"Stage_Paris", "audio", ""},
             {"Hurdle", "Hurdle7", "OffLine/HurdleSet/Hurdle7"}}) {
        const auto found = packs.GetAsset<Probe>(pack, name);
        EXPECT_EQ(found ? found->path : "", path) << pack << " " << name;
        // No pack is loaded, so the lookup without fallback finds nothing, even where GetAsset has
        // just delivered a default.
        EXPECT_FALSE(packs.GetAssetNotDefalut<Probe>(pack, name));
    }
    // With nothing to download, progress counts as complete.
    EXPECT_EQ(packs.LoadProgress(), 1);
}

TEST_F(AssetPacks, ComeFromTheWebOneByOneAndStay) {
    std::mutex               guard;
    std::vector<std::string> asked;
    httplib::Server          server;
    server.set_keep_alive_max_count(1);
    const std::string address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1")) + "/";
    server.Get("/(.*)", [&](const httplib::Request& request, httplib::Response& reply) {
        // Requests are answered on the server's own threads, so the list of names is guarded.
        const std::lock_guard lock(guard);
        asked.push_back(request.matches[1]);
        const std::string pack = ZipOne("7.xml", "<object name=\"Seven\"/>");
        // Only the very first reply is cut, to 40 bytes. The first ball.zip is therefore
        // unreadable, and its second request gets the whole pack.
        reply.set_content(asked.size() == 1 ? pack.substr(0, 40) : pack, "application/zip");
    });
    std::thread thread([&] { server.listen_after_bind(); });

    // Three of the five rows count. The Lane row, with its OSType of 1, and the row named ../Evil
    // are passed over, as the list of requests shows later.
    List(Row("Ball", address + "ball.zip") + Row("Pin", address + "pin.zip") +
         Row("Lane", address + "lane.zip", "<OSType>1</OSType>") + Row("../Evil", address + "evil.zip") +
         Row("Stage_Home", "OffLine/Pin"));
    auto* packs = DownloadAssetManager::Instance();
    packs->Preload();
    // Stage_Home points to a folder of the game and is ready at once, while Ball and Pin still
    // have to come: 1 of 3.
    EXPECT_FLOAT_EQ(packs->LoadProgress(), 1 / 3.f);
    EXPECT_TRUE(packs->GetAssetNotDefalut<Template>("Stage_Home", "DefaultPin"));
    EXPECT_TRUE(RunUntil([&] { return packs->IsLoadComplete(); }, 1e6f));
    EXPECT_EQ(asked, (std::vector<std::string>{"ball.zip", "pin.zip", "ball.zip"}));  // the broken one waits behind
    EXPECT_EQ(packs->LoadProgress(), 1);
    // The entry 7.xml is found as 7, without its ending.
    ASSERT_TRUE(packs->GetAsset<Template>("Ball", "7"));
    EXPECT_EQ(packs->GetAsset<Template>("Ball", "7")->Original()->Name(), "Seven");
    // The downloaded pack has no Ball_1, so the shipped default steps in for this one name
    // although the pack is there.
    EXPECT_EQ(packs->GetAsset<Template>("Ball", "Ball_1")->Original()->Name(), "DefaultBall");

    server.stop();
    thread.join();
    ResetEngine();  // the next start needs no web
    packs = DownloadAssetManager::Instance();
    packs->Preload();
    EXPECT_TRUE(packs->IsLoadComplete());
    // Still the three requests from before the restart: the packs were kept on disk.
    EXPECT_EQ(asked.size(), 3u);
    List(Row("Ball", address + "ball.zip"));
    packs->Preload();
    EXPECT_TRUE(packs->IsLoadComplete()) << "a shorter list";
    // The same pack is listed twice with different folders. The second Preload must replace the
    // first one's content and not keep what is already loaded.
    for (const auto& [folder, thing] : {std::pair("OffLine/Pin", "DefaultPin"), {"OffLine/Ball", "DefaultBall"}}) {
        List(Row("Stage_Home", folder));
        packs->Preload();
        EXPECT_TRUE(packs->GetAssetNotDefalut<Template>("Stage_Home", thing)) << "the newer one, in a game that stays open";
    }
}

}  // namespace
}  // namespace bowling
