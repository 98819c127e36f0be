#include "social/network/FacebookManager.h"

#include "ui/Stage.h"

namespace bowling {
namespace {

/// A place on the screen for one face.
struct Place final : Linked {
    void OnPicture(bool, std::shared_ptr<Texture> picture) { face = std::move(picture); }
    void Ask(const std::string& who) { FacebookManager::Instance()->GetUserProfileTexture(who, Bind<&Place::OnPicture>(this)); }

    std::shared_ptr<Texture> face;
};

TEST_F(ScreenTest, AFaceThatComesLateDoesNotTakeThePlaceOfTheNextOne) {
    Place known, place;
    known.Ask("1002");
    RunFor(5);
    ASSERT_TRUE(known.face);
    place.Ask("1005");
    place.Ask("1002");
    EXPECT_EQ(place.face, known.face);
    RunFor(5);
    EXPECT_EQ(place.face, known.face);
    known.Ask("1005");
    EXPECT_NE(known.face, place.face) << "it has arrived";
}

TEST_F(ScreenTest, AFaceOnItsWayStaysWithWhoeverAskedForIt) {
    Place first, second, third;
    first.Ask("1003");
    second.Ask("1004");
    FacebookManager::Instance()->ClearUpdateProfileLoadInfo();
    third.Ask("1006");
    RunFor(5);
    EXPECT_TRUE(first.face);
    EXPECT_FALSE(second.face) << "nobody waits for it any more";
    ASSERT_TRUE(third.face);
    EXPECT_NE(third.face, first.face);
}

TEST(FacebookManager, KnowsWhatBecameOfARequest) {
    using enum FacebookManager::RESULT_STATE;
    for (const auto& [text, state] : std::vector<std::pair<std::string, FacebookManager::RESULT_STATE>>{
             {R"({"request":"1"})", SUCCESS},
             {R"({})", SUCCESS},
             {R"({"cancelled":false})", CANCEL},
             {R"({"error":"facebookErrorCode: 4201, by the user"})", CANCEL},
             {R"({"error":"no line"})", ERROR},
             {R"({"error_code":4201})", CANCEL},
             {R"({"error_code":"4201"})", CANCEL},
             {R"({"error_code":100,"cancelled":true})", ERROR},
             {"[]", ERROR},
             {"no answer", ERROR}})
        EXPECT_EQ(FacebookManager::IsSuccess(text), state) << text;
}

}  // namespace
}  // namespace bowling
