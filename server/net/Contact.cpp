#include "server/net/Contact.h"

#include <algorithm>

#include "platform/base/Reflection.h"

REFLECT_RECORD(Contact, last, silentSince, silentUntil, reached)

namespace {

// A call may wait for others and for the network.
constexpr int longestWay = 300;
// The game's clock may be some seconds ahead. Slow answers may also set it back.
constexpr int inexact = 5;

}  // namespace

void Contact::NoteCall(int now)
{
  if (last > 0 && now - last > longestWay) {
    silentSince = last;
    silentUntil = now;
  }
  last = now;
}

void Contact::NoteLogin(int now)
{
  last = now;
  silentSince = silentUntil = 0;
}

void Contact::NoteReached(int moment)
{
  reached = std::max(reached, moment);
}

// A call that has waited while the computer slept was made soon after the last contact.
int Contact::Believe(int sent, int now) const
{
  const int time = std::max(sent, std::min(reached, now) - inexact);
  const bool hasSlept = now - silentUntil <= longestWay && time <= silentSince + longestWay;
  const int earliest = std::min(hasSlept ? silentSince : now, now) - longestWay;
  return std::clamp(time, earliest, now + inexact);
}
