// Flags: zones that both sides fight over. Who holds one earns points.
#include "core/lookups/report_fields.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// Both the pause between two looks at the flags and the time that Watch hands to Pass for each
// look, so the two have to stay equal.
constexpr float kFlagGap = 0.5f;
// The flag at position i goes by the number 101 + i in Show as well as in Step, so the order of
// mSea.flags must not change during a battle.
constexpr std::uint32_t kFirstFlag = 101;   // ships count from 1

namespace {
class Flags : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kReports;
  void Prepare() override;
  void Show(const SeaCaptain& captain) override;
  void Step(float) override;
  void EachSecond() override;
  int Winner(bool isTimeUp) override;

 private:
  void AddFlags();
  void TellStages(const SeaCaptain& captain, const FlagZone& flag, std::uint32_t unit);
  void Watch(FlagZone& flag, std::uint32_t unit);
  void Count(const FlagZone& flag, bool isTaken);
  // While false, Show and Step do nothing, and EachSecond may move the meeting place. Prepare
  // clears it when it puts such a place into mSea.flags instead of real flags.
  bool mAreShown = true;   // else they are places where fleets meet
  // The time on the clock of mSea.now at which Step looks at the flags again; 0 lets the first
  // step do so at once.
  double mNext = 0;
};
const Joins<Flags> kFlags;
}

// Battles about something else have none: against the computer, of all against all, among ghosts.
static bool HasFlags(std::uint32_t mode) {
  using namespace WARSHIP;
  // A list of exceptions: a mode that isn't named here gets flags, so a new mode without them has
  // to be added.
  static constexpr std::uint32_t kWithout[] = {emBattleType_FightDeath,
                                               emBattleType_Head,
                                               emBattleType_Bounty,
                                               emBattleType_PVE,
                                               emBattleType_Moba,
                                               emBattleType_MobaPVE,
                                               emBattleType_FleetBoss,
                                               emBattleType_DiamondBattle,
                                               emBattleType_WorldBoss,
                                               emBattleType_Zombie,
                                               emBattleType_ClimbingTower,
                                               emBattleType_TeamSurvival,
                                               emBattleType_ClimbingTowerSingle,
                                               emBattleType_MonsterNian,
                                               emBattleType_WeekPve};
  return !std::ranges::count(kWithout, mode);
}

// The middle flag, and where fleets meet that only hunt each other, as shares of the sea's size: elsewhere the islands
// would help one side. bench_sea tells.
struct Middle {
  // With a sea of size 1000, the default flag lies at (170, 0) before NearestFree moves it off any
  // land.
  glm::vec2 flag{0.17f, 0}, meeting{0.17f, 0};
};
static Middle MiddleOf(const std::string& scene) {
  static const std::map<std::string, Middle> kMiddles{{"BrokenIce", {{0.22f, -0.11f}, {0.22f, -0.11f}}},
                                                      {"Dawnmist", {{0.17f, -0.04f}, {0, -0.08f}}},
                                                      {"Longreach", {{0.17f, -0.08f}, {0, 0}}},
                                                      {"Ironhook", {{0.07f, 0.15f}, {0, 0.18f}}},
                                                      {"CoralRing", {{0.17f, 0.055f}, {0, -0.1f}}},
                                                      {"Goldensands", {{0.17f, 0.04f}, {-0.1f, 0.03f}}},
                                                      {"Crownsea", {{0.17f, 0.04f}, {0, 0}}},
                                                      {"Saltmarket", {{0.17f, 0}, {0.17f, 0.03f}}},
                                                      {"Auroragate", {{0.17f, 0}, {0.17f, 0.01f}}}};
  // A scene that isn't in the table gets the defaults of Middle for both places.
  const auto middle = kMiddles.find(scene);
  return middle == kMiddles.end() ? Middle{} : middle->second;
}
// Where there are none, both sides look for each other in the middle; before towers, if there are any.
void Flags::Prepare() {
  using namespace WARSHIP;
  const std::uint32_t mode = mBattle.wishes.mode;
  const bool areHunted = mode == emBattleType_FightDeath || mode == emBattleType_Head || mode == emBattleType_Bounty;
  // Missions come here whatever their mode, so AddFlags sees none of them. The returned call is
  // void and merely ends Prepare early.
  if (!mBattle.IsMission() && !areHunted) return AddFlags();
  // Missions meet at the centre, and the table of scenes isn't asked. In emBattleType_MobaPVE the
  // place is a quarter of the sea's size away from it: (0, -250) for a size of 1000.
  const glm::vec2 middle =
      mBattle.IsMission() ? glm::vec2(0, mode == emBattleType_MobaPVE ? -0.25f : 0) : MiddleOf(mBattle.Scene()).meeting;
  // It goes in as the first flag, and EachSecond relies on that when it moves flags[0].
  mSea.flags.push_back({.name = "", .centre = mSea.waters.NearestFree(middle * mSea.waters.Size(), 20)});
  mAreShown = false;
}
void Flags::AddFlags() {
  const std::uint32_t mode = mBattle.wishes.mode;
  // Leaves mSea.flags empty and mAreShown true. Show, Step and Winner then loop over nothing, and
  // EachSecond stops at its first test.
  if (!HasFlags(mode)) return;
  const float size = mSea.waters.Size();
  // For flags with stages. A stage count above 0 is what sends them through TellStages and
  // SM_FLAG_UPDATE_MULTISTAGE, and what lets Winner end the battle by them.
  const auto add = [&](const char* name, glm::vec2 place, int owner, int stages, float time = FlagZone::kTime) {
    mSea.flags.push_back({.name = name,
                          .centre = mSea.waters.NearestFree(place * size, 20),
                          .owner = owner,
                          .time = time,
                          .stages = stages});
  };
  if (mode == WARSHIP::emBattleType_FlagDefine) return add("A", {0, 0.15f}, 2, 3);   // the second fleet defends it
  if (mode == WARSHIP::emBattleType_Crystal)   // off the line between the fleets, on which islands help one side
  {
    // Each side owns one at the start, and the places mirror each other through the centre, so
    // that neither has the shorter way. One stage of 40 seconds replaces the usual
    // FlagZone::kTime.
    add("A", {0.22f, -0.4f}, 1, 1, 40);
    return add("B", {-0.22f, 0.4f}, 2, 1, 40);
  }
  // A and C mirror each other through the centre, while B depends on the scene. Owner, time and
  // stages are left at the defaults of FlagZone.
  for (const auto& [name, place] :
       {std::pair{"A", glm::vec2(-0.1f, -0.3f)}, std::pair{"B", MiddleOf(mBattle.Scene()).flag},
        std::pair{"C", glm::vec2(0.1f, 0.3f)}})
    mSea.flags.push_back({.name = name, .centre = mSea.waters.NearestFree(place * size, 20)});
}

