// Stands in for a feature with books of its own, for the tests of how such books are kept.

#include "server/net/Answers.h"

namespace {

struct TestNotes {
  int count = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(TestNotes, count)

struct TestDay {
  int count = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(TestDay, count)

struct TestPage {
  std::vector<int> writers;
  REFLECTED_RECORD
};
REFLECT_RECORD(TestPage, writers)

// Writes into each kind of book and tells what stands there. The last parameter refuses it all in the end.
Reply Write(const Call& call)
{
  const std::string page = call.Text(1);
  const int mine = ++call.town.Private<TestNotes>().count, today = ++call.Today<TestDay>().count;
  auto& writers = call.world.Shared<TestPage>(page).writers;
  writers.push_back(call.town.userId());
  const Reply reply{{"mine", mine},
                    {"today", today},
                    {"writers", writers},
                    {"pages", call.world.SharedKeys<TestPage>()},
                    {"number", call.world.NewNumber()}};
  if (call.Number(2) != 0) throw Refused{call.Number(2)};
  return reply;
}

Reply Tear(const Call& call)
{
  if (!call.world.FindShared<TestPage>(call.Text(1))) throw Refused{};
  call.world.RemoveShared<TestPage>(call.Text(1));
  return {{"pages", call.world.SharedKeys<TestPage>()}};
}

// What a call makes of its parameters.
Reply Read(const Call& call)
{
  return {{"numbers", call.Numbers(1)},
          {"counts", call.Counts(2)},
          {"card", call.TownOf(3).Card()},
          {"people", call.world.People()}};
}

const Answers answers{{"test.write", Write}, {"test.tear", Tear}, {"test.read", Read}};
const AnswerPart one{"test.parts", [](const Call&) { return Reply{{"one", 1}}; }};
const AnswerPart two{"test.parts", [](const Call&) { return Reply{{"two", 2}}; }};

}  // namespace
