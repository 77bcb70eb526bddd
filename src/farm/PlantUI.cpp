#include "farm/PlantUI.h"

#include <algorithm>

#include "engine/sounds/SoundFX.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "farm/LandCtrller.h"
#include "farm/PlantMenu.h"
#include "farm/PlantProgressDisp.h"
#include "farm/PlantProxy.h"
#include "farm/ScissorUIItem.h"
#include "farm/TreeCtrller.h"
#include "items/town/GuideAnswers.h"
#include "items/town/GuideEvent.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "map/ground/MapStatus.h"
#include "map/ground/ScaledPad.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/widgets/Ui.h"
#include "ui/drag/UIDragDropRoot.h"
#include "ui/parts/Utility.h"

REFLECT(PlantUI, UIBasePanel, m_ProgressOffset, m_PlantOffset, m_ScissorsOffset, progressDisp, Menu,
        ScissorsRoot, Scissor)

static constexpr float bars = 140;  // height of the main screen's bars and half a tool

void PlantUI::InitPanel()
{
  UIBasePanel::InitPanel();
  Scissor->startDragCallback = {this, [this] {
                                  ScissorsRoot->SetActive(false);
                                  SoundFX::Instance()->PlayFx(Sound::Sound_Plant_ChoseCut);
                                }};
  Scissor->stopDragCallback = {this, [this] {
                                 Scissor->object()->Send("BackTrack", Scissor->GuideTrigger);
                                 KelEngine::UI::UIModule::Instance()->CloseWindow(WindowName::PlantUI);
                               }};
}

void PlantUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Input::multiTouch = true;
  constexpr size_t whole = 4;  // with fewer arguments the window stays as it is
  if (args.size() >= whole) Show(args);
  tool_ = ShownTool();
  if (!tool_.empty()) GuideAnswers::TriggerUIEvent(tool_, GuideUIEventType::Open);
  if (tool_ == GuideEvent::PlantMenu) Menu->FollowLesson();
}

void PlantUI::Show(const Args& args)
{
  const auto target = Arg<BuildablePtr>(args, 1);
  const auto tree = std::dynamic_pointer_cast<TreeInfo>(target);
  const auto thing = Arg<Ref<ThingCtrller>>(args, 4);
  const auto bed = thing && thing->Item() ? LandCtrller::At(thing->Item()->startGrid()) : Ref<LandCtrller>();
  if (bed) bed->Outline();
  const bool movesCamera = args.size() <= 5 || args[5].As<bool>(true);
  const float zoom = Arg<float>(args, 6, -1);
  for (const auto& tool : {ScissorsRoot, Menu->object(), progressDisp->object()}) tool->SetActive(false);
  beside_ = {};

  using Status = BuildableObject::ObjectStatus;
  Status status = target ? target->Status() : Status::None;
  // A crop looks ripe a little too early. Until its time is over it counts as growing.
  if (status == Status::Completed && target->RemainingProgressTime() > 0) status = Status::Running;
  Ref<Object> tool;
  Vec3 offset;
  if (status == Status::Running) {
    tool = progressDisp->object();
    offset = m_ProgressOffset;  // above the screen's middle, or above the thing if the camera moves
    if (movesCamera) offset.y = -offset.y;
  } else if (status == Status::Completed) {
    tool = ScissorsRoot;
    offset = m_ScissorsOffset;
    Scissor->itemType = tree ? tree->ID() : target->Type();
  } else if (!tree) {
    Menu->object()->SetActive(true);
    Menu->Init(Arg<int>(args, 0));
    // The menu lies at the lower edge of the screen, wherever the bed is.
    constexpr float menu = 300;
    if (thing && movesCamera && Focus::I)
      Focus::I->ShowBeside({0, menu},
                           {FieldAround(*thing), MapMath::AreaOf(*thing->sGrid(), *thing->eGrid())});
  }
  if (!tool) return;
  tool->SetActive(true);
  // The player taps its button again for each crop of a row, so it must stay under his finger. If the next
  // crop isn't in view, only the town moves.
  const bool staysThere = status == Status::Running && progressDisp->GoesOnTo(thing);
  if (status == Status::Running) progressDisp->Set(target, thing, Arg<Delegate<void()>>(args, 3));
  if (!movesCamera) {
    tool->localPosition = offset;
    return;
  }
  if (thing && !FitsAbove(*thing, offset)) offset.y = -offset.y;
  if (!staysThere) {
    __AdjustPositionByTarget(thing, tool, offset, zoom);
  } else if (Focus::I) {
    Focus::I->ShowBeside({}, {MapMath::AreaOf(*thing->sGrid(), *thing->eGrid())});
  }
  beside_ = {thing, tool, offset, Focus::I ? Focus::I->zoomGoal() : 0};
}

