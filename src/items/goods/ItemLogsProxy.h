#pragma once

#include <unordered_map>

#include "core/news/Proxy.h"

// How many of each item the player has bought so far; the price rises with that number. While the flower shop
// is being decorated, the chosen things count too.
class ItemLogsProxy : public Proxy<ItemLogsProxy>, public IProxy {
 public:
  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  void AddLog(int itemDefId, int count) { bought[itemDefId] += count; }
  void AddFakeLog(int itemDefId, int count) { tried[itemDefId] += count; }
  void ClearFakeLogs() { tried.clear(); }
  int GetCount(int itemDefId) const { return Of(bought, itemDefId); }
  int GetFakeCount(int itemDefId) const { return Of(tried, itemDefId); }

 private:
  using Counts = std::unordered_map<int, int>;
  static int Of(const Counts& counts, int itemDefId);

  Counts bought, tried;
};
