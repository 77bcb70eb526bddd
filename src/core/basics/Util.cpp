/*
 * Wraps the platform layer for callers that need paths, checksums, numbers or objects, and keeps
 * no state of its own. Reading a file or a number throws on failure, while a lookup below a
 * missing object gives an empty reference. The paths derive from two folders of `Application`, so
 * a change there moves all of them.
 */
#include "core/basics/Util.h"

#include <cmath>
#include <stdexcept>

#include "platform/base/Clock.h"
#include "platform/base/Hash.h"
#include "platform/base/Random.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"

namespace {

template <class T>
T Number(const std::string& text)
{
  const auto number = Text::ToNumber<T>(text);
  if (!number) throw std::invalid_argument("not a number: " + text);
  return *number;
}

}  // namespace

namespace Kel {

const std::string& Util::DataPath()
{
  return Application::dataFolder;
}

std::string Util::DownloadFolder()
{
  // The suffix is joined without a slash, so "/a/data" gives "/a/data.next": a folder beside the
  // data folder, not inside it.
  return DataPath() + ".next";
}

const std::string& Util::StreamingAssetsPath()
{
  return Application::packageFolder;
}

std::string Util::GetRelativePath()
{
  return "file://" + DataPath();
}

std::string Util::AppContentPath()
{
  return StreamingAssetsPath() + "/";
}

std::string Util::md5(std::string_view source)
{
  return Hash::Md5(source);
}

std::string Util::md5file(const std::string& file)
{
  const std::string digest = Hash::Md5OfFile(file);
  // An empty digest is how a failed read shows, so it must not reach the caller as if it were a
  // checksum.
  if (digest.empty()) throw std::runtime_error("md5file() fail, error:can't read " + file);
  return digest;
}

std::string Util::GetFileText(const std::string& path)
{
  auto text = Files::Read(path);
  if (!text) throw std::runtime_error("can't read " + path);
  return std::move(*text);
}

std::int64_t Util::GetTime()
{
  // The difference counts ticks; a thousandth of `ticksPerSecond` is one millisecond.
  return (Clock::UtcNow() - DateTime(1970, 1, 1)) / (DateTime::ticksPerSecond / 1000);
}

bool Util::NetAvailable()
{
  return Device::network() != Device::Network::None;
}

bool Util::IsWifi()
{
  return Device::network() == Device::Network::Local;
}

int Util::Int(const std::string& text)
{
  return Number<int>(text);
}

std::int64_t Util::Long(const std::string& text)
{
  return Number<std::int64_t>(text);
}

float Util::Float(const std::string& text)
{
  // Rounds in double and narrows to float last: "1.237" becomes 123.7, then 124, then 1.24.
  return static_cast<float>(std::nearbyint(Number<double>(text) * 100) / 100);
}

int Util::Random(int min, int max)
{
  return Random::Int(min, max);
}

float Util::Random(float min, float max)
{
  return Random::Float(min, max);
}

std::string Util::Uid(const std::string& uid)
{
  // Without a "_" `rfind` gives npos, and npos + 1 wraps to 0, so the whole text comes back.
  return uid.substr(uid.rfind('_') + 1);
}

Ref<Object> Util::Child(const Ref<Object>& go, std::string_view subnode)
{
  return go ? go->Find(subnode) : Ref<Object>();
}

Ref<Object> Util::Peer(const Ref<Object>& go, std::string_view subnode)
{
  return go ? Child(go->parent(), subnode) : Ref<Object>();
}

void Util::ClearChild(const Ref<Object>& go)
{
  // Runs from the last child to the first, so the indexes still to come stay valid even if a
  // destroyed child leaves the list at once.
  for (int i = go ? go->childCount() : 0; i > 0; i--) go->child(i - 1)->Destroy();
}

}  // namespace Kel
