#pragma once

#include <memory>
#include <vector>

#include "net/records/guild.h"
#include "platform/base/Enum.h"

class COCInfo;

// The phases of the big order: first members prepare, then they hand things in, then they get rewards.
ENUM(COCBigOrderPhase, None, Advance, BigOrder, Bonus)

// One round of the big order. The server only tells the present phase and its end. All other times are
// calculated from the lengths of the phases.
class COCBigOrderInfo {
 public:
  using Guilds = std::vector<std::shared_ptr<COCInfo>>;

  void Init(std::shared_ptr<Vo::CocBigOrder> record, Guilds listCOCInfo);

  const std::shared_ptr<Vo::CocBigOrder>& cocBigOrder() const { return record; }
  const Guilds& listCOCInfo() const { return ranking; }
  int cycleId() const { return record ? record->cycleId : -1; }

  COCBigOrderPhase bigOrderPhase() const;
  int bigOrderPhaseEndTime() const;
  int bigOrderPhaseLeftTime() const;  // below 0 when it is over
  int bigOrderAdvanceEndTime() const;
  int bigOrderCommitEndTime() const;
  int bigOrderBonusEndTime() const;

  void ChangeToNextPhase();
  void ForceAddPhaseTime(int seconds);

 private:
  int EndOf(COCBigOrderPhase phase) const;
  bool isGuildTooYoung() const;

  std::shared_ptr<Vo::CocBigOrder> record;
  Guilds ranking;
};
