// Skills that single kinds of ships have: torpedoes that split, blinding buoys, chains, and friends who are raised.
#include "battle/control/angles.h"
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr float kNear = 40;   // units

void SeaBattle::OnSingleSkill(Ship& ship, std::uint32_t skill) {
  // Without a row the type stays 0 instead of the call failing.
  const auto row = GetMetaData<StdSkill>(int(skill), false);
  const int type = row ? row->type : 0;
  if (type == ST_QuZhuTorpedoSpiltSkill) ship.hasFan = true;
  if (type == ST_QuZhuVarWaterBombSkill) {
    // The mine is laid at her stern: a ship 100 long drops it 50 behind her place. The sea is flat
    // here, so the vector's y goes out as z.
    const glm::vec2 stern = ship.place - Ahead2(ship.heading) * (ship.figures.length / 2);
    const auto place = PROTO_ARENA_LOGIC::Coordinate3D{.px = stern.x, .pz = stern.y};
    OnMine(ship.index, {.StartPosition = place, .AttackPosition = place}, skill);
  }
  // Her own camp is left out, and so is she. Distance runs from place to place, not from hull to
  // hull, and exactly kNear is already too far.
  if (type == ST_QianTingLightBombSkill)
    for (Ship& other : mSea.ships)
      if (other.camp != ship.camp && other.IsAfloat() && glm::distance(other.place, ship.place) < kNear)
        Give(other, skill, ship.index);
}

// Each torpedo goes out with one at either side.
List<Ref<PROTO_ARENA_LOGIC::ShellInfo>> SeaBattle::Fan(const List<Ref<PROTO_ARENA_LOGIC::ShellInfo>>& shells) {
  // Two shells come back as six, each followed by its two copies.
  List<Ref<PROTO_ARENA_LOGIC::ShellInfo>> fan;
  for (const auto& shell : shells)
    for (int i = 0; i < 3; ++i) {
      // Copied by value, so the caller's shell keeps its UID. The first of three keeps that UID
      // too, and the others draw new ones from the battle's count, so that they can be told apart.
      PROTO_ARENA_LOGIC::ShellInfo one = *shell;
      if (i > 0) one.UID = ++mSea.lastShell;
      fan.push_back(std::move(one));
    }
  return fan;
}

// Unseen torpedoes: a charge each, at the nearest enemy.

void SeaBattle::TellHunter(std::uint32_t index, std::uint32_t skill) {
  Hunter& hunter = mHunters[index];
  hunter.skill = skill;
  // A full hunter waits for nothing, whatever time is left in charged. The max keeps a time
  // already past from going negative, which the unsigned field below couldn't hold.
  const double left = hunter.charges < kHunterCharges ? std::max(hunter.charged - mSea.now, 0.) : 0;
  Tell(SM_SKILL_GHOST_HUNTER_INFO, {.time = float(mSea.now),
                                    .skill_stdid = skill,
                                    .unCurBeans = hunter.charges,
                                    .unMaxBeans = kHunterCharges,
                                    .unAddBeansCD = std::uint32_t(left * 1000),
                                    .UnitIndex = index});
}
void SeaBattle::OnHunt(std::uint32_t index, std::uint32_t skill) {
  constexpr double kRuns = 3;   // seconds
  const Ship* ship = mSea.Find(index);
  Hunter& hunter = mHunters[index];
  if (!ship || !ship->IsAfloat() || !hunter.charges) return;
  const Ship* nearest = nullptr;
  for (const Ship& other : mSea.ships)
    if (other.camp != ship->camp && other.IsAfloat() &&
        (!nearest || glm::distance(other.place, ship->place) < glm::distance(nearest->place, ship->place)))
      nearest = &other;
  // The clock starts only when the first charge of a full set is spent. If one is already due at
  // 30, a shot at 20 leaves it at 30, so firing again doesn't put off the recharge.
  if (hunter.charges-- == kHunterCharges) hunter.charged = mSea.now + kHunterTakes;
  // Aimed at where she will be if she holds her course: with a Way() of (2, 0) that is 6 units
  // further on after three seconds.
  if (nearest) mBombs.push_back({mSea.now + kRuns, index, nearest->place + nearest->Way() * float(kRuns), {8, 8}});
  Tell(SM_SKILL_GHOST_HUNTER, {.time = float(mSea.now), .skill_stdid = skill, .state = 1, .UnitIndex = index});
  TellHunter(index, skill);
}

// Chains: a captain frees himself link by link, the computer by luck.

