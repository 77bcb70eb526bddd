/*
 * Fills a window with everything that one or several levels bring. OnOpen first has SetLevels turn
 * the arguments into m_ListUserLevelUpInfo; title, tip and grid all read that list, so it must
 * come before them. The grid shows the merged result of _GetListUnlock, and MakeRoom adapts the
 * frame to the length of a line before the rows are made. If there are no levels, the tip is empty
 * and the grid gets no rows.
 */
#include "hud/UserLevelUpTipUI.h"

#include <algorithm>
#include <utility>

#include "config/TextOf.h"
#include "core/news/Messenger.h"
#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "farm/ScissorUIItem.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Guard.h"
#include "platform/widgets/Panel.h"
#include "platform/widgets/Sprite.h"
#include "ui/parts/Utility.h"
#include "ui/tips/GameObjectExtends.h"

// The optional labels can be missing in a layout, so _RefreshTitle tests them before use. The tip
// and the button label are used without a test.
REFLECT(UserLevelUpTipUI, UIBasePanel, m_LBTip, m_LBBtnOk, m_SVUnlock, m_GridUnlock, m_GridUnlockTemplate,
        OPTIONAL(m_LBTitle, level, m_TitleTxtID, m_TipTxtID, m_BtnOkTxtID))

void UserLevelUpTipUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  SetLevels(args);
  StopOtherTools();
  _RefreshTitle();
  _RefreshTip();
  const auto items = _GetListUnlock();
  const int count = static_cast<int>(items.size());
  constexpr int fewInALine = 4, mostInALine = 8;
  // Aims at two lines, rounding up: 5 things would give 3 and are raised to 4, 13 give 7, and 20
  // would give 10 but are cut to 8, which makes a third line.
  m_GridUnlock->perLine = std::clamp((count + 1) / 2, fewInALine, mostInALine);
  MakeRoom(m_GridUnlock->perLine);
  const auto rows = Utility::ResizeByTemplate(m_GridUnlock, m_GridUnlockTemplate, count);
  for (size_t i = 0; i < rows.size(); i++) {
    const Object* row = rows[i].get();
    // Row i belongs to item i. If filling one fails, only that row is hidden and the loop goes on.
    if (!Guard(row, [&] { _RefreshUnlockItem(rows[i], items[i].itemDefId, items[i].count, items[i].isNew); }))
      rows[i]->SetActive(false);
  }
  m_SVUnlock->ResetPosition();
  _RefreshBtnOk();
}

// The window has room for six things in a line. For more it becomes wider, so that the player sees all at
// once.
void UserLevelUpTipUI::MakeRoom(int inALine)
{
  constexpr int usual = 6;
  const int wanted = std::max(0, inALine - usual) * static_cast<int>(m_GridUnlock->cellWidth);
  // Only the difference from the last opening is applied, because the widths below are changed in
  // place. With cells 100 wide, a line of 8 adds 200; a later line of 4 wants 0, so the change is
  // -200 and the usual size returns.
  const int change = wanted - std::exchange(widened_, wanted);
  const Object* frame = m_SVUnlock->object()->parent().get();
  for (const char* part : {"Shadow", "Back"}) frame->Find(part)->Get<Sprite>()->width += change;
  // These parts move by half the change, 100 in that case, which fits a frame that grows equally
  // to both sides.
  const float aside = static_cast<float>(change) / 2;
  for (const char* part : {"Close", "Bar"}) frame->Find(part)->localPosition.x += aside;
  m_SVUnlock->object()->Get<Panel>()->clipRegion.z += static_cast<float>(change);
}

void UserLevelUpTipUI::SetLevels(const Args& args)
{
  // A missing argument becomes -1, which the proxy reads as the player's present level for the
  // first and the level just below the new one for the second.
  const int newLevel = Arg<int>(args, 0, -1), oldLevel = Arg<int>(args, 1, -1);
  m_ListUserLevelUpInfo = UserLevelUpProxy::Instance()->GetRangeUserLevelUpInfo(newLevel, oldLevel);
}

// Closes the scissors and the build shop, as they would use the same touches.
void UserLevelUpTipUI::StopOtherTools() const
{
  Messenger::Broadcast(ScissorUIItemEvent::StopDrag);
  auto* const windows = KelEngine::UI::UIModule::Instance();
  if (windows->IsOpen(WindowName::ThingFactoryUI)) windows->CloseWindow(WindowName::ThingFactoryUI);
}

void UserLevelUpTipUI::OnCalcDepth(int baseDepth)
{
  UIBasePanel::OnCalcDepth(baseDepth);
  if (const auto view = m_SVUnlock->object()->Get<Panel>()) view->depth = baseDepth + 2;
}

void UserLevelUpTipUI::_RefreshTitle()
{
  if (m_LBTitle) m_LBTitle->SetText(TextOf(m_TitleTxtID));
  // The front is the highest level, so for 7, 6 and 5 the label shows 7.
  if (level && !m_ListUserLevelUpInfo.empty())
    level->SetText(std::to_string(m_ListUserLevelUpInfo.front()->level()));
}

void UserLevelUpTipUI::_RefreshTip()
{
  const std::string text = TextOf(m_TipTxtID);
  m_LBTip->SetText(m_ListUserLevelUpInfo.empty() ? ""
                                                 : Format(text, {m_ListUserLevelUpInfo.front()->level()}));
}

// First the unlocked things, then the rewards. The same things of several levels are added up.
std::vector<UserLevelUpUnlockItem> UserLevelUpTipUI::_GetListUnlock() const
{
  using Item = UserLevelUpUnlockItem;
  // Two lists keep the order and also keep a thing apart that is both unlocked and given: it gets
  // two rows.
  std::vector<Item> unlocked, given;
  const auto add = [](std::vector<Item>& items, const Item& item) {
    if (item.itemDefId == -1) return;
    const auto same = std::find_if(items.begin(), items.end(),
                                   [&](const Item& other) { return other.itemDefId == item.itemDefId; });
    // If one level brings 2 of a thing and another 3, one row shows 5. It counts as new if any of
    // the levels marks it so.
    if (same == items.end()) return items.push_back(item);
    same->count += item.count;
    same->isNew |= item.isNew;
  };
  for (const auto& info : m_ListUserLevelUpInfo) {
    for (const Item& item : info->listUnlcok()) add(unlocked, item);
    for (const auto& reward : info->listRewards())
      add(given, {reward.entityData.itemDefId, reward.entityData.count, reward.isNew});
  }
  unlocked.insert(unlocked.end(), given.begin(), given.end());
  return unlocked;
}

void UserLevelUpTipUI::_RefreshUnlockItem(const Ref<Object>& row, int itemDefId, int count, bool isNew)
{
  // A count below 1 gets a blank instead of a text such as "+0".
  GameObjectExtends::RefreshItemIconUI(row, itemDefId, count, -1, count >= 1 ? "+{0}" : " ");
  GameObjectExtends::BindItemInfoTip(row, itemDefId, {0, 100, 0}, "item_icon");
  // Set both ways, so a row that showed the mark before loses it when its new item isn't new.
  if (const auto mark = row->Find("new_mark")) mark->SetActive(isNew);
}

void UserLevelUpTipUI::_RefreshBtnOk()
{
  m_LBBtnOk->SetText(TextOf(m_BtnOkTxtID));
}
