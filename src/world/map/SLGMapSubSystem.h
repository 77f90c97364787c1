// The war's map while the player looks at it: the chart, the view over it, and what his fingers do there. It tells the
// server that he has come and gone.
#pragma once
#include <memory>

#include "core/subsystem.h"
#include "world/map/Map.h"
#include "world/map/SLGMapInputManager.h"
#include "world/map/SLGMapLogicManager.h"
#include "world/map/SLGMapManager.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TGridInfo;
struct TSCM_SLGWAR_FIGHT_RECORD_APPEND;
struct TSCM_SLGWAR_MAP_AREA;
}

class SLGMapSubSystem : public ISubsystem {
 public:
  SLGMapSubSystem() = default;
  SLGMapSubSystem(const SLGMapSubSystem&) : ISubsystem() {}   // never copied
  static Weak<SLGMapSubSystem> Current();                     // none: he looks at something else

  void Init() override;
  void Clear() override;
  void Update() override;
  void LateUpdate() override { OnSLGMapMoved(); }

  SLGMapManager& View() { return *mSLGMapManager; }
  const view::SeaChart& Chart() const { return mMap->Chart(); }
  List<std::string> MoveLines() const { return mSLGMapLogicManager.Shown(); }

  // Flies there; the grid's panel opens on arrival, or when the grid is known. Capitals and cities count as one grid.
  void GoToGrid(int gridId);
  void GoToMainCity();
  void Unchoose() { mMap->Choose({}); }

  // From the fingers
  void OnClick(glm::vec2 point);
  void OnDragStart();

  static inline Notification<> OnSLGMapMoved;   // in each frame, once the view stands: markers follow

 private:
  void AskForAll();
  void OnLineIsBack();
  void OnReciveCountryInfos();
  void OnReciveRoleInfo();
  void OnReciveGridList(const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MAP_AREA& area);
  void OnReciveGridUpdate(const PROTO_SOCIAL_SLG_WAR::TGridInfo& grid);
  void OnReciveReocrdAppend(const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_FIGHT_RECORD_APPEND& record);
  void SetMapGrid(const PROTO_SOCIAL_SLG_WAR::TGridInfo& grid, bool isFalling);
  void AskForGridsInView();
  void OnArrive();

  std::unique_ptr<Map> mMap;
  std::unique_ptr<SLGMapManager> mSLGMapManager;
  std::unique_ptr<SLGMapInputManager> mSLGMapInput;
  SLGMapLogicManager mSLGMapLogicManager;
  SLGMapManager::Range mAsked;
  int mGoal = 0;   // the grid to which the view flies
  bool mMainCityInit = false;
};
