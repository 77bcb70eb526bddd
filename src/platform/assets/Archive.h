#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Asset.h"
#include "platform/base/Delegate.h"
#include "platform/device/Operation.h"

struct zip;

// An open archive, which is a zip file with any ending. Upper and lower case don't matter for the names of
// entries. If there is no entry with the whole name, the last part of the name counts. An asset is made when
// it is first needed. The archive keeps it until it is unloaded or until nobody uses the archive any more.
class Archive {
 public:
  // None when the file is missing or damaged. A damaged file is also logged.
  static std::shared_ptr<Archive> Open(const std::string& file);
  static std::shared_ptr<Archive> Open(std::span<const std::byte> bytes);
  // Opens the archive in the next frame.
  static Operation OpenAsync(const std::string& file, Delegate<void(std::shared_ptr<Archive>)> then = {});
  static void OpenWaiting();  // called each frame
  static bool IsAwaited();    // whether an archive will be opened in the next frame

  AssetPtr Load(std::string_view name);  // none when it is missing or damaged
  std::vector<AssetPtr> LoadAll();       // in the order of the file
  std::optional<std::string> Read(std::string_view name);
  // Closes the archive. With `loadedThingsToo` it also drops loaded templates. Pictures and sounds stay while
  // somebody uses them.
  void Unload(bool loadedThingsToo);

  // An archive that is open already, or none.
  static Archive* FindOpen(const std::string& file);

  ~Archive();
  Archive(const Archive&) = delete;

 private:
  struct Entry {
    std::string name, lowerName;
    AssetPtr asset;
  };

  Archive(std::string name, struct zip* zip);
  static std::shared_ptr<Archive> Make(std::string name, struct zip* zip);
  void Close();
  bool ReadNames();
  std::optional<size_t> Find(std::string_view name) const;
  std::optional<std::string> ReadEntry(size_t index);
  AssetPtr LoadEntry(size_t index);

  std::string name_;  // name of its file
  struct zip* zip_;
  std::vector<Entry> entries_;
};
