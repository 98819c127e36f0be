// Asks for the player's age before what is decided by chance, and keeps those who are too young out for some hours.
#pragma once

#include "core/SceneComponent.h"

namespace bowling {

class CheckAge final : public SceneComponent {
public:
    using OKCallbackDelegate = Action<>;

    static bool IsAdultUser();
    /// May the player go on at once? If not, he sees a popup, and the callback runs once he has stated his age there.
    static bool CheckAdultUser(const OKCallbackDelegate& OkCallback);
    static void ShowDatePickerDialog(const OKCallbackDelegate& OkCallback);
    /// From now on; the age popup knows when.
    static void Lock();
};

}  // namespace bowling
