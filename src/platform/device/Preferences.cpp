/*
 * Keeps named values in one JSON object in memory and writes it to a file when it has changed. The
 * setters only mark the change; a step at the end of the frame saves it, at most about once a
 * second. `Open` replaces everything in memory, so values set before it are lost.
 */
#include "platform/device/Preferences.h"

#include <utility>

#include "platform/base/Clock.h"
#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/device/Files.h"
#include "platform/scene/Scene.h"

namespace {

struct Store {
  std::string file;
  Json values = Json::Object();
  bool isChanged = false, hasComplained = false;
  double savedAt = 0;

  Store()
  {
    // The step keeps `this`, so a `Store` must not move or go away. The static one in `Stored`
    // fulfils that.
    Scene::AddStep(Scene::Phase::Finish, [this] { SaveNowAndThen(); });
  }
  void SaveNowAndThen()
  {
    const double age = Clock::realTime - savedAt;
    // A negative age means that the clock was set back. Without this check nothing would be saved
    // until it had caught up.
    if (isChanged && (age >= 1 || age < 0)) Preferences::Save();
  }
  void Set(const std::string& name, Json value)
  {
    Json& old = values[name];
    // Setting the same value again doesn't cause a write.
    if (old == value) return;
    old = std::move(value);
    isChanged = true;
  }
};

Store& Stored()
{
  static Store store;
  return store;
}

}  // namespace

void Preferences::Open(const std::string& file)
{
  Store& store = Stored();
  store.file = file;
  store.values = Json::Object();
  store.isChanged = store.hasComplained = false;
  const auto text = Files::Read(file);
  // At the first start there is no file, which is no reason for a warning.
  if (!text) return;
  auto values = Json::Parse(*text);
  if (values && values->isObject()) {
    store.values = std::move(*values);
  } else {
    // The unreadable file stays on the disk until the first change is saved over it.
    Log::Write(Log::Level::Warning, "The preferences can't be read and begin anew: " + file);
  }
}

void Preferences::Save()
{
  Store& store = Stored();
  // Noted even when writing fails, so that the next try comes a second later and not in the next
  // frame.
  store.savedAt = Clock::realTime;
  if (!store.isChanged || store.file.empty()) return;
  // After a failure the values still count as changed, which is what causes the next try.
  store.isChanged = !Files::Write(store.file, store.values.ToText(2));
  // Log this only once, although saving is tried again each second.
  if (!store.isChanged || std::exchange(store.hasComplained, true)) return;
  Log::Write(Log::Level::Warning, "The preferences can't be written: " + store.file);
}

bool Preferences::Has(const std::string& name)
{
  return Stored().values.members().contains(name);
}

void Preferences::Delete(const std::string& name)
{
  if (Stored().values.members().erase(name) > 0) Stored().isChanged = true;
}

int Preferences::GetInt(const std::string& name, int otherwise)
{
  // std::as_const picks the reading operator, as a lookup must not change the values. A value of
  // another kind counts as missing.
  const Json& value = std::as_const(Stored().values)[name];
  return value.isWhole() ? value.whole() : otherwise;
}

void Preferences::SetInt(const std::string& name, int value)
{
  Stored().Set(name, value);
}

std::string Preferences::GetText(const std::string& name, const std::string& otherwise)
{
  const Json& value = std::as_const(Stored().values)[name];
  return value.isText() ? value.text() : otherwise;
}

void Preferences::SetText(const std::string& name, const std::string& value)
{
  Stored().Set(name, value);
}
