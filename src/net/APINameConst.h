/*
 * Gives the server's calls names that the compiler can check, so that a request is made with a
 * constant and not with a loose string. Most constants join the module and the action, as
 * GameLogin does for "game.login", and the blocks follow the modules. Several constants leave this
 * pattern, so read the string and not just the name before using one. TouristCenterUI::Open shows
 * the use: it passes a constant and the arguments to a Request.
 */
#pragma once

// The names of all calls that the game server answers: a module and an action.
struct APINameConst {
  // The compiler checks the constant's name but not the text in quotes. A slip in the text builds
  // without complaint, so change a string only together with the server.
  static constexpr const char* GameLogin = "game.login";
  static constexpr const char* GameInit = "game.init";
  static constexpr const char* GameBubble = "game.bubble";
  static constexpr const char* GameReceiveGiftCode = "game.receiveGiftCode";
  static constexpr const char* GameGuide = "game.guide";
  static constexpr const char* GameGetInteraction = "game.getInteraction";
  static constexpr const char* GameNotice = "game.notice";
  // Stands in the game module although its name lacks the prefix.
  static constexpr const char* Sync = "game.sync";

  static constexpr const char* PlantPutSoil = "plant.putSoil";
  static constexpr const char* PlantPlant = "plant.plant";
  static constexpr const char* PlantHarvest = "plant.harvest";
  // The paid and the free speed-up are two calls, so the choice between them is made by the
  // caller.
  static constexpr const char* PlantPayForSpeedUp = "plant.payForSpeedUp";
  static constexpr const char* PlantFreeSpeedUp = "plant.freeSpeedUp";

  // waterPlant is a module apart from plant, with its own plant and harvest actions. PlantHarvest
  // can't stand in for WaterPlantHarvest.
  static constexpr const char* WaterPlantPlant = "waterPlant.plant";
  static constexpr const char* WaterPlantHarvest = "waterPlant.harvest";
  // The name begins with a small letter and doesn't mention water, yet the call belongs to
  // waterPlant. For the plant module there are the two speed-up calls above.
  static constexpr const char* plantSpeedUp = "waterPlant.speedUp";

  static constexpr const char* TreePlant = "tree.plant";
  static constexpr const char* TreeHarvestFruit = "tree.harvestFruit";
  // Easily confused with TreeRequireRevive below: one has the action helpRevive, the other
  // requireRevive.
  static constexpr const char* TreeHelpRevive = "tree.helpRevive";
  static constexpr const char* TreeClearDrop = "tree.clearDrop";
  static constexpr const char* TreeSpeedUp = "tree.speedUp";
  static constexpr const char* TreeRequireRevive = "tree.requireRevive";
  // Not the same call as TreeThanksHelp, although both names speak of thanks.
  static constexpr const char* TreeSendThanksMail = "tree.sendThanksMail";
  static constexpr const char* TreeThanksHelp = "tree.thanksHelp";

  static constexpr const char* ItemUpgradeDepot = "item.upgradeDepot";
  // There are three buying actions in this module: buy, quickBuy and buyToken. Buildings have a
  // buy action of their own.
  static constexpr const char* ItemBuy = "item.buy";
  static constexpr const char* ItemSell = "item.sell";
  static constexpr const char* ItemQuickBuy = "item.quickBuy";
  static constexpr const char* ItemBuyToken = "item.buyToken";

