// The course of a battle.
#include "tools/standin/servers/battle/battle.h"

#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOADING;
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// Drives a battle from loading to its end. Pass cuts the time it is given into steps of a tenth of
// a second; a step moves the clock and does the work of the phase: Loading, Ready, Running, Over.
// While it runs, ships move and parts act in each step; once a second buffs, harm and the question
// of a winner follow. End tells the result and sends the captains home, whereas a battle that
// everybody has left just becomes Over, without a winner.
constexpr int kCountdown = 5;
constexpr double kWaitsForCaptains = 60;   // seconds that a battle waits for captains who don't arrive
constexpr float kStep = 0.1f;

// Its parts

static List<PartKind>& AllParts() {
  static List<PartKind> kinds;
  return kinds;
}
void AddPart(const PartKind& kind) { AllParts().push_back(kind); }

void SeaBattle::MakeParts() {
  List<PartKind> kinds = AllParts();
  // Parts act in this order, so equal turns are settled by type name and not by which was
  // registered first.
  std::ranges::sort(kinds, {},
                    [](const PartKind& kind) { return std::pair(kind.turn, std::string(kind.type.name())); });
  for (const PartKind& kind : kinds) mParts.push_back(&PartOf(kind.type));
}
Part& SeaBattle::PartOf(std::type_index type) {
  // The map's references stay good while make() asks for further parts and adds them here. The
  // type must have been registered with AddPart.
  std::unique_ptr<Part>& part = mPartsByType[type];
  if (!part) part = std::ranges::find(AllParts(), type, &PartKind::type)->make(*this);   // another may have asked first
  return *part;
}
// Defined here, where Part is a whole type: the header only declares it, which isn't enough to
// delete one.
SeaBattle::~SeaBattle() = default;

void Part::Note(Ship& ship, HitNews news) {
  constexpr double kAgain = 4;   // seconds: a salvo is one piece of news
  const SeaCaptain* captain = mBattle.CaptainOf(ship.index);
  const auto last = ship.noted.find(int(news));
  // News that is dropped doesn't renew the time: told at 10 under steady fire, he hears the same
  // again from 14 on.
  if (!captain || (last != ship.noted.end() && mSea.now < last->second + kAgain)) return;
  ship.noted[int(news)] = mSea.now;
  mBattle.TellOne(*captain, SM_FIGHT_NOTICE, {.NoticeID = kShortTexts + std::uint32_t(news)});
}

void SeaBattle::Prepare() {   // once
  if (!mProgress.empty()) return;
  for (Part* part : mParts) part->Prepare();
  // Sized after the parts have prepared, so that ships they add there have a place, too; a filled
  // list also marks that this is done.
  mProgress.resize(mSea.ships.size());
}

// Time

void SeaBattle::Pass(double until) {
  while (mSea.now + kStep <= until && !IsOver()) Step(kStep);
}
void SeaBattle::Step(float seconds) {
  Prepare();
  mSea.now += seconds;
  if (mPhase == Loading) Load(seconds);
  if (mPhase == Ready && mSea.now >= mStart) Start();
  if (mPhase == Running) Run(seconds);
}

// The computer's captains take their time as well.
void SeaBattle::Load(float seconds) {
  const bool isLate = mSea.now > kWaitsForCaptains;
  bool isWaiting = false;
  for (const Ship& ship : mSea.ships) {
    float& progress = mProgress[ship.index - 1];
    const SeaCaptain* captain = CaptainOf(ship.index);
    if (captain) isWaiting |= !captain->hasLoaded && !isLate;
    const float before = progress;
    if (!captain) progress = std::min(progress + mSea.Random(0, 60) * seconds, 100.f);
    // Told only as it passes a ten: from 19 to 21 is sent, from 21 to 25 isn't.
    if (int(before / 10) == int(progress / 10)) continue;
    for (const SeaCaptain& reader : mCaptains)
      if (!reader.role.empty())
        TellOne(reader, SM_LOADING_SYN, {.index = ship.index, .procees = std::uint32_t(progress)});
  }
  // The computer's ships needn't reach 100: only captains are waited for, and once it is late not
  // even they.
  if (!isWaiting && !IsEmpty()) CountDown();
  if (isLate && IsEmpty()) mPhase = Over;
}
void SeaBattle::CountDown() {
  mPhase = Ready;
  mStart = mSea.now + kCountdown;
  for (SeaCaptain& captain : mCaptains)
    if (captain.hasLoaded) SendShips(captain);
  Tell(SM_READY, {.Waittime = kCountdown});
}
void SeaBattle::Start() {
  mPhase = Running;
  for (SeaCaptain& captain : mCaptains)
    if (captain.hasLoaded) SendStart(captain);
  for (Part* part : mParts) part->Begin();
}

bool SeaBattle::IsToTheEnd() const {
  return mIsMission && wishes.mode != WARSHIP::emBattleType_FightDeath && wishes.mode != WARSHIP::emBattleType_MobaPVE;
}

bool SeaBattle::IsTruce() const {   // all against all: each looks round first
  constexpr double kTruce = 25;
  return mIsOfRivals && Lasted() < kTruce;
}

