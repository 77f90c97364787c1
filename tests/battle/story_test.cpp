// What scripted battles tell: one thing after the other, and the battle waits as often as it goes on.
#include "core/device/path_manager.h"
#include "core/doors/battle.h"
#include "core/random.h"
#include "core/sound/sound_player.h"
#include "engine/world/audio_source.h"
#include "tables/StdPveDialog.h"
#include "tables/StdPveEffects.h"
#include "tables/StdPvePicture.h"
#include "tests/fixtures/battle_screen.h"

namespace {
// Tells small stories from rows that each test writes itself, and checks which words are on the
// screen and how often the battle was asked to wait. Rows point to each other by Next;
// ShowPveDialog or a server message starts at one of them, so they must be written first. Words
// then go by a press, by their time or because others come. Throughout, a stop that was sent must
// be followed by a go-on, which Stops makes visible as 1 and 0.
struct Told : Screened, testing::Test {
  static void Words(StdPveDialog row) { SetMetaData(std::move(row)); }
  // A node that is missing and one that is hidden both give null, so callers needn't tell them
  // apart.
  static Weak<SceneObject> Seen(const char* path) {
    const auto node = Scene().Find(path);
    return node && node->IsActiveInHierarchy() ? node : nullptr;
  }
  static std::string Said(const char* panel) {   // nothing: it isn't there
    const auto words = Seen(Format("{0}/Description", panel).c_str());
    return words ? words->Get<Label>()->text : "";
  }
  // Presses where the button is on the screen, as a finger would. The wait after it lets the next
  // part of the story come. The assertion leaves only this method, not the test.
  void Read(const char* panel) {
    const auto place = ClickPoint(*Scene().Find(Format("{0}/NextButton", panel)));
    ASSERT_TRUE(place);
    PointerDown(0, *place);
    Pass(0.1f);
    PointerUp(0, *place);
    Pass(0.6f);
  }
  List<int> Stops() const {   // 1: stop, 0: go on
    List<int> states;
    for (const TCM_SUSPEND& wish : Sent<TCM_SUSPEND>()) states.push_back(int(wish.state));
    return states;
  }
};
constexpr const char *kGirl = "BattlePveDialogGuideFrame/Tween", *kTop = "PveDialog/TweenTop",
                     *kBottom = "PveDialog/TweenBottom";
}

TEST_F(Told, WordsAndCardsFollowEachOtherAndACircleEnds) {
  Words({.Id = 10, .Provit = 2000, .Detail = "One", .Next = 11, .StopBattleField = 1});
  // This row is passed over without a wait: reading 10 leads straight to the card, 12.
  Words({.Id = 11, .Provit = 1500, .Detail = "Nobody shows this", .Next = 12});
  SetMetaData(
      StdPvePicture{.Id = 12, .Title = "Card", .CloseType = 1, .CloseTime = 2500, .StopBattleField = 1, .Next = 13});
  // Points back to the first row. The story ends here instead of starting again.
  Words({.Id = 13, .Provit = 2000, .Detail = "Two", .CloseTime = 1000, .Next = 10});
  ShowPveDialog(10);
  Pass(0.2f);
  EXPECT_EQ(Said(kGirl), "One");
  Read(kGirl);
  EXPECT_EQ(Said(kGirl), "");
  EXPECT_TRUE(Seen("GuideStepTipsFrame/Card"));
  Pass(2);   // whole seconds
  EXPECT_EQ(Said(kGirl), "Two");
  Pass(1.2f);
  EXPECT_EQ(Said(kGirl), "");
  // Rows 10 and 12 stop the battle, 11 and 13 don't; so it goes on after the first words, stops
  // for the card and goes on again.
  EXPECT_EQ(Stops(), (List<int>{1, 0, 1, 0}));
}

