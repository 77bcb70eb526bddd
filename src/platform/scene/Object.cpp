/*
 * Keeps the object tree, the active state and the life of components in step. `New` and
 * `SetParent` first call `Adopt`, which only edits the lists of children and roots, and then
 * `Refresh`, which works out whether the object is active and passes that down. `DestroyNow`
 * switches the object off, ends everything below it and hands the memory to `SceneState`, which
 * frees it later. World positions, rotations and scales are computed from the parents at each
 * call, so moving a parent needs no update below it.
 */
#include "platform/scene/Object.h"

#include <algorithm>
#include <array>
#include <memory_resource>

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"
#include "platform/scene/MadeComponents.h"
#include "platform/scene/Routines.h"
#include "platform/scene/SceneState.h"

void (*onComponentMade)(Component& component) = nullptr;

Object::Object(std::string name) : name(std::move(name))
{
  static int lastId = 0;
  id_ = ++lastId;
}

Object::~Object()
{
  // `End` empties this list and buries each child separately, so this only frees children of an
  // object that was not ended.
  for (Object* child : children_) delete child;
}

Ref<Object> Object::New(std::string name, Ref<Object> parent)
{
  auto* object = new Object(std::move(name));
  object->Adopt(parent.get());
  // The object counts as active before it has any components, so `Attach` can turn on each later
  // one at once.
  object->Refresh();
  return object;
}

Ref<Object> Object::NewTemplate(std::string name)
{
  auto* object = new Object(std::move(name));
  object->isTemplate_ = true;
  return object;
}

void Object::Destroy(float afterSeconds)
{
  // With a delay the flag stays false, so layouts still count the object while it waits.
  if (afterSeconds <= 0) isLeaving_ = true;
  SceneState::Get().DestroyLater(this, afterSeconds);
}

void Object::DestroyNow()
{
  if (!isAlive()) return;
  SetActive(false);
  // Switching off runs component code, which may destroy this same object. Without this second
  // check it would be ended and buried twice.
  if (!isAlive()) return;
  End();
  Adopt(nullptr);
  // `Adopt` without a parent has just listed the object among the roots, so it has to be taken out
  // again.
  std::erase(SceneState::Get().roots, this);
  SceneState::Get().Bury(this);
}

// After this, all `Ref`s to the object are none. The children end first, as they may still use their parents.
void Object::End()
{
  while (!children_.empty()) {
    Object* child = children_.back();
    child->End();
    // Code that ran in the child's `End` may have changed the list, so the last entry goes only if
    // it is still this child.
    if (!children_.empty() && children_.back() == child) children_.pop_back();
    child->parent_ = nullptr;
    SceneState::Get().Bury(child);
  }
  for (size_t i = 0; i < components_.size(); i++) {
    if (components_[i]->isAlive()) components_[i]->End();
  }
  EndLife();
}

// Adds it as the last child of the parent, or of the scene when there is no parent.
void Object::Adopt(Object* parent)
{
  auto& roots = SceneState::Get().roots;
  // The old entry goes first, so adopting the same parent again moves the object to the last
  // place.
  if (parent_) {
    std::erase(parent_->children_, this);
  } else {
    std::erase(roots, this);
  }
  parent_ = parent;
  if (parent) {
    parent->children_.push_back(this);
  } else if (!isTemplate_) {
    roots.push_back(this);
  }
}

void Object::Attach(Component* made)
{
  components_.push_back(std::unique_ptr<Component>(made));
  made->object_ = this;
  if (onComponentMade) onComponentMade(*made);
  // On a hidden object the component stays off until `Refresh` finds the object active.
  if (activeInScene_) made->TurnOn();
}

Ref<Component> Object::Add(const TypeInfo& type)
{
  // The cast below is only valid for types derived from `Component`, so others are refused before
  // anything is made.
  if (!type.make || !type.Is(Component::StaticType())) return {};
  auto* component = static_cast<Component*>(type.make());
  Attach(component);
  return component;
}

void Object::Detach(Component* component)
{
  for (auto at = components_.begin(); at != components_.end(); ++at) {
    if (at->get() != component) continue;
    // Ownership moves out before the erase, which would otherwise free the component at once,
    // perhaps during one of its own methods.
    SceneState::Get().Bury(std::move(*at));
    components_.erase(at);
    return;
  }
}

Vec3 Object::position() const
{
  return parent_ ? parent_->ToWorld(localPosition) : localPosition;
}

void Object::SetPosition(Vec3 world)
{
  // If the parent's scale is 0 there is no way back from world coordinates, and the local position
  // becomes 0 too.
  localPosition = parent_ ? parent_->ToLocal(world) : world;
}

Vec3 Object::rotation() const
{
  Vec3 turn = localRotation;
  // A parent mirrored on one axis reverses the turn of what is inside it. For example, 30 degrees
  // in a parent with scale (-1, 1) and rotation 10 gives -30 + 10 = -20, which is returned as 340.
  for (const Object* at = parent_; at; at = at->parent_) {
    if (at->localScale.x * at->localScale.y < 0) turn.z = -turn.z;
    turn += at->localRotation;
  }
  const auto inCircle = [](float degrees) {
    const float rest = std::fmod(degrees, 360.0f);
    return rest < 0 ? rest + 360 : rest;
  };
  return {inCircle(turn.x), inCircle(turn.y), inCircle(turn.z)};
}

