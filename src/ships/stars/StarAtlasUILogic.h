// One star map: the places for its cards, its level, and what all of it gives. `StarAtlasUILogic::OpenUI(mapId, 1)`
// from anywhere, 0 from the sky.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "ships/stars/PnlCardInfo.h"
#include "ships/stars/PnlMapPropertyInfo.h"
#include "ships/stars/PnlScardChange.h"
#include "ships/stars/PnlStarCard.h"
#include "ships/stars/PnlStarMapUpLevel.h"
#include "ships/stars/PnlSuits.h"
#include "ships/stars/StarSky.h"
#include "ships/stars/StarTabs.h"
#include "ui/cells/currency_bars.h"

// Declares a screen that shows one star map at a time and lets the player step to another one. The
// arrow buttons go through GoBy with -1 or 1, a swipe is summed in mSwiped until the finger lifts,
// and the passage between two maps is a Routine held in mChange. Panels for cards, suits,
// properties and levelling are Parts of this screen, and they reach it through the few public
// methods. While the screen is shown, received star map messages call OnInlay, ReturnToMap, OnLock
// and OnLevel.
class StarAtlasUILogic : public Screen {
 public:
  static void OpenUI(std::uint32_t starAtlasId, int openType);   // 0: the last map of the rules

  void LoadResource() override;
  void OnOpen(const Any& param) override;   // the map's id
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

  std::uint32_t StarAtlasId() const { return mStarAtlasId; }
  // Both tests are needed: mChange is empty before the first change, and a routine that has ended
  // can still be held in it afterwards.
  bool IsChanging() const { return bool(mChange) && !mChange->IsOver(); }   // from one map to the next
  bool AreSuitsShown() const { return mPnlSuits->IsVisible(); }
  void OpenPnlScardInfo(std::uint32_t slotId, int slotType);   // of an empty place: what fits it
  void OpenPnlScardChange(int cardType, std::uint32_t slotId);
  void OnSidePanel();   // one came or went
  // Hands the list on to this screen's own bar, so that a panel can choose the currencies without
  // access to the private member.
  void SetAllCurrency(const List<int>& items) { mPlayerGoldDiamond->SetAllCurrency(items); }

 private:
  struct StarAtlasTabItem : GUIGridCell {
    void OnClick();
    // The path "." binds the toggle to the cell's own object, not to a child of it.
    Child<Toggle> mToggle{this, ".", &StarAtlasTabItem::OnClick};
    Child<Label> mLblName{this, "LblName"};
    std::uint32_t id = 0;
  };
  struct SuitButton : GUIGridCell {
    void OnClick();
    Child<Label> mCount{this, "Count"};
    Click mTouch{this, ".", &SuitButton::OnClick};
    int suit = 0;
  };
  Routine ShowMapNextMapTween(std::uint32_t id);
  void ChangeTo(std::uint32_t id);
  void LightTab(std::uint32_t id);
  void EndChange();
  void ReturnToMap();   // what lay over it is closed
  void SetStarAtlasInfo(std::uint32_t id);
  void SetMapLevel();
  void GoBy(int step);
  Routine Breathe();

  void OnBtnHelpClick();
  void OnBtnOneKeyRemoveClick();
  void RemoveAll();
  void OnBtnUpLevelClick();
  void OnBtnUpLevelReset();
  void OnBtnShowPropertyClick();
  void ClickBtnSaveProject();
  // The two arrows differ only in the sign of the step: -1 for the left one, 1 for the right one.
  void OnBtnLeftMapClick() { GoBy(-1); }
  void OnBtnRightMapClick() { GoBy(1); }
  // Only adds up the movement, so no map changes while the finger is still down. Moves of -30, -50
  // and 10 along x leave -70 for OnSwipeEnd to judge.
  void OnSwipe(SceneObject&, glm::vec2 by) { mSwiped += by; }
  void OnSwipeEnd(SceneObject&);

  void OnInlay(const PROTO_STARMAP::TSM_STARMAP_STARCARD_INLAY& msg);
  void OnLock();
  void OnLevel();

