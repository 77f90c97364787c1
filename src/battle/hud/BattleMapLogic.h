// The sea chart: small in its corner, or large over the battle. A click shows the team a point, two let the ship sail
// there. The battle speaks to it through BattleMapController.
#pragma once
#include "battle/hud/Hears.h"
#include "battle/hud/ShipMapItem.h"
#include "ui/framework/screen.h"
#include "ui/hud/SmallMapZoom.h"

// What lies or floats at a place for a while.
enum class ChartPoint { Drop, BuffCircle, Wreck, Collect };

class BattleMapLogic : public Screen {
 public:
  ~BattleMapLogic() override;
  void Init(Weak<UIBase> Owner, Weak<SceneObject> UIObj) override;
  void OnDestory() override;
  void LoadResource() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;
  bool IsBaseUI() const override { return true; }

  bool IsMapZoomed() const { return bMapZoomed; }
  void OnClickCloseMap();
  void OnFlagsChanged();   // draws them anew from the registry
  void UpdatePoint(ChartPoint kind, bool create, int unit, glm::vec3 place);
  void SetAimTarget(const ActorController& actor, bool visible, float size);   // where a skill of his will strike

  // From the middle, x to the right and y up; the chart is 250 units wide.
  static constexpr float MAP_UI_SIZE = 250;
  static glm::vec3 OnMap(glm::vec3 worldPosition);
  glm::vec2 TouchOnMap(glm::vec2 touch) const;

 private:
  struct Flag : GUIGridCell {
    Child<Sprite> mRange{this, "."};
    Child<Label> mName{this, "FlagName"};
  };
  struct PointMarker {
    ChartPoint kind;
    int unit;
    Weak<SceneObject> object;
  };
  void UpdateBattleSmallMapUpdate();
  void OnSmallmapZoomed(bool zoomed);
  void OnMapClickCallback(glm::vec2 touch);
  void OnSmallmapDoubleClick(glm::vec2 touch);
  void UpdatePosNoticePosition(const Any& place);
  void ShowNotice(glm::vec3 place);
  void OnClickShowTeamNameBtn();
  void OnClickShowEnemyNameBtn();
  void ShowSpeed(float seconds);
  void ShowFlag(int index, glm::vec3 place, float range, const std::string& name);

  Node mMarks{this, "SmallMapNode"}, mMapBG{this, "MapBG"}, mShipTemplate{this, "Ship"}, mFlagTemplate{this, "Flag"};
  Node mPointTemplate{this, "DropFlag"}, mPosTarget{this, "PosTarget"}, mPosNotice{this, "PosNotice"};
  Node mNameButtons{this, "NameButtons"};
  Child<Label> mMoveSpeed{this, "MoveSpeed"}, mMoveSpeedUnits{this, "MoveSpeedUnits"};
  Click mMask{this, "Mask", &BattleMapLogic::OnClickCloseMap};
  Click mShowTeam{this, "ShowTeamNameBtn", &BattleMapLogic::OnClickShowTeamNameBtn, "ID_Battle_ShowTeamName"};
  Click mShowEnemy{this, "ShowEnemyNameBtn", &BattleMapLogic::OnClickShowEnemyNameBtn, "ID_Battle_ShowEnemyName"};

  Hears mNewShips{this, MsgCmd_BallteSmallMapUpdate, &BattleMapLogic::UpdateBattleSmallMapUpdate};
  Hears mNotices{this, MsgCmd_UpdateMapNotice, &BattleMapLogic::UpdatePosNoticePosition};
  List<std::unique_ptr<ShipMapItem>> mShipItems;
  List<std::unique_ptr<Flag>> mFlags;
  List<PointMarker> mPoints;
  List<int> mWrecksGoneEarly;   // removed before they came: those never appear
  Weak<SmallMapZoom> mMapZoom;
  bool bMapZoomed = false, mbShowTeamName = true, mbhowEnemyName = true;
  float mAutoMapSpan = 1e6f;   // seconds since the last order to sail somewhere
  float mUpdateSpeedTime = 0;
};
