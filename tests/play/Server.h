#pragma once

#include <string>
#include <vector>

class Json;
struct Start;

// Which calls meet with trouble: one by name, or all; a share of them; a few times, or for ever.
struct CallFilter {
  std::string call = "";
  double share = 1;
  int times = 0;
};

// The practice server as a program of its own, with its towns in a folder. It ends with the test. Its clock
// goes with the game that is played, or by `Pass`; else it stands still.
//   Server server(folder.path());
//   server.Lose({.call = "order.finish", .times = 1});
class Server {
 public:
  // On a free port. In a folder that was kept it goes on at the time of that.
  explicit Server(std::string dataFolder, std::string releases = "");
  ~Server() { Kill(); }
  Server(const Server&) = delete;

  int port() const { return port_; }
  std::string address() const { return "http://127.0.0.1:" + std::to_string(port_); }

  void Kill();         // in the middle of whatever it does
  void Restart();      // on the same port, with the same towns and no more trouble
  void ShutDoors();    // starts it again as for players, with the time of this machine
  void AllowGrants();  // starts it again for the console of developers
  // From now on somebody brings it back a few seconds after it has ended, with the same towns and trouble.
  void Watch() { isWatched_ = true; }
  void Keep(const std::string& folder) const;  // a copy of its towns, and the time; nobody may be playing
  void LogIn(const std::string& name) const;   // as another device does
  void Begin(const std::string& name, const Start& start) const;  // that player's town, anew

  // Parts of the records of that town, as "game.init" answers them; the game sees them at its next login.
  void Change(const std::string& name, const Json& records) const;

  void Seed(int chance) const;  // another course of what is drawn; a new server always takes the same

  double time() const { return time_; }  // Unix seconds
  void Pass(double seconds) const;

  // Trouble from now on.
  void Delay(int seconds, const CallFilter& calls = {}) const;  // the answers, by the seconds of the game
  void Lose(const CallFilter& calls = {}) const;                // the answers, when all is booked
  void Garble(const CallFilter& calls = {}) const;              // the game can't read the answers
  void Double(const CallFilter& calls = {}) const;              // what is asked arrives twice
  void Refuse(int code, const CallFilter& calls = {}) const;
  void Fall(
      const CallFilter& calls = {}) const;  // it books, and ends before it answers; `Restart` brings it back
  void Behave() const;                      // no more of all that
  bool Forget() const;                      // everybody; false when it is gone
  bool isPrompt() const { return isPrompt_; }

 private:
  void Start() const;
  bool IsRunning() const;
  void BringBack() const;
  void WriteTime() const;
  void Order(const std::string& kind, const CallFilter& calls, int value = 0) const;
  bool Knock(const std::string& door, const std::string& body = "") const;
  void Post(const std::string& door, const std::string& body = "") const;

  std::string dataFolder_, releases_;
  mutable int port_ = 0, process_ = 0;
  mutable double time_ = 1'700'000'000;  // some day
  mutable bool isPrompt_ = true;
  mutable std::vector<std::string> troubles_;  // as they were ordered
  bool isWatched_ = false, hasDoors_ = true, hasGrants_ = false;
  mutable double endedAt_ = 0;
};
