// Asks the rules what each source gives a ship.
#include "data/gains/gains.h"

#include "data/gains/AProperty.h"
#include "data/gains/member_properties.h"
#include "data/gains/property_values.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/rounding.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdExtraPartPropertyGroup.h"
#include "tables/StdHeadSkin.h"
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

// Her own figures

static float At(const PropDetail& property, std::size_t place) {
  // A detail may hold fewer than three values; those left out count as 0.
  return place < property.mList.size() ? property.mList[place] : 0;
}
// The ratio is applied before the value is converted for display: a base of 200 with a ratio of
// 0.1 goes in as 220. The third value is not part of it.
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
// These entries are what AddUpShipGains looks up to turn a rate into an amount, so they must be in
// the list that it is given.
void ShipGains::AddOwn(const AProperty& own) {
  for (const auto& property : InOrderOfDisplay(own))
    push_back({.source = ShipGain::Own,
               .property = property->mId,
               .value = ShownValueOf(*property),
               .unit = GameUtil::PropUnit(property->mId)});
}

// What others add

void ShipGains::Add(ShipGain::Source source, int property, float value, const std::string& unit) {
  // A property without a display row is dropped silently, so callers can't count on a new entry at
  // the back.
  if (FindMetaData<StdPropShow>(property))
    push_back({source, property, value, unit.empty() ? GameUtil::PropUnit(property) : unit});
}
// For values as the rules store them; Add itself takes a value that is ready to be shown.
void ShipGains::AddStored(ShipGain::Source source, int property, float value) {
  Add(source, property, GameUtil::PropShownValue(property, value));
}
// Replaces the property's own conversion: 1234 becomes 12.34. The unit is still the property's.
void ShipGains::AddHundredths(ShipGain::Source source, int property, float value) {
  Add(source, property, Rounded(value / 100, 2));
}
// Of a set of properties: a value, or else a share of what the ship has.
void ShipGains::AddProperty(ShipGain::Source source, const PropDetail& property) {
  // The base value wins, then the third one. Only when both are 0 is the second taken as a rate:
  // 0, 1500 gives 15 %.
  const float base = At(property, 0), value = base != 0 ? base : At(property, 2);
  if (value != 0) return AddStored(source, property.mId, value);
  Add(source, property.mId, Rounded(At(property, 1) / 100, 2), "%");
  // Add may have dropped the property, and then the last entry belongs to another one, which must
  // not become a rate.
  if (!empty() && back().property == property.mId) back().isRate = true;
}
void ShipGains::AddSet(ShipGain::Source source, int set) {
  // Columns use values below 1 for no set; the cast below would turn -1 into a huge id.
  if (set < 1) return;
  // Looping over a member of the temporary keeps the whole set alive until the loop ends.
  for (const auto& [place, property] : AProperty(std::uint32_t(set)).MProperDic) AddProperty(source, *property);
}
template <class T>
void ShipGains::AddColumns(ShipGain::Source source, const Row<T>& row, const std::string& ids,
                           const std::string& values, const std::string& units) {
  if (!row) return;
  const auto kinds = GetPropertyList<std::int32_t>(row, ids);
  const auto numbers = GetPropertyList<float>(row, values);
  const auto texts = GetPropertyList<std::string>(row, units);
  // The three columns are read side by side, up to the first id below 1. An empty unit text leaves
  // the choice of unit to Add.
  for (std::size_t i = 0; i < kinds.size() && kinds[i] >= 1; ++i)
    Add(source, kinds[i], numbers[i], texts[i].empty() ? "" : Localise(texts[i]));
}

