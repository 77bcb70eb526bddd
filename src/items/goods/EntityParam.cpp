/*
 * Collects the options of one gain or cost in setters that each change one field and return the
 * same object, so that calls can be chained.
 */
#include "items/goods/EntityParam.h"

#include "platform/input/Input.h"

// The finger position is read when the object is made, so options kept for later start at the old
// place unless SpecifyPos is called.
EntityAnimParam::EntityAnimParam(bool isAnim) : animStartPos(Input::AveragePosition()), hasAnim(isAnim)
{
}

EntityParam::EntityParam(Delegate<void()> callback) : AnimParam(true), OnSucces(std::move(callback))
{
}

EntityParam& EntityParam::SetCallback(Delegate<void()> callback)
{
  OnSucces = std::move(callback);
  return *this;
}

EntityParam& EntityParam::SpecifyPos(Vec3 pos)
{
  AnimParam.animStartPos = pos;
  return *this;
}

EntityParam& EntityParam::WithoutAnim()
{
  AnimParam.hasAnim = false;
  return *this;
}

EntityParam& EntityParam::AnimQueueBegin()
{
  AnimParam.animQueueState = AnimQueueState::Begin;
  return *this;
}

// Writes the same field as AnimQueueBegin, so the last call counts.
EntityParam& EntityParam::AnimQueueEnd()
{
  AnimParam.animQueueState = AnimQueueState::End;
  return *this;
}

EntityParam& EntityParam::AddAnyWay()
{
  ConditionParam.addAnyWay = true;
  return *this;
}

EntityParam& EntityParam::ConsumeAnyWay()
{
  ConditionParam.consumeAnyWay = true;
  return *this;
}

EntityParam& EntityParam::CanNotExceedLimitOnce()
{
  ConditionParam.exceedLimitOnce = false;
  return *this;
}