void PlantUI::Update()
{
  if (beside_.thing && HasZoomed(beside_.zoom)) PutBeside(*beside_.thing, *beside_.tool, beside_.offset);
}

bool PlantUI::HasZoomed(float& lastZoom)
{
  if (!Focus::I || Focus::I->isMoving()) return false;
  const float zoom = Focus::I->CurrentCameraZoom();
  return std::exchange(lastZoom, zoom) != zoom;
}

void PlantUI::__AdjustPositionByTarget(const Ref<ThingCtrller>& target, const Ref<Object>& ui, Vec3 offset,
                                       float cameraZoom)
{
  if (!target || !ui) return;
  PutBeside(*target, *ui, offset);
  const Vec2 middle =
      MapCtrller::I ? MapCtrller::I->ScreenToWorldPoint(target->GetCenterScreenPosByGrid().xy()) : Vec2();
  BringBeside(middle, *ui, offset, cameraZoom);
}

// Whether the tool needs no other place, below the thing, and no movement of the camera.
bool PlantUI::FitsAbove(const ThingCtrller& target, Vec3 offset)
{
  return target.GetCenterScreenPosByGrid().y * Ui::pixelSize() - offset.y < Screen::uiHeight() - bars;
}

void PlantUI::PutBeside(const ThingCtrller& target, Object& ui, Vec3 offset)
{
  const float half = 180 / Ui::pixelSize();  // of the largest tool
  Vec2 place = target.GetCenterScreenPosByGrid().xy() - offset.xy() * (1 / Ui::pixelSize());
  place.x = std::clamp(place.x, half, static_cast<float>(Screen::width) - half);
  place.y = std::clamp(place.y, half, static_cast<float>(Screen::height) - bars / Ui::pixelSize());
  Utility::FitOnScreenEx(Ui::camera(), ui, Vec3(place));
}

// The player sees all of them while sowing, if there is enough room.
Bounds PlantUI::FieldAround(const ThingCtrller& bed)
{
  Bounds field;
  if (!MapCtrller::I) return field;
  const Grid cell = bed.Item()->startGrid(), near(4, 4);
  const auto beds = MapCtrller::I->GetThingsOnMap([&](const ThingOnMap& thing) {
    return thing.Type == ThingType::Field && cell - near <= thing.Start && thing.Start <= cell + near;
  });
  for (const ThingOnMapPtr& each : beds) field.Add(MapMath::AreaOf(each->Start, each->End));
  return field;
}

// Moves the camera until a place of the town is visible beside a window.
void PlantUI::BringBeside(Vec2 place, const Object& ui, Vec3 offset, float cameraZoom)
{
  if (!Focus::I || !MapCtrller::I) return;
  const MapCtrller& map = *MapCtrller::I;
  const Vec2 tool = Ui::camera()->WorldToScreen(ui.position()).xy();
  const Vec2 wanted = map.ScreenToWorldPoint(tool + offset.xy() * (1 / Ui::pixelSize()));
  const Vec2 way = wanted - place;
  const Vec2 middle =
      map.ScreenToWorldPoint({static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2});
  Focus::I->FocusCameraOnWorldPos(Focus::MoveMode::Sin, Vec3(middle - way), {}, cameraZoom);
}

void PlantUI::OnCalcDepth(int baseDepth)
{
  UIBasePanel::OnCalcDepth(baseDepth);
  if (Menu->list) Menu->list->depth = baseDepth + 1;
}

std::string PlantUI::ShownTool() const
{
  return ScissorsRoot->activeSelf()             ? GuideEvent::Scissor
         : Menu->object()->activeSelf()         ? GuideEvent::PlantMenu
         : progressDisp->object()->activeSelf() ? GuideEvent::PlantProgress
                                                : "";
}

void PlantUI::onClose()
{
  if (!tool_.empty()) GuideAnswers::TriggerUIEvent(tool_, GuideUIEventType::Close);
  UIBasePanel::onClose();
  if (ScaledPad::I) ScaledPad::I->Hide();  // it marked the bed of this window
  // End a drag that is still going on, whatever closed the window.
  MapStatus::Instance()->LeaveDrag();
  const auto drags =
      UIDragDropRoot::root ? UIDragDropRoot::root->Get<UIDragDropRoot>() : Ref<UIDragDropRoot>();
  if (drags) drags->OnDestroyByClickOtherUI();
}

void PlantUI::Locating(int itemID)
{
  const auto* seed = PlantProxy::RowOf(itemID);
  if (seed && Menu->object()->activeSelf()) Menu->Locating(seed->type, itemID);
}