void ShipGains::AddRemoulds(const StdWarship& ship, int rank, const List<Row<StdAmendPartsProp>>& plans) {
  constexpr int kInHundredths = 2, kSixStars = 6;   // param
  // Ships below level 6 have no such row, and so get nothing from their plans here.
  const auto row = ship.level < kSixStars ? Row<Std6StarWarshipRank>()
                                          : FirstRow<Std6StarWarshipRank>([&](const Std6StarWarshipRank& one) {
                                              return one.WarshipStdId == ship.id && one.WarshipRank == rank;
                                            });
  if (!row) return;
  // By position: each flag decides on the plan with the same index.
  const bool isFree[] = {row->IsAmendParts0, row->IsAmendParts1, row->IsAmendParts2, row->IsAmendParts3};
  ShipGains found;
  for (std::size_t part = 0; part < std::min(std::size(isFree), plans.size()); ++part)
    if (const auto& plan = plans[part]; plan && isFree[part])
      plan->param == kInHundredths ? found.AddHundredths(ShipGain::Remould, plan->propID, float(plan->value))
                                   : found.AddStored(ShipGain::Remould, plan->propID, float(plan->value));
  // Summed apart from the rest, so that plans for one property give a single entry: 300 and 200 in
  // hundredths become 3 and 2, and then 5.
  for (const ShipGain& gain : AddUpShipGains(found)) push_back(gain);
}

template <class Part>
void ShipGains::AddRolls(const Part& part) {
  const auto add = [&](const auto& property) {
    const auto value = float(property.propval);
    property.valtype ? AddHundredths(ShipGain::ExtraPart, int(property.propid), value)
                     : AddStored(ShipGain::ExtraPart, int(property.propid), value);
  };
  for (const auto& property : part.props) {
    // The id is put together from digits: group 3, property 45, rank 2 give 30004502. Only rows of
    // type 0 let the roll count.
    const auto group = FindMetaData<StdExtraPartPropertyGroup>(
        int(property->propgroup * 10000000 + property->propid * 100 + part.rank));
    if (group && group->Type == 0) add(*property);
  }
  // These count without a look at the group table.
  for (const auto& property : part.attprops) add(*property);
}
void ShipGains::AddExtraPart(const PROTO_EXTRAPART::ExtraPartUnit& part) { AddRolls(part); }
void ShipGains::AddExtraPart(const PROTO_PLAYERSHARE::TExtraPartUnit& part) { AddRolls(part); }

// Paints: each for itself, what is inlaid into it, and suits that are complete enough.

void ShipGains::AddPaint(std::uint32_t paint) {
  if (const auto row = FindMetaData<StdPainting>(int(paint))) AddSet(ShipGain::Paint, row->combat_attributes);
}
void ShipGains::AddInlay(const PROTO_SKIN::TInlayProp& inlay) {
  // Level 1 gives the base value alone: a base of 50 with 10 a level gives 70 at level 3.
  if (const auto group = FindMetaData<StdInlayGroup>(int(inlay.id)))
    AddStored(ShipGain::Paint, group->PropID, group->BaseValue + group->LevelValue * (float(inlay.lv) - 1));
}
static Dict<int, int> PiecesOfSuits(const List<std::uint32_t>& paints) {   // by StdPaintingSuit
  Dict<int, int> pieces;
  for (const std::uint32_t paint : paints) {
    const auto painting = FindMetaData<StdPainting>(int(paint));
    // Goes through the numbered columns up to -1. A paint counts for a suit only if the suit's own
    // list names it too; the comparison then adds 1, otherwise 0.
    for (int n = 1, suit; painting && (suit = NumberedColumn(painting, "suit_id", n)) != -1; ++n)
      if (const auto row = FindMetaData<StdPaintingSuit>(suit))
        pieces[suit] += GetPropertyList<std::int32_t>(row, "skin").Contains(int(paint));
  }
  return pieces;
}
// The chosen suit counts from three owned pieces on and then replaces the suits found among the
// paints; below that, only those count.
void ShipGains::AddSuits(const List<std::uint32_t>& paints, const Ref<PROTO_WARSHIP::TNewSkinSuit>& chosen,
                         const std::function<bool(int paint)>& isOwned) {
  int owned = 0;
  const auto suit = chosen && chosen->StdNewSuitId ? FindMetaData<StdPaintingSuitNew>(int(chosen->StdNewSuitId))
                                                   : Row<StdPaintingSuitNew>();
  if (suit)
    for (const int paint : {suit->skin1, suit->skin2, suit->skin3, suit->skin4}) owned += isOwned(paint);
  // Without a chosen suit `owned` stays 0, so this branch returns, and below it both `suit` and
  // `chosen` are set.
  if (owned < 3) {
    for (const auto& [id, pieces] : PiecesOfSuits(paints))
      for (int n = 2; n <= pieces; ++n)
        AddSet(ShipGain::Paint, NumberedColumn(GetMetaData<StdPaintingSuit>(id), "combat_attributes", n));
    return;
  }
  AddSet(ShipGain::Paint, suit->combat_attributes3);
  // The fourth piece adds to the third's set: either the suit's fixed set or, if one was picked, a
  // property from the pool that grows with its level.
  if (owned < 4) return;
  if (chosen->StdExtraPropId == 0) return AddSet(ShipGain::Paint, suit->combat_attributes4);
  if (const auto pool = FindMetaData<StdPropertyPool>(int(chosen->StdExtraPropId)))
    AddStored(ShipGain::Paint, pool->Propid, pool->BaseValue + pool->LevelValue * (float(chosen->ExtraPropLevel) - 1));
}

