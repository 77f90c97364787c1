// The battle laboratory. It knows the type of ship and the training map that are shown; its parts show them.
#pragma once
#include "data/global/laboratory/training_maps.h"
#include "handlers/laboratory/tactical_books.h"
#include "handlers/laboratory/training_maps.h"
#include "handlers/ships/fight_capacity.h"
#include "laboratory/books/SaveLabProjectUILogic.h"
#include "laboratory/books/TacticalBookUlUILogic.h"
#include "laboratory/maps/TrainingMapBagUILogic.h"
#include "laboratory/maps/TrainingMapLevelUILogic.h"
#include "laboratory/maps/TrainingMapUILogic.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

class BattleLabMainUILogic : public Screen {
 public:
  static void Show(int shipType);   // EWarShipType
  void ShowUI(const Any& Param) override;
  void ReloadDatas() override;

  int ShipType() const { return mShipType; }
  const Ref<TrainingMapUnit>& Map() const { return mMap; }   // none: these ships have chosen none
  std::uint32_t MapId() const { return mMap ? std::uint32_t(mMap->id) : 0; }
  void ShowMap(const Ref<TrainingMapUnit>& map);   // also one that the player hasn't got
  void ShowOwnMap();                               // the one that these ships have chosen

  // Asks for other maps, and says `done` once the server agrees.
  void ChooseMaps(int shipType, const List<std::uint32_t>& forBattle, std::uint32_t shown, const char* done);

  void ShowLayouts() { mLayouts->ShowUI(); }
  void ShowBag(bool isForBattle) { PushUIBase(&*mBag, isForBattle); }
  void ShowLevel() { PushUIBase(&*mLevel); }

 private:
  void OnShipTypeClick(int index);
  void ClickSupportOfficer();
  void ClickHelp();
  void ShowCapacity();
  void Redraw() { ShowMap(mMap); }
  void OnMapList();
  void ShowBooks();
  void OnChoice(const Ref<PROTO_LABORATORY::TLaboratorySelectChart>& choice);

  Click mClose{this, "CloseButton", &BattleLabMainUILogic::Close},
      mHelp{this, "HelpButton", &BattleLabMainUILogic::ClickHelp};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Node mLaboratoryTab{this, "BattleLabButton"}, mLaboratoryNews{this, "BattleLabButton/RedPoint"};
  Click mOfficersTab{this, "SupportOfficerButton", &BattleLabMainUILogic::ClickSupportOfficer, "ID_SupportOfficer"};
  TagUI<LabelledTag> mShipTypes{this, "ShipTypes", &BattleLabMainUILogic::OnShipTypeClick, "goShipTypeItem"};
  Child<Label> mCapacity{this, "ScoreLabel"};
  Part<TrainingMapUILogic> mMaps{this, "TrainingMapFrame"};
  Part<TacticalBookUlUILogic> mBooks{this, "TacticalBookUlFrame"};
  Part<SaveLabProjectUILogic> mLayouts{this, "goScheme"};
  Page<TrainingMapBagUILogic> mBag{this, "CenterAnchor"};
  Page<TrainingMapLevelUILogic> mLevel{this, "CenterAnchor"};

  WhileShown mMapList{this, &BattleLabMainUILogic::OnMapList, OnReceiveTrainingMapList};
  WhileShown mChoices{this, &BattleLabMainUILogic::OnChoice, OnReceiveTrainingMapFuncSelect};
  WhileShown mChanges{this, &BattleLabMainUILogic::Redraw, OnReceiveTrainingMapTalentLevelUp,
                      OnReceiveTrainingMapRankUp, OnReceiveTrainingMapDecompos};
  WhileShown mBookChanges{this, &BattleLabMainUILogic::ShowBooks, OnReceiveTacticalBooks};
  WhileShown mCapacities{this, &BattleLabMainUILogic::ShowCapacity, OnDelegateReceiveShipCapacity,
                         OnDelegateReceiveShipPublicCapacity};
  int mShipType = 1, mAskedType = 0;   // 0: no answer is due
  const char* mDone = "";
  Ref<TrainingMapUnit> mMap;
};
