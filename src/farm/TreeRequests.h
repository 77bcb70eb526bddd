#pragma once

#include "farm/TreeProxy.h"
#include "net/Requests.h"

// Requests about fruit trees. A tree is named by its cell and layer.

class TreePlantReq : public Request {
 public:
  TreePlantReq(int userId, const Grid& start, const Grid& end, const std::vector<int>& blockIds,
               PutItemOrient orient, int reqTime, int treeId)
      : Request(APINameConst::TreePlant, {userId, Args{start.ToServerGridId(), end.ToServerGridId()},
                                          blockIds, orient, reqTime, treeId}),
        userId(userId),
        start(start),
        end(end),
        blockIds(blockIds),
        orient(orient),
        reqTime(reqTime),
        treeId(treeId)
  {
    SetImmediate(true);
  }

  const int userId;
  const Grid start, end;
  const std::vector<int> blockIds;
  const PutItemOrient orient;
  const int reqTime, treeId;
};

// A request about a tree in the town that is shown. If the answer brings the tree's record, it replaces the
// one in the game. It is ignored when another request for this tree was sent later.
class TreeReq : public Request {
 public:
  static inline int last = 0;  // the number of the latest request about any tree

  using Request::Request;
  Request& SetParams(Args params);  // the second one is the tree's cell
  void Sucess(const Value& value) override;

 private:
  TreeInfoPtr tree_;
  int number_ = 0;
};

IMMEDIATE_REQUEST(TreeHarvestFruitReq, TreeReq, TreeHarvestFruit, (int, userId), (Grid, grid),
                  (int, gridLayer), reqTime)
// Ends the growing now. It sends the price in gems that the player saw.
IMMEDIATE_REQUEST(TreeSpeedUpReq, TreeReq, TreeSpeedUp, (int, userId), (Grid, grid), (int, gridLayer),
                  (int, cliCost), (int, reqTime))
IMMEDIATE_REQUEST(TreeClearDropReq, TreeReq, TreeClearDrop, (int, userId), (Grid, grid), (int, gridLayer))
// Asks the friends for water.
REQUEST(TreeRequireReviveReq, TreeReq, TreeRequireRevive, (int, userId), (Grid, grid), (int, gridLayer))
REQUEST(TreeThanksHelpReq, TreeReq, TreeThanksHelp, (int, userId), (Grid, grid), (int, gridLayer))
// Waters the tree of a friend.
IMMEDIATE_REQUEST(TreeHelpReviveReq, Request, TreeHelpRevive, (int, userId), (int, friendUserId),
                  (Grid, grid), (int, gridLayer))
REQUEST(TreeSendThanksMailReq, Request, TreeSendThanksMail, (int, userId))
