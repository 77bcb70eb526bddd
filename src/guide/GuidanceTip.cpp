#include "guide/GuidanceTip.h"

#include <algorithm>
#include <cmath>

#include "config/ConfigManagerExt.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Camera.h"
#include "platform/widgets/Ui.h"

REFLECT(GuidanceTip, Component, TipLableOffset, TipLabel, Bubble, Face, Arrow, Root, Mask, ToRight, ToLeft)

void GuidanceTip::Set(const BeginnerGuidance::Row& guide, const Ref<Object>& target)
{
  Reset();
  const Ref<Object> root = Ui::root();
  const Ref<Object> fretwork = guide->fretwork.empty() || !root ? Ref<Object>() : root->Find(guide->fretwork);
  target_ = fretwork ? fretwork : target;
  if (!target_ && root) target_ = root->Find(guide->endTargetDisplay);
  if (!target_) return;
  SetWords(guide);
  if (fretwork) Lift(fretwork);
  object()->SetActive(true);
  Follow();
}

void GuidanceTip::SetWords(const BeginnerGuidance::Row& guide)
{
  hasWords_ = !guide->tipUiGuide.empty();
  TipLabel->SetText(hasWords_ ? ConfigManagerExt::GetTextByConfigId(guide->tipUiGuide) : "");
  const auto at = [&](size_t i) {
    return i < guide->tipUiPositions.size() ? static_cast<float>(guide->tipUiPositions[i]) : 0;
  };
  position_ = {at(0), at(1), at(2)};
  isFlip_ = guide->isTipUiFlip;
  Turn(isFlip_);
}

// The words to the right of the widget or to its left. The bubble ends with the face.
void GuidanceTip::Turn(bool isRight)
{
  constexpr float edge = 18, lowest = 96;
  isRight_ = isRight;
  const float side = isRight ? 1 : -1;
  TipLabel->pivot = isRight ? Pivot::Left : Pivot::Right;
  TipLabel->alignment = isRight ? Label::Align::Left : Label::Align::Right;
  TipLabel->object()->localPosition = {side * TipLableOffset, 0, 0};
  Arrow->flip = isRight ? Sprite::Flip::Horizontal : Sprite::Flip::None;
  (isRight ? ToRight : ToLeft)->ResetToInitialState();
  (isRight ? ToLeft : ToRight)->Play();
  Root->localPosition = {isRight == isFlip_ ? position_.x : -position_.x, position_.y, position_.z};
  const Vec2 words = TipLabel->textSize();
  const auto face = static_cast<float>(Face->width);
  Bubble->width = static_cast<int>(words.x + face + 3 * edge);
  Bubble->height = static_cast<int>(std::max(lowest, words.y + 2 * edge));
  Bubble->object()->localPosition.x = side * (TipLableOffset - edge + static_cast<float>(Bubble->width) / 2);
  Face->object()->localPosition.x = side * (TipLableOffset + words.x + edge + face / 2);
}

bool GuidanceTip::Fits(bool isRight) const
{
  const float away = std::abs(position_.x) + TipLableOffset + static_cast<float>(Bubble->width);
  const Rect view = Ui::camera()->view();
  const float x = object()->position().x;
  return isRight ? x + away < view.right() : x - away > view.x;
}

// Over the dark, on a panel of its own.
void GuidanceTip::Lift(const Ref<Object>& fretwork)
{
  constexpr int overAll = 10000;
  hole_ = fretwork->Get<Collider>();
  lastPanel = fretwork->Add<Panel>();
  lastPanel->depth = overAll;
  dragItem = fretwork->Get<DragScroll>();
  if (!dragItem) return;
  dragItemDragable = dragItem->enabled();
  dragItem->SetEnabled(false);
}

void GuidanceTip::Reset()
{
  if (lastPanel) lastPanel->DestroyNow();
  if (dragItem) dragItem->SetEnabled(dragItemDragable);
  target_ = {};
  hole_ = {};
  lastPanel = {};
  dragItem = {};
  ToRight->ResetToInitialState();
  ToLeft->ResetToInitialState();
  object()->SetActive(false);
}

void GuidanceTip::LateUpdate()
{
  Follow();
}

void GuidanceTip::Follow()
{
  const bool isSeen = target_ && target_->activeInScene();
  Root->SetActive(isSeen && hasWords_);
  // Without something to touch, nobody may be kept from touching the rest.
  const bool isDark = isSeen && hole_ && hole_->isOn();
  Mask->object()->SetActive(isDark);
  if (!isSeen) return;
  const auto place = target_->Get<Collider>();
  object()->SetPosition(place ? target_->ToWorld(place->localBounds().center()) : target_->position());
  const bool isRight = Fits(isFlip_) || !Fits(!isFlip_) ? isFlip_ : !isFlip_;
  if (hasWords_ && isRight != isRight_) Turn(isRight);
  if (isDark) Mask->object()->Get<Collider>()->hole = PlaceOf(*hole_);
}

Rect GuidanceTip::PlaceOf(const Collider& collider) const
{
  const Bounds own = collider.localBounds();
  Bounds place;
  for (const Vec3 corner : {own.min, own.max, Vec3(own.min.x, own.max.y, 0), Vec3(own.max.x, own.min.y, 0)})
    place.Add(Mask->object()->ToLocal(collider.object()->ToWorld(corner)));
  return {place.min.x, place.min.y, place.size().x, place.size().y};
}
