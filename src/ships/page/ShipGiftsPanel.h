// What is put on a ship as a whole: a pet, a special device, her exclusive equipment, a star map.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/picture.h"
#include "handlers/crew/pets.h"
#include "handlers/ships/keepsakes.h"
#include "handlers/ships/special_devices.h"
#include "handlers/ships/star_maps.h"
#include "ui/framework/gui_grid.h"

class AWarship;
struct StdKeepsake;

// The button, the requests and the panel's task all go by this row.
Row<StdKeepsake> KeepsakeFor(const AWarship& ship);   // none: she takes none

// The page calls Show to draw from the stores and Ask to have the server fill them. Answers that
// change a store come back through mChanges and redraw the page; the task's progress comes through
// mTasks and is drawn straight from the message, since nothing here keeps it.
class ShipGiftsPanel : public GUIGridCell {
 public:
  void Show(const AWarship& ship, bool isAnothers);
  void Ask(const AWarship& ship, bool isAnothers);   // the server, for what it tells only then
  void ClickExclusive();
  // Raised by a click on the star map's button; choosing is left to whoever listens.
  Notification<> onStarMap;   // the player wants to choose one

 private:
  // Hides the task and asks for it anew, where the ship can have one.
  void JudgeExclusive(const AWarship& ship, bool isAnothers);
  void ShowPet(const AWarship& ship, bool isAnothers);
  void ShowSpecialDevice(const AWarship& ship);
  void ShowExclusive(const AWarship& ship, bool isAnothers);
  void ShowStarMap(const AWarship& ship, bool isAnothers);
  // Is called for any ship's task, and keeps to the one on the page.
  void ReceiveTaskInfo(const PROTO_KEEPSAKE::TSCM_TASK_INFO& info);
  void Redraw();
  void OnClickPetButton();
  void OnClickSpecialDevicesButton();
  void OnEquipStarMap() { onStarMap(); }

  // The panel's own node: the buttons are arranged in it.
  Child<Grid> mGrid{this, "."};
  Click mPetButton{this, "PetButton", &ShipGiftsPanel::OnClickPetButton};
  Child<Texture> mPetIcon{this, "PetIcon"};
  Child<Sprite> mPetStar{this, "PetStar"};
  Node mPetNull{this, "PetNull"};
  Child<Label> mPetIntimacy{this, "PetIntimacy"}, mPetLevel{this, "PetLevel"}, mPetName{this, "PetName"};

  Click mSpecialDevicesBtn{this, "SpecialDevicesBtn", &ShipGiftsPanel::OnClickSpecialDevicesButton};
  Child<Texture> mDeviceIcon{this, "TexIcon"};
  // Take care with the names: mDeviceStage is the node "SprRank" and shows the frame for the
  // number of stars, while the device's rank is in "SprDeviceRank".
  Child<Sprite> mDeviceStage{this, "SprRank"}, mDeviceStar{this, "SprStar"}, mDeviceRank{this, "SprDeviceRank"};
  Node mDeviceNull{this, "SprNull"}, mDeviceRedPoint{this, "SprRedPoint"};
  Child<Label> mDeviceLevel{this, "LblLevel"}, mDeviceName{this, "LblName"};

  // goExclusiveTask and sprTask are set by JudgeExclusive and ReceiveTaskInfo alone, the other two
  // by ShowExclusive.
  Node goExclusive{this, "goExclusive"}, sprEquipBg{this, "sprEquipBg"}, goExclusiveTask{this, "goExclusiveTask"},
      sprTask{this, "sprTask"};
  Click btnExclusive{this, "btnExclusive", &ShipGiftsPanel::ClickExclusive};
  Child<Texture> texExclusive{this, "texExclusive"};
  Child<Label> lblTask{this, "lblTask"};

  Click mStarMapButton{this, "StarMapButton", &ShipGiftsPanel::OnEquipStarMap};
  // "StarIcon" is what shows when there is no map; the picture of a map is mStarIcon, on the
  // button's "Icon".
  Node mStarNull{this, "StarIcon"}, mStarGround{this, "Icon01"};
  Child<Texture> mStarIcon{this, "StarMapButton/Icon"};
  Child<Label> mStarMapName{this, "StarMapName"};
  WhileShown mTasks{this, &ShipGiftsPanel::ReceiveTaskInfo, OnReceiveServerExclusiveTaskInfo};
  // None of these hands its data to the panel: Redraw takes no arguments and has the page read the
  // stores again.
  WhileShown mChanges{this,
                      &ShipGiftsPanel::Redraw,
                      OnReceiveServerExclusiveKeepsakeInfo,
                      OnReceiveStarMapInlay,
                      OnReceiveSpecialDeviceInfo,
                      OnReceiveSpecialDeviceUpdateDate,
                      OnDelegatePokemonChange,
                      OnDelegatePokemonIntimacyUpdate};
};
