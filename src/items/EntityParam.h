#pragma once

#include "platform/base/Delegate.h"
#include "platform/base/Vector.h"

// Whether the fly-to animations of several operations are to run one after another.
enum class AnimQueueState { None, Begin, End };

// How a gain or cost is shown.
struct EntityAnimParam {
  explicit EntityAnimParam(bool isAnim);

  Vec3 animStartPos;  // on the screen; by default where the finger is
  bool hasAnim;
  AnimQueueState animQueueState = AnimQueueState::None;
};

// How strictly it is checked.
struct EntityConditionParam {
  bool addAnyWay = false;       // gains don't ask whether the depot has room
  bool consumeAnyWay = false;   // the last flower of a kind goes without a question
  bool exceedLimitOnce = true;  // one gain may overfill a depot that had room before it
};

// The options of one operation, set one after another:
//   EntityManager::Instance()->Do(reward, EntityParam().SpecifyPos(chestOnScreen).AddAnyWay());
class EntityParam {
 public:
  explicit EntityParam(Delegate<void()> callback = {});

  EntityAnimParam AnimParam;
  EntityConditionParam ConditionParam;
  Delegate<void()> OnSucces;  // after it was applied

  EntityParam& SetCallback(Delegate<void()> callback);
  EntityParam& SpecifyPos(Vec3 pos);
  EntityParam& WithoutAnim();
  EntityParam& AnimQueueBegin();
  EntityParam& AnimQueueEnd();
  EntityParam& AddAnyWay();
  EntityParam& ConsumeAnyWay();
  EntityParam& CanNotExceedLimitOnce();
};
