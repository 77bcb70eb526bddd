#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Object.h"

// Finds objects by name: first the object itself, then its children in depth, also hidden ones. None when
// there is no object.
struct ObjectUtility {
  static Ref<Object> FindGameObject(const Ref<Object>& parent, std::string_view goName);
  // The component of the first object with this name that has one. With an empty name any object counts.
  template <class T>
  static Ref<T> FindComponent(const Ref<Object>& parent, std::string_view goName = "")
  {
    Ref<T> found;
    Visit(parent, [&](const Object& object) {
      if (goName.empty() || object.name == goName) found = object.Get<T>();
      return !found;
    });
    return found;
  }
  template <class T>
  static std::vector<Ref<T>> FindAllComponent(const Ref<Object>& parent, std::string_view goName = "")
  {
    std::vector<Ref<T>> all;
    Visit(parent, [&](const Object& object) {
      const Ref<T> found = goName.empty() || object.name == goName ? object.Get<T>() : Ref<T>();
      if (found) all.push_back(found);
      return true;
    });
    return all;
  }
  static std::string GetPath(const Ref<Object>& tf, const std::string& str = "");

 private:
  // Goes on until the visitor returns false.
  static bool Visit(const Ref<Object>& object, const std::function<bool(const Object&)>& visitor);
};
