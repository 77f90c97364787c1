// Effects, animations and cutscenes end by themselves, by the clock.
#include <gtest/gtest.h>

#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/land.h"
#include "engine/world/animation.h"
#include "engine/world/camera.h"
#include "engine/world/light_ring.h"
#include "engine/world/lod_group.h"
#include "engine/world/model.h"
#include "engine/world/particle_effect.h"
#include "engine/world/trail.h"

// Starts each test with an empty scene and a clock at zero, then lets time pass and looks at what
// effects, animations and cutscenes report or what CollectWorld gathers for the picture. Pass
// splits its time into ten frames, so things that end or tell something on the way get their turn.
// CollectWorld needs a camera, which those tests make with the tag MainCamera.
struct Effects : testing::Test {
  Effects() {
    ResetScene();
    gClock = {};
  }
  ~Effects() override { ResetScene(); }
  static void Pass(float seconds) {
    for (int i = 0; i < 10; ++i) {
      gClock.Advance(seconds / 10);
      Scene().Frame();
    }
  }
};

TEST_F(Effects, AnEffectEndsWithItsLastParticle) {
  ParticleEffect& effect = Scene().NewObject("Smoke").Add<ParticleEffect>();
  effect.duration = 1;
  effect.lifetime = 2;
  effect.Rewind();
  effect.Play();
  Pass(1.1f);
  // Particles are born for 1 second and live for 2. At 1.1 no more come but the old ones still
  // show; at 3.1 the last is gone.
  EXPECT_FALSE(effect.IsPlaying());
  EXPECT_TRUE(effect.IsAlive());
  EXPECT_FALSE(effect.Particles(10).empty());
  Pass(2);
  EXPECT_FALSE(effect.IsAlive());
  EXPECT_TRUE(effect.Particles(10).empty());

  effect.loop = true;
  effect.Play();
  Pass(50);
  EXPECT_TRUE(effect.IsPlaying());
  effect.loop = false;   // ends its round, then fades
  EXPECT_TRUE(effect.IsAlive());
  // At most 1 second of the round is left, and then 2 for the last particle, so 3.1 is enough.
  Pass(3.1f);
  EXPECT_FALSE(effect.IsAlive());
}

TEST_F(Effects, ACopyStartsAfreshAndAHiddenOneRests) {
  SceneObject& original = Scene().NewObject("Splash");
  original.Add<ParticleEffect>();
  Pass(0.9f);
  SceneObject& copy = Scene().Top().Adopt(original.Copy());
  Pass(0.2f);
  // The original is now 1.1 seconds old and over, while its copy has counted only its own 0.2.
  EXPECT_FALSE(original.Get<ParticleEffect>()->IsAlive());
  EXPECT_TRUE(copy.Get<ParticleEffect>()->IsAlive());
  copy.SetActive(false);
  copy.Get<ParticleEffect>()->Play();
  EXPECT_FALSE(copy.Get<ParticleEffect>()->IsAlive());
  copy.SetActive(true);
  EXPECT_NEAR(copy.Get<ParticleEffect>()->Seconds(), 0, 0.01);
  EXPECT_TRUE(copy.Get<ParticleEffect>()->IsPlaying());
}

TEST_F(Effects, TheCameraSeesSmokeAndTrails) {
  SceneObject& eye = Scene().NewObject("Main Camera");
  eye.tag = "MainCamera";
  // A mask of 1 admits layer 0 alone, so the splash on layer 3 must leave no marks.
  eye.Add<Camera>().cullingMask = 1;
  SceneObject& plane = Scene().NewObject("Plane");
  plane.Add<Trail>().time = 1;
  Scene().NewObject("Chimney").Add<ParticleEffect>().loop = true;
  SceneObject& elsewhere = Scene().NewObject("Elsewhere");
  elsewhere.layer = 3;
  elsewhere.Add<ParticleEffect>().look = ParticleEffect::Look::Splash;
  for (int i = 0; i < 10; ++i) {
    plane.position.x += 1;
    Pass(0.05f);
  }
  view::World world;
  ASSERT_TRUE(CollectWorld(world));
  EXPECT_GT(world.puffs.size(), 20u);
  EXPECT_TRUE(world.marks.empty());
  // The trail keeps points for 1 second, so after 1.1 those from the flight have expired.
  Pass(1.1f);   // the plane stands: only its place is left
  EXPECT_LE(plane.Get<Trail>()->Points().size(), 1u);
}

TEST_F(Effects, AFireLightsTheShipAndHitsLeaveScorches) {
  SceneObject& eye = Scene().NewObject("Main Camera");
  eye.tag = "MainCamera";
  eye.Add<Camera>();
  ModelRenderer& hull = Scene().NewObject("Hull").Add<ModelRenderer>();
  hull.model = view::BuildLighthouse();
  for (int hit = 0; hit < 6; ++hit) hull.Scorch({2, 3, hit}, 5);
  ParticleEffect& fire = Scene().NewObject("Fire").Add<ParticleEffect>();
  fire.look = ParticleEffect::Look::Fire;
  fire.loop = true;
  Pass(0.2f);
  view::World world;
  ASSERT_TRUE(CollectWorld(world));
  ASSERT_EQ(world.actors.size(), 1u);
  EXPECT_GT(world.actors[0].light.tone.r, 0);
  // Of the six hits, at z from 0 to 5, the first two are dropped.
  ASSERT_EQ(world.actors[0].scorches.size(), 4u);                       // the latest
  EXPECT_EQ(world.actors[0].scorches.back(), glm::vec4(-2, 3, 5, 5));   // the picture's x runs to the left
  fire.Object().position.x = 500;
  // The same world is filled again, so its old actors must be replaced, or the light from before
  // would still be found here.
  ASSERT_TRUE(CollectWorld(world));
  EXPECT_EQ(world.actors[0].light.tone.r, 0);
}

