#include "farm/TreeCtrller.h"

#include "map/ThingKinds.h"
#include "platform/base/Reflection.h"

REFLECT(TreeCtrller, ThingCtrller, m_sprite)

namespace {

std::vector<PutItemPtr> Tree(const BuildingInfoPtr& building)
{
  const auto tree = TreeProxy::Automatic()->GetTree(building->startGrid);
  if (!tree) return {};
  const auto item = std::make_shared<TreePutItem>();
  item->itemInfo = building->itemInfo;
  item->treeInfo = tree;
  return {item};
}

const ThingKinds::Kind trees(ThingType::Trees, {.items = Tree});

}  // namespace

std::shared_ptr<UtilityItem> TreePutItem::Clone(const std::shared_ptr<UtilityItem>& dst) const
{
  const auto clone = CloneAs<TreePutItem>(dst);
  clone->treeInfo = treeInfo;
  return clone;
}

void TreePutItem::MoveTo(const Grid& cell)
{
  if (treeInfo) treeInfo->startGrid = cell;
}

void TreeCtrller::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
  const auto tree = std::dynamic_pointer_cast<TreePutItem>(item);
  if (!tree) return;
  const int status = static_cast<int>(tree->treeInfo->GetStatus());
  m_sprite->SetSprite("a" + std::to_string(tree->itemDefId()) + "_" + std::to_string(status));
}
