// Asks each source what it gives a ship.
#include "data/global/ships/ship_gains.h"

#include "core/text/numbers.h"
#include "data/global/crew/commander_equips.h"
#include "data/global/crew/member_properties.h"
#include "data/global/crew/members.h"
#include "data/global/items/extra_parts.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/medals.h"
#include "data/global/player/role_titles.h"
#include "data/global/ships/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/warship_increase.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdInlay.h"
#include "tables/StdInlayGroup.h"
#include "tables/StdMedalHonor.h"
#include "tables/StdMemberCEquipLib.h"
#include "tables/StdMemberSkin.h"
#include "tables/StdPainting.h"
#include "tables/StdPaintingSuit.h"
#include "tables/StdPaintingSuitNew.h"
#include "tables/StdPropShow.h"
#include "tables/StdPropertyPool.h"
#include "tables/StdRoleTitle.h"
#include "tables/StdShipCollect.h"
#include "tables/StdWarship.h"
#include "tables/StdZoom.h"

using Gains = List<ShipGain>;

// Her own figures

static float At(const PropDetail& property, std::size_t place) {
  return place < property.mList.size() ? property.mList[place] : 0;
}
float ShownValueOf(const PropDetail& property) {
  return GameUtil::PropShownValue(property.mId, At(property, 0) * (1 + At(property, 1)));
}
List<Ref<PropDetail>> InOrderOfDisplay(const AProperty& properties) {
  List<Ref<PropDetail>> sorted;
  for (const auto& [place, property] : properties.MProperDic)
    if (property->mPropShow) sorted.push_back(property);
  Sort(sorted, [](auto& a, auto& b) { return a->mPropShow->Order < b->mPropShow->Order; });
  return sorted;
}
static void AddOwn(Gains& gains, const AProperty& own) {
  for (const auto& property : InOrderOfDisplay(own))
    gains.push_back({.source = ShipGain::Own,
                     .property = property->mId,
                     .value = ShownValueOf(*property),
                     .unit = GameUtil::PropUnit(property->mId)});
}

// What others add

static void Add(Gains& gains, ShipGain::Source source, int property, float value, const std::string& unit = "") {
  if (GetMetaData<StdPropShow>(property, false))
    gains.push_back({source, property, value, unit.empty() ? GameUtil::PropUnit(property) : unit});
}
static void AddStored(Gains& gains, ShipGain::Source source, int property, float value) {   // not converted yet
  Add(gains, source, property, GameUtil::PropShownValue(property, value));
}
static void AddHundredths(Gains& gains, ShipGain::Source source, int property, float value) {
  Add(gains, source, property, GameUtil::Round(value / 100, 2));
}
// Of a set of properties: a value, or else a share of what the ship has.
static void Add(Gains& gains, ShipGain::Source source, const PropDetail& property) {
  const float base = At(property, 0), value = base != 0 ? base : At(property, 2);
  if (value != 0) return AddStored(gains, source, property.mId, value);
  Add(gains, source, property.mId, GameUtil::Round(At(property, 1) / 100, 2), "%");
  if (!gains.empty() && gains.back().property == property.mId) gains.back().isRate = true;
}
static void AddSet(Gains& gains, ShipGain::Source source, int set) {   // of StdFightProp
  if (set < 1) return;
  for (const auto& [place, property] : AProperty(std::uint32_t(set)).MProperDic) Add(gains, source, *property);
}

static void AddRemoulds(Gains& gains, const AWarship& ship) {
  constexpr int kInHundredths = 2;   // param
  const auto row = ship.GetStdWarship();
  const auto rank =
      row->level >= 6 ? GetStd6StarWarShipRankByID(row->id, int(ship.Rank())) : Row<Std6StarWarshipRank>();
  if (!rank) return;
  const bool isFree[] = {rank->IsAmendParts0, rank->IsAmendParts1, rank->IsAmendParts2, rank->IsAmendParts3};
  Gains found;
  for (int part = 0; part < AWarship::kParts; ++part)
    if (const auto plan = isFree[part] ? Datas<ShipCollections>().GetSixShipAmendPartProp(row->id * 100 + part)
                                       : Row<StdAmendPartsProp>())
      (plan->param == kInHundredths ? AddHundredths : AddStored)(found, ShipGain::Remould, plan->propID,
                                                                 float(plan->value));
  for (const ShipGain& gain : AddUpShipGains(found)) gains.push_back(gain);
}

