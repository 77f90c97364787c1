// Asks each place in its own way.
#include "shop/daily/OneKeyUILogic.h"

#include "data/tables/feature_ids.h"
#include "handlers/activities/activity_tasks.h"
#include "handlers/activities/sign_in.h"
#include "handlers/shops/vip.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_DIAMOND.h"
#include "ui/cells/prizes.h"
#include "ui/common/QuickUI.h"
#include "ui/common/lobby_entries.h"

// Lists rewards gathered from several features and claims them one by one or all together. The
// list is taken once when the window is shown, and rows leave it as soon as their request is sent,
// without waiting for the answer. Ask picks the request that fits the kind of reward.
const TemplateOf<OneKeyUILogic> kTemplate{"LoginOneKeyFrame"};
const LobbyEntry kEntry{
    "OneKeyButton", "ID_Friend_OneKeyReceive", "OneKeyUILogic", FunctionPreviewHelper::OneKey, {.isDue = IsOneKeyDue}};

void OneKeyUILogic::ShowUI(const Any& Param) {
  // ReloadDatas reads mShown, so the list has to be there before the base class shows the window.
  mShown = OneKeyRewards();
  Screen::ShowUI(Param);
}
void OneKeyUILogic::ReloadDatas() {
  mItems.Fill(mShown.size(), [&](OneKeyItem& row, int i) { row.UpdataItem(mShown[i]); });
  mOneKeyBtn.SetActive(std::ranges::any_of(mShown, &OneKeyReward::canTake));
}

static void Ask(const OneKeyReward& reward) {
  constexpr int kSignIn = 1002;
  switch (reward.kind) {
    case OneKeyReward::Vip: return SendToServerGetGive();
    case OneKeyReward::Activity:
      // The sign-in has a request of its own; other activities are claimed by their task.
      return reward.project == kSignIn ? SendToServerHeadSionin() : SendToServerActTaskRewards(reward.task);
    case OneKeyReward::Card: return OnSendToServerGetCardDiamond(PROTO_DIAMOND::ECardId(CardOfProject(reward.project)));
    case OneKeyReward::Fuel:
      // Two steps: first take the fuel that friends sent, then send some to those who are to be
      // thanked.
      SendToServerFriendOneKeyReceive();
      return SendToServerFriendOneKeyHandsel(FriendsToThankWithFuel());
  }
}
void OneKeyUILogic::OnClickOneKeyBtn() {
  // The list is emptied before the first request, so a reload on the way can't offer the same
  // rewards again.
  for (const OneKeyReward& reward : std::exchange(mShown, {}))
    if (reward.canTake) Ask(reward);
  Close();
}
void OneKeyUILogic::Take(const OneKeyReward& reward) {
  // Kind, project and task together identify a reward. The argument must not lie inside mShown,
  // since erasing shifts the elements and Ask still reads it.
  std::erase_if(mShown, [&](auto& one) {
    return one.kind == reward.kind && one.project == reward.project && one.task == reward.task;
  });
  Ask(reward);
  mShown.empty() ? Close() : ReloadDatas();
}

void OneKeyUILogic::OneKeyItem::UpdataItem(const OneKeyReward& reward) {
  mReward = reward;
  mName->text = reward.title;
  mRewards.Fill(reward.prizes.size(), [&](SimpleItemBase& cell, int i) {
    const CostItem& prize = reward.prizes[i];
    // A count of 0 shows no number.
    cell.UpdateData(std::uint32_t(prize.itemId), prize.mCount ? ToText(prize.mCount) : "");
  });
  mReceiveBtn.SetActive(reward.canTake);
  // Activities and fuel that can't be taken get neither button, as OnClickGoTo knows a way only
  // for these two kinds.
  mGoToBtn.SetActive(!reward.canTake && (reward.kind == OneKeyReward::Vip || reward.kind == OneKeyReward::Card));
}
void OneKeyUILogic::OneKeyItem::OnClickReceive() {
  const OneKeyReward reward = mReward;   // this row may be gone soon
  Owner<OneKeyUILogic>().Take(reward);
}
void OneKeyUILogic::OneKeyItem::OnClickGoTo() {
  static constexpr int kCards[] = {QuiickUI_YueKa, QuiickUI_ZhouKa, QuiickUI_XinShouKa, QuiickUI_ChengYuanKa,
                                   QuiickUI_YueKa};   // by project, from 1 on
  // Project 2 takes kCards[1], the ZhouKa jump; a card's project must lie within 1 to 5. The
  // target is worked out before the window closes.
  const int jump = mReward.kind == OneKeyReward::Vip ? int(QuickUI_ChongZhi) : kCards[mReward.project - 1];
  Owner<OneKeyUILogic>().Close();
  QuickUI::ShowQuickUI(jump);
}
