// Keeps the state of the guilds' war.
#include "handlers/matches/clan_wars.h"

#include "core/device/later_notices.h"
#include "core/doors/toasts.h"
#include "core/text/server_time.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/clan_war.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "net/codec/handlers.h"
using namespace PROTO_FLEET_CLANWARS;

// Keeps the guilds' war in Datas<ClanWar>() and sends what the player does in it. ClanWarsInfo
// holds the sign-up and the war's phase, ClanWarsReadyInfo the preparation with its ship, buffs,
// weapons and teams; each comes whole once and is then changed in place by smaller messages.
// Handlers store first and notify after, so listeners can draw from the store. The list of fights
// may come in one message or in parts, which a flag of its own keeps track of. Members' ships and
// scores belong to the guild's data, and horn messages also go to the lobby's chat.
inline namespace NetDataReceiver_Depot {
static void PlanNotice(const TSM_CLANWARS_INFO& war) {   // to whoever has signed up
  constexpr int kNotice = 882714, kAhead = 180;          // seconds
  // The notice is due three minutes before the end of the phase. With an end at 10000 and the
  // clock at 9000, 820 seconds are left; at 9900 it would be -80, and none is set. Signed numbers
  // keep such a result from wrapping.
  const std::int64_t left = std::int64_t(war.endtime) - CurServerTime() - kAhead;
  // The old notice goes first in any case, so one planned for an earlier time, or for a sign-up
  // since withdrawn, doesn't remain.
  ForgetLaterNotice(kNotice);
  if (war.signup && left > 0) SetLaterNotice({kNotice, Localise("ID_TerritorialWarBattle_Push_Info"), left});
}
// Replaces the whole record, on which changes of sign-up and of state build.
static void OnReceiveClanWarsInfo(const TSM_CLANWARS_INFO& msg) {
  Datas<ClanWar>().ClanWarsInfo = msg;
  PlanNotice(msg);
  OnDelegateReceiveClanWarsInfo(msg);
}
static void OnReceiveClanWarsChangeSign(const TSM_CLANWARS_CHANGESIGN& msg) {
  if (const auto war = Datas<ClanWar>().ClanWarsInfo) {
    war->areaid = msg.areaid;
    war->signup = msg.signup;
    war->position = msg.position;
    // Planned from the stored record, since that also has the end time which the notice depends
    // on.
    PlanNotice(*war);
  }
  // Sent even when there is no record to change, so a screen waiting for the answer still gets it.
  OnDelegateOnReceiveClanWarsChangeSign(msg);
}
// After the last fight, the lobby shows the war's battles first.
static void OnReceiveClanWarStateUpdate(const TSM_CLANWARS_STATEUPDATE& msg) {
  const auto war = Datas<ClanWar>().ClanWarsInfo;
  // Without a record there is no former state to compare with, and listeners aren't told either.
  if (!war) return;
  // Has to be read before the state is overwritten below. Going from battle or balance to
  // ShowAfter sets the flag; a repeated ShowAfter doesn't, as the former state is then ShowAfter
  // itself.
  const bool wasFighting = war->state == EClanWarsState_battle || war->state == EClanWarsState_balance;
  if (wasFighting && msg.state == EClanWarsState_ShowAfter) Datas<ClanWar>().ClanWarsFakeReturnBattle = true;
  war->state = msg.state;
  war->endtime = msg.endtime;
  OnDelegateOnReceiveClanWarStateUpdate(msg);
}

// The preparation
static void OnReceiveClanWarsReadyInfo(const TSM_CLANWARS_READYINFO& msg) {
  // The start of the preparation's state: the handlers below change this record and leave it alone
  // while it isn't there.
  Datas<ClanWar>().ClanWarsReadyInfo = msg;
  OnDelegateReceiveClanWarsReadyInfo();
}
static void OnReceiveClanWarsChosseShip(const TSM_CLANWARS_CHOSSESHIP& msg) {
  if (const auto ready = Datas<ClanWar>().ClanWarsReadyInfo) ready->warship = msg.warship;
  OnDelegateOnReceiveClanWarsChosseShip(msg);
}
static void OnReceiveClanWarsBuyBuff(const TSM_CLANWARS_BUYBUFF& msg) {
  // The message has loose fields, so an entry is built from them. Buffs go by their buffstdid, and
  // level and exp are the new values, not additions.
  if (const auto ready = Datas<ClanWar>().ClanWarsReadyInfo)
    PutBy(ready->buff, Ref<TBuff>(TBuff{.buffstdid = msg.buffstdid, .level = msg.level, .exp = msg.exp}),
          &TBuff::buffstdid);
  OnDelegateOnReceiveClanWarsBuyBuff(msg);
}
static void OnReceiveClanWarsBuyWeapon(const TSM_CLANWARS_BUYWEAPON& msg) {
  if (const auto ready = Datas<ClanWar>().ClanWarsReadyInfo) {
    // weaponid names one single weapon, and weaponstdid its kind. A weapon already in the list
    // isn't added again, so a repeated message does no harm to it.
    if (!FindBy(ready->weapon, &TWeapon::weaponid, msg.weapon->weaponid)) ready->weapon.push_back(msg.weapon);
    // The shop's offer is found by kind. Its number is set to what the server says and not counted
    // down here: an offer of 5 becomes 4 if the message says 4.
    if (const auto offer = FindBy(ready->weaponshop, &TWeaponShop::weaponstdid, msg.weapon->weaponstdid))
      offer->mum = msg.num;
  }
  OnDelegateOnReceiveClanWarsBuyWeapon(msg);
}
static void OnReceiveClanWarsGiveWeapon(const TSM_CLANWARS_GIVEWEAPON& msg) {
  const auto ready = Datas<ClanWar>().ClanWarsReadyInfo;
  // Unlike its neighbours, this handler also skips the notification when there is no preparation
  // to change.
  if (!ready) return;
  // The weapon comes complete and takes the place of the one with the same id.
  ReplaceBy(ready->weapon, msg.weapon, &TWeapon::weaponid);
  OnDelegateOnReceiveClanWarsGiveWeapon(msg);
}
static void OnReceiveClanWarsCreateTeam(const TSM_CLANWARS_CREATETEAM& msg) {
  const auto ready = Datas<ClanWar>().ClanWarsReadyInfo;
  // A team whose id is known already isn't added a second time; changes to it come by the next
  // message.
  if (ready && !FindBy(ready->team, &TTeam::teamid, msg.team->teamid)) ready->team.push_back(msg.team);
  OnDelegateOnReceiveClanWarsCreateTeam(msg);
}
static void OnReceiveClanWarsChangeTeam(const TSM_CLANWARS_CHANGETEAM& msg) {
  // The team comes whole, so its leader and members are exchanged together and not merged with the
  // old ones.
  if (const auto ready = Datas<ClanWar>().ClanWarsReadyInfo) ReplaceBy(ready->team, msg.team, &TTeam::teamid);
  OnDelegateOnReceiveClanWarsChangeTeam(msg);
}
static void OnReceiveClanWarsDeleteTeam(const TSM_CLANWARS_DELETETEAM& msg) {
  if (const auto ready = Datas<ClanWar>().ClanWarsReadyInfo) RemoveBy(ready->team, &TTeam::teamid, msg.teamid);
  OnDelegateOnReceiveClanWarsDeleteTeam(msg);
}
// Carries no data, so no state changes here; listeners only learn that it happened.
static void OnReceiveClanWarsSignUp() { OnDelegateOnReceiveClanWarsSignUp(); }

// Results
static void OnReceiveClanWarsReward(const TSM_CLANWARS_REWARD& msg) {
  Datas<ClanWar>().ClanWarsReward = msg;
  OnDelegateOnReceiveClanWarsReward(msg);
}
static void OnReceiveClanWarsGetReward(const TSM_CLANWARS_GETREWARD& msg) {
  // Only the mark for today's reward changes. The rest of the reward stays as the earlier message
  // gave it.
  if (const auto reward = Datas<ClanWar>().ClanWarsReward) reward->isgettoday = msg.isgettoday;
  OnDelegateOnReceiveClanWarsGetReward(msg);
}
static void OnReceiveClanWarsBattleScore(const TSM_CLANWARS_BATTLESCORE& msg) {
  Datas<ClanWar>().ClanWarsBattleScore = msg;
  OnDelegateOnReceiveClanWarsBattleScore(msg);
}
static void OnReceiveClanWarUpdateMemberMainShip(const TSM_CLANWARS_UPDATEMEMBERMAINSHIP& msg) {
  // Ships of members are part of the guild's data, so the change is made there and not in the
  // war's.
  Datas<Guild>().GuildUpdateMemberMainShip(msg);
  OnDelegateOnReceiveUpdateMemberMainShip(msg);
}
static void OnReceiveClanWarUpdateScore(const TSM_CLANWARS_UPDATECLANWARSSCORE& msg) {
  // Goes through the entries of the guild's own list, so the new score shows wherever that list is
  // read.
  for (const auto& member : AllBy(Datas<Guild>().GuildInfo->member, &PROTO_CLIENT_FLEET::TMember::role_id, msg.roleid))
    member->clanwarsscore = msg.score;
  OnDelegateOnReceiveClanWarUpdateScore(msg);
}
// Gives no notification: whoever shows the countdown has to read the round and the seconds from
// the store.
static void OnReceiveClanWarZoneSecondDown(const TSM_ZONE_SECOND_DOWN& msg) {
  Datas<ClanWar>().ClanWarsZoneRound = msg.Round;
  Datas<ClanWar>().ClanWarsZoneSecond = msg.Second;
}

// The list of fights comes in parts, between a begin and an end.
namespace {
// Tells a part of a list from a list that comes alone. True between the begin message and the end
// message.
struct ClanFightsList : Facet {
  bool isComing = false;
};
}
static void OnReceiveClanWarGetArenaListBegin() {
  Datas<ClanFightsList>().isComing = true;
  // Emptied at the beginning because the parts that follow are added. Without this they would pile
  // up on the former list.
  Datas<ClanWar>().SetClanWarsArenaList({});
}
// Nothing is left to store or announce, as each part was dealt with when it came.
static void OnReceiveClanWarGetArenaListEnd() { Datas<ClanFightsList>().isComing = false; }
static void OnReceiveClanWarGetArenaList(const TSM_CLANWARS_ARENALIST& msg) {
  // Between begin and end a message adds its fights, so parts of 20, 20 and 5 make 45. Outside of
  // that it is a complete list and replaces what was there.
  if (Datas<ClanFightsList>().isComing)
    Datas<ClanWar>().AddClanWarsArena(msg.arenalist);
  else
    Datas<ClanWar>().SetClanWarsArenaList(msg.arenalist);
  // Sent for each part, so the list can be drawn while the rest is still on its way.
  OnDelegateOnReceiveClanWarGetArenaList();
}
// Between two full lists, this handler and the next two keep the fights up to date one message at
// a time.
static void OnReceiveClanWarArenaUpdate(const TSM_CLANWARS_ARENAUPDATE& msg) {
  Datas<ClanWar>().UpdateClanWarsArena(msg.arenalist);
  OnDelegateOnReceiveClanWarArenaUpdate(msg);
}
static void OnReceiveClanWarArenaAdd(const TSM_CLANWARS_ARENAADD& msg) {
  Datas<ClanWar>().AddClanWarsArena(msg.arenalist);
  OnDelegateOnReceiveOnReceiveClanWarArenaAdd(msg);
}
static void OnReceiveClanWarArenaDelete(const TSM_CLANWARS_ARENADELETE& msg) {
  Datas<ClanWar>().DeleteClanWarsArena(msg.arenaid);
  OnDelegateOnReceiveClanWarArenaDelete(msg);
}

// Changes the bought number only, but uses the same notification as the full counts below: a
// listener should read both from the store.
static void OnReceiveClanWarSupportBuy(const TSM_CLANWARS_SUPPORTBUY& msg) {
  Datas<ClanWar>().ClanWarsBuySupportCount = msg.buynum;
  OnDelegateOnReceiveClanWarArenaSupportCount();
}
static void OnReceiveClanWarArenaSupportCount(const TSM_CLANWARS_SUPPORCOUNT& msg) {
  Datas<ClanWar>().ClanWarsSupportCount = msg.supportcount;
  Datas<ClanWar>().ClanWarsBuySupportCount = msg.supportbuycount;
  OnDelegateOnReceiveClanWarArenaSupportCount();
}
static void OnReceiveClanWarArenaSupportList(const TSM_CLANWARS_SUPPORTLIST& msg) {
  // Replaces the list of supported fights as a whole, after a support as well as after its
  // withdrawal.
  Datas<ClanWar>().SetClanWarsSupportList(msg.FightUnitId);
  OnDelegateOnReceiveClanWarArenaSupportList();
}
static void OnReceiveClanWarArenaSupportType(const TSM_CLANWARS_SUPPORTTYPE& msg) {
  Datas<ClanWar>().ClanWarsSupportType = msg.Type;
  OnDelegateOnReceiveClanWarArenaSupportType();
}
static void OnReceiveClanWarArenaIsJoinCW(const TSM_UPDATE_ISJOIN_CW& msg) {
  Datas<ClanWar>().ClanWarsIsJoinCW = msg.isjoin;
  OnDelegateOnReceiveClanWarArenaIsJoinCW();
}

// The logs are stored without a notification here, both the full list and single additions.
static void OnReceiveClanWarArenaLog(const TSM_LOG& msg) { Datas<ClanWar>().InitClanWarsLogList(msg.log); }
static void OnReceiveClanWarArenaLogAdd(const TSM_LOG_ADD& msg) { Datas<ClanWar>().AddClanWarsLog(msg.log); }
static void OnReceiveClanWarLaba(const TSM_CLANWARS_LABA& msg) {
  // One object is shared by the war's data and the chat, so the two don't hold separate copies of
  // the horn.
  const Ref<TSM_CLANWARS_LABA> horn = msg;
  Datas<ClanWar>().SetClanWarsLaba(horn);   // until the lobby has shown it
  Datas<LobbyChat>().UpdateChatMessage(horn);
}
static void OnReceiveClanWarsError(const PROTO_FLEET_CLANWARS::TSM_ERROR& msg) { ShowErrorMsg(msg.error); }

// These requests leave the stored state untouched. It changes when the server's messages arrive at
// the handlers above.
void SendToServerClanWarsInfo() { Send(CM_CLANWARS_INFO); }
void SendToServerClanWarsReadyInfo() { Send(CM_CLANWARS_READYINFO); }
void SendToServerClanWarsSignUp(std::uint32_t areaId, std::uint32_t position) {
  Send(CM_CLANWARS_SIGNUP, {.areaid = areaId, .position = position});
}
// Has the same fields as the sign-up but is a message of its own, for moving a sign-up that
// exists.
void SendToServerClanWarsChangeSign(std::uint32_t areaId, std::uint32_t position) {
  Send(CM_CLANWARS_CHANGESIGN, {.areaid = areaId, .position = position});
}
void SendToServerClanWarsChosseShip(bool isMainShip, std::uint32_t warship) {
  // The fields are named because their order differs from that of the parameters.
  Send(CM_CLANWARS_CHOSSESHIP, {.warshipstdid = warship, .ismainship = isMainShip});
}
void SendToServerClanWarsBuyBuff(std::uint32_t buff, std::uint32_t num) {
  Send(CM_CLANWARS_BUYBUFF, {.buffstdid = buff, .num = num});
}
void SendToServerClanWarsBuyWeapon(std::uint32_t weapon, std::uint32_t buyType, std::uint32_t num) {
  // The parameters are the weapon, the way to buy and then the number, while the message has the
  // number before the way. All three have the same type, so the compiler wouldn't notice if a
  // caller mixed them up.
  Send(CM_CLANWARS_BUYWEAPON, {.weaponstdid = weapon, .num = num, .buytype = buyType});
}
void SendToServerClanWarsGiveWeapon(const std::string& role, const std::string& weapon) {
  // Both ids are strings, the role first and the weapon second for the caller, but the other way
  // round in the message. The weapon is meant by its weaponid, a single one and not a kind.
  Send(CM_CLANWARS_GIVEWEAPON, {.weaponid = weapon, .roleid = role});
}
void SendToServerClanWarsCreateTeam(const std::string& leader, const List<std::string>& roles) {
  // The message's list has a type of its own, so it is built from the range of the given one.
  Send(CM_CLANWARS_CREATETEAM, {.leaderid = leader, .roleid = {roles.begin(), roles.end()}});
}
void SendToServerClanWarsChangeTeam(const std::string& team, const std::string& leader,
                                    const List<std::string>& roles) {
  Send(CM_CLANWARS_CHANGETEAM, {.teamid = team, .leaderid = leader, .roleid = {roles.begin(), roles.end()}});
}
void SendToServerClanWarsDeleteTeam(const std::string& team) { Send(CM_CLANWARS_DELETETEAM, {.teamid = team}); }
void SendToServerClanWarQuickCreateTeam() { Send(CM_CLANWARS_QUICKCREATETEAM); }
void SendToServerClanWarReaward() { Send(CM_CLANWARS_REWARD); }
void SendToServerClanWarGetReaward() { Send(CM_CLANWARS_GETREWARD); }
void SendToServerClanWarBattleScore() { Send(CM_CLANWARS_BATTLESCORE); }
void SendToServerClanWarJoinCW() { Send(CM_PLAYER_JOIN_CW); }
void SendToServerClanWarQuitCW() { Send(CM_PLAYER_QUIT_CW); }
void SendToServerClanWarGetArenaList() { Send(CM_CLANWARS_ARENAINFO); }
// One message serves both ways: true when the fights' data is needed, false when it no longer is.
void SendToServerClanWarNeedArenaData(bool isNeeded) { Send(CM_CLANWARS_NEEDARENADATA, {.isneeddata = isNeeded}); }
void SendToServerClanWarBuySupport() { Send(CM_CLANWARS_SUPPORTBUY); }
void SendToServerClanWarSupport(const std::string& fightUnit) {
  // The field is a list, though here one fight is sent at a time; the inner braces make a list of
  // one.
  Send(CM_CLANWARS_SUPPORT, {.FightUnitId = {fightUnit}});
}
void SendToServerClanWarUnsupport(const std::string& fightUnit) {
  Send(CM_CLANWARS_UNSUPPORT, {.FightUnitId = {fightUnit}});
}
void SendToServerClanWarSetSupportType(ECWSupportType type) { Send(CM_CLANWARS_SUPPORTTYPE, {.Type = type}); }

// The first row also names HideWaiting, to go with the war's info; the other rows have just a
// handler. SM_ERROR carries its namespace, since other protocols use the same name.
const Handlers kClanWars{
    {SM_CLANWARS_INFO, OnReceiveClanWarsInfo, HideWaiting},
    {SM_CLANWARS_READYINFO, OnReceiveClanWarsReadyInfo},
    {SM_CLANWARS_CHANGESIGN, OnReceiveClanWarsChangeSign},
    {SM_CLANWARS_CHOSSESHIP, OnReceiveClanWarsChosseShip},
    {SM_CLANWARS_BUYBUFF, OnReceiveClanWarsBuyBuff},
    {SM_CLANWARS_BUYWEAPON, OnReceiveClanWarsBuyWeapon},
    {SM_CLANWARS_GIVEWEAPON, OnReceiveClanWarsGiveWeapon},
    {SM_CLANWARS_CREATETEAM, OnReceiveClanWarsCreateTeam},
    {SM_CLANWARS_CHANGETEAM, OnReceiveClanWarsChangeTeam},
    {SM_CLANWARS_DELETETEAM, OnReceiveClanWarsDeleteTeam},
    {SM_CLANWARS_SIGNUP, OnReceiveClanWarsSignUp},
    {SM_CLANWARS_REWARD, OnReceiveClanWarsReward},
    {SM_CLANWARS_GETREWARD, OnReceiveClanWarsGetReward},
    {SM_CLANWARS_BATTLESCORE, OnReceiveClanWarsBattleScore},
    {SM_CLANWARS_UPDATEMEMBERMAINSHIP, OnReceiveClanWarUpdateMemberMainShip},
    {SM_CLANWARS_STATEUPDATE, OnReceiveClanWarStateUpdate},
    {SM_CLANWARS_SUPPORTBUY, OnReceiveClanWarSupportBuy},
    {SM_CLANWARS_UPDATECLANWARSSCORE, OnReceiveClanWarUpdateScore},
    {SM_CLANWARS_ARENALISTBEGIN, OnReceiveClanWarGetArenaListBegin},
    {SM_CLANWARS_ARENALIST, OnReceiveClanWarGetArenaList},
    {SM_CLANWARS_ARENALISTEND, OnReceiveClanWarGetArenaListEnd},
    {SM_CLANWARS_ARENAUPDATE, OnReceiveClanWarArenaUpdate},
    {SM_CLANWARS_ARENAADD, OnReceiveClanWarArenaAdd},
    {SM_CLANWARS_ARENADELETE, OnReceiveClanWarArenaDelete},
    {SM_ZONE_SECOND_DOWN, OnReceiveClanWarZoneSecondDown},
    {SM_CLANWARS_SUPPORTLIST, OnReceiveClanWarArenaSupportList},
    {SM_CLANWARS_SUPPORTTYPE, OnReceiveClanWarArenaSupportType},
    {SM_CLANWARS_SUPPORCOUNT, OnReceiveClanWarArenaSupportCount},
    {SM_UPDATE_ISJOIN_CW, OnReceiveClanWarArenaIsJoinCW},
    {SM_LOG, OnReceiveClanWarArenaLog},
    {SM_LOG_ADD, OnReceiveClanWarArenaLogAdd},
    {SM_CLANWARS_LABA, OnReceiveClanWarLaba},
    {PROTO_FLEET_CLANWARS::SM_ERROR, OnReceiveClanWarsError},
};
}
