/*
 * Comments on the match by voice and adds a fanfare to strikes and spares. Events of the game and
 * the ball choose a moment, whose line is put in a single waiting place; from there it moves to a
 * queue of clips that are played one after another. The pins are not judged when the ball is done
 * but a little later, by a time that is checked in every step. That judgement relies on the score
 * board still being in the state before the throw, so it has to come before the throw is recorded.
 */
#include "simulation/throw/BowlingCaster.h"

#include "core/GameManager.h"
#include "core/TimeHelper.h"
#include "core/define/Lane.h"
#include "data/AccountManager.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "net/game/OVNetwork.h"
#include "simulation/BowlingGameSystem.h"
#include "simulation/ball/BowlingBall.h"
#include "simulation/pins/BowlingPins.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

COMPONENT(BowlingCaster, Component)

static BowlingPlayer* Thrower() { return BowlingPlayerManager::Instance()->CurrentPlayer(); }

void BowlingCaster::Wake() {
    OVNetwork& server = *OVNetwork::Instance();
    server.AddUseItemAck(Bind<&BowlingCaster::OnUseItemAck>(this));
    server.AddUseSkillAck(Bind<&BowlingCaster::OnUseSkillAck>(this));
    BowlingGameSystem& game = *BowlingGameSystem::Instance();
    game.gameBegun += Bind<&BowlingCaster::PlayGame>(this);
    game.gameEnded += Bind<&BowlingCaster::PlayResult>(this);
    game.throwBegun += Bind<&BowlingCaster::PlayFrame>(this);
    game.throwRecorded += Bind<&BowlingCaster::UpdateScore>(this);
}

void BowlingCaster::OnUseItemAck(int nPID) {
    if (nPID == AccountManager::Instance()->PID) PlayIngameItem();
}
void BowlingCaster::OnUseSkillAck(bool, int i32UsePID) { OnUseItemAck(i32UsePID); }

void BowlingCaster::Step() {
    const bool isPlaying = BowlingGameSystem::Instance()->IsPlaying();
    // Zero means that no check is due. CheckPin leaves the time as it is while pins may still
    // fall, so it is called again in each step until it has decided.
    if (isPlaying && m_pinCheckTime > 0 && TimeHelper::time() >= m_pinCheckTime) CheckPin();
    UpdatePlayingAudio();
    if (!IsPlayingAudio()) PlayNextVoice();
}

// ---- the course of the game ----------------------------------------------------------------------------------------

void BowlingCaster::PlayGame() {
    m_pinCheckTime = 0;
    m_myScore = m_rivalScore = 0;
    m_currentPlayAudioClip   = nullptr;
    m_currentPlayAudioSource = nullptr;
    m_qPlayAudioClips.clear();
    m_pending.reset();
    m_myBowlingPlayer = m_rivalBowlingPlayer = nullptr;
    // With more than one opponent the last in the order of turns is the rival. Without any the
    // pointer stays empty, and the comments on the score are left out.
    for (BowlingPlayer* player : BowlingPlayerManager::Instance()->Players())
        (player->IsMine() ? m_myBowlingPlayer : m_rivalBowlingPlayer) = player;
    // The ball may outlast a game, so it is bound only when it is another one than before.
    // Otherwise every further game would add its handlers once more.
    if (const auto ball = Prefabs().bowlingBall(); ball && ball != m_ball) {
        m_ball = ball;
        ball->rolls += Bind<&BowlingCaster::RollBall>(this);
        ball->ended += Bind<&BowlingCaster::ProcessedBall>(this);
    }
    // Comes last, since the waiting place is emptied above.
    Say(Moment::playGame);
}

void BowlingCaster::PlayResult() {
    m_pinCheckTime = 0;
    if (!GameManager::Instance()->Rules().announcesWinner) return;
    const BowlingGameSystem& game = *BowlingGameSystem::Instance();
    // Only one line can wait. Both are heard only if the first has the priority PlayNow, which
    // moves it to the queue at once, and the second has not, or it would clear that queue.
    Say(Moment::result);
    Say(game.IsLastWin() ? Moment::resultWin : game.IsLastLose() ? Moment::resultLose : Moment::resultDraw);
}

