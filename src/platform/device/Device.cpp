/*
 * Collects facts about the machine and leaves them in static fields that other code reads
 * directly. `Find` asks the system anew at each start; only the id is kept in the preferences. The
 * helpers turn a failure into "", so a missing fact doesn't stop the start. Fields that `Find`
 * doesn't set keep the values given here until other code changes them.
 */
#include "platform/device/Device.h"

#include <SDL.h>
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <unistd.h>

#include <string_view>

#include "platform/base/Secret.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/device/Preferences.h"

std::string Device::id;
std::string Device::imei = "null";
std::string Device::model;
std::string Device::type = "Desktop";
std::string Device::cpuName;
std::string Device::name;
std::string Device::address;
std::string Device::gpuName;
std::string Device::gpuVersion;
std::string Device::gpuVendor;
std::string Device::gpuId;
std::string Device::gpuVendorId;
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
  // The list is ordered by preference, so its first entry counts. It is one block of memory, which
  // is why a single SDL_free is enough, but the code has to be copied before that.
  SDL_Locale* const locales = SDL_GetPreferredLocales();
  const std::string code = locales && locales->language ? locales->language : "";
  SDL_free(locales);
  for (const auto& language : languages) {
    // SDL keeps the country apart from the language, so "pt" fits both Portugal and Brazil. A
    // language outside the table gives "".
    if (language.code == code) return std::string(language.name);
  }
  return "";
}

std::string HostName()
{
  char name[256] = "";
  // A name that is too long may be cut off without a final zero. The last byte is kept out of the
  // call and stays zero.
  return gethostname(name, sizeof name - 1) == 0 ? name : "";
}

// The first address of version 4 by which other machines can reach this one.
std::string LocalAddress()
{
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return "";
  std::string found;
  for (const ifaddrs* each = all; each && found.empty(); each = each->ifa_next) {
    const bool isUsed = (each->ifa_flags & IFF_UP) && !(each->ifa_flags & IFF_LOOPBACK);
    // Some interfaces have no address at all, so the pointer is checked before the family is read.
    if (!isUsed || !each->ifa_addr || each->ifa_addr->sa_family != AF_INET) continue;
    char text[INET_ADDRSTRLEN] = "";
    inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(each->ifa_addr)->sin_addr, text, sizeof text);
    found = text;
  }
  freeifaddrs(all);
  return found;
}

// Linux knows the numbers of the first graphics card.
std::string GpuNumber(const char* which)
{
  const auto number = Files::Read(std::string("/sys/class/drm/renderD128/device/") + which);
  // The system ends the number with a line break, which is trimmed. Where the file doesn't exist
  // the result is "".
  return std::string(Text::Trim(number.value_or("")));
}

}  // namespace

void Device::Find()
{
  id = Preferences::GetText("device.id");
  if (id.empty()) {
    id = Secret::New(8);
    // This only changes the values in memory; the next save writes them. If the preferences are
    // lost, the machine gets a new id.
    Preferences::SetText("device.id", id);
  }
  model = SDL_GetPlatform();
  memoryMB = SDL_GetSystemRAM();
  languageName = FirstLanguage();
  name = HostName();
  address = LocalAddress();
  gpuId = GpuNumber("device");
  gpuVendorId = GpuNumber("vendor");
}
