// Who is there, what he is told at first, and what he says.
#include "battle/control/angles.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/WARSHIP.h"
#include "tables/StdMapIcon.h"
#include "tools/standin/servers/battle/name.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/seat.h"
using namespace PROTO_ARENA_LOADING;
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// Looks after the captains: how they log in, load, quit and lose their line, and what a client is
// sent to build its picture of the battle. OnLogin sends the loading info, OnLoaded follows, and
// then come the ships and, once the battle runs, its start. In mCaptains, isThere, say and
// hasLoaded together tell whether a captain sails, is lost or has gone home. OnTime moves the
// battle on by the clients' clocks, and Hear hands commands to the words registered with AddWord.
constexpr double kLongestLeap = 10, kAhead = 2;   // seconds: between two messages; of the slowest client

SeaCaptain* SeaBattle::CaptainOf(std::uint32_t index) {
  for (SeaCaptain& captain : mCaptains)
    if (captain.index == index) return &captain;
  return nullptr;
}
int SeaBattle::CampOf(const SeaCaptain& captain) const {   // 0: he looks on
  // Ships count from 1 on, while onlookers' numbers begin at 1000 and so find no ship.
  return captain.index <= mSea.ships.size() ? mSea.ships[captain.index - 1].camp : 0;
}
bool SeaBattle::IsSailed(std::uint32_t index) {
  const SeaCaptain* captain = CaptainOf(index);
  // If one of these fails, the computer sails her. hasLoaded is asked before isThere(), which is
  // empty until he logs in: calling an empty function throws.
  return captain && captain->hasLoaded && captain->isThere();
}
bool SeaBattle::IsEmpty() const {
  // A captain who never logged in has an empty isThere and counts as absent; onlookers count as
  // present.
  return std::none_of(mCaptains.begin(), mCaptains.end(),
                      [](const SeaCaptain& captain) { return captain.isThere && captain.isThere(); });
}
bool SeaBattle::IsAbandoned() const {
  // If somebody listens for the end, a captain at home who has done his part keeps the battle
  // going; onlookers, of camp 0, don't.
  return IsEmpty() && (onEnd.empty() || std::ranges::none_of(mCaptains, [this](const SeaCaptain& captain) {
                         return captain.IsHome() && captain.CountsForHim() && CampOf(captain);
                       }));
}

// He comes and goes

void SeaBattle::OnLogin(std::uint32_t index, const std::string& role, std::function<bool()> isThere,
                        std::function<void(Command, const std::string&)> say) {
  SeaCaptain* captain = CaptainOf(index);
  if (!captain || IsOver()) return;
  Prepare();
  captain->role = role;
  captain->isThere = std::move(isThere);
  captain->say = std::move(say);
  captain->hasLeft = false;
  // Comes after isThere and say are set, since it reads both.
  NoteUnopposed();
  // Who hasn't loaded, or comes back before the start, goes by way of the loading info; one who
  // had loaded gets the ships and the start of a running battle at once.
  if (!captain->hasLoaded || mPhase != Running) return SendLoadingInfo(*captain);
  Ship& ship = *mSea.Find(index);   // he is back after a lost connection; meanwhile the computer has sailed her
  SendShips(*captain);
  SendStart(*captain);
  TellOne(*captain, SM_RESET_POSITION,
          {.Index = index,
           .position_x = ship.place.x,
           .position_z = ship.place.y,
           .Orientation = std::uint32_t(std::lround(Near(ship.heading, 180)))});
}

std::uint32_t SeaBattle::OnLookOn(const std::string& role, std::function<bool()> isThere,
                                  std::function<void(Command, const std::string&)> say) {
  Prepare();
  mCaptains.push_back({.index = mNextOnlooker++, .role = role, .isThere = std::move(isThere), .say = std::move(say)});
  SendLoadingInfo(mCaptains.back());
  return mCaptains.back().index;
}

