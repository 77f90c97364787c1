// How mines look, whom they warn, and what their end shows; and the kinds that stay where they are laid.
#include "battle/projectiles/SeaMine.h"

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ConfuseShipController.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "core/text/server_time.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "engine/world/light_ring.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"

// A mine is laid hidden, shown and hidden again as calls from outside say, and ended by
// DestroyBullet. In between, each update lets it bob and checks whether the player's decoy has run
// into an enemy's mine, which is reported once and not acted on here. The kinds change this
// through small virtual questions, such as whether a mine is heard or warns, and by adding their
// own steps round those of the base. The usual kind also shares state among all its mines: the
// paleness of their circles and the time of the last burst in each patch of sea.
Weak<SeaMine> SeaMine::Of(int unit) {
  SeaMine* found = nullptr;
  BulletManager::ForEach([&](BulletBase& bullet) {
    // The number alone is not enough, since torpedoes keep the slot of their weapon in the same
    // field. Hence the cast.
    if (bullet.mSlotID == unit)
      if (const auto mine = dynamic_cast<SeaMine*>(&bullet)) found = mine;
  });
  return found;
}

void SeaMine::Init(Row<StdBullet> bullet, SceneObject& object) {
  BulletBase::Init(bullet, object);
  mBombObj = GameUtil::FindSubGameObject(&object, "Offset");
  // Without an "Offset" the whole object is what gets shown and hidden. The body and the circle
  // have no such substitute and may stay empty, so each use checks them.
  if (!mBombObj) mBombObj = &object;
  mBulletTran = GameUtil::FindSubGameObject(&object, BodyName());
  if (const auto circle = GameUtil::FindSubGameObject(&object, "Circle")) mBombCircle = circle->Get<LightRing>();
}

static void PlayAt(glm::vec3 place, const std::string& sound) {
  if (!sound.empty())
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(sound), place, 1, 50, SoundType::BattleSound);
}

void SeaMine::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  BulletBase::Fire(owner, speed, Flat(pos), target);
  GetGameObject()->SetAngles({0, 0, 0});
  // Read here and not again, so mCircle has to be set before Fire.
  if (mBombCircle) mBombCircle->radius = mCircle;
  Colour();
  bCanTrigger = true;
  if (mBombObj) mBombObj->SetActive(false);
  if (IsHeard()) PlayAt(GetGameObject()->position, BulletInfo()->fire_sound);
}
// A remote mine whose owner is gone counts as hostile.
bool SeaMine::IsFriendly() const { return !bRemote || (mOwner && mOwner->IsTeam()); }
bool SeaMine::IsShown() const { return mBombObj && mBombObj->IsActive(); }
bool SeaMine::IsHeard() const { return true; }
bool SeaMine::MayBurst() const { return true; }
// The alpha works on friendly circles only; hostile ones keep 0.75 however many lie about.
void SeaMine::Colour(float alpha) {
  if (mBombCircle) mBombCircle->colour = IsFriendly() ? glm::vec4(0, 1, 0, alpha) : glm::vec4(1, 0, 0, 0.75f);
}

bool SeaMine::Warns() const { return true; }
// With the usual circle of 10 this means nearer than 30 units. Without a ship of the player's own,
// nothing is near.
bool SeaMine::IsNear() const {
  const auto own = PlayerShipController::GetMainPlayerController();
  return own && glm::distance(own->GetPosition(), GetGameObject()->position) < 3 * mCircle;
}
void SeaMine::AppearBullet(glm::vec3 pos) {
  // Comes before the warning, because Warns may measure the distance from this place.
  GetGameObject()->position = Flat(pos);
  if (!IsFriendly() && Warns()) PlayerShipController::PlayerAddLocEffectNotify(kMineNotice);
  if (mBombObj) mBombObj->SetActive(true);
}
void SeaMine::DisapperaBullet() {
  if (mBombObj) mBombObj->SetActive(false);
}

