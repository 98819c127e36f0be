/*
 * Shows a progressive row of film rewards, where a step opens once the one before it is done.
 * UpdateReward compares the number of done steps with the one last drawn and rebuilds the list on
 * a difference; it is reached from opening, from account changes and from every frame. The scroll
 * section calls OnRow to fill a row from its index, and ShowStep scrolls to the next step a frame
 * later.
 */
#include "rewards/center/PanelPopupRewardCenterList.h"

#include "core/UILocalizationManager.h"
#include "data/AccountManager.h"
#include "engine/text/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "rewards/center/RewardCenterManager.h"
#include "services/RewardFilm.h"
#include "ui/TimeLeft.h"
#include "ui/UIScrollSection.h"
#include "ui/UIUtility.h"

namespace bowling {

constexpr auto Sequence = CommonDefine::PeriodicRewardType::ePeriodicRewardType_Progressive;

// The count of done steps is also the index of the next one, as steps count from 0.
static int DoneCount() { return AccountRewardManager::Instance()->GetPeriodicRewardCount(Sequence); }

/// One step: done, the next one, or locked.
class PanelRewardCenterListSlot final : public SceneComponent {
public:
    void Play(int step, const AccountPeriodicRewardInfo* row) {
        // With done at 2, steps 0 and 1 show as collected, step 2 has the button and step 3
        // onwards is locked; step 2 reads as number 3.
        const int done = DoneCount();
        number->SetText(std::to_string(step + 1));
        labelReward->SetText(row ? LocalMgr::Get("PanelPopupWatchVideo_Count", row->rewardCost) : "");
        if (row) UIUtility::SetRewardImage(row->rewardCostType, row->rewardItemId, rewardIcon, nullptr);
        Collected->SetActive(step < done);
        btnCollect->SetActive(step == done);
        btnCollectLock->SetActive(step > done);
        Owner()->Get<Widget>()->shape = step == done ? "rowNext" : "row";
    }

private:
    void OnWatch() { RewardFilm::Instance()->Show(Film::Step, "reward_center"); }

    Ref<Label>  number, labelReward;
    Ref<Sprite> rewardIcon;
    Ref<Object> Collected, btnCollect, btnCollectLock;
    FIELDS(number, labelReward, rewardIcon, Collected, btnCollect, btnCollectLock)
    OPERATIONS(OnWatch)
};
COMPONENT(PanelRewardCenterListSlot, Component)
COMPONENT(PanelPopupRewardCenterList, UIPopupPanel)

void PanelPopupRewardCenterList::OnIn(bool) {
    AccountManager::Changed += Bind<&PanelPopupRewardCenterList::UpdateReward>(this);
    // The reset makes UpdateReward draw the list at each opening, even if no step was done since
    // the last one.
    m_shownCount = m_lastTime = -1;
    UpdateReward();
}

void PanelPopupRewardCenterList::OnOut() {
    AccountManager::Changed -= Bind<&PanelPopupRewardCenterList::UpdateReward>(this);
    // The callback belongs to one opening and is dropped with it.
    m_callback_function = {};
}

/// It begins at the next step.
void PanelPopupRewardCenterList::UpdateReward() {
    const int done = DoneCount(), all = RewardCenterManager::Instance()->GetRewardMaxCount();
    if (std::exchange(m_shownCount, done) == done) return;
    UpdateTimer();
    // The slot in the scene is the pattern for the rows, so it is hidden itself.
    m_goRewardCenterSlot->Owner()->SetActive(false);
    m_pRewardCenterListSection->AllRemoveScrollContent();
    for (int i = 0; i < all; ++i)
        m_pRewardCenterListSection->AddScrollContent(std::make_shared<UIScrollContent>(
            UIScrollContent{i, "RewardCenterList" + std::to_string(i), m_goRewardCenterSlot->Owner(),
                            Bind<&PanelPopupRewardCenterList::OnRow>(this)}));
    m_pRewardCenterListSection->CalculateBounds();
    Run(ShowStep(done));
    m_callback_function();
}

/// Once the list has its size.
Routine PanelPopupRewardCenterList::ShowStep(int next) {
    co_await NextFrame();
    m_pUIScrollView->StopMomentum();
    // Two rows stay above the next step: with next at 5 the list moves by 3 row heights, and for 0
    // to 2 it stays at the top.
    m_pUIScrollView->MoveTo({0, m_pRewardCenterListSection->contentHeight * static_cast<float>(std::max(0, next - 2)), 0});
    m_pUIScrollView->Restrict();
    m_pRewardCenterListSection->Refresh();
}

void PanelPopupRewardCenterList::OnRow(UIScrollContent& content, Object* row) {
    row->Get<PanelRewardCenterListSlot>()->Play(
        content.nIndex, AccountRewardManager::Instance()->GetPeriodicReward(Sequence, content.nIndex).get());
}

void PanelPopupRewardCenterList::OnUpdate() {
    UpdateReward();  // in every frame: the whole seconds have come to 0 before the day ends
    const int left = static_cast<int>(AccountManager::Instance()->RemainContinueRewardTime());
    if (std::exchange(m_lastTime, left) != left) UpdateTimer();
}

/// After midnight it all begins anew; a list without steps has nothing to begin.
void PanelPopupRewardCenterList::UpdateTimer() {
    RewardCenterManager& center = *RewardCenterManager::Instance();
    const int            left   = static_cast<int>(AccountManager::Instance()->RemainContinueRewardTime());
    // There are three notices: the countdown when all steps are done and time is left, a text
    // without a time when they are done and 0 seconds are left, and another text while steps are
    // still open.
    const bool           isDone = center.IsEndPeriodicRewardInfo();
    m_labelNotice->SetText(isDone && left > 0 ? LocalMgr::Get("RefProgressiveReset", TimeLeft::Clock(left))
                           : isDone           ? LocalMgr::Get("RefProgressiveAdSubtitle2")
                                              : LocalMgr::Get("RefProgressiveAdSubtitle1"));
}

}  // namespace bowling
