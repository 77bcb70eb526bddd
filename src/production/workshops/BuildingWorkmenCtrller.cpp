#include "production/workshops/BuildingWorkmenCtrller.h"

#include <algorithm>
#include <cmath>

#include "core/news/Messenger.h"
#include "core/news/Session.h"
#include "engine/windows/JumpCenter.h"
#include "items/goods/ID.h"
#include "map/ground/Focus.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/scene/Camera.h"
#include "platform/skeleton/SkeletonAnimation.h"
#include "platform/widgets/Ui.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/making/WorkmenHandlerFactory.h"
#include "production/workshops/BuildingWorkmenBubble.h"
#include "ui/lists/GridList.h"
#include "ui/motion/EFX.h"

REFLECT(BuildingWorkmenCtrller, ConstructionCtrller2, OPTIONAL(huafenAnim))

namespace {

REGISTER ThingKinds::Kind(ThingType::Manufacturing, {.controller = ThingKinds::Add<BuildingWorkmenCtrller>});
REGISTER ThingKinds::Kind(ThingType::FlowerArrangementWorkbench,
                          {.controller = ThingKinds::Add<BuildingWorkmenCtrller>});

constexpr int ferry = 25170001, forge = 2506, glassStudio = 2705;

}  // namespace

BuildingWorkmenInfoPtr BuildingWorkmenCtrller::workmenInfo() const
{
  const auto building = Building();
  return building ? BuildingWorkmenProxy::Automatic()->GetBuildingWorkmenInfo(building->ground->gridId)
                  : nullptr;
}

bool BuildingWorkmenCtrller::needPlay() const
{
  const auto info = workmenInfo();
  return info && info->slotQueue->isWorking();
}

void BuildingWorkmenCtrller::Awake()
{
  ConstructionCtrller2::Awake();
  using Class = BuildingWorkmenCtrller;
  const auto hear = [this](const std::string& name, void (Class::*method)(const std::string&, const Args&)) {
    On(name, method, Hears::Always);
    Messenger::MarkAsPermanent(name);
  };
  hear(BuildingWorkmenEvent::AddProduceToSlotSuccess, &Class::AddProduceToSlotSuccess);
  hear(BuildingWorkmenEvent::CompleteOneProduct, &Class::CompleteOneProduct);
  hear(BuildingWorkmenEvent::HarvestProductSuccess, &Class::HarvestProduct);
  hear(BuildingWorkmenEvent::SkipProduceTimeSuccess, &Class::SkipProduceTimeSuccess);
}

void BuildingWorkmenCtrller::Start()
{
  UpdateBubbles();
  UpdateAnimation();
  UpdateWorkingFX();
}

bool BuildingWorkmenCtrller::IsOwn(const BuildingWorkmenInfoPtr& info) const
{
  return info && Building() && info->myBuidlingInfo == Building();
}

void BuildingWorkmenCtrller::AddProduceToSlotSuccess(const std::string&, const Args& param)
{
  if (!IsOwn(Arg<BuildingWorkmenInfoPtr>(param, 0))) return;
  UpdateAnimation();
  UpdateWorkingFX();
}

void BuildingWorkmenCtrller::CompleteOneProduct(const std::string&, const Args& param)
{
  const auto slot = Arg<SlotPtr>(param, 0);
  if (!slot || !IsOwn(slot->workmenInfo())) return;
  UpdateAnimation();
  UpdateWorkingFX();
  UpdateBubbles();
}

void BuildingWorkmenCtrller::HarvestProduct(const std::string&, const Args& param)
{
  if (!IsOwn(Arg<BuildingWorkmenInfoPtr>(param, 0))) return;
  KeepRow();
  UpdateBubbles();
}

void BuildingWorkmenCtrller::SkipProduceTimeSuccess(const std::string&, const Args& param)
{
  const auto building = Arg<BuildingInfoPtr>(param, 0);
  if (building && building == Building())
    EFX::Instance()->Attach(FX::EF_jiasuxiaoguoA01, object(), {0.34f, 0.25f, 0}, 1);
}

// Animations

