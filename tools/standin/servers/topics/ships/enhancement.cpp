// Enhancement: a map of nodes for a ship, tried one layer after the other. What succeeds stays with her.
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/StdShipIncrease.h"
#include "tables/StdShipIncreaseConsume.h"
#include "tables/StdShipIncreaseMaster.h"
#include "tables/StdShipIncreaseRandom.h"
#include "tables/StdShipIncreaseReachable.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/equipment.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::enhancement {
using namespace PROTO_WARSHIP_INCREASE;

using Rules = Row<StdShipIncrease>;
// Sells a ship a random map of layered nodes and lets the captain try them from the first layer
// upwards with a limited number of attempts. A success opens the next layer and adds the node's
// gains to the ship, up to the limits in her rules; a failure raises the chance of that node. The
// map and the gains are kept apart by ship, so a new map replaces the old one without touching
// what was gained. The sum of gains also decides the price of later maps and whether she carries a
// last skill into battle.
static void RefuseEnhancement(Room& room, std::uint32_t error) {
  room.Send(SM_WARSHIP_INCREASE_ERROR, {.error = error});
}
// Empty if the ship is unknown or has no ShipIncreaseID; Develop and Try refuse such ships, and
// AddLastSkill passes over them.
static Rules RulesOf(std::uint32_t ship) {
  const auto row = FindMetaData<StdWarship>(int(ship));
  return row && row->ShipIncreaseID ? FindMetaData<StdShipIncrease>(row->ShipIncreaseID) : Rules();
}
static auto& MapOf(Room& room, std::uint32_t ship) { return room.Kept(SM_WARSHIP_INCREASE_INFO, ship); }
static auto& GainsOf(Room& room, std::uint32_t ship) {
  auto& gains = room.Kept(SM_WARSHIP_INCREASE_PROP, ship);
  // The id is written on each access, so a record that was just created also tells whose it is.
  gains.WarshipStdID = ship;
  return gains;
}

static void TellMap(Room& room, const TCM_WARSHIP_INCREASE_INFO& ask) {
  auto& map = MapOf(room, ask.WarshipStdID);
  // A ship without a map is answered with an empty one that bears her id. It has no nodes, so Try
  // refuses it.
  if (!map.WarshipStdID) map = {.WarshipStdID = ask.WarshipStdID};
  room.Send(SM_WARSHIP_INCREASE_INFO, map);
}
static void TellGains(Room& room, const TCM_WARSHIP_INCREASE_PROP& ask) {
  room.Send(SM_WARSHIP_INCREASE_PROP, GainsOf(room, ask.WarshipStdID));
}

// What she has of each goal, in the order of the rules; all of it is 1
static float ShareOf(Room& room, std::uint32_t ship, int property, int most) {
  for (const auto& gain : GainsOf(room, ship).IncreaseProp)
    if (int(gain->PropID) == property && most > 0) return gain->PropValue / float(most);
  return 0;
}
static float ShareOfAll(Room& room, std::uint32_t ship, const Rules& rules) {
  const auto ids = GetPropertyList<std::int32_t>(rules, "PropID"),
             most = GetPropertyList<std::int32_t>(rules, "MaxNum");
  float sum = 0;
  // PropID and MaxNum are read in parallel, so both lists must have the same length. The result is
  // the mean: gains of 100 of 100 and 50 of 100 give (1 + 0.5) / 2 = 0.75.
  for (std::size_t i = 0; i < ids.size(); ++i) sum += ShareOf(room, ship, ids[i], most[i]);
  return sum / float(ids.size());
}

// A new map

