// Words for effects and animations; docs/how-to/write-a-template.md lists them.
#include "engine/assets/template_making.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/widgets/FUIPanel.h"
#include "engine/widgets/drag.h"
#include "engine/widgets/effect_picture.h"
#include "engine/widgets/key_light.h"
#include "engine/world/ShakeEffect.h"
#include "engine/world/StaticMeshBatcher.h"
#include "engine/world/animation.h"
#include "engine/world/light_ring.h"
#include "engine/world/lod_group.h"
#include "engine/world/trail.h"

using Look = ParticleEffect::Look;

// Turns the words of a template into components for effects, animations and dragging. Each
// ComponentWord pairs a word with a function that adds the component to the object and fills it
// from the settings. A number or colour that the template leaves out mostly keeps the value the
// new component came with, which is passed along as the fallback. Flags count by being there at
// all, whatever their value. LookNamed, ColourIn and Timed translate text for these functions.
static Look LookNamed(const std::string& name) {
  static const Dict<std::string, Look> looks{
      {"smoke", Look::Smoke},     {"fire", Look::Fire},         {"spray", Look::Spray},     {"splash", Look::Splash},
      {"exhaust", Look::Exhaust}, {"blast", Look::Blast},       {"muzzle", Look::Muzzle},   {"tracer", Look::Tracer},
      {"track", Look::Track},     {"flak", Look::Flak},         {"course", Look::Course},   {"lights", Look::Lights},
      {"bank", Look::Bank},       {"rain", Look::Rain},         {"snow", Look::Snow},       {"storm", Look::Storm},
      {"slick", Look::Slick},     {"firework", Look::Firework}, {"ribbons", Look::Ribbons}, {"glow", Look::Glow},
      {"ring", Look::Ring},       {"sparkles", Look::Sparkles}, {"flash", Look::Flash},     {"drops", Look::Drops},
      {"bubbles", Look::Bubbles}};
  // An unknown name stops with an error that repeats it, instead of falling back to some other
  // look.
  if (const Look* look = looks.TryGet(name)) return *look;
  throw GameError(Format("there is no effect {0}", name));
}
// Gives the fallback back untouched when no color is set; otherwise the named colour, converted
// part by part with its alpha.
glm::vec4 ColourIn(const TemplateSettings& settings, glm::vec4 fallback) {
  if (!settings.Has("color")) return fallback;
  const Colour4 colour = ColourNamed(settings.Text("color"));
  return {colour.r, colour.g, colour.b, colour.a};
}

static void MakeEffect(SceneObject& object, const TemplateSettings& settings) {
  ParticleEffect& effect = object.Add<ParticleEffect>();
  // The look has no fallback: a template that uses this word has to name one from the table above.
  effect.look = LookNamed(settings.Text("look"));
  effect.colour = ColourIn(settings, effect.colour);
  effect.size = settings.Number("size", effect.size);
  effect.duration = settings.Number("duration", effect.duration);
  effect.lifetime = settings.Number("lifetime", effect.lifetime);
  effect.every = settings.Number("every", effect.every);
  effect.loop = settings.Has("loop");
  // An effect starts by itself unless told to wait, but repeats only when told to.
  effect.playOnAwake = !settings.Has("waits");
  // Relies on the order of the values in Look: Glow and whatever is declared after it get an
  // EffectPicture as well. Where a new look is put in that enum therefore decides whether it gets
  // one.
  if (effect.look >= Look::Glow) object.Add<EffectPicture>().depth = settings.Has("behind") ? 0 : 100;
}
static const ComponentWord kEffect{"ParticleEffect", MakeEffect};

static void MakeTrail(SceneObject& object, const TemplateSettings& settings) {
  Trail& trail = object.Add<Trail>();
  trail.time = settings.Number("time", trail.time);
  trail.width = settings.Number("width", trail.width);
  trail.colour = ColourIn(settings, trail.colour);
}
static const ComponentWord kTrail{"Trail", MakeTrail};

static void MakeRing(SceneObject& object, const TemplateSettings& settings) {
  LightRing& ring = object.Add<LightRing>();
  // Giving a radius does two things: it sets the number and switches scales on. Without it the
  // ring keeps its own radius and scales is off.
  ring.scales = settings.Has("radius");
  ring.radius = settings.Number("radius", ring.radius);
  ring.colour = ColourIn(settings, ring.colour);
}
static const ComponentWord kRing{"LightRing", MakeRing};

static void MakeShake(SceneObject& object, const TemplateSettings& settings) {
  ShakeEffect& shake = object.Add<ShakeEffect>();
  // One number serves for all three axes. Without the setting, y and z take the component's x too.
  shake.positionShake = glm::vec3(settings.Number("way", shake.positionShake.x));
  shake.cycleTime = settings.Number("time", shake.cycleTime);
  // The setting is read as a float and cut, not rounded: 3.9 becomes 3.
  shake.cycleCount = int(settings.Number("count", float(shake.cycleCount)));
}
static const ComponentWord kShake{"ShakeEffect", MakeShake};

