// The button either signs him up, or leads into the fight to which he is called.
#include "match/race/BattlePeaksUILogic.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "match/race/race.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdIndividualRace.h"
#include "ui/cells/prices.h"
using namespace PROTO_INDIVIDUAL_RACE;

// Shows the state of the race, its rules or log, the rewards and the button that leads in.
// Everything is read from the shared BattlePeaksData, where a missing status counts as 0.
// ReloadDatas redraws it all, while OnUpdate redraws only what depends on the clock: the state,
// the time left and the button. The button accepts a waiting call first, and otherwise opens the
// question about signing up. Each reward tier can open the list of its winners.
static const TemplateOf<BattlePeaksUILogic> kTemplate{"BattlePeaksFrame"};
static BattlePeaksData& Race() { return Datas<BattlePeaksData>(); }
static int Phase() { return Race().BASEDATA->game_status ? int(Race().BASEDATA->game_status->status) : 0; }
static int OwnStatus() { return Race().BASEDATA->player_status ? int(Race().BASEDATA->player_status->status) : 0; }

void BattlePeaksUILogic::OnOpen(const Any&) {
  // Both overlays start hidden; each is shown only by its own method, once it has been filled.
  mRankView.SetActive(false);
  mBaoMingDiaLog.SetActive(false);
}
void BattlePeaksUILogic::ShowUI(const Any& param) {
  SendToBattlePeaksGetInfo();
  SendToBattlePeaksCreditValue();
  Screen::ShowUI(param);
}
void BattlePeaksUILogic::ReloadDatas() {
  mXinYongLabel->text = Localise("ID_BattlePeaksReady_XinYongZhi", Race().CREDITVALUE->credit_value);
  // The clock-driven parts are redrawn along with the rest, so new data shows at once. The log and
  // the rewards change only here.
  OnUpdate();
  UpdateNRLabel();
  UpdateRewardList();
}
void BattlePeaksUILogic::OnUpdate() {
  UpdateGameStatusLabel();
  UpdateDJSLabel();
  UpdateBottomButton();
}

// What happens now

static std::int64_t PhaseLeft() {   // seconds; 0: it has no end
  const auto status = Race().BASEDATA->game_status;
  // An end at 500 gives 30 at 470, and 0 from 500 on. A start time of 0 also gives 0, so callers
  // can't tell a phase that is over from one without an end.
  return status && status->start_time > 0 ? std::max<std::int64_t>(status->end_time - CurServerTime(), 0) : 0;
}
void BattlePeaksUILogic::UpdateGameStatusLabel() {
  struct Look {
    const char *text, *colour, *badge;
  };
  static constexpr Look kLooks[] = {{"ID_BattlePeaksReady_GameStatus_Null", "[dcdcdc]", "巅峰之战_状态3"},
                                    {"ID_BattlePeaksReady_GameStatus_Enter", "[64c8ff]", "巅峰之战_状态1"},
                                    {"ID_BattlePeaksReady_GameStatus_EnterOver", "[dcdcdc]", "巅峰之战_状态1"},
                                    {"ID_BattlePeaksReady_GameStatus_Game", "[ff3c3c]", "巅峰之战_状态2"},
                                    {"ID_BattlePeaksReady_GameStatus_WaitNext", "[ffc83c]", "巅峰之战_状态2"},
                                    {"ID_BattlePeaksReady_GameStatus_GameOver", "[dcdcdc]", "巅峰之战_状态3"}};
  // Indexed by phase and clamped, so a phase above the last takes the look of the last.
  const Look& look = kLooks[std::clamp(Phase(), 0, int(std::size(kLooks)) - 1)];
  mMessageTitleSprite->spriteName = look.badge;
  // The time stands behind the state only while the next round is awaited.
  const bool counts = Phase() == EGameStatus_WaitNext && PhaseLeft() > 0;
  mMessageStateLabel->text =
      look.colour + Localise(look.text) + (counts ? GameUtil::FormatTimerString(PhaseLeft()) : "");
}
void BattlePeaksUILogic::UpdateDJSLabel() {
  // The line is hidden at 0, which covers both a phase that has run out and one without an end.
  mBaoMingTimeLabel.SetActive(PhaseLeft() > 0);
  mBaoMingTimeLabel->text =
      Localise("ID_BattlePeaksReady_BaoMingShengYuShiJian") + GameUtil::FormatTimerString(PhaseLeft());
}
void BattlePeaksUILogic::UpdateNRLabel() {   // the rules, then what has happened
  std::string log;
  // The break goes before each line but the first, so there is none at the end.
  for (const std::string& line : Race().RiZhiList) log += (log.empty() ? "" : "\n") + line;
  // The rules stay up until signing up is over, even if there is a log, and after that for as long
  // as the log is empty.
  mMessageNRLabel->text = Phase() <= EGameStatus_Enter || log.empty() ? Localise("ID_BattlePeaks_ShuoMing") : log;
}

// The way in

