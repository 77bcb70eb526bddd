/*
 * Shows an event's dialogue line by line and then opens the event's panel. OnOpen loads the lines,
 * Say starts one, and OnTap moves on.
 */
#include "events/presents/ActivityDialog.h"

#include "config/TextOf.h"
#include "events/presents/ActivityManager.h"
#include "items/town/DataUtility.h"
#include "platform/base/Reflection.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(ActivityDialog, UIBasePanel, Character, Msg, Writer, Arrow, OnTap)

void ActivityDialog::InitPanel()
{
  UIBasePanel::InitPanel();
  Writer->onFinished += {this, [this] { Arrow->SetActive(true); }};
}

void ActivityDialog::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  _config = Arg<const Vd_game_eventConfig*>(args, 0);
  _msgArr.clear();
  _index = 0;
  if (_config && !_config->npcDialogues.empty()) {
    const auto lines = DataUtility::CopyDataStructure<std::vector<std::string>>(_config->npcDialogues[0]);
    if (lines) _msgArr = *lines;
  }
  Say();
}

void ActivityDialog::Say()
{
  if (_index >= _msgArr.size()) return;
  // The arrow also tells OnTap that the line is finished, so it stays hidden until Writer is done.
  Arrow->SetActive(false);
  Msg->SetText(TextOf(_msgArr[_index]));
  Writer->ResetToBeginning();
  Character->Play("talk", 1, true, {}, "default", true);
}

void ActivityDialog::OnTap(Object*)
{
  // Taps during writing are ignored. With two lines, the first accepted tap shows the second line
  // and the next one closes. Without lines, the first tap closes.
  if (_index < _msgArr.size() && !Arrow->activeSelf()) return;
  if (++_index < _msgArr.size()) return Say();
  Close();
  if (_config) ActivityManager::Instance()->OpenActivityPanel(static_cast<GEType>(_config->type));
}
