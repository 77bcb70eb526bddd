#pragma once

#include <unordered_map>

#include "core/news/Proxy.h"

// How many of each item the player has bought so far; the price rises with that number. While the flower shop
// is being decorated, the chosen things count too.
class ItemLogsProxy : public Proxy<ItemLogsProxy>, public IProxy {
 public:
  void NewOrClear() override;
  void Init(const GameInitAck& ack) override;

  void AddLog(int itemDefId, int count) { bought_[itemDefId] += count; }
  void AddFakeLog(int itemDefId, int count) { tried_[itemDefId] += count; }
  void ClearFakeLogs() { tried_.clear(); }
  int GetCount(int itemDefId) const { return Of(bought_, itemDefId); }
  int GetFakeCount(int itemDefId) const { return Of(tried_, itemDefId); }

 private:
  using Counts = std::unordered_map<int, int>;
  static int Of(const Counts& counts, int itemDefId);

  Counts bought_, tried_;
};
