// HTTP, as the game sees it: a transfer runs by itself, and who started it looks once per frame how far it is.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// What to fetch. A GET unless there is a form or a body.
struct HttpRequest {
    using Fields = std::vector<std::pair<std::string, std::string>>;

    std::string                address;  ///< http://, https://, or file:/// for what lies in the cache or among the resources
    std::optional<Fields>      form;     ///< posted URL-encoded
    std::optional<std::string> body;     ///< posted as it is
    std::string                bodyType = "application/octet-stream";
    Fields                     headers;
    float                      connectLimit = 0;                  ///< seconds until the connection must stand; 0: no limit
    float                      stallLimit   = 0;                  ///< gives up after so many seconds below leastSpeed; 0: never
    int                        leastSpeed   = 100;                ///< bytes a second
    float                      limit        = 0;                  ///< seconds for the whole; 0: no limit
    size_t                     mostBytes    = size_t{256} << 20;  ///< of a reply
};

struct HttpReply {
    int         status = 0;  ///< 0 if no server answered, and for files
    std::string error;       ///< empty if all went well; an HTTP error status is an error too
    std::string bytes;
};

/// One transfer under way. It changes only between frames and is never done inside the call that started it. Destroying
/// it gives the transfer up.
class Transfer {
public:
    explicit Transfer(HttpRequest request);
    ~Transfer();
    Transfer(const Transfer&) = delete;

    bool               IsDone() const;
    float              Progress() const;  ///< of the download, 0 to 1
    const std::string& Address() const;
    /// Empty until it is done.
    const HttpReply& Reply() const;

    struct Job;

private:
    std::shared_ptr<Job> job;
};

/// The same in one call that waits for the end. For worker threads only.
HttpReply FetchAndWait(const HttpRequest& request);

/// Certificates are always checked against the machine's authorities; servers of one's own may bring another in a PEM
/// file. It counts for transfers that begin later.
void TrustAuthority(std::string pemFile);

}  // namespace engine
