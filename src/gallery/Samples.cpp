/*
 * Keeps the samples that other source files register in one static list and finds them by name.
 * `Find` goes through the window table, takes the samples of each window or a plain one, and keeps
 * those whose names fit. `Show` then opens one of them.
 */
#include "gallery/Samples.h"

#include <algorithm>

#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "platform/base/Text.h"
#include "platform/scene/Guard.h"

namespace {

std::vector<Sample>& Listed()
{
  // Built on first use, so a `REGISTER` list in another source file can add to it in whatever
  // order the files are initialized.
  static std::vector<Sample> samples;
  return samples;
}

// The samples of a window. Without any, the window is shown without arguments.
std::vector<Sample> Of(const std::string& window)
{
  std::vector<Sample> own;
  std::ranges::copy_if(Listed(), std::back_inserter(own),
                       [&](const Sample& sample) { return sample.window == window; });
  return own.empty() ? std::vector<Sample>{{window}} : own;
}

}  // namespace

void Sample::Show() const
{
  auto* const windows = KelEngine::UI::UIModule::Instance();
  windows->CloseAllWindows(false);
  // `open` is called inside the guard, so that a failure while the data is prepared is caught too.
  Guard(nullptr, [&] { windows->GetWindow(window)->Open(open()); });
}

bool Samples::Has(const std::string& name, const std::string& part)
{
  return Text::ToLower(name).find(Text::ToLower(part)) != std::string::npos;
}

Samples::Samples(std::initializer_list<Sample> list)
{
  Listed().insert(Listed().end(), list);
}

std::vector<Sample> Samples::Find(const std::string& part)
{
  std::vector<Sample> found;
  // Each entry of the table becomes a string, so the results follow the order of the table, not of
  // registration.
  for (const std::string window : {
#define WINDOW(name, ...) #name,
#include "engine/windows/windows.def"
#undef WINDOW
       }) {
    // Leave out the login and the main screen, which are shown on the way to the town.
    const bool isOnTheWay = window.starts_with("LoginPanel") || window == WindowName::GameMainUI;
    if (isOnTheWay || !KelEngine::UI::UIModule::Exists(window)) continue;
    std::ranges::copy_if(Of(window), std::back_inserter(found),
                         [&](const Sample& sample) { return Has(sample.name(), part); });
  }
  return found;
}
