// Between two storeys of a tower: who waits above, who is ready, and the way back for who was sunk.
#pragma once
#include "battle/handlers/tower.h"
#include "core/local_messages.h"
#include "ui/framework/screen.h"

namespace PROTO_ARENA_LOADING {
struct ArenaPlayer;
}
namespace PROTO_ARENA_LOGIC {
// Only declared here, because the screen holds it through a Ref; code that reads its fields has to
// include the full definition.
struct TSM_TOWER_CLIMBING_DATA;
}

// Buttons and server messages drive this screen through the members below, each of which binds one
// event to one method. One message closes it and two redraw the player rows, while the buttons
// lead to the click handlers and to OnClose.
class BattleClimbingTowerUILogic : public Screen {
 public:
  void OnOpen(const Any& tower) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  // The close button below runs this override, while the ready message is bound to Close directly.
  void OnClose() override;   // he needn't wait for the others
  bool IsHidePreUI() const override { return false; }

 private:
  // Show takes the player together with both flags, so a row can be drawn whole whenever a state
  // or a death is reported.
  struct BattleClimbingTowerItem : GUIGridCell {
    void Show(const PROTO_ARENA_LOADING::ArenaPlayer& player, bool isReady, bool isSunk);
    Child<Label> mName{this, "Name"}, mShip{this, "Ship"};
    Node mReady{this, "Ready"}, mSunk{this, "BattleClimbingTowerState"};
  };
  struct SkillUI : GUIGridCell {
    Child<Label> mText{this, "Text"};
  };
  void ShowPlayers();
  void ShowRevive();
  void OnClickReliveNow();
  void OnClickStand();

  Child<Label> mTitle{this, "Title"}, mAttribute{this, "Attribute"}, mTime{this, "Time"};
  GUIGrid<SkillUI> mSkills{this, "SkillGrid", "Skill"};
  GUIGrid<BattleClimbingTowerItem> mPlayers{this, "PlayerGrid", "LeftPlayerItem"};
  Node mRelive{this, "PVERelive"};
  Child<Label> mReliveInfo{this, "PVEReliveInfo"}, mRelivePrice{this, "PVERelivePrice"};
  Child<Sprite> mReliveCurrency{this, "PVEReliveCurrency"};
  Click mReliveButton{this, "PVEReliveButton", &BattleClimbingTowerUILogic::OnClickReliveNow,
                      "ID_ClimbingTower_ImmediateResurrect"};
  Click mStandButton{this, "PVEStandButton", &BattleClimbingTowerUILogic::OnClickStand, "ID_ClimbingTower_Ready"};
  Click mClose{this, "CloseButton", &BattleClimbingTowerUILogic::OnClose};
  WhileShown mStarts{this, &BattleClimbingTowerUILogic::Close, MsgType_Arena,
                     MsgCmd_GameBattleReady};   // so the server says
  // Player states and deaths are bound to ShowPlayers and not to ReloadDatas, so ShowPlayers has
  // to work on its own at any moment while the screen is shown.
  WhileShown mStates{this, &BattleClimbingTowerUILogic::ShowPlayers, OnTowerClimbingPlayerStateCallBack};
  WhileShown mDeaths{this, &BattleClimbingTowerUILogic::ShowPlayers, MsgType_Arena, MsgCmd_PlayerDie};
  Ref<PROTO_ARENA_LOGIC::TSM_TOWER_CLIMBING_DATA> mTower;   // the next storey
  double mEnds = 0;                                         // the pause
};
