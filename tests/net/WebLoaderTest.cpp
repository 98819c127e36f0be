#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "net/web/WWWManager.h"

#include <gmock/gmock.h>

#include <filesystem>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

using namespace bowling;
using testing::ElementsAre;

namespace {

/// Takes connections and never says a word.
class SilentServer {
public:
    SilentServer() {
        // The port stays zero, so the system picks a free one; getsockname then reads it back for
        // the address.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t   size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        // Accept is never called. The system itself completes up to a few waiting connections, so
        // a client sees an open line without an answer.
        listen(listener, 8);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        this->address = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/";
    }
    ~SilentServer() { close(listener); }

    std::string address;

private:
    int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
};

/// The "web" is a folder: its files come as quickly and as late as any download.
class WebLoaderTest : public testing::Test {
public:
    void OnLoaded(WWWObject& download) {
        // Keeps the last part of the path and the outcome, such as "a:a" for file a with content
        // a. The time out is asked first, so a late download never counts as merely failed.
        heard.push_back(download.wwwPath.substr(download.wwwPath.rfind('/') + 1) + ":" +
                        (download.isTimeOut     ? "late"
                         : download.IsSuccess() ? download.www->text()
                                                : "failed"));
    }
    void OnProgress(float progress) { progresses.push_back(progress); }
    void OnRead(const std::string& bytes) { heard.push_back(std::to_string(bytes.size())); }

protected:
    void SetUp() override {
        // Comes before anything is written or the loader is fetched, so that no real cache is
        // touched.
        Files::UseScratchFolders();
        for (const char* name : {"a", "b", "c", "d"}) Put(name, name);
        loader = WWWManager::Instance();
    }
    // Clears the engine's state, so that no download or cached object reaches the next test.
    void TearDown() override { ResetEngine(); }

    std::string Address(const std::string& name) const { return "file://" + Files::CacheFolder() + "/web/" + name; }
    void        Put(const std::string& name, const std::string& bytes) {
               Files::WriteAtomic(Files::CacheFolder() + "/web/" + name, bytes);
    }
    WWWManager::Download Load(const std::string& name, LoadOptions options = {}) {
        // Replaces any callback given in the options, so everything loaded this way is heard.
        options.onCallback = Bind<&WebLoaderTest::OnLoaded>(this);
        return loader->LoadWWWAsync(DownLoadTypes::None, Address(name), std::move(options));
    }

