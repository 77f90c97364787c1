// What each place in the festival's rankings wins.
#include "core/text/durations.h"
#include "data/global/carnival/festival_rules.h"
#include "data/global/items/cost.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "events/festival/FestivalTab.h"
#include "tables/StdFestivalPVE.h"
#include "tables/StdFestivalPVERank.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

// The tabs aren't fixed: the ranking table itself says which modes have prizes. The chosen tab
// then picks the rows that become bands.
class SpringFestivalPVERankingRewardUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct Band : GUIGridCell {
    void Show(const StdFestivalPVERank& row);
    Child<Label> mName{this, "NameLabel"};
    GUIGrid<SimpleItemBase> mRewards{this, "RewardGrid", "RewardItem"};
    Node mFirst{this, "BG1"}, mSecond{this, "BG2"}, mOthers{this, "BG3"};
  };
  // The index can be ignored because ReloadDatas asks mTabs for the current tab.
  void OnTab(int) { ReloadDatas(); }

  Child<Label> mTitle{this, "TitleName", "ID_FestivalPve_RankingReward"}, mEnd{this, "EndTime"};
  TagUI<FestivalTab> mTabs{this, "ToggleGird", &SpringFestivalPVERankingRewardUILogic::OnTab, "ToggleMember"};
  GUIGrid<Band> mBands{this, "RankingRewardGrid", "Member"};
  Click mClose{this, "CloseButton", &SpringFestivalPVERankingRewardUILogic::Close};
};
const TemplateOf<SpringFestivalPVERankingRewardUILogic> kTemplate{"SpringFestivalPVERankingReward"};

void SpringFestivalPVERankingRewardUILogic::ReloadDatas() {
  mEnd->text = Localise("ID_WebShopActiveTimeNotice", GameUtil::FormatTimeToStr(EndOfFestival(), TimeFormat::YMDHMS));
  // The order of this list ties tabs and prizes together, since tab i stands for modes[i] both in
  // the labels and in the search for rows below.
  List<int> modes;   // that have a ranking
  for (const auto& row : EveryRow<StdFestivalPVERank>())
    if (!modes.Contains(row->FestivalPVEid)) modes.push_back(row->FestivalPVEid);
  mTabs.Fill(modes.size(), [&](FestivalTab& tab, int i) {
    const auto mode = FindMetaData<StdFestivalPVE>(modes[std::size_t(i)]);
    // A mode without a row of its own still gets a tab, with a blank label. Leaving it out would
    // shift the tabs after it against modes.
    tab.mLabel->text = mode ? ToText(mode->PveRank) : "";
  });
  // With no modes there is nothing to index, so the list of rows is empty and no band is shown.
  const auto rows = modes.empty()
                        ? List<Row<StdFestivalPVERank>>()
                        : RowsWhere(&StdFestivalPVERank::FestivalPVEid, modes[std::size_t(mTabs.CurTagIndex())]);
  mBands.Fill(rows.size(), [&](Band& band, int i) { band.Show(*rows[std::size_t(i)]); });
}
void SpringFestivalPVERankingRewardUILogic::Band::Show(const StdFestivalPVERank& row) {
  // Equal bounds give the text for a single place. RankMax 4 and RankMin 10 give the text for a
  // range, with 4 as its first number.
  const std::string places = row.RankMax == row.RankMin ? Localise("ID_FestivalPve_Ranka", row.RankMax)
                                                        : Localise("ID_FestivalPve_Rankab", row.RankMax, row.RankMin);
  mName->text = Format("[{0}]{1}[-]", row.RankColour, places);
  // The background goes by the band's position in the grid, not by its ranks. The first two have
  // their own, and all from the third on share one, so the order of the table's rows matters.
  mFirst.SetActive(Index() == 0);
  mSecond.SetActive(Index() == 1);
  mOthers.SetActive(Index() > 1);
  const List<std::pair<int, int>> prizes{{row.RankRewardItem1, row.RankRewardItem1Count},
                                         {row.RankRewardItem2, row.RankRewardItem2Count},
                                         {row.RankRewardItem3, row.RankRewardItem3Count},
                                         {row.RankRewardItem4, row.RankRewardItem4Count},
                                         {row.RankRewardItem5, row.RankRewardItem5Count}};
  // The first item id below 1 ends the prizes. Ids 5, 7, 0, 9, 0 show two cells, and the 9 after
  // the gap is not reached. With all five filled, find_if returns the end and five are shown.
  const auto end = std::ranges::find_if(prizes, [](auto& prize) { return prize.first < 1; });
  mRewards.Fill(std::size_t(end - prizes.begin()), [&](SimpleItemBase& cell, int i) {
    const auto& [item, count] = prizes[std::size_t(i)];
    // A count of 0 or less leaves the item without a number.
    cell.UpdateData(std::uint32_t(item), count > 0 ? ToText(count) : "");
  });
}
