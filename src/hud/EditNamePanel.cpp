/*
 * Checks the typed name, sends it and closes the window without waiting for the answer. The
 * player's own name changes only in SetOwnName, when the server has accepted it. While the player
 * types, OnInput tells whether the field is empty.
 */
#include "hud/EditNamePanel.h"

#include "config/ConfigManager.h"
#include "config/SettingProxy.h"
#include "config/data/constants.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "guide/GuideTrigger.h"
#include "items/town/GuideEvent.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"
#include "platform/widgets/Ui.h"
#include "ui/parts/SensitiveExpression.h"

REFLECT(EditNamePanel, UIBasePanel, townNameTxt, OnOkBtnClick)

namespace {

void SetOwnName(const std::string& name)
{
  UserDataManager* const own = UserDataManager::Instance();
  own->personalInfo.nickName = name;
  // This field holds the name in quotation marks: Rose becomes "Rose".
  if (own->verdaniaInfo) own->verdaniaInfo->info = '"' + name + '"';
  Messenger::Broadcast(SettingProxy::EDIT_TOWN_NAME);
}

void Rename(const std::string& name)
{
  // The request gets the escaped name, but the callback keeps a copy of the plain one. It needs
  // nothing from the panel, which may be closed by then.
  std::make_shared<Request>(APINameConst::UserUpdateTownName, Args{AppData::USER_ID, Uri::EscapeText(name)})
      ->SetImmediate(true)
      .Do([name] { SetOwnName(name); }, [](int, const std::string&) { Tell::Message("edit fail"); });
}

}  // namespace

void EditNamePanel::InitPanel()
{
  UIBasePanel::InitPanel();
  // Added here because OnOpen would add it once more at each opening.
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
  Messenger::Broadcast(townNameTxt->text().empty() ? GuideEvent::EditTownNameIsEmpty
                                                   : GuideEvent::EditTownNameNotEmpty);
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
  // A name of spaces alone counts as empty.
  if (Text::Trim(name).empty()) return refuse("common_txt_inputEmpty");
  // Bytes are counted, not letters: in UTF-8 an é takes two. Without the config there is no limit.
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
  // A refused name stays in the field, so the player can correct it.
  if (!isSent) return;
  Rename(name);
  Close();
}
