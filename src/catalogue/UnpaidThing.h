#pragma once

#include "catalogue/GameDragDropThing.h"

class TouchItem;
class TownStay;

// A thing of the build shop that isn't paid yet. There is only one at a time. The rule is the same for all:
// who drags a thing out of the shop buys it by letting go of it where it fits. Who taps a thing, or lets go
// beside it, is asked first.
//
// If it was tapped, it waits in the town until the player says yes or no to its price. Meanwhile the player
// can drag it, tap another place for it, or move the map. If it was dragged to a place where it doesn't fit,
// it stays there until it is dragged on.
class UnpaidThing : public Component {
  REFLECTED
 public:
  using Buy = bool (*)(const PutItemPtr& item, const Grid& cell);  // returns false when it couldn't be bought

  // If the thing was dragged out of the shop, the shop opens again after the yes.
  static void Offer(const PutItemPtr& item, const Grid& cell, Buy buy, bool wasDragged = false);
  // Buys a thing that was dragged, at the place where the player has let go of it. Then the shop opens again,
  // if the player may build more of them. A path goes on by itself.
  static void PutDown(PutItemPtr item, Grid cell, Buy buy);
  // Leaves a thing that was dragged where it doesn't fit, beside the open build shop. If the player closes
  // the shop instead of dragging the thing on, it asks for its price.
  static void Leave(const PutItemPtr& item, const Grid& cell, Buy buy);
  static void Forget();   // removes it, as the player has taken another thing
  static bool EndDrag();  // removes it if it is just dragged; false when it isn't
  // Whether a window or a question has opened over the town. Then nobody sees what is put there.
  static bool IsTownCovered();
  static bool IsWaiting() { return static_cast<bool>(waiting_); }

 protected:
  void Update() override;
  void OnDestroy() override;
  void OnFocus(bool focused) override;

 private:
  static Ref<UnpaidThing> New(const PutItemPtr& item, const Grid& cell, Buy buy);
  static void BuyOne(PutItemPtr item, Grid cell, Buy buy);
  // Offers the next one of a row. If a path can't go on, it returns the reason. That is news only to a player
  // who goes on with it, not after a single piece.
  static std::string OfferNext(const PutItemPtr& item, Buy buy);
  Bounds Area() const;  // its cells and its picture
  void ShowBesideShop() const;
  void AwaitShop();
  void Ask();
  void Yes();
  void StressReason() const;
  void PutAt(const Grid& cell);
  void OnMapTapped(const Grid& cell);
  void TakeUp();
  Grid CellAtFinger() const;  // the first cell, when the finger holds the thing
  void Follow();
  void LetGo();
  void LeaveHere(bool isDropped);

  static inline Ref<UnpaidThing> waiting_;

  PutItemPtr item_;
  Buy buy_ = nullptr;
  Ref<GameDragDropThing> thing_;
  Ref<TouchItem> touch_;
  Grid cell_;
  Vec2 grip_;  // from the finger to the middle of the first cell
  bool isBesideShop_ = false;
  bool isDragged_ = false;   // from beside the shop to another place
  bool wasDragged_ = false;  // out of the shop
  Ref<TownStay> stay_;       // the stay in the town during which it waits
};
