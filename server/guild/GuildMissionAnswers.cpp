// The daily missions of guild members: "story.…CocMission". A member works on one of them at a time.

#include <algorithm>

#include "config/data/missions.h"
#include "config/data/player.h"
#include "server/core/Chance.h"
#include "server/guild/GuildNews.h"
#include "server/guild/Guilds.h"
#include "server/missions/Missions.h"
#include "server/net/Answers.h"
#include "server/social/Neighbours.h"

namespace {

constexpr int guildExperience = 16000001;

// The numbers in `CocMember::missions`.
enum State { Offered, Done, Taken };

// After each of these codes the game asks for the member's missions again, and tells the player nothing.
enum Code { NotOffered = 21112, NoneLeft = 21113, NoRedraw = 21115, HasOther = 21116, NotDone = 21118 };

// What a player has done today, in whatever guild it was.
struct GuildMissionDay {
  bool isDrawn = false;  // today's missions were chosen
  int finished = 0;      // since they were last chosen
  int redrawn = 0;
  REFLECTED_RECORD
};
REFLECT_RECORD(GuildMissionDay, isDrawn, finished, redrawn)

// The caller as a member of a guild, with today's missions.
class Worker {
 public:
  explicit Worker(const Call& call);

  bool isMember() const { return member_ != nullptr; }
  int CanFinish() const { return std::max(rules_.completeCount - day_.finished, 0); }
  int CanRedraw() const { return std::max(rules_.resettingCount - day_.redrawn, 0); }
  int Current() const;  // the mission that the caller works on; 0 when there is none
  Reply Tell() const;

  void Redraw();
  void Take(int mission);
  void GiveUp(int mission);
  void Finish(int mission);

 private:
  void Draw();
  void Set(int mission, State state) { member_->missions[mission] = state; }
  void Pay(const Vo::IntMap& reward);

  const Call& call_;
  Guilds guilds_;
  GuildMissionDay& day_;
  Guild* guild_;
  Vo::CocMember* member_;
  Vd_task_cocConfig rules_;  // those of the guild's level
};

Worker::Worker(const Call& call)
    : call_(call),
      guilds_(call.world),
      day_(call.Today<GuildMissionDay>()),
      guild_(guilds_.Of(call.town.userId())),
      member_(guilds_.Member(call.town.userId()))
{
  if (!member_) return;
  const auto* rules = call.data().Find(&Vd_task_cocConfig::level, guild_->coc.level);
  if (rules) rules_ = *rules;
  // A player who has joined another guild today has no missions there yet.
  if (!day_.isDrawn || member_->missions.empty()) Draw();
}

int Worker::Current() const
{
  for (const auto& [mission, state] : member_->missions) {
    if (state == Taken) return std::stoi(mission);
  }
  return 0;
}

// Chooses new missions. The one that the caller works on stays. Those from before only come again when there
// are no others.
void Worker::Draw()
{
  day_.isDrawn = true;
  const int current = Current();
  const Vo::IntMap before = std::exchange(member_->missions, {});
  if (current) Set(current, Taken);
  std::vector<int> fresh, known;
  const int level = call_.town.state.profile->level;
  for (const int mission : Missions::ForLevel(call_.data(), rules_.randomTasks, level)) {
    const bool isKnown = before.contains(mission);
    if (mission != current) (isKnown ? known : fresh).push_back(mission);
  }
  while (static_cast<int>(member_->missions.size()) < rules_.listLimit) {
    auto& from = fresh.empty() ? known : fresh;
    if (from.empty()) break;
    const auto next = from.begin() + Chance::Draw(std::vector<int>(from.size(), 1));
    Set(*next, Offered);
    from.erase(next);
  }
}

Reply Worker::Tell() const
{
  const Vo::CocMission left{call_.town.userId(), CanFinish(), CanRedraw(), call_.world.now()};
  return {{"cocMissionVo", left}, {"cocMemberVo", *member_}};
}

void Worker::Redraw()
{
  if (CanFinish() > 0 || CanRedraw() == 0) throw Refused{NoRedraw};
  call_.town.Take(Town::gems, call_.data().constants().cocDailyTaskResetCost);
  day_.redrawn++;
  day_.finished = 0;
  Draw();
}

void Worker::Take(int mission)
{
  const int* state = member_->missions.Get(mission);
  if (!state || *state != Offered) throw Refused{NotOffered};
  if (Current()) throw Refused{HasOther};
  if (CanFinish() == 0) throw Refused{NoneLeft};
  Set(mission, Taken);
  Missions::Begin(call_.data(), call_.town, mission, call_.world.now());
}

void Worker::GiveUp(int mission)
{
  if (Current() != mission) return;
  Set(mission, Offered);
  call_.town.state.missionList.erase(mission);
}

void Worker::Finish(int mission)
{
  const auto* record = call_.town.state.missionList.Get(mission);
  if (Current() != mission || !record || !Missions::IsComplete(call_.data(), **record))
    throw Refused{NotDone};
  Pay((*record)->drop);
  Set(mission, Done);
  call_.town.state.missionList.erase(mission);
  day_.finished++;
  member_->totalMissionNum++;
}

// Experience goes to the guild, and everything else to the player.
void Worker::Pay(const Vo::IntMap& reward)
{
  for (const auto& [entityId, count] : reward) {
    if (Town::ItemOf(entityId) == guildExperience) {
      guilds_.AddExperience(*guild_, count);
    } else {
      call_.town.Gain(entityId, count);
    }
  }
}

// Without a guild the answer is empty. Then the game finds out that the player has none.
Reply Refresh(const Call& call)
{
  const Worker worker(call);
  return worker.isMember() ? worker.Tell() : Reply{};
}

Reply Redraw(const Call& call)
{
  Worker worker(call);
  if (!worker.isMember()) throw Refused{NoRedraw};
  worker.Redraw();
  return worker.Tell();
}

Reply Take(const Call& call)
{
  Worker worker(call);
  if (!worker.isMember()) throw Refused{NotOffered};
  worker.Take(call.Number(1));
  return {};
}

Reply GiveUp(const Call& call)
{
  Worker worker(call);
  if (worker.isMember()) worker.GiveUp(call.Number(1));
  return {};
}

Reply Finish(const Call& call)
{
  Worker worker(call);
  if (!worker.isMember()) throw Refused{NotDone};
  worker.Finish(call.Number(1));
  GuildNews::Tell(call.world, call.town.userId(), "task");
  return {};
}

// A neighbour finishes one mission at noon, and on every second day another one in the evening. Only the
// number is shown, in the list of members.
void Work(Neighbour& neighbour)
{
  constexpr int hour = 3600, day = 24 * hour;
  Vo::CocMember* const member = Guilds(neighbour.world).Member(neighbour.userId);
  if (!member) return;
  for (int today = neighbour.from / day; today <= neighbour.until / day; today++) {
    member->totalMissionNum += neighbour.Reaches(today * day + 12 * hour);
    const bool isBusy = (today + neighbour.userId) % 2 == 0;
    member->totalMissionNum += isBusy && neighbour.Reaches(today * day + 19 * hour);
  }
}

REGISTER NeighbourLife{"guild missions", Work};
REGISTER Answers{{"story.dailyRefCocMission", Refresh},
                 {"story.manualRefCocMission", Redraw},
                 {"story.takeCocMission", Take},
                 {"story.giveUpCocMission", GiveUp},
                 {"story.finishCocMission", Finish}};

}  // namespace
