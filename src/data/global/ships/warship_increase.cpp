// Applies tries to a ship's map and properties.
#include "data/global/ships/warship_increase.h"

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/StdShipIncrease.h"
#include "tables/StdShipIncreaseRandom.h"
#include "tables/StdShipIncreaseReachable.h"
#include "tables/StdWarship.h"
using namespace PROTO_WARSHIP_INCREASE;

// Keeps for each ship a map of layers and nodes, a list of all she gained, and a running sum of
// what the chosen nodes of the present map gave. The result of a try enters through
// SetWarshipIncrease, which marks the node and hands its bonuses to Gain, and that updates both
// the list and the running sum. Without the map a try is dropped; without the gained list its
// bonuses are. Which nodes may be tried next is read from a tree of ways, built from the tables on
// first request and then kept.
static Row<StdShipIncrease> IncreaseOf(std::uint32_t warship) {   // none: she has none
  const auto ship = GetMetaData<StdWarship>(warship);
  return ship && ship->ShipIncreaseID ? GetMetaData<StdShipIncrease>(ship->ShipIncreaseID) : Row<StdShipIncrease>();
}
static std::uint32_t NodeId(const StdShipIncrease& increase, std::uint32_t layer, std::uint32_t index) {
  // Layout 3, layer 2, index 5 gives 3205. The ids stay distinct only while layers are below 10
  // and indexes below 100, and they must match the Id column that WaysThrough reads.
  return increase.RandomID * 1000 + layer * 100 + index;
}

bool WarshipIncrease::AreWarshipIncreasePropsUnknown(std::uint32_t warship) const {
  // A ship without an increase row isn't unknown: there is nothing to ask for.
  return IncreaseOf(warship) && !mWarshipIncreaseProperty.Contains(warship);
}
void WarshipIncrease::SetWarshipIncreaseProperty(std::uint32_t warship, const TSM_WARSHIP_INCREASE_PROP& prop) {
  mWarshipIncreaseProperty[warship] = prop;
}

void WarshipIncrease::SetWarshipIncrease(std::uint32_t warship, const TSM_WARSHIP_INCREASE& attempt) {
  const auto map = ValueAt(WarshipIncreaseInfos, warship);
  if (!map) return;
  // The count of tries belongs to the map, so it is stored even when the node isn't found.
  map->IncreaseCnt = attempt.IncreaseCnt;
  const auto node = GetWarshipIncreaseMapNode(warship, attempt.LayerID, attempt.Index);
  if (!node) return;
  node->FailCnt = attempt.FailCnt;
  // A failed try leaves only its counts behind; the layer and the choice stay as they were.
  if (!attempt.IsSuccess) return;
  // The layer and the selection must move together: IsWarshipIncreseMapNodeCanReachable looks for
  // the selected node on LocalLayer and finds no way onward without it.
  map->LocalLayer = attempt.LayerID;
  node->IsSelect = true;
  for (const auto& bonus : node->IncreaseProp) Gain(warship, *bonus);
}
void WarshipIncrease::Gain(std::uint32_t warship, const TIncreaseProp& bonus) {
  const auto known = ValueAt(mWarshipIncreaseProperty, warship);
  const float most = GetWarshipIncreasePropMax(warship, bonus.PropID);
  // A limit of 0 means that the ship's row doesn't list the property or gives it no room, so the
  // bonus is ignored.
  if (!known || most <= 0) return;
  const auto own = FindBy(known->IncreaseProp, &TIncreaseProp::PropID, bonus.PropID);
  if (!own) known->IncreaseProp.push_back(TIncreaseProp{.PropID = bonus.PropID, .PropValue = bonus.PropValue});
  // There is no earlier value to subtract, so the whole bonus goes to the running sum.
  if (!own) return IncreaseCurIncreseProp(warship, bonus.PropID, bonus.PropValue);
  // The value stops at the limit, and the old one is kept to tell the real growth: 95 + 10 under a
  // limit of 100 becomes 100, and only 5 is passed on.
  const float before = std::exchange(own->PropValue, std::min(most, own->PropValue + bonus.PropValue));
  IncreaseCurIncreseProp(warship, bonus.PropID, own->PropValue - before);
}
Ref<TIncreasePropIdx> WarshipIncrease::GetWarshipIncreaseMapNode(std::uint32_t warship, std::uint32_t layerId,
                                                                 std::uint32_t index) const {
  const auto map = ValueAt(WarshipIncreaseInfos, warship);
  const auto layer = map ? FindBy(map->IncreaseLayer, &TIncreaseLayer::LayerID, layerId) : nullptr;
  // Layers and nodes are searched by their ids, not used as positions, so their order in the
  // message doesn't matter. A miss at any step gives null.
  return layer ? FindBy(layer->LayerProp, &TIncreasePropIdx::Index, index) : nullptr;
}

