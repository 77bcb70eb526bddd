#pragma once

#include <optional>
#include <string>
#include <vector>

class Json;
struct Start;

// The calls that get an error: all or those with a name, a part of them, and how many times.
struct CallFilter {
  std::string call = "";
  double share = 1;
  int times = 0;
};

// The practice server as a program of its own, with its towns in a folder. It ends with the test. Its clock
// follows the game that is running, or `Pass`; otherwise it stands still.
//   Server server(folder.path());
//   server.Lose({.call = "order.finish", .times = 1});
class Server {
 public:
  // Uses a free port. If the folder was saved with `Keep`, the server continues at its time.
  explicit Server(std::string dataFolder, std::string releases = "");
  ~Server();
  Server(const Server&) = delete;

  int port() const { return port_; }
  std::string address() const { return "http://127.0.0.1:" + std::to_string(port_); }

  void Kill();                   // ends it at once, whatever it is doing
  void End();                    // asks it to end, as when the game is closed
  void Restart();                // with the same port and towns, and without errors
  void SetBack(double seconds);  // restarts it after the clock of its machine was set back
  void CloseTestEndpoints();     // restarts it as for real players, with the machine's time
  void AllowGrants();            // restarts it so that it allows the developers' console
  // From now on the server is restarted a few seconds after it has ended, with the same towns and errors.
  void Watch() { isWatched_ = true; }
  // Saves a copy of its towns and the time; nobody may be playing.
  void Keep(const std::string& folder) const;
  void LogIn(const std::string& name) const;                      // like a second device
  void Begin(const std::string& name, const Start& start) const;  // makes a new town for this player

  // Changes parts of this player's records, in the form of "game.init". The game gets them at its next login.
  void Change(const std::string& name, const Json& records) const;

  void Seed(int chance) const;  // changes the random results; without it they are always the same

  double time() const { return time_; }  // in Unix seconds
  // Never goes back, unlike `time`, which is set back for each play. The game measures its waits with it.
  static double steadyTime() { return steadyTime_; }
  void Pass(double seconds) const;

  // Errors from now on.
  void Delay(int seconds, const CallFilter& calls = {}) const;  // delays the answers, in seconds of the game
  // Drops the answers after the calls were done. After some tries, the game shows that the connection is
  // lost.
  void Lose(const CallFilter& calls = {}) const;
  void Garble(const CallFilter& calls = {}) const;  // makes the answers unreadable
  // Changes parts of the answers, like a server that writes them in another form: `parts` is JSON.
  void Reword(const std::string& parts, const CallFilter& calls) const;
  void Double(const CallFilter& calls = {}) const;  // sends each call twice
  void Refuse(int code, const CallFilter& calls = {}) const;
  void Fall(
      // Does the call, then ends without an answer; `Restart` starts it again.
      const CallFilter& calls = {}) const;
  // Ends all errors. One that has never happened is a fault of the test.
  void Behave() const;
  // Removes all players and goes back to the time and the chance of a new server. So a play doesn't depend on
  // the plays before it. False when the server isn't running.
  bool Forget() const;
  bool isPrompt() const { return isPrompt_; }
  int CountHeld() const;  // the answers that are ready but delayed

 private:
  void ReservePort();
  void Start() const;
  void End(int signal);
  bool IsRunning() const;
  void BringBack() const;
  void WriteTime() const;
  void Order(const std::string& kind, const CallFilter& calls, int value = 0,
             const std::string& text = "") const;
  // Returns the status of the answer; none when the server isn't running.
  std::optional<int> TryPost(const std::string& endpoint, const std::string& body = "") const;
  void Post(const std::string& endpoint, const std::string& body = "") const;

  std::string dataFolder_, releases_;
  mutable int port_ = 0, process_ = 0, reserved_ = -1;
  static constexpr double firstTime = 1'700'000'000;  // any day
  mutable double time_ = firstTime;
  static inline double steadyTime_ = firstTime;
  mutable bool isPrompt_ = true;
  mutable std::vector<std::string> faults_;  // in the order of the calls
  bool isWatched_ = false, hasTestEndpoints_ = true, hasGrants_ = false;
  mutable double endedAt_ = 0;
};
