#pragma once

#include <string>

#include "platform/scene/Scene.h"

// One component on a hidden object of its own, which outlives a change of scene.
template <class T>
Ref<T> MakeHidden(const std::string& name)
{
  const Ref<Object> object = Object::New(name);
  object->SetActive(false);
  Scene::Keep(object);
  return object->Add<T>();
}
