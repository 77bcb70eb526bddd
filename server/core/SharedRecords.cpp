/*
 * Holds shared records in memory from their first use and writes the changed ones back to the
 * store. `Find` looks among the held records before it loads one, and `Keep` saves those whose
 * JSON differs from what was last saved.
 */
#include "server/core/SharedRecords.h"

#include "platform/base/Log.h"

KeptRecord* SharedRecords::Find(const Type& type, const std::string& key, bool isWanted)
{
  const std::pair name(type.record().name, key);
  const auto held = held_.find(name);
  if (held != held_.end()) return &held->second;
  auto record = Load(type, key);
  if (!record && !isWanted) return nullptr;
  // A map doesn't move its entries, so the pointer stays valid until the record is removed or
  // forgotten.
  return &held_.emplace(name, std::move(record).value_or(KeptRecord())).first->second;
}

std::optional<KeptRecord> SharedRecords::Load(const Type& type, const std::string& key)
{
  const std::string& name = type.record().name;
  const auto saved = store_.LoadShared(name, key);
  if (!saved) return {};
  try {
    auto json = Json::Parse(*saved);
    if (!json) throw Json::Error("it isn't JSON");
    KeptRecord record(std::move(*json));
    // Reads the record now, so that one that doesn't fit its type is caught here and not at its
    // first use.
    record.Get(type);
    return record;
  } catch (const Json::Error& error) {
    Log::Write(Log::Level::Error, "the shared record " + name + " \"" + key + "\" is saved as -" + name +
                                      " now: " + error.what());
    store_.PutAside(name, key);
    return {};
  }
}

std::vector<std::string> SharedRecords::Keys(const std::string& type, const std::string& begin)
{
  Keep();  // save new records first, so that the store has their keys
  return store_.SharedKeys(type, begin);
}

void SharedRecords::Remove(const std::string& type, const std::string& key)
{
  // A held copy would still be found, and `Keep` could save it again.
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
