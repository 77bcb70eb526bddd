/*
 * Lets a butterfly glide at a steady speed to a random point over one of its flowers, then to the
 * next. The object itself moves along the ground, which gives its cell, while a child with the
 * picture hovers above it.
 */
#include "map/things/ButterFly.h"

#include <cmath>

#include "core/grid/MapMath.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "platform/base/Reflection.h"
#include "render/SkeletonAnimDataManager.h"
#include "render/SkeletonAnimationPlayer.h"
#include "render/ThingDepthManager.h"

REFLECT(ButterFly, ThingCtrller)

void ButterFly::New(const Ref<Object>& parent, const std::string& colour, const std::vector<Grid>& flowers)
{
  const std::string name = "butterfly_" + colour;
  const SkeletonPtr data = SkeletonAnimDataManager::GetData(name, name);
  // `ChooseFlower` needs at least one flower, so none means no butterfly.
  if (!data || flowers.empty()) return;
  const auto fly = Object::New("ButterFly", parent)->Add<ButterFly>();
  fly->flowers_ = flowers;
  fly->picture_ = Object::New(name, fly->object());
  const auto player = fly->picture_->Add<SkeletonAnimationPlayer>();
  player->SetData(data);
  player->Play(player->FirstAnimation());
  // The first choice is the place where it starts, the second its first goal.
  fly->ChooseFlower();
  fly->object()->SetPosition({fly->goal_.x, fly->goal_.y, 0});
  fly->ChooseFlower();
  ThingDepthManager::Instance()->AddMovingThing(fly.get());
}

std::optional<Grid> ButterFly::sGrid() const
{
  return MapMath::WorldPosToGrid2(object()->position());
}

void ButterFly::ChooseFlower()
{
  const Grid& flower = flowers_[Random::Int(0, static_cast<int>(flowers_.size()))];
  // The middle of two by two cells: for a flower at (4, 6), halfway between the corners of (4, 6)
  // and (6, 8).
  const Vec2 middle = (flower.Position() + (flower + Grid(2, 2)).Position()) / 2;
  goal_ = middle + Vec2(Random::Float(-1, 1), Random::Float(-0.5f, 0.5f));
}

void ButterFly::Update()
{
  constexpr float speed = 0.5f, height = 1.6f, sway = 0.3f;
  if (!picture_) return;
  time_ += Clock::delta;
  const Vec3 place = object()->position();
  const Vec2 way = goal_ - place.xy();
  const float length = way.length(), step = speed * Clock::delta;
  // The goal is within this step. Returning here also keeps a length of zero out of the division
  // below.
  if (length <= step) return ChooseFlower();
  const Vec2 next = place.xy() + way * (step / length);
  object()->SetPosition({next.x, next.y, place.z});
  // The picture sways between 1.3 and 1.9 above the ground, and the object's own position isn't
  // affected.
  picture_->localPosition.y = height + sway * std::sin(time_ * 2.5f);
}