TEST_F(Effects, LightsRunRoundAZoneAndAreThinWhereTheyAreNear) {
  SceneObject& eye = Scene().NewObject("Main Camera");
  eye.tag = "MainCamera";
  eye.Add<Camera>();
  SceneObject& zone = Scene().NewObject("Zone");
  zone.scale = {2, 1, 5};
  LightRing& ring = zone.Add<LightRing>();
  ring.scales = true;
  ring.radius = 100;
  view::World world;
  ASSERT_TRUE(CollectWorld(world));
  glm::vec3 most(0);
  for (const view::Puff& light : world.puffs) most = glm::max(most, light.place);
  // The ring follows the zone's scale on each axis: 100 * 2 along x and 100 * 5 along z.
  EXPECT_NEAR(most.x, 200, 5);
  EXPECT_NEAR(most.z, 500, 5);
  const float far = world.puffs[0].size;
  // Puts the eye on the ring's edge at z = 500; the light has to shrink in the world so as not to
  // swell in the picture.
  eye.position = {0, 8, 500};
  ASSERT_TRUE(CollectWorld(world));
  EXPECT_LT(world.puffs[0].size, far / 4);
}

TEST_F(Effects, OneSeesThroughGlass) {
  SceneObject& eye = Scene().NewObject("Main Camera");
  eye.tag = "MainCamera";
  eye.Add<Camera>();
  ModelRenderer& hill = Scene().NewObject("Hill").Add<ModelRenderer>();
  hill.model = view::BuildLighthouse();
  hill.material.Own()->shader = ModelRenderer::kGlass;
  view::World world;
  ASSERT_TRUE(CollectWorld(world));
  EXPECT_TRUE(world.actors[0].isGlass);
}

struct Listening : Tracked {
  std::string heard;
  Weak<AnimationPlayer> next;
  void HearCue(const std::string& text) { heard += text + " "; }
  void HearEnd() {
    heard += "end ";
    // Empties next before playing, so the end of "Close" doesn't start it again.
    if (next) std::exchange(next, nullptr)->Play("Close");
  }
};

TEST_F(Effects, AnAnimationTellsItsCuesAndItsEnd) {
  Listening ear;
  AnimationPlayer& player = Scene().NewObject("Box").Add<AnimationPlayer>();
  player.clips["Open"] = {.length = 1, .cues = {{0, "creak"}, {1, "bang"}}};
  player.clips["Close"] = {.length = 0.5f};
  player.onCue += {&ear, &Listening::HearCue};
  player.onFinished += {&ear, &Listening::HearEnd};
  ear.next = &player;
  player.speed = 2;
  player.Play("Open");
  // At speed 2 the clip of 1 second takes 0.5. The cue at its very end must still be told, and
  // before the end itself.
  Pass(0.55f);
  EXPECT_EQ(ear.heard, "creak bang end ");
  EXPECT_TRUE(player.IsPlaying("Close")) << "begun by the listener";
  Pass(0.3f);
  EXPECT_FALSE(player.IsPlaying());
  player.Play("Missing");
  Pass(0.1f);
  // A clip that doesn't exist must not count as playing, or code that waits for its end would
  // hang.
  EXPECT_FALSE(player.IsPlaying()) << "nobody waits for ever";

  Cutscene& scene = Scene().NewObject("Launch").Add<Cutscene>();
  ear.heard.clear();
  scene.clip = {.length = 1, .loop = true, .cues = {{0.5f, "endblack"}}};
  scene.onCue += {&ear, &Listening::HearCue};
  scene.Play();
  Pass(2.2f);
  // The cue comes at 0.5 and 1.5 seconds; the third would come at 2.5.
  EXPECT_EQ(ear.heard, "endblack endblack ");
  scene.Object().SetActive(false);
  EXPECT_FALSE(scene.IsPlaying());
}

TEST_F(Effects, TheDistanceChoosesTheModel) {
  SceneObject& eye = Scene().NewObject("Main Camera");
  eye.tag = "MainCamera";
  eye.Add<Camera>();
  SceneObject& ship = Scene().NewObject("Ship");
  SceneObject &fine = ship.NewChild("Fine"), &coarse = ship.NewChild("Coarse");
  // Each number is the distance up to which that model shows: 50 gives Fine, 300 gives Coarse, and
  // 900 is beyond both, so neither is active.
  ship.Add<LodGroup>().levels = {{&fine, 100}, {&coarse, 500}};
  for (const auto& [distance, shown] : {std::pair(50, "Fine"), {300, "Coarse"}, {900, ""}}) {
    ship.position.z = float(distance);
    Pass(0.1f);
    EXPECT_EQ(fine.IsActive(), std::string(shown) == "Fine") << distance;
    EXPECT_EQ(coarse.IsActive(), std::string(shown) == "Coarse") << distance;
  }
}

TEST_F(Effects, AMaterialIsSharedUntilOneWantsItsOwn) {
  MaterialSlot one, other;
  other.Share(one.Shared());
  EXPECT_EQ(one.Shared(), other.Shared());
  // Own gives this slot a material of its own first, so the change doesn't reach the slot it
  // shared with.
  other.Own()->numbers["_Darkness"] = 1;
  EXPECT_FALSE(one.Shared()->numbers.Contains("_Darkness"));
  const Ref<Material> own = other.Own();
  EXPECT_EQ(own, other.Own()) << "made once";
  const MaterialSlot copy = other;
  // Copying a slot that has its own material makes another with the same values, so the two can't
  // change each other.
  EXPECT_FALSE(copy.Shared() == own);
  EXPECT_EQ(copy.Shared()->numbers["_Darkness"], 1);
}
