#include "platform/lua/PatchSlot.h"

#include <array>
#include <string>

#include "platform/base/Log.h"
#include "platform/lua/LuaFunction.h"

namespace {

PatchSlot* firstSlot = nullptr;
const PatchSlot* innermost = nullptr;

// Remembers whose patch function is running.
class Running {
 public:
  explicit Running(const PatchSlot* slot) : before_(std::exchange(innermost, slot)) {}
  ~Running() { innermost = before_; }

 private:
  const PatchSlot* before_;
};

}  // namespace

// Keeps the last 100 answers alive, as the caller may use a reference to one. It uses it at once, so older
// ones can be freed.
void PatchAnswer::Keep(Value answer)
{
  static std::array<Value, 100> kept;
  static size_t next = 0;
  kept[next++ % kept.size()] = std::move(answer);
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

const PatchSlot* PatchSlot::running()
{
  return innermost;
}

PatchAnswer PatchSlot::Run(const Args& arguments, unsigned lent, bool (*fits)(const Value&, bool)) const
{
  if (TakeBackPass()) return {};
  const auto function = *function_;  // a copy, as the script may remove the patch during the call
  const Running runs(this);
  bool isSaid = false;
  Value answer = function->CallLending(arguments, lent, &isSaid);
  if (fits(answer, isSaid)) return PatchAnswer(std::move(answer));
  Log::Write(Log::Level::Error, "the patch of " + std::string(type) + "." + method +
                                    " doesn't answer the object that it should, so the method itself runs");
  return {};
}