/// Who has passed whom?
void BowlingCaster::UpdateScore() {
    if (!m_myBowlingPlayer || !m_rivalBowlingPlayer) return;
    const int mine = m_myBowlingPlayer->ScoreBoard().TotalScore(), rivals = m_rivalBowlingPlayer->ScoreBoard().TotalScore();
    // A change of lead counts only if one update turns it round. From 40:50 to 60:50 is announced,
    // but by way of 50:50 it is not, as the stored scores are then equal.
    if (m_myScore < m_rivalScore && mine > rivals) PlayTurnUp();
    if (m_myScore > m_rivalScore && mine < rivals) PlayTurnDown();
    m_myScore    = mine;
    m_rivalScore = rivals;
}

/// Where I stand when a frame of mine begins.
void BowlingCaster::PlayFrame() {
    constexpr int            scoreHighLowTerm = 20;
    const BowlingGameSystem& game             = *BowlingGameSystem::Instance();

    m_pinCheckTime = 0;  // the pins stand again
    if (!m_myBowlingPlayer || !m_rivalBowlingPlayer || Thrower() != m_myBowlingPlayer) return;
    const BowlingScoreBoard &mine = m_myBowlingPlayer->ScoreBoard(), &rivals = m_rivalBowlingPlayer->ScoreBoard();
    int                      lead = 0;
    if (game.IsExtraRound()) {
        // In the first extra round the lead stays 0 and nothing is said.
        if (game.ExtraRoundCount >= 2) lead = mine.ExtraScore() - rivals.ExtraScore();
    } else if (mine.CurrentRound() == 0 && std::max(mine.CurrentFrame(), rivals.CurrentFrame()) > 1) {
        lead = mine.TotalScore() - rivals.TotalScore();
    }
    // A lead of 21 gets the high line, 20 the low one. Behind by 20 still gets a line, behind by
    // 21 or level gets none.
    if (lead > scoreHighLowTerm)
        Say(Moment::playFrameWithHighScoreWin);
    else if (lead > 0)
        Say(Moment::playFrameWithLowScoreWin);
    else if (lead < 0 && lead >= -scoreHighLowTerm)
        Say(Moment::playFrameWithLowScoreLose);
}

// ---- a throw -------------------------------------------------------------------------------------------------------

void BowlingCaster::RollBall() {
    const BowlingPlayer& thrower = *Thrower();
    if (thrower.IsMine() && BowlingGameSystem::Instance()->IsPlaying())
        Say(thrower.CurrentRound() ? Moment::rollBall : Moment::rollBallFirst);
}

/// An own ball tells by itself when its part is over; one that is watched only gets to the pins.
void BowlingCaster::OnTriggerEnter(Collider& other) {
    if (other.Tag() == CommonDefine::tag_ball && !Thrower()->IsMine()) ProcessedBall();
}

void BowlingCaster::ProcessedBall() {
    constexpr float checkPinDelay = 0.5f;
    if (!BowlingGameSystem::Instance()->IsPlaying()) return;
    // The pins get half a second before the first look at them. A further call before the check
    // sets the time anew.
    m_pinCheckTime  = TimeHelper::time() + checkPinDelay;
    const auto ball = Prefabs().bowlingBall();
    if (ball && ball->IsResultGutter()) SayOf(Thrower()->IsMine(), Moment::playGutter, Moment::rivalPinCheckGutter);
}

