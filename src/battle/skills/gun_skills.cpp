// Salvos: where the shells go, and what the server is told.
#include "battle/skills/gun_skills.h"

#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/shells.h"
#include "battle/ships/ShipController.h"
#include "battle/weapons/ShipBattery.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;

static const ShipBattery& GunOf(const SkillBase& skill) { return dynamic_cast<const ShipBattery&>(*skill.Owner()); }
static ShipController& ShipOf(const SkillBase& skill) { return *skill.Owner()->Owner(); }

// What the server's flags on a gun load into it. The last one stays; the others serve for one salvo.
struct MissileSkill::SpecialShell {
  int flag, bullet;
  std::string effect;   // on the button
};
const List<MissileSkill::SpecialShell>& MissileSkill::SpecialShells() {
  static const List<SpecialShell> shells{
      {2009, 1011, "YRLA_ui_MissileBullet_2"}, {2018, 1013, "YRLA_ui_MissileBullet_4"},
      {2014, 1012, "YRLA_ui_MissileBullet_3"}, {2019, 1010, "YRLA_ui_MissileBullet_1"},
      {2047, 1040, "YRLA_ui_MissileBullet_3"}, {2296, 1955, "YRLA_ui_MissileBullet_8"}};
  return shells;
}
void MissileSkill::LoadSpecialShells() {
  const auto& shells = SpecialShells();
  mSeen.resize(shells.size());
  for (int i = 0; i < int(shells.size()); ++i) {
    const bool isOn = Owner()->NetFlagEnable(shells[i].flag);
    if (isOn && !mSeen[i]) mSpecialShell = i;
    mSeen[i] = isOn;
  }
  if (!mSeen.Contains(true)) mSpecialShell = -1;
}
const std::string& MissileSkill::GetBulletUIEffect() const {
  static const std::string none;
  return mSpecialShell < 0 ? none : SpecialShells()[mSpecialShell].effect;
}
Row<StdBullet> MissileSkill::BulletInfo() const {
  const auto special =
      mSpecialShell < 0 ? Row<StdBullet>() : GetMetaData<StdBullet>(SpecialShells()[mSpecialShell].bullet);
  return special ? special : GetMetaData<StdBullet>(SkillInfo()->bullet_id);
}

// Carriers' guns wait while the player flies, a submarine's while she is dived.
bool MissileSkill::IsReady() const {
  const ShipController& ship = ShipOf(*this);
  if (!SkillBase::IsReady() || !ship.InBatteryRange()) return false;
  if ((ship.IsHangMu() && ship.IsCameraAirforceView()) || (ship.IsQianTing() && ship.IsShipDivingDown())) return false;
  return GunOf(*this).CanFire();
}
bool MissileViceSkill::IsReady() const {
  const ShipPlayer& player = ShipOf(*this).Player();
  return SkillBase::IsReady() && player.CurFiringRange() <= player.mMaxViceFiringRange && GunOf(*this).CanFire();
}

bool MissileSkill::OnTriggerSkill(bool) {
  LoadSpecialShells();
  if (!IsReady()) return false;
  ResetSkill();
  OnFire();
  if (mSpecialShell + 1 < int(SpecialShells().size())) mSpecialShell = -1;
  return true;
}

static glm::vec3 Scattered(glm::vec3 aim, float spread) {   // over a slanting ellipse
  const float angle = RandomRange(0.f, 6.2832f), far = std::sqrt(RandomRange(0.f, 1.f));
  const glm::vec2 off = glm::vec2(std::cos(angle), std::sin(angle)) * far * spread;
  return {aim.x + off.x, aim.y, aim.z + off.x + off.y};
}

void MissileSkill::OnFire() {
  const ShipBattery& gun = GunOf(*this);
  ShipController& ship = ShipOf(*this);
  const Row<StdBullet> bullet = BulletInfo();
  const glm::vec3 target = gun.GetFireTargetPos(true);
  const float spread = std::max(ship.GetFireTargetRandomFactor(), 0.5f) * ship.Player().mBatteryFiringTargetRange;
  TCM_ATTACK attack{.CltTime = float(gClock.seconds), .EquipSlot = std::uint32_t(gun.RemoteIndex), .TargetIndex = -1};
  for (int i = 0; i < gun.GetCachedFirePosCount(); ++i) {
    const glm::vec3 from = gun.GetCachedFirePos(i)->WorldPosition(), aim = Scattered(target, spread);
    const auto id = FireShell({bullet, &ship, gun.RemoteIndex, from, aim, gun.BulletSpeed(), false, i == 0});
    attack.Shells.push_back(ShellInfo{
        .UID = id, .StartPosition = GameUtil::ToServerVec3(from), .AttackPosition = GameUtil::ToServerVec3(aim)});
  }
  Send(CM_ATTACK, attack);
  if (const auto muzzle = gun.GetCachedFirePos(gun.GetCachedFirePosCount() / 2)) ShowMuzzleFlash(bullet, ship, *muzzle);
  ship.OnFireEffect();
}

