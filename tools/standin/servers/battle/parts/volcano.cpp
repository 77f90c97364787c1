// Ember Cone. It rumbles, circles on the sea show where its lava will come down, and whoever is still there burns.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;
using WARSHIP::TimeTips;

namespace standin {
constexpr std::uint32_t kEruption = 70039, kLava = 1031,
                        kLavaCircle = 15;    // StdSkill, StdBullet, StdBattleCircleEffects
constexpr std::uint32_t kFirstLava = 9400;   // units
constexpr std::uint32_t kErupts = 1270;      // StdPveDialog
constexpr float kLavaFlies = 7;              // seconds

namespace {
class Volcano : public Part {
 public:
  using Part::Part;
  void Begin() override;
  void EachSecond() override;
  void TellState(const SeaCaptain& captain) override;

 private:
  void Rumble();
  void ShowLava(const SeaCaptain& captain);
  void Warn(const SeaCaptain& captain);
  void ComeDown();
  List<Circle> mCircles;   // that lava is on its way to
  double mNext = 0;        // 0: there is none here
};
const Joins<Volcano> kVolcano;
}

void Volcano::Begin() {
  if (mBattle.Scene() == "Embercone") mNext = mSea.now + mSea.Random(30, 50);
}
void Volcano::EachSecond() {
  if (!mNext || mSea.now < mNext) return;
  if (mCircles.empty())
    Rumble();
  else
    ComeDown();
}

// Where ships are that have come near: none of them is hit who sails on.
void Volcano::Rumble() {
  constexpr float kReach = 220, kRadius = 12;   // units: from the middle of its island
  constexpr std::size_t kMost = 5;
  for (const Ship& ship : mSea.ships)
    if (ship.IsAfloat() && glm::length(ship.place) < kReach && mCircles.size() < kMost)
      mCircles.push_back({ship.place, kRadius});
  mNext = mSea.now + (mCircles.empty() ? 5 : kLavaFlies);
  for (const SeaCaptain& captain : mBattle.Captains())
    if (captain.hasLoaded && !mCircles.empty()) {
      TellState(captain);
      ShowLava(captain);
      Warn(captain);
    }
}

void Volcano::TellState(const SeaCaptain& captain) {
  for (std::size_t i = 0; i < mCircles.size(); ++i)
    mBattle.TellOne(captain, SM_INIT_GRASS,
                    {.unitindex = kFirstLava + std::uint32_t(i),
                     .range = mCircles[i].radius * 100,
                     .position_x = mCircles[i].centre.x,
                     .position_z = mCircles[i].centre.y,
                     .type = kLavaCircle});
}

// Whoever is in a circle, or on her way into one, counts the seconds; the others only see it.
void Volcano::Warn(const SeaCaptain& captain) {
  const Ship* ship = mSea.Find(captain.index);
  const auto isThreatened = [&](const Circle& circle) {
    for (float seconds = 0; seconds <= kLavaFlies; ++seconds)
      if (circle.Holds(ship->place + ship->Way() * seconds)) return true;
    return false;
  };
  if (ship && ship->IsAfloat() && std::ranges::any_of(mCircles, isThreatened))
    mBattle.TellOne(captain, SM_ADJUST_ENV_VALUE,
                    {.type = TimeTips, .id = kErupts, .param = std::uint32_t(kLavaFlies)});
}

// Clients draw it as a skill of a ship: for each captain one that isn't his, since his own skills have buttons.
void Volcano::ShowLava(const SeaCaptain& captain) {
  constexpr float kCrater = 40;   // units above the sea
  const auto other = std::ranges::find_if(
      mSea.ships, [&](const Ship& ship) { return ship.IsAfloat() && ship.camp != mBattle.CampOf(captain); });
  if (other == mSea.ships.end()) return;
  mBattle.TellOne(captain, SM_VOICE_EFFECT, {.Params = "volcano_rumble", .UnitIndex = other->index});
  mBattle.TellOne(captain, SM_CREATE_SKILL,
                  {.UnitIndex = other->index, .skill_info = InfoOf({.id = kEruption}, mSea.now)});
  for (const Circle& circle : mCircles)
    mBattle.TellOne(captain, PROTO_ARENA_SKILL::SM_SKILL_VOLCANOES_ATTACK,
                    {.end_time = kLavaFlies * 1000,
                     .UID = kLava,
                     .StartPos = Place{{0, 0}, kCrater},
                     .AttackPos = Place{circle.centre},
                     .Index = other->index,
                     .skill_stdid = kEruption});
}

void Volcano::ComeDown() {
  constexpr float kOfHull = 0.1f;   // as the skill's text says
  const List<Circle> circles = std::exchange(mCircles, {});
  for (std::size_t i = 0; i < circles.size(); ++i) {
    Tell(SM_DELETE_GRASS, {.unitindex = kFirstLava + std::uint32_t(i)});
    for (Ship& ship : mSea.ships)
      if (ship.IsAfloat() && !ship.isDived && circles[i].Holds(ship.place))
        mBattle.Harm({.victim = ship,
                      .damage = kOfHull * ship.figures.hitPoints,
                      .kind = kLavaBurns,
                      .effects = emDamageEffect_Lava});
  }
  mNext = mSea.now + mSea.Random(40, 70);
}
}
