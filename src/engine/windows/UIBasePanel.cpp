#include "engine/windows/UIBasePanel.h"

#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "engine/loaders/KStaticAssetLoader.h"
#include "engine/messages/DialogMask.h"
#include "engine/messages/GlobalBubble.h"
#include "engine/tools/MapEvent.h"
#include "engine/windows/OpenPanelManager.h"
#include "engine/windows/UIModule.h"
#include "platform/assets/Template.h"
#include "platform/base/Clock.h"
#include "platform/input/Input.h"
#include "platform/scene/Guard.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Ui.h"

REFLECT(UIBasePanel, Component, CloseListeners, Close)

namespace {

// Open windows that use the mask; the last one is on top.
std::vector<Ref<UIBasePanel>> masked;
double lastOpening = -1;  // of any window

}  // namespace

void UIBasePanel::InitPanel()
{
  addCloseFunc();
  InitUIMask();
}

void UIBasePanel::addCloseFunc()
{
  for (const auto& listener : CloseListeners) {
    if (listener) listener->onClick += {this, &UIBasePanel::deferClose};
  }
}

// Closes in the next frame, when the other listeners of this click have been called.
void UIBasePanel::deferClose(Object* go)
{
  Defer::Frames(1, {this, [this, button = Ref<Object>(go)] { Leave(button.get()); }});
}

void UIBasePanel::Close(Object*)
{
  if (myPanelParam) return KelEngine::UI::UIModule::Instance()->CloseWindow(myPanelParam->panelName);
  // It is still in its first `OnOpen` and gets its name right after that.
  Defer::Frames(1, {this, [this] {
                      if (myPanelParam) UIBasePanel::Close();
                    }});
}

void UIBasePanel::Leave(Object* button)
{
  const Ref<UIBasePanel> self(this);
  const bool isAsked = Guard(object().get(), [&] { Close(button); });
  if (!isAsked && self) UIBasePanel::Close();
}

void UIBasePanel::CloseIfOpen(const std::string& window)
{
  auto* const windows = KelEngine::UI::UIModule::Instance();
  const auto state = windows->_GetUIState(window);
  if (state && state->isOpening()) windows->CloseWindow(window);
}

void UIBasePanel::OpenAgain()
{
  for (const auto& open : std::exchange(whenClosed_, {})) Guard(open, open);
}

void UIBasePanel::InitUIMask()
{
  static std::shared_ptr<KelEngine::KStaticAssetLoader> loader;  // kept until the game ends, like the mask
  static Ref<UIBasePanel> asking;
  if (uiMask) return UpdateUIMaskInfo();
  asking = this;
  // Don't load the mask twice. But when a load was given up, it never completes: then load it again.
  if (loader && !loader->IsCompleted() && !loader->IsDisposed()) return;
  loader = KelEngine::KStaticAssetLoader::Load(
      "Views/UIMask.prefab.unity3d",
      [](bool isOk, const AssetPtr& asset) {
        const auto mask = std::dynamic_pointer_cast<Template>(asset);
        if (!isOk || !mask || uiMask) return;
        uiMask = mask->root->Clone(Ui::root());
        if (asking) {
          asking->UpdateUIMaskInfo();
        } else {
          uiMask->SetActive(false);
        }
      },
      KelEngine::LoaderMode::Async);
}

void UIBasePanel::UpdateUIMaskInfo()
{
  if (!uiMask || !myPanelParam) return;
  uiMask->SetParent(object());
  uiMask->localPosition = uiMask->localRotation = {};
  EventListener::Get(*uiMask)->onClick = Delegate<void(Object*)>(this, [this](Object*) {
    if (DialogMask::IsSecondTap(lastOpening) || Ui::IsDoubleTap()) return;
    if (!myPanelParam || myPanelParam->IsBackgroundClickToClose) Leave();
  });
  uiMask->SetActive(myPanelParam->bNeedUIMask);
  std::erase(masked, this);
  if (myPanelParam->bNeedUIMask) masked.emplace_back(this);
}

