/*
 * Reads zip files and turns their entries into assets. Both ways to open end in `Make`, which
 * gives up the whole archive if its list of names is refused. After that, a request goes from
 * `Find` to `LoadEntry`, which reads the bytes, hands them to `AssetKind` and keeps the result in
 * the entry. The constructor and `Close` keep `openArchives` in step, and `OpenWaiting` works off
 * the requests of `OpenAsync`.
 */
#include "platform/assets/Archive.h"

#include <zip.h>

#include <cstring>

#include "platform/assets/AssetKind.h"
#include "platform/assets/Template.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"
#include "platform/scene/Guard.h"

namespace {

// Archives also come from the network. One with larger numbers is damaged or an attack.
constexpr zip_uint64_t mostBytes = 256 << 20;
constexpr zip_int64_t mostEntries = 100'000;
// The library treats a file that was cut off at its beginning as an archive without entries.
const std::string empty = "it is empty";

struct Waiting {
  std::string file;
  Delegate<void(std::shared_ptr<Archive>)> then;
  Operation operation;
};
std::vector<Waiting> waiting;
// Doesn't own them: the constructor adds an archive and `Close` removes it, so no pointer outlives
// its archive.
std::vector<Archive*> openArchives;

void Complain(const std::string& archive, const std::string& problem)
{
  Log::Write(Log::Level::Error, archive + ": " + problem);
}

std::string_view LastPart(std::string_view name)
{
  // Without a slash, `rfind` gives `npos`, and adding 1 wraps it to 0, so the whole name is
  // returned. "ui/close.png" gives "close.png".
  return name.substr(name.rfind('/') + 1);
}

// Looks for ".." as a whole part: "a/../b" is refused, "a..b/c" isn't. A backslash is refused
// anywhere, because some systems take it for a separator.
bool LeadsOut(std::string_view name)
{
  if (name.starts_with('/') || name.find('\\') != std::string_view::npos) return true;
  const auto parts = Text::Split(name, "/");
  return std::find(parts.begin(), parts.end(), "..") != parts.end();
}

}  // namespace

Archive::Archive(std::string name, struct zip* zip) : name_(std::move(name)), zip_(zip)
{
  openArchives.push_back(this);
}

Archive::~Archive()
{
  Close();
}

void Archive::Close()
{
  // `Close` may run twice, in `Unload` and again in the destructor. The null pointer marks that it
  // is done.
  if (!zip_) return;
  zip_discard(zip_);
  zip_ = nullptr;
  std::erase(openArchives, this);
}

std::shared_ptr<Archive> Archive::Open(const std::string& file)
{
  if (!Files::Exists(file)) return {};
  if (Files::Length(file) == 0) {
    Complain(file, empty);
    return {};
  }
  int problem = 0;
  zip_t* zip = zip_open(file.c_str(), ZIP_RDONLY, &problem);
  if (zip) return Make(file, zip);
  zip_error_t error;
  zip_error_init_with_code(&error, problem);
  Complain(file, zip_error_strerror(&error));
  zip_error_fini(&error);
  return {};
}

std::shared_ptr<Archive> Archive::Open(std::span<const std::byte> bytes)
{
  static const std::string name = "an archive in memory";
  if (bytes.empty()) {
    Complain(name, empty);
    return {};
  }
  // The library reads from this memory for as long as the archive is open, so it can't depend on
  // the caller's bytes.
  void* copy = std::malloc(bytes.size() + 1);  // the library frees it
  std::memcpy(copy, bytes.data(), bytes.size());
  zip_error_t error;
  zip_error_init(&error);
  zip_source_t* source = zip_source_buffer_create(copy, bytes.size(), 1, &error);
  zip_t* zip = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
  if (!zip) {
    Complain(name, zip_error_strerror(&error));
    // Only a successful open takes over the source. After a failure it must be freed here, and the
    // copy goes with it.
    if (source) zip_source_free(source);
  }
  zip_error_fini(&error);
  return zip ? Make(name, zip) : nullptr;
}

std::shared_ptr<Archive> Archive::Make(std::string name, zip_t* zip)
{
  const std::shared_ptr<Archive> archive(new Archive(std::move(name), zip));
  return archive->ReadNames() ? archive : nullptr;
}

