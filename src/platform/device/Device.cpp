#include "platform/device/Device.h"

#include <SDL.h>

#include <string_view>

#include "platform/base/Secret.h"
#include "platform/device/Preferences.h"

std::string Device::id;
std::string Device::imei = "null";
std::string Device::model;
std::string Device::type = "Desktop";
std::string Device::cpuName;
std::string Device::address;
std::string Device::gpuName;
std::string Device::gpuVersion;
std::string Device::languageName;
int Device::osNumber = 0;
int Device::memoryMB = 0;
int Device::gpuMemoryMB = 0;

namespace {

std::string FirstLanguage()
{
  static constexpr struct {
    std::string_view code, name;
  } languages[] = {{"en", "English"}, {"de", "German"},     {"fr", "French"},  {"es", "Spanish"},
                   {"it", "Italian"}, {"pt", "Portuguese"}, {"ru", "Russian"}, {"ja", "Japanese"},
                   {"ko", "Korean"},  {"zh", "Chinese"}};
  SDL_Locale* const locales = SDL_GetPreferredLocales();
  const std::string code = locales && locales->language ? locales->language : "";
  SDL_free(locales);
  for (const auto& language : languages) {
    if (language.code == code) return std::string(language.name);
  }
  return "";
}

}  // namespace

void Device::Find()
{
  id = Preferences::GetText("device.id");
  if (id.empty()) {
    id = Secret::New(8);
    Preferences::SetText("device.id", id);
  }
  model = SDL_GetPlatform();
  memoryMB = SDL_GetSystemRAM();
  languageName = FirstLanguage();
}
