/*
 * Runs a real HTTP server on this machine and reads the reports that WayLaidTransmitter posts to
 * it. The server stores bodies on its own thread and `Await` takes them on the test's thread, so
 * both hold the mutex. A test names the server with `Reach` and replaces analyte::FindPlayer to
 * choose who is playing. The fixture puts the function back and empties the host at the end.
 */
#include "sdk/WayLaidTransmitter.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <mutex>
#include <thread>

#include "config/AppSettings.h"
#include "config/ServerVersionInfo.h"
#include "platform/base/Hash.h"
#include "platform/base/Json.h"
#include "platform/device/WebRequest.h"

namespace {

// A server that stores the reports.
class Endpoint {
 public:
  Endpoint()
  {
    server_.Post("/", [this](const httplib::Request& request, httplib::Response&) {
      const std::lock_guard lock(mutex_);
      bodies_.push_back(request.body);
    });
    // The system chooses a free port, so tests that run at the same time don't collide.
    port = server_.bind_to_any_port("127.0.0.1");
    thread_ = std::thread([this] { server_.listen_after_bind(); });
    while (!server_.is_running()) std::this_thread::yield();  // `stop` does nothing before that
  }
  ~Endpoint()
  {
    server_.stop();
    // `stop` makes listen_after_bind return, so the join can end. The thread must be gone before
    // the mutex and the list that its handler uses are destroyed.
    thread_.join();
  }
  // Waits until the next report has come. None when the game sends none in 100 frames.
  std::vector<std::string> Await()
  {
    for (int i = 0; i < 100; i++) {
      Scene::Step();
      WebRequest::PollUntil(std::chrono::steady_clock::now() + std::chrono::minutes(1), true);
      const std::lock_guard lock(mutex_);
      // Takes everything that has come so far, so a report sent twice within a frame shows up in
      // the size.
      if (!bodies_.empty()) return std::exchange(bodies_, {});
    }
    return {};
  }
  int port = 0;

 private:
  httplib::Server server_;
  std::thread thread_;
  std::mutex mutex_;
  std::vector<std::string> bodies_;
};

class WayLaidTransmitterTest : public testing::Test {
 protected:
  // The server hasn't said yet whether it wants reports.
  WayLaidTransmitterTest() { Kel::ServerVersionInfo::Hold(nullptr); }
  ~WayLaidTransmitterTest() override
  {
    analyte::FindPlayer = findPlayer_;
    Reach("");
    Scene::Clear();
  }
  static void Reach(const std::string& host)
  {
    // Tabs separate the columns, and an empty line stands between the column names and the rows.
    AppSettings::GameConfigParameters::GetInstance()->ReloadAllWithString("Id\tValue\n\nWAYLAID_HOST\t" +
                                                                          host);
    AppSettings::GameConfigTypeDefines::GetInstance()->ReloadAllWithString(
        "TypeName\tValue\n\nWaylaidMD5Suffix\tpepper\nWaylaidFilter\t*");
  }

  const std::function<StartedPlayer()> findPlayer_ = analyte::FindPlayer;
  Endpoint endpoint_;
};

TEST_F(WayLaidTransmitterTest, PostsASignedStep)
{
  Reach("http://127.0.0.1:" + std::to_string(endpoint_.port) + "/");
  // The three numbers differ, so the message would show if coins (200), cash (30) and level (4)
  // were mixed up.
  analyte::FindPlayer = [] { return StartedPlayer{false, 200, 30, 4}; };
  WayLaidTransmitter::PostStep(10, "activate");
  const auto bodies = endpoint_.Await();
  ASSERT_EQ(bodies.size(), 1u);
  const Json body = Json::Parse(bodies[0]).value();
  const std::string content = body["content"].text();
  // The signature covers the exact text with the suffix from `Reach` behind it, so the content is
  // hashed as received and not written anew from parsed JSON.
  EXPECT_EQ(body["secret"], Hash::Md5(content + "pepper"));
  EXPECT_TRUE(content.starts_with(R"({"filter":"*","time":)"));
  const Json step = Json::Parse(content).value();
  // The content is JSON written as text within the body, and the message is text within the
  // content, so each layer is unpacked by itself.
  const std::string message = step["message"].text();
  EXPECT_NE(message.find(R"("cash":30,"coin":200,"level":4,)"), std::string::npos) << message;
  EXPECT_NE(message.find(R"("token":null,)"), std::string::npos) << message;
  EXPECT_TRUE(
      message.ends_with(R"("tid":"","item":"10","value":0.0,"value2":0.0,"act":"activate","uuid":""})"))
      << message;
}

TEST_F(WayLaidTransmitterTest, IsSilentInATownAndWithoutAnAddress)
{
  Reach("");
  WayLaidTransmitter::PostStep(1, "activate");
  Reach("http://127.0.0.1:" + std::to_string(endpoint_.port) + "/");
  analyte::FindPlayer = [] { return StartedPlayer{.isLoggedIn = true}; };
  WayLaidTransmitter::PostStep(10, "activate");
  // One wait covers both steps: the one without a host, and the one of a player who is logged in.
  EXPECT_TRUE(endpoint_.Await().empty());
}

}  // namespace
