#include "guide/InstructorGuidance.h"

#include <algorithm>
#include <utility>

#include "config/TextOf.h"
#include "config/VadiriZuz.h"
#include "core/news/GlobalEvent.h"
#include "core/time/Defer.h"
#include "core/time/TownStay.h"
#include "engine/tools/Words.h"
#include "engine/windows/UIModule.h"
#include "farm/FlowerCtrller.h"
#include "items/goods/ID.h"
#include "items/town/BlockProxy.h"
#include "map/ground/Focus.h"
#include "map/ground/LevelUnlockTip.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/PlayerActivity.h"
#include "map/ground/PlayerView.h"
#include "map/things/ConstructionManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Camera.h"
#include "platform/scene/Scene.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/Ui.h"
#include "render/SimpleDepthSortableThing.h"

REFLECT(InstructorGuidance, SkeletonAnimationContainer, DurationForArrow, DurationForMessageBox, Player, Spot,
        Arrow, Box, Foot, ScalingAnimator, Msg, Light, GotoNext)

using KelEngine::UI::UIModule;

namespace {

constexpr float overAllThings = -18.99f;
enum PositionType { AtCell = 1, AtThing, AtThingHidden, AtNamedObject };

}  // namespace

// A tap on June makes her text jump, as it tells what to do. If she shows nothing that the player can tap,
// she leaves.
void InstructorGuidance::Awake()
{
  On(GlobalEvent::ChangeLanguage, &InstructorGuidance::SayAgain);
  EventListener::Get(*Player->object())->onClick += {this, [this](Object*) {
                                                       if (!Light->isOn()) return Spot->SetActive(false);
                                                       if (Box->object()->activeSelf())
                                                         ScalingAnimator->Play();
                                                     }};
}

void InstructorGuidance::Detonate(const Row& guide, const Ref<Object>& unambiguous)
{
  current = guide;
  looksLater_ = false;
  returns_ = 0;
  sticky_unambiguous = unambiguous;
  object()->SetActive(true);
  if (guide->step == 1) UIModule::Instance()->CloseAllWindows(false);
  ShowCharacter();
  Arrow->SetActive(false);
  Box->object()->SetActive(false);
  ScalingAnimator->ResetToInitialState();
  Light->Clear();
  const Ref<Object> beside = SetPosition(Spot, false, guide, unambiguous),
                    shown = SetPosition(Arrow, true, guide, unambiguous);
  const Ref<Object> thing = beside ? beside : shown;
  // Without a thing, the arrow is still where the last step has put it.
  isLeft_ = !thing || Spot->localPosition.x < Arrow->localPosition.x;
  LightUp(thing);
  if (thing && !guide->relayOnBuildingBehaviour.empty() && thing != unambiguous) addTrigger(guide, thing);
  Defer::Seconds(DurationForArrow, {TownStay::Now(), [self = Ref(this), guide] {
                                      if (self && self->current == guide) self->ShowArrow();
                                    }});
  BeginnerGuidance::SetDisableMapDrag(1);
  // She mustn't stand in the middle of the town until the next `LateUpdate`.
  const Ref<Camera> town = Camera::For(*object());
  if (town && Ui::camera()) StandAside(*town);
  const Delegate<void()> text(this, &InstructorGuidance::ShowText);
  CancelCalls(text);
  if (!BeginnerGuidance::Instance()->IsBackTrack) CallLater(DurationForMessageBox, text);
}

void InstructorGuidance::ShowCharacter()
{
  const SkeletonPtr character = GetSkeletonDataAsset(current->guideRoles);
  const bool isThere = character && !BeginnerGuidance::Instance()->IsBackTrack;
  Player->object()->SetActive(isThere);
  Spot->SetActive(true);
  if (!isThere) return;
  auto offsets = current->guideRoleOffsets;
  if (!offsets.empty()) {
    offsets.resize(3);
    Spot->parent()->localPosition = {static_cast<float>(offsets[0]), static_cast<float>(offsets[1]),
                                     static_cast<float>(offsets[2])};
  }
  Player->SetData(character);
  Player->Initialize("");
  Player->Play(current->guideRoles[1], 1, true, {}, "default", true);
}

