// A patrol ends with the last claim, or when the player wants no more.
#include "career/rewards/StageReward.h"

#include "core/doors/dialogs.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/career/career.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_MYCAREER.h"
#include "tables/StdCampaignAward.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tables/StdCampaignHanguUpItem.h"
#include "tables/StdCampaignRarameter.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"
using namespace PROTO_MYCAREER;

// Runs two prize flows through one panel: the timed patrol of a difficulty and the chapter award
// of the chosen stage. SetStdCampaignCheckPoint picks the stages and asks the server for the timer
// if the store has none; RefershWelfareInfo turns the stored end time into a countdown, and mPrize
// and mShowsRules decide what ShowPanel draws. The claim buttons just send requests: when an
// answer arrives, the claim count is read anew from the store, and the panel offers the next claim
// or the patrol ends. Stage 0 gives an empty row, which the callers of PatrolOf test before they
// read it.
static Row<StdCampaignHanguUpItem> PatrolOf(int stage) {
  return stage ? FindMetaData<StdCampaignHanguUpItem>(stage) : Row<StdCampaignHanguUpItem>();
}
// Counted by difficulty, not by stage, and read from the store at each call.
int StageReward::Claims() const { return Datas<Career>().GetPayNumber(mDifficulty); }
bool StageReward::IsChapterDue() const {
  const auto progress = Datas<Career>().GetCarrerAreanLevelInfo(mStage);
  return progress && mAwardGroup > 0 && progress->isfirstpass == 1 && !progress->bGotChapterAward;
}

void StageReward::SetStdCampaignCheckPoint(const StdCampaignCheckPoint& stage) {
  mStage = stage.id;
  mDifficulty = stage.difficultyLevel;
  mAwardGroup = stage.ChapterAwardGroup;
  // Set before the rules are looked up, so that the chapter button is right even for a difficulty
  // without a rules row.
  mChapterAwardBtn.SetActive(IsChapterDue());
  const auto rules = GetMetaData<StdCampaignRarameter>(mDifficulty);
  if (!rules) return;
  const int newest = int(Datas<Career>().GetGivenDifficultyNewOpenStageID(mDifficulty));
  if (rules->Pick == 1 || stage.id > newest) mPatrolStage = newest;
  const auto patrol = PatrolOf(mPatrolStage);
  const bool pays = patrol && patrol->AwardNum > 0 && rules->IsOpen == 1;
  // With no end time in the store the button stays hidden and the server is asked; mWelfare runs
  // RefershWelfareInfo once the answer is in.
  const bool isKnown = Datas<Career>().endTime.Contains(mDifficulty);
  mStageRewardBtn.SetActive(pays && isKnown);
  if (pays && isKnown) RefershWelfareInfo();
  if (pays && !isKnown) SendCSM_MYCAREER_WELFARE_INFO();
}

void StageReward::RefershWelfareInfo() {
  const std::int64_t* end = Datas<Career>().endTime.TryGet(mDifficulty);
  mStageRewardBtn.SetActive(end != nullptr);
  if (!end) return;
  const std::int64_t left = *end - CurServerTime();
  // At exactly 0 the patrol is over. mIsRunning then keeps OnUpdate from calling again, after this
  // last pass has put up the finished text.
  mIsRunning = left > 0;
  mShengy3.SetActive(!mIsRunning);
  mStageRewardTime->text = mIsRunning ? GameUtil::FormatTimerStringClock(left) : Localise("ID_Campaign_guaji13");
  // Has to follow the label's new text, because ShowPanel copies the countdown from
  // mStageRewardTime into the tips.
  if (IsOpen()) ShowPanel();
}
void StageReward::OnUpdate() {
  if (mIsRunning) RefershWelfareInfo();
}

// The panel

void StageReward::Open(Prize prize) {
  mPrize = prize;
  // A chapter prize has no rules button, so rules left open from a patrol could not be closed
  // there.
  mShowsRules = false;
  mPanel.SetActive(true);
  ShowPanel();
}
void StageReward::OnRulesBtn() {
  mShowsRules = !mShowsRules;
  ShowPanel();
}

using Prizes = List<std::pair<int, int>>;   // items and counts
static Prizes PrizesOf(const Row<StdCampaignHanguUpItem>& patrol) {
  Prizes prizes;
  // The columns count from 1: an AwardNum of 3 reads Award and Num for 1, 2 and 3. An empty row
  // gives no prizes.
  for (int i = 1; patrol && i <= patrol->AwardNum; ++i)
    prizes.push_back({NumberedColumn(patrol, "Award", i), NumberedColumn(patrol, "Num", i)});
  return prizes;
}
static Prizes PrizesOf(int awardGroup) {
  Prizes prizes;
  for (const auto& award : GetCampaignAwardList(awardGroup)) prizes.push_back({award->item, award->itemNum});
  return prizes;
}

