#include "hud/MainCornerGroups.h"

#include "engine/UIModule.h"
#include "items/FeatureProxy.h"
#include "platform/base/Reflection.h"
#include "session/DataManager.h"

REFLECT(MainTopUI, Component, UserInfoMain, Top)
REFLECT(MainBottomUI, Component, Bottom)

namespace {

Ref<Object> Descendant(const Ref<Object>& from, const std::string& name)
{
  if (!from) return {};
  for (Object* child : from->children()) {
    if (child->name == name) return child;
    if (const auto found = Descendant(child, name)) return found;
  }
  return {};
}

// Only in the own town: a visit changes nothing.
void ShowHint(const Ref<Object>& button, const Args& param)
{
  const auto hint = button ? button->Find("Hint") : Ref<Object>();
  if (hint && !param.empty() && DataManager::Instance()->Mode() == GameMode::Self)
    hint->SetActive(param[0].As<bool>());
}

}  // namespace

void MainTopUI::Set(GameMode m)
{
  if (UserInfoMain) UserInfoMain->RefreshUser(m);
  if (Top) Top->SetActive(m == GameMode::Other);
}

void MainBottomUI::Set(GameMode m)
{
  if (Bottom) Bottom->SetActive(m == GameMode::Other);
}

MainTopRightUI::MainTopRightUI(const Ref<Object>& t)
    : TopRightAnchor(t), ActivityButton(Descendant(t, "ActivityButton"))
{
  Messenger::AddListener("SignInEvent::UpdateState", {this, &MainTopRightUI::UpdateActivityState});
  Messenger::AddListener("SignInEvent::UpdateActivie", {this, &MainTopRightUI::UpdateActivite});
}

void MainTopRightUI::UpdateActivityState(const std::string&, const Args& param)
{
  ShowHint(ActivityButton, param);
}

void MainTopRightUI::UpdateActivite(const std::string&, const Args& param)
{
  if (ActivityButton && !param.empty() && DataManager::Instance()->Mode() == GameMode::Self)
    ActivityButton->SetActive(param[0].As<bool>());
}

void MainTopRightUI::Set(GameMode m)
{
  if (!ActivityButton) return;
  ActivityButton->SetActive(m == GameMode::Self && KelEngine::UI::UIModule::Exists("SignInPanel") &&
                            FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000036));
}

MainBottomRightUI::MainBottomRightUI(const Ref<Object>& t)
    : RightAnchor(t),
      MailButton(Descendant(t ? t->parent() : t, "MailButton")),  // it may stand in another corner
      OrderButton(Descendant(t, "OrderButton")),
      TrainButton(Descendant(t, "TrainButton"))
{
  const auto mail = MailButton ? MailButton->Get<EventListener>() : Ref<EventListener>();
  if (mail)
    mail->onClick =
        Delegate<void(Object*)>([](Object*) { Messenger::Broadcast("MailEvent::OpenMailPanel"); });
  Messenger::AddListener("MailEvent::UpdateUnreadMailState", {this, &MainBottomRightUI::UpdateMailState});
  Messenger::AddListener("ButtonRedHint", {this, &MainBottomRightUI::OrderButtonRedHint});
}

void MainBottomRightUI::UpdateMailState(const std::string&, const Args& param)
{
  ShowHint(MailButton, param);
}

void MainBottomRightUI::OrderButtonRedHint(const std::string&, const Args& param)
{
  ShowHint(OrderButton, param);
}

void MainBottomRightUI::Set(GameMode m)
{
  if (MailButton) MailButton->SetActive(m == GameMode::Self);
}
