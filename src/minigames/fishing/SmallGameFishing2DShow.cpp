// Units are those of the interface; what the water hides is flat.
#include "minigames/fishing/SmallGameFishing2DShow.h"

#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "ui/framework/lookup.h"
#include "ui/framework/objects.h"

constexpr int kMostFish = 10;
// Units a second, units from a fish's middle, and seconds. kStun is both how long a struck fish
// shrinks and when Update removes it, so the two end together.
constexpr float kBulletSpeed = 900, kReach = 62, kStun = 0.5f;

// One show for each place: a later call finds the first one by its name, which is why the name is
// set on the new object. Bind runs before anybody gets the show.
SmallGameFishing2DShow& SmallGameFishing2DShow::In(SceneObject& place) {
  constexpr const char* kName = "SmallGameFishing2DShow";
  if (const auto known = GetUIGameObject(place, kName)) return *known->Get<SmallGameFishing2DShow>();
  SceneObject& scene = place.Adopt(NewFromTemplate(Format("Gui/DepotPrefab/ActivitySmallGameFishing/{0}", kName)));
  scene.name = kName;
  scene.position = glm::vec3(0);
  auto& show = scene.Add<SmallGameFishing2DShow>();
  show.Bind();
  return show;
}
Weak<SceneObject> SmallGameFishing2DShow::Part(const char* name) const { return GetUIGameObject(Object(), name); }

void SmallGameFishing2DShow::Bind() {
  mRound = Part("Round");
  mMuzzle = Part("Muzzle");
  mMermaid = Part("MeiRenYu");
  const auto area = mRound->Get<Widget>();
  // Places in the round are counted from its middle, so x runs from -mHalf.x to mHalf.x. Without a
  // widget that is 1180 by 430.
  mHalf = area ? glm::vec2(area->width, area->height) / 2.f : glm::vec2(590, 215);
  const auto kinds = Part("FishPrefabs");
  for (std::size_t i = 0; i < kinds->ChildCount(); ++i) mKinds.push_back(kinds->Child(i));
  kinds->SetActive(false);
  mMermaid->SetActive(false);
  mBullet = &Object().Adopt(NewFromTemplate("Gui/DepotPrefab/ActivitySmallGameFishing/Bullet"));
  mBullet->SetActive(false);
  Part("goParHundred")->SetActive(false);
}
void SmallGameFishing2DShow::Init() {
  mIsRunning = true;
  Object().SetActive(true);
  while (FishCount() < kMostFish) AddFish(true);
}
// Bullets end without a place, so the routines that follow them finish and give no drop. Those
// routines hold their bullets themselves, so the lists may be cleared. Aiming is turned on again
// in case a ten-shot draw had stopped it.
void SmallGameFishing2DShow::Stop() {
  mIsRunning = false;
  mAims = true;
  for (const auto& bullet : mBullets) End(*bullet, std::nullopt);
  for (const auto& fish : mFish) Destroy(fish->object);
  mBullets.clear();
  mFish.clear();
  Object().SetActive(false);
}
void SmallGameFishing2DShow::ShowMeiRenYu(bool isShown) { mMermaid->SetActive(isShown); }

void SmallGameFishing2DShow::Update() {
  if (!mIsRunning) return;
  // At most one newcomer a frame, from beyond an edge, unlike Init, which fills the whole width at
  // once.
  if (FishCount() < kMostFish) AddFish(false);
  for (const auto& fish : mFish) Swim(*fish);
  std::erase_if(mFish, [](const auto& fish) {
    const bool isGone = fish->stunned >= kStun;
    if (isGone) Destroy(fish->object);
    return isGone;
  });
  // Goes over a copy, so a change to the list during a flight can't spoil the loop. Finished
  // bullets leave the list only afterwards.
  for (const auto& bullet : List<std::shared_ptr<Bullet>>(mBullets)) Fly(*bullet);
  std::erase_if(mBullets, [](const auto& bullet) { return bullet->isOver; });
  if (mAims) Aim();
}

// Fish

