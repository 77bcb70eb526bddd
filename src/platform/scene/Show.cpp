/*
 * Both versions end in `SetActive`, so a component hides its whole object.
 */
#include "platform/scene/Show.h"

void Show(const Ref<Object>& part, bool isShown)
{
  if (part) part->SetActive(isShown);
}

void Show(const Ref<Component>& part, bool isShown)
{
  if (part) Show(part->object(), isShown);
}
