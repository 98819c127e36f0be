// A player's profile: who he is, how he plays, and what he plays with.
#pragma once

#include "startup/profile/ProfileFacts.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Gauge;
class Label;
}  // namespace engine

namespace bowling {

/// Both profiles, the player's own and that of somebody else, are this with another source.
class PanelProfile : public UIPopupPanel {
protected:
    void ShowFacts(const ProfileFacts& facts);

    Ref<Picture> texProfile;
    Ref<Label>   labelAwards;

private:
    void ShowLeague(int league);
    void ShowEquipment(const ProfileFacts& facts);
    void ShowAwards(const ProfileFacts& facts);

    Ref<Label>   labelName, labelGameID, labelLevel, labelLeague;
    Ref<Gauge>   spriteExp;
    Ref<Picture> texFlag, texBall, texPin, texLane, texInterior;
    Ref<Object>  spriteVIP;
    Ref<Sprite>  spriteTier, spriteWinShare;
    Ref<Label>   labelWinShare, label1on1Stat, labelTotalWinning, labelWinStreak;
    Ref<Object>  recordTournament, recordTrickShot, recordPin100, recordQuickFire;  // each with `percent` and `won`
    Ref<Object>  achievementUiGrid, achievementOriginalSlot;

    std::vector<Ref<Object>> m_listSlots;

    FIELDS(texProfile, labelName, labelGameID, labelLevel, labelLeague, labelAwards, spriteExp, texFlag, texBall, texPin, texLane,
           texInterior, spriteVIP, spriteTier, spriteWinShare, labelWinShare, label1on1Stat, labelTotalWinning, labelWinStreak,
           recordTournament, recordTrickShot, recordPin100, recordQuickFire, achievementUiGrid, achievementOriginalSlot)
};

}  // namespace bowling
