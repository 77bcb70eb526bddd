#pragma once

#include <string>

// The practice server as a program of its own, with its towns in a folder. It ends with the test.
//   Server server(folder.path());
//   server.Pass(25);  // seconds of its clock, at once
class Server {
 public:
  explicit Server(std::string dataFolder, std::string releases = "");  // on a free port
  ~Server() { Kill(); }
  Server(const Server&) = delete;

  int port() const { return port_; }
  std::string address() const { return "http://127.0.0.1:" + std::to_string(port_); }

  void Kill();     // in the middle of whatever it does
  void Restart();  // on the same port, with the same towns
  void Pass(int seconds) const;
  void LogIn(const std::string& name) const;  // as another device does

 private:
  void Start();

  std::string dataFolder_, releases_;
  int port_ = 0, process_ = 0;
};
