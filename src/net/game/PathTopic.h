// The throws of two players on their way between the alleys.
#pragma once

#include "simulation/paths/PathLink.h"

namespace bowling {

namespace OrventoGS2C {
class Stub;
}

/// Packs samples into hundredths of a unit or second and whole degrees, and unpacks those of the rival.
class PathTopic : public PathLink {
public:
    void NewSendBallPath(float time, const Object& ball) override;
    /// Only in the modes with trick shots.
    void SendTrickShotBallPath(float time, const Object& ball, const CCollisionObstacle& event_obstacle) override;
    void NewSendPinPath(float time, std::span<Object* const> pins) override;
    void SendFrameInfo_Test(const std::string& strFrameInfo) override;
    void SendFrameInfo_PinExpansion(const std::string& strFrameInfo) override;

    // ---- by number of the sample instead of time
    void SendBallPath(int16_t pathIndex, const Object& ball);
    void SendPinPath(int16_t pathIndex, std::span<Object* const> pins);

    static CBowlingVector        TransformToBowlingVector(const Object& object);
    static CNewBowlingVector     TransformToNewBowlingVector(const Object& object);
    static std::pair<Vec3, Quat> BowlingVectorToTransform(const CBowlingVector& sample);
    static Vec3                  NewBowlingVectorToVector(const CNewBowlingVector& sample);

protected:
    void Listen(OrventoGS2C::Stub& server);
};

}  // namespace bowling
