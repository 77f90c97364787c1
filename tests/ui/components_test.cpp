// Components that templates name: what they do as time passes.
#include "core/scenes/scene_life.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/tween.h"
#include "tests/fixtures/interface.h"
#include "ui/common/widgets/ScrollLabel.h"
#include "ui/common/widgets/VoicePlayerVolume.h"
#include "ui/hud/SmallMapZoom.h"

namespace {
// Puts single components on bare scene objects, lets the interface's time run and checks the state
// at chosen moments. The times lie just before and after a change is due, so they depend on the
// components' default delays as well as on the fields set here. The minimap test also takes part
// through callbacks, which write words into one string that Heard reads and empties.
struct ComponentsTest : Tracked, testing::Test {
  static SceneObject& Child(SceneObject& parent, const char* name) { return parent.NewChild(name); }
  void OnZoom(bool isLarge) { mHeard += isLarge ? "large " : "small "; }
  void OnMap(glm::vec2 place) { mHeard += Format("map{0} ", place.x); }
  void OnDouble() { mHeard += "double "; }
  // Empties the record as it reads it, so a check sees just the calls made since the last one.
  std::string Heard() { return std::exchange(mHeard, ""); }

  Interface mInterface;
  SceneObject& mRoot = Scene().NewObject("root");
  std::string mHeard;
};
}

TEST_F(ComponentsTest, AnObjectComesAndGoesAtRandom) {
  SceneObject& whale = Child(mRoot, "whale");
  auto& show = mRoot.Add<SceneAnim>();
  show.targetObject = &whale;
  // Equal limits leave nothing to chance for the time: the whale is away at 2.9 seconds, there at
  // 3.2 and gone again at 5.2. Its depth may still fall anywhere from 3 to 5.
  show.minShowTime = show.maxShowTime = 3;
  show.minPosition = {1, 2, 3};
  show.maxPosition = {1, 2, 5};
  mInterface.Pass(2.9f);
  EXPECT_FALSE(whale.IsActive());
  mInterface.Pass(0.3f);
  EXPECT_TRUE(whale.IsActive());
  EXPECT_GE(whale.WorldPosition().z, 3);
  mInterface.Pass(2);
  EXPECT_FALSE(whale.IsActive());

  SceneObject& greeting = Child(mRoot, "greeting");
  auto& once = mRoot.Add<SceneAnim>();
  once.targetObject = &greeting;
  // Without the loop the object shows once, and even 20 more seconds must not bring it back.
  once.enableLoop = false;
  mInterface.Pass(1.9f);
  EXPECT_TRUE(greeting.IsActive());
  mInterface.Pass(20);
  EXPECT_FALSE(greeting.IsActive());
}

TEST_F(ComponentsTest, ATurnIsPlayedAgain) {
  auto& turn = mRoot.Add<TweenRotation>();
  turn.to = {0, 0, 90};
  turn.duration = 1;
  turn.SetEnabled(false);
  // The turn first starts after about 3 seconds and takes 1, so at 3.5 it is half done. At 5.5 it
  // waits at its beginning, and at 8.5 it runs again, 5 seconds after the first start.
  mRoot.Add<TweenerPlayMono>().interval = 5;
  mInterface.Pass(2.9f);
  EXPECT_FALSE(turn.IsEnabled());
  mInterface.Pass(0.6f);
  EXPECT_NEAR(turn.Factor(), 0.5f, 0.1f);
  mInterface.Pass(2);
  EXPECT_EQ(turn.Factor(), 0) << "ready for the next time";
  mInterface.Pass(3);
  EXPECT_GT(turn.Factor(), 0);
}

TEST_F(ComponentsTest, ASpriteBreathesAndRests) {
  const auto& widget = Child(mRoot, "light").Add<Sprite>();
  SpriteBreathe& breath = mRoot.Add<SpriteBreathe>();
  breath.alphaTo = 0.2f;
  // One round takes 3 seconds: a rest of 1 at full strength, 1 down to 0.2 and 1 back up. The list
  // below follows it through a whole round and half of the next fall.
  breath.delayTime = 1;
  for (const auto& [seconds, alpha] :
       {std::pair{1.f, 1.f}, {0.5f, 0.6f}, {0.5f, 0.2f}, {0.5f, 0.6f}, {0.5f, 1.f}, {1.f, 1.f}, {0.5f, 0.6f}}) {
    mInterface.Pass(seconds);
    EXPECT_NEAR(widget.color.a, alpha, 0.1f);
  }
}

