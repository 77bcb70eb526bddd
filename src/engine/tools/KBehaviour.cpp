/*
 * Announces the end of components and of the program, and keeps the flag that blocks deletion once
 * the program is ending.
 */
#include "engine/tools/KBehaviour.h"

#include "platform/base/Reflection.h"
#include "platform/scene/Object.h"

namespace KelEngine {

REFLECT(KBehaviour, Component)

Event<KBehaviour*> KBehaviour::StaticDestroyEvent;
Event<> KBehaviour::ApplicationQuitEvent;
bool KBehaviour::IsApplicationQuited = false;

void KBehaviour::Delete(float time)
{
  if (!IsApplicationQuited) object()->Destroy(time);
}

void KBehaviour::OnDestroy()
{
  IsDestroyed = true;
  DestroyEvent(this);
  StaticDestroyEvent(this);
}

void KBehaviour::OnQuit()
{
  // The flag is already true when the listeners run, so a `Delete` from one of them does nothing.
  if (!std::exchange(IsApplicationQuited, true)) ApplicationQuitEvent();
}

}  // namespace KelEngine
