/*
 * Moves the target between two positions in world or local space, as UseWorldSpacePosition says.
 * Playing and resetting both end in Write, which picks the space and may keep z.
 */
#include "ui/motion/IceMovementAnimator.h"

#include "platform/base/Reflection.h"
#include "ui/motion/VectorX.h"

REFLECT(IceMovementAnimator, IceAnimator, InitialPosition, TargetPosition, StaticPosition,
        UseWorldSpacePosition, IncludeZ)

void IceMovementAnimator::Animate(Vec3 initialPos, Vec3 targetPos)
{
  if (!Play()) return;
  InitialPosition = initialPos;
  TargetPosition = targetPos;
}

void IceMovementAnimator::MoveTo(Vec3 targetPos)
{
  // Read in the same space in which Write stores, or the movement would begin with a jump.
  InitialPosition = UseWorldSpacePosition ? Target()->position() : Target()->localPosition;
  Animate(InitialPosition, targetPos);
}

void IceMovementAnimator::Interpolate(const std::vector<float>& args)
{
  Write(UI::Util::Vector3X::Lerp(InitialPosition, TargetPosition, args));
}

void IceMovementAnimator::Write(Vec3 position) const
{
  const auto moved = Target();
  // Without IncludeZ the present z is written back, so a z set elsewhere survives the movement.
  if (!IncludeZ) position.z = UseWorldSpacePosition ? moved->position().z : moved->localPosition.z;
  if (UseWorldSpacePosition) {
    moved->SetPosition(position);
  } else {
    moved->localPosition = position;
  }
}

void IceMovementAnimator::CopyTo(IceAnimator& other) const
{
  IceAnimator::CopyTo(other);
  if (auto* copy = dynamic_cast<IceMovementAnimator*>(&other)) {
    copy->InitialPosition = InitialPosition;
    copy->TargetPosition = TargetPosition;
    copy->StaticPosition = StaticPosition;
    copy->UseWorldSpacePosition = UseWorldSpacePosition;
    copy->IncludeZ = IncludeZ;
  }
}
