// An alley: its lanes, the camera's views in it, and its sound.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
struct Clip;
class Model;
struct Sound;
class Texture;
}  // namespace engine

namespace bowling {

/// Stands at the root of each alley's template.
class BowlingStageObject final : public SceneComponent {
public:
    /// Gives the game camera this alley's views.
    void OnLoadComplete();
    void OnPhaseChange(int phase);
    void OnPlayerTurn(bool isMine) { SetPosition(isMine ? myPosition : rivalPosition); }
    void OnStartGame() {}
    void OnEndGame(bool bFireMode);

    /// Lays a player's lane over the alley's own. Lanes that nobody knows change nothing.
    void SetLaneId(int laneId);
    /// In quick fire, where two lanes lie side by side.
    void SetFireModeLaneId(int laneId, bool bMine);
    /// Only my lane stays.
    void OffRightLane();

private:
    using Picture = std::shared_ptr<Texture>;
    /// Of a lane: the ground and the wood above it. Where one is none, the alley's own shows.
    struct LaneTextures {
        Picture MainTex, SubTex;
    };

    void                Wake() override;
    void                OnDisabled() override;
    const LaneTextures* TexturesOf(int laneId);
    void                Lay(size_t lane, const LaneTextures& textures);

    std::string                         assetId;
    std::vector<std::shared_ptr<Clip>>  lobbyCameraAnims;
    std::shared_ptr<Clip>               readyAnim, followAnim, followEndAnim, viewReadyAnim, viewFollowAnim, viewFollowEndAnim;
    Vec3                                myPosition, rivalPosition;
    std::shared_ptr<Sound>              backgroundAudioClip;
    std::vector<Ref<Model>>             laneRenderers;
    std::vector<LaneTextures>           m_ownTextures;  // of each lane
    std::map<std::string, LaneTextures> m_dictLane;     // by the lane's asset; until the game ends

    FIELDS(assetId, OPTIONAL(lobbyCameraAnims), readyAnim, followAnim, followEndAnim, viewReadyAnim, viewFollowAnim,
           viewFollowEndAnim, myPosition, rivalPosition, backgroundAudioClip, OPTIONAL(laneRenderers))
    OPERATIONS(OnPhaseChange)
};

}  // namespace bowling
