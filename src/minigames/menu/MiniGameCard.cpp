/*
 * Shows on an arcade card how many games are free, a line about its state, and a mark.
 */
#include "minigames/menu/MiniGameCard.h"

#include "engine/clips/ClipPlayer.h"
#include "engine/widgets/Label.h"

namespace bowling {

COMPONENT(MiniGameCard, Component)

void MiniGameCard::ShowCount(int games) {
    const bool isFree = games > 0;
    free->SetActive(isFree);
    count->SetText(std::to_string(games));
    // The menu calls this every second, so an animation that is already in the wanted state is
    // left alone.
    if (isFree == _animation()->IsPlaying()) return;
    isFree ? _animation()->Play("Hop") : _animation()->Stop();
}

void MiniGameCard::ShowState(std::string text) { state->SetText(std::move(text)); }

void MiniGameCard::ShowMark(EMAIN_MENU_ID game) {
    constexpr int Hot  = 2;
    const int     kind = MainMenuBadgeManager::Instance()->Get(game);
    // 0 shows no mark, 2 the hot one, and any other value the new one.
    isNew->SetActive(kind != 0 && kind != Hot);
    isHot->SetActive(kind == Hot);
}

}  // namespace bowling
