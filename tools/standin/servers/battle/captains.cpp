// What captains' clients say, and what the others hear of it.
#include "battle/control/angles.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr double kLongestLeap = 10;   // seconds, between two messages
constexpr double kShellLasts = 120;

void SeaBattle::OnLogin(std::uint32_t index, const std::string& role, std::function<bool()> isThere,
                        std::function<void(Command, const std::string&)> say) {
  SeaCaptain* captain = CaptainOf(index);
  if (!captain || IsOver()) return;
  captain->role = role, captain->isThere = std::move(isThere), captain->say = std::move(say);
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
  mCaptains.push_back({.index = mNextOnlooker++, .role = role, .isThere = std::move(isThere), .say = std::move(say)});
  SendLoadingInfo(mCaptains.back());
  return mCaptains.back().index;
}

bool SeaBattle::HasLost(std::uint32_t index) {
  const SeaCaptain* captain = CaptainOf(index);
  return !IsOver() && captain && captain->hasLoaded && !captain->isThere();
}
void SeaBattle::LoadAgain(std::uint32_t index) {
  if (SeaCaptain* captain = CaptainOf(index)) captain->hasLoaded = false, captain->clock.reset();
}

void SeaBattle::OnLoaded(std::uint32_t index) {
  SeaCaptain* captain = CaptainOf(index);
  if (!captain || IsOver()) return;
  captain->hasLoaded = true;
  if (mPhase == Loading) return;   // the others are waited for
  SendShips(*captain);
  if (mPhase == Running) SendStart(*captain);
}

double SeaBattle::OnTime(std::uint32_t index, float clientTime) {
  SeaCaptain* captain = CaptainOf(index);
  if (!captain || !std::isfinite(clientTime)) return mSea.now;
  if (!captain->clock || IsHeld()) captain->clock = clientTime - mSea.now;
  const double then = clientTime - *captain->clock;
  Pass(std::min(then, mSea.now + kLongestLeap));
  return then;
}

static float Degrees(std::uint32_t orientation, int bit) { return float(orientation >> bit & 255) * 360 / 255; }

void SeaBattle::OnMove(std::uint32_t index, const TCM_MOVE& move) {
  Ship* ship = mSea.Find(index);
  if (!ship || move.Index != index || !ship->IsAfloat() || !std::isfinite(move.current_x + move.current_z)) return;
  const double time = OnTime(index, move.CltTime);
  ship->place = {move.current_x, move.current_z};
  ship->heading = Degrees(move.Orientation, 8), ship->aims = Degrees(move.Orientation, 24);
  const bool isAstern = (move.Orientation >> 16 & 255) > 32;
  ship->speed = glm::clamp(move.Speed, 0.f, 2 * ship->figures.speed) * (isAstern ? -1.f : 1.f);
  Tell(SM_MOVE,
       {.Index = index,
        .position_x = move.position_x,
        .position_z = move.position_z,
        .Orientation = move.Orientation,
        .time = float(time),
        .Speed = move.Speed,
        .current_x = move.current_x,
        .current_z = move.current_z},
       index);
}

// The shooter hears of it too: his torpedoes wait for that.
void SeaBattle::OnAttack(std::uint32_t index, const TCM_ATTACK& attack) {
  const double time = OnTime(index, attack.CltTime);
  Ship* ship = mSea.Find(index);
  if (!ship || !ship->IsAfloat()) return;
  for (const Weapon& weapon : ship->figures.weapons) {
    if (weapon.slot != int(attack.EquipSlot)) continue;
    if (weapon.kind == kMissile) {
      for (const Ref<ShellInfo>& missile : attack.Shells) Launch(*ship, weapon, *missile, attack.TargetIndex);
      return;
    }
    const bool isFan = weapon.kind == kTorpedo && std::exchange(ship->hasFan, false);
    const List<Ref<ShellInfo>> shells = isFan ? Fan(attack.Shells) : attack.Shells;
    ship->deeds[LinesOf(weapon.kind).shots] += int(shells.size());
    for (const Ref<ShellInfo>& shell : shells)
      mSea.shells[shell->UID] = {.shooter = index,
                                 .kind = weapon.kind == kTorpedoPlane ? int(kTorpedo) : weapon.kind,
                                 .damage = weapon.damage,
                                 .pierces = weapon.pierces,
                                 .from = ship->place,
                                 .fired = time,
                                 .ends = mSea.now + kShellLasts,
                                 .isDropped = weapon.kind == kTorpedoPlane};
    Tell(SM_ATTACK, {.UnitIndex = index,
                     .EquipSlot = attack.EquipSlot,
                     .stdItem = attack.stdItem,
                     .Shells = shells,
                     .Speed = weapon.speed,
                     .time = float(time),
                     .TargetIndex = attack.TargetIndex});
  }
}

// Of his own shells, and of others' that struck his ship. Two clients may tell of the same one: the first counts.
void SeaBattle::OnHit(std::uint32_t index, const TCM_ATTACK_OK& hit) {
  OnTime(index, hit.CltTime);
  if (hit.active) {   // a gun that the player aimed at aircraft
    constexpr float kRound = 120;
    for (const Ref<TargetInfo>& target : hit.Targets)
      HitPlane(target->Index, target->HitPoint, target->EquipSlot, hit.Index, kRound, true);
    return;
  }
  const auto shell = mSea.shells.find(hit.UID);
  if (shell == mSea.shells.end() || !hit.AttackPos) return;
  Tell(SM_ATTACK_OK,
       {.time = float(mSea.now),
        .EquipSlot = hit.EquipSlot,
        .UID = hit.UID,
        .AttackPos = hit.AttackPos,
        .Targets = hit.Targets,
        .Index = hit.Index},
       index);
  const Shell struck = shell->second;
  for (const Ref<TargetInfo>& target : hit.Targets) {   // a bomb strikes all that are near
    Ship* ship = mSea.Find(target->Index);
    if (!ship) HitSteered(target->Index, hit.Index);
    if (!ship || (struck.shooter != index && target->Index != index)) continue;
    mSea.shells[hit.UID] = struck;
    Strike(*ship, hit.UID);
    if (struck.kind != kBomber) return;
  }
}

void SeaBattle::OnDive(std::uint32_t index, bool isDown) {
  if (Ship* ship = mSea.Find(index)) ship->deeds[kDives] += isDown;
  Tell(SM_DIVE, {.UnitIndex = index, .Dive = isDown}, index);
}
void SeaBattle::OnCall(std::uint32_t index) {
  if (Ship* ship = mSea.Find(index); ship && !ship->IsAfloat() && mSea.now >= ship->called) Raise(*ship);
}

void SeaBattle::OnQuit(std::uint32_t index) {
  SeaCaptain* captain = CaptainOf(index);
  if (!captain) return;
  TellOne(*captain, SM_GOROOM);
  captain->say = nullptr, captain->isThere = [] { return false; };
  captain->hasLoaded = false;
}
}