TEST_F(Told, ANewStoryTakesThePlaceOfTheOldOneAndItsStop) {
  Words({.Id = 20, .Provit = 2000, .Detail = "Old", .Next = 21, .StopBattleField = 1});
  Words({.Id = 21, .Provit = 2000, .Detail = "Never"});
  // Goes 1500 ms after it has come; the test waits 0.2 + 1.6 = 1.8 seconds.
  Words({.Id = 30, .Provit = 2000, .Detail = "New", .Trigger = 1, .TriggerTime = 1500, .StopBattleField = 1});
  ShowPveDialog(20);
  Pass(0.2f);
  ShowPveDialog(30);
  Pass(0.2f);
  EXPECT_EQ(Said(kGirl), "New");
  // The new story also wants a stop. It takes over the one that is in force, so there is neither a
  // go-on nor a second stop until it ends.
  EXPECT_EQ(Stops(), List<int>{1});
  Pass(1.6f);   // it goes by itself
  EXPECT_EQ(Said(kGirl), "");
  EXPECT_EQ(Stops(), (List<int>{1, 0}));
}

TEST_F(Told, ABannerCountsWhatItWasHandedOrStaysUntilTheNext) {
  constexpr int kZombieTimer = 14, kDialog = 2;   // type
  const auto banner = [] {
    return Seen("TopZombieTips/Tips") ? Scene().Find("TopZombieTips/Tips")->Get<Label>()->text : "";
  };
  const auto seconds = [] { return Scene().Find("TopZombieTips/TipNumer")->Get<Label>()->text; };
  Words({.Id = 1249, .Provit = 1001, .Detail = "They wake"});
  Words({.Id = 60, .Provit = 1001, .Detail = "Still there"});
  // A row without words, which takes away the banner that would otherwise stay.
  Words({.Id = 61, .Provit = 1001, .CloseTime = -2});
  // For this type id is a point in battle time, here 5 seconds ahead. After 1.2 seconds 3.8 are
  // left, shown as 3; after another 4 the banner is gone.
  Receive(TSM_ADJUST_ENV_VALUE{.type = kZombieTimer, .id = std::uint32_t(Battle().GetGameLastTime() + 5)});
  Pass(1.2f);
  EXPECT_EQ(banner(), "They wake");
  EXPECT_EQ(seconds(), "3");
  Pass(4);
  EXPECT_EQ(banner(), "");
  Receive(TSM_ADJUST_ENV_VALUE{.type = kDialog, .id = 60});
  // Row 60 has no closing time and was handed none, so even 20 seconds don't end it.
  Pass(20);
  EXPECT_EQ(banner(), "Still there");
  Receive(TSM_ADJUST_ENV_VALUE{.type = kDialog, .id = 61});
  Pass(0.2f);
  EXPECT_EQ(banner(), "");
}

TEST_F(Told, TheControlThatIsMeantShinesUntilItIsPressed) {
  // The resource appears as a child of the control that ResourcesName names, hence the path
  // CommonFire/pointer below.
  SetMetaData(StdPveEffects{.Id = 5, .EffectResources = "pointer", .ResourcesName = "CommonFire"});
  Words({.Id = 50, .Provit = 2000, .SpecialEffect = 5});
  ShowPveDialog(50);
  Pass(0.2f);
  EXPECT_TRUE(Seen("CommonFire/pointer"));
  Tap("CommonFire");
  Pass(0.1f);
  EXPECT_FALSE(Seen("CommonFire/pointer"));
}

TEST_F(Told, NobodySpeaksOnceTheBattleIsOver) {
  Words({.Id = 50, .Provit = 2000, .Detail = "Well?", .Next = 51, .StopBattleField = 1});
  Words({.Id = 51, .Provit = 2000, .Detail = "Hello?"});
  ShowPveDialog(50);
  Pass(0.2f);
  Battle().GuideGameEnd();
  Pass(0.2f);
  EXPECT_EQ(Said(kGirl), "");
  // The end of the battle closes the words without a press, and the stop they held is still given
  // back.
  EXPECT_EQ(Stops(), (List<int>{1, 0}));
}

TEST_F(Told, OthersAnswerFromTheBottom) {
  Words({.Id = 40, .Detail = "Stays", .DialogPos = 1});
  // A negative time: it stays until the next words, even if these come at the other place. Row 40,
  // with no time at all, stays beside them.
  Words({.Id = 41, .Detail = "Until the next", .CloseTime = -1000, .DialogPos = 1});
  Words({.Id = 42, .Detail = "Below", .CloseTime = 3000, .DialogPos = 2});
  ShowPveDialog(40);
  ShowPveDialog(42);
  Pass(0.2f);
  EXPECT_EQ(Said(kTop) + Said(kBottom), "StaysBelow");
  ShowPveDialog(41);
  Pass(0.2f);
  ShowPveDialog(42);
  Pass(0.2f);
  EXPECT_EQ(Said(kTop) + Said(kBottom), "Below");
}

