#include "farm/TreeCtrller.h"

#include "platform/base/Reflection.h"

REFLECT(TreeCtrller, ThingCtrller, m_sprite)

void TreeCtrller::SetItem(const PutItemPtr& item)
{
  ThingCtrller::SetItem(item);
  const auto tree = std::dynamic_pointer_cast<TreePutItem>(item);
  if (!tree) return;
  const int status = static_cast<int>(tree->treeInfo->GetStatus());
  m_sprite->SetSprite("a" + std::to_string(tree->itemDefId()) + "_" + std::to_string(status));
}
