/*
 * Checks the round of a train: it arrives, its wagons are loaded, it is sent off, comes back with
 * rewards, and the next one follows. Next asks for the train that is due and gets the same one
 * until its round is over or its time has run out. Load, SendOff and Claim must come in this order
 * for a wagon. They return the code of the refusal, where 0 means that the call worked. Friends
 * may load a wagon too, but only one that the owner has asked for.
 */
#include "tests/play/game/Start.h"
#include "tests/server/Caller.h"

namespace {

constexpr int sunflower = 40010003, bread = 42010002, honey = 42020001, deed = 41030001;
constexpr int slow = 10, express = 11, order = 81100001;
constexpr int hour = 3600;
constexpr int wagonIsFull = 20360;

class TrainAnswersTest : public AnswersTest {
 protected:
  void Begin(int level = 8)
  {
    server_.Begin("Ann",
                  {.level = level, .items = {{sunflower, 20}, {bread, 4}, {honey, 4}, {Caller::gems, 50}}});
  }
  Json Next(int type = slow) { return ann_.Do("order.flushTrainOrder", {type, now()}); }
  int Load(int cabin) { return ann_.Refusal("order.commitTrainOrder", {slow, order, cabin, 0, now()}); }
  int Claim(int cabin) { return ann_.Refusal("order.claimTrainReward", {slow, order, cabin, now()}); }
  int SendOff() { return ann_.Refusal("order.startTrain", {slow, order, now()}); }
  Json Train() { return ann_.Town()["orderTrainList"][std::to_string(slow)]; }
};

}  // namespace

TEST_F(TrainAnswersTest, PaysForWagonsAndAgainWhenTheyAreBack)
{
  Begin();
  EXPECT_EQ(Next()["orderId"], order);
  EXPECT_EQ(Next()["arriveTime"], now());  // the same train, as the player hasn't sent it off
  int coins = ann_.Owned(Caller::coins);
  const Json wagons = Next()["cabin"];
  for (const int cabin : {1, 2, 3}) {
    EXPECT_EQ(Load(cabin), 0);
    // A wagon has one reward in this order, and it is paid in coins as soon as the wagon is
    // loaded.
    coins += static_cast<int>(wagons[std::to_string(cabin)]["reward"].members().begin()->second.whole());
    EXPECT_EQ(ann_.Owned(Caller::coins), coins);
  }
  EXPECT_EQ(ann_.Owned(sunflower), 12);
  // Loading a full wagon again is answered like a success, but takes no goods: 20 - 8 = 12
  // sunflowers stay.
  EXPECT_EQ(ann_.Do("order.commitTrainOrder", {slow, order, 1, 0, now()})["state"], "2");
  EXPECT_EQ(ann_.Owned(sunflower), 12);

  EXPECT_NE(Claim(1), 0);
  EXPECT_EQ(SendOff(), 0);
  const Json back = Train()["rewardBackTime"];
  server_.Pass(60);
  // Sending the train off twice is accepted as well. The time of its return must stay the first
  // one, or each repeated call would delay it.
  EXPECT_EQ(SendOff(), 0);
  EXPECT_EQ(Train()["rewardBackTime"], back);
  EXPECT_NE(Claim(1), 0);
  server_.Pass(hour);
  EXPECT_EQ(Claim(1), 0);
  EXPECT_NE(Claim(1), 0);
  EXPECT_EQ(ann_.Owned(deed), 1);
  // Two wagons still hold rewards, so the old train stays. Once all are claimed, the next one is
  // counted from the time of the return, not from the last claim.
  EXPECT_EQ(Next()["orderId"], order);
  EXPECT_EQ(Claim(2), 0);
  EXPECT_EQ(Claim(3), 0);
  EXPECT_EQ(Next()["arriveTime"], back.whole() + 3 * hour);
}

