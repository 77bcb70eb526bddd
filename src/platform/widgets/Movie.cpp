#include "platform/widgets/Movie.h"

#include <cmath>

#include "platform/assets/Assets.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Cover.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"

REFLECT(Movie, Component, OnPress)

namespace {

constexpr float length = 10, fading = 1;

Ref<Sprite> AddAsHighAsTheScreen(Object& object, TexturePtr texture, float aspect)
{
  const auto sprite = object.Add<Sprite>();
  sprite->texture = std::move(texture);
  sprite->height = static_cast<int>(std::ceil(Ui::activeHeight()));
  sprite->width = static_cast<int>(std::ceil(Ui::activeHeight() * aspect));
  return sprite;
}

// A single pixel isn't enough: the plain renderer would read beyond it.
TexturePtr Black()
{
  constexpr int side = 16;
  std::vector<std::uint8_t> pixels(size_t(side) * side * 4);
  for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;
  return Texture::FromPixels(side, side, std::move(pixels));
}

}  // namespace

Operation Movie::Play(const std::string& path)
{
  const auto picture = Assets::Load<Texture>(path.substr(0, path.rfind('.')) + ".png");
  if (!picture || !Ui::root()) return Operation::Ended();
  const auto object = Object::New("Movie", Ui::root());
  object->Add<Panel>()->depth = Ui::NextDepth();
  const auto aspect = [](int width, int height) {
    return static_cast<float>(width) / static_cast<float>(height);
  };
  // `Cover` makes both pictures larger when the window gets another size during the film.
  const auto ground = Object::New("Ground", object);
  AddAsHighAsTheScreen(*ground, Black(), aspect(Screen::width, Screen::height));
  ground->Add<Cover>();
  const auto movie = object->Add<Movie>();
  // The picture keeps its shape.
  const auto scene = Object::New("Picture", object);
  movie->picture_ = AddAsHighAsTheScreen(*scene, picture, aspect(picture->width, picture->height));
  scene->Add<Cover>();
  movie->picture_->depth = 1;
  movie->beganAt_ = Clock::time;
  movie->Update();
  return movie->operation_;
}

// Shows three quarters of the picture, and moves from its upper left to its lower right corner.
void Movie::Update()
{
  constexpr float view = 0.75f;
  const float passed = Clock::time - beganAt_;
  const float part = Lerp(0, 1 - view, passed / length);
  picture_->textureRect = {part, 1 - view - part, view, view};
  picture_->color.a = std::min({1.0f, passed / fading, (length - passed) / fading});
  Ui::AddWidgetCollider(*object());
  if (passed >= length) object()->Destroy();
}

void Movie::OnPress(bool isPressed)
{
  if (isPressed) object()->Destroy();
}

void Movie::OnDestroy()
{
  operation_.End();
}
