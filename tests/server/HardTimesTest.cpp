/*
 * Puts the server into bad conditions, such as spoiled records, a damaged or locked database, a
 * port in use, idle connections and a batch that is too long, and checks that it goes on or says
 * why it can't. Records are spoiled with SQL through `Edit`, and the next call or a new `Caller`
 * then makes the server read them. Where a server must not start at all, `Complaint` runs it as a
 * process of its own and returns its error text.
 */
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
      // If the server has already closed the connection, MSG_NOSIGNAL turns the signal that would
      // end the test program into an error.
      send(socket_, begun.data(), begun.size(), MSG_NOSIGNAL);
    }
    // A growing vector moves its elements. The old object gives its socket away and keeps -1, so
    // its destructor doesn't close the connection that the new one holds.
    Silent(Silent&& other) noexcept : socket_(std::exchange(other.socket_, -1)) {}
    ~Silent() { close(socket_); }

   private:
    int socket_;
  };

  // Starts another server, which must fail, and returns what it says.
  static std::string Complaint(const std::string& options)
  {
    const TestFolder folder;
    // The server's program lies beside the test program, so it is found from any working folder.
    const std::string program =
        std::filesystem::read_symlink("/proc/self/exe").parent_path() / "practice-server";
    // `timeout` ends a server that starts after all, and its status isn't 0 either. The callers
    // therefore have to look at the text too.
    const std::string command = "timeout 20 " + program + " " + options + " 2>" + (folder / "errors");
    EXPECT_NE(std::system(command.c_str()), 0);
    return Files::Read(folder / "errors").value_or("");
  }
};

}  // namespace

TEST_F(HardTimesTest, KeepsTheGoodCallsBesideOneThatFails)
{
  constexpr int broken = -1;
  const Json buy = Caller::Call("item.quickBuy", {ann_.userId, tulip, 4, 0});
  ann_.number = 1;
  const Json reply = ann_.Send({buy, Caller::Call("test.write", {ann_.userId, "page", broken}), buy});
  EXPECT_EQ(reply["code"], Caller::notPossible);
  ASSERT_EQ(reply["msg"].size(), 3u);
  EXPECT_EQ(reply["msg"][1]["code"], Caller::notPossible);
  // An empty object is the reply to a purchase that went well, so the third call was carried out
  // although the second one failed.
  EXPECT_EQ(reply["msg"][2], Json::Object());
  EXPECT_EQ(ann_.Owned(Caller::gems), 28);
}

TEST_F(HardTimesTest, SharesItsPortWithNoOtherServer)
{
  const TestFolder other;
  // The second server gets its own folder, so the port is the only thing that both want.
  const std::string complaint =
      Complaint("--port " + std::to_string(server_.port()) + " --data " + other.path());
  EXPECT_NE(complaint.find("taken"), std::string::npos);
}

TEST_F(HardTimesTest, LetsAPlayerWithoutATownBeginAnew)
{
  const std::string player = " WHERE userId = " + std::to_string(ann_.userId);
  // The town is missing, empty, without a profile, with an empty profile, or no JSON at all. Each
  // round begins with a good town of level 9, so level 1 proves that a new one was made.
  for (const char* spoil :
       {"DELETE FROM towns", "UPDATE towns SET state = ''", "UPDATE towns SET state = '{}'",
        "UPDATE towns SET state = '{\"profile\": {}}'", "UPDATE towns SET state = 'moths'"}) {
    server_.Begin("Ann", {.level = 9});
    EXPECT_EQ(Edit(spoil + player), 1) << spoil;
    Caller ann(server_, "Ann");
    EXPECT_EQ(ann.userId, ann_.userId);
    const Json town = ann.Town();
    EXPECT_EQ(town["profile"]["level"], 1) << spoil;
    EXPECT_EQ(town["townName"], "Ann") << spoil;
  }
  // The unreadable town was put aside, not overwritten: one row with its text is left beside Ann's
  // new town.
  EXPECT_EQ(Edit("DELETE FROM towns WHERE state = 'moths'"), 1) << "it is still there";
}

TEST_F(HardTimesTest, LetsANeighbourBeginAnew)
{
  constexpr int birchwater = 1003;
  // The visit makes sure that the neighbour's town is stored, because the edit below needs a row
  // to spoil.
  ann_.Do("visit.init", {birchwater, 0});
  ASSERT_EQ(Edit("UPDATE towns SET state = 'moths' WHERE userId = " + std::to_string(birchwater)), 1);
  EXPECT_EQ(ann_.Do("visit.init", {birchwater, 0})["profile"]["level"], 12);
}

