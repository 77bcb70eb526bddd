/*
 * Gives each widget test a new scene with a UI root and a camera, and plays a finger that touches
 * it. `Tap` and `Drag` set the touch with `Put` and then let `Frame` run input, widgets and time,
 * in this order.
 */
#pragma once

#include <gtest/gtest.h>

#include "platform/drawing/Screen.h"
#include "platform/input/Collider.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "tests/TestTime.h"

// A screen of 1280 x 720 units, for tests that add widgets and touch them. Points are counted from its
// centre.
class WidgetTest : public testing::Test {
 protected:
  WidgetTest()
  {
    Screen::width = 1280;
    Screen::height = 720;
    root = Object::New("UI Root");
    root->tag = "GuiRoot";
    root->SetLayer("UI");
    root->Add<Panel>();
    const auto camera = Object::New("Camera")->Add<Camera>();
    camera->layers = {"UI"};
  }
  ~WidgetTest() override
  {
    // These are shared by the whole test program, so what one test leaves behind would reach the
    // next.
    Scene::Clear();
    Ui::Clear();
    Input::Clear();
  }

  static Ref<Object> AddBox(const std::string& name, Ref<Object> parent, Vec3 at, float width, float height,
                            int depth = 0)
  {
    const auto object = Object::New(name, parent);
    object->localPosition = at;
    const auto sprite = object->Add<Sprite>();
    sprite->width = static_cast<int>(width);
    sprite->height = static_cast<int>(height);
    sprite->depth = depth;
    object->Add<Collider>()->size = {width, height};
    return object;
  }

  void Frame()
  {
    Input::Update();
    Ui::ProcessTouches();
    time.Pass(0.02);
  }
  // Until the player has seen what is there now.
  void Look()
  {
    Frame();
    time.Pass(0.5);
  }
  // The centre {0, 0} becomes {640, 360}, half of the screen set above.
  static void Put(Vec2 at) { Input::Put(0, at + Vec2{640, 360}); }
  void Tap(Vec2 at)
  {
    Put(at);
    Frame();
    // An empty position lifts the finger. The widgets need another frame to notice it.
    Input::Put(0, {});
    Frame();
  }
  // `steps` must be above 0, as it is a divisor. Five steps from x = 0 to x = 100 touch 0, 20, 40,
  // 60, 80 and 100.
  void Drag(Vec2 from, Vec2 to, int steps = 5)
  {
    for (int i = 0; i <= steps; i++) {
      Put(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
      Frame();
    }
    Input::Put(0, {});
    Frame();
  }

  TestTime time;
  Ref<Object> root;
};
