/*
 * Checks how server answers, logins and pushed bubbles change the player's guild, and how guild
 * requests translate their answers. A test calls COCHelper or COCNetHelper, passes a reply to
 * Answer and compares the notes in events, where broadcasts and callback results stand in the
 * order they happened. Both helpers are singletons, so the fixture clears the guild before and
 * after each test.
 */
#include "guild/members/COCHelper.h"

#include "core/news/Messenger.h"
#include "guild/members/COCNetHelper.h"
#include "net/GameInitAck.h"
#include "net/records/profile.h"
#include "tests/net/RequestsTest.h"

namespace {

// Tests how the server's answers change the player's guild.
class COCHelperTest : public RequestsTest {
 protected:
  COCHelperTest()
  {
    for (const std::string* event : COCEvent::All()) Messenger::AddListener(*event, listener);
    guild->NewOrClear();
  }
  ~COCHelperTest() override
  {
    // The listener captures this, so it has to leave the Messenger before the fixture is gone.
    // Removing it first also keeps the clearing below from adding notes.
    for (const std::string* event : COCEvent::All()) Messenger::RemoveListener(*event, listener);
    guild->NewOrClear();
  }

  // Plays a login. The entry is the text stored in the profile list, while cocId and members fill
  // the separate guild record, which is left out for a cocId of 0. Notes caused by Init are
  // dropped, so a test sees just what follows.
  void Enter(const std::string& entry, int cocId, int members = 0)
  {
    GameInitAck ack;
    auto& info = ack.profileInfoList["40"] = std::make_shared<Vo::ModuleProfileInfo>();
    info->info = entry;
    if (cocId > 0) ack.cocInfo = std::make_shared<Vo::Coc>(Vo::Coc{cocId});
    if (cocId > 0) ack.cocInfo->memberCount = members;
    guild->Init(ack);
    events.clear();
  }
  void Open(bool force = false)
  {
    const auto callback = [this](const COCHelper::COCInfoPtr& found) {
      Note("guild=" + std::to_string(found ? found->cocId() : -1));
    };
    guild->GetMyCOCInfo(callback, force, true, true, [this](int, const std::string&) { Note("failed"); });
  }

