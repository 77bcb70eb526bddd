/*
 * Polls for news with prepared answers. Two parts listen, and the first throws on the news that
 * the second counts, so a count shows that one failure doesn't stop the others.
 */
#include "net/GameBubble.h"

#include "net/NetworkConst.h"
#include "tests/net/RequestsTest.h"

namespace {

int sold = 0;
REGISTER GameBubble::Part([](const Vo::IntMap& news) {
  if (news.Get("testState")) throw std::runtime_error("it can't take news");
});
REGISTER GameBubble::Part([](const Vo::IntMap& news) { sold += GameBubble::IsSet(news, "testState"); });

class GameBubbleTest : public RequestsTest {
 protected:
  void Poll(const std::string& answer, int code = 0)
  {
    std::make_shared<GameBubble>()->Do();
    Answer(answer, code);
  }
};

TEST_F(GameBubbleTest, TellsEachFeatureWhateverOthersDoWithTheNews)
{
  sold = 0;
  // Only the first answer sets the state. The others must neither count nor lead to a login.
  for (const char* news : {R"([{"testState":1}])", R"([{"testState":0}])", "[{}]", "[true]"}) Poll(news);
  EXPECT_EQ(sold, 1);
  EXPECT_EQ(logins, 0);
}

TEST_F(GameBubbleTest, EndsTheSessionWhenItFails)
{
  Poll(R"([{"code":20001}])", 20001);
  EXPECT_EQ(logins, 1);
}

}  // namespace
