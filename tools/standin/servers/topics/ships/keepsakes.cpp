// Exclusive equipment: earned by tasks, put on ships, raised, refined, handed on, broken up.
#include "messages/PROTO_KEEPSAKE.h"

#include "data/global/records.h"
#include "data/prices/steps.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeDecomDrop.h"
#include "tables/StdKeepsakeParam.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdKeepsakeRankLevel.h"
#include "tables/StdKeepsakeRefine.h"
#include "tables/StdKeepsakeRefineConsume.h"
#include "tables/StdKeepsakeTask.h"
#include "tables/StdTaskManage.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::keepsakes {
using namespace PROTO_KEEPSAKE;
using namespace PROTO_ERROR;
using PROTO_WARSHIP::SM_CHANGE_KEEPSAKE;

static void RefuseKeepsake(Room& room, std::uint32_t error) { room.Send(SCM_KEEPSAKE_ERROR, {.Error = error}); }
static auto& All(Room& room) { return room.Kept(SCM_KEEPSAKE_LIST).KeepsakeList; }
// Since the refusal is sent from here, callers simply return when they get nothing; a second error
// would answer the same request twice.
static Ref<TKeepsake> Find(Room& room, const Text& id) {   // none: he was told
  for (const auto& keepsake : All(room))
    if (keepsake->KeepsakeID == id) return keepsake;
  RefuseKeepsake(room, eError_KeepsakeNotHaveCantcompose);
  return nullptr;
}
// Callers use the row without testing it, so a keepsake must be of a kind that has one. Add keeps
// to this by looking the kind up first.
static Row<StdKeepsake> KindOf(const TKeepsake& keepsake) {
  return GetMetaData<StdKeepsake>(int(keepsake.KeepsakeStdID));
}

// The clearing message goes first, so that the list which follows starts from nothing.
static void TellAll(Room& room) {
  room.Send(SCM_KEEPSAKE_LIST_CLEAR);
  room.Tell(SCM_KEEPSAKE_LIST);
}
// A ship that carries none is answered too, with an empty message.
static void TellOf(Room& room, const TCSM_KEEPSAKE_INFO& ask) {
  for (const auto& keepsake : All(room))
    if (keepsake->WarshipStdID == ask.WarshipStdID) return room.Send(SCM_KEEPSAKE_INFO, {.Keepsake = keepsake});
  room.Send(SCM_KEEPSAKE_INFO, {});
}

// On ships

static void TakeOff(Room& room, std::uint32_t shipId) {
  // The link between ship and keepsake is held at both ends, and both are cleared here before the
  // ship is announced as empty. Where there is no ship, or she carries nothing, nothing is sent.
  const auto ship = WarshipOf(room, shipId);
  if (!ship || ToText(ship->KeepsakeSID).empty()) return;
  ship->KeepsakeSID = "";
  for (const auto& keepsake : All(room))
    if (keepsake->WarshipStdID == shipId) keepsake->WarshipStdID = 0;
  room.Send(SM_CHANGE_KEEPSAKE, {.StdWarshipID = shipId});
}
// Moves a keepsake as well as putting it on. If K is on ship A and ship B carries L, A is emptied,
// then B, and then K is tied to B. All tests stand before the first change, so a refusal leaves
// both ships as they were.
static void PutOn(Room& room, const PROTO_WARSHIP::TCM_CHANGE_KEEPSAKE& ask) {
  const auto ship = WarshipOf(room, ask.StdWarshipID);
  const auto keepsake = Find(room, ask.KeepsakeSID);
  if (!keepsake) return;
  const auto kind = KindOf(*keepsake);
  const auto row = FindMetaData<StdWarship>(int(ask.StdWarshipID));
  // A keepsake suits one named ship or a whole type of ships; either match is enough.
  const bool suits = row && (kind->ShipID == row->id || kind->KeepsakeType == row->type);
  if (!ship || ship->Rank == 0 || !suits) return RefuseKeepsake(room, eError_KeepsakeCantEquipWarship);
  // Must run while the keepsake still names its old ship; after the new number is written, that
  // ship could not be found from here.
  TakeOff(room, keepsake->WarshipStdID);
  TakeOff(room, ask.StdWarshipID);
  ship->KeepsakeSID = keepsake->KeepsakeID;
  keepsake->WarshipStdID = ask.StdWarshipID;
  room.Send(SM_CHANGE_KEEPSAKE, {.StdWarshipID = ask.StdWarshipID, .KeepsakeSID = keepsake->KeepsakeID});
}
static void Remove(Room& room, const PROTO_WARSHIP::TCM_DISCHANGE_KEEPSAKE& ask) { TakeOff(room, ask.StdWarshipID); }
// The ship's end of the link travels with her record, so just the keepsake's end is rewritten and
// told.
static void FollowShip(Room& room, std::uint32_t from, std::uint32_t to) {   // her record has its number
  for (const auto& keepsake : All(room))
    if (keepsake->WarshipStdID == from) {
      keepsake->WarshipStdID = to;
      room.Send(SCM_KEEPSAKE_INFO, {.Keepsake = keepsake});
    }
}
const Belongings kCarried{FollowShip};
// Rebuilds the ships' end of the link from the keepsakes' end. Without it TakeOff would find an
// empty KeepsakeSID and leave at once.
static void Match(Room& room) {   // the first state names ships at the keepsakes alone
  for (const auto& keepsake : All(room))
    if (const auto ship = WarshipOf(room, keepsake->WarshipStdID)) ship->KeepsakeSID = keepsake->KeepsakeID;
}

