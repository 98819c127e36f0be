#pragma once

#include "server/store/Accounts.h"

namespace bowling {

/// What games tell about how they are played: a row for each event, once, though it may arrive again. For any thread.
class Reports {
public:
    explicit Reports(Accounts& accounts);

    /// A package of events. The answer is an HTTP status: 400 for what will never be right, 500 for what may be sent again.
    int Take(const std::string& body, const std::string& checksum);
    /// What a player's game has asked for on another page. Whoever is unknown leaves no trace.
    bool Note(const std::string& player, const std::string& event, const Json& fields);
    /// The newest rows as lines of text, of one player or one kind unless those are empty.
    std::string Print(const std::string& player, const std::string& event);

private:
    bool Keep(int pid, const std::string& session, const std::string& event, int64_t time, const Json& fields);
    bool DropOldest();

    Accounts& accounts;
};

}  // namespace bowling
