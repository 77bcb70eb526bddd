#include "net/GameBubble.h"

#include <vector>

#include "core/basics/DataCopy.h"
#include "core/basics/Debug.h"
#include "core/news/Session.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/NetworkConst.h"
#include "platform/base/Guard.h"

namespace {

struct Taker {
  std::function<void(const Vo::IntMap&)> take;
  const char* file;
};

std::vector<Taker>& Takers()
{
  static std::vector<Taker> takers;
  return takers;
}

}  // namespace

GameBubble::Part::Part(std::function<void(const Vo::IntMap&)> take, const char* file)
{
  Takers().push_back({std::move(take), file});
}

GameBubble::GameBubble() : Request(APINameConst::GameBubble, {AppData::USER_ID})
{
  SetImmediate(true);
}

void GameBubble::Sucess(const Value& value)
{
  Request::Sucess(value);
  const auto news = DataCopy::CopyDataStructure<Vo::IntMap>(value);
  if (!news) return;
  for (const Taker& taker : Takers()) Guard(taker.file, [&] { taker.take(*news); });
}

void GameBubble::Fail(int res, const std::string& msg)
{
  Request::Fail(res, msg);
  if (res == NetworkConst::ClientVersionLow) return Debug::LogError(msg);
  failHandle = true;
  Session::ReturnBackToLogin(std::to_string(res), msg, true);
}

bool GameBubble::IsSet(const Vo::IntMap& news, const std::string& name)
{
  const int* state = news.Get(name);
  return state && *state == 1;
}
