// All that a raid can bring: for its end, or for each round that one holds out.
#pragma once
#include "data/global/items/cost.h"
#include "guild/GuildDialog.h"
#include "ui/cells/SimpleItemBase.h"

struct StdPVE;

// Which row of StdPVEAward pays the next victory.
int AwardOfRaid(const StdPVE& raid, bool isPassed);

class DuplicateRewardIntroduce : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // the raid
  void ReloadDatas() override;

 private:
  struct Entry {
    std::string name, desc;
    List<CostItem> prizes;   // none: a title
  };
  struct DuplicateRewardItem : GUIGridCell {
    Node mTitle{this, "Title"}, mItem{this, "Item"};
    Child<Label> mRewardTitle{this, "Title"}, mRewardName{this, "RewardName"}, mRewardDesc{this, "RewardDesc"};
    GUIGrid<SimpleItemBase> mPrizes{this, "RewardGrid", "RewardItem"};
  };
  void AddAwards(const StdPVE& raid, bool isPassed);
  void AddRounds(const StdPVE& raid);
  void ShowEntry(DuplicateRewardItem& cell, int row);

  Child<Label> mTitle{this, "IntroduceTitle"};
  GUIGrid<DuplicateRewardItem> mRows{this, "DuceGrid", &DuplicateRewardIntroduce::ShowEntry, "DuceItem"};
  Click mClose{this, "CloseIntroduceButton", &DuplicateRewardIntroduce::OnClose};
  List<Entry> mEntries;
  std::uint32_t mCurSelectDuplicateid = 0;
};
