#include "server/Call.h"

namespace {

std::map<std::string, Answers::Answer>& All()
{
  static std::map<std::string, Answers::Answer> all;
  return all;
}

}  // namespace

int Call::Number(size_t place) const
{
  if (place >= parameters.size() || !parameters[place].is_number_integer()) throw Refused{};
  const auto number = parameters[place].get<std::int64_t>();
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
  if (place >= parameters.size() || !parameters[place].is_string()) throw Refused{};
  return parameters[place].get<std::string>();
}

Answers::Answers(std::initializer_list<std::pair<const std::string, Answer>> entries)
{
  All().insert(entries);
}

const Answers::Answer* Answers::Find(const std::string& name)
{
  const auto found = All().find(name);
  return found == All().end() ? nullptr : &found->second;
}