void BattlePeaksUILogic::UpdateBottomButton() {
  static constexpr const char* kTexts[] = {
      "ID_BattlePeaksReady_PlayerStatus_Null",        "ID_BattlePeaksReady_PlayerStatus_EnterSucc",
      "ID_BattlePeaksReady_PlayerStatus_ReadyGame",   "ID_BattlePeaksReady_PlayerStatus_InFighting",
      "ID_BattlePeaksReady_PlayerStatus_WaitLevelUp", "ID_BattlePeaksReady_PlayerStatus_Substitute",
      "ID_BattlePeaksReady_PlayerStatus_WaitRevive",  "ID_BattlePeaksReady_PlayerStatus_Waiver",
      "ID_BattlePeaksReady_PlayerStatus_GameOver"};
  const std::int64_t left = InvitationLeft();
  // A call that has run out is dropped here, because OnClickBuyButton looks only at whether there
  // is one and not at its time.
  if (left < 1) Race().FIGHT_YAOQINGDATA = nullptr;
  // Both are for a player without a status of his own; the phase decides between them. Anyone who
  // has a status sees that status instead.
  const bool maySignUp = Phase() == EGameStatus_Enter && !OwnStatus(),
             isClosed = Phase() != EGameStatus_Enter && !OwnStatus();
  mButtonFace->spriteName = left >= 1 || maySignUp ? "primary" : "secondary";
  // A live call comes before all else. The first text of the table is reached only while signing
  // up is open, because isClosed catches status 0 in the other phases.
  mButtonText->text =
      left >= 1  ? Localise("ID_BattlePeaksReady_PlayerStatus_JionFight", GameUtil::RefreshTimeString(left, true))
      : isClosed ? Localise("ID_BattlePeaksReady_GameStatus_EnterOver")
                 : Localise(kTexts[std::clamp(OwnStatus(), 0, int(std::size(kTexts)) - 1)]);
}
void BattlePeaksUILogic::OnClickBuyButton() {
  // A waiting call wins over signing up. With neither, the click does nothing.
  if (Race().FIGHT_YAOQINGDATA) return SendToBattlePeaksJieShouYaoQing();
  if (Phase() == EGameStatus_Enter && !OwnStatus()) ShowBaoMingDiaLog();
}
void BattlePeaksUILogic::ShowBaoMingDiaLog() {
  const auto race = RaceNow();
  if (!race) return;
  List<std::pair<int, int>> costs;   // count, item
  // An id of 0 or less means there is no such cost, so the list holds none, one or two entries.
  if (race->CurrencyItemId > 0) costs.push_back({race->ItemCount, race->CurrencyItemId});
  if (race->CostItemID > 0) costs.push_back({race->CostItemCount, race->CostItemID});
  mQuestion->text = Localise(costs.empty() ? "ID_BattlePeaksReady_QueDingBaoMing_Title2"
                                           : "ID_BattlePeaksReady_QueDingBaoMing_Title");
  mCosts.Fill(costs.size(),
              [&](TaskItemContentItem& cell, int i) { cell.ReloadDatas(costs[i].first, costs[i].second); });
  // Made ready before the question is shown, as OnClickBaoMingOK just runs it. The race is looked
  // up again when its id is asked for, and is 0 if there is none by then.
  mSignUp = AtPrice([] { return RaceNow() ? RaceNow()->ID : 0; }, SendToBattlePeaksJOIN_IRACE);
  mBaoMingDiaLog.SetActive(true);
}
void BattlePeaksUILogic::OnClickBaoMingOK() {
  mBaoMingDiaLog.SetActive(false);
  mSignUp();
}

// What there is to win

static std::string PlacesText(int best, int worst) {
  // A tier of a single place names it once; a wider one names both ends.
  return best == worst ? Localise("ID_BattlePeaksReady_DiXMing", best)
                       : Localise("ID_BattlePeaksReady_DiXMingZhiXX", best, worst);
}
// Both ends count: 2 to 4 gathers the roles of ranks 2, 3 and 4 in the order of the rank list. A
// rank may bring several roles, or none.
static List<Ref<TRankRole>> WinnersOf(int best, int worst) {
  List<Ref<TRankRole>> winners;
  for (const auto& node : Race().RANKDATA->rank_list)
    if (int(node->rank) >= best && int(node->rank) <= worst)
      winners.insert(winners.end(), node->role_list.begin(), node->role_list.end());
  return winners;
}
void BattlePeaksUILogic::UpdateRewardList() {
  const auto tiers =
      Datas<RankRewards>().GetStdRankRewardsByType(PROTO_RANKING::eRankingType_IndividualRace_RankRaward);
  mTiers.Fill(tiers.size(), [&](RewardTier& cell, int i) { cell.Show(*tiers[i]); });
}
void BattlePeaksUILogic::RewardTier::Show(const PROTO_RANKING::TRankRewardData& tier) {
  // RankMax is the better place and so the smaller number: for places 2 to 4 it is 2, and RankMin
  // is 4.
  mBest = int(tier.RankMax);
  mWorst = int(tier.RankMin);
  mMingCiLabel->text = PlacesText(mBest, mWorst);
  // No winners yet, no button to list them.
  mChaKanMingDan.SetActive(!WinnersOf(mBest, mWorst).empty());
  // Entries without an item or a count are left out, so they take up no cell.
  const auto rewards = Where(tier.Reward, [](auto& item) { return item->StdItemId && item->Count; });
  mRewards.Fill(rewards.size(), [&](TaskItemContentItem& cell, int i) {
    cell.ReloadDatas(int(rewards[i]->Count), int(rewards[i]->StdItemId));
  });
}
void BattlePeaksUILogic::RewardTier::OnClickChaKanMingDan() {
  // The winners are gathered again at the click, so the list follows the rank data of now and not
  // of when the tier was filled.
  Owner<BattlePeaksUILogic>().ShowRankView(PlacesText(mBest, mWorst), WinnersOf(mBest, mWorst));
}
void BattlePeaksUILogic::ShowRankView(const std::string& places, const Winners& winners) {
  mRankTitle->text = places;
  mWinners.Fill(winners.size(), [&](Winner& cell, int i) {
    cell.mVip->SetRechargeVIPLV(winners[i]->vip_level);
    cell.mName->text = winners[i]->role_name;
    cell.mServer->text = winners[i]->svr_name;
  });
  // Shown last, when the title and the cells already belong to the tier that was clicked.
  mRankView.SetActive(true);
}
