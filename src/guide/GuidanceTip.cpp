#include "guide/GuidanceTip.h"

#include "config/ConfigManagerExt.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Ui.h"

REFLECT(GuidanceTip, Component, TipLableOffset, TipLabel, Arrow, Root, Mask, ToRight, ToLeft)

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
  const bool isFlipped = guide->isTipUiFlip;
  TipLabel->pivot = isFlipped ? Pivot::Left : Pivot::Right;
  TipLabel->alignment = isFlipped ? Label::Align::Left : Label::Align::Right;
  TipLabel->object()->localPosition = {isFlipped ? TipLableOffset : -TipLableOffset, 0, 0};
  Arrow->flip = isFlipped ? Sprite::Flip::Horizontal : Sprite::Flip::None;
  (isFlipped ? ToLeft : ToRight)->Play();
  const auto at = [&](size_t i) {
    return i < guide->tipUiPositions.size() ? static_cast<float>(guide->tipUiPositions[i]) : 0;
  };
  Root->localPosition = {at(0), at(1), at(2)};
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
