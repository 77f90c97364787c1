// What the server says of torpedoes that players steer.
#include "battle/control/CameraSmoothFollow.h"
#include "battle/handlers/units.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/steered_torpedo_skill.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/scenes/geometry.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBullet.h"
using namespace PROTO_ARENA_LOGIC;

// After a lost line the server tells anew of those that still run.
static List<Weak<SteeredTorpedo>> sWithoutNews;

// Starts the count at SM_INIT_BEGIN: every running torpedo is listed as without news. Launch
// strikes off those the server names again, and EndForgotten ends the rest at SM_INIT_END. The
// references are weak, so the list keeps no torpedo alive.
static void AwaitNews() { sWithoutNews = SteeredTorpedo::AllRunning(); }
static void EndForgotten() {
  // The exchange empties the shared list before the first End, and the loop walks over what was
  // taken out.
  for (const auto& torpedo : std::exchange(sWithoutNews, {})) {
    // A torpedo may have gone since the list was made.
    if (!torpedo) continue;
    torpedo->End();
    const auto ship = torpedo->Ship();
    const auto skill = ship ? ship->ASkillManager().GetSkillByType<OpenSkyTorpedoSkill>() : nullptr;
    if (skill) skill->SetOpenSkyTorpedoSkill({});   // the next one may go
  }
}

// Index, hit points, properties and flags are taken over in any case. After that the torpedo
// either goes on as it was or is launched from the places in the message.
static void Launch(ShipController& ship, const TSM_OPENAIR_TORPEDO_INIT& msg) {
  SteeredTorpedo& torpedo = SteeredTorpedo::Of(ship);
  std::erase_if(sWithoutNews, [&](auto& one) { return one.Get() == &torpedo; });
  // This must be worked out before RemoteIndex is overwritten below; afterwards the comparison
  // would hold for every running torpedo of the player.
  const bool isSteeredHere = torpedo.IsMainActor() && torpedo.IsRunning() && torpedo.RemoteIndex == int(msg.UnitIndex);
  torpedo.UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(msg.props));
  torpedo.UpdateNetFlags(NetPropertyHelper::GetFlagMapping(msg.flags));
  torpedo.RemoteIndex = int(msg.UnitIndex);
  torpedo.HitPoints = int(msg.CurHP);
  // The player is steering this very one, so it keeps its course and isn't set back to a starting
  // place.
  if (isSteeredHere) return torpedo.GoOn();
  const auto skill = ship.ASkillManager().GetSkillByType<OpenSkyTorpedoSkill>();
  // The places may be missing from the message, and the skill is needed for its BulletInfo.
  // Without any of them nothing is launched, though the values above stay stored.
  if (!skill || !msg.Position || !msg.TargetPosition) return;
  torpedo.Launch(GameUtil::ToEngineVec3(*msg.Position), GameUtil::ToEngineVec3(*msg.TargetPosition),
                 skill->BulletInfo());
  const auto player = dynamic_cast<PlayerShipController*>(&ship);
  // The view changes only if the camera is on the ship, so a player who is looking at something
  // else isn't pulled away.
  if (player && player->IsCameraLookAtShip()) player->TriggerCameraOpenSkyTorpedoView();
}
// Serves both damage and repair, as each message brings the new total and not the difference.
static void ChangeHitPoints(std::uint32_t unit, std::uint32_t hp) {
  constexpr float kShake = 0.025f;
  const auto torpedo = SteeredTorpedo::Find(int(unit));
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!torpedo) return;
  // The exchange stores the new value and gives back the old one. From 300 to 250 is a hurt, as
  // 250 < 300; from 300 to 350 is not. The value is stored even when no camera is there to shake.
  const bool isHurt = int(hp) < std::exchange(torpedo->HitPoints, int(hp));
  const auto camera = CameraSmoothFollow::Running();
  if (isHurt && camera && own && torpedo->Ship().Get() == own.Get() && own->IsCameraOpenSkyTorpedoView())
    camera->EnableShakeEffect(kShake);
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaSteeredTorpedoes{
    {SM_INIT_BEGIN, AwaitNews},
    {SM_INIT_END, EndForgotten},
    {SM_OPENAIR_TORPEDO_INIT,
     [](const TSM_OPENAIR_TORPEDO_INIT& msg) {
       // The message is captured by value because the ship may arrive after this handler has
       // returned.
       Battle().OnceShipIsHere(int(msg.RoleIndex), [msg](ShipController& ship) { Launch(ship, msg); });
     }},
    {SM_OPENAIR_TORPEDO_CHANGE,
     [](const TSM_OPENAIR_TORPEDO_CHANGE& msg) {
       // Unlike the launch, a change doesn't wait for a ship that isn't there yet.
       const auto ship = Battle().GetShipController(int(msg.WarshipIndex));
       if (!ship) return;
       SteeredTorpedo::Of(*ship).UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(msg.props));
       SteeredTorpedo::Of(*ship).UpdateNetFlags(NetPropertyHelper::GetFlagMapping(msg.flags));
     }},
    {SM_OPENAIR_TORPEDO_DAMAGE, [](const TSM_OPENAIR_TORPEDO_DAMAGE& msg) { ChangeHitPoints(msg.UnitIndex, msg.hp); }},
    {SM_OPENAIR_TORPEDO_INC_HP, [](const TSM_OPENAIR_TORPEDO_INC_HP& msg) { ChangeHitPoints(msg.UnitIndex, msg.hp); }},
    {SM_OPENAIR_TORPEDO_DIE,
     [](const TSM_OPENAIR_TORPEDO_DIE& msg) {
       if (const auto torpedo = SteeredTorpedo::Find(int(msg.UnitIndex))) torpedo->End();
     }},
    {SM_OPENAIR_TORPEDO_MOVE,
     [](const TSM_OPENAIR_TORPEDO_MOVE& msg) {
       if (const auto torpedo = SteeredTorpedo::Find(int(msg.UnitIndex)))
         torpedo->Follow({.TargetPosition = {msg.position_x, msg.position_y, msg.position_z},
                          .CurPosition = {msg.current_x, msg.current_y, msg.current_z},
                          .mBodyRotation = msg.Orientation,
                          .MoveSpeed = msg.Speed});
     }},
    {SM_APPEAR,
     [](const TSM_APPEAR& msg) {
       // The same message goes round for other units as well. Find gives null for an index that is
       // no steered torpedo.
       if (const auto torpedo = SteeredTorpedo::Find(int(msg.Index))) torpedo->OnAppear();
     }},
    {SM_DISAPPEAR,
     [](const TSM_DISAPPEAR& msg) {
       if (const auto torpedo = SteeredTorpedo::Find(int(msg.Index))) torpedo->OnDisappear();
     }},
    ToSkill<&OpenSkyTorpedoSkill::SetOpenSkyTorpedoSkill>(PROTO_ARENA_SKILL::SM_SKILL_OPENAIR_TORPEDO_INFO),
};
}
