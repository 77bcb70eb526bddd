#include "platform/lua/PatchSlot.h"

#include <algorithm>
#include <cstdlib>
#include <deque>
#include <string>
#include <thread>

#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/lua/LuaFunction.h"
#include "platform/lua/LuaHandles.h"
#include "platform/lua/LuaMembers.h"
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

PatchAnswer::~PatchAnswer() = default;

PatchSlot::PatchSlot(const char* type, const char* method, int overload)
    : type(type), method(method), overload(overload), next_(std::exchange(firstSlot, this))
{
}

void PatchSlot::Fill(Patch patch)
{
  passed_ = nullptr;
  std::vector<Patch> patches = patches_ ? *patches_ : std::vector<Patch>();
  std::erase_if(patches, [&](const Patch& other) { return other.heir == patch.heir; });
  const auto isBase = [&](const Patch& other) {
    return !other.heir || (patch.heir && patch.heir->DerivesFrom(*other.heir));
  };
  if (patch.function) patches.insert(std::find_if(patches.begin(), patches.end(), isBase), std::move(patch));
  delete std::exchange(patches_, patches.empty() ? nullptr : new std::vector(std::move(patches)));
}

void PatchSlot::EmptyAll()
{
  for (PatchSlot* slot = firstSlot; slot; slot = slot->next_) delete std::exchange(slot->patches_, nullptr);
}

PatchSlot* PatchSlot::Find(std::string_view type, std::string_view method, int overload)
{
  for (PatchSlot* slot = firstSlot; slot; slot = slot->next_) {
    if (slot->overload == overload && slot->method == method && slot->type == type) return slot;
  }
  return nullptr;
}

// The first patch for the object, or the next one after `passed`. None if the method itself has to run.
const PatchSlot::Patch* PatchSlot::PatchFor(const Args& arguments, const LuaFunction* passed) const
{
  for (const Patch& patch : *patches_) {
    const bool isForThis = !patch.heir || LuaMembers(ScriptClass::Resolve(arguments[0])).As(*patch.heir);
    if (!passed && isForThis) return &patch;
    if (patch.function.get() == passed) passed = nullptr;
  }
  return nullptr;
}

PatchAnswer PatchSlot::Run(Args arguments, unsigned lent, unsigned things, const Original& original,
                           bool (*convert)(Value&, bool)) const
{
  // Only the main thread may use the interpreter.
  if (std::this_thread::get_id() != mainThread) return {};
  const LuaFunction* passed = TakeBackPass();
  for (size_t i = 0; i < arguments.size(); i++) {
    if (things >> i & 1 && arguments[i].isNone()) return {};  // scripts can't get what is being destroyed
  }
  const Patch* found = PatchFor(arguments, passed);
  if (!found) return {};
  const Patch patch = *found;  // a copy, as the script may remove the patch during the call
  if (patch.hasSelf) {
    arguments.insert(arguments.begin(), ScriptClass::ByName(type)->OnlyObject());
    lent <<= 1;
  }
  PatchCall call{*this, patch, arguments, original};
  bool isAnswered = false, isOwn = false;
  Args results;
  const auto read = [&](lua_State* lua, int index) {
    isAnswered = true;
    isOwn = call.ownAnswer && IsSame(lua, index, call.answerForScript);
    results = ReadArguments(lua, index + 1);
    results.insert(results.begin(), isOwn ? Value() : ReadValue(lua, index));
    return results[0];
  };
  Value answer;
  try {
    const unsigned copied = patch.isStatic ? lent : lent & ~1U;  // not the object itself
    answer = patch.function->CallLending(arguments, lent, copied, read);
  } catch (const LuaError& error) {
    // The caller may expect just the method's own error. But the script may have caught that, and then failed
    // itself.
    const bool isOwnError = std::string_view(error.what()).find(call.problem) != std::string_view::npos;
    if (call.error && isOwnError) std::rethrow_exception(call.error);
    throw;
  }
  if (isOwn) return {std::move(results), call.ownAnswer};
  if (convert(answer, isAnswered)) return {std::move(results), std::move(answer)};
  Log::Write(Log::Level::Error,
             "the patch of " + std::string(type) + "." + method +
                 " doesn't answer the object that it should, so the method itself answers");
  return call.ownAnswer ? PatchAnswer({}, call.ownAnswer) : PatchAnswer();
}
