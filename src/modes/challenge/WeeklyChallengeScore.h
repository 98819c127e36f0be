// How many points clear each weekly challenge.
#pragma once

#include "core/SceneComponent.h"

#include <map>

namespace bowling {

class WeeklyChallengeScore : public OVSingleton<WeeklyChallengeScore> {
public:
    static constexpr const char* WCClearScore_filename = "New_RefWCClearScore.xts";

    void Load();
    /// The one challenge of the game without a network.
    void LoadOffLine() { m_DicWeeklyChallengeScore = {{1, 50}}; }
    /// 0 if there is no such challenge.
    int GetWeeklyChallengeScore(int nID) const;

private:
    std::map<int, int> m_DicWeeklyChallengeScore;
};

}  // namespace bowling