  // Plain orders and train orders share this module. Train calls have Train in their names, so
  // OrderFlush and OrderFlushTrainOrder are different calls.
  static constexpr const char* OrderFlush = "order.flush";
  static constexpr const char* OrderComplete = "order.complete";
  static constexpr const char* OrderGetReward = "order.getReward";
  static constexpr const char* OrderDoneFirst = "order.doneFirst";
  static constexpr const char* OrderManualFlush = "order.manualFlush";
  static constexpr const char* OrderFlushTrainOrder = "order.flushTrainOrder";
  // OrderHelpCommitTrainOrder is a separate action; the two constants differ by one word.
  static constexpr const char* OrderCommitTrainOrder = "order.commitTrainOrder";
  static constexpr const char* OrderGetTrainOrderVo = "order.getTrainOrderVo";
  static constexpr const char* OrderHelpCommitTrainOrder = "order.helpCommitTrainOrder";
  static constexpr const char* OrderSetNeedHelpOrder = "order.setNeedHelpOrder";
  static constexpr const char* OrderStartTrain = "order.startTrain";
  static constexpr const char* OrderClaimTrainReward = "order.claimTrainReward";
  // Differs from OrderSkipOrderCooldown by one word, and each skips a cooldown under its own
  // action.
  static constexpr const char* OrderSkipTrainCooldown = "order.skipTrainCooldown";
  static constexpr const char* OrderSkipOrderCooldown = "order.skipOrderCooldown";
  static constexpr const char* OrderGetBuildingFriendshipReward = "order.getBuildingFriendshipReward";

  static constexpr const char* BuildingProduce = "building.produce";
  // The word order is the reverse of FlowerUnlockQueue, and the strings keep that difference:
  // queueUnlock here, unlockQueue there.
  static constexpr const char* BuildingQueueUnlock = "building.queueUnlock";
  // Besides this action the module has payForSpeedUp, so look at the string before choosing one.
  static constexpr const char* BuildingProduceUpSpeed = "building.produceUpSpeed";
  static constexpr const char* BuildingAcceptProduce = "building.acceptProduce";
  // Put, buy and move are separate actions, as are sell and takeback.
  static constexpr const char* BuildingPut = "building.put";
  static constexpr const char* BuildingBuy = "building.buy";
  static constexpr const char* BuildingTakeback = "building.takeback";
  static constexpr const char* BuildingRotate = "building.rotate";
  static constexpr const char* BuildingSell = "building.sell";
  static constexpr const char* BuildingMove = "building.move";
  static constexpr const char* BuildingUpgrade = "building.upgrade";
  static constexpr const char* BuildingCutRibbon = "building.cutRibbon";
  static constexpr const char* BuildingPayForSpeedUp = "building.payForSpeedUp";

  // The flower module is not the flowerShop module further down, though the constants of both
  // begin with Flower.
  static constexpr const char* FlowerMake = "flower.make";
  static constexpr const char* FlowerPayForSpeedUp = "flower.payForSpeedUp";
  static constexpr const char* FlowerUnlockQueue = "flower.unlockQueue";
  static constexpr const char* FlowerFinish = "flower.finish";

  // This module has two actions, burst and receive.
  static constexpr const char* MineBurst = "mine.burst";
  static constexpr const char* MineReceive = "mine.receive";

  // Unread and read mails are fetched by two calls, so a full list needs both.
  static constexpr const char* MailGetUnreadList = "mail.getUnreadList";
  static constexpr const char* MailGetReadList = "mail.getReadList";
  static constexpr const char* MailDelete = "mail.delete";
  static constexpr const char* MailRead = "mail.read";
  static constexpr const char* MailReceiveAnnex = "mail.receiveAnnex";
  static constexpr const char* MailSend = "mail.send";

  // These calls are in the chat module, although Coc in their names points to the coc module
  // below.
  static constexpr const char* ChatGetCocChatList = "chat.getCocChatList";
  static constexpr const char* ChatSendCocChat = "chat.sendCocChat";
  static constexpr const char* ChatSendCocSystemChat = "chat.sendCocSystemChat";

  static constexpr const char* GroundTownExtend = "ground.townExtend";

  static constexpr const char* JournalGetRank = "journal.getRank";
  static constexpr const char* JournalGetHistory = "journal.getHistory";
  static constexpr const char* JournalHistoryInfo = "journal.historyInfo";
  // Three constants below begin like this one or contain it. They end in Award and are different
  // actions.
  static constexpr const char* JournalGetCurrentRank = "journal.getCurrentRank";
  static constexpr const char* JournalDemandCurrentRankAward = "journal.demandCurrentRankAward";
  static constexpr const char* JournalGetCurrentRankAward = "journal.getCurrentRankAward";
  // Differs from JournalDemandCurrentRankAward by the word All, in the name as in the string.
  static constexpr const char* JournalAllDemandCurrentRankAward = "journal.allDemandCurrentRankAward";

