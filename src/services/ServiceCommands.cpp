// What scripts can say about outside services:
//
//     film Gems                    a film that pays, without any screen, to its end: what for, by its name in Film
//     film Gems Skipped            the same, and how it must end: Watched, Skipped, NoFilm
//     mood RewardedVideos Fails 1  how the stand-in of a service answers from now on (Succeeds, Fails, IsSilent), and after how
//                                  many seconds
//     reported share 1on1Result    waits until an event of that type with these words has reached the server
//     reminders [0]                prints those that wait while the game is away, and expects so many
//     news urgent                  the board of news, with what is urgent alone; without the word with all
#include "data/AccountManager.h"
#include "engine/http/Transfer.h"
#include "engine/loop/Loop.h"
#include "engine/objects/Fields.h"
#include "engine/services/Notices.h"
#include "engine/workshop/Script.h"
#include "net/web/OVApi.h"
#include "services/NewsfeedController.h"
#include "services/RewardFilm.h"

namespace bowling {

namespace {

using Words = std::vector<std::string>;

std::string WatchFilm(const Words& words) {
    struct Audience {
        void                   OnEnd(FilmEnd how) { end = how; }
        std::optional<FilmEnd> end;
    };
    static Audience audience;
    int             film = 0;
    if (!ReadEnum(words.at(1), EnumNames(Film()), film)) return "there is no film for " + words[1];
    audience.end.reset();
    RewardFilm::Instance()->Show(Film(film), "Script", Bind<&Audience::OnEnd>(&audience));
    if (!RunUntil([] { return audience.end.has_value(); }, 30)) return "the film does not end";
    RunFor(0.5f);  // the reward comes
    const std::string end = NameOf(*audience.end);
    return end == (words.size() > 2 ? words[2] : "Watched") ? "" : "the film has ended as " + end;
}

std::string SetServiceMood(const Words& words) {
    float delay = 0;
    int   mood  = 0;
    if (words.size() > 3) ReadValue(words[3], delay);
    if (!ReadEnum(words.at(2), EnumNames(Mood()), mood)) return "there is no mood " + words[2];
    return SetMood(words.at(1), Mood(mood), delay), "";
}

std::string AwaitReport(const Words& words) {
    constexpr float   LongestWait = 60;
    const std::string page        = OVApi::Instance()->MakeURLFromBaseURL("reports") +
                             "?player=" + AccountManager::Instance()->GameID() + "&event=" + words.at(1);
    std::string lines;
    const auto  hasAll = [&](const std::string& line) {
        return std::all_of(words.begin() + 2, words.end(), [&](const std::string& word) { return line.find(word) != line.npos; });
    };
    const auto isThere = [&] {
        const Transfer transfer({.address = page});
        while (!transfer.IsDone()) RunFrames(1);
        lines = transfer.Reply().bytes;
        std::istringstream text(lines);
        for (std::string line; std::getline(text, line);)
            if (hasAll(line)) return true;
        RunFor(0.5f);
        return false;
    };
    return RunUntil(isThere, LongestWait) ? "" : "the server has heard only of\n" + lines;
}

std::string PrintReminders(const Words& words) {
    const auto& waiting = Service<Notices>().Waiting();
    for (const Notices::Notice& one : waiting) std::printf("reminder %d after %d s: %s\n", one.id, one.seconds, one.text.c_str());
    return words.size() > 1 && std::to_string(waiting.size()) != words[1] ? "they are " + std::to_string(waiting.size()) : "";
}

std::string OpenNews(const Words& words) {
    NewsfeedController& news = *NewsfeedController::Instance();
    return (words.size() > 1 ? news.ShowUrgentBoard() : news.ShowBoard()) ? "" : "there are none";
}

const ScriptCommand commands[] = {
    {"film", WatchFilm}, {"mood", SetServiceMood}, {"reported", AwaitReport}, {"reminders", PrintReminders}, {"news", OpenNews}};

}  // namespace
}  // namespace bowling
