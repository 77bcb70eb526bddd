#pragma once

#include "config/data/items.h"
#include "core/basics/Singleton.h"
#include "core/time/TownStay.h"
#include "map/things/PutItem.h"

// Decorates the flower shop with a wallpaper, a floor or a door. It begins when the piece is dragged out of
// the build shop and goes on with each tap. Owned pieces are placed at once. The price of the others is added
// up until the player says yes or no to all of them.
class DecorationRun : public SingletonProvider<DecorationRun> {
 public:
  void Begin(const PutItemPtr& piece);
  void Release(const Grid& cell);  // the cell at which the piece was shown
  void Cancel() { handleNo(); }

 private:
  void PaintMore(const Grid& tapped);
  bool IsOnWall(Vec2 point) const;  // whether a piece of wall shows there that can be painted now
  bool IsPainted() const;
  void doOneFakeBuy(const Delegate<void()>& undo);
  void Ask(int price);
  void handleYes();
  void handleNo();
  void End();

  PutItemPtr decoration;
  Ref<TownStay> stay_;  // none after the town was left
  const Module_item_storeConfig* storeCfg = nullptr;
  int decoratedTimes = 0, cost = 0;
};
