#include "core/news/BaseCSEventHandler.h"
#include "guild/members/COCHelper.h"
#include "guild/tasks/CocMissionHandler.h"
#include "guild/tasks/CocMissionProxy.h"
#include "missions/CocMissionEvent.h"
#include "tests/net/RequestsTest.h"

namespace {

// The missions of the guild, with a server that doesn't tell them.
class CocMissionTest : public RequestsTest {
 protected:
  CocMissionTest()
  {
    Vo::Coc coc{12};
    coc.memberCount = 1;
    COCHelper::Instance()->JoinCOC(COCInfo::Of(std::make_shared<Vo::Coc>(coc)));
  }
  ~CocMissionTest() override { COCHelper::Instance()->NewOrClear(); }

  const CocMissionHandler handler;
};

// The guild is asked for, and then the missions once more. After that the game must stop asking.
TEST_F(CocMissionTest, AreAskedForOnlyOnceMore)
{
  const std::string guild = R"([{"status":1,"cocInfo":{"cocId":12},"memberList":{"1":{"userId":1}}}])";
  Messenger::Broadcast(CocMissionEvent::CocDailyRefMisson);
  for (int i = 0; i < 6; i++) {
    if (sent.size() != static_cast<size_t>(i + 1)) break;
    Answer(i % 2 == 0 ? "[{}]" : guild);
  }
  EXPECT_EQ(sent, (std::vector<std::string>{"story.dailyRefCocMission", "coc.memberList",
                                            "story.dailyRefCocMission", "coc.memberList"}));
  EXPECT_TRUE(CocMissionProxy::Instance()->MissionCocList().empty());
}

}  // namespace
