#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Ref.h"
#include "platform/scene/Object.h"

// The running scene: all objects from the top, and the order of a frame.
struct Scene {
  // The parts of a frame that other folders fill, in the order in which they run. Between MapCamera and Draw
  // the scene itself starts, updates and resumes what waits; after Finish it destroys what was marked.
  enum class Phase { Begin, Widgets, MapThings, MapCamera, Draw, Finish };
  static void AddStep(Phase phase, std::function<void()> step);

  static void Step();  // one whole frame

  // Ends all that isn't kept and opens the scene of that name, at the end of the frame.
  static void Load(std::string name);
  static std::function<void(const std::string& name)> opener;  // makes the objects of a scene file
  static void Keep(Ref<Object> object);

  static Ref<Object> Find(std::string_view path);  // from the top: "UI Root", "Game/Effect"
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

  // Told to all components.
  static void Pause(bool paused);
  static void Focus(bool focused);
  static void Quit();
  // Ends everything, kept things too; between tests and before the program ends.
  static void Clear();
};