static void Switch(Room& room, const TCSM_KEEPSAKE_ACTIVE& ask) {
  const auto keepsake = Find(room, ask.KeepsakeID);
  if (!keepsake) return;
  // Switching needs a ship under the keepsake, for turning off as well as on.
  if (!keepsake->WarshipStdID) return RefuseKeepsake(room, eError_KeepsakeNotEquipCantActive);
  keepsake->IsActive = ask.IsActive;
  room.Send(SCM_KEEPSAKE_INFO, {.Keepsake = keepsake});
}
static void Lock(Room& room, const TCSM_KEEPSAKE_LOCK& ask) {
  const auto keepsake = Find(room, ask.KeepsakeID);
  if (!keepsake) return;
  keepsake->IsLock = ask.IsLock;
  room.Send(SCM_LOCK, {.Keepsake = keepsake});
}

// Properties: `Percent` tells how good each increment was, in hundredths of one per cent.

static void Improve(TSubProp& property, const StdKeepsakeProp& row) {
  // Both ends of the range can be drawn.
  const int gain = std::uniform_int_distribution<int>(int(row.StageMin1), int(row.StageMax3))(gChance);
  property.Value += gain;
  ++property.Num;
  // The share is measured against the highest gain and added up over the increments. With a
  // highest gain of 200, a gain of 150 adds 7500, that is 75 per cent; Percent divided by Num is
  // then the average.
  property.Percent += std::uint32_t(float(gain) * 10000 / row.StageMax3);
}
// Draws one new property from the kind's library and gives it its first increment. If nothing is
// left to draw, the keepsake stays as it is.
static void AddProperty(TKeepsake& keepsake) {
  const auto main = FindMetaData<StdKeepsakeProp>(int(keepsake.MainProp));
  const int library = KindOf(keepsake)->SubPropLibrary;
  List<Row<StdKeepsakeProp>> rows = RowsWhere<StdKeepsakeProp>([&](const StdKeepsakeProp& row) {
    // The main property is shut out by PropID, so no row of the same property may come up beside
    // it. Those already owned are shut out by row ID.
    return row.PropLibraryID == library && (!main || row.PropID != main->PropID) &&
           std::ranges::none_of(keepsake.SubPropS, [&](auto& own) { return int(own->PropStdID) == row.ID; });
  });
  if (rows.empty()) return;
  const auto row = Drawn(rows);
  TSubProp property{.PropStdID = std::uint32_t(row->ID)};
  Improve(property, *row);
  keepsake.SubPropS.push_back(property);
}
// Each rank brings either a new property or a further increment on an old one, depending on
// whether there is room for more.
static void AddRank(TKeepsake& keepsake, const StdKeepsakeRankLevel& row) {
  ++keepsake.Rank;
  // The smaller limit holds. If the rank allows 3 and the kind 4, a keepsake with 2 properties
  // gets a third, and one with 3 has one of them improved.
  const int most = std::min(row.SubPropNum, KindOf(keepsake)->MaxSubPropNum);
  // The test for an empty list keeps the draw below from having nothing to choose from.
  if (int(keepsake.SubPropS.size()) < most || keepsake.SubPropS.empty()) return AddProperty(keepsake);
  // Taken by reference, so that the increment lands on the keepsake's own property.
  auto& property = *Drawn(keepsake.SubPropS);
  Improve(property, *GetMetaData<StdKeepsakeProp>(int(property.PropStdID)));
}

