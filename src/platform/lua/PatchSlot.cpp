#include "platform/lua/PatchSlot.h"

#include <cstdlib>
#include <deque>
#include <string>
#include <thread>

#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/lua/LuaFunction.h"
#include "platform/lua/PatchCall.h"

namespace {

PatchSlot* firstSlot = nullptr;
const std::thread::id mainThread = std::this_thread::get_id();

}  // namespace

// The caller may use a reference for some frames, for example in a routine.
void PatchAnswer::Keep(Value answer)
{
  constexpr int frames = 10;
  static std::deque<std::pair<int, Value>> kept;
  kept.emplace_back(Clock::frame, std::move(answer));
  while (std::abs(Clock::frame - kept.front().first) > frames) {
    const Value ended = std::move(kept.front().second);  // freeing it may call other patches
    kept.pop_front();
  }
}

PatchSlot::PatchSlot(const char* type, const char* method, int overload)
    : type(type), method(method), overload(overload), next_(std::exchange(firstSlot, this))
{
}

void PatchSlot::Fill(std::shared_ptr<const LuaFunction> function)
{
  isPassed_ = false;
  delete function_;
  function_ = function ? new std::shared_ptr<const LuaFunction>(std::move(function)) : nullptr;
}

void PatchSlot::EmptyAll()
{
  for (PatchSlot* slot = firstSlot; slot; slot = slot->next_) slot->Empty();
}

PatchSlot* PatchSlot::Find(std::string_view type, std::string_view method, int overload)
{
  for (PatchSlot* slot = firstSlot; slot; slot = slot->next_) {
    if (slot->overload == overload && slot->method == method && slot->type == type) return slot;
  }
  return nullptr;
}

PatchAnswer PatchSlot::Run(const Args& arguments, unsigned lent, unsigned things, const Original& original,
                           bool (*convert)(Value&, bool)) const
{
  // Only the main thread may use the interpreter.
  if (std::this_thread::get_id() != mainThread || TakeBackPass()) return {};
  for (size_t i = 0; i < arguments.size(); i++) {
    if (things >> i & 1 && arguments[i].isNone()) return {};  // scripts can't get what is being destroyed
  }
  const auto function = *function_;  // a copy, as the script may remove the patch during the call
  PatchCall call{*this, arguments, original};
  bool isAnswered = false, isOwn = false;
  const auto read = [&](lua_State* lua, int index) {
    isAnswered = true;
    isOwn = call.ownAnswer && IsSame(lua, index, call.answerForScript);
    return isOwn ? Value() : ReadValue(lua, index);
  };
  Value answer;
  try {
    answer = function->CallLending(arguments, lent, read);
  } catch (const LuaError& error) {
    // The caller may expect just the method's own error. But the script may have caught that, and then failed
    // itself.
    const bool isOwnError = std::string_view(error.what()).find(call.problem) != std::string_view::npos;
    if (call.error && isOwnError) std::rethrow_exception(call.error);
    throw;
  }
  if (isOwn) return PatchAnswer(call.ownAnswer);
  if (convert(answer, isAnswered)) return PatchAnswer(std::move(answer));
  Log::Write(Log::Level::Error,
             "the patch of " + std::string(type) + "." + method +
                 " doesn't answer the object that it should, so the method itself answers");
  return call.ownAnswer ? PatchAnswer(call.ownAnswer) : PatchAnswer();
}
