/*
 * Fills the counts of bought items from GameInitAck and reads them.
 */
#include "items/goods/ItemLogsProxy.h"

#include "core/news/SessionParts.h"
#include "net/GameInitAck.h"

REGISTER SessionParts::Holder(HolderPlace::ItemLogs, [] { return ItemLogsProxy::Automatic(); });

void ItemLogsProxy::NewOrClear()
{
  bought_.clear();
  tried_.clear();
}

// Adds to the counts, so NewOrClear must run before it is called again.
void ItemLogsProxy::Init(const GameInitAck& ack)
{
  for (const auto& [key, log] : ack.itemLogsList) {
    if (log) AddLog(log->itemDefId, log->count);
  }
}

int ItemLogsProxy::Of(const Counts& counts, int itemDefId)
{
  const auto found = counts.find(itemDefId);
  return found == counts.end() ? 0 : found->second;
}