  static constexpr const char* ActivitySigned = "activity.signed";
  static constexpr const char* ActivityGetActivityLibInfo = "activity.getActivityLibInfo";
  // Info and rewards of the login are two calls; for recharging there is only the one for rewards.
  static constexpr const char* ActivityGetLoginInfo = "activity.getLoginInfo";
  static constexpr const char* ActivityGetLoginRewards = "activity.getLoginRewards";
  static constexpr const char* ActivityGetRechargeRewards = "activity.getRechargeRewards";
  // The party calls belong to the activity module; no module is named after the party.
  static constexpr const char* ActivityFinishPartyTask = "activity.finishPartyTask";
  static constexpr const char* ActivityEnterNextPhase = "activity.enterNextPhase";
  static constexpr const char* ActivityJoinParty = "activity.joinParty";
  static constexpr const char* ActivityGetPartyInitRewards = "activity.getPartyInitRewards";
  static constexpr const char* ActivityGetPartyInfo = "activity.getPartyInfo";
  static constexpr const char* ActivitySkipPartyFriend = "activity.skipPartyFriend";

  // The name is spelled without the second i, but the string says visit, and the string is what a
  // request carries.
  static constexpr const char* VistInit = "visit.init";

  // Click, addReward and getInfo are three separate actions.
  static constexpr const char* UpvoteClick = "upvote.click";
  static constexpr const char* UpvoteAddReward = "upvote.addReward";
  static constexpr const char* UpvoteGetInfo = "upvote.getInfo";

  static constexpr const char* FriendFollow = "friend.follow";
  // Takes the action searchWithCode; the lists of friends and strangers have calls of their own
  // below.
  static constexpr const char* FriendSearchWithCode = "friend.searchWithCode";
  static constexpr const char* FriendUnfollow = "friend.unfollow";
  static constexpr const char* FriendRemoveFans = "friend.removeFans";
  static constexpr const char* FriendGetUserSocialInfo = "friend.getUserSocialInfo";
  static constexpr const char* FriendGetFBFriendsInfo = "friend.getFBFriendsInfo";
  static constexpr const char* FriendGetUserFriends = "friend.getUserFriends";
  static constexpr const char* FriendGetStrangerList = "friend.getStrangerList";

  // Neither the name nor the module follows the pattern of the others, so a search for the
  // module's name won't find this constant.
  static constexpr const char* sGM = "temp.gm";

  // This module is written with a capital T, unlike the others. Strings are compared with their
  // case, so keep it in all nine.
  static constexpr const char* TransactionRefreshList = "Transaction.refreshList";
  static constexpr const char* TransactionVisitShop = "Transaction.visitShop";
  static constexpr const char* TransactionSpeedMoney = "Transaction.speedMoney";
  // Open and close are a pair of actions, and so are upperColumn and downColumn.
  static constexpr const char* TransactionOpenAdvertise = "Transaction.openAdvertise";
  static constexpr const char* TransactionCloseAdvertise = "Transaction.closeAdvertise";
  static constexpr const char* TransactionUpperColumn = "Transaction.upperColumn";
  static constexpr const char* TransactionDownColumn = "Transaction.downColumn";
  static constexpr const char* TransactionBuyItemDefId = "Transaction.buyItemDefId";
  static constexpr const char* TransactionBuyUnlockColumn = "Transaction.buyUnlockColumn";

