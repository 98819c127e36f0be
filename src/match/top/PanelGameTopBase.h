// The head-up display along the top of the screen during a match.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Picture;
}

namespace bowling {

class PanelGameTopBonus;
class PanelGameTopItemBtn;
class PanelGameTopTutorial;
enum class TutorialHint;
struct QuestionBoxInfo;
enum class eEffectSkillType;

/// What all kinds of matches share: the items, the bonus, and the way to another ball. It is told what happens, and each
/// kind adds its own.
class PanelGameTopBase : public UIPopupPanel {
public:
    void PlayGame();
    void StopGame();
    void PlayRound();
    void RollBall();
    void ProcessedBall();
    void PlayItem(int itemId);
    void PlaySkill(eEffectSkillType eType);
    void PlayQuestionBoxItem(const QuestionBoxInfo& info);
    void StopQuestionBoxItem();

    virtual void OnPlayExtraRound() { PlayRound(); }
    virtual void StopPlayer() {}

protected:
    virtual void OnPlayGame() {}
    virtual void OnStopGame() {}
    virtual void OnPlayRound() {}
    virtual void OnRollBall() {}

    void HideItems();
    /// What the winner gets. One decimal digit is enough: 1.25M reads 1.2M.
    static std::string PotText(int64_t chips);

    // ---- beginners get one thing after another. The newer way is also for challenges, and a frame slower
    void InitTutorial(bool isNewVersion);
    void OnPlayRoundTutorial(int nCurrentFrame, bool isNewVersion);
    void StopTutorial();
    /// The things that hints point at; whoever touches one needs no hint any more.
    virtual std::vector<Widget*> TutorialButtons() const;
    virtual void                 OnClickTutorial(Object* go);

    Ref<Object>                           itemButtonGroup, btnChangeBall;
    std::vector<Ref<PanelGameTopItemBtn>> panelGameTopItemBtn;  // the first makes the ball large, the second closes the gutters
    std::array<bool, 4>                   m_canUseItem{};       // which of them this match offers
    Ref<PanelGameTopTutorial>             panelGameTopTutorial;
    Ref<Object>                           m_ObjTutorialHand;

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAccount();
    void ShowBall();
    void OnChangeBall();
    void SetTutorialBtn(bool bAdd);
    void PlayTutorialEffect(Object* object, TutorialHint eType, std::string_view strAniName);
    void OfferItem(size_t index, TutorialHint hint);

    Ref<PanelGameTopBonus> panelGameTopBonus;
    Ref<Picture>           texMyBall;
    bool                   m_bIsTutorial = false;

    FIELDS(OPTIONAL(itemButtonGroup), OPTIONAL(btnChangeBall), OPTIONAL(texMyBall), OPTIONAL(panelGameTopItemBtn),
           OPTIONAL(panelGameTopBonus), OPTIONAL(panelGameTopTutorial), OPTIONAL(m_ObjTutorialHand))
    OPERATIONS(OnChangeBall)
};

}  // namespace bowling
