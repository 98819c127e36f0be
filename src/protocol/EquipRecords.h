// What a player brings to a match.
#pragma once

#include <cstdint>
#include <string>

namespace bowling {

struct CEquipBallInfo {
    int32_t m_i32BallID = 0;
    uint8_t m_btPower = 0, m_btControl = 0, m_btSpeed = 0;
};
struct CEquipPinInfo {
    int32_t     m_i32ID = 0;
    std::string m_strCollection;
    bool        m_bIsActive = false;  ///< the collection is
};
struct CEquipLaneInfo {
    int32_t     m_i32ID = 0;
    std::string m_strCollection;
    bool        m_bIsActive = false;
};
struct CEquipInteriorInfo {
    int32_t m_i32InteriorID = 0;
};

}  // namespace bowling
