// Cargoes on offer, and convoys that come home while nobody looks.
#include "tools/standin/servers/topics/worldmap/convoys.h"

#include "data/global/records.h"
#include "data/prices/shops.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSLGCargo.h"
#include "tables/StdSLGEscortLevel.h"
#include "tables/StdSLGEscortParam.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/worldmap/war.h"
#include "tools/standin/servers/world/attempts.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/works.h"
using namespace PROTO_ERROR;
using namespace PROTO_SOCIAL_SLG_ESCORT;

namespace standin {
// Carries a captain's convoys from the offer of cargoes to the reward. Three messages kept in his
// room hold the state: SCM_ESCORT_CARGOLIST the offers, SCM_ESCORT_LIST the convoys and
// SCM_ESCORT_INFO the day's counts. SetSail turns an offer into a convoy, SailOn brings it home
// once its time is up, and Claim pays out and removes it. EscortingNum is worked out only in
// TellEscortsToday, so whatever starts or ends a convoy has to call that before SetSail checks the
// limit again.
static Row<StdSLGEscortParam> ConvoyRules() { return GetMetaData<StdSLGEscortParam>(1); }
void TellEscortsToday(Room& captain) {
  auto& today = captain.Kept(SCM_ESCORT_INFO);
  today.EscortMaxNumToday = Raised(captain, Boost::Escorts, std::uint32_t(ConvoyRules()->DailyEscortTimes));
  today.PlunderMaxNumToday = std::uint32_t(ConvoyRules()->DailyPlunderTimes) + today.BuyPlunderNumToday;
  // Counted afresh from the list, so convoys that have come home but are not yet claimed take up
  // no place.
  today.EscortingNum = 0;
  for (const auto& convoy : captain.Kept(SCM_ESCORT_LIST).EscortList)
    today.EscortingNum += convoy->Status == EEscorting;
  captain.Send(SCM_ESCORT_INFO, today);
}
static void BeginConvoyDay(Room& captain) {
  auto& today = captain.Kept(SCM_ESCORT_INFO);
  // This needs yesterday's PlunderNumToday, so it has to come before the counts are cleared below.
  today.BuyPlunderNumToday =
      LeftOfBought(today.BuyPlunderNumToday, std::uint32_t(ConvoyRules()->DailyPlunderTimes), today.PlunderNumToday);
  // EscortingNum is left alone: convoys under way sail on through the morning.
  today.FreshCargoNumToday = today.FreshEscortNumToday = today.EscortNumToday = today.PlunderNumToday = 0;
}
static void TellConvoys(Room& captain) { captain.Send(SCM_ESCORT_LIST, captain.Kept(SCM_ESCORT_LIST)); }

// Draws by the Probability column among the rows of one pool; 0 means that the pool gave nothing.
std::uint32_t CargoFrom(int pool) {
  const auto cargo = Draw<StdSLGCargo>("Probability", [&](const StdSLGCargo& row) { return row.PoolId == pool; });
  return cargo ? std::uint32_t(cargo->id) : 0;
}
static Ref<TCargo> NewCargo(std::uint32_t place) {   // null: there is none
  const auto level = Draw<StdSLGEscortLevel>("Probability", [](const auto&) { return true; });
  if (!level) return nullptr;
  // The level decides everything else: both cargoes come from its own two pools, and the time from
  // its CostTimes.
  return TCargo{.CargoIndexId = place,
                .EscortCargoStdId = CargoFrom(level->CargoPool),
                .CompleteCargoStdId = CargoFrom(level->CompletePool),
                .CargoLevel = std::uint32_t(level->Level),
                .EscortTime = std::uint32_t(level->CostTimes)};
}
static void OfferCargoes(Room& captain) {
  auto& offers = captain.Kept(SCM_ESCORT_CARGOLIST).CargoList;
  offers.clear();
  for (int i = 1; i <= ConvoyRules()->RefreshEscortNum; ++i)
    if (const auto cargo = NewCargo(std::uint32_t(i))) offers.push_back(cargo);
}
static void TellCargoes(Room& captain) {
  // An empty list means that nothing has been offered yet, so the first question fills it and
  // later ones see the same cargoes.
  if (captain.Kept(SCM_ESCORT_CARGOLIST).CargoList.empty()) OfferCargoes(captain);
  captain.Send(SCM_ESCORT_CARGOLIST, captain.Kept(SCM_ESCORT_CARGOLIST));
}
static void OtherCargoes(Room& captain) {
  auto& done = captain.Kept(SCM_ESCORT_INFO).FreshCargoNumToday;
  Bill bill;
  // The price depends on how many refreshes he has had today, so it is taken before the count goes
  // up. If he can't pay, count and offers stay as they were.
  Add(bill, PriceOfCargoes(*ConvoyRules(), int(done)));
  if (!PayBill(captain, bill, Refuse)) return;
  ++done;
  OfferCargoes(captain);
  TellEscortsToday(captain);
  TellCargoes(captain);
}

// On the map a refresh takes money; a manifest brings one from the storage.
static void UseManifest(Room& captain, const StdItem_Stuff& manifest, std::uint32_t count) {
  // One manifest is enough for a refresh, so the others go back: of five used at once, four
  // return. FreshCargoNumToday isn't touched, so the next refresh for money costs no more than
  // before.
  if (count > 1) Give(captain, std::uint32_t(manifest.id), count - 1, Telling::Silently);
  OfferCargoes(captain);
  TellCargoes(captain);
}
constexpr int kManifest = 1600014;
const Uses kManifests{kManifest, UseManifest};

void RefuseConvoy(Room& captain, std::uint32_t why) { captain.Send(SCM_ESCORT_ERROR, {.Error = why}); }

// Counts up with each convoy and isn't cleared in the morning, so ids such as convoy-12 don't come
// twice in his list.
const NumberName kConvoysSent{"convoys"};
// All refusals come before the first change, so a refused captain loses neither his offer nor one
// of the day's escorts.
static void SetSail(Room& captain, const TCSM_ESCORT_CARGO& ask) {
  auto& today = captain.Kept(SCM_ESCORT_INFO);
  auto& offers = captain.Kept(SCM_ESCORT_CARGOLIST).CargoList;
  const auto cargo = FindBy(offers, &TCargo::CargoIndexId, ask.CargoIndexId);
  if (!cargo) return RefuseConvoy(captain, eError_SLG_Escort_InvalidCargo);
  // The limit is worked out again with his boosts, because EscortMaxNumToday is only as fresh as
  // the last TellEscortsToday.
  if (today.EscortNumToday >= Raised(captain, Boost::Escorts, std::uint32_t(ConvoyRules()->DailyEscortTimes)))
    return RefuseConvoy(captain, eError_SLG_Escort_EscortNumMax);
  if (int(today.EscortingNum) >= ConvoyRules()->SimultaneousEscortNum)
    return RefuseConvoy(captain, eError_SLG_Escort_EscortingNumMax);
  ++today.EscortNumToday;
  // RestTime is the moment of arrival, not a duration: sailing at 10000 with 3600 seconds left
  // after boosts gives 13600.
  captain.Kept(SCM_ESCORT_LIST)
      .EscortList.push_back(
          TEscort{.EscortId = Format("convoy-{0}", ++captain.Number(kConvoysSent)),
                  .CargoStdId = cargo->EscortCargoStdId,
                  .CompleteCargoStdId = cargo->CompleteCargoStdId,
                  .CargoLevel = cargo->CargoLevel,
                  .RestTime = std::uint32_t(captain.time()) + Lowered(captain, Boost::EscortTime, cargo->EscortTime),
                  .Status = EEscorting});
  // Sent before the offer is overwritten below, since cargo points into the list of offers itself.
  captain.Send(SCM_ESCORT_START, {.CargoStdId = cargo->EscortCargoStdId});
  std::uint32_t last = 0;   // a second touch on the same cargo doesn't mean the next one
  for (const auto& offer : offers) last = std::max(last, offer->CargoIndexId);
  // The new offer takes the old one's position but a number above all others. With offers 1, 2 and
  // 3, taking 2 leaves 1, 4 and 3, and asking for 2 again is refused as an invalid cargo.
  if (const auto next = NewCargo(last + 1)) *cargo = *next;   // he may have paid for the others
  TellConvoys(captain);
  TellEscortsToday(captain);
  TellCargoes(captain);
}
// Measured against the full time in the table, not the time lowered by boosts. With CostTimes 3600
// and a voyage of 3000 seconds, this turns true after 1200, when 1800 are left.
static bool IsHalfway(Room& captain, const TEscort& convoy) {
  const auto level = FindMetaData<StdSLGEscortLevel>(convoy.CargoLevel);
  return level && convoy.RestTime <= captain.time() + level->CostTimes / 2;
}
static void SailOn(Room& captain) {
  for (const auto& convoy : captain.Kept(SCM_ESCORT_LIST).EscortList) {
    if (convoy->Status != EEscorting) continue;
    // An empty ShowInfos marks a convoy that hasn't been spied on; as long as it stays empty, this
    // is tried again on each run. A convoy that is already due passes here too, and then comes
    // home in the same run.
    if (convoy->ShowInfos.empty() && IsHalfway(captain, *convoy)) {
      SpyOnHisConvoy(captain, *convoy);
      captain.Send(SCM_ESCORT_UPDATE, {.EscortList = convoy});
    }
    if (convoy->RestTime > captain.time()) continue;
    // The status changes before TellEscortsToday counts, so the place is free at once. The update
    // goes out after the raid and so carries what the raid changed.
    convoy->Status = EEscortComplete;
    RaidHisConvoy(captain, *convoy);
    captain.Send(SCM_ESCORT_UPDATE, {.EscortList = convoy});
    TellEscortsToday(captain);
  }
}
// Only the times are handed over here; a convoy that is due afterwards is brought home by the next
// run of SailOn.
const Works kSailing{[](Room& captain, const Sooner& sooner) {
  for (const auto& convoy : captain.Kept(SCM_ESCORT_LIST).EscortList) sooner(convoy->RestTime);
  TellConvoys(captain);
}};
static void Hurry(Room& captain, const TCSM_ESCORT_FAST_COMPLETE& ask) {
  const auto convoy = FindBy(captain.Kept(SCM_ESCORT_LIST).EscortList, &TEscort::EscortId, ask.EscortId);
  const auto level = convoy ? FindMetaData<StdSLGEscortLevel>(convoy->CargoLevel) : Row<StdSLGEscortLevel>();
  // An unknown convoy leaves level empty, so its status isn't read. Unknown and finished convoys
  // get the same refusal.
  if (!level || convoy->Status != EEscorting) return RefuseConvoy(captain, eError_SLG_Escort_Complete);
  if (!Pay(captain, std::uint32_t(level->CostID1), std::uint32_t(level->Num1))) return;
  // Arrival now makes SailOn finish it through the usual path, raid included. The price is the
  // same however little time was left.
  convoy->RestTime = std::uint32_t(captain.time());
  SailOn(captain);
}
static void Unload(Room& captain, std::uint32_t cargo, std::initializer_list<Boost> boosts, bool isHalfLost = false) {
  const auto row = FindMetaData<StdSLGCargo>(cargo);
  const auto items = GetPropertyList<std::int32_t>(row, "ItemId"),
             counts = GetPropertyList<std::int32_t>(row, "ItemNum");
  for (std::size_t i = 0; i < items.size(); ++i) {
    // Half is lost before the boosts, and rounded down: 7 become 3, and a single one becomes
    // nothing. Each boost then works on the result of the one before.
    std::uint32_t count = std::uint32_t(std::max(counts[i], 0)) / (isHalfLost ? 2 : 1);
    for (const Boost kind : boosts) count = Raised(captain, kind, count);
    if (items[i] > 0 && count) Give(captain, std::uint32_t(items[i]), count);
  }
}
static void Claim(Room& captain, const TCSM_ESCORT_GET_REWARD& ask) {
  auto& convoys = captain.Kept(SCM_ESCORT_LIST).EscortList;
  const auto convoy = FindBy(convoys, &TEscort::EscortId, ask.EscortId);
  // A claimed convoy is gone from the list, so an id that isn't found counts as already rewarded.
  if (!convoy) return RefuseConvoy(captain, eError_SLG_Escort_GotReward);
  if (convoy->Status != EEscortComplete) return RefuseConvoy(captain, eError_SLG_Escort_CargoIsEscorting);
  constexpr std::uint32_t kMerit = 5;   // for each grade of the cargo
  const bool wasRaided = convoy->BePlunderNum != 0;
  Unload(captain, convoy->CargoStdId, {Boost::Cargo}, wasRaided);
  // A raid halves only the first cargo; the second is paid whole, with RaidedPay on top.
  if (wasRaided)
    Unload(captain, convoy->CompleteCargoStdId, {Boost::EscortPay, Boost::RaidedPay});
  else
    Unload(captain, convoy->CompleteCargoStdId, {Boost::EscortPay});
  // A cargo of level 4 brings 20.
  EarnMerit(captain, kMerit * convoy->CargoLevel);
  // Removed only once everything has been paid out; after this, a second claim is refused.
  RemoveBy(convoys, &TEscort::EscortId, ask.EscortId);
  captain.Send(SCM_ESCORT_GET_REWARD_SUCCESS, {});
  TellConvoys(captain);
}

const Events kConvoyEvents{{EachSecond, SailOn}, {EachMorning, BeginConvoyDay}};
const Answers kConvoys{{CSM_ESCORT_INFO, TellEscortsToday},
                       {CSM_ESCORT_LIST, TellConvoys},
                       {CSM_ESCORT_SEARCH_CARGO, OtherCargoes},
                       {CSM_ESCORT_SEARCH_CARGOLIST, TellCargoes},
                       {CSM_ESCORT_CARGO, SetSail},
                       {CSM_ESCORT_FAST_COMPLETE, Hurry},
                       {CSM_ESCORT_GET_REWARD, Claim}};
}
