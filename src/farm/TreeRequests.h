#pragma once

#include "farm/TreeProxy.h"
#include "net/Requests.h"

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

// A request about one of the player's trees. If the answer brings the tree's record, it replaces the one in
// the game. It is ignored when another request for this tree was sent later.
class TreeReq : public Request {
 public:
  static inline int last = 0;  // the number of the latest request about any tree

  TreeReq(const std::string& name, const TreeInfoPtr& tree, const Args& more = {});

  void Sucess(const Value& value) override;

  const int userId = AppData::USER_ID;
  const Grid grid;
  const int gridLayer;

 private:
  TreeInfoPtr tree_;
  int number_;
};

struct TreeHarvestFruitReq : TreeReq {
  explicit TreeHarvestFruitReq(const TreeInfoPtr& tree)
      : TreeReq(APINameConst::TreeHarvestFruit, tree, {ServerTime::Now()})
  {
    SetImmediate(true);
  }
};

// Ends the growing now. It sends the price in gems that the player saw.
struct TreeSpeedUpReq : TreeReq {
  TreeSpeedUpReq(const TreeInfoPtr& tree, int cliCost)
      : TreeReq(APINameConst::TreeSpeedUp, tree, {cliCost, ServerTime::Now()}), cliCost(cliCost)
  {
    SetImmediate(true);
  }
  const int cliCost, reqTime = ServerTime::Now();
};

struct TreeClearDropReq : TreeReq {
  explicit TreeClearDropReq(const TreeInfoPtr& tree) : TreeReq(APINameConst::TreeClearDrop, tree)
  {
    SetImmediate(true);
  }
};

// Asks the friends for water.
struct TreeRequireReviveReq : TreeReq {
  explicit TreeRequireReviveReq(const TreeInfoPtr& tree) : TreeReq(APINameConst::TreeRequireRevive, tree) {}
};

struct TreeThanksHelpReq : TreeReq {
  explicit TreeThanksHelpReq(const TreeInfoPtr& tree) : TreeReq(APINameConst::TreeThanksHelp, tree) {}
};

// Waters the tree of a friend.
IMMEDIATE_REQUEST(TreeHelpReviveReq, Request, TreeHelpRevive, userId, (int, friendUserId), (Grid, grid),
                  (int, gridLayer))
REQUEST(TreeSendThanksMailReq, Request, TreeSendThanksMail, userId)