void UIBasePanel::TakeMaskAway()
{
  if (!myPanelParam || !uiMask || uiMask->parent() != object()) return;
  myPanelParam->bNeedUIMask = false;
  UpdateUIMaskInfo();
}

void UIBasePanel::SetOpenPanelParam(const PanelParamPtr& param)
{
  myPanelParam = param;
  if (!param) return;
  lastOpening = Clock::realTime;
  if (!param->isMainPanel && GlobalBubble::I) GlobalBubble::I->HideMessage(GlobalBubble::sameTap);
  if (uiMask) {
    UpdateUIMaskInfo();
  } else if (param->bNeedUIMask) {
    InitUIMask();
  }
  if (!param->isMainPanel) return;
  Ui::onHover.AddOnce({this, &UIBasePanel::CameraHover});
  Ui::onPress.AddOnce({this, &UIBasePanel::CameraPress});
  Ui::onDragStart.AddOnce({this, &UIBasePanel::CameraDrag});
}

void UIBasePanel::OnOpen(const Args&)
{
  Input::multiTouch = false;
}

void UIBasePanel::CalcDepth()
{
  const auto panel = object()->Get<Panel>();
  OnCalcDepth(panel ? panel->depth : -1);
}

void UIBasePanel::onClose()
{
  OpenAgain();
  if (HideTips) HideTips(object());
  if (GlobalBubble::I) GlobalBubble::I->HideMessage(GlobalBubble::sameTap);
  // Give the mask to the window below.
  std::erase_if(masked, [this](const auto& panel) {
    return panel == this || !panel || !panel->object()->activeInScene();
  });
  if (uiMask && uiMask->parent() == object() && !masked.empty()) masked.back()->UpdateUIMaskInfo();
  onCloseComplete();
}

void UIBasePanel::onCloseComplete()
{
  Input::multiTouch = true;
}

void UIBasePanel::OnDestroy()
{
  OpenAgain();
  // The mask stays for the next window, so don't destroy it with this one.
  if (uiMask && uiMask->parent() == object()) uiMask->SetParent(Ui::root());
}

void UIBasePanel::TellMap(Object* go, const char* onMask, const char* onMap, const char* onWidget)
{
  if (go != object().get()) return Messenger::Broadcast(onWidget);
  Messenger::Broadcast(OpenPanelManager::Instance()->HavingMask() ? onMask : onMap);
}

// What stands in the town, like June, takes only taps. The player can still move and zoom the town there.
Object* UIBasePanel::MovedAt(Object* go) const
{
  return Ui::WindowOf(*go) ? go : object().get();
}

void UIBasePanel::CameraHover(Object* go, bool hover)
{
  if (!isMainUI() || !hover) return;
  // Without a finger this is only for the mouse wheel. It zooms the town also over counters and buttons.
  const bool isForWheel =
      Input::touches.empty() && Input::lifted.empty() && Ui::WindowOf(*go) == object().get();
  TellMap(isForWheel ? object().get() : MovedAt(go), MapEvent::HoverMaskErea.c_str(),
          MapEvent::HoverMapErea.c_str(), MapEvent::HoverUIErea.c_str());
}

void UIBasePanel::CameraPress(Object* go, bool press)
{
  if (!isMainUI() || !press) return;
  // The first half of a double tap may have opened a window that is still loading. The second half must not
  // close it.
  const auto& onMask = Ui::IsDoubleTap() ? MapEvent::HoverMaskErea : MapEvent::PressMaskErea;
  TellMap(go, onMask.c_str(), MapEvent::PressMapErea.c_str(), MapEvent::PressUIErea.c_str());
}

void UIBasePanel::CameraDrag(Object* go)
{
  const bool isOnMap =
      isMainUI() && MovedAt(go) == object().get() && !OpenPanelManager::Instance()->HavingMask();
  if (isOnMap) Messenger::Broadcast(MapEvent::DragMapErea);
}
