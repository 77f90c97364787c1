// Draws equipment.
#include "crew/lotteries/CommanderEquipDrawUILogic.h"

#include "core/lookups/items.h"
#include "core/lookups/pick.h"
#include "core/text/dates.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/items/cost.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/ask_first.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreShow.h"
#include "tables/StdMemberCEquipItem.h"
#include "ui/common/help.h"
#include "ui/common/tips/ItemPreviewUILogic.h"
#include "ui/framework/objects.h"
#include "ui/lists/ActivityPage.h"

// Runs an event page on which equipment is drawn with tickets. ShowUI takes the activity and finds
// its lottery, and ReloadDatas fills prizes, ticket count, draw buttons and stage rewards from the
// two. A click on a button plays an effect, and the routine Draw sends the request once that is
// over; the server's answer comes back through ReceiveWAY, which fills the page again. While the
// effect is active, no further draw is begun.
const TemplateOf<CommanderEquipDrawUILogic> kTemplate{"ActivityFrameSub/CommanderEquipDrawFrame"};
const ActivityPageOf<CommanderEquipDrawUILogic> kPage{PROTO_ACTIVITY::ID_MemberEquipLotteryShop};

constexpr int kTicket = 8000005;

// A param that holds no activity leaves the former activity and lottery in place. If no lottery is
// found for a new activity, the error is logged and ReloadDatas leaves the page unfilled.
void CommanderEquipDrawUILogic::ShowUI(const Any& param) {
  if (const auto* activity = param.TryGet<Ref<PROTO_ACTIVITY::TActivity>>()) {
    mActivity = *activity;
    mLottery = GetStdLotteryCoreGlobel(*mActivity);
    if (!mLottery) LogError(Ui, "Not Find LotteryCoreGlobal err:{0}", mActivity->id);
  }
  Screen::ShowUI(param);
  mEffect.SetActive(false);
  HideTip();
}
// The tip is closed here and in ShowUI, so the page doesn't come back with an old one open.
void CommanderEquipDrawUILogic::HideUI() {
  HideTip();
  Screen::HideUI();
}

void CommanderEquipDrawUILogic::ReloadDatas() {
  if (!mActivity || !mLottery) return;
  mTime->text = SpanText(mActivity->StartTime, mActivity->StopTime);
  // No text for the span means that there are no dates to show, so a fixed text takes its place.
  if (mTime->text.empty()) mTime->text = Localise("ID_Period_NevelExpire");
  mOwnedIcon->path = GameUtil::GetItemIcon(kTicket);
  mOwned->text = ToText(CostItem{kTicket}.Held());
  const auto prizes = GetStdLotteryCoreShowMain(mLottery);
  mPrizes.Fill(prizes.size(), [&](PrefabShowItem& cell, int i) { cell.Flesh(*prizes[i]); });
  // Adds up two truth values: ids 12 and 0 make one button, 12 and 13 make two.
  const int ways = (mLottery->LotteryStyleID1 > 0) + (mLottery->LotteryStyleID2 > 0);
  mDrawButtons.Fill(std::size_t(ways), [this](CellLotteryDrawBtn& button, int i) {
    const auto draw = [this](bool isSingle, std::uint32_t voucher) { PlayDrawPlayPar(isSingle, voucher); };
    // The first button stands for the first style only if that style is set. With ids 0 and 13 the
    // sole button gets false and so belongs to the second.
    button.ReloadData(mLottery, i == 0 && mLottery->LotteryStyleID1 > 0, draw, true);
  });
  FleshStageReward();
}
void CommanderEquipDrawUILogic::PrefabShowItem::Flesh(const StdLotteryCoreShow& prize) {
  const auto item = FindMetaData<StdItem_Stuff>(prize.ItemId);
  // A prize without an item row hides its cell, and the early return keeps the fields below from
  // being read from nothing.
  SetRootActive(bool(item));
  if (!item) return;
  // Items that are not equipment find no kind here, and 0 then stands in for the colour.
  const auto kind = FindMetaData<StdMemberCEquipItem>(item->item_to_xxx_param1);
  mItemId = prize.ItemId;
  mIcon->path = GameUtil::GetItemIcon(prize.ItemId);
  mName->text = ToText(item->item_name);
  mBg->spriteName = Pick(kind ? kind->EquipColor : 0, 1,
                         {"img_pinzhishezi", "img_pinzhishecheng", "img_huodong_pinzhishehong"}, "img_pinzhishezi");
}

// Apart from ReloadDatas, as a change in the stage rewards needs no new prizes or buttons.
// Claiming a stage sends a request only; the display follows when the update arrives.
void CommanderEquipDrawUILogic::FleshStageReward() {
  mStages->Show(mLottery, [this](int stage) {
    SendLOTTERY_CORE_GET_STAGE_AWARD(std::uint32_t(mLottery->Id), std::uint32_t(stage));
  });
  OnActivityPageDrawn();
}

void CommanderEquipDrawUILogic::PlayDrawPlayPar(bool isSingle, std::uint32_t voucher) {
  // The effect itself is the mark of a draw under way, so no separate flag has to be kept in step
  // with it.
  if (mEffect.IsActive()) return;   // a second touch pays nothing
  Replay(mEffect);
  Draw(mLottery->Id, isSingle, voucher);
}
// The lottery is that of the click: another one may be open by the time the draw leaves.
Routine CommanderEquipDrawUILogic::Draw(int lottery, bool isSingle, std::uint32_t voucher) {
  if (!MustAskFirst()) co_await Seconds(1.5f);   // a question comes at once
  // Hiding the effect also lets PlayDrawPlayPar accept the next click, whatever becomes of the
  // request.
  mEffect.SetActive(false);
  SendLOTTERY_CORE_WAY(std::uint32_t(lottery), isSingle, voucher);
}
void CommanderEquipDrawUILogic::ReceiveWAY() {
  mEffect.SetActive(false);
  ReloadDatas();
}

void CommanderEquipDrawUILogic::ClickShow() {
  List<ItemPreviewUILogic::Item> items;
  // Without a lottery the preview still opens, with an empty list.
  for (const auto& prize : mLottery ? GetStdLotteryCoreShow(mLottery) : List<Row<StdLotteryCoreShow>>())
    items.push_back({prize->ItemId, prize->ItemCnt});
  ItemPreviewUILogic::OpenUI(Localise("ID_CommanderEquipLottery_1"), items);
}
void CommanderEquipDrawUILogic::ClickHelp() { ShowHelp("ID_CommanderEquipLottery_5"); }
void CommanderEquipDrawUILogic::ShowTip(int itemId) {
  const auto item = GetMetaData<StdItem_Stuff>(itemId);
  const auto kind = FindMetaData<StdMemberCEquipItem>(item->item_to_xxx_param1);
  // The tip isn't opened for an item that leads to no equipment; the ids go to the log instead.
  if (!kind) return LogError(Ui, "StdMemberCEquipItem get err {0}  {1}", itemId, item->item_to_xxx_param1);
  mTip.SetActive(true);
  // Passes a kind, not a piece, so the tip shows it with all its stars.
  mTipPiece->Reflesh(kind);
}
