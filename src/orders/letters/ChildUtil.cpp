/*
 * Switches the children of an object on or off, and mirrors an object through the sign of its x
 * scale.
 */
#include "orders/letters/ChildUtil.h"

#include <cmath>

void ChildUtil::SetActiveChildren(const Ref<Object>& go, bool state, const std::string& childName)
{
  if (!go) return;
  if (!childName.empty()) {
    if (const auto child = go->Find(childName)) child->SetActive(state);
    return;
  }
  for (int i = 0; i < go->childCount(); i++) go->child(i)->SetActive(state);
}

void ChildUtil::SetActiveOneChildren(const Ref<Object>& go, bool state, const std::string& childName)
{
  // The order matters: the named child must get its state last, after all children got the
  // opposite.
  SetActiveChildren(go, !state);
  SetActiveChildren(go, state, childName);
}

void ChildUtil::FlipMe(const Ref<Object>& go, bool bFlipX, bool)
{
  // Keeps the size and sets the sign, so repeated calls don't flip back: -0.8 becomes 0.8 without
  // `bFlipX`.
  if (go) go->localScale.x = std::copysign(go->localScale.x, bFlipX ? -1.0f : 1.0f);
}
