/*
 * Sets up a list from its layout: the touch area, the scroll view, the clipping and, through
 * `AttriWrapContentWrapImp`, the cells. `Awake` does this once and hides the cells. A later call
 * of `InitGridAttribute` keeps the lines that exist and just collects them again.
 */
#include "ui/lists/AttriWrapContent.h"

#include "platform/base/Reflection.h"
#include "platform/input/Collider.h"
#include "platform/widgets/DragScroll.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "ui/lists/AttriWrapContentWrapImp.h"
#include "ui/parts/Utility.h"

REFLECT(AttriWrapContent, Component, CellHeight, CellWidth, ColLimit, RowLimit, Peek, movement, ItemPrefab)

AttriWrapContent::AttriWrapContent() = default;
// Defined here because the header only declares `IAttriWrapContentImp`, and `unique_ptr` needs the
// whole type to delete it.
AttriWrapContent::~AttriWrapContent() = default;

void AttriWrapContent::Awake()
{
  bInitSuccess = InitGridAttribute();
  if (mImp) mImp->SetActive(false);  // hidden until there are data
}

bool AttriWrapContent::InitGridAttribute()
{
  const auto drag = object()->Get<DragScroll>();
  const auto collider = object()->Get<Collider>();
  const auto area = object()->Get<Widget>();
  const auto scroll = Utility::FindComponent<ScrollView>(object());
  const auto panel = scroll ? scroll->object()->Get<Panel>() : Ref<Panel>();
  const auto list = Utility::FindComponent<WrapList>(object());
  if (!mImp) {
    // The row that peeks in needs cells too: 3 full rows and a peek make 4.
    const int rows = Peek > 0 ? RowLimit + 1 : RowLimit;
    mImp = std::make_unique<AttriWrapContentWrapImp>(list, CellHeight, CellWidth, ColLimit, rows);
    mImp->SetEnable(false);
  }
  if (!drag || !collider || !area || !panel) return false;
  if (!mImp->HaveGenerateObjects()) {
    area->width = ColLimit * CellWidth;
    area->height = RowLimit * CellHeight + Peek;
    area->fitCollider = true;
    drag->scrollView = scroll;
    const bool isVertical = movement == Movement::Vertical;
    // The centre of the first cell, measured from the middle of the area. With 3 by 3 cells of 100
    // and a peek of 20, the area is 300 by 320, `left` is -100 and `top` is 110.
    const auto left = static_cast<float>(-(ColLimit - 1) * CellWidth) / 2;
    const auto top = static_cast<float>((RowLimit - 1) * CellHeight + Peek) / 2;
    const Vec2 first(isVertical ? 0 : left, top);  // the start of the first column or row
    scroll->object()->localPosition = Vec3(first);
    scroll->movement = isVertical ? ScrollView::Move::Vertical : ScrollView::Move::Horizontal;
    panel->clips = true;
    panel->clipRegion = {0, 0, static_cast<float>(area->width), static_cast<float>(area->height)};
    // The scroll view was moved by `first`, so the clipping is moved back to stay on the area.
    panel->clipOffset = first * -1;
  }
  mImp->CreateContents(movement, ItemPrefab);
  return true;
}
