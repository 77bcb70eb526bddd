/*
 * Fills the tip of an item and keeps one tip open at a time. Show closes the tip held in `shown_`,
 * takes its place, writes the labels and moves itself to the target. Text chooses between the
 * reason for a lock, the source and the plain description. `shown_` is shared by all tips, and
 * TimeToRead measures the texts of the tip in it.
 */
#include "ui/tips/ItemInfoTipUI.h"

#include "config/TextOf.h"
#include "engine/messages/ReadingTime.h"
#include "items/goods/EntityData.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/UserDataManager.h"
#include "platform/base/Format.h"
#include "platform/base/Reflection.h"
#include "platform/input/Input.h"
#include "ui/tips/ItemInfoGoTipUI.h"

REFLECT(ItemInfoTipUI, Component, Name, Description, OPTIONAL(Count))

void ItemInfoTipUI::Show()
{
  const auto info = ItemProxy::Automatic()->GetItemInfo(itemDefId);
  // Text relies on this check, as it uses the item info without testing it again.
  if (!info || !target) return;
  if (shown_ && shown_ != this) shown_->Hide();
  shown_ = this;
  object()->SetActive(true);
  Name->SetText(ID::ItemName(itemDefId));
  Description->SetText(Text());
  if (Count) {
    Count->object()->SetActive(tipType == UITipHelper::TipType::Count);
    Count->SetText(TextOf("machine_goods_product", {info->itemCount()}));
  }
  UITipHelper::Place(object(), target, 10, true);
}

std::string ItemInfoTipUI::Text() const
{
  const auto* definition = ItemProxy::Automatic()->GetItemInfo(itemDefId)->itemDef;
  if (checkUnlock && definition) {
    // The level is told before a missing collection. With `unlockLv` 8, a player of level 7 gets
    // this text, and at level 8 the next test decides.
    if (UserDataManager::Automatic()->UserLevel() < definition->unlockLv)
      return TextOf("extensions_unlockLevel", {definition->unlockLv});
    const EntityData entity(EntityBehaviourType::Gain, itemDefId, 1);
    if (entity.isCollect() && !entity.isunLockCollect()) return TextOf("unlock_collect");
  }
  const bool isSourceTold =
      tipType == UITipHelper::TipType::Source && definition && !definition->source.empty();
  if (!isSourceTold) return ID::ItemDescription(itemDefId);
  const std::string later = ItemInfoGoTipUI::WhenItOpens(itemDefId);
  return TextOf(definition->source) + (later.empty() ? "" : "\n" + later);
}

float ItemInfoTipUI::TimeToRead()
{
  // The name counts as well as the description. 0 if no tip is open.
  return shown_ ? ReadingTime::Of(shown_->Name->text() + shown_->Description->text()) : 0;
}

void ItemInfoTipUI::Update()
{
  for (const Touch& touch : Input::touches) {
    // The target counts as inside too, since a press on it is what opens the tip.
    const Object* at = touch.target;
    while (at && at != object().get() && at != target.get()) at = at->parent().get();
    if (touch.hasBegun && !at) return Hide();
  }
}

void ItemInfoTipUI::Hide()
{
  object()->SetActive(false);
  // Tips are also hidden while another one is open, for example when they are unbound. That one
  // must stay registered.
  if (shown_ == this) shown_ = {};
}
