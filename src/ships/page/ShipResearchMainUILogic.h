// The page itself: the ship at the quay, her name and figures, how far she is, and what can be done for her.
#pragma once
#include "handlers/items/extra_parts.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/port/factories.h"
#include "handlers/port/port_buildings.h"
#include "handlers/ships/ship_increase.h"
#include "handlers/ships/warships.h"
#include "handlers/ships/weapons.h"
#include "ships/equipment/ShipWeaponRankUpLogic.h"
#include "ships/page/ScoreRankLink.h"
#include "ships/page/ShipBreakDialog.h"
#include "ships/page/ShipGiftsPanel.h"
#include "ships/page/ShipMarks.h"
#include "ships/page/ShipPartsPanel.h"
#include "ships/page/ShipResearchWeaponController.h"
#include "ships/page/ShipSupplies.h"
#include "ships/page/ShipTools.h"
#include "ships/page/StarMapEquipPlane.h"
#include "ships/page/weapon_exchange.h"
#include "ui/cells/ShipResearchPropertyUI.h"
#include "ui/framework/screen.h"

// Binds the controls of a ship's page to their handlers and keeps the little state the page has.
// Each control is a member that finds its node by a path, and a click names the private method it
// runs. The WhileShown members tie news from the server to methods in the same way, most simply to
// InitData, which marks the page for the next OnUpdate. The frame owns the ship and the sharing,
// so the methods ask it through Ship and IsShared.
class ShipResearchMainUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override { InitData(); }
  void OnUpdate() override;
  void InitData() { mIsChanged = true; }   // all of it is drawn anew, once a frame
  // Has two steps: it ends the lone view if there is one, and otherwise closes the frame.
  void OnClose() override;

  void LetGo();   // of the weapon that is looked at, the view of the ship alone, and the exchange of weapons
  void SetAlone(bool isAlone);             // the ship without anything before her, until the player comes back
  void ChooseWeapon(std::uint32_t slot);   // the camera comes close to it, until it is touched again
  void ChooseStarMap();
  void AskToBreak();
  bool CanShowExclusive() const;
  void ClickExclusive() { mGifts->ClickExclusive(); }

 private:
  // Not kept, so after the frame changes ships the next call already gives the new one. It can be
  // empty, which Draw and the handlers of news test for.
  Ref<AWarship> Ship() const;
  bool IsShared() const;
  void Draw();
  void DrawResearch(const AWarship& ship);
  // Takes the Ref and not the ship, as the panel of figures is handed the Ref itself.
  void DrawFigures(const Ref<AWarship>& ship);
  void DrawSixStars(const AWarship& ship);
  void ActiveOthers(bool isActive);
  void ChooseWeaponFor(std::uint32_t slot);
  void OnWeaponLeft();
  void UpdateAlone();

  void OnClickBuyWarship();
  void OnClickViewProperBtn();
  void OnClickAddToBattle();
  void OnClickFastUpGradeButton();
  void OnClickViewWarshipBt() { SetAlone(false); }
  void OnClickBtnSaveWeapon();
  void OnClickBtnWeaponSuit();
  void OnPressIconBtn(SceneObject& pressed, bool isPressed);
  void OnClickChangeHighWeaponButton();
  void OnClickChangeLowWeaponButton();
  void AddWeaponResult(const Ref<AWeapon>& weapon);
  // Gives WhileShown a method of this class to bind, as mExchange is a member with its own.
  void EndExchange() { mExchange.End(); }
  void OnWarShipBreak();
  void OnReceiveTryDriveCount();
  void OnReceiveGetSixShip();
  void OnReceiveGetSixShipUpdate(const PROTO_NAVALPORT_SHIPYARD::TSM_GET_6STAR_WARSHIP& news);
  // Both kinds of six-star news end here, each after its own test that the ship on show is meant.
  void GoOnWithSixStars(const AWarship& ship);

  Slot<ShipResearchPropertyUI> mShipPreviewProperty{this, "ShipInfoPart"};
  Slot<ShipMarks> mMarks{this, "Marks"};
  Slot<ShipPartsPanel> mParts{this, "BasicPart"};
  Slot<ShipGiftsPanel> mGifts{this, "Gifts"};
  Slot<ShipTools> mTools{this, "ToolGrid"};
  Slot<ShipResearchWeaponController> mWeapons{this, "WeaponPart"};
  // Whether it is visible is state for the whole page: ActiveOthers, DrawFigures and DrawResearch
  // read it, so opening or closing it must be followed by InitData.
  Part<ShipWeaponRankUpLogic> mWeapon{this, "WeaponRankUp"};

  Node mResearchObj{this, "ResearchObj"};
  Child<Sprite> mResearchMoneyType{this, "ResearchGold"};
  Child<Label> mResearchMoneyLabel{this, "ResearchGoldValueLabel"}, mTryDriveLabel{this, "TryDriveLabel"};
  Click mResearchButton{this, "ResearchButton", &ShipResearchMainUILogic::OnClickBuyWarship};
  // Lies under the button in the scene, so it disappears together with it.
  Node mCanResearchSys{this, "ResearchButton/YRLA_fx_ui_yanfa"};
  Click mFastUpGrage{this, "btnFastUpGrade", &ShipResearchMainUILogic::OnClickFastUpGradeButton};
  Node mCanUpgradeEffect{this, "btnFastUpGrade/YRLA_fx_ui_yanfa"};
  // Its value has already changed when the handler runs; the handler puts it back if the change is
  // refused.
  Child<Toggle> mAddToBattle{this, "AddToBattleListButton", &ShipResearchMainUILogic::OnClickAddToBattle};
  Node mSixShipTipsPanel{this, "SixShipTipsPanel"};
  // The first and the last label get their fixed text here; the middle one is written by
  // DrawSixStars with the names of the ships.
  Child<Label> mInheritWeapon{this, "InheritWeapon", "ID_ShipResearch_InheritWeapon"},
      mCanUpgradeShip{this, "CanUpgradeShip"}, mGoShipyard{this, "GoShipyard", "ID_ShipResearch_GoShipyard"};
  Click mViewMaxPropertyBtn{this, "ViewPropertyButton", &ShipResearchMainUILogic::OnClickViewProperBtn};
  Slot<ScoreRankLink> mScoreRank{this, "ShipScoreRank"};
  Slot<ShipSupplies> mSupplies{this, "AreanItemUIListLeft"};

  Node mChangeAllWeaponObj{this, "ChangeAllWeaponObj"};
  Click btnSaveWeapon{this, "btnSaveWeapon", &ShipResearchMainUILogic::OnClickBtnSaveWeapon};
  // Has two uses: a click opens the page of suits, and a press, added in ShowUI, shows
  // mWeaponSuitPanel while it is held.
  Click btnWeaponSuit{this, "btnWeaponSuit", &ShipResearchMainUILogic::OnClickBtnWeaponSuit};
  Click mChangeHighWeaponButton{this, "ChangeHighWeaponButton",
                                &ShipResearchMainUILogic::OnClickChangeHighWeaponButton};
  Click mChangeLowWeaponButton{this, "ChangeLowWeaponButton", &ShipResearchMainUILogic::OnClickChangeLowWeaponButton};
  Node mWeaponSuitPanel{this, "WeaponSuitPanel"};
  Child<Label> mWeaponSuitName{this, "WeaponSuitName"}, mWeaponSuitCapatity{this, "WeaponSuitCapatity"};

  Node mLOGO{this, "LOGO"};
  Child<Label> mLogoShipName{this, "LogoShipName"};
  Click mViewButtonBt{this, "ViewButtonBt", &ShipResearchMainUILogic::OnClickViewWarshipBt};
  // Runs a free function, not a method of the page, and is shown if sharing is possible at all.
  Click mSNSShareButton1{this, "SNSShareButton1", ShareShip, "ID_Share"};

  Part<ShipBreakDialog> mShipBreakDialog{this, "ShipBreakDialog"};
  Part<StarMapEquipPlane> mStarMapEquipPlane{this, "StarMapPlane"};

  // News that asks for nothing but a new drawing. Several in one frame still lead to one Draw.
  WhileShown mChanges{this,
                      &ShipResearchMainUILogic::InitData,
                      OnDelegateReceiveWarShipUpdate,
                      OnDelegateReceiveWeaponListUpdate,
                      OnDelegateWarshipIncreaseProperty,
                      OnDelegateReceiveExtraUpUpdate,
                      OnPortWorksChanged,
                      OnReceiveHandleWeaponChangeCannonBallDelegate,
                      OnReceiveHandleWeaponSlotOpenDelegate};
  // Kept apart from mChanges because the handler needs the weapon, for its effect and for the
  // exchange.
  WhileShown mMounted{this, &ShipResearchMainUILogic::AddWeaponResult, OnDelegateReceiveEquipSlotAddWeaponResult};
  // After an error the exchange would wait for a mounting that does not come, so it is ended here.
  WhileShown mUnanswered{this, &ShipResearchMainUILogic::EndExchange, OnDelegateReceiveWarShipError,
                         OnReceiveDepotServerEndNext};
  WhileShown mBroken{this, &ShipResearchMainUILogic::OnWarShipBreak, OnDelegateReceiveWarShipBreak};
  WhileShown mRisen{this, &ShipResearchMainUILogic::OnReceiveGetSixShip, OnDelegateReceiveGetSixShip};
  WhileShown mMade{this, &ShipResearchMainUILogic::OnReceiveGetSixShipUpdate, OnDelegateReceiveGetSixShipUpdate};
  WhileShown mDrives{this, &ShipResearchMainUILogic::OnReceiveTryDriveCount, OnDelegateReceiveTryDriveCount};

  // Begun by the high and low buttons, moved on by AddWeaponResult, and ended by LetGo or by
  // mUnanswered.
  WeaponExchange mExchange;
  // OnUpdate clears the first just before it draws; Draw clears the second, so a preview lasts
  // until the next full drawing.
  bool mIsChanged = false, mBoolViewStatus = false;   // the second: figures at her highest rank
  // Written in SetAlone and nowhere else, so that the head, the notices and the panels change
  // along with it.
  bool VipAllShip = false;                            // she is shown alone
  // Moved on while a finger is down; UpdateAlone measures the fading of the way back from it.
  double mTouchedAt = 0;                              // then, on the clock
};
