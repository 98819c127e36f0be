/*
 * Checks how profile pictures reach those who asked for them, when the connect button goes, and
 * how the text of an answer becomes a result state. The picture tests ask through a small receiver
 * that keeps the last picture handed to it, then let screen time run so that pending loads can
 * finish.
 */
#include "social/network/FacebookManager.h"

#include "data/AccountManager.h"
#include "social/network/PanelFacebookLoginAd.h"
#include "ui/Stage.h"

#include <deque>
#include <set>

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
    // No time has run since the two requests, so the picture already loaded for 1002 must be
    // handed over inside the call, while 1005 is still pending.
    EXPECT_EQ(place.face, known.face);
    RunFor(5);
    EXPECT_EQ(place.face, known.face);
    known.Ask("1005");
    // 1005 did load in the meantime: had it not, known would still hold the picture of 1002, the
    // same one as place.
    EXPECT_NE(known.face, place.face) << "it has arrived";
}

TEST_F(ScreenTest, EachFaceGoesToWhoeverAskedForIt) {
    Place             dropped;
    std::deque<Place> rows(12), twins(12);
    dropped.Ask("1003");
    // The same id is asked for again by rows[0] and twins[0], so the picture of 1003 does arrive
    // later, but must not reach the request cleared here.
    FacebookManager::Instance()->ClearUpdateProfileLoadInfo();
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i].Ask(std::to_string(1003 + i));
        twins[i].Ask(std::to_string(1003 + i));
    }
    RunFor(5);
    EXPECT_FALSE(dropped.face) << "nobody waits for it any more";
    std::set<std::shared_ptr<Texture>> faces;
    for (size_t i = 0; i < rows.size(); ++i) {
        EXPECT_EQ(rows[i].face, twins[i].face);
        faces.insert(rows[i].face);
    }
    // A set keeps equal pointers once, so two rows that shared a picture, or two left empty, would
    // bring it below 12.
    EXPECT_EQ(faces.size(), rows.size());
}

TEST_F(ScreenTest, TheButtonToConnectGoesOnceThatIsDone) {
    UIPopupPanelManager::PlayPopup(Prefabs().panelFacebookIcon());
    RunFor(1);
    EXPECT_TRUE(FindObject("btnFacebookLogin"));
    AccountManager::Instance()->FacebookID = "1002";
    AccountManager::Changed();
    EXPECT_FALSE(FindObject("btnFacebookLogin"));
    AccountManager::Instance()->FacebookID = "";
}

TEST(FacebookManager, KnowsWhatBecameOfARequest) {
    using enum FacebookManager::RESULT_STATE;
    // The mere presence of "cancelled" makes a cancel, even when it is false, but an error_code
    // outranks it: 100 together with cancelled true is an error. The code 4201 means cancel as a
    // number and as a string. An object with none of these keys is a success, and whatever is not
    // an object is an error.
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
