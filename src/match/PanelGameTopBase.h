// The head-up display along the top of the screen during a match.
#pragma once

#include "ui/UIPopupPanel.h"

namespace engine {
class Button;
}

namespace bowling {

struct QuestionBoxInfo;
enum class eEffectSkillType;

/// What all kinds of matches share. It is told what happens, and each kind adds its own.
class PanelGameTopBase : public UIPopupPanel {
public:
    void PlayGame();
    void StopGame();
    void PlayRound();
    void RollBall();
    void ProcessedBall();
    void PlayItem(int itemId) { (void)itemId; }
    void PlaySkill(eEffectSkillType eType) { (void)eType; }
    void PlayQuestionBoxItem(const QuestionBoxInfo& info) { (void)info; }
    void StopQuestionBoxItem() {}

    virtual void OnPlayExtraRound() {}
    virtual void StopPlayer() {}

protected:
    virtual void OnPlayGame() {}
    virtual void OnStopGame() {}
    virtual void OnPlayRound() {}
    virtual void OnRollBall() {}

    Ref<Object> itemButtonGroup, btnChangeBall;

private:
    void OnChangeBall();

    FIELDS(OPTIONAL(itemButtonGroup), OPTIONAL(btnChangeBall))
    OPERATIONS(OnChangeBall)
};

}  // namespace bowling