void MissileSkill::ReplaySalvo(const TSM_ATTACK& msg) {
  const ShipBattery& gun = GunOf(*this);
  ShipController& ship = ShipOf(*this);
  bool isFirst = true;
  for (const Ref<ShellInfo>& shell : msg.Shells)
    FireShell({.bullet = BulletInfo(),
               .owner = &ship,
               .slot = gun.RemoteIndex,
               .from = GameUtil::ToEngineVec3(*shell->StartPosition),
               .aim = GameUtil::ToEngineVec3(*shell->AttackPosition),
               .speed = gun.BulletSpeed(),
               .isRemote = true,
               .hasSound = std::exchange(isFirst, false),
               .guid = int(shell->UID),
               .time = msg.time});
  if (const auto muzzle = gun.GetCachedFirePos(gun.GetCachedFirePosCount() / 2))
    ShowMuzzleFlash(BulletInfo(), ship, *muzzle);
  ResetSkill();
}

// The buttons

static List<Weak<SkillBase>> SkillsOf(const List<Ref<ShipBattery>>& guns) {
  List<Weak<SkillBase>> skills;
  for (const Ref<ShipBattery>& gun : guns)
    if (const auto skill = gun->GetSkillBase()) skills.push_back(skill);
  return skills;
}
static const ShipController& ShipOfButton(const ActorController& owner) {
  return dynamic_cast<const ShipController&>(owner);
}

MissileGroupSkill::MissileGroupSkill(Row<StdSkill> row, ActorController& owner, List<Weak<SkillBase>> guns)
    : SkillBase(row, owner), mBatterySkills(std::move(guns)) {}
MissileGroupSkill::MissileGroupSkill(Row<StdSkill> row, ActorController& owner)
    : MissileGroupSkill(row, owner, SkillsOf(ShipOfButton(owner).MainBatterys())) {
  mBatteryViceSkills = SkillsOf(ShipOfButton(owner).ViceMainBatterys());
}
MissileViceGroupSkill::MissileViceGroupSkill(Row<StdSkill> row, ActorController& owner)
    : MissileGroupSkill(row, owner, SkillsOf(ShipOfButton(owner).ViceMainBatterys())) {}

Weak<SkillBase> MissileGroupSkill::GetSubSkill(int index) {
  return index >= 0 && index < GetSubSkillCount() ? mBatterySkills[index] : nullptr;
}
bool MissileGroupSkill::FiresViceGuns() const {
  const ShipPlayer& player = ShipOfButton(*Owner()).Player();
  return player.ChangeMainVice && player.CurFiringRange() <= player.mMaxViceFiringRange;
}

static bool IsAnyReady(const List<Weak<SkillBase>>& guns) {
  return std::any_of(guns.begin(), guns.end(), [](auto& gun) { return gun && gun->IsReady(); });
}
bool MissileGroupSkill::IsReady() const {
  constexpr int kMainGunsOff = 2048, kNeverOff = 2249, kMainGunsNeverOff = 2250;   // flags of the ship
  const ActorController& ship = *Owner();
  const bool isOff =
      ship.NetFlagEnable(kMainGunsOff) && !ship.NetFlagEnable(kNeverOff) && !ship.NetFlagEnable(kMainGunsNeverOff);
  return !isOff && ship.IsReady() &&
         (IsAnyReady(mBatterySkills) || (FiresViceGuns() && IsAnyReady(mBatteryViceSkills)));
}
bool MissileGroupSkill::FireFirstReady(const List<Weak<SkillBase>>& guns) {
  return std::any_of(guns.begin(), guns.end(), [](auto& gun) { return gun && gun->OnTriggerSkill(false); });
}
bool MissileGroupSkill::OnTriggerSkill(bool) {
  if (!IsReady()) return false;
  const bool hasFired = FireFirstReady(mBatterySkills);
  return (FiresViceGuns() && FireFirstReady(mBatteryViceSkills)) || hasFired;
}

static const SkillBase* Nearest(const List<Weak<SkillBase>>& guns) {
  const auto sooner = [](auto& a, auto& b) { return a->Numberator() < b->Numberator(); };
  return guns.empty() ? nullptr : std::min_element(guns.begin(), guns.end(), sooner)->Get();
}
float MissileGroupSkill::Numberator() const {
  const SkillBase* gun = Nearest(mBatterySkills);
  return gun ? gun->Numberator() : 0;
}
float MissileGroupSkill::Denominator() const {
  const SkillBase* gun = Nearest(mBatterySkills);
  return gun ? gun->Denominator() : 0;
}

const SkillKind kGun{0, &NewSkill<MissileSkill>}, kGuns{1, &NewSkill<MissileGroupSkill>},
    kViceGun{1000, &NewSkill<MissileViceSkill>}, kViceGuns{1001, &NewSkill<MissileViceGroupSkill>};
