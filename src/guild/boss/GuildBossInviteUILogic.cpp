// Looks like the raids' list.
#include "guild/boss/GuildBossInviteUILogic.h"

#include "data/global/guild/bosses.h"
#include "handlers/guild/guild_boss.h"
#include "messages/PROTO_FLEET_BOSS.h"

// Keeps the list of its base class and replaces only the sending: the chosen roles are invited to
// the boss team, and without a team nothing is sent.
const TemplateOf<GuildBossInviteUILogic> kTemplate{"GuildFrameSub/GuildInvite"};

void GuildBossInviteUILogic::SendToServerInvite(const List<std::string>& roles) {
  if (const auto team = Datas<GuildBoss>().BossTeamInfo) SendToServerBossInvite(team->teamid, roles);
}
