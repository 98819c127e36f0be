// How a match of a cup has ended, and what the cup has brought.
#pragma once

#include "engine/clips/ClipPlayer.h"
#include "match/versus/PlayerCard.h"
#include "ui/UIPopupPanel.h"

namespace bowling {

class ShareButton;

class PanelTournamentResultPlayer final : public PlayerCard {
public:
    void Play(BowlingPlayer& player);

private:
    void OnProfile();
    void SetRewardChip(bool isWin, bool isDraw);

    Ref<Label>   labelWin, labelLose, labelLevel;  ///< the prizes stand in boxes of their own
    Ref<Picture> texFlag;
    Ref<Object>  goWin, spriteVIP;
    Ref<Widget>  plate;  ///< grows pale for the loser

    FIELDS(labelWin, labelLose, labelLevel, texFlag, goWin, OPTIONAL(spriteVIP), plate)
    OPERATIONS(OnProfile)
};

/// After a final the champion is celebrated first. After a match that was won before it, the way goes on by itself.
class PanelTournamentResult final : public UIPopupPanel {
public:
    using AutoBackBtnClickDelegate = Action<>;

    void SetAutoBackBtnClickDelegate(const AutoBackBtnClickDelegate& back) { m_AutoBackBtnClickDelegate = back; }

    /// The champion has his moment: nothing must cover it.
    bool IsCelebrating() const { return m_AniResult->IsPlaying(); }

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;

    void Init();
    void PlayFinal();
    void SetRoundMsg();
    void InvokeEndAni();
    void InvokeBack() { m_AutoBackBtnClickDelegate(); }
    void OnPlayResultLevel();
    void ShowBackButton();

    Ref<Object>                      m_goBettingPrice, ObjExp;
    Ref<ClipPlayer>                  m_AniResult;
    Ref<Label>                       labelWinChip, labelExp, labelRoundMsg;
    Ref<PanelTournamentResultPlayer> panelResultPlayerMy, panelResultPlayerRival;
    Ref<ShareButton>                 btnFBShare, btnTWShare;
    Ref<BowlingPlayer>               m_rivalPlayer;
    AutoBackBtnClickDelegate         m_AutoBackBtnClickDelegate;

    FIELDS(m_goBettingPrice, ObjExp, m_AniResult, labelWinChip, labelExp, labelRoundMsg, panelResultPlayerMy,
           panelResultPlayerRival, btnFBShare, btnTWShare)
};

}  // namespace bowling
