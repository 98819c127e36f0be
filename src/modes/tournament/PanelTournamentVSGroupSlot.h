// One match on the bracket.
#pragma once

#include "core/AudioManager.h"
#include "protocol/TournamentRecords.h"

namespace engine {
class Label;
class Picture;
class Texture;
class Widget;
}  // namespace engine

namespace bowling {

class PanelTournamentVS;

/// One of its players, or the place that waits for him.
class PanelTournamentVSSlot final : public SceneComponent {
public:
    void UpdatePlay(const CTournamentMatchHistory* match, const CTournamentBaseEntry* player);
    /// None: -1.
    int  GetActID() const { return m_bowlingPlayer ? m_bowlingPlayer->i32ActorID : -1; }
    void UpdateUserInfo(int nLevel);

private:
    void ShowPlayer(const CTournamentBaseEntry& player);
    void ShowProfile(const CTournamentBaseEntry& player);
    void GetUserProfileTexture(bool isSuccess, std::shared_ptr<Texture> texture);
    void SetResultMark(bool isWin);

    Ref<Object>  goUnearnedWin, goOnRound, goOffRound, goWinMark;
    Ref<Widget>  m_BgRingColor;
    Ref<Picture> texProfile;
    Ref<Label>   labelLevel, labelInfo;

    std::optional<CTournamentBaseEntry> m_bowlingPlayer;

    FIELDS(goUnearnedWin, goOnRound, goOffRound, goWinMark, m_BgRingColor, texProfile, labelLevel, labelInfo)
};

class PanelTournamentVSGroupSlot final : public SceneComponent {
public:
    void SetDefault();
    void UpdateMatchHistory(const CTournamentMatchHistory& match);
    void StartGameCount(int nRemainStartSec);
    void SetFinalRoundResult(const std::string& winner);
    /// Shows how far he is now, if he stands here.
    void UpdateUserInfo(const CTournamentBaseEntry& player);

private:
    void Step() override;
    void UpdateMatchInfo();
    void UpdateMatchState();
    void UpdateGameCount();
    void ShowCount();
    void StopGameCount();
    void ShowOutcome(const std::string& winner);
    void ShowPlaying();

    /// What the line is about shows in its colour.
    enum class Line { Waits, Moves, Ended };
    void SetLine(Line kind, const std::string& text);

    ETOURNAMENT_MATCH_TYPE m_eRoundType = ETOURNAMENT_MATCH_TYPE::Normal;  ///< of its place
    Ref<Object>            goVS, goBlink;
    Ref<Object>            goWay;  ///< lit when somebody goes on to the next match
    Ref<Label>             labelRound;
    AudioManager::Clip     m_CountAudioClip;
    Color                  quietColor, busyColor;  ///< of the line, on its dark and its bright badge

    std::vector<Ref<PanelTournamentVSSlot>> m_panelTournamentVSSlot;  // left, right

    std::optional<CTournamentMatchHistory> m_pMatchHistory;
    const CTournamentBaseEntry *           m_pLeftPlayer = nullptr, *m_pRightPlayer = nullptr;  // in it
    bool                                   m_bIsPlayerMatch = false, m_bIsPlayCount = false;
    float                                  m_fUpdatTime      = 0;  // seconds since the last tick
    int                                    m_nRemainStartSec = 0;

    FIELDS(m_eRoundType, goVS, goBlink, OPTIONAL(goWay), labelRound, m_CountAudioClip, quietColor, busyColor,
           m_panelTournamentVSSlot)
};

}  // namespace bowling
