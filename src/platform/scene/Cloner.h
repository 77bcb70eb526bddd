#pragma once

#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/base/Type.h"
#include "platform/scene/Object.h"

// Copies a subtree: first all objects and components, then their fields, whose references into the subtree
// are turned to the copies. Properties come last, as writing one may look at fields of other components.
class Cloner {
 public:
  // The copy stands nowhere yet.
  Object* Copy(const Object& source);

 private:
  Object* CopyTree(const Object& source);
  void CopyFields(const Component& from, Component& to);
  static void CopyProperties(const Component& from, Component& to);
  void CopyValue(const Type& type, const void* from, void* to);
  Binding Turned(Binding binding) const;
  Tracked* CopyOf(Tracked* thing) const;
  // Whether values of the type may refer to things of the tree.
  static bool HasReferences(const Type& type);

  std::unordered_map<const Tracked*, Tracked*> copies_;
  std::vector<std::pair<const Component*, Component*>> components_;  // in the order of the tree
};
