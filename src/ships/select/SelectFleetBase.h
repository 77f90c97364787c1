// Several of the player's ships for one battle. He steers the first himself; the others follow the orders that he gives
// them. A touch gives a ship of the list the first free place, or frees hers; dragged, she takes the place below her.
// Modes derive from it; their templates begin with `use=FleetPicker`.
#pragma once
#include "guide/GuideFinger.h"
#include "ships/select/GuildBossShipActionUILogic.h"
#include "ships/select/ShipFilterTabs.h"
#include "ui/cells/PlayerShipJiaCheng.h"
#include "ui/cells/ShipFace.h"

// One of his ships, with what she brings home and how long she stays.
class GuildBossShipItem : public GUIGridCell {
 public:
  void Init(const Ref<AWarship>& ship);
  using GUIGridCell::Init;
  void Update();   // once a second
  int GetWarShipId() const { return mShipId; }

 private:
  Slot<ShipFace> mFace{this, "."};
  Node mLock{this, "Lock"}, mLimit{this, "LimitTime"};
  Child<Label> mLockLabel{this, "LockBattleingLabel", "ID_Friends_FightingStatus_Fighting"};
  Child<Label> mLimitValue{this, "LimitTimeValue"};
  GUIGrid<PlayerShipJiaCheng> mBonuses{this, "JiaChengGrid", "JiaChengItem"};
  int mShipId = 0;
};

class SelectFleetBase : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void SetTempAWarShipData(int place, const Ref<GuildBossShipAIData>& ship);   // none: it becomes free
  void SetGuildBossShipAIData(std::uint32_t ship, int action);

 protected:
  using Stars = ShipFilterTabs::Stars;
  // What a mode says
  virtual Stars LimitShipStarOrType() { return {}; }               // it may write its rule into mSelectDescLabel
  virtual bool IsLimitType(int /*type*/) const { return false; }   // ships of it aren't taken
  virtual bool MaySail(const AWarship&) const { return true; }
  virtual bool HasOrders() const { return true; }   // he tells the others what to do
  virtual void SetWarShipOtherData() {}             // the places have changed
  virtual void OnClickSureOkButton() = 0;

  void InitShipList(const List<Ref<GuildBossShipAIData>>& places) { mTempAWarShips = places; }   // in OnOpen
  const List<Ref<GuildBossShipAIData>>& Places() const { return mTempAWarShips; }   // none: nobody is there yet
  Child<Label> mSelectDescLabel{this, "SelectDescLabel"};
  Click mSure{this, "SureOkButton", &SelectFleetBase::OnSure, "ID_GuildBossJoinBattle"};

  void PointAtFirstShip();

 private:
  enum SelectState { Free, Main, Other };
  struct ShipItem : GuildBossShipItem {   // in the list
    void Init() override;
    void UpdateDataState();
    void OnClickShip() { Owner<SelectFleetBase>().OnTouched(GetWarShipId()); }
    Node mBattleSign{this, "BattleSign"};
    Child<Label> mBattleSignLabel{this, "BattleSignLabel"};
    Child<Sprite> mHighlight{this, "HighligtSprite"};
  };
  struct Berth : GUIGridCell {
    void InitNewData(int index, const Ref<GuildBossShipAIData>& ship);
    bool CheckUpOnTheInside(glm::vec2 place) const;
    void OnClickCloseButton();
    void OnClickWayButton();
    Node mEmpty{this, "ShipIsNull"}, mHave{this, "HaveShip"}, mOrder{this, "SkillAndWay"};
    Node mLeftTop{this, "LTPoint"}, mRightBottom{this, "RBPoint"};
    Node mArrival{this, "YRLA_fx_ui_GuildBossPersonalSelectShip_huanchuan"};
    Slot<GuildBossShipItem> mShip{this, "HaveShip"};
    Click mClose{this, "HaveShip/CloseButton", &Berth::OnClickCloseButton};
    Click mWay{this, "WayButton", &Berth::OnClickWayButton};
    int mIndex = 0;
    Ref<GuildBossShipAIData> mData;
  };
  SelectState GetShipSelectState(int ship) const;
  void OnTouched(int ship);
  void SetDragDropEndDelegate(const SceneObject& dragged, int ship);
  void ShowShip(ShipItem& cell, int row);
  void ListShips();
  void OnFilter();
  void OnSure() { OnClickSureOkButton(); }
  Berth& BerthAt(int place) { return place == 0 ? *mMain : mOthers[place - 1]; }
  void ShowPlaces();

  Child<Label> mTitle{this, "ShipTitle", "ID_Room_ShipSelectTitle"},
      mMainTitle{this, "MainTitleLabel", "ID_GuildBossMainTitleLabel"},
      mOthersTitle{this, "AssistTitleLabel", "ID_GuildBossAssistTitleLabel"},
      mNoShip{this, "NoShip", "ID_ShipSelectNotFindRuleShip"};
  Slot<ShipFilterTabs> mFilters{this, "."};
  WhileShown mChoice{this, &SelectFleetBase::OnFilter, mFilters->onChange};
  GUIGrid<ShipItem> mShipItems{this, "AllShipShipGrid", &SelectFleetBase::ShowShip, "AllShipItem"};
  Slot<Berth> mMain{this, "MainSelectItem"};
  GUIGrid<Berth> mOthers{this, "AssistShipGrid", "AssistSelectItem"};
  Click mClose{this, "ShipCloseButton_1", &SelectFleetBase::OnClose};
  Node mDragLayer{this, "DragLayer"};
  Page<GuildBossShipActionUILogic> mOrders{this, "CenterAnchor"};

  GuideFinger mFinger;
  List<Ref<AWarship>> mShipLists;   // those that are shown
  List<Ref<GuildBossShipAIData>> mTempAWarShips;
};
