#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Object.h"

// Finds things by name: the object itself first, depth first, hidden ones too; none for no object.
struct ObjectUtility {
  static Ref<Object> FindGameObject(const Ref<Object>& parent, std::string_view goName);
  // That of the first object of that name that has one; any object for an empty name.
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
  // Until the visitor says no.
  static bool Visit(const Ref<Object>& object, const std::function<bool(const Object&)>& visitor);
};
