#include "match/Panel100PinNumber.h"

namespace bowling {

COMPONENT(Panel100PinNumber, UIPopupPanel)

}  // namespace bowling
