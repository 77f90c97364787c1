// All prizes of a draw with their odds, and everybody who has won the grand one. Opened with the activity's id.
#include "core/lookups/player_names.h"
#include "core/text/durations.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/records.h"
#include "data/global/ships/casting.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreShow.h"
#include "ui/cells/Common2023Item.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"
using PROTO_LOTTERY_CORE::TOwnerInfo;

// Two tabs over one lottery: the first shows the prizes by quality, the second the winners.
// ReloadDatas fills both windows and the tab decides which one is active, so a switch needs no
// request to the server.
class ActivityDrawRewardUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Item : GUIGridCell {
    Slot<Common2025Item> mItem{this, "goprefabItem"};
    Child<Label> mRate{this, "lblRate"};
  };
  struct Quality : GUIGridCell {
    Child<Label> mTitle{this, "lblTitle"};
    GUIGrid<Item> mItems{this, "listGrdItem", "prefabItem"};
  };
  struct Owner : GUIGridCell {
    Child<Texture> mHead{this, "texHead"};
    Child<Label> mName{this, "lblName"}, mServer{this, "lblServerName"}, mTime{this, "lblTime"};
  };
  // Reads mLottery without a check of its own, so call it after the one in ReloadDatas.
  List<Row<StdLotteryCoreShow>> PrizesOf(int quality) const;
  // The index isn't needed, since ReloadDatas asks mTabs for the current one.
  void OnTab(int) { ReloadDatas(); }

  Row<StdLotteryCore> mLottery;
  TagUI<LabelledTag> mTabs{this, "Tabs", &ActivityDrawRewardUILogic::OnTab, "Tab"};
  Node mShow{this, "winShow"}, mReward{this, "winReward"};
  Child<Label> mGrand{this, "lblDesc1", "ID_ActivityDrawReward_ShowDesc1"}, mAll{this, "lblDesc3"};
  Slot<Common2025Item> mGrandPrize{this, "goprefabItemShow"};
  GUIGrid<Quality> mQualities{this, "winShow/listGrdReward", "prefabRewardShow"};
  GUIGrid<Owner> mOwners{this, "winReward/listGrdReward", "prefabRewardShow"};
  Child<Label> mPlayer{this, "lblPlayerDesc", "ID_ActivityDrawReward_RewardPlayerDesc"},
      mServer{this, "lblServerDesc", "ID_ActivityDrawReward_RewardServerDesc"},
      mTime{this, "lblTimeDesc", "ID_ActivityDrawReward_RewardTimeDesc"};
  Click mClose{this, "btnClose", &ActivityDrawRewardUILogic::Close};
};
const TemplateOf<ActivityDrawRewardUILogic> kTemplate{"ActivitySmallGameFishing/ActivityDrawRewardFrame"};

void ActivityDrawRewardUILogic::OnOpen(const Any& param) {
  // A parameter that isn't an int leaves the lottery of the last opening in place; an unknown
  // activity clears it, and ReloadDatas then stops early.
  if (const int* id = param.TryGet<int>()) {
    const auto activity = Datas<Activities>().GetActivityEntryByActivityId(*id);
    mLottery = activity ? GetStdLotteryCoreGlobel(*activity) : Row<StdLotteryCore>();
  }
  mTabs.SetCurTagIndex(0);
}
List<Row<StdLotteryCoreShow>> ActivityDrawRewardUILogic::PrizesOf(int quality) const {
  return RowsWhere<StdLotteryCoreShow>(
      [&](const StdLotteryCoreShow& row) { return row.LibId == mLottery->ShowLibID && row.Quality == quality; });
}
void ActivityDrawRewardUILogic::ReloadDatas() {
  // The four rows run from quality 6 down to 3, while quality 7 has a cell of its own.
  constexpr int kGrand = 7, kQualities = 4;   // of which the best is 6
  if (!mLottery) return;
  const bool isShow = mTabs.CurTagIndex() == 0;
  // The tabs count from 0 here but from 1 in their text keys.
  mTabs.Fill(
      2, [](LabelledTag& tab, int i) { tab.mLabel->text = Localise(Format("ID_ActivityDrawReward_Tab{0}", i + 1)); });
  mShow.SetActive(isShow);
  mReward.SetActive(!isShow);
  mAll->text = Localise(isShow ? "ID_ActivityDrawReward_ShowDesc3" : "ID_ActivityDrawReward_RewardDesc3");
  const auto grand = PrizesOf(kGrand);
  // Turned off when the lottery has no grand row, so that a prize from an earlier opening can't
  // linger.
  mGrandPrize.SetActive(!grand.empty());
  // The first row of the grand quality is the one shown, even if the table has more.
  if (!grand.empty()) mGrandPrize->UpdateData(std::uint32_t(grand[0]->ItemId), ToText(grand[0]->ItemCnt));

  mQualities.Fill(kQualities, [this](Quality& row, int i) {
    // Row 0 takes quality 6 and the title ending in 0, row 3 takes quality 3 and the title ending
    // in 3.
    const auto prizes = PrizesOf(kGrand - 1 - i);
    row.mTitle->text = Localise(Format("ID_ActivityDrawReward_ShowTitle{0}", i));
    row.mItems.Fill(prizes.size(), [&](Item& cell, int n) {
      const auto& prize = *prizes[std::size_t(n)];
      cell.mItem->UpdateData(std::uint32_t(prize.ItemId), ToText(prize.ItemCnt));
      // Weight counts hundredths of a percent: 125 reads 1.25% and 50 reads 0.5%. The point in
      // 100. keeps the fraction even for whole weights.
      cell.mRate->text = Localise("ID_ActivityDrawReward_ShowRate") + Format("{0:0.##}%", prize.Weight / 100.);
    });
  });
  auto owners = Datas<LotteryCore>().GetLotteryGlobalOwnerInfo(std::uint32_t(mLottery->Id));
  // The greatest GetTime goes first, so the latest winner heads the list.
  Sort(owners, [](auto& a, auto& b) { return a->GetTime > b->GetTime; });
  mOwners.Fill(owners.size(), [&](Owner& row, int i) {
    const TOwnerInfo& owner = *owners[std::size_t(i)];
    row.mHead->path = GameUtil::BigHeadIcon(int(owner.HeadID));
    row.mName->text = ToText(owner.RoleName);
    row.mServer->text = GetServerName(owner.ServiceID, 0);
    row.mTime->text = GameUtil::FormatTimeToStr(owner.GetTime, TimeFormat::YMDHMS);
  });
}
