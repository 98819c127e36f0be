/*
 * Shows the text for the number of strikes in a row and plays the sounds that belong to it.
 */
#include "match/score/PanelStrike.h"

namespace bowling {

COMPONENT(PanelStrike, UIPopupPanel)

void PanelStrike::Play(int strikeComboCount) {
    // With three texts a count of 5 gives index 2, the last; a count of 0 gives -1, which hides
    // all texts and plays nothing.
    const int shown = std::min(static_cast<int>(strikeTexts.size()), strikeComboCount) - 1;
    for (int i = 0; const Ref<Object>& text : strikeTexts) text->SetActive(i++ == shown);
    for (const auto& clips : {strikeAudioClips, bravoAudioClips})
        if (shown >= 0 && shown < static_cast<int>(clips.size()))
            AudioManager::Instance()->PlayAudioClip(clips[static_cast<size_t>(shown)], AudioType::Effect);
    In();
}

}  // namespace bowling
