#pragma once

#include <httplib.h>

// The library's server with a time limit. Who sends or reads a request too slowly, or stays connected without
// one, is cut off, and until then keeps nobody else waiting.
class HttpServer : public httplib::Server {
 public:
  HttpServer();
  void Serve();  // once it is bound

 private:
  bool process_and_close_socket(socket_t socket) override;
};
