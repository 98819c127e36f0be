#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

enum class FilmEnd;

/// After the result: one more game for a film.
class PanelJackpotResultAd final : public UIPopupPanel {
    void OnUpdate() override;
    void OnYes();
    void OnNo();
    void OnFilmEnd(FilmEnd end);

    OPERATIONS(OnYes, OnNo)
};

}  // namespace bowling
