/*
 * Runs a queue of animation requests on one skeleton. Play either begins a request or lets it
 * wait; from then on the skeleton's loop event drives OnLoop, which counts the rounds and ends the
 * request or gives way to the next. Begin and Stop raise the run number, so a step that was put
 * off, or that follows a callback, can tell whether something else has happened since.
 */
#include "render/SkeletonAnimationPlayer.h"

#include "core/time/Defer.h"
#include "platform/scene/Scene.h"
#include "render/SkeletonAnimDataManager.h"

REFLECT(SkeletonAnimationPlayer, Component, OPTIONAL(skeletonAnimation))

namespace {

// An object with neither a player nor a skeleton gets no player, so callers must expect an empty
// result.
Ref<SkeletonAnimationPlayer> PlayerOf(const Ref<Object>& object)
{
  if (!object) return {};
  const auto player = object->Get<SkeletonAnimationPlayer>();
  return player || !object->Get<SkeletonAnimation>() ? player : object->Add<SkeletonAnimationPlayer>();
}

}  // namespace

void SkeletonAnimationPlayer::Awake()
{
  Skeleton()->onLoop += {this, &SkeletonAnimationPlayer::OnLoop};
}

Ref<SkeletonAnimation> SkeletonAnimationPlayer::Skeleton()
{
  if (!skeletonAnimation) skeletonAnimation = object()->Get<SkeletonAnimation>();
  if (!skeletonAnimation) skeletonAnimation = object()->Add<SkeletonAnimation>();
  return skeletonAnimation;
}

void SkeletonAnimationPlayer::SetData(const SkeletonPtr& data)
{
  if (Skeleton()->data == data) return;
  Skeleton()->data = data;
  Skeleton()->Initialize();
}

std::string SkeletonAnimationPlayer::FirstAnimation()
{
  const auto& data = Skeleton()->data;
  return data && !data->animations.empty() ? data->animations.front().name : "";
}

void SkeletonAnimationPlayer::Play(const std::string& animName, int count, bool reset,
                                   const Callback& callback, const std::string& skin, bool canBreak,
                                   bool resetSlots)
{
  const Request request{animName, count, callback, skin, canBreak, resetSlots};
  // The request that is cut off here ends without its callback. Drop also clears the playing mark,
  // so the new request begins below instead of waiting.
  if (reset) {
    waiting_.clear();
    Skeleton()->Stop();
    Drop();
  }
  if (isPlaying_) {
    waiting_.push_back(request);
  } else {
    Begin(request);
  }
}

void SkeletonAnimationPlayer::Begin(Request request)
{
  const int run = ++run_;
  request_ = request;
  left_ = request.count;
  isPlaying_ = true;
  const auto skeleton = Skeleton();
  if (request.resetSlots) skeleton->SetSlotsToRest();
  if (!request.skin.empty() && request.skin != skeleton->skin()) skeleton->SetSkin(request.skin);
  // After a successful start OnLoop decides when the request ends.
  if (skeleton->data && skeleton->Play(request.animName, true)) return;
  // When an animation is missing, its callback is called in the next frame. The callback may start the next
  // animation, so calling it at once could never end.
  Defer::Frames(1, {this, [this, run] {
                      // If another request began or Stop was called during that frame, the number
                      // differs and this late end is ignored.
                      if (run == run_ && isPlaying_) Finish();
                    }});
}

void SkeletonAnimationPlayer::OnLoop()
{
  if (!isPlaying_) return;
  // With a count of 3, left_ goes to 2, 1 and 0, so the third loop is the last. With a count below
  // 1 nothing is counted and no loop is the last.
  const bool isLast = request_.count >= 1 && --left_ <= 0;
  if (isLast) return Finish();
  // An endless request gives way as soon as another one waits, a counted one only with canBreak.
  // The replaced request's callback isn't called.
  if (waiting_.empty() || (request_.count >= 1 && !request_.canBreak)) return;
  Drop();
  Next();
}

void SkeletonAnimationPlayer::Finish()
{
  // The request is removed before its callback runs, so the callback finds the player stopped and
  // a Play from there begins at once.
  const Request done = Drop();
  const int run = run_;
  Skeleton()->Stop();
  done.callback(done);
  // If the callback began an animation or called Stop, the number has changed, and the queue must
  // not be advanced a second time.
  if (run == run_ && !isPlaying_) Next();
}

SkeletonAnimationPlayer::Request SkeletonAnimationPlayer::Drop()
{
  isPlaying_ = false;
  // Leaving an empty request behind also releases the stored callback, which PlayCoroutine relies
  // on to notice an interruption.
  return std::exchange(request_, {});
}

void SkeletonAnimationPlayer::Next()
{
  if (waiting_.empty()) return;
  const Request next = waiting_.front();
  waiting_.pop_front();
  Begin(next);
}

// Ends the present request without its callback but keeps the waiting ones. The first of them
// begins a frame later, unless something else was started or stopped by then.
void SkeletonAnimationPlayer::Stop()
{
  Skeleton()->Stop();
  Drop();
  const int run = ++run_;
  Defer::Frames(1, {this, [this, run] {
                      if (run == run_ && !isPlaying_) Next();
                    }});
}

// The texts are taken by value because the coroutine can outlive the caller's arguments.
Routine SkeletonAnimationPlayer::PlayCoroutine(std::string animName, int count, bool reset, std::string skin)
{
  // The mark is shared with the callback. When the request is removed, only this coroutine still holds it,
  // and so notices the end.
  const auto isDone = std::make_shared<bool>(false);
  Play(
      animName, count, reset, [isDone](const Request&) { *isDone = true; }, skin);
  while (!*isDone && isDone.use_count() > 1) co_await Frame();
}

void SkeletonAnimationPlayer::Play(const std::string& asset, Vec3 position, const std::string& animName,
                                   int loopCount)
{
  const SkeletonPtr data = SkeletonAnimDataManager::GetData(asset, asset);
  // Checked before the object is made, so a missing asset leaves nothing in the scene.
  if (!data) return;
  const Ref<Object> place = Object::New(asset, Scene::Find("Game/Effect"));
  place->SetPosition(position);
  const auto player = place->Add<SkeletonAnimationPlayer>();
  player->SetData(data);
  // A missing animation also reaches this callback, a frame later through Begin, so the object is
  // removed in that case too.
  player->Play(animName, loopCount, true, [place](const Request&) { place->Destroy(); });
}

void SkeletonAnimationWrap::Play(const Ref<Object>& object, const std::string& name, const std::string& skin,
                                 int count, bool reset, const SkeletonAnimationPlayer::Callback& callback,
                                 bool canBreak, bool resetSlots)
{
  if (const auto player = PlayerOf(object))
    player->Play(name, count, reset, callback, skin, canBreak, resetSlots);
}

std::string SkeletonAnimationWrap::currentAnimatioName(const Ref<Object>& object)
{
  const auto player = PlayerOf(object);
  return player ? player->current() : "";
}

bool SkeletonAnimationWrap::hasAnimation(const Ref<Object>& object, const std::string& name)
{
  const auto player = PlayerOf(object);
  return player && player->hasAnimation(name);
}

bool SkeletonAnimationWrap::isStop(const Ref<Object>& object)
{
  const auto player = PlayerOf(object);
  // An object that can't have a player counts as stopped.
  return !player || player->isStop();
}
