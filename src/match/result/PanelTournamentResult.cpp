/*
 * Shows how a tournament match ended and leads the player on. OnIn resets the panel, fills both
 * cards and then parts the ways: a final plays the winner's clip first and brings message, back
 * button and sharing in InvokeEndAni, while an earlier round shows message and button at once and,
 * if won, goes back by a timer. The experience follows on a timer of its own in both cases.
 * Outcome, round and prizes are read from the shared game system and tournament manager whenever
 * they are needed, so these must still hold the finished match.
 */
#include "match/result/PanelTournamentResult.h"

#include "core/CommonDefine.h"
#include "core/ShardConfigInfo.h"
#include "core/UILocalizationManager.h"
#include "data/AccountInfoManager.h"
#include "data/ChangedAccountManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/result/PanelCachChip.h"
#include "match/result/ShareWin.h"
#include "modes/tournament/TournamentManager.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PanelBtnBack.h"
#include "ui/PopupUI.h"
#include "ui/PrefabManager.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelTournamentResultPlayer, PlayerCard)
COMPONENT(PanelTournamentResult, UIPopupPanel)

static TournamentManager& Cup() { return *TournamentManager::Instance(); }
static BowlingGameSystem& Game() { return *BowlingGameSystem::Instance(); }
static bool               WasFinal() { return Cup().ResultrRoundType == ETOURNAMENT_MATCH_TYPE::Final; }

// ---- the players ---------------------------------------------------------------------------------------------------

void PanelTournamentResultPlayer::Play(BowlingPlayer& player) {
    ShowPlayer(player);
    // The game system keeps the outcome from the local player's side, so the rival has won when
    // the local player has lost.
    const bool isDraw = Game().IsLastDraw(), isWin = player.IsMine() ? Game().IsLastWin() : Game().IsLastLose();
    labelLevel->SetText(std::to_string(player.Level));
    texFlag->texture = AccountInfoManager::LoadFlagTexture(player.CountryCode);
    Switch(spriteVIP, player.IsVIPMember);
    goWin->SetActive(isWin);
    // A loser's plate is the same on both sides. A winner, or either player after a draw, gets the
    // plate of his side.
    plate->shape = !isWin && !isDraw ? "loser" : player.IsMine() ? "me" : "rival";
    SetRewardChip(isWin, isDraw);
}

/// Only a final has prizes; a draw shares them.
void PanelTournamentResultPlayer::SetRewardChip(bool isWin, bool isDraw) {
    // The number stands in a box that is the parent of its label's owner, so the parent is
    // switched and no empty frame remains.
    const auto show = [](const Ref<Label>& label, bool isShown, int prize) {
        label->Owner()->Parent()->SetActive(isShown);
        label->SetText(CommonDefine::NumberToString(static_cast<float>(prize), false, true));
    };
    // After a drawn final both cards show this box and neither shows the one below.
    show(labelWin, WasFinal() && (isWin || isDraw), Cup().i32ChampionPrize);
    // A runner-up prize of 0 shows no box at all.
    show(labelLose, WasFinal() && !isWin && !isDraw && Cup().i32RunnerUpPrize > 0, Cup().i32RunnerUpPrize);
}

void PanelTournamentResultPlayer::OnProfile() { PopupUI::OpenProfilePopup(m_bowlingPlayer); }

// ---- the result ----------------------------------------------------------------------------------------------------

void PanelTournamentResult::OnIn(bool) {
    constexpr float ExpDelay = 2.5f;
    Init();
    // The loop sets it only when it meets a rival. Without this line SetRoundMsg could name the
    // one from an earlier match.
    m_rivalPlayer = nullptr;
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->AllPlayers()) {
        (player->IsMine() ? panelResultPlayerMy : panelResultPlayerRival)->Play(*player);
        if (!player->IsMine()) m_rivalPlayer = player;
    }
    // This comes after the loop because SetRoundMsg needs m_rivalPlayer.
    if (WasFinal()) {
        PlayFinal();
    } else {
        SetRoundMsg();
        ShowBackButton();
        // A call still waiting from an earlier opening would end this one too soon. Only a win
        // sets a new one, so after a loss or a draw the player leaves by the button.
        Cancel<&PanelTournamentResult::InvokeBack>();
        if (Game().IsLastWin())
            CallLater<&PanelTournamentResult::InvokeBack>(ShardConfigInfo::Instance()->TournamentResultBackTime());
    }
    // Cancelled first, so that opening the panel twice within the delay does not leave two calls
    // waiting.
    Cancel<&PanelTournamentResult::OnPlayResultLevel>();
    CallLater<&PanelTournamentResult::OnPlayResultLevel>(ExpDelay);
}

