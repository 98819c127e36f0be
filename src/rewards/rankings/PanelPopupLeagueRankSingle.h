#pragma once

#include "core/SceneComponent.h"
#include "protocol/RankingRecords.h"

namespace engine {
class Label;
class Sprite;
class Toggle;
}  // namespace engine

namespace bowling {

class PanelPopupTotalRankingSlot;
class RankingList;

/// The week's best scores in the world, the player's country or among his friends, a page of twenty at a time.
class PanelPopupLeagueRankSingle final : public SceneComponent {
public:
    enum class TapType { None, Global, Local, Friends };
    static constexpr int RankingRequestMaxCount = 100, RankingSlotCountPerPage = 20;

    /// Begins anew, with the world.
    void Play();
    void SelectTap(TapType tap);

    /// The popup around it closes.
    Action<> onChallenge;

private:
    void    Turn(int by);
    Routine UpdateRank();
    void    ShowPage();
    void    ShowMine(int ranking);
    void    UpdateReward();
    Routine CountDown();
    void    OnPress(const CRankingUserData& info);

    void OnGlobal() { SelectTap(TapType::Global); }
    void OnLocal() { SelectTap(TapType::Local); }
    void OnFriends() { SelectTap(TapType::Friends); }

    RankingType   m_rankType{};
    TapType       m_tap              = TapType::None;
    int           m_pageNumber       = 1;
    bool          m_isListContainsMe = false;  // on a page that was shown since the tab was chosen
    RoutineHandle m_update;

    Ref<RankingList>                list;
    Ref<PanelPopupTotalRankingSlot> m_RankMySlot;
    Ref<Label>                      labelSeasonEndRemainTime, labelNoReward, labelReward;
    Ref<Sprite>                     spriteReward;
    Ref<Object>                     goReward;
    Ref<Toggle>                     checkboxGlobal, checkboxLocal, checkboxFriends;
    FIELDS(list, m_RankMySlot, labelSeasonEndRemainTime, labelNoReward, labelReward, spriteReward, goReward, checkboxGlobal,
           checkboxLocal, checkboxFriends)
    OPERATIONS(OnGlobal, OnLocal, OnFriends)
};

}  // namespace bowling
