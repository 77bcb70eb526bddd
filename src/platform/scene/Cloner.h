#pragma once

#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/base/Type.h"
#include "platform/scene/Object.h"

// Copies an object with everything below it. First it copies all objects and components, then their fields.
// References inside the copied part are changed to the copies. Properties come last, as setting one may use
// other fields.
class Cloner {
 public:
  // The copy has no parent yet.
  Object* Copy(const Object& source);

 private:
  Object* CopyTree(const Object& source);
  void CopyFields(const Component& from, Component& to);
  static void CopyProperties(const Component& from, Component& to);
  void CopyValue(const Type& type, const void* from, void* to);
  Binding Turned(Binding binding) const;
  Tracked* CopyOf(Tracked* thing) const;
  // Whether values of this type may contain references to objects.
  static bool HasReferences(const Type& type);

  std::unordered_map<const Tracked*, Tracked*> copies_;
  std::vector<std::pair<const Component*, Component*>> components_;  // pairs of original and copy
};