void SeaMine::UpdateBullet() {
  Bob();
  WatchDecoy();
}
void SeaMine::Bob() {
  constexpr float kHighest = 0.15f, kLowest = -0.25f, kPace = 0.2f;
  // The direction is set, not flipped, so a step beyond the limit cannot make it tremble there.
  // From -0.25 to 0.15 at 0.2 a second takes two seconds each way.
  if (mWave > kHighest) mWaveDir = -1;
  if (mWave < kLowest) mWaveDir = 1;
  mWave += gClock.delta * float(mWaveDir) * kPace;
  if (mBulletTran) mBulletTran->position.y = mWave;
}

// The decoy meets it with her bow, or with her stern when she goes astern.
static Weak<ConfuseShipController> PlayersDecoy() {
  for (auto& decoy : Battle().GetAllDecoys())
    if (decoy->IsPlayerConfuseActor()) return &*decoy;
  return nullptr;
}
void SeaMine::WatchDecoy() {
  // The decoys are searched only while the mine is armed and hostile.
  const auto decoy = bCanTrigger && !IsFriendly() ? PlayersDecoy() : nullptr;
  if (!decoy) return;
  // A little more than half her length from the middle: for a body size of 20, 11 units ahead, or
  // 11 behind when her speed is negative.
  const float reach = decoy->GetBodySize() * (decoy->GetShipMoveSpeed() < 0 ? -0.55f : 0.55f);
  const glm::vec3 end = decoy->GetPosition() + Ahead(decoy->GetBodyRotation().y) * reach;
  if (glm::distance(Flat(end), Flat(GetGameObject()->position)) >= mCircle) return;
  // Disarmed first, so that the messages go out once and not at every update while she stays
  // inside. Fire arms it again.
  bCanTrigger = false;
  TellOfDecoy(decoy->BornSkillId);
}
void SeaMine::TellOfDecoy(std::uint32_t skill) const {
  // Two messages for one meeting: the mine goes off, and the decoy is lost.
  Send(PROTO_ARENA_LOGIC::CM_MINE_DETONATE, {.MineUnitIndex = std::uint32_t(mSlotID)});
  Send(PROTO_ARENA_SKILL::CM_SKILL_DOPPELGANGER_DEAD, {.CltTime = float(gClock.seconds), .skill_stdid = skill});
}

void SeaMine::ShowBodyIfNear() {
  const auto own = PlayerShipController::GetMainPlayerController();
  // Only the body is switched, and only of friendly mines; the circle stays as it is.
  if (!mBulletTran || !own || !IsFriendly()) return;
  const bool isNear =
      glm::distance(own->GetDectectionPostion(), GetGameObject()->position) < own->Player().UnderWaterDetectionRange();
  if (mBulletTran->IsActive() != isNear) mBulletTran->SetActive(isNear);
}

void SeaMine::DestroyBullet() {
  const glm::vec3 place = GetGameObject()->position;
  if (IsHeard()) {
    PlayAt(place, BulletInfo()->hit_sound);
    // The effect needs both answers, the sound only the first. Mines that share one burst are
    // therefore still heard one by one.
    if (MayBurst()) ParticleManager::Spawn(BulletInfo()->res_explode_particle, place);
  }
  BulletBase::DestroyBullet();
}

// Kinds

namespace {
// The usual one. Where many lie, their circles are paler, and those that go off together share their effects.
class WaterBombBullet : public SeaMine {
 public:
  void UpdateBullet() override {
    SeaMine::UpdateBullet();
    ShowBodyIfNear();
  }
  void AppearBullet(glm::vec3 pos) override {
    SeaMine::AppearBullet(pos);
    ShareColour();
  }
  void DisapperaBullet() override {
    SeaMine::DisapperaBullet();
    ShareColour();
  }
  void DestroyBullet() override {
    // The base goes first because it asks MayBurst, which reads the time of the last burst.
    // Written earlier, the mine's own time would look like a neighbour's and could silence its
    // effect.
    SeaMine::DestroyBullet();
    sLastBurst[Cell()] = CurServerTime();
    // Hidden before the colours are shared out, so that it is no longer counted.
    SeaMine::DisapperaBullet();
    ShareColour();
  }

