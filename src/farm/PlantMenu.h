#pragma once

#include "config/data/ground.h"
#include "farm/FarmTouch.h"
#include "farm/PlantIconDisp.h"
#include "map/things/PutItem.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Toggle.h"

class GameDragDecorateItem;
class PlantTips;

// The menu of seeds for one kind of beds, sorted by colours and pages. A seed that is dragged out of it is
// sown on every empty bed that the finger passes, until there are no more seeds.
class PlantMenu : public Component {
  REFLECTED
 public:
  MEMBER_ENUM(MoveToDirection, ToRight = -1, Stationary = 0, ToLeft = 1)
  static constexpr int allColors = -1;

  std::vector<Ref<Toggle>> toggles;
  std::vector<int> colors;                // of the tabs: a colour number of the crop table, or `allColors`
  std::vector<Ref<PlantIconDisp>> icons;  // the icons of one page
  Ref<Panel> list;
  Ref<Object> LeftBtn, RightBtn;
  Ref<Label> PageNum;
  Ref<PlantTips> plantTips;
  Vec3 offvec;  // from the seed to its tip

  void Init(int landType);
  void FollowLesson();                      // shows the seed for which a lesson waits
  void Locating(int landType, int seedId);  // shows the page with this seed

 protected:
  void Awake() override;

 private:
  using Seeds = std::vector<const Vd_plant_cropConfig*>;

  Seeds SeedsOf(int color) const;
  int Pages() const;
  Ref<Object> ShowPageOf(int seedId);
  void OnTabItemClick(Object* button);
  void OnTabItemClick(int index);
  void onLeftBtnClicked() { scroll(tabIndex, MoveToDirection::ToLeft); }
  void onRightBtnClicked() { scroll(tabIndex, MoveToDirection::ToRight); }
  void updateBtns(bool left, bool right);
  void scroll(int tab, MoveToDirection direction);
  void OnFlowerItemClick(Object* icon, bool isPressed);
  void HideTips();
  void OnTap(Object* icon);
  void Explain(Object* icon);

  // Dragging a seed
  void hideArrowAndHUD(const Ref<Object>& icon, const PutItemPtr& item);
  void onDragOut(GameDragDecorateItem* icon, const PutItemPtr& item);
  void onPlantContinually(GameDragDecorateItem* icon, Vec2 touch, const PutItemPtr& item);
  void handleOnPut(GameDragDecorateItem* icon, Object* surface, const PutItemPtr& item);
  void tryToDropThing(GameDragDecorateItem* icon, const PutItemPtr& item, Vec2 point);
  void OfferSeed(const PutItemPtr& item, Vec2 point, const Grid& bed);
  // Only for scripts: the number beside the dragged seed.
  Ref<Label> countHUD() const { return dragged_ ? dragged_->HUD : Ref<Label>(); }

  Seeds seeds_;  // on the tab that is shown
  int landType = 0, tabIndex = 0, pageIndex = 0;
  FarmTouch finger_;
  Ref<PlantIconDisp> dragged_;
  int countAvailable = 0;  // how many of the dragged seed are left
  bool isQuckBuy = false;  // there was no seed at the start, so each bed offers to buy one
  bool isBuying_ = false;
  bool hasLeftList_ = false;  // the finger with the seed
};
