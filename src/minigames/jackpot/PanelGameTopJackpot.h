#pragma once

#include "match/top/PanelGameTopBase.h"

namespace engine {
class Label;
}

namespace bowling {

class PanelGameTopSinglePlayer;

/// The player, and the pool that he wants a share of. The bar has no items: who pays would win the season.
class PanelGameTopJackpot final : public PanelGameTopBase {
    void OnPlayGame() override;

    Ref<PanelGameTopSinglePlayer> panelGameTopSinglePlayer;
    Ref<Label>                    m_labelChip;
    FIELDS(panelGameTopSinglePlayer, m_labelChip)
};

}  // namespace bowling
