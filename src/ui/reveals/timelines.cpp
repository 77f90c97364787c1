// Keeps one cutscene in the scene.
#include "ui/reveals/timelines.h"

#include "core/assets/resources.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/animation.h"

// Plays one cutscene at a time and passes its cues on through OnSignal. The reference is weak, so
// once the scene is destroyed it reads as none, and IsPlaying turns false. gType is set before
// loading and isn't reset by StopTimeline.
static Weak<Cutscene> gPlaying;
static TimelineSwitcher::shipTimeline gType = TimelineSwitcher::invalid;

namespace {
struct Teller : Tracked {
  void Tell(const std::string& cue) { TimelineSwitcher::OnSignal(cue); }
};
}   // namespace

void TimelineSwitcher::PlayTimeLine(shipTimeline type) {
  // Indexed by shipTimeline, so the order must match the enum; invalid is -1 and must not be
  // passed.
  static constexpr const char* names[] = {"CJTimeLineP01", "CJTimeLineP02", "TL_Show", "TL_End"};
  static Teller teller;
  StopTimeline();
  gType = type;
  auto made = ResourceManagerSubsystem::LoadResourceInstance(std::string("TimeLineAssets/") + names[type]);
  const Weak<Cutscene> scene = made ? made->Get<Cutscene>() : nullptr;
  if (!scene) return;
  ResourceManagerSubsystem::AddSceneTmpObject(&Scene().Adopt(std::move(made)));
  gPlaying = scene;
  // Connected before Play, so that a cue at the very start isn't missed.
  scene->onCue += {&teller, &Teller::Tell};
  scene->Play();
}

void TimelineSwitcher::StopTimeline() {
  if (gPlaying) Destroy(Weak<SceneObject>(&gPlaying->Object()));
}
TimelineSwitcher::shipTimeline TimelineSwitcher::CurPlayTimeLineType() { return gType; }
bool TimelineSwitcher::IsPlaying() { return gPlaying && gPlaying->IsPlaying(); }