template <class Part>
static void AddPart(Gains& gains, const Part& part) {
  const auto add = [&](const auto& property) {
    (property.valtype ? AddHundredths : AddStored)(gains, ShipGain::ExtraPart, int(property.propid),
                                                   float(property.propval));
  };
  for (const auto& property : part.props) {
    const auto group = GetMetaData<StdExtraPartPropertyGroup>(
        int(property->propgroup * 10000000 + property->propid * 100 + part.rank), false);
    if (group && group->Type == 0) add(*property);
  }
  for (const auto& property : part.attprops) add(*property);
}

// Paints: each for itself, what is inlaid into it, and suits that are complete enough.

static int OwnedPieces(const StdPaintingSuitNew& suit) {
  int owned = 0;
  for (const int skin : {suit.skin1, suit.skin2, suit.skin3, suit.skin4})
    owned += bool(Datas<Skins>().GetSkinItemByID(std::uint32_t(skin)));
  return owned;
}
static void AddInlays(Gains& gains, std::uint32_t paint) {
  if (!GetMetaData<StdInlay>(int(paint), false)) return;
  for (const auto& inlay : Datas<Skins>().GetSkinInlayDataBySkinId(paint))
    if (const auto& prop = inlay->inlay_prop)
      if (const auto group = GetMetaData<StdInlayGroup>(int(prop->id), false))
        AddStored(gains, ShipGain::Paint, group->PropID, group->BaseValue + group->LevelValue * (float(prop->lv) - 1));
}
static Dict<int, int> PiecesOfSuits(const List<std::uint32_t>& paints) {   // by StdPaintingSuit
  Dict<int, int> pieces;
  for (const std::uint32_t paint : paints)
    for (int n = 1, suit; (suit = NumberedColumn(GetMetaData<StdPainting>(int(paint), false), "suit_id", n)) != -1; ++n)
      if (const auto row = GetMetaData<StdPaintingSuit>(suit, false))
        pieces[suit] += GetPropertyList<std::int32_t>(row, "skin").Contains(int(paint));
  return pieces;
}
static void AddNewSuit(Gains& gains, const PROTO_WARSHIP::TNewSkinSuit& worn, const StdPaintingSuitNew& suit,
                       int owned) {
  if (owned >= 3) AddSet(gains, ShipGain::Paint, suit.combat_attributes3);
  if (owned < 4) return;
  if (worn.StdExtraPropId == 0) return AddSet(gains, ShipGain::Paint, suit.combat_attributes4);
  if (const auto pool = GetMetaData<StdPropertyPool>(int(worn.StdExtraPropId), false))
    AddStored(gains, ShipGain::Paint, pool->Propid,
              pool->BaseValue + pool->LevelValue * (float(worn.ExtraPropLevel) - 1));
}
static void AddPaints(Gains& gains, const AWarship& ship, const List<std::uint32_t>& paints, bool isOwn) {
  for (const std::uint32_t paint : paints) {
    const auto row = GetMetaData<StdPainting>(int(paint), false);
    if (!row) continue;
    AddSet(gains, ShipGain::Paint, row->combat_attributes);
    if (isOwn) AddInlays(gains, paint);
  }
  const auto& worn = ship.Warship->NewSkinSuit;
  const auto suit = isOwn && worn && worn->StdNewSuitId
                        ? GetMetaData<StdPaintingSuitNew>(int(worn->StdNewSuitId), false)
                        : Row<StdPaintingSuitNew>();
  const int owned = suit ? OwnedPieces(*suit) : 0;
  if (owned > 2) return AddNewSuit(gains, *worn, *suit, owned);   // instead of the classic ones
  for (const auto& [id, pieces] : PiecesOfSuits(paints))
    for (int n = 2; n <= pieces; ++n)
      AddSet(gains, ShipGain::Paint, NumberedColumn(GetMetaData<StdPaintingSuit>(id), "combat_attributes", n));
}

// The crew, and who leads it

