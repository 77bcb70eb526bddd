/*
 * Renames the town through the server and replaces a default name with the one for the current
 * language. Local data stays untouched until the server reports success. Then the name is stored
 * in both places that hold it, and a broadcast tells the listeners.
 */
#include "hud/TownName.h"

#include <algorithm>

#include "config/ConfigManagerExt.h"
#include "config/SettingProxy.h"
#include "core/Messenger.h"
#include "core/Session.h"
#include "core/SessionParts.h"
#include "engine/Tell.h"
#include "items/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Text.h"
#include "platform/base/Uri.h"

namespace {

const SessionParts::Step joins(SessionStep::StartGuidance, [](const GameInitAck*) { TownName::Translate(); });

void TakeOver(const std::string& name)
{
  UserDataManager* const own = UserDataManager::Instance();
  own->personalInfo.nickName = name;
  // This copy keeps the name inside quotation marks, which the main screen strips again before
  // showing it.
  if (own->verdaniaInfo) own->verdaniaInfo->info = '"' + name + '"';
  Messenger::Broadcast(SettingProxy::EDIT_TOWN_NAME);
}

}  // namespace

void TownName::Change(const std::string& name)
{
  std::make_shared<Request>(APINameConst::UserUpdateTownName, Args{AppData::USER_ID, Uri::EscapeText(name)})
      ->SetImmediate(true)
      .Do([name](const Value&) { TakeOver(name); },
          [](int, const std::string&) { Tell::Message("edit fail"); });
}

void TownName::Translate()
{
  const std::string name = UserDataManager::Instance()->personalInfo.nickName;
  const std::string wanted = ConfigManagerExt::GetTextByConfigId("town_first_name");
  const std::string all = ConfigManagerExt::GetTextByConfigId("town_first_names");
  const auto known = Text::Split(all, ";");
  // A name the player typed also counts as a default if it equals an entry of the list.
  const bool isFirst = std::find(known.begin(), known.end(), name) != known.end();
  if (isFirst && name != wanted && Session::Available()) Change(wanted);
}
