// The gift of a challenge.
#pragma once

#include "core/AudioManager.h"
#include "modes/challenge/WeeklyChallengeReward.h"
#include "ui/UIPopupPanel.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}  // namespace engine

namespace bowling {

/// Shows one reward: its picture and how much of it.
class PanelSingleRewardBox final : public SceneComponent {
public:
    void SetInfo(const CReward& reward) { SetReward(reward.Type, reward.Value, reward.Key); }
    void SetInfo(const WeeklyRewardInfo& reward) { SetReward(reward.eRewardType, reward.nRewardValue, reward.nRewardItemID); }

private:
    void SetReward(RewardType eType, int64_t nValue, int nID);

    Ref<Label>   m_LBCount;
    Ref<Sprite>  m_SPItem;
    Ref<Picture> m_TextItem;
    FIELDS(m_LBCount, m_SPItem, OPTIONAL(m_TextItem))
};

/// A box opens, and out comes the reward. In the first steps it closes by itself.
class PanelPopupSingleReward final : public UIPopupPanel {
public:
    void SetInfo(const CReward& reward, const Action<>& ok, bool bTutorial);

private:
    void OnIn(bool isFirstCall) override;
    void OnOut() override;
    void OnDisabled() override;
    void EndAni();

    Ref<ClipPlayer>           m_AniReward;
    Ref<Object>               btnOK;
    Ref<PanelSingleRewardBox> panelSingleRewardBox;
    AudioManager::Clip        ChipParticleSound;
    Action<>                  m_OkDelegate;
    bool                      m_bTutorial = false;

    FIELDS(m_AniReward, btnOK, panelSingleRewardBox, ChipParticleSound)
};

}  // namespace bowling
