// What lies over the picture: blur, grey, black, clouds.
#include "tests/fixtures/interface.h"

#include "core/device/game_quality.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/CloudFadeEffect.h"
#include "core/scenes/PreviewController.h"
#include "core/scenes/image_effects.h"
#include "engine/view/land.h"
#include "engine/view/pictures.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
using namespace CameraEffectManager;

namespace {
struct PictureEffects : Interface, testing::Test {
  PictureEffects() {
    GameQuality::SetQuality(Quality_Ultra);
    SceneObject& view = Scene().NewObject("MainCamera");
    view.tag = "MainCamera";
    view.Add<Camera>();
  }
  ~PictureEffects() override { CloudFadeEffect::sChanges[CloudFadeEffect::NAVAL_TO_DEPOT] = mChange; }
  void (*const mChange)() = CloudFadeEffect::sChanges[CloudFadeEffect::NAVAL_TO_DEPOT];
};
int gChanges = 0;
}   // namespace

TEST_F(PictureEffects, BlurComesAndGoesAndGlowGivesWayToIt) {
  EXPECT_TRUE(EnableCameraBloom());
  EnableCameraBlur();
  Pass(0.2f);
  EXPECT_NEAR(Blur(), 0.6f, 0.01f);
  EXPECT_FALSE(IsCameraEffectEnable(CET_BLOOM));
  Pass(0.5f);
  EXPECT_EQ(Blur(), 1);
  DisableCameraBlur();
  Pass(0.5f);
  EXPECT_EQ(Blur(), 0);
  EXPECT_TRUE(IsCameraEffectEnable(CET_BLOOM));
  GameQuality::SetQuality(Quality_High);
  EXPECT_FALSE(IsCameraEffectEnable(CET_BLOOM));
}

TEST_F(PictureEffects, GreyEndsWithItsScene) {
  EnableCameraGray();
  Pass(0.3f);
  EXPECT_EQ(CurrentLens().grey, 1);
  Scene().Clear();
  Frame();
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
  CloudFadeEffect::FadeIn(CloudFadeEffect::NAVAL_TO_DEPOT);
  CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL);
  Pass(1);
  EXPECT_EQ(gChanges, 0);
  Pass(1);
  EXPECT_EQ(gChanges, 1);
  CloudFadeEffect::FadeOut(CloudFadeEffect::DEPOT_TO_NAVAL);
  EXPECT_FALSE(CloudFadeEffect::InProgress());
  CloudFadeEffect::FadeOut(CloudFadeEffect::NAVAL_TO_DEPOT);
  EXPECT_TRUE(CloudFadeEffect::InProgress());
  Pass(2);
  EXPECT_FALSE(Scene().Find("CloudEffectFrame"));
}

TEST_F(PictureEffects, CloudsNeverStayForWhatIsMissing) {
  auto& change = CloudFadeEffect::sChanges[CloudFadeEffect::SLG_TO_RICHMANGAME];
  const auto known = std::exchange(change, nullptr);
  CloudFadeEffect::FadeIn(CloudFadeEffect::SLG_TO_RICHMANGAME);
  Pass(4);
  change = known;
  EXPECT_FALSE(Scene().Find("CloudEffectFrame"));
}

TEST_F(PictureEffects, ACamerasOwnEffectsChangeTheLens) {
  SceneObject& eye = Camera::Main()->Object();
  eye.position.y = 2;
  eye.Add<FogControl>();
  auto& curves = eye.Add<CameraColorCorrectionCurves>();
  curves.redChannel = {0, 0.8f, 1};
  curves.saturation = 0.6f;
  auto& glow = eye.Add<CameraFastBloom>();
  Frame();
  view::Lens lens = CurrentLens();
  EXPECT_EQ(lens.depth, 0);
  EXPECT_NEAR(lens.curves[4].r, 0.8f, 0.001f);
  EXPECT_NEAR(lens.curves[4].g, 0.5f, 0.001f);
  EXPECT_NEAR(lens.grey, 0.4f, 0.001f);
  EXPECT_EQ(lens.glow, 0.75f);
  glow.EnableEffect(false);
  glow.EnableEffect(true);
  eye.position.y = -1;
  Pass(0.1f);
  lens = CurrentLens();
  EXPECT_LT(lens.glow, 0.3f) << "it comes anew";
  EXPECT_NEAR(lens.depth, 1, 0.01f);
  eye.position.y = 1;
  Pass(0.1f);
  EXPECT_EQ(CurrentLens().depth, 0);
}

TEST_F(PictureEffects, AnObjectHasACameraAndAPictureOfItsOwn) {
  SceneObject& stand = Scene().NewObject("Stand");
  stand.position = {0, 0, 40};
  stand.Add<ModelRenderer>().model = view::BuildHarbour(0);
  auto& preview = stand.Add<PreviewController>();
  preview.InitController(320, 200);
  SceneObject& eye = preview.GetCamera()->Object();
  const glm::vec3 middle = preview.GetCamera()->WorldToViewport(stand.WorldPosition());
  EXPECT_NEAR(middle.x, 0.5f, 0.4f);
  EXPECT_NEAR(middle.y, 0.5f, 0.4f);
  EXPECT_EQ(view::SourceOf(view::ImageNamed(preview.GetTexture())).size, glm::ivec2(320, 200));
  const Weak<SceneObject> camera = &eye;
  Destroy(&stand);
  EXPECT_FALSE(camera);
}