TEST_F(ComponentsTest, EffectsArePlayedAnew) {
  SceneObject& spark = Child(mRoot, "spark");
  auto& fade = spark.Add<TweenAlpha>();
  // The fade is done at 2 seconds. At 3.3 it has been started again by the control, so it is less
  // than half way.
  mRoot.Add<ParticleTimeControl>().time = 3;
  auto& cutscene = mRoot.Add<TimelineReplayparticleReceiver>();
  mInterface.Pass(2);
  EXPECT_EQ(fade.Factor(), 1);
  mInterface.Pass(1.3f);
  EXPECT_LT(fade.Factor(), 0.5f);
  // "Start_1" puts the effect away, and "Replay_1" brings it back from its beginning.
  cutscene.Test("Start_1");
  EXPECT_FALSE(spark.IsActive());
  mInterface.Pass(1);
  cutscene.Test("Replay_1");
  EXPECT_TRUE(spark.IsActive());
  EXPECT_EQ(fade.Factor(), 0);
}

TEST_F(ComponentsTest, ALongTextRunsThroughItsPlace) {
  SceneObject& object = Child(mRoot, "text");
  // A place other than 0 shows that the text returns to where it stood and not to the origin.
  object.position.x = 7;
  auto& label = object.Add<Label>();
  label.pivot = Pivot::Left;
  label.width = 60;
  label.height = 20;
  label.text = "short";
  object.Add<ScrollLabel>();
  mInterface.Pass(3);
  EXPECT_EQ(object.WorldPosition().x, 7);
  label.text = "a text that is far too long for its place";
  mInterface.Pass(0.9f);
  EXPECT_EQ(object.WorldPosition().x, 7) << "it can be read first";
  mInterface.Pass(1.1f);
  // It waits about a second and then runs 15 units a second, so at 2 seconds it has gone about 15
  // to the left.
  EXPECT_NEAR(object.WorldPosition().x, 7 - 15, 2);
  // A full round is the label's width plus a gap of 20. About one second of it has been run, so
  // taking off 0.8 ends just after the round, when the text is back at 7.
  mInterface.Pass((label.width + 20) / 15 - 0.8f);
  EXPECT_EQ(object.WorldPosition().x, 7) << "the copy stood there";
  // The window stays 60 wide, as the label was at first, however long the text has become.
  EXPECT_EQ(object.Parent()->Get<Panel>()->baseClipRegion.z, 60);
  mInterface.Pass(2);
  label.text = "short";
  mInterface.Frame();
  EXPECT_EQ(object.WorldPosition().x, 7);
}

TEST_F(ComponentsTest, APriceStandsInTheMiddleHoweverLongItIs) {
  AddTemplates(
      "@ Price new row size=200,30 gap=10 CentredRow\n  Icon sprite=gem size=20,20\n  Sum label size=100,20 "
      "align=left\n",
      "test");
  const SceneObject& row = Scene().Adopt(NewFromTemplate("Price"));
  Label& sum = *row.GetBelow<Label>()[0];
  for (const char* text : {"5", "1234,5678", ""}) {
    sum.text = text;
    mInterface.Frame();
    // Places count from the middle of the row. The icon is 20 wide, so its left edge is at icon -
    // 10, which must lie as far out as the right edge of the text. With an empty text the icon
    // stands alone in the middle, without the gap.
    const float icon = row.Child(0)->position.x,
                end = sum.Object().position.x + sum.LocalBounds().x + sum.PrintedSize().x;
    EXPECT_NEAR(icon - 10, -(sum.text.empty() ? icon + 10 : end), 1) << text;
  }
}

