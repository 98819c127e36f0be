#include "engine/http/Transfer.h"

#include "engine/formats/EscapeUrl.h"
#include "engine/loop/Loop.h"
#include "engine/storage/Files.h"
#include "engine/templates/Resources.h"

#include <curl/curl.h>

#include <atomic>
#include <csignal>
#include <filesystem>
#include <mutex>
#include <thread>

namespace engine {

// Held jointly by the Transfer, the worker and the posted function, so it lives until the last of
// them lets go. That is why a Transfer may vanish while the worker still writes progress.
struct Transfer::Job {
    HttpRequest        request;
    HttpReply          reply;  // the worker's until the job is done
    std::atomic<float> progress  = 0;
    std::atomic<bool>  isGivenUp = false;
    bool               isDone    = false;  // the main thread's
};

namespace {

using Job = Transfer::Job;

// TrustAuthority may run while the worker or a waiting thread builds an Exchange.
std::mutex  authorityGuard;
std::string authority;  // a PEM file

/// Letters that may not stand in an address as they are.
std::string EscapedAddress(std::string_view address) {
    std::string escaped;
    // Only control characters, spaces and bytes outside ASCII are escaped, the latter whether char
    // is signed or not. "a%20b?x=1" passes unchanged, so an address that is escaped already is not
    // escaped twice.
    for (const char& c : address) escaped += c > ' ' && c < 127 ? std::string(1, c) : EscapeUrl({&c, 1});
    return escaped;
}

std::string Encoded(const HttpRequest::Fields& form) {
    std::string text;
    for (const auto& [name, value] : form) text += (text.empty() ? "" : "&") + EscapeUrl(name) + "=" + EscapeUrl(value);
    return text;
}

/// A proxy elsewhere would look for this machine's servers on its own.
std::string HostsWithoutProxy() {
    std::string hosts = "localhost,127.0.0.0/8,::1";
    // CURLOPT_NOPROXY replaces what curl would read from these variables, so the first one that is
    // set and not empty is appended by hand.
    for (const char* variable : {"no_proxy", "NO_PROXY"})
        if (const char* others = getenv(variable); others && *others) return hosts + "," + others;
    return hosts;
}

/// One request on the wire.
class Exchange {
public:
    CURL* const easy = curl_easy_init();

    explicit Exchange(const HttpRequest& request, std::atomic<float>* progress = nullptr)
        : progress(progress),
          mostBytes(request.mostBytes) {
        // At least 1, because 0 means "use the default" to curl: 0.0002 s would round to 0 ms.
        const auto        milliseconds = [](float seconds) { return std::max(std::lround(seconds * 1000), 1L); };
        constexpr float   Endless      = 24 * 3600;                 // without a value there is a limit of five minutes
        static const auto before       = signal(SIGPIPE, SIG_IGN);  // a server that hangs up must not end the game
        (void)before;

        // curl copies strings it is given as options, so temporaries may end with the statement.
        Set(CURLOPT_URL, EscapedAddress(request.address).c_str());
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 10L);
        Set(CURLOPT_NOPROXY, HostsWithoutProxy().c_str());
        Set(CURLOPT_SSL_VERIFYPEER, 1L);
        Set(CURLOPT_SSL_VERIFYHOST, 2L);
        if (const std::lock_guard lock(authorityGuard); !authority.empty())
            Set(CURLOPT_CAINFO, authority.c_str());  // besides the machine's folder of authorities
        Set(CURLOPT_ACCEPT_ENCODING, "");
        // curl then leaves signals alone, as it must with several threads, and so SIGPIPE too,
        // which is why it is ignored above.
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_CONNECTTIMEOUT_MS, milliseconds(request.connectLimit > 0 ? request.connectLimit : Endless));
        if (request.limit > 0) Set(CURLOPT_TIMEOUT_MS, milliseconds(request.limit));
        if (request.stallLimit > 0) {
            // curl counts whole seconds here, and 0 would switch the check off: 0.4 becomes 1.
            Set(CURLOPT_LOW_SPEED_TIME, std::max(std::lround(request.stallLimit), 1L));
            Set(CURLOPT_LOW_SPEED_LIMIT, static_cast<long>(request.leastSpeed));
        }
        AddHeader("Expect", "");  // no waiting for a leave to send the body
        if (request.form || request.body) {
            // A form wins over a body if both are there. It needs no Content-Type, since curl
            // names the URL-encoded one itself.
            const std::string body = request.form ? Encoded(*request.form) : *request.body;
            if (!request.form) AddHeader("Content-Type", request.bodyType);
            // The size has to be set before the copy, or curl would measure the body as a C string
            // and stop at its first zero byte.
            Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
            Set(CURLOPT_COPYPOSTFIELDS, body.data());
        }
        for (const auto& [name, value] : request.headers) AddHeader(name, value);
        Set(CURLOPT_HTTPHEADER, headers);

