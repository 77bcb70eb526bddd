/*
 * Checks the guild's data: member rights, levels, the big order with its wishes, ranks, rewards
 * and phases, gift claims, and the tags that write an id in hex. The fixture loads the level and
 * order tables and enters the town before a guild is built. Record, Member and Request make small
 * records, which go through COCInfo::Of, Init or InitMember, or straight into COCMemberInfo. The
 * phase test also joins guilds through COCHelper, because the phase a player sees depends on when
 * the guild was founded.
 */
#include "guild/members/COCInfo.h"

#include <gtest/gtest.h>

#include "config/data/constants.h"
#include "core/time/ServerTime.h"
#include "guild/bigorder/COCBigOrderInfo.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCIdExtension.h"
#include "guild/members/COCInfoHelper.h"
#include "tests/TestTown.h"

namespace {

constexpr int ann = 1, ben = 2, cleo = 3, dan = 4;

class COCInfoTest : public testing::Test {
 protected:
  COCInfoTest()
  {
    town.tables.Add<Vd_coc_levelConfig>({{3, 300, 0}, {2, 100, 0}, {4, 700, 0}})
        .Add<Vd_coc_order_requestConfig>({{3, 1, "7401142010001", 20, 50}, {7, 1, "7401142010002", 5, 10}})
        .Add<Vd_coc_order_bonusConfig>({{1, "7201111000001", 300}, {2, "7201110000001", 3}})
        .Add<Vd_coc_order_bonus_personalConfig>({{11, 30, "7201111000001", 200}, {12, 80, "", 0}});
    town.Enter();
  }

  static std::shared_ptr<Vo::Coc> Record()
  {
    Vo::Coc coc;
    coc.cocId = 12;
    // The name is JSON text inside the string, with its own quotes and an escaped A, and has to
    // come out as FernAs.
    coc.name = "\"Fern\\u0041s\"";
    coc.level = 1;
    coc.memberCount = 5;
    coc.chairmanUserId = ben;
    coc.viceChairmanUserIdList = "[3]";
    return std::make_shared<Vo::Coc>(coc);
  }
  static std::shared_ptr<Vo::CocMember> Member(int userId, int points = 0)
  {
    Vo::CocMember member;
    member.userId = userId;
    member.points = points;
    return std::make_shared<Vo::CocMember>(member);
  }
  static std::shared_ptr<Vo::CocRequested> Request(int userId)
  {
    return std::make_shared<Vo::CocRequested>(Vo::CocRequested{userId, "\"Moss\"", 9});
  }
  static std::vector<int> Ids(const COCInfo& guild)
  {
    std::vector<int> ids;
    for (const auto& member : guild.listMember()) ids.push_back(member->userId());
    return ids;
  }

