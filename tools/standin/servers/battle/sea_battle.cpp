// The course of a battle.
#include "tools/standin/servers/battle/sea_battle.h"

#include <ctime>

#include "battle/control/angles.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tables/StdMapIcon.h"
#include "tables/StdWarWeather.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/ship_skills.h"
#include "tools/standin/servers/host/message_text.h"
#include "tools/standin/servers/world/chance.h"
using namespace PROTO_ARENA_LOADING;
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// Carries a battle from the seating of its ships to the sending home of its captains. One
// constructor fills two fleets, the other sets up a mission; both append ships to mSea.ships,
// whose position plus one is the number that messages and captains use. After that, time moves in
// fixed steps, and mPhase decides what a step does: load, count down, run or nothing more. While
// it runs, ships move before weapons and shells are dealt with, and slower work waits for marks
// such as mNextSecond. What clients learn goes out through Tell and TellOne.
constexpr int kCountdown = 5;
// Serves twice: Load stops waiting for absent captains after it, and Run keeps a battle without
// captains going for as long when one of them has merely lost his connection.
constexpr double kWaitsForCaptains = 60;   // seconds that a battle waits for captains who don't arrive
// Reports look farther ahead (0.3 s) than the gap between them (0.2 s), so the place last sent
// still lies ahead of a steady ship when the next report is due.
constexpr float kStep = 0.1f, kMoveGap = 0.2f, kFlagGap = 0.5f, kLookAhead = 0.3f;

// Kinds that aren't listed give 0. The result goes to clients as map_mode in the loading info.
static std::uint32_t MapModeOf(std::uint32_t kind) {   // whose table the map's number belongs to
  switch (kind) {                                      // EMATCH_TYPE
    case 4: return 3;                                  // a fleet's expedition
    case 15:                                           // a raid
    case 27: return 4;                                 // the festival
    case 17: return 5;                                 // the fleet's boss
    case 19: return 7;                                 // a stage of the career
    case 21: return 8;                                 // the world's boss
    case 29: return 12;                                // the boss of the week
    default: return 0;
  }
}

static Row<StdMapIcon> MapOf(const std::string& scene) {
  // The first row with this icon wins. A scene without one throws, which ends the making of a
  // battle if its weather or loading info asks for the map.
  for (const auto [id, map] : GetMetaDataMap<StdMapIcon>())
    if (map->Mapicon == scene) return map;
  throw GameError(Format("no map of {0}", scene));
}
static List<int> WeathersOf(const std::string& scene) {   // with the hours that they belong to
  List<int> types;
  // A type is added once for each of its rows, so the list may hold duplicates.
  for (const auto [id, weather] : GetMetaDataMap<StdWarWeather>())
    if (weather->MapId == MapOf(scene)->Id) types.push_back(weather->Weathertype);
  return types;
}

// Sets both sets of figures, because AddShip has already copied figures to whole by the time a
// ship is dressed.
static void Dress(Ship& ship, const List<std::uint32_t>& skins) { ship.figures.skins = ship.whole.skins = skins; }

