#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Ref.h"
#include "platform/base/Value.h"
#include "platform/base/Vector.h"
#include "platform/scene/Component.h"
#include "platform/scene/Placement.h"

struct TypeInfo;

// An object in the scene. It has a position, children, and components that give it its function. Templates
// consist of such objects too. They aren't in the scene, their components aren't active, and they are only
// copied.
class Object : public Tracked {
 public:
  // Without a parent it is at the top of the scene.
  static Ref<Object> New(std::string name, Ref<Object> parent = {});
  // Makes the root of a template.
  static Ref<Object> NewTemplate(std::string name);
  // Copies the object with everything below it and all reflected fields. References inside it lead to the
  // copies. The copy is active if the original is. It gets its parent before any `Awake` runs.
  Ref<Object> Clone(Ref<Object> parent = {}) const;
  void Destroy(float afterSeconds = 0);  // at the end of the frame after this time
  void DestroyNow();
  bool isLeaving() const { return isLeaving_; }  // it will be destroyed in this frame, so layouts ignore it

  int id() const { return id_; }  // a new number for each object
  std::string name, tag;
  Vec3 localPosition, localRotation, localScale{1, 1, 1};
  bool drawsTogether = false;  // on the map: everything below it is drawn as one thing

  Vec3 position() const;
  void SetPosition(Vec3 world);
  Vec3 rotation() const;  // in degrees, from 0 to 360
  Vec3 scale() const;
  Vec3 ToWorld(Vec3 local) const;
  Vec3 ToLocal(Vec3 world) const;
  Placement placement() const { return Placement::Of(localPosition, localRotation.z, localScale); }
  Placement worldPlacement() const;

  bool activeSelf() const { return activeSelf_; }
  bool activeInScene() const { return activeInScene_; }
  void SetActive(bool active);
  const std::string& layer() const;  // its own layer, or that of its parent
  const std::string& ownLayer() const { return layer_; }
  void SetLayer(std::string layer) { layer_ = std::move(layer); }

  Ref<Object> parent() const { return Ref<Object>(parent_); }
  void SetParent(Ref<Object> parent, bool keepPlace = false);
  int childCount() const { return static_cast<int>(children_.size()); }
  Ref<Object> child(int index) const;
  // Don't add or remove children in such a loop.
  const std::vector<Object*>& children() const { return children_; }
  void SetSiblingIndex(int index);  // -1: the last one, drawn in front
  // For example "CenterAnchor/Title"; also finds hidden objects.
  Ref<Object> Find(std::string_view path) const;
  std::string path() const override;  // from the top of the scene, for messages

  template <class T>
  Ref<T> Add()
  {
    T* made = new T();
    Attach(made);
    return made;
  }
  Ref<Component> Add(const TypeInfo& type);  // none when the class can't be made
  template <class T>
  Ref<T> Get() const
  {
    for (const auto& component : components_) {
      if (T* found = dynamic_cast<T*>(component.get())) return Ref<T>(found);
    }
    return {};
  }
  template <class T>
  std::vector<Ref<T>> GetAll() const
  {
    std::vector<Ref<T>> all;
    for (const auto& component : components_) {
      if (T* found = dynamic_cast<T*>(component.get())) all.push_back(Ref<T>(found));
    }
    return all;
  }
  template <class T>
  Ref<T> GetInParents() const
  {
    for (const Object* at = this; at; at = at->parent_) {
      if (auto found = at->Get<T>()) return found;
    }
    return {};
  }
  template <class T>
  std::vector<Ref<T>> GetInChildren(bool hiddenToo = true) const
  {
    std::vector<Ref<T>> all;
    Collect(all, hiddenToo);
    return all;
  }
  const std::vector<std::unique_ptr<Component>>& components() const { return components_; }

  // Calls this method on every component that has it in its REFLECT list, also on hidden objects.
  void Send(std::string_view method, const Value& argument = {});

  ~Object() override;

 private:
  friend class Component;
  friend class Cloner;
  friend struct Scene;

  explicit Object(std::string name);
  void Attach(Component* made);       // the object owns it from now on
  void Detach(Component* component);  // removes it; it is freed at the end of the frame
  void Adopt(Object* parent);
  void Refresh();  // updates whether it and everything below are active in the scene
  void End();

  template <class T>
  T* First() const
  {
    for (const auto& component : components_) {
      if (T* found = dynamic_cast<T*>(component.get())) return found;
    }
    for (const Object* child : children_) {
      if (T* found = child->First<T>()) return found;
    }
    return nullptr;
  }
  template <class T>
  void Collect(std::vector<Ref<T>>& all, bool hiddenToo) const
  {
    if (!hiddenToo && !activeSelf_) return;
    for (const auto& component : components_) {
      if (T* found = dynamic_cast<T*>(component.get())) all.push_back(Ref<T>(found));
    }
    for (const Object* child : children_) {
      if (!child->isLeaving_) child->Collect(all, hiddenToo);
    }
  }

  int id_;
  std::string layer_;
  Object* parent_ = nullptr;
  std::vector<Object*> children_;
  std::vector<std::unique_ptr<Component>> components_;
  bool activeSelf_ = true;
  bool activeInScene_ = false;
  bool isTemplate_ = false;
  bool isLeaving_ = false;
};
