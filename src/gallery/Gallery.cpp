/*
 * Builds a list of pages, shows them in turn and then passes on to the windows, quits or starts
 * again. Start collects the pages and launches Open, which sets isOpen_ once the configuration is
 * loaded; until then Update does nothing. When a page's time is up, Update has it photographed and
 * calls OnClick, the same method that serves a tap, so both ways of moving on share one set of
 * rules.
 */
#include "gallery/Gallery.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "engine/windows/UIModule.h"
#include "gallery/Photographer.h"
#include "gallery/WindowTour.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Reflection.h"
#include "platform/device/Application.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"

REFLECT(Gallery, Component, atlases, OnClick)

namespace {

constexpr int columns = 16, rows = 8;
constexpr float cell = 78, pictureSize = 60;
constexpr float slowest = 0.05f;  // the most seconds that a frame may count

void HangPicture(const Ref<Object>& page, const ImagePtr& image, int place)
{
  const auto column = static_cast<float>(place % columns), row = static_cast<float>(place / columns);
  const auto frame = Object::New(image->name, page);
  // Centres the grid on the page: columns 0 and 15 lie at x = -585 and 585, rows 0 and 7 at y =
  // 311 and -291.
  frame->localPosition = {(column - (columns - 1) / 2.0f) * cell, ((rows - 1) / 2.0f - row) * 86 + 10, 0};
  const auto sprite = frame->Add<Sprite>();
  sprite->image = image;
  sprite->MakePixelPerfect();
  // Shrinks the longer side to 60 and keeps the proportions, so 120 x 90 becomes 60 x 45. The
  // limit of 1 keeps small pictures from being enlarged.
  const float scale =
      std::min(1.0f, pictureSize / static_cast<float>(std::max(sprite->width, sprite->height)));
  sprite->width = static_cast<int>(static_cast<float>(sprite->width) * scale);
  sprite->height = static_cast<int>(static_cast<float>(sprite->height) * scale);

  const auto name = Object::New("Name", frame);
  name->localPosition = {0, -40, 0};
  const auto label = name->Add<Label>();
  label->fontSize = 12;
  label->color = {0.35f, 0.21f, 0.13f, 1};
  label->width = static_cast<int>(cell) - 2;
  label->height = 16;
  label->SetText(image->name);
}

}  // namespace

void Gallery::Start()
{
  wanted_ = Application::Option("gallery").value_or("");
  for (Object* child : object()->children()) Add(child);
  for (const auto& atlas : atlases) {
    if (Samples::Has(atlas->name, wanted_)) Hang(atlas);
  }
  if (pages_.empty()) return OnClick();
  StartRoutine(Open());
}

// Loads windows and texts as in the game.
Routine Gallery::Open()
{
  StartRoutine(KelEngine::UI::UIModule::Instance()->Init());
  co_await ConfigManager::StartLoad({});
  isOpen_ = true;
  Show(0);
}

void Gallery::Add(const Ref<Object>& page)
{
  // Pages that aren't wanted are hidden too, because Show only switches those in pages_.
  page->SetActive(false);
  if (Samples::Has(page->name, wanted_)) pages_.push_back(page);
}

void Gallery::Hang(const AtlasPtr& atlas)
{
  for (size_t i = 0; i < atlas->images.size(); i++) {
    // A page holds 128 pictures. Picture 130, counted from 0, gets place 2 on the page whose name
    // ends in 2.
    const int place = static_cast<int>(i) % (columns * rows);
    if (place == 0)
      pages_.push_back(Object::New(atlas->name + " " + std::to_string(i / (columns * rows) + 1), object()));
    HangPicture(pages_.back(), atlas->images[i], place);
  }
}

void Gallery::Update()
{
  if (!isOpen_) return;
  rest_ -= std::min(Clock::delta, slowest);  // so that a page has enough frames on a slow machine
  if (rest_ > 0) return;
  Photographer::Take(pages_[page_]->name);
  OnClick();
}

void Gallery::OnClick()
{
  // Adding 1 to page_, rather than subtracting 1 from the size, keeps this right when pages_ is
  // empty.
  if (page_ + 1 < pages_.size()) return Show(page_ + 1);
  const auto windows = Samples::Find(wanted_);
  if (!windows.empty()) {
    WindowTour::Begin(windows);
  } else if (pages_.empty() || Photographer::isThere()) {
    if (pages_.empty()) Log::Write(Log::Level::Error, "the gallery has nothing called " + wanted_);
    Application::Quit();
  } else {
    Show(0);
  }
}

void Gallery::Show(size_t page)
{
  page_ = page;
  rest_ = 1.5f;
  for (size_t i = 0; i < pages_.size(); i++) pages_[i]->SetActive(i == page);
}
