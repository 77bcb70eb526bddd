#pragma once

#include "config/data/items.h"
#include "core/Singleton.h"
#include "core/TownStay.h"
#include "map/PutItem.h"

// One time of painting the flower shop with a wall paper or a floor. It begins as the piece is dragged out of
// the build shop, and goes on with each tap. Pieces that are owned are put at once; the others are added up,
// until the player says yes or no to all of them.
class DecorationRun : public SingletonProvider<DecorationRun> {
 public:
  void Begin(const PutItemPtr& piece);
  void Release(Vec2 point);  // of the screen
  void Cancel() { handleNo(); }

 private:
  void PaintMore(const Grid& tapped);
  bool IsPainted() const;
  void doOneFakeBuy(const Delegate<void()>& undo);
  void Ask(int price);
  void handleYes();
  void handleNo();
  void End();

  PutItemPtr decoration;
  Ref<TownStay> stay;  // none when the town was left meanwhile
  const Module_item_storeConfig* storeCfg = nullptr;
  int decoratedTimes = 0, cost = 0;
};
