#include "farm/TreeRequests.h"

#include "items/town/DataUtility.h"
#include "net/records/town.h"
#include "platform/base/Json.h"

TreeReq::TreeReq(const std::string& name, const TreeInfoPtr& tree, const Args& more)
    : Request(name),
      grid(tree->startGrid),
      gridLayer(tree->layer()),
      tree_(tree),
      number_(tree->asked = ++last)
{
  SetParams({userId, grid.ToServerGridId(), gridLayer});
  APIParams.insert(APIParams.end(), more.begin(), more.end());
}

void TreeReq::Sucess(const Value& value)
{
  if (const auto answer = value.As<Json>(); answer.isObject() && number_ == tree_->asked) {
    const Json &small = answer["tree"], &large = answer["Tree"];
    const Json& record = small.isObject() ? small : large;
    if (record.isObject()) tree_->Take(DataUtility::CopyDataStructure<Vo::Tree>(record));
  }
  Request::Sucess(value);
}
