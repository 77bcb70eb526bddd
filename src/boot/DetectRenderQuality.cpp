/*
 * Rates a device as Low, Medium or High in two separate ways. check_Android splits the chip's name
 * into lower-case words, lets the function for that chip family judge the numbers in them, and
 * gives a short list of known models the last word. GetCurrentDeviceRenderQuality instead takes
 * the first row of the settings table that fits the device, and stores its result. Both read what
 * they need from Device, so its values must be filled in before.
 */
#include "boot/DetectRenderQuality.h"

#include <algorithm>
#include <array>
#include <vector>

#include "config/AppSettings.h"
#include "platform/base/Pattern.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"

namespace {

using enum SGameRenderQuality;
using Words = std::vector<std::string>;

constexpr int leastMemoryMB = 1500;

// Cuts at white space, plus, minus and colon, so "Adreno (TM) 330" gives "adreno", "(tm)" and
// "330". The space added at the end flushes the last word, and separators in a row give no empty
// words.
Words Split(const std::string& name)
{
  Words words;
  std::string word;
  for (const char letter : Text::ToLower(name) + " ") {
    if (std::string_view(" \t\r\n+-:").find(letter) == std::string_view::npos) {
      word += letter;
    } else if (!word.empty()) {
      words.push_back(std::exchange(word, ""));
    }
  }
  return words;
}

// Gives 0 for text that isn't a number, so the callers take 0 or less as "no number here".
int Number(const std::string& text)
{
  int number = 0;
  DetectRenderQuality::TryGetInt(number, text);
  return number;
}

// The first word that is a number decides. The result doesn't simply rise with it: 330 is High,
// 405 is Medium and 420 is High again.
SGameRenderQuality Adreno(const Words& words)
{
  for (size_t i = 1; i < words.size(); i++) {
    int number = 0;
    if (!DetectRenderQuality::TryGetInt(number, words[i])) continue;
    if (number < 320) return Low;
    if (number < 330) return Medium;
    if (number < 400) return High;
    return number < 420 ? Medium : High;
  }
  return Low;
}

// Newer chips, such as "g6430" and "gx6250".
std::optional<SGameRenderQuality> NewPowerVR(const std::string& word)
{
  // A shorter word can't hold the letter and four digits.
  if (word.size() <= 4 || word[0] != 'g') return {};
  // One or two letters stand before the number: "g6430" gives 6430 and High, "gx6250" gives 6250
  // and Medium.
  const int number = Number(word.substr(word[1] >= '0' && word[1] <= '9' ? 1 : 2));
  if (number <= 0) return {};
  if (number > 6999) return High;
  if (number < 6100) return Low;
  return number < 6400 ? Medium : High;
}

// Older chips, such as "sgx 544mp" and "sgx 544 mp2".
std::optional<SGameRenderQuality> OldPowerVR(const Words& words, size_t at)
{
  // The core count is cut off, so "544mp2" is read as 544.
  const size_t cores = words[at].find("mp", 1);
  bool isMultiCore = cores != std::string::npos;
  const int number = Number(words[at].substr(0, cores));
  if (number <= 0) return {};
  // The core count can also be a word of its own. It matters only for 544: with "mp2" after it the
  // result is Medium, alone it is Low.
  for (size_t i = at + 1; i < words.size(); i++) isMultiCore |= words[i].find("mp") != std::string::npos;
  if (number < 544 || (number == 544 && !isMultiCore)) return Low;
  return Medium;
}

// Tries word after word until one gives a result. Numbers after "sgx" are read by the older
// scheme, the others by the newer one.
SGameRenderQuality PowerVR(const Words& words)
{
  bool isOld = false;
  for (size_t i = 1; i < words.size(); i++) {
    if (words[i] == "sgx") {
      isOld = true;
      continue;
    }
    if (words[i] == "rogue") return High;
    const auto quality = isOld ? OldPowerVR(words, i) : NewPowerVR(words[i]);
    if (quality) return *quality;
  }
  return Low;
}

// Apart from 450, only numbers with a "t" before them can be better than Low: "mali-t628" is High,
// "mali-t624" Medium and "mali-400 mp" Low.
SGameRenderQuality Mali(const Words& words)
{
  for (size_t i = 1; i < words.size(); i++) {
    const std::string& word = words[i];
    if (word.size() <= 2) continue;
    const bool isT = word[0] == 't';
    // Here too the core count is cut off, so "t628mp6" is read as 628.
    const size_t cores = word.find("mp", 1) == std::string::npos ? std::string::npos : word.rfind("mp");
    const size_t begin = isT ? 1 : 0;
    const int number =
        Number(word.substr(begin, cores == std::string::npos ? cores : std::max(cores, begin) - begin));
    if (number <= 0) continue;
    if (number == 450) return Medium;
    if (!isT || number < 620) return Low;
    return number < 628 ? Medium : High;
  }
  return Low;
}

SGameRenderQuality Tegra(const Words& words)
{
  bool isOld = false;
  for (size_t i = 1; i < words.size(); i++) {
    if (words[i] == "k1") return High;
    int number = 0;
    if (!DetectRenderQuality::TryGetInt(number, words[i])) continue;
    if (number > 3) return High;
    if (number == 3) return Medium;
    // A number below 3 is only noted, so a later word can still give a better result. Without a
    // number or "k1" the result is Medium.
    isOld = true;
  }
  return isOld ? Low : Medium;
}

bool IsOneOf(const std::string& word, std::initializer_list<const char*> list)
{
  return std::find(list.begin(), list.end(), word) != list.end();
}

bool Matches(const std::string& pattern, const std::string& fact)
{
  // An empty pattern sets no condition.
  return pattern.empty() || Pattern(pattern).IsIn(fact);
}

}  // namespace