void InstructorGuidance::LateUpdate()
{
  if (!current && litKind_ != 0 && MapCtrller::I) LightKind();
  const Ref<Camera> town = Camera::For(*object());
  if (!town || !Ui::camera() || !current) return;
  const float unit = town->view().height / Screen::uiHeight() * 100;
  Arrow->localScale = {unit, unit, 1};
  // The player may do something else first. June waits until its window is closed. A window is also hidden
  // while the player drags a thing out of it, and then June could cover the place for the thing. After the
  // second window, she also waits until the player has rested for a second, and each time for a second more.
  constexpr int longest = 12;
  const bool isBusy = wasAway_ && Clock::realTime < Input::lastTouch + std::min(returns_, longest);
  Light->isPaused = PlayerActivity::IsAtWork() || isBusy;
  if (PlayerActivity::IsFree() && std::exchange(looksLater_, false)) LookAtThing();
  WelcomeBack();
  Spot->parent()->SetActive(!Light->isPaused);
  Arrow->child(0)->SetActive(!Light->isPaused);
  if (Player->object()->activeInScene()) StandAside(*town);
}

Rect InstructorGuidance::PlaceOnScreen(const Camera& town) const
{
  const Bounds lit = Light->bounds();
  const Vec3 low = Ui::camera()->ViewportToWorld(town.WorldToViewport(lit.min)),
             high = Ui::camera()->ViewportToWorld(town.WorldToViewport(lit.max));
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

std::optional<Vec3> InstructorGuidance::MiddleOfLight() const
{
  const Ref<Camera> town = Camera::For(*object());
  if (!town || !Ui::camera() || !Light->isOn()) return {};
  return Vec3(PlaceOnScreen(*town).center());
}

// The area of June and her text.
Rect InstructorGuidance::PlaceOfJune(bool isLeft)
{
  constexpr float aside = 15, width = 340, height = 470;
  const Rect view = Ui::camera()->view();
  return {isLeft ? view.x + aside : view.right() - aside - width, view.y, width, height};
}

// June stands at the lower edge of the screen, on the side of the thing where her cell is. If she or her text
// would cover the thing there, she stands on the other side.
void InstructorGuidance::StandAside(const Camera& town)
{
  const Rect thing = PlaceOnScreen(town);
  const auto covers = [&](bool isLeft) { return Light->isOn() && PlaceOfJune(isLeft).Overlaps(thing); };
  const bool isMoved = covers(isLeft_) && !covers(!isLeft_), isLeft = isLeft_ != isMoved;
  const Rect place = PlaceOfJune(isLeft);
  const Ref<Object> june = Player->object();
  june->SetPosition({place.center().x, place.y, june->position().z});
  if (const auto skeleton = june->Get<SkeletonAnimation>())
    skeleton->flipX = current->guideRoleFlip == isLeft;  // so that she points to the middle of the screen
}

void InstructorGuidance::ShowArrow()
{
  if (!object()->activeSelf()) return;
  Arrow->SetActive(current->tagPositionType >= 0);
  looksLater_ = true;  // not while the player uses a window, for example to sow
}

void InstructorGuidance::LookAtThing()
{
  const auto& focus = current->focusOnSomeoneWithOffset;
  const Ref<Object> target = !focus || focus->Who == "Arrow" ? Arrow
                             : focus->Who == "NPC"           ? Spot
                                                             : Ref<Object>();
  if (!target || !target->activeSelf()) return;
  const Vec2 offset =
      focus ? Vec2{static_cast<float>(focus->OffsetX), static_cast<float>(focus->OffsetY)} : Vec2();
  LookAt(target->position(), offset);
}

void InstructorGuidance::LookAt(Vec3 place, Vec2 offset)
{
  if (!Focus::I) return;
  const float zoom = std::min(PlayerView::Zoom(), TouchCamera::defaultZoom);
  Focus::I->FlyTo(place.xy(), zoom, offset / Ui::pixelSize());
}

// Windows move the camera, for example to the beds. After closing a window, the player must see at once what
// June points at, as everything else is dark.
void InstructorGuidance::WelcomeBack()
{
  wasAway_ |= Light->isPaused;
  const bool isStill = Focus::I && !Focus::I->isMoving();
  if (Light->isPaused || !isStill || !PlayerActivity::IsFree() || !std::exchange(wasAway_, false)) return;
  returns_++;
  LeadBack();
}

bool InstructorGuidance::LeadBack()
{
  const Ref<Camera> town = Camera::For(*object());
  if (!town || !Light->isOn() || Light->isPaused) return false;
  constexpr float edge = 80;
  const Rect thing = PlaceOnScreen(*town), view = Ui::camera()->view();
  const Rect middle{view.x + edge, view.y + edge, view.width - 2 * edge, view.height - 2 * edge};
  const bool isCovered = PlaceOfJune(true).Overlaps(thing) && PlaceOfJune(false).Overlaps(thing);
  const Vec3 hand = Ui::camera()->ViewportToWorld(town->WorldToViewport(Arrow->position()));
  const bool isHandSeen = !Arrow->activeSelf() || middle.Contains(hand.xy());
  const bool isLost = isCovered || !isHandSeen || !middle.Contains(thing.center());
  if (isLost) LookAtThing();
  return isLost;
}

// For a flower, also its bed.
void InstructorGuidance::LightUp(const Ref<Object>& thing)
{
  Light->Light(thing);
  const auto flower = thing ? thing->Get<FlowerCtrller>() : Ref<FlowerCtrller>();
  const auto bed = flower && flower->sGrid() ? MapCtrller::I->GetField(*flower->sGrid()) : nullptr;
  if (bed) Light->Light(bed->Trans);
}

void InstructorGuidance::LightPlaces(const Row& guide)
{
  current = nullptr;
  object()->SetActive(true);
  Spot->SetActive(false);
  Arrow->SetActive(false);
  Light->isPaused = false;
  litKind_ = ID::ItemSubType(guide->tagPositionValues[0]);
  LightKind();
}

// What is sown in a bed meanwhile is lit with it: else it would lie below the bed.
void InstructorGuidance::LightKind()
{
  const auto isMeant = [this](const ThingOnMap& thing) { return thing.Subtype == litKind_; };
  for (const auto& thing : MapCtrller::I->GetThingsOnMap(isMeant)) {
    LightUp(thing->Trans);
    const auto flower = MapCtrller::I->GetFlowerByGrid(thing->Start);
    if (flower) Light->Light(flower->Trans);
  }
}

void InstructorGuidance::ShowText()
{
  if (!object()->activeSelf()) return;
  const bool hasText = !current->guideDialogue.empty() && current->guideDialogue != "-1";
  Box->object()->SetActive(hasText);
  if (hasText) Say(current->guideDialogue);
}

// In the language that the player has just chosen.
void InstructorGuidance::SayAgain()
{
  if (Box->object()->activeSelf()) Say(said_);
}

void InstructorGuidance::Say(const std::string& textId)
{
  said_ = textId;
  Msg->text = TextOf(textId);
  if (widest_ == 0) widest_ = Msg->wrapWidth;
  Words::Balance(Msg->wrapWidth, widest_, [this] { return Msg->localBounds().size().y; });
  // The lower edge stays and the box grows upwards.
  constexpr float lower = 3.9f;
  const Vec3 size = Msg->localBounds().size();
  Box->dimensions = {size.x * 100 + 60, size.y * 100 + 50};
  Box->object()->localPosition.y = lower + Box->dimensions.y / 200;
  Foot->localPosition.y = 0.02f - Box->dimensions.y / 200;
  ScalingAnimator->Play();
}

// Positions

// Returns the thing beside which `go` was placed.
Ref<Object> InstructorGuidance::SetPosition(const Ref<Object>& go, bool isArrow, const Row& guide,
                                            const Ref<Object>& unambiguous)
{
  const int type = isArrow ? guide->tagPositionType : guide->rolePositionType;
  const auto& values = isArrow ? guide->tagPositionValues : guide->rolePositionValues;
  const auto cell = VadiriZuz::ToGrid(values);
  switch (type) {
    case AtCell:
      if (cell) PutOn(go, isArrow, cell->Position(), *cell);
      return {};
    case AtThing:
    case AtThingHidden: {
      const Ref<Object> thing = PlaceByThing(go, isArrow, guide, unambiguous);
      if (type == AtThingHidden) go->SetActive(false);
      return thing;
    }
    case AtNamedObject:
      return PlaceByName(go, isArrow, guide, cell.value_or(Grid()));
    default:
      go->SetActive(false);
      return {};
  }
}

Ref<Object> InstructorGuidance::PlaceByThing(const Ref<Object>& go, bool isArrow, const Row& guide,
                                             const Ref<Object>& unambiguous)
{
  const auto& values = isArrow ? guide->tagPositionValues : guide->rolePositionValues;
  if (values.size() != 3) {
    go->SetActive(!values.empty() && guide->relayOnBuildingBehaviour.empty());
    return {};
  }
  const Grid offset(values[1], values[2]);
  if (isArrow && unambiguous) {
    const auto truck = unambiguous->Get<ThingCtrller>();
    const Grid cell = truck->sGrid().value_or(Grid()) + offset;
    PutOn(go, true, cell.Position(), cell);
    return unambiguous;
  }
  const ThingOnMapPtr thing = BeginnerGuidance::FindThingOnMap(values[0]);
  if (!thing) return {};
  const Grid cell = thing->Start + offset;
  PutOn(go, isArrow, cell.Position(),
        Grid(std::min(cell.X(), thing->Start.X()), std::min(cell.Y(), thing->Start.Y())));
  return thing->Trans;
}

// Finds a building by its object's name. For signs on closed land it takes the first piece that can be
// opened.
Ref<Object> InstructorGuidance::PlaceByName(const Ref<Object>& go, bool isArrow, const Row& guide,
                                            const Grid& offset)
{
  const std::string& name = guide->additionalLogic;
  const Ref<Object> layer = Scene::Find("MapRoot/layer_Building");
  if (!layer) return {};
  const bool isLandSign = name == "groundUnlockTip";
  std::vector<Ref<Object>> all;
  for (Object* child : layer->children()) {
    if (child->name == name) all.push_back(child);
  }
  Ref<Object> target = all.empty() ? Ref<Object>() : all.front();
  for (const auto& sign : isLandSign ? all : std::vector<Ref<Object>>()) {
    const auto tip = sign->Get<LevelUnlockTip>();
    const auto block = tip ? BlockProxy::Automatic()->GetBlockById(tip->BlockId()) : nullptr;
    if (!block || !block->isReachLevel() || !block->isPreBlockUnlock()) continue;
    target = sign;
    break;
  }
  for (const auto& one : all) {
    if (one == target) {
      PutOn(go, isArrow, one->localPosition.xy() + offset.Position(), offset);
      if (isArrow && isLandSign) go->localPosition.y += 1.1f;
    } else {
      addTrigger(guide, one);
    }
  }
  return target;
}

void InstructorGuidance::PutOn(const Ref<Object>& go, bool isArrow, Vec2 place, const Grid& cell)
{
  constexpr int overItsNeighbours = 31000;
  go->localPosition = {place.x, place.y, 0};
  if (isArrow) {
    Vec3 world = go->position();
    world.z = overAllThings;
    go->SetPosition(world);
  } else {
    ConstructionManager::AddSimpleDepthSortableThing(go, cell.X(), cell.Y(), 1, 1, false, true,
                                                     overItsNeighbours);
  }
}

void InstructorGuidance::RefreshStickyArrow()
{
  if (object()->activeSelf() && current) SetPosition(Arrow, true, current, sticky_unambiguous);
}

// The end of a step

void InstructorGuidance::addTrigger(const Row& guide, const Ref<Object>& thing)
{
  BeginnerGuidance::Instance()->attachTo(guide, thing, this, "GotoNext");
  LightUp(thing);
}

void InstructorGuidance::GotoNext()
{
  BeginnerGuidance* const guidance = BeginnerGuidance::Instance();
  // Don't take away the seeds that the player is sowing just then.
  if (current && current->relayOnBuildingBehaviour == "OnWaitThing" && !PlayerActivity::IsFree()) {
    return Defer::Seconds(0.5f, {TownStay::Now(), [this, guidance, step = current] {
                                   if (guidance->CurrentGuide() == step) GotoNext();
                                 }});
  }
  const Row done = current;
  Close();
  if (!done) return;
  guidance->TellServer(done->guideGroup, done->step);
  const Row next = guidance->GetNextStep(done);
  if (!next) {
    guidance->TakeATry(false);
  } else if (next->guideType == static_cast<int>(GuideType::Instructor)) {
    Defer::Frames(1, {TownStay::Now(), [next] { BeginnerGuidance::Instance()->ShowGuide(next); }});
  } else {
    guidance->ShowGuide(next);
  }
}

void InstructorGuidance::Close()
{
  CancelCalls({this, &InstructorGuidance::ShowText});
  object()->SetActive(false);
}
