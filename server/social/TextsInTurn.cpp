#include "server/social/TextsInTurn.h"

#include "platform/base/Reflection.h"

namespace {

// The number of the last text of each kind.
struct TextsRead {
  Vo::IntMap last;
  REFLECTED_RECORD
};
REFLECT_RECORD(TextsRead, last)

}  // namespace

std::string TextsInTurn::Next(World& world, int reader, const std::string& kind)
{
  int& last = world.Shared<TextsRead>(std::to_string(reader)).last[kind];
  const std::string next = kind + "_" + std::to_string(++last);
  if (world.data.Words("en", next) != next) return next;
  last = 1;
  return kind + "_1";
}