static std::uint32_t AnyColour(const StdShipIncreaseMaster& master) {
  // Weights for green, blue, orange and red. With a red weight in the master they add up to 100,
  // so red comes 4 times in 100; otherwise it can't come, since such a node would have no base
  // chance in Try.
  std::discrete_distribution<std::uint32_t> colours{50, 30, 16, master.RedWeight > 0 ? 4. : 0.};
  return EIncreaseType_Green + colours(gChance);
}
static Ref<TIncreasePropIdx> AnyNode(const Rules& rules, std::uint32_t colour, bool isTop) {
  // One share for each colour in order of its type, hence the index colour - 1 below.
  constexpr float kShares[] = {0.01f, 0.02f, 0.035f, 0.06f};   // of what she can gain at all
  const auto ids = GetPropertyList<std::int32_t>(rules, "PropID"),
             most = GetPropertyList<std::int32_t>(rules, "MaxNum");
  TIncreasePropIdx node{.Type = colour};
  // The rules must list at least one goal, or the remainder would divide by zero.
  const std::size_t first = gChance() % ids.size();
  for (std::size_t i = 0; i < ids.size(); ++i) {
    // A node of the top layer gets gains for all goals, any other node just for the one drawn
    // above.
    if (ids[i] <= 0 || (!isTop && i != first)) continue;
    const float luck = std::uniform_real_distribution<float>(0.7f, 1.3f)(gChance);
    // With a limit of 200, orange means 200 * 0.035 = 7; luck stretches that to between 4.9 and
    // 9.1, rounded to 5 up to 9. Small limits still yield at least 1.
    node.IncreaseProp.push_back(
        TIncreaseProp{std::uint32_t(ids[i]), std::max(1.f, std::round(float(most[i]) * kShares[colour - 1] * luck))});
  }
  return node;
}
static void Develop(Room& room, const TCM_WARSHIP_DEVELOP& ask) {
  constexpr int kMasters = 3;
  constexpr std::uint32_t kAttempts = 12;
  const Rules rules = RulesOf(ask.WarshipStdID);
  const auto price = rules ? FindMetaData<StdShipIncreaseConsume>(rules->DataConsumeID) : Row<StdShipIncreaseConsume>();
  if (!price) return RefuseEnhancement(room, PROTO_ERROR::eError_ItemStuffLack);
  // From half of all gains on, maps cost the later amounts, where the row has one; a ChangeNum of
  // 0 leaves the usual amount.
  const bool isLate = ShareOfAll(room, ask.WarshipStdID, rules) >= 0.5f;
  Bill bill{.money = {{std::uint32_t(price->MoneyType), std::uint32_t(price->Num)}}};
  const auto items = GetPropertyList<std::int32_t>(price, "ItemID"),
             counts = GetPropertyList<std::int32_t>(price, "ItemNum"),
             later = GetPropertyList<std::int32_t>(price, "ChangeNum");
  for (std::size_t i = 0; i < items.size(); ++i)
    if (items[i] > 0) bill.items[std::uint32_t(items[i])] = std::uint32_t(isLate && later[i] ? later[i] : counts[i]);
  // Paid before the old map is touched, so whoever can't pay keeps it with its remaining attempts.
  if (!PayBill(room, bill, RefuseEnhancement)) return;
  // Draws one of the masters 1 to 3, so these three rows must exist. Its id goes into the map,
  // because Try needs its weights again.
  const auto master = GetMetaData<StdShipIncreaseMaster>(1 + int(gChance() % kMasters));
  TSM_WARSHIP_INCREASE_INFO map{
      .MasterID = std::uint32_t(master->Id), .IncreaseTotalCnt = kAttempts, .WarshipStdID = ask.WarshipStdID};
  const auto layers = RowsWhere(&StdShipIncreaseRandom::RandomID, rules->RandomID);
  for (const auto& row : layers) {
    TIncreaseLayer layer{.LayerID = std::uint32_t(row->Layer)};
    // The last row found counts as the top, so the rows must come in order of their layers.
    const bool isTop = row->Layer == layers.back()->Layer;
    for (int i = 1; i <= row->Num; ++i) {
      const auto node = AnyNode(rules, isTop ? std::uint32_t(EIncreaseType_Orange) : AnyColour(*master), isTop);
      // Nodes are numbered from 1 within their layer; IsReachable builds its keys from these
      // numbers.
      node->Index = std::uint32_t(i);
      layer.LayerProp.push_back(node);
    }
    map.IncreaseLayer.push_back(layer);
  }
  MapOf(room, ask.WarshipStdID) = map;
  room.Send(SM_WARSHIP_INCREASE_INFO, map);
}

// A try

