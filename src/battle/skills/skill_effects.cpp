// What the player sees and hears when a skill of theirs takes effect.
#include <map>

#include "battle/hud/BattleUILogic.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillBase.h"
#include "core/device/path_manager.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "core/timers.h"
#include "engine/world/camera.h"
#include "tables/StdSkill.h"
#include "ui/framework/objects.h"
#include "ui/framework/ui_manager.h"

static void PlayHeard(const StdSkill& row) {
  // The second sound is drawn by chance, and only if the row has one. It is merely a variant: with
  // an empty first sound nothing is played at all.
  const std::string& sound = !row.sound2.empty() && RandomRange(0, 2) == 0 ? row.sound2 : row.sound;
  if (row.sound.empty()) return;
  const glm::vec3 ears = ActorController::GetCachedCamera().Object().WorldPosition();
  SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(sound), ears, 1, 50, SoundType::BattleSound);
}

// One for each name: it begins anew.
static void PlayOnScreen(const std::string& name) {
  const auto hud = GameManager::UIManager().GetStackUI<BattleUILogic>();
  const auto effect = hud ? GameUtil::CreateParticleGameObject(hud->GetGameObject(), name) : nullptr;
  Replay(effect);
}

static void ShowOnHud(const StdSkill& row, bool isVisible) {
  constexpr float kStays = 2;   // seconds
  const auto hud = GameManager::UIManager().GetStackUI<BattleUILogic>();
  // On the HUD particle_res names the node that the effect hangs on.
  const auto node = hud ? hud->GetUIParticlesBindNode(row.particle_res) : nullptr;
  const auto effect = GameUtil::CreateParticleGameObject(node, row.particle_effect);
  if (!effect) return;
  effect->position = GameUtil::StringToVector('|', row.bind_offset);
  Replay(effect, isVisible);
  static std::map<std::string, int> uses;   // of each effect: the last one says when it ends
  // Each use hides the effect after 2 seconds, but only if no later one has begun. Used at 0 and
  // at 1, the first timer finds 2 instead of 1 and leaves it alone; the second hides it at 3. The
  // effect may be gone by then, so it is tested, too.
  const int use = ++uses[row.particle_effect];
  GameManager::TimeManager().RegisteTime(kStays, {&*effect, [effect, use, name = std::string(row.particle_effect)] {
                                                    if (effect && uses[name] == use) effect->SetActive(false);
                                                  }});
}

static void ShowOnShip(const StdSkill& row, ActorController& owner) {
  if (owner.IsQianTing()) return;
  // An empty name means the body; otherwise the named part is looked up, and if the ship lacks it
  // nothing is shown.
  const auto root = row.particle_res.empty() ? owner.GetActorBody() : owner.GetSubTransform(row.particle_res);
  if (!root) return;
  const auto effect = ParticleManager::SpawnOn(row.particle_effect, *root, Play_Default, {0, 0.3f, 0});
  if (!effect) return LogError(App, "技能{0}", row.id);
  // An effect on the body is switched off if the owner can't be seen. Those on named parts are
  // left as they are.
  if (root == owner.GetActorBody() && !owner.IsVisible()) effect->SetActive(false);
}

// Skills may call this without asking whose they are, as it does nothing for remote ones. Sound
// and screen effect come before the test of particle_effect, so a row without particles still has
// them.
void SkillBase::ApplyServerSkillEffect() {
  if (IsRemote() || !Owner()) return;
  const StdSkill& row = *SkillInfo();
  PlayHeard(row);
  if (!row.skill_ui_duang.empty()) PlayOnScreen(row.skill_ui_duang);
  if (row.particle_effect.empty()) return;
  // The HUD is for the player's own ship and for rows that name its bind node. If either is
  // missing the effect goes to the ship.
  if (Owner()->IsMainActor() && row.particle_res.find("UIParticlesBindNode") != std::string::npos)
    ShowOnHud(row, Owner()->IsVisible());
  else
    ShowOnShip(row, *Owner());
}