// Raised

static Row<StdKeepsakeRankLevel> NextRankOf(const TKeepsake& keepsake) {
  // The row sought is that of the rank to be reached, not of the present one.
  return FirstRow<StdKeepsakeRankLevel>([&](const StdKeepsakeRankLevel& row) {
    return row.KeepsakeID == int(keepsake.KeepsakeStdID) && row.Rank == int(keepsake.Rank) + 1;
  });
}

// Raises to the target in one step: the prices of all levels between go on a single bill, so he
// gets the whole rise or none of it.
static void RaiseTo(Room& room, const Text& id, std::uint32_t level) {   // 0: the next one
  const auto keepsake = Find(room, id);
  if (!keepsake) return;
  const std::uint32_t target = level ? level : keepsake->Level + 1;
  if (int(target) > KindOf(*keepsake)->MaxLevel) return RefuseKeepsake(room, eError_KeepsakeTarLevelMoreThanMax);
  if (target <= keepsake->Level) return RefuseKeepsake(room, eError_KeepsakeTarLevel);
  Bill bill;
  for (int next = int(keepsake->Level) + 1; next <= int(target); ++next) {
    // A level's price stands under the level that is left. Going from 3 to 5 adds the prices of 3
    // and 4.
    const PriceTag price = PriceOfKeepsakeLevel(int(keepsake->KeepsakeStdID), next - 1);
    // One unknown price on the way refuses the whole rise, while nothing has been paid yet.
    if (!price.isKnown) return RefuseKeepsake(room, eError_KeepsakeLevelUpInvalid);
    Add(bill, price);
  }
  if (!PayBill(room, bill, RefuseKeepsake)) return;
  keepsake->Level = target;
  room.Send(SCM_LEVEL_UP, {.Keepsake = keepsake});
}
static void RaiseLevel(Room& room, const TCSM_KEEPSAKE_LEVEL_UP& ask) { RaiseTo(room, ask.KeepsakeID, 0); }
static void RaiseLevels(Room& room, const TCSM_KEEPSAKE_ONEKEY_LEVEL_UP& ask) {
  // 0 would mean "the next one" to RaiseTo, so a requested 0 becomes 1 and is judged as an
  // ordinary target.
  RaiseTo(room, ask.KeepsakeID, std::max(1u, ask.TarLevel));
}

// Unlike levels, ranks are paid for and told one by one. If he goes from 2 towards 5 and the third
// payment fails, he keeps rank 4. A target he has already reached passes the loop by without an
// answer.
static void RaiseRanks(Room& room, const Text& id, std::uint32_t target) {   // 0: the next one
  const auto keepsake = Find(room, id);
  if (!keepsake) return;
  if (!target) target = keepsake->Rank + 1;
  if (int(target) > KindOf(*keepsake)->MaxRank) return RefuseKeepsake(room, eError_KeepsakeRankMax);
  // Ten levels are needed for each rank, measured at the final target: rank 4 needs level 40 even
  // when the first step would need less.
  if (keepsake->Level < target * 10) return RefuseKeepsake(room, eError_KeepsakeLevelLow);
  while (keepsake->Rank < target) {
    const auto row = NextRankOf(*keepsake);
    Bill bill;
    // The row is looked up before the payment, so no money goes for a rank that cannot be given.
    if (!row) return RefuseKeepsake(room, eError_KeepsakeRankUpInvalid);
    Add(bill, PriceOfKeepsakeRank(int(keepsake->KeepsakeStdID), int(keepsake->Rank)));
    if (!PayBill(room, bill, RefuseKeepsake)) return;
    // AddRank raises the rank itself, which is what brings this loop to its end.
    AddRank(*keepsake, *row);
    room.Send(SCM_RANK_UP, {.Keepsake = keepsake});
  }
}
static void RaiseRank(Room& room, const TCSM_KEEPSAKE_RANK_UP& ask) { RaiseRanks(room, ask.KeepsakeID, 0); }
static void RaiseAllRanks(Room& room, const TCSM_KEEPSAKE_ONEKEY_RANK_UP& ask) {
  // As with levels, 0 is kept from meaning "the next one".
  RaiseRanks(room, ask.KeepsakeID, std::max(1u, ask.TarRank));
}

