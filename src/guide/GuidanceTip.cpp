#include "guide/GuidanceTip.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "catalogue/GameDragDropItem.h"
#include "catalogue/UnpaidThing.h"
#include "config/ConfigManagerExt.h"
#include "config/TextOf.h"
#include "engine/messages/WhyNot.h"
#include "engine/tools/Words.h"
#include "engine/windows/OpenPanelManager.h"
#include "guide/DragGoal.h"
#include "guide/GuideTrigger.h"
#include "guide/InstructorGuidance.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "platform/input/TouchCamera.h"
#include "platform/scene/Camera.h"
#include "platform/tween/ValueTween.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"
#include "production/workshops/BuidlingSlotItemDataWrap.h"
#include "production/workshops/BuildingWorkmenPanel.h"
#include "ui/drag/DragHint.h"

REFLECT(GuidanceTip, Component, TipLableOffset, TipLabel, Bubble, Tail, Face, Speech, Arrow, Root, Mask,
        ToRight, ToLeft, Drag)

namespace {

// Where this product of a workshop can be dropped.
Ref<Object> FreeTray(const Object& product)
{
  const auto panel = product.GetInParents<BuildingWorkmenPanel>();
  if (!panel) return {};
  const auto trays = panel->SlotList->object()->GetInChildren<BuidlingSlotItemDataWrap>(false);
  const auto free = std::ranges::find_if(trays, [](const auto& tray) { return tray->isFree(); });
  return free == trays.end() ? Ref<Object>() : (*free)->object();
}

// Whether the player has scrolled a list so far that this widget is outside.
bool IsScrolledAway(const Object& widget)
{
  for (Ref<Object> at = widget.parent(); at; at = at->parent()) {
    const auto panel = at->Get<Panel>();
    if (panel && panel->clips && !panel->clipRect().Contains(at->ToLocal(widget.position()).xy()))
      return true;
  }
  return false;
}

}  // namespace

// In the first lessons all other touches are blocked. June's text jumps then, as it tells what to do. A
// message would cover it.
void GuidanceTip::Awake()
{
  EventListener::Get(*Mask->object())->onPress += {this, [this](Object*, bool isPressed) {
                                                     if (!isPressed) return;
                                                     using enum ValueTween::Kind;
                                                     WhyNot::Answer(Speech.get());
                                                     ValueTween::Write(*Speech, Scale, {1.2f, 1.2f, 1, 0});
                                                     ValueTween::Begin(*Speech, Scale, 0.5f, {1, 1, 1, 0});
                                                   }};
}

void GuidanceTip::Set(const BeginnerGuidance::Row& guide, const Ref<Object>& target,
                      const Ref<InstructorGuidance>& june)
{
  Reset();
  if (!guide->tagPositionValues.empty()) june_ = june;
  const Ref<Object> root = Ui::root();
  const Ref<Object> fretwork = guide->fretwork.empty() || !root ? Ref<Object>() : root->Find(guide->fretwork);
  target_ = fretwork ? fretwork : target;
  first_ = guide->endTargets.empty() ? "" : guide->endTargets.front();
  window_ = guide->endUIPanel;
  SetWords(guide);
  if (fretwork) Lift(fretwork);
  if (dark_ < 0) dark_ = Mask->color.a;
  Mask->color.a = guide->tagPositionValues.empty() ? dark_ : 0;
  object()->SetActive(true);
  Follow();
}

// Finds the place for this widget, so that the hand shows where it fits on every screen.
void GuidanceTip::FindGoal()
{
  const auto goal = target_ ? DragGoal::For(*target_) : std::nullopt;
  if (!goal) return;
  goal_ = goal->finger;
  constexpr Vec2 besideTheShop(100, 20);
  if (target_->Get<GameDragDropItem>() && !UnpaidThing::IsWaiting())
    InstructorGuidance::LookAt(Vec3(goal->middle), besideTheShop);
}

// In the table the first three numbers are the place of the text. The next two are the direction in which the
// hand drags.
void GuidanceTip::SetWords(const BeginnerGuidance::Row& guide)
{
  hasWords_ = !guide->tipUiGuide.empty();
  TipLabel->SetText(hasWords_ ? TextOf(guide->tipUiGuide) : "");
  const auto at = [&](size_t i) {
    return i < guide->tipUiPositions.size() ? static_cast<float>(guide->tipUiPositions[i]) : 0;
  };
  position_ = {at(0), at(1), at(2)};
  wanted_ = position_.x == 0 && position_.y > 0 ? Side::Above : guide->isTipUiFlip ? Side::Right : Side::Left;
  Turn(wanted_);
  MoveHand({at(3), at(4), 0});
}

