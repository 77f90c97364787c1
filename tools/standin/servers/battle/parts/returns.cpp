/*
 * Decides when a sunk ship comes back and what that costs. OnSunk sets two times for her, one for
 * the return by itself and one from which a free call works, and makes the offer that fits the
 * battle. Step raises those whose time has come, while OnCall and OnBossCall do it earlier, for a
 * price where the mode asks one. OnRaised then drops the wait, so an entry in mWaits means that
 * the ship is still down.
 */
#include "tools/standin/servers/battle/parts/returns.h"

#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/WARSHIP.h"
#include "tables/StdWorldBossResurgence.h"
#include "tools/standin/servers/battle/parts/storeys.h"
#include "tools/standin/servers/battle/taken.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;
using PROTO_FLEET_CLANWARS::SM_CLANWARS_SUPPORCOUNT;

namespace standin {
// kForGood is a wait longer than a battle, so such a ship still has an entry in mWaits and can be
// raised by a purchase.
constexpr double kBackAfter = 15, kMayCall = 5, kGhostRests = 8, kAgainstBoss = 60, kForGood = 1e9;   // seconds
constexpr int kMostBought = 5;   // returns, before towers and against a boss

const Words kReturns{{CM_RELIVE, &Returns::OnCall}, {CM_RELIVE_WORLDBOSS, &Returns::OnBossCall}};

bool Returns::IsWar() const {
  // The area is needed as well as the kind, since its row holds the prices of the supports.
  return mBattle.wishes.area && mBattle.wishes.kind == PROTO_BATTLE_MANAGER::EMatch_Type_ClanWars;
}
bool Returns::IsOfTowers() const {
  return mBattle.wishes.mode == emBattleType_Moba || mBattle.wishes.mode == emBattleType_MobaPVE;
}

double Returns::SecondsFor(const Ship& ship) {
  const std::uint32_t mode = mBattle.wishes.mode;
  const SeaCaptain* captain = mBattle.CaptainOf(ship.index);
  const bool hasPurse = captain && captain->home;
  // In this mode the ships of camp 2 don't return.
  const bool isOfWaves = mode == emBattleType_MobaPVE && ship.camp == 2;
  // The order of the cases matters: these ships stay down in each mode, so they come before the
  // modes.
  if (ship.IsTower() || ship.isSummoned || isOfWaves) return kForGood;
  // Ships without a captain's purse don't return by themselves here; a captain must buy them back.
  if (mode == emBattleType_WorldBoss) return hasPurse ? kAgainstBoss : kForGood;
  if (mBattle.IsToTheEnd()) return kForGood;
  if (mode == emBattleType_Zombie) return kGhostRests;
  // Without a support left he waits for good, unless he calls and buys one.
  if (hasPurse && IsWar() && !Room(*captain->home).Kept(SM_CLANWARS_SUPPORCOUNT).supportcount) return kForGood;
  return kBackAfter;
}

void Returns::OnSunk(Ship& victim, Ship*) {
  const double seconds = SecondsFor(victim);
  // Sunk at 100 with the usual wait, she may be called from 105 and is back by herself at 115.
  mWaits[victim.index] = {mSea.now + seconds, mSea.now + kMayCall};
  const bool mayBuyHelpers = mBattle.wishes.mode == emBattleType_WorldBoss;   // also while he fights on
  // Every captain whose ship is down gets his offer anew, not just the victim's. Against the boss
  // those afloat get it too, as the number of sunk helpers may have changed.
  for (const SeaCaptain& captain : mBattle.Captains())
    if (const Ship* own = mSea.Find(captain.index); own && (!own->IsAfloat() || (captain.home && mayBuyHelpers)))
      Offer(captain, *own);
}
void Returns::TellState(const SeaCaptain& captain) {
  const Ship* ship = mSea.Find(captain.index);
  // In a war it is told to ships afloat as well, since the offer begins with the number of
  // supports.
  if (ship && (IsWar() || !ship->IsAfloat())) Offer(captain, *ship);
}

void Returns::OnRaised(Ship& ship) {
  mWaits.erase(ship.index);
  const SeaCaptain* captain = mBattle.CaptainOf(ship.index);
  if (captain && IsWar()) TellState(*captain);   // one support less
}

void Returns::Step(float) {
  // Goes over a copy, because OnRaised erases from mWaits, which would break a loop over the map
  // itself.
  for (const auto& [index, wait] : std::map(mWaits)) {
    if (mSea.now < wait.back) continue;
    SeaCaptain* captain = mBattle.CaptainOf(index);
    const bool takesSupport = captain && captain->home && IsWar();
    Ship& ship = *mSea.Find(index);
    // The wait stays in the map and is due again at the next step, so no support is spent on a
    // captain who is away.
    if (takesSupport && !ship.isSailed) continue;   // until he is back
    if (takesSupport) Pay(*captain, ship);
    mBattle.Raise(ship);
  }
}
void Returns::OnCall(std::uint32_t index, const TCM_RELIVE&) {
  const auto wait = mWaits.find(index);
  SeaCaptain* captain = mBattle.CaptainOf(index);
  // Only a ship that still waits can be called, so a second call after her return neither raises
  // her nor costs anything. Ghosts can't be called and wait out their time.
  if (wait == mWaits.end() || !captain || mBattle.wishes.mode == emBattleType_Zombie) return;
  Ship& ship = *mSea.Find(index);
  if (mBattle.wishes.mode == emBattleType_ClimbingTower) {
    if (mBattle.The<Storeys>().BuyReturn(*captain)) mBattle.Raise(ship);
    return;
  }
  const bool isSold = IsWar() || IsOfTowers(), isFree = !isSold && !mBattle.IsToTheEnd();
  // A free call only needs its time to have come, while a sold one needs the payment and no wait.
  // In a battle to the end without a sale both are false, and Pay isn't reached.
  if (isFree ? mSea.now >= wait->second.called : isSold && Pay(*captain, ship)) mBattle.Raise(ship);
}

// Offers

std::uint32_t Returns::Left(const Ship& ship) const {   // for good: until the battle ends
  const auto wait = mWaits.find(ship.index);
  // A wait for good is shown as the rest of the battle. The clamp at 0 comes before the cast, as a
  // negative time can't become an unsigned number.
  const double most = mBattle.wishes.seconds - mBattle.Lasted();
  return wait == mWaits.end() ? 0 : std::uint32_t(std::max(std::min(wait->second.back - mSea.now, most), 0.));
}
void Returns::Offer(const SeaCaptain& captain, const Ship& ship) {
  // The first rule that fits decides. A captain without a home falls through to the plain
  // countdown.
  if (captain.home && IsWar()) return OfferSupport(captain, ship);
  if (captain.home && mBattle.wishes.mode == emBattleType_WorldBoss) return OfferAgainstBoss(captain, ship);
  if (captain.home && IsOfTowers()) return OfferAtTowers(captain, ship);
  const auto wait = mWaits.find(ship.index);
  if (mBattle.IsToTheEnd() || wait == mWaits.end()) return;
  // Rounded up, so that 4.2 seconds show as 5 and the countdown doesn't end before the call works.
  const double rest = std::ceil(std::max(wait->second.called - mSea.now, 0.));   // he may have lost his line meanwhile
  mBattle.TellOne(captain, SM_RELIVE_CD, {.time = std::uint32_t(rest), .ForceTime = Left(ship)});
}

// Supports of a war

static std::pair<std::uint32_t, std::uint32_t> PriceOf(const Row<StdClanWarsArea>& area,
                                                       int next) {   // currency, count
  // The columns count from 1, so the callers ask with the number already bought plus one.
  return {std::uint32_t(NumberedColumn(area, "CanBuyType", next)),
          std::uint32_t(NumberedColumn(area, "CurrencyNum", next))};
}
bool BuySupport(Room& captain, const Row<StdClanWarsArea>& area) {
  auto& supports = captain.Kept(SM_CLANWARS_SUPPORCOUNT);
  const auto [currency, price] = PriceOf(area, int(supports.supportbuycount) + 1);
  // The limit is tested before Pay, so nothing is taken from a captain who may buy no more.
  if (int(supports.supportbuycount) >= area->CanBuyNum || !Pay(captain, currency, price)) return false;
  // One counts what he can still use and goes down with each return; the other counts purchases
  // and sets the next price.
  ++supports.supportcount;
  ++supports.supportbuycount;
  return true;
}

void Returns::OfferSupport(const SeaCaptain& captain, const Ship& ship) {
  Room home = *captain.home;
  const auto& supports = home.Kept(SM_CLANWARS_SUPPORCOUNT);
  const auto area = GetMetaData<StdClanWarsArea>(mBattle.wishes.area);
  const auto [currency, price] = PriceOf(area, int(supports.supportbuycount) + 1);
  mBattle.TellOne(captain, SM_SELF_HERO, {.SelfRoleIndex = ship.index, .SuppertTimes = supports.supportcount});
  // A captain afloat needs only the count above; the time and the price are for one who is down.
  if (ship.IsAfloat()) return;
  mBattle.TellOne(captain, SM_RELIVE_INFO,
                  {.time = Left(ship),
                   .support_total_count = std::uint32_t(area->CanBuyNum),
                   .support_buy_count = supports.supportbuycount,
                   .support_price = price,
                   .price_type = currency,
                   .canbuy_flag = CanPay(home, currency, price)});
}

// Towers: each return is dearer than the last

static std::uint32_t PriceAtTowers(int bought) { return 5 * std::uint32_t(bought + 1); }   // diamonds

void Returns::OfferAtTowers(const SeaCaptain& captain, const Ship& ship) {
  Room home = *captain.home;
  const int bought = mBought[ship.index];
  // Prices go 5, 10, 15, 20, 25 for the five returns, 75 diamonds in all.
  const std::uint32_t price = PriceAtTowers(bought);
  mBattle.TellOne(captain, SM_RELIVE_INFO_MOBA,
                  {.time = Left(ship),
                   .support_price = price,
                   .price_type = ECurrencyType_Diamond,
                   .canbuy_flag = bought < kMostBought && CanPay(home, ECurrencyType_Diamond, price),
                   .canbuy_count = std::uint32_t(kMostBought - bought)});
}

const NumberName kSupportsAtSea{"supports used in battles that go on"};
static void ReturnSupports(Room& captain) {
  // The exchange empties the count as it gives the supports back, so running it twice returns
  // nothing twice.
  captain.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount += std::uint32_t(std::exchange(captain.Number(kSupportsAtSea), 0));
}
// Whatever still stands as used at sea when EachStart fires goes back to its captain.
const Event kSupportsReturn{EachStart, ReturnSupports};
bool Returns::Pay(SeaCaptain& captain, const Ship& ship) {
  // A captain without a home has no purse and returns without paying.
  if (!captain.home) return true;
  Room& home = *captain.home;
  if (IsWar()) {
    auto& supports = home.Kept(SM_CLANWARS_SUPPORCOUNT);
    // With no support at hand one is bought on the spot. Either way there is at least one below,
    // so the unsigned count can't go under 0.
    if (!supports.supportcount && !BuySupport(home, GetMetaData<StdClanWarsArea>(mBattle.wishes.area))) return false;
    --supports.supportcount;
    // The use is also noted as at sea, and ReturnSupports goes along as the way to undo it.
    CountAtSea(mBattle, home, home.Number(kSupportsAtSea), ReturnSupports);
    home.Tell(SM_CLANWARS_SUPPORCOUNT);
    return true;
  }
  int& bought = mBought[ship.index];
  // The limit comes first, so the sixth try costs nothing. The count rises only after the payment.
  if (bought == kMostBought || !PayAtSea(mBattle, home, ECurrencyType_Diamond, PriceAtTowers(bought))) return false;
  ++bought;
  return true;
}

// The world's boss

BossReturns Returns::Helpers(std::uint32_t captain) {
  // Purchases are counted for each captain, but the sunk are all ships of his camp that are down
  // and have no captain.
  const int bought = mHelpersBought[captain];
  const auto sunk = std::ranges::count_if(mSea.ships, [&](const Ship& ship) {
    return ship.camp == mSea.Find(captain)->camp && !ship.IsAfloat() && !mBattle.CaptainOf(ship.index);
  });
  return {.bought = bought, .sunk = int(sunk), .left = kMostBought - bought};
}
BossReturns Returns::OwnShip(const Ship& ship) {
  const int bought = mBought[ship.index];
  return {.bought = bought, .sunk = !ship.IsAfloat(), .left = kMostBought - bought};
}

void Returns::OfferAgainstBoss(const SeaCaptain& captain, const Ship& ship) {
  constexpr std::uint32_t kCountdown = 4;   // residue_type: `time` counts
  Room home = *captain.home;
  // The item of the row for his own ship; the offer shows how many of it he holds.
  const auto item = std::uint32_t(GetMetaData<StdWorldBossResurgence>(kOwnShip)->itemId);
  const BossReturns helpers = Helpers(ship.index), own = OwnShip(ship);
  mBattle.TellOne(captain, SM_RELIVE_INFO_WORLDBOSS,
                  {.time = Left(ship),
                   .buy_count = std::uint32_t(own.bought),
                   .buy_aicount = std::uint32_t(helpers.bought),
                   .have_item = {THaveItem{item, HeldOf(home, item)}},
                   .player_die = !ship.IsAfloat(),
                   .die_aicount = std::uint32_t(helpers.sunk),
                   .residue_count = std::uint32_t(own.left),
                   .residue_aicount = std::uint32_t(helpers.left),
                   .residue_type = kCountdown});
}

void Returns::OnBossCall(std::uint32_t index, const TCM_RELIVE_WORLDBOSS& ask) {
  SeaCaptain* captain = mBattle.CaptainOf(index);
  if (!captain || !captain->home || mBattle.wishes.mode != emBattleType_WorldBoss) return;
  Room& home = *captain->home;
  Ship& ship = *mSea.Find(index);
  const auto held = [&](int item) { return int(HeldOf(home, std::uint32_t(item))); };
  // Counted before anything is raised: afterwards the number of sunk, which is added to the
  // purchases below, would be lost.
  const BossReturns helpers = Helpers(index);
  const bool isOwn = ask.Relivetype == kOwnShip;
  const ReturnPrice price = isOwn ? PriceOfOwnShip(OwnShip(ship), helpers, held) : PriceOfHelpers(helpers, held);
  // A price is in items or in money, and an item goes first if one is named. If it isn't sold,
  // neither is taken.
  const bool isPaid =
      price.isSold && (price.item ? TakeAtSea(mBattle, home, std::uint32_t(price.item), std::uint32_t(price.items))
                                  : PayAtSea(mBattle, home, std::uint32_t(price.currency), std::uint32_t(price.money)));
  // Nothing has changed yet at this point, so a refusal only shows the offer again.
  if (!isPaid) return Offer(*captain, ship);
  mBought[index] += isOwn;
  // Helpers come back with either kind of purchase. Three of them sunk count as three bought, also
  // when he paid for his own ship, which adds one to mBought.
  mHelpersBought[index] += helpers.sunk;
  for (Ship& sunk : mSea.ships) {
    const bool isHelper = sunk.camp == ship.camp && !mBattle.CaptainOf(sunk.index);
    // His own ship rises only if he paid for her; ships of other captains are left out.
    if (!sunk.IsAfloat() && (isHelper || (isOwn && &sunk == &ship))) mBattle.Raise(sunk);
  }
  Offer(*captain, ship);   // what is left to buy
}
}
