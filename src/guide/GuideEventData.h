#pragma once

#include <string>
#include <vector>

// An event of the bus that ends a step, as the guide table writes it: "$Thing.Create#21010001" goes on when
// that was built, "!UI.PlantMenu.Close" goes back. After "@" stands a method of the guidance that has to
// agree, with values of its own: "$EditTownName.HasInput@Goto#3#2".
struct GuideEventData {
  std::string eventName;
  std::vector<std::string> parameters;  // what it must have been sent with; none: anything
  bool isNext = false;
  std::string validateMethodName;
  std::vector<std::string> validateParameters;

  static bool IsMsgEventName(const std::string& entry);
  static GuideEventData Parse(const std::string& eventData);  // throws when it is none
};

// Names under which features tell the guidance what happened. Blanks at their beginning belong to them.
struct GuideEvent {
  static constexpr const char* EditTownNameNotEmpty = "EditTownName.HasInput";
  static constexpr const char* EditTownNameIsEmpty = "EditTownName.Empty";
  static constexpr const char* PlantingRankListLoad = "PlantingRankList.Load";
  static constexpr const char* TradingSaleListLoad = " Trading.SaleList.Load";
  static constexpr const char* TradingSaleListOtherLoad = " Trading.SaleList.Other.Load";
  static constexpr const char* TradingSellGoods = "Trading.SellGoods";
  static constexpr const char* TradingMarketLoad = " Trading.Market.Load";
  static constexpr const char* FirendHomeEnter = "Friend.Home.Enter";
  static constexpr const char* Scissor = "Scissor";
  static constexpr const char* PlantMenu = "PlantMenu";
  static constexpr const char* PlantProgress = "PlantProgress";
  static constexpr const char* ThingCreate = "Thing.Create";
  static constexpr const char* ThingMove = "Thing.Move";
};
