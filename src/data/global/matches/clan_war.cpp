// Keeps arenas and what happened in order, and looks up the preparation.
#include "data/global/matches/clan_war.h"

#include "data/global/guild/guild.h"
#include "data/global/records.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
using namespace PROTO_FLEET_CLANWARS;

// Arenas
void ClanWar::SetClanWarsArenaList(const List<Ref<TArena>>& arenas) {
  // Clearing first makes this a full replacement; AddClanWarsArena alone would keep arenas that
  // the new list no longer has.
  mClanWarsArenaList.clear();
  AddClanWarsArena(arenas);
}
void ClanWar::AddClanWarsArena(const List<Ref<TArena>>& arenas) {
  for (const Ref<TArena>& arena : arenas) PutBy(mClanWarsArenaList, arena, &TArena::arenaid);
  // Arenas are matched by arenaid but ordered by num, so the whole list is sorted again after the
  // inserts.
  Sort(mClanWarsArenaList, [](const Ref<TArena>& a, const Ref<TArena>& b) { return a->num < b->num; });
}
void ClanWar::UpdateClanWarsArena(const List<Ref<TArena>>& arenas) {
  // Copies into the object already listed, so a Ref to it that is held elsewhere shows the new
  // values. Arenas that aren't listed are skipped, not added.
  for (const Ref<TArena>& arena : arenas)
    if (const auto known = FindBy(mClanWarsArenaList, &TArena::arenaid, arena->arenaid)) *known = *arena;
}
void ClanWar::DeleteClanWarsArena(const List<Text>& ids) {
  std::erase_if(mClanWarsArenaList, [&](const Ref<TArena>& arena) { return ids.Contains(arena->arenaid); });
}
Ref<TArena> ClanWar::ClanWarsArena(int index) const {
  return index >= 0 && index < ClanWarsArenaCount() ? mClanWarsArenaList[index] : nullptr;
}
int ClanWar::CalcClanWarsArenaPageNum(int pageSize) const {
  const int size = std::max(pageSize, 1);
  // Rounds up: 21 arenas at 10 a page give (21 + 9) / 10 = 3. Without arenas the division gives 0
  // and the outer max makes it 1; size is at least 1, so a pageSize of 0 can't divide by zero.
  return std::max(1, (ClanWarsArenaCount() + size - 1) / size);
}

void ClanWar::SetClanWarsSupportList(const List<Text>& arenas) {
  mClanWarsSupportList.assign(arenas.begin(), arenas.end());
}
bool ClanWar::GetClanWarsArenaSupported(const std::string& arena) const {
  // With this type every arena counts as supported and the list isn't asked.
  return ClanWarsSupportType == ECWSupportType_Aoto || mClanWarsSupportList.Contains(arena);
}

// What happened
void ClanWar::InitClanWarsLogList(const List<Ref<TDynamicNode>>& list) {
  mClanWarsLogList = list;
  SortAndResizeClanWarsLogList();
}
void ClanWar::AddClanWarsLog(const Ref<TDynamicNode>& log) {
  if (!log) return;
  mClanWarsLogList.push_back(log);
  SortAndResizeClanWarsLogList();
}
void ClanWar::SortAndResizeClanWarsLogList() {
  // Removed before the cut below, so that these entries don't use up places among the 50.
  if (ClanWarsInfo && bClanWarsAreaLastIsEmpty(ClanWarsInfo->areaid))   // nobody to fight
    std::erase_if(mClanWarsLogList, [](const Ref<TDynamicNode>& log) { return log->type == EDynamicType_BAttleCount; });
  Sort(mClanWarsLogList,
       [](const Ref<TDynamicNode>& a, const Ref<TDynamicNode>& b) { return a->event_time > b->event_time; });
  // Works only after the sort: the oldest are at the end, so of 53 entries the last three fall
  // away.
  if (mClanWarsLogList.size() > CLAN_WARS_LOG_SIZE) mClanWarsLogList.resize(CLAN_WARS_LOG_SIZE);
}