static void RaiseStar(Room& room, const TCSM_KEEPSAKE_STAR_UP& ask) {
  const auto keepsake = Find(room, ask.KeepsakeID);
  if (!keepsake) return;
  const PriceTag price = PriceOfKeepsakeStar(int(keepsake->KeepsakeStdID), int(keepsake->Star));
  // A star without a known price is taken as the end of the ladder.
  if (!price.isKnown) return RefuseKeepsake(room, eError_KeepsakeStarMax);
  Bill bill;
  Add(bill, price);
  if (!PayBill(room, bill, RefuseKeepsake)) return;
  ++keepsake->Star;
  room.Send(SCM_STAR_UP, {.Keepsake = keepsake});
}

// Refined

static Ref<TSubProp> Refined(const TSubProp& before) {
  // Works out one attempt without touching the property it was given. A failure adds to Lucky; a
  // success raises the value and sets Lucky back to 0.
  const auto row = GetMetaData<StdKeepsakeProp>(int(before.PropStdID));
  const auto bands = GetMetaData<StdKeepsakeRefine>(row->RefineID);
  const auto from = GetPropertyList<std::int32_t>(bands, "AtttPercentMin"),
             to = GetPropertyList<std::int32_t>(bands, "AtttPercentMax"),
             rates = GetPropertyList<std::int32_t>(bands, "SuccessRate");
  // The average quality of the increments so far: a Percent of 15000 over 2 increments gives 7500.
  // The lower bound of 1 avoids dividing by zero.
  const int reached = int(before.Percent / std::max(1u, before.Num));
  // Enough failures make success certain, since the draw below never goes above 9999. Otherwise
  // the rate starts at 0, and a quality outside every band cannot succeed.
  int rate = int(before.Lucky) >= row->MaxLuckyCount ? 10000 : 0;
  for (std::size_t i = 0; i < from.size(); ++i)
    if (from[i] <= reached && reached < to[i]) rate = std::max(rate, rates[i]);
  Ref<TSubProp> after = before;
  // 0 tells of a failure; a success sets 1 or 2 further down.
  after->CriticalTime = 0;
  // With a rate of 2500, draws from 0 to 2499 succeed.
  if (int(gChance() % 10000) >= rate) {
    ++after->Lucky;
    return after;
  }
  const float most = row->StageMax3 * float(before.Num);
  after->Lucky = 0;
  // One success in six counts double.
  after->CriticalTime = gChance() % 6 == 0 ? 2 : 1;
  // A success adds a tenth of the highest gain, at least 1, up to the most that its increments
  // could give. With a highest gain of 200, 2 increments and a value of 370, a double success
  // would make 410 and is held at 400.
  after->Value = std::min(int(most), before.Value + std::max(1, int(row->StageMax3 / 10)) * int(after->CriticalTime));
  // Reckoned anew from the whole value, so that the two stay in step: 400 against 200 gives 20000,
  // an average of 10000 for 2 increments.
  after->Percent = std::uint32_t(float(after->Value) * 10000 / row->StageMax3);
  return after;
}
// Refines the chosen properties for one common payment. The price is multiplied by their number,
// and he pays whether the attempts succeed or fail, so everything that could refuse him is tested
// before the bill.
static void Refine(Room& room, const TCSM_KEEPSAKE_REFINE& ask) {
  const auto keepsake = Find(room, ask.KeepsakeID);
  if (!keepsake) return;
  const auto kind = KindOf(*keepsake);
  const auto price = FindMetaData<StdKeepsakeRefineConsume>(kind->RefineConsumeID);
  const auto count = std::uint32_t(ask.PropStdID.size());
  if (!price || kind->IsCanRefine != 1) return RefuseKeepsake(room, eError_KeepsakeCantRefine);
  if (!count) return RefuseKeepsake(room, eError_KeepsakeUnSelectSubProp);
  if (int(count) > kind->RefinePropMaxNum) return RefuseKeepsake(room, eError_KeepsakeRefineSubPropLimit);
  List<Ref<TSubProp>> chosen;
  for (const auto& property : keepsake->SubPropS)
    if (ask.PropStdID.Contains(property->PropStdID)) chosen.push_back(property);
  // This catches properties he lacks and also ones named twice: a request for 7 and 7 has a count
  // of 2 but finds a single property.
  if (chosen.size() != count) return RefuseKeepsake(room, eError_KeepsakeDontHaveSelectSubProp);
  // One full property among those chosen refuses the whole request, as paying for it could bring
  // no gain.
  for (const auto& property : chosen)
    if (float(property->Value) >=
        GetMetaData<StdKeepsakeProp>(int(property->PropStdID))->StageMax3 * float(property->Num))
      return RefuseKeepsake(room, eError_KeepsakeFullPercentSubProp);
  const auto polish = ItemOfKind(room, std::uint32_t(price->ItemID));
  // The stock must cover all the chosen properties. At 3 items each, 5 in stock are too few for 2
  // of them.
  const bool isLacking = !polish || polish->Count < std::uint32_t(price->ItemNum) * count;
  Bill bill;
  // The substitute currency then replaces the whole normal price, not just the items that are
  // short. Where no substitute is allowed, the normal bill is made out and left to PayBill.
  if (isLacking && price->IsLackConsumeOther == 1)
    bill.money[std::uint32_t(price->LackConsumeType)] = std::uint32_t(price->LackConsumeNum) * count;
  else
    bill = {.money = {{std::uint32_t(price->CurrencyType), std::uint32_t(price->CurrencyNum) * count}},
            .items = {{std::uint32_t(price->ItemID), std::uint32_t(price->ItemNum) * count}}};
  if (!PayBill(room, bill, RefuseKeepsake)) return;
  TSCM_KEEPSAKE_REFINE answer{.KeepsakeID = keepsake->KeepsakeID};
  for (const auto& property : chosen) {
    // The same result goes into the answer and back into the keepsake, so what he is shown is what
    // he has.
    answer.SubProps.push_back(Refined(*property));
    *property = *answer.SubProps.back();
  }
  room.Send(SCM_KEEPSAKE_REFINE, answer);
}

