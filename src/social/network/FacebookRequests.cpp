// What the player sends through the social network: invitations, messages, posts.
#include "core/UILocalizationManager.h"
#include "core/define/Preferences.h"
#include "data/AccountManager.h"
#include "engine/formats/Json.h"
#include "engine/services/Device.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Settings.h"
#include "social/network/FacebookManager.h"

namespace bowling {

// Goes by which fields are there, not by their values: {"cancelled":false} is CANCEL too. Text
// that is no JSON object is an ERROR, and an object with none of these fields, even {}, is a
// SUCCESS.
FacebookManager::RESULT_STATE FacebookManager::IsSuccess(const std::string& result) {
    using enum RESULT_STATE;
    const auto answer = Json::Parse(result);
    if (!answer || !answer->IsObject()) return ERROR;
    // The code sits inside the error's message, so the raw text is searched. The comma belongs to
    // the pattern: without it 42010 would match as well.
    if (answer->Find("error")) return result.find("facebookErrorCode: 4201,") != result.npos ? CANCEL : ERROR;
    // The code may come as a number or as text, so 4201 and "4201" both count.
    if (const Json* code = answer->Find("error_code")) return code->To<int>() == 4201 || code->Text() == "4201" ? CANCEL : ERROR;
    return answer->Find("cancelled") ? CANCEL : SUCCESS;
}

// An answer without an error is not enough: somebody must also have received the request.
static bool HasArrived(const SocialNetwork::RequestReply& reply) {
    return reply.error.empty() && !reply.isCancelled && !reply.to.empty() &&
           FacebookManager::IsSuccess(reply.text) == FacebookManager::RESULT_STATE::SUCCESS;
}

void FacebookManager::InviteFriend(const std::string& message, const Ids& inviteTokens, const InviteCallback& done) {
    m_inviteFriendCompleteDelegate = done;
    // Kept for OnInvited, whose reply does not carry the tokens that the game chose.
    m_listAddInvite                = inviteTokens;
    const bool isPicked            = inviteTokens.empty();
    Service<SocialNetwork>().Send(
        {.text = message, .title = isPicked ? LocalMgr::Get("PlaywithFriendsT_Label_PLAY_WITH_FRIENDS") : "", .to = inviteTokens},
        Bind<&FacebookManager::OnInvited>(this));
}

void FacebookManager::OnInvited(const SocialNetwork::RequestReply& reply) {
    const bool isSent = HasArrived(reply);
    Ids        invitedBefore;
    if (isSent) {
        // Whoever was invited is not offered again until the list is loaded anew. It goes by the
        // chosen tokens, so if the player picked by himself, that list is empty and nobody is
        // removed.
        std::erase_if(m_invitableFriend, [this](const FacebookInvitableFriend& one) {
            return std::ranges::find(m_listAddInvite, one.inviteToken) != m_listAddInvite.end();
        });
        AccountManager::Instance()->AddInvitedFriend(reply.to, invitedBefore);
    }
    // Called on failure too, with invitedBefore empty then.
    std::exchange(m_inviteFriendCompleteDelegate, {})(isSent, m_listAddInvite, invitedBefore);
}

void FacebookManager::SendMsgToFriend(const std::string& title, const std::string& message, const std::string& facebookId,
                                      const MessageCallback& done) {
    m_SendMsgToFriendCompleteDelegate = done;
    Service<SocialNetwork>().Send({.text = message, .title = title, .to = {facebookId}}, Bind<&FacebookManager::OnMessage>(this));
}
void FacebookManager::OnMessage(const SocialNetwork::RequestReply& reply) {
    // The receivers are handed on as they came, even with false, so the flag has to be looked at
    // first.
    std::exchange(m_SendMsgToFriendCompleteDelegate, {})(HasArrived(reply), reply.to);
}

void FacebookManager::Feed(SocialNetwork::Post post, const FeedCallback& done) {
    m_feedCompleteDelegate = done;
    // `post` is a copy, so the caller's own is not changed.
    post.linkCaption       = "Orvento";
    Service<SocialNetwork>().Share(post, Bind<&FacebookManager::OnFeed>(this));
}
void FacebookManager::OnFeed(const SocialNetwork::Reply& reply) {
    const Json answer   = Json::Parse(reply.text).value_or(Json());
    // Stricter than IsSuccess alone: {} passes there, but without one of these four ids it does
    // not count as posted.
    const bool isPosted = reply.error.empty() && IsSuccess(reply.text) == RESULT_STATE::SUCCESS &&
                          (answer.Find("callback_id") || answer.Find("postId") || answer.Find("id") || answer.Find("post_id"));
    std::exchange(m_feedCompleteDelegate, {})(isPosted);
}

void FacebookManager::FacebookPageLike() {
    Service<Device>().OpenLink(Settings::Text("SocialPageUrl"));
    // Set as soon as the page is opened; what the player does there is not known here.
    Preferences::Set(CommonDefine::playerpref_FBLike, 1);
}

}  // namespace bowling
