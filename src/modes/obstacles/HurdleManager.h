// The obstacles of the running game: which frame shows what, and what they do on the opponent's screen.
#pragma once

#include "core/define/Modes.h"
#include "modes/obstacles/HurdleInfoManager.h"
#include "modes/stages/TrickShotInfo.h"

namespace engine {
class ClipPlayer;
struct Sound;
}  // namespace engine

namespace bowling {

class BowlingRail;
class NewHurdleBase;
struct CCollisionObstacle;

class HurdleManager : public OVSingleton<HurdleManager> {
public:
    // ---- placing; frames count from 1
    void SetBowlingRail(BowlingRail* rail);
    void ReadyGame();
    /// By frame: a preset, or a lane layout in trick-shot games.
    void StartGame(const std::map<uint8_t, int>& dictInfo);
    void SetFrameHurdleInfo(int frame, int index);
    /// None if the tables lack what the server named.
    std::shared_ptr<HurdleInfo>    GetHurdleInfo(int frame) const;
    std::shared_ptr<TrickShotInfo> GetTrickShotInfo(int frame) const;
    /// In place of those of the frame before; a frame that nobody knows keeps them.
    void PlayFrame(int frame, bool isBuiltIn);
    void PlayFrameTrickShot(int frame, bool isMine);

    // ---- what is placed
    void InitHurdleInfos();
    void AddHurdleLoopAnimation(ClipPlayer* player, std::string_view clip);
    /// The first one at a place stays.
    void AddNewHurdleBase(int posID, NewHurdleBase* hurdle_base);
    void DeleteHurdleBase(int posID);
    /// For another throw of the same frame.
    void InitHurdle();
    /// Does one of them still make this sound?
    bool IsHumming(const std::shared_ptr<Sound>& bgm) const;

    // ---- on the screen
    void HurdlePlayEffect(CommonDefine::eNewHurdleEffectType eHurdleEffectType, float duration);
    void HurdleStopEffect();

    // ---- the opponent's throw: loops keep in step, and what the ball touched happens here too
    float GetHurdlePlayTime() const;  ///< seconds since they began, also past their lengths; -1 if nothing loops
    void  SetAnimationPlayTime(float time);
    void  PlayEvent(const CCollisionObstacle* cCollisionObstacle);

private:
    struct LoopAnim {
        Ref<ClipPlayer> player;
        std::string     clip;
    };

    std::map<int, std::shared_ptr<HurdleInfo>>    m_dictFrameHurdleInfo;
    std::map<int, std::shared_ptr<TrickShotInfo>> m_dictFrameTrickShotInfo;
    Ref<BowlingRail>                              pBowlingRail;
    std::map<int, Ref<NewHurdleBase>>             m_dictNewHurdleBases;  // by place
    std::vector<LoopAnim>                         m_LoopAnims;
    double                                        m_loopsSince = 0;
    float                                         m_AniTime    = 0;
};

}  // namespace bowling
