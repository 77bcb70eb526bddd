/*
 * Keeps a table from name endings to the functions that read them; `Read` looks up the last ending
 * and falls back to plain text.
 */
#include "platform/assets/AssetKind.h"

#include <unordered_map>

#include "platform/assets/TextAsset.h"
#include "platform/base/Text.h"

namespace {

std::unordered_map<std::string, AssetKind::Reader>& Readers()
{
  // A local static exists from the first call on, even if that call comes from a global in another
  // file.
  static std::unordered_map<std::string, AssetKind::Reader> readers;
  return readers;
}

}  // namespace

AssetKind::AssetKind(std::string ending, Reader reader)
{
  // An ending needs its dot and lower case, as `Read` looks up ".png" for "ui.PNG". The first
  // reader for an ending stays.
  Readers().emplace(std::move(ending), reader);
}

AssetPtr AssetKind::Read(const std::string& name, std::string bytes, const Siblings& siblings)
{
  const size_t dot = name.rfind('.');
  const auto reader = Readers().find(dot == std::string::npos ? "" : Text::ToLower(name.substr(dot)));
  if (reader != Readers().end()) return reader->second(name, std::move(bytes), siblings);
  auto text = std::make_shared<TextAsset>();
  text->text = std::move(bytes);
  return text;
}
