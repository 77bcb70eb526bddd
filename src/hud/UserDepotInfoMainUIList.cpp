/*
 * Passes each gain of items to a strip and each animated loss to a fading animation. Both
 * callbacks of the player's data lead to `__OnItemChanged`, which looks for a strip, ties it to
 * the depot and hands over the change. If all strips are busy with other depots, the gain isn't
 * shown.
 */
#include "hud/UserDepotInfoMainUIList.h"

#include "items/town/UserDataManager.h"
#include "platform/base/Reflection.h"
#include "ui/tips/UIAnimationHelper.h"

REFLECT(UserDepotInfoMainUIList, Component, m_ListDepot)

void UserDepotInfoMainUIList::OnEnable()
{
  UserDataManager* const player = UserDataManager::Instance();
  player->OnItemAnimFunction.AddOnce({this, &UserDepotInfoMainUIList::__OnItemChanged});
  player->OnItemChangedCallback.AddOnce({this, &UserDepotInfoMainUIList::__OnItemChanged});
  for (const auto& strip : m_ListDepot) {
    if (strip) strip->SetDepotId(-1);
  }
}

void UserDepotInfoMainUIList::OnDisable()
{
  UserDataManager* const player = UserDataManager::Instance();
  player->OnItemAnimFunction -= {this, &UserDepotInfoMainUIList::__OnItemChanged};
  player->OnItemChangedCallback -= {this, &UserDepotInfoMainUIList::__OnItemChanged};
}

void UserDepotInfoMainUIList::__OnItemChanged(const UserItemChangedData& d)
{
  if (d.newCount < d.oldCount) return __ConsumeItemHandle(d);
  if (d.newCount == d.oldCount) return;
  const auto strip = __GetValidDepot(d.depotId);
  if (!strip) return;
  // The strip ignores changes for a depot other than its own, so it is tied to this one first.
  strip->SetDepotId(d.depotId);
  strip->OnItemChanged(d);
}

void UserDepotInfoMainUIList::__ConsumeItemHandle(const UserItemChangedData& d)
{
  if (d.animData.hasAnim)
    UIAnimationHelper::Instance()->Consume(d.itemDefId, d.newCount - d.oldCount, d.animData.startPos);
}

// Returns the strip that shows this depot already, or the first free one.
Ref<UserDepotInfoMainUI> UserDepotInfoMainUIList::__GetValidDepot(int depotId) const
{
  Ref<UserDepotInfoMainUI> found;
  for (const auto& strip : m_ListDepot) {
    // A busy strip of this depot replaces a free one found earlier. One that is sliding out counts
    // as busy, so it turns back.
    if (strip && (strip->isValid() ? !found : strip->depotId() == depotId)) found = strip;
  }
  return found;
}
