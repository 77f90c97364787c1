// Looks up buildings, and keeps their skins and buffs.
#include "data/global/port/port_buildings.h"

#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "tables/StdNPBuildingLevel.h"
#include "tables/StdNPEffect.h"
#include "tables/StdNPEffectGroup.h"
using namespace PROTO_NAVALPORTBUILDING;
using PROTO_NAVALPORTSKIN::NPSkin;

// Answers questions about the player's buildings, and keeps the skins, buffs and effects that go
// with them. The getters for a single building share this lookup and choose their own fallback
// when it finds nothing. Skins are sorted again whenever the list is set or added to, so readers
// can take it as it stands. Effects are summed here, while limiting the sum is left to whoever
// applies it.
Ref<NPBuildingData> PortBuildings::GetNavalBuildingDataBybuildId(std::uint32_t id) const {
  return ValueAt(NavalBuildDataDic, id);
}
std::uint32_t PortBuildings::GetNavalBuildingLevel(std::uint32_t id) const {
  const auto building = GetNavalBuildingDataBybuildId(id);
  return building ? building->buildinglevel : 0;
}
std::uint32_t PortBuildings::GetPlayerBuildLevel(int id) const {
  const auto building = GetNavalBuildingDataBybuildId(id);
  return building ? building->buildinglevel : 1;
}
std::uint32_t PortBuildings::GetPlayerBuildSkin(int id) const {
  const auto building = GetNavalBuildingDataBybuildId(id);
  return building ? building->skin : 0;
}
bool PortBuildings::IsBuildingUnlock(std::uint32_t id) const {
  const auto building = GetNavalBuildingDataBybuildId(id);
  return building && building->unlockstatus != 0;
}
// An unlocked building may still be at level 0, which counts as not built.
bool PortBuildings::GetIsBuildingUnlocked(std::uint32_t id) const {
  return IsBuildingUnlock(id) && GetNavalBuildingLevel(id) != 0;
}
// Follows a chain: the row of the present level names an effect group, whose first effect holds
// the count in Value2. A missing link passes id 0 on to the next lookup, and without an effect the
// text is "0".
std::string PortBuildings::GetMaxCollectCountByBuildLevel(std::uint32_t id) const {
  const auto building = GetNavalBuildingDataBybuildId(id);
  if (!building) return "0";
  const auto level = FirstRow<StdNPBuildingLevel>([&](const StdNPBuildingLevel& row) {
    return row.FunctionID == int(id) && row.Level == int(building->buildinglevel);
  });
  const auto group = GetMetaData<StdNPEffectGroup>(level ? level->GroupID : 0);
  const auto effect = GetMetaData<StdNPEffect>(group ? group->Effects1 : 0);
  return ToText(effect ? effect->Value2 : 0);
}

// Skins
static void SortById(List<Ref<NPSkin>>& skins) {
  Sort(skins, [](const Ref<NPSkin>& a, const Ref<NPSkin>& b) { return a->skinid < b->skinid; });
}
void PortBuildings::SetNavalportSkinList(const List<Ref<NPSkin>>& skins) {
  mNavalportSkinList = skins;
  SortById(mNavalportSkinList);
}
void PortBuildings::AddNavalportSkin(const Ref<NPSkin>& skin) {
  PutBy(mNavalportSkinList, skin, &NPSkin::skinid);
  SortById(mNavalportSkinList);
}
// Only the due time changes, so the order by id holds without sorting; a skin that the player
// doesn't own is ignored.
void PortBuildings::UpdateNavalportSkin(const NPSkin& skin) {
  if (const auto own = GetNavalportSkinData(skin.skinid)) own->duetime = skin.duetime;
}
void PortBuildings::RemoveNavalportSkin(std::uint32_t id) { RemoveBy(mNavalportSkinList, &NPSkin::skinid, id); }
Ref<NPSkin> PortBuildings::GetNavalportSkinData(int id) const {
  return FindBy(mNavalportSkinList, &NPSkin::skinid, id);
}
Ref<NPSkin> PortBuildings::GetNavalportBuildingSkinData(int building) const {
  return GetNavalportSkinData(GetPlayerBuildSkin(building));
}
// Asks what the buildings wear, not what the player owns.
bool PortBuildings::IsUsingNavalportSkin(int id) const {
  for (const auto& [buildingId, building] : NavalBuildDataDic)
    if (int(building->skin) == id) return true;
  return false;
}

// Buffs and effects
List<Ref<NPRewardBuffData>> PortBuildings::GetInTimeNavalPortBufferList() const {
  // A buff whose time equals the present one has already ended. Ended buffs are only filtered out
  // of the result and stay in the stored list.
  return Where(mNavalPortBufferList, [](const Ref<NPRewardBuffData>& buff) { return buff->duetime > CurServerTime(); });
}
void PortBuildings::AddNavalPortBuffer(const Ref<NPRewardBuffData>& buff) {
  // Removing the old entry first keeps a single buff per id, so the new due time replaces the
  // former one.
  RemoveBy(mNavalPortBufferList, &NPRewardBuffData::buffid, buff->buffid);
  mNavalPortBufferList.push_back(buff);
}
// Range 0 stands for every building: 500 for this building and 1000 for range 0 give 1500, or 15
// percent. The sum may pass 10'000, so callers must cap it before they subtract.
std::uint32_t PortBuildings::GetNavalPortEffectReduceTime(int type, std::uint32_t building) const {
  std::uint32_t sum = 0;
  for (const auto& effect : AllBy(NavalPortEffectList, &NPEffectData::effecttype, type))
    if (effect->effectrange == building || effect->effectrange == 0) sum += effect->effectvalue;
  return sum;
}
