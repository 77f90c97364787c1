// The lobby: the player's ship at the quay, who the player is, and the way to everything else.
#pragma once
#include "core/doors/notice_board.h"
#include "handlers/activities/activities.h"
#include "handlers/player/settings.h"
#include "lobby/BuffStrip.h"
#include "lobby/ChatLine.h"
#include "lobby/ChosenShip.h"
#include "lobby/ShipCollection.h"
#include "lobby/SideColumn.h"
#include "lobby/TaskPromptingUILogic.h"
#include "lobby/festival/ColorEgg.h"
#include "lobby/festival/FestivalLook.h"
#include "lobby/login_pop_ups.h"
#include "lobby/offers/DepotMainUIActivityBox.h"
#include "lobby/offers/MondayShopBar.h"
#include "lobby/offers/WelfareCards.h"
#include "lobby/ship_strip/ShipSelectUILogic.h"
#include "ui/cells/CiclePage.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/common/purchases/QuickUseItemUILogic.h"
#include "ui/framework/screen.h"
#include "ui/notices/InviteNotice.h"

// Binds the lobby's named nodes to members and holds the state that outlasts a frame. Larger
// pieces such as ChosenShip and ChatLine draw themselves, while the screen decides when they are
// refreshed and when they count as covered. The events bound here do little by themselves: one
// raises a flag for a later pass, the other passes the notice on.
struct LobbyEntry;

class DepotMainUILogic : public Screen {
 public:
  DepotMainUILogic();
  ~DepotMainUILogic() override;
  bool IsBaseUI() const override { return true; }
  bool IsMainUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;
  void LiBaoButtonPlayTX();   // folds the further buttons: a pack that covered them was closed
  bool IsQuiet() const;       // nothing lies over it, is on its way, or speaks
  bool IsTellingOfShips() const { return mCollection->IsShown(); }

 private:
  // Only named here. The list below holds it by pointer, which is why the destructor is declared
  // here and written where the type is complete.
  struct EntryButton;
  void ShowRole();
  void ShowExperience();
  void ShowEntries();
  void ShowMore();
  void ShowBanner();
  void ShowEffects();
  void ShowTaskChainTip();
  void StartGuide();
  // This may be called at any moment of a visit, since StartGuide looks at the flag only on its
  // next pass.
  void OnProgress() { mIsGuideDue = true; }   // another device may have begun a tour
  void UpdateInTeam();
  void QuickFunction();
  bool IsOnTop() const;

  void OnClickEntry(const EntryButton& button);
  void OnClickSwitchButton();
  void OnClickTaskChainTips();
  void OnVisibleTriggerPlayerShipUI();
  void OnReceiveActivityNotice() { NoticeLogic(); }

  // Why a button is locked, beside it.
  void ToggleUnlockTips(const EntryButton& button, const std::string& text);
  // Has to run each frame, because it finds the start of a touch by comparing with the frame
  // before.
  void HideUnlockTipsOnTouch();
  // Clears the pointer and hides the bubble together, so that neither tells of a lock without the
  // other.
  void ForgetUnlockTips();