// Numbers the captains' ships before any ship exists, so the loop that adds them must keep the
// same order: the whole of side 0, then side 1, captains first in each. With full fleets of six,
// firstSide 0 and two captains without a side, the first gets number 1 and the second 1 + 0 + 6 =
// 7; with firstSide 1 they change places.
SeaBattle::SeaBattle(const std::string& scene, const List<SeaCaptain>& captains, int firstSide, std::uint32_t seed,
                     bool isFilled)
    : mSea(scene, seed), mScene(scene), mCaptains(captains) {
  ChooseWeather();
  // Without captains the stars are 5; otherwise they are the best among the captains' ships. The
  // rank is the captains' highest, and at least 1.
  int rank = 1, stars = captains.empty() ? 5 : 1;   // the computer's ships are as good as the captains'
  for (const SeaCaptain& captain : mCaptains)
    rank = std::max(rank, captain.rank), stars = std::max(stars, StarsOf(captain.ship));
  int places[2] = {}, sizes[2] = {kFleet, kFleet};
  // A captain without a side goes by his position in the list, so they alternate. firstSide then
  // swaps both sides, chosen ones included.
  const auto sideOf = [&](std::size_t i) { return (mCaptains[i].side.value_or(int(i)) + firstSide) % 2; };
  // Each side shrinks to the number of its captains, which leaves no seat for the computer.
  if (!isFilled) {
    sizes[0] = sizes[1] = 0;
    for (std::size_t i = 0; i < mCaptains.size(); ++i) ++sizes[sideOf(i)];
  }
  // One entry for each pair of opponents, not for each ship: captains with the same place on both
  // sides share it, and the later one's ship stays there. In a filled battle no side may have more
  // than kFleet captains, as there is no entry beyond.
  List<int> models(std::max(sizes[0], sizes[1]));
  for (std::size_t i = 0; i < mCaptains.size(); ++i) {
    const int side = sideOf(i), place = places[side]++;
    mCaptains[i].index = std::uint32_t(1 + place + side * sizes[0]);
    models[place] = mCaptains[i].ship;
  }
  // Draws from mSea.random, as the weather did before it. Changing the order of such draws changes
  // what a given seed brings.
  const List<Pair> pairs = Muster(mSea.random, models, stars);
  std::size_t sailors[2] = {};   // of the computer, with a ship that was wished for
  for (const int side : {0, 1})
    for (Pair pair : List<Pair>(pairs.begin(), pairs.begin() + sizes[side])) {
      // This is the number that AddShip will give to the next ship, so it must be asked before she
      // is added.
      const SeaCaptain* captain = CaptainOf(std::uint32_t(mSea.ships.size() + 1));
      // Wished fleets go by the captains' sides, not by camps, hence firstSide again. sailors
      // counts just the computer's seats, so a captain's seat uses up no wish; once the list is
      // exhausted, the mustered ships stand.
      const List<int>& wanted = wishes.fleets[(side + firstSide) % 2];
      if (const std::size_t place = sailors[side]; !captain && place < wanted.size())
        pair.sailors[side].ship = wanted[sailors[side]++];
      // AddShip works out a ladder score from the level; the captain's real one replaces it
      // afterwards, through back(), which is the ship just added.
      if (captain)
        AddShip(side + 1, {captain->name, captain->ship, LevelFor(StarsOf(captain->ship))}, captain->rank),
            mSea.ships.back().ladder = captain->ladder, Dress(mSea.ships.back(), captain->skins);
      else
        AddShip(side + 1, pair.sailors[side], rank);
    }
  // Comes before AddTowers, so that towers keep their full strength.
  for (const SeaCaptain& captain : mCaptains)
    if (captain.isBeginner) HumbleEnemiesOf(CampOf(captain));
  AddFlags(), AddTowers();
  // Load looks up progress by ship number less one, so this has to follow the last AddShip.
  mProgress.resize(mSea.ships.size());
}

SeaBattle::SeaBattle(const std::string& scene, const List<SeaCaptain>& captains, const Fleets& fleets,
                     std::uint32_t seed)
    : mSea(scene, seed), mScene(scene), mIsMission(true), mIsOfRivals(fleets.areRivals), mCaptains(captains) {
  // Captains without a side sail on side 0 here. On each side they are added before the computer's
  // sailors, and take their numbers from the growing list.
  ChooseWeather();
  for (const int side : {0, 1}) {
    for (SeaCaptain& captain : mCaptains) {
      if (captain.side.value_or(0) != side) continue;
      AddShip(side + 1, {captain.name, captain.ship, LevelFor(StarsOf(captain.ship))}, captain.rank);
      captain.index = std::uint32_t(mSea.ships.size());
      Dress(mSea.ships.back(), captain.skins);
    }
    // Among rivals each sailor of a list gets the next camp: three enemies are of camps 2, 3 and
    // 4. Otherwise they share their side's camp. A sailor of rank 0 takes the first captain's
    // rank, so there must be a captain then.
    int camp = side + 1;
    for (const Sailor& sailor : side ? fleets.enemies : fleets.friends)
      AddShip(mIsOfRivals ? camp++ : camp, sailor, sailor.rank ? sailor.rank : captains[0].rank);
  }
  // Replaces the places that AddShip chose. It needs the final number of ships, which sets the
  // angle between them.
  if (mIsOfRivals) Surround({0, 0});
  // Nobody is weakened once a captain sails on side 1, since he would suffer too. A captain
  // without a side doesn't count as one there.
  if (std::ranges::none_of(mCaptains, [](const SeaCaptain& captain) { return captain.side == 1; }))
    HumbleEnemiesOf(1);   // they are more
  // Kept from clients: SendShips and Run both pass over flags in missions, so it can be neither
  // shown nor taken.
  mSea.flags.push_back(
      {.name = "", .centre = mSea.waters.NearestFree({0, 0}, 20)});   // where both sides look for each other
  mProgress.resize(mSea.ships.size());
}
// All begin as far from each other as can be.
void SeaBattle::Surround(glm::vec2 centre) {
  constexpr float kAway = 0.6f;
  for (std::size_t i = 0; i < mSea.ships.size(); ++i) {
    Ship& ship = mSea.ships[i];
    // Spreads the ships evenly on a circle, each with the opposite bearing as the wanted heading,
    // towards the centre. Four ships stand at 0, 90, 180 and 270 degrees; the one at 90 is to head
    // for 270.
    const float bearing = 360 * float(i) / float(mSea.ships.size());
    ship.start = ship.place = mSea.waters.NearestFree(centre + Ahead2(bearing) * (kAway * mSea.waters.Size()), 20);
    ship.startHeading = ship.heading = mSea.waters.OpenHeading(ship.place, bearing + 180);
  }
}
void SeaBattle::ChooseWeather() {
  // The constructors call ChooseWeather before they take ranks, stars and figures from the rules,
  // so OpenRules runs ahead of those.
  OpenRules();
  const auto weathers = WeathersOf(mScene);
  // A scene without weathers leaves mWeather at 0, draws no random number, and SendShips then
  // mentions no weather.
  if (!weathers.empty()) mWeather = InTurn(weathers, mSea.random());
}

