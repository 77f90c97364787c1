// The last look before a battle: the ship, what goes with her, and ways to change it.
#pragma once
#include "data/global/battle/battle_items.h"
#include "handlers/ships/fight_capacity.h"
#include "match/preparation/loadout.h"
#include "ui/framework/screen.h"

// Declares the screen on which a ship is made ready: her figures, what is fitted to her, the items
// for the battle, and buttons to change the ship or go on. The static Show functions are the ways
// in, and they correspond to the three kinds of Plan. The plan stays in mPlan, so later clicks and
// reloads can go by the same ship and mode. ReloadDatas is bound to the two capacity delegates,
// since power figures can arrive after the screen is up.
struct StdGlobalPVE;
// The namespace has to be repeated here, or this would declare a second type; being inline, it
// lets the name be used below without a prefix.
inline namespace GlobalDatas {
struct MatchModeData;
}

class GamePlayerBattleDataShowUILogic : public Screen {
 public:
  static bool IsOpen();                                          // the player has this feature
  static void ShowSingle(int ship, const MatchModeData& mode);   // its button leads into the queue
  static void ShowViewModes(int ship, int mode);                 // MATCH_MODE; the player is queued already
  static void ShowTeam(int ship, int mode);                      // its button tells the team which ship
  static void ShowTeam(int ship, Row<StdGlobalPVE> pve);

  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& plan) override;
  void ShowUI(const Any& plan) override;
  void ReloadDatas() override;
  void OnClose() override;
  // The ship selection calls this when the player confirms, with a StdWarship id like the one in
  // Plan.
  void SetShipID(int ship);

  struct Plan {
    enum Kind { Single, Team, View } kind = Single;
    int ship = 0, match = 1, pveType = 0;   // of StdWarship, MATCH_MODE, StdGlobalPVE.PVEType
    // Not owned: what it points to must live as long as the plan is used.
    const MatchModeData* mode = nullptr;
  };

 private:
  struct PrefabFunction : GUIGridCell {
    void Fill(const LoadoutEntry& entry, const std::string& icon);
    void OnClick();
    void OnDetails();
    // Held by value, so that the callback and the lines are still there when a click comes long
    // after Fill.
    LoadoutEntry mEntry;
    Click mSelf{this, ".", &PrefabFunction::OnClick};
    Child<Sprite> spr_FunctionIcon{this, "spr_FunctionIcon"};
    Node goSpinAnimation{this, "goSpinAnimation"};   // the skin that the player wears, alive
    Child<Label> lbl_FunctionName{this, "lbl_FunctionName"}, lbl_FunctionDetails{this, "lbl_FunctionDetails"};
    Click spr_Details{this, "spr_Details", &PrefabFunction::OnDetails};
    Node mShade{this, "Shade"}, mLock{this, "Lock"};   // nothing is fitted; it can't be yet
  };
  struct PrefabData : GUIGridCell {
    Child<Label> lbl_Key{this, "lbl_Key"}, lbl_Value{this, "lbl_Value"};
  };
  struct AreanItemType : GUIGridCell {
    void Fill(const CarriedItem& item);
    Child<Texture> txtIcon{this, "Icon"};
    Child<Label> lblNum{this, "num"};
    Node prohibit{this, "prohibit"};
  };

  void AskForPower();
  void FillShip();
  void FillEntries();
  void OnClickOk();
  void PlayGame();
  void ShowSelectShipFrame();
  void OpenItemSettings();
  Plan mPlan;
  int mItemGroup = 0;
  bool isArenaItemNoEnough = false;

  Click btnClose{this, "btnClose", &GamePlayerBattleDataShowUILogic::OnClose};
  Child<Label> lblTitle{this, "lblTitle", "ID_zhanqianzhengbei_002"}, lbl_ShipName{this, "lbl_ShipName"};
  Child<Texture> texRenderTexture{this, "texRenderTexture"};
  GUIGrid<PrefabData> grdData{this, "grdData", "prefabData"};
  GUIGrid<PrefabFunction> grdFunction{this, "grdFunction", "prefabFunction"};
  Child<Label> mAllowedTitle{this, "AllowedTitle", "ID_ArenaItem_desc130015"},
      mCarriedTitle{this, "CarriedTitle", "ID_ArenaItem_desc130016"};
  // Both grids use one cell type, so a change to AreanItemType::Fill shows on both sides.
  GUIGrid<AreanItemType> mAllowed{this, "goprefabAreanItemLeft", "AreanItemType"},
      mCarried{this, "goprefabAreanItemRight", "AreanItemType"};
  Click mSettings{this, "ItemSettings", &GamePlayerBattleDataShowUILogic::OpenItemSettings};
  Click btn_Replace{this, "btn_Replace", &GamePlayerBattleDataShowUILogic::ShowSelectShipFrame,
                    "ID_Adviser_BtnChangeShip"};
  Click btn_Ok{this, "btn_Ok", &GamePlayerBattleDataShowUILogic::OnClickOk};
  // ReloadDatas can run several times while the screen is up, so it has to be repeatable.
  WhileShown mPowers{this, &GamePlayerBattleDataShowUILogic::ReloadDatas, OnDelegateReceiveShipCapacity,
                     OnDelegateReceiveShipPublicCapacity};
};