// The crew, and who leads it

void ShipGains::AddEquipment(const PROTO_MEMBER::TMemberEquipInfo& piece) {
  constexpr int kInTenThousandths = 2;   // propid_up_type
  for (const auto& property : piece.EquipProp) {
    const auto row = FindMetaData<StdMemberCEquipLib>(int(property->PropStdId));
    // A property that needs more stars than the piece has is still locked.
    if (!row || property->PropStar > piece.EquipStar) continue;
    const float value = GetMemberEquipPropValue(*property, piece.EquipStar);
    // 250 is shown as 2.5 %. It isn't marked as a rate, so it stays a percentage in the sums and
    // is never worked out against the ship's own value.
    if (row->propid_up_type == kInTenThousandths)
      Add(ShipGain::Crew, row->PropId, value / 100, "%");
    else
      AddStored(ShipGain::Crew, row->PropId, value);
  }
}
void ShipGains::AddCrew(const List<Ref<PROTO_MEMBER::TMemberProp>>& crew,
                        const List<Ref<PROTO_MEMBER::TMemberEquipInfo>>& equipment) {
  // Crew and equipment are summed together, so a property that both give in the same unit becomes
  // one entry.
  ShipGains found;
  for (const MemberProperty& property : MemberHelp::GetWarshipProperty(crew))
    found.Add(ShipGain::Crew, property.PropShowId, property.Value, property.Display);
  for (const auto& piece : equipment) found.AddEquipment(*piece);
  for (const ShipGain& gain : AddUpShipGains(found)) push_back(gain);
}
void ShipGains::AddCommanderSkin(int skin) {
  AddColumns(ShipGain::CommanderSkin, FindMetaData<StdMemberSkin>(skin), "Prop", "value", "unit");
}

// The player himself

