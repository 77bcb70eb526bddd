#pragma once

// Events by which features report to the guide. Some names begin with a blank; keep it.
struct GuideEvent {
  static constexpr const char* EditTownNameNotEmpty = "EditTownName.HasInput";
  static constexpr const char* EditTownNameIsEmpty = "EditTownName.Empty";
  static constexpr const char* RankListLoad = "RankList.Load";
  static constexpr const char* OrderRankListLoad = "OrderRankList.Load";
  static constexpr const char* PlantingRankListLoad = "PlantingRankList.Load";
  static constexpr const char* TradingSaleListLoad = " Trading.SaleList.Load";
  static constexpr const char* TradingSaleListOtherLoad = " Trading.SaleList.Other.Load";
  static constexpr const char* TradingSellGoods = "Trading.SellGoods";
  static constexpr const char* TradingMarketLoad = " Trading.Market.Load";
  static constexpr const char* FirendHomeEnter = "Friend.Home.Enter";
  // The tools of `PlantUI`, as in "UI.Scissor.Close".
  static constexpr const char* Scissor = "Scissor";
  static constexpr const char* PlantMenu = "PlantMenu";
  static constexpr const char* PlantProgress = "PlantProgress";
  // Things on the map.
  static constexpr const char* ThingCreate = "Thing.Create";
  static constexpr const char* ThingMove = "Thing.Move";
};
