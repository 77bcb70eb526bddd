/*
 * Collects layouts, art, fonts, licences and scripts from the source folders and adds them to one
 * package. The functions don't depend on each other; they share just the package and the list of
 * problems. A mistake is added to that list and the work goes on, so that one run can report many
 * of them.
 */
#include "tools/pack/Content.h"

#include <map>

#include "platform/base/Json.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/lua/LuaEnv.h"
#include "tools/pack/Stock.h"

namespace {

std::string WithoutEnding(const std::string& file)
{
  return file.substr(0, file.rfind('.'));
}

// Reports a missing file and returns empty bytes for it, so callers can go on without a check of
// their own.
std::string Needed(const std::string& file, Problems& problems)
{
  const auto bytes = Files::Read(file);
  if (!bytes) problems.Add(file, 0, "this file is missing");
  return bytes.value_or("");
}

std::vector<Package::Entry> PagesOf(const std::string& atlas, const std::string& text, Problems& problems)
{
  std::vector<Package::Entry> pages;
  const auto json = Json::Parse(text);
  if (!json) {
    problems.Add(atlas, 0, "this is no atlas");
    return pages;
  }
  // Page names are relative to the atlas: for "made/Atlas/a.atlas", the page "a.png" is read from
  // "made/Atlas/a.png".
  for (const Json& page : (*json)["pages"].list()) {
    const std::string name = page["texture"].text();
    pages.push_back({name, Needed(atlas.substr(0, atlas.rfind('/') + 1) + name, problems)});
  }
  return pages;
}

}  // namespace

void PackLayouts(const Sources& sources, Package& package, Problems& problems)
{
  const std::string folder = sources.content + "/layouts";
  Stock stock(sources.content, sources.made, problems);
  // Gets its lines from all layouts, so it is packed after the loop.
  std::string manifest;
  for (const auto& file : Files::List(folder, ".xml")) {
    // Cuts off the folder, its slash and the ending: "pieces/Button.xml" in the folder becomes
    // "pieces/Button".
    const std::string name = WithoutEnding(file.substr(folder.size() + 1));
    const std::string path = stock.PathOf(name);
    // Pieces may refer to things outside of them, so they are checked in the layouts that use them.
    if (name.starts_with("pieces/") || !stock.Find(path)) continue;
    package.AddAsset(path, stock.layouts().Get(name)->Pack());
    std::string needs;
    // The first archive follows a space and later ones a comma, which makes lines such as "a: b,
    // c". A layout without needs gets no line.
    for (const auto& archive : stock.NeedsOf(path)) needs += (needs.empty() ? " " : ", ") + archive;
    if (!needs.empty()) manifest += Package::ArchiveOf(path) + ":" + needs + "\n";
  }
  package.Add("BundleResources/BundleResources", {{"AssetBundleManifest", manifest}});
}

void PackArt(const Sources& sources, Package& package, Problems& problems)
{
  for (const std::string ending : {".atlas", ".png", ".skeleton", ".ogg", ".wav"}) {
    for (const auto& file : Files::List(sources.made, ending)) {
      // `PagesOf` brings these pictures along with their atlas. Without this they would be packed
      // a second time.
      const bool goesWithAtlas = ending == ".png" && file.starts_with(sources.made + "/Atlas/");
      if (goesWithAtlas) continue;
      std::string bytes = Needed(file, problems);
      // This reads `bytes`, so it must stay ahead of the move below.
      auto pages = ending == ".atlas" ? PagesOf(file, bytes, problems) : std::vector<Package::Entry>();
      package.AddAsset(file.substr(sources.made.size() + 1), std::move(bytes), std::move(pages));
    }
  }
}

void PackFonts(const Sources& sources, Package& package, Problems& problems)
{
  const std::string listFile = sources.content + "/fonts.txt";
  // The list itself is the first entry. Its text grows in the loop, through `entries.front()`,
  // because adding entries may move them in memory.
  std::vector<Package::Entry> entries = {{"fonts.txt", ""}};
  for (const auto& line : Text::Split(Needed(listFile, problems), "\n")) {
    if (Text::Trim(line).empty() || line.starts_with('#')) continue;
    // A line is a path, then perhaps a space and more. "pkg/files/a.ttf Title" packs the file as
    // "a.ttf" and lists it as "a.ttf Title", without its folders.
    const std::string path(Text::Trim(line.substr(0, line.find(' '))));
    const std::string name = path.substr(path.rfind('/') + 1);
    entries.push_back({name, Needed(sources.npm + "/" + path, problems)});
    entries.front().bytes += name + line.substr(path.size()) + "\n";
  }
  package.Add("BundleResources/fonts.unity3d", std::move(entries));
}

void PackLicences(const Sources& sources, Package& package, Problems& problems)
{
  std::string text = Needed(sources.content + "/../NOTICE", problems);
  for (const auto& file : Files::List(sources.npm)) {
    // Looks at the file name alone, so "LICENSE" and "LICENSE.md" both count, in whatever folder
    // they are.
    if (!file.substr(file.rfind('/') + 1).starts_with("LICENSE")) continue;
    text += "\n\n" + file.substr(sources.npm.size() + 1) + "\n\n" + Needed(file, problems);
  }
  package.AddFile("NOTICE", std::move(text));
}

void PackScripts(const Sources& sources, Package& package, Problems& problems)
{
  std::map<std::string, std::string> files;
  std::vector<Package::Entry> scripts;
  for (const auto& file : Files::List(sources.content + "/scripts", ".lua")) {
    const std::string name = file.substr(file.rfind('/') + 1);
    // Keeps the first path for each name, to tell where the other script is. A second script of
    // the same name is still checked for mistakes, but not packed.
    const auto [other, isNew] = files.emplace(name, file);
    if (!isNew)
      problems.Add(file, 0, "scripts are found by this name alone, and " + other->second + " has it too");
    std::string script = Needed(file, problems);
    if (const auto mistake = LuaEnv::Check(script)) problems.Add(file, mistake->line, mistake->problem);
    if (isNew) scripts.push_back({name + ".bytes", std::move(script)});
  }
  package.Add("BundleLua/lua.unity3d", std::move(scripts));
}
