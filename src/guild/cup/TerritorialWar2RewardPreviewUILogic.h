// What the cup pays: to each fleet by her place, and to her captains for each round.
#pragma once
#include "ui/cells/SimpleItemBase.h"
#include "ui/common/PopUp.h"
#include "ui/lists/TagUI.h"

class TerritorialWar2RewardPreviewUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  using Prizes = GUIGrid<SimpleItemBase>;
  struct TW2FleetRewardsItem : GUIGridCell {
    // Ties the press to mGlory here, apart from ShowPlaces, which runs again on reloads.
    void Init() override;
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Label> mPlace{this, "RankRewardsLabel"};
    Prizes mPrizes{this, "TaskItemGrid", "TaskContentItem"};
    Node mGlory{this, "CubMatchBuff"};   // the champions' own; explained while it is held
  };
  // One round with both outcomes side by side; the two grids use the same item template.
  struct PersonallItem : GUIGridCell {
    Child<Label> mRound{this, "RankRewardsLabel"};
    Prizes mWon{this, "Won", "TaskContentItem"}, mLost{this, "Lost", "TaskContentItem"};
  };
  // The index isn't needed, as ReloadDatas asks mTabs for the current one.
  void OnTab(int) { ReloadDatas(); }
  void ShowPlaces();
  void ShowRounds();

  // The title and the heads have fixed texts, but mDesc gets its text on each reload because it
  // differs by page.
  Child<Label> mTitle{this, "TitleLabel", "ID_Tw2RewardPreviewTitle"}, mDesc{this, "Desc"},
      mHeads[2]{{this, "lblWin", "ID_TerritorialWarPersonallReward_win"},
                {this, "lbLost", "ID_TerritorialWarPersonallReward_lost"}};
  TagUI<LabelledTag> mTabs{this, "Tabs", &TerritorialWar2RewardPreviewUILogic::OnTab};
  // ReloadDatas switches both together, so exactly one page is shown. The grid of the hidden one
  // isn't filled until its tab is chosen.
  Node mFleetPage{this, "RewardsScrollPanel"}, mOwnPage{this, "PersonallRewardPanel"};
  GUIGrid<TW2FleetRewardsItem> mPlaces{this, "RewardsGrid", "RewardsItem"};
  GUIGrid<PersonallItem> mRounds{this, "PersonallRewardsGrid", "PersonallRewardsItem"};
  Click mClose{this, "RewardCloseButton", &TerritorialWar2RewardPreviewUILogic::OnClose};
};