static Ref<TIncreasePropIdx> NodeOf(const TSM_WARSHIP_INCREASE_INFO& map, std::uint32_t layerId, auto fits) {
  for (const auto& layer : map.IncreaseLayer)
    for (const auto& node : layer->LayerProp)
      if (layer->LayerID == layerId && fits(*node)) return node;
  return nullptr;
}
static bool IsReachable(const TSM_WARSHIP_INCREASE_INFO& map, int layout, std::uint32_t layer, std::uint32_t index) {
  // Layers can't be skipped or repeated: after a success in layer 2 only layer 3 is open, and the
  // other nodes of layer 2 are closed.
  if (layer != map.LocalLayer + 1) return false;
  if (layer == 1) return true;
  // The way on depends on the node that succeeded in the current layer; the first layer has none
  // before it and is open as a whole.
  const auto from = NodeOf(map, map.LocalLayer, [](auto& node) { return node.IsSelect; });
  // Layout, layer and index in one number: layout 7, layer 2, index 3 give 7203. Keys stay
  // distinct while layers are below 10 and indices below 100.
  const auto key = [&](std::uint32_t l, std::uint32_t i) { return layout * 1000 + int(l * 100 + i); };
  const auto row =
      from ? FindMetaData<StdShipIncreaseReachable>(key(map.LocalLayer, from->Index)) : Row<StdShipIncreaseReachable>();
  return row && GetPropertyList<std::int32_t>(row, "Reachable").Contains(key(layer, index));
}
static void Keep(Room& room, std::uint32_t ship, const Rules& rules, const TIncreaseProp& gain) {
  const auto ids = GetPropertyList<std::int32_t>(rules, "PropID"),
             most = GetPropertyList<std::int32_t>(rules, "MaxNum");
  auto& gains = GainsOf(room, ship).IncreaseProp;
  for (std::size_t i = 0; i < ids.size(); ++i) {
    if (ids[i] != int(gain.PropID)) continue;
    // A goal she already has grows up to its limit: 95 and a gain of 8 end at 100 if that is the
    // most.
    for (const auto& own : gains)
      if (own->PropID == gain.PropID)
        return void(own->PropValue = std::min(float(most[i]), own->PropValue + gain.PropValue));
    // Stored as a copy, so that later growth of her gains doesn't change the node on the map.
    gains.push_back(TIncreaseProp(gain));
  }
}
static void Try(Room& room, const TCM_WARSHIP_INCREASE& ask) {
  const Rules rules = RulesOf(ask.WarshipStdID);
  auto& map = MapOf(room, ask.WarshipStdID);
  // The node belongs to the kept map, so marking it or counting its failures below is remembered
  // for the next try.
  const auto node = NodeOf(map, ask.LayerID, [&](auto& node) { return node.Index == ask.Index; });
  const auto master = FindMetaData<StdShipIncreaseMaster>(int(map.MasterID));
  // The order matters: IsReachable comes last because it needs the rules, which may be missing.
  if (!rules || !node || !master || map.IncreaseCnt >= map.IncreaseTotalCnt ||
      !IsReachable(map, rules->RandomID, ask.LayerID, ask.Index))
    return RefuseEnhancement(room, PROTO_ERROR::eError_ItemStuffLack);
  const int weights[] = {master->GreenWeight, master->BlueWeight, master->OrangeWeight, master->RedWeight};
  // Out of 10000, and higher after each failure of this node: a weight of 3000 with 2 failures at
  // a MissWeightUP of 500 makes 4000, or 40 in 100.
  const int chance = weights[node->Type - 1] + int(node->FailCnt) * master->MissWeightUP;
  const bool isSuccess = int(gChance() % 10000) < chance;
  // A failed attempt is used up as well; the node can be tried again while attempts remain.
  ++map.IncreaseCnt;
  if (isSuccess) {
    map.LocalLayer = ask.LayerID;
    node->IsSelect = true;
    for (const auto& gain : node->IncreaseProp) Keep(room, ask.WarshipStdID, rules, *gain);
  } else {
    ++node->FailCnt;
  }
  room.Send(SM_WARSHIP_INCREASE, {.LayerID = ask.LayerID,
                                  .Index = ask.Index,
                                  .IncreaseCnt = map.IncreaseCnt,
                                  .WarshipStdID = ask.WarshipStdID,
                                  .IsSuccess = isSuccess,
                                  .FailCnt = node->FailCnt});
}

// Whoever builds a broken ship anew has her enhancements again.
static void FollowShip(Room& room, std::uint32_t from, std::uint32_t to) {
  // Without a new ship the map and gains stay under the old id, where a later rebuilding can still
  // find them.
  if (!to) return;
  // The old ship is left with empty records, so the enhancements exist once.
  MapOf(room, to) = std::exchange(MapOf(room, from), {});
  GainsOf(room, to) = std::exchange(GainsOf(room, from), {});
  // The moved records still bear the old id, and empty ones none, so both are marked with the new
  // ship.
  MapOf(room, to).WarshipStdID = GainsOf(room, to).WarshipStdID = to;
}
const Belongings kGained{FollowShip};

// Who has reached all of it gains a skill besides.
static void AddLastSkill(Boarding& boarding) {
  const auto ship = std::uint32_t(boarding.ship.id);
  const Rules rules = RulesOf(ship);
  // A goal at its limit has a share of exactly 1, so the mean reaches 1 without rounding when all
  // are full.
  if (rules && ShareOfAll(boarding.room, ship, rules) >= 1) AddSkill(boarding.captain.gains, rules->SkillID4, 1, 1);
}
const Aboard kLastSkillAboard{AddLastSkill, PROTO_WARSHIP::EFIGHT_CAPACITY_Warship};

const Answers kEnhancement{{CM_WARSHIP_INCREASE_INFO, TellMap},
                           {CM_WARSHIP_DEVELOP, Develop},
                           {CM_WARSHIP_INCREASE, Try},
                           {CM_WARSHIP_INCREASE_PROP, TellGains}};
}
