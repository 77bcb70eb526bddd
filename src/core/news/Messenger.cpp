/*
 * Keeps one table, shared by the whole program, from each event name to the chain of its
 * listeners. Joining creates the entry, and removing the last listener erases it. Sending looks up
 * the chain and calls a copy of it.
 */
#include "core/news/Messenger.h"

#include <algorithm>

std::unordered_map<std::string, Messenger::Chain> Messenger::eventTable;
std::vector<std::string> Messenger::permanentMessages;

void Messenger::AddListener(const std::string& eventType, CallbackDelegate handler)
{
  // An empty handler is ignored before the table is touched, so it creates no entry.
  if (handler) eventTable[eventType] += std::move(handler);
}

void Messenger::RemoveListener(const std::string& eventType, const CallbackDelegate& handler)
{
  const auto entry = eventTable.find(eventType);
  // Throws for a name without an entry, so ask `HasListener` first where a cleanup may have come
  // before.
  if (entry == eventTable.end()) {
    throw ListenerException("Attempting to remove listener for type \"" + eventType +
                            "\" but Messenger doesn't know about this event type.");
  }
  entry->second -= handler;
  if (entry->second.empty()) eventTable.erase(entry);
}

bool Messenger::HasListener(const std::string& eventType)
{
  const auto entry = eventTable.find(eventType);
  return entry != eventTable.end() && !entry->second.empty();
}

bool Messenger::Tell(const std::string& eventType, const Args& args)
{
  const auto entry = eventTable.find(eventType);
  // Nobody listening counts as success, since no listener has thrown.
  if (entry == eventTable.end()) return true;
  const Chain chain = entry->second;  // a copy, as a listener may change or remove the entry
  return chain.Tell(eventType, args);
}

size_t Messenger::ListenerCount()
{
  size_t count = 0;
  for (const auto& [name, chain] : eventTable) count += chain.size();
  return count;
}

void Messenger::MarkAsPermanent(const std::string& eventType)
{
  const bool isMarked =
      std::find(permanentMessages.begin(), permanentMessages.end(), eventType) != permanentMessages.end();
  if (!isMarked) permanentMessages.push_back(eventType);
}

void Messenger::Cleanup()
{
  // The list of permanent names itself stays, so a mark also holds for later cleanups.
  std::erase_if(eventTable, [](const auto& entry) {
    return std::find(permanentMessages.begin(), permanentMessages.end(), entry.first) ==
           permanentMessages.end();
  });
}
