/*
 * Shows one thing from a depot with its icon and count, and marks it if it is the chosen one. A
 * tap only broadcasts `SelectItem`; the mark changes when `ShowChoice` runs again through
 * `UpdateAttribute`.
 */
#include "social/LikeItemDataWrap.h"

#include "core/news/Messenger.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "social/LikeEvent.h"
#include "social/LikeSelectPutIn.h"

REFLECT(LikeItemDataWrap, DataWrapContentItem, item_icon, item_count, toggle_select)

void LikeItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  myItemInfo = data.As<ItemInfoPtr>();
  if (!myItemInfo) return;
  item_icon->spriteName = ID::IIcon(myItemInfo->itemDefId);
  item_count->SetText(std::to_string(myItemInfo->itemCount()));
  ShowChoice();
}

void LikeItemDataWrap::ShowChoice()
{
  // Without the first check, a cell without a thing would match a missing selection.
  toggle_select->SetActive(myItemInfo && LikeSelectPutIn::GetSelectItemInfo() == myItemInfo);
  UpdateVisible();
}

void LikeItemDataWrap::onMyClick(Object*)
{
  if (!myItemInfo) return;
  SoundFX::Instance()->PlayFx(Sound::Sound_Button_ClickDefault);
  Messenger::Broadcast(LikeEvent::SelectItem, {myItemInfo});
}