// Handed on, and broken up

// Of two with equal ranks, the properties of the one that was refined further are kept.
static auto GrowthOf(const TKeepsake& keepsake) {
  // The tuple compares in order: rank first, then the rarity of the properties, and their summed
  // Percent only when both are equal.
  int rare = 0;
  std::uint32_t refined = 0;
  for (const auto& property : keepsake.SubPropS) {
    rare += GetMetaData<StdKeepsakeProp>(int(property->PropStdID))->RareProp;
    refined += property->Percent;
  }
  return std::tuple(keepsake.Rank, rare, refined);
}
// Takes the set of the better grown one, and in it swaps any property for the other's if that is
// larger in size, whatever its sign. With A 50 and B 30 against B 40 and C 90, the result is A 50
// and B 40; C is lost. On a tie the first argument wins.
static List<Ref<TSubProp>> BestOf(const TKeepsake& one, const TKeepsake& other) {
  const bool isFirst = GrowthOf(one) >= GrowthOf(other);
  const auto& weaker = isFirst ? other : one;
  List<Ref<TSubProp>> best = isFirst ? one.SubPropS : other.SubPropS;
  for (auto& property : best)
    if (const auto same = FindBy(weaker.SubPropS, &TSubProp::PropStdID, property->PropStdID);
        same && std::abs(same->Value) > std::abs(property->Value))
      property = same;
  return best;
}
static void Inherit(Room& room, const TCSM_KEEPSAKE_INHERIT& ask) {
  // The target is looked up only when the source was found, so two wrong ids bring one error.
  const auto source = Find(room, ask.SrcKeepsakeID), target = source ? Find(room, ask.TarKeepsakeID) : nullptr;
  if (!source || !target) return;
  const auto kind = KindOf(*source);
  if (source == target) return RefuseKeepsake(room, eError_KeepsakeSameCantInherit);
  if (source->KeepsakeStdID != target->KeepsakeStdID) return RefuseKeepsake(room, eError_KeepsakeNotSameCantInherit);
  if (source->IsLock) return RefuseKeepsake(room, eError_KeepsakeLockCantInherit);
  if (source->WarshipStdID) return RefuseKeepsake(room, eError_KeepsakeEquipCantInherit);
  // It is enough that the source is ahead in star, rank or level; it need not be ahead in all
  // three.
  if (source->Star <= target->Star && source->Rank <= target->Rank && source->Level <= target->Level)
    return RefuseKeepsake(room, eError_KeepsakeInheritTarGreaterThanSrc);
  Bill bill;
  Add(bill, PriceOfInheriting(*kind));
  if (!PayBill(room, bill, RefuseKeepsake)) return;
  // This has to come before the rank is raised. GrowthOf compares ranks first, so a target already
  // lifted to the source's rank would no longer lose to it by rank.
  target->SubPropS = BestOf(*target, *source);
  target->Star = std::max(target->Star, source->Star);
  target->Rank = std::max(target->Rank, source->Rank);
  target->Level = std::max(target->Level, source->Level);
  // The list lets go of the source here, but the local reference keeps it alive for the messages
  // below.
  std::erase(All(room), source);
  room.Send(SCM_KEEPSAKE_INFO, {.Keepsake = target});
  room.Send(SCM_REMOVE_KEEPSAKE, {.KeepsakeID = source->KeepsakeID});
  room.Send(SCM_INHERIT_SUCCESS, {.KeepsakeID = target->KeepsakeID});
}

