#include "engine/widgets/Panel.h"

namespace bowling {

using namespace engine;

/// Shows how to steer at the start of the bowling rush.
class PanelTutorialHand final : public Panel {};
COMPONENT(PanelTutorialHand, Panel)

}  // namespace bowling
