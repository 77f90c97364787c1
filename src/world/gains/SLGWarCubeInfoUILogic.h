// A grid of the war's map: whose it is and since when, what it brings, and who guards it. Its owner may send teams
// away.
#pragma once
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSCM_SLGWAR_MAPTEAM_INFO;
struct TSLGWarMapTeam;
struct TSLGWarTeam;
}
struct StdSLGWarMapReward;

class SLGWarCubeInfoUILogic : public Screen {
 public:
  SLGWarCubeInfoUILogic();
  void OnOpen(const Any& param) override;   // the grid's id
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Team = PROTO_SOCIAL_SLG_WAR::TSLGWarTeam;
  struct Guard : GUIGridCell {
    void Fresh(const Team& team, bool isOwn, bool isOwners, bool canSendAway, bool isChosen);
    void ClickChoose();
    void ClickInfo();
    Child<Label> mPos{this, "lblPos"}, mCountry{this, "lblCountry"}, mPlayer{this, "lblPlayer"},
        mCommonder{this, "lblCommonder"}, mShips{this, "lblShips"};
    Node mOwn{this, "sprMy"}, mOwner{this, "goCityOwner"}, mChosen{this, "btnChoose/Checkmark"};
    Click mChoose{this, "btnChoose", &Guard::ClickChoose},
        mInfo{this, "btnUnlockInfo", &Guard::ClickInfo, "ID_StdSLGWarjiemianmiaoshu023"};
  };
  bool IsOwner() const;   // the player holds the grid
  std::string MapTeamId() const;
  void AskForGarrison();
  void ShowFacts();
  void ShowRewards(GUIGrid<NewSimpleItemBase>& cells, const Row<StdSLGWarMapReward>& reward,
                   const std::string& columns);
  void Ask(const char* question, const std::function<void()>& then);
  void ClickKickOut();
  void ClickReturnCity();
  void ClickExit();
  void ClickHeal();
  void ReceiveSLGMapTeamInfo(const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MAPTEAM_INFO& info);
  void OnReciveGridStationedRemove(std::uint32_t grid);
  void OnOwnTeam(const Team& team);   // has changed: it may have been sent away

  Child<Label> mTitle{this, "lblTitle", "ID_SLGWar_Info_1"}, mPlace{this, "lblTitle1"},
      mDescs[4]{{this, "lblDesc"}, {this, "lblDesc1"}, {this, "lblDesc2"}, {this, "lblDesc3"}};
  Child<Label> mFixed{this, "lblDesc5"}, mOccupied{this, "lblDesc6"}, mGarrison{this, "lblTitle2", "ID_SLGWar_Info_9"},
      mHolder{this, "lblTitle3"};
  GUIGrid<NewSimpleItemBase> mFixedItems{this, "listGrdItemFix"}, mOccupiedItems{this, "listGrdItems"};
  GUIGrid<Guard> mGuards{this, "listGrdDefendInfo", "prefabDefendInfo"};
  Click mClose{this, "btnClose", &SLGWarCubeInfoUILogic::OnClose},
      mKickOut{this, "btnKickOut", &SLGWarCubeInfoUILogic::ClickKickOut, "ID_SLGWar_Info_17"},
      mReturnCity{this, "btnReturnCity", &SLGWarCubeInfoUILogic::ClickReturnCity, "ID_SLGWar_Info_16"},
      mExit{this, "btnExit", &SLGWarCubeInfoUILogic::ClickExit, "ID_SLGWar_Info_18"},
      mHeal{this, "btnHeal", &SLGWarCubeInfoUILogic::ClickHeal, "ID_SLGWar_Info_23"};
  WhileShown mTeamNews, mRemoved, mUsed, mOwnTeams;

  int mGrid = 0;
  Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarMapTeam> mMapTeam;   // none: not told yet, or nobody is there
  List<std::string> mChosenTeams;
  List<std::string> mStationed;   // teams, by the last answer: the garrison may be gone before they are told so
};