void SeaBattle::OnLoaded(std::uint32_t index) {
  SeaCaptain* captain = CaptainOf(index);
  if (!captain || IsOver()) return;
  captain->hasLoaded = captain->wasAboard = true;
  if (mPhase == Loading) return;   // the others are waited for
  // Who loads during the countdown gets the ships here, and the start from Start() like the
  // others.
  SendShips(*captain);
  if (mPhase == Running) SendStart(*captain);
}

bool SeaBattle::HasLost(std::uint32_t index) {
  const SeaCaptain* captain = CaptainOf(index);
  if (IsOver() || !captain) return false;
  // Lost are those who never logged in and those whose line broke. Who has quit has no `say` any
  // more: he is home, not lost.
  return !captain->isThere || (!captain->IsHome() && !captain->isThere());
}
void SeaBattle::LoadAgain(std::uint32_t index) {
  if (SeaCaptain* captain = CaptainOf(index)) {
    captain->hasLoaded = false;
    // The next client's clock may begin elsewhere, so OnTime measures it anew by the first
    // message.
    captain->clock.reset();
  }
}

bool SeaBattle::HasStakes() const {
  return std::ranges::any_of(mCaptains, [](const SeaCaptain& captain) { return captain.stake > 0; });
}
void SeaBattle::NoteUnopposed() {
  for (SeaCaptain& captain : mCaptains) {
    // Who has merely lost his line counts as there, so a broken connection makes nobody unopposed.
    int there = 0, home = 0;   // of the other side
    for (const SeaCaptain& other : mCaptains)
      if (other.home && CampOf(other) == 3 - CampOf(captain)) ++(other.IsHome() ? home : there);
    captain.isUnopposed |= captain.isThere && captain.isThere() && home && !there;
  }
}
// The computer fights on for those who have gone home: nobody is left to win his stake, and he has done his part, too.
bool SeaBattle::HasOutstayed(const SeaCaptain& captain) const {
  // The others are told apart by address, so `captain` must be the one in mCaptains, not a copy.
  return HasStakes() && captain.isUnopposed && std::ranges::any_of(mCaptains, [&](const SeaCaptain& other) {
           return &other != &captain && other.home && other.CountsForHim();
         });
}

void SeaBattle::OnQuit(std::uint32_t index) {
  SeaCaptain* captain = CaptainOf(index);
  if (!captain) return;
  // Told before `say` is cleared below, else it would reach nobody.
  TellOne(*captain, SM_GOROOM);
  const Ship* afloat = AfloatShip(index);
  const bool isJustBack = afloat && afloat->buffs.contains(kSafe);   // he was sunk as he said so
  // Worked out before `say` and isThere change, as IsHome() reads both: to quit a second time
  // isn't to leave. Nor is it leaving when the battle is over, or his ship is sunk or just back.
  captain->hasLeft |= !IsOver() && !captain->IsHome() && afloat && !isJustBack && !HasOutstayed(*captain);
  captain->say = nullptr;
  // Answers no instead of being emptied: an empty one means that he never came, and HasLost would
  // take him for lost.
  captain->isThere = [] { return false; };
  captain->hasLoaded = false;
  NoteUnopposed();
}

double SeaBattle::OnTime(std::uint32_t index, float clientTime) {
  SeaCaptain* captain = CaptainOf(index);
  if (!captain || !std::isfinite(clientTime)) return mSea.now;
  // The first message sets the difference of the clocks: the battle at 12 and his client at 512
  // give 500, so 515.5 later means 15.5. While time is held it is set again by each message, and
  // the battle doesn't move.
  if (!captain->clock || IsHeld()) captain->clock = clientTime - mSea.now;
  const double then = captain->heard = clientTime - *captain->clock;
  // However far ahead his clock is, one message moves the battle by 10 seconds at most.
  double until = std::min(then, mSea.now + kLongestLeap);
  // If the slowest client there was last heard at 30, the battle goes no further than 32 until he
  // is heard again.
  for (const SeaCaptain& other : mCaptains)   // nobody hurries them
    if (other.isThere && other.isThere()) until = std::min(until, other.heard + kAhead);
  Pass(until);
  return then;
}