TEST_F(ComponentsTest, TheBarRisesToTheLevelAndFalls) {
  auto& icon = mRoot.Add<Sprite>();
  auto& bar = Child(mRoot, "VoiceVolume").Add<Sprite>();
  SceneObject& line = Child(mRoot, "CloseLine");
  auto& voice = mRoot.Add<VoicePlayerVolume>();
  EXPECT_FALSE(mRoot.IsActive()) << "there is no live voice";
  // The component switches its own object off when it is added, so it must be switched on before
  // time can move the bar.
  mRoot.SetActive(true);
  EXPECT_EQ(icon.spriteName, "yuyin_mai01");
  voice.SetVolume(0.5f);
  mInterface.Pass(0.2f);
  // The bar climbs by about 2 a second: 0.4 after 0.2 seconds, and then it stops at the level of
  // 0.5.
  EXPECT_NEAR(bar.fillAmount, 0.4f, 0.01f);
  EXPECT_EQ(icon.spriteName, "yuyin_yuyin02");
  mInterface.Pass(1);
  EXPECT_EQ(bar.fillAmount, 0.5f) << "the last level stays";
  voice.SetMute(true);
  EXPECT_EQ(bar.fillAmount, 0);
  voice.SetClose(true);
  voice.SetMute(false);
  // While the voice is closed, neither the end of the mute nor a full volume may change the icon.
  voice.SetVolume(1);
  mInterface.Frame();
  EXPECT_EQ(icon.spriteName, "yuyin_mai02");
  EXPECT_TRUE(line.IsActive());
  voice.SetClose(false);
  EXPECT_EQ(icon.spriteName, "yuyin_mai01");
}

TEST_F(ComponentsTest, TheMinimapTellsOneClickFromTwo) {
  SceneObject &hud = Child(mRoot, "hud"), &map = Child(hud, "map"), &frame = Child(map, "frame");
  SceneObject &node = Child(frame, "SmallMapNode"), &large = Child(mRoot, "large");
  // The map's home in the world is 150, that is 100 from the hud and 50 of its own. After the hud
  // moves to 200 it must come home to 250.
  hud.position = {100, 0, 0};
  map.position = {50, 0, 0};
  large.position = {10, 20, 0};
  node.scale = glm::vec3(0.5f);
  auto& box = frame.Add<BoxCollider>();
  box.size = {80, 80, 1};
  auto& zoom = mRoot.Add<SmallMapZoom>();
  zoom.TargetA = &map;
  zoom.TargetB = &large;
  zoom.mClickCallback = {this, &ComponentsTest::OnZoom};
  zoom.mCallback = {this, &ComponentsTest::OnMap};
  zoom.mDoubleCallback = {this, &ComponentsTest::OnDouble};
  zoom.SetMapBGEventListener(frame);
  auto& listener = EventListener::Get(frame);
  const auto click = [&] {
    // The clock jumps by a second so that a click isn't taken together with the one before. After
    // 0.15 seconds a single click is still held back, as a second may follow; 0.1 more lets it
    // through.
    gClock.seconds += 1;
    listener.Click();
    mInterface.Pass(0.15f);
  };

  click();
  EXPECT_EQ(Heard(), "");
  mInterface.Pass(0.1f);
  EXPECT_EQ(Heard(), "large ");
  EXPECT_EQ(map.WorldPosition(), glm::vec3(10, 20, 0));
  EXPECT_EQ(box.size.x, 250);
  EXPECT_EQ(node.scale.x, 1);
  // On the large map a single click no longer zooms but reports the spot that was hit.
  click();
  mInterface.Pass(0.1f);
  EXPECT_EQ(Heard(), Format("map{0} ", LastHitPoint().x));
  click();
  // The double click calls off the single one that is waiting, so even after a second nothing but
  // "double" is heard.
  listener.HearDoubleClick();
  mInterface.Pass(1);
  EXPECT_EQ(Heard(), "double ");
  hud.position.x = 200;
  SmallMapZoom::onDeleteGuideStep = [] { return true; };
  zoom.DoOnZoomClick(true);
  // The hook is static and would outlive this test.
  SmallMapZoom::onDeleteGuideStep = nullptr;
  EXPECT_TRUE(zoom.GetZoom());
  zoom.DoOnZoomClick(false);
  EXPECT_EQ(map.WorldPosition().x, 250) << "its home has moved";
  EXPECT_EQ(box.size.x, 80);
  EXPECT_EQ(node.scale.x, 0.5f);
  // Zooming through DoOnZoomClick changes the size without calling mClickCallback.
  EXPECT_EQ(Heard(), "");
}