TEST_F(Told, WordsWithoutAPlaceAndBannersAreHeardInTheirTurn) {
  Words({.Id = 43, .Detail = "First", .CloseTime = 1000, .DialogPos = 1, .Next = 44});
  // There is no panel for place 7, so these words aren't seen; their sound is played all the same
  // and the story goes on at once.
  Words({.Id = 44, .Detail = "Unseen", .DetailSound = "ping", .DialogPos = 7, .Next = 45});
  Words({.Id = 45, .Detail = "Last", .DialogPos = 1});
  Words({.Id = 46, .Provit = 1001, .Detail = "They come", .DetailSound = "alarm_danger"});
  // Finds a source that holds the clip. Comparing clips works because both come from the cache
  // under the same path.
  const auto isHeard = [](const char* name) {
    const auto sounds = Scene().Find("_AudioSounds_");
    return sounds && std::ranges::any_of(sounds->GetBelow<AudioSource>(), [&](auto& sound) {
             return sound->clip == SoundPlayer::GetCachedAudioClip(PathManager::GetSoundPath(name));
           });
  };
  ShowPveDialog(43);
  Pass(0.2f);
  // The sound belongs to the second row and mustn't start with the story.
  EXPECT_FALSE(isHeard("ping"));
  Pass(1.2f);
  EXPECT_TRUE(isHeard("ping"));
  EXPECT_EQ(Said(kTop), "Last");
  EXPECT_FALSE(isHeard("alarm_danger"));
  ShowPveDialog(46);
  Pass(0.2f);
  EXPECT_TRUE(isHeard("alarm_danger"));
}

TEST_F(Told, WhateverComesTheBattleGoesOnAsOftenAsItStopped) {
  for (int id = 60; id < 80; ++id) {   // some link to each other in circles, some show nothing
    // Multiples of 3 end a story, the others lead on: 61 to 67, 67 to 69, and there it ends. 70
    // leads to itself, as 70 * 7 % 20 is 10.
    const int next = id % 3 ? 60 + (id * 7) % 20 : 0, stops = id % 2;
    const float lasts = float(id % 5) * 400;
    if (id % 4)
      Words({.Id = id,
             .Provit = id % 7 ? 2000 : 1500,
             .CloseTime = lasts,
             .DialogPos = id % 5,
             .Trigger = id % 3,
             .TriggerTime = 1,
             .Next = next,
             .StopBattleField = stops});
    else
      SetMetaData(StdPvePicture{
          .Id = id, .CloseType = id % 3, .CloseTime = int(lasts), .StopBattleField = stops, .Next = next});
  }
  for (int i = 0; i < 120; ++i) {
    // A new story every 1.5 seconds, often in the middle of another. Rows 58 and 59 aren't written
    // here, so the range also tries numbers beyond those of this test.
    if (i % 3 == 0) ShowPveDialog(RandomRange(58, 80));
    Pass(0.5f);
    for (const char* button : {"BattlePveDialogGuideFrame/Tween/NextButton", "GuideStepTipsFrame/Card/texBG"})
      if (const auto seen = Seen(button); seen && RandomRange(0, 2)) EventListener::Get(*seen).Click();
  }
  ShowPveDialog(0);   // nothing more is to come
  // Whatever is still open is pressed away or runs out, so that no stop is pending when they are
  // counted.
  for (int i = 0; i < 10; ++i) {
    for (const char* button : {"BattlePveDialogGuideFrame/Tween/NextButton", "GuideStepTipsFrame/Card/texBG"})
      if (const auto seen = Seen(button)) EventListener::Get(*seen).Click();
    Pass(1);
  }
  const List<int> stops = Stops();
  // Equal counts would prove nothing if the battle had hardly ever been stopped.
  EXPECT_GT(stops.size(), 10u);
  EXPECT_EQ(std::ranges::count(stops, 0), std::ranges::count(stops, 1));
}