bool Archive::ReadNames()
{
  const zip_int64_t count = zip_get_num_entries(zip_, 0);
  if (count > mostEntries) {
    Complain(name_, "it has too many entries");
    return false;
  }
  entries_.reserve(static_cast<size_t>(count));
  for (zip_int64_t i = 0; i < count; i++) {
    const char* name = zip_get_name(zip_, static_cast<zip_uint64_t>(i), ZIP_FL_ENC_GUESS);
    if (!name || LeadsOut(name)) {
      Complain(name_, "the name of an entry leads out of it");
      return false;
    }
    entries_.push_back({name, Text::ToLower(name), nullptr});
  }
  return true;
}

Operation Archive::OpenAsync(const std::string& file, Delegate<void(std::shared_ptr<Archive>)> then)
{
  waiting.push_back({file, std::move(then), {}});
  return waiting.back().operation;
}

void Archive::OpenWaiting()
{
  // The list is emptied first. A callback that calls `OpenAsync` then adds to a new list, which
  // waits for the next call, and this loop isn't disturbed.
  for (auto& one : std::exchange(waiting, {})) {
    const auto archive = Open(one.file);
    one.operation.End();
    Guard(nullptr, [&] { one.then(archive); });
  }
}

bool Archive::IsAwaited()
{
  return !waiting.empty();
}

Archive* Archive::FindOpen(const std::string& file)
{
  for (Archive* archive : openArchives) {
    if (archive->name_ == file) return archive;
  }
  return nullptr;
}

// A whole name anywhere wins over a matching last part, hence the two passes. With the entries
// "a/x.png" and "x.png", a request for "x.png" finds the second one. Among equals, the first in
// the file counts.
std::optional<size_t> Archive::Find(std::string_view name) const
{
  const std::string wanted = Text::ToLower(name);
  for (size_t i = 0; i < entries_.size(); i++) {
    if (entries_[i].lowerName == wanted) return i;
  }
  for (size_t i = 0; i < entries_.size(); i++) {
    if (LastPart(entries_[i].lowerName) == LastPart(wanted)) return i;
  }
  return std::nullopt;
}

std::optional<std::string> Archive::ReadEntry(size_t index)
{
  zip_stat_t facts;
  // The size must be known and at most 256 MiB before memory is reserved for it.
  const bool isSound =
      zip_stat_index(zip_, index, 0, &facts) == 0 && (facts.valid & ZIP_STAT_SIZE) && facts.size <= mostBytes;
  zip_file_t* file = isSound ? zip_fopen_index(zip_, index, 0) : nullptr;
  std::string bytes;
  bool isWhole = false;
  if (file) {
    bytes.resize(facts.size);
    char more;
    // The library compares size and checksum only when reading goes beyond the end, so read one more byte.
    isWhole = zip_fread(file, bytes.data(), facts.size) == static_cast<zip_int64_t>(facts.size) &&
              zip_fread(file, &more, 1) == 0;
    zip_fclose(file);
  }
  if (isWhole) return bytes;
  Complain(name_, "its entry " + entries_[index].name + " is broken");
  return std::nullopt;
}

std::optional<std::string> Archive::Read(std::string_view name)
{
  const auto index = Find(name);
  return index ? ReadEntry(*index) : std::nullopt;
}

AssetPtr Archive::LoadEntry(size_t index)
{
  // Only successes are kept, so a broken entry is read and logged again at each request.
  if (entries_[index].asset) return entries_[index].asset;
  auto bytes = ReadEntry(index);
  if (!bytes) return {};
  const std::string name(LastPart(entries_[index].name));
  const auto asset =
      AssetKind::Read(name, std::move(*bytes), [this](std::string_view other) { return Load(other); });
  if (!asset) {
    Complain(name_, "its entry " + name + " can't be used");
  } else if (asset->name.empty()) {
    asset->name = name;
  }
  return entries_[index].asset = asset;
}

AssetPtr Archive::Load(std::string_view name)
{
  const auto index = Find(name);
  return index ? LoadEntry(*index) : nullptr;
}

std::vector<AssetPtr> Archive::LoadAll()
{
  std::vector<AssetPtr> all;
  for (size_t i = 0; i < entries_.size(); i++) {
    if (auto asset = LoadEntry(i)) all.push_back(std::move(asset));
  }
  return all;
}

void Archive::Unload(bool loadedThingsToo)
{
  for (const Entry& entry : entries_) {
    const auto made = std::dynamic_pointer_cast<Template>(entry.asset);
    if (made && loadedThingsToo) made->Destroy();
  }
  // Without entries `Find` gives nothing, so later requests don't reach the closed `zip_`.
  entries_.clear();
  Close();
}