// The current animation ends before the next one begins. Only the working animation is stopped at once.
void BuildingWorkmenCtrller::UpdateAnimation()
{
  const std::string working = workingAnimationName(), off = offAnimationName(), idle = idleAnimationName();
  const bool isWorking = needPlay(), wasWorking = shown_ == working;
  if (huafenAnim) huafenAnim->SetActive(isWorking);
  const bool isFinished = _GetCurrentState() == static_cast<int>(ConstructionState::Finish);
  const std::string& next = isWorking ? working : wasWorking ? off : idle;
  if (!isFinished || next == shown_ || (next == idle && shown_ == off)) return;
  const auto play = [this](const std::string& name, int count, bool reset) {
    SkeletonAnimationWrap::Play(SelfAnimator, name, "default", count, reset, {}, true);
  };
  if (isWorking && SkeletonAnimationWrap::isStop(SelfAnimator)) play(startAnimationName(), 1, false);
  play(next, next == off ? 1 : 0, next == off);
  if (next == off) play(idle, 0, false);
  shown_ = next;
}

void BuildingWorkmenCtrller::UpdateWorkingFX()
{
  const auto building = Building();
  if (!building) return;
  const int kind = ID::ItemSubType(building->building->buildingDefId);
  if (kind != forge && kind != glassStudio) return;
  const auto running = EFX::Instance()->Find(
      [&](const EFXData& data) { return data.AdditionInfo.As<BuildingInfoPtr>() == building; });
  if (!running.empty()) {
    if (!needPlay()) EFX::Instance()->DestoryEFX(running.front());
    return;
  }
  if (!needPlay()) return;
  const bool isForge = kind == forge;
  const float scale = isForge ? 1 : 0.4f;
  const auto sparks = EFX::Instance()->Attach(FX::FX_shoushijihuohuaA01, object(),
                                              isForge ? Vec3(-1.4f, 2.9f, 0) : Vec3(-0.61f, 2.21f, 0), 0,
                                              {scale, scale, scale}, true, 0.5f);
  if (!sparks) return;
  sparks->AdditionInfo = building;
  sparks->speeds = {{"lizi01", isForge ? 5 : 1}, {"lizi02", isForge ? 5 : 1}};
  // If their layout was loaded before, they are shown already, but without these speeds.
  sparks->Show(sparks->fx);
}

// Finished products

void BuildingWorkmenCtrller::UpdateBubbles()
{
  const auto place = object()->Find("BubbleList");
  const auto list = place ? place->Get<GridList>() : Ref<GridList>();
  const auto info = workmenInfo();
  if (!list || !info) return;
  const auto done = BuildingWorkmenProxy::Automatic()->GetDoneProduces(info);
  list->SetDatas(isCollecting_ ? WithGaps(*list, done) : Args(done.begin(), done.end()));
  list->UpdateAttribute({Building()});
}

// While the player collects, the row must not close up under the finger. After the last product the player
// may still tap once too often, but a later tap is for what is seen behind the row.
void BuildingWorkmenCtrller::KeepRow()
{
  constexpr float aMoment = 1.2f;
  // Don't ask here whether the depots have room for the others: that tells the player when they are full.
  const bool isEmpty = BuildingWorkmenProxy::Automatic()->GetDoneProduces(workmenInfo()).empty();
  BeginCollecting(isEmpty ? quickTap : aMoment);
}

// The row closes up.
void BuildingWorkmenCtrller::EndCollecting()
{
  ConstructionCtrller2::EndCollecting();
  UpdateBubbles();
}

// Each product stays where it is. Those that had no place yet fill the gaps.
Args BuildingWorkmenCtrller::WithGaps(const GridList& list, const std::vector<SlotProducePtr>& done)
{
  Args row;
  for (const auto& cell : list.childrensByOrder) row.push_back(cell->Get<DataWrapContentItem>()->Data());
  const auto isShown = [&row](const SlotProducePtr& product) {
    return std::ranges::any_of(row, [&](const Value& shown) { return shown.IsSame(product); });
  };
  std::vector<SlotProducePtr> others;
  std::ranges::remove_copy_if(done, std::back_inserter(others), isShown);
  auto next = others.begin();
  for (Value& shown : row) {
    if (shown.isNone() || std::ranges::count(done, shown.As<SlotProducePtr>())) continue;
    shown = next == others.end() ? Value(BuildingWorkmenBubble::gap) : Value(*next++);
  }
  return row;
}

