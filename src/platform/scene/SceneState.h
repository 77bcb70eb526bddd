#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/base/Ref.h"
#include "platform/scene/Object.h"

// What the scene remembers between calls; only this folder uses it.
struct SceneState {
  static SceneState& Get();

  std::vector<Object*> roots;     // owned
  std::vector<Ref<Object>> kept;  // those that outlive a change of scene
  std::string nextScene;

  void DestroyLater(Object* object, float seconds);
  void DestroyLater(Component* component);
  void DestroyMarked();
  // Things that have ended; a call of their own may still be running, so the memory goes at the end of the
  // frame.
  void Bury(Object* object) { deadObjects_.push_back(object); }
  void Bury(std::unique_ptr<Component> component) { deadComponents_.push_back(std::move(component)); }
  void FreeDead();

 private:
  struct Mark {
    Ref<Object> object;
    Ref<Component> component;
    double time;
  };
  std::vector<Mark> marked_;
  std::vector<Object*> deadObjects_;
  std::vector<std::unique_ptr<Component>> deadComponents_;
};
