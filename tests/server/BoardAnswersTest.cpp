/*
 * Checks the message boards of guilds: who may read and write, how many messages are kept, and
 * what neighbours and June write by themselves. Messages carry rising numbers, and a reader asks
 * for up to 30 after the last number known. `Newest` goes through these pages to the end, so a
 * test can skip older messages and look only at what follows. Reading also clears the sign for
 * unread messages, so the order of reading and asking matters.
 */
#include <limits>
#include <set>

#include "server/guild/GuildStatus.h"
#include "tests/server/Caller.h"

namespace {

constexpr int honeyfield = 1007, minute = 60, day = 86400;
constexpr int notInGuild = 21112;

// The message boards of guilds.
class BoardAnswersTest : public AnswersTest {
 protected:
  static Start Rich() { return {.level = 9, .items = {{Caller::coins, 5000}}}; }

  // The messages after this number, in their order.
  static std::vector<Json> Read(Caller& reader, int after = 0)
  {
    const Json page = reader.Do("chat.getCocChatList", {after, 30});
    std::vector<Json> messages;
    for (const auto& [key, message] : page["cocChatList"].members()) messages.push_back(message);
    return messages;
  }
  static int Newest(Caller& reader)
  {
    int newest = 0;
    // The step of the loop runs after its body, so it already asks with the new number. The loop
    // ends at the first empty page, and an empty board gives 0.
    for (auto page = Read(reader); !page.empty(); page = Read(reader, newest))
      newest = static_cast<int>(page.back()["chatId"].whole());
    return newest;
  }
  static void Write(Caller& writer, const std::string& text) { writer.Do("chat.sendCocChat", {text}); }
  static Json HasUnread(Caller& reader) { return reader.Do("game.bubble")["cocChatBubbleState"]; }

