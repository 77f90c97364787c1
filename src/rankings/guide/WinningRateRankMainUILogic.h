// Which ships win most, three of each type, and how their captains fit them out. All of it comes from the rules.
#pragma once
#include "profile/TitlePlate.h"
#include "rankings/guide/build_cells.h"
#include "ships/paints/PaintFacts.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Holds a guide to the winning ships as one screen with four views. The chosen ship is not stored
// but follows from the type tag and mRanking, while mView says what is told of her. In Ranks the
// card stands among the other winners with her role and partners. The remaining views show her
// build, where a tapped tile calls ShowDetail and opens the panel of its kind.
class WinningRateRankMainUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void ShowDetail(int index);   // of the list that is shown

 private:
  // Ranks is the start and where the return button leads; Detail alone needs mShown and
  // mShownKind.
  enum View { Ranks, ShipInfo, Commander, Detail };
  // The values are the tag indices of mKinds, so a new kind needs its caption at the same place in
  // ReloadDatas.
  enum Kind { Crew, Paints, Weapons, Fittings };
  struct Tag : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"};
  };
  // What the large card and the three small cells have in common, so that one Show fills either.
  struct Winner : GUIGridCell {
    void Show(WinningRateRow row, int ranking);
    Slot<ShipFace> mFace{this, "."};
    Child<Sprite> mHard{this, "Hard"};
    Child<Label> mWinningRate{this, "WinningRate"};
  };
  struct TopThree : Winner {   // one of the two that aren't chosen
    void OnClickItem();
    Click mTouch{this, ".", &TopThree::OnClickItem};
    // Counted from 1; ShowCard sets it before the cell can be seen, so a tap doesn't pass on the
    // 0.
    int mRanking = 0;
  };
  struct Partner : GUIGridCell {
    Slot<ShipFace> mFace{this, "."};
    Child<Label> mTeamwork{this, "Teamwork"};
  };
  WinningRateRow Ship() const;   // none: there is none of that type
  void OnShipType(int index);
  void OnKind(int index);
  // Changes the view and drops the chosen tile.
  void Go(View view);
  void OnReturn() { Go(Ranks); }
  void OnShipInfo() { Go(ShipInfo); }
  void OnCommander() { Go(Commander); }
  void OnGetShip();
  void ShowCard();
  void ShowOverview(WinningRateRow row);
  void ShowBuild(WinningRateRow row);
  void ShowChosen(WinningRateRow row);
  void ShowButtons(WinningRateRow row);

  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Click mCloseButton{this, "CloseButton", &WinningRateRankMainUILogic::OnClose};
  TagUI<Tag> mShipTypes{this, "ShipTypeTagGrid", &WinningRateRankMainUILogic::OnShipType, "ShipTypeTagItem"};
  Node mShipTypeTags{this, "ShipTypeTags"};

  // The ship in the middle
  Slot<Winner> mCard{this, "C_ShipInfo"};
  Child<Sprite> mPlace{this, "C_ShipInfo/Rank"};
  // Cell i belongs to place i + 1 for good. The one whose place is chosen is hidden, as mCard
  // shows that ship.
  Slot<TopThree> mTopThree[3]{{this, "One"}, {this, "Two"}, {this, "Three"}};
  Click mShipDesc{this, "ShipDesc", &WinningRateRankMainUILogic::OnShipInfo};
  Child<Label> mDesc{this, "ShipDesc/Desc"};

  // Her role, her partners, and her captain's title
  Node mConfig{this, "L_ShipConfig"}, mPartners{this, "PartnerShip"}, mTitle{this, "RoleTitle"};
  // In the order of the ratings in ShowOverview, which pairs them by index.
  Child<Sprite> mRatings[4]{{this, "WeaponRange/Progress"},
                            {this, "WeaponArmor/Progress"},
                            {this, "Maneuver/Progress"},
                            {this, "Antiaircraft/Progress"}};
  BuildLines mConfigLines{this, "ConfigGrid", "ConfigItem"};
  GUIGrid<Partner> mPartnerShips{this, "PartnerShipGrid", "PartnerShipItem"};
  Slot<TitlePlate> mTitlePlate{this, "RoleTitle/Plate"};

  // Her build
  Node mInfo{this, "L_ShipInfo"}, mBuild{this, "Build"};
  BuildLines mInfoLines{this, "InfoGrid", "InfoItem"};
  Click mCommander{this, "Commander", &WinningRateRankMainUILogic::OnCommander};
  Child<Label> mCommanderName{this, "CommanderName"}, mCommanderLevel{this, "LevelNumber"};
  Child<Texture> mCommanderIcon{this, "CommanderIcon"};
  Child<Sprite> mCommanderFrame{this, "CommanderQuality"};
  TagUI<Tag> mKinds{this, "TagGrid", &WinningRateRankMainUILogic::OnKind, "TagItem"};
  // Crew, weapons and parts take turns in mItems; paints have a grid of their own, and one of the
  // two is active at a time.
  GUIGrid<BuildItem> mItems{this, "BuildGrid", "BuildItem"}, mPaints{this, "PaintGrid", "PaintItem"};
  Slot<CrewDetail> mCrewDetail{this, "L_ShipMembers"};
  Slot<WeaponDetail> mWeaponDetail{this, "L_ShipWeapons"};
  Slot<FittingDetail> mFittingDetail{this, "L_ShipFitting"};
  Node mPaintDetail{this, "L_ShipPaintNew"};
  Slot<PaintFacts> mPaintFacts{this, "L_ShipPaintNew/Facts"};

  Click mReturnButton{this, "ReturnButton", &WinningRateRankMainUILogic::OnReturn};
  Click mShipInfoButton{this, "ShipInfoButton", &WinningRateRankMainUILogic::OnShipInfo};
  Click mGetShipButton{this, "GetShipButton", &WinningRateRankMainUILogic::OnGetShip};

  // These four, with the current tags, are all that a reload draws from; change them first, then
  // call ReloadDatas.
  View mView = Ranks;
  int mRanking = 1, mShown = 0;   // the chosen ship; the chosen thing of her build,
  Kind mShownKind = Crew;         // which stays in view while another list is looked through
};
