/*
 * Announces a turn: Play sets up the marks, name, picture and frame number, then brings the panel
 * in. Two things follow later, the sound through OnUpdate and the end of the fire through
 * WaitAndPlay.
 */
#include "match/score/PanelTurn.h"

#include "core/TimeHelper.h"
#include "core/UILocalizationManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/UIUtility.h"

namespace bowling {

COMPONENT(PanelTurn, UIPopupPanel)

void PanelTurn::Play(int frame, bool isMine, bool isLastTurn, const std::string& name, const std::string& uid,
                     const std::shared_ptr<Texture>& profileTexture) {
    myTurnObject->SetActive(isMine && !isLastTurn);
    lastTurnObject->SetActive(isMine && isLastTurn);
    rivalTurnObject->SetActive(!isMine);
    // My first frame has no sound. Setting 0 also drops a sound still due from an earlier turn.
    m_turnAudioPlayTime = isMine && frame > 1 ? TimeHelper::time() + myTurnAudioDelay : 0;
    if (!isMine) labelRivalName->SetText(UIUtility::SetLabelTextPossible(labelRivalName, name, uid));
    (isMine ? myProfile : rivalProfile)->texture = profileTexture;
    for (const Ref<Label>& label : labelFrame) label->SetText(LocalMgr::Get("Frame", frame));
    if (lastTurnObject->IsSelfActive()) {
        goParticleFire->SetActive(true);
        // A timer left from an earlier call would put the new fire out too soon.
        Cancel<&PanelTurn::WaitAndPlay>();
        CallLater<&PanelTurn::WaitAndPlay>(1.4f);
    }
    In();
}

void PanelTurn::OnUpdate() {
    if (m_turnAudioPlayTime <= 0 || m_turnAudioPlayTime > TimeHelper::time()) return;
    AudioManager::Instance()->PlayAudioClip(myTurnAudioClip, AudioType::Effect);
    // Back to 0, so that the sound plays once and not on every update.
    m_turnAudioPlayTime = 0;
}

}  // namespace bowling
