// How strong each effect is, and what it asks of the lens.
#include "core/scenes/image_effects.h"

#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"

// Three camera effects each write their share into a view::Lens. Where a strength changes with
// time, Update moves it by the frame's seconds and the const ChangeLens hands it on. They meet
// other effects differently: bloom keeps the larger glow, the colour curves add to the grey but
// replace the curves, and fog overwrites the depth, so for the last two the order of effects
// counts. The component words fill the fields from template settings.
void CameraFastBloom::EnableEffect(bool enable) {
  if (enable == IsEnabled()) return;
  SetEnabled(enable);
  // The member starts at 1, so a bloom that is on from the beginning is at full strength at once;
  // one switched on later rises from 0.
  mBloomFactor = 0;
}
void CameraFastBloom::Update() { mBloomFactor = std::min(mBloomFactor + gClock.delta * 3, 1.f); }
void CameraFastBloom::ChangeLens(view::Lens& lens) const { lens.glow = std::max(lens.glow, mBloomFactor * Intensity); }

static float ValueAt(const List<float>& curve, float part) {
  // Fewer than two values make no curve, so the channel stays as it is.
  if (curve.size() < 2) return part;
  const float at = part * float(curve.size() - 1);
  // At part 1 the index would be the last value and i + 1 would lie outside, so it stops one
  // earlier. With 0,0.4,1 and part 0.75, at is 1.5, i is 1 and the result is 0.7.
  const std::size_t i = std::min(std::size_t(at), curve.size() - 2);
  return glm::clamp(glm::mix(curve[i], curve[i + 1], at - float(i)), 0.f, 1.f);
}
void CameraColorCorrectionCurves::ChangeLens(view::Lens& lens) const {
  constexpr int kSteps = 8;
  // Saturation 1 adds nothing; 1.1 adds -0.1.
  lens.grey += 1 - saturation;
  lens.curves.clear();
  for (int i = 0; i <= kSteps; ++i) {
    const float part = float(i) / kSteps;
    lens.curves.push_back({ValueAt(redChannel, part), ValueAt(greenChannel, part), ValueAt(blueChannel, part), 0});
  }
}

void FogControl::Start() { mAlpha = 0; }
void FogControl::Update() {
  // The part of the way that each frame goes: it grows by 1 in FadeSpeed seconds.
  Rate = glm::clamp(Rate + gClock.delta / FadeSpeed, 0.f, FadeSpeed);
  const bool isUnder = Object().WorldPosition().y <= height;
  // Each frame covers a share of the remaining way: at Rate 0.1 a tenth going in and a fifth
  // coming out. From a share of 1 on it jumps there.
  mAlpha += ((isUnder ? 1.f : 0.f) - mAlpha) * std::min(isUnder ? Rate : 2 * Rate, 1.f);
  // Shares of a remainder get close to 0 without reaching it, so the rest is cut off.
  if (!isUnder && mAlpha <= 0.01f) mAlpha = 0;
}
void FogControl::ChangeLens(view::Lens& lens) const { lens.depth = mAlpha; }

static const ComponentWord kBloom{"CameraFastBloom", [](SceneObject& object, const TemplateSettings& settings) {
                                    object.Add<CameraFastBloom>().Intensity = settings.Number("intensity", 0.75f);
                                  }};

static List<float> ReadCurve(const std::string& text) {
  List<float> values;
  for (const std::string& value : Split(text, ",")) values.push_back(ParseOrZero<float>(value));
  return values;
}
static const ComponentWord kCurves{"CameraColorCorrectionCurves",
                                   [](SceneObject& object, const TemplateSettings& settings) {
                                     auto& curves = object.Add<CameraColorCorrectionCurves>();
                                     curves.saturation = settings.Number("saturation", 1);
                                     curves.redChannel = ReadCurve(settings.Text("red"));
                                     curves.greenChannel = ReadCurve(settings.Text("green"));
                                     curves.blueChannel = ReadCurve(settings.Text("blue"));
                                   }};
