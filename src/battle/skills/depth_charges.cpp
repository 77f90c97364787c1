// Where the charges of a salvo go.
#include "battle/skills/depth_charges.h"

#include <cmath>

#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/DepthBombBullet.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/lobs.h"
#include "core/device/path_manager.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Scatters a salvo over the chosen circle and shows it falling. Launch draws the points at random
// and sends them; DoFireSkill draws none, but spawns one bullet for each point in the server's
// message. Both use the same flying time, so what is sent agrees with what is shown. The radius is
// shared too: Init sets it, each launch from the server replaces it, and the marker and the next
// scatter read it.
constexpr float kFlyTime = 1.5f;   // seconds
constexpr int kMostCharges = 60;   // whatever a server says

void DepthBombSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  AimedSkill::Init(info, owner, count);
  // The table counts in hundredths of a unit: 16000 is a radius of 160.
  SetInfo(info->propid3_par1 / 100, info->propid2_par1 / 100, int(info->propid1_par1));
}
bool DepthBombSkill::Allowed() const {
  const auto ship = OwnerShip();
  // A submarine may use them unless it is diving down.
  return ship->InBatteryRange() && !(ship->IsQianTing() && ship->IsShipDivingDown());
}
AimMarker DepthBombSkill::Marker() const { return {mRadius * 2, kAimOrange, mRange}; }

// Within four fifths of the circle
static glm::vec3 Scattered(glm::vec3 aim, float radius) {
  // The two reaches are the legs of a right triangle with the longest side most, so no corner
  // leaves the circle. For a radius of 100, most is 80; if across is 48, along is 64.
  const float most = 0.8f * radius, across = RandomRange(0.f, most);
  const float along = std::sqrt(std::max(most * most - across * across, 0.f));
  return aim + glm::vec3(RandomRange(-across, across), 0, RandomRange(-along, along));
}
void DepthBombSkill::Launch(glm::vec3 aim) {
  TCM_SKILL_DEPTHCHARGE_LAUNCH launch{.CltTime = float(gClock.seconds),
                                      .AttackPos = GameUtil::ToServerSkillVec3(aim),
                                      .FlyTime = std::uint32_t(kFlyTime * 1000),
                                      .skill_stdid = std::uint32_t(Id())};
  // A count below one adds no points, but the message is still sent.
  for (int i = 0; i < std::min(mBombNum, kMostCharges); ++i)
    launch.BulltPos.push_back(
        TDepthCharge{.index = std::uint32_t(i), .AttackPos = GameUtil::ToServerSkillVec3(Scattered(aim, mRadius))});
  Send(CM_SKILL_DEPTHCHARGE_LAUNCH, launch);
}

void DepthBombSkill::DoFireSkill(const TSM_SKILL_DEPTHCHARGE_LAUNCH& launch) {
  const auto ship = OwnerShip();
  const glm::vec3 deck = DeckOf(*ship);
  const Ref<DepthSalvo> salvo = New<DepthSalvo>();
  salvo->skill = std::uint32_t(Id());
  for (auto& charge : launch.BulltPos) {
    if (salvo->left >= kMostCharges) break;
    const auto bullet = dynamic_cast<DepthBombBullet*>(BulletManager::Spawn(BulletInfo(), -1).Get());
    // Without a bullet the salvo ends early; the circle and the reset below still follow.
    if (!bullet) break;
    bullet->bRemote = IsRemote();
    // The first charge alone is heard. The same step counts it, before Fire, so salvo->left holds
    // the number spawned so far.
    bullet->bEnableAudio = salvo->left++ == 0;
    bullet->mFlyTime = kFlyTime;
    bullet->mSalvo = salvo;
    bullet->Fire(ship, 0, deck, GameUtil::ToEngineVec3(*charge->AttackPos));
  }
  if (ship->IsVisible() && IsInPlayerView(ship->GetPosition()))
    ParticleManager::Spawn(BySize(*ship, BulletInfo()->res_flame_particle, BulletInfo()->res_flame_particle1,
                                  BulletInfo()->res_flame_particle2),
                           deck);
  // The radius comes in hundredths and stays for the next aim.
  mRadius = launch.Radii / 100.f;
  mCircle.Show(GameUtil::ToEngineVec3(*launch.AttackPos), mRadius, ship->IsTeam() ? kAimOrange : kAimYellow,
               std::max(launch.keeptime, 0.1f));
  ResetSkill();
}
void DepthBombSkill::ActiveCircle(glm::vec3 pos, float radius) {
  // This reuses the circle of the launch, here without a time to keep it; HideCircle takes it
  // away.
  mCircle.Show(pos, radius, OwnerShip()->IsTeam() ? kAimOrange : kAimRed);
}
void DepthBombSkill::ShowLateBlast(glm::vec3 pos) const {
  SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(BulletInfo()->hit_ground_sound), pos, 1, 50,
                               SoundType::BattleSound);
  ParticleManager::Spawn(BulletInfo()->res_explode_special, pos);
}

const SkillKind kCharges{ST_DepthBombSkill, &NewSkill<DepthBombSkill>};
