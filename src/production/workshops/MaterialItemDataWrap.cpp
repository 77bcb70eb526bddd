/*
 * Shows one needed material with its icon, its count and its marks. InitItem sets what is the same
 * for all materials, and UpdateData sets the rest again for each new data, so nothing remains from
 * the material shown before.
 */
#include "production/workshops/MaterialItemDataWrap.h"

#include "config/TextOf.h"
#include "core/basics/StringFormat.h"
#include "items/goods/ID.h"
#include "platform/base/Reflection.h"
#include "platform/scene/Show.h"
#include "ui/tips/UITipHelper.h"

REFLECT(MaterialItemDataWrap, DataWrapContentItem, Back, UnknowBack, UIOK, Collect, CustomIcon, hint)

void MaterialItemDataWrap::InitItem()
{
  DataWrapContentItem::InitItem();
  hint->SetText(TextOf("flower_txt_nocollect"));
  Show(Collect, false);
}

void MaterialItemDataWrap::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  // Null for an empty cell; then the background, the icon and both marks are hidden.
  material = data.As<std::shared_ptr<EntityData>>();
  Show(Back, material != nullptr);
  Show(UIOK, material && material->bOk());
  CustomIcon->SetActive(material != nullptr);
  if (material) {
    CustomIcon->SetSpriteName(ID::IIcon(material->itemDefId));
    CustomIcon->SetCountString(
        StringFormat::FormatFontColorStr(material->currCount(), material->count, "ff0000", "ffffff"));
  }
  Show(Collect, material && material->isCollect() && !material->isCanUseCollect());
  // Also called for an empty cell, with 0, so that the cell does not keep the former material's id
  // for its tip.
  UITipHelper::Instance()->SetItemTip(UITipHelper::TipType::Go, object(), material ? material->itemDefId : 0);
}