  const CallbackDelegate listener = [this](const std::string& event, const Args&) {
    // Keeps what follows the first underscore. Without one, find gives npos, npos + 1 wraps to 0
    // and the whole name stays.
    Note(event.substr(event.find('_') + 1));
  };
  COCHelper* guild = COCHelper::Instance();
};

TEST_F(COCHelperTest, TakesTheGuildFromTheLogin)
{
  // The profile entry decides about the id, with or without quotes. "12" without a record gives
  // the id but no guild object, and an empty entry gives -1 although a record for 12 came along.
  const std::tuple<const char*, int, int, bool> logins[] = {{"\"12\"", 12, 12, true},
                                                            {"12", 0, 12, false},
                                                            {"0", 0, -1, false},
                                                            {"", 12, -1, false},
                                                            {"x", 0, -1, false}};
  for (const auto& [entry, record, id, isKnown] : logins) {
    Enter(entry, record);
    EXPECT_EQ(guild->myCOCId(), id) << entry;
    EXPECT_EQ(guild->myCOCInfo() != nullptr, isKnown) << entry;
  }
}

// The answer about missions only brings the player's own entry.
TEST_F(COCHelperTest, FetchesMembersOnce)
{
  Enter("12", 12, 2);
  // One known member must not pass for the whole list, so the first Open still sends a request.
  // The second is served from what that answer brought, and sent stays at 1.
  guild->myCOCInfo()->RefreshMember(std::make_shared<Vo::CocMember>(Vo::CocMember{12, 1}));
  Open();
  Answer(R"([{"status":1,"cocInfo":{"cocId":12,"chairmanUserId":5},"memberList":{"5":{"userId":5}}}])");
  Open();
  EXPECT_EQ(events, "clearinvite guild=12 guild=12");
  EXPECT_EQ(sent.size(), 1u);
}

TEST_F(COCHelperTest, LeavesWhenTheServerSaysSo)
{
  Enter("12", 12, 1);
  Open();
  // Status 17 ends the membership: quitcoc is broadcast before the callback gets null. The error
  // 20013 further down calls the failure callback instead and leaves the guild as it was.
  Answer(R"([{"status":17}])");
  EXPECT_EQ(events, "quitcoc guild=-1");
  Enter("12", 12, 1);
  Open();
  Answer(R"([{"code":20013}])", 20013);
  EXPECT_EQ(events, "failed");
  EXPECT_EQ(guild->myCOCId(), 12);
  // An id of -1 makes the player leave, and both bubbles are still announced. The second push
  // finds no guild to leave, so quitcoc isn't repeated.
  COCHelper::COCBubbleHandle({{"cocId", -1}, {"cocGiftBubbleState", 1}, {"cocInviteBubbleState", 1}});
  COCHelper::COCBubbleHandle({{"cocId", -1}});
  EXPECT_EQ(events, "failed quitcoc newgift newinvite");
}

TEST_F(COCHelperTest, NeverJoinsAGuildThatTheAnswerDoesNotTell)
{
  Open();
  Answer(R"([{"status":1}])");
  EXPECT_EQ(events, "guild=-1");
}

// The same number has another meaning in each call.
TEST_F(COCHelperTest, ReadsTheStatusOfEachCall)
{
  COCNetHelper& net = *COCNetHelper::Instance();
  // The trailing pack lets one lambda serve callbacks that pass different further arguments.
  const auto note = [this](COCNetStatus status, auto...) { Note(EnumName(status)); };
  // A 9 is COCNotExists for a request to join but NotFindCOC for a search. A number that the exit
  // call doesn't know, a status that is no number and an answer that is no object all end as None.
  const std::tuple<std::function<void()>, const char*, const char*> calls[] = {
      {[&] { net.SendRequest(9, note); }, R"([{"status":9}])", "COCNotExists"},
      {[&] { net.SendSearch(9, note); }, R"([{"status":9}])", "NotFindCOC"},
      {[&] { net.SendCOCConfirmInvite(9, note); }, R"([{"status":17}])", "NoInviteForYou"},
      {[&] { net.SendCancelRequest(9, note); }, R"([{"status":0}])", "Success"},
      {[&] { net.SendExit(note); }, R"([{"status":2}])", "None"},
      {[&] { net.SendExit(note); }, R"([{"status":"?"}])", "None"},
      {[&] { net.SendExit(note); }, "[7]", "None"}};
  for (const auto& [call, answer, status] : calls) {
    events.clear();
    call();
    Answer(answer);
    EXPECT_EQ(events, status) << answer;
  }
}

TEST_F(COCHelperTest, SendsAChangeOnceUntilItsEnd)
{
  COCNetHelper& net = *COCNetHelper::Instance();
  const auto note = [this](COCNetStatus status) { Note(EnumName(status)); };
  // The second tap comes while the first request is open and sends nothing. The error ends that
  // request without a note, so the call after it is sent again: two requests and one Success.
  for (int tap = 0; tap < 2; tap++) net.SendBuyCocRandomShop(3, note);
  Answer(R"([{"code":20013}])", 20013);
  net.SendBuyCocRandomShop(3, note);
  Answer(R"([{"status":1}])");
  EXPECT_EQ(sent.size(), 2u);
  EXPECT_EQ(events, "Success");
}

// Guilds that the player has asked come first and appear only once. Guilds without members are left out.
TEST_F(COCHelperTest, OrdersTheGuildsToChooseFrom)
{
  const auto note = [this](COCNetStatus, int count, const COCNetHelper::COCInfoList& guilds,
                           const std::vector<int>& asked) {
    Note(std::to_string(count) + "/" + std::to_string(asked.size()));
    for (const auto& shown : guilds) Note(std::to_string(shown->cocId()));
  };
  COCNetHelper::Instance()->SendRecommendedList(0, 20, note);
  Answer(R"([{"status":1,"recommendedList":{"1":{"cocId":1,"memberCount":1},"2":{"cocId":2},
              "3":{"cocId":3,"memberCount":4}},"requestedCocList":{"3":{"cocId":3,"memberCount":4}}}])");
  // The count stays 3 although guild 2 is left out of the list. The 1 behind the slash is the
  // number of guilds already asked.
  EXPECT_EQ(events, "3/1 3 1");
}

}  // namespace
