#pragma once

#include "engine/objects/Action.h"
#include "protocol/Reward.h"

#include <array>
#include <string>
#include <vector>

namespace bowling {

namespace OrventoGS2C {
class Stub;
}

/// What the player has by the reasons that the server has told him: prizes, prices, fees, gifts. The balances that it names are
/// left aside, so that each must be the sum of all that was told.
class Book {
public:
    static Book& Instance();

    /// Of a match's items those that are paid when they are bought: a split ball is when it splits.
    enum Purse { Chips, Cash, Gems, Tickets, Hearts, SizeUp, NoGutter, Count };
    using Sum = std::array<int64_t, Count>;

    static const char* NameOf(Purse purse);
    static Sum         Shown();  ///< by the client's account

    /// Nothing that was told explains what he has now: he has just come.
    void Open();
    /// Does all add up to what is shown? If not, why not; and then it begins anew with that.
    std::string Close();

private:
    /// Something that was told, and what it may have changed: one of these. A claim is good for some more sums.
    struct Entry {
        std::string      why;
        std::vector<Sum> options;
        bool             isClaim = false;
        int              closes  = 0;
    };

    Book();
    void Listen(OrventoGS2C::Stub& server);
    void ListenToMatches(OrventoGS2C::Stub& server);
    void ListenToCups(OrventoGS2C::Stub& server);
    void ListenToArcade(OrventoGS2C::Stub& server);
    void ListenToRewards(OrventoGS2C::Stub& server);
    void ListenToShop(OrventoGS2C::Stub& server);

    void Note(std::string why, std::vector<Sum> options) { entries.push_back({std::move(why), std::move(options)}); }
    /// What he has paid for something that has no result yet. It may come back, perhaps a moment after he has come home.
    void Claim(const std::string& why, std::vector<Sum> options, int closes = 1);
    void Forget(const std::string& claim);
    void NoteStake(int64_t fee);
    void NoteResult(bool isToTheEnd, int winner);
    void NoteOrders();
    bool Explain(size_t entry, const Sum& sum, const Sum& shown);

    Sum                      known{};
    double                   since = 0;  // of the machine: hearts grow by the clock
    std::vector<Entry>       entries;
    std::vector<std::string> orders;  // whose things are booked
    std::vector<std::string> early;   // that were open when the book was: he may have had their things already
    Sum                      mission{};
    bool                     isAlone = false;
};

}  // namespace bowling
