#pragma once

#include <string>

#include "platform/scene/Scene.h"

// Makes a hidden object with one component. It stays when the scene changes.
template <class T>
Ref<T> MakeHidden(const std::string& name)
{
  const Ref<Object> object = Object::New(name);
  object->SetActive(false);
  Scene::Keep(object);
  return object->Add<T>();
}
