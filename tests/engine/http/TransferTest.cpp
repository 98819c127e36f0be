/*
 * Runs real transfers against a local server that answers well, badly, slowly or not at all,
 * depending on the path. Answer plays the server, and Fetch starts a transfer and runs the
 * engine's frames until it is done. Failures arrive as a text in the reply's error, next to
 * whatever status and bytes came in before. The tests also cover limits, files from disk,
 * certificates, and the end of the process during a transfer.
 */
#include "engine/http/LoopbackServer.h"
#include "engine/http/Transfer.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/time/Pace.h"

#include <gmock/gmock.h>

#include <sys/stat.h>

using namespace engine;
using testing::HasSubstr;

namespace {

void Answer(LoopbackServer::Call& call) {
    // The headers must bring their own line ends, since the blank line before the body follows
    // them directly.
    const auto reply = [&](std::string_view status, std::string_view headers, std::string_view body) {
        call.send("HTTP/1.1 " + std::string(status) + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
                  "\r\n" + std::string(headers) + "\r\n" + std::string(body));
    };
    // The path /cut-off promises 100 bytes and sends 4, and /no-http answers with something that
    // is no status line. A path without a case gets its own request back as the body, which lets
    // tests see what was sent.
    if (call.Asks("/missing"))
        reply("404 Not Found", "", "no such page");
    else if (call.Asks("/moved"))
        reply("302 Found", "Location: /echo\r\n", "");
    else if (call.Asks("/to-a-file"))
        reply("302 Found", "Location: file:///etc/hostname\r\n", "");
    else if (call.Asks("/in-circles"))
        reply("302 Found", "Location: /in-circles\r\n", "");
    else if (call.Asks("/cut-off"))
        call.send("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf");
    else if (call.Asks("/no-http"))
        call.send("what?\r\n\r\n");
    else if (call.Asks("/silent"))
        call.wait(60'000);
    else if (call.Asks("/slow")) {
        call.send("HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 100\r\n\r\n");
        // Ten pieces of 10 bytes with 30 ms before each, so the answer takes at least 0.3 seconds.
        for (int i = 0; i < 10; ++i) call.wait(30), call.send("0123456789");
    } else
        reply("200 OK", "", call.request);
}

class TransferTest : public testing::Test {
protected:
    void SetUp() override { SetPace(1); }
    void TearDown() override { ResetEngine(); }

    static HttpReply Fetch(HttpRequest request) {
        const Transfer transfer(std::move(request));
        // Even a request that is bound to fail is not done at once, so callers can count on
        // learning the result later.
        EXPECT_FALSE(transfer.IsDone());
        EXPECT_TRUE(RunUntil([&] { return transfer.IsDone(); }, 10));
        return transfer.Reply();
    }
    // A member lives until after TearDown, so the server still runs while the engine is reset.
    LoopbackServer server{Answer};
};

TEST_F(TransferTest, SendsWhatItIsGiven) {
    // The space and the é in the address are escaped as %20 and %C3%A9. A header value with a line
    // break would add a header of its own, so nothing of it may be sent.
    const HttpReply get =
        Fetch({.address = server.Address("/a b?x=é"), .headers = {{"apikey", "k"}, {"Bad", "x\r\nSmuggled: 1"}}});
    EXPECT_EQ(get.error, "");
    EXPECT_EQ(get.status, 200);
    EXPECT_THAT(get.bytes, HasSubstr("GET /a%20b?x=%C3%A9 HTTP/"));
    EXPECT_THAT(get.bytes, HasSubstr("apikey: k\r\n"));
    EXPECT_THAT(get.bytes, Not(HasSubstr("Smuggled")));

    const HttpReply form = Fetch({.address = server.Address("/"), .form = {{{"MSG", "a+b/c= é"}, {"n", ""}}}});
    EXPECT_THAT(form.bytes, HasSubstr("POST / HTTP/"));
    EXPECT_THAT(form.bytes, HasSubstr("Content-Type: application/x-www-form-urlencoded\r\n"));
    // A bare + in a form means a space, so a real one has to become %2B. An empty value keeps its
    // name and the equals sign.
    EXPECT_TRUE(form.bytes.ends_with("\r\n\r\nMSG=a%2Bb%2Fc%3D%20%C3%A9&n=")) << form.bytes;

    std::string body(2'000'000, 'x');
    // A zero byte near the start shows that the body is sent by its length and does not end there.
    body[1]             = '\0';
    const HttpReply raw = Fetch({.address = server.Address("/"), .body = body, .bodyType = "text/plain; charset=utf-8"});
    EXPECT_THAT(raw.bytes.substr(0, 500), HasSubstr("Content-Type: text/plain; charset=utf-8\r\n"));
    EXPECT_TRUE(raw.bytes.ends_with("\r\n\r\n" + body));
    // FetchAndWait returns the finished reply itself, without the test running any frames.
    EXPECT_TRUE(FetchAndWait({.address = server.Address("/"), .body = "now"}).bytes.ends_with("\r\n\r\nnow"));
}

TEST_F(TransferTest, TellsWhatWentWrong) {
    // A status may stand beside an error: a body that was cut off keeps its 200 and the 4 bytes
    // that came. A redirect from the web to a file is not followed, and neither is an endless one,
    // so both end with 302. Without a valid status line the status is 0.
    for (const auto& [path, status, part] :
         std::vector<std::tuple<std::string, int, std::string>>{{"/missing", 404, "no such page"},
                                                                {"/cut-off", 200, "half"},
                                                                {"/no-http", 0, ""},
                                                                {"/to-a-file", 302, ""},
                                                                {"/in-circles", 302, ""}}) {
        const HttpReply reply = Fetch({.address = server.Address(path)});
        EXPECT_NE(reply.error, "") << path;
        EXPECT_EQ(reply.status, status) << path;
        EXPECT_EQ(reply.bytes, part) << path;
    }
    EXPECT_THAT(Fetch({.address = server.Address("/moved")}).bytes, HasSubstr("GET /echo"));
    // In turn: a port where no server is expected, another protocol, no host, no address at all,
    // and a file that does not exist.
    for (const std::string address : {"http://localhost:1/", "ftp://localhost/", "http://", "", "file:///none"})
        EXPECT_NE(Fetch({.address = address}).error, "") << address;
}

TEST_F(TransferTest, ReportsProgressAndKeepsLimits) {
    // Both run side by side. The slow one gets bytes every 30 ms and so stays well within its
    // stall limit of 1.
    const Transfer slow({.address = server.Address("/slow"), .stallLimit = 1}), silent({.address = server.Address("/silent")});
    float          seen = 0;
    EXPECT_TRUE(RunUntil(
        [&] {
            // Takes only values between 0 and 1 from before the end, so that seen proves progress
            // along the way and not just the final 1.
            if (!slow.IsDone() && slow.Progress() > seen && slow.Progress() < 1) seen = slow.Progress();
            return slow.IsDone();
        },
        10));
    EXPECT_GT(seen, 0.1f);
    EXPECT_EQ(slow.Progress(), 1);
    EXPECT_EQ(slow.Reply().bytes.size(), 100u);
    EXPECT_EQ(slow.Reply().error, "");

    const HttpReply stalled = Fetch({.address = server.Address("/silent"), .stallLimit = 1});
    EXPECT_NE(stalled.error, "");
    // The answer takes 0.3 seconds or more. Bytes keep coming, so here the limit for the whole
    // transfer has to end it and not the one for stalls.
    EXPECT_NE(Fetch({.address = server.Address("/slow"), .limit = 0.1f}).error, "");
    // One byte less than the 100 that the server announces.
    EXPECT_NE(Fetch({.address = server.Address("/slow"), .mostBytes = 99}).error, "");
    EXPECT_FALSE(silent.IsDone());  // it has no limit, and is given up at the end of the test
}

TEST(TransferDeathTest, TheProcessEndsWhileATransferRuns) {
    // This style starts the test program anew for the child instead of going on in a mere fork,
    // which would not take running threads along.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // Statics are destroyed in reverse order, so one made before the first transfer goes after
    // those that the transfer brings into being. Its destructor must cope with their absence, and
    // the process must still end with code 0. The server is a local variable, and exit does not
    // run its destructor.
    EXPECT_EXIT(
        {
            static std::unique_ptr<Transfer> outlivesTheWorker;
            const LoopbackServer             server(Answer);
            outlivesTheWorker = std::make_unique<Transfer>(HttpRequest{.address = server.Address("/silent")});
            std::exit(0);
        },
        testing::ExitedWithCode(0), "");
}

TEST_F(TransferTest, ReadsFiles) {
    Files::UseScratchFolders();
    // The characters ?, &, % and the space have a meaning in web addresses, but in a file's
    // address they must be taken as they stand.
    const std::string path = Files::CacheFolder() + "/picture?type=large&n=%20 é";
    Files::WriteAtomic(path, "bytes");
    for (const std::string scheme : {"file://", "file:///"}) {
        const HttpReply reply = Fetch({.address = scheme + path});
        EXPECT_EQ(reply.bytes, "bytes");
        EXPECT_EQ(reply.error, "");
    }
    const std::string others = Files::DataFolder() + "/secrets", pipe = Files::CacheFolder() + "/pipe";
    Files::WriteAtomic(others, "bytes");
    ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
    // A file outside the cache folder is refused, named directly or reached through .. from
    // within. The pipe lies in the right folder but is no ordinary file, and opening one without a
    // writer could block for good.
    for (const std::string& address : {others, Files::CacheFolder() + "/../data/secrets", pipe})
        EXPECT_NE(Fetch({.address = "file://" + address}).error, "") << address;
    // The file has 5 bytes, one more than allowed.
    EXPECT_NE(Fetch({.address = "file://" + path, .mostBytes = 4}).error, "");
}

TEST_F(TransferTest, TrustsOnlyKnownAuthorities) {
    Files::UseScratchFolders();
    Files::WriteAtomic(Files::DataFolder() + "/none", "");
    const auto make = [](const std::string& host) {
        const std::string file = Files::DataFolder() + "/" + host + ".pem";
        // The certificate is signed with its own key, so it can serve as its own authority. The
        // key is appended because LoopbackServer reads both from one file.
        const std::string call = "openssl req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=" + host +
                                 " -addext subjectAltName=DNS:" + host + " -keyout " + file + ".key -out " + file +
                                 " 2>/dev/null && cat " + file + ".key >> " + file;
        EXPECT_EQ(std::system(call.c_str()), 0);
        return file;
    };
    const std::string    good = make("localhost"), other = make("elsewhere");
    const LoopbackServer secure(Answer, good), stranger(Answer, other);
    // No authority vouches for this certificate yet, so the transfer must fail. The same address
    // works once the certificate itself is trusted.
    EXPECT_THAT(Fetch({.address = secure.Address("/")}).error, HasSubstr("certificate"));
    TrustAuthority(good);
    EXPECT_EQ(Fetch({.address = secure.Address("/")}).error, "");
    TrustAuthority(other);
    EXPECT_NE(Fetch({.address = stranger.Address("/")}).error, "");  // the right authority for the wrong host
    TrustAuthority("");
}

}  // namespace
