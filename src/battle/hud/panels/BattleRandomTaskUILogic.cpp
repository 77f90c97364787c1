/*
 * Shows the shared task of a battle as a progress line and as a card. ReloadDatas builds the line
 * by putting the state of each condition into the numbered places of the task's text, and
 * ShowRandomTaskDialog fills the card with description, stars and rewards. Both look up the row by
 * the id in the shared RandomTask data, which is cleared when the screen is destroyed.
 */
#include "battle/hud/panels/BattleRandomTaskUILogic.h"

#include "data/global/items/item_columns.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/match_records.h"
#include "data/global/player/money.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_ARENA_RANDOM_TASK.h"
#include "tables/StdRandomWarshipTaskTask.h"

const TemplateOf<BattleRandomTaskUILogic> kTemplate{"BattleRandomTask"};

static Row<StdRandomWarshipTaskTask> TaskRow() {
  return FindMetaData<StdRandomWarshipTaskTask>(int(Datas<RandomTask>().BattleRandomTaskId));
}

BattleRandomTaskUILogic::~BattleRandomTaskUILogic() { Datas<RandomTask>().ClearBattleRandomTask(); }

// "{3/5}", in green once that is enough, or as long as it isn't too much.
static std::string ProgressOf(const RandomTaskConditionData& condition) {
  enum { kAtLeast, kLessThan };
  const auto& info = *condition.TaskInfo;
  // Conditions that aren't to be shown, or are of a kind beyond these two, leave their place
  // empty.
  if (info.show != 1 || info.condition > kLessThan) return "";
  // With a value of 5 and progress 3, "at least" is red and "less than" is green; at 5 both turn
  // over.
  const bool isBelow = condition.ProgressValue < info.value, isGood = isBelow == (info.condition == kLessThan);
  const std::string progress = "{" + Format("{0}/{1}", condition.ProgressValue, info.value) + "}";
  return Format("[{0}]{1}[-]", isGood ? "00FF00" : "FF0000", progress);
}

// The line has a place for each condition.
static std::string LineOf(std::string line) {
  const auto& conditions = Datas<RandomTask>().BattleRandomTaskProgress;
  // If places and conditions differ in number, as before any progress has arrived, the whole line
  // is dropped, so no raw "{0}" gets onto the screen.
  if (std::ranges::count(line, '{') != std::ptrdiff_t(conditions.size())) return "";
  for (std::size_t i = 0; i < conditions.size(); ++i) {
    const std::string place = Format("{0}", i);
    // The two extra characters are the braces. The inserted text has braces as well, but with a
    // slash inside, so a later search for "{1}" can't match it.
    if (const auto at = line.find("{" + place + "}"); at != line.npos)
      line.replace(at, place.size() + 2, ProgressOf(*conditions[i]));
  }
  return line;
}

void BattleRandomTaskUILogic::ReloadDatas() {
  const auto task = TaskRow();
  const std::string line = task ? LineOf(task->des2) : "";
  mTaskInfo->text = line.empty() ? "" : Format("{0}  {1}", Localise("ID_BattleRandomTask_Title"), line);
}

void BattleRandomTaskUILogic::ShowRandomTaskDialog() {
  const auto task = TaskRow();
  mRandomTaskDialog.SetActive(bool(task));
  if (!task) return;
  mDescription->text = task->des1;
  // A negative star count would become a huge size in the cast, hence the floor of 0.
  mStars.Fill(std::size_t(std::max(task->star, 0)), [](Star&, int) {});
  mGongxunValue->text = Format("{0}", task->Merit);
  mRewardCurrency.SetActive(task->currency_type > 0 && task->price > 0);
  mCurrencyValue->text = Format("{0}", task->price);
  mCurrencySp->spriteName = GameUtil::GetCurrencyIcon(task->currency_type);
  const List<CostItem> items = UntilGap(ItemColumns(*task, "rewordid", "rewordparam"));
  mRewards.Fill(items.size(), [&](SimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].itemId), Format("{0}", items[i].mCount));
  });
}
