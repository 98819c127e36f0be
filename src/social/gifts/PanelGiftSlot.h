// One gift in the box, or one friend's request.
#pragma once

#include "core/SceneComponent.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace bowling {

struct CGiftBoxInfo;
struct FriendInfo;
class ChallengerPicture;
class PanelSingleRewardBox;

/// What is in it, from whom, and how long it stays. Opening a heart or chips sends the same back first, if that can be done.
class PanelGiftSlot final : public SceneComponent {
public:
    void Play(int64_t giftIndex);

private:
    void OnEnabled() override;
    /// None once it is taken.
    const CGiftBoxInfo* Gift() const;
    bool                CanSendBack(const CGiftBoxInfo& gift, const FriendInfo* sender) const;
    Routine             CountDown();
    void                OnOpen();
    void                Take();

    int64_t                   m_nGiftSendIndex = 0;
    Ref<ChallengerPicture>    texPicture;
    Ref<Object>               goHouse, btnOpen, btnSend, lableSendOpen, time;
    Ref<Label>                m_LabelName, m_LabelDesc, m_LabelRemainTime;
    Ref<Sprite>               spriteSendBack;
    Ref<PanelSingleRewardBox> reward;
    FIELDS(texPicture, goHouse, btnOpen, btnSend, lableSendOpen, time, m_LabelName, m_LabelDesc, m_LabelRemainTime,
           spriteSendBack, reward)
    OPERATIONS(OnOpen, Take)
};

}  // namespace bowling
