// Who plays here. An account's id is the only proof of identity that the protocol has, so only its owner ever receives it;
// everyone else knows the player by the number on his profile.
#pragma once

#include "server/store/Database.h"

namespace bowling {

struct Account {
    int         pid = 0;
    std::string uid;
    int64_t     registered = 0;      ///< Unix time
    std::string social, apple;       ///< the people of other networks that it belongs to
    std::string name;                ///< of the social network's person
    std::string country;             ///< two small letters
    int         level = 1, ban = 0;  ///< kind of ban, 0 for none
    int64_t     chips = 0;

    /// What others see and may ask for: nine digits.
    std::string        Alias() const { return AliasOf(pid); }
    static std::string AliasOf(int pid);
    /// What others call him.
    std::string ShownName() const { return name.empty() ? Alias() : name; }

    static constexpr int AliasOffset = 9999;  ///< between a player's number and what the game shows
};

/// For any thread. None always means that the storage failed, never that there is nobody.
class Accounts {
public:
    using Found = std::optional<std::optional<Account>>;
    enum class Network { Social, Apple };

    explicit Accounts(Database& database);

    std::optional<std::string> Register();  ///< the new id
    Found                      ByUid(const std::string& uid);
    Found                      ByPid(int pid);
    Found                      ByAlias(const std::string& alias);
    static std::optional<int>  PidOfAlias(const std::string& alias);  ///< none if it is no such number
    Found                      ByPerson(Network network, const std::string& person);
    /// Whose names begin so, written as FoldCase leaves it; at most so many.
    std::vector<Account> Named(const std::string& beginning, size_t most);
    /// Nothing is left of him, in any room: whatever a table keeps of a player stands beside his pid, and what it keeps of
    /// somebody else who has to do with him has his number as `other`.
    bool Withdraw(const Account& account);

    /// A number for the game servers. It holds until the next one is made.
    std::optional<int32_t> MakeToken(const std::string& uid);
    /// Whose id and token these are. After a few wrong ones the account needs a new token.
    Found ByToken(const std::string& uid, int32_t token);

    /// The other networks' people have secrets; the first one given counts. Afterwards the account's device is signed in as
    /// that person, and only then may it be linked or switched.
    bool                SignIn(const std::string& uid, Network network, const std::string& person, const std::string& secret);
    std::optional<bool> IsSignedIn(const std::string& uid, Network network, const std::string& person);
    bool                Link(const std::string& uid, Network network, const std::string& person);

    /// What others see of the player.
    bool SetCountry(const std::string& uid, const std::string& country);
    bool SetName(const std::string& uid, const std::string& name);

    Database& database;

private:
    std::optional<std::vector<Account>> Select(const std::string& condition, std::initializer_list<Json> values);
    Found                               Find(const std::string& condition, std::initializer_list<Json> values);
};

}  // namespace bowling