// They shoot wide, dawdle, and their ships are worn.
void SeaBattle::HumbleEnemiesOf(int camp) {
  for (Ship& ship : mSea.ships) {
    if (ship.camp == camp) continue;
    // A ship of 10000 hit points is left with 4000, and shells spread seven times as wide.
    ship.figures.spread *= 7, ship.figures.speed *= 0.5f, ship.figures.hitPoints *= 0.4f;
    // whole must follow, or whatever is reckoned from it would give her the old strength back. Her
    // present hit points follow too, so that she starts undamaged by the new measure.
    ship.hitPoints = ship.figures.hitPoints, ship.whole = ship.figures;
  }
}

void SeaBattle::AddShip(int camp, const Sailor& sailor, int rank) {
  // A sailor of level 10 gets 600 + 45 * 10 = 1050. This kStep hides the time step of the same
  // name.
  constexpr int kLowest = 600, kStep = 45;   // on the ladder, for each level
  // Counts the camp's ships so far: place is her column, 0 to 5, and before / kFleet the row
  // behind which further ships line up.
  const int before = int(std::ranges::count(mSea.ships, camp, &Ship::camp)), place = before % kFleet;
  const float side = camp == 1 ? -1 : 1, size = mSea.waters.Size();
  Ship ship{.index = std::uint32_t(mSea.ships.size() + 1),
            .camp = camp,
            .name = sailor.name,
            .level = sailor.level,
            .ladder = kLowest + kStep * sailor.level,
            .temper = sailor.temper,
            .figures = FiguresOf(sailor.ship, rank)};
  // Columns are 38 apart, and odd ones stand a little farther back. The third ship of camp 1 wants
  // x = (2 - 2.5) * 38 = -19 and z = -0.55 of the size; the seventh is in column 0 again, at
  // -0.67. Other camps are mirrored on both axes.
  const glm::vec2 wanted{(float(place) - 2.5f) * 38 * -side,
                         side * size * ((place % 2 ? 0.62f : 0.55f) + 0.12f * float(before / kFleet))};
  ship.start = ship.place = mSea.waters.NearestFree(wanted, 20);
  ship.startHeading = ship.heading = mSea.waters.OpenHeading(ship.place, camp == 1 ? 0 : 180);
  ship.hitPoints = ship.figures.hitPoints, ship.whole = ship.figures;
  // Sea reserves room for kMostShips, so up to that number adding a ship leaves references to the
  // others valid.
  mSea.ships.push_back(ship);
}

