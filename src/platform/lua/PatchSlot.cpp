#include "platform/lua/PatchSlot.h"

#include <array>
#include <string>

#include "platform/lua/LuaError.h"
#include "platform/lua/LuaFunction.h"

namespace {

PatchSlot* first = nullptr;

}  // namespace

PatchSlot::PatchSlot(const char* type, const char* method, int overload)
    : type_(type), method_(method), overload_(overload), next_(std::exchange(first, this))
{
}

void PatchSlot::Fill(std::shared_ptr<const LuaFunction> function)
{
  delete function_;
  function_ = function ? new std::shared_ptr<const LuaFunction>(std::move(function)) : nullptr;
}

void PatchSlot::EmptyAll()
{
  for (PatchSlot* slot = first; slot; slot = slot->next_) slot->Empty();
}

PatchSlot* PatchSlot::Find(std::string_view type, std::string_view method, int overload)
{
  for (PatchSlot* slot = first; slot; slot = slot->next_) {
    if (slot->overload_ == overload && slot->method_ == method && slot->type_ == type) return slot;
  }
  return nullptr;
}

// A caller uses a reference at once; the hundred calls after it leave it alone.
void PatchSlot::Keep(std::shared_ptr<void> answer)
{
  static std::array<std::shared_ptr<void>, 100> kept;
  static size_t next = 0;
  kept[next++ % kept.size()] = std::move(answer);
}

void PatchSlot::RefuseNone() const
{
  throw LuaError("the patch of " + std::string(type_) + "." + method_ + " has to answer an object");
}

Value PatchSlot::Run(const Args& arguments, unsigned lent) const
{
  const auto function = *function_;  // the script may empty the slot meanwhile
  return function->CallLending(arguments, lent);
}