void Flags::Show(const SeaCaptain& captain) {
  for (std::size_t i = 0; i < mSea.flags.size() && mAreShown; ++i) {
    const FlagZone& flag = mSea.flags[i];
    // The two kinds have messages of their own; a flag with stages must not be announced by
    // SM_INIT_FLAG as well.
    if (flag.stages) {
      TellStages(captain, flag, kFirstFlag + std::uint32_t(i));
      continue;
    }
    mBattle.TellOne(captain, SM_INIT_FLAG,
                    {.UnitIndex = kFirstFlag + std::uint32_t(i),
                     .Type = 1,
                     .Name = flag.name,
                     .TimeCount = std::uint32_t(flag.time * 1000),
                     .suspended = true,
                     .range = FlagZone::kRange,
                     .position_x = flag.centre.x,
                     .position_z = flag.centre.y,
                     .BelongCampID = std::uint32_t(flag.owner)});
  }
}
// Clients get the time once for each stage, in milliseconds: three stages of 40 seconds would be a
// list of three times 40000. Progress is scaled by 1000 too, and the flag counts as suspended
// while it is contested or nobody is taking it.
void Flags::TellStages(const SeaCaptain& captain, const FlagZone& flag, std::uint32_t unit) {
  mBattle.TellOne(captain, SM_INIT_FLAG_MULTISTAGE,
                  {.UnitIndex = unit,
                   .Type = 1,
                   .Name = flag.name,
                   .suspended = flag.isContested || !flag.taker,
                   .CampInit = std::uint32_t(flag.owner),
                   .progress = std::uint32_t(flag.taken * 1000),
                   .range = FlagZone::kRange,
                   .position_x = flag.centre.x,
                   .position_z = flag.centre.y,
                   .stage = std::uint32_t(flag.stage),
                   .TimeCount = List<std::uint32_t>(std::size_t(flag.stages), std::uint32_t(flag.time * 1000)),
                   .CampID = std::uint32_t(flag.taker)});
}