void SeaBattle::OnChain(std::uint32_t index, const TCM_SKILL_DEATH_CHAIN_TARGET& ask) {
  constexpr std::uint32_t kLinks = 3, kFlies = 0;
  const Ship *by = mSea.Find(index), *victim = mSea.Find(ask.TarIndex);
  if (!by || !victim || !victim->IsAfloat() || by->camp == victim->camp) return;
  Tell(SM_SKILL_DEATH_CHAIN_TARGET, {.time = float(mSea.now),
                                     .skill_stdid = ask.skill_stdid,
                                     .atk_index = index,
                                     .be_atk_index = ask.TarIndex,
                                     .status = ask.status});
  // This status is only passed on to the clients; any other one starts the chain.
  if (ask.status == kFlies) return;
  // Kept by victim, so a ship has one chain at a time, and a new one replaces the old with all its
  // progress.
  mChains[victim->index] = {.skill = ask.skill_stdid, .by = index, .links = List<int>(kLinks, ECHAIN_WAIT)};
  TellChain(victim->index, 0);
}
// Moves a chain on to the given link, or ends it. OnChain begins with link 0 and OnLink passes the
// one after the link just judged, so with three links a 3 means that all are done.
void SeaBattle::TellChain(std::uint32_t victim, std::uint32_t link) {
  constexpr std::uint32_t kBegins = 1000, kLasts = 10000;   // ms
  Chain& chain = mChains[victim];
  // One failed link ends the chain at once, whatever link comes next.
  const bool isTorn = std::ranges::count(chain.links, int(ECHAIN_FAILURE)) > 0, isOver = isTorn || link >= chain.links.size();
  // The link's time is the lead-in and the trial together, 1000 + 10000 ms, so it is due 11
  // seconds from now.
  if (!isOver) chain.links[link] = ECHAIN_DETERMINING, chain.until = mSea.now + (kBegins + kLasts) / 1000.;
  Tell(SM_SKILL_DEATH_CHAIN, {.time = float(mSea.now),
                              .skill_stdid = chain.skill,
                              .be_atk_index = victim,
                              .angle = std::uint32_t(mSea.Random(25, 155)),
                              .remain_time = kBegins + kLasts,
                              .determine_index = isOver ? std::uint32_t(chain.links.size()) : link,
                              .chain_status = chain.links,
                              .status = isTorn   ? ECHAIN_FAILURE
                                        : isOver ? ECHAIN_SUCCESS
                                                 : ECHAIN_DETERMINING,
                              .delay_show_time = kBegins});
  if (!isOver) return;
  Ship& ship = *mSea.Find(victim);
  // Taken out before the erase, since chain refers to the entry that goes. Only a torn chain then
  // hurts: a ship of 20000 hit points loses 5000.
  const std::uint32_t by = chain.by;
  mChains.erase(victim);
  if (isTorn && ship.IsAfloat()) Harm(ship, mSea.Find(by), ship.figures.hitPoints / 4, 0, 0, kMissile);
}
void SeaBattle::OnLink(std::uint32_t index, const TCM_SKILL_DEATH_CHAIN_DETERMINE& judged) {
  // A ship without a chain gets an empty entry here, which the next line recognises by its lack of
  // links.
  Chain& chain = mChains[index];
  if (chain.links.empty()) chain = {.skill = judged.skill_stdid, .links = List<int>(3, ECHAIN_WAIT)};   // a scenario's
  // Keeps the write below inside the list, as the number comes from outside.
  if (judged.determine_index >= chain.links.size()) return;
  chain.links[judged.determine_index] = judged.result ? ECHAIN_SUCCESS : ECHAIN_FAILURE;
  TellChain(index, judged.determine_index + 1);
}
void SeaBattle::TendChains() {   // each second
  constexpr float kBreaksFree = 0.6f, kTries = 0.4f;
  // Walks over a copy, because OnLink can end a chain and erase it from mChains.
  for (const auto& [victim, chain] : std::map(mChains)) {
    // Being overdue counts for everybody, but only ships that nobody sails try by luck.
    const bool isDue = mSea.now >= chain.until, tries = !IsSailed(victim) && mSea.Random(0, 1) < kTries;
    // If no link is being judged, find gives the list's size, which OnLink turns away.
    const auto link = std::ranges::find(chain.links, int(ECHAIN_DETERMINING)) - chain.links.begin();
    // An overdue link always fails. Otherwise a try succeeds with kBreaksFree; if Random is even,
    // three in a row come to 0.6 * 0.6 * 0.6, about 0.22.
    if (isDue || tries)
      OnLink(victim, {.skill_stdid = chain.skill,
                      .determine_index = std::uint32_t(link),
                      .result = !isDue && mSea.Random(0, 1) < kBreaksFree});
  }
  // At most one charge comes back per call, and the next wait counts from now, not from when this
  // one was due. A full hunter is passed over, so his old time does no harm.
  for (auto& [index, hunter] : mHunters)
    if (hunter.charges < kHunterCharges && mSea.now >= hunter.charged)
      ++hunter.charges, hunter.charged = mSea.now + kHunterTakes, TellHunter(index, hunter.skill);
}

void SeaBattle::OnRaise(std::uint32_t index, const TCM_SKILL_REVIVE_SELECT& ask) {
  Ship *by = mSea.Find(index), *friendly = mSea.Find(ask.target_index);
  // The helper must be afloat and the friend not, which also keeps a captain from raising himself.
  if (!by || !friendly || !by->IsAfloat() || friendly->IsAfloat() || friendly->camp != by->camp) return;
  Tell(SM_SKILL_FIRE, {.skill_stdid = ask.skill_stdid, .UnitIndex = index});
  Raise(*friendly);
}
}
