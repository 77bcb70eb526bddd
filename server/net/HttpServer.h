#pragma once

#include <httplib.h>

// The library's server with time limits. It closes connections that send or read too slowly or don't send a
// request. They never block others.
class HttpServer : public httplib::Server {
 public:
  HttpServer();
  void Serve();  // call it after the port is bound

  static socket_t Connection();             // the one whose request this thread answers
  static bool IsOpen(socket_t connection);  // whether the game still waits for an answer

 private:
  bool process_and_close_socket(socket_t socket) override;
};
