// Samples of a throw, as the thrower's client takes them and the opponent's client replays them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace bowling {

/// Place and turn of a ball or a pin: hundredths of a unit and whole degrees.
struct CBowlingVector {
    int16_t fPosX = 0, fPosY = 0, fPosZ = 0;
    int16_t fRotX = 0, fRotY = 0, fRotZ = 0;
};

/// Place of a ball in hundredths of a unit.
struct CNewBowlingVector {
    int16_t fPosX = 0, fPosY = 0, fPosZ = 0;
};

/// The obstacle that the ball set off at a sample.
struct CCollisionObstacle {
    int32_t i32ObstacleID = 0;  ///< negative: none
    float   fAniTime      = 0;
    float   fEffectValue  = 0;
};

// These travel in no message.
struct CGameRule {
    uint8_t m_btFrame = 0;  ///< frames of a game
};
struct AIFrameRecord {
    uint8_t           btSequence = 0, btCurPinFallCnt = 0;
    std::string       strBallPath, strPinPath;
    std::vector<bool> listPinState;
};

}  // namespace bowling
