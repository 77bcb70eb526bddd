#pragma once

#include "core/Grid.h"
#include "farm/TreeProxy.h"
#include "net/APINameConst.h"
#include "net/Request.h"

// What the server hears of fruit trees. A tree is told by its cell and layer.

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

// Of one tree: the answer brings its record, which replaces the one that the game has, unless the player has
// done more to the tree meanwhile.
class TreeReq : public Request {
 public:
  TreeReq(const std::string& name, int userId, const TreeInfoPtr& tree, const Args& more = {});

  void Sucess(const Value& value) override;

 private:
  TreeInfoPtr tree_;
  int number_;
};
