/*
 * Works out the present phase and the ends of all phases from two numbers in the record: the
 * phase, bigOrderCdType, and its end, bigOrderCd. The phase and end given to callers can differ
 * from the record when the player's own guild has to wait for the next round. ChangeToNextPhase
 * and ForceAddPhaseTime write into the shared record, so its other holders see the change.
 */
#include "guild/bigorder/COCBigOrderInfo.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/data/constants.h"
#include "core/time/ServerTime.h"
#include "guild/members/COCHelper.h"
#include "guild/members/COCInfo.h"

namespace {

// How long a phase lasts, in seconds.
int Length(COCBigOrderPhase phase)
{
  const auto* row = ConfigManager::Find<Vd_gameConfig>();
  if (!row) return 0;
  switch (phase) {
    case COCBigOrderPhase::Advance:
      return row->cocOrderAdvanceTime;
    case COCBigOrderPhase::BigOrder:
      return row->cocOrderEventTime;
    case COCBigOrderPhase::Bonus:
      return row->cocOrderBonusTime;
    default:
      return 0;
  }
}

bool IsPhase(int number)
{
  return number >= static_cast<int>(COCBigOrderPhase::Advance) &&
         number <= static_cast<int>(COCBigOrderPhase::Bonus);
}

}  // namespace

void COCBigOrderInfo::Init(std::shared_ptr<Vo::CocBigOrder> record, Guilds listCOCInfo)
{
  this->record = std::move(record);
  ranking = std::move(listCOCInfo);
}

// The server tells the end of one phase. The ends of the others are calculated from the lengths of the
// phases.
int COCBigOrderInfo::EndOf(COCBigOrderPhase phase) const
{
  if (!record || !IsPhase(record->bigOrderCdType) || !ConfigManager::Find<Vd_gameConfig>()) return 0;
  const int wanted = static_cast<int>(phase);
  int end = record->bigOrderCd;
  // Say Advance ends at 1000, BigOrder lasts 300 and Bonus 200. Seen from Advance, Bonus ends at
  // 1000 + 300 + 200 = 1500.
  for (int next = record->bigOrderCdType + 1; next <= wanted; next++) {
    end += Length(static_cast<COCBigOrderPhase>(next));
  }
  // Going back takes off the length of the phase that is left: from Bonus with its end at 1500,
  // BigOrder ended at 1500 - 200 = 1300. At most one of the two loops runs.
  for (int last = record->bigOrderCdType; last > wanted; last--) {
    end -= Length(static_cast<COCBigOrderPhase>(last));
  }
  return end;
}

int COCBigOrderInfo::bigOrderAdvanceEndTime() const
{
  return EndOf(COCBigOrderPhase::Advance);
}

int COCBigOrderInfo::bigOrderCommitEndTime() const
{
  return EndOf(COCBigOrderPhase::BigOrder);
}

int COCBigOrderInfo::bigOrderBonusEndTime() const
{
  return EndOf(COCBigOrderPhase::Bonus);
}

// If the guild was founded after the end of the phase `BigOrder`, it waits for the next round.
bool COCBigOrderInfo::isGuildTooYoung() const
{
  if (!record || record->bigOrderCdType != static_cast<int>(COCBigOrderPhase::Bonus)) return false;
  const auto guild = COCHelper::Automatic()->myCOCInfo();
  // With these ends at 1300 and 1500, a guild founded at 1400 must wait, but one founded at
  // exactly 1300 takes part.
  return guild && guild->cocCreateTime() > bigOrderCommitEndTime() &&
         guild->cocCreateTime() <= bigOrderBonusEndTime();
}

COCBigOrderPhase COCBigOrderInfo::bigOrderPhase() const
{
  if (!record) return COCBigOrderPhase::None;
  return isGuildTooYoung() ? COCBigOrderPhase::Advance
                           : static_cast<COCBigOrderPhase>(record->bigOrderCdType);
}

int COCBigOrderInfo::bigOrderPhaseEndTime() const
{
  if (!record) return 0;
  // Must use the same test as bigOrderPhase, or phase and end wouldn't match. A waiting guild is
  // shown Advance of the next round, which ends one Advance length after this Bonus.
  return isGuildTooYoung() ? bigOrderBonusEndTime() + Length(COCBigOrderPhase::Advance) : record->bigOrderCd;
}

int COCBigOrderInfo::bigOrderPhaseLeftTime() const
{
  return bigOrderPhaseEndTime() - ServerTime::Now();
}

void COCBigOrderInfo::ChangeToNextPhase()
{
  if (!record || !IsPhase(record->bigOrderCdType)) return;
  const auto now = static_cast<COCBigOrderPhase>(record->bigOrderCdType);
  const auto next = now == COCBigOrderPhase::Bonus
                        ? COCBigOrderPhase::Advance
                        : static_cast<COCBigOrderPhase>(record->bigOrderCdType + 1);
  record->bigOrderCdType = static_cast<int>(next);
  // Counts from the old end, not from the present time, so a late call doesn't shift the
  // timetable.
  record->bigOrderCd += Length(next);
}

void COCBigOrderInfo::ForceAddPhaseTime(int seconds)
{
  if (record) record->bigOrderCd += seconds;
}