  static constexpr const char* CocCreate = "coc.create";
  // CocRequest and CocCancelRequest form one pair, CocInvite and CocCancelInvite another.
  // CocConfirm and CocConfirmInvite are two calls as well.
  static constexpr const char* CocRequest = "coc.request";
  static constexpr const char* CocConfirm = "coc.confirm";
  static constexpr const char* CocRefuse = "coc.refuse";
  static constexpr const char* CocRemove = "coc.remove";
  static constexpr const char* CocExit = "coc.exit";
  static constexpr const char* CocDissolution = "coc.dissolution";
  // There is one action for each rank, so the rank is chosen by the constant.
  static constexpr const char* CocAuthorizeChairman = "coc.authorizeChairman";
  static constexpr const char* CocAuthorizeViceChairman = "coc.authorizeViceChairman";
  static constexpr const char* CocAuthorizeMember = "coc.authorizeMember";
  static constexpr const char* CocRecommendedList = "coc.recommendedList";
  static constexpr const char* CocMemberList = "coc.memberList";
  static constexpr const char* CocSaveOperate = "coc.saveOperate";
  static constexpr const char* CocSearch = "coc.search";
  static constexpr const char* CocCancelRequest = "coc.cancelRequest";
  static constexpr const char* CocInvite = "coc.invite";
  static constexpr const char* CocConfirmInvite = "coc.confirmInvite";
  static constexpr const char* CocCancelInvite = "coc.cancelInvite";
  static constexpr const char* CocGetInviteList = "coc.getInviteList";
  static constexpr const char* CocCheck = "coc.check";
  // The bigOrder calls begin with the same word, except CocFlushBigOrder, which puts the verb
  // first. It is not the same call as CocBigOrderRefresh.
  static constexpr const char* CocBigOrder = "coc.bigOrder";
  static constexpr const char* CocBigOrderSubmit = "coc.bigOrderSubmit";
  static constexpr const char* CocBigOrderReceiveAchievementAward = "coc.bigOrderReceiveAchievementAward";
  static constexpr const char* CocBigOrderReceivePointsRankingAward = "coc.bigOrderReceivePointsRankingAward";
  static constexpr const char* CocBigOrderRefresh = "coc.bigOrderRefresh";
  static constexpr const char* CocFlushBigOrder = "coc.flushBigOrder";

  // The module is shop, though the names contain Coc. The robot module has random shop calls too,
  // and those are different strings.
  static constexpr const char* ShopGetCocRandomShopList = "shop.getCocRandomShopList";
  static constexpr const char* ShopResetCocRandomShopCount = "shop.resetCocRandomShopCount";
  static constexpr const char* ShopBuyCocRandomShop = "shop.buyCocRandomShop";

  // cocGift is a module of its own. The constants begin with Coc like those above, but a check for
  // the module "coc." would not match them.
  static constexpr const char* CocGiftGetIntegratedInfoList = "cocGift.getIntegratedInfoList";
  static constexpr const char* CocGiftAsk = "cocGift.ask";
  static constexpr const char* CocGiftGift = "cocGift.gift";
  static constexpr const char* CocGiftReceive = "cocGift.receive";

  // The Coc missions are handled by the story module, next to the missions of the travels.
  static constexpr const char* StoryDailyRefCocMission = "story.dailyRefCocMission";
  static constexpr const char* StoryFinishCocMission = "story.finishCocMission";
  static constexpr const char* StoryGiveUpCocMission = "story.giveUpCocMission";
  static constexpr const char* StoryManualRefCocMission = "story.manualRefCocMission";
  static constexpr const char* StoryTakeCocMission = "story.takeCocMission";
  // This and the next three constants hold the same text, so the server gets the same call name
  // from all of them. Whatever tells the cases apart can't come from the name, and code that looks
  // up a handler by the string would find one for all four. A change to the text has to be made in
  // each.
  static constexpr const char* StoryGetMissionVo = "story.getMissionVo";
  static constexpr const char* CocGetMission = "story.getMissionVo";
  static constexpr const char* GetAchievement = "story.getMissionVo";
  static constexpr const char* GetParty = "story.getMissionVo";
  static constexpr const char* StoryFinishMission = "story.finishMission";
  static constexpr const char* StoryBuyPlaneTicket = "story.buyPlaneTicket";
  static constexpr const char* StoryOpen = "story.open";
  static constexpr const char* StorySkipMissionCondition = "story.skipMissionCondition";
  // Has no module and no dot, unlike its neighbours, so code that splits a name at the dot must
  // expect this one. TouristCenterUI::Open sends it with the user's id and the server time, and
  // takes the ticket number from the answer.
  static constexpr const char* StoryGetTicketInfo = "StoryGetTicketInfo";
  static constexpr const char* StoryFinishAchievement = "story.finishAchievement";