// What he is told at first

std::string SeaBattle::RoleOf(std::uint32_t index) const {
  const auto he = std::ranges::find(mCaptains, index, &SeaCaptain::index);
  return he != mCaptains.end() && he->home ? he->home->role : Format("sailor{0}", index);
}
std::string SeaBattle::RoleFor(const SeaCaptain& reader, std::uint32_t index) const {
  return reader.index == index ? reader.role : RoleOf(index);
}

static std::uint32_t MapModeOf(std::uint32_t kind) {   // whose table the map's number belongs to
  switch (kind) {                                      // EMATCH_TYPE
    case 0:                                            // an ordinary match
    case 1:
    case 2:
    case 8: return 1;
    case 3:   // a ladder's
    case 16:
    case 23:
    case 25: return 2;
    case 4: return 3;     // a fleet's expedition
    case 15:              // a raid
    case 27: return 4;    // the festival
    case 17: return 5;    // the fleet's boss
    case 19: return 7;    // a stage of the career
    case 21: return 8;    // the world's boss
    case 29: return 12;   // the boss of the week
    default: return 0;
  }
}
static std::uint32_t PortraitOf(SeaCaptain* captain) {   // the computer's are known by their names
  return captain && captain->home ? captain->home->Kept(PROTO_HEAD_ICON::SM_HEAD_ICON_USED).head_icon_stdid : 0;
}
void SeaBattle::SendLoadingInfo(const SeaCaptain& captain) {
  const int map = MapOf(mScene);
  // A map number among the wishes replaces the scene's, but the name is still that of the scene's
  // map.
  TSM_LOADING_INFO info{.map_id = wishes.map ? wishes.map : std::uint32_t(map),
                        .map_name = GetProperty(GetMetaData<StdMapIcon>(map), "MapName").Get<std::string>(),
                        .map_mode = MapModeOf(wishes.kind),
                        .keep_time = std::uint32_t(wishes.seconds),
                        .CltMapName = mScene,
                        .map_type = wishes.mode,
                        .win_value = kPointsToWin,
                        .BattleManagerBattleType = wishes.kind,
                        .battle_index = std::uint32_t(wishes.area),
                        .bounty_value = kBountyToWin,
                        .battle_id = NameOf(*this)};
  for (const Ship& ship : Fighters())
    info.players.push_back(ArenaPlayer{.roleid = RoleFor(captain, ship.index),
                                       .rolename = ship.name,
                                       .index = ship.index,
                                       .rolelevel = std::uint32_t(ship.level),
                                       .rolecamp = std::uint32_t(ship.camp),
                                       .StdWarShipID = std::uint32_t(ship.figures.id),
                                       .WarshipRank = std::uint32_t(ship.figures.rank),
                                       .LadderScore = std::uint32_t(ship.ladder),
                                       .LadderScoreType = 1,
                                       .headicon = PortraitOf(CaptainOf(ship.index))});
  TellOne(captain, SM_LOADING_INFO, info);
}

