#pragma once

#include "platform/base/Reflection.h"
#include "platform/scene/Scene.h"

// Base of a component of which there is one in the whole game. The first access takes the one that stands in
// the scene; without one it makes an object for it that outlives a change of scene. After its destruction the
// next access makes another.
//   class TimerManager : public SingleInstance<TimerManager> { … };
//   TimerManager::Instance()->CheckTimer(now);
template <class T>
class SingleInstance : public Component {
 public:
  static T* Instance()
  {
    static Ref<T> instance;
    if (instance) return instance.get();
    instance = Scene::FindComponent<T>();
    if (!instance) {
      const std::string fullName = types::NameOf(typeid(T));
      const Ref<Object> object = Object::New("(singleton) " + fullName.substr(fullName.rfind('.') + 1));
      Scene::Keep(object);
      instance = object->Add<T>();
    }
    return instance.get();
  }
};
