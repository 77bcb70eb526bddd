#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/base/Ref.h"
#include "platform/scene/Object.h"

// The data of the scene. Only this folder uses it.
struct SceneState {
  static SceneState& Get();

  std::vector<Object*> roots;     // owns these objects
  std::vector<Ref<Object>> kept;  // objects that stay when the scene changes
  std::string nextScene;

  void DestroyLater(Object* object, float seconds);
  void DestroyLater(Component* component);
  void DestroyMarked();
  // Destroyed objects are freed at the end of the frame, as one of their methods may still be running.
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