void SmallGameFishing2DShow::AddFish(bool isThere) {
  const auto& kind = mKinds[RandomRange(0, int(mKinds.size()))];
  const auto fish = std::make_shared<Fish>();
  fish->object = &NewUIObjectInstance(kind, mRound);
  fish->isToTheRight = RandomRange(0, 2) == 1;
  fish->speed = RandomRange(45.f, 120.f);
  fish->wave = RandomRange(20.f, 60.f);
  fish->frequency = RandomRange(0.2f, 0.6f);
  // A newcomer starts 80 beyond the edge it swims away from: at -670 for one going right when the
  // half width is 590. That is inside the 90 at which Swim turns fish back.
  const float x = isThere ? RandomRange(-mHalf.x, mHalf.x) : fish->isToTheRight ? -mHalf.x - 80 : mHalf.x + 80;
  fish->object->position = {x, RandomRange(-mHalf.y + 40, mHalf.y - 40), 0};
  mFish.push_back(fish);
}
void SmallGameFishing2DShow::Swim(Fish& fish) {
  // Below 0 a fish is unharmed; from 0 on this counts the seconds since it was struck. It stays
  // where it is, and its shrinking isn't disturbed by the scale set below.
  if (fish.stunned >= 0) return void(fish.stunned += gClock.delta);
  fish.swum += gClock.delta;
  fish.fright = std::max(fish.fright - gClock.delta, 0.f);
  // Fright falls from 1 to 0 within a second, and the speed from four times its usual value to
  // one. At 0.5 a speed of 100 becomes 250.
  const float speed = fish.speed * (1 + 3 * fish.fright);
  const float rise = fish.wave * std::sin(fish.swum * fish.frequency * 6.283f);
  glm::vec3& place = fish.object->position;
  place.x += (fish.isToTheRight ? speed : -speed) * gClock.delta;
  place.y = std::clamp(place.y + rise * gClock.delta, -mHalf.y, mHalf.y);
  // Set by the side it is on, not flipped: a fish still outside in the next frame would otherwise
  // turn away again.
  if (std::abs(place.x) > mHalf.x + 90) fish.isToTheRight = place.x < 0;
  const float turn = fish.isToTheRight ? -1.f : 1.f;   // pictures look to the left
  // Slides from one sign to the other, so the picture narrows and opens mirrored. The cap keeps a
  // long frame from overshooting.
  fish.object->scale.x += (turn - fish.object->scale.x) * std::min(1.f, 9 * gClock.delta);
  // Tilts by 60 percent of the real slope: a rise of 50 at speed 100 is about 26.6 degrees, shown
  // as 16. The sign follows the mirrored picture, so the nose points up when the fish rises.
  fish.object->SetAngles({0, 0, turn * -glm::degrees(std::atan2(rise, speed)) * 0.6f});
}
void SmallGameFishing2DShow::Strike(Fish& fish) {
  // A second hit must not start the stun again, or the fish would stay longer.
  if (fish.stunned >= 0) return;
  fish.stunned = 0;
  Replay(GetUIGameObject(*fish.object, "goPar_Hitted"));
  TweenScale::Begin(*fish.object, kStun, glm::vec3(0.2f));
  for (const auto& other : mFish) {   // the others flee from it
    // Only the distance sideways counts, up to 320 units; one exactly above or below flees to the
    // left.
    const float side = other->object->position.x - fish.object->position.x;
    if (other.get() == &fish || std::abs(side) > 320) continue;
    other->isToTheRight = side > 0;
    other->fright = 1;
  }
}
// Skips stunned fish and those beyond the sides, so it may find none. Distances are taken in world
// places, because the muzzle isn't measured in the round's coordinates.
std::shared_ptr<SmallGameFishing2DShow::Fish> SmallGameFishing2DShow::Nearest() const {
  const glm::vec2 muzzle = mMuzzle->WorldPosition();
  std::shared_ptr<Fish> nearest;
  float best = 1e9f;
  for (const auto& fish : mFish) {
    const float distance = glm::distance(muzzle, glm::vec2(fish->object->WorldPosition()));
    if (fish->stunned < 0 && std::abs(fish->object->position.x) < mHalf.x && distance < best) {
      nearest = fish;
      best = distance;
    }
  }
  return nearest;
}

// The harpoon

