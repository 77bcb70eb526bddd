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

// A thing in the scene: a place, children, and components that make it something. Also the nodes of templates
// are such objects; these stand outside the scene, where nothing wakes, and are there to be cloned.
class Object : public Tracked {
 public:
  // Without a parent it stands at the top of the scene.
  static Ref<Object> New(std::string name, Ref<Object> parent = {});
  // The root of a template.
  static Ref<Object> NewTemplate(std::string name);
  // A copy of the whole subtree with all listed fields; references inside it lead to the copy. It is as
  // active as its source and stands under its parent before anything in it wakes.
  Ref<Object> Clone(Ref<Object> parent = {}) const;
  void Destroy(float afterSeconds = 0);  // at the end of the frame
  void DestroyNow();
  bool isLeaving() const { return isLeaving_; }  // it goes with this frame; layouts no longer count it

  int id() const { return id_; }  // never used twice
  std::string name, tag;
  Vec3 localPosition, localRotation, localScale{1, 1, 1};
  bool drawsTogether = false;  // on the map: what lies below it is drawn with it

  Vec3 position() const;
  void SetPosition(Vec3 world);
  Vec3 rotation() const;  // degrees, 0..360
  Vec3 scale() const;
  Vec3 ToWorld(Vec3 local) const;
  Vec3 ToLocal(Vec3 world) const;
  Placement placement() const { return Placement::Of(localPosition, localRotation.z, localScale); }
  Placement worldPlacement() const;

  bool activeSelf() const { return activeSelf_; }
  bool activeInScene() const { return activeInScene_; }
  void SetActive(bool active);
  const std::string& layer() const;  // its own, else its parent's
  const std::string& ownLayer() const { return layer_; }
  void SetLayer(std::string layer) { layer_ = std::move(layer); }

  Ref<Object> parent() const { return Ref<Object>(parent_); }
  void SetParent(Ref<Object> parent, bool keepPlace = false);
  int childCount() const { return static_cast<int>(children_.size()); }
  Ref<Object> child(int index) const;
  const std::vector<Object*>& children() const { return children_; }  // for loops that change nothing
  void SetSiblingIndex(int index);                // -1: last, drawn on top
  Ref<Object> Find(std::string_view path) const;  // "CenterAnchor/Title", hidden ones too
  std::string path() const override;              // from the top, for messages

  template <class T>
  Ref<T> Add()
  {
    T* made = new T();
    Attach(made);
    return made;
  }
  Ref<Component> Add(const TypeInfo& type);  // none when that class can't be made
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

  // Calls the method on every component that lists it, hidden ones too; nobody has it: nothing.
  void Send(std::string_view method, const Value& argument = {});

  ~Object() override;

 private:
  friend class Component;
  friend class Cloner;
  friend struct Scene;

  explicit Object(std::string name);
  void Attach(Component* made);       // and owns it from then on
  void Detach(Component* component);  // out of the list; freed at the end of the frame
  void Adopt(Object* parent);
  void Refresh();  // works out anew whether it is active in the scene, and tells all below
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
