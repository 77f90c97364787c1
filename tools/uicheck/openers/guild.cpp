// The dialogs of a fleet.
#include "../opener.h"
#include "core/doors/territorial_war.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/ships/warships.h"
#include "guild/boss/GuildBossFleetRankUILogic.h"
#include "guild/boss/GuildBossInviteUILogic.h"
#include "guild/boss/GuildBossMemberRankUILogic.h"
#include "guild/boss/GuildBossTeamSelectShipFrame.h"
#include "guild/boss/GuildBossTeamUILogic.h"
#include "guild/donations/GuildChangeDonateTypeUILogic.h"
#include "guild/home/GuildRenameUILogic.h"
#include "guild/home/GuildUpdateNoticeUILogic.h"
#include "guild/log/GuildDynamicUILogic.h"
#include "guild/members/GuildApprovalUILogic.h"
#include "guild/members/GuildChangePositionUILogic.h"
#include "guild/powers/GuildAuthorityPowersUILogic.h"
#include "guild/powers/GuildAuthorityUILogic.h"
#include "guild/recruiting/MemberInvitationUILogic.h"
#include "guild/recruiting/RecommendGuildUILogic.h"
#include "guild/sciences/GuildScienceUp.h"
#include "guild/settings/GuildSendMailUILogic.h"
#include "guild/settings/GuildSetApplyCondUILogic.h"
#include "guild/stores/GuildDistributionMoneyUILogic.h"
#include "guild/stores/GuildDistributionOfGoodsUILogic.h"
#include "guild/stores/GuildStrogeUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_FLEET_BOSS.h"
using namespace PROTO_CLIENT_FLEET;

// Shared on purpose: the second member of the boss team in Gather has this id, and so has the
// target of the dialogs for positions, goods and money.
static const std::string kMember = "1000077";
static void Gather() {   // a captain whose ship is chosen, one who is ready, and one who still chooses
  using PROTO_FLEET_BOSS::TMemberInfo;
  // The captain sails the ship that the player has selected, so the team agrees with the rest of
  // the player's data.
  const std::uint32_t ship = std::uint32_t(Datas<Warships>().SelectPlayerShipID());
  // Boss and team are assigned as whole messages, so calling Gather again replaces the earlier
  // state and adds nothing to it.
  Datas<GuildBoss>().FleetBOSSHP = PROTO_FLEET_BOSS::TSM_BOSS_UPDATE_HP{.hp = 300000, .layer = 4, .randst_id = 1};
  // The first member takes the player's own role id, which ties the player to the captain's place.
  // He leaves index at its default, while the others take 1 and 2. The third has neither a ship
  // nor the ready flag, and that is what makes him the one who still chooses.
  Datas<GuildBoss>().BossTeamInfo = PROTO_FLEET_BOSS::TSM_BOSS_TEAM_INFO{
      .teamid = "hunters-1",
      .member = {TMemberInfo{.roleid = Datas<Player>().RoleId(),
                             .rolename = "晨曦舰长",
                             .warshipstdid = ship,
                             .warshiprank = 4,
                             .iscaptain = true},
                 TMemberInfo{.roleid = kMember, .rolename = "潮汐", .ready = true, .warshipstdid = 12007, .index = 1},
                 TMemberInfo{.roleid = "1000102", .rolename = "灯塔守夜人", .index = 2}}};
}
static void Recommend() {
  // With 21 of 40 places taken, the recommended fleet still has room. The message is stored before
  // the screen opens, because Open gets no argument that could carry it.
  Datas<LobbyState>().GuildRecommend = TSM_PUSH_FLEET_RECOMMEND{
      .recommend = TBaseInfo{.fleet_id = "7", .name = "Northern Lights", .level = 4, .team_num = 21, .max_num = 40}};
  Open<RecommendGuildUILogic>();
}
// ShowCupResult takes no argument, so the result has to lie in ClanWarCup before the call. The
// flag is true, which gives the winner's side of the screen.
static void WinRound() {
  Datas<ClanWarCup>().CwcupWinOrLose = PROTO_CW_CUP::TSM_CWCUP_WIN_OR_LOSE{.WinOrLose = true};
  ShowCupResult();
}
// Pairs the name of a screen with the function that brings it up. Entries that need a message fill
// it in first; the others open directly, on whatever data is loaded, with a fixed id or mode where
// the screen asks for one.
const Opener kOpeners[] = {
    {"Tw2CupMatchWinOrLoseUILogic", WinRound},
    {"RecommendGuildUILogic", Recommend},
    {"GuildBossTeamUILogic",
     [] {
       // The three team screens each call Gather themselves, so any of them can be opened alone
       // and in any order.
       Gather();
       Open<GuildBossTeamUILogic>();
     }},
    {"GuildBossTeamSelectShipFrame",
     [] {
       Gather();
       Open<GuildBossTeamSelectShipFrame>();
     }},
    {"GuildBossInviteUILogic",
     [] {
       Gather();
       Open<GuildBossInviteUILogic>();
     }},
    {"GuildBossFleetRankUILogic", [] { Open<GuildBossFleetRankUILogic>(); }},
    {"GuildBossMemberRankUILogic", [] { Open<GuildBossMemberRankUILogic>(); }},
    {"GuildDynamicUILogic", [] { Open<GuildDynamicUILogic>(); }},
    {"GuildStrogeUILogic", [] { Open<GuildStrogeUILogic>(); }},
    {"GuildAuthorityUILogic", [] { Open<GuildAuthorityUILogic>(); }},
    {"GuildApprovalUILogic", [] { Open<GuildApprovalUILogic>(); }},
    {"GuildRenameUILogic", [] { Open<GuildRenameUILogic>(); }},
    {"GuildSetApplyCondUILogic", [] { Open<GuildSetApplyCondUILogic>(); }},
    {"GuildSendMailUILogic", [] { Open<GuildSendMailUILogic>(); }},
    {"GuildChangeDonateTypeUILogic", [] { Open<GuildChangeDonateTypeUILogic>(); }},
    {"GuildUpdateNoticeUILogic", [] { Open<GuildUpdateNoticeUILogic>(int(ENoticeType_Notice)); }},
    {"GuildChangePositionUILogic", [] { Open<GuildChangePositionUILogic>(kMember); }},
    {"GuildDistributionOfGoodsUILogic", [] { Open<GuildDistributionOfGoodsUILogic>(kMember); }},
    {"GuildDistributionMoneyUILogic",
     [] { Open<GuildDistributionMoneyUILogic>(GuildDistributionMoneyUILogic::Gift{kMember, 2101}); }},
    {"GuildAuthorityPowersUILogic", [] { Open<GuildAuthorityPowersUILogic>(1); }},
    {"GuildScienceUp", [] { Open<GuildScienceUp>(104); }},
    {"MemberInvitationUILogic", [] { Open<MemberInvitationUILogic>(int(MemberInvitationUILogic::Invite)); }},
};
