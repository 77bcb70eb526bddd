/*
 * Runs the practice server as a child process and steers it over HTTP. `Start` reads the port from
 * the child's output into `port_`, from which `Pass` and `LogIn` get their address. As `port_`
 * outlives `Kill`, `Restart` asks for the same number again.
 */
#include "tests/play/Server.h"

#include <httplib.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <stdexcept>

Server::Server(std::string dataFolder, std::string releases)
    : dataFolder_(std::move(dataFolder)), releases_(releases.empty() ? dataFolder_ + "/releases" : releases)
{
  Start();
}

void Server::Start()
{
  const std::string program =
      std::filesystem::read_symlink("/proc/self/exe").parent_path() / "practice-server";
  const std::string port = std::to_string(port_);
  int output[2];
  if (pipe(output) != 0) throw std::runtime_error("no pipe");
  process_ = fork();
  if (process_ == 0) {
    // This setting survives `execl`, so the server ends even if the test crashes before its
    // destructor.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    dup2(output[1], STDOUT_FILENO);
    close(output[0]);
    close(output[1]);
    execl(program.c_str(), program.c_str(), "--port", port.c_str(), "--data", dataFolder_.c_str(),
          "--releases", releases_.c_str(), nullptr);
    // Only reached when `execl` fails. It closes the pipe, so the parent reads no number and
    // throws.
    _exit(127);
  }
  // With this end left open, `fscanf` would wait for ever on a child that died.
  close(output[1]);
  // It tells the port as soon as it listens.
  FILE* told = fdopen(output[0], "r");
  const bool isThere = std::fscanf(told, "%d", &port_) == 1;
  std::fclose(told);
  if (!isThere) throw std::runtime_error(program + " doesn't start");
}

void Server::Kill()
{
  // Process 0 would mean the whole process group, and -1, from a failed fork, nearly everything.
  if (process_ <= 0) return;
  kill(process_, SIGKILL);
  waitpid(process_, nullptr, 0);
  process_ = 0;
}

void Server::Restart()
{
  Kill();
  Start();
}

void Server::Pass(int seconds) const
{
  const httplib::Params form{{"seconds", std::to_string(seconds)}};
  const auto answer = httplib::Client(address()).Post("/clock", form);
  if (!answer || answer->status != 200) throw std::runtime_error("the server's clock can't be moved");
}

void Server::LogIn(const std::string& name) const
{
  const httplib::Params form{{"*", R"([["game.login",[")" + name + R"(","dev","1",1]]])"}};
  const auto answer = httplib::Client(address()).Post("/", form);
  if (!answer || answer->body.find("TOKEN") == std::string::npos) {
    throw std::runtime_error("the server refuses " + name);
  }
}
