#pragma once

#include "catalogue/GameDragDropThing.h"

class TouchItem;
class TownStay;

// A thing of the build shop that isn't paid yet. There is only one at a time. The rule is the same for all:
// who drags a thing out of the shop buys it by letting go of it where it fits. Who taps a thing, or lets go
// beside it, is asked first.
//
// If it was tapped, it waits in the town until the player says yes or no to its price. Meanwhile he can drag
// it, tap another place for it, or move the map. If it was dragged to a place where it doesn't fit, it stays
// there until he drags it on.
class UnpaidThing : public Component {
  REFLECTED
 public:
  using Buy = bool (*)(const PutItemPtr& item, const Grid& cell);  // returns false when it couldn't be bought

  static void Offer(const PutItemPtr& item, const Grid& cell, Buy buy, const Grid& step = {0, -1});
  // Buys a thing that was dragged, at the place where the player has let go of it.
  static void PutDown(const PutItemPtr& item, const Grid& cell, Buy buy);
  // Leaves a thing that was dragged where it doesn't fit, beside the open build shop. If the player closes
  // the shop instead of dragging the thing on, it asks for its price.
  static void Leave(const PutItemPtr& item, const Grid& cell, Buy buy);
  static void Forget();   // removes it, as the player has taken another thing
  static bool EndDrag();  // removes it if it is just dragged; false when it isn't
  static bool IsWaiting() { return static_cast<bool>(waiting_); }

 protected:
  void Update() override;
  void OnDestroy() override;
  void OnFocus(bool focused) override;

 private:
  static Ref<UnpaidThing> New(const PutItemPtr& item, const Grid& cell, Buy buy);
  // After a piece of a path or fence was bought, this offers the next one beside it, in the direction `step`
  // or so that the row goes on. If there can't be a next piece, it returns the reason. That is news only to a
  // player who goes on with a row, not after a single piece. A tree or lamp is offered again as far away as
  // the last one was from the one before it, if the player can pay it. Most other things aren't offered
  // again.
  static std::string BuyOne(const PutItemPtr& item, const Grid& cell, Buy buy, const Grid& step = {0, -1});
  static std::string OfferNext(const PutItemPtr& item, const Grid& cell, Buy buy, const Grid& step);
  void ShowBeside(Vec2 window) const;
  void ShowBesideShop() const;
  void AwaitShop();
  void Ask();
  void Yes();
  void StressReason() const;
  void PutAt(const Grid& cell);
  void FollowRow();
  void OnMapTapped(const Grid& cell);
  void TakeUp();
  void Follow();
  void LetGo();
  void LeaveHere(bool isDropped);

  static inline Ref<UnpaidThing> waiting_;

  PutItemPtr item_;
  Buy buy_ = nullptr;
  Ref<GameDragDropThing> thing_;
  Ref<TouchItem> touch_;
  Grid cell_;
  Vec2 grip_;         // from the finger to the middle of the first cell
  Grid step_{0, -1};  // where the next piece is offered
  Grid before_;       // where the piece before this one stands
  bool isBesideShop_ = false;
  bool isDragged_ = false;  // from beside the shop to another place
  bool isAside_ = false;    // the finger has left it behind
  Ref<TownStay> stay_;      // the stay in the town during which it waits
};
