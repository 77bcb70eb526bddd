/*
 * Runs the bar from opening to answer. `OnOpen` resets the state and hands its arguments to
 * `SetUIInfo`, which picks the visible part, stores the callbacks and starts the ring or places
 * the buttons. The ring is a coroutine that follows the thing and calls back when it is full,
 * while the buttons change the thing and send a request. A question about a purchase ends in
 * `CloseWith` when it is answered, or directly in `onClose` when something else shuts the bar;
 * `isSelfClose` tells these apart.
 */
#include "map/things/ManipulateUI.h"

#include <algorithm>
#include <cmath>

#include "config/TextOf.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/tools/UILabelX.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/BlockProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/LevelUnlockTip.h"
#include "map/ground/MapCtrller.h"
#include "map/things/BuildingRotateReq.h"
#include "map/things/BuildingTakeBackReq.h"
#include "map/things/ThingCtrller.h"
#include "platform/base/Clock.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"

REFLECT(ManipulateUI, UIBasePanel, Duration, ProgressCover, ToolBoxBkgnd, RotateBtn, RecycleBtn,
        TypeGameObject, CostLabel, CostNum, CostIcon, Pointer, m_ArrayOffsetPos, Left_Pos, Right_Pos,
        HandleYes, HandleNo)

namespace {

constexpr float aboveThing = 72;  // from the top of its picture to the middle of the box
constexpr float buttonRoom = 84;  // width of the box for each button

// The nearest place at which a part of this size is completely on the screen.
Vec3 OnScreen(const Object& part, const Sprite& size, Vec3 place)
{
  const Vec3 low = Ui::ScreenToParent({0, 0}, part);
  const Vec3 high =
      Ui::ScreenToParent({static_cast<float>(Screen::width), static_cast<float>(Screen::height)}, part);
  const auto halfWidth = static_cast<float>(size.width / 2), halfHeight = static_cast<float>(size.height / 2);
  // Works in the coordinates of the parent, like `localPosition`. If the screen reaches from x =
  // -400 to 400 and the part is 100 wide, x is kept between -350 and 350, so 390 becomes 350. For
  // a part wider than the screen the upper limit wins.
  return {std::min(std::max(place.x, low.x + halfWidth), high.x - halfWidth),
          std::min(std::max(place.y, low.y + halfHeight), high.y - halfHeight), 0};
}

// The first picture shows the thing itself. The others are bubbles and dust, which move.
Vec3 PictureTop(const Object& thing)
{
  Bounds picture;
  // The position of the thing is included first, so there is a usable point even if no picture is
  // found.
  picture.Add(thing.position());
  const auto shown = thing.GetInChildren<Renderer>(false);
  if (!shown.empty()) picture.Add(shown.front()->bounds());
  return picture.max;
}

int UserId()
{
  const auto user = UserDataManager::Automatic()->user;
  return user ? user->userId : 0;
}

}  // namespace

void ManipulateUI::InitPanel()
{
  UIBasePanel::InitPanel();
  RotateBtn->onClick = {this, &ManipulateUI::handleRotate};
  RecycleBtn->onClick = {this, &ManipulateUI::handleRecycle};
}

void ManipulateUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // `CloseUnused` is static and finds the bar through this pointer.
  LevelUnlockTip::manipulateUI = this;
  isContinually = isSelfClose = false;
  noCallback = {};  // after "yes" to painted cells it is still there, and `onClose` would call it
  stay_ = TownStay::Now();
  SetUIInfo(args);
}

void ManipulateUI::SetUIInfo(const Args& info)
{
  // Too few arguments leave the bar as it was, and this holds for `HideUI` too. The types check
  // for their further arguments below, after the visible part has been switched.
  if (info.size() < 4) return;
  viewType = static_cast<ManipulateType>(info[0].As<int>());
  SwitchTypeView(info[0].As<int>());
  switch (viewType) {
    case ManipulateType::PressTime:
      if (info.size() < 6) return;
      TakeThing(info);
      updateToolBox(false, false);
      // An earlier ring must stop first, or two routines would move and fill the same one.
      StopRoutine(co);
      if (fromThingCallback) StartRoutine(co = playAnim());
      return;
    case ManipulateType::ToolBox:
      if (info.size() < 6) return;
      TakeThing(info);
      // Here the callback runs at once, while `PressTime` keeps it until the ring is full.
      fromThingCallback();
      updateToolBox(isRotate, isRecycle);
      if (!isRotate && !isRecycle) Close();  // it shows nothing, but others would wait for its end
      return;
    case ManipulateType::BuyItem:
      if (info.size() < 5) return;
      // Hidden until `PointAt` gives it a place, so it doesn't show where the last question
      // pointed.
      Pointer->SetActive(false);
      yesCallback = info[2].As<Action>();
      noCallback = info[3].As<Action>();
      isContinually = info[4].As<bool>();
      pauseAfterYes_ = info.size() > 5 ? info[5].As<double>() : 0;
      if (const auto cost = info[1].As<std::shared_ptr<EntityData>>()) {
        UpdateCost(*cost);
        setCostIcon(*cost);
      }
      return;
    case ManipulateType::HideUI:
      return updateToolBox(false, false);
  }
}