  TestTown town;
};

TEST_F(COCInfoTest, KnowsItsMembersByTheirRight)
{
  const auto guild = COCInfo::Of(Record());
  EXPECT_EQ(guild->cocName(), "FernAs");
  EXPECT_EQ(guild->cocMemberCount(), 5);
  guild->Init(Record(), COCInfo::List<Vo::CocMember>{Member(ann), Member(cleo), Member(ben)},
              {Request(dan), Request(ann)});
  // The chairman comes first, then the vice chairman from the list "[3]", then the others,
  // whatever order the records came in.
  EXPECT_EQ(Ids(*guild), (std::vector{ben, cleo, ann}));
  EXPECT_EQ(guild->listRequestedMember().size(), 1u);  // Ann is a member already, so her request is left out
  // Joining uses up Dan's request, so a second call finds none. The record spoke of 5 members, but
  // the list brought 3, and with Dan the count becomes 4.
  EXPECT_EQ(guild->__JoinMember(dan), COCNetStatus::Success);
  EXPECT_EQ(guild->__JoinMember(dan), COCNetStatus::NoRequested);
  EXPECT_EQ(guild->GetCOCMemberInfo(dan)->townName(), "Moss");
  EXPECT_EQ(guild->coc()->memberCount, 4);
  // An empty list still counts as a list, so the number of members is 0 and doesn't fall back to
  // the record's.
  guild->InitMember(COCInfo::List<Vo::CocMember>());
  EXPECT_EQ(guild->cocMemberCount(), 0);

  const auto broken = Record();
  // Text that can't be read as a list must not throw; it just names no vice chairman.
  broken->viceChairmanUserIdList = "nobody";
  guild->InitCoc(broken);
  EXPECT_EQ(guild->GetCOCMemeberRight(cleo), COCMemberRight::None);
}

// A window keeps its object when newer data is copied into it.
TEST_F(COCInfoTest, TakesOverAnotherAndStaysItself)
{
  const auto shown = COCInfo::Of(Record(), COCInfo::List<Vo::CocMember>{Member(ann)});
  {
    // The local reference to fresh ends with this block. The copied members must therefore take
    // their right from shown, which the last check asks for.
    const auto fresh = COCInfo::Of(Record(), COCInfo::List<Vo::CocMember>{Member(ben), Member(cleo)});
    shown->CopyFrom(fresh);
  }
  // Copying a guild into itself must not empty its list before reading it.
  shown->CopyFrom(shown);
  EXPECT_EQ(Ids(*shown), (std::vector{ben, cleo}));
  EXPECT_EQ(shown->listMember().front()->memberRight(), COCMemberRight::Chairman);
}

TEST_F(COCInfoTest, GrowsByExperience)
{
  const COCInfoHelper& rules = *COCInfoHelper::Instance();
  EXPECT_EQ(rules.maxCOCLevel(), 3);
  EXPECT_EQ(rules.GetCOCLevel(299), 2);
  EXPECT_EQ(rules.GetCOCLevelReachExp(3), 300);
  const auto guild = COCInfo::Of(Record());
  // The steps add up to 99, 300, 5300 and 300 again. The second one jumps from level 1 to 3 at
  // once, and the third stays at 3, the highest level, although the table has a row for 4.
  const std::pair<int, int> steps[] = {{99, 1}, {201, 3}, {5000, 3}, {-5000, 3}};
  for (const auto& [exp, level] : steps) {
    guild->AddExp(exp);
    EXPECT_EQ(guild->cocLevel(), level) << exp;
  }
}

TEST_F(COCInfoTest, ReadsWhatTheBigOrderWants)
{
  const auto record = Record();
  // Each object is one condition, with a request id as key and the amount still wanted as value.
  // The 7 wants nothing more, so one of two is open, and the key x is no id and is passed over.
  record->bigOrderList = R"([{"3":20,"x":5},{"7":0}])";
  const auto guild = COCInfo::Of(record);
  ASSERT_EQ(guild->bigOrderConditionList().size(), 2u);
  EXPECT_EQ(guild->leftNoCompleteConditionCount(), 1);
  const auto wanted = guild->bigOrderConditionList().front();
  // Submit returns how many were taken: 18 of 20 leave 2, so of the next 5 just 2 are accepted.
  EXPECT_EQ(wanted->Submit(18), 18);
  EXPECT_EQ(wanted->Submit(5), 2);
  // Unreadable text must clear the conditions read before instead of leaving them in place.
  for (const char* unreadable : {"", "[3]", "{", R"([{"3":"many"}])"}) {
    record->bigOrderList = unreadable;
    guild->InitCoc(record);
    EXPECT_TRUE(guild->bigOrderConditionList().empty()) << unreadable;
  }
}

TEST_F(COCInfoTest, GivesEqualPointsTheSamePlace)
{
  const auto guild = COCInfo::Of(Record(), COCInfo::List<Vo::CocMember>{Member(ann, 20), Member(ben, 80),
                                                                        Member(cleo), Member(dan, 80)});
  // Ben and Dan share place 1 with 80 points. Ann follows on 2, not 3, and Cleo without points has
  // place 0, which means none.
  const std::pair<int, int> places[] = {{ben, 1}, {dan, 1}, {ann, 2}, {cleo, 0}};
  for (const auto& [member, place] : places) EXPECT_EQ(guild->GetMemberBigOrderRank(member), place);
}

TEST_F(COCInfoTest, KnowsWhatTheBigOrderOwesAMember)
{
  const auto record = Member(ann);
  // Bonus 77 isn't in the table and drops out, so row 9 keeps two choices, both bonus 2 with a
  // count of 3. The row x has no number as its key and is left out.
  record->cocPointsRankingList = {{"9", {{"a", 2}, {"b", 77}, {"c", 2}}}, {"x", {{"a", 1}}}};
  // The keys are positions in the personal bonus table. Position 0 is row 11, whose value 0 means
  // taken; position 1 is row 12, whose 1 means still open. Positions 7 and -1 lie outside its two
  // rows and must do no harm.
  record->pointsAchievementList = {{"0", 0}, {"1", 1}, {"7", 0}, {"-1", 0}};
  COCMemberInfo member;
  member.Init(record, nullptr);
  EXPECT_TRUE(member.IsGotScoreRewards(11));
  EXPECT_FALSE(member.IsGotScoreRewards(12));
  ASSERT_EQ(member.listBaseBonusInfo().size(), 1u);
  const auto row = member.listBaseBonusInfo().front();
  EXPECT_EQ(row->listBonusConfig().size(), 2u);
  row->SelectBonus(1);
  // An index outside 0 to 1 is ignored, and the earlier choice stays.
  for (const int outside : {-1, 2}) row->SelectBonus(outside);
  EXPECT_EQ(row->selectedBonusIdx(), 1);
  EXPECT_EQ(row->bonusEntityData()->count, 3);
}

TEST_F(COCInfoTest, KnowsWhenAMemberMayAskForGifts)
{
  const int now = ServerTime::Now();
  const auto record = Member(ann);
  COCMemberInfo member;
  EXPECT_EQ(member.claimPhase(), COCClaimPhase::None);
  member.Init(record, nullptr);
  EXPECT_EQ(member.claimPhase(), COCClaimPhase::Idle);
  member.Claim(42010001, 2);
  record->cd = now + 10;  // the tables have no duration here, so this is also the end
  EXPECT_EQ(member.claimPhase(), COCClaimPhase::ClaimCD);
  // Taking 3 from the 2 asked for stops at 0. With nothing left to ask for, the member is Idle
  // again, although the end of the claim hasn't come yet.
  member.MinusAskNum(3);
  EXPECT_EQ(member.leftAskGiftNum(), 0);
  EXPECT_EQ(member.claimPhase(), COCClaimPhase::Idle);
  member.ClaimFinish();
  record->cd = now + 10;
  EXPECT_EQ(member.claimPhase(), COCClaimPhase::WaitNextClaimCD);
}

// Preparing takes 10 seconds, handing in 50 and the rewards 30. The server says when the phase ends.
TEST_F(COCInfoTest, CountsThePhasesOfTheBigOrder)
{
  Vd_gameConfig rules;
  rules.cocOrderAdvanceTime = 10;
  rules.cocOrderEventTime = 50;
  rules.cocOrderBonusTime = 30;
  town.tables.Add<Vd_gameConfig>({rules}).Use();
  COCBigOrderInfo order;
  EXPECT_EQ(order.bigOrderPhase(), COCBigOrderPhase::None);
  const auto begin = [&](int phase, int end) {
    Vo::CocBigOrder record;
    record.bigOrderCdType = phase;
    record.bigOrderCd = end;
    order.Init(std::make_shared<Vo::CocBigOrder>(record), {});
  };
  // Any one phase end gives the other two. If handing in ends at 70, preparing ended at 70 - 50 =
  // 20 and the rewards end at 70 + 30 = 100.
  const std::pair<int, int> phases[] = {{1, 20}, {2, 70}, {3, 100}};
  for (const auto& [phase, end] : phases) {
    begin(phase, end);
    EXPECT_EQ(order.bigOrderAdvanceEndTime(), 20) << phase;
    EXPECT_EQ(order.bigOrderCommitEndTime(), 70) << phase;
    EXPECT_EQ(order.bigOrderBonusEndTime(), 100) << phase;
  }
  // The loop above leaves the order in its rewards, from 70 to 100. A guild founded after 70 and
  // up to 100 has no part in them and is shown preparing until 100 + 10 = 110. The times 70 and
  // 101 lie just outside and keep the end at 100.
  const std::pair<int, int> founded[] = {{70, 100}, {80, 110}, {100, 110}, {101, 100}};
  for (const auto& [time, end] : founded) {
    const auto record = Record();
    record->createTime = time;
    COCHelper::Instance()->JoinCOC(COCInfo::Of(record));
    EXPECT_EQ(order.bigOrderPhaseEndTime(), end) << time;
    EXPECT_EQ(order.bigOrderPhase() == COCBigOrderPhase::Advance, end == 110) << time;
  }
}

TEST(COCIdExtensionTest, ReadsTags)
{
  EXPECT_EQ(COCIdExtension::ToCOCTag(26), "1a");
  EXPECT_EQ(COCIdExtension::ToCOCTag(-1), "ffffffff");
  // Tags are read in either case. The answer -1 is ambiguous: it is the id of "ffffffff" and also
  // the result for a tag that can't be read.
  const std::pair<const char*, int> tags[] = {{"1A", 26}, {"ffffffff", -1}, {"zz", -1}, {"", -1}};
  for (const auto& [tag, id] : tags) EXPECT_EQ(COCIdExtension::ToCOCId(tag), id) << tag;
}

}  // namespace
