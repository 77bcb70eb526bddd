/*
 * Makes a tab that asks for a depot when it is clicked and sets its toggle from the outside. Both
 * directions rely on the name of the tab's object.
 */
#include "social/TabIconDataWrap.h"

#include "core/news/Messenger.h"
#include "items/goods/DepotInfo.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Toggle.h"
#include "social/LikeEvent.h"

REFLECT(TabIconDataWrap, DataWrapContentItem)

void TabIconDataWrap::InitItem()
{
  DataWrapContentItem::InitItem();
  EventListener::Get(*object())->onClick += {this, &TabIconDataWrap::onClickMe};
}

void TabIconDataWrap::UpdateAttribute(const Args& params)
{
  DataWrapContentItem::UpdateAttribute(params);
  // No parameters leave the toggle alone. Otherwise it is on if the name contains the given text,
  // so "1" turns on a tab named "Tab1".
  if (!params.empty())
    object()->Get<Toggle>()->SetValue(object()->name.find(Arg<std::string>(params, 0)) != std::string::npos);
}

void TabIconDataWrap::onClickMe(Object*)
{
  const bool isFlowers = object()->name.find('1') != std::string::npos;
  Messenger::Broadcast(LikeEvent::SwitchDepot, {isFlowers ? DepotInfo::FLOWER_DEPOT : DepotInfo::DEPOT});
}
