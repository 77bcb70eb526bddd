/*
 * Holds what is marked for destruction and what is destroyed but not yet freed, so that running
 * methods keep their memory.
 */
#include "platform/scene/SceneState.h"

#include "platform/base/Clock.h"

SceneState& SceneState::Get()
{
  // Never freed, as other static objects may still use it after `main`.
  static auto* state = new SceneState();
  return *state;
}

void SceneState::DestroyLater(Object* object, float seconds)
{
  marked_.push_back({object, {}, Clock::time + std::max(seconds, 0.0f)});
}

void SceneState::DestroyLater(Component* component)
{
  marked_.push_back({{}, component, 0});
}

void SceneState::DestroyMarked()
{
  // Marks added meanwhile without a delay are handled in this same pass.
  for (size_t i = 0; i < marked_.size();) {
    if (marked_[i].object && marked_[i].time > Clock::time) {
      i++;
      continue;
    }
    // Taken out first, as `DestroyNow` may add marks and move the list's memory.
    const Mark mark = std::move(marked_[i]);
    marked_.erase(marked_.begin() + static_cast<std::ptrdiff_t>(i));
    if (mark.object) mark.object->DestroyNow();
    if (mark.component) mark.component->DestroyNow();
  }
}

void SceneState::FreeDead()
{
  // Emptied before freeing, so a destructor that buries more doesn't change these lists.
  const auto components = std::move(deadComponents_);
  deadComponents_.clear();
  const auto objects = std::move(deadObjects_);
  deadObjects_.clear();
  for (Object* object : objects) delete object;
}
