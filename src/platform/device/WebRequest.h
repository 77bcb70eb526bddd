#pragma once

#include <chrono>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "platform/device/Operation.h"

// Fields of a form, in the order in which they are sent; a name may come again.
using WebForm = std::vector<std::pair<std::string, std::string>>;

// One transfer from or to a web address, or from a local file ("file://" and its path as it is). It begins at
// once and runs along with the frames, several at a time. `Stop` ends one, and so does dropping the last
// pointer; how long to wait is the caller's affair.
//
//   auto request = WebRequest::Get(address);
//   co_await *request;
//   if (request->error().empty()) Show(request->text());
class WebRequest : public Operation {
 public:
  static std::shared_ptr<WebRequest> Get(const std::string& url);
  static std::shared_ptr<WebRequest> Post(const std::string& url, const WebForm& form);
  static std::shared_ptr<WebRequest> Post(const std::string& url, const std::string& body,
                                          const OrderedMap<std::string, std::string>& headers);
  static std::shared_ptr<WebRequest> Upload(const std::string& url, const std::string& file);
  ~WebRequest();

  const std::string& error() const { return error_; }  // "" when all went well; a status from 400 on is one
  const std::string& text() const { return text_; }    // all bytes of the answer
  int status() const { return status_; }
  void Stop();

  // Moves all transfers on; each frame does it.
  static void Poll();
  // Waits, and moves them on whenever something comes: an answer then is there by the next frame. In a hurry
  // it waits for nothing but answers.
  static void PollUntil(std::chrono::steady_clock::time_point end, bool isHurried = false);

 private:
  struct Transfer;
  class Transfers;

  WebRequest();
  void Finish(std::string error);

  std::unique_ptr<Transfer> transfer_;
  std::string text_, error_;
  int status_ = 0;
};
