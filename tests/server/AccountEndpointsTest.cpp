// The accounts and orders that the practice server stores for the practice versions of outside services.

#include "tests/play/game/Connect.h"
#include "tests/server/Caller.h"

namespace {

// An account needs a name of sufficient length: these have 48 characters, while "short" is refused
// below.
const std::string person(48, 'a'), stranger(48, 'b');

class AccountEndpointsTest : public AnswersTest {
 protected:
  Json Ask(const std::string& endpoint, const Json& question) const
  {
    const auto answer =
        Connect(server_.address()).Post("/accounts/" + endpoint, question.ToText(), "application/json");
    // A missing answer and a body that isn't JSON both become an empty Json.
    return Json::Parse(answer ? answer->body : "").value_or(Json());
  }
  Json LogIn(const std::string& who, int service = 0) const
  {
    return Ask("login", Json::Object({{"person", who}, {"service", service}}));
  }
  Json Link(const std::string& who, int used, int service) const
  {
    return Ask("link", Json::Object({{"person", who}, {"used", used}, {"service", service}}));
  }
  // The user id of the player who logs in to the game with this account; 0 when the login is refused.
  int Enter(const Json& id, const Json& token) const
  {
    // Ann's caller only carries the question. The user id in the answer belongs to the account.
    const Json answer =
        ann_.Send({Caller::Call("game.login", {id, "QbSdk", "1", 1, "device", Json(), token})});
    return answer["code"] == 0 ? static_cast<int>(answer["msg"][0]["USER_ID"].whole()) : 0;
  }
  Json Pay(const std::string& order, const std::string& product = "gems_1") const
  {
    return Ask("pay", Json::Object({{"session", ann_.token}, {"order", order}, {"product", product}}));
  }
  size_t NewOrders() const { return Ask("orders", Json::Object({{"session", ann_.token}}))["orders"].size(); }
};

TEST_F(AccountEndpointsTest, LeadsAnAccountIntoItsOwnTownOnly)
{
  const Json account = LogIn(person);
  const int player = Enter(account["sdk_id"], account["token"]);
  EXPECT_GT(player, 0);
  EXPECT_NE(player, ann_.userId);
  // The game may have asked twice, so both tokens must work.
  const Json again = LogIn(person);
  EXPECT_EQ(Enter(again["sdk_id"], account["token"]), player);
  EXPECT_EQ(Enter(again["sdk_id"], again["token"]), player);

  EXPECT_EQ(Enter(account["sdk_id"], "a guess"), 0);
  // This token is valid, but it was given to another account.
  EXPECT_EQ(Enter(account["sdk_id"], LogIn(stranger)["token"]), 0);
  // Here the token is valid, but "Ann" is a name typed at the login and not the id of its account.
  EXPECT_EQ(Enter("Ann", account["token"]), 0);
  // Typing the name of the account's player at the login must not open this player's town.
  const Json typed =
      ann_.Send({Caller::Call("game.login", {"\n" + account["sdk_id"].text(), "dev", "1", 1})});
  EXPECT_NE(typed["code"], 0);
  EXPECT_NE(LogIn("short")["code"], 0);
}

// Whoever types a name at the login gets it for their town. Others get one in their language.
TEST_F(AccountEndpointsTest, GivesNewTownsNamesAndFaces)
{
  const auto face = [](const Json& town) { return town["profileInfoList"]["211"]["info"]; };
  const Json ann = Caller(server_, "Ann").Town();
  EXPECT_EQ(ann["townName"], "Ann");
  // The space in front is dropped, and the 25 characters that remain are cut to 24.
  EXPECT_EQ(Caller(server_, " Cleo of the seven gardens").Town()["townName"], "Cleo of the seven garden");
  // The limit counts bytes: eight of these characters fill 24 bytes in UTF-8, at three bytes each.
  // The ninth is dropped whole, never split.
  EXPECT_EQ(Caller(server_, "花花花花花花花花花").Town()["townName"], "花花花花花花花花");

  const Json account = LogIn(person);
  const Json answer = ann_.Send(
      {Caller::Call("game.login", {account["sdk_id"], "QbSdk", "1", 1, "device", Json(), account["token"]})});
  // A Caller enters by a typed name, so this one first enters as Dora and then takes over the id
  // and token of the account's player.
  Caller player(server_, "Dora");
  player.userId = static_cast<int>(answer["msg"][0]["USER_ID"].whole());
  player.token = answer["msg"][0]["TOKEN"].text();
  player.number = 0;
  // The language is set before this test first reads the town, as the name depends on it. The
  // second reading below shows that the name then stays.
  player.Do("user.updateLanguage", {2});
  const Json town = player.Town();
  EXPECT_FALSE(town["townName"].text().empty());
  // In UTF-8, the bytes of characters outside ASCII have the highest bit set. The `&` gives 128
  // here even where char is signed, so the comparison with 0 works.
  EXPECT_GT(town["townName"].text().front() & 0x80, 0) << "a Chinese name";
  EXPECT_EQ(player.Town()["townName"], town["townName"]);
  EXPECT_NE(Caller(server_, town["townName"].text()).userId, player.userId) << "nobody enters it by its name";
  EXPECT_NE(face(ann), face(town));
}

TEST_F(AccountEndpointsTest, FindsATownAgainByALinkedAccount)
{
  constexpr int guest = 0, quorbel = 1, facebook = 2, isTaken = 3;
  const Json account = LogIn(person);
  // The second argument is the service by which the person is known already, the third the one to
  // add. Afterwards both must lead to the same sdk_id.
  const Json linked = Link(person, guest, facebook);
  EXPECT_EQ(linked["platform"], facebook);
  EXPECT_FALSE(linked["fb_id"].text().empty());
  EXPECT_EQ(LogIn(person, facebook)["sdk_id"], account["sdk_id"]);
  EXPECT_EQ(LogIn(person)["fb_id"], linked["fb_id"]);

  // This login through a service that isn't linked creates an account of its own. It must come
  // before the next link, which is refused because that account exists.
  const Json other = LogIn(person, quorbel);
  EXPECT_NE(other["sdk_id"], account["sdk_id"]);
  EXPECT_EQ(Link(person, guest, quorbel)["code"], isTaken);
  EXPECT_NE(Link(stranger, guest, facebook)["code"], 0) << "who never logged in has nothing to link";
}

TEST_F(AccountEndpointsTest, BooksAnOrderOnceAndTellsItUntilTheTownIsLoaded)
{
  const int before = ann_.Owned(Caller::gems);
  EXPECT_EQ(Pay("a")["code"], 0);
  // Sending the same order again must succeed, as the game may not have heard the first answer,
  // but it must not bring more gems.
  EXPECT_EQ(Pay("a")["code"], 0);
  EXPECT_EQ(NewOrders(), 1u);
  EXPECT_EQ(NewOrders(), 1u) << "the first answer may be lost";
  EXPECT_EQ(Pay("b")["code"], 0);
  // Orders "a" and "b" bring 60 gems each, and the repeated "a" nothing. Reading the town here
  // also ends the list of new orders, so this must stand before the next check.
  EXPECT_EQ(ann_.Owned(Caller::gems), before + 120);
  EXPECT_EQ(NewOrders(), 0u) << "the town has brought it along";

  // An unknown product, an unknown session and a question without any fields are all refused.
  EXPECT_NE(Pay("c", "gems_9")["code"], 0);
  EXPECT_NE(Ask("pay", Json::Object({{"session", "a guess"}, {"order", "d"}, {"product", "gems_1"}}))["code"],
            0);
  EXPECT_NE(Ask("pay", Json())["code"], 0);
  EXPECT_EQ(Pay("e", "pack_spring")["code"], 0);
  // The 320 gems are the 120 from before and 200 from the pack, so the refused orders have added
  // none.
  EXPECT_EQ(ann_.Owned(Caller::gems), before + 320);
}

}  // namespace