static void GiveFor(Room& room, const TKeepsake& keepsake) {
  const auto kind = KindOf(keepsake);
  const int star = int(keepsake.Star), rank = int(keepsake.Rank);
  // What the stars give back stands in numbered columns of the kind; a count of 0 gives nothing.
  if (const int count = NumberedColumn(kind, "DecomgetItemNum", star); count > 0)
    Give(room, std::uint32_t(NumberedColumn(kind, "DecomgetItemID", star)), std::uint32_t(count));
  // Every row of this group is given, whereas of the group for luck one row at most is drawn.
  for (const auto& drop : RowsWhere(&StdKeepsakeDecomDrop::DropGroupId, NumberedColumn(kind, "FixDropID", rank)))
    Give(room, std::uint32_t(drop->ItemID), std::uint32_t(drop->ItemNum));
  const int possible = NumberedColumn(kind, "RandomDropID", rank);
  const auto luck = Draw<StdKeepsakeDecomDrop>("weight", [&](auto& drop) { return drop.DropGroupId == possible; });
  // Even a drawn row is handed over only half the time.
  if (luck && gChance() % 2) Give(room, std::uint32_t(luck->ItemID), std::uint32_t(luck->ItemNum));
}
// Checks and gathers everything first, and removes and rewards afterwards. One locked or worn
// keepsake in the request therefore stops it before any has gone.
static void Break(Room& room, const TCSM_KEEPSAKE_DECOMPOSE& ask) {
  constexpr std::size_t kMost = 5;
  List<Ref<TKeepsake>> going;
  if (ask.KeepsakeIDs.size() > kMost) return RefuseKeepsake(room, eError_KeepsakeMaxDecomposeNum);
  if (ask.KeepsakeIDs.empty()) return RefuseKeepsake(room, eError_KeepsakeNotHaveCantcompose);
  for (const auto& id : ask.KeepsakeIDs) {
    const auto keepsake = Find(room, id);
    if (!keepsake) return;
    if (keepsake->IsLock) return RefuseKeepsake(room, eError_KeepsakeLockCantDecompose);
    if (keepsake->WarshipStdID) return RefuseKeepsake(room, eError_KeepsakeEquipCantDecompose);
    // A keepsake named twice is broken up, and paid for, once.
    if (!going.Contains(keepsake)) going.push_back(keepsake);
  }
  for (const auto& keepsake : going) {
    std::erase(All(room), keepsake);
    room.Send(SCM_REMOVE_KEEPSAKE, {.KeepsakeID = keepsake->KeepsakeID});
    GiveFor(room, *keepsake);
  }
}

