// The peak season's lists: over all, by type of ship, and a timed one; of this season and the last.
#pragma once
#include <map>

#include "rankings/rank_lists.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

class RankUIBase;

class NewPeakBattleRankUILogic : public Screen {
 public:
  NewPeakBattleRankUILogic();
  ~NewPeakBattleRankUILogic() override;
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Tag : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"};
  };
  struct PeakList;   // a list with its page
  int ChosenType() const;
  PeakList& ListOf(int type);
  void OnTag(int index);
  void OnSeason(int index);
  void OnHelp();
  void OnRewards();

  Click mClose{this, "btnClose", &NewPeakBattleRankUILogic::Close};
  Click mHelp{this, "btnHelp", &NewPeakBattleRankUILogic::OnHelp};
  Click mRewards{this, "btnRankReWard", &NewPeakBattleRankUILogic::OnRewards, "ID_NewPeakBattleRank_Reward"};
  TagUI<Tag> mTags{this, "TagGrid", &NewPeakBattleRankUILogic::OnTag, "TagButton"};
  TagUI<Tag> mSeasons{this, "goSeasons", &NewPeakBattleRankUILogic::OnSeason, "SeasonButton"};
  Node mPages{this, "goSubRank"};
  std::map<int, std::unique_ptr<PeakList>> mLists;   // by type
  const RankUIBase* mShown = nullptr;
};
