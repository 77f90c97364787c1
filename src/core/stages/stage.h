// The phases of the client. Each has its scene, its event handlers and its work in every frame; one is current.
#pragma once
#include "engine/lang.h"

enum StageType {
  StageType_None,
  StageType_Update,
  StageType_Login,
  StageType_Depot,        // the lobby
  StageType_Arena,        // a battle
  StageType_LandBattle,   // the card game, shown over the lobby
  StageType_Guide,        // the tutorial battle
  StageType_Naval,        // the home port
  StageType_SLG,          // the world map
};
const char* ToText(StageType stage);

class IStage : public Tracked {
 public:
  virtual StageType GetStageType() const { return StageType_None; }
  virtual void OnEnterStage(StageType LastStage) { (void)LastStage; }
  virtual void OnCreateUI() {}   // the stage calls it when its scene is ready
  virtual void OnLeaveStage(StageType NewStage) { (void)NewStage; }
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual bool OnBackKey() { return false; }   // true: it has answered the back key itself
};
