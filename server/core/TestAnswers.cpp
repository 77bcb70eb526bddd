// Calls for tests, which check how the records of features are saved.

#include "server/net/Answers.h"
#include "server/social/Neighbours.h"

namespace {

constexpr int broken = -1;  // instead of a code: an error that isn't a refusal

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
  std::vector<int> writers, times;
  REFLECTED_RECORD
};
REFLECT_RECORD(TestPage, writers, times)

// What a neighbour must write, and when.
struct TestRequest {
  int moment = 0, code = 0;
  std::string page;
  std::vector<int> steps;  // the seconds for which each call of the neighbour's life ran
  REFLECTED_RECORD
};
REFLECT_RECORD(TestRequest, moment, code, page, steps)

// Writes into each kind of record and returns their contents. With the last parameter it then refuses the
// call, so everything must be undone.
Reply Write(const Call& call)
{
  const std::string page = call.Text(1);
  const int mine = ++call.town.Private<TestNotes>().count, today = ++call.Today<TestDay>().count;
  auto& writers = call.world.Shared<TestPage>(page).writers;
  writers.push_back(call.town.userId());
  call.world.Shared<TestPage>(page).times.push_back(call.world.now());
  const Reply reply{{"mine", mine},
                    {"today", today},
                    {"writers", writers},
                    {"pages", call.world.SharedKeys<TestPage>()},
                    {"number", call.world.NewNumber()}};
  if (call.Number(2) == broken) throw std::runtime_error("it was asked to");
  if (call.Number(2) != 0) throw Refused{call.Number(2)};
  return reply;
}

Reply Tear(const Call& call)
{
  if (!call.world.FindShared<TestPage>(call.Text(1))) throw Refused{};
  call.world.RemoveShared<TestPage>(call.Text(1));
  return {{"pages", call.world.SharedKeys<TestPage>()}};
}

// Returns how a call reads its parameters.
Reply Read(const Call& call)
{
  return {{"numbers", call.Numbers(1)},
          {"counts", call.Counts(2)},
          {"card", call.TownOf(3).Card()},
          {"people", call.world.People()}};
}

// Lets a neighbour write on a page after some seconds: [neighbour, page, seconds, code].
Reply AskNeighbour(const Call& call)
{
  call.world.Shared<TestRequest>(std::to_string(call.Number(1))) = {
      call.world.now() + call.Number(3), call.Number(4), call.Text(2), {}};
  return {};
}

Reply Look(const Call& call)
{
  const auto* page = call.world.FindShared<TestPage>(call.Text(1));
  const auto* request = call.world.FindShared<TestRequest>(std::to_string(call.Number(2)));
  return {{"page", page ? *page : TestPage()}, {"steps", request ? request->steps : std::vector<int>()}};
}

void WriteWhenAsked(Neighbour& neighbour)
{
  auto* request = neighbour.world.FindShared<TestRequest>(std::to_string(neighbour.userId));
  if (!request) return;
  request->steps.push_back(neighbour.until - neighbour.from);
  if (!neighbour.Reaches(request->moment)) return;
  neighbour.town().Take(Town::coins, 1000);
  neighbour.Do(request->moment, "test.write", {request->page, request->code});
  if (request->code == broken) throw std::runtime_error("it was asked to");
}

REGISTER NeighbourLife{"test", WriteWhenAsked};

REGISTER Answers{{"test.write", Write},
                 {"test.tear", Tear},
                 {"test.read", Read},
                 {"test.askNeighbour", AskNeighbour},
                 {"test.look", Look}};
REGISTER AnswerPart{"test.parts", [](const Call&) { return Reply{{"one", 1}}; }};
REGISTER AnswerPart{"test.parts", [](const Call&) { return Reply{{"two", 2}}; }};

}  // namespace
