// Who reaches a goal first. One activity has two or three goals, each with its places and prizes.
#include "data/global/items/cost.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "handlers/matches/rankings.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdFastupLv.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/cells/VIPItem.h"
#include "ui/lists/ActivityPage.h"
#include "ui/lists/TagUI.h"
using namespace PROTO_RANKING;

// Shows one tab for each goal of the activity, with the goal's text, its prizes and those who
// reached it. Ask loads the goals and requests the places of the current tab; OnReceiveRankData
// stores the answer under its goal and reloads the page. Draw works before an answer is there,
// just without places. Goal() indexes mGoals by the current tab, so the list must not be empty and
// the tab must lie within it.
class FirstReachLogic : public ActivityPage {
  struct FirstReachRankItem : GUIGridCell {
    void Show(std::uint32_t rank, const std::string& name, std::uint32_t vip);
    Child<Sprite> mBG{this, "BGSprite"}, mPlace{this, "RankingSprite"};
    Child<Label> mRank{this, "RankingValue"}, mName{this, "NameValue"};
    Slot<VIPItem> mVIPItem{this, "VIPPanel"};
  };
  void Ask() override;
  void Draw() override;
  void OnTab(int) {
    // The request goes out first, then the page is drawn with what mPlaces holds for this tab; the
    // answer draws it again.
    AskForPlaces();
    ReloadDatas();
  }
  void AskForPlaces();
  void ShowPlaces();
  void OnReceiveRankData(const TSM_RANKING_RESULT_TEMPLATE_1& places);
  const StdFastupLv& Goal() const { return *mGoals[std::size_t(mTabs.CurTagIndex())]; }

  List<Row<StdFastupLv>> mGoals;
  Dict<std::uint32_t, Ref<TSM_RANKING_RESULT_TEMPLATE_1>> mPlaces;   // by StdFastupLv
  TagUI<LabelledTag> mTabs{this, "Tabs", &FirstReachLogic::OnTab, "Tab"};
  Child<Label> mGoalText{this, "ContentLabel"}, mReachedNum{this, "ReachedNumLabel"}, mOwnRank{this, "lblRankingValue"},
      mOwnName{this, "lblNameValue"};
  GUIGrid<FirstReachRankItem> mRows{this, "RankGrid", "RankItem"};
  GUIGrid<TaskItemContentItem> mRewards{this, "RewardsGrid", "RewardsItem"};
  WhileShown mAnswers{this, &FirstReachLogic::OnReceiveRankData, OnReceiveRankDataSimple};
};
constexpr std::uint32_t kPaidRace = 100, kReachedRace = 101;   // rankings; the rows of the first tell a VIP level
const TemplateOf<FirstReachLogic> kTemplate{"ActivityFrameSub/FirstReachPanel"};
const ActivityPageOf<FirstReachLogic> kPage{PROTO_ACTIVITY::ID_FirstReach};

