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

    /// The folder holds what is served as files; newer data files stand below patch/VERSION.
    WebApi(Accounts& accounts, std::string files) : accounts(accounts), files(std::move(files)) {}

    /// Where the newest data files lie that are newer than the game's own; empty if there are none.
    static std::string PatchFolder(const std::string& files);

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
    Json VersionCheck(const Json& request, const Place& place) const;
    Json CheckUserType(const Json& request);
    Json Registration();
    Json Login(const Json& request, const Place& place);
    Json Join(const Json& request, Accounts::Network network, const std::string& person);
    Json Withdraw(const Json& request);

    Accounts&   accounts;
    std::string files;
};

}  // namespace bowling
