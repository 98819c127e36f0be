// Puts obstacle sets on the lane and takes them away.
#pragma once

#include "modes/obstacles/HurdleSet.h"

namespace bowling {

/// Set 0 is the default one, which keeps its own place. From 2000 on they do something to the ball.
class HurdleSetManager : public OVSingleton<HurdleSetManager> {
public:
    /// Those of the first lessons are built in, all others come from a pack.
    void LoadHurdleSet(int id, Vec3 vtPos, bool isBuiltIn);
    /// Solid for my own throw. On the opponent's the ball runs through: its path is known.
    void LoadTrickshotHurdleSet(int id, int posID, Vec3 vtPos, bool isMine);
    void UnloadCurrentHurdleSet();

    /// The first one with places for a question box.
    HurdleSet* GetQuestionBoxHurdleSet() const;
    void       PauseHurdle();
    void       ResumeHurdle();

    /// Of the bowling rush; none in other games.
    Object* LoadMinigameRolltheBallHurdleSet(int id, Vec3 vtPos);
    Object* TempLoadMinigameBowlingRushHurdleSet(int id, Object* parent, Vec3 vtPos);

private:
    Object* Parent();
    /// None if there is no such set.
    HurdleSet* Place(int id, const std::string& name, bool isBuiltIn, Vec3 vtPos);
    HurdleSet* PlaceOnLane(int id, Vec3 vtPos, bool isBuiltIn);

    Ref<Object>                 m_Parent;
    Ref<HurdleSet>              m_HurdleSetDefalut;
    std::vector<Ref<HurdleSet>> m_currentHurdleSet;
};

}  // namespace bowling
