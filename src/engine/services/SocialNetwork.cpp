/*
 * Plays a social network out of a text file and remembers the sign-in in Preferences and
 * Credentials. The constructor reads the people; Start, LogIn, Get, Send and Share pass through
 * StandIn::Answer, so their callbacks run in a later frame. LogIn settles which person the player
 * is, and UserId, Find and Friends build on that. A Reply made from a bare text is an error, since
 * error is its first field.
 */
#include "engine/services/SocialNetwork.h"

#include "engine/formats/Json.h"
#include "engine/formats/KeyTexts.h"
#include "engine/log/Log.h"
#include "engine/storage/Credentials.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/templates/Resources.h"
#include "engine/text/Words.h"
#include "engine/time/WallClock.h"

#include <random>

namespace engine {

namespace {

/// A small directory of people in res/people: people.txt holds `id = name, country`, ID.png the faces. The player is one of the
/// town, on every machine another one. Those of the town without a country have not got the game yet. First names and faces are
/// for everybody to see.
class LocalPeople final : public SocialNetwork, StandIn {
public:
    LocalPeople() : StandIn("SocialNetwork") {
        constexpr int FirstStranger = 2001;
        for (const auto& [id, text] : ReadKeyTexts(Resources::ReadText("people/people.txt").value_or(""))) {
            std::string_view rest = text;
            const auto       name = TakeWord(rest, ',');
            // What remains after the name is the country, and only its presence counts. Id 2000 is
            // still of the town, 2001 is a stranger.
            people.push_back({id, std::string(name), !rest.empty(), std::atoi(id.c_str()) < FirstStranger});
        }
    }

    void Start(Action<> done, Action<bool>) override {
        // Ready at once, while done waits for its turn; done comes for Fails as well as Succeeds,
        // but not for IsSilent.
        isReady = true;
        Answer([done](bool) { done(); });
    }
    void        Activate() override {}
    bool        IsReady() const override { return isReady; }
    bool        IsLoggedIn() const override { return Preferences::Get(LoggedInKey, 0) != 0; }
    std::string UserId() const override { return IsLoggedIn() ? Preferences::Get(PlayerKey, "") : ""; }
    void        LogIn(const std::vector<std::string>&, Action<> done) override {
        Answer([this, done](bool isSuccess) {
            if (isSuccess) {
                // A player is drawn only when none is noted, so LogOut and a new LogIn give the
                // same person. The copy in Credentials is what Remembered falls back on when the
                // preferences are lost.
                if (Preferences::Get(PlayerKey, "").empty()) Preferences::Set(PlayerKey, Remembered());
                Credentials::Put(PlayerKey, Preferences::Get(PlayerKey, ""));
                Preferences::Set(LoggedInKey, 1);
            }
            done();
        });
    }
    void LogOut() override { Preferences::Set(LoggedInKey, 0); }
    void GiveUp() override {
        // The id has to join the taken list before it is cleared. Both notes are emptied, or
        // Remembered would bring the same person back. LoggedInKey stays as it is, so UserId is
        // empty until the next LogIn even if IsLoggedIn is true.
        Preferences::Set(TakenKey, Preferences::Get(TakenKey, "") + " " + Preferences::Get(PlayerKey, ""));
        Preferences::Set(PlayerKey, "");
        Credentials::Put(PlayerKey, "");
    }

