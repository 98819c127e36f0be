/*
 * Shows a friend's challenge and carries out the answer. PlayWithFriendManager holds the
 * challenge; the popup reads it on coming in and checks in each update whether it still stands.
 * Accepting starts a routine that changes the server if need be, waits for the login and then
 * begins the battle. Declining, withdrawal and joining all set m_isMyDecline, which tells the
 * update and the waiting routine that the matter is settled.
 */
#include "match/versus/PanelChallengeAccept.h"

#include "core/PhaseManager.h"
#include "core/UILocalizationManager.h"
#include "core/Utility.h"
#include "core/define/Modes.h"
#include "data/AccountInfoManager.h"
#include "data/AccountManager.h"
#include "data/SubscribeManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/versus/ChallengerPicture.h"
#include "modes/select/ChallengeUI.h"
#include "modes/stages/StageInfoManager.h"
#include "net/game/OVNetwork.h"
#include "protocol/ErrorCodes.h"
#include "shop/frame/ShopUI.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "ui/PopupUI.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelChallengeAcceptPlayer, Component)
COMPONENT(PanelChallengeAccept, UIPopupPanel)

using CommonDefine::StageType;

static PlayWithFriendManager& Battle() { return *PlayWithFriendManager::Instance(); }
static auto                   Stage() { return StageInfoManager::Instance()->GetStageInfo(Battle().ReceiveStageID()); }

// ---- who plays -----------------------------------------------------------------------------------------------------

void PanelChallengeAcceptPlayer::Play(bool isMe, const std::string& name, const std::string& facebookId,
                                      const std::string& countryCode, bool is_vip) {
    texProfile->Show(isMe ? "" : facebookId);
    // This has to follow Show, which has just put the default face into the same texture.
    if (const auto& mine = *AccountManager::Instance()->ProfileTexture; isMe && mine)
        texProfile->Owner()->Get<Picture>()->texture = mine;
    labelName->SetText(name);
    texFlag->texture = AccountInfoManager::LoadFlagTexture(countryCode);
    Switch(spriteVIP, is_vip);
}

// ---- the challenge -------------------------------------------------------------------------------------------------

void PanelChallengeAccept::OnIn(bool) {
    const auto& challenger = Battle().ReceiveOpponentInfo();
    const auto  stage      = Stage();
    m_isMyDecline = m_isJoining = false;
    if (!challenger || !stage) {
        // Set before closing, so that OnUpdate does not report a busy friend for a challenge that
        // could not be shown.
        m_isMyDecline = true;  // there is nothing to be told
        Battle().RefuseRecieveFriendBattle();
        return ChallengeUI::Close();
    }
    labelWantChallenge->SetText(LocalMgr::Get("ChallengeAccept_WantChallenge", challenger->name));
    labelPrize->SetText(LocalMgr::Get("Number", stage->winChip));
    labelEnterChip->SetText(LocalMgr::Get("ChallengeAccept_EnterChip", stage->entryChip));
    // Quick-fire is bounded by time, told in seconds (60000 becomes 60); other stages are bounded
    // by frames.
    labelRules->SetText(stage->stageType == StageType::Quickfire
                            ? LocalMgr::Get("QuickFire_ChallengeAccept_Rules", stage->timeLimit / 1000)
                            : LocalMgr::Get("ChallengeAccept_Rules", stage->maxFrame));
    const AccountManager& me = *AccountManager::Instance();
    panelChallengeAcceptPlayerMy->Play(true, Utility::ShownName(me.Name, me.GameID()), me.FacebookID, me.CountryCode,
                                       SubscribeManager::Instance()->Active);
    panelChallengeAcceptPlayerFriend->Play(false, challenger->name, challenger->facebookId, challenger->countryCode,
                                           Battle().IsVip());
    AudioManager::Instance()->PlayAudioClip(audioClip, AudioType::Effect);
    PhaseManager::Instance()->BGMMute(true);
    PopupUI::ClosePopupFail();
}

// Undoes what coming in and joining have changed: the music is heard again and the block on input
// is lifted, whichever way the popup goes.
void PanelChallengeAccept::OnOut() {
    if (ChallengeUI::IsOpen()) ChallengeUI::Close();  // a lost line closes all popups, and the next challenge must come up
    UIPopupPanelManager::Instance()->CloseTouchDefence();
    PhaseManager::Instance()->BGMMute(false);
}

// Watches the challenge while the popup is up. Once it is settled nothing more is checked, neither
// its remaining time nor the back key.
void PanelChallengeAccept::OnUpdate() {
    if (m_isMyDecline) return;
    if (!Battle().IsRecieved()) {
        m_isMyDecline = true;                  // it is told once,
        Battle().RefuseRecieveFriendBattle();  // and the lobby does not come back to it later
        ChallengeUI::Close();
        return PopupUI::OpenFriendBusy(static_cast<int>(COMMON_ERROR_CODE::ERROR_FRIEND_UNKNOWN_ERROR), {});
    }
    labelRemainTime->SetText(LocalMgr::Get("ChallengeAccept_RemainTime", Battle().RecieveRemainTime()));
    if (IsBackPressed()) Decline();
}

// The refusal is sent before the manager drops the challenge, since the challenger, server and
// stage it names are read from there.
void PanelChallengeAccept::Decline() {
    m_isMyDecline = true;
    if (const auto& challenger = Battle().ReceiveOpponentInfo())
        OVNetwork::Instance()->RefuseFriendBattleReq(challenger->uid, Battle().ReceiveServerID(), Battle().ReceiveStageID());
    Battle().RefuseRecieveFriendBattle();
    ChallengeUI::Close();
}

// Needs a known stage and enough chips for it; otherwise the chip shop opens. As m_isJoining is
// not yet set then, accepting can be tried again while the popup is up.
void PanelChallengeAccept::Accept() {
    const auto stage = Stage();
    if (!stage || !stage->IsPlayPossibleChip(AccountManager::Instance()->Chip)) {
        ShopUI::CloseAll();
        return ShopUI::OpenChipShop();
    }
    // Further presses while the login is awaited start no second routine, which would begin the
    // battle twice.
    if (!std::exchange(m_isJoining, true)) Run(Join());  // the block may lift before the other server answers
}

/// The challenger's game server may be another one.
Routine PanelChallengeAccept::Join() {
    constexpr float LongestBlock = 30;
    if (Battle().IsChangeServer()) OVNetwork::Instance()->ChangeServer(Battle().ServerIP(), Battle().ServerPort());
    UIPopupPanelManager::Instance()->SetInputDefenceBlackBack(true, LongestBlock);
    // At least one frame passes before the login is tested, even if the server stays the same.
    do { co_await NextFrame(); } while (!OVNetwork::Instance()->IsLogin());

    // Looked up anew, because the challenge may have gone during the wait.
    const auto stage = Stage();
    // OnUpdate and Decline go on working while this routine waits, and either may have closed the
    // matter.
    if (m_isMyDecline || !stage) co_return;  // withdrawn meanwhile
    // Set ahead of closing, so that OnUpdate does not take the end of the challenge for a
    // withdrawal.
    m_isMyDecline = true;                    // nor is there anything to be told any more
    ChallengeUI::Close();
    // The stage is held in a local, so it is still at hand after the popup has been closed.
    PlayWithFriendsUI::PlayBattle(*stage);
}

}  // namespace bowling
