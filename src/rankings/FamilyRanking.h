// Rankings that stand by themselves: the lists of one family, a tab for each.
#pragma once
#include <map>

#include "rankings/rank_lists.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

class RankUIBase;

class FamilyRanking : public Screen {
 public:
  ~FamilyRanking() override;
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 protected:
  explicit FamilyRanking(RankFamily family);

 private:
  struct Tag : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"};
  };
  void OnList(int) { ReloadDatas(); }

  const RankFamily mFamily;
  Click mClose{this, "CloseButton", &FamilyRanking::Close};
  Node mListBar{this, "Lists"}, mPagesRoot{this, "Pages"};
  TagUI<Tag> mLists{this, "ListGrid", &FamilyRanking::OnList, "Tag"};
  std::map<const RankList*, std::unique_ptr<RankUIBase>> mPages;
  const RankUIBase* mShown = nullptr;
};

class FlowerEggCollectRankUILogic : public FamilyRanking {   // who was given most flowers, and most slippers
 public:
  FlowerEggCollectRankUILogic() : FamilyRanking(T_Presents_ID) {}
};
class NewBattlePeaksRankUILogic : public FamilyRanking {   // the race of single captains
 public:
  NewBattlePeaksRankUILogic() : FamilyRanking(T_Race_ID) {}
};