void SeaBattle::SendShip(const SeaCaptain& captain, const Ship& ship) {
  SeaCaptain* owner = CaptainOf(ship.index);
  TellOne(captain, SM_INIT_ROLE,
          {.Index = ship.index,
           .Camp = std::uint32_t(ship.camp),
           .Name = ship.name,
           .level = std::uint32_t(ship.level),
           .Team_Name = ship.fleet,
           .RoleID = RoleFor(captain, ship.index),
           .RoleTitleStdID = ship.title,
           .is_ai = ship.isSummoned,
           .headicon = PortraitOf(owner),
           .ai_source = ship.isSummoned,
           .special_effect = owner ? owner->effects : List<std::uint32_t>()});
  TSM_INIT_WARSHIP message = MessageOf(ship.figures, ship.index);
  message.Position = Coordinate3D{.px = ship.place.x, .pz = ship.place.y};
  message.Orientation = std::uint32_t(std::lround(Near(ship.heading, 180)));
  message.hp = std::uint32_t(ship.hitPoints);
  message.Dead = !ship.IsAfloat();
  message.Dive = ship.isDived;
  // What is left, in milliseconds: until 30, at 27.5, gives 2500. EndBuffs comes only once a
  // second, so a buff may be over already; it then gets 0, as a negative number doesn't fit the
  // unsigned field.
  for (const auto& [id, buff] : ship.buffs)
    message.buffs.push_back(TBuffInfo{.id = id,
                                      .stdid = id,
                                      .dura = std::uint32_t(std::max(buff.until - mSea.now, 0.) * 1000),
                                      .sourceid = buff.by,
                                      .pilecount = buff.layers});
  for (const int flag : ship.flags) message.flags.push_back(TFightFlag{.id = std::uint32_t(flag), .value = true});
  for (const SeaSkill& skill : The<Skills>().Of(ship))
    if (skill.IsShown()) message.Skills.push_back(InfoOf(skill, mSea.now));
  TellOne(captain, SM_INIT_WARSHIP, message);
  if (ship.index != captain.index) TellOne(captain, SM_SHIP_APPEAR, {.Index = ship.index, .Position = Coordinate3D{}});
}
void SeaBattle::SendShips(const SeaCaptain& captain) {
  TellOne(captain, SM_INIT_BEGIN);
  // His own number goes ahead of the ships; an onlooker has none.
  if (mSea.Find(captain.index)) TellOne(captain, SM_SELF_HERO, {.SelfRoleIndex = captain.index});
  for (const Ship& ship : mSea.ships)
    if (!ship.isSummoned || ship.IsAfloat())
      SendShip(captain, ship);
    else
      TellOne(captain, SM_UNINIT_UNIT, {.Index = ship.index});   // it may have gone while his line was lost
  for (Part* part : mParts) part->Show(captain);
  TellOne(captain, SM_INIT_END);
}

// Not below 0, since the result is unsigned. With a start at 17 and 600 seconds to fight, 480 are
// left at 137.
std::uint32_t SeaBattle::SecondsLeft() const { return std::uint32_t(std::max(mStart + wishes.seconds - mSea.now, 0.)); }
// Counted from the present moment, so the end moves back while the battle's time stands still;
// StartTime is derived from it and moves along.
std::uint64_t SeaBattle::EndTime() const { return std::uint64_t(unixTime()) + SecondsLeft(); }
void SeaBattle::SendStart(const SeaCaptain& captain) {
  TellOne(captain, SM_START, {.DurationTime = SecondsLeft(), .timestamp = EndTime(), .starttimestamp = StartTime()});
  for (Part* part : mParts) part->TellState(captain);
}

// What he says

static std::map<Command, WordCall>& AllWords() {
  // Made at the first call, so words can be added while other files' globals are still being set
  // up, in whatever order.
  static std::map<Command, WordCall> words;
  return words;
}
void AddWord(Command command, WordCall call) {
  // A word is registered twice: here for what comes through a room, which is dropped if the room
  // has no seat, and in AllWords for Hear. The lambda copies `call`, so it may be moved only
  // afterwards.
  AddAnswer(command, [call](Room& room, std::string_view body) {
    if (const Seat* seat = SeatOf(room)) call(*seat->battle, seat->ship, body);
  });
  AllWords()[command] = std::move(call);
}
void SeaBattle::Hear(std::uint32_t index, Command command, std::string_view body) {
  // A command that has no word is passed over.
  if (const auto word = AllWords().find(command); word != AllWords().end()) word->second(*this, index, body);
}
}