TEST_F(HardTimesTest, LetsSharedRecordsBeginAnew)
{
  // The first isn't JSON, while the second is valid JSON but no object. Both must be replaced.
  for (const char* state : {"moths", "5"}) {
    EXPECT_GT(Edit("UPDATE shared SET state = '" + std::string(state) + "'"), 9) << state;
    Caller ann(server_, "Ann");
    EXPECT_EQ(ann.Town()["townName"], "Ann") << state;
  }
  // Spoiled records are kept under a type that begins with a minus sign.
  EXPECT_GT(Edit("DELETE FROM shared WHERE type LIKE '-%' AND state = '5'"), 9) << "they are still there";
}

TEST_F(HardTimesTest, KeepsWhatOnlyBelongsToADamagedRecord)
{
  const Start rich{.level = 9, .items = {{Caller::coins, 5000}}};
  Caller ben(server_, "Ben", rich), cleo(server_, "Cleo", rich);
  const int guild = ben.CreateGuild("Ferns");
  for (Caller* other : {&ben, &ann_}) other->Do("friend.follow", {(other == &ben ? ann_ : ben).userId, 0});
  const size_t letters = ann_.Town()["unreadMailList"].size();
  EXPECT_GE(Edit("UPDATE shared SET state = 'moths' WHERE type IN"
                 " ('GuildNumbers', 'GuildPerson', 'WorldNumbers')"),
            3);
  ben.Do("mail.send", {ann_.userId, "Hi", "Ann"});
  EXPECT_EQ(ann_.Town()["unreadMailList"].size(), letters + 1) << "the letter has a new number";
  // The count of guilds is lost, yet the new guild must get a higher number than Ferns, or the two
  // would share one.
  EXPECT_GT(cleo.CreateGuild("Moss"), guild);
  // Ben's own record is spoiled as well, so his membership has to be found in another way.
  EXPECT_EQ(ben.Do("game.bubble")["cocId"], guild);
}

TEST_F(HardTimesTest, BeginsAnewAfterAnInterruptedFirstStart)
{
  const TestFolder other;
  // A file of 0 bytes with nothing beside it holds no towns that could be lost, so the server may
  // fill it.
  Files::Write(other / "practice.db", "");
  const Server server(other.path());
  EXPECT_EQ(Caller(server, "Ann").Town()["townName"], "Ann");
}

TEST_F(HardTimesTest, NamesADamagedFileAndLeavesItAlone)
{
  const TestFolder other;
  const std::string file = other / "practice.db", moths(5000, 'm');
  // This file makes the difference to an interrupted first start: an empty database with changes
  // waiting beside it must be refused, not filled.
  Files::Write(file + "-wal", moths);  // changes that aren't in the file yet
  const std::pair<std::string, const char*> cases[] = {{moths, ": file is not a database"},
                                                       {"", ": file is empty"}};
  for (const auto& [content, reason] : cases) {
    Files::Write(file, content);
    const std::string complaint = Complaint("--data " + other.path());
    EXPECT_NE(complaint.find(file + reason), std::string::npos) << complaint;
    EXPECT_NE(complaint.find("move the file's whole folder away"), std::string::npos) << complaint;
    EXPECT_EQ(Files::Read(file), content);
  }
}

TEST_F(HardTimesTest, SaysWhenAnotherProgramUsesTheTowns)
{
  const TestFolder other;
  sqlite3* database = nullptr;
  ASSERT_EQ(sqlite3_open((other / "practice.db").c_str(), &database), SQLITE_OK);
  ASSERT_EQ(sqlite3_exec(database, "BEGIN EXCLUSIVE", nullptr, nullptr, nullptr), SQLITE_OK);
  // The lock lasts as long as the transaction is open, so the other server has to run before the
  // database is closed.
  const std::string complaint = Complaint("--data " + other.path());
  EXPECT_NE(complaint.find("Another program"), std::string::npos) << complaint;
  sqlite3_close(database);
}

TEST_F(HardTimesTest, AnswersNoTestsButWithTheirClock)
{
  server_.CloseTestEndpoints();
  Caller ann(server_, "Ann");
  ann.Do("game.init");
  EXPECT_EQ(ann.Refusal("test.write", {"page", 0}), Caller::notPossible);
  EXPECT_FALSE(server_.Forget());
}

TEST_F(HardTimesTest, AnswersWhileOthersKeepConnectionsOpen)
{
  std::vector<Silent> others;
  for (int i = 0; i < 200; i++) {
    // Of the 200 connections 180 send nothing. The other 20 promise 100 bytes and send 4, so the
    // server waits for the rest in the middle of a request.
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
  // Each call gets an answer in its own place, also the ones beyond the limit: the first is
  // carried out, the last is refused.
  ASSERT_EQ(reply["msg"].size(), 10000u);
  EXPECT_EQ(reply["msg"][0]["level"], 1);
  EXPECT_EQ(reply["msg"][9999]["code"], Caller::notPossible);
}
