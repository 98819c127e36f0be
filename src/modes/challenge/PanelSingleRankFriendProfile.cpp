/*
 * Adds rank, medal and season figures to the profile card; the base OnIn runs first, and m_data is
 * read after it.
 */
#include "modes/challenge/PanelSingleRankFriendProfile.h"

#include "core/CommonDefine.h"
#include "engine/text/Localisation.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(PanelSingleRankFriendProfile, PanelRankProfile)

void PanelSingleRankFriendProfile::OnIn(bool isFirstCall) {
    PanelRankProfile::OnIn(isFirstCall);
    const int rank = m_data.Ranking;
    spriteGoldMedal->SetActive(rank == 1);
    spriteSilverMedal->SetActive(rank == 2);
    spriteBronzeMedal->SetActive(rank == 3);
    const bool hasMedal = rank >= 1 && rank <= 3;
    // Both labels get the text but just one is seen: rank 2 uses the medal label, while 4, or 0,
    // uses the plain one.
    for (const auto& [label, isShown] : {std::pair(labelRankNumber, hasMedal), {labelNoRankNumber, !hasMedal}}) {
        label->SetActive(isShown);
        label->SetText(CommonDefine::NumberToRankString(rank));
    }
    labelPlayerStat->SetText(Localisation::Get("PopupFriendProfile_SingleRank_SeasonStat", m_data.Score, m_data.TotalGame));
}

}  // namespace bowling
