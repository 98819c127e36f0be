/*
 * Copies obstacle sets from templates onto the lane and remembers them until
 * UnloadCurrentHurdleSet destroys them. Place makes and records a copy; PlaceOnLane adds the name
 * and sees to it that set 0 stands only once. Trick-shot sets are then made solid or passable and,
 * in games with new obstacles, connected to HurdleManager. Pausing and the search for a question
 * box go through the same list of recorded sets.
 */
#include "modes/obstacles/HurdleSetManager.h"

#include "core/DownloadAssetManager.h"
#include "core/GameManager.h"
#include "core/Utility.h"
#include "core/define/Lane.h"
#include "core/define/Modes.h"
#include "core/define/Resources.h"
#include "engine/clips/ClipPlayer.h"
#include "engine/templates/Template.h"
#include "modes/obstacles/HurdleManager.h"
#include "modes/obstacles/NewHurdleBase.h"

namespace bowling {

using Effect = CommonDefine::eNewHurdleEffectType;

Object* HurdleSetManager::Parent() {
    // Made at the first need, and again whenever the reference is empty.
    if (!m_Parent) m_Parent = Object::Create("[ Hurdles ]");
    return m_Parent;
}

HurdleSet* HurdleSetManager::Place(int id, const std::string& name, bool isBuiltIn, Vec3 vtPos) {
    if (id < 0) return nullptr;
    const auto model = isBuiltIn ? Template::Load(CommonDefine::cstDefaultHurdleSet_Path + name)
                                 : DownloadAssetManager::Instance()->GetAsset<Template>(AssetBundleDefine::hurdle_assetid, name);
    // Set 0 is copied without a position and so keeps its own; others are copied to vtPos.
    Object*    copy  = !model ? nullptr : id == 0 ? model->Copy(Parent()) : model->Original()->Copy(Parent(), vtPos);
    if (!copy) return nullptr;
    auto* set = copy->Get<HurdleSet>();
    // Without a HurdleSet the copy could not be recorded and would never be unloaded, so it is
    // destroyed at once.
    if (!set) return LogError("the obstacle set ", name, " has no HurdleSet"), copy->Destroy(), nullptr;
    copy->SetActive(true);
    m_currentHurdleSet.push_back(set);
    return set;
}

HurdleSet* HurdleSetManager::PlaceOnLane(int id, Vec3 vtPos, bool isBuiltIn) {
    if (id == 0 && m_HurdleSetDefalut) return nullptr;
    HurdleSet* set = Place(id, "Hurdle" + std::to_string(id), isBuiltIn, vtPos);
    // If placing fails this stays empty, and the next call tries again.
    if (id == 0) m_HurdleSetDefalut = set;
    return set;
}

void HurdleSetManager::LoadHurdleSet(int id, Vec3 vtPos, bool isBuiltIn) { PlaceOnLane(id, vtPos, isBuiltIn); }

void HurdleSetManager::LoadTrickshotHurdleSet(int id, int posID, Vec3 vtPos, bool isMine) {
    HurdleSet* set = PlaceOnLane(id, vtPos, false);
    if (!set) return;
    // Applies to classic and new obstacles alike, and so comes before the returns below.
    set->MeshColliderIsTriggerSetting(!isMine);
    if (!GameManager::Instance()->IsNewObstacle()) return;

    Object* root = set->Owner();
    // Sets below this index have no row of their own. Their clips are only registered, so that
    // they can be kept in step on the other screen.
    if (id < CommonDefine::NewHurdleIndexStart) {
        for (ClipPlayer* player : root->GetAllBelow<ClipPlayer>())
            if (const ClipState* clip = player->Find(player->defaultClip); clip || (clip = player->At(0)))
                HurdleManager::Instance()->AddHurdleLoopAnimation(player, clip->name);
        return;
    }
    auto*      hurdle = root->GetBelow<NewHurdleBase>(Among::All);
    const auto info   = HurdleInfoManager::Instance()->GetNewHurdleInfo(id);
    // The set still stands on the lane, but it is not registered, so PlayEvent finds nothing at
    // its place.
    if (!hurdle || !info) return;
    const auto effect = static_cast<Effect>(info->EffectType);
    // At x = 0.5 a fan is turned by half a circle, at x = -0.5 it stays as it was made.
    if (vtPos.x > 0) {  // it faces the lane's middle
        if (effect == Effect::Fan || effect == Effect::Toad || (effect == Effect::Magnet && hurdle->Model()))
            root->SetEuler({0, 180, 0});
        // The half turn of the root is not enough for a magnet: its model is also rolled by 180
        // degrees, on top of the rotation it already has.
        if (effect == Effect::Magnet && hurdle->Model())
            hurdle->Model()->SetLocalRotation(hurdle->Model()->LocalRotation() * Quat::Euler({0, 0, 180}));
    }
    hurdle->SetData(posID, info);
}

void HurdleSetManager::UnloadCurrentHurdleSet() {
    for (const auto& set : m_currentHurdleSet)
        if (set) set->Owner()->Destroy();
    m_currentHurdleSet.clear();
}

HurdleSet* HurdleSetManager::GetQuestionBoxHurdleSet() const {
    for (const auto& set : m_currentHurdleSet)
        if (set && set->IsQuestionBoxPosition()) return set;
    return nullptr;
}

// Pausing touches only clips that are playing. Resuming sets every clip of the tagged sets to
// speed 1, because nobody notes which ones were halted, nor what speed they had.
static void SetSpeed(std::span<const Ref<HurdleSet>> sets, float speed) {
    for (const auto& set : sets)
        if (set && set->Owner()->Tag() == CommonDefine::tag_hurdle)
            for (ClipPlayer* player : set->Owner()->GetAllBelow<ClipPlayer>())
                for (int i = 0; i < player->Count(); ++i)
                    if (speed > 0 || player->IsPlaying(player->At(i)->name)) player->At(i)->speed = speed;
}
void HurdleSetManager::PauseHurdle() { SetSpeed(m_currentHurdleSet, 0); }
void HurdleSetManager::ResumeHurdle() { SetSpeed(m_currentHurdleSet, 1); }

// ---- the bowling rush ----------------------------------------------------------------------------------------------

static bool IsRush() { return GameManager::Instance()->IsRolltheBall(); }

Object* HurdleSetManager::LoadMinigameRolltheBallHurdleSet(int id, Vec3 vtPos) {
    // Placed through Place, it is also recorded and goes with the next UnloadCurrentHurdleSet.
    HurdleSet* set = IsRush() ? Place(id, "MinigameRushHurdle" + std::to_string(id), false, vtPos) : nullptr;
    return set ? set->Owner() : nullptr;
}

Object* HurdleSetManager::TempLoadMinigameBowlingRushHurdleSet(int id, Object* parent, Vec3) {
    if (!IsRush() || id < 0) return nullptr;
    // This one is not recorded here, so its removal is up to the caller or its parent. The
    // position passed in is not used.
    return Utility::InstantiatePanel("Game/MinigameBowlingRush/MinigameRushHurdle" + std::to_string(id), parent, {});
}

}  // namespace bowling