void FirstReachLogic::Ask() {
  const auto goals = RowsWhere(&StdFastupLv::activity_id, int(Activity().id));
  // The old tab may lie beyond the new list, so a change of goals goes back to the first tab.
  // Unchanged goals keep the tab that the player chose.
  if (goals != mGoals) mTabs.SetCurTagIndex(0);
  mGoals = goals;
  AskForPlaces();
}
void FirstReachLogic::AskForPlaces() {
  if (!mGoals.empty()) SendToServerHeadRankingData(Goal().type, Goal().ID);
}
void FirstReachLogic::OnReceiveRankData(const TSM_RANKING_RESULT_TEMPLATE_1& places) {
  if (places.ranking_type != kPaidRace && places.ranking_type != kReachedRace) return;   // another screen's
  // ShowPlaces looks this up by the goal's ID, so a late answer for another tab lands under its
  // own goal and doesn't replace the places on show.
  mPlaces[places.child_id] = places;
  ReloadDatas();
}
static List<CostItem> PrizesOf(const StdFastupLv& goal) {
  const auto number = [&](const char* column, int n) {
    return GetProperty(goal, Format(column, n)).Get<std::int32_t>();
  };
  List<CostItem> items;
  for (int n = 1;; ++n) {
    const CostItem item{number("give_item_{0}_id", n), number("give_item_{0}_count", n)};
    // The loop has no other end than a negative id or count, so zeros must not stop it. Pairs of
    // (5, 10), (0, 0), (7, 2) and then -1 give two items: the zero pair is a gap and is skipped.
    if (item.itemId < 0 || item.mCount < 0) return items;   // as behind the last column
    if (item.itemId && item.mCount) items.push_back(item);
  }
}
void FirstReachLogic::Draw() {
  // Filled before the return below, so that an activity without goals also clears the tabs of the
  // one before.
  mTabs.Fill(mGoals.size(), [this](LabelledTag& tab, int i) { tab.mLabel->text = mGoals[std::size_t(i)]->show_tital; });
  if (mGoals.empty()) return;
  mGoalText->text = Goal().desc;
  const auto items = PrizesOf(Goal());
  mRewards.Fill(items.size(), [&](TaskItemContentItem& cell, int i) {
    cell.ReloadDatas(items[std::size_t(i)].mCount, items[std::size_t(i)].itemId);
  });
  ShowPlaces();
}
void FirstReachLogic::ShowPlaces() {
  const auto* known = mPlaces.TryGet(std::uint32_t(Goal().ID));
  // With no answer yet an empty result takes its place, so the lines below need no null test;
  // known still tells the two cases apart.
  const auto places = known ? *known : Ref<TSM_RANKING_RESULT_TEMPLATE_1>(TSM_RANKING_RESULT_TEMPLATE_1{});
  const auto prizes = std::uint32_t(Goal().param_2);
  mReachedNum->text = known ? Format("{0}{1}/{2}", Localise("ID_Activity_ReachedNum"), places->rank_count, prizes) : "";
  mOwnRank.SetActive(places->own_rank != 0);
  mOwnRank->text = ToText(places->own_rank);
  mOwnName->text = places->own_rank ? ToText(Datas<Player>().PlayerInfo->Name) : Localise("ID_Rank_NotListed");
  const std::size_t count = places->rows.size();
  // A last row offers the next free place: with 3 reached and 10 prizes it shows place 4 as
  // vacant. Without an answer the count would be 0 and place 1 would look free, hence the test of
  // known.
  const bool hasVacancy = known && places->rank_count < prizes;
  mRows.Fill(count + hasVacancy, [&](FirstReachRankItem& row, int i) {
    // This row lies one behind the list, so it must return before rows is indexed.
    if (std::size_t(i) == count) return row.Show(places->rank_count + 1, Localise("ID_Activity_VacantPosition"), 0);
    const auto& he = *places->rows[std::size_t(i)];
    // value1 is a VIP level only in kPaidRace; elsewhere it must not reach the VIP badge, so 0 is
    // passed.
    row.Show(he.rank, ToText(he.role_name), places->ranking_type == kPaidRace ? std::uint32_t(he.value1) : 0);
  });
}
void FirstReachLogic::FirstReachRankItem::Show(std::uint32_t rank, const std::string& name, std::uint32_t vip) {
  static constexpr const char* kMedals[] = {"huodong_paihangbangjin", "huodong_paihangbangyin",
                                            "huodong_paihangbangtong"};
  const bool isTop = rank >= 1 && rank <= 3;
  // Below the medals only even places get a background, which stripes the list: 4 has one, 5
  // doesn't.
  mBG.SetActive(isTop || rank % 2 == 0);
  // isTop also keeps the index within the three medals; rank is unsigned, so rank - 1 would wrap
  // round for 0.
  mBG->spriteName = isTop ? kMedals[rank - 1] : "huodong_paihangbangliang";
  mPlace.SetActive(isTop);
  mRank.SetActive(!isTop);
  if (isTop) mPlace->spriteName = Format("paiming_{0}", rank);
  mRank->text = ToText(rank);
  mName->text = name;
  mVIPItem->SetRechargeVIPLV(vip);
}
