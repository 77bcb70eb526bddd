#pragma once

#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "server/core/KeptRecord.h"
#include "server/core/Store.h"

// Records that don't belong to a single town, for example of guilds, the market, chats and rankings. A record
// is found by its type and a key.
class SharedRecords {
 public:
  explicit SharedRecords(Store& store) : store_(store) {}

  // With `isWanted` it makes a missing record, otherwise it returns none. A record that can't be read stays
  // in the file, but counts as missing.
  KeptRecord* Find(const Type& type, const std::string& key, bool isWanted);
  // The keys that begin with a text, the oldest first.
  std::vector<std::string> Keys(const std::string& type, const std::string& begin);
  void Remove(const std::string& type, const std::string& key);

  // Work like those of `World`.
  void Keep();
  void Forget() { held_.clear(); }

 private:
  std::optional<KeptRecord> Load(const Type& type, const std::string& key);

  Store& store_;
  std::map<std::pair<std::string, std::string>, KeptRecord> held_;
};
