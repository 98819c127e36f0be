// Tools for looking at throws again and again while the physics is tuned. No match uses them.
#pragma once

#include "core/SceneComponent.h"

#include <deque>

namespace bowling {

/// One moment of a body. Saved as it lies in memory, 56 bytes.
struct RecordInfo {
    int32_t time = 0;
    Vec3    position;
    Quat    rotation;
    Vec3    velocity, angularVelocity;
};
static_assert(sizeof(RecordInfo) == 56);

/// What both tools share: the body at work, that of their own object unless another one is named.
class RecordTool : public Component {
protected:
    Object&    Target() const { return recordTarget ? *recordTarget.Get() : *Owner(); }
    RecordInfo Current(int time) const;
    void       Apply(const RecordInfo& info) const;

    Ref<Object> recordTarget;

private:
    FIELDS(OPTIONAL(recordTarget))
};

/// Records a body every few physics steps and moves it along those samples. Times are in steps.
class RecordObject final : public RecordTool {
public:
    void StartRecord();
    void StopRecord() { m_isRecording = false; }
    /// Its own samples, or others.
    void Play() { Play(m_lRecordInfo); }
    void Play(const std::vector<RecordInfo>& recordInfos);
    void StopPlay() { m_isPlaying = false; }

    const std::vector<RecordInfo>& GetRecordData() const { return m_lRecordInfo; }
    bool                           IsRecording() const { return m_isRecording; }
    bool                           IsPlaying() const { return m_isPlaying; }

private:
    void PhysicsStep() override;
    void RecordCurrent();
    void UpdatePlay();

    int                       recordDelayTime = 5, m_updateCount = 0, m_nextRecordTime = 0;
    bool                      m_isRecording = false, m_isPlaying = false;
    std::vector<RecordInfo>   m_lRecordInfo;
    std::deque<RecordInfo>    m_qPlayInfo;
    std::optional<RecordInfo> m_lastPlayInfo;

    FIELDS(recordDelayTime)
};

/// Throws a body from sample to sample and leaves the ways between them to the physics. Times are in seconds.
class RecordPlayerObject final : public RecordTool {
public:
    void  Play(const std::vector<RecordInfo>& recordInfos);
    void  Stop() { m_isPlaying = false; }
    float CurrentPlayTime() const;

private:
    void PhysicsStep() override;

    std::deque<RecordInfo> m_qRecordInfo;
    bool                   m_isPlaying     = false;
    double                 m_playStartTime = 0;
};

/// Records the ball and all pins of one throw after the other, and shows them in that order.
class BowlingRecordObject final : public Component {
public:
    void StartRecord();
    void StopRecord();
    void Clear() { m_listSaveDatas.clear(), m_nextPlayIndex = 0; }
    /// False after the last one.
    bool PlayNext();

    std::string GetJsonRecordData() const;
    void        SetSaveData(std::string_view jsonData);

private:
    using Samples = std::vector<std::string>;  // each one as text
    struct RecordData {
        Samples              ballData;
        std::vector<Samples> pinDatas;
    };

    Ref<RecordObject>              recordObjectBall;
    std::vector<Ref<RecordObject>> recordObjectPins;
    std::vector<RecordData>        m_listSaveDatas;
    size_t                         m_nextPlayIndex = 0;

    FIELDS(recordObjectBall, recordObjectPins)
};

}  // namespace bowling
