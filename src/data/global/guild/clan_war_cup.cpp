// Answers questions about the cup.
#include "data/global/guild/clan_war_cup.h"

#include "data/global/records.h"
#include "messages/PROTO_CW_CUP.h"
using namespace PROTO_CW_CUP;

// Answers from the cup's last messages and edits the list of fights in place. CwcubInfo gets an
// empty message at the start, so it can be read before the server sends one. The other messages
// are checked before use: without them edits are dropped and questions get false or null.
ClanWarCup::ClanWarCup() : CwcubInfo(TSM_CWCUB_INFO{}) {}

void ClanWarCup::ApendCwcubArea(const Ref<TFightUnit>& unit) {
  if (CwcubArenalist) PutBy(CwcubArenalist->fightunitlist, unit, &TFightUnit::fightunitid);
}
void ClanWarCup::RemoveCwcubArea(const std::string& unitId) {
  if (CwcubArenalist) RemoveBy(CwcubArenalist->fightunitlist, &TFightUnit::fightunitid, unitId);
}
Ref<TFightUnit> ClanWarCup::GetFightUnit(std::uint32_t rounds, std::uint32_t groupId) const {
  if (CwcubArenalist)
    for (const auto& unit : CwcubArenalist->fightunitlist)
      if (unit->rounds == rounds && unit->groupid == groupId) return unit;
  return nullptr;
}

bool ClanWarCup::CwcubSelectShipIsNull() const {
  // An id of 0 is an empty slot: {0, 0, 7} gives true, {0, 0} or no list gives false.
  return CwcubShipList && std::any_of(CwcubShipList->shipid.begin(), CwcubShipList->shipid.end(),
                                      [](std::uint32_t id) { return id != 0; });
}
bool ClanWarCup::bIsCwcubDestroyShip(std::uint32_t ship) const {
  // 0 is no ship, so it never counts as destroyed, even if the list holds it.
  return ship != 0 && CwcubShipInfo && CwcubShipInfo->destroyshipid.Contains(ship);
}
bool ClanWarCup::IsCwcubTeamCaptain(const std::string& roleId) const {
  return CucubTeamInfo && ToText(CucubTeamInfo->captainid) == roleId;
}
Ref<TTeamMember> ClanWarCup::GetCwcubMemberInfo(const std::string& roleId) const {
  return CucubTeamInfo ? FindBy(CucubTeamInfo->member, &TTeamMember::roleid, roleId) : nullptr;
}