TEST_F(TrainAnswersTest, SendsNoTrainBeforeItsLevelAndANewOneForOneThatHasLeft)
{
  // One level below the default of Begin, and the slow train doesn't come yet.
  Begin(7);
  EXPECT_NE(ann_.Refusal("order.flushTrainOrder", {slow, now()}), 0);
  Begin(12);
  Next();
  EXPECT_EQ(Next(express)["arriveTime"], now() + 20 * 60);
  EXPECT_EQ(Load(1), 0);
  // The train leaves even with one wagon loaded, and what remains of its round is refused.
  server_.Pass(52 * hour);
  EXPECT_NE(Load(2), 0);
  EXPECT_NE(SendOff(), 0);
  EXPECT_EQ(Next()["arriveTime"], now() + 3 * hour);
  server_.Pass(24 * hour);  // someone who plays once a day still meets it
  EXPECT_GT(Next()["leftTime"].whole(), now());
  // The train that was announced for 3 hours later was still there after 24 hours, but is gone
  // after 24 + 40 = 64.
  server_.Pass(40 * hour);
  EXPECT_EQ(Next()["arriveTime"], now() + 20 * 60);
}

TEST_F(TrainAnswersTest, SkipsWaitsForGems)
{
  Begin();
  Next();
  for (const int cabin : {1, 2, 3}) EXPECT_EQ(Load(cabin), 0);
  SendOff();
  server_.Pass(1800);
  // The 7 gems are part of the call, and 50 - 7 = 43 are left. The second call finds nothing to
  // skip, as the train is back and its wagons can be emptied.
  EXPECT_EQ(ann_.Refusal("order.skipTrainCooldown", {slow, 2, order, 7, now()}), 0);
  EXPECT_EQ(ann_.Owned(Caller::gems), 43);
  EXPECT_NE(ann_.Refusal("order.skipTrainCooldown", {slow, 2, order, 7, now()}), 0);
  EXPECT_EQ(Claim(1), 0);
}

TEST_F(TrainAnswersTest, LetsFriendsLoadTheWagonThatTheyWereAskedFor)
{
  Begin();
  Next();
  const int ann = ann_.userId;
  Caller ben(server_, "Ben");
  // Ben has exactly the 8 sunflowers for the first wagon. If a refused attempt took some, the one
  // that counts would fail.
  server_.Begin("Ben", {.level = 9, .items = {{sunflower, 8}, {bread, 9}}});
  const auto help = [&](int cabin) {
    return ben.Refusal("order.helpCommitTrainOrder", {ann, slow, order, cabin, 0, now()});
  };
  EXPECT_NE(help(1), 0);
  EXPECT_EQ(ann_.Refusal("order.setNeedHelpOrder", {slow, order, 1, now()}), 0);
  // While one wagon waits for help, no other can be asked for.
  EXPECT_NE(ann_.Refusal("order.setNeedHelpOrder", {slow, order, 2, now()}), 0);
  EXPECT_NE(help(2), 0);
  EXPECT_EQ(help(1), 0);
  // A friend gets a code for a full wagon, unlike the owner, whose repeated call is answered as
  // done.
  EXPECT_EQ(help(1), wagonIsFull);
  EXPECT_EQ(ben.Owned(sunflower), 0);
  EXPECT_EQ(Train()["helperInfo"]["1"]["userId"], ben.userId);
  EXPECT_EQ(ann_.Owned(sunflower), 20);
}

// After some minutes a neighbour sees the call for help, and loads the wagon.
TEST_F(TrainAnswersTest, FindsAFriendWhoHelps)
{
  Begin();
  Next();
  ann_.Do("order.setNeedHelpOrder", {slow, order, 3, now()});
  const auto loaded = [&] {
    return ann_.Do("order.getTrainOrderVo", {ann_.userId})[std::to_string(slow)]["completedCabin"]["3"];
  };
  EXPECT_TRUE(loaded().isNone());
  server_.Pass(600);
  EXPECT_FALSE(loaded().isNone());
}

TEST_F(TrainAnswersTest, MeetsAnAskingTrainAtANeighboursStation)
{
  constexpr int birchwater = 1003;
  const auto asks = [&] {
    ann_.Town();
    const Json train = ann_.Do("visit.init", {birchwater, 0})["orderTrainList"][std::to_string(slow)];
    return train["needHelpCabin"]["2"] == 2 && train["leftTime"].whole() > now();
  };
  EXPECT_TRUE(asks());
  // Ann's train was gone after 52 hours. After 72 the neighbour must still have a train that asks
  // and hasn't left.
  server_.Pass(72 * hour);
  EXPECT_TRUE(asks());
}