static void AddEquipment(Gains& gains, const std::string& leader) {
  constexpr int kInTenThousandths = 2;   // propid_up_type
  const auto slots = Datas<CommanderEquips>().GetCommanderEquipSlotInfo(leader);
  if (!slots) return;
  for (const auto& slot : slots->EquipInfo) {
    const auto piece = Datas<CommanderEquips>().GetCommanderEquipInfo(slot->EquipSID);
    if (!piece) continue;
    for (const auto& property : piece->EquipProp) {
      const auto row = GetMetaData<StdMemberCEquipLib>(int(property->PropStdId), false);
      if (!row || property->PropStar > piece->EquipStar) continue;
      const float value = GetMemberEquipPropValue(*property, piece->EquipStar);
      if (row->propid_up_type == kInTenThousandths)
        Add(gains, ShipGain::Crew, row->PropId, value / 100, "%");
      else
        AddStored(gains, ShipGain::Crew, row->PropId, value);
    }
  }
}
template <class T>
static void AddColumns(Gains& gains, ShipGain::Source source, const Row<T>& row, const std::string& ids,
                       const std::string& values, const std::string& units) {
  if (!row) return;
  const auto kinds = GetPropertyList<std::int32_t>(row, ids);
  const auto numbers = GetPropertyList<float>(row, values);
  const auto texts = GetPropertyList<std::string>(row, units);
  for (std::size_t i = 0; i < kinds.size() && kinds[i] >= 1; ++i)
    Add(gains, source, kinds[i], numbers[i], texts[i].empty() ? "" : Localise(texts[i]));
}
static void AddCrew(Gains& gains, int shipType) {
  Gains crew;
  for (const MemberProperty& property : MemberHelp::GetWarshipProperty(shipType))
    Add(crew, ShipGain::Crew, property.PropShowId, property.Value, property.Display);
  const auto leader = Datas<Members>().GetServiceCommonder(std::uint32_t(shipType - 1));
  if (leader) AddEquipment(crew, leader->obj_id);
  for (const ShipGain& gain : AddUpShipGains(crew)) gains.push_back(gain);
  if (!leader) return;
  const int skin = int(Datas<MemberSkins>().GetMemberSkinID(leader->obj_id));
  AddColumns(gains, ShipGain::CommanderSkin, GetMetaData<StdMemberSkin>(skin, false), "Prop", "value", "unit");
}

// The player himself

static bool IsFor(const StdWarship& ship, const Row<StdRoleTitle>& title, int group) {
  const int limit = NumberedColumn(title, "limittype", group);
  if (limit == 0) return true;
  const int own = limit == 1 ? ship.type : limit == 2 ? ship.id : limit == 3 ? ship.level : -1;
  return own != -1 && GetPropertyList<std::int32_t>(title, Format("typeid{0}_", group)).Contains(own);
}
static bool IsFor(const StdWarship& ship, const Row<StdRoleTitle>& title, const PropDetail& property) {
  for (int n = 1, set; (set = NumberedColumn(title, "combat_attributes", n)) != -1; ++n)
    if (set == property.mParentId && IsFor(ship, title, n)) return true;
  return false;
}
static void AddTitle(Gains& gains, const StdWarship& ship, std::uint32_t id) {
  const auto title = GetMetaData<StdRoleTitle>(int(id), false);
  const auto properties = title ? GetRoleTitlePropData(int(id)) : nullptr;
  if (!properties) return;
  for (const auto& property : InOrderOfDisplay(*properties))
    if (IsFor(ship, title, *property)) Add(gains, ShipGain::Title, *property);
}
static void AddZoom(Gains& gains, const AWarship& ship) {
  const auto zoom = GetMetaData<StdZoom>(int(ship.StdWarshipID()), false);
  if (!zoom || !ship.Warship->ZoomLv) return;
  for (const bool isExtra : {false, true})
    for (const PropertyData& property : GameUtil::GetZoomProperty(zoom, int(ship.Warship->ZoomLv), isExtra, false))
      AddStored(gains, ShipGain::Zoom, property.ID, property.Value);
}
static void AddHonours(Gains& gains, int shipType) {
  List<RecordAttribute> sums;
  for (const auto& honour : Datas<Medals>().GetIsActiveHomor(shipType))
    GameUtil::AddAttributeList(
        sums, GameUtil::GetAttributeList(GetMetaData<StdMedalHonor>(int(honour->HonorStdID))->SkillID));
  for (const RecordAttribute& sum : sums) Add(gains, ShipGain::Honour, sum.PropId, sum.Result, sum.DanWei);
}
static void AddIncreases(Gains& gains, std::uint32_t ship) {
  constexpr int kPercent = 2;
  for (const auto& property : Datas<WarshipIncrease>().GetWarshipIncreasePropertys(ship)) {
    const int id = int(property->PropID), mode = GameUtil::GetIncreasePropMode(int(ship), id);
    Add(gains, ShipGain::Increase, id, GameUtil::GetIncreasePropValue(id, mode, property->PropValue),
        mode == kPercent ? "%" : "");
  }
}
static void AddCollections(Gains& gains) {
  for (const auto& collection : Datas<ShipCollections>().GetOwnShipGroupCollect()) {
    const std::pair<int, std::string> given[] = {{collection->propid1, ToText(collection->propshow1)},
                                                 {collection->propid2, ToText(collection->propshow2)},
                                                 {collection->propid3, ToText(collection->propshow3)}};
    for (const auto& [property, words] : given)
      if (property != 0)
        gains.push_back(
            {.source = ShipGain::Collection, .property = property, .collection = collection, .words = words});
  }
}

