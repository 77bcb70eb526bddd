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

// An open archive: a zip file, whatever its name ends in. Entries are found without regard to case, and by
// the last part of their name when nobody has the whole. An asset is made when it is first asked for; the
// archive keeps it until it is unloaded or closed by its last holder.
class Archive {
 public:
  // None, with a line in the log, for what is no sound archive; silently when there is no such file.
  static std::shared_ptr<Archive> Open(const std::string& file);
  static std::shared_ptr<Archive> Open(std::span<const std::byte> bytes);
  // In the next frame.
  static Operation OpenAsync(const std::string& file, Delegate<void(std::shared_ptr<Archive>)> then = {});
  static void OpenWaiting();  // a step of the frame
  static bool IsAwaited();    // by somebody, in the next frame

  AssetPtr Load(std::string_view name);  // none for an unknown or broken one
  std::vector<AssetPtr> LoadAll();       // in stored order
  std::optional<std::string> Read(std::string_view name);
  // Closes it. Loaded templates go too when asked for; pictures and sounds stay as long as somebody uses
  // them.
  void Unload(bool loadedThingsToo);

  // One that somebody has open, or none.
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

  std::string name_;  // of its file
  struct zip* zip_;
  std::vector<Entry> entries_;
};
