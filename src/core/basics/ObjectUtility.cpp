/*
 * Walks an object tree depth first through one visitor, whose false result ends the whole walk,
 * and builds the path of an object by climbing its parents.
 */
#include "core/basics/ObjectUtility.h"

#include <algorithm>

bool ObjectUtility::Visit(const Ref<Object>& object, const std::function<bool(const Object&)>& visitor)
{
  if (!object) return true;
  if (!visitor(*object)) return false;
  const auto& children = object->children();
  return std::all_of(children.begin(), children.end(), [&](Object* child) { return Visit(child, visitor); });
}

Ref<Object> ObjectUtility::FindGameObject(const Ref<Object>& parent, std::string_view goName)
{
  Ref<Object> found;
  if (goName.empty()) return found;
  Visit(parent, [&](const Object& object) {
    if (object.name == goName) found = const_cast<Object*>(&object);
    return !found;
  });
  return found;
}

std::string ObjectUtility::GetPath(const Ref<Object>& tf, const std::string& str)
{
  // Each step puts one parent's name in front: object B under A with the text "x" goes from "B/x"
  // to "A/B/x".
  return tf ? GetPath(tf->parent(), tf->name + "/" + str) : str;
}
