/*
 * Keeps posts as files instead of publishing them. Login and posting both pass through
 * StandIn::Answer, and the outcome comes back as an event in a later frame; a post succeeds only
 * after a login has.
 */
#include "engine/services/Microblog.h"

#include "engine/storage/Files.h"

namespace engine {

namespace {

class LocalPosts final : public Microblog, StandIn {
public:
    LocalPosts() : StandIn("Microblog") {}
    void Start(const std::string&, const std::string&) override {}
    bool IsLoggedIn() const override { return isLoggedIn; }
    void ShowLogin() override {
        Answer([this](bool isSuccess) {
            isLoggedIn = isSuccess;
            isSuccess ? OnLoggedIn("player") : OnLoginFailed("cancelled");
        });
    }
    void Post(const std::string& text, const std::string& pngBytes) override {
        Answer([this, text, pngBytes](bool isSuccess) {
            // The number rises even if the post then fails, so the files may have gaps; it starts
            // again at 1 with a new object.
            const std::string file = Files::DataFolder() + "/posts/" + std::to_string(++count);
            const bool        isWritten =
                isSuccess && isLoggedIn && Files::WriteAtomic(file + ".txt", text) && Files::WriteAtomic(file + ".png", pngBytes);
            isWritten ? OnPosted(Json().Set("text", text)) : OnPostFailed("not posted");
        });
    }

private:
    bool isLoggedIn = false;
    int  count      = 0;
};

}  // namespace

std::unique_ptr<Microblog> Microblog::MakeStandIn() { return std::make_unique<LocalPosts>(); }

}  // namespace engine
