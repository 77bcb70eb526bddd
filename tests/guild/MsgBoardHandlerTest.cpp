/*
 * Checks when the message board asks the server, which messages it keeps and how their texts are
 * unwrapped. Poll broadcasts the event and runs the RequestPacker's timer, Receive answers with
 * numbered messages, and the tests read the outcome from MsgBoardProxy. That board is a singleton,
 * so the fixture empties it before and after each test, and the table loaded in the constructor
 * limits it to 30 messages.
 */
#include "guild/board/MsgBoardHandler.h"

#include "config/data/constants.h"
#include "guild/board/MsgBoardProxy.h"
#include "net/RequestPacker.h"
#include "tests/config/GameData.h"
#include "tests/net/RequestsTest.h"

namespace {

// Tests how the messages come from the server and which of them are kept.
class MsgBoardHandlerTest : public RequestsTest {
 protected:
  MsgBoardHandlerTest()
  {
    Vd_gameConfig rules;
    rules.messageCoc = 30;
    GameData().Add<Vd_gameConfig>({rules}).Use();
    board->ClearChatCocDic();
  }
  ~MsgBoardHandlerTest() override { board->ClearChatCocDic(); }

  void Poll()
  {
    Messenger::Broadcast(MsgBoardEvent::GetCocChat);
    RequestPacker::Instance()->PackTimer(0, {});
  }
  // An answer with these messages. Each is as old as its id tells.
  static void Receive(int first, int last)
  {
    std::string messages;
    for (int id = first; id <= last; id++) {
      const std::string number = std::to_string(id);
      messages += (id > first ? "," : "") + ('"' + number) + R"(":{"chatId":)" + number +
                  R"(,"createTime":)" + number + R"(,"content":"\")" + number + R"(\""})";
    }
    Answer(R"([{"cocChatList":{)" + messages + "}}]");
  }
  // Names the newest and the oldest message, as the list runs from new to old: ids 1 to 5 give
  // "5-1".
  std::string Ends() const
  {
    const auto& messages = board->chatCocList();
    return messages.empty() ? "" : messages.front()->content + "-" + messages.back()->content;
  }

  MsgBoardProxy* board = MsgBoardProxy::Instance();
  MsgBoardHandler handler;
};

TEST_F(MsgBoardHandlerTest, AsksOnceForEachNewestMessage)
{
  Poll();
  Receive(1, 5);
  EXPECT_EQ(Ends(), "5-1");
  // Two polls in a row send one request, as the first is still unanswered. Even an empty answer
  // frees the way for the next poll, which sends the third.
  Poll();
  Poll();
  EXPECT_EQ(sent.size(), 2u);
  Answer(R"([{"cocChatList":{}}])");
  Poll();
  EXPECT_EQ(sent.size(), 3u);
}

// After an error the next poll must ask again.
TEST_F(MsgBoardHandlerTest, AsksAgainAfterAnError)
{
  Poll();
  Receive(1, 5);
  Poll();
  Answer(R"([{"code":501}])", 501);
  Poll();
  EXPECT_EQ(sent.size(), 3u);
}

TEST_F(MsgBoardHandlerTest, KeepsTheNewestMessages)
{
  Poll();
  Receive(1, 30);
  RequestPacker::Instance()->PackTimer(0, {});  // after a full page it asks at once for the next one
  EXPECT_EQ(sent.size(), 2u);
  Receive(31, 35);
  EXPECT_EQ(board->chatCocList().size(), 30u);
  // With 35 messages and room for 30, the five oldest go and 6 to 35 remain.
  EXPECT_EQ(Ends(), "35-6");
}

TEST_F(MsgBoardHandlerTest, RemovesTheQuotesAroundTexts)
{
  // Just the outer pair of quotes goes; inner quotes and characters of several bytes stay whole. A
  // text without the outer pair is shown as empty.
  const std::pair<const char*, const char*> texts[] = {{R"("ab")", "ab"},
                                                       {R"("")", ""},
                                                       {R"("花")", "花"},
                                                       {R"(""hi" she said")", R"("hi" she said)"},
                                                       {"x", ""}};
  for (const auto& [content, shown] : texts) {
    const auto chat = std::make_shared<Vo::ChatCoc>();
    chat->chatId = 1;
    chat->content = content;
    // The id is 1 each time, so a new text has to replace the one before it.
    board->AddChatDict({{"1", chat}});
    EXPECT_EQ(board->chatCocList().front()->content, shown);
  }
}

}  // namespace