void SeaBattle::Run(float seconds) {
  for (Ship& ship : mSea.ships) {
    ship.isSailed = IsSailed(ship.index);
    if (!ship.IsAfloat()) continue;
    if (ship.isSailed)
      ship.place += ship.Way() * seconds;   // until he says more
    else
      Sail(mSea, ship, seconds);
  }
  for (Part* part : mParts) part->Step(seconds);
  if (mSea.now < mNextSecond) return;
  mNextSecond = mSea.now + 1;
  for (Ship& ship : mSea.ships) {
    EndBuffs(ship);
    if (ship.IsAfloat()) Suffer(ship);
  }
  mSea.isDecided = IsToTheEnd() && std::ranges::none_of(mCaptains, [this](const SeaCaptain& captain) {
                     const Ship* ship = mSea.Find(captain.index);   // who looks on has none
                     return ship && ship->IsAfloat();
                   });
  for (Part* part : mParts) part->EachSecond();
  if (const int winner = Winner()) End(winner);
  if (!IsEmpty()) mLastSeen = mSea.now;
  if (!IsAbandoned()) return;
  // If nobody has merely lost his line, it is over at once. Else it waits: somebody last seen at
  // 100, it ends after 160.
  const bool mayReturn = std::ranges::any_of(mCaptains, [&](const auto& captain) { return HasLost(captain.index); });
  if (!mayReturn || mSea.now > mLastSeen + kWaitsForCaptains) mPhase = Over;
}

void SeaBattle::Wait(double seconds) {
  if (IsRunning()) mWaited += seconds;
  if (mWaited < 1 || IsHeld()) return;
  const auto whole = std::uint32_t(mWaited);
  // The fraction is kept: of 2.7 seconds 2 are told, and 0.7 wait for the next time.
  mWaited -= whole;
  Tell(SM_ADD_BATTLETIME, {.add_time = whole, .timestamp = EndTime(), .starttimestamp = StartTime()});
}

// Its end

int SeaBattle::LastAfloat() const {   // the only side that has ships left; 0: there are several
  int last = 0;
  // The first ship afloat sets `last`, and exchange gives 0; at a ship of the other camp it gives
  // the first one's camp, which ends the search.
  for (const Ship& ship : mSea.ships)
    if (ship.IsAfloat() && ship.camp != last && std::exchange(last, ship.camp)) return 0;
  return last ? last : 1;
}
// A side that its captains have left, where the computer never sailed along; 0: none.
static int Deserted(const List<Ship>& ships, const List<SeaCaptain>& captains) {
  const auto isLeft = [&](const Ship& ship) {
    const auto captain = std::ranges::find(captains, ship.index, &SeaCaptain::index);
    return captain != captains.end() && captain->hasLeft;
  };
  int sailing = 0, left = 0;   // camps, as bits
  for (const Ship& ship : ships) (isLeft(ship) ? left : sailing) |= ship.camp;
  // Camp 1 has left and camp 2 sails: 1 & ~2 is 1. If one ship of camp 1 still sails, 1 & ~3 is 0.
  const int deserted = left & ~sailing;
  return deserted == 3 ? 0 : deserted;
}
int SeaBattle::Winner() {
  // The verdicts have an order: desertion, the parts, the last side afloat, the clock. Until kRead
  // has passed, the later ones still count.
  if (const int camp = IsAbandoned() ? 0 : Deserted(mSea.ships, mCaptains)) {
    constexpr double kRead = 3;   // seconds
    if (!mDesertedAt) {
      mDesertedAt = mSea.now;
      Tell(SM_FIGHT_NOTICE, {.NoticeID = kShortTexts + std::uint32_t(HitNews::OthersLeft)}, 0, 3 - camp);
    }
    if (mSea.now >= *mDesertedAt + kRead) return 3 - camp;
  }
  const bool isTimeUp = mSea.now > mStart + wishes.seconds;
  for (Part* part : mParts)
    if (const int winner = part->Winner(isTimeUp)) return winner;
  const int last = LastAfloat();
  if (last && std::ranges::none_of(mParts, [=](Part* part) { return part->GoesOn(last); })) return last;
  if (mIsOfRivals && !mSea.ships[0].IsAfloat()) return 2;   // their captain is out: he reads how far he came
  return isTimeUp ? 2 : 0;                                  // who attacks has taken too long
}

void SeaBattle::End(int winner) {
  mPhase = Over;
  mIsDecided = true;
  // A wish overrules the battle: "won" gives it to the first captain's camp, another word to the
  // other one, as 3 - 1 is 2.
  if (!wishes.ends.empty() && !mCaptains.empty()) {
    winner = wishes.ends == "won" ? CampOf(mCaptains[0]) : 3 - CampOf(mCaptains[0]);
    mSea.isDrawn = false;
  }
  Tell(SM_SEND_VICTORY_CAMP, {.camp_id = std::uint32_t(winner)});
  for (const auto& tell : onEnd) tell(winner);
  // Comes last, after the victory and the onEnd handlers; unlike Tell, it also reaches captains
  // who haven't loaded.
  for (const SeaCaptain& captain : mCaptains) TellOne(captain, SM_GOROOM);
}
}
