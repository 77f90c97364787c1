// A captain calls for help: a ship that sails with him for a while and goes where he tells her, or a sunken friend.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/lent_skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Ties two skills together through one Call for each ship. Offer lists what can be had, Choose
// gives the ship the chosen skill for a while, and Summon uses it to bring a guest, whom Order
// then directs. EachSecond watches the time and passes every ending to End, which clears the Call
// and tells that nothing is chosen. Each stage sets until anew, as the same field times the offer,
// the choice and the guest.
constexpr std::uint32_t kCallsShip = 70044, kRaisesFriend = 70049;   // StdSkill
constexpr double kGuestStays = 60;                                   // seconds
constexpr float kCallReach = 120;                                    // units

namespace {
class Summons : public Part {
 public:
  using Part::Part;
  void Offer(Ship& ship, SeaSkill& skill, const TCM_SKILL_SUMMON_LIST&);
  void Choose(Ship& ship, SeaSkill& skill, const TCM_SKILL_SUMMON_SELECT& ask);
  void Summon(Ship& ship, SeaSkill& skill, const TCM_SKILL_SUMMON_USE& ask);
  void Order(Ship& ship, const TCM_AI_MOVE& ask);
  void TellChoice(Ship& ship, SeaSkill& skill);
  void TellGuest(Ship& ship, SeaSkill& skill);
  void OnSunk(Ship& victim, Ship*) override;
  void EachSecond() override;

 private:
  // Its stage shows in its fields: offered is filled while an answer is awaited, chosen is set
  // after it, and guest once the ship has come. An until of 0 means that nothing is running.
  struct Call {
    List<std::uint32_t> offered;
    double until = 0;   // of the offer, of what was chosen, or of the ship that has come
    std::uint32_t chosen = 0, guest = 0;
  };
  void End(Ship& ship, Call& call);
  Sailor SomeFriendOf(const Ship& ship);
  std::map<std::uint32_t, Call> mCalls;   // by ship
};
const SkillRows kSummons{
    {ST_SelectSummonSkill, OnPress(CM_SKILL_SUMMON_LIST, &Summons::Offer), AtStart(&Summons::TellChoice)},
    {ST_SummonSkill, OnPress(CM_SKILL_SUMMON_USE, &Summons::Summon), AtStart(&Summons::TellGuest)}};
const SkillWords kSummonWords{{CM_SKILL_SUMMON_SELECT, &Summons::Choose}};
const Words kOrders{{CM_AI_MOVE, &Summons::Order}};
}

// The list

void Summons::Offer(Ship& ship, SeaSkill& skill, const TCM_SKILL_SUMMON_LIST&) {
  constexpr double kSeconds = 9;
  // Guests that have sunk don't count: only sunken ships of the camp's own make the second choice
  // appear.
  const bool hasSunken = std::ranges::any_of(
      mSea.ships, [&](const Ship& mate) { return mate.camp == ship.camp && !mate.IsAfloat() && !mate.isSummoned; });
  Call& call = mCalls[ship.index];
  // Captains are told 9 seconds but the offer is kept for 10, so an answer sent at the last moment
  // still counts.
  call = {.offered = {kCallsShip}, .until = mSea.now + kSeconds + 1};
  if (hasSunken) call.offered.push_back(kRaisesFriend);
  Tell(SM_SKILL_SUMMON_LIST, {.time = Now(),
                              .skill_stdid = skill.id,
                              .unitindex = ship.index,
                              .select_endtime = std::uint32_t(kSeconds * 1000),
                              .skill_ids = call.offered});
}
void Summons::Choose(Ship& ship, SeaSkill& skill, const TCM_SKILL_SUMMON_SELECT& ask) {
  Call& call = mCalls[ship.index];
  // Also refuses a second answer, because the first one empties the list.
  if (!call.offered.Contains(ask.select_id)) return;
  // Emptying the list also tells End that the offer was answered. The captain now has 60 seconds
  // to use his choice.
  call = {.until = mSea.now + kGuestStays, .chosen = ask.select_id};
  Skills& skills = mBattle.The<Skills>();
  const std::uint32_t uses = ask.select_id == kRaisesFriend ? 1 : kWithoutEnd;   // a ship takes orders
  // The new skill takes the rank and level of the one that offered it. It must be added before the
  // next line, which uses what Find returns without a test.
  skills.Add(ship, {.id = ask.select_id, .rank = skill.rank, .level = skill.level, .left = uses});
  skills.TellState(ship, *skills.Find(ship, ask.select_id));
  TellChoice(ship, skill);
}
void Summons::TellChoice(Ship& ship, SeaSkill& skill) {
  const std::uint32_t chosen = mCalls[ship.index].chosen;
  Tell(SM_SKILL_SUMMON_INFO, {.time = Now(),
                              .skill_stdid = skill.id,
                              .unitindex = ship.index,
                              .status = chosen != 0,
                              .select_skill_stdid = chosen});
}

// The ship