  // onShelf, onSell and sell are three actions with similar names.
  static constexpr const char* GoodsOnShelf = "goods.onShelf";
  static constexpr const char* GoodsOnSell = "goods.onSell";
  static constexpr const char* GoodsSell = "goods.sell";
  static constexpr const char* GoodsRecycleCashier = "goods.recycleCashier";
  // Here it is UpSpeed, while other modules say SpeedUp; the string has the same order.
  static constexpr const char* GoodsSellUpSpeed = "goods.sellUpSpeed";
  static constexpr const char* GoodsBuyGift = "goods.buyGift";
  static constexpr const char* GoodsBuyWrapper = "goods.buyWrapper";
  static constexpr const char* GoodsGetExp = "goods.getExp";

  // The string has the same spelling as the constant, so both must be searched for in this form.
  static constexpr const char* PaymentCompetedQbOrder = "payment.competedQbOrder";

  // Each of these changes one thing: the name of the town, the picture or the language.
  static constexpr const char* UserUpdateTownName = "user.updateTownName";
  static constexpr const char* UserUpdateHeadImg = "user.updateHeadImg";
  static constexpr const char* UserUpdateLanguage = "user.updateLanguage";

  static constexpr const char* RobotAutoWater = "robot.autoWater";
  // The names match the shop calls above apart from the module and the missing Coc.
  static constexpr const char* RobotGetRandomShop = "robot.getRandomShop";
  static constexpr const char* RobotBuyRandomShop = "robot.buyRandomShop";

  static constexpr const char* CollectionConversion = "collection.conversion";
  // FinishSeries and FinishCollection are separate steps with a call each.
  static constexpr const char* CollectionFinishSeries = "collection.finishSeries";
  static constexpr const char* CollectionFinishCollection = "collection.finishCollection";
  // SubmitHandbook is an action of its own and not an argument of this one.
  static constexpr const char* CollectionSubmit = "collection.submit";
  static constexpr const char* CollectionSubmitHandbook = "collection.submitHandbook";

  // The shop and the partner are asked for by separate calls, so one answer doesn't replace the
  // other.
  static constexpr const char* FlowerShopGetShopInfo = "flowerShop.getShopInfo";
  static constexpr const char* FlowerShopGetPartnerInfo = "flowerShop.getPartnerInfo";
  static constexpr const char* FlowerShopBuyCounter = "flowerShop.buyCounter";
  static constexpr const char* FlowerShopBuyItem = "flowerShop.buyItem";
  static constexpr const char* FlowerShopFlushCounter = "flowerShop.flushCounter";
  // The action is just partner, without a verb; three other constants of this block contain the
  // same word.
  static constexpr const char* FlowerShopPartner = "flowerShop.partner";
  static constexpr const char* FlowerShopGetPartnerItem = "flowerShop.getPartnerItem";
  static constexpr const char* FlowerShopEmployPartnerTime = "flowerShop.employPartnerTime";

  // magicTree is separate from the tree module, and its harvest action is not TreeHarvestFruit.
  static constexpr const char* MagicTreeInit = "magicTree.init";
  static constexpr const char* MagicTreeHarvest = "magicTree.harvest";
  static constexpr const char* MagicTreeHelp = "magicTree.help";
  // Harvest, help and harvestHelp are three actions, the last one named after both others.
  static constexpr const char* MagicTreeHarvestHelp = "magicTree.harvestHelp";

  // The module has this one action. A new call belongs in the block of its module, with the same
  // prefix as its neighbours.
  static constexpr const char* StatisticsSaveLog = "statistics.saveLog";
};
