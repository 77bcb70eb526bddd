/*
 * Finds the cell under the finger and passes the list's touches on to it. A press chooses the
 * cell, and the release and the start of a drag use the same one, while a click searches again.
 */
#include "ui/lists/WrapScrollViewEventHandler.h"

#include "engine/tools/NGUIUtiliy.h"
#include "platform/widgets/EventListener.h"
#include "ui/lists/DataWrapContent.h"

WrapScrollViewEventHandler::WrapScrollViewEventHandler(DataWrapContent& content) : mDataContent(content)
{
  const auto listener = content.object()->Get<EventListener>();
  if (!listener) return;
  // The callbacks are bound to the list, which owns this object and exists at least as long.
  listener->onPress += {&content, [this](Object* go, bool state) { onPresshandler(go, state); }};
  listener->onClick += {&content, [this](Object* go) { onClick(go); }};
  listener->onDragStart += {&content, [this](Object* go) { onDragStart(go); }};
}

void WrapScrollViewEventHandler::UpdateHitItem()
{
  // Emptied first, so that a touch beside all cells reaches none.
  hitItem = {};
  mDataContent.ForEachCell([&](DataWrapContentItem& cell, int) {
    // The first cell that matches wins.
    if (!hitItem && NGUIUtiliy::isMouseOverMe(cell.object()->Get<Widget>())) hitItem = &cell;
  });
}

void WrapScrollViewEventHandler::onPresshandler(Object* go, bool state)
{
  if (state) UpdateHitItem();
  if (hitItem) hitItem->onPresshandler(go, state);
}

void WrapScrollViewEventHandler::onClick(Object* go)
{
  UpdateHitItem();
  if (hitItem) hitItem->onClick(go);
}

void WrapScrollViewEventHandler::ResetLastItemEvent()
{
  // Lets go of the pressed cell when a drag begins. The cell gets no object with this release.
  if (hitItem) hitItem->onPresshandler(nullptr, false);
}
