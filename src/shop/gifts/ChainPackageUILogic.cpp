// The packs of one event on a screen of their own: a single one, or a chain of which each opens the next.
#include <algorithm>

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/items/item_columns.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/shops/chain_packs.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/recharge.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/shops/chain_packs.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "tables/StdChainPack.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

// Shows the packs of one activity and sells the one in view. ShowUI asks the server for the pack
// list, and ReloadDatas, tied to its arrival, gathers the activity's packs into mPacks, picks
// mPack if there is none yet and hands over to ShowPack. A click on a step goes through
// SelectRechargeItem, which changes mPack and draws again without a reload. ShowPack reads both
// mPacks and mPack, so they must be filled before it runs.
class ChainPackageUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // the event's activity; none: the same again, or the first one
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct ChainRechargeItem : GUIGridCell {
    void Show(const StdChainPack& pack, bool isFirst, bool isChosen);
    void OnClickItem() { Owner<ChainPackageUILogic>().SelectRechargeItem(mPack); }
    int mPack = 0;
    Child<Label> mName{this, "Label"};
    Node mSelect{this, "Select"}, mNoFirst{this, "NoFirst"}, mLocked{this, "Locked"}, mFinish{this, "Finish"};
    Click mTouch{this, ".", &ChainRechargeItem::OnClickItem};
  };
  void SelectRechargeItem(int pack);
  void ShowPack();
  void OnClickBuy() { BuyChainPack(std::uint32_t(mPack->id)); }

  int mActivity = 0;
  ChainEvent mPacks;
  Row<StdChainPack> mPack;
  Child<Label> mTitle{this, "Title"}, mPeriod{this, "ActiveTimeLabel"};
  Child<Label> mCostTitle{this, "NowCost", "ID_ChainPackNowCost"}, mRule{this, "ActiveDesc", "ID_ChainPackActiveDesc"},
      mGiving{this, "GivingTitle", "ID_ChainPackActiveItems"};
  Node mChain{this, "Chain"}, mArrow{this, "Arrow"};
  GUIGrid<ChainRechargeItem> mSteps{this, "RechargeGrid", "RechargeItem"};
  Child<Texture> mPicture{this, "AdvertisingPic"};
  Child<Label> mCost{this, "NowCostValue"}, mText{this, "NowCostDesc1"}, mText2{this, "NowCostDesc2"},
      mProgress{this, "ActiveProgress"};
  GUIGrid<SimpleItemBase> mRewards{this, "RewardGrid", "RewardItem"};
  Click mBuy{this, "BuyButton", &ChainPackageUILogic::OnClickBuy};
  Click mCloseButton{this, "CloseButton", &ChainPackageUILogic::Close};
  WhileShown mChanges{this, &ChainPackageUILogic::ReloadDatas, OnDelegateReceiveChainPackPackList};
};
const TemplateOf<ChainPackageUILogic> kTemplate{"ChainPackageFrame"};

// A sold-out pack counts as open too, so that finished steps of a chain can still be looked at. A
// pack the server has sent no state for is closed.
static bool IsOpen(const StdChainPack& pack) {
  const auto state = StateOf(pack);
  return state && (state->IsCanBuy || IsSoldOut(pack));
}
// If A is sold out, B can be bought and C is locked, A fails because B is open, and B passes
// because C is not. The last link has no next row, so it passes as soon as it is open itself.
static bool IsFurthest(const Row<StdChainPack>& pack) {
  const auto next = FindMetaData<StdChainPack>(pack->next_packid);
  return IsOpen(*pack) && !(next && IsOpen(*next));
}

void ChainPackageUILogic::OnOpen(const Any& param) {
  // The exchange stores the new activity and returns the old one, so the chosen pack is dropped
  // only when the event really changes. Opening the same event again keeps the pack that was in
  // view.
  if (const int* activity = param.TryGet<int>(); activity && std::exchange(mActivity, *activity) != *activity)
    mPack = {};
}
void ChainPackageUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerPackList();
}