List<Ref<TIncreaseProp>> WarshipIncrease::GetWarshipIncreasePropertys(std::uint32_t warship) const {
  const auto known = ValueAt(mWarshipIncreaseProperty, warship);
  return known ? known->IncreaseProp : List<Ref<TIncreaseProp>>();
}
Ref<TIncreaseProp> WarshipIncrease::GetWarshipIncreasePropertyByIndex(std::uint32_t warship, int index) const {
  const auto properties = GetWarshipIncreasePropertys(warship);
  return index >= 0 && index < int(properties.size()) ? properties[index] : nullptr;
}
Ref<TIncreaseProp> WarshipIncrease::GetWarshipIncreasePropertyByPropId(std::uint32_t warship, std::uint32_t id) const {
  return FindBy(GetWarshipIncreasePropertys(warship), &TIncreaseProp::PropID, id);
}

static void AddUp(List<Ref<TIncreaseProp>>& sums, std::uint32_t id, float value) {
  if (const auto own = FindBy(sums, &TIncreaseProp::PropID, id))
    own->PropValue += value;
  else
    sums.push_back(TIncreaseProp{.PropID = id, .PropValue = value});
}
// The sums are built anew from the selected nodes, so receiving the same map twice doesn't double
// them. AddUp makes its own items, which keeps the bonuses stored in the nodes unchanged.
void WarshipIncrease::SetCurIncreseProp(std::uint32_t warship, const TSM_WARSHIP_INCREASE_INFO& map) {
  List<Ref<TIncreaseProp>> sums;
  for (const auto& layer : map.IncreaseLayer)
    for (const auto& node : layer->LayerProp)
      for (const auto& bonus : node->IsSelect ? node->IncreaseProp : List<Ref<TIncreaseProp>>())
        AddUp(sums, bonus->PropID, bonus->PropValue);
  mCurIncreaseProp[warship] = sums;
}
void WarshipIncrease::IncreaseCurIncreseProp(std::uint32_t warship, std::uint32_t id, float value) {
  // Gain passes 0 for a property that was already at its limit; skipping it avoids an entry
  // without value.
  if (value > 0) AddUp(mCurIncreaseProp[warship], id, value);
}
List<Ref<TIncreaseProp>> WarshipIncrease::GetCurIncreaseProps(std::uint32_t warship) const {
  return ValueAt(mCurIncreaseProp, warship);
}
List<Ref<TIncreaseProp>> WarshipIncrease::GetLastIncreaseProps(std::uint32_t warship) const {
  return ValueAt(mLastIncreaseProp, warship);
}
Ref<TIncreaseProp> WarshipIncrease::GetCurIncreasePropByPropId(std::uint32_t warship, std::uint32_t id) const {
  return FindBy(GetCurIncreaseProps(warship), &TIncreaseProp::PropID, id);
}
void WarshipIncrease::SaveCurIncreaseToLast(std::uint32_t warship) {
  if (const auto* current = mCurIncreaseProp.TryGet(warship)) mLastIncreaseProp[warship] = *current;
}

static MapTree WaysThrough(const StdShipIncrease& increase) {
  MapTree ways;
  for (const auto& node : EveryRow<StdShipIncreaseReachable>()) {
    // This undoes NodeId, with X as the layer and Y as the index: 3205 with X 2 and Y 5 leaves
    // 3000, which is layout 3.
    if ((node->Id - node->Y - node->X * 100) / 1000 != increase.RandomID) continue;
    // Each node of the layout also hangs under 0, so it is in the tree even if no other node leads
    // to it.
    ways.AddMapTreeNode(0, node->Id);
    // A 0 in the list is an empty place. Adding it would make the root a child of a node.
    for (const int next : GetPropertyList<int>(node, "Reachable"))
      if (next != 0) ways.AddMapTreeNode(node->Id, next);
  }
  return ways;
}
const MapTree& WarshipIncrease::GetWarshipIncreaseReachableData(std::uint32_t warship) {
  // A ship without an increase gets an empty tree, which is kept too, so her rows aren't looked up
  // again.
  if (!mReachableData.Contains(warship)) {
    const auto increase = IncreaseOf(warship);
    mReachableData[warship] = increase ? WaysThrough(*increase) : MapTree();
  }
  return mReachableData[warship];
}
bool WarshipIncrease::IsWarshipIncreaseReachable(std::uint32_t warship, std::uint32_t from, std::uint32_t to) const {
  // This only looks at a tree that exists already. Until GetWarshipIncreaseReachableData was
  // called for the ship, the answer is false.
  const MapTree* ways = mReachableData.TryGet(warship);
  return ways && ways->IsChildTreeNode(from, to);
}
bool WarshipIncrease::IsWarshipIncreseMapNodeCanReachable(std::uint32_t warship, std::uint32_t layer,
                                                          std::uint32_t index) {
  // The first layer has nothing before it, so it is open even when the map isn't known.
  if (layer <= 1) return true;
  const auto map = ValueAt(WarshipIncreaseInfos, warship);
  if (!map || map->LocalLayer == 0) return bool(map);
  if (map->LocalLayer >= layer) {   // behind her: only what she chose
    const auto node = GetWarshipIncreaseMapNode(warship, layer, index);
    return node && node->IsSelect;
  }
  const auto increase = IncreaseOf(warship);
  const auto current = FindBy(map->IncreaseLayer, &TIncreaseLayer::LayerID, map->LocalLayer);
  // The way onward starts at the node selected on the present layer. With layout 1, layer 3 and
  // index 2 chosen, the question for index 4 of layer 4 is whether 1304's neighbour 1302 leads to
  // 1404.
  const auto chosen = current ? FindBy(current->LayerProp, &TIncreasePropIdx::IsSelect, true) : nullptr;
  return increase && chosen &&
         GetWarshipIncreaseReachableData(warship).IsChildTreeNode(NodeId(*increase, map->LocalLayer, chosen->Index),
                                                                  NodeId(*increase, layer, index));
}

