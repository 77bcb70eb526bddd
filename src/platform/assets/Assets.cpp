/*
 * Finds assets by path and shares those that are in use. `Load` splits off a picture's name,
 * `LoadWhole` looks among the known assets, and otherwise `LoadFromArchive` goes through the
 * folders. `inUse` has only weak references, so it keeps nothing alive. `UseFolders` must come
 * before requests to the archives; it also sets the function that opens scenes.
 */
#include "platform/assets/Assets.h"

#include <algorithm>
#include <unordered_map>

#include "platform/assets/Archive.h"
#include "platform/assets/AssetKind.h"
#include "platform/assets/Template.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/Application.h"
#include "platform/device/Files.h"
#include "platform/drawing/Atlas.h"
#include "platform/drawing/Font.h"
#include "platform/scene/Scene.h"

namespace {

constexpr std::string_view archiveEnding = ".unity3d";

std::vector<std::string> folders;
std::unordered_map<std::string, std::weak_ptr<Asset>> inUse;
std::vector<std::string> loading;

std::string FileIn(const std::string& folder, const std::string& path)
{
  return folder + "/" + path + std::string(archiveEnding);
}

// Uses the first folder in which the archive isn't damaged.
AssetPtr LoadFromArchive(const std::string& path)
{
  for (const std::string& folder : folders) {
    const std::string file = FileIn(folder, path);
    if (Archive* open = Archive::FindOpen(file)) return open->Load(path);
    // The first archive that opens decides, even when it lacks the asset. This one closes again on
    // return, while the asset lives on with its users.
    if (const auto archive = Archive::Open(file)) return archive->Load(path);
  }
  return {};
}

AssetPtr LoadWhole(std::string_view written)
{
  const std::string path = Text::ToLower(written);
  auto known = inUse[path].lock();
  const auto* made = dynamic_cast<const Template*>(known.get());
  // A template whose root is gone is of no use, so it is loaded anew even while somebody still
  // holds it.
  if (known && (!made || made->root)) return known;
  // If a needs b and b needs a, the list holds a and b when a is requested again. Returning none
  // ends the circle.
  if (std::find(loading.begin(), loading.end(), path) != loading.end()) {
    Log::Write(Log::Level::Error, std::string(written) + ": it needs itself to be loaded");
    return {};
  }
  loading.push_back(path);
  auto asset = LoadFromArchive(path);
  loading.pop_back();
  inUse[path] = asset;
  return asset;
}

// The objects of a scene file become top-level objects. All exist before the first `Awake` runs.
void OpenScene(const std::string& name)
{
  const auto scene = Assets::Load<Template>("Scenes/" + name + ".prefab");
  if (!scene) return Log::Write(Log::Level::Error, "There is no scene " + name);
  const auto whole = scene->root->Clone();
  std::vector<Ref<Object>> objects;
  for (Object* child : whole->children()) objects.push_back(child);
  std::vector<Ref<Object>> active;
  for (const auto& object : objects) {
    if (object->activeSelf()) active.push_back(object);
    // Switched off before it leaves the clone, so that it doesn't start while others are still
    // attached.
    object->SetActive(false);
    object->SetParent({});
  }
  whole->DestroyNow();
  for (const auto& object : active) {
    if (object) object->SetActive(true);
  }
}

}  // namespace

void Assets::UseFolders(std::vector<std::string> where)
{
  folders = std::move(where);
  Forget();
  Scene::opener = OpenScene;
}

void Assets::Forget()
{
  inUse.clear();
}

void Assets::UseFonts()
{
  std::shared_ptr<Archive> archive;
  for (size_t i = 0; !archive && i < folders.size(); i++)
    archive = Archive::Open(FileIn(folders[i], "fonts"));
  if (!archive) return Log::Write(Log::Level::Error, "There are no fonts");
  // Comes after the check, so that the old fonts stay when no archive is found.
  Font::ForgetFiles();
  // Each line has a file and the font weights for which it is used.
  for (const auto& line : Text::Split(archive->Read("fonts.txt").value_or(""), "\n")) {
    const auto words = Text::Split(line, " ");
    // The function shares the archive, which stays open as long as the function is kept. A file
    // that can't be read gives empty bytes.
    Font::AddFile(std::span(words).subspan(1),
                  [archive, name = words.front()] { return archive->Read(name).value_or(""); });
  }
}

AssetPtr Assets::LoadResource(std::string_view path)
{
  const auto file = Files::Below(Application::packageFolder + "/Resources", path);
  auto bytes = file ? Files::Read(*file) : std::nullopt;
  if (!bytes) return {};
  // "Views/Shop.prefab" is split into "Views/" and "Shop.prefab", so other files that it needs
  // come from the same folder. Nothing is remembered here: each call reads the file again.
  const std::string name(path.substr(path.rfind('/') + 1));
  const std::string folder(path.substr(0, path.size() - name.size()));
  return AssetKind::Read(name, std::move(*bytes),
                         [&](std::string_view other) { return LoadResource(folder + std::string(other)); });
}

std::pair<std::string_view, std::string_view> Assets::SplitPicture(std::string_view path)
{
  constexpr std::string_view mark = ".atlas/";
  // In "Atlas/ui.atlas/close" the mark is at 8, so the atlas takes the first 14 letters and the
  // picture starts at 15.
  const size_t at = path.find(mark);
  if (at == std::string_view::npos) return {path, {}};
  return {path.substr(0, at + mark.size() - 1), path.substr(at + mark.size())};
}

AssetPtr Assets::Load(std::string_view path)
{
  const auto [whole, picture] = SplitPicture(path);
  auto asset = LoadWhole(whole);
  if (picture.empty()) return asset;
  const auto atlas = std::dynamic_pointer_cast<Atlas>(asset);
  return atlas ? std::const_pointer_cast<Image>(atlas->Find(picture)) : nullptr;
}
