/*
 * Downloads tables through ResourceManager from a real HTTP server on the loopback address and
 * compares what reaches the cache folder and the stored versions. The fixture prepares the port
 * and the replies, but nothing is answered until a test calls Serve. IsDone then runs the game
 * loop until the patch has ended. What is served depends on the file's name alone, so IsStored can
 * work out the expected bytes again. A fresh ResourceManager stands for the next start of the
 * game, since it knows only what is on disk.
 */
#include "core/Drav_Xts.h"
#include "core/ResourceManager.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <filesystem>
#include <thread>

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

namespace bowling {
namespace {

// Plain XML goes through Decrypt to become the form that is served and cached. The name inside
// makes each table different, so a file stored under the wrong name is noticed.
std::string Table(const std::string& text) {
    std::string table = "<T><Node><ID>" + text + "</ID></Node></T>";
    return Drav_Xts::Decrypt(table);
}

class DataPatch : public testing::Test {
protected:
    DataPatch() {
        Files::UseScratchFolders();
        server.set_keep_alive_max_count(1);  // else it waits for more when it is to stop
        // The port is bound here, before any thread accepts requests, so that tests can build
        // addresses first and a forked child inherits them.
        address = "http://127.0.0.1:" + std::to_string(server.bind_to_any_port("127.0.0.1")) + "/files/";
        server.Get("/files/(.*)", [this](const httplib::Request& request, httplib::Response& reply) {
            const std::string name  = request.matches[1];
            const int         asked = ++requests;
            if (name == "New_RefSlow.xts" && isSlow) std::this_thread::sleep_for(std::chrono::milliseconds(500));
            // This depends on the order of requests: the file is refused only if its request is
            // the second one counted. A retry has a higher number and gets the whole table.
            if (name == "New_RefLazy.xts" && asked == 2) reply.status = 503;
            // The broken table is cut to 20 characters but sent as a success, so only a look at
            // its content can show the damage.
            reply.set_content(name == "New_RefBroken.xts" ? Table(name).substr(0, 20) : Table(name), "application/octet-stream");
        });
    }
    ~DataPatch() {
        // The listening thread returns only after stop, so joining first would hang. A test that
        // never called Serve has no thread to join.
        server.stop();
        if (thread.joinable()) thread.join();
        ResetEngine();
    }
    /// Game time runs ahead of the wire.
    static bool IsDone(const ResourceManager& resources) {
        return RunUntil([&] { return !resources.IsPatching(); }, 1e6f);
    }
    void Serve() {
        thread = std::thread([this] { server.listen_after_bind(); });
    }
    std::vector<std::string> Addresses(std::initializer_list<const char*> names) const {
        std::vector<std::string> addresses;
        for (const char* name : names) addresses.push_back(address + name);
        return addresses;
    }
    // The bytes must match in full, so a half-written file does not count as stored.
    static bool IsStored(const char* name) { return Files::Read(Files::CacheFolder() + "/" + name) == Table(name); }

