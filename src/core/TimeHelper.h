// The clocks as the game names them, and small stopwatches on them.
#pragma once

#include "engine/loop/Time.h"

#include <algorithm>

namespace bowling {

// Everything here is static, and the time scale belongs to the engine, so a change made through
// one caller is felt by all who read the game clock. Slowing and pausing set the same scale; Pause
// keeps the earlier value for Resume.
class TimeHelper {
public:
    static double time() { return engine::Time::Now(); }
    static double realtimeSinceStartup() { return engine::Time::Real(); }
    static float  updateDeltaTime() { return engine::Time::Delta(); }
    static float  fixedDeltaTime() { return engine::Time::PhysicsStep(); }
    static float  timeScale() { return engine::Time::Scale(); }
    // The subtraction is done in double and narrowed afterwards, so a short span stays exact late
    // in a long session. The parameter hides the method of the same name, hence the qualified
    // call.
    static float  DurationTime(double time) { return static_cast<float>(TimeHelper::time() - time); }

    static void SlowTime() { engine::Time::SetScale(0.1f); }
    static void NormalTime() { engine::Time::SetScale(1); }
    static void Reset() { NormalTime(); }
    /// Stands still until Resume; pausing twice is the same as once.
    static void Pause() {
        // A second Pause finds scale 0 and must not store it, or Resume would stand still. After
        // SlowTime, two pauses and one Resume, the scale is 0.1 again.
        if (timeScale() > 0) m_fPauseTimeScale = timeScale();
        engine::Time::SetScale(0);
    }
    static void Resume() {
        // If somebody set another scale during the pause, that one stays.
        if (timeScale() == 0) engine::Time::SetScale(m_fPauseTimeScale);
    }

    static constexpr float ConvertDaysToSeconds(int days) { return static_cast<float>(days) * 86400; }

private:
    inline static float m_fPauseTimeScale = 1;
};

/// Runs on the real clock, also while the game stands still.
class IgnoreTimeScaleTimer {
public:
    void Play() { m_fStartTime = TimeHelper::realtimeSinceStartup(), m_fLastPauseTime = 0; }
    void Stop() { m_fStartTime = m_fLastPauseTime = 0; }
    void Pause() { m_fLastPauseTime = TimeHelper::realtimeSinceStartup(); }
    void Resume() {
        if (m_fLastPauseTime > 0) m_fStartTime += TimeHelper::realtimeSinceStartup() - m_fLastPauseTime;
    }
    bool  IsPlaying() const { return m_fStartTime > 0; }
    float time() const { return IsPlaying() ? static_cast<float>(TimeHelper::realtimeSinceStartup() - m_fStartTime) : 0; }

private:
    // In double, as seconds since the start outgrow a float's fine steps. A start of 0 means
    // stopped, which is what IsPlaying tests.
    double m_fStartTime = 0, m_fLastPauseTime = 0;
};

/// Play time against a limit, on the game clock.
class LimitGameTimer {
public:
    void  SetLimitTime(float fLimitTime) { m_fLimitTime = fLimitTime; }
    float LimitTime() const { return m_fLimitTime; }
    void  AddLimitTime(float time) {
         // A limit of 0 is not extended: it has to be set first.
         if (m_fLimitTime > 0) m_fLimitTime += time;
    }
    void Play() {
        m_isPlay          = true;
        m_fPlayStartTime  = TimeHelper::time();
        m_fPauseStartTime = m_fLastStopTime = 0;
    }
    void Pause() {
        // The guard keeps the first moment of a pause when Pause is called again; otherwise the
        // time between both calls would count as played.
        if (m_isPlay && !IsPause()) m_fPauseStartTime = TimeHelper::time();
    }
    void Resume() {
        if (!IsPause()) return;
        // Moving the start by the length of the pause takes the pause out of the sum. Started at
        // 5, paused at 8, resumed at 12: the start becomes 9, and at 13 CurrentTime gives 4.
        m_fPlayStartTime += TimeHelper::time() - m_fPauseStartTime;
        m_fPauseStartTime = 0;
    }
    void Stop() {
        // Must come first, because CurrentTime reads the fields cleared below. A second Stop gets
        // the stored time back and so keeps it.
        m_fLastStopTime  = CurrentTime();
        m_isPlay         = false;
        m_fPlayStartTime = m_fPauseStartTime = 0;
    }
    bool  IsPlaying() const { return m_isPlay; }
    bool  IsPause() const { return m_isPlay && m_fPauseStartTime > 0; }
    float CurrentTime() const {
        if (!m_isPlay) return m_fLastStopTime;
        return static_cast<float>(std::max(0., (IsPause() ? m_fPauseStartTime : TimeHelper::time()) - m_fPlayStartTime));
    }
    float RemainTime() const { return std::max(0.f, m_fLimitTime - CurrentTime()); }

private:
    float  m_fLimitTime = 0, m_fLastStopTime = 0;
    double m_fPlayStartTime = 0, m_fPauseStartTime = 0;
    bool   m_isPlay = false;
};

/// Played rounds against a limit.
class LimitGameCount {
public:
    // A new limit also begins the count anew, while AddLimitCount leaves the played rounds as they
    // are.
    void SetLimitCount(int count) { m_iLimitCount = count, m_iCurrentCount = 0; }
    void PlayRound() { ++m_iCurrentCount; }
    void AddLimitCount(int count) {
        if (m_iLimitCount > 0) m_iLimitCount += count;
    }
    int CurrentCount() const { return m_iCurrentCount; }
    int LimitCount() const { return m_iLimitCount; }
    int RemainCount() const { return std::max(0, m_iLimitCount - m_iCurrentCount); }

private:
    int m_iLimitCount = 0, m_iCurrentCount = 0;
};

}  // namespace bowling
