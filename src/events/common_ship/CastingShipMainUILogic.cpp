// Her plan gives way to the ship from the bow on, as gifts come in.
#include "events/common_ship/CastingShipMainUILogic.h"

#include "core/sound/ui_sound_player.h"
#include "data/global/activities/casting_event.h"
#include "data/global/items/storage.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "tables/StdCastingWarshipsContribute.h"
#include "tables/StdCastingWarshipsItem.h"
#include "tables/StdCastingWarshipsStage.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/objects.h"

const TemplateOf<CastingShipMainUILogic> kTemplate{"CastingShipFrame"};

static Row<StdCastingWarshipsStage> StageRow(int stage) { return FindMetaData<StdCastingWarshipsStage>(stage); }
// The percent of the stage reached, plus the share of the way to the next stage that its gifts
// have covered. With stages at 30 and 50 percent and 250 of 1000 points given, 3000 + 2000 * 250 /
// 1000 makes 3500, or 35%.
int CommonShipProgress() {
  const auto& event = Datas<CastingEvent>();
  const auto reached = StageRow(int(event.stage)), next = StageRow(int(event.stage) + 1);
  const std::int64_t from = reached ? reached->ExpPercent * 100 : 0;
  if (!next) return 10'000;
  const std::int64_t way = next->ExpPercent * 100 - from;
  // A next stage that asks for no points would divide by zero, so it adds nothing.
  return int(from + (next->contributeValue ? way * std::int64_t(event.stageContribute) / next->contributeValue : 0));
}
static std::string InPercent(int hundredths) {   // 30% or 30.01%
  const int rest = hundredths % 100;
  // The two digits are written one by one to keep their zeros: 3005 reads 30.05% and 3050 reads
  // 30.50%.
  return rest ? Format("{0}.{1}{2}%", hundredths / 100, rest / 10, rest % 10) : Format("{0}%", hundredths / 100);
}

// A template because the stage and the contribution tables are different types with the same
// reward columns. Counting stops at the first pair without an item or a count, so a second pair
// behind an empty first one isn't shown.
template <class Row>
static void ShowRewards(GUIGrid<SimpleItemBase>& cells, const Row& row) {
  const std::pair<int, int> pairs[] = {{row.rewardItem1, row.count1}, {row.rewardItem2, row.count2}};
  int count = 0;
  while (count < 2 && pairs[count].first > 0 && pairs[count].second > 0) ++count;
  cells.Fill(count, [&](SimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(pairs[i].first), ToText(pairs[i].second));
  });
}

// 0 leaves the choice to StageToShow at the next reload; after that the stage in view is kept
// across reloads.
void CastingShipMainUILogic::OnOpen(const Any&) { mStage = 0; }
void CastingShipMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerOpenUI();
  SendToServerAskBaseData();
}

// The ship must have reached the stage, the player must have given the least share, and the reward
// must still be untaken. The same test lights the red point and enables the claim button.
static bool IsStageDue(const StdCastingWarshipsStage& stage) {
  const auto& event = Datas<CastingEvent>();
  return int(event.stage) >= stage.id && event.ownContribute >= std::uint64_t(stage.AwardMinPlayerContribute) &&
         !event.IsStageTaken(stage.id);
}
static int StageToShow() {   // what can be taken, or what comes next
  if (const auto due = FirstRow<StdCastingWarshipsStage>(IsStageDue)) return due->id;
  // With stage 3 reached and nothing due this is 4, or 3 again when the table ends there.
  const int next = int(Datas<CastingEvent>().stage) + 1;
  return StageRow(next) ? next : next - 1;
}

