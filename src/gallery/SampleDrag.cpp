/*
 * Plays a drag with an artificial finger: the tip callback is set first, then the finger moves a
 * little each frame and stays down where it stops.
 */
#include "gallery/SampleDrag.h"

#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

REFLECT(SampleDrag, Component, item, place)

namespace {

constexpr int finger = 2;

}  // namespace

Routine SampleDrag::Drag()
{
  co_await Seconds(0.3f);
  Explain();
  for (int i = 0; i <= 20; i++) {
    // Both ends are read again in each frame, so the path follows them if they move. The last step
    // is 20 of 30, which leaves the finger at two thirds of the way.
    const Vec2 from = GameObjectExtends::GetScreenPosition(item->object()).xy(),
               to = GameObjectExtends::GetScreenPosition(place).xy();
    Input::Put(finger, from + (to - from) * (static_cast<float>(i) / 30));
    co_await Frame();
  }
}

// Shows a tip while the thing is dragged, as the windows do.
void SampleDrag::Explain()
{
  item->SetOnCloneCallBack({this, [this](UIDragDropItem* source, UIDragDropItem*) {
                              UITipHelper::Instance()->ShowTip(source->object(), {}, item->TipPrefab, true,
                                                               false, true);
                            }});
}

void SampleDrag::OnDisable()
{
  // The drag never ends by itself, so the finger and the tip are cleared here.
  Input::Put(finger, {});
  UITipHelper::Instance()->HideAllTips();
}