SGameRenderQuality DetectRenderQuality::check_Android()
{
  // The chip's rating is only the answer for models that aren't listed, so a listed model
  // overrules the memory limit as well.
  return checkDevice_Android(Device::model, checkGPU_Android(Device::gpuName));
}

SGameRenderQuality DetectRenderQuality::checkGPU_Android(const std::string& gpuName)
{
  if (Device::memoryMB < leastMemoryMB) return Low;
  const Words words = Split(gpuName);
  // The test for an empty list must come first, because the code from here on reads words[0].
  if (words.empty() || words[0].find("vivante") != std::string::npos) return Low;
  if (words[0] == "adreno") return Adreno(words);
  if (IsOneOf(words[0], {"powervr", "imagination", "sgx"})) return PowerVR(words);
  if (IsOneOf(words[0], {"arm", "mali"}) || (words.size() > 1 && words[1] == "mali")) return Mali(words);
  // The maker's other chips are those of computers.
  if (std::find(words.begin(), words.end(), "tegra") != words.end()) return Tegra(words);
  // A chip that none of the tests knows counts as fast.
  return High;
}

SGameRenderQuality DetectRenderQuality::checkDevice_Android(const std::string& model,
                                                            SGameRenderQuality byChip)
{
  // The names must be in lower case, because the model is lowered and then compared as a whole.
  static const std::array<std::pair<const char*, SGameRenderQuality>, 7> known = {{
      {"samsung gt-s7568i", Low},
      {"xiaomi 1s", Medium},
      {"xiaomi 2013022", Medium},
      {"samsung sch-i959", Medium},
      {"xiaomi mi 3", High},
      {"xiaomi mi 2a", Medium},
      {"xiaomi hm 1sc", Low},
  }};
  const std::string name = Text::ToLower(model);
  for (const auto& [device, quality] : known) {
    if (name == device) return quality;
  }
  return byChip;
}

SGameRenderQuality DetectRenderQuality::GetCurrentDeviceRenderQuality()
{
  GameRenderQuality = check_DeviceProfiles();
  return GameRenderQuality;
}

SGameRenderQuality DetectRenderQuality::check_DeviceProfiles()
{
  // The order of the rows matters, since the first one that fits ends the search. A device that
  // fits none is Low.
  for (const auto* row : AppSettings::GameConfigDeviceProfiless::GetInstance()->GetAll()) {
    const bool asksCpu = !Text::Trim(row->DeviceCPU_RegexMatchString).empty();
    if (!Matches(row->GPU_RegexMatchString, Device::gpuName)) continue;
    // A row that asks for a CPU can't fit while the CPU's name is unknown, even if its pattern
    // would match empty text.
    if (asksCpu && (getCPUName().empty() || !Matches(row->DeviceCPU_RegexMatchString, getCPUName())))
      continue;
    if (!Matches(row->GLVersion_RegexMatchString, Device::gpuVersion)) continue;
    if (!Matches(row->DeviceModel_RegexMatchString, Device::model)) continue;
    const auto quality = EnumValue<SGameRenderQuality>(row->RenderQuality);
    // An unknown quality stops with an error, but only when its row fits the device.
    if (!quality) throw std::runtime_error("device profiles: there is no quality " + row->RenderQuality);
    return *quality;
  }
  return Low;
}

bool DetectRenderQuality::TryGetInt(int& value, const std::string& text)
{
  const auto number = Text::ToNumber<int>(text);
  value = number.value_or(0);
  return number.has_value();
}

const std::string& DetectRenderQuality::getCPUName()
{
  return Device::cpuName;
}