    httplib::Server   server;
    std::thread       thread;
    std::string       address;
    std::atomic<int>  requests = 0;
    std::atomic<bool> isSlow   = false;
};

// First, since a process that has fetched anything has threads, which a fork loses.
TEST_F(DataPatch, KilledHalfWayLeavesWholeTablesAndTheOldVersion) {
    const auto files = Addresses({"New_RefA.xts", "New_RefSlow.xts", "New_RefC.xts"});
    const auto patch = [&](ResourceManager& resources) {
        resources.ProcessPatch(eServerType::eServerType_Real, 300, files);
        return IsDone(resources);
    };
    isSlow           = true;
    // The child plays the game that gets killed. It is forked before Serve, while this test has no
    // server thread yet, and it would leave through _exit so that the fixture and the test runner
    // are not wound up twice.
    const pid_t game = fork();
    if (game == 0) {
        ResourceManager resources;
        patch(resources);
        _exit(0);
    }
    Serve();
    // Waits at most 500 times 10 ms, five seconds, for the first table. The server holds the
    // second one back for 500 ms, which is when the kill is meant to land.
    for (int i = 0; i < 500 && !IsStored("New_RefA.xts"); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    kill(game, SIGKILL);
    int status = 0;
    waitpid(game, &status, 0);
    // Proves that the child died from the signal and did not finish the patch and exit by itself.
    EXPECT_TRUE(WIFSIGNALED(status));
    isSlow = false;

    ResourceManager resources;  // the next start
    // The first table is kept and can be read, but the version is still the 228 from before the
    // patch, so the next check asks for the files again.
    EXPECT_EQ(resources.ResourceRealVersion(), 228);
    EXPECT_TRUE(resources.GetCacheData("New_RefA.xts") && !resources.GetCacheData("New_RefSlow.xts"));
    EXPECT_TRUE(patch(resources));
    EXPECT_TRUE(IsStored("New_RefSlow.xts") && IsStored("New_RefC.xts"));
    EXPECT_EQ(ResourceManager().ResourceRealVersion(), 300);
}

TEST_F(DataPatch, AnUpdateOfTheGameIsNotHiddenByOlderDownloads) {
    // The game comes with version 228. Downloads marked 229 are newer and stay; those marked 227
    // are older, so the cached table is dropped and 228 is reported.
    for (const auto& [version, isKept] : {std::pair("229", true), {"227", false}}) {
        Files::WriteAtomic(Files::CacheFolder() + "/New_RefA.xts", Table("New_RefA.xts"));
        Files::WriteAtomic(Files::CacheFolder() + "/Real_rv", version);
        ResourceManager resources;
        EXPECT_EQ(resources.GetCacheData("New_RefA.xts").has_value(), isKept);
        EXPECT_EQ(resources.ResourceRealVersion(), isKept ? 229 : 228);
    }
}

TEST_F(DataPatch, StoresEveryFileBeforeTheNewVersion) {
    Serve();
    ResourceManager resources;
    EXPECT_EQ(std::tuple(resources.ResourceReviewVersion(), resources.ResourceRealVersion(), resources.ResourceDevVersion()),
              std::tuple(71, 228, 0));
    // With no files to fetch the patch ends at once with progress 1, and the version asked for is
    // not taken over.
    resources.ProcessPatch(eServerType::eServerType_Real, 300, {});
    EXPECT_FALSE(resources.IsPatching());
    EXPECT_EQ(std::pair(resources.PatchProcess(), resources.ResourceRealVersion()), std::pair(1.f, 228));

    // The query is not part of the stored name, and the two entries that are not tables make the
    // patch neither hang nor fail. A patch for the QA server sets the Dev version, not the Real
    // one.
    resources.ProcessPatch(eServerType::eServerType_QA, 7,
                           Addresses({"New_RefA.xts?x=1", "%2e%2e/settings.txt", "evil.txt", "New_RefLazy.xts"}));
    EXPECT_EQ(resources.PatchProcess(), 0);
    EXPECT_TRUE(IsDone(resources));
    EXPECT_FALSE(resources.IsPatchFailed());
    EXPECT_TRUE(IsStored("New_RefA.xts") && IsStored("New_RefLazy.xts"));
    EXPECT_EQ(std::pair(resources.PatchProcess(), resources.ResourceDevVersion()), std::pair(1.f, 7));
    EXPECT_EQ(Files::Read(Files::CacheFolder() + "/Dev_rv"), "7");
    EXPECT_EQ(ResourceManager().ResourceDevVersion(), 7);

    resources.ProcessPatch(eServerType::eServerType_Real, 229, Addresses({"New_RefB.xts", "New_RefBroken.xts"}));
    EXPECT_TRUE(IsDone(resources));
    EXPECT_TRUE(resources.IsPatchFailed() && IsStored("New_RefB.xts"));
    // One of two files arrived, so progress stops at 1/2 = 0.5. The good table stays in the cache,
    // but the version remains 228 because the set is incomplete.
    EXPECT_EQ(std::pair(resources.PatchProcess(), resources.ResourceRealVersion()), std::pair(0.5f, 228));
    EXPECT_FALSE(Files::Read(Files::CacheFolder() + "/New_RefBroken.xts"));

    // The operator takes back what he has sent.
    ResourceManager other;
    // Forget is called on a second manager and checked through a third, which shows that it clears
    // the disk and not just its own memory.
    other.Forget();
    EXPECT_FALSE(IsStored("New_RefA.xts") || IsStored("New_RefB.xts"));
    EXPECT_EQ(ResourceManager().ResourceDevVersion(), 0);
    resources.ProcessPatch(eServerType::eServerType_QA, 7, Addresses({"New_RefA.xts"}));
    EXPECT_TRUE(IsDone(resources));

    // A table that was damaged later takes the versions with it, so that the next check brings it again.
    Files::WriteAtomic(Files::CacheFolder() + "/New_RefA.xts", "half");
    EXPECT_FALSE(resources.GetCacheData("New_RefA.xts"));
    // The first value is the version in memory, the second what a new manager reads from disk;
    // both must drop.
    EXPECT_EQ(std::pair(resources.ResourceDevVersion(), ResourceManager().ResourceDevVersion()), std::pair(0, 0));
}

}  // namespace
}  // namespace bowling
