/*
 * Runs WebRequest against a small HTTP server in the same process. The server answers on its own
 * thread, while requests go forward on the test's thread whenever WebRequest::Poll is called. Its
 * handlers send back what they received, so a test can compare the bytes that really went over the
 * line.
 */
#include "platform/device/WebRequest.h"

#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>
#include <thread>

#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"

namespace {

// Has a new server for each test. The handlers use members of this object, so the thread must be
// joined before those go away.
class WebRequestTest : public testing::Test {
 protected:
  WebRequestTest()
  {
    server_.Get("/hello", [](const auto&, auto& answer) { answer.set_content("Hello", "text/plain"); });
    server_.Get("/moved", [](const auto&, auto& answer) { answer.set_redirect("/hello"); });
    server_.Get("/to-file", [](const auto&, auto& answer) { answer.set_redirect("file:///etc/hostname"); });
    // Keeps its request open until the test is over.
    server_.Get("/hang", [this](const auto&, auto&) {
      while (!isOver_) std::this_thread::yield();
    });
    server_.Post("/echo", [](const httplib::Request& request, auto& answer) {
      answer.set_content(request.get_header_value("X-Kind") + request.body, "text/plain");
    });
    // The first function is called at the head of a part and the second for its bytes, perhaps
    // several times. Together they give name:type:content. Returning true asks for more.
    server_.Post("/upload", [](const auto&, auto& answer, const httplib::ContentReader& read) {
      std::string got;
      read(
          [&](const auto& file) {
            got += file.filename + ":" + file.content_type + ":";
            return true;
          },
          [&](const char* bytes, size_t size) {
            got.append(bytes, size);
            return true;
          });
      answer.set_content(got, "text/plain");
    });
    server_.set_keep_alive_max_count(1);  // otherwise the server waits for more requests before it stops
    // The port is bound before the thread starts, so it is known before a test builds an address.
    port_ = server_.bind_to_any_port("127.0.0.1");
    thread_ = std::thread([this] { server_.listen_after_bind(); });
    while (!server_.is_running()) std::this_thread::yield();  // `stop` does nothing before that
  }
  ~WebRequestTest() override
  {
    // This must come first. Otherwise the handler of /hang would keep running and the join would
    // wait for it without end.
    isOver_ = true;
    server_.stop();
    thread_.join();
  }

  std::string At(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port_) + path; }
  // There is no time limit here, so a request must end with an answer or an error.
  static void Finish(const WebRequest& request)
  {
    while (!request.done()) WebRequest::Poll();
  }

  httplib::Server server_;
  int port_ = 0;
  std::thread thread_;
  // Atomic, because the test's thread writes it while a thread of the server reads it.
  std::atomic<bool> isOver_ = false;
};

}  // namespace

TEST_F(WebRequestTest, RunsSeveralAtOnce)
{
  // Begun first and left open, it shows that a slow answer doesn't hold up the others.
  const auto hanging = WebRequest::Get(At("/hang"));
  const auto hello = WebRequest::Get(At("/hello"));
  const auto moved = WebRequest::Get(At("/moved"));
  const auto missing = WebRequest::Get(At("/missing"));
  for (const auto& request : {hello, moved, missing}) Finish(*request);
  EXPECT_EQ(hello->error(), "");
  EXPECT_EQ(hello->text(), "Hello");
  EXPECT_EQ(hello->progress(), 1);
  EXPECT_EQ(moved->text(), "Hello");
  // A page that isn't there counts as an error, although the server did answer.
  EXPECT_EQ(missing->status(), 404);
  EXPECT_NE(missing->error(), "");

  EXPECT_FALSE(hanging->done());
  // Takes effect at once, without another Poll.
  hanging->Stop();
  EXPECT_TRUE(hanging->done());
  EXPECT_NE(hanging->error(), "");
}

TEST_F(WebRequestTest, SendsFormsInOrderWithRepeatedNames)
{
  const auto form = WebRequest::Post(At("/echo"), {{"b", "1&2"}, {"*", "[\"ü\"]"}, {"*", ""}});
  // The length of 7 keeps the zero byte in the body. With json from the header in front, 4 + 7 =
  // 11 bytes come back.
  const auto body = WebRequest::Post(At("/echo"), std::string("{\"a\":\0}", 7), {{"X-Kind", "json"}});
  Finish(*form);
  Finish(*body);
  // The & within the value becomes %26, so 1&2 is sent as 1%262, and ü becomes its two UTF-8
  // bytes, C3 and BC.
  EXPECT_EQ(form->text(), "b=1%262&%2A=%5B%22%C3%BC%22%5D&%2A=");
  EXPECT_EQ(body->text(), std::string("json{\"a\":\0}", 11));
}

TEST_F(WebRequestTest, UploadsAFile)
{
  const TestFolder folder;
  Files::Write(folder / "log.txt", "line");
  const auto upload = WebRequest::Upload(At("/upload"), folder / "log.txt");
  Finish(*upload);
  EXPECT_EQ(upload->text(), "log.txt:text/plain:line");
  // A file that doesn't exist is reported without any Poll.
  EXPECT_NE(WebRequest::Upload(At("/upload"), folder / "missing")->error(), "");
}

TEST_F(WebRequestTest, ReadsLocalFilesButFollowsNoServerToThem)
{
  const TestFolder folder;
  Files::Write(folder / "a 100%.txt", "local");
  // The percent sign and the blank are taken as they stand, not as an encoded address.
  EXPECT_EQ(WebRequest::Get("file://" + (folder / "a 100%.txt"))->text(), "local");
  EXPECT_NE(WebRequest::Get("file://" + (folder / "missing"))->error(), "");
  const auto fromServer = WebRequest::Get(At("/to-file"));
  Finish(*fromServer);
  EXPECT_NE(fromServer->error(), "");
  EXPECT_EQ(fromServer->text(), "");
}

TEST_F(WebRequestTest, ReachesTheOwnServerAtTheGivenPort)
{
  const TestFolder folder;
  // With this option, requests to port 8070 of this machine go to the test's server.
  Application::Start({"--data", folder.path(), "--port", std::to_string(port_)});
  const auto hello = WebRequest::Get("http://127.0.0.1:8070/hello");
  Finish(*hello);
  EXPECT_EQ(hello->text(), "Hello");
  // The options stay after the test, so the port is taken back. Its server is about to stop.
  Application::Start({"--data", folder.path()});
}

TEST_F(WebRequestTest, ReportsAnAddressWithoutServer)
{
  for (const char* url : {"http://127.0.0.1:1/", "", "nonsense://x", "gopher://127.0.0.1/"}) {
    const auto request = WebRequest::Get(url);
    Finish(*request);
    EXPECT_NE(request->error(), "") << url;
  }
}
