// Counts what levels bring, and what they cost.
#include "events/passes/dialogs.h"

#include "data/global/carnival/carnival_rules.h"
#include "engine/lang/localise.h"
#include "handlers/activities/carnival.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdLevelPackage.h"

// Fills two dialogs with a row for each track of a pass: one previews levels from 0 to the group's
// top, the other sells a number of levels. In the second, mCount is the shared state. The plus and
// minus buttons change it and call ReloadDatas, which draws rows, texts and price again from the
// pass's present level, and OnBuy sends that same count.
void PeaksCombatRewardPreview::ShowPass(int group) {
  ShowUI();
  const int top = GetCarnivalInvitationMaxLevel(group);
  const auto tracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(group));
  mDesc->text = Localise("ID_PeaksCombat_PreviewTip", top);
  mRows.Fill(tracks.size(), [&](PassRow& row, int i) {
    row.Show(*tracks[i], 0, top, Localise("ID_PeaksCombat_PreviewFinalTip", tracks[i]->name));
  });
}

void PeaksCombatRewardLevelUp::ShowPass(int group) {
  mGroup = group;
  // A count left from the last time must not carry over to this group.
  mCount = 1;
  ShowUI();
}
void PeaksCombatRewardLevelUp::ReloadDatas() {
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(mGroup));
  // The greatest std::uint32_t marks a pass that can rise no further. It is tested before the cast
  // to int, which can't hold it.
  const bool isAtTop = pass && pass->Level == std::numeric_limits<std::uint32_t>::max();
  mPrice.SetActive(!isAtTop);
  mCurrency.SetActive(!isAtTop);
  if (isAtTop) {
    mRows.Fill(0, [](PassRow&, int) {});
    mLevels->text = Localise("ID_PeaksCombat_LevelUpMax");
    mNumber->text = "1";
    mBuyButton->isEnabled = false;
    return;
  }
  const int level = pass ? int(pass->Level) : 0;
  const auto tracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(mGroup));
  mRows.Fill(tracks.size(), [&](PassRow& row, int i) { row.Show(*tracks[i], level, level + mCount, tracks[i]->name); });
  mLevels->text = Localise("ID_PeaksCombat_LevelUpTip2", mCount, level + mCount);
  mNumber->text = ToText(mCount);
  const auto packages = GetCarnivalLevelPackages(mGroup);
  mBuyButton->isEnabled = !packages.empty();
  if (packages.empty()) return;
  const auto row = GetStdInvitationGroup(mGroup);
  const int perPoint = packages[0]->itemNum ? packages[0]->consume_num / packages[0]->itemNum : 0;
  mCurrency->spriteName = GameUtil::GetNewCurrencyIcon(packages[0]->consume_type);
  // If the first package sells 10 points for 50, a point costs 5, so 3 levels of 100 points each
  // cost 1500.
  mPrice->text = GameUtil::SpiltMoney(std::uint32_t(mCount * (row ? row->ExpPoints : 0) * perPoint));
}
void PeaksCombatRewardLevelUp::OnAdd() {
  constexpr int kTop = 9999;   // of all levels
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(mGroup));
  // At level 9990 the count stops at 9; the outer max keeps it at 1 even when no level is left.
  mCount = std::max(1, std::min(mCount + 1, kTop - (pass ? int(pass->Level) : 0)));
  ReloadDatas();
}
void PeaksCombatRewardLevelUp::OnSub() {
  mCount = std::max(1, mCount - 1);
  ReloadDatas();
}
void PeaksCombatRewardLevelUp::OnBuy() {
  if (const auto packages = GetCarnivalLevelPackages(mGroup); !packages.empty())
    SendServerBuyCarnivalBuyLevel(std::uint32_t(packages[0]->ID), std::uint32_t(mCount));
}
