/*
 * Splits the rows of one shop tab into groups and shows one group at a time. Init clones a picture
 * and a list for each group, and both vectors use the same position for the same group. Taps,
 * arrows and Locating change index and then call showTab, which draws everything from it.
 */
#include "catalogue/SecondaryTab.h"

#include <algorithm>
#include <map>

#include "catalogue/ThingFactoryUI.h"
#include "config/ConfigManagerExt.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/Sprite.h"
#include "render/SpriteX.h"

REFLECT(SecondaryTab, Component, LeftBtn, RightBtn, Horitonal, TopIcon, tab)

void SecondaryTab::Init(const Rows& group, const FillList& fill)
{
  std::map<std::string, Rows> groups;  // sorted by key
  for (const auto* row : group) groups[row->weight_secondary].push_back(row);
  for (const auto& [key, rows] : groups) {
    const Ref<Object> icon = TopIcon->Clone(Horitonal->object()), list = tab->Clone(tab->parent());
    // The key serves as the name, by which Locating and TabTo find the group and from which
    // showTab gets the sprite.
    icon->name = list->name = key;
    icon->SetActive(true);
    EventListener::Get(*icon)->onClick = {this, &SecondaryTab::handleTopIconClicked};
    list->SetActive(true);
    fill(rows, list->Find("Grid"));
    topIcons.push_back(icon);
    tabList.push_back(list);
  }
  LeftBtn->onClick = {this, &SecondaryTab::onLeftBtnClicked};
  RightBtn->onClick = {this, &SecondaryTab::onRightBtnClicked};
  // Has to wait until all pictures have been added to the row.
  Horitonal->Reposition();
  showTab();
}

void SecondaryTab::handleTopIconClicked(Object* icon)
{
  const auto clicked = std::find(topIcons.begin(), topIcons.end(), Ref<Object>(icon));
  if (clicked == topIcons.end()) return;
  index = static_cast<size_t>(clicked - topIcons.begin());
  showTab();
}

void SecondaryTab::Step(int by)
{
  // index is unsigned, so a step of -1 from 0 wraps to a huge number and this one test stops both
  // ends.
  if (index + by >= topIcons.size()) return;
  index += by;
  showTab();
}

void SecondaryTab::showTab()
{
  // Grey is only for the eye. The arrows can still be clicked, and Step ignores the click.
  SpriteX::SetGray(LeftBtn->object()->Get<Sprite>(), index == 0);
  SpriteX::SetGray(RightBtn->object()->Get<Sprite>(), index + 1 >= topIcons.size());
  for (size_t i = 0; i < topIcons.size(); i++) {
    const std::string picture = ThingFactoryUI::GetWithoutNumber(topIcons[i]->name);
    // For "2_fs_button_class_planter" the chosen picture is "fs_button_class_planter2", and the
    // others lack the last 2.
    topIcons[i]->Find("Icon")->Get<Sprite>()->spriteName = i == index ? picture + "2" : picture;
    if (const auto chosen = topIcons[i]->Find("chosen")) chosen->SetActive(i == index);
    tabList[i]->SetActive(i == index);
  }
}

Ref<Object> SecondaryTab::TabTo(const std::string& key) const
{
  const auto tab = std::ranges::find(topIcons, key, [](const auto& icon) { return icon->name; });
  // An unknown key and the group that is already open both give none.
  const bool isOther = tab != topIcons.end() && static_cast<size_t>(tab - topIcons.begin()) != index;
  return isOther ? *tab : nullptr;
}

void SecondaryTab::Locating(const std::string& key)
{
  // A key that isn't found leaves the chosen group as it is.
  for (size_t i = 0; i < topIcons.size(); i++) {
    if (topIcons[i]->name != key) continue;
    index = i;
    return showTab();
  }
}
