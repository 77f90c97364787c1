// What the places of a ranking bring: policies for the best countries, goods for the best members of one.
#pragma once
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"

struct StdSLGRankingReward;

class AllianceAwardsShowUILogic : public Screen {
 public:
  // The values are compared with the table's SLGRankingStdID as they are, so they must stay equal
  // to the ids used there.
  enum Ranking { Members = 1000, Countries = 2000 };   // SLGRankingStdID
  // Draws nothing by itself; the new ranking shows with the next ReloadDatas.
  void SetRanking(Ranking ranking) { mRanking = ranking; }
  void ReloadDatas() override;
  void OnClose() override;

 private:
  // One cell for both kinds of reward: SetItem and SetRewardPolicy each hide the parts of the
  // other.
  struct Award : ItemCell {
    Award();
    void SetItem(int item, int count);
    void SetRewardPolicy(int policy, int limit);
    Child<Sprite> mPolicyIcon{this, "UISLG"};
    Node mLimitTimes{this, "LimitTimes"};
  };
  struct Place : GUIGridCell {
    void Show(const Row<StdSLGRankingReward>& row, Ranking ranking);
    Child<Sprite> mTexture{this, "Texture"};
    Child<Label> mLabel{this, "Label"};
    GUIGrid<Award> mAwards{this, "ItemGrid", "AwardsItem"};
  };
  Child<Label> mTitle{this, "Title", "ID_SLG_paihangbang001"}, mHelp{this, "Help", "ID_SLG_paihangbang002"};
  GUIGrid<Place> mPlaces{this, "Grid", "Awards"};
  Click mGround{this, "Blackground", &AllianceAwardsShowUILogic::OnClose};
  // Holds until SetRanking is called; the country's screen sets Members before it pushes this
  // panel.
  Ranking mRanking = Countries;
};
