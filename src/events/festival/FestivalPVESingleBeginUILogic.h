// The tower: the player chooses a floor, who sails there, and off. A page of the festival.
#pragma once
#include "handlers/activities/festival_pve.h"
#include "ui/cells/ShipFace.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

struct StdFestivalPVEDetail;
namespace PROTO_FESTIVAL_PVE {
struct TLayer;
}

// The page keeps the whole choice itself: floor, ships, commander and pet are members here, so
// they outlive a redraw through ReloadDatas.
class FestivalPVESingleBeginUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void ResetselectLayer(int layer);
  int CurSelectLayer() const { return mcurSelectLayer; }

 private:
  // The cell knows nothing of its ship after Show, and a touch passes no index on. An empty place
  // and a filled one therefore lead to the same view. mShipInfo and mFace are bound to the same
  // node, one as the plain node and one as the face.
  struct ShipItem : GUIGridCell {
    void Show(std::uint32_t ship);   // 0: nobody
    void OnClick() { Owner<FestivalPVESingleBeginUILogic>().ShowPVESelectedView(); }
    Node mNoShip{this, "goNoShip"}, mShipInfo{this, "goShipInfo"};
    Slot<ShipFace> mFace{this, "goShipInfo"};
    Click mTouch{this, ".", &ShipItem::OnClick};
  };
  void ShowCrew();
  void ShowPVESelectedView();
  void OnCommander();
  void OnPet();
  void OnHelp();
  void OnAddTimes();
  void OnReset();
  void OnPlayGame();

  int mcurSelectLayer = 0, mCurrent = 0;   // the chosen floor; the one that was next when it was chosen
  // A zero keeps its place, so the size of the list counts places and not ships. With 7, 0, 9
  // there are three places and two ships.
  List<std::uint32_t> mShips;              // his own first; 0: nobody is there
  std::uint32_t mCommander = 0, mPet = 0;
  // The row's type is only declared in this header, so code that reads its columns must include
  // the table's own header.
  Row<StdFestivalPVEDetail> mFloor;

  Child<Label> mTitle{this, "lblUITitle", "ID_FestivalPveSingle_Title"},
      mLevelTitle{this, "lblLevelTitle", "ID_FestivalPveSingle_LevelTitle"},
      mPrepareTitle{this, "lblPrepareTitle", "ID_FestivalPveSingle_PrepareTitle"},
      mShipTitle{this, "lblShipTitle", "ID_FestivalPveSingle_ShipTitle"},
      mCommanderTitle{this, "lblCommanderTitle", "ID_FestivalPveSingle_CommanderTitle"},
      mPetTitle{this, "lblPetTitle", "ID_PetTitle"},
      mAwardTitle{this, "lblAwardTitle", "ID_FestivalPveSingle_AwardTitle"},
      mDescTitle{this, "lblPveDescTitle", "ID_FestivalPveSingle_DescTitle"};
  // These labels carry no text id, unlike the headings above, so their words have to be set by
  // code.
  Child<Label> mDesc{this, "lblPveDesc"}, mEntries{this, "lblAddButton"}, mMaxLevel{this, "lblMaxLevel"},
      mLevel{this, "lblLevelSelect"}, mCommanderName{this, "lblCommander"}, mPetName{this, "lblPet"};
  Child<Texture> mCommanderFace{this, "texCommander"}, mPetFace{this, "texPet"};
  GUIGrid<ShipItem> mShipItems{this, "grdPveShips", "PrefabShipItem"};
  GUIGrid<NewSimpleItemBase> mAwards{this, "grdAward", "PrefabAwardItem"};
  Click mClose{this, "btnUIClose", &FestivalPVESingleBeginUILogic::Close};
  Click mHelp{this, "btnClampDesc", &FestivalPVESingleBeginUILogic::OnHelp};
  Click mAddTimes{this, "btnAddTimes", &FestivalPVESingleBeginUILogic::OnAddTimes};
  Click mReset{this, "btnReset", &FestivalPVESingleBeginUILogic::OnReset, "ID_FestivalPveSingle_btnReset"};
  // The floor list gets no parameter here. CurSelectLayer and ResetselectLayer are public, so
  // another screen can read the chosen floor and change it.
  Click mLevelSelect{this, "btnLevelSelect", [] { OpenByName("TowerFloorsUILogic"); }};
  Click mDisableShip{this, "btnDisableShip", [] { OpenByName("TowerCrewsUILogic"); },
                     "ID_FestivalPveSingle_DisableShip"};
  Click mResetCommander{this, "btnResetCommander", &FestivalPVESingleBeginUILogic::OnCommander,
                        "ID_FestivalPveSingle_CommanderTitle"};
  Click mResetPet{this, "btnResetPet", &FestivalPVESingleBeginUILogic::OnPet, "ID_PetTitle"};
  Click mPlayGame{this, "btnPlayGame", &FestivalPVESingleBeginUILogic::OnPlayGame, "ID_FestivalPveSingle_PlayGame"};
  // ReloadDatas can run again at the server's pace, in the middle of a visit, so it must not count
  // on the page having just been opened.
  WhileShown mChanges{this, &FestivalPVESingleBeginUILogic::ReloadDatas, OnDelegateReceiveSpringFestivalPVEInfo};
};
