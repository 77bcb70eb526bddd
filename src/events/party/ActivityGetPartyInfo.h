#pragma once

#include "core/time/TownStay.h"
#include "net/Request.h"

class PartyProxy;

// Asks for the state of the fair in the town of `pp`, which takes the answer.
class ActivityGetPartyInfo : public Request {
 public:
  explicit ActivityGetPartyInfo(PartyProxy* pp);
  void Sucess(const Value& value) override;

 private:
  PartyProxy* const pp;
  const Ref<TownStay> stay_;
};
