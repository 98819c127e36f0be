/*
 * Records how bodies move and plays the samples back in two ways. RecordObject counts physics
 * steps and interpolates between samples, while RecordPlayerObject sets a sample once its second
 * has come and lets the physics go on from there. BowlingRecordObject drives one recorder for the
 * ball and one for each pin: StopRecord() stores their samples as Base64 texts, PlayNext() turns
 * the texts of the next throw back into samples, and the whole list can be written to JSON and
 * read again.
 */
#include "simulation/paths/RecordObject.h"

#include "core/TimeHelper.h"
#include "engine/formats/Base64.h"
#include "engine/formats/Json.h"
#include "engine/physics/Body.h"

#include <cstring>

namespace bowling {

COMPONENT(RecordTool, Component)
COMPONENT(RecordObject, RecordTool)
COMPONENT(RecordPlayerObject, RecordTool)
COMPONENT(BowlingRecordObject, Component)

RecordInfo RecordTool::Current(int time) const {
    // A target without a Body is recorded with zero velocity and spin.
    const Body* body = Target().Get<Body>();
    return {time, Target().Position(), Target().Rotation(), body ? body->Velocity() : Vec3(), body ? body->Spin() : Vec3()};
}

void RecordTool::Apply(const RecordInfo& info) const {
    Target().SetPosition(info.position);
    Target().SetRotation(info.rotation);
    if (Body* body = Target().Get<Body>()) {
        body->SetVelocity(info.velocity);
        body->SetSpin(info.angularVelocity);
    }
}

// ---- by steps ------------------------------------------------------------------------------------------------------

void RecordObject::StartRecord() {
    m_lRecordInfo.clear();
    m_updateCount = 0;
    // The first sample is taken at once with time 0, before any physics step is counted.
    m_isRecording = true;
    RecordCurrent();
}

void RecordObject::Play(const std::vector<RecordInfo>& recordInfos) {
    // The samples are copied into the queue, so the recorder's own list survives being played.
    // Recording ends here because both modes share m_updateCount.
    m_qPlayInfo.assign(recordInfos.begin(), recordInfos.end());
    m_lastPlayInfo.reset();
    m_updateCount = m_nextRecordTime = 0;
    m_isRecording                    = false;
    m_isPlaying                      = true;
}

void RecordObject::PhysicsStep() {
    if (m_isRecording) {
        // With a recordDelayTime of 5 the samples fall on steps 0, 5, 10 and so on.
        if (m_updateCount >= m_nextRecordTime) RecordCurrent();
    } else if (m_isPlaying) {
        UpdatePlay();
    }
    ++m_updateCount;
}

/// Of a run of samples that are alike only the first of all and the latest stay.
void RecordObject::RecordCurrent() {
    const RecordInfo now    = Current(m_updateCount);
    const auto       isSame = [&](const RecordInfo& last) {
        return Approximately(last.position, now.position) && Angle(last.rotation, now.rotation) < 0.01f &&
               Approximately(last.velocity, now.velocity) && Approximately(last.angularVelocity, now.angularVelocity);
    };
    // The first sample is never removed, since playing starts from it. A body at rest from the
    // start with a delay of 5 gives the times {0}, {0, 5}, {0, 10}, {0, 15}: the list stays at two
    // entries however long the rest lasts.
    if (m_lRecordInfo.size() > 1 && isSame(m_lRecordInfo.back())) m_lRecordInfo.pop_back();
    m_lRecordInfo.push_back(now);
    m_nextRecordTime = m_updateCount + recordDelayTime;
}

void RecordObject::UpdatePlay() {
    // The first call takes the first sample whatever its time. After that a sample is taken when
    // its step is reached, at most one in each call.
    if (!m_qPlayInfo.empty() && (!m_lastPlayInfo || m_updateCount >= m_qPlayInfo.front().time)) {
        m_lastPlayInfo = m_qPlayInfo.front();
        m_qPlayInfo.pop_front();
    }
    // Playing ends when no sample is left to move towards. This also covers an empty list, where
    // m_lastPlayInfo is still unset and must not be read below.
    if (m_qPlayInfo.empty()) return StopPlay();
    const RecordInfo &last = *m_lastPlayInfo, &next = m_qPlayInfo.front();
    // Between samples at steps 10 and 15, step 12 gives t = (12 - 10) / (15 - 10) = 0.4.
    const float t = InverseLerp(static_cast<float>(last.time), static_cast<float>(next.time), static_cast<float>(m_updateCount));
    Apply({m_updateCount, Lerp(last.position, next.position, t), Lerp(last.rotation, next.rotation, t),
           Lerp(last.velocity, next.velocity, t), Lerp(last.angularVelocity, next.angularVelocity, t)});
}

// ---- by seconds ----------------------------------------------------------------------------------------------------

void RecordPlayerObject::Play(const std::vector<RecordInfo>& recordInfos) {
    m_qRecordInfo.assign(recordInfos.begin(), recordInfos.end());
    m_playStartTime = TimeHelper::time();
    m_isPlaying     = true;
}

float RecordPlayerObject::CurrentPlayTime() const { return m_isPlaying ? TimeHelper::DurationTime(m_playStartTime) : 0; }

void RecordPlayerObject::PhysicsStep() {
    // At most one sample is set in each physics step, so several that are due at once follow one
    // another over the next steps. After the last one m_isPlaying stays true, and
    // CurrentPlayTime() runs on until Stop().
    if (!m_isPlaying || m_qRecordInfo.empty() || CurrentPlayTime() < static_cast<float>(m_qRecordInfo.front().time)) return;
    // A frozen body could not follow the velocity and spin that it is given next.
    if (Body* body = Target().Get<Body>()) body->freeze = Freeze::None;
    Apply(m_qRecordInfo.front());
    m_qRecordInfo.pop_front();
}

// ---- whole throws --------------------------------------------------------------------------------------------------

static std::vector<std::string> MakeSerializeList(const RecordObject* recorder) {
    // The texts hold the raw bytes of RecordInfo. Changing the order or types of its fields makes
    // saved texts unreadable or wrong, even if the size stays at 56 bytes.
    std::vector<std::string> texts;
    if (recorder)
        for (const RecordInfo& info : recorder->GetRecordData())
            texts.push_back(ToBase64({reinterpret_cast<const char*>(&info), sizeof info}));
    return texts;
}

/// What is no sample is left out.
static std::vector<RecordInfo> MakeRecordInfo(const std::vector<std::string>& texts) {
    // The length is checked before an entry is added, so memcpy finds exactly as many bytes as it
    // copies.
    std::vector<RecordInfo> infos;
    for (const std::string& text : texts)
        if (const auto bytes = FromBase64(text); bytes && bytes->size() == sizeof(RecordInfo))
            std::memcpy(static_cast<void*>(&infos.emplace_back()), bytes->data(), sizeof(RecordInfo));
    return infos;
}

void BowlingRecordObject::StartRecord() {
    if (recordObjectBall) recordObjectBall->StartRecord();
    for (RecordObject* pin : recordObjectPins) pin->StartRecord();
}

void BowlingRecordObject::StopRecord() {
    if (recordObjectBall) recordObjectBall->StopRecord();
    // This reference into m_listSaveDatas holds only as long as nothing else is added to that
    // list, which the loop below respects. Without a ball recorder the ball's list is empty.
    RecordData& data = m_listSaveDatas.emplace_back(RecordData{MakeSerializeList(recordObjectBall), {}});
    for (RecordObject* pin : recordObjectPins) {
        pin->StopRecord();
        data.pinDatas.push_back(MakeSerializeList(pin));
    }
}

bool BowlingRecordObject::PlayNext() {
    if (m_nextPlayIndex >= m_listSaveDatas.size()) return false;
    const RecordData& data = m_listSaveDatas[m_nextPlayIndex++];
    if (recordObjectBall) recordObjectBall->Play(MakeRecordInfo(data.ballData));
    // Pins are matched by their place in the list, so recordObjectPins must keep the order it had
    // during recording. Surplus entries on either side are ignored.
    for (size_t i = 0; i < std::min(data.pinDatas.size(), recordObjectPins.size()); ++i)
        recordObjectPins[i]->Play(MakeRecordInfo(data.pinDatas[i]));
    return true;
}

std::string BowlingRecordObject::GetJsonRecordData() const {
    const auto listOf = [](const Samples& samples) { return Json::List(samples.begin(), samples.end()); };
    // The result has the form {"turn": [{"ball": [text, ...], "pins": [[text, ...], ...]}, ...]},
    // which SetSaveData() reads back.
    Json::List turns;
    for (const RecordData& data : m_listSaveDatas) {
        Json::List pins;
        for (const Samples& pin : data.pinDatas) pins.push_back(listOf(pin));
        turns.push_back(Json().Set("ball", listOf(data.ballData)).Set("pins", std::move(pins)));
    }
    return Json().Set("turn", std::move(turns)).Write();
}

void BowlingRecordObject::SetSaveData(std::string_view jsonData) {
    // The old throws go before the text is parsed, so text that is no JSON leaves the list empty.
    Clear();
    const auto data = Json::Parse(jsonData);
    if (!data) return;
    const auto samplesOf = [](const Json& list) {
        Samples samples;
        for (const Json& text : list.Items()) samples.push_back(text.Text());
        return samples;
    };
    for (const Json& turn : (*data)["turn"].Items()) {
        RecordData& one = m_listSaveDatas.emplace_back(RecordData{samplesOf(turn["ball"]), {}});
        for (const Json& pin : turn["pins"].Items()) one.pinDatas.push_back(samplesOf(pin));
    }
}

}  // namespace bowling
