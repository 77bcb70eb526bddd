#pragma once

#include <string>
#include <vector>

#include "net/records/guild.h"
#include "server/core/World.h"

// What somebody is in a guild. The higher the number, the less he may do.
enum class GuildRight { None, Head, Deputy, Member };
// Who may join one, as `Coc::joinType` tells.
enum GuildDoor { OpenToAll = 1, OnRequest, InvitedOnly };

// A guild as the server keeps it. The lists are by user id.
struct Guild {
  Vo::Coc coc;
  Vo::MapOf<Vo::CocMember> members;  // from the longest to the newest
  Vo::MapOf<Vo::CocRequested> requests;
  // What the neighbours go by: since when a request waits for its answer, who was invited already, and when
  // the next of them joins.
  Vo::IntMap requestTimes, invited;
  int nextGuestTime = 0;
  REFLECTED_RECORD

  bool isMember(int userId) const { return members.contains(std::to_string(userId)); }
  GuildRight RightOf(int userId) const;
  std::vector<int> Deputies() const;
  void SetDeputies(const std::vector<int>& deputies);
};

// How somebody stands to guilds.
struct GuildPerson {
  int cocId = -1;                        // of the guild that he is in
  int lastQuitTime = 0;                  // when he left one by his own will
  Vo::MapOf<Vo::CocInvite> invitations;  // by guild
  Vo::IntMap invitationTimes;            // since when they wait for a neighbour's answer
  bool hasNewInvitation = false;
  REFLECTED_RECORD
};

// All guilds. Whoever changes who is in one does it here, so that guild, members and those who ask agree.
//   Guilds guilds(call.world);
//   if (Guild* guild = guilds.Of(call.town.userId())) …
class Guilds {
 public:
  explicit Guilds(World& world);  // the neighbours have theirs from the beginning

  Guild* Find(int cocId);  // none for one that isn't there
  Guild* Of(int userId);   // none for somebody without a guild
  std::vector<Guild*> All();
  GuildPerson& Person(int userId);
  Vo::CocMember* Member(int userId);  // what his guild keeps of him

  Guild& Found(int head, const std::string& name);
  void Join(Guild& guild, int userId);
  // Somebody leaves. When it is the head, the first deputy takes his place, else the longest member; with the
  // last one the guild ends.
  void Leave(int userId);
  void Dissolve(Guild& guild);

  int Room(const Guild& guild) const;  // for how many members
  bool isFull(const Guild& guild) const { return static_cast<int>(guild.members.size()) >= Room(guild); }
  // Guild experience, which may raise the level.
  void AddExperience(Guild& guild, int experience);
  // Names, levels and faces of members and of those who ask, as they are now.
  void Refresh(Guild& guild);
  // Writes into a town to which guild its player belongs. Games find it there.
  void Show(Town& town);

 private:
  void Begin();

  World& world_;
};
