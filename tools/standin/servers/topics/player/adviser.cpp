// How strong the captain's ships are, part by part, for whoever compares them.
#include "data/gains/property_values.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdPropShow.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/ships.h"

namespace standin::adviser {
using namespace PROTO_WARSHIP;

// What a captain has made of his ships, in points: some parts count for one of them, others for all of her type, or for
// all that he has.
static bool IsOfType(int part) {
  // Shared keeps these under the ship's type, so all her type has one score between them.
  return part == EFIGHT_CAPACITY_Skill || part == EFIGHT_CAPACITY_Member || part == EFIGHT_CAPACITY_Commander ||
         part == EFIGHT_CAPACITY_Laboratory || part == EFIGHT_CAPACITY_SupportOfficer;
}
// Shared keeps these once, under 0, whichever ship is looked at.
static bool IsOfAll(int part) {
  return part == EFIGHT_CAPACITY_Title || part == EFIGHT_CAPACITY_HeadSkin || part == EFIGHT_CAPACITY_SpecialEffect;
}

// Gains come grouped by the part of the captain that brings them, but some sources have a line of
// their own on her page. What isn't listed here stays with the part it came with.
static int PartOf(const ShipGain& gain, int part) {   // her page's own list names each source
  switch (gain.source) {
    case ShipGain::ExtraPart: return EFIGHT_CAPACITY_ExtraPart;
    case ShipGain::Paint: return EFIGHT_CAPACITY_Skin;
    case ShipGain::Crew: return EFIGHT_CAPACITY_Member;
    case ShipGain::CommanderSkin: return EFIGHT_CAPACITY_Commander;
    case ShipGain::Title: return EFIGHT_CAPACITY_Title;
    case ShipGain::HeadSkin: return EFIGHT_CAPACITY_HeadSkin;
    case ShipGain::Own:
    case ShipGain::Remould:
    case ShipGain::Zoom: return EFIGHT_CAPACITY_Total;   // her hull's score has them already
    default: return part;
  }
}
// Makes gains of all kinds comparable. Rates and percentages are taken as they are, without their
// sign, so that a shorter time counts as much as a longer range. Other gains are measured against
// the usual figure: 50 on 1,000 is 5 per cent, while 50 on 100 would be 50 and is cut to 20. A
// property without a usual figure gives 0, which also avoids a division by zero.
static float PerCentOf(const ShipGain& gain, const Figures& usual) {
  constexpr int kInPerCent = 1;   // AttrFormat
  constexpr float kMost = 20;
  const auto shown = FindMetaData<StdPropShow>(gain.property);
  if (gain.isRate || gain.unit == "%" || (shown && shown->AttrFormat == kInPerCent)) return std::abs(gain.value);
  const auto figure = usual.props.find(gain.property);
  const float whole = figure == usual.props.end() ? 0 : GameUtil::PropShownValue(gain.property, float(figure->second));
  return whole > 0 ? std::min(100 * std::abs(gain.value) / whole, kMost) : 0;
}
// Level 3 of 5 is 0.6. A level above the highest counts as 1, and so does a skill without rules or
// without a highest level.
static float ShareOf(const SeaSkill& skill) {   // of what it can become
  const auto rules = skill.Rules();
  return rules && rules->max_level > 0 ? std::min(float(skill.level) / float(rules->max_level), 1.f) : 1;
}
// A gain of 5 per cent makes 500 points, and a skill at level 3 of 5 makes 360. The sums stay
// fractions until the end, so that many small gains aren't each rounded down to nothing.
static std::map<int, std::uint32_t> PointsFor(Room& room, const StdWarship& ship) {
  constexpr float kForAPerCent = 100, kForASkill = 600;
  const auto usual = FirstRow<StdWarship>(
      [&](const StdWarship& row) { return row.type == ship.type && row.level == 5; });   // the same for all of a type
  const Figures figures = FiguresOf(usual ? usual->id : ship.id, 5);
  std::map<int, float> sums;
  // Each part starts at 0 instead of being absent: CountOwn and CountShared go through these
  // points alone, and a part that has lost all its gains must still reach them to be set back.
  for (int part = _FIGHT_CAPACITY_TYPE_MIN; part <= _FIGHT_CAPACITY_TYPE_MAX; ++part)
    if (part != EFIGHT_CAPACITY_Weapon) sums[part] = 0;   // weapons have scores of their own
  for (const auto& [part, captain] : AboardByPart(room, ship.id)) {
    for (const ShipGain& gain : captain.gains) sums[PartOf(gain, part)] += kForAPerCent * PerCentOf(gain, figures);
    for (const SeaSkill& skill : captain.skills) sums[part] += kForASkill * ShareOf(skill);
  }
  std::map<int, std::uint32_t> points;
  // Part 0 is dropped here, and fractions are cut off once for each part.
  for (const auto& [part, sum] : sums)
    if (part) points[part] = std::uint32_t(sum);
  return points;
}

// A ship of which nothing is known yet is as strong as her stars and her rank.
static TSM_FIGHT_CAPACITY_WARSHIP& PowersOf(Room& room, std::uint32_t id) {
  auto& power = room.Kept(SM_FIGHT_CAPACITY_WARSHIP, id);
  power.StdWarshipID = id;
  power.IsInit = true;   // as it stands: no gain
  const auto row = FindMetaData<StdWarship>(int(id));
  const auto ship = WarshipOf(room, id);
  // The first scores are set just once, while the list is empty, or they would overwrite what has
  // been counted or raised since. Five stars without a rank give a hull of 20,000 and weapons of
  // 15,000.
  if (row && ship && power.WarshipFightCapacitys.empty()) {
    const std::uint32_t hull = std::uint32_t(row->level) * 4000 + ship->Rank * kRankPower;
    power.WarshipFightCapacitys = {
        TWarshipFightCapacity{.Type = EFIGHT_CAPACITY_Warship, .FightCapacity = hull},
        TWarshipFightCapacity{.Type = EFIGHT_CAPACITY_Weapon, .FightCapacity = hull * 3 / 4}};
  }
  return power;
}
// Finds the score kept for a part and its `param`, or adds an entry without one. `param` is the
// ship's type, the id of a star map, or 0 for what counts for all. CountShared and SumOf must
// agree on these keys, or a score would be stored and never summed.
static TPublicFightCapacity& Shared(Room& room, int part, std::uint32_t param) {
  auto& all = room.Kept(SM_FIGHT_CAPACITY_PUBLIC);
  all.IsInit = true;
  for (const auto& one : all.PublicFightCapacitys)
    if (one->Type == part && one->Param == param) return *one;
  all.PublicFightCapacitys.push_back(TPublicFightCapacity{.Type = EFIGHT_CAPACITY_TYPE(part), .Param = param});
  return *all.PublicFightCapacitys.back();
}
static std::uint32_t MapWornBy(Room& room, std::uint32_t ship) {   // 0: none
  for (const auto& map : room.Kept(PROTO_STARMAP::SM_STARMAP_INFO).StarMapData)
    if (map->WarshipId.Contains(ship)) return map->StarMapStdID;
  return 0;
}

// A ship may be known and yet have a rank of 0: then she doesn't count as his.
static bool IsHis(Room& room, const StdWarship& row) {
  const auto ship = WarshipOf(room, std::uint32_t(row.id));
  return ship && ship->Rank;
}
// Parts that count for all have a single score, but each ship would reckon it a little
// differently. Taking the first ranked ship in the list keeps it from changing with the ship he
// looks at. While he has none, any ship will do.
static bool IsFirst(Room& room, std::uint32_t id) {   // by her it is measured what counts for all
  for (const auto& ship : room.Kept(SM_WARSHIP_LIST).Warships)
    if (ship->Rank) return ship->StdWarshipID == id;
  return true;
}

// Counts her parts anew, and says what has changed. `isGain`: his client shows by how much.
const NumberName kTrained{"points of ship {0} for training"};   // that her hull's score holds
static void CountOwn(Room& room, std::uint32_t id, const std::map<int, std::uint32_t>& points, bool isGain) {
  // This is a copy, taken before anything changes, because his client needs the old scores to
  // measure a gain. The call also sees to it that her first hull score exists before her parts are
  // read.
  const TSM_FIGHT_CAPACITY_WARSHIP before = PowersOf(room, id);
  auto& own = room.Kept(SM_FIGHT_CAPACITY_WARSHIP, id).WarshipFightCapacitys;
  TSM_FIGHT_CAPACITY_WARSHIP changed{.StdWarshipID = id};
  for (const auto& [part, counted] : points) {
    // CountShared keeps these.
    if (IsOfType(part) || IsOfAll(part) || part == EFIGHT_CAPACITY_StarMap) continue;
    const auto known = FindBy(own, &TWarshipFightCapacity::Type, part);
    std::uint32_t now = counted;
    // Her hull's entry holds more than training, so just the training share is exchanged. If 500
    // of 20,500 were trained and now it is 800, she gets 800 + 20,500 - 500 = 20,800. What
    // RaisePower has added to the hull thus stays.
    if (part == EFIGHT_CAPACITY_Warship && known)
      now += known->FightCapacity - std::uint32_t(std::exchange(room.Number(kTrained, id), counted));
    // A part that is new and still 0 isn't worth an entry.
    if (known ? known->FightCapacity == now : !now) continue;
    changed.WarshipFightCapacitys.push_back(
        TWarshipFightCapacity{.Type = EFIGHT_CAPACITY_TYPE(part), .FightCapacity = now});
    PutBy(own, changed.WarshipFightCapacitys.back(), &TWarshipFightCapacity::Type);
  }
  if (changed.WarshipFightCapacitys.empty()) return;
  room.Send(SM_FIGHT_CAPACITY_WARSHIP, isGain ? before : PowersOf(room, id));   // parts that are new would be a gain
  if (isGain) room.Send(SM_FIGHT_CAPACITY_WARSHIP, changed);
}
// Counts what she shares with others. The star map is counted if she wears one, and what counts
// for all if she is the ship it is measured by.
static void CountShared(Room& room, const StdWarship& ship, const std::map<int, std::uint32_t>& points, bool isGain) {
  const std::uint32_t map = MapWornBy(room, std::uint32_t(ship.id));
  TSM_FIGHT_CAPACITY_PUBLIC changed{.IsInit = !isGain};
  for (const auto& [part, now] : points) {
    const bool isOfMap = part == EFIGHT_CAPACITY_StarMap && map;
    if (!IsOfType(part) && !isOfMap && !(IsOfAll(part) && IsFirst(room, std::uint32_t(ship.id)))) continue;
    auto& known = Shared(room, part, IsOfType(part) ? std::uint32_t(ship.type) : isOfMap ? map : 0);
    // The new score is stored in any case, but just those that differ from the old ones are sent.
    if (std::exchange(known.FightCapacity, now) != now) changed.PublicFightCapacitys.push_back(known);
  }
  if (!changed.PublicFightCapacitys.empty()) room.Send(SM_FIGHT_CAPACITY_PUBLIC, changed);
}
// A ship that isn't his has no parts of her own to count, but still those of her type: he can look
// at her before he has her. An unknown id changes nothing.
static void Count(Room& room, std::uint32_t id, bool isGain) {
  const auto row = FindMetaData<StdWarship>(int(id));
  if (!row) return;
  const auto points = PointsFor(room, *row);
  if (IsHis(room, *row)) CountOwn(room, id, points, isGain);
  CountShared(room, *row, points, isGain);
}
const NumberName kLooksAt{"looks at ship"};
// For each type the ship he looks at ranks 2, one of his 1 and the others 0. Of equals the first
// row is taken, so a type of which he has no ship is counted too.
static void CountTypes(Room& room, bool isGain) {   // by a ship of each: the one he looks at, or one of his, if he can
  constexpr int kTypes = 6;
  const auto rank = [&](const Row<StdWarship>& row) {
    return row->id == int(room.Number(kLooksAt)) ? 2 : int(IsHis(room, *row));
  };
  for (int type = 1; type <= kTypes; ++type) {
    const auto ships = RowsWhere(&StdWarship::type, type);
    const auto ship = std::ranges::max_element(ships, {}, rank);
    if (ship != ships.end()) CountShared(room, **ship, PointsFor(room, **ship), isGain);
  }
}

// Adds up what was counted last and counts nothing anew, so Count has to come first where the
// score must be fresh.
static std::uint32_t SumOf(Room& room, std::uint32_t ship) {
  std::uint32_t sum = 0;
  for (const auto& power : PowersOf(room, ship).WarshipFightCapacitys) sum += power->FightCapacity;
  const auto row = FindMetaData<StdWarship>(int(ship));
  const std::uint32_t map = MapWornBy(room, ship);
  // The same keys as in CountShared: the star map she wears by its id, what counts for all under
  // 0, and the rest by her type. A ship without a map gets nothing from the maps of others.
  for (const auto& one : room.Kept(SM_FIGHT_CAPACITY_PUBLIC).PublicFightCapacitys)
    if (one->Type == EFIGHT_CAPACITY_StarMap ? map && one->Param == map
        : IsOfAll(one->Type)                 ? !one->Param
                                             : row && one->Param == std::uint32_t(row->type))
      sum += one->FightCapacity;
  return sum;
}
static void TellCards(Room& room, std::uint32_t ship) {   // they show her whole score, and don't add up her parts
  const TWarshipCapacity score{.StdWarshpID = ship, .Score = SumOf(room, ship)};
  room.Send(SM_FIGHT_CAPACITY_WARSHIP_LIST, {.WarshipCapatitys = {score}});
}

static void TellShip(Room& room, const TCM_FIGHT_CAPACITY_WARSHIP& ask) {
  if (!FindMetaData<StdWarship>(int(ask.StdWarshipID))) return;
  // From now on CountOnAndOn follows this ship.
  room.Number(kLooksAt) = ask.StdWarshipID;
  Count(room, ask.StdWarshipID, false);
  // Count keeps silent if nothing has changed, but he has asked and must get an answer, so her
  // scores are sent here in any case.
  room.Send(SM_FIGHT_CAPACITY_WARSHIP, PowersOf(room, ask.StdWarshipID));
  TellCards(room, ask.StdWarshipID);
}
// Her score is summed before and after the count, and the cards are told just when the whole
// differs. Count itself sends the parts that have changed.
static void CountOnAndOn(Room& room) {   // what he trains raises the ship before his eyes
  const auto ship = std::uint32_t(room.Number(kLooksAt));
  if (!room.isThere() || !ship) return;
  const std::uint32_t before = SumOf(room, ship);
  Count(room, ship, true);
  if (SumOf(room, ship) != before) TellCards(room, ship);
}
static void TellFleet(Room& room) {
  CountTypes(room, false);
  room.Tell(SM_FIGHT_CAPACITY_PUBLIC);
}
// With no ship to look at, CountOnAndOn rests until he opens a ship's page again.
static void Begin(Room& room) {   // what has changed since he was here is no gain before his eyes
  room.Number(kLooksAt) = 0;
  TellFleet(room);
}
const Events kTraining{{EachLogin, Begin}, {EachSecond, CountOnAndOn}};
const Answers kAdviser{{CM_FIGHT_CAPACITY_WARSHIP, TellShip}, {CM_FIGHT_CAPACITY_PUBLIC, TellFleet}};
}

