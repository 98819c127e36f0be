// One bracket, from its first player to its champion. What it costs and pays is the business of Tournaments.
#pragma once

#include "protocol/TournamentRecords.h"
#include "server/matches/Matches.h"

#include <array>

namespace bowling {

class Cup {
public:
    using Stage = std::shared_ptr<TournamentStageInfo>;

    Cup(House& house, Matches& matches, Stage stage, int round);

    // ---- what people do. All in a step of the house
    bool IsOpen() const { return isFilling && FreePlaces().size() > 0; }
    void Join(Player& player);
    /// He has let the ball go for the first time.
    void OnThrow(const Player& player);
    /// He has had enough of that match: it runs, and he gives it up, or it has ended, and he is back at the bracket.
    void OnLeaveMatch(Player& player, int matchID);
    bool HasThrown(const Player& player) const;
    /// He is out and hears no more.
    void OnLeave(Player& player);

    /// Does what is due.
    void   Move();
    double NextDue() const;
    /// It has its champion, or nobody is there any more.
    bool IsOver() const { return isOver; }

    bool         Has(int pid) const { return EntrantOf(pid) != nullptr; }
    int          Round() const { return round; }
    const Stage& GetStage() const { return stage; }
    int          PeopleCount() const;
    /// Their numbers.
    std::vector<int> People() const;

    /// The final is over; a drawn one has two champions. Before they are told, so that he finds his chips.
    struct Prizes {
        int champion = 0, runnerUp = 0;
    };
    std::function<Prizes(EWIN_TYPE how, int champion, int runnerUp)> OnFinal;  ///< 0 for nobody
    /// He has lost.
    std::function<void(int pid)> OnOut;

private:
    static constexpr int Places = 8, FinalID = 1, FirstID = 4;

    struct Entrant {
        int                    place = 0;                     // in the first round
        int                    pid   = 0;                     // of one of the house's people, too
        std::shared_ptr<Rival> rival;                         // none: a person
        bool                   isHere = true, isBack = true;  // in the cup; at the bracket
        bool                   hasThrown = false;

        bool IsPerson() const { return !rival; }
    };
    struct Match {
        int                     id = 0;
        std::array<Entrant*, 2> sides{};  // left and right
        ETOURNAMENT_MATCH_STATE state        = ETOURNAMENT_MATCH_STATE::Ready;
        EWIN_TYPE               how          = EWIN_TYPE::None;
        Entrant*                winner       = nullptr;
        double                  due          = 0;      // of the next thing that happens to it; 0 for none
        bool                    isLeftBetter = false;  // on the boards on which the house's people play

        bool HasPerson() const {
            return std::ranges::any_of(sides, [](const Entrant* one) { return one && one->IsPerson(); });
        }
    };

    // ---- who is where
    Entrant*         EntrantOf(int pid) const;
    Match&           At(int id) { return matches[static_cast<size_t>(id)]; }
    const Match&     At(int id) const { return matches[static_cast<size_t>(id)]; }
    Match*           MatchOf(const Entrant& entrant);
    std::vector<int> FreePlaces() const;
    int              PeopleAt(int place, int width) const;
    void             Enter(std::unique_ptr<Entrant> entrant, int place);
    void             AddRival();

    // ---- the course of a match
    static int RoundOf(int matchID) { return matchID == FinalID ? 2 : matchID < FirstID ? 1 : 0; }
    bool       IsDue(const Match& match) const;
    bool       IsMissing(const Entrant& entrant) const;
    bool       EndsWithoutGame(Match& match);
    void       Step(Match& match);
    void       CountDown(Match& match);
    void       Begin(Match& match);
    void       BeginLane(Match& match);
    void       End(Match& match, EWIN_TYPE how, Entrant* winner);
    void       SendOn(const Match& match);
    void       HurryBoards(int round);

    // ---- what is told
    template <class Message, class... Args>
    void                    TellAll(Message message, const Args&... args) const;
    CTournamentBaseEntry    Show(const Entrant& entrant, int matchID) const;
    CTournamentMatchHistory Show(const Match& match) const;
    void                    TellMatch(const Match& match) const;

    House&   house;
    Matches& lanes;
    Stage    stage;
    int      round;

    std::array<std::unique_ptr<Entrant>, Places> places;
    std::array<Match, Places>                    matches;  // by number; the first one is none
    bool                                         isFilling = true, isOver = false;
    double                                       nextRival = 0, waitsUntil = 0;  // the latter for more people
};

}  // namespace bowling
