// A hall on its card: what there is to win, what it costs, and who plays there.
#pragma once

#include "modes/select/Carousel.h"

namespace engine {
class Label;
class Picture;
class Sound;
class Widget;
}  // namespace engine

namespace bowling {

class StageCardFriends;
class StageCarousel;
struct StageInfo;

// Tied to one stage at a time, which Play hands over together with the carousel. The public
// overrides answer what a CarouselCard is asked, and IsLocked, though private here, can still be
// reached through the base class because it is virtual.
class StageCard final : public CarouselCard {
public:
    void Play(const std::shared_ptr<StageInfo>& stage, StageCarousel* carousel);

    bool    IsWanted() const override;
    bool    IsAffordable() const override;
    int64_t Stake() const override;
    void    SetCurrentStageSlot(bool isCurrent) override;

private:
    void OnEnabled() override;
    void Step() override;
    void ShowPictures();
    void ShowBack();
    void ShowFriends();
    void OnSelect();
    bool IsLocked() const override;

    // Shared ownership: the record lives on while a card holds it, even after StageInfoManager has
    // replaced its list. Empty in a fresh card.
    std::shared_ptr<StageInfo> m_stageInfo;
    Ref<StageCarousel>         m_carousel;

    Ref<Picture>           texEmblem;
    Ref<Label>             labelStageName, labelPrize, labelEnterChip, labelRules;
    Ref<Object>            trickShotObject, questionBoxObject, Matching100Object, QuickFireObject;
    Ref<Object>            m_LockObject;
    Ref<Widget>            btnSelectStage, btnInfoMore, btnBackInfo;
    Ref<Label>             m_ReqLevelLabel;
    Ref<Label>             labelInfoRules, labelWinningRules, labelInfoPrize, labelRentalFee;
    // Its Play(stageID) fills and shows the list, while Stop() just hides it and leaves the slots
    // until the next Play destroys them.
    Ref<StageCardFriends>  panelStageSelectStageSlotFriend;
    std::shared_ptr<Sound> cannotJoinAudioClip;
    int                    m_friendsFrom = -1;

    // Leaves out m_stageInfo, m_carousel and m_friendsFrom, the card's state at run time.
    FIELDS(texEmblem, labelStageName, labelPrize, labelEnterChip, labelRules, trickShotObject, questionBoxObject,
           Matching100Object, QuickFireObject, m_LockObject, btnSelectStage, btnInfoMore, btnBackInfo, m_ReqLevelLabel,
           labelInfoRules, labelWinningRules, labelInfoPrize, labelRentalFee, panelStageSelectStageSlotFriend,
           cannotJoinAudioClip)
    OPERATIONS(OnSelect)
};

}  // namespace bowling
