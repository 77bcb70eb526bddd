/*
 * Builds a window with the newest lines of the log and keeps it current. `Show` puts the panel,
 * the background and this component on one object and the label on its child. `Update` collects
 * the lines again in each frame, and a click destroys the object.
 */
#include "platform/widgets/LogViewer.h"

#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"

REFLECT(LogViewer, Component, OnClick)

namespace {

constexpr int width = 1240, height = 680;

std::string LastLines()
{
  constexpr std::ptrdiff_t most = 30;
  constexpr const char* colors[] = {"[9a9a9a]", "[ffffff]", "[ffd060]", "[ff8070]"};
  const auto& lines = Log::lines();
  std::string text;
  // With fewer than 30 lines it starts at the first one.
  for (auto line = lines.end() - std::min<std::ptrdiff_t>(most, lines.size()); line != lines.end(); ++line) {
    if (!text.empty()) text += '\n';
    text += colors[static_cast<int>(line->level)] + line->text + "[-]";
  }
  return text;
}

}  // namespace

void LogViewer::Show()
{
  if (!Ui::root() || Scene::FindComponent<LogViewer>()) return;
  const auto object = Object::New("LogViewer", Ui::root());
  const auto panel = object->Add<Panel>();
  panel->depth = Ui::NextDepth();
  panel->clips = true;
  panel->clipRegion = {0, 0, width, height};

  const auto back = object->Add<Sprite>();
  back->texture = Texture::FromPixels(1, 1, {16, 20, 28, 225});
  back->width = width;
  back->height = height;
  Ui::AddWidgetCollider(*object);

  const auto text = Object::New("Text", object);
  text->localPosition = {-width / 2 + 16, -height / 2 + 12};
  const auto label = text->Add<Label>();
  // The text grows upwards from its lower left corner, so the newest line stays visible and the
  // panel cuts off the oldest ones.
  label->pivot = Pivot::BottomLeft;
  label->alignment = Label::Align::Left;
  label->fit = Label::Fit::Height;
  label->width = width - 32;
  label->fontSize = 18;
  label->depth = 1;
  object->Add<LogViewer>()->label_ = label;
}

void LogViewer::Update()
{
  const std::string lines = LastLines();
  // Only a changed text is set, because each `SetText` arranges the letters again.
  if (lines != label_->text()) label_->SetText(lines);
}

void LogViewer::OnClick()
{
  object()->Destroy();
}
