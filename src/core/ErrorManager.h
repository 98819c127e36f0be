// How far the start got, for the small print of notices: one dot for each step.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class ErrorManager : public OVSingleton<ErrorManager> {
public:
    void SetErrorState(int num) {
        if (num >= 0) m_error_state = num;
    }
    std::string GetErrorString() const { return std::string(static_cast<size_t>(m_error_state), '.'); }

private:
    int m_error_state = 0;
};

}  // namespace bowling
