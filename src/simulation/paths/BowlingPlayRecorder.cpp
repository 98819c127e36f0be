/*
 * Collects the throws of a game and uploads the complete ones. PlayGame empties the store,
 * PlayFrame opens a frame and PlayRound a round in it; samples then gather in two current paths
 * until StopRound packs them into the round. Save picks the frames worth keeping and sends them in
 * one of three forms, no more often than the account's delay allows. PlayFrame has to come between
 * rounds, since TimeOut and StopRound write to the last round of the last frame.
 */
#include "simulation/paths/BowlingPlayRecorder.h"

#include "core/GameManager.h"
#include "core/ShardConfigInfo.h"
#include "core/Utility.h"
#include "data/AccountManager.h"
#include "engine/formats/Base64.h"
#include "engine/formats/Json.h"
#include "engine/storage/Preferences.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "simulation/BowlingDefine.h"
#include "simulation/paths/PathLink.h"

namespace bowling {

static constexpr const char* playerpref_recordtime = "recordtime";

// ---- recording -----------------------------------------------------------------------------------------------------

void BowlingPlayRecorder::PlayGame() {
    m_frameDatas.clear();
    m_isPlayRound = m_isNoSaveData = false;
    BowlingDefine::defaultPinCount = GameManager::Instance()->Rules().pinCount;
}

void BowlingPlayRecorder::PlayFrame(int hurdleid) { m_frameDatas.push_back({hurdleid, {}}); }

void BowlingPlayRecorder::PlayRound() {
    m_currentBallPath.clear();
    m_currentPinPath.clear();
    // Without a frame there is nowhere to put a round. The samples still gather, but m_isPlayRound
    // is not set, and that flag is what lets TimeOut and StopRound use back() unchecked.
    if (m_frameDatas.empty()) return;
    m_frameDatas.back().listRoundData.emplace_back();
    m_isPlayRound = true;
}

static BowlingPlayRecorder::Placement PlacementOf(const Object& object) { return {object.Position(), object.Euler()}; }

void BowlingPlayRecorder::SendBallPath(float time, const Object& ball) {
    m_currentBallPath.push_back({0, time, {PlacementOf(ball)}});
}

void BowlingPlayRecorder::SendPinPath(float time, std::span<Object* const> pins) {
    PathData& sample = m_currentPinPath.emplace_back(PathData{0, time, {}});
    // No more pins than the global count are kept. The caller passes only active ones, so a place
    // is the pin's rank among those and not a fixed number; Pack fills the rest with defaults.
    for (const Object* pin : pins.first(std::min(pins.size(), static_cast<size_t>(BowlingDefine::defaultPinCount))))
        sample.places.push_back(PlacementOf(*pin));
}

void BowlingPlayRecorder::TimeOut(int pid) {
    // Only a timeout of this account's own player marks the round, which later keeps its whole
    // frame from being uploaded.
    if (m_isPlayRound && pid == AccountManager::Instance()->PID) m_frameDatas.back().listRoundData.back().isTimeOut = true;
}

void BowlingPlayRecorder::StopRound(int pinFallCount, const std::vector<bool>& pinStates, bool isGuttrer, bool isUseItem,
                                    int itemid, int ballId) {
    // Clears the flag while testing it, so a second call for the same round changes nothing.
    if (!std::exchange(m_isPlayRound, false)) return;
    RoundData& round   = m_frameDatas.back().listRoundData.back();
    round.ballPath     = ToBase64(BallPathDataSerialize(m_currentBallPath));
    round.pinPath      = ToBase64(PinPathDataSerialize(m_currentPinPath));
    round.pinFallCount = pinFallCount;
    round.pinState     = pinStates;
    round.isGutter     = isGuttrer;
    round.isUseItem    = isUseItem;
    round.itemid       = itemid;
    round.ballId       = ballId;
    round.roundTime    = MakeRoundTime();
    round.isComplete   = true;
}

float BowlingPlayRecorder::MakeRoundTime() const {
    if (m_currentBallPath.empty()) return 0;
    // From the first ball sample to the last, plus the delay before the next round: samples from 0
    // to 6.5 give 6.5 plus that delay. An empty path gives 0, which IsWorthSaving refuses.
    return m_currentBallPath.back().time - m_currentBallPath.front().time +
           (GameManager::Instance()->IsQuickfire() ? BowlingDefine::nextRoundTimeDelayForQuickFire
                                                   : BowlingDefine::nextRoundTimeDelay);
}

// ---- upload --------------------------------------------------------------------------------------------------------

bool BowlingPlayRecorder::IsWorthSaving(const FrameData& frame) {
    const float limit = ShardConfigInfo::Instance()->RoundLimitPeriod();
    const auto& all   = frame.listRoundData;
    // One bad round drops the whole frame. The test for emptiness is needed because all_of is true
    // for a list without rounds.
    return !all.empty() && HurdleInfoManager::Instance()->IsSavePath(frame.hurdleid) &&
           std::all_of(all.begin(), all.end(), [&](const RoundData& round) {
               return round.isComplete && !round.isTimeOut && round.roundTime != 0 && round.roundTime <= limit;
           });
}

void BowlingPlayRecorder::Save() {
    const GameManager&    game    = *GameManager::Instance();
    const AccountManager& account = *AccountManager::Instance();
    if (m_isNoSaveData || game.IsNewObstacle() || account.IsBeginner()) return;
    const int now = Utility::CurrentUtcTime();
    // Widened to 64 bits so that the sum cannot overflow an int. With the last upload at 1000 and
    // a delay of 600, nothing goes out before 1600.
    if (now < int64_t{Preferences::Get(playerpref_recordtime, 0)} + account.SendFrameDelayTime) return;

    enum class Form { Batched, QuickFire, Pin100 };
    const Form form = game.IsMatchingPin100() ? Form::Pin100 : game.IsQuickfire() ? Form::QuickFire : Form::Batched;

    // Only the quick-fire and Pin100 forms carry the item id and the bonus flag; the batched form
    // leaves out both keys.
    const auto roundText = [&](const RoundData& round, bool isBonusGame) {
        Json text;
        text.Set("ballpath", round.ballPath).Set("pinpath", round.pinPath);
        text.Set("pinfallcount", round.pinFallCount).Set("isgutter", round.isGutter).Set("isuseitem", round.isUseItem);
        if (form != Form::Batched) text.Set("itemid", round.itemid);
        text.Set("roundtime", round.roundTime).Set("ballid", round.ballId);
        if (form != Form::Batched) text.Set("isbonusgame", isBonusGame);
        text.Set("pinstate", Json::List(round.pinState.begin(), round.pinState.end()));
        return text;
    };
    // Takes a window of rounds, cut off at the end of the frame: first 2 and count 1 pick the
    // third round, while first 0 and count 2 yield a single round if there is no second.
    const auto frameText = [&](const FrameData& frame, size_t first, size_t count, bool isBonusGame) {
        Json::List rounds;
        for (size_t i = first; i < std::min(first + count, frame.listRoundData.size()); ++i)
            rounds.push_back(roundText(frame.listRoundData[i], isBonusGame));
        return Json().Set("presetid", frame.hurdleid).Set("rounds", std::move(rounds));
    };

    constexpr size_t All = 1000, FramesPerMessage = 5;
    PathLink&        link = PathLink::Instance();
    Json::List       batch;
    const auto       sendBatch = [&] {
        // The exchange empties the batch as it is sent, so the next frame starts a new message. An
        // empty batch sends nothing.
        if (!batch.empty()) link.SendFrameInfo_Test(Json().Set("frames", std::exchange(batch, {})).Write());
    };
    for (const FrameData& frame : m_frameDatas) {
        if (!IsWorthSaving(frame)) continue;
        if (form == Form::Pin100) {
            // The throw after a strike or spare in the last frame goes alone.
            const bool hasBonus = frame.listRoundData.size() > 2;
            link.SendFrameInfo_PinExpansion(Json().Set("frames", Json::List{frameText(frame, 0, 2, false)}).Write());
            // A third round counts as the bonus throw and goes in a message of its own with the
            // flag set, after the first two.
            if (hasBonus) link.SendFrameInfo_PinExpansion(Json().Set("frames", Json::List{frameText(frame, 2, 1, true)}).Write());
        } else if (form == Form::QuickFire) {
            link.SendFrameInfo_Test(Json()
                                        .Set("stagetype", "eStageType_QuickFire")
                                        .Set("frames", Json::List{frameText(frame, 0, All, false)})
                                        .Write());
        } else {
            batch.push_back(frameText(frame, 0, All, false));
            // Twelve worthy frames leave as messages of five, five and two, the last one through
            // the call after the loop.
            if (batch.size() == FramesPerMessage) sendBatch();
        }
    }
    sendBatch();
    // Stored even if no frame was worth sending, so the delay starts again after each pass that
    // gets this far. The time is the one read at the start of Save.
    Preferences::Set(playerpref_recordtime, now);
}

}  // namespace bowling
