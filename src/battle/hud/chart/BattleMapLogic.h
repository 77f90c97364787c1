// The sea chart: small in its corner, or large over the battle. A click shows the team a point, two let the ship sail
// there. The battle speaks to it through BattleMapController.
#pragma once
#include "battle/hud/Hears.h"
#include "battle/hud/HudParking.h"
#include "battle/hud/chart/ChartMarks.h"
#include "battle/hud/chart/ChartPointer.h"
#include "battle/hud/chart/ShipMapItem.h"
#include "battle/hud/news/BattleQuickVoice.h"
#include "ui/framework/screen.h"
#include "ui/hud/SmallMapZoom.h"

class BattleMapLogic : public Screen {
 public:
  ~BattleMapLogic() override;
  void Init(Weak<UIBase> owner, Weak<SceneObject> uIObj) override;
  void OnDestory() override;
  void LoadResource() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;
  bool IsBaseUI() const override { return true; }

  bool IsMapZoomed() const { return bMapZoomed; }
  void TurnMap();   // large, or small again
  void OnClickCloseMap() { TurnMap(); }
  ChartMarks& Marks() const { return *mMarks; }
  ShipMapItem* ItemOf(const ActorController& actor) const;           // none: she isn't on the chart
  glm::vec2 GetShipMapItemPos(const ActorController& actor) const;   // on the screen, for guides; 0: she isn't there

  // From the middle, x to the right and y up; the chart is 250 units wide.
  static constexpr float MAP_UI_SIZE = 250;
  static glm::vec3 OnMap(glm::vec3 worldPosition);
  glm::vec2 TouchOnMap(glm::vec2 touch) const;

 private:
  struct Flag : GUIGridCell {
    Child<Sprite> mRange{this, "."};
    Child<Label> mName{this, "FlagName"};
  };
  void UpdateBattleSmallMapUpdate();
  void ShowShip(ActorController& actor);
  void ShowFlags();
  void ShowSpeed(float seconds);
  void ShowNames();

  void OnSmallmapZoomed(bool zoomed);
  void OnMapClickCallback(glm::vec2 touch);
  void OnSmallmapDoubleClick(glm::vec2 touch);
  void UpdatePosNoticePosition(const Any& place);
  void ShowNotice(glm::vec3 place);
  void ShowPointer();
  void FollowPointer();

  // Spectators put the camera somewhere.
  void OnClickSmallMap(glm::vec2 touch) { WatchPlace(TouchOnMap(touch)); }
  void UpdateSmallMapWatchArena(const Any& worldPosition) { WatchPlace(OnMap(worldPosition.Get<glm::vec3>())); }
  void UpdateWatchArenaState() { mWatchPoint.SetActive(false); }
  void WatchPlace(glm::vec2 onMap);

  Node mMapBG{this, "MapBG"}, mItems{this, "Items"}, mShipTemplate{this, "Ship"}, mFlagTemplate{this, "Flag"};
  Node mPosTarget{this, "PosTarget"}, mPosNotice{this, "PosNotice"}, mWatchPoint{this, "WatchPoint"};
  Node mButtons{this, "Buttons"}, mPadPoint{this, "PadPoint"};
  Child<Label> mHowTo{this, "HowTo"};
  Slot<ChartMarks> mMarks{this, "Marks"};
  Child<Label> mMoveSpeed{this, "MoveSpeed"}, mMoveSpeedUnits{this, "MoveSpeedUnits"};
  Node mSpeedSign{this, "SpeedSign"};
  Click mMask{this, "Mask", &BattleMapLogic::OnClickCloseMap};
  Child<Toggle> mShowTeam{this, "ShowTeamNameBtn"}, mShowEnemy{this, "ShowEnemyNameBtn"};
  GUIGrid<BattleQuickVoice> mQuickVoices{this, "QuickVoices"};

  Hears mNewShips{this, MsgCmd_BallteSmallMapUpdate, &BattleMapLogic::UpdateBattleSmallMapUpdate};
  Hears mNotices{this, MsgCmd_UpdateMapNotice, &BattleMapLogic::UpdatePosNoticePosition};
  Hears mWatchedShip{this, MsgCmd_SmallMapWatchArena, &BattleMapLogic::UpdateSmallMapWatchArena};
  Hears mWatchEnd{this, MsgCmd_WatchArenaStage, &BattleMapLogic::UpdateWatchArenaState};
  List<std::unique_ptr<ShipMapItem>> mShipItems;
  List<std::unique_ptr<Flag>> mFlags;
  Weak<SmallMapZoom> mMapZoom;
  ChartPointer mPointer;
  HudParking mOthers;   // while the chart is large
  bool bMapZoomed = false, mIsSunk = false;
  float mAutoMapSpan = 1e6f;   // seconds since the last order to sail somewhere
  float mUpdateSpeedTime = 0;
};