void SmallGameFishing2DShow::Aim() {
  constexpr float kTurn = 90;   // degrees a second
  const auto fish = Nearest();
  if (!fish) return;
  const glm::vec2 way = glm::vec2(fish->object->WorldPosition() - mMuzzle->WorldPosition());
  // Zero points straight up and positive angles turn left, hence the swapped arguments and the
  // minus: a fish due right wants -90.
  const float wanted = -glm::degrees(std::atan2(way.x, way.y)), now = mMuzzle->Angles().z;
  // Takes the shorter way round: from -170 to 170 the difference of 340 becomes -20.
  const float missing = std::remainder(wanted - now, 360.f), step = kTurn * gClock.delta;
  mMuzzle->SetAngles({0, 0, now + std::clamp(missing, -step, step)});
}
void SmallGameFishing2DShow::Recoil(float strength) {
  const glm::vec3 home(0, -8, 0);
  // Measured from the fixed home, not from where the muzzle is now, so quick shots don't push it
  // further and further back.
  mMuzzle->position = home - glm::vec3(0, strength, 0);
  TweenPosition::Begin(*mMuzzle, 0.25f, home);
  Replay(Part("goPar_Fire"));
  UISoundPlayer::PlayUISound("fishing_shot");
}
std::shared_ptr<SmallGameFishing2DShow::Bullet> SmallGameFishing2DShow::Fire(const SceneObject& from,
                                                                             const SceneObject* target,
                                                                             bool isBigReward) {
  const auto bullet = std::make_shared<Bullet>();
  bullet->object = &NewUIObjectInstance(mBullet, mRound);
  bullet->object->SetActive(true);
  bullet->object->SetWorldPosition(from.WorldPosition());
  bullet->isBigReward = isBigReward;
  if (target) {
    const glm::vec2 way = glm::vec2(target->WorldPosition() - from.WorldPosition());
    // A target at the very same place has no direction to normalise, so the bullet keeps its
    // initial one. The direction isn't corrected later, even if the target swims on.
    if (glm::length(way) > 0) bullet->direction = glm::normalize(way);
  }
  bullet->object->SetAngles({0, 0, -glm::degrees(std::atan2(bullet->direction.x, bullet->direction.y))});
  mBullets.push_back(bullet);
  return bullet;
}
// Its prize comes up where it ends, whether it has met anything or not: it is paid for.
void SmallGameFishing2DShow::Fly(Bullet& bullet) {
  constexpr float kLongest = 2;   // seconds
  glm::vec3& place = bullet.object->position;
  place += glm::vec3(bullet.direction * kBulletSpeed * gClock.delta, 0);
  bullet.flown += gClock.delta;
  const glm::vec2 here(place);
  // While the mermaid is there, the bullet for the big prize passes through fish and can only meet
  // her, within 124 units. If she is hidden it hits fish like the others.
  if (bullet.isBigReward && mMermaid->IsActive()) {
    const glm::vec2 mermaid = glm::vec2(mMermaid->position - mRound->position);
    if (glm::distance(mermaid, here) < 2 * kReach) {
      Replay(GetUIGameObject(*mMermaid, "goPar_Hitted"));
      End(bullet, mermaid);
    }
  } else
    for (const auto& fish : mFish)
      if (!bullet.isOver && glm::distance(glm::vec2(fish->object->position), here) < kReach) {
        // End marks the bullet as over, and the loop's condition then passes over the other fish:
        // one bullet stops at one fish, even if that one is already stunned.
        Strike(*fish);
        End(bullet, here);
      }
  // The place is brought back into the round: a shot that ends at a height of 256 with a half
  // height of 215 shows its prize at 215.
  if (!bullet.isOver && (bullet.flown > kLongest || here.y > mHalf.y + 40 || std::abs(here.x) > mHalf.x))
    End(bullet, glm::clamp(here, -mHalf, mHalf));
}
void SmallGameFishing2DShow::End(Bullet& bullet, std::optional<glm::vec2> place) {
  // Only the first end counts, so the object is destroyed once and the place isn't overwritten.
  if (std::exchange(bullet.isOver, true)) return;
  bullet.end = place;
  if (place) UISoundPlayer::PlayClick("fishing_hit", 0.9f);
  if (bullet.object) Destroy(bullet.object);
}
glm::vec2 SmallGameFishing2DShow::OnScreen(glm::vec2 place) const {
  return PlaceOnScreen(*mRound) + place * ScreenScale(*mRound);
}

