/*
 * Sends the ball and the pins of a throw to the server as packed samples, and unpacks the samples
 * that arrive for the callbacks inherited from PathLink. Place and time go through one pair of
 * conversions and angles through another, so a change on the packing side needs its match on the
 * unpacking side. The timed sends for ball and pins choose their message by mode, and the
 * tournament's goes without the player's own number. Listen binds both modes to the same two
 * handlers, so the listeners cannot tell them apart.
 */
#include "net/game/PathTopic.h"

#include "core/GameManager.h"
#include "core/Utility.h"
#include "modes/obstacles/HurdleManager.h"
#include "net/game/Sending.h"

namespace bowling {

using namespace Utility;

// ---- places and turns as the wire has them -------------------------------------------------------------------------

CBowlingVector PathTopic::TransformToBowlingVector(const Object& object) {
    // The turn goes as three Euler angles, and through another conversion than the place.
    // BowlingVectorToTransform has to undo each with its own counterpart.
    const Vec3 place = object.Position(), turn = object.Rotation().EulerAngles();
    return {FloatToShort(place.x),      FloatToShort(place.y),      FloatToShort(place.z),
            FloatToShotNoPoint(turn.x), FloatToShotNoPoint(turn.y), FloatToShotNoPoint(turn.z)};
}
// Leaves the turn out, so a receiver of this sample learns where the ball is but not how it is
// turned.
CNewBowlingVector PathTopic::TransformToNewBowlingVector(const Object& object) {
    const Vec3 place = object.Position();
    return {FloatToShort(place.x), FloatToShort(place.y), FloatToShort(place.z)};
}
// Gives back place and rotation only as exactly as the packed numbers hold them.
std::pair<Vec3, Quat> PathTopic::BowlingVectorToTransform(const CBowlingVector& sample) {
    return {
        {ShortToFloat(sample.fPosX), ShortToFloat(sample.fPosY), ShortToFloat(sample.fPosZ)},
        Quat::Euler({ShortToFloatNoPoint(sample.fRotX), ShortToFloatNoPoint(sample.fRotY), ShortToFloatNoPoint(sample.fRotZ)})};
}
Vec3 PathTopic::NewBowlingVectorToVector(const CNewBowlingVector& sample) {
    return {ShortToFloat(sample.fPosX), ShortToFloat(sample.fPosY), ShortToFloat(sample.fPosZ)};
}

// Keeps the order of the pins. No number of a pin is added, so only the position in the list tells
// one from another. The pointers are followed unchecked and must not be null.
static std::vector<CBowlingVector> Pack(std::span<Object* const> pins) {
    std::vector<CBowlingVector> samples;
    samples.reserve(pins.size());
    for (const Object* pin : pins) samples.push_back(PathTopic::TransformToBowlingVector(*pin));
    return samples;
}

// Makes two lists that run in parallel: entry 2 of the places and entry 2 of the turns belong to
// the same pin. An empty message gives two empty lists.
static std::pair<PathLink::Places, PathLink::Turns> Unpack(const std::vector<CBowlingVector>& samples) {
    std::pair<PathLink::Places, PathLink::Turns> pins;
    for (const CBowlingVector& sample : samples) {
        const auto [place, turn] = PathTopic::BowlingVectorToTransform(sample);
        pins.first.push_back(place);
        pins.second.push_back(turn);
    }
    return pins;
}

// ---- to the rival --------------------------------------------------------------------------------------------------

void PathTopic::NewSendBallPath(float time, const Object& ball) {
    if (GameManager::Instance()->IsTournament())
        Send(&C2GS::NotifyThrowBallPathForTournament, FloatToShort(time), TransformToNewBowlingVector(ball));
    else
        Send(&C2GS::NewSendBallPath, OwnPID(), FloatToShort(time), TransformToNewBowlingVector(ball));
}
void PathTopic::SendTrickShotBallPath(float time, const Object& ball, const CCollisionObstacle& event_obstacle) {
    if (!GameManager::Instance()->IsTrickShot()) return;
    // The hurdles' play time is read while sending, so it belongs to the same moment as the ball's
    // place.
    Send(&C2GS::NewSendBallPathForTrickShot, OwnPID(), FloatToShort(time), TransformToNewBowlingVector(ball),
         HurdleManager::Instance()->GetHurdlePlayTime(), event_obstacle);
}
void PathTopic::NewSendPinPath(float time, std::span<Object* const> pins) {
    // No message goes out when there are no pins to tell of. SendPinPath has no such check and
    // would send an empty list.
    if (pins.empty()) return;
    if (GameManager::Instance()->IsTournament())
        Send(&C2GS::NotifyFallPinPathForTournament, FloatToShort(time), Pack(pins));
    else
        Send(&C2GS::NewSendPinPath, OwnPID(), FloatToShort(time), Pack(pins));
}
// The index goes over as it is, without the conversion that times get, and the sample includes the
// ball's turn.
void PathTopic::SendBallPath(int16_t pathIndex, const Object& ball) {
    Send(&C2GS::SendBallPath, OwnPID(), pathIndex, TransformToBowlingVector(ball));
}
void PathTopic::SendPinPath(int16_t pathIndex, std::span<Object* const> pins) {
    Send(&C2GS::SendPinPath, OwnPID(), pathIndex, Pack(pins));
}

void PathTopic::SendFrameInfo_Test(const std::string& strFrameInfo) { Send(&C2GS::SendFrameInfo_Test, strFrameInfo); }
void PathTopic::SendFrameInfo_PinExpansion(const std::string& strFrameInfo) {
    Send(&C2GS::SendFrameInfo_PinExpansion, strFrameInfo);
}

// ---- from the rival ------------------------------------------------------------------------------------------------

void PathTopic::Listen(OrventoGS2C::Stub& server) {
    // This handler and the next hold the topic itself, so it has to live as long as the stub can
    // call them.
    const auto onPins = [this](int32_t thrower, int16_t time, const std::vector<CBowlingVector>& samples) {
        const auto [places, turns] = Unpack(samples);
        NotifyNewPinPath(thrower, ShortToFloat(time), places, turns);
    };
    const auto onBall = [this](int32_t thrower, int16_t time, const CNewBowlingVector& sample) {
        NotifyNewBallPath(thrower, ShortToFloat(time), NewBowlingVectorToVector(sample));
    };
    server.NotifyNewBallPath.Bind(onBall);
    server.NotifyThrowBallPathForTournament.Bind(onBall);
    server.NotifyNewPinPath.Bind(onPins);
    server.NotifyFallPinPathForTournament.Bind(onPins);
    // Needs a handler of its own, since this message brings the animation time and the obstacle as
    // well.
    server.NotifyNewBallPathForTrickShot.Bind([this](int32_t thrower, int16_t time, const CNewBowlingVector& sample,
                                                     float fAniTime, const CCollisionObstacle& obstacle) {
        NotifyTrickShotBallPath(thrower, ShortToFloat(time), NewBowlingVectorToVector(sample), fAniTime, obstacle);
    });
    server.NotifyBallPath.Bind([this](int32_t thrower, int16_t index, const CBowlingVector& sample) {
        const auto [place, turn] = BowlingVectorToTransform(sample);
        NotifyBallPath(thrower, index, place, turn);
    });
    server.NotifyPinPath.Bind([this](int32_t thrower, int16_t index, const std::vector<CBowlingVector>& samples) {
        const auto [places, turns] = Unpack(samples);
        NotifyPinPath(thrower, index, places, turns);
    });
    server.NotifyBinaryRoundPath.Tell(NotifyBinaryRoundPath);
    // The listener expects a flag in second place that this message does not have, so it is filled
    // in as true.
    server.NotifyBinaryTurnPathForTournament.Bind([this](int32_t thrower, const std::string& ball, const std::string& pins) {
        NotifyBinaryRoundPath(thrower, true, ball, pins);
    });
    server.NotifyChangeStage.Tell(SetNotifyChangeStage);
}

}  // namespace bowling
