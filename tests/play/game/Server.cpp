/*
 * Runs the practice server as a child process and controls it for a play. The time of the play is
 * kept here and passed on through a file in the data folder, while towns, changed records and
 * faults are sent over HTTP. Start, the End methods and IsRunning share the process id, and
 * `faults_` remembers the ordered faults so that BringBack can order them again. Many methods are
 * const although they change the time or the process, as PlayTime holds only a const reference.
 */
#include "tests/play/game/Server.h"

#include <netinet/in.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <gtest/gtest.h>

#include <cmath>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "net/RequestQueueManager.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"
#include "platform/device/Files.h"
#include "tests/play/game/Connect.h"
#include "tests/play/game/Start.h"

namespace {

constexpr int done = 200;  // the HTTP status

}  // namespace

Server::Server(std::string dataFolder, std::string releases)
    : dataFolder_(std::move(dataFolder)), releases_(releases.empty() ? dataFolder_ + "/releases" : releases)
{
  // A folder that already has a clock goes on at its time. If the file is missing or isn't a
  // number, `time_` keeps its initial value.
  if (const auto time = Text::ToNumber<int>(Files::Read(dataFolder_ + "/clock").value_or(""))) time_ = *time;
  ReservePort();
  Start();
}

Server::~Server()
{
  // The port is given up only after the server has ended.
  Kill();
  close(reserved_);
}

