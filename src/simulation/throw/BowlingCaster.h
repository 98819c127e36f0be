// The commentator of a match.
#pragma once

#include "core/AudioManager.h"

#include <deque>
#include <optional>

namespace bowling {

class BowlingBall;
class BowlingPlayer;

/// What there is to talk about.
NAMED_ENUM(VoiceMoment, playGame, playFrameWithLowScoreWin, playFrameWithHighScoreWin, playFrameWithLowScoreLose,
           playPinCheckStrike, playPinCheckPinHit1to3, playPinCheckPinHit4to6, playPinCheckPinHit7to9, playPinCheckSpare,
           playPinCheckSpareFail, playScoreTurnUp, playScoreTurnDown, playGutter, playItem, rollBallFirst, rollBall, result,
           resultWin, resultLose, resultDraw, rivalPinCheckStrike, rivalPinCheckSpare, rivalPinCheckGutter)
NAMED_ENUM(VoicePriority, PlayOnlyNoVoice = -2, PriorityLow, PriorityNormal, PriorityHigh, PlayNow)

/// Watches the game, the ball and the rack, and says something about them. It changes nothing.
class BowlingCaster final : public SceneComponent {
public:
    using Moment = VoiceMoment;
    using Clip   = AudioManager::Clip;
    /// A line in several wordings.
    struct VoiceInfo {
        Moment            moment        = Moment::playGame;  ///< strikes have one row for each in a run
        VoicePriority     priority      = VoicePriority::PriorityNormal;
        int               hoorayPercent = 0;  ///< how often a cheer goes before it
        std::vector<Clip> audioClips;
        FIELDS(moment, priority, hoorayPercent, audioClips)
    };
    struct VoiceVolume {
        float             volume = 1;
        std::vector<Clip> audioClips;
        FIELDS(volume, audioClips)
    };

    /// Waits for the line that is being said. One line waits at most: the more important one, or the later.
    void PlayVoice(const VoiceInfo& voice);
    void PlayTurnUp() { Say(Moment::playScoreTurnUp); }
    void PlayTurnDown() { Say(Moment::playScoreTurnDown); }
    void PlayIngameItem() { Say(Moment::playItem); }
    void StopAudio();
    bool IsPlayingAudio() const { return m_currentPlayAudioClip || !m_qPlayAudioClips.empty(); }

private:
    void Wake() override;
    void Step() override;
    void OnTriggerEnter(Collider& other) override;

    /// One of the lines for the moment; false if there are not so many.
    bool Say(Moment moment, int index = 0);
    void SayOf(bool isMine, Moment mine, Moment rivals) { Say(isMine ? mine : rivals); }
    void PlayNextVoice();
    void UpdatePlayingAudio();

    void PlayGame();
    void PlayResult();
    void UpdateScore();
    void PlayFrame();
    void RollBall();
    void ProcessedBall();
    void CheckPin();
    void PlayHitPin(int hitCount);
    void PlayStrike();
    void PlaySpare();
    void PlaySting();
    void SoundSting();
    void OnUseItemAck(int nPID);
    void OnUseSkillAck(bool bResult, int i32UsePID);

    std::vector<VoiceInfo>   voices;
    std::vector<VoiceVolume> voiceVolumes;
    std::vector<Clip>        hoorays, bgmStrikeandSpareAudioClip;

    int m_myScore = 0, m_rivalScore = 0;  // after the last throw

    double                   m_pinCheckTime = 0;  // when the pins are to be looked at; 0 for never
    Ref<BowlingPlayer>       m_myBowlingPlayer, m_rivalBowlingPlayer;
    Ref<BowlingBall>         m_ball;
    Ref<Source>              m_currentPlayAudioSource;
    Clip                     m_currentPlayAudioClip;
    std::deque<Clip>         m_qPlayAudioClips;
    std::optional<VoiceInfo> m_pending;

    FIELDS(voices, voiceVolumes, hoorays, bgmStrikeandSpareAudioClip)
};

}  // namespace bowling