void CastingShipMainUILogic::ReloadDatas() {
  mOwn->text = ToText(Datas<CastingEvent>().ownContribute);
  ShowStage(mStage ? mStage : StageToShow());
  ShowProgress();
  ShowGifts();
  const auto rewards = EveryRow<StdCastingWarshipsContribute>();
  mOwnRewards.Fill(rewards.size(), [&](ContributionItem& item, int i) { item.Show(*rewards[i]); });
}
void CastingShipMainUILogic::ShowProgress() {
  const int progress = CommonShipProgress();
  const float part = float(progress) / 10'000, width = mBuiltPicture->width;
  mPercent->text = InPercent(progress);
  mProgress->Set(part);
  mBuilt->clipping = true;
  // The region is given by its centre and size, so the centre moves to hold the left edge still. A
  // quarter of a picture 800 wide gives a centre of -300 and a width of 200, which spans -400 to
  // -200.
  mBuilt->baseClipRegion = {(part - 1) * width / 2, 0, part * width, mBuiltPicture->height};
}
void CastingShipMainUILogic::ShowStage(int stage) {
  // Set before the marks are filled, since each mark compares itself with mStage to show its
  // selection.
  mStage = stage;
  const auto row = StageRow(stage);
  const auto stages = EveryRow<StdCastingWarshipsStage>();
  mMarks.Fill(stages.size(), [&](MarkItem& mark, int i) { mark.Show(*stages[i], mProgress->foreground->width); });
  // Without a row for the stage the marks are still redrawn, but the details keep what they had.
  if (!row) return;
  mStageName->text = InPercent(row->ExpPercent * 100);
  mLeast->text = ToText(row->AwardMinPlayerContribute);
  ShowRewards(mStageRewards, *row);
  const bool isTaken = Datas<CastingEvent>().IsStageTaken(stage);
  mFinished.SetActive(isTaken);
  mClaimStage.SetActive(!isTaken);
  mClaimStage->isEnabled = IsStageDue(*row);
}
void CastingShipMainUILogic::MarkItem::Show(const StdCastingWarshipsStage& stage, float width) {
  mStage = stage.id;
  // Measured from the middle of the bar: on one 400 wide, 25% lands at -100 and 100% at 200.
  mRoot->position.x = (float(stage.ExpPercent) / 100 - 0.5f) * width;
  mPercent->text = Format("{0}%", stage.ExpPercent);
  mSign->spriteName = Datas<CastingEvent>().IsStageTaken(stage.id) ? "tick" : "chest";
  mRedPoint.SetActive(IsStageDue(stage));
  mSelect.SetActive(stage.id == Owner<CastingShipMainUILogic>().mStage);
}
void CastingShipMainUILogic::ContributionItem::Show(const StdCastingWarshipsContribute& reward) {
  mId = reward.id;
  const auto& event = Datas<CastingEvent>();
  const bool isTaken = event.IsRewardTaken(reward.id);
  mNeeded->text = ToText(reward.contribute);
  ShowRewards(mRewards, reward);
  mFinished.SetActive(isTaken);
  mClaim.SetActive(!isTaken);
  mClaim->isEnabled = event.ownContribute >= std::uint64_t(reward.contribute);
}

// Gifts

void CastingShipMainUILogic::ShowGifts() {
  const auto gifts = EveryRow<StdCastingWarshipsItem>();
  mGifts.Fill(gifts.size(), [&](DonateItem& gift, int i) { gift.Show(gifts[i]->id); });
}
CastingShipMainUILogic::DonateItem::DonateItem()
    : ItemCell({.icon = "Icon",
                .name = "Name",
                .count = "Count",
                .star = "Star?",
                .limit = "LimitTime?",
                .limitValue = "LimitTimeValue?"}) {}
void CastingShipMainUILogic::DonateItem::Show(int id) {
  // The row's id is also the item's id in the storage, and the one that OnDonate sends.
  mId = id;
  const std::uint32_t held = Datas<Storage>().GetStuffCountByStdID(std::uint32_t(id));
  ShowItem(std::uint32_t(id), Format("×{0}", held));
  mWorth->text = Item() ? Format("+{0}", Item()->item_to_xxx_param1) : "";   // points
  mDonate->isEnabled = held > 0;
}
// One piece for each click. The count is left alone here and follows when the storage reports its
// update.
void CastingShipMainUILogic::DonateItem::OnDonate() { SendToServerAskContributeItem(mId, 1); }

void CastingShipMainUILogic::OnClickHelp() { OpenByName("CastingShipHelpUILogic"); }
void CastingShipMainUILogic::OnClickRank() { OpenByName("CastingShipRankUILogic"); }
void CastingShipMainUILogic::OnStageLevelUp(const PROTO_CASTING_WARSHIPS::TSM_STAGE_LEVEL_UP& news) {
  constexpr int kFanfare = 49;   // of StdUiSound
  UISoundPlayer::PlayUISound(kFanfare);
  Replay(mEffect);
  // Moves the view to the new stage even if the player had picked another mark.
  ShowStage(int(news.new_stage));
}
