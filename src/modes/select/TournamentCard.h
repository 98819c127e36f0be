// A cup on its card: one round, or two with a button each.
#pragma once

#include "modes/select/Carousel.h"

namespace engine {
class Label;
class Picture;
class Sound;
class Widget;
}  // namespace engine

namespace bowling {

class PanelTournamentStageSelect;
class TournamentCard;
struct TournamentStageInfo;

/// One of its rounds: what can be won there, and the way in. Into the second one leads a ticket, or cash.
class TournamentCardRound final : public SceneComponent {
public:
    void Play(const std::shared_ptr<TournamentStageInfo>& stage, TournamentCard* card);
    void UpdateBtn();
    void SetCurrentStageSubSlot(bool isCurrent);

private:
    void UpdateChip();
    void OnPlay();
    void OnSkipRound();
    void ClickSkipRound();

    bool                                 m_bIsRound1 = true;
    Ref<Widget>                          btnPlay, btnSkipRound;
    Ref<Object>                          btnYouWon;
    Ref<Label>                           labelEntryFee, labelSkipFee, labelPrize1, labelPrize2;
    std::shared_ptr<TournamentStageInfo> m_stageInfo;
    Ref<TournamentCard>                  m_card;

    FIELDS(m_bIsRound1, btnPlay, OPTIONAL(btnSkipRound), OPTIONAL(btnYouWon), labelEntryFee, OPTIONAL(labelSkipFee), labelPrize1,
           labelPrize2)
    OPERATIONS(OnPlay, OnSkipRound)
};

class TournamentCard final : public CarouselCard {
public:
    void Play(const std::shared_ptr<TournamentStageInfo>& stage, PanelTournamentStageSelect* carousel);
    /// A round was chosen. Who cannot pay for it is shown where there is more.
    void OnRound(int nRound);

    void SetCurrentStageSlot(bool isCurrent) override;

private:
    void OnEnabled() override;
    void Step() override;
    void ShowPictures();
    bool IsLocked() const override;

    std::shared_ptr<TournamentStageInfo> m_stageInfo;
    Ref<PanelTournamentStageSelect>      m_carousel;

    Ref<Picture>                          texEmblem;
    Ref<Label>                            labelStageName, labelPrize, labelRules, labelLockLevel, labelInfo;
    Ref<Object>                           LockObject;
    Ref<Object>                           oneRoundObject, twoRoundsObject;
    Ref<Widget>                           btnInfoMore, btnBackInfo;
    std::vector<Ref<Object>>              frames;  // as many cells as a match has frames
    std::vector<Ref<TournamentCardRound>> rounds;  // the only one, then the first and the second of two
    std::shared_ptr<Sound>                cannotJoinAudioClip;

    FIELDS(texEmblem, labelStageName, labelPrize, labelRules, labelLockLevel, labelInfo, LockObject, oneRoundObject,
           twoRoundsObject, btnInfoMore, btnBackInfo, frames, rounds, cannotJoinAudioClip)
};

}  // namespace bowling