void StageReward::ShowPanel() {
  const bool isPatrol = mPrize == Patrol;
  const int claims = Claims();
  const Prizes prizes = isPatrol ? PrizesOf(PatrolOf(mPatrolStage)) : PrizesOf(mAwardGroup);
  mRewards.Fill(prizes.size(),
                [&](CarrerRewardItem& cell, int i) { cell.UpdataInfo(prizes[i].first, prizes[i].second); });
  mTitle->text = !isPatrol     ? Localise("ID_Campaign_Firstpassaward001")
                 : mShowsRules ? Localise("ID_Campaign_guaji1")
                 : claims > 0  ? Localise("ID_Campaign_guaji4", claims + 1)
                               : Localise("ID_Campaign_guaji3");
  mTips->text = !isPatrol    ? Localise("ID_Campaign_Firstpassaward002")
                : mIsRunning ? Format("{0} {1}", Localise("ID_Campaign_guaji12"), mStageRewardTime->text)
                             : Localise(claims > 0 ? "ID_Campaign_guaji15" : "ID_Campaign_guaji11");
  mRulesBtn.SetActive(isPatrol);
  mRulesBtn.SetText(Localise(mShowsRules ? "ID_Campaign_guaji7" : "ID_Campaign_guaji8"));
  // Rules and prizes take turns. The close button goes with the prizes, so mRulesBtn is the way
  // back.
  mRewardPanel.SetActive(!mShowsRules);
  mHelpScrollView.SetActive(mShowsRules);
  mClose.SetActive(!mShowsRules);
  mReceiveGrid.SetActive(isPatrol && !mShowsRules && !mIsRunning);
  // The unpaid claim is the first one; from 1 claim on, only ShowPrice can still offer a button.
  mReceive.SetActive(claims == 0);
  mReceiveChapterAward.SetActive(!isPatrol);
  ShowPrice();
}
void StageReward::ShowPrice() {   // of the next claim
  const auto patrol = PatrolOf(mPatrolStage);
  // With a PayNumber of 3 and 1 claim made, next is 2 and the second pair of price columns is
  // read. After 3 claims next is 4, and the offer goes away.
  const int next = Claims() + 1;
  const bool isForSale = patrol && next <= patrol->PayNumber;
  mReceiveDouble.SetActive(isForSale);
  if (!isForSale) return;
  const int currency = NumberedColumn(patrol, "item_id_", next);
  // The column holds a currency, which has to be turned into an item id first. Without an item row
  // the price is shown with no name.
  const auto item = FindMetaData<StdItem_Stuff>(GameUtil::GetCurrencyItemID(currency));
  mPrice->text = Format("{0}{1}:{2}", Localise("ID_Campaign_guaji6"), item ? ToText(item->item_name) : "",
                        NumberedColumn(patrol, "item_num_", next));
}

// Claims

void StageReward::OnReceive() { SendCSM_MYCAREER_WELFARE_GETAWARD(std::uint32_t(mPatrolStage), EGetAwardType_Normal); }
void StageReward::OnReceiveDouble() {
  SendCSM_MYCAREER_WELFARE_GETAWARD(std::uint32_t(mPatrolStage), EGetAwardType_Consume);
}
void StageReward::EndPatrol() {
  SendCSM_MYCAREER_WELFARE_GET_END(std::uint32_t(mPatrolStage));
  mPanel.SetActive(false);
}
void StageReward::OnDelegateReciveWelfareGetAward() {
  const auto patrol = PatrolOf(mPatrolStage);
  if (!patrol) return;
  const int claims = Claims();
  // Matches the bound in ShowPrice: once claims reach PayNumber nothing is left to sell. A count
  // of 0 ends the patrol too.
  if (claims == 0 || claims >= patrol->PayNumber) return EndPatrol();
  ShowPanel();
}
void StageReward::OnHelpCloseButton() {
  // Here closing merely hides the panel. After a claim it would give up the rest of the patrol, so
  // EndPatrol waits for the player's OK.
  if (mPrize == Chapter || !PatrolOf(mPatrolStage) || Claims() == 0) return mPanel.SetActive(false);
  ShowDialog(DialogData(Localise("ID_Campaign_guaji14"), Localise("ID_OK"), {this, &StageReward::EndPatrol},
                        Localise("ID_Cancel")));
}

void StageReward::OnReceiveChapterAward() { SendCSM_MYCAREER_GETAWARD(std::uint32_t(mStage)); }
void StageReward::OnDelegateReciveMycareerGetAward() {
  mChapterAwardBtn.SetActive(IsChapterDue());
  // An answer that comes while the patrol is shown must not shut its panel, and an award that is
  // still due stays open for another try.
  if (mPrize == Chapter && !IsChapterDue()) mPanel.SetActive(false);
}
