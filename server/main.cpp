// The practice server, which replaces the real game server. It answers the game's calls and has its content.
// It accepts connections only from this machine, and saves all towns in its data folder.

#include <signal.h>

#include <cstdio>
#include <cstdlib>
#include <map>
#include <mutex>
#include <thread>

#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "server/accounts/AccountEndpoints.h"
#include "server/developer/Grants.h"
#include "server/net/ContentServer.h"
#include "server/net/Exchange.h"
#include "server/net/HttpServer.h"
#include "server/net/TestEndpoints.h"

namespace {

constexpr const char* usage =
    "usage: practice-server [--port N] [--data FOLDER] [--package FOLDER] [--towns FOLDER] [--releases "
    "FOLDER] [--grants yes] [--clock FILE]\n"
    "It writes the port, a free one unless told, to its output and to the file \"port\" in the data "
    "folder.\n"
    "With grants the developers' console may give its player anything.\n"
    "The clock is for tests: its time is the number in that file, chance repeats itself, and the endpoints "
    "for them are open.\n";

constexpr const char* offer =
    "The practice server offers release %s, so the game may show that instead of what you edit now. To see\n"
    "all your changes, delete %s. content/README.md tells more.\n";

using Options = std::map<std::string, std::string>;

// By default the files of the build are beside the program.
std::optional<Options> ReadOptions(const std::string& program, int count, char** words)
{
  const std::string here = program.substr(0, program.rfind('/') + 1);
  Options options{{"--port", "0"},
                  {"--data", here + "practice"},
                  {"--package", here + "package"},
                  {"--towns", here + "content/towns"},
                  {"--releases", here + "releases"},
                  {"--grants", "no"},
                  {"--clock", ""}};
  for (int i = 1; i < count; i += 2) {
    if (!options.contains(words[i]) || i + 1 == count) return {};
    options[words[i]] = words[i + 1];
  }
  return options;
}

// A form may contain the same name and value several times, as two calls may be equal.
Batch ReadForm(std::string_view form)
{
  Batch batch;
  for (const std::string& field : Text::Split(form, "&")) {
    const size_t end = std::min(field.find('='), field.size());
    const std::string name = Uri::Unescape(field.substr(0, end));
    const std::string value =
        Uri::Unescape(Text::Replace(field.substr(std::min(end + 1, field.size())), "+", " "));
    if (name == "*") batch.calls.push_back(value);
    if (name == "token") batch.token = value;
    if (name == "pkgIndex") batch.number = Text::ToNumber<int>(value).value_or(0);
  }
  return batch;
}

class PracticeServer {
 public:
  PracticeServer(Options& options, std::string address)
      : world_(options["--package"], options["--towns"], options["--data"], options["--clock"]),
        exchange_(world_, address),
        content_(options["--package"], options["--releases"], address)
  {
    if (world_.isTested()) Random::Seed(1);
  }

  void Open(httplib::Server& server)
  {
    // Read the body here: the library's own form reader stops at 8 kB and drops equal fields.
    server.Post("/", [this](const auto&, auto& response, const httplib::ContentReader& read) {
      std::string form;
      const bool isWhole = read(
          [&](const char* bytes, size_t count) { return form.append(bytes, count).size() < largestForm; });
      if (isWhole) Answer(form, response);
      if (!isWhole) response.status = 413;
    });
    server.Get("/api", [this](const httplib::Request& request, auto& response) {
      Answer(Uri(request.target).query, response);
    });
    server.Get("/cdn/versionInfoConfig.json", [this](const auto&, auto& response) {
      response.set_content(content_.Versions(), "application/json");
    });
    server.Get("/cdn/(.+)", [this](const httplib::Request& request, auto& response) {
      const auto bytes = content_.File(request.matches[1]);
      if (bytes) response.set_content(*bytes, "application/octet-stream");
      if (!bytes) response.status = 404;
    });
    // Accepts reports about how the game started, and ignores them.
    server.Post("/beacon", [](const auto&, auto&) {});
    accounts_.Open(server);
    if (world_.isTested()) testEndpoints_.Open(server);
  }

  void TellRelease(const std::string& folder) const
  {
    const std::string release = content_.NewestVersion();
    if (release != Application::version) std::fprintf(stderr, offer, release.c_str(), folder.c_str());
  }

  // On SIGINT, ends the program and leaves all towns in one file. The signal comes by Ctrl-C, and from
  // `./play` when the game has ended. Call this before other threads begin. They then block the signal too,
  // so only the thread that waits for it gets it.
  void EndWhenAsked()
  {
    sigset_t ask;
    sigemptyset(&ask);
    sigaddset(&ask, SIGINT);
    pthread_sigmask(SIG_BLOCK, &ask, nullptr);
    std::thread([this, ask] {
      int signal = 0;
      sigwait(&ask, &signal);
      const std::lock_guard lock(oneByOne_);  // wait for the end of a request
      world_.store.Close();
      std::_Exit(0);
    }).detach();
  }

 private:
  static constexpr size_t largestForm = 8 << 20;

  void Answer(std::string_view form, httplib::Response& response)
  {
    testEndpoints_.Pass(
        ReadForm(form),
        [this](const Batch& batch) {
          const std::lock_guard lock(oneByOne_);
          return exchange_.Answer(batch);
        },
        response);
  }

  World world_;
  Exchange exchange_;
  ContentServer content_;
  std::mutex oneByOne_;
  AccountEndpoints accounts_{world_, oneByOne_};
  TestEndpoints testEndpoints_{world_, oneByOne_};
};

}  // namespace

int main(int count, char** words)
try {
  auto options = ReadOptions(words[0], count, words);
  const auto wanted = options ? Text::ToNumber<int>((*options)["--port"]) : std::nullopt;
  if (!wanted) {
    std::fputs(usage, stderr);
    return 2;
  }
  HttpServer server;
  const char* onlyHere = "127.0.0.1";
  const bool isFree = *wanted == 0 || server.bind_to_port(onlyHere, *wanted);
  const int port = *wanted == 0 ? server.bind_to_any_port(onlyHere) : *wanted;
  if (!isFree || port <= 0) throw std::runtime_error("the port is taken");

  Grants::areAllowed = (*options)["--grants"] == "yes";
  Files::MakeFolder((*options)["--data"]);
  PracticeServer practice(*options, "http://127.0.0.1:" + std::to_string(port));
  practice.Open(server);
  practice.TellRelease((*options)["--releases"]);
  practice.EndWhenAsked();
  server.set_exception_handler([](const auto&, auto& response, std::exception_ptr failure) {
    response.status = 500;
    try {
      std::rethrow_exception(failure);
    } catch (const std::exception& error) {
      Log::Write(Log::Level::Error, error.what());
    }
  });
  Files::Write((*options)["--data"] + "/port", std::to_string(port));
  std::printf("%d\n", port);
  // Whoever has started the server may have ended in the meantime.
  if (std::fflush(stdout) != 0) throw std::runtime_error("nobody reads the port");
  server.Serve();
} catch (const std::exception& error) {
  std::fprintf(stderr, "practice-server: %s\n", error.what());
  return 1;
}