namespace standin {
// Asking for her score also counts it anew, and this sends him whatever has changed, though not as
// a gain.
std::uint32_t PowerOf(Room& room, std::uint32_t ship) {
  adviser::Count(room, ship, false);
  return adviser::SumOf(room, ship);
}
// Here changes are shown as gains, unlike in TellFleet.
void TellPowers(Room& room) { adviser::CountTypes(room, true); }
void RaisePower(Room& room, std::uint32_t ship, PROTO_WARSHIP::EFIGHT_CAPACITY_TYPE part, std::int64_t by,
                bool isLeap) {
  using namespace PROTO_WARSHIP;
  const auto& all = adviser::PowersOf(room, ship);
  room.Send(SM_FIGHT_CAPACITY_WARSHIP, all);   // a part that his client doesn't know would count as a gain
  for (const auto& power : all.WarshipFightCapacitys) {
    if (power->Type != part) continue;
    // `by` may be negative: 20,000 and -500 make 19,500. A raise of the hull outlasts the next
    // count, since CountOwn exchanges just its training share.
    power->FightCapacity = std::uint32_t(power->FightCapacity + by);
    room.Send(SM_FIGHT_CAPACITY_WARSHIP, {.StdWarshipID = ship, .WarshipFightCapacitys = {power}, .MsgType = isLeap});
  }
  adviser::TellCards(room, ship);
}
}
