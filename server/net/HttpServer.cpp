#include "server/net/HttpServer.h"

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cstring>

namespace {

using Clock = std::chrono::steady_clock;
using std::chrono::seconds;

constexpr size_t mostConnections = 256;
constexpr seconds longestIdle(5), longestRequest(30);

thread_local socket_t current = INVALID_SOCKET;

// A connection with a time limit for each request and for each answer, even if single bytes keep coming.
class TimedStream : public httplib::Stream {
 public:
  explicit TimedStream(socket_t socket) : socket_(socket) {}

  // Waits for the next request. False when it doesn't come in time.
  bool Await()
  {
    isAnswered_ = false;
    end_ = Clock::now() + longestIdle;
    const bool isThere = wait_readable();
    end_ = Clock::now() + longestRequest;
    return isThere;
  }

  // Each version of the library needs some of these. `is_readable` must not wait: newer versions ask it after
  // a request without a body.
  bool is_readable() const { return start_ < filled_; }
  bool wait_readable() const { return is_readable() || IsReady(POLLIN); }
  bool is_writable() const { return IsReady(POLLOUT); }
  bool wait_writable() const { return is_writable(); }
  time_t duration() const { return 0; }

  // The library reads single bytes, so use a buffer.
  ssize_t read(char* bytes, size_t size) override
  {
    if (start_ == filled_) {
      const ssize_t count = IsReady(POLLIN) ? recv(socket_, buffer_.data(), buffer_.size(), 0) : -1;
      if (count <= 0) return count;
      start_ = 0;
      filled_ = static_cast<size_t>(count);
    }
    const size_t count = std::min(size, filled_ - start_);
    std::memcpy(bytes, buffer_.data() + start_, count);
    start_ += count;
    return static_cast<ssize_t>(count);
  }

  // The time for making the answer doesn't count.
  ssize_t write(const char* bytes, size_t size) override
  {
    if (!isAnswered_) end_ = Clock::now() + longestRequest;
    isAnswered_ = true;
    return is_writable() ? send(socket_, bytes, size, MSG_NOSIGNAL) : -1;
  }

  void get_remote_ip_and_port(std::string& ip, int& port) const override { Tell(&getpeername, ip, port); }
  void get_local_ip_and_port(std::string& ip, int& port) const override { Tell(&getsockname, ip, port); }
  socket_t socket() const override { return socket_; }

 private:
  bool IsReady(short event) const
  {
    const auto left = std::chrono::duration_cast<std::chrono::milliseconds>(end_ - Clock::now()).count();
    pollfd wanted{socket_, event, 0};
    return left > 0 && poll(&wanted, 1, static_cast<int>(left)) > 0;
  }

  void Tell(int (*ask)(int, sockaddr*, socklen_t*), std::string& ip, int& port) const
  {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    if (ask(socket_, reinterpret_cast<sockaddr*>(&address), &size) != 0) return;
    std::array<char, INET_ADDRSTRLEN> text{};
    inet_ntop(AF_INET, &address.sin_addr, text.data(), text.size());
    ip = text.data();
    port = ntohs(address.sin_port);
  }

  socket_t socket_;
  Clock::time_point end_;
  bool isAnswered_ = false;
  std::array<char, 4096> buffer_;
  size_t start_ = 0, filled_ = 0;
};

}  // namespace

HttpServer::HttpServer()
{
  set_tcp_nodelay(true);  // otherwise the end of each answer waits 40 ms
  new_task_queue = [] { return new httplib::ThreadPool(mostConnections); };
  // With the library's own options a second server could use the same port.
  set_socket_options([](socket_t socket) {
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });
}

void HttpServer::Serve()
{
  // The library lets only 5 connections wait. Further ones would be delayed by a second.
  ::listen(svr_sock_, mostConnections);
  listen_after_bind();
}

socket_t HttpServer::Connection()
{
  return current;
}

bool HttpServer::IsOpen(socket_t connection)
{
  char next;
  return recv(connection, &next, 1, MSG_PEEK | MSG_DONTWAIT) != 0;
}

bool HttpServer::process_and_close_socket(socket_t socket)
{
  current = socket;
  TimedStream stream(socket);
  // The game runs on the same machine, where compressing an answer takes longer than sending it.
  const auto refuseCompression = [](httplib::Request& request) { request.headers.erase("Accept-Encoding"); };
  bool isClosed = false;
  const auto answer = [&](auto& server, bool isLast) {
    if constexpr (requires { server.process_request(stream, isLast, isClosed, refuseCompression); }) {
      return server.process_request(stream, isLast, isClosed, refuseCompression);
    } else {  // newer versions also take both addresses, which this server doesn't use
      return server.process_request(stream, "", 0, "", 0, isLast, isClosed, refuseCompression);
    }
  };
  for (size_t left = keep_alive_max_count_; left > 0 && !isClosed && stream.Await(); left--) {
    if (!answer(*this, left == 1)) break;
  }
  shutdown(socket, SHUT_RDWR);
  close(socket);
  return true;
}