    WWWManager*              loader = nullptr;
    std::vector<std::string> heard;
    std::vector<float>       progresses;
};

TEST_F(WebLoaderTest, TheMostUrgentComesFirstAndOneEachFrame) {
    Load("a");
    RunFrames(1);
    // By now "a" is under way and is not overtaken. Of the rest, 9 goes before 5, and equal
    // priorities keep the order of asking. A file that does not exist still takes its turn and is
    // reported.
    Load("b"), Load("c", {.priority = 5}), Load("d"), Load("none", {.priority = 9});
    RunFrames(2);
    EXPECT_THAT(heard, ElementsAre("a:a"));
    RunFrames(20);
    EXPECT_THAT(heard, ElementsAre("a:a", "none:failed", "c:c", "b:b", "d:d"));
}

TEST_F(WebLoaderTest, MemoryServesAtOnceAndCallersKeepNothingElse) {
    const auto passing = Load("a"), kept = Load("B.png?x=1", {.isMemory = true});
    Put("B.png?x=1", "b");
    RunFrames(10);
    // Holding the handle does not keep the content: without isMemory it is let go after the
    // callback.
    EXPECT_FALSE(passing->www);
    ASSERT_TRUE(kept->www);

    // The file now says "new", so hearing "b" below proves that the content came from memory.
    Put("B.png?x=1", "new");
    // Even the highest priority comes after what memory can serve without a download.
    Load("a", {.priority = std::numeric_limits<int>::max()});
    // Names in memory are compared without regard to case, and no progress is reported for them.
    Load("b.PNG?X=1", {.isMemory = true, .progressCallBack = Bind<&WebLoaderTest::OnProgress>(this)});
    RunFrames(10);
    EXPECT_THAT(heard, ElementsAre("a:a", "B.png?x=1:b", "b.PNG?X=1:b", "a:a"));
    EXPECT_THAT(progresses, ElementsAre());
    EXPECT_TRUE(loader->DeleteWWW("b.png?x=1"));
    // Deleting empties the object for those who still hold it; a second delete finds nothing.
    EXPECT_FALSE(kept->www);
    EXPECT_FALSE(loader->DeleteWWW("b.png?x=1"));
}

TEST_F(WebLoaderTest, SavedFilesReplaceTheWeb) {
    const std::string name = "Face?type=large&n=%20";
    Put(name, "face");
    Load(name, {.isSaveFile = true, .progressCallBack = Bind<&WebLoaderTest::OnProgress>(this)});
    // The bytes cannot be read as a texture, so they must not be saved either.
    loader->LoadWWWAsync(DownLoadTypes::Texture, Address("c"), {.isSaveFile = true});  // is no picture
    // A cache name that leads out of the folder must leave no file there.
    loader->LoadWWWAsync(DownLoadTypes::None, Address("a"), "../escaped", {.isSaveFile = true});
    RunFrames(10);
    EXPECT_EQ(progresses.back(), 1);
    EXPECT_TRUE(loader->IsExistCacheFile("FACE?type=large&n=%20"));
    EXPECT_FALSE(loader->IsExistCacheFile("c"));
    EXPECT_FALSE(std::filesystem::exists(Files::CacheFolder() + "/escaped"));
    loader->Cache().SaveCache("d", "", true);  // a file of no use is fetched anew
    Load("d", {.isSaveFile = true});
    RunFrames(10);
    EXPECT_EQ(loader->Cache().LoadCache("d"), "d");

    // With the web gone, only a saved copy can answer: the face still comes, while "a" was never
    // saved under its own name and fails.
    std::filesystem::remove_all(Files::CacheFolder() + "/web");
    Load(name), Load("a");
    RunFrames(10);
    EXPECT_THAT(heard, ElementsAre(name + ":face", "d:d", name + ":face", "a:failed"));
    loader->Cache().ClearCacheFiles();
    EXPECT_FALSE(loader->IsExistCacheFile(name));
}

TEST_F(WebLoaderTest, WhatIsStoppedIsNeverDelivered) {
    Load("a", {.isSaveFile = true});
    Load("a"), Load("b");
    RunFrames(1);
    // Silences both downloads of "a", but the one asked to save still leaves its file in the
    // cache.
    loader->StopWWW("a");
    RunFrames(10);
    EXPECT_THAT(heard, ElementsAre("b:b"));
    EXPECT_TRUE(loader->IsExistCacheFile("a"));

    Load("c", {.isSaveFile = true}), Load("d");
    RunFrames(1);
    // Goes further than StopWWW: "c" is neither delivered nor saved.
    loader->StopAllLoadWWW();
    RunFrames(10);
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_FALSE(loader->IsExistCacheFile("c"));
}

TEST_F(WebLoaderTest, ASilentServerEndsInATimeOutAndTheQueueMovesOn) {
    const SilentServer silent;
    const LoadOptions  options{.onCallback = Bind<&WebLoaderTest::OnLoaded>(this), .isTimeCheck = true};
    loader->LoadTitleWWWAsync(DownLoadTypes::None, silent.address + "page", options);
    loader->LoadTitleWWWAsync(DownLoadTypes::None, Address("a"), options);
    // The limit for title downloads lies at 30 seconds: 29.9 is still silent, 30.2 is late. The
    // next in the queue is then delivered in the same stretch.
    RunFor(29.9f);
    EXPECT_THAT(heard, ElementsAre());
    RunFor(0.3f);
    EXPECT_THAT(heard, ElementsAre("page:late", "a:a"));

    Load("b");
    RunFrames(3);
    loader->LoadWWWAsync(DownLoadTypes::None, silent.address);
    // An ordinary download has about 10 seconds. IsTimeOut is false until then, although the
    // earlier page was late.
    RunFor(9.9f);
    EXPECT_FALSE(loader->IsTimeOut());
    EXPECT_EQ(loader->GetProgressWithPath(silent.address), 0);
    RunFor(0.3f);
    EXPECT_TRUE(loader->IsTimeOut());
}

TEST_F(WebLoaderTest, TheCacheKeepsWholeFilesOnly) {
    WWWCache& cache = loader->Cache();
    EXPECT_TRUE(cache.SaveCache("Key", "old", true));
    // "key" and "Key" are one entry, and false forbids replacing it, so "old" stays.
    EXPECT_FALSE(cache.SaveCache("key", "new", false));
    EXPECT_EQ(cache.LoadCache("KEY"), "old");
    // Empty names and names that point to another folder are refused even when replacing is
    // allowed.
    for (const char* key : {"", "..", "a/b", "../a"}) EXPECT_FALSE(cache.SaveCache(key, "x", true)) << key;
    EXPECT_EQ(cache.LoadCache("none"), std::nullopt);

    cache.SaveCache("long", std::string(1025, 'x'), true);
    // Both reads run side by side. The missing entry never calls back, and the other delivers in
    // the third frame, not before.
    for (const char* key : {"none", "long"}) loader->Run(cache.LoadCacheAsync(key, Bind<&WebLoaderTest::OnRead>(this)));
    RunFrames(2);
    EXPECT_THAT(heard, ElementsAre());
    RunFrames(1);
    EXPECT_THAT(heard, ElementsAre("1025"));
}

TEST(WebRequest, HoldsTheFieldsTwice) {
    WWWRequest request;
    request.AddPostData("a", 1);
    request.AddPostData("b", "x y");
    // The text joins the fields with & as they are, the blank included, while the form data keeps
    // them as pairs; the number 1 becomes "1" in both.
    EXPECT_EQ(request.StrPostData(), "a=1&b=x y");
    EXPECT_THAT(*request.WWWFormData(), ElementsAre(testing::Pair("a", "1"), testing::Pair("b", "x y")));
}

}  // namespace
