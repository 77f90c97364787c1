// What opens, closes and is switched is heard, by the numbers of the rules.
#include "tests/fixtures/interface.h"

#include "core/sound/sound_player.h"
#include "data/tables/meta_data.h"

namespace {
struct NoisyPage : Screen {};
struct NoisyPopup : Screen {
  bool IsHidePreUI() const override { return false; }
};
const TemplateOf<NoisyPage> kPage{"NoisyPage"};
const TemplateOf<NoisyPopup> kPopup{"NoisyPopup"};

std::string Heard() {
  const Weak<SceneObject> source = Scene().Find("_AnswerSound_");
  if (!source) return "";
  const auto clip = std::exchange(source->Get<AudioSource>()->clip, nullptr);
  for (const char* name : {"ui_open", "ui_close", "ui_tab", "ui_switch_on", "ui_switch_off"})
    if (clip && clip == SoundPlayer::GetCachedAudioClip(Format("Sounds/{0}", name))) return name;
  return "";
}
}

TEST(PanelSounds, TellWhatHappened) {
  OpenMetaData();
  Interface interface;
  AddTemplates(
      "@ NoisyPage page\n  Music toggle=switch\n  One toggle=tab group=9\n  Two toggle=tab group=9 on\n"
      "@ NoisyPopup popup size=500,400\n",
      "test.ui");
  const auto touch = [&](const char* name) {
    const glm::vec2 point = ClickPoint(*Scene().Find(name)).value();
    PointerDown(0, point);
    PointerUp(0, point);
    return Heard();
  };
  Open<NoisyPage>();
  interface.Frame();
  EXPECT_EQ(Heard(), "ui_open");
  EXPECT_EQ(touch("Music"), "ui_switch_on");
  EXPECT_EQ(touch("Music"), "ui_switch_off");
  EXPECT_EQ(touch("One"), "ui_tab");
  EXPECT_EQ(touch("One"), "") << "it is chosen already";
  Open<NoisyPopup>();
  interface.Frame();
  EXPECT_EQ(Heard(), "ui_open");
  GetUI<NoisyPopup>().Close();
  interface.Frame();
  EXPECT_EQ(Heard(), "ui_close");
  Open<NoisyPopup>();
  interface.Frame();
  Heard();
  interface.EnterStage(StageType_Login);
  EXPECT_EQ(Heard(), "") << "a change of scene is no closing";
}
