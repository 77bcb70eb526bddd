#pragma once

#include "platform/base/Reflection.h"
#include "platform/scene/Scene.h"

// Base of a component that exists once in the whole game. The first call of `Instance` returns the one in the
// scene. If there is none, it makes an object for it, which stays when the scene changes. When the component
// has been destroyed, the next call makes a new one.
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