// The height comes from the table's rows for the layout, not from the ship's own map. It is 0 for
// a ship without an increase.
static int TopLayer(std::uint32_t warship) {
  const auto increase = IncreaseOf(warship);
  int top = 0;
  if (increase)
    for (const auto& row : RowsWhere(&StdShipIncreaseRandom::RandomID, increase->RandomID))
      top = std::max(top, row->Layer);
  return top;
}
bool WarshipIncrease::IsIncreaseHightlayer(std::uint32_t warship) const {
  const auto map = ValueAt(WarshipIncreaseInfos, warship);
  // A ship without a map counts as being on the last layer, in both forms of this method.
  return !map || IsIncreaseHightlayer(warship, map->LocalLayer);
}
bool WarshipIncrease::IsIncreaseHightlayer(std::uint32_t warship, int layer) const {
  return !WarshipIncreaseInfos.Contains(warship) || layer == TopLayer(warship);
}

// How far each property is, 0 to 1 and more.
static List<float> SharesOf(const WarshipIncrease& increases, std::uint32_t warship) {
  const auto row = IncreaseOf(warship);
  const List<int> ids = row ? GetPropertyList<int>(row, "PropID") : List<int>();
  List<float> shares;
  // The position ties an id to its limit, so i goes on counting over empty places: with ids 5, 0,
  // 7 the limit of 7 is in MaxNum column 3.
  for (std::size_t i = 0; i < ids.size(); ++i) {
    if (ids[i] == 0) continue;
    const auto own = increases.GetWarshipIncreasePropertyByPropId(warship, ids[i]);
    const int most = NumberedColumn(row, "MaxNum", int(i) + 1);
    // A property that is owned but has no limit counts as complete, and one not owned as 0. A
    // value of 30 under a limit of 40 gives 0.75.
    shares.push_back(own && most > 0 ? own->PropValue / most : own ? 1 : 0);
  }
  return shares;
}
bool WarshipIncrease::IsIncreaseFinish(std::uint32_t warship) const {
  const List<float> shares = SharesOf(*this, warship);
  // A ship whose properties haven't arrived counts as finished, and so does one without listed
  // properties, since all_of is true for an empty list.
  return !mWarshipIncreaseProperty.Contains(warship) ||
         std::all_of(shares.begin(), shares.end(), [](float share) { return share >= 1; });
}
bool WarshipIncrease::IncresaeItemStage(std::uint32_t warship) const {
  float sum = 0;
  for (const float share : SharesOf(*this, warship)) sum += share;
  const auto row = IncreaseOf(warship);
  // With ids 5, 0, 7 and shares 1 and 0.4, the result is 1.4 / 3, about 0.47, and so below half;
  // divided by the two real properties it would be 0.7.
  return row && sum / float(GetPropertyList<int>(row, "PropID").size()) >= 0.5f;   // empty places count too
}
float GlobalDatas::GetWarshipIncreasePropMax(std::uint32_t warship, int prop) {
  const auto row = IncreaseOf(warship);
  const List<int> ids = row ? GetPropertyList<int>(row, "PropID") : List<int>();
  const auto place = std::find(ids.begin(), ids.end(), prop);
  // Columns count from 1 and places from 0, hence the added 1. An id that isn't listed gives 0,
  // which Gain takes as a reason to ignore the bonus.
  return place == ids.end() ? 0 : NumberedColumn(row, "MaxNum", int(place - ids.begin()) + 1);
}
