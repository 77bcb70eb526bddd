/*
 * Packs entries into zip archives in memory, and later brings a folder in line with them. Add and
 * AddAsset build each archive at once, while Write compares the archives with the list that the
 * folder has from the last time, and writes those that differ. Program files are compared by their
 * bytes instead, and stay out of the list.
 */
#include "tools/pack/Package.h"

#include <zip.h>

#include <stdexcept>

#include "platform/base/Hash.h"
#include "platform/base/Text.h"
#include "platform/device/Files.h"

namespace {

void Check(bool isGood)
{
  if (!isGood) throw std::runtime_error("an archive could not be made");
}

// Nothing is compressed here: pictures and sounds are compressed already, and the rest is small. The time in
// the archive is always the same, so that the same content gives the same archive.
std::string Zip(const std::vector<Package::Entry>& entries)
{
  zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
  Check(target);
  // zip_close gives up the archive's own hold on the target. This second one keeps the buffer
  // alive, so that it can be read afterwards.
  zip_source_keep(target);
  zip_t* zip = zip_open_from_source(target, ZIP_TRUNCATE, nullptr);
  Check(zip);
  for (const auto& [name, bytes] : entries) {
    // The last 0 leaves the bytes with the caller. They are read only in zip_close, so `entries`
    // must live until then.
    zip_source_t* source = zip_source_buffer(zip, bytes.data(), bytes.size(), 0);
    const zip_int64_t index = zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8);
    Check(index >= 0 && zip_set_file_compression(zip, index, ZIP_CM_STORE, 0) == 0 &&
          zip_file_set_dostime(zip, index, 0, 0x21, 0) == 0);
  }
  // Only closing writes the archive into the target, so its size is unknown before.
  Check(zip_close(zip) == 0 && zip_source_open(target) == 0);
  zip_stat_t facts;
  zip_source_stat(target, &facts);
  std::string bytes(facts.size, '\0');
  Check(zip_source_read(target, bytes.data(), bytes.size()) == static_cast<zip_int64_t>(bytes.size()));
  zip_source_close(target);
  zip_source_free(target);
  return bytes;
}

}  // namespace

std::string Package::ArchiveOf(std::string_view path)
{
  return Text::ToLower(path) + ".unity3d";
}

void Package::Add(const std::string& file, std::vector<Entry> entries)
{
  // Without entries no archive is made. A path that is taken throws, even if the bytes are the
  // same.
  if (!entries.empty() && !archives_.emplace(file, Zip(entries)).second) {
    throw std::runtime_error("two different things would be packed as " + file);
  }
}

void Package::AddAsset(const std::string& path, std::string bytes, std::vector<Entry> others)
{
  // "Atlas/ui.atlas" becomes the first entry, "ui.atlas", of
  // "BundleResources/atlas/ui.atlas.unity3d". Without a slash, `rfind` gives npos, and adding 1
  // makes it 0, so the whole path is the name.
  others.insert(others.begin(), {path.substr(path.rfind('/') + 1), std::move(bytes)});
  Add("BundleResources/" + ArchiveOf(path), std::move(others));
}

bool Package::Write(const std::string& folder) const
{
  for (const auto& [name, bytes] : programFiles_) {
    const std::string file = folder + "/" + name;
    if (Files::Read(file) != bytes && !Files::Write(file, bytes)) return false;
  }
  const std::string listFile = folder + "/" + listName;
  std::map<std::string, std::string> old;
  for (const auto& line : Text::Split(Files::Read(listFile).value_or(""), "\n")) {
    if (!line.empty()) old.emplace(line.substr(0, line.find('|')), line);
  }
  std::string list;
  std::vector<std::string> changed;
  for (const auto& [name, bytes] : archives_) {
    const std::string line = name + "|" + Hash::Md5(bytes) + "|" + std::to_string(bytes.size());
    // The old line stands for the hash of the file on disk, so only the file's length is looked
    // up. For a new archive, `old[name]` adds an empty line, which never matches. The loop that
    // deletes passes over it, because the name is in `archives_`.
    const bool isThere =
        Files::Length(folder + "/" + name) == static_cast<std::int64_t>(bytes.size()) && old[name] == line;
    if (!isThere) changed.push_back(name);
    list += line + "\n";
  }
  // If this is interrupted, there is no list, and the next call writes all files again.
  if (!changed.empty()) Files::Delete(listFile);
  for (const auto& name : changed) {
    if (!Files::Write(folder + "/" + name, archives_.at(name))) return false;
  }
  for (const auto& [name, line] : old) {
    const auto file = Files::Below(folder, name);
    if (file && !archives_.contains(name)) Files::Delete(*file);
  }
  // Written even if no archive changed, since some may have dropped out. It names archives only,
  // so the "signing|" line of a signed package is gone after this.
  return Files::Write(listFile, list);
}