// Another player's ship isn't in the fleet, and came with what he showed.
static Ref<PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA> ShownBy(const AWarship& ship) {
  const auto own = Datas<Warships>().GetWarship(int(ship.StdWarshipID()));
  return own && &*own == &ship ? nullptr : Datas<Weapons>().ShareData;
}

static void AddOthers(Gains& gains, const AWarship& ship, const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA& shared) {
  if (const auto& record = shared.WarshipData) {
    for (const auto& part : record->ExtraPart) AddPart(gains, *part);
    if (ship.Rank() != 0) AddPaints(gains, ship, record->Skins, false);
  }
  if (ship.Rank() != 0) AddTitle(gains, *ship.GetStdWarship(), shared.RoleTitleStdID);
}
static void AddMine(Gains& gains, const AWarship& ship) {
  const std::uint32_t id = ship.StdWarshipID();
  const auto row = ship.GetStdWarship();
  for (const auto& part : Datas<ExtraParts>().GetExtraPartsSubListByShipId(id)) AddPart(gains, *part);
  if (ship.Rank() != 0) {
    AddPaints(gains, ship, ship.Warship->Skins, true);
    AddCrew(gains, row->type);
    AddTitle(gains, *row, Datas<RoleTitles>().mQuipedTitleID);
    const int headSkin = int(Datas<HeadIcons>().GetHEAD_SKIN().wearID);
    AddColumns(gains, ShipGain::HeadSkin, GetMetaData<StdHeadSkin>(headSkin, false), "attribute", "Conversion",
               "Display");
    AddZoom(gains, ship);
    AddHonours(gains, row->type);
    AddIncreases(gains, id);
  }
  AddCollections(gains);
}

List<ShipGain> GetShipGains(const AWarship& ship, const AProperty& own) {
  Gains gains;
  AddOwn(gains, own);
  if (!ship.GetStdWarship()) return gains;
  AddRemoulds(gains, ship);
  const auto shared = ShownBy(ship);
  shared ? AddOthers(gains, ship, *shared) : AddMine(gains, ship);
  return gains;
}

// Sums

static ShipGain* Find(Gains& sums, const ShipGain& gain) {
  for (ShipGain& sum : sums)
    if (sum.property == gain.property && sum.unit == gain.unit && sum.isRate == gain.isRate) return &sum;
  return nullptr;
}
static const ShipGain* FindOwn(const Gains& gains, int property) {
  for (const ShipGain& gain : gains)
    if (gain.source == ShipGain::Own && gain.property == property) return &gain;
  return nullptr;
}
static void Insert(Gains& sums, const ShipGain& gain) {   // behind the others of that property
  auto place = sums.end();
  for (auto sum = sums.begin(); sum != sums.end(); ++sum)
    if (sum->property == gain.property) place = sum + 1;
  sums.insert(place, gain);
}

List<ShipGain> AddUpShipGains(const List<ShipGain>& gains) {
  Gains sums, inWords;
  for (ShipGain gain : gains) {
    if (!gain.words.empty()) {
      inWords.push_back(gain);
      continue;
    }
    const ShipGain* own = gain.isRate ? FindOwn(gains, gain.property) : nullptr;
    if (own) gain.value *= own->value / 100, gain.unit = own->unit, gain.isRate = false;
    if (ShipGain* sum = Find(sums, gain))
      sum->value += gain.value;
    else
      Insert(sums, gain);
  }
  for (const ShipGain& gain : inWords) sums.push_back(gain);
  return sums;
}
