// The battle laboratory, and the support officers behind its second tab. It knows the type of ship and the training map
// that are shown; its parts show them.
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
#include "laboratory/officers/SupportOfficerUILogic.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Keeps what one screen shows, namely its tab, type of ship and map, along with one request for
// other maps that awaits its answer. Redrawing is a chain in which ShowMap calls ShowBooks, that
// calls ShowCapacity, and that calls RefleshRedPoint. The WhileShown members let an event enter
// the chain at the first step that it affects, so a new book doesn't redraw the map. With officers
// on show, the first two steps draw nothing.
enum class EBattleLabMainUIState { BattleLab, SupportOfficer };

class BattleLabMainUILogic : public Screen {
 public:
  // EWarShipType; 0, every type, is for officers only. No officer: the first one.
  static void Show(EBattleLabMainUIState state, int shipType,
                   const Row<StdSupportOfficer>& officer = Row<StdSupportOfficer>());
  void ShowUI(const Any& param) override;
  // Coming back draws from the data at hand; the two requests to the server are left to ShowUI.
  void OnPushedAgain(const Any&) override { ReloadDatas(); }
  void ReloadDatas() override;

  int ShipType() const { return mShipType; }
  const Ref<TrainingMapUnit>& Map() const { return mMap; }   // none: these ships have chosen none
  std::uint32_t MapId() const { return mMap ? std::uint32_t(mMap->id) : 0; }
  void ShowMap(const Ref<TrainingMapUnit>& map);   // also one that the player hasn't got
  void ShowOwnMap();                               // the one that these ships have chosen

  // Asks for other maps, and says `done` once the server agrees.
  void ChooseMaps(int shipType, const List<std::uint32_t>& forBattle, std::uint32_t shown, const char* done);

  // The layouts are a part shown in place, while the bag and the level page below are pushed as
  // pages.
  void ShowLayouts() { mLayouts->ShowUI(); }
  void ShowBag(bool isForBattle) { PushUIBase(&*mBag, isForBattle); }
  void ShowLevel() { PushUIBase(&*mLevel); }

 private:
  struct StateTab : GUIGridCell {
    void Choose(bool isChosen);
    Node mHighlight{this, "Highlight"}, mNews{this, "RedPoint"};
    Child<Label> mLabel{this, "Label"};
  };
  bool HasOfficers() const { return mState == EBattleLabMainUIState::SupportOfficer; }   // on show
  // The type behind the first button, and so the offset between index and type. It follows mState:
  // change the state first, then ask.
  int FirstType() const { return HasOfficers() ? 0 : 1; }
  void ShowState();
  void RefleshRedPoint();
  void OnShipTypeClick(int index);
  void ClickBattleLab();
  void ClickSupportOfficer();
  void ClickBook();
  void ClickHelp();
  void ShowCapacity();
  void Redraw() { ShowMap(mMap); }
  void OnMapList();
  void ShowBooks();
  void OnChoice(const Ref<PROTO_LABORATORY::TLaboratorySelectChart>& choice);

  Click mClose{this, "CloseButton", &BattleLabMainUILogic::Close},
      mHelp{this, "HelpButton", &BattleLabMainUILogic::ClickHelp};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Slot<StateTab> mLaboratoryTab{this, "BattleLabButton"}, mOfficersTab{this, "SupportOfficerButton"};
  // These buttons sit on the same nodes as the two tabs above: StateTab draws the node, Click
  // takes the press.
  Click mLaboratoryButton{this, "BattleLabButton", &BattleLabMainUILogic::ClickBattleLab, "ID_BattleLabMainTitle"},
      mOfficersButton{this, "SupportOfficerButton", &BattleLabMainUILogic::ClickSupportOfficer, "ID_SupportOfficer"},
      mBook{this, "BookButton", &BattleLabMainUILogic::ClickBook};
  Node mSixTypes{this, "SixTypes"}, mSevenTypes{this, "SevenTypes"};
  TagUI<LabelledTag> mShipTypes{this, "ShipTypes", &BattleLabMainUILogic::OnShipTypeClick, "goShipTypeItem"};
  Child<Label> mCapacity{this, "ScoreLabel"};
  Part<TrainingMapUILogic> mMaps{this, "TrainingMapFrame"};
  Part<TacticalBookUlUILogic> mBooks{this, "TacticalBookUlFrame"};
  Part<SaveLabProjectUILogic> mLayouts{this, "goScheme"};
  // The three pages share one anchor. Ask IsMade before hiding or testing one, as ShowState and
  // OnMapList do, since it may not exist yet.
  Page<SupportOfficerUILogic> mOfficers{this, "CenterAnchor"};
  Page<TrainingMapBagUILogic> mBag{this, "CenterAnchor"};
  Page<TrainingMapLevelUILogic> mLevel{this, "CenterAnchor"};

  WhileShown mMapList{this, &BattleLabMainUILogic::OnMapList, OnReceiveTrainingMapList};
  WhileShown mChoices{this, &BattleLabMainUILogic::OnChoice, OnReceiveTrainingMapFuncSelect};
  // These redraw mMap itself. Unlike OnMapList they don't return to the ships' own choice, so a
  // map that he is only looking at stays.
  WhileShown mChanges{this, &BattleLabMainUILogic::Redraw, OnReceiveTrainingMapTalentLevelUp,
                      OnReceiveTrainingMapRankUp, OnReceiveTrainingMapDecompos};
  WhileShown mBookChanges{this, &BattleLabMainUILogic::ShowBooks, OnReceiveTacticalBooks};
  WhileShown mCapacities{this, &BattleLabMainUILogic::ShowCapacity, OnDelegateReceiveShipCapacity,
                         OnDelegateReceiveShipPublicCapacity};
  WhileShown mNews{this, &BattleLabMainUILogic::RefleshRedPoint, OnReceiveStorageUpdate,
                   TypeEvent<PROTO_SUPPORT_OFFICER::TSM_SUPPORT_OFFICER_APPEND>()};
  EBattleLabMainUIState mState = EBattleLabMainUIState::BattleLab;
  // Three cases: nullopt keeps the officer on show, an empty row asks for the first one, and a
  // filled row names one. ShowState empties it after use.
  std::optional<Row<StdSupportOfficer>> mAskedOfficer;   // who is to be shown first
  // mShipType runs from FirstType() to 6: Show clamps it, and ClickBattleLab raises 0 to 1.
  int mShipType = 1, mAskedType = 0;                     // 0: no answer is due
  // The key of the text that OnChoice localises, borrowed from the caller of ChooseMaps.
  const char* mDone = "";
  Ref<TrainingMapUnit> mMap;
};
