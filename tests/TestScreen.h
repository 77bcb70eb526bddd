#pragma once

#include <string>

#include "platform/Platform.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"

// A small screen in memory with the game's cameras, for tests that look at the colours of pixels. A unit of
// windows is one pixel, and a unit of the map is ten pixels. At the end it destroys the scene.
class TestScreen {
 public:
  explicit TestScreen(int width = 100, int height = 100, bool isSoftware = true)
  {
    Platform::Start({.width = width, .height = height, .isHeadless = true, .isSoftware = isSoftware});
    ui = AddCamera("UI", static_cast<float>(height) / 2);
    map = AddCamera("Map", static_cast<float>(height) / 20);
  }
  ~TestScreen() { Platform::Stop(); }
  TestScreen(const TestScreen&) = delete;

  // The colour of the pixel at this distance from the middle of the screen, for example "ff0000". y goes
  // upwards.
  std::string At(int x, int y) const
  {
    const auto& pixels = picture_->pixels();
    const size_t at = size_t(picture_->height / 2 - 1 - y) * picture_->width + picture_->width / 2 + x;
    char text[7];
    std::snprintf(text, sizeof text, "%02x%02x%02x", pixels[at * 4], pixels[at * 4 + 1], pixels[at * 4 + 2]);
    return text;
  }
  void Draw() { picture_ = Screen::Capture(); }
  void Save(const std::string& file) const { picture_->SavePng(file); }

  Ref<Object> ui, map;  // the roots of windows and map

 private:
  static Ref<Object> AddCamera(const std::string& layer, float halfHeight)
  {
    const auto camera = Object::New(layer + " camera")->Add<Camera>();
    camera->layers = {layer};
    camera->halfHeight = halfHeight;
    const auto root = Object::New(layer);
    root->SetLayer(layer);
    return root;
  }

  TexturePtr picture_;
};