        Set(CURLOPT_ERRORBUFFER, error);
        Set(CURLOPT_WRITEDATA, this);
        // The plus turns the lambda into a plain function pointer, the only form that can pass
        // through curl's variadic call.
        Set(
            CURLOPT_WRITEFUNCTION, +[](char* bytes, size_t, size_t count, Exchange* self) {
                // Taking fewer bytes than offered makes curl end the transfer with a write error.
                // With mostBytes 10 and 8 bytes held, 3 more are refused whole.
                if (self->reply.bytes.size() + count > self->mostBytes) return size_t{0};
                self->reply.bytes.append(bytes, count);
                return count;
            });
        Set(CURLOPT_NOPROGRESS, 0L);
        Set(CURLOPT_XFERINFODATA, this);
        Set(
            CURLOPT_XFERINFOFUNCTION, +[](Exchange* self, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
                // The total is 0 while the length is unknown; progress then stays where it was.
                if (self->progress && total > 0)
                    *self->progress = std::min(static_cast<float>(now) / static_cast<float>(total), 1.f);
                return 0;
            });
    }
    ~Exchange() {
        // The handle goes first, as it still points to the header list, which curl does not copy.
        curl_easy_cleanup(easy);
        curl_slist_free_all(headers);
    }
    // curl keeps pointers to this object and its error buffer, so it can be neither copied nor
    // moved.
    Exchange(const Exchange&) = delete;

    // Call it once, as it moves the reply out. The status is read after a failure too, so a
    // transfer that broke off may have both a status and an error. A 404 is an error but keeps its
    // bytes.
    HttpReply Finish(CURLcode result) {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        reply.status = static_cast<int>(status);
        if (result != CURLE_OK)
            reply.error = *error ? error : curl_easy_strerror(result);
        else if (status >= 400)
            reply.error = "the server answered with status " + std::to_string(status);
        return std::move(reply);
    }

private:
    void Set(CURLoption option, auto value) { curl_easy_setopt(easy, option, value); }
    void AddHeader(const std::string& name, const std::string& value) {
        if ((name + value).find_first_of("\r\n") != std::string::npos) return;  // would smuggle in lines of its own
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    }

    std::atomic<float>* progress;
    size_t              mostBytes;
    HttpReply           reply;
    curl_slist*         headers                = nullptr;
    char                error[CURL_ERROR_SIZE] = {};
};

/// The one thread that does all transfers.
class Worker {
public:
    /// At the end of the process transfers may be destroyed after the worker.
    static inline std::atomic<bool> isOver = false;

    static Worker& Instance() {
        static Worker worker;
        return worker;
    }
    void Start(std::shared_ptr<Job> job) {
        {
            const std::lock_guard lock(guard);
            waiting.push_back(std::move(job));
        }
        Wake();
    }
    // The one multi call allowed from other threads. If it comes before the poll, the next poll
    // returns at once, so no wake is lost.
    void Wake() { curl_multi_wakeup(multi); }

private:
    // The order matters: exchange is built from job and must be destroyed before it.
    struct Running {
        std::shared_ptr<Job> job;
        Exchange             exchange{job->request, &job->progress};
    };

    Worker() = default;
    ~Worker() {
        // Set before the wake, so that the loop ends instead of polling again. Only after the join
        // may this thread touch transfers, and each handle leaves multi before it is destroyed.
        isOver = true;
        Wake();
        thread.join();
        for (const auto& [easy, running] : transfers) curl_multi_remove_handle(multi, easy);
        transfers.clear();
        curl_multi_cleanup(multi);
    }

