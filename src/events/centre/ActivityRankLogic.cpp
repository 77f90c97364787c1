// A race against all others: who leads, by columns that the server chooses, and what each place brings.
#include "data/global/matches/rank_rewards.h"
#include "data/global/matches/ranking.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "handlers/matches/rankings.h"
#include "messages/PROTO_RANKING.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/objects.h"
#include "ui/lists/ActivityPage.h"
#include "ui/lists/UIListManager.h"
using namespace PROTO_RANKING;

// Texts side by side, as wide as the server says.
class SheetColumns : public GUIGridCell {
 public:
  using TextOf = std::function<std::string(const TSheetLabel& column)>;
  void Show(const List<Ref<TSheetLabel>>& columns, const TextOf& textOf);

 private:
  Node mTemplate{this, "Column"};
  List<Weak<SceneObject>> mMade;
};
void SheetColumns::Show(const List<Ref<TSheetLabel>>& columns, const TextOf& textOf) {
  constexpr float kWidth = 540;
  mTemplate.SetActive(false);
  while (mMade.size() < columns.size()) mMade.push_back(&NewUIObjectInstance(&*mTemplate));
  float x = -kWidth / 2;
  for (std::size_t i = 0; i < mMade.size(); ++i) {
    mMade[i]->SetActive(i < columns.size());
    if (i >= columns.size()) continue;
    const float width = float(columns[i]->len) / 100 * kWidth;
    mMade[i]->position.x = x + width / 2, x += width;
    mMade[i]->Get<Label>()->text = textOf(*columns[i]);
  }
}

class ActivityRankLogic : public ActivityPage {
  struct NewRankItem : GUIGridCell {
    void Show(const Ranking::Row& row, const List<Ref<TSheetLabel>>& columns);
    Child<Sprite> mBG{this, "BGSprite"}, mPlace{this, "RankingSprite"};
    Node mGlow{this, "goPar"};
    Slot<SheetColumns> mColumns{this, "Columns"};
  };
  struct ActRankRewardsItem : GUIGridCell {
    void Show(const TRankRewardData& band);
    Child<Label> mRankRewards{this, "RankRewardsLabel"};
    GUIGrid<NewSimpleItemBase> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  };
  void Ask() override;
  void Draw() override;
  void ShowRank(NewRankItem& cell, int row) { cell.Show(*mRanking.Rows()[std::size_t(row)], mColumns); }
  void ShowRanks();
  void AskForRanks(int);
  void OnReceiveRankData(const TSM_RANKING_RESULT_TEMPLATE_2& sheet);
  void OnClickGoToButton();
  List<Ref<TRankRewardData>> Bands() const;   // what this race pays; empty: it has no prizes, and no list

  int mRankType = 0;
  Ranking mRanking{0};
  List<Ref<TSheetLabel>> mColumns;
  UIListManager<NewRankItem> mRanks{this, "RankGrid", &ActivityRankLogic::ShowRank, &ActivityRankLogic::AskForRanks,
                                    "RankItem"};
  Slot<SheetColumns> mTitles{this, "RankTitle"};
  Slot<NewRankItem> mOwn{this, "MyRankItem"};
  Child<Label> mNotListed{this, "lblNotHaveRank", "ID_Rank_NotListed"},
      mRewardLabel{this, "RewardLabel", "ID_Rank_Rewards"};
  GUIGrid<ActRankRewardsItem> mRewards{this, "RewardsGrid", "RewardsItem"};
  Click mGoToButton{this, "GoToButton", &ActivityRankLogic::OnClickGoToButton, "ID_Check"};
  WhileShown mSheets{this, &ActivityRankLogic::OnReceiveRankData, OnReceiveRankDataSimple2};
};
const TemplateOf<ActivityRankLogic> kTemplate{"ActivityFrameSub/RankPanel"};
const ActivityPageOf<ActivityRankLogic> kPage{PROTO_ACTIVITY::ID_TimingRank};

