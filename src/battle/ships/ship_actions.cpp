// Whole ships move by name: a salute, a shudder. Servers call for them, and ships that sink have one of their own.
#include <cmath>

#include "battle/ships/ShipController.h"
#include "engine/scene/clock.h"
#include "engine/world/animation.h"
#include "tables/StdWarshipAction.h"

namespace {
// Plays named movements by a clip that gives only the time, while LeanOfAction works out the
// angles from that time and the table below. PlayShipAction always starts its movement and goes on
// to the cyclic one; DirectPlayShipAction lets a running movement finish before sailing or lying
// still. A name missing from the table gives no lean.
struct Movement {
  float seconds;
  glm::vec2 most;   // degrees that she dips her bow, and leans to starboard
  float swings;     // to and fro
};
}
static const Dict<std::string, Movement>& Movements() {
  static const Dict<std::string, Movement> all{{"salute", {3, {3, 0}, 1.5f}},
                                               {"rear", {2.5f, {-7, 0}, 0.5f}},
                                               {"shudder", {1.6f, {0.6f, 1.4f}, 9}},
                                               {"roll", {5, {0, 11}, 2}}};
  return all;
}

// Clips are filled in only for a new player; one already on the model is used as it is.
static AnimationPlayer& AnimatorOf(SceneObject& model) {
  if (const auto known = model.Get<AnimationPlayer>()) return *known;
  AnimationPlayer& animator = model.Add<AnimationPlayer>();
  for (auto& [name, movement] : Movements()) animator.clips[name] = {.length = movement.seconds};
  return animator;
}

void ShipController::Start(AnimationPlayer& animator, const std::string& name) {
  animator.Play(name);
  mActionEnds = gClock.seconds + animator.Length(name);
}
void ShipController::PlayShipAction(const std::string& name) {
  if (IsDie() || !GetTransform() || name.empty()) return;
  AnimationPlayer& animator = AnimatorOf(*GetTransform());
  Start(animator, name);
  animator.onFinished = {this, &ShipController::AnimatorFinish};
}
void ShipController::AnimatorFinish() {
  const auto row = mPlayer->AniAction;
  // Played without Start, so mActionEnds isn't pushed on and sailing or standby can take over from
  // the loop.
  if (row && !row->CyclicAction.empty()) AnimatorOf(*GetTransform()).Play(row->CyclicAction);
}
void ShipController::DirectPlayShipAction(const std::string& name) {
  if (!GetTransform() || name.empty()) return;
  const auto usual = mPlayer->AniAction;   // sailing and lying still wait until the movement is over
  if (usual && (name == usual->Move || name == usual->Standby) && gClock.seconds < mActionEnds) return;
  AnimationPlayer& animator = AnimatorOf(*GetTransform());
  // Steps ask for the same action again and again, and this keeps it from starting afresh each
  // time. Clearing onFinished stops the cyclic action from following.
  if (!animator.IsPlaying(name)) {
    animator.onFinished.Clear();
    Start(animator, name);
  }
}

glm::vec2 ShipController::LeanOfAction() const {
  const auto animator = GetTransform() ? GetTransform()->Get<AnimationPlayer>() : nullptr;
  const Movement* movement = animator && animator->IsPlaying() ? Movements().TryGet(animator->State()) : nullptr;
  if (!movement) return glm::vec2(0);
  const float part = animator->Seconds() / movement->seconds;
  // The second sine is 0 at both ends and 1 halfway, so the movement swells and dies away. "rear"
  // at 1.25 of its 2.5 s has part 0.5, both sines are 1, and the bow stands at its full -7
  // degrees.
  return movement->most * std::sin(part * movement->swings * glm::two_pi<float>()) * std::sin(part * glm::pi<float>());
}
