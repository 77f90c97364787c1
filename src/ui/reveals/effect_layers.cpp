// Sorts effects by the depths of the widgets round them.
#include "ui/reveals/effect_layers.h"

#include "engine/assets/templates.h"
#include "engine/widgets/effect_picture.h"
#include "engine/widgets/layout.h"

// Places effect pictures in front of or behind the widgets of their panel, and scales effects.
// UIParticleLayer only marks itself with ForceRefresh and does the work in LateUpdate, where it
// measures the panel's depths and then numbers its effects from there. ParticleScale works from
// sizes recorded in Awake, and EffectsTest sets one fixed depth in Start. The words at the end
// make all three available to templates.
void UIParticleLayer::LateUpdate() {
  if (!Once) Refresh();
  if (ForceRefresh) UpdateParticleLayer();
}

// The lowest or highest depth of what the panel shows besides. Panels below it are drawn by themselves.
static std::pair<int, int> DepthsIn(const SceneObject& panel, const List<Weak<EffectPicture>>& own) {
  // Both start at 0, so the range always includes 0: widgets at 3 to 8 give 0 and 8.
  std::pair<int, int> depths{0, 0};
  panel.Walk([&](const SceneObject& object) {
    // Returning false skips an inactive object or a nested panel along with what is below it.
    if (!object.IsActive() || (&object != &panel && object.Get<Panel>())) return false;
    const auto widget = object.Get<Widget>();
    // The layer's own effects are left out, or each refresh would measure the last result and push
    // them further away.
    if (widget && !own.Contains(object.Get<EffectPicture>()))
      depths = {std::min(depths.first, widget->depth), std::max(depths.second, widget->depth)};
    return true;
  });
  return depths;
}

int UIParticleLayer::BaseDepth(const List<Weak<EffectPicture>>& own, const SceneObject& panel) const {
  if (LayerType == Explicit) return Depth;
  const auto [lowest, highest] = DepthsIn(panel, own);
  return LayerType == MaxDepth ? highest + 1 : lowest - 1;
}

void UIParticleLayer::UpdateParticleLayer() {
  const auto panel = Object().GetInParents<Panel>();
  if (!panel) return;   // asks again in the next frame
  List<Weak<EffectPicture>> effects = Object().GetBelow<EffectPicture>(true);
  // The old depths decide the order, so that numbering them anew doesn't shuffle the effects.
  Sort(effects, [](const auto& a, const auto& b) { return a->depth < b->depth; });
  const int base = BaseDepth(effects, panel->Object()), count = int(effects.size());
  for (int i = 0; i < count; ++i) {
    // Three effects over widgets up to 8 get 9, 10 and 11. Below widgets whose lowest is 0 they
    // get -3, -2 and -1.
    const int step = LayerType == MinDepth ? i - (count - 1) : i;   // the last one lies next to the widgets
    effects[i]->depth = base + (IsHierarchy ? step : 0);
  }
  ForceRefresh = false;
}

void ParticleScale::Awake() {
  // Effects added after Awake aren't in this list and keep their size.
  for (const auto& effect : Object().GetBelow<ParticleEffect>(true)) particleSystems.push_back({effect->size, effect});
}

void ParticleScale::SetScale(float scale) {
  Object().scale = glm::vec3(scale);
  // Multiplies the recorded size, not the current one: SetScale(2) and then SetScale(3) gives
  // three times the size, not six.
  for (const ParticleInfo& info : particleSystems)
    if (info.Particle) info.Particle->size = info.StartSize * scale;
}

void ParticleScale::ScaleShape(float scale) {
  Object().scale = glm::vec3(scale);
  // Dividing the child's scale offsets the parent's: with 2, a child at 1 goes to 0.5. The object
  // itself is skipped, since that would undo the scale just set, and 0 can't be divided by.
  for (const ParticleInfo& info : particleSystems)
    if (info.Particle && &info.Particle->Object() != &Object() && scale != 0) info.Particle->Object().scale /= scale;
}

void EffectsTest::Start() {
  for (const auto& effect : Object().GetBelow<EffectPicture>(true)) effect->depth = ParticleRenderQueue;
}

static const ComponentWord kLayer{
    "UIParticleLayer", [](SceneObject& object, const TemplateSettings& settings) {
      auto& layer = object.Add<UIParticleLayer>();
      layer.Depth = int(settings.Number("depth"));
      // "depth" wins if "below" is given too; with neither, the effects lie above the widgets.
      layer.LayerType = settings.Has("depth") ? Explicit : settings.Has("below") ? MinDepth : MaxDepth;
    }};
static const ComponentWord kScale{"ParticleScale", AddPlain<ParticleScale>};
static const ComponentWord kFront{"EffectsTest", AddPlain<EffectsTest>};
