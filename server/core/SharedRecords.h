#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "server/core/KeptRecord.h"
#include "server/core/Store.h"

// What belongs to no single town: guilds, the market, chats, rankings. A record is found by its type and a
// key.
class SharedRecords {
 public:
  explicit SharedRecords(Store& store) : store_(store) {}

  // None when there is no such record, unless it is to be made.
  KeptRecord* Find(const std::string& type, const std::string& key, bool isWanted);
  std::vector<std::string> Keys(const std::string& type);  // from the oldest to the newest
  void Remove(const std::string& type, const std::string& key);

  // As a `World` does with towns.
  void Keep();
  void Forget() { held_.clear(); }

 private:
  Store& store_;
  std::map<std::pair<std::string, std::string>, KeptRecord> held_;
};
