/*
 * Shows one slot for the first place and one for the player instead of a list, and puts the wait
 * for the next game for chips into words. The base class still drives it all and calls these
 * overrides from its redraws and its clock.
 */
#include "minigames/jackpot/PanelJackpotKingOld.h"

#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "minigames/jackpot/JackpotKingUI.h"
#include "minigames/jackpot/PanelJackpotKingSlot.h"
#include "ui/TimeLeft.h"

namespace bowling {

COMPONENT(PanelJackpotKingOld, PanelJackpotKing)

static JackpotKingUI& Season() { return *JackpotKingUI::Instance(); }

void PanelJackpotKingOld::ShowRanks() {
    const CJackpotKingTopRankInfoVer2& first = Season().cTopRankInfo();
    const bool                         isTop = IsTopRanker();
    // Whoever is not first gets title 1; a sole leader gets title 2, and one of three who share
    // the place gets title 3.
    m_labelSlotTitle->SetText(LocalMgr::Get(!isTop                      ? "PanelJackpotKing_SlotTitle1"
                                            : first.i32TopRankerCnt > 1 ? "PanelJackpotKing_SlotTitle3"
                                                                        : "PanelJackpotKing_SlotTitle2"));
    // A leader sees only the first slot, filled with himself. Others see the leader and
    // themselves, and with a count of 0 both slots stay hidden.
    m_FirstRankSlot->SetActive(isTop || first.i32TopRankerCnt > 0);
    m_MyRankSlot->SetActive(!isTop && first.i32TopRankerCnt > 0);
    const auto showMe = [](PanelJackpotKingSlot& slot) { slot.PlayMySlot(Season().i16MyBestScore(), Season().i16MyPlayCnt()); };
    showMe(*m_MyRankSlot.Get());
    if (isTop)
        showMe(*m_FirstRankSlot.Get());
    else
        m_FirstRankSlot->PlaySlot(1, first.cTopRanker, first.i16BestScore, first.i16PlayCnt);
}

void PanelJackpotKingOld::HideRanks() {
    m_FirstRankSlot->SetActive(false);
    m_MyRankSlot->SetActive(false);
}

void PanelJackpotKingOld::ShowReplayTime(const TimeSpan& left) {
    const int seconds = std::max(0, static_cast<int>(left.TotalSeconds()));
    // Called on each update, but the text is rebuilt only when the whole second changes.
    if (std::exchange(m_shownSeconds, seconds) == seconds) return;
    labelRePlayTime->SetText(seconds == 0 ? LocalMgr::Get("PanelJackpotKing_Play") : TimeLeft::Clock(seconds));
}

void PanelJackpotKingOld::OnPlay() {
    // The base class would take cash while this face is on; here the press does nothing.
    if (!goNextChance->IsSelfActive()) PanelJackpotKing::OnPlay();
}

}  // namespace bowling