  Child<Label> mUserName{this, "UserNameLabel"}, mRankName{this, "RankName"};
  Child<Sprite> mLevelSprint{this, "Level"}, mVIPIcon{this, "VIPButton/Sprite"};
  Child<Texture> mRankTexture{this, "Rank"}, mHeadTexture{this, "HeadTexture"};
  Node mVipEffect{this, "YRLA_fx_ui_MainFrame_tequan"};
  Node mRankOb{this, "JunGangExp"};
  Child<Label> mJGTitle{this, "JunGangExp/Title"};
  Child<ProgressBar> mExpProgressBar{this, "JunGangExp/ExpProgressBar"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Slot<ChosenShip> mChosenShip{this, "PlayerShips"};
  Part<ShipSelectUILogic> mShipSelectLogic{this, "ShipStrip"};
  Click mShowUserShip{this, "ShowUserShipButton", &DepotMainUILogic::OnVisibleTriggerPlayerShipUI};
  Slot<BuffStrip> mBuffs{this, "Buffs"};
  Slot<WelfareCards> mCards{this, "WelfareCards"};
  Slot<CiclePage> mCiclePage{this, "ZhouQiActivity"};   // events that take turns; they are entries like the others
  Slot<MondayShopBar> mMondayShop{this, "ShopMonday"};
  Slot<DepotMainUIActivityBox> mActivityBox{this, "ActivityBoxPrompting"};
  Slot<SideColumn> mSideColumn{this, "."};
  Slot<ChatLine> mChat{this, "QuickChat"};
  Slot<ShipCollection> mCollection{this, "ShipCollectObject"};
  Slot<ColorEgg> mColorEgg{this, "ColorEgg"};
  // The same node as that of mColorEgg. The slot runs the egg's own logic, and this one lets
  // OnUpdate hide the egg while a menu is open or a task leads the player.
  Node mEgg{this, "ColorEgg"};
  Slot<FestivalLook> mFestival{this, "NewYearBase"};
  Part<TaskPromptingUILogic> mTaskPrompting{this, "TaskPrompting"};
  Part<QuickUseItemUILogic> mQuickUse{this, "QuickUseItemUI"};
  Slot<InviteNotice> mInviteNotice{this, "InviteProintPanel"};
  Child<Label> mPlayButtonLabel{this, "PlayButtonLabel"}, mInTeamLabel{this, "InTeamLabel"};
  Node mPlayName{this, "PlayButton/Label"};

  // The first two are grids of their own. The third holds groups with a grid in each, which
  // ArrangeGroups stacks and measures.
  Node mOffset{this, "Offset"}, mOffset1{this, "Offset1"}, mOffset2{this, "Offset2"};
  Node mMorePanel{this, "MorePanel"}, mSwitchRedPoint{this, "SwitchButton/RedPoint"};
  // Its height follows what ArrangeGroups returns, edges included.
  Child<Sprite> mMoreGround{this, "MoreGround"};
  Click mSwitchButton{this, "SwitchButton", &DepotMainUILogic::OnClickSwitchButton, "ID_More"};
  Node mPlayButtonEffect{this, "PlayButton/Effect"}, mPeriodEffect{this, "PeriodButton/Effect"};
  Node mSLGShipEffects{this, "ShipEffects"}, mSLGFlickerEffects{this, "FlickerEffects"};
  Click mTaskChainTips{this, "TaskChainTips", &DepotMainUILogic::OnClickTaskChainTips};
  Child<Label> mTaskChainTipsText{this, "TaskChainTips/Text"};
  // Whether a button lies below mBottomButtons decides how its lock is explained: with the bubble
  // there, with a toast elsewhere.
  Node mBottomButtons{this, "BottomButtons"}, mUnlockNote{this, "UnlockNote"};
  Child<Label> mUnlockNoteNote{this, "UnlockNote/Note"};
  WhileShown mProgress{this, &DepotMainUILogic::OnProgress, OnReceiveServerSettings2};
  WhileShown mNotices{this, &DepotMainUILogic::OnReceiveActivityNotice, DelegateOnReceiveActivityNotice};

  List<std::unique_ptr<EntryButton>> mEntries;   // one for each of LobbyEntries() that has a node
  // It points to a button that mEntries owns. The list is filled once, in the constructor; whoever
  // rebuilds it later has to clear this pointer first.
  const EntryButton* mExplained = nullptr;       // whose lock the bubble explains; none: there is no bubble
  // Whether a finger was down when the last frame looked.
  bool mIsTouched = false;
  // The number of pages at the last layout. Starting at 0, it makes the first page count as a
  // change.
  int mBannerPages = 0;
  bool mIsGuideDue = false;   // since the screen came up
  // Counts the slow passes of OnUpdate since ShowUI, so it is close to seconds but not exact.
  int mShownSeconds = 0;
  // Kept from visit to visit, unlike the count above.
  bool mHasLookedRound = false;
  float RefreshTime = 0;   // seconds until the buttons are asked again
};