/// The board does not know of this throw yet.
void BowlingCaster::CheckPin() {
    // The last pins take their time: a strike must not be called a near miss, so the count is awaited as long as that is
    // possible. Of the rival's throws the result comes a second after the ball.
    const float lastPinDelay = Thrower()->IsMine() ? 1.5f : 0.4f;
    const auto  pins         = Prefabs().bowlingPins();
    const int   standing     = pins ? pins->CurrentNoFallCount() : 0;
    // With no pin left the call comes at once, half a second after the ball. Otherwise an own
    // throw is judged after 0.5 + 1.5 = 2 seconds, a rival's after 0.9, just before its result is
    // due.
    if (standing && TimeHelper::time() < m_pinCheckTime + lastPinDelay) return;
    m_pinCheckTime      = 0;
    const auto& board   = Thrower()->ScoreBoard();
    const auto* frame   = board.CurrentFrameInfo();
    const bool  isExtra = BowlingGameSystem::Instance()->IsExtraRound();
    // Missing pins were counted as none standing above; without this they would pass for a strike.
    if (!pins || !frame) return;

    // All of these throws meet a full rack. With 10 pins and 4 standing, 6 were hit. An extra
    // round opens no frame, so its rack size comes from the board and not from the last frame.
    if (isExtra || frame->ThrowCount() == 0 || (frame->IsBonusThrow && frame->IsLastStrike)) {
        standing ? PlayHitPin((isExtra ? board.MaxPinCount() : frame->PinCount) - standing) : PlayStrike();
    } else if (!frame->IsBonusThrow) {
        if (!standing)
            PlaySpare();
        else if (Thrower()->IsMine())
            Say(Moment::playPinCheckSpareFail);
    } else if (frame->IsLastSpare && !standing) {
        // After a spare in the last frame the rack is full again, so clearing it is a strike.
        PlayStrike();
    }
}

void BowlingCaster::PlayHitPin(int hitCount) {
    // A miss is passed over here, and so are ten or more pins from a bigger rack.
    if (hitCount < 1 || hitCount > 9) return;
    Say(hitCount <= 3   ? Moment::playPinCheckPinHit1to3
        : hitCount <= 6 ? Moment::playPinCheckPinHit4to6
                        : Moment::playPinCheckPinHit7to9);
}

void BowlingCaster::PlayStrike() {
    const BowlingPlayer& thrower = *Thrower();
    // This strike is not in the count yet, so the number serves as the index of the line: the
    // third in a row finds 2 and takes the third entry.
    const int            before  = thrower.ScoreBoard().StrikeComboCount();
    const auto           known =
        std::count_if(voices.begin(), voices.end(), [](const auto& one) { return one.moment == Moment::playPinCheckStrike; });
    // Once the lines for a streak run out there is no fanfare either, and that goes for the rival
    // too, though his line is the same for each strike.
    if (before >= known) return;
    thrower.IsMine() ? Say(Moment::playPinCheckStrike, before) : Say(Moment::rivalPinCheckStrike);
    PlaySting();
}

void BowlingCaster::PlaySpare() {
    SayOf(Thrower()->IsMine(), Moment::playPinCheckSpare, Moment::rivalPinCheckSpare);
    PlaySting();
}

/// The banner, which comes as the last pin falls, has a phrase of its own: the fanfare waits for its end. Quick fire has none.
void BowlingCaster::PlaySting() {
    constexpr float RestOfPhrase = 1.3f;
    AudioManager&   audio        = *AudioManager::Instance();
    // The music gives way only if the effects are switched on.
    if (audio.IsOnAudioType(AudioType::Effect)) audio.PauseIngameBGM();
    CallLater<&BowlingCaster::SoundSting>(GameManager::Instance()->IsQuickfire() ? 0 : RestOfPhrase);
}

void BowlingCaster::SoundSting() {
    AudioManager&   audio = *AudioManager::Instance();
    // Picks from the first four at most; a shorter list is used whole and an empty one stays
    // silent.
    const std::span stings(bgmStrikeandSpareAudioClip.data(), std::min<size_t>(bgmStrikeandSpareAudioClip.size(), 4));
    if (!stings.empty()) audio.PlayAudioClip(Random::Pick(stings), AudioType::Effect);
}

// ---- the voice -----------------------------------------------------------------------------------------------------

bool BowlingCaster::Say(Moment moment, int index) {
    // The index goes down only at entries of that moment, so index 2 means the third of them, in
    // the order of the table. True says that there is such an entry, not that it will be heard.
    for (const VoiceInfo& voice : voices)
        if (voice.moment == moment && index-- == 0) return PlayVoice(voice), true;
    return false;
}

