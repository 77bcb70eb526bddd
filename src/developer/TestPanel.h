#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/InputField.h"

// Base of the panels on which developers try outside services. Five quick taps open one; without the debug
// switch of the services it goes at its start.
class TestPanel : public Component {
  REFLECTED
 protected:
  void Start() override;
  void Update() override;
  void OnDestroy() override;

  virtual void Fill() = 0;                                  // adds the rows, each time it opens
  void Row();                                               // what follows stands below
  void Say(int width, std::function<std::string()> words);  // as they are in each frame
  Ref<InputField> Field(int width, const std::string& text);
  void Button(int width, const std::string& text, std::function<void()> pressed);
  void CloseButton(const std::string& text);
  void ScrollArea(int height, const std::function<void()>& fill);  // what `fill` adds scrolls in it

  // Removes the panel, and also its object if that was made for it: then it has the name of the class.
  static void Remove(TestPanel* panel);
  template <class T>
  static void Make(const char* name)
  {
    if (!Scene::FindComponent<T>()) Object::New(name)->template Add<T>();
  }

 private:
  void Open();
  Ref<Object> Place(int width, const std::string& name);

  Ref<Object> window_, area_;  // the rows are added to the area
  std::vector<std::pair<Ref<Label>, std::function<std::string()>>> words_;
  int tapCount = 0;
  double lastTapTime = 0;
  float x_ = 0, y_ = 0;
};
