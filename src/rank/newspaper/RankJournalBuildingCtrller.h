#pragma once

#include "building/ConstructionCtrller2.h"
#include "rank/newspaper/RankJournalInfo.h"

// The kiosk, a building that opens the newspaper. It also makes sure that the next issue comes out in time.
class RankJournalBuildingCtrller : public ConstructionCtrller2 {
  REFLECTED
 public:
  void _OnClicked(int state) override;
  void _OnFinish(bool alreadyInMap) override;

 protected:
  void Update() override;

 private:
  void __UpdateNextJournal();

  RankJournalInfoPtr m_CurrRankJournalInfo;
};