// "Open:0.5,Idle:2": a name and a number each.
static List<std::pair<std::string, float>> Timed(const std::string& text) {
  List<std::pair<std::string, float>> pairs;
  // Empty text gives no pairs and doesn't reach Split, so a setting that is left out adds nothing.
  for (const std::string& one : text.empty() ? List<std::string>() : Split(text, ",")) {
    const List<std::string> parts = Split(one, ":");
    // Every piece needs its colon, and the part behind it must be a number. The pairs keep the
    // order of the text, and a name that comes twice stays twice.
    pairs.push_back({parts[0], ParseStrict<float>(parts[1])});
  }
  return pairs;
}

static void MakeAnimation(SceneObject& object, const TemplateSettings& settings) {
  AnimationPlayer& player = object.Add<AnimationPlayer>();
  // Clips are found by name here and in the two loops below, so loop and cues must spell a name
  // exactly as clips does to reach the same clip.
  for (const auto& [name, length] : Timed(settings.Text("clips"))) player.clips[name].length = length;
  for (const std::string& name : Split(settings.Text("loop"), ","))
    if (!name.empty()) player.clips[name].loop = true;
  for (const auto& [name, time] : Timed(settings.Text("cues"))) {   // "Open/OnOpened:0.2"
    const List<std::string> parts = Split(name, "/");
    // The colon was split off by Timed, the slash is split here: "Open/OnOpened:0.2" puts a cue
    // OnOpened at 0.2 into the clip Open. A cue without a slash has no second part to read.
    player.clips[parts[0]].cues.push_back({time, parts[1]});
  }
  // Here play holds a text that is passed on, while for a Cutscene it is just a flag.
  player.playOnAwake = settings.Text("play");
}
static const ComponentWord kAnimation{"AnimationPlayer", MakeAnimation};

static void MakeCutscene(SceneObject& object, const TemplateSettings& settings) {
  Cutscene& scene = object.Add<Cutscene>();
  scene.clip.length = settings.Number("length", scene.clip.length);
  // A cutscene has a single clip, so its cues name no clip: the whole text before the colon is the
  // cue.
  for (const auto& [text, time] : Timed(settings.Text("cues"))) scene.clip.cues.push_back({time, text});
  scene.playOnAwake = settings.Has("play");
}
static const ComponentWord kCutscene{"Cutscene", MakeCutscene};

static void MakeFigure(SceneObject& object, const TemplateSettings& settings) {
  SkeletalFigure& figure = object.Add<SkeletalFigure>();
  figure.figure = settings.Text("name");
}
static const ComponentWord kFigure{"SkeletalFigure", MakeFigure};

static void MakeLevels(SceneObject& object, const TemplateSettings& settings) {
  LodGroup& group = object.Add<LodGroup>();
  // The children must already be there when this runs. Levels follow the order of the setting, not
  // that of the children; a name that fits no direct child adds no level, and children that share
  // a name get one each with the same limit.
  for (const auto& [name, until] : Timed(settings.Text("levels")))
    for (auto& child : object.Children())
      if (child->name == name) group.levels.push_back({child.get(), until});
}
static const ComponentWord kLevels{"LodGroup", MakeLevels};
static const ComponentWord kBatcher{"StaticMeshBatcher", [](SceneObject& object, const TemplateSettings& settings) {
                                      object.Add<StaticMeshBatcher>().GenerateLOD = settings.Has("lod");
                                    }};

static void MakeFrames(SceneObject& object, const TemplateSettings& settings) {
  SpriteAnimation& pictures = object.Add<SpriteAnimation>();
  pictures.frames = Split(settings.Text("frames"), ",");
  // The fallback is 30 here, not the component's own value; a rate of 12.5 is cut to 12.
  pictures.framesPerSecond = int(settings.Number("rate", 30));
  pictures.loop = !settings.Has("once");
  // Needs at least one frame. A Sprite that the object already has is used again, and it gets the
  // first picture right away.
  object.GetOrAdd<Sprite>().spriteName = pictures.frames[0];
}
static const ComponentWord kFrames{"SpriteAnimation", MakeFrames};

static void MakeDrag(SceneObject& object, const TemplateSettings& settings) {
  DragObject& drag = object.Add<DragObject>();
  drag.target = settings.Node("target");
  // Both ways default to 1 on their own, so a template may set x and leave y out.
  drag.scale = {settings.Number("x", 1), settings.Number("y", 1)};
  drag.restrictWithinPanel = settings.Has("within");
}
static const ComponentWord kDrag{"DragObject", MakeDrag};
// Lists cut off the effects in them like everything else. Below this, one may glow a little beyond their sides.
static void MakeClipper(SceneObject& object, const TemplateSettings&) { object.Add<Panel>().sideways = 0.25f; }
static const ComponentWord kClipper{"ParticleSystemClipper", MakeClipper};

static const ComponentWord kDisplay{"FUIPanel", AddPlain<FUIPanel>};
static const ComponentWord kPadStart{"PadStart", AddPlain<PadStart>};
static const ComponentWord kPadPage{"PadPage", AddPlain<PadPage>};
