#pragma once

#include "core/grid/Grid.h"
#include "farm/TreeProxy.h"
#include "net/APINameConst.h"
#include "net/Request.h"

// Requests about fruit trees. A tree is named by its cell and layer.

class TreePlantReq : public Request {
 public:
  TreePlantReq(int userId, const Grid& start, const Grid& end, const std::vector<int>& blockIds,
               PutItemOrient orient, int reqTime, int treeId)
      : Request(APINameConst::TreePlant, {userId, Args{start.ToServerGridId(), end.ToServerGridId()},
                                          blockIds, orient, reqTime, treeId})
  {
    SetImmediate(true);
  }
};

// A request about one tree. If the answer brings the tree's record, it replaces the one in the game. It is
// ignored when another request for this tree was sent later.
class TreeReq : public Request {
 public:
  static inline int last = 0;  // the number of the latest request about any tree

  TreeReq(const std::string& name, int userId, const TreeInfoPtr& tree, const Args& more = {});

  void Sucess(const Value& value) override;

 private:
  TreeInfoPtr tree_;
  int number_;
};