Vec3 Object::scale() const
{
  Vec3 scale = localScale;
  for (const Object* at = parent_; at; at = at->parent_) scale = scale * at->localScale;
  return scale;
}

Placement Object::worldPlacement() const
{
  // Multiplies from the top of the tree down to this object, so the cost grows with the depth.
  return parent_ ? parent_->worldPlacement() * placement() : placement();
}

Vec3 Object::ToWorld(Vec3 local) const
{
  return worldPlacement() * local;
}

Vec3 Object::ToLocal(Vec3 world) const
{
  return worldPlacement().Inverse() * world;
}

void Object::SetActive(bool active)
{
  if (active == activeSelf_) return;
  activeSelf_ = active;
  Refresh();
}

void Object::Refresh()
{
  const Object* top = this;
  while (top->parent_) top = top->parent_;
  const bool isActive = activeSelf_ && (parent_ ? parent_->activeInScene_ : !isTemplate_);
  // What is below depends only on this result and on its own flags, so nothing there can have
  // changed either.
  if (isActive == activeInScene_) return;
  // Set before the calls below, so that code run by them already sees the new state.
  activeInScene_ = isActive;
  // A called method may switch the object again. Then that call has done everything, and this loop ends.
  for (size_t i = 0; i < components_.size() && activeInScene_ == isActive && isAlive(); i++) {
    Component* component = components_[i].get();
    if (isActive) {
      component->TurnOn();
    } else {
      component->TurnOff();
      component->StopRoutines();
    }
  }
  for (size_t i = 0; i < children_.size() && activeInScene_ == isActive; i++) children_[i]->Refresh();
}

const std::string& Object::layer() const
{
  // Takes the nearest layer set on the way up. If there is none, the result is the empty layer of
  // the topmost object.
  const Object* at = this;
  while (at->layer_.empty() && at->parent_) at = at->parent_;
  return at->layer_;
}

void Object::SetParent(Ref<Object> parent, bool keepPlace)
{
  // Starting at the new parent itself also refuses an object as its own parent. A loop in the tree
  // would make the walks up through `parent_` endless.
  for (Object* above = parent.get(); above; above = above->parent_) {
    if (above == this) return Log::Write(Log::Level::Error, path() + ": can't stand below itself");
  }
  // Must be read before `Adopt`, as it depends on the old parent. Only the position is kept; the
  // local rotation and scale now apply within the new parent.
  const Vec3 place = position();
  Adopt(parent.get());
  if (keepPlace) SetPosition(place);
  Refresh();
}

Ref<Object> Object::child(int index) const
{
  return index >= 0 && index < childCount() ? Ref<Object>(children_[index]) : Ref<Object>();
}

void Object::SetSiblingIndex(int index)
{
  auto& siblings = parent_ ? parent_->children_ : SceneState::Get().roots;
  std::erase(siblings, this);
  const int count = static_cast<int>(siblings.size());
  // The index counts the siblings without this object: moving A to 1 in A, B, C gives B, A, C. Too
  // large an index means the last place.
  siblings.insert(siblings.begin() + (index < 0 ? count : std::min(index, count)), this);
}

Ref<Object> Object::Find(std::string_view path) const
{
  const std::string_view first = path.substr(0, path.find('/'));
  for (Object* child : children_) {
    if (child->name != first) continue;
    if (first.size() == path.size()) return child;
    // Only the first child with a matching name is followed. For "CenterAnchor/Title" the first
    // name has 12 characters, so the search goes on there with the text from index 13, "Title".
    return child->Find(path.substr(first.size() + 1));
  }
  return {};
}

std::string Object::path() const
{
  return parent_ ? parent_->path() + "/" + name : name;
}

void Object::Send(std::string_view method, const Value& argument)
{
  // This runs in each frame while a finger moves, so it uses memory on the stack.
  std::array<std::byte, 256> room;
  std::pmr::monotonic_buffer_resource memory(room.data(), room.size());
  // A called method may add or remove components, so the receivers are collected first. They are
  // `Ref`s, so one that was destroyed by an earlier call is skipped.
  std::pmr::vector<Ref<Component>> receivers(&memory);
  receivers.reserve(components_.size());
  for (const auto& component : components_) {
    if (component->typeInfo().FindMethod(method)) receivers.push_back(component.get());
  }
  // Keeps used argument lists for later calls. A `Send` inside a called method takes another list,
  // as this one is out of the pool until the end.
  static std::vector<Args> spare;
  Args arguments;
  if (!spare.empty()) {
    arguments.swap(spare.back());
    spare.pop_back();
  }
  if (!argument.isNone()) arguments.push_back(argument);
  for (const auto& receiver : receivers) {
    if (!receiver) continue;
    Component* component = receiver.get();
    const Method* called = component->typeInfo().FindMethod(method, arguments);
    Guard(component->object_, [&] { called->call(component, arguments); });
  }
  arguments.clear();
  spare.push_back(std::move(arguments));
}
