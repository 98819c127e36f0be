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

}  // namespace
}  // namespace bowling
