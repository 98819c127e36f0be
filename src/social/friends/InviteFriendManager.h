// Invitations to friends who have not got the game yet.
#pragma once

#include "social/network/FacebookManager.h"

namespace engine {
class Label;
}

namespace bowling {

class InviteFriendManager : public OVSingleton<InviteFriendManager> {
public:
    using Ids = FacebookManager::Ids;

    /// Where the player picks whom he invites, or a word of thanks to who has invited all that count.
    static void OpenInviteFriend();
    /// Whom he can invite now: fifty at most, who stand beside each other in the network's list.
    static std::vector<FacebookInvitableFriend> Invitable();

    /// How many more bring something today.
    static size_t LeftToday();

    /// As many as one list shows, though perhaps others than it shows now.
    static void InviteAll();
    /// Those beyond the day's number can still be invited tomorrow. `done` hears when the invitations are out.
    void Invite(Ids inviteTokens, const Action<>& done = {});
    /// From a row of his own, of which there are many: whoever has invited a crowd is not thanked for it each time.
    void InviteOne(const std::string& inviteToken);
    /// What an invitation pays today, on that line, which stands beside a chip.
    static void ShowReward(Label& line);

private:
    void OnInviteFriendsComplete(bool isSuccess, const Ids& invited, const Ids& invitedBefore);
    void OnNames(bool isSuccess, const std::vector<std::string>& names);

    Action<> m_done;
    bool     m_isFromRow = false;
};

}  // namespace bowling
