// The client's screens without a window: what a player sees and touches, frame by frame.
#pragma once
#include <gtest/gtest.h>

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/stages/depot_stage.h"
#include "core/stages/naval_stage.h"
#include "core/stages/slg_stage.h"
#include "core/stages/stage_manager.h"
#include "engine/assets/templates.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"

// Runs the client's screens without a window and turns each fault nobody expected into a test
// failure. The constructor empties the scene, hooks up faults, log and toasts, adds a camera for
// each interface layer and enters a stage. From then on nothing moves until Pass advances the
// clock and the scene together. Faults and log lines are static, so only one Interface should
// exist at a time. The free functions below read and touch widgets by path.
class Interface : public Tracked {
 public:
  explicit Interface(StageType stage = StageType_Depot) {
    // Copied once, before the first erase. The list is cut to the four needed makers while the
    // stage is entered and then restored from this copy, so that other fixtures find it whole.
    static const auto all = SubsystemMakers();
    static const List<SubSystemType> needed{SubSystemType::UIManager, SubSystemType::StageManager,
                                            SubSystemType::TimerManager, SubSystemType::EventDispatcher};
    std::erase_if(SubsystemMakers(), [](auto& maker) { return !needed.Contains(maker.first); });
    ResetScene();
    gClock = {};
    mFaults.clear();
    gOnFault = [](const std::string& fault) { mFaults.push_back(fault); };
    gOnLog = [](const LogLine& line) { mLog.push_back(line.text); };
    mLog.clear();
    mToasts.clear();
    OnToast += {this, &Interface::KeepToast};
    for (int layer : {LAYER_UI, LAYER_UI_LOADING}) {
      SceneObject& camera = Scene().NewObject("Camera");
      camera.layer = layer;
      camera.Add<UICamera>();
    }
    EnterStage(stage);
    SubsystemMakers() = all;
  }
  ~Interface() override {
    // The scene goes while gOnFault is still set, so faults raised by taking it down are reported
    // below too.
    ResetScene();
    ResetTemplates();
    gOnLog = nullptr, gOnFault = nullptr;
    for (const std::string& fault : mFaults) ADD_FAILURE() << "unexpected: " << fault;
  }

  void EnterStage(StageType type) {
    struct Stage : IStage {
      StageType type = StageType_None;
      StageType GetStageType() const override { return type; }
    };
    auto stage = std::make_unique<Stage>();
    stage->type = type;
    GameManager::Instance().StageManager().EnterStage(std::move(stage));
    // Only the depot is ready as soon as it is entered; a test of another stage sets its flag
    // itself.
    DepotStage::DepotReady = type == StageType_Depot;
    NavalStage::NavalReady = SLGStage::DepotReady = false;
  }
  void Pass(float seconds, float step = 0.05f) {
    // Half a step is taken off so that rounding adds no extra frame: 0.1 s gives two frames of
    // 0.05 s. Less than half a step gives none.
    for (float run = 0; run < seconds - step / 2; run += step) gClock.Advance(step), Scene().Frame();
  }
  void Frame() { Pass(0.05f); }

  void ExpectFault(std::string_view part) {
    // Removes just the first match, so a fault that comes twice must be expected twice.
    for (auto fault = mFaults.begin(); fault != mFaults.end(); ++fault)
      if (fault->find(part) != fault->npos) return void(mFaults.erase(fault));
    ADD_FAILURE() << "expected a fault with: " << part;
  }
  static void ForgetFaults() { mFaults.clear(); }       // many were to be expected
  static int Logged(std::string_view part) {   // how often
    return int(std::count_if(mLog.begin(), mLog.end(), [&](auto& line) { return line.find(part) != line.npos; }));
  }
  const List<std::string>& Toasts() const { return mToasts; }

 private:
  void KeepToast(const ToastData& toast) { mToasts.push_back(toast.mDesc); }
  static inline List<std::string> mFaults, mLog;
  List<std::string> mToasts;
};

// What a player reads and touches.
inline std::string TextOf(const UIBase& screen, std::string_view path) {
  const Weak<Label> label = GetUIComponet<Label>(*screen.GetGameObject(), path);
  return label->text;
}
inline std::string TextsOf(const UIBase& screen, std::string_view name) {   // of all shown labels so named: "a, b"
  std::string texts;
  for (auto& label : screen.GetGameObject()->GetBelow<Label>())
    if (label->Object().name == name) texts += (texts.empty() ? "" : ", ") + label->text;
  return texts;
}
inline bool IsShown(const UIBase& screen, std::string_view path) {
  return GetUIGameObject(*screen.GetGameObject(), path)->IsActiveInHierarchy();
}
inline void Touch(Weak<SceneObject> object) {
  // A player can't touch what is hidden, so a test that tries is stopped here.
  if (!object->IsActiveInHierarchy()) throw GameError(object->name + " is hidden");
  gClock.seconds += 1;   // a faster second click would be dropped
  EventListener::Get(*object).Click();
}
inline void Touch(const UIBase& screen, std::string_view path) {
  Touch(GetUIGameObject(*screen.GetGameObject(), path));
}
inline SceneObject& CellOf(const UIBase& screen, std::string_view grid, int index) {   // of those that are shown
  // Hidden cells don't use up the index: with the first of three hidden, index 1 gives the third.
  for (const auto& cell : GetUIGameObject(*screen.GetGameObject(), grid)->Children())
    if (cell->IsActiveInHierarchy() && index-- == 0) return *cell;
  throw GameError("there is no such cell");
}
