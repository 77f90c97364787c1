// Posts and their limits, by the rules.
#include "data/global/guild/posts.h"

#include "data/global/guild/guild.h"
#include "data/global/guild/post_places.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetMemLimit.h"
using namespace PROTO_CLIENT_FLEET;

// Decides what the player may do to other members and with the guild's means. Checks on a member
// compare two rows of StdFleetMemLimit, the player's and the other's, and refuse if either is
// missing or both are the same person. Checks on goods and raids accept either a high enough post
// or a power given to the player himself.
static Row<StdFleetMemLimit> PostOf(int job) { return FirstRow(&StdFleetMemLimit::ID, job); }
static Row<StdFleetMemLimit> OwnPost() {
  const auto self = Datas<Guild>().GetFleetMemberInfo(Datas<Player>().RoleId());
  return self ? PostOf(self->job) : Row<StdFleetMemLimit>();
}
static bool IsPlayer(const TMember& member) { return member.role_id.Get() == Datas<Player>().RoleId(); }

bool MayExpel(const TMember& member) {
  const auto own = OwnPost(), his = PostOf(member.job);
  if (!own || !his || IsPlayer(member)) return false;
  // A smaller JobLevel is a higher post, so equals can't expel each other. The right over reserves
  // stands apart and needs no higher level.
  return (own->Kick_member == 1 && own->JobLevel < his->JobLevel) ||
         (own->kick_temporary == 1 && member.job == EFleetJob_ready);
}
bool MayChangePost(const TMember& member) {
  const auto own = OwnPost(), his = PostOf(member.job);
  if (!own || !his || IsPlayer(member) || own->JobLevel >= his->JobLevel) return false;
  // Any one right to appoint is enough here; which post may be given isn't decided.
  return own->Appoint_adjutant == 1 || own->Appoint_instructor == 1 || own->Appoint_Member == 1 ||
         own->Appoint_Temporary == 1;
}
static bool HasPostOrPower(int post, int power) {   // that post or a higher one
  const std::string self = Datas<Player>().RoleId();
  // Job values fall as posts rise, so asking for the vice-captain's post lets the captain pass
  // too.
  return Datas<Guild>().GetGuildMemberJob(self) <= post || Datas<Guild>().FleetPermissionIsOwn(power, self);
}
// These are the powerID values in the guild's permission list, so ExpeditionLeader has to stay 2.
enum Power { Quartermaster = 1, ExpeditionLeader };
bool MayHandOutGoods() { return HasPostOrPower(EFleetJob_Captain, Quartermaster); }
bool MayPayForRaids() { return HasPostOrPower(EFleetJob_ViceCaptain, ExpeditionLeader); }

PostCount GetPostCount(int job) {
  const auto guild = Datas<Guild>().GuildInfo;
  // In no guild it is 0 of 0.
  return guild ? PostCount{Datas<Guild>().GuildMemberCount(job), PlacesForPost(*guild, job)} : PostCount();
}
