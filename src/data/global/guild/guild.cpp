// Keeps the guild's members in their order, and what its sciences and packages give.
#include "data/global/guild/guild.h"

#include <tuple>

#include "core/doors/guild.h"
#include "data/global/items/storage.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "tables/StdFleetMemLimit.h"
#include "tables/StdFleetRedPack.h"
#include "tables/StdFleetScience.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPowerContent.h"
using namespace PROTO_CLIENT_FLEET;

// Applies the server's messages to the player's guild and answers questions from what they left.
// GuildInfo carries most of it: while it is null, lookups find nothing, counts are 0 and changes
// to sciences are dropped. Members, sciences and permissions are found by their ids, but red
// packages by the task type that the rules give for their id. The free functions at the end
// combine this state with the player's storage and invitations to say whether something waits for
// him.
void Guild::SetGuildLotteryCount(std::uint32_t count) {
  mGuildLotteryCount = count;
  // HasGuildNews asks only whether draws are left, so the count matters to the red points when it
  // reaches 0.
  if (count == 0) UpdateGuildRedPoints();
}

// Captain and vice-captain, the heads of the ship classes, members, and those in reserve.
static int RankOf(EFleetJob job) {
  // Plain members and reserves get fixed ranks behind the posts, which keep their enum value. A
  // post with a value of 9 or more would no longer sort ahead of plain members.
  if (job == EFleetJob_Member) return 9;
  return job == EFleetJob_ready ? 10 : job;
}
int GlobalDatas::GuildMemberSort(const TMember& a, const TMember& b) {
  const auto key = [](const TMember& member) {
    // Compared from left to right, the greater key first; the rank is negated because a small rank
    // is a high one. An online plain member, (true, -9, 50), beats anyone offline, whatever his
    // post.
    return std::tuple(member.is_online, -RankOf(member.job), member.contribute);
  };
  // Gives 1, 0 or -1: if a's key is greater, 1 - 0 = 1; if the keys are equal, 0 - 0 = 0.
  return (key(a) > key(b)) - (key(a) < key(b));
}
static bool ComesFirst(const Ref<TMember>& a, const Ref<TMember>& b) {
  // Equals must give false, since sorting needs a strict order.
  return GlobalDatas::GuildMemberSort(*a, *b) > 0;
}

void Guild::Leave() {
  // Starting from a fresh Guild resets every field, later additions too. Whatever should outlast a
  // guild has to be copied over here by hand.
  Guild left;
  left.GuildBaseConfig = GuildBaseConfig;   // of all guilds
  *this = left;
}

void Guild::GuildMemberSort() {
  if (GuildInfo) Sort(GuildInfo->member, ComesFirst);
}
void Guild::GuildInsertMember(const Ref<Member>& member) {
  // GuildInfo must be set before this is called.
  auto& members = GuildInfo->member;
  // The old entry goes first, so that a member who is sent again isn't listed twice.
  RemoveBy(members, &Member::role_id, member->role_id);
  // The place is right only if the list is sorted already. The new member goes before the first
  // one he beats, so after his equals: 50 put into 90, 50, 10 lands before the 10. If he beats
  // nobody, he goes to the end.
  members.insert(std::find_if(members.begin(), members.end(), [&](auto& other) { return ComesFirst(member, other); }),
                 member);
}
void Guild::GuildUpdateMemberMainShip(const PROTO_FLEET_CLANWARS::TSM_CLANWARS_UPDATEMEMBERMAINSHIP& msg) {
  // Roles that aren't in the guild are ignored. The ship is no part of the sort key, so the order
  // stays valid.
  if (const Ref<Member> member = GetFleetMemberInfo(msg.roleid)) member->clanwarsmainshipid = msg.shipid;
}
int Guild::GuildMemberCount(int job) const {
  return GuildInfo ? int(Where(GuildInfo->member, [=](auto& member) { return member->job == job; }).size()) : 0;
}
int Guild::GuildMemberCount() const {
  // 30 listed members, 4 of them in reserve, count as 26.
  return GuildInfo ? int(GuildInfo->member.size()) - GuildMemberCount(EFleetJob_ready) : 0;
}
Ref<TMember> Guild::GetFleetMemberInfo(const std::string& roleId) const {
  return GuildInfo ? FindBy(GuildInfo->member, &Member::role_id, roleId) : nullptr;
}
int Guild::GetGuildMemberJob(const std::string& roleId) const {
  const Ref<Member> member = GetFleetMemberInfo(roleId);
  return member ? member->job : EFleetJob_Member;
}

