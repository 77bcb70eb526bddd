#pragma once

#include "platform/base/Delegate.h"
#include "platform/base/Vector.h"

// Whether the flying pictures of several operations are shown one after another.
enum class AnimQueueState { None, Begin, End };

// How a gain or cost is shown.
struct EntityAnimParam {
  explicit EntityAnimParam(bool isAnim);

  Vec3 animStartPos;  // on the screen; without it they start at the finger
  bool hasAnim;
  AnimQueueState animQueueState = AnimQueueState::None;
};

// What is checked before it is applied.
struct EntityConditionParam {
  bool addAnyWay = false;       // don't check whether the depot has room
  bool consumeAnyWay = false;   // don't ask before the last flower is used
  bool exceedLimitOnce = true;  // a depot that had room may become too full by one gain
};

// The options of one operation. They can be set in one line:
//   EntityManager::Instance()->Do(reward, EntityParam().SpecifyPos(chestOnScreen).AddAnyWay());
class EntityParam {
 public:
  explicit EntityParam(Delegate<void()> callback = {});

  EntityAnimParam AnimParam;
  EntityConditionParam ConditionParam;
  Delegate<void()> OnSucces;  // called after it was applied

  EntityParam& SetCallback(Delegate<void()> callback);
  EntityParam& SpecifyPos(Vec3 pos);
  EntityParam& WithoutAnim();
  EntityParam& AnimQueueBegin();
  EntityParam& AnimQueueEnd();
  EntityParam& AddAnyWay();
  EntityParam& ConsumeAnyWay();
  EntityParam& CanNotExceedLimitOnce();
};