static bool IsFor(const StdWarship& ship, const Row<StdRoleTitle>& title, int group) {
  const int limit = NumberedColumn(title, "limittype", group);
  if (limit == 0) return true;
  // Each kind of limit picks the figure of the ship that is looked up in the group's list. An
  // unknown kind gives -1, which is refused below even if the list holds a -1.
  const int own = limit == 1 ? ship.type : limit == 2 ? ship.id : limit == 3 ? ship.level : -1;
  return own != -1 && GetPropertyList<std::int32_t>(title, Format("typeid{0}_", group)).Contains(own);
}
static bool IsFor(const StdWarship& ship, const Row<StdRoleTitle>& title, const PropDetail& property) {
  // Finds the groups whose row gave this property, by the id that the title's constructor kept in
  // it. If several groups name that row, one that suits the ship is enough.
  for (int n = 1, set; (set = NumberedColumn(title, "combat_attributes", n)) != -1; ++n)
    if (set == property.mParentId && IsFor(ship, title, n)) return true;
  return false;
}
void ShipGains::AddTitle(const StdWarship& ship, int id) {
  const auto title = FindMetaData<StdRoleTitle>(id);
  if (!title) return;
  // The set is a temporary, but the sorted list holds references of its own to the details, so
  // they outlive it.
  for (const auto& property : InOrderOfDisplay(AProperty(title)))
    if (IsFor(ship, title, *property)) AddProperty(ShipGain::Title, *property);
}
void ShipGains::AddHeadSkin(int skin) {
  AddColumns(ShipGain::HeadSkin, FindMetaData<StdHeadSkin>(skin), "attribute", "Conversion", "Display");
}
void ShipGains::AddLeaps(int ship, int level) {
  const auto zoom = FindMetaData<StdZoom>(ship);
  if (!zoom || !level) return;
  // Ordinary and extra properties come from separate calls and are added one by one; equal ones
  // meet only in AddUpShipGains.
  for (const bool isExtra : {false, true})
    for (const PropertyData& property : GameUtil::GetZoomProperty(zoom, level, isExtra, false))
      AddStored(ShipGain::Zoom, property.ID, property.Value);
}
void ShipGains::AddHonours(const List<int>& honours) {
  List<RecordAttribute> sums;
  // Gathers the attributes of all honours first, so that the entries are made from the sums and
  // not for each honour.
  for (const int honour : honours)
    GameUtil::AddAttributeList(sums, GameUtil::GetAttributeList(GetMetaData<StdMedalHonor>(honour)->SkillID));
  for (const RecordAttribute& sum : sums) Add(ShipGain::Honour, sum.PropId, sum.Result, sum.DanWei);
}
void ShipGains::AddIncrease(int ship, const PROTO_WARSHIP_INCREASE::TIncreaseProp& increase) {
  constexpr int kPercent = 2;
  // The mode depends on both ship and property. It settles the value as well as the unit, so both
  // must use the same one.
  const int id = int(increase.PropID), mode = GameUtil::GetIncreasePropMode(ship, id);
  Add(ShipGain::Increase, id, GameUtil::GetIncreasePropValue(id, mode, increase.PropValue),
      mode == kPercent ? "%" : "");
}
void ShipGains::AddCollection(const Row<StdShipCollect>& row) {
  const std::tuple<int, int, LocalText> given[] = {{row->propid1, row->param1, row->propshow1},
                                                   {row->propid2, row->param2, row->propshow2},
                                                   {row->propid3, row->param3, row->propshow3}};
  // Entries are pushed directly, as Add has no place for the row and its words. Property 0 marks
  // an empty slot.
  for (const auto& [property, value, words] : given)
    if (property != 0)
      push_back({.source = ShipGain::Collection,
                 .property = property,
                 .value = GameUtil::PropShownValue(property, float(value)),
                 .unit = GameUtil::PropUnit(property),
                 .collection = row,
                 .words = ToText(words)});
}

// Sums

static ShipGain* Find(List<ShipGain>& sums, const ShipGain& gain) {
  // The source is not compared, so a sum keeps that of its first gain. Rates and amounts stay
  // apart even when their units are the same.
  for (ShipGain& sum : sums)
    if (sum.property == gain.property && sum.unit == gain.unit && sum.isRate == gain.isRate) return &sum;
  return nullptr;
}
static const ShipGain* FindOwn(const List<ShipGain>& gains, int property) {
  for (const ShipGain& gain : gains)
    if (gain.source == ShipGain::Own && gain.property == property) return &gain;
  return nullptr;
}
static void Insert(List<ShipGain>& sums, const ShipGain& gain) {   // behind the others of that property
  // Stays at the end if the property is new. With entries for 4 and 7, a second one for 4 in
  // another unit goes between them.
  auto place = sums.end();
  for (auto sum = sums.begin(); sum != sums.end(); ++sum)
    if (sum->property == gain.property) place = sum + 1;
  sums.insert(place, gain);
}

// Adds up gains by property and unit, and works out rates against the ship's own value where the
// list has one.
List<ShipGain> AddUpShipGains(const List<ShipGain>& gains) {
  List<ShipGain> sums, inWords;
  for (ShipGain gain : gains) {
    // Gains with words of their own are never merged; they follow behind the sums, in the order
    // given.
    if (!gain.words.empty()) {
      inWords.push_back(gain);
      continue;
    }
    // Searches the whole input, so the ship's own value may also stand behind the rate.
    const ShipGain* own = gain.isRate ? FindOwn(gains, gain.property) : nullptr;
    if (own) {
      // 5 % of an own value of 2000 becomes 100 in the same unit. This has to come before Find,
      // which could not match it to the own value otherwise; the sum is then 2100. Without an own
      // value the rate stays a percentage.
      gain.value *= own->value / 100;
      gain.unit = own->unit;
      gain.isRate = false;
    }
    if (ShipGain* sum = Find(sums, gain))
      sum->value += gain.value;
    else
      Insert(sums, gain);
  }
  for (const ShipGain& gain : inWords) sums.push_back(gain);
  return sums;
}
