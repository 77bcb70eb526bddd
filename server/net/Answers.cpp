/*
 * Keeps the lists of functions that features register, and runs them. Constructors fill the lists;
 * asking for an answer, an arrival and the telling of deeds read them. A call goes to its single
 * answer if there is one, otherwise the members from its parts are merged. Parts and steps run
 * inside a wrapper that logs most exceptions, so that one failure doesn't stop the next function.
 */
#include "server/net/Answers.h"

#include <map>
#include <stdexcept>
#include <vector>

#include "platform/base/Log.h"

namespace {

// The lists are made at the first use, as static objects of other files use them before `main`.
std::map<std::string, Answers::Answer>& AllAnswers()
{
  static std::map<std::string, Answers::Answer> all;
  return all;
}

std::multimap<std::string, Answers::Answer>& AllParts()
{
  static std::multimap<std::string, Answers::Answer> all;
  return all;
}

// Each type of step has its own list, so the functions for arrivals and for deeds don't mix.
template <class Step>
std::vector<Step>& AllSteps()
{
  static std::vector<Step> all;
  return all;
}

}  // namespace

void RunLogged(const std::string& what, const std::function<void()>& step)
{
  try {
    step();
  } catch (const Store::Failure&) {
    throw;
  } catch (const Refused& refused) {
    Log::Write(Log::Level::Error, what + " is refused with " + std::to_string(refused.code));
  } catch (const std::exception& error) {
    Log::Write(Log::Level::Error, what + " fails: " + error.what());
  }
}

Answers::Answers(std::initializer_list<std::pair<std::string, Answer>> entries)
{
  for (const auto& [name, answer] : entries) {
    // `emplace` keeps the first function and reports the second. Without the exception, the order
    // of registration would decide silently which one answers.
    if (!AllAnswers().emplace(name, answer).second) throw std::logic_error(name + " has two answers");
  }
}

bool Answers::Has(const std::string& name)
{
  return AllAnswers().contains(name) || AllParts().contains(name);
}

std::optional<Json> Answers::Ask(const std::string& name, const Call& call)
{
  const auto answer = AllAnswers().find(name);
  // Exceptions of a single answer reach the caller, unlike those of parts. Parts with the same
  // name aren't asked in this case.
  if (answer != AllAnswers().end()) return answer->second(call).json();
  const auto [begin, end] = AllParts().equal_range(name);
  if (begin == end) return {};
  Json whole = Json::Object();
  for (auto part = begin; part != end; ++part) {
    RunLogged("a part of " + name, [&] {
      const Reply reply = part->second(call);
      // The reply is complete before its members are copied, so a part that throws adds none. If
      // two parts give the same member, the later one wins.
      for (const auto& [member, value] : reply.json().members()) whole[member] = value;
    });
  }
  return whole;
}

AnswerPart::AnswerPart(const std::string& name, Answers::Answer part)
{
  AllParts().emplace(name, std::move(part));
}

OnArrival::OnArrival(Step step)
{
  AllSteps<Step>().push_back(std::move(step));
}

void OnArrival::Run(World& world, Town& town)
{
  for (const Step& step : AllSteps<Step>()) {
    RunLogged("an arrival", [&] { step(world, town); });
  }
}

OnDeed::OnDeed(Step step)
{
  AllSteps<Step>().push_back(std::move(step));
}

void OnDeed::Tell(World& world, Town& town)
{
  // A counted deed may bring a present, which may cause another deed.
  while (!town.deeds.empty()) {
    // The list is taken out first, so a step can add deeds while this loop runs. The outer loop
    // then handles them in another round.
    for (const Deed& deed : std::exchange(town.deeds, {})) {
      for (const Step& step : AllSteps<Step>()) {
        RunLogged("counting " + EnumName(deed.type), [&] { step(world, town, deed); });
      }
    }
  }
}
