// The arcade: a card for each minigame.
#pragma once

#include "core/define/Minigames.h"
#include "engine/time/DateTime.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
}

namespace bowling {

class MiniGameCard;

class PanelMiniGamesMenu final : public UIPopupPanel {
public:
    /// Whose lobby opens with the arcade, once: the player comes back from that game.
    inline static CommonDefine::MiniGameMode _eMiniGameMode = CommonDefine::MiniGameMode::None;

    // Games of the bowling rush that are left today: for chips and for a video.
    inline static int      BowlingRushRemainPlayCnt = 0, BowlingRushRemainViewADCnt = 0;
    inline static DateTime BowlingRushRefreshPlayTime;  ///< when there are new ones

private:
    void Wake() override;
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnDisabled() override { _eMiniGameMode = CommonDefine::MiniGameMode::None; }
    void OnAppFocus() override;

    void    ShowCards();
    Routine KeepUpToDate();
    void    ShowGames();
    void    ShowSlotMachine();
    void    ShowJackpotKing();
    void    ShowRush();

    bool HasPacks(std::initializer_list<std::string_view> packs);
    void OnDownload();
    void OnSlotMachine();
    void OnRoulette();
    void OnJackpotKing();
    void OnHighLow();
    void OnRolltheBall();
    void OnRolltheBallLock();

    Ref<MiniGameCard> btnSlotmachine, btnRoulette, btnJackpotKing, btnRolltheBall, m_btnRolltherBallLock;
    Ref<Object>       uiGrid, goSlot, goSpin, btnHighLow;
    Ref<Label>        labelHighLow;
    RoutineHandle     m_clock;
    std::string       m_missingPack;

    FIELDS(btnSlotmachine, btnRoulette, btnJackpotKing, btnRolltheBall, m_btnRolltherBallLock, uiGrid, goSlot, goSpin, btnHighLow,
           labelHighLow)
    OPERATIONS(OnSlotMachine, OnRoulette, OnJackpotKing, OnHighLow, OnRolltheBall, OnRolltheBallLock)
};

}  // namespace bowling