void ManipulateUI::SwitchTypeView(int index)
{
  // An index outside the list changes nothing, so the part shown before stays.
  if (index < 0 || index >= static_cast<int>(TypeGameObject.size())) return;
  for (size_t i = 0; i < TypeGameObject.size(); i++) {
    if (TypeGameObject[i]) TypeGameObject[i]->SetActive(static_cast<int>(i) == index);
  }
}

// The caller must have made sure that there are six arguments. The one at index 2, whether the
// thing may move, isn't used here.
void ManipulateUI::TakeThing(const Args& info)
{
  tCtrller = info[1].As<Ref<ThingCtrller>>();
  isRotate = info[3].As<bool>();
  isRecycle = info[4].As<bool>();
  fromThingCallback = info[5].As<Action>();
}

// The ring

Vec2 ManipulateUI::ThingOnScreen() const
{
  return MapCtrller::I->tkCam->WorldToScreen(tCtrller->object()->position()).xy();
}

Routine ManipulateUI::playAnim()
{
  if (!tCtrller) co_return;
  const Ref<Object> ring = ProgressCover->object()->parent();
  ring->SetActive(true);
  const double start = Clock::realTime;
  // The ring is above the finger and stays at the same place of the thing while the map moves.
  const Vec2 grip = Input::AveragePosition() - ThingOnScreen();
  // Thing and map are tested again in each frame, because either can go away while the routine
  // waits.
  while (tCtrller && MapCtrller::I) {
    const auto time = static_cast<float>(Clock::realTime - start);
    ProgressCover->fillAmount = std::min(1.0f, time / Duration);
    // Ends a hundredth of a second early: with a `Duration` of 0.3 the ring counts as full from
    // 0.29 seconds.
    if (time >= Duration - 0.01f) break;
    // `grip` is the distance from thing to finger at the start. With the finger at (300, 200) and
    // the thing at (280, 150) it is (20, 50). If the map then moves the thing to (180, 150), the
    // ring is placed from (200, 200).
    ring->localPosition =
        OnScreen(*ring, *ProgressCover, Ui::ScreenToParent(ThingOnScreen() + grip, *ring) + m_ArrayOffsetPos);
    co_await Frame();
  }
  ring->SetActive(false);
  ProgressCover->fillAmount = 0;
  // The member is emptied before the call, so a callback that fills it again keeps its new value.
  std::exchange(fromThingCallback, {})();
  SoundFX::Instance()->PlayFx(Sound::Sound_TimeMax);
}

// A stopped routine never reaches its own last lines, so the ring is emptied and hidden here.
// `onClose` passes false because the bar is closing already.
void ManipulateUI::StopEntering(bool close)
{
  StopRoutine(co);
  ProgressCover->fillAmount = 0;
  ProgressCover->object()->parent()->SetActive(false);
  if (close) Close();
}

// The buttons of a thing

void ManipulateUI::updateToolBox(bool canRotate, bool canRecycle)
{
  const bool hasBoth = canRotate && canRecycle;
  RotateBtn->object()->SetActive(canRotate);
  RecycleBtn->object()->SetActive(canRecycle);
  RotateBtn->object()->localPosition.x = hasBoth ? Right_Pos : 0;
  RecycleBtn->object()->localPosition.x = hasBoth ? Left_Pos : 0;
  ToolBoxBkgnd->object()->SetActive(canRotate || canRecycle);
  // Two buttons need 2 * 84 + 8 = 176, one needs 84 + 8 = 92. A single button stands in the
  // middle, at x = 0.
  ToolBoxBkgnd->width = static_cast<int>(hasBoth ? 2 * buttonRoom + 8 : buttonRoom + 8);
  if ((canRotate || canRecycle) && tCtrller && tCtrller->Item()) PlaceToolBox();
}

// Above the thing, but always inside the screen.
void ManipulateUI::PlaceToolBox()
{
  Object& box = *ToolBoxBkgnd->object();
  // Above the middle of its cells. The middle of its picture would move too far when it turns.
  const float middle = tCtrller->GetTopScreenPosByGrid().x;
  const float top = MapCtrller::I->tkCam->WorldToScreen(PictureTop(*tCtrller->object())).y;
  const Vec3 place = Ui::ScreenToParent({middle, top}, box);
  box.localPosition = OnScreen(box, *ToolBoxBkgnd, {place.x, place.y + aboveThing});
}

// Keep it above the thing while the player zooms.
void ManipulateUI::LateUpdate()
{
  const bool isShown = ToolBoxBkgnd->object()->activeInScene();
  if (isShown && tCtrller && tCtrller->Item() && MapCtrller::I) PlaceToolBox();
}