// Binds a free port without listening to it. The practice server can still use the port, but no other program
// gets it while the practice server is restarted.
void Server::ReservePort()
{
  // Port 0 lets the system choose a free one, and getsockname then tells which it is. The loopback
  // address keeps it on this machine.
  sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
  socklen_t size = sizeof address;
  auto* const place = reinterpret_cast<sockaddr*>(&address);
  const int yes = 1;
  // Close-on-exec keeps this socket out of the practice server, which is started by exec.
  reserved_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  // Without this option, the practice server couldn't bind the port while this socket holds it.
  setsockopt(reserved_, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  if (bind(reserved_, place, size) != 0 || getsockname(reserved_, place, &size) != 0) {
    throw std::runtime_error("there is no free port");
  }
  port_ = ntohs(address.sin_port);
}

void Server::Start() const
{
  const std::string program =
      std::filesystem::read_symlink("/proc/self/exe").parent_path() / "practice-server";
  const std::string port = std::to_string(port_), clock = hasTestEndpoints_ ? dataFolder_ + "/clock" : "";
  // The file must have the current time before the server starts.
  WriteTime();
  int output[2];
  if (pipe(output) != 0) throw std::runtime_error("no pipe");
  process_ = fork();
  if (process_ == 0) {
    // The system ends the server when its parent dies, so a play that crashes doesn't leave it
    // running.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    dup2(output[1], STDOUT_FILENO);
    close(output[0]);
    close(output[1]);
    execl(program.c_str(), program.c_str(), "--port", port.c_str(), "--data", dataFolder_.c_str(),
          "--releases", releases_.c_str(), "--clock", clock.c_str(), "--grants", hasGrants_ ? "yes" : "no",
          nullptr);
    // This is reached only if execl fails. _exit doesn't flush the output buffers copied from the
    // parent, which would otherwise be written twice.
    _exit(127);
  }
  // As long as the parent had this end open, the reading below wouldn't notice that the server
  // ended without writing a port, and would wait forever.
  close(output[1]);
  // The server writes its port when it is ready.
  FILE* told = fdopen(output[0], "r");
  const bool isThere = std::fscanf(told, "%d", &port_) == 1;
  std::fclose(told);
  if (!isThere) throw std::runtime_error(program + " doesn't start");
}

void Server::Kill()
{
  End(SIGKILL);
}

void Server::End()
{
  End(SIGINT);
}

void Server::End(int signal)
{
  // BringBack counts its pause from here.
  endedAt_ = time_;
  if (process_ <= 0) return;
  kill(process_, signal);
  // This waits until the process is really gone, so that the next one can take the port. Then the
  // id is cleared, as the system may give it to another process.
  waitpid(process_, nullptr, 0);
  process_ = 0;
}

void Server::Restart()
{
  // The data folder stays as it is; only the process, the ordered faults and the watching end
  // here.
  Kill();
  isPrompt_ = true;
  isWatched_ = false;
  faults_.clear();
  Start();
}

void Server::SetBack(double seconds)
{
  // Only the time of day goes back. `steadyTime_` isn't touched, so the game's steady clock
  // doesn't jump. Start writes the new time.
  time_ -= seconds;
  Restart();
}

void Server::CloseTestEndpoints()
{
  hasTestEndpoints_ = false;
  Restart();
}

void Server::AllowGrants()
{
  hasGrants_ = true;
  Restart();
}

void Server::Keep(const std::string& folder) const
{
  // Whatever was in the folder is deleted, so that the copy has no files of an earlier one.
  std::filesystem::remove_all(folder);
  std::filesystem::create_directories(folder);
  std::filesystem::copy(dataFolder_, folder, std::filesystem::copy_options::recursive);
}

void Server::Pass(double seconds) const
{
  steadyTime_ += seconds;
  const double before = std::exchange(time_, time_ + seconds);
  // The file holds whole seconds, so with 1/16 second per frame it is written in one frame of 16.
  // From 10.9375 to 11 it is written; from 11 to 11.0625 it isn't.
  if (std::floor(before) == std::floor(time_)) return;
  WriteTime();
  if (isWatched_) BringBack();
}

bool Server::IsRunning() const
{
  // WNOHANG returns at once, with 0 while the process runs. Its id comes back only once, after it
  // has ended, so the end is recorded here.
  if (process_ > 0 && waitpid(process_, nullptr, WNOHANG) == process_) {
    process_ = 0;
    endedAt_ = time_;
  }
  return process_ > 0;
}

void Server::BringBack() const
{
  constexpr double pause = 3;
  // A server whose end is noticed at 100 is started again at 103, in time of the play. The new
  // process doesn't know the faults, so they are ordered again.
  if (IsRunning() || time_ < endedAt_ + pause) return;
  Start();
  for (const std::string& fault : faults_) Post(fault);
}

void Server::WriteTime() const
{
  Files::Write(dataFolder_ + "/clock", std::to_string(static_cast<long>(time_)));
}

void Server::LogIn(const std::string& name) const
{
  // The form has one field with a list of calls, here a single login. It counts as accepted when
  // the answer contains a token, whatever its status.
  const httplib::Params form{{"*", R"([["game.login",[")" + name + R"(","dev","1",1]]])"}};
  const auto answer = Connect(address()).Post("/", form);
  if (!answer || answer->body.find("TOKEN") == std::string::npos) {
    throw std::runtime_error("the server refuses " + name);
  }
}

void Server::Begin(const std::string& name, const ::Start& start) const
{
  // Each row has its columns separated by tabs, and unused ones stay empty. 3 items with the id 7
  // become "item", "7", two empty columns and "3".
  std::string rows = "led\nlevel\t" + std::to_string(start.level) + "\n" + start.rows + "\n";
  for (const auto& [id, count] : start.items) {
    rows += "item\t" + std::to_string(id) + "\t\t\t" + std::to_string(count) + "\n";
  }
  for (const int block : start.blocks) rows += "block\t" + std::to_string(block) + "\n";
  for (const auto& thing : start.things) {
    rows += "thing\t" + std::to_string(thing.id) + "\t" + std::to_string(thing.cell.X()) + "\t" +
            std::to_string(thing.cell.Y()) + "\t\t\t" + std::to_string(thing.facing) + "\n";
  }
  Post("/town?name=" + Uri::EscapePart(name) + "&almostLevel=" + std::to_string(start.almostLevel) +
           "&missing=" + std::to_string(start.missing),
       rows);
  // The records are changed last, as the town has to exist first.
  if (!start.records.isNone()) Change(name, start.records);
}

void Server::Seed(int chance) const
{
  Post("/chance?seed=" + std::to_string(chance));
}

void Server::Change(const std::string& name, const Json& records) const
{
  Post("/records?name=" + Uri::EscapePart(name), records.ToText());
}

void Server::Delay(int seconds, const CallFilter& calls) const
{
  Order("late", calls, seconds);
  // From now on CountHeld asks the server, and PlayTime no longer waits for answers that are held
  // back.
  isPrompt_ = false;
}

void Server::Lose(const CallFilter& calls) const
{
  // The game sends only a few batches again before it shows that the connection is lost. Begin anew, so that
  // errors of earlier stories don't count.
  RequestQueueManager::Instance()->GetQueue().ResetRepeatCount();
  Order("lost", calls);
}

void Server::Garble(const CallFilter& calls) const
{
  Order("garbled", calls);
}

void Server::Reword(const std::string& parts, const CallFilter& calls) const
{
  Order("reworded", calls, 0, parts);
}

void Server::Double(const CallFilter& calls) const
{
  Order("doubled", calls);
}

void Server::Refuse(int code, const CallFilter& calls) const
{
  Order("refused", calls, code);
}

void Server::Fall(const CallFilter& calls) const
{
  Order("killed", calls);
}

void Server::Behave() const
{
  // The list is cleared first, so that a server started later doesn't get the old faults again.
  faults_.clear();
  const auto answer = Connect(address()).Post("/end-faults");
  // A text in the answer becomes a failure of the test, unless the test has failed already.
  if (answer && !answer->body.empty() && !testing::Test::HasFailure()) ADD_FAILURE() << answer->body;
  isPrompt_ = true;
}

bool Server::Forget() const
{
  Behave();
  // The clock goes back before the server is told to forget, so that it begins anew at the first
  // time.
  time_ = firstTime;
  WriteTime();
  return TryPost("/forget") == done;
}

int Server::CountHeld() const
{
  if (isPrompt_) return 0;
  const auto answer = Connect(address()).Post("/held");
  // No answer, or one that isn't a number, counts as nothing held.
  return answer ? Text::ToNumber<int>(answer->body).value_or(0) : 0;
}

void Server::Order(const std::string& kind, const CallFilter& calls, int value, const std::string& text) const
{
  // The fault is noted before it is sent. If the server ends meanwhile, the loop stops without an
  // error.
  faults_.push_back("/fault?kind=" + kind + "&call=" + calls.call + "&share=" + std::to_string(calls.share) +
                    "&times=" + std::to_string(calls.times) + "&value=" + std::to_string(value) +
                    "&text=" + Uri::EscapePart(text));
  // A server that is just ending doesn't answer any more. It gets this when it is restarted.
  while (IsRunning()) {
    const auto status = TryPost(faults_.back());
    if (status == done) return;
    // A status other than 200 is a refusal and isn't tried again. Without any status, it tries
    // again after a millisecond.
    if (status) throw std::runtime_error("the server refuses " + faults_.back());
    usleep(1000);
  }
}

std::optional<int> Server::TryPost(const std::string& endpoint, const std::string& body) const
{
  const auto answer = Connect(address()).Post(endpoint, body, "text/plain");
  return answer ? std::optional(answer->status) : std::nullopt;
}

void Server::Post(const std::string& endpoint, const std::string& body) const
{
  // Unlike in Order, a missing answer is an error here too, as an empty optional isn't equal to
  // 200.
  if (TryPost(endpoint, body) != done)
    throw std::runtime_error("the server refuses " + endpoint + "\n" + body);
}