// Slightly below the upper edge of the building's picture.
void BuildingWorkmenCtrller::PlaceBubbles()
{
  constexpr float below = 3.6f;
  const auto skeleton = SelfAnimator ? SelfAnimator->Get<SkeletonAnimation>() : Ref<SkeletonAnimation>();
  const auto bubbles = object()->Find("BubbleList");
  if (skeleton && bubbles && !skeleton->localBounds().empty())
    bubbles->localPosition.y = skeleton->localBounds().max.y - below;
}

// The row is mirrored with the building, but the pictures in it must not be.
void BuildingWorkmenCtrller::OnSetOrient(PutItemOrient orient)
{
  ConstructionCtrller2::OnSetOrient(orient);
  if (const auto bubbles = object()->Find("BubbleList")) bubbles->localScale.x = object()->localScale.x;
}

// Taps

// Whether a "Go" button has led the player here to make something. Then the window opens, also when other
// products are finished.
bool BuildingWorkmenCtrller::IsWanted(const BuildingWorkmenInfo& info)
{
  const int wanted = JumpCenter::Instance()->itemID;
  return std::ranges::any_of(info.produces,
                             [=](const auto& product) { return product->config->produceId() == wanted; });
}

void BuildingWorkmenCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  const auto info = workmenInfo();
  if (!info) return;
  const auto product = BuildingWorkmenProxy::Automatic()->GetCanHarvestProduce(info);
  if (product && !IsWanted(*info)) {
    Messenger::Broadcast(BuildingWorkmenEvent::HarvestProduct,
                         {product, std::make_shared<Grid>(info->myBuidlingInfo->startGrid)});
    return;
  }
  if (!product && isCollecting_) return;  // one quick tap too many
  const auto renderer = SelfAnimator ? SelfAnimator->Get<SkeletonAnimation>() : Ref<SkeletonAnimation>();
  Bounds house = renderer ? renderer->bounds() : Bounds();
  if (house.empty()) house.Add(object()->position());
  // A part of the roof is enough, so the town seldom has to move.
  Bounds roof;
  for (const float height : {0.5f, 0.75f})
    roof.Add(Vec3(house.center().x, house.min.y + height * house.size().y));
  if (Focus::I) Focus::I->ShowBeside(Covered(roof.center()), {roof});
  Messenger::Broadcast(BuildingWorkmenEvent::OpenPanel, {Building()});
}

// The window covers the middle of the lower edge. From there the town moves up, or aside if that is nearer.
// The flower table's window is as wide as the screen.
Vec2 BuildingWorkmenCtrller::Covered(Vec3 roof) const
{
  constexpr float height = 375, half = 440,
                  buttons = 130;  // half of its width, and room for a part of the house
  const Vec2 place = Camera::For(*object())->WorldToScreen(roof).xy() * Ui::pixelSize();
  const float middle = static_cast<float>(Screen::width) / 2 * Ui::pixelSize(), x = place.x - middle;
  const bool hasSides = !WorkmenHandlerFactory::isFlowerTable(workmenInfo());
  const bool isAside = hasSides && half - std::abs(x) < height - place.y;
  return isAside ? Vec2(std::copysign(middle + half, x), buttons) : Vec2(0, height);
}

// Don't move the camera here: it moves when the window opens.
bool BuildingWorkmenCtrller::_UseDefaultMoveOnClick(ClickMove& move)
{
  move = {.cameraZoom = 0};
  return true;
}

bool BuildingWorkmenCtrller::_PlayDefaultClickSound() const
{
  return !const_cast<BuildingWorkmenCtrller*>(this)->_OnIsReadyToUse();
}

void BuildingWorkmenCtrller::_OnFinish(bool alreadyInMap)
{
  ConstructionCtrller2::_OnFinish(alreadyInMap);
  shown_.clear();  // the building has new pictures
  PlaceBubbles();
  const auto info = Session::Available() ? workmenInfo() : nullptr;
  if (info) Messenger::Broadcast(BuildingWorkmenEvent::FlushSlotTimer, {info});
  UpdateAnimation();
}

// The ferry can be tapped at any level.
void BuildingWorkmenCtrller::applyAvailable(int lv)
{
  ConstructionCtrller2::applyAvailable(lv);
  const auto collider = Item() && Item()->itemDefId() == ferry ? object()->Get<Collider>() : Ref<Collider>();
  if (collider) collider->SetEnabled(true);
}
