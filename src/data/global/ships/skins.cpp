// Keeps skins and inlays, and changes what ships wear.
#include "data/global/ships/skins.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/theme_paintings.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPainting.h"
using namespace PROTO_SKIN;

// Holds owned skins by id and inlays by skin and position, and edits what ships wear and hide. Of
// the two writers of skins, one adds missing ids and the other replaces present ones. Worn skins
// live in the ship's own list, which UpdateSkin edits and PaintsOf reads. The hiding functions at
// the end share one integer in Warships, apart from the NotShowSkins list of a ship.
void Skins::AppendSkinItem(const Ref<TSkinData>& skin) {
  if (!GetSkinItemByID(skin->skin_std_id)) mSkinListDic[skin->skin_std_id] = skin;
}
void Skins::UpdateSkinById(const Ref<TSkinData>& skin) {
  if (GetSkinItemByID(skin->skin_std_id)) mSkinListDic[skin->skin_std_id] = skin;
}
Ref<TSkinData> Skins::GetSkinItemByID(std::uint32_t id) const { return ValueAt(mSkinListDic, id); }

void Skins::UpdateSkinInlayData(const Ref<TSkinInlayData>& inlay) {
  PutBy(SkinInlayDataList, inlay, &TSkinInlayData::skin_std_id, &TSkinInlayData::position);
}
void Skins::UpdateSkinInlayData(const TSM_SKIN_INLAY_UPDATE_LV& update) {
  // The lookup returns a list of its own, but its Refs lead to the stored inlays, so this write
  // reaches SkinInlayDataList. An unknown pair of skin and position changes nothing.
  if (const auto inlay = GetSkinInlayDataBySkinId(update.skin_std_id, update.position))
    inlay->inlay_prop = update.inlay_prop;
}
List<Ref<TSkinInlayData>> Skins::GetSkinInlayDataBySkinId(std::uint32_t skin) const {
  return AllBy(SkinInlayDataList, &TSkinInlayData::skin_std_id, skin);
}
Ref<TSkinInlayData> Skins::GetSkinInlayDataBySkinId(std::uint32_t skin, std::uint32_t position) const {
  return FindBy(GetSkinInlayDataBySkinId(skin), &TSkinInlayData::position, position);
}

// A store that looks at the client doesn't see all of them.
List<std::uint32_t> GlobalDatas::GetSkinInitList() {
  const auto server = Datas<Servers>().DepotServerInfo;
  // Needs a server, because its id is read below only while this is true.
  const bool isReview = AuditIsOpen() && server;
  List<std::uint32_t> ids;
  for (const auto& painting : EveryRow<StdPainting>())
    if (!isReview || painting->audit_id != server->id) ids.push_back(std::uint32_t(painting->id));
  return ids;
}
bool GlobalDatas::IsCancelskins(std::uint32_t skin) {
  const Ref<AWarship> ship = Datas<Warships>().SelectPlayerShip();
  return ship && ship->Warship->NotShowSkins.Contains(skin);
}

void GlobalDatas::UpdateSkin(const Ref<AWarship>& ship, int type, std::uint32_t skin) {
  auto& worn = ship->Warship->Skins;
  auto place = std::find_if(worn.begin(), worn.end(), [=](std::uint32_t id) {
    const auto painting = GetMetaData<StdPainting>(id);
    return painting && painting->type == type;
  });
  // erase gives the place after the removed id, so the new one lands where the old one was: {11,
  // 12, 13} with 12 replaced by 20 becomes {11, 20, 13}. Without a match, the skin is appended.
  if (place != worn.end()) place = worn.erase(place);
  if (skin) worn.insert(place, skin);
}
List<std::uint32_t> GlobalDatas::PaintsOf(const AWarship& warship) {
  if (!warship.canShareToSNS) return warship.Warship->Skins;   // somebody else's
  List<std::uint32_t> shown;
  // A worn skin that Skins doesn't hold is left out, so the result can be shorter than the worn
  // list.
  for (const std::uint32_t skin : warship.Warship->Skins)
    if (const auto item = Datas<Skins>().GetSkinItemByID(skin)) shown.push_back(item->show_std_id);
  return shown;
}
void GlobalDatas::UpdateChacelShowSkinList(const Ref<AWarship>& ship, const List<std::uint32_t>& skins) {
  if (ship) ship->Warship->NotShowSkins = skins;
}

constexpr int kAllPaints = (1 << Paint_Max) - 1;
void GameUtil::SetPaintingHide(int type, bool isHidden) {
  int& hidden = Datas<Warships>().PaintingHideData;
  // The mask keeps the shift within 32 bits. Hiding type 1 when hidden is 5 gives 7, and showing
  // it again gives 5.
  hidden = isHidden ? hidden | 1 << (type & 31) : hidden & ~(1 << (type & 31));
}
bool GameUtil::HasPaintingHide(int type) { return Datas<Warships>().PaintingHideData >> (type & 31) & 1; }
void GameUtil::SetAllPaintingHide(bool isHidden) {
  int& hidden = Datas<Warships>().PaintingHideData;
  // Showing clears the whole number, bits from Paint_Max up included; hiding leaves those as they
  // are.
  hidden = isHidden ? hidden | kAllPaints : 0;
}
bool GameUtil::AllPaintingHide() { return (Datas<Warships>().PaintingHideData & kAllPaints) == kAllPaints; }
void GameUtil::SetPaintingHideValue(int value) { Datas<Warships>().PaintingHideData = value; }
