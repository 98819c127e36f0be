/*
 * Passes what arrives from the rival on to the ball and pins of this lane. Listen() binds the
 * handlers to the link in use, and View() looks the ball and pins up anew. Single samples go
 * straight to the objects that were looked up last. A whole throw is decoded on arrival and waits
 * in m_binaryPath until Step() finds that View() has been called; its pins then take the same way
 * as single samples.
 */
#include "simulation/paths/PathReceiver.h"

#include "simulation/paths/BowlingPlayRecorder.h"
#include "simulation/pins/BowlingPins.h"

namespace bowling {

COMPONENT(PathReceiver, Component)

void PathReceiver::FindObjects() {
    m_ball = Ball();
    pinNetworkObjects.clear();
    if (const auto* rack = Owner()->GetAbove<BowlingPins>())
        for (const BowlingPin* pin : rack->Pins()) pinNetworkObjects.emplace_back(pin->Owner()->Get<BowlingNetworkObject>());
    // Pins without a BowlingNetworkObject drop out, so a place in this list can differ from the
    // pin's place in the rack.
    std::erase_if(pinNetworkObjects, [](const auto& pin) { return !pin; });
}

void PathReceiver::View() {
    FindObjects();
    m_isView = true;
    if (m_ball) m_ball->View();
    for (BowlingNetworkObject* pin : pinNetworkObjects) pin->View();
}

void PathReceiver::ClearNetworkObjListInfo() {
    if (m_ball) m_ball->ClearNetworkObjListInfo();
    for (BowlingNetworkObject* pin : pinNetworkObjects)
        if (pin) pin->ClearNetworkObjListInfo();
}

bool PathReceiver::IsLeftBuffer() const {
    const auto isLeft = [](const BowlingNetworkObject* object) { return object && object->IsLeftBuffer(); };
    return isLeft(m_ball) || std::any_of(pinNetworkObjects.begin(), pinNetworkObjects.end(), isLeft);
}

void PathReceiver::Listen() {
    PathLink& link               = PathLink::Instance();
    link.NotifyBallPath          = Bind<&PathReceiver::NotifyBallPath>(this);
    link.NotifyPinPath           = Bind<&PathReceiver::NotifyPinPath>(this);
    link.NotifyNewBallPath       = Bind<&PathReceiver::NotifyNewBallPath>(this);
    link.NotifyTrickShotBallPath = Bind<&PathReceiver::NotifyTrickShotBallPath>(this);
    link.NotifyNewPinPath        = Bind<&PathReceiver::NotifyNewPinPath>(this);
    link.NotifyBinaryRoundPath   = Bind<&PathReceiver::NotifyBinaryRoundPath>(this);
}

// ---- sample by sample ----------------------------------------------------------------------------------------------

void PathReceiver::NotifyBallPath(int, int index, Vec3 position, Quat rotation) {
    if (m_ball) m_ball->SetTransform(index, position + Offset(), rotation);
}

void PathReceiver::NotifyNewBallPath(int, float time, Vec3 position) {
    if (m_ball) m_ball->SetNewTransform(time, position + Offset(), {});
}

void PathReceiver::NotifyTrickShotBallPath(int, float time, Vec3 position, float ani_time, const CCollisionObstacle& event) {
    if (!m_ball) return;
    // These come as they are from the rival's client. No obstacle makes the ball so large, shakes the picture so hard or takes
    // so many seconds.
    constexpr float Strongest = 4, Longest = 10;
    // NaN fails these comparisons too, so such an event is replaced by {-1, 0, 0} like one that is
    // too strong or too long. The position of the ball is passed on in either case.
    const bool      isEvent = std::fabs(event.fEffectValue) <= Strongest && std::fabs(event.fAniTime) <= Longest;
    m_ball->SetTrickShotTransform(time, position + Offset(), {}, std::isfinite(ani_time) ? ani_time : -1,
                                  isEvent ? event : CCollisionObstacle{-1, 0, 0});
}

void PathReceiver::NotifyPinPath(int, int index, const PathLink::Places& positions, const PathLink::Turns& rotations) {
    // The three lists may differ in length: with 10 positions, 10 rotations and 9 pins, only the
    // first 9 samples are used.
    const size_t count = std::min({positions.size(), rotations.size(), pinNetworkObjects.size()});
    for (size_t i = 0; i < count; ++i)
        if (auto* pin = pinNetworkObjects[i].Get()) pin->SetTransform(index, positions[i] + Offset(), rotations[i]);
    OnPinPath();
}

void PathReceiver::NotifyNewPinPath(int, float time, const PathLink::Places& positions, const PathLink::Turns& rotations) {
    const size_t count = std::min(positions.size(), rotations.size());
    size_t       next  = 0;
    // The samples leave out pins that are gone, so they are dealt to the active pins in order. If
    // the second of three pins is inactive, sample 0 goes to the first pin and sample 1 to the
    // third. Counting by the pin's index instead would move the wrong pins.
    for (BowlingNetworkObject* pin : pinNetworkObjects) {
        if (next == count) break;
        if (!pin || !pin->IsActive()) continue;
        pin->SetNewTransform(time, positions[next] + Offset(), rotations[next]);
        ++next;
    }
    OnPinPath();
}

// ---- whole throws --------------------------------------------------------------------------------------------------

void PathReceiver::NotifyBinaryRoundPath(int, bool isClassic, const std::string& ballData, const std::string& pinData) {
    // Both parts must decode before anything is stored. A good throw replaces one that still
    // waits; a damaged one leaves it as it is.
    auto ball = BowlingPlayRecorder::DecodePath(ballData), pins = BowlingPlayRecorder::DecodePath(pinData);
    if (ball && pins)
        m_binaryPath = {isClassic, std::move(*ball), std::move(*pins)};
    else
        LogWarning("a recorded throw that arrived is damaged; it is not shown");
}

void PathReceiver::Step() {
    if (m_isView && m_binaryPath) PlayBinaryData();
}

void PathReceiver::PlayBinaryData() {
    // Emptied before the data is read, so a throw that cannot be read is dropped and not tried
    // again at each step. The caller has checked that there is one.
    const BinaryPath path = *std::exchange(m_binaryPath, {});
    const auto       ball = BowlingPlayRecorder::BallPathDataDeserialize(path.isClassic, path.ball);
    const auto       pins = BowlingPlayRecorder::PinPathDataDeserialize(path.isClassic, path.pins);
    if (!ball || !pins) return LogWarning("a recorded throw that arrived is no path of this lane; it is not shown");

    // Ball and pins have both been read by now, so a throw with only one good half moves nothing.
    for (const auto& sample : *ball) {
        if (!m_ball) break;
        const Vec3 position = sample.places[0].position + Offset();
        const Quat rotation = Quat::Euler(sample.places[0].angles);
        path.isClassic ? m_ball->SetTransform(sample.index, position, rotation)
                       : m_ball->SetNewTransform(sample.time, position, rotation);
    }
    PathLink::Places positions;
    PathLink::Turns  rotations;
    // These positions stay without Offset(), unlike those of the ball above, because the two
    // handlers below add it; adding it here as well would shift the pins twice.
    for (const auto& sample : *pins) {
        positions.clear(), rotations.clear();
        for (const auto& [position, angles] : sample.places)
            positions.push_back(position), rotations.push_back(Quat::Euler(angles));
        path.isClassic ? NotifyPinPath(0, sample.index, positions, rotations)
                       : NotifyNewPinPath(0, sample.time, positions, rotations);
    }
}

}  // namespace bowling
