// Keeps the roles of other players that the server tells, with the time of their arrival.
#include "handlers/player/role_queries.h"

#include "core/doors/profile.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/social/channel_messages.h"
#include "data/global/social/friends.h"
#include "engine/scene/routine.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_COMMON.h"
#include "net/codec/handlers.h"
using namespace PROTO_COMMON;

// Asks the server about other players and keeps the answers, the full ones in Datas<Friends>() and
// the short ones in Datas<ChannelMessages>(). Callers get what is known at once, possibly nothing,
// and learn of the rest through notifications. Lists that draw many rows use RoleInList, which
// gathers the unknown ids of one frame into a single request and asks for each id once per
// delivery of the player's data.
constexpr std::uint32_t kForPresents = 1;   // CltParams: the answer goes to the list of presents

inline namespace NetDataReceiver_Depot {
// Role and time are written under the same id, so the time always belongs to the role that is
// kept.
static void Keep(const Ref<PROTO_COMMON::TRoleInfo>& role) {
  const std::string& id = role->ID;
  Datas<Friends>().SocialOtherPlayerInfo[id] = role;
  Datas<Friends>().SocialOtherPlayerLiveTime[id] = CurServerTime();
}

static void OnReceiveHandleOtherRoleInfo(const TSM_OTHER_ROLE_INFO& msg) { ShowProfile(msg); }
static void OnReceiveHandleQueryRoleInfo(const TSM_QUERY_ROLE_INFO& msg) {
  Keep(msg.role);
  // The server hands back the CltParams of the request, which tells the present list's questions
  // from the others. The role is kept either way.
  msg.CltParams == kForPresents ? OnReceiveOthersUserInfoForPresent(msg) : OnReceiveQueryRoleInfo(msg);
}
static void OnReceiveHandleQueryRoleInfoBat(const TSM_QUERY_ROLE_INFO_BAT& msg) {
  // All roles are in before the first notification, since listeners may look up any of them.
  for (const Ref<PROTO_COMMON::TRoleInfo>& role : msg.roles) Keep(role);
  OnReceiveQueryRoleInfoBat(msg);
  OnDelegateReceiveSocialBlackList();
  OnReceiveRichManGameRanking();
}

static void OnReciveQueryRoleSimpleInfoBat(const TSM_QUERY_ROLE_SIMP_INFO_BAT& msg) {
  for (const auto& role : msg.roles) Datas<ChannelMessages>().AddSimpleRole(role->ID, role);
}
static void OnReciveFindSimpleRoleInfo(const TSM_SIMP_ROLE_INFO& msg) {
  const TSimpRoleInfo role{.ID = msg.ID,
                           .Name = msg.Name,
                           .FleetName = msg.FleetName,
                           .HeadIcon = msg.HeadIcon,
                           .Level = msg.Level,
                           .VipLevel = msg.VipLevel};
  Datas<ChannelMessages>().AddSimpleRole(msg.ID, role);
  OnDelegateReciveFindSimpleRoleInfo(msg);
}

void SendToServerQueryRoleInfoBat(const List<std::string>& roles) {
  Send(CM_QUERY_ROLE_INFO_BAT, {.RoleID = {roles.begin(), roles.end()}});
}
// Doesn't wait: it returns the kept role, even an old one, or null, while the request is under
// way. The fresh one comes with OnReceiveQueryRoleInfoBat.
Ref<PROTO_COMMON::TRoleInfo> GetSocialOtherPlayerInfo(const std::string& role, bool isUpdateNeeded) {
  const Friends& friends = Datas<Friends>();
  if (isUpdateNeeded || !friends.IsSocialOtherPlayerInfoFresh(role)) SendToServerQueryRoleInfoBat({role});
  return ValueAt(friends.SocialOtherPlayerInfo, role);
}

// The first holds the ids already asked for, the second those that wait for the end of this frame.
struct AskedRoles : Facet {
  Dict<std::string, bool> all;
  List<std::string> next;
};
static Routine AskForRoles() {
  co_await EndOfFrame();
  // Takes the ids out in one step, so that later ones start a new batch. The list can be empty
  // when a reset during the frame started a second routine and the first has already sent
  // everything.
  const auto roles = std::exchange(Datas<AskedRoles>().next, {});
  if (!roles.empty()) SendToServerQueryRoleInfoBat(roles);
}
Ref<PROTO_COMMON::TRoleInfo> RoleInList(const std::string& role) {
  const auto known = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, role);
  AskedRoles& asked = Datas<AskedRoles>();
  static NewData newData;
  if (newData.HasBegun()) asked = {};   // a line that was lost answers nothing
  // The order matters: an id is marked as asked only if it is neither known nor empty. With rows
  // for A, B and A again in one frame, the second A stops here, and one request goes out for A and
  // B. An id that gets no answer isn't asked again until new data begins.
  if (known || role.empty() || std::exchange(asked.all[role], true)) return known;
  asked.next.push_back(role);
  // Only the first id of a batch starts the routine; the others ride along with it.
  if (asked.next.size() == 1) AskForRoles();
  return nullptr;
}

// Gives nullopt while the role is unknown; the question has then gone to the server, so the caller
// should ask again later and not take it for a no.
std::optional<bool> IsRoleOf(const std::string& role, const std::string& account) {
  const auto known = RoleInList(role);
  return known ? std::optional(known->IM_Accid == account) : std::nullopt;
}

void SendToServerRoleInfo(const std::string& role) { Send(CM_QUERY_ROLE_INFO, {.RoleID = role}); }
void SendToServerRoleInfo(const std::string& role, std::uint32_t group) {
  Send(CM_QUERY_ROLE_INFO_WORLD, {.GroupID = group, .RoleID = role});
}
void SendToServerRoleInfoByName(const std::string& name, std::uint32_t group) {
  Send(CM_QUERY_ROLE_INFO_WORLD_BY_NAME, {.GroupID = group, .Role_Name = name});
}
void SendToServerRoleInfoForPresents(const std::string& role) {
  Send(CM_QUERY_ROLE_INFO_WORLD_BY_ID, {.GroupID = 0, .RoleID = role, .CltParams = kForPresents});
}

void SendFindSimpleRoleInfoByName(const std::string& name) { Send(CM_FIND_ROLE, {.RoleName = name}); }

const Handlers kRoleQueries{
    {SM_OTHER_ROLE_INFO, OnReceiveHandleOtherRoleInfo},
    {SM_QUERY_ROLE_INFO, OnReceiveHandleQueryRoleInfo},
    {SM_QUERY_ROLE_INFO_BAT, OnReceiveHandleQueryRoleInfoBat},
    {SM_QUERY_ROLE_SIMP_INFO_BAT, OnReciveQueryRoleSimpleInfoBat},
    {SM_SIMP_ROLE_INFO, OnReciveFindSimpleRoleInfo},
};
}
