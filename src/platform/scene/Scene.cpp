/*
 * Runs the frames of the scene and searches its objects. `Step` fixes the order: added steps and
 * component methods first, then destruction, then a change of scene, and last the freeing of
 * memory and the Finish steps. `Load` only notes a name, which `OpenNextScene` picks up near the
 * end of the frame. Searches go depth first through the roots in their order.
 */
#include "platform/scene/Scene.h"

#include <algorithm>
#include <array>

#include "platform/base/Clock.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Routines.h"
#include "platform/scene/SceneState.h"
#include "platform/scene/Updates.h"

std::function<void(const std::string& name)> Scene::opener;

namespace {

std::array<std::vector<std::function<void()>>, 6>& Steps()
{
  // Made at the first call, so static objects in other files can add steps before `main`. The size
  // must match the number of values in `Phase`.
  static std::array<std::vector<std::function<void()>>, 6> steps;
  return steps;
}

void Run(Scene::Phase phase)
{
  for (const auto& step : Steps()[static_cast<size_t>(phase)]) Guard(nullptr, step);
}

// Returns the object with this path if the path begins at `first`.
Object* WithPath(Object& first, std::string_view path)
{
  const std::string_view name = path.substr(0, path.find('/'));
  if (first.name != name) return nullptr;
  return name.size() == path.size() ? &first : first.Find(path.substr(name.size() + 1)).get();
}

Object* FirstWithPath(Object& above, std::string_view path)
{
  for (Object* child : above.children()) {
    if (Object* found = WithPath(*child, path)) return found;
    if (Object* found = FirstWithPath(*child, path)) return found;
  }
  return nullptr;
}

Object* FirstWithTag(const Object& from, std::string_view tag)
{
  for (Object* child : from.children()) {
    if (child->tag == tag) return child;
    if (Object* found = FirstWithTag(*child, tag)) return found;
  }
  return nullptr;
}

void OpenNextScene()
{
  auto& state = SceneState::Get();
  if (state.nextScene.empty()) return;
  // The name is cleared first, so a `Load` called during the change is kept for the next frame.
  const std::string name = std::exchange(state.nextScene, "");
  // A copy, as `DestroyNow` takes objects out of the real list. Its pointers stay usable because
  // destroyed objects are freed only in `FreeDead`.
  const auto roots = state.roots;
  for (Object* root : roots) {
    const bool isKept =
        std::find(state.kept.begin(), state.kept.end(), Ref<Object>(root)) != state.kept.end();
    if (!isKept) root->DestroyNow();
  }
  if (Scene::opener) Guard(nullptr, [&] { Scene::opener(name); });
}

template <class Call>
void ForAllComponents(Call call)
{
  // The list holds `Ref`s, including components on hidden objects, so a component destroyed by an
  // earlier call is passed over.
  for (const auto& component : Scene::FindComponents<Component>()) {
    if (component) Guard(component->object().get(), [&] { call(*component); });
  }
}

}  // namespace

void Scene::AddStep(Phase phase, std::function<void()> step)
{
  Steps()[static_cast<size_t>(phase)].push_back(std::move(step));
}

void Scene::Step()
{
  Clock::Advance();
  Run(Phase::Begin);
  Run(Phase::Widgets);
  Run(Phase::MapThings);
  Run(Phase::MapCamera);
  // Starts come before updates, so a component that starts now also gets its first `Update` in
  // this frame.
  Updates::RunStarts();
  Updates::RunUpdates();
  Routines::Step();
  Updates::RunLateUpdates();
  Run(Phase::Draw);
  Routines::EndOfFrame();
  SceneState::Get().DestroyMarked();
  OpenNextScene();
  // Comes after the change of scene, so that what it destroyed is freed in this frame too.
  SceneState::Get().FreeDead();
  Run(Phase::Finish);
}

void Scene::Load(std::string name)
{
  SceneState::Get().nextScene = std::move(name);
}

void Scene::Keep(Ref<Object> object)
{
  if (!object) return;
  // `OpenNextScene` looks only at roots, so the object has to move to the top to be kept.
  object->SetParent({}, true);
  SceneState::Get().kept.push_back(object);
}

Ref<Object> Scene::Find(std::string_view path)
{
  for (Object* root : roots()) {
    if (Object* found = WithPath(*root, path)) return found;
  }
  // Only when no root matches may the path begin deeper, so "Game/Effect" prefers a root named
  // "Game".
  for (Object* root : roots()) {
    if (Object* found = FirstWithPath(*root, path)) return found;
  }
  return {};
}

Ref<Object> Scene::FindTag(std::string_view tag)
{
  for (Object* root : roots()) {
    if (root->tag == tag) return root;
    if (Object* found = FirstWithTag(*root, tag)) return found;
  }
  return {};
}

const std::vector<Object*>& Scene::roots()
{
  return SceneState::Get().roots;
}

void Scene::Pause(bool paused)
{
  ForAllComponents([&](Component& component) { component.OnPause(paused); });
}

void Scene::Focus(bool focused)
{
  ForAllComponents([&](Component& component) { component.OnFocus(focused); });
}

void Scene::Quit()
{
  ForAllComponents([](Component& component) { component.OnQuit(); });
}

void Scene::Clear()
{
  auto& state = SceneState::Get();
  while (!state.roots.empty()) state.roots.back()->DestroyNow();
  state.kept.clear();
  state.nextScene.clear();
  // The objects have ended by now, so this drops their marks, even those whose time has not come.
  state.DestroyMarked();
  state.FreeDead();
}
