// What lies over the picture: blur, grey, black, clouds.
#include "tests/game/ui/interface.h"

#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/CloudFadeEffect.h"
#include "engine/world/camera.h"
#include "settings/game_quality.h"
using namespace CameraEffectManager;

namespace {
// Lets time pass and then reads the strength of each effect from the lens. The effects need a
// camera tagged MainCamera, and glow needs Ultra quality, so the fixture provides both. The table
// of cloud changes is static, so the destructor empties the entry that a test may have filled.
struct PictureEffects : Interface, testing::Test {
  PictureEffects() {
    GamePrefs::ClearPrefs();
    GameQuality::SetQuality(Quality_Ultra);
    SceneObject& view = Scene().NewObject("MainCamera");
    view.tag = "MainCamera";
    view.Add<Camera>();
  }
  ~PictureEffects() override { CloudFadeEffect::sChanges[CloudFadeEffect::NAVAL_TO_DEPOT] = nullptr; }
};
int gChanges = 0;
}   // namespace

TEST_F(PictureEffects, BlurComesAndGoesAndGlowGivesWayToIt) {
  EXPECT_TRUE(EnableCameraBloom());
  EnableCameraBlur(), Pass(0.2f);
  // 0.6 after 0.2 s fits a steady rise of 3 per second, which is complete after a third of a
  // second.
  EXPECT_NEAR(Blur(), 0.6f, 0.01f);
  EXPECT_FALSE(IsCameraEffectEnable(CET_BLOOM));
  Pass(0.5f);
  EXPECT_EQ(Blur(), 1);
  DisableCameraBlur(), Pass(0.5f);
  EXPECT_EQ(Blur(), 0);
  EXPECT_TRUE(IsCameraEffectEnable(CET_BLOOM));
  GameQuality::SetQuality(Quality_High);
  EXPECT_FALSE(IsCameraEffectEnable(CET_BLOOM));
}

TEST_F(PictureEffects, GreyEndsWithItsScene) {
  EnableCameraGray(), Pass(0.3f);
  EXPECT_EQ(CurrentLens().grey, 1);
  Scene().Clear(), Frame();
  EXPECT_EQ(CurrentLens().grey, 0);
  EXPECT_FALSE(EnableCameraBlur());   // there is no camera
}

TEST_F(PictureEffects, BlackTellsOnceThatItIsThereAndStays) {
  int told = 0;
  FadeOutCamera([&] { ++told; });
  Pass(2);
  EXPECT_EQ(told, 1);
  EXPECT_EQ(Black(), 1);
  DisableFadeOut();
  EXPECT_EQ(Black(), 0);
}

TEST_F(PictureEffects, CloudsHideOneChangeAndOpenForItOnly) {
  gChanges = 0;
  CloudFadeEffect::sChanges[CloudFadeEffect::NAVAL_TO_DEPOT] = [] { ++gChanges; };
  // The second call comes while the clouds are closing for the first change and must not replace
  // it.
  CloudFadeEffect::FadeIn(CloudFadeEffect::NAVAL_TO_DEPOT), CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL);
  Pass(1);
  EXPECT_EQ(gChanges, 0);
  Pass(1);
  EXPECT_EQ(gChanges, 1);
  // The clouds are closed and at rest. A FadeOut for another change than theirs does not open
  // them, so InProgress stays false.
  CloudFadeEffect::FadeOut(CloudFadeEffect::DEPOT_TO_NAVAL);
  EXPECT_FALSE(CloudFadeEffect::InProgress());
  CloudFadeEffect::FadeOut(CloudFadeEffect::NAVAL_TO_DEPOT);
  EXPECT_TRUE(CloudFadeEffect::InProgress());
  Pass(2);
  EXPECT_FALSE(Scene().Find("CloudEffectFrame"));
}

TEST_F(PictureEffects, CloudsNeverStayForWhatIsMissing) {
  CloudFadeEffect::FadeIn(CloudFadeEffect::SLG_TO_RICHMANGAME);
  // Nobody calls FadeOut here: the clouds have to go by themselves.
  Pass(4);
  EXPECT_FALSE(Scene().Find("CloudEffectFrame"));
}
