#include "core/CheckAge.h"
#include "core/define/Preferences.h"

#include "Stage.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"
#include "engine/widgets/Label.h"

namespace bowling {
namespace {

class AgeGate : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        Furnish(PrefabManager::Entry::panelCheckAge);
    }
    /// What the player sees at that hour: the time left, "asked", or "" if he may go on.
    static std::string At(double hour) {
        WallClock::Set(DateTime(2026, 12, 23) + TimeSpan::FromHours(hour));
        if (CheckAge::CheckAdultUser({})) return "";
        const Object* left = FindObject("labelCheckAge");
        std::string   seen = left ? left->Get<Label>()->Text() : FindObject("PanelCheckAge") ? "asked" : "nothing";
        UIPopupPanelManager::CloseAll();
        return seen;
    }
};

TEST_F(AgeGate, LocksForFourHours) {
    EXPECT_EQ(At(0), "asked");
    CheckAge::Lock();
    EXPECT_EQ(At(3 + 59 / 60.0), "You can try again in 0 h 1 min.");
    EXPECT_EQ(At(4), "asked");
    EXPECT_EQ(At(-5), "You can try again in 4 h 0 min.") << "the clock was set back";
    EXPECT_EQ(At(-1), "asked");
    Preferences::Set(CommonDefine::playerpref_CheckAgeTime, "yesterday");
    EXPECT_EQ(At(0), "asked");
    Preferences::Set(CommonDefine::playerpref_CheckAdultUser, 1);
    EXPECT_EQ(At(0), "");
}

}  // namespace
}  // namespace bowling
