#include <arpa/inet.h>
#include <httplib.h>
#include <sqlite3.h>
#include <sys/socket.h>
#include <unistd.h>

#include <filesystem>

#include "platform/device/Files.h"
#include "tests/server/Caller.h"

namespace {

class HardTimesTest : public AnswersTest {
 protected:
  static constexpr int tulip = 40010001;

  // A connection that sends only the text `begun`, and then nothing more.
  class Silent {
   public:
    Silent(int port, const std::string& begun) : socket_(socket(AF_INET, SOCK_STREAM, 0))
    {
      sockaddr_in address{AF_INET, htons(static_cast<uint16_t>(port)), {htonl(INADDR_LOOPBACK)}, {}};
      connect(socket_, reinterpret_cast<sockaddr*>(&address), sizeof address);
      send(socket_, begun.data(), begun.size(), MSG_NOSIGNAL);
    }
    Silent(Silent&& other) noexcept : socket_(std::exchange(other.socket_, -1)) {}
    ~Silent() { close(socket_); }

   private:
    int socket_;
  };

  void Spoil(int userId)
  {
    sqlite3* database = nullptr;
    ASSERT_EQ(sqlite3_open((folder_ / "practice.db").c_str(), &database), SQLITE_OK);
    const std::string spoil = "UPDATE towns SET state = 'moths' WHERE userId = " + std::to_string(userId);
    EXPECT_EQ(sqlite3_exec(database, spoil.c_str(), nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(database);
  }
};

}  // namespace

TEST_F(HardTimesTest, KeepsTheGoodCallsBesideOneThatFails)
{
  const Caller ben(server_, "Ben");
  Spoil(ben.userId);
  const Json buy = Caller::Call("item.quickBuy", {ann_.userId, tulip, 4, 0});
  ann_.number = 1;
  const Json reply = ann_.Send({buy, Caller::Call("visit.init", {ann_.userId, ben.userId, 0}), buy});
  EXPECT_EQ(reply["code"], Caller::notPossible);
  ASSERT_EQ(reply["msg"].size(), 3u);
  EXPECT_EQ(reply["msg"][1]["code"], Caller::notPossible);
  EXPECT_EQ(reply["msg"][2], Json::Object());
  EXPECT_EQ(ann_.Owned(Caller::gems), 28);
}

TEST_F(HardTimesTest, SharesItsPortWithNoOtherServer)
{
  const TestFolder other;
  const std::string program =
      std::filesystem::read_symlink("/proc/self/exe").parent_path() / "practice-server";
  const std::string second = "timeout 5 " + program + " --port " + std::to_string(server_.port()) +
                             " --data " + other.path() + " 2>" + (other / "errors");
  EXPECT_NE(std::system(second.c_str()), 0);
  EXPECT_NE(Files::Read(other / "errors").value_or("").find("taken"), std::string::npos);
}

TEST_F(HardTimesTest, AnswersNoTestsButWithTheirClock)
{
  server_.ShutDoors();
  Caller ann(server_, "Ann");
  ann.Do("game.init");
  EXPECT_EQ(ann.Refusal("test.write", {"page", 0}), Caller::notPossible);
  EXPECT_FALSE(server_.Forget());
}

TEST_F(HardTimesTest, AnswersWhileOthersKeepConnectionsOpen)
{
  std::vector<Silent> others;
  for (int i = 0; i < 200; i++) {
    others.emplace_back(server_.port(), i % 10 ? "" : "POST / HTTP/1.1\r\nContent-Length: 100\r\n\r\nslow");
  }
  httplib::Client client(server_.address());
  client.set_read_timeout(3);
  EXPECT_TRUE(client.Get("/cdn/versionInfoConfig.json"));
}

TEST_F(HardTimesTest, RefusesTheCallsThatAreTooManyForOneBatch)
{
  const std::string call = R"(["game.sync",[)" + std::to_string(ann_.userId) + ",1,0,0,0]]";
  std::string calls = call;
  for (int i = 1; i < 10000; i++) calls += "," + call;
  httplib::Client client(server_.address());
  client.set_read_timeout(60);
  const auto answer = client.Post("/", httplib::Params{{"token", ann_.token}, {"*", "[" + calls + "]"}});
  ASSERT_TRUE(answer);
  const Json reply = Json::Parse(answer->body).value_or(Json());
  ASSERT_EQ(reply["msg"].size(), 10000u);
  EXPECT_EQ(reply["msg"][0]["level"], 1);
  EXPECT_EQ(reply["msg"][9999]["code"], Caller::notPossible);
}
