// The world map (defined in src/stages/). Its scene comes first, then its data; when those don't come in time, the
// player is back in the lobby.
#pragma once
#include "core/stages/scene_stage.h"

namespace PROTO_MATCH {
struct TSM_ROOM_MATCH_START;
}

class SLGStage : public SceneStage {
 public:
  static inline bool SLGReady = false;     // entered, and not left yet
  static inline bool DepotReady = false;   // the map is shown
  StageType GetStageType() const override { return StageType_SLG; }
  void OnEnterStage(StageType lastStage) override;
  void OnCreateUI() override;
  void OnLeaveStage(StageType newStage) override;
  void OnUpdate() override;

 protected:
  std::string SceneName() const override;
  void OnSceneLoadFinished() override;
  bool FadesFrom(StageType lastStage) const override;

 private:
  void OnReveiveDepotDatasFromServerFinished();   // the map's data are here
  void OnArenaGameMatchStart(const PROTO_MATCH::TSM_ROOM_MATCH_START& match);
  void ShowMap();
  double mLoadingTime = -1;   // when the data must be here; below 0: nothing is awaited
  bool mIsHeldUp = false;     // by a battle that is being joined
};
