#pragma once

#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/scene/Scene.h"

namespace Kel {

// Base of components of the start-up that exist once. Unlike with `SingleInstance`, a destroyed one isn't
// made again: `Instance` then returns none.
template <class T>
class KelSingleInstance : public Component {
 public:
  static T* Instance()
  {
    if (sIsQuitting && Application::running) return nullptr;
    if (sInstance) return sInstance.get();
    sInstance = Scene::FindComponent<T>();
    if (!sInstance) {
      const std::string fullName = types::NameOf(typeid(T));
      const Ref<Object> object = Object::New("[singleton] " + fullName.substr(fullName.rfind('.') + 1));
      Scene::Keep(object);
      sInstance = object->template Add<T>();
    }
    return sInstance.get();
  }

 protected:
  void OnDestroy() override { sIsQuitting = Application::running; }

 private:
  static inline Ref<T> sInstance;
  static inline bool sIsQuitting = false;
};

}  // namespace Kel
