#pragma once

#include "net/Request.h"
#include "net/records/Vo.h"
#include "platform/base/Macros.h"

// Asks the server for news. The answer has numbers by name. For example "shopSellBubbleState" is 1 when
// something was sold on the market. Each feature reads its own numbers, with a static object in one of its
// source files:
//   REGISTER GameBubble::Part([](const Vo::IntMap& news) { … });
// If one part throws, this is logged, and the others still get the news.
class GameBubble : public Request {
 public:
  struct Part {
    Part(std::function<void(const Vo::IntMap& news)> take, const char* file = __builtin_FILE());
  };

  GameBubble();
  void Sucess(const Value& value) override;
  void Fail(int res, const std::string& msg) override;  // returns to the login

  // Whether the server has sent 1 under this name.
  static bool IsSet(const Vo::IntMap& news, const std::string& name);
};
