#include "customers/NPCCtrller2.h"
#include "platform/tween/Tween.h"
#include "platform/widgets/Ui.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UIAnimationHelper.h"

// Shows an item over the head of the person who got it.

void UIAnimationHelper::GainNPCItem(const Ref<NPCCtrller2>& npc, int itemDefId, int itemCount,
                                    const Delegate<void()>& callback, const Ref<Object>& transParent)
{
  Play(GainNPCItemEnumerator(npc, itemDefId, itemCount, callback, transParent));
}

Routine UIAnimationHelper::GainNPCItemEnumerator(Ref<NPCCtrller2> npc, int itemDefId, int itemCount,
                                                 Delegate<void()> callback, Ref<Object> transParent)
{
  const Ref<Object> tip = npc ? AddIcon(m_PrefabNPCItemTip, transParent) : Ref<Object>();
  if (!tip) co_return;
  GameObjectExtends::RefreshItemIconUI(tip, itemDefId, itemCount, -1, "", true);
  const Vec3 place = Ui::ScreenToParent(npc->topScreenPos(), *tip);
  tip->localPosition.x = place.x;
  tip->localPosition.y = place.y;
  // Its template has its own animations. Destroy it after the last one.
  const std::vector<Ref<Tween>> tweens = tip->GetInChildren<Tween>();
  co_await WaitForMultiTweensEnd(tweens);
  std::erase(m_ListGOAll, tip);
  if (tip) tip->DestroyNow();
  if (callback) callback();
}