 protected:
  bool Warns() const override { return IsNear(); }
  bool IsHeard() const override { return IsInPlayerView(GetGameObject()->position); }
  bool MayBurst() const override {
    if (!IsVisableInCamera(GetGameObject()->position)) return false;
    int neighbours = 0;
    // Counts the listed mines of this kind in the cell, whether they are shown or not.
    ForEachOfThem([&](WaterBombBullet& mine) { neighbours += mine.Cell() == Cell(); });
    const auto last = sLastBurst.find(Cell());
    // In a cell that still counts two or more, a mine going off at 100 records that second, and
    // the next one at 100 shows no effect. At 101 there is one again.
    return neighbours < 2 || last == sLastBurst.end() || CurServerTime() != last->second;
  }

 private:
  static void ForEachOfThem(const auto& step) {
    BulletManager::ForEach([&](BulletBase& bullet) {
      if (const auto mine = dynamic_cast<WaterBombBullet*>(&bullet)) step(*mine);
    });
  }
  static void ShareColour() {
    int count = 0;
    ForEachOfThem([&](WaterBombBullet& mine) { count += mine.IsFriendly() && mine.IsShown(); });
    // 24 shown friendly mines give 0.7843, 25 give 0.5882, 50 give 0.3922, and 75 or more 0.1961.
    // All are coloured anew, since one mine more or less can cross a step.
    const float alpha = count < 25 ? 0.7843f : count < 50 ? 0.5882f : count < 75 ? 0.3922f : 0.1961f;
    ForEachOfThem([&](WaterBombBullet& mine) { mine.Colour(alpha); });
  }
  std::pair<int, int> Cell() const {
    constexpr float kSize = 10;
    const glm::vec3 place = GetGameObject()->position;
    // Rounded down, not towards zero: x of 3 lies in cell 0 and x of -3 in cell -1. Otherwise the
    // cells at the origin would be twice as wide.
    return {WholePart(std::floor(place.x / kSize)), WholePart(std::floor(place.z / kSize))};
  }
  static inline std::map<std::pair<int, int>, std::int64_t> sLastBurst;   // by cell, in the server's seconds
};

class SpbWaterBombBullet : public SeaMine {};

// Looks like a crate that somebody has lost; the chart gives it away.
class CamouflageWaterBombBullet : public SeaMine {
 public:
  void AppearBullet(glm::vec3 pos) override {
    SeaMine::AppearBullet(pos);
    // After the base has moved it, so that the mark gets the new place. The mark goes by the
    // mine's number, which HideMark needs again.
    BattleMapController::MapInstance().ShowMark(ChartMark::WaterBomb, mSlotID, {.place = GetGameObject()->position});
  }
  void DisapperaBullet() override {
    SeaMine::DisapperaBullet();
    BattleMapController::MapInstance().HideMark(ChartMark::WaterBomb, mSlotID);
  }
  void DestroyBullet() override {
    SeaMine::DestroyBullet();
    // Its own version, not the base's, so that the mark on the chart goes too.
    DisapperaBullet();
  }

 protected:
  const char* BodyName() const override { return "SupplyCrate02"; }
};

// A buoy that listens. It has no circle.
class FloatBuoyBullet : public SeaMine {
 public:
  void Init(Row<StdBullet> bullet, SceneObject& object) override {
    SeaMine::Init(bullet, object);
    // The base has already found the ring and goes on setting its radius and colour; with its
    // object off, none of that shows.
    if (const auto circle = GameUtil::FindSubGameObject(&object, "Circle")) circle->SetActive(false);
  }

 protected:
  const char* BodyName() const override { return "prop_dobber_001"; }
};
}   // namespace

// Ties each bullet type to the function that makes its class. A new kind needs an entry of this
// sort as well as its class.
const BulletKind kMine{BT_WaterBombBullet, &NewBullet<WaterBombBullet>},
    kSpyMine{BT_SpbWaterBombBullet, &NewBullet<SpbWaterBombBullet>},
    kCrate{BT_CamouflageWaterBombBullet, &NewBullet<CamouflageWaterBombBullet>},
    kBuoy{BT_FloatBuoy, &NewBullet<FloatBuoyBullet>};
