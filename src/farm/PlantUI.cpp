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

void PlantUI::InitPanel()
{
  UIBasePanel::InitPanel();
  Scissor->OnHoverFlower = {this, &PlantUI::gatherFilter};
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
  target = Arg<BuildablePtr>(args, 1);
  const auto tree = std::dynamic_pointer_cast<TreeInfo>(target);
  m_TargetCtrller = Arg<Ref<ThingCtrller>>(args, 4);
  const auto& thing = m_TargetCtrller;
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
  // The player taps its button again for each crop of a row, so it must stay under the finger. If the next
  // crop isn't in view, only the town moves.
  const bool staysThere = status == Status::Running && progressDisp->GoesOnTo(thing);
  if (status == Status::Running) progressDisp->Set(target, thing, Arg<Delegate<void()>>(args, 3));
  if (!movesCamera) {
    tool->localPosition = offset;
    return;
  }
  if (!staysThere) {
    __AdjustPositionByTarget(thing, tool, offset, zoom);
  } else if (Focus::I) {
    Focus::I->ShowBeside({}, {MapMath::AreaOf(*thing->sGrid(), *thing->eGrid())});
  }
  beside_ = {thing, tool, offset, Focus::I ? Focus::I->zoomGoal() : 0};
}

bool PlantUI::gatherFilter(const Ref<ScissorUIItem>& item, const PlantInfoPtr& crop,
                           const BuildingInfoPtr& building)
{
  if (!crop || crop->RemainingProgressTime() > 0) return false;
  MapCtrller::I->GatherFlower(item, crop, building);
  return true;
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
  if (!target || !ui || !Focus::I || !MapCtrller::I) return;
  // The player may have tapped the sign over a tree that stands below the screen. Then the tree moves up.
  const float place = target->GetCenterScreenPosByGrid().y, hidden = std::max(-place, 0.0f);
  PutBeside(*target, *ui, offset - Vec3(0, hidden * Ui::pixelSize(), 0));
  // At the upper edge of the screen the tool is lower than usual, and would cover its thing.
  constexpr float nearest = 120;
  const float height = Ui::camera()->WorldToScreen(ui->position()).y - (place + hidden);
  const float covered = std::max(nearest / Ui::pixelSize() - height, 0.0f);
  const Vec2 middle(static_cast<float>(Screen::width) / 2, static_cast<float>(Screen::height) / 2);
  // Without a way to go, this stops the camera, as the tool doesn't follow it.
  Focus::I->FocusCameraOnWorldPos(Focus::MoveMode::Sin,
                                  Vec3(MapCtrller::I->ScreenToWorldPoint(middle + Vec2(0, covered - hidden))),
                                  {}, cameraZoom);
}

void PlantUI::PutBeside(const ThingCtrller& target, Object& ui, Vec3 offset)
{
  const float half = 75 / Ui::pixelSize();  // of a tool
  Vec2 place = target.GetCenterScreenPosByGrid().xy() - offset.xy() * (1 / Ui::pixelSize());
  place.y = std::clamp(place.y, half, static_cast<float>(Screen::height) - half);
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
