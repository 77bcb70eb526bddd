#include "hud/EditNamePanel.h"

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/Messenger.h"
#include "engine/Tell.h"
#include "guide/GuideEventData.h"
#include "guide/GuideTrigger.h"
#include "hud/TownName.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/widgets/Ui.h"
#include "ui/SensitiveExpression.h"

REFLECT(EditNamePanel, UIBasePanel, townNameTxt, OnOkBtnClick)

void EditNamePanel::InitPanel()
{
  UIBasePanel::InitPanel();
  townNameTxt->onChange += {this, &EditNamePanel::OnInput};
}

void EditNamePanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  townNameTxt->SetText("");
  Ui::Select(townNameTxt->object());
}

// The beginner's guide waits for these events.
void EditNamePanel::OnInput()
{
  using Typed = GuideEvent;
  Messenger::Broadcast(townNameTxt->text().empty() ? Typed::EditTownNameIsEmpty
                                                   : Typed::EditTownNameNotEmpty);
}

bool EditNamePanel::IsAllowed(const std::string& name)
{
  const auto* constants = ConfigManager::Find<Vd_gameConfig>();
  const auto refuse = [](const char* textId) {
    Tell::Dialog(textId);
    return false;
  };
  if (name == "0" || SensitiveExpression::Instance()->IsSensitive(name))
    return refuse("common_txt_blockWord");
  if (Text::Trim(name).empty()) return refuse("common_txt_inputEmpty");
  if (constants && static_cast<int>(name.size()) > constants->playerNameBit)
    return refuse("common_txt_nametoolong");
  return true;
}

void EditNamePanel::OnOkBtnClick(Object* button)
{
  const std::string name = townNameTxt->text();
  const bool isSent = IsAllowed(name);
  // The beginner's guide goes on with this click, but only if the name is allowed.
  if (const auto trigger = button->Get<GuideTrigger>()) trigger->EnableClick = isSent;
  if (!isSent) return;
  TownName::Change(name);
  Close();
}