    void Work() {
        while (!isOver) {
            TakeWaiting();
            std::erase_if(transfers, [&](const auto& entry) {
                const bool isGivenUp = entry.second->job->isGivenUp;
                // Has to happen before the entry is erased, since that destroys the handle.
                if (isGivenUp) curl_multi_remove_handle(multi, entry.first);
                return isGivenUp;
            });
            int count = 0;
            curl_multi_perform(multi, &count);
            while (const CURLMsg* message = curl_multi_info_read(multi, &count))
                if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
            // Returns early when a socket stirs or Wake is called; the second is only the longest
            // wait.
            curl_multi_poll(multi, nullptr, 0, 1000, nullptr);
        }
    }
    void TakeWaiting() {
        const std::lock_guard lock(guard);
        for (auto& job : std::exchange(waiting, {})) {
            auto running = std::make_unique<Running>(std::move(job));
            curl_multi_add_handle(multi, running->exchange.easy);
            transfers.emplace(running->exchange.easy, std::move(running));
        }
    }
    void Finish(CURL* easy, CURLcode result) {
        // The entry leaves the map but lives to the end of this function, so the handle is still
        // valid when it is removed from multi.
        const auto running = std::move(transfers.extract(easy).mapped());
        curl_multi_remove_handle(multi, easy);
        running->job->reply = running->exchange.Finish(result);
        // Posted only after the reply is in place, so whoever sees isDone sees a whole reply.
        Post([job = running->job] { job->isDone = true; });
    }

    CURLM* const                              multi = curl_multi_init();
    std::mutex                                guard;
    std::vector<std::shared_ptr<Job>>         waiting;
    std::map<CURL*, std::unique_ptr<Running>> transfers;
    std::thread                               thread{&Worker::Work, this};  // last: it uses all of the above
};

/// Addresses come from tables and servers: no other file of the machine is their business.
bool IsOurs(const std::string& path) {
    namespace fs = std::filesystem;
    std::error_code failure;
    // Resolves links and "..", and fails for a file that does not exist.
    const auto      place = fs::canonical(path, failure);
    return !failure && std::ranges::any_of(std::array{Files::CacheFolder(), Resources::Folder()}, [&](const std::string& folder) {
        // With the slash, a folder /cache does not let /cache2/x pass.
        const std::string inside = fs::canonical(folder, failure).string() + "/";
        return !failure && place.string().starts_with(inside);
    });
}

/// The names of cached files come from addresses and hold ? and %: read as they are.
HttpReply ReadFile(const HttpRequest& request) {
    constexpr std::string_view Scheme = "file://";
    const std::string          path   = request.address.substr(Scheme.size());
    auto                       bytes  = IsOurs(path) ? Files::Read(path, request.mostBytes) : std::nullopt;
    return bytes ? HttpReply{0, "", std::move(*bytes)} : HttpReply{0, "there is no such file", ""};
}
bool IsFile(std::string_view address) { return address.starts_with("file://"); }

}  // namespace

Transfer::Transfer(HttpRequest request) : job(std::make_shared<Job>()) {
    job->request = std::move(request);
    if (IsFile(job->request.address)) {
        job->reply = ReadFile(job->request);
        Post([job = job] { job->isDone = true; });
    } else {
        Worker::Instance().Start(job);
    }
}
Transfer::~Transfer() {
    if (job->isDone) return;
    job->isGivenUp = true;
    // At the end of the process the worker may be gone already, and Instance must not be used
    // then.
    if (!IsFile(job->request.address) && !Worker::isOver) Worker::Instance().Wake();
}

bool               Transfer::IsDone() const { return job->isDone; }
// A transfer that failed also ends at 1.
float              Transfer::Progress() const { return job->isDone ? 1 : job->progress.load(); }
const std::string& Transfer::Address() const { return job->request.address; }
const HttpReply&   Transfer::Reply() const {
      // The worker may be writing the job's own reply until then.
      static const HttpReply none;
      return job->isDone ? job->reply : none;
}

HttpReply FetchAndWait(const HttpRequest& request) {
    if (IsFile(request.address)) return ReadFile(request);
    Exchange exchange(request);
    return exchange.Finish(curl_easy_perform(exchange.easy));
}

void TrustAuthority(std::string pemFile) {
    const std::lock_guard lock(authorityGuard);
    // Read when an Exchange is built, so a transfer still waiting for the worker gets the new file
    // too.
    authority = std::move(pemFile);
}

}  // namespace engine
