#pragma once

#include "collection/CollectorProxy.h"
#include "platform/widgets/GridLayout.h"

// The tabs of a window that shows one suit at a time.
class SuitTabs : public Component {
  REFLECTED
 public:
  using Suit = CollectorProxy::Suit;
  Ref<GridLayout> tabGrid;
  Ref<Object> tabItemTemp;

  // Chooses the suit `first`, else a suit with something to claim, else the first one. `onChosen` runs
  // whenever a suit is chosen. Suits above the player's level can't be chosen.
  void Open(CollectorProxy::SuitType type, int first, const Delegate<void(const Suit&)>& onChosen);
  void ShowTips();  // the red dots of suits with something to claim
  void Clear();

 private:
  struct Tab {
    const Suit* suit;
    Ref<Object> parts;
  };
  void Add(const Suit& suit);
  const Suit* FirstChoice(int wanted) const;
  void OnTabItemClick(int suitId);

  std::vector<Tab> tabs_;
  Delegate<void(const Suit&)> onChosen_;
};
