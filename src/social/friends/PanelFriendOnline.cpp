/*
 * Shows a note about a friend for a set time and leads from it into a match against him. Play
 * chooses the wording from the kind of note and the phase the game is in, then starts the clock
 * that closes it. OnBattle either opens the choice of a hall or, for a challenge made while the
 * player was away, goes straight to the hall chosen there. Both ways hand the rival over through
 * MakeReady, which uses the friend and name stored by Play and ShowName.
 */
#include "social/friends/PanelFriendOnline.h"

#include "core/GameManager.h"
#include "core/PhaseManager.h"
#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "core/define/Modes.h"
#include "data/AccountManager.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"
#include "match/versus/ChallengerPicture.h"
#include "modes/stages/StageInfoManager.h"
#include "shop/frame/ShopManager.h"
#include "shop/frame/ShopUI.h"
#include "social/battles/PlayWithFriendManager.h"
#include "social/battles/PlayWithFriendsUI.h"
#include "social/network/FacebookManager.h"
#include "startup/lobby/PhaseMainmenu.h"
#include "ui/UIPopupPanelManager.h"

namespace bowling {

COMPONENT(PanelFriendOnline, UIPopupPanel)

/// It belongs to the place where it came: from the search for a rival, its button would lead into a match with a stranger.
void PanelFriendOnline::OnIn(bool isFirstCall) {
    // Hooked up once for the panel's life; doing so at each opening would call OutNow several
    // times.
    if (isFirstCall) PhaseManager::entered += Bind<&PanelFriendOnline::OutNow>(this);
}

void PanelFriendOnline::Play(const FriendInfo& info, int64_t chip, int level, AlarmType type) {
    m_info = info;
    m_type = type;
    using enum CommonDefine::Phase;
    // The phases of a match and of its result. The battle setting is asked for only in one of
    // these, and only while nothing has been received, since the conditions are tested from left
    // to right.
    constexpr CommonDefine::Phase Offering[] = {Game, GameResult, SingleGame, SingleGameResult};
    const auto                    phase      = PhaseManager::Instance()->CurrentPhase();
    // The result will offer the match, if there is a hall that both can afford.
    m_isForLater = std::ranges::find(Offering, phase) != std::end(Offering) && !PlayWithFriendManager::Instance()->IsRecieved() &&
                   PlayWithFriendManager::Instance()->InGameFacebookFriendBattleSetting(&info, chip, level);
    SetActive(false);
    UIPopupPanelManager::PlayOver(*this);
    m_btnBattle->SetActive(phase == Mainmenu);
    texProfile->Show(info.facebookId);
    // The name at hand is shown at once; OnName replaces it if the network knows one.
    ShowName(info.name);
    FacebookManager::Instance()->GetUserName(info.facebookId, Bind<&PanelFriendOnline::OnName>(this));
    // The clock of an earlier note would otherwise close this one too soon.
    Cancel<&PanelFriendOnline::Close>();
    CallLater<&PanelFriendOnline::Close>(ShardConfigInfo::Instance()->FriendOnlineTime());
}

void PanelFriendOnline::OnName(bool isKnown, const std::string& name) {
    if (isKnown) ShowName(Utility::ShownName(name, m_info.uid));
}
void PanelFriendOnline::ShowName(const std::string& name) {
    // Kept for MakeReady, so the rival bears the same name in the match as on the note.
    m_name                        = name;
    // Indexed by AlarmType, so the order here must follow that of the enum. A match that will be
    // offered later takes precedence over all three.
    constexpr const char* Texts[] = {"FriendBattle_Online", "FriendBattle_ChallengeMsg_Online_OfflineChallenge",
                                     "FriendBattle_ChallengeMsg_Online_OfflineFriends"};
    labelText->SetText(
        Localisation::Get(m_isForLater ? "FriendBattle_OnlineAfterMatch" : Texts[static_cast<size_t>(m_type)], name));
}

/// Nothing disturbs a purchase.
void PanelFriendOnline::OnUpdate() {
    // This runs again and again, so a note already on its way out is not sent out twice.
    if (ShopManager::Instance()->IsProcessing() && !IsLeaving()) Out();
}

void PanelFriendOnline::OnBattle() {
    // The note goes in every case, even when a purchase then stops the rest.
    Out();
    if (ShopManager::Instance()->IsProcessing()) return;
    // This way leaves before the windows close, because AcceptOffline may yet have to open the
    // shop.
    if (m_type == AlarmType::Offline_Challenger) return AcceptOffline();
    UIPopupPanelManager::CloseAll();
    PhaseManager::Instance()->PlayOutGameLastBGM();
    // The rival is set before the modes change and the choice of a hall opens.
    MakeReady();
    GameManager::Instance()->ChangeUIMode(CommonDefine::UIMode::PlayWithFriends);
    GameManager::Instance()->ChangeGameMode(CommonDefine::GameMode::PlayWithFriends);
    PhaseMainmenu::SetState(PhaseMainmenu::State::StageSelect);
}

void PanelFriendOnline::MakeReady() const {
    PlayWithFriendManager::Instance()->ReadyFriendBattle({m_info.uid, m_info.pid, m_name, m_info.facebookId, m_info.countryCode},
                                                         false);
}

/// The hall is the one that he has chosen.
void PanelFriendOnline::AcceptOffline() {
    const auto stage = StageInfoManager::Instance()->GetStageInfo(PlayWithFriendManager::Instance()->OfflineChallenger.stageID);
    // A hall that is not found is treated like one that costs too much: the chip shop opens and no
    // battle is made ready.
    if (!stage || !stage->IsPlayPossibleChip(AccountManager::Instance()->Chip)) {
        ShopUI::CloseAll();
        return ShopUI::OpenChipShop();
    }
    UIPopupPanelManager::CloseAll();
    MakeReady();
    PlayWithFriendsUI::PlayBattle(*stage);
}

}  // namespace bowling