// Earned

const NumberName kKeepsakesMade{"keepsakes"};
// Makes a keepsake at its kind's lowest star, rank and level and tells him of it. An unknown kind
// makes nothing.
static void Add(Room& room, int kindId) {
  const auto kind = FindMetaData<StdKeepsake>(kindId);
  if (!kind) return;
  const auto mains = RowsWhere(&StdKeepsakeProp::PropLibraryID, kind->MainPropLibrary);
  Ref<TKeepsake> keepsake = TKeepsake{.KeepsakeID = Format("keepsake-{0}", ++room.Number(kKeepsakesMade)),
                                      .KeepsakeStdID = std::uint32_t(kindId),
                                      .Star = std::uint32_t(kind->MinStar),
                                      .Rank = std::uint32_t(kind->MinRank),
                                      .Level = std::uint32_t(kind->MinLevel)};
  // Drawn before the other properties, because AddProperty has to know the main one to leave it
  // out.
  if (!mains.empty()) keepsake->MainProp = std::uint32_t(Drawn(mains)->ID);
  for (int i = 0; i < kind->InitialSubPropNum; ++i) AddProperty(*keepsake);
  All(room).push_back(keepsake);
  room.Send(SCM_APPEND_KEEPSAKE, {.Keepsake = keepsake});
}
// The item names the kind of keepsake in its parameter; a count of 3 makes three, each with its
// own id and its own draws.
static bool AddGoods(Room& room, const StdItem_Stuff& item, std::uint32_t count) {
  for (; count > 0; --count) Add(room, item.item_to_xxx_param1);
  return true;
}
constexpr int kKeepsakeItems = 66;   // item_type
const Goods kGoods{kKeepsakeItems, AddGoods};

// Count moves a ship's keepsake from Running to Done, and Reward from Done to Over. Nothing here
// leads back.
enum : std::uint32_t { Running, Done, Over };
// The numbers are the ids of the rows in StdKeepsakeParam, so their order must not change.
enum Setting { FreeRefreshes = 1, AllRefreshes, RefreshCurrency, RefreshPrice };
static std::uint32_t Get(Setting setting) { return std::uint32_t(GetMetaData<StdKeepsakeParam>(setting)->Value); }

