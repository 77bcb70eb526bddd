#include "server/core/SharedRecords.h"

#include <stdexcept>

KeptRecord* SharedRecords::Find(const std::string& type, const std::string& key, bool isWanted)
{
  const std::pair name(type, key);
  const auto held = held_.find(name);
  if (held != held_.end()) return &held->second;
  const auto saved = store_.LoadShared(type, key);
  if (!saved && !isWanted) return nullptr;
  auto json = saved ? Json::Parse(*saved) : Json();
  if (!json) throw std::runtime_error("a shared record can't be read: " + type + " " + key);
  return &held_.emplace(name, KeptRecord(std::move(*json))).first->second;
}

std::vector<std::string> SharedRecords::Keys(const std::string& type, const std::string& begin)
{
  Keep();  // save new records first, so that the store has their keys
  return store_.SharedKeys(type, begin);
}

void SharedRecords::Remove(const std::string& type, const std::string& key)
{
  held_.erase({type, key});
  store_.RemoveShared(type, key);
}

void SharedRecords::Keep()
{
  for (auto& [name, record] : held_) {
    if (!record.isChanged()) continue;
    record.Keep();
    store_.SaveShared(name.first, name.second, record.ToJson().ToText());
  }
}