  Slot<StarTabs> mTabs{this, "TypeGrid"};
  Slot<NewPlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Child<StarSky> mSky{this, "Sky"};
  Child<Label> mLblTitle{this, "LblTitle"}, mLblLevel{this, "LblLevel"}, mLblMapDes{this, "LblMapDes"};
  GUIGrid<StarAtlasTabItem> mStarAtlasTabItemList{this, "Grid", "Item"};
  Node mInfo{this, "Info"}, mPnlStarsMapBG{this, "PnlStarsMapBG"}, mTwelveIcon{this, "TexAtlasTwelveIcon"},
      mScale{this, "TexAtlasScale"};
  Child<Texture> mTexMapFlag{this, "TexMapFlag"};
  Slot<SuitButton> mSuits[4]{{this, "BtnSuit1"}, {this, "BtnSuit2"}, {this, "BtnSuit3"}, {this, "BtnSuit4"}};
  Part<PnlStarCard> mPnlStarCard{this, "PnlStars"};
  Part<PnlSuits> mPnlSuits{this, "PnlSuits"};
  Part<PnlMapPropertyInfo> mPnlMapPropertyInfo{this, "PnlMapPropertyInfo"};
  Part<PnlCardInfo> mPnlScardInfo{this, "PnlScardInfo"};
  Part<PnlScardChange> mPnlScardChange{this, "PnlScardChange"};
  Part<PnlStarMapUpLevel> mPnlStarMapUpLevel{this, "PnlMapUpLevel"};
  Click mBtnClose{this, "CloseButton", &StarAtlasUILogic::Close};
  Click mBtnFrameHelp{this, "BtnFrameHelp", &StarAtlasUILogic::OnBtnHelpClick};
  Click mBtnUpLevel{this, "BtnUpLevel", &StarAtlasUILogic::OnBtnUpLevelClick, "ID_LevelUp"};
  Click mBtnUpLevelReset{this, "BtnUpLevelReset", &StarAtlasUILogic::OnBtnUpLevelReset, "ID_Reset1"};
  Click mBtnShowProperty{this, "BtnShowProperty", &StarAtlasUILogic::OnBtnShowPropertyClick,
                         "ID_StarMap_CardInfo_LblPropTitle"};
  Click mBtnOneKeyRemove{this, "BtnOneKeyRemove", &StarAtlasUILogic::OnBtnOneKeyRemoveClick,
                         "ID_StarAtlasInlay_OneKeyRemove"};
  Click mBtnSaveProject{this, "BtnSaveProject", &StarAtlasUILogic::ClickBtnSaveProject, "ID_StarCardSave_Title"};
  Click mBtnLeftMap{this, "BtnLeftMap", &StarAtlasUILogic::OnBtnLeftMapClick};
  Click mBtnRightMap{this, "BtnRightMap", &StarAtlasUILogic::OnBtnRightMapClick};
  WhileShown mInlays{this, &StarAtlasUILogic::OnInlay, OnReceiveStarCardInlay};
  // A card taken out needs no handler of its own: ReturnToMap closes the panels above the map,
  // while the three other messages have their own methods.
  WhileShown mDemounts{this, &StarAtlasUILogic::ReturnToMap, OnReceiveStarCardDemount};
  WhileShown mLocks{this, &StarAtlasUILogic::OnLock, OnReceiveStarCardLock};
  WhileShown mLevels{this, &StarAtlasUILogic::OnLevel, OnReceiveStarMapUpdatal};

  // Belongs to the class and not to a screen object, so the static OpenUI can reach it without
  // one, and its value outlasts any closing of the screen.
  static inline int mOpenType = 0;
  // Two ids, because during a change the map that leaves and the map that comes are different
  // ones.
  std::uint32_t mStarAtlasId = 0, mNextStarAtlasId = 0;
  // Optional because neither routine exists until it is first started; test them before use, as
  // IsChanging does.
  std::optional<Routine> mChange, mBreath;
  glm::vec2 mSwiped{0};   // units since the finger went down
};
