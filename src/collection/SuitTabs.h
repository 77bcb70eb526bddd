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

  // Chooses the suit `first`, else one in which something is ready, else the first. `onChosen` runs for each
  // choice of a suit that the player's level opens.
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

  std::vector<Tab> tabs;
  Delegate<void(const Suit&)> onChosen;
};
