// The wire between the alleys of two players.
#pragma once

#include "engine/math/Maths.h"
#include "engine/objects/Action.h"
#include "protocol/PathRecords.h"

#include <span>

namespace engine {
class Object;
}

namespace bowling {

using namespace engine;

/// Takes the samples of this client's throws and brings those of the rival. The facade of the game server implements it
/// and puts itself in use; until then what is sent goes nowhere. Times are in seconds since the throw began.
class PathLink {
public:
    PathLink()                = default;
    PathLink(const PathLink&) = delete;
    virtual ~PathLink();

    static PathLink& Instance();
    /// In place of the one before.
    void Use();

    // ---- to the rival
    virtual void NewSendBallPath(float time, const Object& ball) { (void)time, (void)ball; }
    virtual void SendTrickShotBallPath(float time, const Object& ball, const CCollisionObstacle& event) {
        (void)time, (void)ball, (void)event;
    }
    virtual void NewSendPinPath(float time, std::span<Object* const> pins) { (void)time, (void)pins; }

    // ---- to the server: throws that were recorded, as JSON
    virtual void SendFrameInfo_Test(const std::string& strFrameInfo) { (void)strFrameInfo; }
    virtual void SendFrameInfo_PinExpansion(const std::string& strFrameInfo) { (void)strFrameInfo; }

    // ---- from the rival: one listener each, whoever set it last. First comes the number of the thrower.
    using Places = std::vector<Vec3>;
    using Turns  = std::vector<Quat>;
    Action<int, int, Vec3, Quat>                               NotifyBallPath;  ///< by physics step, as the next
    Action<int, int, const Places&, const Turns&>              NotifyPinPath;
    Action<int, float, Vec3>                                   NotifyNewBallPath;
    Action<int, float, Vec3, float, const CCollisionObstacle&> NotifyTrickShotBallPath;
    Action<int, float, const Places&, const Turns&>            NotifyNewPinPath;       ///< of the pins that are there
    Action<int, bool, const std::string&, const std::string&>  NotifyBinaryRoundPath;  ///< classic? ball and pins
    Action<uint8_t>                                            SetNotifyChangeStage;   ///< 1: the rival's game is paused
};

}  // namespace bowling
