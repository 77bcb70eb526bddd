/*
 * Drives the download client with file addresses and with a local server that stays silent, while
 * TestTime moves the clock by hand. A finished download waits beside its target until
 * DownloadFinishChangeName puts it in place. Results are watched through the client's events,
 * which the tests attach before starting a download.
 */
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "boot/CNNWebClient.h"
#include "platform/device/Files.h"
#include "tests/TestFolder.h"
#include "tests/TestTime.h"

using Kel::CNNWebClient;

namespace {

// Accepts connections but never sends an answer.
class SilentServer {
 public:
  SilentServer()
  {
    // The port is left at zero, so the system picks a free one at bind, and getsockname reads it
    // back for the address. Connections complete in the listen queue without a call to accept.
    sockaddr_in place{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof(place);
    bind(socket_, reinterpret_cast<sockaddr*>(&place), size);
    listen(socket_, 10);
    getsockname(socket_, reinterpret_cast<sockaddr*>(&place), &size);
    address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
  }
  ~SilentServer() { close(socket_); }

  std::string address;

 private:
  const int socket_ = socket(AF_INET, SOCK_STREAM, 0);
};

class DownloadTest : public testing::Test {
 protected:
  // This body runs before the members are destroyed, so the scene is cleared while client, folder
  // and clock still exist.
  ~DownloadTest() override { Scene::Clear(); }

  TestTime time;
  const TestFolder folder;
  const std::string file = folder / "file";
  CNNWebClient client;
};

TEST_F(DownloadTest, GivesAFileItsNameWhenTheCallerIsContent)
{
  Files::Write(folder / "source", "new");
  Files::Write(file, "old");
  std::vector<bool> ends;
  client.DownloadFileCompleted += [&](bool isOk) { ends.push_back(isOk); };
  client.DownloadFileAsyncWithTimeout("file://" + (folder / "source"), file);
  time.Pass(1);
  EXPECT_EQ(Files::Read(file), "old");
  EXPECT_TRUE(CNNWebClient::DownloadFinishChangeName(file));
  EXPECT_EQ(Files::Read(file), "new");
  // Nothing is left to rename the second time, but the file is there, and that counts as success.
  // With neither file present the answer is false.
  EXPECT_TRUE(CNNWebClient::DownloadFinishChangeName(file));
  EXPECT_FALSE(CNNWebClient::DownloadFinishChangeName(folder / "missing"));
  client.DownloadFileAsyncWithTimeout("file://" + (folder / "missing"), file);
  time.Pass(1);
  EXPECT_EQ(ends, (std::vector<bool>{true, false}));
}

TEST_F(DownloadTest, BeginsAnewBeforeItGivesUp)
{
  const SilentServer server;
  int ends = 0;
  // The event hands over the client itself; a different sender would add 0 and fail the count.
  client.TimeOver += [&](const Value& told) { ends += told.As<Ref<CNNWebClient>>().get() == &client; };
  client.SetTimeout(5);
  client.DownloadFileAsyncWithTimeout(server.address, file);
  time.Pass(4);
  EXPECT_EQ(ends, 0);
  time.Pass(3);
  EXPECT_EQ(ends, 1);
  client.Reconnection();
  // With a limit of 5 seconds, 14 seconds cover two failed attempts and part of a third; TimeOver
  // follows only within the next 7.
  time.Pass(14);  // the third attempt is still running
  EXPECT_EQ(ends, 1);
  time.Pass(7);
  EXPECT_EQ(ends, 2);
}

}  // namespace