void PanelTournamentResult::Init() {
    labelRoundMsg->Owner()->Parent()->SetActive(false);
    btnFBShare->Hide();
    btnTWShare->Hide();
    m_goBettingPrice->SetActive(false);
    ObjExp->SetActive(false);
    // The back button belongs to the shared prefabs and not to this panel, so its state from
    // elsewhere has to be cleared. ShowBackButton brings it back once the message is there.
    const auto back = Prefabs().panelBtnBack();
    back->SetBlink(false);
    back->ShowButton(false);
}

/// The prize drains into the champion's balance.
void PanelTournamentResult::PlayFinal() {
    m_goBettingPrice->SetActive(true);
    Run(UIUtility::ChipLabelAnim(labelWinChip, PanelCachChip::chipAnimStartTime, PanelCachChip::chipAnimEndTime,
                                 Cup().i32ChampionPrize, 0));
    m_AniResult->Play("Winner");
    Cancel<&PanelTournamentResult::InvokeEndAni>();
    // The clip's own length is the delay, so a longer clip moves message and button back with it.
    CallLater<&PanelTournamentResult::InvokeEndAni>(m_AniResult->Length("Winner"));
}

void PanelTournamentResult::InvokeEndAni() {
    SetRoundMsg();
    ShowBackButton();
    const auto& stage = Cup().CurTournamentStageInfo;
    // The share buttons were hidden by Init and stay so unless the local player has won. The stage
    // is needed for its code name.
    if (!Game().IsLastWin() || !stage) return;
    ShareWin(stage->strCodeName(), {btnFBShare, btnTWShare});
}

void PanelTournamentResult::ShowBackButton() {
    const auto back = Prefabs().panelBtnBack();
    back->ShowButton(true);
    back->SetBlink(true);
}

/// Who has left the match gets none.
void PanelTournamentResult::OnPlayResultLevel() {
    const int gained = ChangedAccountManager::Instance()->ChangeExp();
    ObjExp->SetActive(gained > 0);
    labelExp->SetText(LocalMgr::Get("Result_AddExp", gained));
}

void PanelTournamentResult::OnOut() {
    Cancel<&PanelTournamentResult::InvokeEndAni>();  // the next screen's back button is none of its business
    // Other screens use the same button and would find it still blinking.
    if (const auto back = Prefabs().panelBtnBack()) back->SetBlink(false);
    ObjExp->SetActive(false);
    // The delegate serves one showing; whoever opens the panel again has to set it again.
    m_AutoBackBtnClickDelegate = nullptr;
}

// ---- what it means -------------------------------------------------------------------------------------------------

/// The text's key follows from outcome, match and round.
void PanelTournamentResult::SetRoundMsg() {
    const auto&       stage = Cup().CurTournamentStageInfo;
    const bool        isTwo = stage && stage->HasTwoRounds(), isDraw = Game().IsLastDraw();
    const auto        type  = Cup().ResultrRoundType;
    // A cup without two rounds has one final text. With two rounds, round 1 takes
    // "_Round2-1_Final" and any other round "_Round2-2_Final".
    const std::string final = !isTwo ? "_Round1_Final" : Cup().CurRound == 1 ? "_Round2-1_Final" : "_Round2-2_Final";
    std::string       key   = std::string("PanelTournamentResult") + (Game().IsLastWin() ? "_Win" : isDraw ? "_Draw" : "_Lose");
    // A draw has fewer texts: all rounds before the final share one, and only the first of two
    // final rounds has its own. So a drawn semi-final gives
    // "PanelTournamentResult_Draw_QuarterSemi", a won one "PanelTournamentResult_Win_Semi".
    if (isDraw)
        key += type != ETOURNAMENT_MATCH_TYPE::Final ? "_QuarterSemi" : isTwo && Cup().CurRound == 1 ? final : "_LastFinal";
    else
        key += type == ETOURNAMENT_MATCH_TYPE::Normal ? "_Quarter" : type == ETOURNAMENT_MATCH_TYPE::SemiFinal ? "_Semi" : final;

    const std::string prize = LocalMgr::Get("Number", Cup().i32ChampionPrize);
    const std::string rival =
        m_rivalPlayer ? UIUtility::SetLabelTextPossible(labelRoundMsg, m_rivalPlayer->Name, m_rivalPlayer->UID) : "";
    labelRoundMsg->Owner()->Parent()->SetActive(true);
    // Only the texts for a loss take the rival's name, and they take it before the prize. In the
    // others the prize is the first argument, so the translations depend on this order.
    labelRoundMsg->SetText(Game().IsLastLose() ? LocalMgr::Get(key, rival, prize) : LocalMgr::Get(key, prize));
}

}  // namespace bowling