void GuidanceTip::Turn(Side side)
{
  constexpr float edge = 18, lowest = 96;
  side_ = side;
  if (widest_ == 0) widest_ = TipLabel->width;
  Words::Balance(TipLabel->width, widest_, [this] { return TipLabel->textSize().y; });
  const Vec2 words = words_ = TipLabel->textSize();
  const auto face = static_cast<float>(Face->width);
  Bubble->width = static_cast<int>(words.x + face + 3 * edge);
  Bubble->height = static_cast<int>(std::max(lowest, words.y + 2 * edge));
  const auto width = static_cast<float>(Bubble->width);
  const float gap = TipLableOffset - edge;
  const float way = side == Side::Above ? 0 : side == Side::Right ? 1 : -1;
  if (side == Side::Above) {
    Speech->localPosition = {0, gap + static_cast<float>(Bubble->height) / 2, 0};
    Bubble->object()->localPosition.x = 0;
    Face->object()->localPosition.x = edge + (face - width) / 2;
    TipLabel->object()->localPosition = {2 * edge + face - width / 2, 0, 0};
  } else {
    Speech->localPosition = {};
    Bubble->object()->localPosition.x = way * (gap + width / 2);
    Face->object()->localPosition.x = way * (TipLableOffset + words.x + edge + face / 2);
    // The label may be wider than its text, so only its left edge can be relied on.
    TipLabel->object()->localPosition = {way * TipLableOffset - (way < 0 ? words.x : 0), 0, 0};
  }
  Tail->object()->localPosition = side == Side::Above ? Vec3(0, gap, 0) : Vec3(way * gap, 0, 0);
  Tail->object()->localRotation.z = -90 * way;
  Root->localPosition = {side == wanted_ ? position_.x : -position_.x, position_.y, position_.z};
}

void GuidanceTip::MoveHand(Vec3 way)
{
  for (const auto& animator : {ToRight, ToLeft, Drag}) animator->ResetToInitialState();
  const bool isRight = wanted_ == Side::Right;
  Arrow->flip = isRight ? Sprite::Flip::Horizontal : Sprite::Flip::None;
  if (way != Vec3()) {
    Drag->Animate({}, way);
  } else {
    (isRight ? ToLeft : ToRight)->Play();
  }
}

// The camera may move, and the widget with it. The player may fill the first tray.
void GuidanceTip::LeadHand()
{
  auto end = june_ ? june_->MiddleOfLight() : std::nullopt;
  if (const auto tray = FreeTray(*target_)) end = tray->position();
  const auto town =
      goal_ && TouchCamera::main() ? TouchCamera::main()->object()->Get<Camera>() : Ref<Camera>();
  if (town) end = Ui::camera()->ViewportToWorld(town->WorldToViewport(Vec3(*goal_)));
  if (!end) return;
  Drag->TargetPosition = object()->ToLocal(*end);
  Drag->TargetPosition.z = 0;
}

bool GuidanceTip::Fits(Side side) const
{
  const float away = std::abs(position_.x) + TipLableOffset + static_cast<float>(Bubble->width);
  const Rect view = Ui::camera()->view();
  const float x = object()->position().x;
  return side == Side::Right ? x + away < view.right() : x - away > view.x;
}

// Shows the widget above the dark mask, by giving it a panel of its own.
void GuidanceTip::Lift(const Ref<Object>& fretwork)
{
  constexpr int overAll = 10000;
  hole_ = fretwork->Get<Collider>();
  lastPanel = fretwork->Add<Panel>();
  lastPanel->depth = overAll;
  dragItem = fretwork->Get<DragScroll>();
  if (!dragItem) dragItem = fretwork->Add<DragScroll>();
  dragItemDragable = dragItem->enabled();
  dragItem->SetEnabled(false);
}

void GuidanceTip::Reset()
{
  if (lastPanel) lastPanel->DestroyNow();
  if (dragItem) dragItem->SetEnabled(dragItemDragable);
  CancelCalls({this, &GuidanceTip::FindGoal});
  wasSeen_ = false;
  readsUntil_ = 0;
  target_ = {};
  june_ = {};
  goal_ = {};
  hole_ = {};
  lastPanel = {};
  dragItem = {};
  for (const auto& animator : {ToRight, ToLeft, Drag}) animator->ResetToInitialState();
  object()->SetActive(false);
}

