#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Ref.h"
#include "platform/scene/Object.h"

// The running scene: all its objects and the steps of a frame.
struct Scene {
  // The phases of a frame in their order. Other folders add their steps to them. Between MapCamera and Draw
  // the scene calls `Start` and `Update` and continues routines. After Finish it destroys the objects that
  // were marked for that.
  enum class Phase { Begin, Widgets, MapThings, MapCamera, Draw, Finish };
  static void AddStep(Phase phase, std::function<void()> step);

  static void Step();  // runs one frame

  // At the end of the frame this destroys all objects that aren't kept, and opens the scene with this name.
  static void Load(std::string name);
  static std::function<void(const std::string& name)> opener;  // makes the objects of a scene file
  static void Keep(Ref<Object> object);

  static Ref<Object> Find(std::string_view path);  // the path from the top: "UI Root", "Game/Effect"
  static Ref<Object> FindTag(std::string_view tag);
  template <class T>
  static Ref<T> FindComponent()
  {
    for (const Object* root : roots()) {
      if (T* found = root->First<T>()) return Ref<T>(found);
    }
    return {};
  }
  template <class T>
  static std::vector<Ref<T>> FindComponents()
  {
    std::vector<Ref<T>> all;
    for (const Object* root : roots()) {
      for (auto& found : root->GetInChildren<T>()) all.push_back(std::move(found));
    }
    return all;
  }
  static const std::vector<Object*>& roots();

  // Tells all components.
  static void Pause(bool paused);
  static void Focus(bool focused);
  static void Quit();
  // Destroys all objects, also those that are kept. For tests and the end of the program.
  static void Clear();
};