    void Get(const std::string& query, Action<const Reply&> done) override {
        // Find runs when the answer is due, so it sees the sign-in of that moment, not of the
        // question.
        Answer([this, query, done](bool isSuccess) { done(isSuccess ? Find(query) : Reply{"the network cannot be reached"}); });
    }
    void Send(const Request& request, Action<const RequestReply&> done) override {
        Answer([this, request, done](bool isSuccess) {
            // Failure means that the player cancelled: error stays empty, and the caller has to
            // look at isCancelled.
            if (!isSuccess) return done({.text = R"({"cancelled":true})", .isCancelled = true});
            RequestReply reply{.text = R"({"request":"1"})", .to = request.to};
            if (reply.to.empty() && people.size() > 1) reply.to = {people[1].id};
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
    static constexpr const char *PlayerKey = "SocialNetwork/player", *LoggedInKey = "SocialNetwork/isLoggedIn",
                                *TakenKey = "SocialNetwork/taken";
    struct Person {
        std::string id, name;
        bool        hasGame, isOfTown;

        std::string FirstName() const { return name.substr(0, name.find(' ')); }
        std::string Picture() const { return Resources::FindFile("people/" + id, {".png"}).value_or(""); }
    };

    /// Who has lost his preferences is no other person: so he finds his account again.
    std::string Remembered() const {
        const std::string known = Credentials::Get(PlayerKey);
        return known.empty() ? DrawPlayer() : known;
    }

    /// One of the town whom, as far as this machine knows, nobody else is.
    std::string DrawPlayer() const {
        const std::string        taken = Preferences::Get(TakenKey, "");
        std::vector<std::string> all, free;
        for (const Person& one : people) {
            if (!one.isOfTown || !one.hasGame) continue;
            all.push_back(one.id);
            if (taken.find(one.id) == taken.npos) free.push_back(one.id);
        }
        // Once the whole town is taken, the draw goes over everybody again. With no candidates the
        // result is empty, which also keeps the remainder from dividing by zero.
        const auto& from = free.empty() ? all : free;
        return from.empty() ? "" : from[std::random_device()() % from.size()];
    }

    Reply Find(std::string_view query) const {
        const std::string_view path = query.substr(0, query.find('?'));
        for (const Person& one : people) {
            // This test has to come before the next one, which skips /7/picture because it is not
            // /7. A missing picture gives empty bytes, not an error.
            if (path == "/" + one.id + "/picture") return {.picture = Files::Read(one.Picture()).value_or("")};
            if (path != "/" + one.id) continue;
            Json about;
            about.Set("id", one.id).Set("first_name", one.FirstName());
            if (one.id == UserId()) about.Set("email", one.id + "@example.com");
            return {.text = about.Write()};
        }
        if (!IsLoggedIn()) return {"that is only for who has signed in"};
        if (path == "/me/friends") return {.text = Friends()};
        if (path == "/me/invitable_friends") return {.text = Guests()};
        const size_t ids = query.find("?ids=");
        if (ids == query.npos) return {"nobody has that name"};
        // The commas at both ends make whole ids match: in ,12,15, the search for ,1, finds
        // nothing, though 12 begins with 1. Unknown ids are left out without an error.
        const std::string wanted = "," + std::string(query.substr(ids + 5)) + ",";
        Json              found{Json::Object()};
        for (const Person& one : people)
            if (wanted.find("," + one.id + ",") != wanted.npos) found.Set(one.id, Json().Set("id", one.id).Set("name", one.name));
        return {.text = found.Write()};
    }
    /// Those of the town who have the game.
    std::string Friends() const {
        Json list{Json::List()};
        for (const Person& one : people)
            if (one.isOfTown && one.hasGame && one.id != UserId())
                list.Add(Json().Set("id", one.id).Set("name", one.name).Set("installed", true));
        return Json().Set("data", std::move(list)).Write();
    }
    /// Ten of the others, each day other ones.
    std::string Guests() const {
        constexpr int64_t ADay = 10, Days = 4;
        const int64_t     today = WallClock::UtcNow().Ticks() / TimeSpan::PerDay % Days;
        Json              list{Json::List()};
        int64_t           number = 0;
        for (const Person& one : people) {
            // The short circuit lets number count only townspeople without the game. With 25 of
            // them, day 0 shows the first ten, day 2 the last five and day 3 nobody; from the 41st
            // on they do not come up.
            if (!one.isOfTown || one.hasGame || number++ / ADay != today) continue;
            const auto picture = Json().Set("data", Json().Set("is_silhouette", false).Set("url", "file:///" + one.Picture()));
            list.Add(Json().Set("id", one.id).Set("name", one.name).Set("picture", picture));
        }
        return Json().Set("data", std::move(list)).Write();
    }

    std::vector<Person> people;
    bool                isReady = false;
};

}  // namespace

std::unique_ptr<SocialNetwork> SocialNetwork::MakeStandIn() { return std::make_unique<LocalPeople>(); }

}  // namespace engine
