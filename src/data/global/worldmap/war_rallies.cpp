/*
 * Keeps the gatherings and the reports of fights, and answers which of them a channel shows and
 * whether the player may call another. Gatherings go by their FightGroupID; when one ends, its map
 * team is dropped from WarMarches too. What the player joined and how many he called comes from
 * MyFightGroupInfo, so several answers depend on whether that was told yet. Reports are short
 * entries in a sorted list, while the fights themselves lie in a dictionary under the same
 * FightID.
 */
#include "data/global/worldmap/war_rallies.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rules.h"
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"

void WarRallies::UpdateMapWarFightGroup(const Ref<Rally>& rally) {
  PutBy(MapWarFightInfos, rally, &Rally::FightGroupID);
}
void WarRallies::RemoveMapWarFightGroup(const std::string& id) {
  // The gathering has to be found before it is removed, as it alone names the map team.
  if (const Ref<Rally> rally = GetMapWarFightGroup(id)) Datas<WarMarches>().RemoveMapWarTeam(rally->MapTeamID);
  RemoveBy(MapWarFightInfos, &Rally::FightGroupID, id);
}
Ref<WarRallies::Rally> WarRallies::GetMapWarFightGroup(const std::string& id) const {
  return FindBy(MapWarFightInfos, &Rally::FightGroupID, id);
}
void WarRallies::SetMapWarFightGroupPlayerNum(const std::string& id, std::uint32_t players) {
  if (const Ref<Rally> rally = GetMapWarFightGroup(id)) rally->PlayerNum = players;
}

bool WarRallies::IsIn(const Rally& rally) const {
  const auto isIt = [&](const auto& id) { return ToText(id) == ToText(rally.FightGroupID); };
  // The originator counts as a member even while MyFightGroupInfo isn't there.
  return ToText(rally.Originator) == Datas<Player>().RoleId() ||
         (MyFightGroupInfo && AnyOf(MyFightGroupInfo->FightGroups, isIt));
}
List<Ref<WarRallies::Rally>> WarRallies::GetMapWarFightInfoByType(int channel) const {
  if (channel == Channel_All) return MapWarFightInfos;
  List<Ref<Rally>> rallies = Where(MapWarFightInfos, [&](const Ref<Rally>& rally) {
    if (channel == Channel_Defend) return rally->Action == 1;
    // Channels other than the special ones are compared with the gathering's Type, so
    // Channel_Country finds type 0 and Channel_Fleet type 1.
    return channel == Channel_My ? IsIn(*rally) : int(rally->Type) == channel;
  });
  Sort(rallies, [](auto& a, auto& b) { return a->OriginatTime < b->OriginatTime; });
  return rallies;
}

bool WarRallies::CheckFightGroupFreeNum() const {
  // The number is that of gatherings already called: with a limit of 3, a count of 2 passes and 3
  // doesn't. Before anything was told, a free one is allowed.
  return !MyFightGroupInfo || int(MyFightGroupInfo->FightGroupFreeNum) < GetSLGMapParam().FightGroupFreeNum;
}
bool WarRallies::CheckFightGroupPayNum() const {
  // Here missing information means no, unlike for the free ones.
  return MyFightGroupInfo && int(MyFightGroupInfo->FightGroupPayNum) < GetSLGMapParam().FightGroupCostNum;
}

void WarReports::AddSLGWarFightRecords(const List<Ref<Report>>& reports) {
  for (const Ref<Report>& report : reports) PutBy(SLGWarFightRecords, report, &Report::FightID);
  // Sorted once after the whole batch, since new reports may be older than those already listed.
  Sort(SLGWarFightRecords, [](auto& a, auto& b) { return a->time < b->time; });
}
void WarReports::AddSLGWarFightData(const Ref<Fight>& fight) { mFightData[fight->FightID] = fight; }
Ref<WarReports::Fight> WarReports::GetSLGWarFightData(const std::string& id) const { return ValueAt(mFightData, id); }
