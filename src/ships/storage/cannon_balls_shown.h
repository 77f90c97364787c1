// What the ammunition screens of the storage share: which kinds are listed, and how one kind is shown.
#pragma once
#include "ui/framework/screen.h"

struct StdCannonBall;

struct CannonBallStack {
  int ballId;
  std::uint32_t count;   // at most as many as one cell holds
};
// What the player holds, by id. It fits the search of the storage, one type (below 1: all) and one of the stars, if any
// are named; kinds with other stars than 3, 4 and 5 always do.
List<CannonBallStack> GetCannonBallStacks(int ballType, const List<int>& stars = {3, 4, 5});

// One property of a kind: "Damage +30".
struct CannonBallPropertyCell : GUIGridCell {
  Child<Label> mPropertyLabel{this, "PropertyLabel"}, mValueLabel{this, "ValueLabel"};
};
using CannonBallProperties = GUIGrid<CannonBallPropertyCell>;
void ShowProperties(CannonBallProperties& grid, const Row<StdCannonBall>& ball);   // none: an empty list

// All about one kind: what the player reads before doing something with it.
class CannonBallSummary : public GUIGridCell {
 public:
  void Show(const Row<StdCannonBall>& ball);   // none: it stays as it is

 private:
  Child<Label> mCannonBallName{this, "CannonBallName"}, mCannonBallDesc{this, "CannonBallDesc"};
  Child<Label> mCannonBallLevel{this, "CannonBallLevel"}, mMaxLevelDesc{this, "MaxLevelDesc?", "ID_MaxArrvial"};
  Child<Texture> mCannonBallIconBg{this, "CannonBallIconBg"}, mCannonBallIcon{this, "CannonBallIcon"};
  Child<Sprite> mCannonBallStar{this, "CannonBallStar"}, mCannonBallRankSp{this, "CannonBallRankSp"};
};

// The goods that a kind stands for; held down it explains them.
class CannonBallCell : public GUIGridCell {
 public:
  void Init() override;
  void Show(int ballId, const std::string& count);
  int BallId() const { return mBallId; }

 private:
  void Clear();
  void OnPressIconBtn(SceneObject& pressed, bool isPressed);

  Child<Sprite> mBg{this, "RewardBg"}, mStar{this, "RewardLevel"};
  Child<Label> mName{this, "RewardName"}, mNum{this, "RewardNum"}, mLimitLabel{this, "LimitTimeValue"};
  Child<Texture> mIconBg{this, "RewardIconBg"}, mIcon{this, "RewardIcon"};
  Node mLimitNode{this, "LimitTime"}, mExpSprite{this, "ExpSprite?"};
  int mBallId = 0, mItemId = 0;
};

// The list that drops down to choose a type: `Slot<CannonBallTypeChoice> mType{this, "."};`
class CannonBallTypeChoice : public GUIGridCell {
 public:
  Notification<> onChange;
  bool mAllLast = false;               // the row for all types comes last, and the others backwards
  std::optional<List<int>> mOffered;   // types to choose from; none: all there are

  int Type() const { return mType; }   // below 1: all
  void Choose(int type);
  void ReloadDatas();

 private:
  struct FilterCell : GUIGridCell {
    Child<Label> mLabel{this, "Label"};
    Click mSelf{this, ".", &FilterCell::OnClickCell};
    void OnClickCell() { Owner<CannonBallTypeChoice>().Choose(mType); }
    int mType = -1;
  };
  void OnClickButton() { mGrid.SetActive(!mGrid.IsActive()); }

  Click mButton{this, "BallTypeFilterButton", &CannonBallTypeChoice::OnClickButton};
  GUIGrid<FilterCell> mGrid{this, "BallTypeFilterGrid"};
  int mType = -1;
};
