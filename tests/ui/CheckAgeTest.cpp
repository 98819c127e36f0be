/*
 * Checks the question for the player's age: who passes, who is warned, and how long a refusal
 * lasts. The tests set the wall clock by hand and read what appears on the screen. The lock and
 * the adult mark are kept in the preferences, so the steps of a test depend on the ones before.
 */
#include "core/CheckAge.h"
#include "core/define/Preferences.h"

#include "Stage.h"
#include "engine/storage/Preferences.h"
#include "engine/time/WallClock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextInput.h"

namespace bowling {
namespace {

class AgeGate : public ScreenTest {
public:
    // Has to be public: each TEST_F is a derived class, and C++ does not let it form
    // &AgeGate::OnPassed for a protected member.
    void OnPassed() { ++passed; }

protected:
    int passed = 0;

    /// What the player sees at that hour: the time left, "asked", or "" if he may go on.
    static std::string At(double hour) {
        // Hours count from one fixed midnight and may be negative: -5 is 19:00 on the day before.
        WallClock::Set(DateTime(2026, 12, 23) + TimeSpan::FromHours(hour));
        if (CheckAge::CheckAdultUser({})) return "";
        const Object* left = FindObject("labelCheckAge");
        std::string   seen = left ? left->Get<Label>()->Text() : FindObject("PanelCheckAge") ? "asked" : "nothing";
        // Clears the screen, or the next call could find the panel of this one.
        UIPopupPanelManager::CloseAll();
        return seen;
    }
};

TEST_F(AgeGate, LocksForFourHours) {
    EXPECT_EQ(At(0), "asked");
    CheckAge::Lock();
    EXPECT_EQ(At(3 + 59 / 60.0), "You can try again in 1 min.");
    // Six seconds are left, and they still count as a full minute, so the time is rounded up.
    EXPECT_EQ(At(3 + 59.9 / 60), "You can try again in 1 min.");
    EXPECT_EQ(At(4), "asked");
    // A clock before the start of the lock makes it begin anew at that hour. It then ends at -5 +
    // 4 = -1, which is why the next line is asked again.
    EXPECT_EQ(At(-5), "You can try again in 4 h 0 min.") << "the clock was set back";
    EXPECT_EQ(At(-1), "asked");
    // A time that cannot be read counts as no lock.
    Preferences::Set(CommonDefine::playerpref_CheckAgeTime, "yesterday");
    EXPECT_EQ(At(0), "asked");
    Preferences::Set(CommonDefine::playerpref_CheckAdultUser, 1);
    EXPECT_EQ(At(0), "");
}

TEST_F(AgeGate, OpensForAdultsWarnsOnceAndThenLocks) {
    WallClock::Set(DateTime(2026, 12, 23));
    const auto pass   = Bind<&AgeGate::OnPassed>(static_cast<AgeGate*>(this));
    const auto answer = [](std::string_view age) {
        FindObject("labelAge")->Get<TextInput>()->SetText(age);
        Press("btnOk");
    };
    const auto age = [] { return FindObject("labelAge")->Get<TextInput>()->Text(); };

    EXPECT_FALSE(CheckAge::CheckAdultUser(pass));
    RunFor(0.5f);
    EXPECT_EQ(age(), "14");
    Press("btnPlus");
    EXPECT_EQ(age(), "15");
    Press("labelAge");
    TextInput::Type("12");
    EXPECT_EQ(age(), "12") << "what is written does not follow the age that stood there";
    answer("");
    EXPECT_EQ(UIPopupPanelManager::CurrentLevel(), 1) << "nothing was said";
    answer("17");
    EXPECT_EQ(UIPopupPanelManager::CurrentLevel(), 2) << "a warning over the question";
    Press("btnOkCenter");
    // The second answer below 18 closes the question and starts the lock at midnight, so three
    // hours are left at one o'clock.
    answer("17");
    EXPECT_FALSE(FindObject("PanelCheckAge"));
    Press("btnOkCenter");
    EXPECT_EQ(UIPopupPanelManager::CurrentLevel(), 0);
    EXPECT_EQ(At(1), "You can try again in 3 h 0 min.");

    WallClock::Set(DateTime(2026, 12, 24));
    EXPECT_FALSE(CheckAge::CheckAdultUser(pass));
    FindObject("labelAge")->Get<TextInput>()->SetText("150");
    // Ages above 120 are cut to 120 as soon as they are entered.
    EXPECT_EQ(age(), "120");
    answer("18");
    EXPECT_EQ(passed, 1);
    EXPECT_TRUE(CheckAge::CheckAdultUser({}));
    // The clock is shared, so it goes back to the machine's time for other tests.
    WallClock::FollowMachine();
}

}  // namespace
}  // namespace bowling
