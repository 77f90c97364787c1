// On some seas something crosses the sky on holidays: soon after the start, and again every two minutes.
//   Show  ChristmasController(from=420,40,160 to=-420,0,0 speed=45 climb=4)   its effect is the child that it flies
//   with
#include "battle/control/controller_manager.h"
#include "core/scenes/scene_objects.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"

namespace {
struct ChristmasController : Component {
  glm::vec3 StartPos{1274, -77, -730}, EndPos{-852, 219, -730};   // of the end only x counts
  float Speed = 90, HeightSpeed = 10, IntervalTime = 120;         // units a second; seconds
  void Start() override;
  void Update() override;

 private:
  void Fly(bool isUp);
  Weak<SceneObject> mEffect;
  float mWait = 10;   // seconds until it comes
  bool mIsFlying = false;
};

void ChristmasController::Start() {
  mEffect = GameUtil::FindSubGameObject(&Object(), "YRLA_fx_shengdan_ani");
  Fly(false);
}
void ChristmasController::Fly(bool isUp) {
  mIsFlying = isUp;
  if (mEffect) mEffect->SetActive(isUp);
}
void ChristmasController::Update() {
  if (!Battle().IsGameStart()) return;
  if (!mIsFlying) {
    mWait -= gClock.delta;
    if (mWait > 0) return;
    Object().position = StartPos;
    return Fly(true);
  }
  Object().position += glm::vec3(-Speed, HeightSpeed, 0) * gClock.delta;
  if (Object().position.x <= EndPos.x) {
    mWait = IntervalTime;
    Fly(false);
  }
}
}   // namespace

const ComponentWord kWord{"ChristmasController", [](SceneObject& object, const TemplateSettings& settings) {
                            ChristmasController& show = object.Add<ChristmasController>();
                            if (settings.Has("from")) show.StartPos = settings.Place("from");
                            if (settings.Has("to")) show.EndPos = settings.Place("to");
                            show.Speed = settings.Number("speed", show.Speed);
                            show.HeightSpeed = settings.Number("climb", show.HeightSpeed);
                            show.IntervalTime = settings.Number("every", show.IntervalTime);
                          }};
