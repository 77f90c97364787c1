// Stages whose features aren't built yet. They can be entered and left, keep the lobby's session up and lead into
// battles; what would be seen there is missing.
#pragma once
#include "core/stages/stage.h"

namespace PROTO_MATCH {
struct TSM_ROOM_MATCH_START;
}

// Looks for updates, then goes on to the login. On this platform there are none: they come with the client's package.
class UpdateStage : public IStage {
 public:
  StageType GetStageType() const override { return StageType_Update; }
  void OnEnterStage(StageType LastStage) override;
  void OnLeaveStage(StageType NewStage) override;

 private:
  void OnResourceUpdateFinished();
};

// Loads a scene, and returns to the lobby when there is none.
class SceneStage : public IStage {
 public:
  void OnEnterStage(StageType LastStage) override;
  void OnLeaveStage(StageType NewStage) override;
  void OnUpdate() override;

 protected:
  virtual std::string SceneName() const = 0;
  virtual void OnSceneLoadFinished() = 0;
  void OnSceneLoadFailed();
};

class ArenaStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_Arena; }

 protected:
  std::string SceneName() const override { return "Level05"; }
  void OnSceneLoadFinished() override { NOT_BUILT_YET("battles"); }
};

// The first battle of a new player, without a server of its own.
class GuideStage : public SceneStage {
 public:
  StageType GetStageType() const override { return StageType_Guide; }

 protected:
  std::string SceneName() const override;
  void OnSceneLoadFinished() override { NOT_BUILT_YET("the tutorial battle"); }
};

class NavalStage : public SceneStage {
 public:
  static inline bool NavalReady = false;
  StageType GetStageType() const override { return StageType_Naval; }
  void OnLeaveStage(StageType NewStage) override;
  void OnUpdate() override;

 protected:
  std::string SceneName() const override;
  void OnSceneLoadFinished() override;

 private:
  bool CheckDepotServerDisconnected = true;      // once for each visit
  float CheckDepotServerDisconnectedDelay = 5;   // seconds
};

class SLGStage : public SceneStage {
 public:
  static inline bool SLGReady = false;   // entered, and not left yet
  StageType GetStageType() const override { return StageType_SLG; }
  void OnEnterStage(StageType LastStage) override;
  void OnLeaveStage(StageType NewStage) override;
  void OnUpdate() override;

 protected:
  std::string SceneName() const override;
  void OnSceneLoadFinished() override;

 private:
  void OnArenaGameMatchStart(const PROTO_MATCH::TSM_ROOM_MATCH_START& match);
  double mLoadingTime = -1;   // when the map's data must be there; below 0: nothing is awaited
};

// The card game. It is played over the lobby, which stays the current stage; there is one for the whole run.
class PokerLandStage : public IStage {
 public:
  static inline bool IsOpen = false;   // its screen
  static PokerLandStage& Instance();
  static void DisConnect();

  StageType GetStageType() const override { return StageType_LandBattle; }
  void OnEnterStage(StageType LastStage) override;
  void OnUpdate() override;   // from its screen, in each frame

 private:
  void Connect();
  static inline bool enterConnect = false;   // an attempt is under way
  int ConnectTimes = 0;
  float ConnectTimeOffset = 0;   // seconds since that attempt
};