Sailor Summons::SomeFriendOf(const Ship& ship) {
  // Picks at random a ship of the camp as the model for the guest, at half strength. Guests and
  // the caller herself are left out; if nobody remains, the caller is the model, whatever her
  // type.
  constexpr int kBattleship = 3;   // carriers and submarines would be of little help
  constexpr float kStrength = 0.5f;
  List<const Ship*> friends;
  for (const Ship& mate : mSea.ships)
    if (mate.camp == ship.camp && &mate != &ship && mate.figures.type <= kBattleship && !mate.isSummoned)
      friends.push_back(&mate);
  const Ship& mate = friends.empty() ? ship : *friends[mSea.random() % friends.size()];
  return {.name = mate.name, .ship = mate.figures.id, .level = mate.level, .strength = kStrength, .isSummoned = true};
}
void Summons::Summon(Ship& ship, SeaSkill& skill, const TCM_SKILL_SUMMON_USE& ask) {
  constexpr float kRoom = 15;   // units
  Call& call = mCalls[ship.index];
  // IsPlace comes first, so that At is given only a real place. Up to 135 units are accepted, 120
  // + 15.
  const bool isNear = IsPlace(ask.position) && glm::distance(At(ask.position), ship.place) < kCallReach + kRoom;
  // A call that can't be met makes the skill ready again at once: it is too far, a guest is
  // already there, or the sea is full.
  if (!isNear || call.guest || mSea.ships.size() == Sea::kMostShips) return void(skill.ready = mSea.now);
  const glm::vec2 place = mSea.waters.NearestFree(At(ask.position), kRoom);
  // The caller is used again below, so adding a ship must not move those already in the list.
  Ship& guest = mBattle.AddShip(ship.camp, SomeFriendOf(ship), ship.figures.rank, {place, ship.heading});
  call.guest = guest.index;
  // The guest's 60 seconds start when she comes, however late in the choice's own time that was.
  call.until = mSea.now + kGuestStays;
  TellGuest(ship, skill);
}
void Summons::TellGuest(Ship& ship, SeaSkill& skill) {
  constexpr std::uint32_t kNobody = 999999;
  const Call& call = mCalls[ship.index];
  // With 45 seconds left at 1000, she goes at 1045 and came at 985. Both are worked out from what
  // is left, so telling it again midway gives the same times, give or take the rounding.
  const auto end = mBattle.unixTime() + std::lround(call.until - mSea.now);
  Tell(SM_SKILL_SUMMON_WARSHIP_INFO, {.time = Now(),
                                      .skill_stdid = skill.id,
                                      .unitindex = ship.index,
                                      .status = call.guest != 0,
                                      .radii = std::uint32_t(kCallReach * 20),   // clients have larger units
                                      .summon_unitindex = call.guest ? call.guest : kNobody,
                                      .createtime = std::uint32_t(end - std::lround(kGuestStays)),
                                      .deletetime = std::uint32_t(end)});
}
void Summons::Order(Ship& ship, const TCM_AI_MOVE& ask) {
  Ship* guest = mBattle.AfloatShip(ask.summon_unitindex);
  // A captain orders only his own guest, and only while she is afloat. The sum is finite only if
  // both coordinates are.
  if (guest && mCalls[ship.index].guest == guest->index && std::isfinite(ask.position_x + ask.position_z))
    guest->mind.order = mSea.waters.NearestFree({ask.position_x, ask.position_z}, 15);
}

// The end: she leaves, or is sunk, or nobody was called in time

void Summons::End(Ship& ship, Call& call) {
  // A guest who has already sunk isn't found here, but her removal is still told below.
  if (Ship* guest = mBattle.AfloatShip(call.guest)) guest->hitPoints = 0;
  if (call.guest) Tell(SM_UNINIT_UNIT, {.Index = call.guest});
  Skills& skills = mBattle.The<Skills>();
  if (call.chosen) skills.Remove(ship, call.chosen);
  // Read before the Call is cleared, as the list is the only sign of an unanswered offer.
  const bool isUnanswered = !call.offered.empty();
  // Resets until as well, so EachSecond leaves this ship alone. The entry itself stays, which is
  // why that loop can go over mCalls directly.
  call = {};
  SeaSkill* skill = skills.OfType(ship, ST_SelectSummonSkill);
  // Whoever let the offer pass doesn't wait for the skill again.
  if (skill && isUnanswered) skills.SetReady(ship, *skill, 0);
  if (skill) TellChoice(ship, *skill);
}
void Summons::OnSunk(Ship& victim, Ship*) {
  // Only brings the end forward; the next EachSecond carries it out.
  for (auto& [index, call] : mCalls)
    if (call.guest == victim.index) call.until = mSea.now;
}
void Summons::EachSecond() {
  constexpr double kWorks = 3;   // seconds
  for (auto& [index, call] : mCalls) {
    // Counts on every ship with a Call still being found.
    Ship& ship = *mSea.Find(index);
    const SeaSkill* chosen = call.chosen ? mBattle.The<Skills>().Find(ship, call.chosen) : nullptr;
    // Once the uses are spent, three seconds remain. The minimum keeps that end from sliding:
    // spent at 100, it is 103, and at 101 the smaller of 103 and 104 is still 103.
    if (chosen && !chosen->left) call.until = std::min(call.until, mSea.now + kWorks);
    if (call.until && mSea.now >= call.until) End(ship, call);
  }
}
}