static void DrawTask(TSCM_TASK_INFO& info) {
  constexpr int kSource = 17;   // src
  // The present task is left out, so a refresh cannot bring the same one again.
  const auto task =
      Draw<StdTaskManage>("Weight", [&](auto& row) { return row.src == kSource && row.protoID != int(info.TaskID); });
  // 0 means that there is no task, and lets TaskOf try another draw when it is next asked.
  info.TaskID = task ? std::uint32_t(task->protoID) : 0;
  info.TaskProgress = 0;
  info.IsRandom = true;
}
// The first task of a ship is drawn when she is first asked about. A ship without a row in
// StdKeepsakeTask keeps TaskID 0.
static TSCM_TASK_INFO& TaskOf(Room& room, std::uint32_t ship) {
  auto& info = room.Kept(SCM_TASK_INFO, ship);
  info.WarshipStdID = ship;
  if (!info.TaskID && FindMetaData<StdKeepsakeTask>(int(ship))) DrawTask(info);
  return info;
}
static void TellTask(Room& room, const TCSM_TASK_INFO& ask) {
  auto& info = TaskOf(room, ask.WarshipStdID);
  // Sets the old progress level with the present one before the answer goes out, so both read the
  // same in it.
  if (ask.CheckType == 1) info.LastKeepsakeProgress = info.KeepsakeProgress;
  room.Send(SCM_TASK_INFO, info);
}
static void ChangeTask(Room& room, const TCSM_FRESH_TASK& ask) {
  auto& info = TaskOf(room, ask.WarshipStdID);
  if (info.KeepsakeStatus != Running) return RefuseKeepsake(room, eError_KeepsakeTaskFinishCantFresh);
  // Free and paid refreshes share one count. With 1 free and 3 in all, the first costs nothing,
  // the next two are paid for, and the fourth is refused.
  if (info.FreshTaskNum >= Get(AllRefreshes)) return RefuseKeepsake(room, eError_KeepsakeFreshTaskLimit);
  if (info.FreshTaskNum >= Get(FreeRefreshes) && !Pay(room, Get(RefreshCurrency), Get(RefreshPrice))) return;
  ++info.FreshTaskNum;
  DrawTask(info);
  room.Send(SCM_TASK_INFO, info);
}
static void Reward(Room& room, const TCSM_GET_TASK_REWARD& ask) {
  auto& info = TaskOf(room, ask.WarshipStdID);
  const auto kind = FirstRow(&StdKeepsake::ShipID, int(ask.WarshipStdID));
  if (info.KeepsakeStatus != Done || !kind) return RefuseKeepsake(room, eError_KeepsakeTaskFinishCantReward);
  // Set before the keepsake is made, so a second request is refused.
  info.KeepsakeStatus = Over;
  room.Send(SCM_TASK_INFO, info);
  Add(room, kind->ID);
}
// One deed counts for every ship whose running task has this goal. The records are read directly
// and not through TaskOf, so a ship nobody has asked about has no task yet and gains nothing.
static void Count(Room& room, Goal goal, std::uint32_t count) {
  for (const auto& [ship, way] : GetMetaDataMap<StdKeepsakeTask>()) {
    auto& info = room.Kept(SCM_TASK_INFO, ship);
    const auto task = info.TaskID ? FindMetaData<StdTaskManage>(int(info.TaskID)) : Row<StdTaskManage>();
    if (!task || info.KeepsakeStatus != Running || task->completeCondition != int(goal)) continue;
    info.TaskProgress = CountOn(goal, info.TaskProgress, count, std::uint32_t(task->ConditionP1));
    // Finishing a task moves the keepsake one step on. Below the total a new task is drawn from 0,
    // and nothing is carried over; at the total the last task stays as it ended and the reward can
    // be fetched.
    if (int(info.TaskProgress) >= task->ConditionP1) {
      ++info.KeepsakeProgress;
      if (int(info.KeepsakeProgress) >= way->TotalTaskNum)
        info.KeepsakeStatus = Done;
      else
        DrawTask(info);
    }
    room.Send(SCM_TASK_INFO, info);
  }
}
const Deeds kDeeds{Count};
// Only the count of refreshes starts again; the task and its progress go on.
static void Renew(Room& room) {
  for (const auto& [ship, way] : GetMetaDataMap<StdKeepsakeTask>()) room.Kept(SCM_TASK_INFO, ship).FreshTaskNum = 0;
}

const Answers kKeepsakes{{CSM_KEEPSAKE_LIST, TellAll},
                         {CSM_KEEPSAKE_INFO, TellOf},
                         {CSM_KEEPSAKE_ACTIVE, Switch},
                         {CSM_KEEPSAKE_LOCK, Lock},
                         {CSM_KEEPSAKE_LEVEL_UP, RaiseLevel},
                         {CSM_KEEPSAKE_ONEKEY_LEVEL_UP, RaiseLevels},
                         {CSM_KEEPSAKE_RANK_UP, RaiseRank},
                         {CSM_KEEPSAKE_ONEKEY_RANK_UP, RaiseAllRanks},
                         {CSM_KEEPSAKE_STAR_UP, RaiseStar},
                         {CSM_KEEPSAKE_REFINE, Refine},
                         {CSM_KEEPSAKE_INHERIT, Inherit},
                         {CSM_KEEPSAKE_DECOMPOSE, Break},
                         {CSM_TASK_INFO, TellTask},
                         {CSM_FRESH_TASK, ChangeTask},
                         {CSM_GET_TASK_REWARD, Reward},
                         {PROTO_WARSHIP::CM_CHANGE_KEEPSAKE, PutOn},
                         {PROTO_WARSHIP::CM_DISCHANGE_KEEPSAKE, Remove}};
// Match must have run before a keepsake named in the first state can be taken off its ship.
const Events kMornings{{FirstLogin, Match}, {EachMorning, Renew}};
}