// The preparation. Nothing is found before the server has told.
template <class T>
static List<Ref<T>> Prepared(const ClanWar& war, List<Ref<T>> TSM_CLANWARS_READYINFO::* list) {
  // The pointer to member picks the list, so one check of ClanWarsReadyInfo serves ships, buffs,
  // weapons, shop and teams. The empty list lets the lookups below run on and find nothing.
  return war.ClanWarsReadyInfo ? (*war.ClanWarsReadyInfo).*list : List<Ref<T>>();
}
Ref<TWarship> ClanWar::GetClanWarChosseShip(bool isMain) const {
  return FindBy(Prepared(*this, &TSM_CLANWARS_READYINFO::warship), &TWarship::ismainship, isMain);
}
Ref<TBuff> ClanWar::GetClanWarBuff(std::uint32_t id) const {
  return FindBy(Prepared(*this, &TSM_CLANWARS_READYINFO::buff), &TBuff::buffstdid, id);
}
List<Ref<TWeapon>> ClanWar::GetClanWarWeaponList() const { return Prepared(*this, &TSM_CLANWARS_READYINFO::weapon); }
Ref<TWeapon> ClanWar::GetClanWarWeaponInfo(const std::string& id) const {
  return FindBy(GetClanWarWeaponList(), &TWeapon::weaponid, id);
}
Ref<TWeapon> ClanWar::GetClanWarWeaponInfoByRole(const std::string& role) const {
  return FindBy(GetClanWarWeaponList(), &TWeapon::roleid, role);
}
bool ClanWar::ClarWarAlreadyAssignedWeapon(const std::string& id, const std::string& role) const {
  // Narrows to the role's weapons first, then looks for the id, so a weapon held by another role
  // doesn't count.
  return bool(FindBy(AllBy(GetClanWarWeaponList(), &TWeapon::roleid, role), &TWeapon::weaponid, id));
}
List<Ref<TWeaponShop>> ClanWar::GetClarWarWeaponShopList() const {
  return Prepared(*this, &TSM_CLANWARS_READYINFO::weaponshop);
}
Ref<TWeaponShop> ClanWar::GetClarWarWeaponShopById(std::uint32_t id) const {
  return FindBy(GetClarWarWeaponShopList(), &TWeaponShop::weaponstdid, id);
}

static bool IsIn(const Ref<TTeam>& team, const std::string& role) {
  return team && FindBy(team->member, &PROTO_FLEET_CLANWARS::TMember::roleid, role);
}
List<Ref<TTeam>> ClanWar::GetClanWarTeamData() const { return Prepared(*this, &TSM_CLANWARS_READYINFO::team); }
Ref<TTeam> ClanWar::GetClanWarTeamDataById(const std::string& id) const {
  return FindBy(GetClanWarTeamData(), &TTeam::teamid, id);
}
bool ClanWar::InClanWarTeam(const std::string& team, const std::string& role) const {
  return IsIn(GetClanWarTeamDataById(team), role);
}
bool ClanWar::InClanWarOtherTeam(const std::string& id, const std::string& role) const {
  // The first team with the role decides, which relies on nobody being in two teams. A role in
  // team B gives true when asked about A and false when asked about B; in no team it gives false.
  for (const Ref<TTeam>& team : GetClanWarTeamData())
    if (IsIn(team, role)) return team->teamid.Get() != id;
  return false;
}
bool ClanWar::IsTheClanWarTeamCaptain(const std::string& id, const std::string& role) const {
  const auto team = GetClanWarTeamDataById(id);
  return team && team->leaderid.Get() == role;
}

// Areas
static List<Ref<TArea>> AreasOf(const ClanWar& war) {
  return war.ClanWarsInfo ? war.ClanWarsInfo->area : List<Ref<TArea>>();
}
static List<Ref<TArea>> OwnAreas(const ClanWar& war) {
  const auto guild = Datas<Guild>().GuildInfo;
  // Without a guild nothing is owned, so both callers below answer false.
  return guild ? AllBy(AreasOf(war), &TArea::ownerfleetid, guild->fleetid) : List<Ref<TArea>>();
}
Ref<TArea> ClanWar::GetClanWarAreaInfo(std::uint32_t id) const { return FindBy(AreasOf(*this), &TArea::areaid, id); }
bool ClanWar::bClanWarsAreaLastIsEmpty(std::uint32_t id) const {
  const auto area = GetClanWarAreaInfo(id);
  // False also for an area that isn't known, so then SortAndResizeClanWarsLogList removes nothing
  // by type.
  return area && area->isempty;
}
bool ClanWar::IsClanWarsOccupyGuild() const { return !OwnAreas(*this).empty(); }
bool ClanWar::IsClanWarAreanOwner(std::uint32_t id) const { return bool(FindBy(OwnAreas(*this), &TArea::areaid, id)); }
std::uint32_t ClanWar::GetClanWarsOccupyGuildAreaid(const std::string& guild) const {
  const auto area = FindBy(AreasOf(*this), &TArea::ownerfleetid, guild);
  return area ? area->areaid : 0;
}
