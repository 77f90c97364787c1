// Which day it is, is worked out at each look and each touch.
#include "events/first_purchase/ReceiveThreeDayRewardUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/beginners.h"
#include "data/global/items/item_columns.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/ships/ship_increase.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdFirstRechargeDrive.h"
#include "tables/StdFirstRechargeParam.h"
#include "tables/StdFirstRechargeTop.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
using namespace PROTO_FIRST_RECHARGE;

const TemplateOf<ReceiveThreeDayRewardUILogic> kTemplate{"ReceiveThreeDayRewardFrame"};
constexpr int kGreatPrize = 5000;   // Day of the row that is none

static List<CostItem> PrizesOf(const StdFirstRechargeTop& row) {
  return UntilNoItem(ItemColumns(row, "item_id_", "item_num_"));
}
// A day counts as not taken while the server's info is absent or holds no entry for it.
static bool IsTaken(int day) {
  const auto info = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo;
  const auto entry = info ? FindBy(info->GetInfo, &GetAwardInfo::GetDay, std::uint32_t(day)) : nullptr;
  return entry && entry->Status == EmAwardStatus_Geted;
}

void ReceiveThreeDayRewardUILogic::ReloadDatas() {
  // The day has to be noted before OnUpdate is called below: OnUpdate reloads whenever mShownDay
  // differs from the current day, so the two would otherwise call each other without end.
  mShownDay = DayOfPurchase();
  const auto days = SortedBy(&StdFirstRechargeTop::id,
                             RowsWhere<StdFirstRechargeTop>([](auto& row) { return row.Day != kGreatPrize; }));
  mDays.Fill(days.size(), [&](Day& cell, int i) { cell.Show(*days[i]); });
  ShowGreatPrize();
  // A row with both positions above 0 belongs in the single large slot, and the rest go to the
  // grid. If several rows qualify, the slot shows the last one.
  const auto isGreat = [](const StdFirstRechargeDrive& row) { return row.PosX > 0 && row.PosY > 0; };
  const auto great = RowsWhere<StdFirstRechargeDrive>(isGreat);
  const auto others = RowsWhere<StdFirstRechargeDrive>([&](auto& row) { return !isGreat(row); });
  mGreatShip->Show(great.empty() ? 0 : great.back()->id);
  mShips.Fill(others.size(), [&](TrialShip& cell, int i) { cell.Show(others[i]->id); });
  // Day 0 means that nothing was bought yet, and the button to buy is offered only then.
  mRecharge.SetActive(mShownDay == 0);
  OnUpdate();
}

void ReceiveThreeDayRewardUILogic::ShowGreatPrize() {
  const auto row = FirstRow<StdFirstRechargeTop>(&StdFirstRechargeTop::Day, kGreatPrize);
  // Prizes without an item row are dropped first, so back() is the last one that can be drawn: of
  // A, B and an unknown C, it's B.
  const auto prizes = Where(row ? PrizesOf(*row) : List<CostItem>(),
                            [](auto& prize) { return bool(FindMetaData<StdItem_Stuff>(prize.itemId)); });
  const auto item = prizes.empty() ? Row<StdItem_Stuff>() : GetMetaData<StdItem_Stuff>(prizes.back().itemId);
  mPrizeIcon.SetActive(bool(item));
  mPrizeName.SetActive(bool(item));
  if (!item) return;
  mPrizeIcon->path = GameUtil::GetItemTexture2DPath(*item);
  mPrizeName->text = Localise("ID_shouchongfuli_miaoshu009", prizes.back().mCount, ToText(item->item_name));
}

