/*
 * Keeps the preset or trick-shot layout of each frame and has HurdleSetManager put the matching
 * sets on the lane. Sets placed for a trick shot register their looping clips and their obstacles
 * here, the latter by place. From these lists come the play time that is reported for a throw, the
 * time that is applied to the loops when watching, and the obstacle that an event of the ball
 * refers to. The lists are emptied before a new trick-shot layout is loaded, and InitHurdle
 * readies them for another throw on the same one.
 */
#include "modes/obstacles/HurdleManager.h"

#include "core/GameManager.h"
#include "core/Table.h"
#include "core/TimeHelper.h"
#include "engine/clips/ClipPlayer.h"
#include "match/score/PanelSkillEffect.h"
#include "modes/obstacles/HurdleSetManager.h"
#include "modes/obstacles/NewHurdleBase.h"
#include "protocol/PathRecords.h"
#include "simulation/lane/BowlingRail.h"
#include "simulation/score/BowlingPlayerManager.h"
#include "ui/PrefabManager.h"

namespace bowling {

using Effect = CommonDefine::eNewHurdleEffectType;

// ---- placing -------------------------------------------------------------------------------------------------------

void HurdleManager::SetBowlingRail(BowlingRail* rail) { pBowlingRail = rail; }

void HurdleManager::ReadyGame() {
    m_dictFrameHurdleInfo.clear();
    m_dictFrameTrickShotInfo.clear();
    // Asks for the default set; PlaceOnLane makes it only if none stands yet.
    HurdleSetManager::Instance()->LoadHurdleSet(0, {}, false);
}

void HurdleManager::StartGame(const std::map<uint8_t, int>& dictInfo) {
    ReadyGame();
    for (const auto& [frame, id] : dictInfo) SetFrameHurdleInfo(frame, id);
}

void HurdleManager::SetFrameHurdleInfo(int frame, int index) {
    // The mode decides which map is filled, so in a trick-shot game GetHurdleInfo finds nothing
    // for the frame and PlayFrame does nothing. An index that the tables lack is stored as an
    // empty pointer, which reads the same as a frame without entry.
    if (GameManager::Instance()->IsTrickShot())
        m_dictFrameTrickShotInfo[frame] = TrickShotInfoManager::Instance()->GetTrickShotInfo(index);
    else
        m_dictFrameHurdleInfo[frame] = HurdleInfoManager::Instance()->GetHurdleInfo(index);
}

std::shared_ptr<HurdleInfo>    HurdleManager::GetHurdleInfo(int frame) const { return FindRow(m_dictFrameHurdleInfo, frame); }
std::shared_ptr<TrickShotInfo> HurdleManager::GetTrickShotInfo(int frame) const {
    return FindRow(m_dictFrameTrickShotInfo, frame);
}

void HurdleManager::PlayFrame(int frame, bool isBuiltIn) {
    const auto preset = GetHurdleInfo(frame);
    if (!preset) return;
    HurdleSetManager& sets   = *HurdleSetManager::Instance();
    // The places are listed under the ID of the preset, not under the frame.
    const auto*       places = WeeklyChallengePos::Instance()->GetWeeklyChallengePos(preset->id);
    // Done even if there are no places: a known preset without obstacles leaves an empty lane.
    sets.UnloadCurrentHurdleSet();
    if (pBowlingRail && places)
        for (const auto& place : *places)
            sets.LoadHurdleSet(place.nObstaclePresetID, pBowlingRail->GetHurdlePos(place.nPosIndex), isBuiltIn);
}

void HurdleManager::PlayFrameTrickShot(int frame, bool isMine) {
    // Has to come before the loading below, which fills these lists again through
    // AddHurdleLoopAnimation and AddNewHurdleBase.
    InitHurdleInfos();
    const auto layout = GetTrickShotInfo(frame);
    if (!layout) return;
    HurdleSetManager& sets = *HurdleSetManager::Instance();
    sets.UnloadCurrentHurdleSet();
    // Obstacle and ObstaclePos run in parallel, so the second must be at least as long as the
    // first. The place index is handed on beside the position because PlayEvent later finds the
    // obstacle by it.
    if (pBowlingRail)
        for (size_t i = 0; i < layout->Obstacle.size(); ++i)
            sets.LoadTrickshotHurdleSet(layout->Obstacle[i], layout->ObstaclePos[i], pBowlingRail->GetPos(layout->ObstaclePos[i]),
                                        isMine);
}

// ---- what is placed ------------------------------------------------------------------------------------------------

void HurdleManager::InitHurdleInfos() {
    m_LoopAnims.clear();
    m_dictNewHurdleBases.clear();
    m_AniTime = 0;
}

void HurdleManager::AddHurdleLoopAnimation(ClipPlayer* player, std::string_view clip) {
    // Clips without a length stay out, since the play times further down are divided by it.
    if (!player || player->Length(clip) <= 0) return;
    // All loops share one start, that of the first to be added. Later ones must not move it, or
    // the rounds already run would be lost.
    if (m_LoopAnims.empty()) m_loopsSince = TimeHelper::time();
    m_LoopAnims.push_back({player, std::string(clip)});
}

void HurdleManager::AddNewHurdleBase(int posID, NewHurdleBase* hurdle_base) {
    // The lookup makes an empty entry for a new place, which is then filled; an entry that holds
    // an obstacle is left alone.
    if (auto& place = m_dictNewHurdleBases[posID]; !place) place = hurdle_base;
}
void HurdleManager::DeleteHurdleBase(int posID) { m_dictNewHurdleBases.erase(posID); }

/// The next throw has its own time: somebody of the house has thrown it long ago.
void HurdleManager::InitHurdle() {
    // Without this the times of the next throw, which start low again, would be ignored until they
    // passed those of the last one.
    m_AniTime = 0;
    for (const auto& [place, hurdle] : m_dictNewHurdleBases)
        if (hurdle) hurdle->InitHurdle();
}

bool HurdleManager::IsHumming(const std::shared_ptr<Sound>& bgm) const {
    return std::ranges::any_of(m_dictNewHurdleBases, [&](const auto& one) { return one.second && one.second->IsHumming(bgm); });
}

// ---- on the screen -------------------------------------------------------------------------------------------------

void HurdleManager::HurdlePlayEffect(Effect eHurdleEffectType, float duration) {
    if (const auto panel = Prefabs().panelNewHurdleEffect()) panel->PlayEffect(eHurdleEffectType, duration);
}
void HurdleManager::HurdleStopEffect() {
    if (const auto panel = Prefabs().panelNewHurdleEffect()) panel->StopEffect();
}

// ---- the opponent's throw ------------------------------------------------------------------------------------------

/// A clip begins again at 0. Who watches needs the rounds too: he ignores what is earlier than before, and others are longer.
float HurdleManager::GetHurdlePlayTime() const {
    // The first loop whose clip can still be found answers for all of them.
    for (const LoopAnim& loop : m_LoopAnims) {
        const ClipState* state = loop.player ? loop.player->Find(loop.clip) : nullptr;
        if (!state) continue;
        // The clock gives only the number of whole rounds, the clip the exact time within one.
        // With a length of 2 s, a clip at 0.5 s and 6.6 s on the clock, 6.1 / 2 rounds to 3, and
        // the result is 0.5 + 3 * 2 = 6.5. Rounding absorbs a small drift between the two.
        const float rounds = std::round((TimeHelper::DurationTime(m_loopsSince) - state->time) / state->Length());
        // A clip slightly ahead of the clock can give -1 round; the lower bound of 0 keeps the
        // result from going negative.
        return state->time + std::max(rounds, 0.f) * state->Length();
    }
    return -1;
}

/// Only ever forwards within a throw, and not for less than half a second.
void HurdleManager::SetAnimationPlayTime(float time) {
    // Players can vanish with their sets; they are dropped first because the loop below uses each
    // player without a test.
    std::erase_if(m_LoopAnims, [](const LoopAnim& loop) { return !loop.player; });
    // After 3 s a time of 3.4 is ignored and 3.6 is taken. The -1 that stands for no loops never
    // passes either, as m_AniTime does not fall below 0.
    if (m_LoopAnims.empty() || time <= m_AniTime + 0.5f) return;
    m_AniTime = time;
    // Brings the time back into one round: 6.5 in a clip of 2 s sets it to 0.5. Each loop uses its
    // own length, so clips of different lengths stay in step.
    for (const LoopAnim& loop : m_LoopAnims)
        if (ClipState* state = loop.player->Find(loop.clip)) state->time = std::fmod(time, state->Length());
}

void HurdleManager::PlayEvent(const CCollisionObstacle* cCollisionObstacle) {
    if (!cCollisionObstacle || cCollisionObstacle->i32ObstacleID < 0) return;
    // Despite its name the ID is the place on the lane, the key under which SetData has registered
    // the obstacle.
    const auto found = m_dictNewHurdleBases.find(cCollisionObstacle->i32ObstacleID);
    if (found == m_dictNewHurdleBases.end() || !found->second) return;
    NewHurdleBase* hurdle = found->second;
    // Leaves the effect to the current player, with the strength and the time that came with the
    // event instead of those in the obstacle's row.
    const auto     tell   = [&] {
        BowlingPlayerManager::Instance()->CurrentPlayer()->HurdleEvent(hurdle, cCollisionObstacle->fEffectValue,
                                                                             cCollisionObstacle->fAniTime);
    };
    switch (hurdle->EffectType) {
        case Effect::Dynamite:
            // The hum need not be turned off here, as hiding the model does that. The model goes
            // at once, the effect follows after the first effect time.
            hurdle->CollisonAudioPlay(0, false);
            hurdle->SetVisibleModel(false);
            hurdle->SetVisibleEffect(true, 0);
            break;
        case Effect::Octopus:
        case Effect::KetchuoCooker:
        // These act on the screen, not on the lane, for as long as the event says.
        case Effect::PizzaCooker: HurdlePlayEffect(hurdle->EffectType, cCollisionObstacle->fAniTime); break;
        case Effect::Switch:
        case Effect::TwinDoor: tell(); break;
        case Effect::SpringTrap:
            hurdle->CollisonAudioPlay(0, false);
            // Shows the clip that SetData has chosen; the model stays visible, and InitHurdle puts
            // it back to its first pose for the next throw.
            hurdle->PlayAnimation();
            break;
        case Effect::Meat:
            tell();
            hurdle->SetVisibleModel(false);
            break;
        // Fan, Toad and Magnet, for example, have nothing to show at a touch.
        default: break;
    }
}

}  // namespace bowling
