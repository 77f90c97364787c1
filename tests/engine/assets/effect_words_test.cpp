// Templates bring effects and animations that run and end.
#include <gtest/gtest.h>

#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/canvas.h"
#include "engine/widgets/drag.h"
#include "engine/widgets/effect_picture.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/picture.h"
#include "engine/world/animation.h"
#include "engine/world/lod_group.h"

// The clock moves first, so the one frame that follows sees the whole step at once.
static void Pass(float seconds) {
  gClock.Advance(seconds);
  Scene().Frame();
}
static bool ShowsAnything() {
  view::Canvas canvas;
  DrawInterface(canvas);
  return !canvas.Shapes().empty();
}

TEST(EffectWords, EveryPathOfAnEffectHasOne) {
  ResetScene();
  // Clock and scene are shared by all tests, so times would otherwise go on from the last one.
  gClock = {};
  SetScreenSize(1280, 720);
  SceneObject& camera = Scene().NewObject("Camera");
  camera.Add<UICamera>();
  SceneObject& panel = camera.NewChild("Panel");
  panel.Add<Panel>();
  const SceneObject& tap = panel.Adopt(NewFromTemplate("Particles/ParticlesUI/YRLA_ui_dianji"));
  EXPECT_EQ(tap.Get<ParticleEffect>()->look, ParticleEffect::Look::Ring);
  Pass(0.2f);
  EXPECT_TRUE(ShowsAnything());
  EXPECT_TRUE(BoundsOf(panel, panel).isEmpty) << "rows don't move apart for it";
  // That makes 1.2 seconds in all, after which an effect that doesn't loop has ended and draws
  // nothing.
  Pass(1);
  EXPECT_FALSE(tap.Get<ParticleEffect>()->IsAlive());
  EXPECT_FALSE(ShowsAnything());
  const auto smoke = NewFromTemplate("Particles/ParticlesCommon/YRLA_fx_16005_posun_yan");
  EXPECT_EQ(smoke->Get<ParticleEffect>()->look, ParticleEffect::Look::Smoke);
  EXPECT_TRUE(smoke->Get<ParticleEffect>()->loop);
  ResetScene();
}

TEST(EffectWords, LengthsAndCuesComeFromTheTemplate) {
  // In these lists a clip is followed by its length, and a cue by its time; Open/OnOpened:0.2 puts
  // the cue OnOpened at 0.2 into the clip Open.
  AddTemplates(
      "@ Box AnimationPlayer(clips=Open:0.5,Idle:2 loop=Idle cues=Open/OnOpened:0.2 play=Idle)\n"
      "  Scene Cutscene(length=5 cues=startblack:0.5,endblack:4)\n"
      "  Ship LodGroup(levels=Near:200,Far:900)\n"
      "    Near\n"
      "    Far\n"
      "  Light SpriteAnimation(frames=star,nostar once)\n"
      "  Map size=900,900 tap DragObject(target=@Light y=0)\n",
      "test");
  const auto box = NewFromTemplate("Box");
  const auto player = box->Get<AnimationPlayer>();
  EXPECT_EQ(player->Length("Open"), 0.5f);
  EXPECT_EQ(player->clips["Open"].cues[0].text, "OnOpened");
  EXPECT_TRUE(player->clips["Idle"].loop);
  // Cues keep the order in which they were written, so the second is endblack at 4.
  EXPECT_EQ(box->Child(0)->Get<Cutscene>()->clip.cues[1].time, 4);
  const SceneObject& ship = *box->Child(1);
  EXPECT_EQ(ship.Get<LodGroup>()->levels[1].model, ship.Child(1)) << "of the copy, not of the template";
  EXPECT_EQ(box->Child(2)->Get<Sprite>()->spriteName, "star");
  // The name behind @ has become a pointer to the Light of this very copy.
  EXPECT_EQ(box->Child(3)->Get<DragObject>()->target, box->Child(2));
  // Templates outlive a test, and the next one could meet these.
  ResetTemplates();
}

TEST(EffectWords, AnEffectLiesOverItsNeighboursUnlessItIsBehind) {
  AddTemplates(
      "@ Chest\n  Halo size=50,50 ParticleEffect(look=glow behind)\n  Glow size=50,50 ParticleEffect(look=glow)\n"
      "  Lid sprite=chest size=50,50\n",
      "test");
  const auto chest = NewFromTemplate("Chest");
  // Lid is the yardstick for both. Glow is written before it, so by order alone it would lie
  // below, yet its depth has to be greater.
  const auto depth = [&](int child) { return chest->Child(child)->Get<Widget>()->depth; };
  EXPECT_LE(depth(0), depth(2));   // equal ones are drawn in their order
  EXPECT_GT(depth(1), depth(2));
  ResetTemplates();
}

TEST(EffectWords, ListsCutOffTheirEffects) {
  ResetScene();
  gClock = {};
  SetScreenSize(1280, 720);
  // Both effects are alike; only the ParticleSystemClipper on Prize makes the difference.
  AddTemplates(
      "@ Row\n  Glow size=50,50 ParticleEffect(look=glow loop)\n"
      "@ Prize ParticleSystemClipper\n  Glow size=50,50 ParticleEffect(look=glow loop)\n",
      "test");
  SceneObject& camera = Scene().NewObject("Camera");
  camera.Add<UICamera>();
  const auto put = [](SceneObject& parent, float x) -> SceneObject& {
    Panel& panel = parent.NewChild("list").Add<Panel>();
    panel.clipping = true;
    // The first two numbers are the middle of the region: x = 0 with a width of 400 reaches from
    // -200 to 200.
    panel.baseClipRegion = {x, 0, 400, 300};
    return panel.Object();
  };
  const auto seen = [&](SceneObject& list, const char* effect) {   // from where to where
    list.Adopt(NewFromTemplate(effect)).SetActive(true);
    Pass(0.2f);
    view::Canvas canvas;
    DrawInterface(canvas);
    // Hidden again, so that the first shape of the next call is not from this list.
    list.SetActive(false);
    const view::Rect clip = canvas.Shapes().front().clip;
    // Shapes count from the left edge, regions from the middle of the screen, which is 640 further
    // right.
    return glm::vec2(clip.x - 640, clip.x + clip.w - 640);
  };
  EXPECT_EQ(seen(put(camera, 0), "Row"), glm::vec2(-200, 200));
  // The outer list shows -200 to 200 and the inner one -100 to 300, which leaves -100 to 200.
  EXPECT_EQ(seen(put(put(camera, 0), 100), "Row"), glm::vec2(-100, 200)) << "what both lists show";
  // Under the clipper the effect may reach 100 beyond the list on either side.
  EXPECT_EQ(seen(put(camera, 0), "Prize"), glm::vec2(-300, 300));
  ResetScene();
  ResetTemplates();
}
