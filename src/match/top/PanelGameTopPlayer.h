// A player's strip over a match: who he is, what he has, and how long his turn still lasts.
#pragma once

#include "match/versus/PlayerCard.h"

namespace engine {
class Gauge;
class Label;
class Sprite;
class Widget;
}  // namespace engine

namespace bowling {

class PlayerChat;

class PanelGameTopPlayer final : public PlayerCard {
public:
    Ref<Widget> btnProfile;

    void Play(BowlingPlayer& player);
    void Stop();
    void StopPlayer();
    void ChangeTurn();

    // ---- quick fire: both play at once, by one clock
    void UpdateScore(int nScore);
    void StartQuickfireTime() { m_isPlay = true; }
    void SetWinLight(bool isOn) { Switch(goWinLight, isOn); }

private:
    void  Step() override;
    float RemainTime() const;
    void  ShowTime(float left);
    void  ShowPing();
    void  HurryUpBeginner();
    void  SayHurryUp();
    void  PlayTurnGauge();
    void  OnProfile();

    Ref<Label>      labelLevel, labelChip, labelWinStreak, labelScore;
    Ref<Picture>    texFlag;
    Ref<Gauge>      spriteTurnGauge;
    Ref<Object>     m_spirteVip, winStreak, goWinLight, goBadMyWifi, turnObject;
    Ref<ClipPlayer> turnAnimation, ScoreAnimation;
    Ref<Sprite>     spritePing;
    Ref<PlayerChat> chat;
    std::string     defaultTurnAnimation = "Turn", noTimeTurnAnimation = "Hurry";
    Color           pingGoodColor{0.21f, 0.85f, 0.55f, 1}, pingBadColor{0.87f, 0.14f, 0.25f, 1};

    float   turnGaugeNoTime = 0.25f;  // below this share the time is short
    float   m_fAddLimitTime = 0;      // seconds that the player has besides; in quick fire all he has
    float   m_fMultiplyTime = 1;
    float   m_lastTurnGauge = 1;
    bool    m_isPlay = false, m_isPlayTurnGauge = false;
    int     m_lastPing = -1;
    int64_t m_lastChip = -1;

    FIELDS(btnProfile, OPTIONAL(labelLevel), OPTIONAL(labelChip), OPTIONAL(labelWinStreak), OPTIONAL(labelScore),
           OPTIONAL(texFlag), spriteTurnGauge, OPTIONAL(m_spirteVip), OPTIONAL(winStreak), OPTIONAL(goWinLight),
           OPTIONAL(goBadMyWifi), OPTIONAL(turnObject), OPTIONAL(turnAnimation), OPTIONAL(ScoreAnimation), OPTIONAL(spritePing),
           chat, defaultTurnAnimation, noTimeTurnAnimation, pingGoodColor, pingBadColor)
    OPERATIONS(OnProfile)
};

}  // namespace bowling