// Battles about something else have none: against the computer, of all against all, among ghosts.
static bool HasFlags(std::uint32_t mode) {
  using namespace WARSHIP;
  // A mode that isn't listed gets flags, so a new one that is to have none must be added here.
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

void SeaBattle::AddFlags() {
  if (!HasFlags(wishes.mode)) return;
  const float size = mSea.waters.Size();
  // z is a share of the waters' size. The order of adding matters, because a flag's unit is
  // kFirstFlag plus its position: A is 101, B is 102.
  const auto add = [&](const char* name, float z, int owner, int stages, float time = FlagZone::kTime) {
    mSea.flags.push_back({.name = name,
                          .centre = mSea.waters.NearestFree({0, z * size}, 20),
                          .owner = owner,
                          .time = time,
                          .stages = stages});
  };
  // The stages, three here and one for the next mode, make SendShips announce these flags by
  // TellStages and not by SM_INIT_FLAG.
  if (wishes.mode == WARSHIP::emBattleType_FlagDefine) return add("A", 0.15f, 2, 3);   // the second fleet defends it
  if (wishes.mode == WARSHIP::emBattleType_Crystal) return add("A", -0.4f, 1, 1, 40), add("B", 0.4f, 2, 1, 40);
  // Owner, time and stages stay at the defaults of FlagZone.
  for (const auto& [name, x, z] :
       {std::tuple{"A", -0.1f, -0.3f}, std::tuple{"B", 0.17f, 0.f}, std::tuple{"C", 0.1f, 0.3f}})
    mSea.flags.push_back({.name = name, .centre = mSea.waters.NearestFree(glm::vec2(x, z) * size, 20)});
}

// Each side has a main one and one on either hand.
void SeaBattle::AddTowers() {
  constexpr int kNorth = 13091;
  if (wishes.mode != WARSHIP::emBattleType_Moba && wishes.mode != WARSHIP::emBattleType_MobaPVE) return;
  const float size = mSea.waters.Size();
  for (const int camp : {1, 2})
    for (const int place : {-1, 0, 1}) {
      // The models follow each other: 13091 for place -1, 13092 for the middle, 13093 for place 1.
      const int model = kNorth + 1 + place;
      AddShip(camp, {.name = ToText(GetMetaData<StdWarship>(model)->name), .ship = model}, 1);
      Ship& tower = mSea.ships.back();
      // The middle tower stands farther back, at 0.42 of the size from the centre line against
      // 0.28 for the others. This overrides the place in the fleet's rows that AddShip gave her.
      const float off = (place ? 0.28f : 0.42f) * size;
      tower.start = tower.place = mSea.waters.NearestFree({float(place) * 0.3f * size, camp == 1 ? -off : off}, 25);
    }
}
List<Ship> SeaBattle::Fighters() const {
  // These are copies: changing them doesn't touch the battle.
  List<Ship> fighters = mSea.ships;
  std::erase_if(fighters, [](const Ship& ship) { return ship.IsTower(); });
  return fighters;
}

// Null means that no captain owns the ship, so the computer sails her.
SeaCaptain* SeaBattle::CaptainOf(std::uint32_t index) {
  for (SeaCaptain& captain : mCaptains)
    if (captain.index == index) return &captain;
  return nullptr;
}
bool SeaBattle::IsEmpty() const {
  // isThere is tested before it is called, since calling an empty std::function throws. A battle
  // without captains counts as empty.
  return std::none_of(mCaptains.begin(), mCaptains.end(),
                      [](const SeaCaptain& captain) { return captain.isThere && captain.isThere(); });
}

// What captains are told at first

// Several may have the same role: each sees his own under its name.
static std::string RoleFor(const SeaCaptain& reader, std::uint32_t index) {
  return reader.index == index ? reader.role : Format("sailor{0}", index);
}

void SeaBattle::OnChat(std::uint32_t index, const PROTO_ARENA_CHAT::TCM_CHAT& chat) {
  using namespace PROTO_ARENA_CHAT;
  // Without a ship there is no speaker, and nothing is passed on. The speaker gets his own words
  // back. Onlookers have camp 0, so they read just what goes to everybody.
  const Ship* speaker = mSea.Find(index);
  for (const SeaCaptain& captain : mCaptains)
    if (speaker && captain.hasLoaded && (chat.Type == emChatChannel_All || CampOf(captain) == speaker->camp))
      TellOne(captain, SM_CHAT,
              {.Type = chat.Type,
               .RoleId = RoleFor(captain, index),
               .RoleName = speaker->name,
               .Text = chat.Text,
               .VivudezInfo = PROTO_ARENA_CHAT::TVivudezInfo{}});
}

void SeaBattle::SendLoadingInfo(const SeaCaptain& captain) {
  const auto map = MapOf(mScene);
  // A wished map number goes before the scene's own, but CltMapName still names the scene. Towers
  // are left out of the players.
  TSM_LOADING_INFO info{.map_id = wishes.map ? wishes.map : std::uint32_t(map->Id),
                        .map_name = GetProperty(map, "MapName").Get<std::string>(),
                        .map_mode = MapModeOf(wishes.kind),
                        .keep_time = std::uint32_t(wishes.seconds),
                        .CltMapName = mScene,
                        .map_type = wishes.mode,
                        .win_value = kPointsToWin,
                        .BattleManagerBattleType = wishes.kind,
                        .bounty_value = kBountyToWin,
                        .battle_id = "standin"};
  for (const Ship& ship : Fighters())
    info.players.push_back(ArenaPlayer{.roleid = RoleFor(captain, ship.index),
                                       .rolename = ship.name,
                                       .index = ship.index,
                                       .rolelevel = std::uint32_t(ship.level),
                                       .rolecamp = std::uint32_t(ship.camp),
                                       .StdWarShipID = std::uint32_t(ship.figures.id),
                                       .WarshipRank = std::uint32_t(ship.figures.rank),
                                       .LadderScore = std::uint32_t(ship.ladder),
                                       .LadderScoreType = 1});
  TellOne(captain, SM_LOADING_INFO, info);
}

void SeaBattle::TellStages(const SeaCaptain& captain, const FlagZone& flag, std::uint32_t unit) {
  // Progress goes out in thousandths, so 0.25 becomes 250, and times in milliseconds. TimeCount
  // repeats the same time for each stage. The flag counts as suspended while it is contested or
  // nobody is taking it.
  TellOne(captain, SM_INIT_FLAG_MULTISTAGE,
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

void SeaBattle::SendShips(const SeaCaptain& captain) {
  TellOne(captain, SM_INIT_BEGIN);
  // An onlooker's number belongs to no ship, so he isn't told of one as his own.
  if (mSea.Find(captain.index)) TellOne(captain, SM_SELF_HERO, {.SelfRoleIndex = captain.index});
  for (const Ship& ship : mSea.ships) {
    TellOne(captain, SM_INIT_ROLE,
            {.Index = ship.index,
             .Camp = std::uint32_t(ship.camp),
             .Name = ship.name,
             .level = std::uint32_t(ship.level),
             .RoleID = RoleFor(captain, ship.index)});
    TSM_INIT_WARSHIP message = MessageOf(ship.figures, ship.index);
    message.Position = Coordinate3D{.px = ship.place.x, .pz = ship.place.y};
    message.Orientation = std::uint32_t(std::lround(Near(ship.heading, 180)));
    // hp loses its fraction, so a ship with 0.5 left is sent as 0; Dead is what tells that she is
    // still afloat.
    message.hp = std::uint32_t(ship.hitPoints), message.Dead = !ship.IsAfloat();
    // Just the reader's own ship carries skills: he isn't told those of others here.
    if (ship.index == captain.index) GiveSkills(message, captain.skills, wishes.skills);
    TellOne(captain, SM_INIT_WARSHIP, message);
    if (ship.index != captain.index)
      TellOne(captain, SM_SHIP_APPEAR, {.Index = ship.index, .Position = Coordinate3D{}});
  }
  for (std::size_t i = 0; i < mSea.flags.size() && !mIsMission; ++i) {
    const FlagZone& flag = mSea.flags[i];
    if (flag.stages) {
      TellStages(captain, flag, kFirstFlag + std::uint32_t(i));
      continue;
    }
    TellOne(captain, SM_INIT_FLAG,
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
  if (wishes.mode == WARSHIP::emBattleType_Bounty)
    for (const Ship& ship : mSea.ships) TellOne(captain, SM_BOUNTY, BountyOn(ship));
  SendFlights(captain);
  if (mWeather)
    TellOne(captain, SM_ENV_VALUE_LIST, {.envvalue = {TENVVALUE{.ID = WARSHIP::ArenaEnvironment, .Value = mWeather}}});
  TellOne(captain, SM_INIT_END);
}

void SeaBattle::SendStart(const SeaCaptain& captain) {
  // Clamped before the conversion, because a negative value can't be held by an unsigned number.
  // With 600 seconds wished and 100 gone, left is 500, the end lies 500 seconds ahead and the
  // start 100 behind, so a captain who is told late still gets the true start.
  const auto left = std::uint32_t(std::max(mStart + wishes.seconds - mSea.now, 0.));
  const auto end = std::uint64_t(std::time(nullptr)) + left;
  TellOne(captain, SM_START,
          {.DurationTime = left, .timestamp = end, .starttimestamp = end - std::uint64_t(wishes.seconds)});
  TellSkillStates(captain);
}

// Time

void SeaBattle::Pass(double until) {
  while (mSea.now + kStep <= until && !IsOver()) Step(kStep);
}
// Pass calls this while a whole step fits before its limit; the rest waits for the next call. From
// 2.0 to 2.25 there are two steps, and 0.05 stays over.
void SeaBattle::Step(float seconds) {
  mSea.now += seconds;
  if (mPhase == Loading) Load(seconds);
  if (mPhase == Ready && mSea.now >= mStart) {
    mPhase = Running;
    for (SeaCaptain& captain : mCaptains)
      if (captain.hasLoaded) SendStart(captain);
    BeginStory(), LayCrates();
  }
  if (mPhase == Running) Run(seconds);
}

// The computer's captains take their time as well.
void SeaBattle::Load(float seconds) {
  // From now on nobody is waited for: one captain who is there is enough to begin, loaded or not.
  const bool isLate = mSea.now > kWaitsForCaptains;
  bool isWaiting = false;
  for (const Ship& ship : mSea.ships) {
    float& progress = mProgress[ship.index - 1];
    const SeaCaptain* captain = CaptainOf(ship.index);
    if (captain) isWaiting |= !captain->hasLoaded && !isLate;
    const float before = progress;
    // Up to 60 percent a second, 30 on average, so a ship takes some three seconds. This is for
    // show: the start depends on captains alone.
    if (!captain) progress = std::min(progress + mSea.Random(0, 60) * seconds, 100.f);
    // Reports go out when a ten is passed: from 19 to 23 there is one, from 23 to 26 none.
    if (int(before / 10) == int(progress / 10)) continue;
    // Asks for a role and not for hasLoaded, as the readers are still loading themselves.
    for (const SeaCaptain& reader : mCaptains)
      if (!reader.role.empty())
        TellOne(reader, SM_LOADING_SYN, {.index = ship.index, .procees = std::uint32_t(progress)});
  }
  if (!isWaiting && !IsEmpty()) Begin();
  // Ends without End, so no winner is announced and onEnd isn't called.
  if (isLate && IsEmpty()) mPhase = Over;
}

void SeaBattle::Begin() {
  // Step starts the battle once mStart is reached; the ships are sent now, so that clients have
  // them during the countdown.
  mPhase = Ready, mStart = mSea.now + kCountdown;
  for (SeaCaptain& captain : mCaptains)
    if (captain.hasLoaded) SendShips(captain);
  Tell(SM_READY, {.Waittime = kCountdown});
}

bool SeaBattle::IsSailed(std::uint32_t index) {
  const SeaCaptain* captain = CaptainOf(index);
  // Expects isThere to be set by the time hasLoaded is true. Run asks again in each step, so a
  // ship passes to the computer as soon as her captain's client is gone.
  return captain && captain->hasLoaded && captain->isThere();
}

// Decides whether Run may raise sunk ships. Ordinary battles and missions of the mode FightDeath
// let them return.
bool SeaBattle::IsToTheEnd() const { return mIsMission && wishes.mode != WARSHIP::emBattleType_FightDeath; }

void SeaBattle::Run(float seconds) {
  for (Ship& ship : mSea.ships) {
    ship.isSailed = IsSailed(ship.index);
    if (!ship.IsAfloat()) {
      if (mSea.now >= ship.back && !IsToTheEnd() && !ship.IsTower()) Raise(ship);
    } else if (ship.isSailed) {
      // Carries her on along her last known course: at 10 units a second, one unit in a step.
      ship.place += ship.Way() * seconds;   // until he says more
    } else {
      Sail(mSea, ship, seconds);
    }
  }
  FireAll(), FlyRaids(seconds);
  TellNews();
  JudgeShells(seconds);
  WatchMines(), DropBombs();
  // The next mark is set from now, not from the old mark, so a delay isn't made up by a burst of
  // reports.
  if (mSea.now >= mNextMoves) mNextMoves = mSea.now + kMoveGap, ReportMoves();
  if (mSea.now >= mNextFlags && !mIsMission) mNextFlags = mSea.now + kFlagGap, WatchFlags(kFlagGap);
  // What follows happens about once a second.
  if (mSea.now < mNextSecond) return;
  mNextSecond = mSea.now + 1;
  for (Ship& ship : mSea.ships) {
    // Before Suffer, so that a buff whose time is up no longer acts in this second. Sunk ships are
    // included, as theirs have to go as well.
    EndBuffs(ship);
    if (ship.IsAfloat()) Suffer(ship);
  }
  FireFlak(), FightInTheAir(), WatchScouts();
  ThinSmoke(), TendZones(), TendChains();
  CountPoints(), CountSightings(), ReportDeeds();
  const int winner = Winner();
  // A winner by points or sinkings goes first; WinnerOnTime is asked just when the time has run
  // out without one.
  if (winner || mSea.now > mStart + wishes.seconds) End(winner ? winner : WinnerOnTime());
  if (!IsEmpty()) mLastSeen = mSea.now;
  const bool isAwaited = std::any_of(mCaptains.begin(), mCaptains.end(),
                                     [&](const SeaCaptain& captain) { return HasLost(captain.index); });
  // With nobody there, the battle stops at once unless a captain has merely lost his connection;
  // then it goes on for kWaitsForCaptains after mLastSeen. This way out doesn't pass through End
  // either.
  if (IsEmpty() && (!isAwaited || mSea.now > mLastSeen + kWaitsForCaptains)) mPhase = Over;
}

void SeaBattle::TellNews() {
  // Stops at the first news that isn't due, so the list must be in order of `after`. mNewsTold
  // moves on whoever is listening: a captain who loads later doesn't get what was told before.
  while (mNewsTold < wishes.news.size() && mSea.now >= mStart + wishes.news[mNewsTold].after) {
    const Wishes::News& news = wishes.news[mNewsTold++];
    const std::string body = news.body ? EncodeText(*news.body, news.text) : "";
    // Sent as encoded, past TellOne, so a time within it isn't shifted to the captain's clock.
    for (const SeaCaptain& captain : mCaptains)
      if (captain.hasLoaded && captain.say) captain.say(news.command, body);
  }
}

// Fits a whole turn into 0 to 255: 180 degrees give 127.5, rounded to 128.
static std::uint32_t Byte(float degrees) { return std::uint32_t(std::lround(Near(degrees, 180) * 255 / 360)) & 255; }

void SeaBattle::ReportMoves() {
  for (const Ship& ship : mSea.ships) {
    // A sailed ship's moves come from her captain's client, and a sunk one doesn't move.
    if (ship.isSailed || !ship.IsAfloat()) continue;
    // At 10 units a second this lies 3 units ahead of her present place, which is sent along as
    // current_x and current_z.
    const glm::vec2 soon = ship.place + Ahead2(ship.heading) * (ship.speed * kLookAhead);
    // Slower than 0.05 either way counts as lying still. Speed is sent without its sign, so this
    // alone tells ahead from astern.
    const std::uint32_t way = ship.speed < -0.05f ? 64 : ship.speed > 0.05f ? 1 : 0;
    // Orientation packs three bytes: heading from bit 8, way from bit 16, aim from bit 24. A
    // heading of 180 with way 1 gives 128 * 256 + 65536 = 98304 before the aim is added.
    Tell(SM_MOVE, {.Index = ship.index,
                   .position_x = soon.x,
                   .position_z = soon.y,
                   .Orientation = Byte(ship.heading) << 8 | way << 16 | Byte(ship.aims) << 24,
                   .time = float(mSea.now),
                   .Speed = std::abs(ship.speed),
                   .current_x = ship.place.x,
                   .current_z = ship.place.y});
  }
}

void SeaBattle::End(int winner) {
  mPhase = Over;
  // A wished end overrides the true winner, seen from the first captain: "won" gives his camp, any
  // other text the opposite one, as 3 less his camp turns 1 into 2 and back.
  if (!wishes.ends.empty() && !mCaptains.empty())
    winner = wishes.ends == "won" ? CampOf(mCaptains[0]) : 3 - CampOf(mCaptains[0]);
  Tell(SM_SEND_VICTORY_CAMP, {.camp_id = std::uint32_t(winner)});
  // Listeners get the winner that was announced, and run before captains are sent home. SM_GOROOM
  // then goes also to captains who haven't loaded, whom Tell leaves out.
  for (const auto& tell : onEnd) tell(winner);
  for (const SeaCaptain& captain : mCaptains) TellOne(captain, SM_GOROOM);
}
}
