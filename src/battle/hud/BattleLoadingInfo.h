// The classic board over a loading screen: both sides with their ships, a tick for who is ready. `ClassicLoadingBoard`
// in a template makes it; battles use NewBattleLoadingInfo.
#pragma once
#include "battle/hud/loading_sides.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_ARENA_LOADING {
// References are all that is needed here, so a declaration is enough.
struct TSM_LOADING_SYN;
}

class BattleLoadingInfo : public MemberOwner {
 public:
  // The arena's loading info must be set beforehand, as it is read without a check.
  explicit BattleLoadingInfo(SceneObject& board);
  ~BattleLoadingInfo() override;

 private:
  struct LoadingInfoItem : GUIGridCell {
    // The place decides the stripe of the row and nothing else.
    void Show(const Ref<PROTO_ARENA_LOADING::ArenaPlayer>& player, int place);
    void UpdatePlayerInfo(const PROTO_ARENA_LOADING::TSM_LOADING_SYN& progress);
    Child<Label> mPlayerName{this, "PlayerName"}, mTeamName{this, "TeamName"}, mShipName{this, "ShipName"};
    Child<Sprite> mBG{this, "BG"}, mShipType{this, "Ship"}, mShipElite{this, "ShipElite"};
    Node mState{this, "State"};
    // Set by Show and compared with the index in each progress message; until then it is 0.
    std::uint32_t mIndex = 0;
  };
  void UpdatePlayerInfos(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle);
  void ShowBoss(const PROTO_ARENA_LOADING::TSM_LOADING_INFO& battle);
  void ShowAttackers(std::uint32_t camp);
  void OnUpdateArenaPlayerInfo(const PROTO_ARENA_LOADING::TSM_LOADING_SYN& progress);

  // The left list holds the viewer's team. The right one gives way to mPveRight when there is a
  // boss.
  GUIGrid<LoadingInfoItem> mLeftGrid{this, "LeftGrid", "Item"}, mRightGrid{this, "RightGrid", "Item"};
  Child<Label> mMapName{this, "MapName"}, mCondition{this, "Condition", "ID_WinCondition"},
      mConditionDesc{this, "ConditionText"};
  // Headings of the two sides. A flag defence battle rewrites both by role; a boss battle rewrites
  // the second.
  Child<Label> mTmT{this, "TNameA", "ID_OurTeam"}, mEmT{this, "TNameB", "ID_EnemyTeam"};
  Node mPveRight{this, "Right"};
  Child<Label> mPveBossName{this, "BossName"}, mPveAreTitle{this, "BottomLabel"}, mPveAreDesc{this, "BottomLabel2"};
  Child<Texture> mPveBossShip{this, "TextureF"};
};
