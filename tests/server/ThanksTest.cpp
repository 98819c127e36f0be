#include "server/rooms/Thanks.h"

#include "HouseTest.h"

namespace bowling {
namespace {

class ThanksTest : public HouseTest {
protected:
    Thanks thanks{house, accounts};
};

TEST_F(ThanksTest, WhoConnectsIsPaidOnceAndOnlyForHimself) {
    const Player&     alice = SignIn(1);
    const std::string uid   = alice.GetAccount().uid;
    Ask(1).NotifyFacebookLogin(ServerHost, context, "1007", "Ann");
    EXPECT_EQ(alice.Get(Value::Chips), 10'000) << "nobody knows that she is";
    ASSERT_TRUE(accounts.SignIn(uid, Accounts::Network::Social, "1007", "secret") &&
                accounts.Link(uid, Accounts::Network::Social, "1007"));
    for (int i = 0; i < 2; ++i) Ask(1).NotifyFacebookLogin(ServerHost, context, "1007", "Ann");
    EXPECT_EQ(alice.Get(Value::Chips), 15'000);
    EXPECT_THAT(clients[1]->Heard(),
                testing::ElementsAre(
                    "NotifyChangeChip(i64RemainChip=15000,)",
                    "NotifyPayReward(bResult=True,nErrorCode=1,btRewardType=1,btRewardCostType=1,nItemID=0,nCount=5000,)"));
}

}  // namespace
}  // namespace bowling