  Caller ben_{server_, "Ben", Rich()};
  void SetUp() override { server_.Begin("Ann", Rich()); }
};

TEST_F(BoardAnswersTest, GivesMessagesToTheOtherMembersOnly)
{
  const int guild = ann_.CreateGuild("Ferns");
  Caller cleo(server_, "Cleo", Rich());
  ben_.Do("coc.request", {guild});
  // The guild has already written about its founding and Ben's arrival, and these messages are
  // skipped here.
  const int before = Newest(ann_);
  EXPECT_EQ(HasUnread(ann_), 0);
  // The game sends the text percent-encoded. It comes back decoded and within quotes, and the
  // quotes around the name inside it are left as they are.
  Write(ben_, "%E4%BD%A0%E5%A5%BD%20%22Ann%22%20%5Bff0000%5D%25");
  EXPECT_EQ(HasUnread(ann_), 1);
  const auto messages = Read(ann_, before);
  ASSERT_EQ(messages.size(), 1u);
  EXPECT_EQ(messages[0]["content"], "\"你好 \"Ann\" [ff0000]%\"");
  EXPECT_EQ(messages[0]["senderId"], ben_.userId);
  EXPECT_EQ(messages[0]["name"], ben_.Town()["townName"]);
  EXPECT_EQ(messages[0]["createTime"], now());
  // Ann's reading above has cleared the sign.
  EXPECT_EQ(HasUnread(ann_), 0);
  EXPECT_TRUE(Read(ann_, before + 1).empty());
  // Without a guild, reading gives an empty list, while writing is refused.
  EXPECT_TRUE(Read(cleo).empty());
  EXPECT_EQ(cleo.Refusal("chat.sendCocChat", {"hello"}), notInGuild);
  ann_.Do("coc.remove", {ben_.userId});
  EXPECT_EQ(ben_.Refusal("chat.sendCocChat", {"hello"}), notInGuild);
  EXPECT_TRUE(Read(ben_).empty());
}

// The game begins with the oldest messages, and must get all of them in the end.
TEST_F(BoardAnswersTest, KeepsTheNewestFifty)
{
  ann_.CreateGuild("Ferns");
  // With the message about the founding, 61 are written and 50 are kept: "11" to "60". The first
  // page therefore holds "11" to "40" and the second "41" to "60".
  for (int i = 1; i <= 60; i++) Write(ann_, std::to_string(i));
  const auto first = Read(ann_);
  ASSERT_EQ(first.size(), 30u);
  EXPECT_EQ(first.front()["content"], "\"11\"");
  const auto second = Read(ann_, static_cast<int>(first.back()["chatId"].whole()));
  ASSERT_EQ(second.size(), 20u);
  EXPECT_EQ(second.front()["content"], "\"41\"");
  EXPECT_EQ(second.back()["content"], "\"60\"");
  // The outermost numbers must not overflow: after the highest nothing follows, and after the
  // lowest comes a full first page.
  for (const int after : {std::numeric_limits<int>::max(), std::numeric_limits<int>::min()})
    EXPECT_EQ(Read(ann_, after).size(), after > 0 ? 0u : 30u);
}

TEST_F(BoardAnswersTest, RefusesWhatTheGameWouldNotSend)
{
  ann_.CreateGuild("Ferns");
  std::string longest;
  // The limit counts characters, not bytes: these 80 take 240 bytes and are accepted, while one
  // more character is refused.
  for (int i = 0; i < 80; i++) longest += "花";
  EXPECT_EQ(ann_.Refusal("chat.sendCocChat", {longest}), 0);
  // "%20" and "%0A" stand for a space and a line break, so the text is judged after decoding.
  for (const std::string& text :
       {std::string(), std::string("%20"), longest + "!", std::string("two%0Alines")})
    EXPECT_EQ(ann_.Refusal("chat.sendCocChat", {text}), Caller::notPossible) << text;
}

// News have the colour of the game's messages, but the name of who wrote them.
TEST_F(BoardAnswersTest, SignsNewsOfMembers)
{
  ann_.CreateGuild("Ferns");
  // The single "%" begins no valid code and must come through unchanged.
  ann_.Do("chat.sendCocSystemChat", {"100% new"});
  const Json news = Read(ann_).back();
  EXPECT_EQ(news["senderId"], 0);
  EXPECT_EQ(news["content"], "\"100% new\"");
  EXPECT_EQ(news["name"], ann_.Town()["townName"]);
}

// When a guild ends, its messages are removed.
TEST_F(BoardAnswersTest, TellsWhoComesAndGoes)
{
  const int guild = ann_.CreateGuild("Ferns");
  ben_.Do("coc.request", {guild});
  ben_.Do("coc.exit");
  const auto messages = Read(ann_);
  const std::string ann = ann_.Town()["townName"].text(), ben = ben_.Town()["townName"].text();
  ASSERT_EQ(messages.size(), 3u);
  EXPECT_EQ(messages[0]["content"], '"' + ann + " has founded the guild.\"");
  EXPECT_EQ(messages[1]["content"], '"' + ben + " is new in the guild.\"");
  EXPECT_EQ(messages[2]["content"], '"' + ben + " has left the guild.\"");
  EXPECT_EQ(messages[2]["name"], "June");
  // Ann is the last member, so her leaving ends the guild.
  EXPECT_EQ(ann_.Status("coc.exit"), GuildStatus::Done);
  EXPECT_TRUE(Read(ann_).empty());
}

TEST_F(BoardAnswersTest, NeighboursWriteOneToThreeMessagesADay)
{
  ann_.Do("coc.request", {ann_.FindGuild("Early Birds")});
  int newest = Newest(ann_);
  std::set<std::string> texts;
  for (int today = 0; today < 7; today++) {
    // Half a day after the first midnight, at 129600, this gives 86400 - 129600 + 86400 = 43200,
    // the other half. Exactly at midnight a whole day passes.
    server_.Pass(day - server_.time() + day * static_cast<int>(server_.time() / day));  // to midnight
    std::map<int, int> written;
    int last = 0;
    for (const Json& message : Read(ann_, newest)) {
      const int writer = static_cast<int>(message["senderId"].whole());
      // Within a day, the order of the messages must agree with their times.
      EXPECT_GE(message["createTime"].whole(), last);
      // A reader must see finished sentences, neither the key of a text nor a place that still
      // waits for a name.
      EXPECT_FALSE(message["content"].text().starts_with("\"board_")) << message["content"].text();
      EXPECT_EQ(message["content"].text().find("{0}"), std::string::npos);
      last = static_cast<int>(message["createTime"].whole());
      newest = static_cast<int>(message["chatId"].whole());
      written[writer]++;
      // The set is kept for all seven days, so neighbours may not repeat a text within the week.
      EXPECT_TRUE(texts.insert(message["content"].text()).second) << "twice: " << message["content"].text();
    }
    for (const auto& [writer, count] : written) EXPECT_LE(count, 3) << writer;
    // The first pass may cover only part of a day, so a message is expected from the second pass
    // on.
    if (today > 0) {
      EXPECT_GE(written[honeyfield], 1) << today;
    }
  }
  EXPECT_GT(texts.size(), 10u);
}

TEST_F(BoardAnswersTest, NeighboursWriteAboutWhatHappened)
{
  // Ann needs the level and the coins for extending her town below.
  server_.Begin("Ann", {.level = 30, .items = {{Caller::coins, 1'000'000}}});
  ann_.Do("coc.request", {ann_.FindGuild("Early Birds")});
  const std::string ann = ann_.Town()["townName"].text();
  // Whether a neighbour names Ann and says this within some time.
  int newest = Newest(ann_);
  const auto hears = [&](const std::string& part, int seconds) {
    server_.Pass(seconds);
    // `Newest` runs first, then the old number is handed to `Read` while the new one is kept. So
    // each call looks only at messages written since the call before.
    const auto messages = Read(ann_, std::exchange(newest, Newest(ann_)));
    return std::ranges::any_of(messages, [&](const Json& message) {
      const std::string text = message["content"].text();
      // The sender 0 stands for messages that no player or neighbour wrote, so these don't count.
      // An empty part fits any text that names Ann.
      return message["senderId"].whole() > 0 && text.find(ann) != std::string::npos &&
             text.find(part) != std::string::npos;
    });
  };
  EXPECT_TRUE(hears("", 10 * minute));  // a welcome
  ann_.Do("ground.townExtend", {13});
  EXPECT_TRUE(hears("new land", day));
  // The same event may be mentioned on the first day, but not once more on the next.
  EXPECT_FALSE(hears("new land", day));
  Write(ann_, "Is anybody there?");
  EXPECT_TRUE(hears("", 12 * minute));
}

// The messages of neighbours are in the language of the reader.
TEST_F(BoardAnswersTest, SpeakTheLanguageOfTheReader)
{
  ann_.Do("coc.request", {ann_.FindGuild("Early Birds")});
  ben_.Do("coc.request", {ben_.FindGuild("Early Birds")});
  constexpr int chinese = 2;
  ben_.Do("user.updateLanguage", {chinese});
  // Both readers see the same last message, as its number proves, so only the language can make
  // the name and the text differ.
  const Json english = Read(ann_).back(), translated = Read(ben_).back();
  EXPECT_EQ(english["chatId"], translated["chatId"]);
  EXPECT_EQ(english["name"], "June");
  EXPECT_EQ(translated["name"], "朱妮");
  EXPECT_NE(english["content"], translated["content"]);
}

}  // namespace
