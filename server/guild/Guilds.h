#pragma once

#include <string>
#include <vector>

#include "net/records/guild.h"
#include "server/core/World.h"

// A player's place in a guild. The head may do the most, a member the least.
enum class GuildRight { None, Head, Deputy, Member };
// Who can join a guild: the numbers of `Coc::joinType`.
enum GuildDoor { OpenToAll = 1, OnRequest, InvitedOnly };

// A guild on the server. The keys of its lists are user ids.
struct Guild {
  Vo::Coc coc;
  Vo::MapOf<Vo::CocMember> members;  // the oldest member first
  Vo::MapOf<Vo::CocRequested> requests;
  // For the neighbours: when each request came, who was invited already, and when the next neighbour joins.
  Vo::IntMap requestTimes, invited;
  int nextGuestTime = 0;
  bool isOrderClosed = false;  // nobody can hand in for this round of the big order any more
  REFLECTED_RECORD

  bool isMember(int userId) const { return members.contains(userId); }
  GuildRight RightOf(int userId) const;
  std::vector<int> Neighbours() const;  // those among the members
  std::vector<int> Deputies() const;
  void SetDeputies(const std::vector<int>& deputies);
};

// What the server stores about a player and guilds.
struct GuildPerson {
  int cocId = 0;                         // the player's guild; -1 for none, 0 when it isn't known yet
  int lastQuitTime = 0;                  // when the player last chose to leave a guild
  Vo::MapOf<Vo::CocInvite> invitations;  // by guild
  Vo::IntMap invitationTimes;            // when a neighbour got them; the answers come later
  bool hasNewInvitation = false;
  // The rewards for the player's own points that were taken in a round of the big order. They stay here after
  // the player has left the guild, so that no reward can be taken again in another one.
  Vo::IntMap milestones;
  int milestoneRound = 0;
  int restSince = 0;  // when the last request for gifts ended, in a guild that the player has left
  REFLECTED_RECORD

  Vo::IntMap MilestonesOf(int round) const { return round == milestoneRound ? milestones : Vo::IntMap(); }
};

// All guilds. Change members only here, because the guild, the player's record and the requests must fit
// together.
//   Guilds guilds(call.world);
//   if (Guild* guild = guilds.Of(call.town.userId())) …
class Guilds {
 public:
  explicit Guilds(World& world);  // makes the neighbours' guilds in a new world

  Guild* Find(int cocId);  // none when there is no such guild
  Guild* Of(int userId);   // none for a player without a guild
  std::vector<Guild*> All();
  GuildPerson& Person(int userId);
  Vo::CocMember* Member(int userId);  // the player's entry in the guild; none without a guild

  Guild& Create(int head, const std::string& name);
  void Join(Guild& guild, int userId);
  // Removes a member. After the head the first deputy becomes head, or the oldest member if there is no
  // deputy. Without members the guild is removed.
  void Leave(int userId);
  void Dissolve(Guild& guild);

  int Room(const Guild& guild) const;  // the highest number of members
  bool isFull(const Guild& guild) const { return static_cast<int>(guild.members.size()) >= Room(guild); }
  // Adds experience. This can raise the guild's level.
  void AddExperience(Guild& guild, int experience);
  // Updates names, levels and faces of the members and of players who ask to join. The names are those that
  // `reader` knows.
  void Refresh(Guild& guild, int reader);
  // The guild as `reader` sees it. The neighbours' guilds have a name in each language.
  Vo::Coc CardFor(int reader, const Guild& guild);
  std::string NameFor(int reader, const std::string& name);  // the same for the name in `Guild::coc`
  // Writes the player's guild into the data of the player's town, where the game of `reader` finds it.
  void Show(Town& town, int reader);

 private:
  void Begin();

  World& world_;
};
