#include "engine/services/SocialNetwork.h"

#include "engine/formats/Json.h"
#include "engine/formats/KeyTexts.h"
#include "engine/log/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/templates/Resources.h"

#include <random>

namespace engine {

namespace {

/// A small directory of people in res/people: people.txt holds `id = name`, ID.png the faces. The player is one of them, on
/// every machine another one, and every third has not got the game yet. Those with a country are strangers to all of them.
class LocalPeople final : public SocialNetwork, StandIn {
public:
    LocalPeople() : StandIn("SocialNetwork"), people(ReadKeyTexts(Resources::ReadText("people/people.txt").value_or(""))) {
        const auto isKnown = [](const Person& one) { return one.second.find(", ") == std::string::npos; };
        strangers          = {std::ranges::stable_partition(people, isKnown).begin(), people.end()};
        people.resize(people.size() - strangers.size());
    }

    void Start(Action<> done, Action<bool>) override {
        isReady = true;
        Answer([done](bool) { done(); });
    }
    void        Activate() override {}
    bool        IsReady() const override { return isReady; }
    bool        IsLoggedIn() const override { return Preferences::Get(LoggedInKey, 0) != 0; }
    std::string UserId() const override { return IsLoggedIn() ? Preferences::Get(PlayerKey, "") : ""; }
    void        LogIn(const std::vector<std::string>&, Action<> done) override {
        Answer([this, done](bool isSuccess) {
            if (isSuccess && !people.empty()) {
                const auto chosen = std::random_device()() % people.size();
                if (Preferences::Get(PlayerKey, "").empty()) Preferences::Set(PlayerKey, people[chosen].first);
                Preferences::Set(LoggedInKey, 1);
            }
            done();
        });
    }
    void LogOut() override { Preferences::Set(LoggedInKey, 0); }

    void Get(const std::string& query, Action<const Reply&> done) override {
        Answer([this, query, done](bool isSuccess) {
            const bool isPublic = query.find("/picture") != query.npos;  // everybody may see a face
            done(isSuccess && (isPublic || IsLoggedIn()) ? Find(query) : Reply{"the network cannot be reached"});
        });
    }
    void Send(const Request& request, Action<const RequestReply&> done) override {
        Answer([this, request, done](bool isSuccess) {
            if (!isSuccess) return done({.text = R"({"cancelled":true})", .isCancelled = true});
            RequestReply reply{.text = R"({"request":"1"})", .to = request.to};
            if (reply.to.empty() && people.size() > 1) reply.to = {people[1].first};
            LogInfo("social network: \"", request.text, "\" went to ", reply.to.size(), " friends");
            done(reply);
        });
    }
    void Share(const Post& post, Action<const Reply&> done) override {
        Answer([post, done](bool isSuccess) {
            if (isSuccess) LogInfo("social network: shared \"", post.linkDescription, "\"");
            done({.text = isSuccess ? R"({"post_id":"1"})" : R"({"cancelled":true})"});
        });
    }

private:
    /// The sign-in outlives the game, as at a real network.
    static constexpr const char *PlayerKey = "SocialNetwork/player", *LoggedInKey = "SocialNetwork/isLoggedIn";
    using Person = std::pair<std::string, std::string>;

    static std::string FirstName(const std::string& name) { return name.substr(0, name.find(' ')); }
    static std::string PictureOf(const std::string& id) { return Resources::FindFile("people/" + id, {".png"}).value_or(""); }

    Reply Find(std::string_view query) const {
        const std::string_view path = query.substr(0, query.find('?'));
        if (path == "/me/friends") return {.text = Friends(true)};
        if (path == "/me/invitable_friends") return {.text = Friends(false)};
        const size_t ids = query.find("?ids=");
        Json         found{Json::Object()};
        for (const auto& [id, name] : strangers)
            if (path == "/" + id + "/picture") return {.picture = Files::Read(PictureOf(id)).value_or("")};
        for (const auto& [id, name] : people) {
            if (path == "/" + id + "/picture") return {.picture = Files::Read(PictureOf(id)).value_or("")};
            if (path == "/" + id)
                return {.text =
                            Json().Set("id", id).Set("first_name", FirstName(name)).Set("email", id + "@example.com").Write()};
            if (ids != query.npos && ("," + std::string(query.substr(ids + 5)) + ",").find("," + id + ",") != std::string::npos)
                found.Set(id, Json().Set("id", id).Set("name", name));
        }
        return ids == query.npos ? Reply{"nobody has that name"} : Reply{.text = found.Write()};
    }
    /// Those who have the game, or the others as guests to invite.
    std::string Friends(bool havingTheGame) const {
        Json list{Json::List()};
        for (size_t i = 0; i < people.size(); ++i) {
            const auto& [id, name] = people[i];
            if ((i % 3 != 0) != havingTheGame || id == UserId()) continue;
            Json person;
            person.Set("id", id).Set("name", name);
            if (havingTheGame)
                person.Set("installed", true);
            else
                person.Set("picture",
                           Json().Set("data", Json().Set("is_silhouette", false).Set("url", "file:///" + PictureOf(id))));
            list.Add(std::move(person));
        }
        return Json().Set("data", std::move(list)).Write();
    }

    std::vector<Person> people, strangers;
    bool                isReady = false;
};

}  // namespace

std::unique_ptr<SocialNetwork> SocialNetwork::MakeStandIn() { return std::make_unique<LocalPeople>(); }

}  // namespace engine
