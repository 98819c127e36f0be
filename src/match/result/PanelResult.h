// What a match has brought, and what comes next.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Widget;
}  // namespace engine

namespace bowling {

class BowlingPlayer;
class PanelResultLevel;
class PanelResultPlayer;
class ResultVideoButton;
class ShareButton;

/// The phase says which buttons there are, and what they do.
class PanelResult final : public UIPopupPanel {
public:
    Ref<Widget> btnRematch, btnFindRegame, btnLeave;

    /// Whether there is somebody to hear.
    void UpdateChat(bool active);

private:
    void    OnIn(bool isFirstCall) override;
    void    OnUpdate() override;
    void    OnOut() override;
    void    OnPlayResultLevel();
    int64_t NextRate() const;
    void    ShowNextStake();
    void    ShowChipFlight();
    void    ShowOffers();
    void    CheckPlayers();
    bool    CanAddRival() const;
    void    OnAddFriend();

    Ref<PanelResultPlayer>   panelResultPlayerMy, panelResultPlayerRival;
    Ref<PanelResultLevel>    panelResultLevel;
    Ref<Label>               labelWinChip, labelRematchChip, labelNextEntryChipRate, labelNewRivalChip;
    Ref<Object>              goNextEntryChipRate, btnAddFriend;
    Ref<ResultVideoButton>   btnAds;
    Ref<ShareButton>         btnFBShare, btnTWShare;
    std::vector<int>         chipEffectValues;                 // stakes in rising order: the dearer, the more chips fly
    std::vector<Ref<Object>> chipEffectsMe, chipEffectsRival;  // to the player's side, and to the other

    Ref<BowlingPlayer> m_rivalPlayer;
    std::vector<int>   m_listOutPlayers, m_listRematchPlayer;  // seen already, by their numbers
    int64_t            m_nextRate = 0;                         // how many times dearer a rematch is
    bool               m_bIsInAni = false;                     // until it stands still for the first time

    FIELDS(btnRematch, btnFindRegame, btnLeave, panelResultPlayerMy, panelResultPlayerRival, panelResultLevel, labelWinChip,
           labelRematchChip, labelNextEntryChipRate, labelNewRivalChip, goNextEntryChipRate, btnAddFriend, btnAds, btnFBShare,
           btnTWShare, chipEffectValues, chipEffectsMe, chipEffectsRival)
    OPERATIONS(OnAddFriend)
};

}  // namespace bowling
