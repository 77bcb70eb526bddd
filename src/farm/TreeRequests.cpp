/*
 * Ties each request to the tree found when its parameters are set, and lets the answer update that
 * tree only if no later request about it has taken a higher number.
 */
#include "farm/TreeRequests.h"

#include "core/grid/StringX.h"
#include "items/town/DataUtility.h"
#include "net/records/town.h"
#include "platform/base/Json.h"

Request& TreeReq::SetParams(Args params)
{
  const std::optional<Grid> cell = StringX::ToGrid(Arg<std::string>(params, 1));
  tree_ = cell ? TreeProxy::Automatic()->GetTree(*cell) : nullptr;
  if (tree_) number_ = tree_->asked = ++last;
  return Request::SetParams(std::move(params));
}

void TreeReq::Sucess(const Value& value)
{
  if (const auto answer = value.As<Json>(); answer.isObject() && tree_ && number_ == tree_->asked) {
    const Json &small = answer["tree"], &large = answer["Tree"];
    // The record may stand under either spelling; the lower-case one wins.
    const Json& record = small.isObject() ? small : large;
    if (record.isObject()) tree_->Take(DataUtility::CopyDataStructure<Vo::Tree>(record));
  }
  Request::Sucess(value);
}