// One kind of science says how many members may be in reserve. False for the others.
static bool ApplyReserve(TSM_FLEET_INFO& guild, const TScienceData& science) {
  constexpr int kReserve = 1;
  const auto row = GetMetaData<StdFleetScience>(science.ScienceID);
  if (!row || row->result_type != kReserve) return false;
  const int limit = NumberedColumn(row, "result_value", science.ScienceLevel);
  // A level without a limit of its own leaves the old one standing. The result is still true, as
  // it tells the kind of science and not whether something changed.
  if (limit > 0) guild.max_member_ready = limit;
  return true;
}
void Guild::AddGuildScience(const TSM_ADD_SCIENCE& added) {
  if (!GuildInfo) return;
  // All sciences are stored before any is applied, because the second loop stops at the first one
  // that sets the reserve.
  for (const auto& science : added.ScienceData) PutBy(GuildInfo->ScienceData, science, &TScienceData::ScienceID);
  for (const auto& science : added.ScienceData)
    if (ApplyReserve(*GuildInfo, *science)) return;
}
void Guild::UpdataGuildScience(const TSM_UPDATE_SCIENCE& info) {
  const Ref<TScienceData>& science = info.ScienceData;
  if (!GuildInfo || !science) return;
  // Replaces only a science that the guild already has; new ones come in through AddGuildScience.
  if (GetGuildScience(science->ScienceID)) PutBy(GuildInfo->ScienceData, science, &TScienceData::ScienceID);
  ApplyReserve(*GuildInfo, *science);
}
Ref<TScienceData> Guild::GetGuildScience(std::uint32_t id) const {
  return GuildInfo ? FindBy(GuildInfo->ScienceData, &TScienceData::ScienceID, id) : nullptr;
}

// Keeps one ranking for each type; a later message replaces the earlier one.
void Guild::AddGuildRank(const TSM_UPDATE_FLEET_RANK& rank) { GuildRank[rank.type] = rank; }
Ref<TShareItem> Guild::GetGuildShareItem(std::uint32_t id) const {
  return FindBy(GuildSharePool, &TShareItem::unStdId, id);
}
bool Guild::GuildPveRedPointOpen() const { return GuildInfo && Datas<GuildPve>().GetAllChallageCount() != 0; }

static int TaskTypeOf(std::uint32_t package) {   // -1: the rules lack it
  const auto row = GetMetaData<StdFleetRedPack>(package);
  return row ? row->TaskType : -1;
}
static bool CanReceive(const TFleetRedPackageInfo& package) {
  const auto row = GetMetaData<StdFleetRedPack>(package.RedPackageId);
  // Reaching the target is enough: with a Param of 5, a process of 5 can be received and 4 can't.
  // One that was already taken can't be received again.
  return row && int(package.process) >= row->Param && !package.redPackageGet;
}
void Guild::SetRedPackageInfo(const TSM_FLEET_REDPACKAGE_INFO& info) { mRedPackageInfos = info.fleetRedPackageInfo; }
void Guild::UpdateRedPackageInfo(const TSM_FLEET_REDPACKAGE& info) {
  // Matched by task type because the id itself may change: the update can bring another package of
  // the same type, whose id then takes the old one's place. Type -1 is shut out, or packages
  // unknown to the rules would all match each other.
  const int type = TaskTypeOf(info.redpackageID);
  for (const auto& package : mRedPackageInfos)
    if (type != -1 && TaskTypeOf(package->RedPackageId) == type) {
      package->redPackageGet = info.redPackageGet;
      package->RedPackageId = info.redpackageID;
    }
}
Ref<TFleetRedPackageInfo> Guild::GetRedPackageInfo(int type) const {
  // The first match wins. Ask with a real task type, since -1 would match a package that the rules
  // lack.
  for (const auto& package : mRedPackageInfos)
    if (TaskTypeOf(package->RedPackageId) == type) return package;
  return nullptr;
}
bool Guild::IsGuildRedPackageCanRecive(int type) const {
  return std::any_of(mRedPackageInfos.begin(), mRedPackageInfos.end(),
                     [=](auto& package) { return TaskTypeOf(package->RedPackageId) == type && CanReceive(*package); });
}
bool Guild::IsHasGuildRedPackCanRecive() const {
  return std::any_of(mRedPackageInfos.begin(), mRedPackageInfos.end(),
                     [](auto& package) { return CanReceive(*package); });
}

