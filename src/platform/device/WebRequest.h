#pragma once

#include <chrono>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/base/OrderedMap.h"
#include "platform/device/Operation.h"

// The fields of a form in their order. A name may be used several times.
using WebForm = std::vector<std::pair<std::string, std::string>>;

// A transfer from or to a web address, or from a local file ("file://" and its path). It starts at once and
// runs while the game goes on. Several can run at the same time. It ends when it is done, after `Stop`, or
// when nobody holds a pointer to it. There is no time limit; the caller must watch the time.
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

  const std::string& error() const { return error_; }  // "" if successful; HTTP codes from 400 on are errors
  const std::string& text() const { return text_; }    // the whole answer
  int status() const { return status_; }
  void Stop();

  // Continues all transfers. Called each frame.
  static void Poll();
  // Waits until `end` and handles answers as soon as they come, so the next frame has them. With `isHurried`
  // it doesn't wait when no answer is expected.
  static void PollUntil(std::chrono::steady_clock::time_point end, bool isHurried = false);
  static int CountRunning();  // transfers without an answer when they were last continued

 private:
  struct Transfer;
  class Transfers;

  WebRequest();
  void Finish(std::string error);

  std::unique_ptr<Transfer> transfer_;
  std::string text_, error_;
  int status_ = 0;
};
