#pragma once

#include "net/web/WebCommon.h"
#include "server/store/Accounts.h"

namespace bowling {

/// The operator's answers to the pages of the web API. For any thread.
class WebApi {
public:
    /// How the client has reached us, and where it finds the rest.
    struct Place {
        std::string webAddress;  ///< with a slash at the end
        std::string gameHost;
        int         gamePort = 0;
    };

    /// The data files that are newer than the game's own. They stand below patch/VERSION, and each version adds to those before.
    /// Players' games take all of them when the version is another one than theirs.
    struct Patch {
        int                        version = 0;
        std::map<std::string, int> tables;  ///< by name, the version that has the newest
    };

    /// Of newer data files it offers these until it ends, for the game server plays by them.
    WebApi(Accounts& accounts, Patch patch) : accounts(accounts), patch(std::move(patch)) {}

    /// What lies now in the folder of what is served as files.
    static Patch PatchIn(const std::string& files);

    /// What the sign-in shows of the book of daily rewards; null for nothing.
    std::function<Json(int pid)> greeting = [](int) { return Json(); };

    /// Does somebody want to be his friend?
    std::function<bool(int pid)> isAsked = [](int) { return false; };

    /// Takes an order of the store; null if it could not.
    std::function<Json(const Json& order)> order = [](const Json&) { return Json(); };

    /// Deletes an account; false if the storage fails. The game server does it itself while it has the player in its hands.
    std::function<bool(const Account&)> withdraw = [this](const Account& account) { return accounts.Withdraw(account); };

    /// Always with "Result" and "ERR".
    Json Answer(const std::string& page, const Json& request, const Place& place);
    Json Refuse(const std::string& page, eVersionCheckErrorCode reason) const;

private:
    Json VersionCheck(const Json& request, const Place& place);
    Json CheckUserType(const Json& request);
    Json Registration();
    Json Login(const Json& request, const Place& place);
    Json Join(const Json& request, Accounts::Network network, const std::string& person);
    Json Withdraw(const Json& request);

    Accounts&   accounts;
    const Patch patch;
};

}  // namespace bowling
