// Answers questions about the bosses.
#include "data/global/guild/bosses.h"

#include <algorithm>

#include "core/text/server_time.h"
#include "data/global/records.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_WORLDBOSS.h"
using PROTO_FLEET_BOSS::TMemberInfo;

// Looks things up in the last boss messages, answering null or false while the one it needs hasn't
// come. The captain check goes through the member lookup, so a role outside the team is no
// captain. Whether the world boss is due depends on the server's clock alone, not on its life or
// the player's turns.
Ref<TMemberInfo> GuildBoss::GetBossTeamMemberInfo(const std::string& roleId) const {
  return BossTeamInfo ? FindBy(BossTeamInfo->member, &TMemberInfo::roleid, roleId) : nullptr;
}
bool GuildBoss::FleetBossTeamIsCaptain(const std::string& roleId) const {
  const Ref<TMemberInfo> member = GetBossTeamMemberInfo(roleId);
  return member && member->iscaptain;
}
bool WorldBoss::GetShowRedPoint() const {
  return WorldBossInfo && WorldBossInfo->hpvalue != 0 && WorldBossInfo->times != 0;
}

bool IsWorldBossDue() {
  const auto times = Datas<WorldBoss>().WorldBossTimeInfo;
  const std::int64_t now = CurServerTime();
  return times && std::ranges::any_of(times->worldbosstimeinfo, [=](auto& time) {
           // Both ends count: a window from 100 to 200 is due at 100 and still at 200.
           return time->begin_time <= now && now <= time->batting_end_time;
         });
}
bool HasWorldBossNews() { return Datas<WorldBoss>().GetShowRedPoint(); }
