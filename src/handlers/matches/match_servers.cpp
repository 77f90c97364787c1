// The servers on which a team's matches can be found: those that the rules know, in their order.
#include "data/global/matches/team.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "net/codec/handlers.h"
#include "tables/StdWorldBattleKey.h"
using namespace PROTO_SOCIAL_TEAM;

inline namespace NetDataReceiver_Depot {
static void OnReceiveTeamMatchServerList(const TSCM_TEAM_MATCH_SVR_LIST& msg) {
  const auto row = [](const Ref<stMatchSvr>& server) {
    return FindMetaData<StdWorldBattleKey>(int(server->MatchSvr_Key));
  };
  auto& servers = Datas<Team>().GetMatchServerList();
  servers =
      Where(msg.MatchSvr, [&](const auto& server) { return (server->is_Valid || server->is_Main) && row(server); });
  std::sort(servers.begin(), servers.end(),
            [&](const auto& a, const auto& b) { return row(a)->keyorder < row(b)->keyorder; });
}

const Handlers kMatchServers{
    {SCM_TEAM_MATCH_SVR_LIST, OnReceiveTeamMatchServerList},
};
}
