/*
 * Holds the data of one entry and writes to its widgets. `InitItem` only stores the data and the
 * place and changes no widget; the setters for the texts, the icons and the state do that when
 * they are called.
 */
#include "ui/lists/CustomViewItemUI.h"

#include "items/goods/ID.h"
#include "platform/base/Reflection.h"

REFLECT(CustomViewItemUI, Component, Icon, Title, Num, StateGameObjects, RewardIcons, RewardNums)

void CustomViewItemUI::InitItem(const Value& info, int idx)
{
  Index = idx;
  _infoData = info;
}

void CustomViewItemUI::SetItemUI(const std::string& iconName, const std::string& title,
                                 const std::string& numText)
{
  Icon->spriteName = iconName;
  Title->SetText(title);
  Num->SetText(numText);
}

void CustomViewItemUI::SetItemUI(const std::string& iconName, const std::string& title,
                                 const std::string& numText, int count)
{
  // With a count of 3 the title "mail" becomes "mail_s"; with 1 or 0 it stays "mail".
  SetItemUI(iconName, count > 1 ? title + "_s" : title, numText);
}

void CustomViewItemUI::SetRewardIcons(const EntityList& entityDatas)
{
  // The icons set the limit, so rewards beyond the last icon aren't shown. `RewardNums` may be
  // shorter, which leaves an icon without a number.
  for (size_t i = 0; i < RewardIcons.size(); i++) {
    // An id of 0 or less hides its own slot only; the rewards after it keep their places.
    const bool isThere = i < entityDatas.size() && entityDatas[i].itemDefId > 0;
    const Ref<Label> count = i < RewardNums.size() ? RewardNums[i] : Ref<Label>();
    if (RewardIcons[i]) RewardIcons[i]->object()->SetActive(isThere);
    if (count) count->object()->SetActive(isThere);
    if (!isThere) continue;
    if (RewardIcons[i]) RewardIcons[i]->spriteName = ID::IIcon(entityDatas[i].itemDefId);
    if (count) count->SetText(std::to_string(entityDatas[i].count));
  }
}

void CustomViewItemUI::ShowOne(const std::vector<Ref<Object>>& objects, int shown)
{
  const int count = static_cast<int>(objects.size());
  if (shown >= count) return;
  for (int i = 0; i < count; i++) {
    if (objects[i]) objects[i]->SetActive(i == shown);
  }
}