void BowlingCaster::PlayVoice(const VoiceInfo& voice) {
    const bool isOnlyAlone = voice.priority == VoicePriority::PlayOnlyNoVoice;
    const bool isNow       = voice.priority == VoicePriority::PlayNow;
    // A newer line replaces the waiting one if its priority is equal or higher. PlayOnlyNoVoice
    // needs the place to be empty; a line that is already sounding does not count.
    if (!m_pending || isNow || (!isOnlyAlone && m_pending->priority <= voice.priority)) m_pending = voice;
    if (isNow) PlayNextVoice();
}

/// Lines that make no sense when both players throw at once.
static bool IsOutOfPlaceInQuickfire(const AudioManager::Clip& clip) {
    static constexpr std::string_view m_QuickfireSkipSound[] = {"OV_V041", "OV_V042", "OV_V046", "OV_V047", "OV_V049",
                                                                "OV_V050", "OV_V051", "OV_V054", "OV_V061", "OV_V065",
                                                                "OV_V068", "OV_V069", "OV_V080", "OV_V081", "OV_V082"};
    // Compares only the end of the name, so anything may stand before it. The clip must not be
    // null, which both callers check first.
    return std::any_of(std::begin(m_QuickfireSkipSound), std::end(m_QuickfireSkipSound),
                       [&](std::string_view name) { return clip->name.ends_with(name); });
}

void BowlingCaster::PlayNextVoice() {
    if (!m_pending) return;
    // Has to come before the new clips are queued, as it clears the queue. For PlayNow it also
    // cuts off the line being spoken.
    StopAudio();
    // The place is emptied even if no clip is found below, so that the same line is not tried
    // again in each step.
    VoiceInfo voice = *std::exchange(m_pending, std::nullopt);
    if (voice.audioClips.empty()) return;
    Clip clip = Random::Pick(std::span(voice.audioClips));
    if (GameManager::Instance()->IsQuickfire() && clip && IsOutOfPlaceInQuickfire(clip)) {
        // The substitute is the first clip that fits, not a random one.
        const auto other = std::find_if(voice.audioClips.begin(), voice.audioClips.end(),
                                        [](const Clip& one) { return one && !IsOutOfPlaceInQuickfire(one); });
        clip             = other != voice.audioClips.end() ? *other : nullptr;  // the lead may change with every throw
    }
    if (!clip) return;
    // The cheer goes in front of the line. With 0 percent there is none, since the draw starts at
    // 1.
    if (!hoorays.empty() && Random::Range(1, 100) <= voice.hoorayPercent)
        m_qPlayAudioClips.push_back(Random::Pick(std::span(hoorays)));
    m_qPlayAudioClips.push_back(clip);
}

void BowlingCaster::StopAudio() {
    m_qPlayAudioClips.clear();
    if (m_currentPlayAudioClip) AudioManager::Instance()->StopAudioClip(m_currentPlayAudioClip);
    m_currentPlayAudioClip   = nullptr;
    m_currentPlayAudioSource = nullptr;
}

void BowlingCaster::UpdatePlayingAudio() {
    if (m_currentPlayAudioSource && m_currentPlayAudioSource->IsPlaying()) return;
    // A clip that has ended is forgotten even with nothing to follow, so StopAudio does not stop
    // it later.
    m_currentPlayAudioClip = nullptr;
    if (m_qPlayAudioClips.empty()) return;
    m_currentPlayAudioClip = m_qPlayAudioClips.front();
    m_qPlayAudioClips.pop_front();
    float volume = 1;
    // A clip in none of the lists plays at volume 1; if it is in several, the last one decides.
    for (const VoiceVolume& one : voiceVolumes)
        if (std::find(one.audioClips.begin(), one.audioClips.end(), m_currentPlayAudioClip) != one.audioClips.end())
            volume = one.volume;
    m_currentPlayAudioSource = AudioManager::Instance()->PlayAudioClip(m_currentPlayAudioClip, false, AudioType::Voice, volume);
}

}  // namespace bowling