void ChainPackageUILogic::ReloadDatas() {
  ChainEvent packs;
  for (const auto& [id, state] : Datas<Gifts>().ChainPackDic)
    if (const auto pack = FindMetaData<StdChainPack>(int(id))) {
      // Without an activity from OnOpen, the first pack found in the tables settles it, and the
      // rest of the loop keeps to that event.
      if (!mActivity) mActivity = pack->activityid;
      if (pack->activityid == mActivity) packs.push_back(pack);
    }
  // The dictionary goes by pack id, while the steps and packs[0] below rely on the order given by
  // index.
  Sort(packs, [](auto& one, auto& other) { return one->index < other->index; });
  mPacks = packs;
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(mActivity);
  const auto time = [](std::uint32_t seconds) { return ToText(LocalTime(seconds), "yyyy/MM/dd HH:mm"); };
  mPeriod->text = activity ? Format("{0} - {1}", time(activity->StartTime), time(activity->StopTime)) : "";
  // Chosen only while there is no pack, so a server update doesn't pull the player away from the
  // one in view. A chain with no open link falls back to its first pack.
  if (!mPack && !packs.empty()) {   // the furthest link that is open; a single one stands for itself
    const auto link = std::ranges::find_if(packs, IsFurthest);
    const bool isChain = ChainPackKind(packs[0]->type) == ChainPackKind::Chain;
    mPack = isChain && link != packs.end() ? *link : packs[0];
  }
  // OnClickBuy reads mPack unchecked, so the button stays off until ShowPack has a pack and
  // decides.
  mBuy->isEnabled = false;
  if (mPack) ShowPack();
}
void ChainPackageUILogic::SelectRechargeItem(int id) {
  const auto pack = GetMetaData<StdChainPack>(id);
  if (!IsOpen(*pack)) return ShowToast(Localise("ID_eError_ChainPackNotUnLock"));
  mPack = pack;
  ShowPack();
}

void ChainPackageUILogic::ChainRechargeItem::Show(const StdChainPack& pack, bool isFirst, bool isChosen) {
  mPack = pack.id;
  mName->text = pack.name;
  mNoFirst.SetActive(!isFirst);
  mSelect.SetActive(isChosen);
  mLocked.SetActive(!IsOpen(pack));
  mFinish.SetActive(IsSoldOut(pack));
}
void ChainPackageUILogic::ShowPack() {
  constexpr std::size_t kInView = 5;   // rewards
  const bool isChain = ChainPackKind(mPacks[0]->type) == ChainPackKind::Chain;
  mChain.SetActive(isChain);
  // A single pack fills the grid with 0 steps, which leaves no links of an earlier chain behind.
  mSteps.Fill(isChain ? mPacks.size() : 0,
              [&](ChainRechargeItem& step, int i) { step.Show(*mPacks[i], i == 0, mPacks[i]->id == mPack->id); });
  mTitle->text = ToText(mPack->listname);
  mPicture->path = PathManager::GetChainPackPicPath(mPack->picture);
  mText->text = ToText(mPack->text1);
  mText2->text = ToText(mPack->text2);

  // There may be no state for the pack yet; it then shows 0 bought and can't be paid for.
  const auto state = StateOf(*mPack);
  mProgress->text =
      Localise("ID_ChainPackLimiteBuyProgress", mPack->limit_count, state ? state->BuyCount : 0, mPack->limit_count);
  const auto items = UntilGap(ItemColumns(*mPack, "rewardid", "rewardnum"));
  mRewards.Fill(items.size(), [&](SimpleItemBase& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].itemId), GameUtil::SpiltMoney(std::uint32_t(items[i].mCount)));
  });
  mArrow.SetActive(items.size() > kInView);

  const auto product = Datas<Recharge>().GetRechargeById(mPack->recharge);
  if (!product) ShowToast(Localise("ID_NotFindRechargeTypeId", ToText(mPack->recharge)), Refusal);
  mCost->text = PriceText(product);
  const bool isSoldOut = IsSoldOut(*mPack);
  mBuy.SetText(Localise(isSoldOut ? "ID_Shop_CanNotBuy" : "ID_Shop_BuyTitle"));
  // The button needs a known product, a server state that allows buying and a pack that isn't sold
  // out; one of them missing turns it off.
  mBuy->isEnabled = product && !isSoldOut && state && state->IsCanBuy;
}