List<Ref<TRankRewardData>> ActivityRankLogic::Bands() const {
  List<Ref<TRankRewardData>> bands;
  for (const auto& [id, band] : Datas<RankRewards>().StdRankingDatas)
    if (band->ActivityID == Activity().id) bands.push_back(band);
  return bands;
}
void ActivityRankLogic::Ask() {
  const auto bands = Bands();
  mRankType = bands.empty() ? 0 : int(bands[0]->RankType);
  mRanking = Ranking(mRankType);
  mColumns.clear();
  mRanks.Restart();
  ShowRanks();
}
void ActivityRankLogic::Draw() {
  const auto bands = Bands();
  mRewards.Fill(bands.size(), [&](ActRankRewardsItem& row, int i) { row.Show(*bands[std::size_t(i)]); });
  mGoToButton.SetActive(!bands.empty() && bands.back()->Link != 0);
}

void ActivityRankLogic::ShowRanks() {
  for (std::size_t shown = -1; shown != mRanking.Rows().size();)   // it asks, and the answer may be there at once
    shown = mRanking.Rows().size(), mRanks.Fill(shown);
  mTitles->Show(mColumns, [](auto& column) { return Localise(ToText(column.name)); });
  const bool isListed = mRanking.OwnRank() > 0 && mRanking.OwnRow() && !mRanking.OwnRow()->custom_values.empty();
  mOwn->mColumns->SetRootActive(isListed), mNotListed.SetActive(!isListed);
  if (isListed) mOwn->Show(*mRanking.OwnRow(), mColumns);
}
void ActivityRankLogic::AskForRanks(int) {
  if (!mRankType) return;
  if (const auto page = mRanking.NextPage(); page.count)
    SendToServerHeadRankingDataSimple2(mRankType, page.begin, page.count);
}
void ActivityRankLogic::OnReceiveRankData(const TSM_RANKING_RESULT_TEMPLATE_2& sheet) {
  if (!mRankType || !mRanking.AddRankDatas2(sheet)) return;
  mColumns = sheet.Labels;
  Sort(mColumns, [](auto& a, auto& b) { return a->sort < b->sort; });
  ShowRanks();
}

void ActivityRankLogic::NewRankItem::Show(const Ranking::Row& row, const List<Ref<TSheetLabel>>& columns) {
  const bool isTop = row.rank >= 1 && row.rank <= 3;
  mGlow.SetActive(row.rank == 1), mPlace.SetActive(isTop);
  if (isTop) mPlace->spriteName = Format("paiming_{0}", row.rank);
  mBG.SetActive(row.rank % 2 == 1);
  mColumns->Show(columns, [&](const TSheetLabel& column) {
    const bool isPlace = column.index == 0;
    return (isPlace && isTop) || column.index >= row.custom_values.size() ? ""
                                                                          : ToText(row.custom_values[column.index]);
  });
}
void ActivityRankLogic::ActRankRewardsItem::Show(const TRankRewardData& band) {
  constexpr std::uint32_t kGold = 2101, kDiamonds = 2102;   // of StdItem_Stuff
  mRankRewards->text =
      Localise("ID_Rank_DiJiMing",
               band.RankMax == band.RankMin ? ToText(band.RankMax) : Format("{0}-{1}", band.RankMax, band.RankMin));
  List<std::pair<Ref<TItem>, bool>> items;   // true: to share among the fleet
  for (const auto& item : band.Reward) items.push_back({item, false});
  for (const auto& item : band.ShareReward) items.push_back({item, true});
  std::erase_if(items, [](auto& item) { return !item.first->StdItemId || !item.first->Count; });
  mRewards.Fill(items.size(), [&](NewSimpleItemBase& cell, int i) {
    const auto& [item, isShared] = items[std::size_t(i)];
    cell.UpdateData(item->StdItemId, ToText(item->Count));
    if (isShared && item->StdItemId == kDiamonds) cell.SetItemName(Localise("ID_Fleet_Gold_Coin"));
    if (isShared && item->StdItemId == kGold) cell.SetItemName(Localise("ID_Fleet_SilverCoin"));
  });
}
void ActivityRankLogic::OnClickGoToButton() {
  constexpr int kScreens[] = {QuickUI_FenLei, QuickUI_ZuiQiangWanjia, QuickUI_ZuiQiangJianDui, QuickUI_GeRenSaiJi,
                              QuickUI_ZuiQiangJianDui};   // by Link
  const std::uint32_t link = Bands().back()->Link;
  QuickUI::ShowQuickUI(link < std::size(kScreens) ? kScreens[link] : kScreens[0]);
}
