// The middle of an e-sports room: first its seats, then the ships to ban and to pick. It keeps the ship that the player
// has marked; everything else is the room's.
#pragma once
#include "engine/widgets/controls.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/gui_grid.h"

// Ties the controls for seats, types and ships to their nodes and holds what the player has chosen
// so far. Clicks in the two grids go up to the owning BanPickSelectUILogic, which stores the type
// or the ship and draws again. The type decides which rows are in mWarshipDatas, and a cell of the
// ship grid finds its row there by its index. The room's window calls Show() when its data is
// reloaded.
struct StdESportsWarship;
namespace PROTO_SOCIAL_ESPORTS {
struct TSCM_ESPORTS_BP_TURN;
}

class BanPickSelectUILogic : public GUIGridCell {
 public:
  // Needs a room while ships are shown, as their order depends on its mode.
  void Show();

 private:
  using Turn = PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_BP_TURN;
  struct BanPickShipType : GUIGridCell {
    // The index of a tab is the type itself, because the tabs are filled in the order of
    // EWarShipType, starting with 0.
    void OnClick() { Owner<BanPickSelectUILogic>().SelectedWarshipType(Index()); }
    Click mTouch{this, ".", &BanPickShipType::OnClick};
    Child<Sprite> mType{this, "Type"};
    Node mSelected{this, "Selected"};
    Child<Label> mShipLimit{this, "NumLimit"};
  };
  struct MatchPickShipItem : GUIGridCell {
    void OnClick() { Owner<BanPickSelectUILogic>().SelectedWarship(mShip, true); }
    // Set by ShowShip() whenever the cell is filled. The click reports this number and not the
    // index, so the order of the list doesn't matter to it.
    std::uint32_t mShip = 0;
    Click mTouch{this, ".", &MatchPickShipItem::OnClick};
    Slot<ShipFace> mMacthShipItem{this, "ShipItem"};
    Node mSelected{this, "SelectBox"}, mShipStateBan{this, "BanState"};
    Child<Sprite> mShipStateSelected{this, "SelecState"};
  };
  void ShowSeats();
  void ShowReady(bool isReady, bool isFighter);
  void ShowShips();
  void ListShips(bool isMarkedByHim);
  void ShowTypes();
  void MarkFirst();
  void ShowShip(MatchPickShipItem& cell, int index);
  void UpdateBanPickButtonState();
  void ShowPick(const Turn& turn);

  void SelectedWarshipType(int type);
  void SelectedWarship(std::uint32_t ship, bool isTouch);
  void TakeSeat(int camp);
  void OnClickReady();
  void OnClickStart();
  void ClickBanPick();
  void Pick(const Turn& turn);

  // Has to be filled before mPickShipItems, whose cells read it by index.
  List<Row<StdESportsWarship>> mWarshipDatas;   // of the chosen type
  int mCurSelectedWarship = 0;                  // EWarShipType; 0: all
  // Lasts until the ship is banned or picked, another type is chosen or the room is idle again;
  // then it is renewed or dropped.
  std::uint32_t mCurSelectedWarshipId = 0;      // 0: none

  Node mShips{this, "Ships"}, mSeats{this, "Seats"}, mTeamButtons{this, "BanPickTeamBtnGrid"};
  GUIGrid<BanPickShipType> mPickShipTypes{this, "ClassGrid", "PickShipType"};
  GUIGrid<MatchPickShipItem> mPickShipItems{this, "ShipGrid", &BanPickSelectUILogic::ShowShip, "BanPickShip"};
  Child<Label> mPickDescLabel{this, "PickDescLabel"};
  Click mBanPickBtn{this, "BanPickBtn", &BanPickSelectUILogic::ClickBanPick};
  // Team A is blue and team B red, here as in the lists at the sides of the room.
  Click mBanPickTeamA{this, "BanPickTeamA", [this] { TakeSeat(PROTO_SOCIAL_ESPORTS::ESportsCamp_Blue); },
                      "ID_StdESportsLanguage_017"},
      mBanPickTeamB{this, "BanPickTeamB", [this] { TakeSeat(PROTO_SOCIAL_ESPORTS::ESportsCamp_Red); },
                    "ID_StdESportsLanguage_018"},
      mBanPickRole{this, "BanPickRole", [this] { TakeSeat(PROTO_SOCIAL_ESPORTS::ESportsCamp_Referee); },
                   "ID_StdESportsLanguage_019"},
      mBanPickWatch{this, "BanPickWatch", [this] { TakeSeat(PROTO_SOCIAL_ESPORTS::ESportsCamp_Watcher); },
                    "ID_StdESportsLanguage_020"},
      mButtonLeave{this, "LeaveBtn", [this] { TakeSeat(PROTO_SOCIAL_ESPORTS::ESportsCamp_Spare); },
                   "ID_Esports_Memeber_LeaveTeam"};
  Click mButtonReady{this, "ReadyBtn", &BanPickSelectUILogic::OnClickReady};
  Click mButtonStart{this, "GameStartBtn", &BanPickSelectUILogic::OnClickStart, "ID_Esports_StartGame"};
};
