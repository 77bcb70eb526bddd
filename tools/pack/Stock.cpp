/*
 * Makes the things that layouts name by path, and notes which archives each of them needs. Find
 * keeps what Make returns, so a path is made once. Layouts and skeletons call Find again for their
 * own parts while they are being made, and `current_` tells for which thing those calls are.
 */
#include "tools/pack/Stock.h"

#include "platform/assets/Assets.h"
#include "platform/assets/AtlasFile.h"
#include "platform/assets/LayoutBuilder.h"
#include "platform/assets/TextAsset.h"
#include "platform/audio/AudioClip.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/skeleton/SkeletonData.h"
#include "tools/pack/Package.h"

Stock::Stock(const std::string& content, const std::string& made, Problems& problems)
    : layouts_(content + "/layouts", problems),
      checks_(content + "/scripts", made + "/texts", problems),
      problems_(problems)
{
  // The key is the path below `made` in lower case, so case doesn't matter in the lookup. The 1
  // skips the slash.
  for (const auto& file : Files::List(made)) files_[Text::ToLower(file.substr(made.size() + 1))] = file;
}

AssetPtr Stock::Find(std::string_view path)
{
  const auto [whole, picture] = Assets::SplitPicture(path);
  const std::string key(whole);
  // The nullptr is there before Make runs. A thing that leads back to itself finds it and gets
  // nothing, instead of going round for ever. A failure is remembered in the same way.
  const auto [known, isNew] = made_.emplace(key, nullptr);
  if (isNew) {
    const std::string outer = std::exchange(current_, key);
    known->second = Make(key);
    current_ = outer;
  }
  // Done for known things too, since each user needs the archive. If a layout uses a skeleton and
  // that uses an atlas, the layout gets both archives. This must follow Make, which fills the
  // needs of `key`.
  if (!current_.empty()) {
    auto& needs = needs_[current_];
    needs.insert(Package::ArchiveOf(key));
    needs.insert(needs_[key].begin(), needs_[key].end());
  }
  if (picture.empty()) return known->second;
  const auto atlas = std::dynamic_pointer_cast<Atlas>(known->second);
  return atlas ? std::const_pointer_cast<Image>(atlas->Find(picture)) : nullptr;
}

std::string Stock::PathOf(const std::string& layout)
{
  const Layout* known = layouts_.Get(layout);
  return layout + (known && known->isData() ? ".asset" : ".prefab");
}

AssetPtr Stock::Make(const std::string& path)
{
  // Layouts come from `layouts_`, so they are handled before the search in `files_`.
  if (path.ends_with(".prefab") || path.ends_with(".asset")) return MakeLayout(path);
  const auto file = files_.find(Text::ToLower(path));
  if (file == files_.end()) return {};
  // For pictures and sounds it is enough that the file exists. Its contents aren't read.
  if (path.ends_with(".png")) return std::make_shared<Texture>();
  if (path.ends_with(".ogg") || path.ends_with(".wav")) return std::make_shared<AudioClip>();
  const std::string text = Files::Read(file->second).value_or("");
  if (path.ends_with(".atlas")) {
    return AtlasFile::Read(text, path, [](const std::string&) { return std::make_shared<Texture>(); });
  }
  if (path.ends_with(".skeleton")) {
    return SkeletonData::Read(
        text, path, [&](const std::string& image) { return std::dynamic_pointer_cast<Image>(Find(image)); });
  }
  return std::make_shared<TextAsset>();
}

AssetPtr Stock::MakeLayout(const std::string& path)
{
  const std::string name = path.substr(0, path.rfind('.'));
  const Layout* layout = layouts_.Get(name);
  // The ending must fit the kind: a data layout is found as ".asset" only, and any other as
  // ".prefab" only.
  if (!layout || path != PathOf(name)) return {};
  LayoutBuilder builder(
      [&](std::string_view path) { return Find(path); },
      [&](const Layout::Place& place, const std::string& problem) { problems_.Add(place, problem); });
  if (layout->isData()) return builder.BuildData(*layout);
  auto made = builder.Build(*layout);
  // `builder` has the components only after Build. Data layouts have returned already, so they
  // don't get this check.
  for (const auto& component : builder.components()) checks_.Check(component);
  return made;
}
