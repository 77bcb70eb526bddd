/*
 * Builds a cell for each face on offer and remembers the chosen cell in lastChooseTrans. A tap
 * only moves the marks; nothing is sent until Close, which compares the choice with the saved face
 * and asks the server if they differ. onClose destroys the cells, so each opening builds them
 * anew.
 */
#include "hud/EditHeadIconPanel.h"

#include "config/ConfigManager.h"
#include "config/SettingProxy.h"
#include "config/data/npcs.h"
#include "config/data/player.h"
#include "core/news/Messenger.h"
#include "engine/messages/Tell.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Reflection.h"
#include "platform/base/Text.h"
#include "platform/widgets/Sprite.h"
#include "ui/parts/Utility.h"

REFLECT(EditHeadIconPanel, UIBasePanel, grid, itemTempTrans)

void EditHeadIconPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // The cell from the last opening has been destroyed.
  lastChooseTrans = {};
  for (const auto* row : ConfigManager::FindAll<Vd_game_player_iconConfig>()) {
    if (ConfigManager::Find(&Vd_game_npc_friendsConfig::npcIcon, row->iconID)) continue;  // Tick's own face
    const auto cell = itemTempTrans->Clone(grid->object());
    // Close reads the chosen face back from this name.
    cell->name = std::to_string(row->index);
    Utility::FindComponent<Sprite>(cell, "IconImg")->spriteName = row->iconID;
    const bool isChosen = row->index == UserDataManager::Instance()->personalInfo.playerIconId;
    Mark(cell, isChosen);
    if (isChosen) lastChooseTrans = cell;
    EventListener::Get(*cell)->onClick = {this, &EditHeadIconPanel::Choose};
    cell->SetActive(true);
  }
  grid->Reposition();
}

void EditHeadIconPanel::Mark(const Ref<Object>& cell, bool isChosen)
{
  cell->Find("Lock")->SetActive(false);
  cell->Find("Gray")->SetActive(isChosen);
  cell->Find("Choose")->SetActive(isChosen);
}

void EditHeadIconPanel::Choose(Object* cell)
{
  if (lastChooseTrans == cell) return;
  Mark(cell, true);
  if (lastChooseTrans) Mark(lastChooseTrans, false);
  lastChooseTrans = cell;
}

// If another face was chosen, the window stays open until the server has accepted it.
void EditHeadIconPanel::Close(Object* obj)
{
  UserDataManager* const own = UserDataManager::Instance();
  const int before = own->personalInfo.playerIconId;
  // Without a chosen cell or a readable number this is the old face, so the window just closes.
  const int chosen = lastChooseTrans ? Text::ToNumber<int>(lastChooseTrans->name).value_or(before) : before;
  if (chosen == before) return UIBasePanel::Close(obj);
  const auto success = [this, own, chosen] {
    // Saved only after the server agrees: with 3 before and 5 chosen, a failure leaves 3, the
    // window stays open and the next Close asks again.
    own->personalInfo.playerIconId = chosen;
    Messenger::Broadcast(SettingProxy::EDIT_HEAD_ICON);
    UIBasePanel::Close();
  };
  std::make_shared<Request>(APINameConst::UserUpdateHeadImg, Args{AppData::USER_ID, chosen})
      ->SetImmediate(true)
      .Do({this, success}, [](int, const std::string&) { Tell::Message("edit fail"); });
}

void EditHeadIconPanel::onClose()
{
  const auto cells = grid->object()->children();
  // Goes through a copy, as the cells may leave the child list while they are destroyed.
  for (Object* cell : std::vector<Object*>(cells.begin(), cells.end())) cell->Destroy();
  UIBasePanel::onClose();
}
