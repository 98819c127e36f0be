// The rival's throws, as they arrive.
#pragma once

#include "simulation/paths/BowlingNetworkObject.h"
#include "simulation/paths/PathLink.h"

namespace bowling {

/// Hands each sample to the ball or pin of its lane that it moves. Sits in the rack.
class PathReceiver : public SceneComponent {
public:
    /// Shows the rival's next throw, from its first sample on.
    virtual void View();
    /// Forgets what has not been shown yet.
    void ClearNetworkObjListInfo();
    /// Is the throw still being shown?
    bool IsLeftBuffer() const;
    bool IsView() const { return m_isView; }

protected:
    void Step() override;
    /// Takes the place of whoever heard of the rival's throws before.
    void Listen();
    /// The ball, and the pins of the arrangement that stands now.
    void FindObjects();

    virtual BowlingNetworkObject* Ball() const = 0;
    virtual Vec3                  Offset() const { return {}; }  ///< of this lane from the one on which the rival played
    virtual void                  OnPinPath() {}

    std::vector<Ref<BowlingNetworkObject>> pinNetworkObjects;  // in the order of the rack
    Ref<BowlingNetworkObject>              m_ball;
    bool                                   m_isView = false;
    /// A whole throw of an automatic player, until it is shown.
    struct BinaryPath {
        bool        isClassic = false;
        std::string ball, pins;
    };
    std::optional<BinaryPath> m_binaryPath;

private:
    void PlayBinaryData();

    void NotifyBallPath(int nTargetPID, int index, Vec3 position, Quat rotation);
    void NotifyPinPath(int nTargetPID, int index, const PathLink::Places& positions, const PathLink::Turns& rotations);
    void NotifyNewBallPath(int nTargetPID, float time, Vec3 position);
    void NotifyTrickShotBallPath(int nTargetPID, float time, Vec3 position, float ani_time, const CCollisionObstacle& event);
    void NotifyNewPinPath(int nTargetPID, float time, const PathLink::Places& positions, const PathLink::Turns& rotations);
    void NotifyBinaryRoundPath(int nTargetPID, bool isClassic, const std::string& ballData, const std::string& pinData);
};

}  // namespace bowling