void ManipulateUI::handleRotate(Object*)
{
  const PutItemPtr item = tCtrller ? tCtrller->Item() : nullptr;
  if (!item) return;
  // Must be read before the turn, which changes the item itself. The comparison below then tells
  // `Resort` whether the covered cells changed, and the request carries the new end and
  // orientation.
  const Grid end = item->endGrid();
  tCtrller->OnSetOrient(item->Rotate());
  tCtrller->Resort(!(item->endGrid() == end));
  std::make_shared<BuildingRotateReq>(
      UserId(), item->startGrid(), item->endGrid(),
      BlockProxy::Automatic()->GetBlockIdsByGrids(item->startGrid(), item->endGrid()), item->layer(),
      item->orient())
      ->Do();
  SoundFX::Instance()->PlayFx(Sound::Sound_AdjustDirection);
}

void ManipulateUI::handleRecycle(Object*)
{
  if (const PutItemPtr item = tCtrller ? tCtrller->Item() : nullptr) {
    const auto* row = item->buidlingInfo ? item->buidlingInfo->buildingConfig : nullptr;
    std::make_shared<BuildingTakeBackReq>(UserId(), item->startGrid(), item->layer(), row)->Do();
    ItemProxy::Automatic()->AddItem(item->itemDefId(), 1);
    // One cell can hold things on several layers, so type, first cell and layer together say which
    // one goes.
    MapCtrller::I->DestroyAndRemoveThing(item->type(), item->startGrid(), item->layer());
    SoundFX::Instance()->PlayFx(Sound::UI_FurnitureRecover);
  }
  Close();
}

void ManipulateUI::CloseUnused()
{
  constexpr double aWhile = 4;
  const Ref<ManipulateUI> bar = LevelUnlockTip::manipulateUI;
  const bool hasButtons = bar && bar->isOn() && bar->viewType == ManipulateType::ToolBox;
  // Only the buttons time out, after more than 4 seconds without a touch. A question about a
  // purchase stays open.
  if (hasButtons && Clock::realTime - Input::lastTouch > aWhile) bar->Close();
}

// A purchase

void ManipulateUI::UpdateCost(const EntityData& cost)
{
  UILabelX::WhiteText(CostLabel, TextOf("common_confirm_cost"));
  (cost.bOk() ? UILabelX::WhiteText : UILabelX::RedText)(CostNum, std::to_string(cost.count));
}

void ManipulateUI::setCostIcon(const EntityData& cost)
{
  if (cost.itemInfo) CostIcon->spriteName = ID::IIcon(cost.itemDefId);
}

void ManipulateUI::PointAt(Vec2 screenPoint)
{
  if (viewType != ManipulateType::BuyItem) return;
  constexpr float above = 28, jump = 12, perSecond = 6;
  // The absolute value keeps the hop between 0 and 12, so the arrow is 28 to 40 above the point.
  // It depends on the clock alone, so the arrow moves only if this is called again and again.
  const float hop = std::abs(std::sin(static_cast<float>(Clock::realTime) * perSecond)) * jump;
  Pointer->SetActive(true);
  Pointer->localPosition = Ui::ScreenToParent(screenPoint, *Pointer) + Vec3(0, above + hop, 0);
}

void ManipulateUI::OnLevelUnlockOpened()
{
  constexpr size_t purchase = static_cast<size_t>(ManipulateType::BuyItem);
  // `viewType` keeps its value after the bar has closed, so only the visible object shows that a
  // question is really open.
  const bool isAsking = purchase < TypeGameObject.size() && TypeGameObject[purchase] &&
                        TypeGameObject[purchase]->activeInScene();
  if (isAsking) CloseWith(yesCallback);
}

void ManipulateUI::HandleYes(Object* button)
{
  // Comes before the callback, which may ask the next question and so replace `pauseAfterYes_`.
  if (button) Ui::ShowsNew(*button, pauseAfterYes_);
  CloseWith(yesCallback);
}

void ManipulateUI::HandleNo(Object*)
{
  CloseWith(noCallback);
}

void ManipulateUI::CloseWith(Action& action)
{
  // `OnOpen` sets this back to false, which is how the test below notices a new question. While it
  // is true, `onClose` doesn't treat the closing as an interruption.
  isSelfClose = true;
  std::exchange(action, {})();
  if (isSelfClose) Close();  // otherwise the callback has opened the bar again, with the next question
}

// When something else closes the bar, that means "no". Unless `isContinually` is set, `noCallback` is called
// in every case.
void ManipulateUI::onClose()
{
  StopEntering(false);
  if (!isSelfClose && viewType == ManipulateType::BuyItem && noCallback) {
    // The player is told only if the stay in which the question was asked still lasts and the
    // thing was more than an offer.
    const bool wasWanted = MapCtrller::I && !MapCtrller::I->isOnlyOffered;
    if (stay_ && wasWanted) Tell::Message("place_hint_unpaid");
    std::exchange(noCallback, {})();
  }
  UIBasePanel::onClose();
  // After a "no" or an interruption the member is already empty, so the callback doesn't run
  // twice. After a "yes" it still holds the callback, which runs here unless the player may go on
  // buying.
  if (!isContinually) std::exchange(noCallback, {})();
}