// He has so long from his first day on, or from a later day on which all this began anew.
std::int64_t ReceiveThreeDayRewardUILogic::TimeLeft() const {
  constexpr int kSeconds = 2, kBeginsAnew = 8;
  const auto length = FindMetaData<StdFirstRechargeParam>(kSeconds),
             begin = FindMetaData<StdFirstRechargeParam>(kBeginsAnew);
  const auto role = Datas<Player>().PlayerInfo;
  // Once the first day's gift is taken there is nothing left to count down.
  if (!length || !role || IsTaken(1)) return 0;
  // A new beginning that still lies ahead counts as 0, so until then the time runs from the role's
  // creation.
  const std::int64_t made = role->CreateTime, anew = begin && begin->Param <= CurServerTime() ? begin->Param : 0;
  // The later start wins. With made 1000, anew 5000, a length of 600 and the clock at 5200, 400
  // seconds are left. The result turns negative when the time is over, and OnUpdate raises it to
  // 0.
  return std::max(made, anew) + length->Param - CurServerTime();
}
void ReceiveThreeDayRewardUILogic::OnUpdate() {
  const std::int64_t left = std::max<std::int64_t>(TimeLeft(), 0);
  if (left == mShownTime && mShownDay == DayOfPurchase()) return;
  mShownTime = int(left);
  mBadge.SetActive(left > 0);
  mTime->text = GameUtil::FormatTimerStringClock(left);
  // This comes last, when mShownTime is already up to date, so that the OnUpdate called from
  // within the reload has nothing more to redo.
  if (mShownDay != DayOfPurchase()) ReloadDatas();
}

void ReceiveThreeDayRewardUILogic::Day::Show(const StdFirstRechargeTop& row) {
  mDay = row.Day;
  // A gift stays due after its day: on day 3, days 1 to 3 can all be claimed if none was taken.
  const bool isTaken = IsTaken(mDay), isDue = !isTaken && DayOfPurchase() >= mDay;
  mCaption->text = isTaken ? Localise("ID_shouchongfuli_miaoshu005") : Localise("ID_shouchongfuli_miaoshu004", mDay);
  mDue.SetActive(isDue);
  mClaim.SetActive(isDue);
  mTaken.SetActive(isTaken);
  ShowPrizes(mPrizes, PrizesOf(row));
  for (int i = 0; i < mPrizes.Size(); ++i) mPrizes[i].MakeWay(isDue);
}
void ReceiveThreeDayRewardUILogic::Day::OnClick() {
  const int today = DayOfPurchase();
  // A taken day ignores the touch without a toast. The later checks tell the player why he can't
  // claim yet: day 3 touched on day 1 says 2 more days.
  if (IsTaken(mDay)) return;
  if (today == 0) return ShowToast(Localise("ID_shouchongfuli_miaoshu001"));
  if (today < mDay) return ShowToast(Localise("ID_shouchongfuli_miaoshu002", mDay - today));
  // Nothing is marked as taken here; the cell changes only when fresh info arrives from the
  // server.
  OnSendToServerFIRST_RECHARGE_GET_AWARD(std::uint32_t(mDay));
}

void ReceiveThreeDayRewardUILogic::TrialShip::Show(int id) {
  const auto item = FindMetaData<StdItem_Stuff>(id);
  // The id is an item's, and the item's first parameter names the ship. If either lookup fails,
  // mShip is 0 and the whole cell is hidden.
  const auto ship = item ? Datas<Warships>().GetAllWarshipDataById(item->item_to_xxx_param1) : nullptr;
  mShip = ship ? item->item_to_xxx_param1 : 0;
  SetRootActive(bool(ship));
  if (ship) mFace->Show(*ship);
}
void ReceiveThreeDayRewardUILogic::TrialShip::OnClick() {
  const auto row = FindMetaData<StdWarship>(mShip);
  // A ship without a positive drivetest ignores the touch.
  if (row && row->drivetest > 0) SendToServerTryDriveGoDrive(std::uint32_t(row->drivetest), true);
}
void ReceiveThreeDayRewardUILogic::OnRecharge() {
  if (const auto product = Datas<Recharge>().GetRechargeById(1)) Pay(product);
}