// Draws

Routine SmallGameFishing2DShow::Follow(std::shared_ptr<Bullet> bullet, Drop drop) {
  // The capture shares ownership, so the bullet can still be asked after Update has dropped it
  // from the list.
  const std::function<bool()> isOver = [bullet] { return bullet->isOver; };
  co_await Until(isOver);
  if (bullet->end) co_await drop(OnScreen(*bullet->end));
}
// The drops are already under way, so waiting for them in turn takes about as long as the slowest.
Routine SmallGameFishing2DShow::WaitForAll(List<Routine> drops) {
  for (const Routine& one : drops) co_await one;
}

Routine SmallGameFishing2DShow::PlayOneDraw(bool isBigReward, Drop drop) {
  const auto fish = Nearest();
  Recoil(26);
  co_await Seconds(0.033f);
  // Stop may have come during the pause; then nothing is fired and no drop is called.
  if (!mIsRunning) co_return;
  const SceneObject* target = isBigReward ? mMermaid.Get() : fish ? fish->object.Get() : nullptr;
  co_await Follow(Fire(*Part("BulletInit"), target, isBigReward), drop);
}
Routine SmallGameFishing2DShow::PlayTenDraw(bool isBigReward, Drop drop) {
  constexpr std::size_t kShots = 10;
  // Update would otherwise turn the muzzle back to a fish while the tween sets it upright.
  mAims = false;
  TweenRotation::Begin(*mMuzzle, 0.3f, glm::vec3(0));
  co_await Seconds(0.566f);
  mAims = true;
  if (!mIsRunning) co_return;
  List<const SceneObject*> targets;
  for (const auto& fish : mFish)
    if (fish->stunned < 0) targets.push_back(fish->object.Get());
  // From left to right, and dealt out in turn: with four fish the ten shots go to 0, 1, 2, 3, 0,
  // 1, 2, 3, 0, 1.
  Sort(targets, [](auto* a, auto* b) { return a->position.x < b->position.x; });
  List<Routine> drops;
  for (std::size_t i = 0; i < kShots && mIsRunning; ++i) {
    // The sixth shot, the first from the right side. There is no wait in this loop, so all ten
    // leave in the same frame.
    const bool isBig = isBigReward && i == kShots / 2;
    const SceneObject* target = isBig ? mMermaid.Get() : targets.empty() ? nullptr : targets[i % targets.size()];
    Recoil(14);
    drops.push_back(Follow(
        Fire(*Part(i < kShots / 2 ? "DrawTenInitBullet_Left" : "DrawTenInitBullet_Right"), target, isBig), drop));
  }
  co_await WaitForAll(drops);
}
Routine SmallGameFishing2DShow::PlayHundredDraw(bool isBigReward, Drop drop) {
  co_await Seconds(0.4f);
  for (const char* side : {"DrawTenInitBullet_Left", "DrawTenInitBullet_Right"}) {
    if (!mIsRunning) co_return;
    Recoil(34);
    // Nobody follows these two shots, so their ends bring no drop; the drops come from the strike
    // on all fish below.
    Fire(*Part(side), nullptr, false);
    co_await Seconds(0.25f);
  }
  co_await Seconds(0.8f);
  if (!mIsRunning) co_return;
  Replay(Part("goParHundred"));
  UISoundPlayer::PlayUISound("fishing_storm");
  co_await Seconds(0.6f);
  if (!mIsRunning) co_return;
  List<Routine> drops;
  if (isBigReward && mMermaid->IsActive()) drops.push_back(drop(PlaceOnScreen(*mMermaid)));
  for (const auto& fish : mFish)
    if (fish->stunned < 0) {
      // Strike leaves the fish in the list and its object alive until the stun is over, so the
      // loop and the place taken next stay valid.
      Strike(*fish);
      drops.push_back(drop(PlaceOnScreen(*fish->object)));
    }
  co_await WaitForAll(drops);
}
