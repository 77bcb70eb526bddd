#pragma once

#include "map/GameDragDropThing.h"

class TouchItem;
class TownStay;

// A thing out of the build shop that was tapped instead of dragged, or let go where it doesn't fit. It waits
// in the town until the player says yes or no to its price. Meanwhile a finger can take it along, a tap on
// the map calls it there, and the map may be moved. Of what is put in runs, such as paths and fences, the
// next piece waits after each yes. There is one at a time.
class UnpaidThing : public Component {
  REFLECTED
 public:
  using Buy = bool (*)(const PutItemPtr& item, const Grid& cell);  // false when it couldn't be had

  static void Offer(const PutItemPtr& item, const Grid& cell, Buy buy, const Grid& step = {0, -1});
  // Beside the build shop, which is open: it asks for its price when that closes.
  static void Leave(const PutItemPtr& item, const Grid& cell, Buy buy);
  static void Forget();  // the player has taken another one

 protected:
  void Update() override;
  void OnDestroy() override;

 private:
  static Ref<UnpaidThing> New(const PutItemPtr& item, const Grid& cell, Buy buy);
  void Show(Vec2 offset) const;
  void AwaitShop();
  void Ask();
  void Yes();
  void OfferNext() const;
  void PutAt(const Grid& cell);
  void OnMapTapped(const Grid& cell);
  void TakeUp();
  void Follow();
  void LetGo();

  static inline Ref<UnpaidThing> waiting_;

  PutItemPtr item_;
  Buy buy_ = nullptr;
  Ref<GameDragDropThing> thing_;
  Ref<TouchItem> touch_;
  Grid cell_;
  Grid grip_;         // from there to the cell under the finger
  Grid step_{0, -1};  // in which direction a run goes on
  bool isBesideShop_ = false;
  Ref<TownStay> stay_;  // in which it waits there
};