// One takes it, the others help; later they defend it.
void Flags::Count(const FlagZone& flag, bool isTaken) {
  // Changes within the loop when a flag is taken: the first ship of the owner's side in the order
  // of mSea.ships gets the capture, those after her get the help. In defence the line stays the
  // same for all.
  int line = isTaken ? EReportField_GetFlag : EReportField_DefenseFlag;
  for (Ship& ship : mSea.ships) {
    // Watch calls this after Pass, so the owner is whoever holds the flag then. Ships that are
    // sunk or out of range get nothing.
    if (ship.camp != flag.owner || !ship.IsAfloat() || glm::distance(ship.place, flag.centre) >= FlagZone::kRange)
      continue;
    ++ship.deeds[line];
    Note(ship, isTaken ? HitNews::BeaconTaken : HitNews::BeaconHeld);
    if (isTaken) line = EReportField_HelpGetFlag;
  }
}

void Flags::Step(float) {
  if (mSea.now < mNext || !mAreShown) return;
  // Counted from now and not from the old mNext, so a long step leads to one look at the flags and
  // not to several in a row.
  mNext = mSea.now + kFlagGap;
  for (std::size_t i = 0; i < mSea.flags.size(); ++i) Watch(mSea.flags[i], kFirstFlag + std::uint32_t(i));
}
void Flags::Watch(FlagZone& flag, std::uint32_t unit) {
  // A set, so the number of ships doesn't matter: five of one side in the zone count like one, and
  // a single enemy is enough to put two sides in it.
  std::set<int> camps;
  for (const Ship& ship : mSea.ships)
    if (ship.IsAfloat() && glm::distance(ship.place, flag.centre) < FlagZone::kRange) camps.insert(ship.camp);
  // A copy of the values, taken before Pass changes the flag in place; the comparisons below would
  // find no difference without it.
  const auto before = std::tuple(flag.taker, flag.isContested, flag.stage);
  const bool isTaken = flag.Pass(camps, kFlagGap);
  // Defenders are credited when the flag becomes contested, not while it stays so. Otherwise they
  // would earn the deed again at each look, twice a second.
  if (isTaken || (flag.isContested && !std::get<1>(before))) Count(flag, isTaken);
  // One message at most: a change of owner goes first and replaces the progress news, and a flag
  // on which nothing has changed sends none. Progress alone is no change here, as flag.taken isn't
  // among the compared values.
  if (isTaken)
    Tell(SM_FLAG_BELONG, {.UnitIndex = unit, .CampID = std::uint32_t(flag.owner)});
  else if (before == std::tuple(flag.taker, flag.isContested, flag.stage))
    return;
  else if (flag.stages)
    Tell(SM_FLAG_UPDATE_MULTISTAGE, {.UnitIndex = unit,
                                     .suspended = flag.isContested || !flag.taker,
                                     .progress = std::uint32_t(flag.taken * 1000),
                                     .stage = std::uint32_t(flag.stage),
                                     .CampID = std::uint32_t(flag.taker)});
  else
    Tell(SM_FLAG_UPDATE, {.UnitIndex = unit,
                          .suspended = flag.isContested || !flag.taker,
                          .CampID = std::uint32_t(flag.taker),
                          .progress = std::uint32_t(flag.taken * 1000)});
}

// Whoever waits in the middle for enemies goes after those who stay away; but not from the towers that he guards.
void Flags::EachSecond() {
  constexpr float kNear = 80;   // units
  // Tested before flags[0] is touched: a battle without flags still has mAreShown set and so
  // leaves here, before the empty list is read.
  if (mAreShown || !mBattle.IsMission() || mBattle.wishes.mode == WARSHIP::emBattleType_MobaPVE) return;
  // A reference, so the assignment at the end moves the meeting place itself.
  glm::vec2& meeting = mSea.flags[0].centre;
  const auto isFarther = [&](const Ship* ship, const Ship* than) {
    return glm::distance(ship->place, meeting) > glm::distance(than->place, meeting);
  };
  const Ship* nearest = nullptr;
  // Looks for the ship of side 2 that is nearest to the meeting place: a ship replaces the one
  // found so far if that one is farther away. At equal distance the earlier ship stays.
  for (const Ship& ship : mSea.ships)
    if (ship.camp == 2 && ship.IsAfloat() && (!nearest || isFarther(nearest, &ship))) nearest = &ship;
  // With the nearest enemy 60 units away the place stays where it is; at 200 it moves to free
  // water near her. With no enemy afloat it stays, too.
  if (nearest && glm::distance(nearest->place, meeting) > kNear) meeting = mSea.waters.NearestFree(nearest->place, 20);
}

// A flag with three stages ends the battle when its stage reaches 3, and its owner wins. The first
// test keeps out plain flags, for which 0 of 0 stages would count as done. 0 means that no flag
// has decided it.
int Flags::Winner(bool) {
  for (const FlagZone& flag : mSea.flags)
    if (flag.stages && flag.stage == flag.stages) return flag.owner;
  return 0;
}
}
