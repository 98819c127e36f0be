// Turn and throw feedback.
#pragma once

#include "ui/UIPopupPanel.h"

namespace bowling {

class Panel100PinNumber : public UIPopupPanel {};

}  // namespace bowling