bool Guild::GetState(const std::string& column) const {
  const Ref<Member> self = GetFleetMemberInfo(Datas<Player>().RoleId());
  // Being in no guild, or having a post without a row, ends in false, as does any value but 1 in
  // the column. The column has to hold a 32-bit integer.
  const auto post = self ? FirstRow(&StdFleetMemLimit::ID, self->job) : Row<StdFleetMemLimit>();
  return post && GetProperty(post, column).Get<std::int32_t>() == 1;
}
Ref<TAllotPermission> Guild::GetFleetPermission(int power) const {
  return FleetPermission ? FindBy(FleetPermission->permisoninfo, &TAllotPermission::powerID, power) : nullptr;
}
bool Guild::FleetPermissionIsOwn(int power, const std::string& roleId) const {
  const Ref<TAllotPermission> permission = GetFleetPermission(power);
  return permission && permission->roleID.Contains(roleId);
}
Ref<TAllotPermission> Guild::GetFleetPermissionByType(int powerType) const {
  const auto row = GetMetaData<StdPowerContent>(powerType);   // a power's type is its id
  // The row serves only to refuse types that the rules don't know; the permission itself is found
  // by the same number.
  return row ? GetFleetPermission(powerType) : nullptr;
}

void GuildInvitations::RemoveFleetRecruitInvite(const std::string& fleetId) {
  if (FleetRecruitInviteList)
    RemoveBy(FleetRecruitInviteList->FleetList, &PROTO_CLIENT_FLEET::TFleetInfo::Fleetid, fleetId);
}
bool GuildInvitations::GetFleetRecruitInviteIsAccept() const {
  return !FleetRecruitInviteIsAccept || FleetRecruitInviteIsAccept->IsAccept;
}

bool IsGuildInvitationDue() {
  const auto invitations = Datas<GuildInvitations>().FleetRecruitInviteList;
  return !Datas<Guild>().GuildInfo && invitations && !invitations->FleetList.empty();
}
bool HasGuildRequests() {
  const auto& guild = Datas<Guild>();
  // A smaller job value is a higher post, so this lets in the captain and his vice-captain.
  return !guild.GuildApply.empty() && guild.GetGuildMemberJob(Datas<Player>().RoleId()) <= EFleetJob_ViceCaptain;
}
bool IsGuildGiftDue() { return !Datas<Guild>().IsGuildHasDonate && IsOwnDonateItem(); }
bool HasGuildNews() {
  const auto& guild = Datas<Guild>();
  // Without a guild only invitations can be news; the other checks concern a guild that the player
  // is in.
  if (!guild.GuildInfo) return IsGuildInvitationDue();
  return HasGuildRequests() || guild.GuildLotteryCount() != 0 || guild.IsHasGuildRedPackCanRecive();
}
bool IsOwnDonateItem() {
  constexpr int kDonations = 24;   // item_type
  // One piece of any such item is enough.
  return AnyOf(RowsWhere(&StdItem_Stuff::item_type, kDonations),
               [](const auto& item) { return Datas<Storage>().GetStuffCountByStdID(item->id) != 0; });
}
bool HasEndLessNews() { return Datas<Guild>().GuildPveRedPointOpen(); }