void GuidanceTip::LateUpdate()
{
  Follow();
}

void GuidanceTip::Follow()
{
  const bool isSeen = IsSeen();
  // The player may open the window again somewhere else in the town. Another window was closed for this one,
  // and the camera goes back from it first.
  if (std::exchange(wasSeen_, isSeen) != isSeen) {
    const Delegate<void()> find(this, &GuidanceTip::FindGoal);
    isSeen ? CallLater(0.6f, find) : CancelCalls(find);
  }
  // A thing that was put where it doesn't fit tells the reason, and the text would hide that.
  for (const auto& part : {Speech, Tail->object()}) part->SetActive(!UnpaidThing::IsWaiting());
  Root->SetActive(isSeen && hasWords_ && !IsInTheWay());
  // Hidden while the player touches the screen.
  Arrow->color.a = isSeen && hasWords_ && Input::touches.empty() ? 1 : 0;
  // Without a widget that can be touched there must be no mask, as it blocks all other touches.
  const bool isDark = isSeen && hole_ && hole_->isOn();
  Mask->object()->SetActive(isDark);
  if (!isSeen) return;
  const Object& shown = *Shown();
  const auto place = shown.Get<Collider>();
  object()->SetPosition(place ? shown.ToWorld(place->localBounds().center()) : shown.position());
  LeadHand();
  if (hasWords_) StayOnScreen();
  if (isDark) Mask->object()->Get<Collider>()->hole = PlaceOf(*hole_);
}

// The list is filled again each time its window opens, so what is first there must be looked up.
Ref<Object> GuidanceTip::Shown() const
{
  const auto button = target_ ? target_->Get<Collider>() : Ref<Collider>();
  const bool isGray = button && !button->enabled();
  return isGray && !first_.empty() ? Ui::root()->Find(first_) : target_;
}

// Another window may lie over the widget, for example one that says what is missing.
bool GuidanceTip::IsSeen() const
{
  const bool isCovered = !window_.empty() && OpenPanelManager::Instance()->IsCovered(window_);
  const Ref<Object> shown = Shown();
  return shown && shown->activeInScene() && !isCovered && !IsScrolledAway(*shown);
}

// The player does already what the text says, and needs to see what is below it. The player may also have
// tapped another widget that ends the step, and reads its tip.
bool GuidanceTip::IsInTheWay()
{
  const Ref<Object> shown = Shown();
  bool isHeld = false;
  for (const Touch& touch : Input::touches) {
    bool isOther = false;
    for (const Object* at = touch.target; at && !isHeld; at = at->parent().get()) {
      isHeld = at == shown.get();
      isOther = isOther || at->Get<GuideTrigger>();
    }
    if (isOther && !isHeld) readsUntil_ = Clock::realTime + DragHint::readingTime;
  }
  return isHeld || Clock::realTime < readsUntil_;
}

// If the text would leave the screen, it moves to the other side, or up.
void GuidanceTip::StayOnScreen()
{
  constexpr float edge = 12;
  if (TipLabel->textSize() != words_) Turn(side_);  // on some screens the letters are a little wider
  const Rect view = Ui::camera()->view();
  if (wanted_ == Side::Above) {
    const float x = Root->position().x, half = static_cast<float>(Bubble->width) / 2 + edge;
    Speech->localPosition.x = std::clamp(x, view.x + half, std::max(view.x, view.right() - half)) - x;
    return;
  }
  const Side other = wanted_ == Side::Left ? Side::Right : Side::Left;
  const Side side = Fits(wanted_) || !Fits(other) ? wanted_ : other;
  if (side != side_) Turn(side);
  const float low = Root->position().y - static_cast<float>(Bubble->height) / 2;
  Speech->localPosition.y = std::max(0.0f, view.y + edge - low);
}

Rect GuidanceTip::PlaceOf(const Collider& collider) const
{
  const Bounds own = collider.localBounds();
  Bounds place;
  for (const Vec3 corner : {own.min, own.max, Vec3(own.min.x, own.max.y, 0), Vec3(own.max.x, own.min.y, 0)})
    place.Add(Mask->object()->ToLocal(collider.object()->ToWorld(corner)));
  return {place.min.x, place.min.y, place.size().x, place.size().y};
}
