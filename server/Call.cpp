/*
 * Reads the parameters of a call as checked values, and keeps one table of answers by name, which
 * Answers objects fill as they are constructed and Find searches.
 */
#include "server/Call.h"

namespace {

std::map<std::string, Answers::Answer>& All()
{
  // Made at first use, so that static Answers objects in other files can enter names in whatever
  // order they are initialised.
  static std::map<std::string, Answers::Answer> all;
  return all;
}

}  // namespace

int Call::Number(size_t place) const
{
  if (!parameters[place].isWhole()) throw Refused{};
  const auto number = parameters[place].whole();
  // A number outside the range of int, such as 3000000000, doesn't survive the cast and is
  // refused.
  if (number != static_cast<int>(number)) throw Refused{};
  return static_cast<int>(number);
}

int Call::Count(size_t place) const
{
  const int count = Number(place);
  if (count < 1) throw Refused{};
  return count;
}

std::string Call::Text(size_t place) const
{
  if (!parameters[place].isText()) throw Refused{};
  return parameters[place].text();
}

Answers::Answers(std::initializer_list<std::pair<const std::string, Answer>> entries)
{
  // A name that is already in the table keeps its first answer.
  All().insert(entries);
}

const Answers::Answer* Answers::Find(const std::string& name)
{
  const auto found = All().find(name);
  return found == All().end() ? nullptr : &found->second;
}
