// The player's guild (the servers call it a fleet): its members, sciences, permissions, and what it gives.
#pragma once
#include "data/global/store.h"

namespace PROTO_CLIENT_FLEET {
struct TAllotPermission;
struct TApply;
struct TFleetRedPackageInfo;
struct TMember;
struct TSM_ADD_SCIENCE;
struct TSM_ALLOT_PERMISSION;
struct TSM_BASE_CONFIG;
struct TSM_FLEET_INFO;
struct TSM_FLEET_RECRUIT_CHOOSE_ACCEPT;
struct TSM_FLEET_RECRUIT_INVITE_LIST;
struct TSM_FLEET_REDPACKAGE;
struct TSM_FLEET_REDPACKAGE_INFO;
struct TSM_UPDATE_FLEET_RANK;
struct TSM_UPDATE_INVITER_TIME;
struct TSM_UPDATE_SCIENCE;
struct TScienceData;
struct TShareItem;
}
namespace PROTO_FLEET_CLANWARS {
struct TSM_CLANWARS_UPDATEMEMBERMAINSHIP;
}

inline namespace GlobalDatas {
struct Guild : Facet {
  using Member = PROTO_CLIENT_FLEET::TMember;

  Ref<PROTO_CLIENT_FLEET::TSM_FLEET_INFO> GuildInfo;   // none: in no guild
  Ref<PROTO_CLIENT_FLEET::TSM_UPDATE_INVITER_TIME> GuildInvitationTime;
  List<Ref<PROTO_CLIENT_FLEET::TApply>> GuildApply;   // who wants to join
  Ref<PROTO_CLIENT_FLEET::TSM_BASE_CONFIG> GuildBaseConfig;
  Dict<std::int32_t, Ref<PROTO_CLIENT_FLEET::TSM_UPDATE_FLEET_RANK>> GuildRank;   // by RankType
  List<Ref<PROTO_CLIENT_FLEET::TShareItem>> GuildSharePool;
  Ref<PROTO_CLIENT_FLEET::TSM_ALLOT_PERMISSION> FleetPermission;           // who holds which power
  bool IsGuildHasDonate = false;                                           // the player has donated
  bool HasNewDynamic = false;                                              // the log says what the player hasn't read
  int GuildLotteryItem = -1;                                               // the last item drawn
  std::uint32_t GuildLotteryCount() const { return mGuildLotteryCount; }   // draws left
  void SetGuildLotteryCount(std::uint32_t count);

  void Leave();   // forgets the guild and all that was its own

  // Members. Online ones come first, then by rank in the guild, then by what they contributed.
  void GuildMemberSort();
  void GuildInsertMember(const Ref<Member>& member);   // at its place
  void GuildUpdateMemberMainShip(const PROTO_FLEET_CLANWARS::TSM_CLANWARS_UPDATEMEMBERMAINSHIP& msg);
  int GuildMemberCount(int fleetjob) const;
  int GuildMemberCount() const;   // without those in reserve, who have places of their own
  Ref<Member> GetFleetMemberInfo(const std::string& roleId) const;
  Ref<Member> GetGuildMember(const std::string& roldId) const { return GetFleetMemberInfo(roldId); }
  int GetGuildMemberJob(const std::string& roleId) const;   // EFleetJob; strangers count as plain members

  void AddGuildScience(const PROTO_CLIENT_FLEET::TSM_ADD_SCIENCE& params);
  void UpdataGuildScience(const PROTO_CLIENT_FLEET::TSM_UPDATE_SCIENCE& info);
  Ref<PROTO_CLIENT_FLEET::TScienceData> GetGuildScience(std::uint32_t id) const;

  void AddGuildRank(const PROTO_CLIENT_FLEET::TSM_UPDATE_FLEET_RANK& rank);
  Ref<PROTO_CLIENT_FLEET::TShareItem> GetGuildShareItem(std::uint32_t id) const;
  bool GuildPveRedPointOpen() const;

  // Packages of red envelopes, for tasks of the guild: one for each type of task.
  void SetRedPackageInfo(const PROTO_CLIENT_FLEET::TSM_FLEET_REDPACKAGE_INFO& info);
  void UpdateRedPackageInfo(const PROTO_CLIENT_FLEET::TSM_FLEET_REDPACKAGE& info);
  Ref<PROTO_CLIENT_FLEET::TFleetRedPackageInfo> GetRedPackageInfo(int type) const;
  bool IsGuildRedPackageCanRecive(int type) const;
  bool IsHasGuildRedPackCanRecive() const;

  // What his post lets the player do: a column of StdFleetMemLimit, such as "Approval" or "SendFleetMail".
  bool GetState(const std::string& column) const;
  // What single members may do besides
  bool FleetPermissionIsOwn(int powerId, const std::string& roleID) const;
  Ref<PROTO_CLIENT_FLEET::TAllotPermission> GetFleetPermission(int powerId) const;
  Ref<PROTO_CLIENT_FLEET::TAllotPermission> GetFleetPermissionByType(int powerType) const;

 private:
  std::uint32_t mGuildLotteryCount = 0;
  List<Ref<PROTO_CLIENT_FLEET::TFleetRedPackageInfo>> mRedPackageInfos;
};
// Above 0: g1 comes first.
int GuildMemberSort(const PROTO_CLIENT_FLEET::TMember& g1, const PROTO_CLIENT_FLEET::TMember& g2);

// Guilds that want the player.
struct GuildInvitations : Facet {
  Ref<PROTO_CLIENT_FLEET::TSM_FLEET_RECRUIT_INVITE_LIST> FleetRecruitInviteList;
  Ref<PROTO_CLIENT_FLEET::TSM_FLEET_RECRUIT_CHOOSE_ACCEPT> FleetRecruitInviteIsAccept;

  void RemoveFleetRecruitInvite(const std::string& fleetid);
  bool GetFleetRecruitInviteIsAccept() const;   // true until the player says otherwise
};
}

// For the lobby's button, and whoever else asks
bool IsGuildInvitationDue();
bool HasGuildNews();
bool HasGuildRequests();   // that the player may answer
bool IsGuildGiftDue();     // he hasn't donated, and could
bool IsOwnDonateItem();    // the player has something that he can give to his guild
bool HasEndLessNews();
