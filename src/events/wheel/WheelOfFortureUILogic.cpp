// The server draws; the light only runs to where it says.
#include "events/wheel/WheelOfFortureUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/lucky_shooting.h"
#include "data/global/minigames/lucky_shoot_data.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/prices/draws.h"
#include "data/prices/price_tag.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdLuckyShootingActivity.h"
#include "tables/StdLuckyShootingItem.h"
#include "tables/StdLuckyShootingPackage.h"
#include "tables/StdLuckyShootingReward.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"
#include "ui/common/rewards/prize_news.h"
#include "ui/common/tips/ItemPreviewUILogic.h"
#include "ui/framework/touch.h"
using namespace PROTO_LUCKYSHOOTING;

const TemplateOf<WheelOfFortureUILogic> kTemplate{"WheelOfFortureFrame"};
constexpr int kForMoney = 1;   // consumptiontype

// Takes the lowest "certain" still above the rounds played, among the shown prizes of all the
// wheel's packages; next stays 0 until one is found. With 10 and 30 in the table and 12 played it
// finds 30 and returns 18. A value equal to the rounds played no longer counts.
int RoundsUntilRarePrize(std::uint32_t activity, int played) {
  int next = 0;
  for (const auto& item : RowsWhere(&StdLuckyShootingItem::activityid, int(activity)))
    for (const auto& prize : RowsWhere(&StdLuckyShootingPackage::packageid, item->packageid))
      if (prize->show && prize->certain > played && (!next || prize->certain < next)) next = prize->certain;
  return next ? next - played : 0;
}

// Null both when the wheel's data isn't there and when the data has no info yet, so callers test
// it and fall back to zero counts or do nothing.
static Ref<TSM_LUCKYSHOOTING_INFO> InfoOf(std::uint32_t activity) {
  const auto wheel = Datas<LuckyShooting>().GetLuckyShootData(activity);
  return wheel ? wheel->mShootingInfo : nullptr;
}
// A wheel without a table row is left out, and so are all of them while the player's info is
// missing. VIP level and role level must both reach the row's switches.
static List<std::uint32_t> OpenWheels() {   // that this player sees
  List<std::uint32_t> open;
  const auto role = Datas<Player>().PlayerInfo;
  for (const auto& activity : Datas<Activities>().GetActivityByActivityTypeList(PROTO_ACTIVITY::ID_YaoJiang)) {
    const auto row = FindMetaData<StdLuckyShootingActivity>(int(activity->id));
    if (row && role && Datas<Player>().PlayerVIPLevel >= row->showvipswitch && int(role->Level) >= row->showLevelSwitch)
      open.push_back(activity->id);
  }
  return open;
}

Row<StdLuckyShootingActivity> WheelOfFortureUILogic::Wheel() const {
  return FindMetaData<StdLuckyShootingActivity>(int(mActivity));
}
void WheelOfFortureUILogic::OnOpen(const Any&) { mTasks->HideUI(); }
void WheelOfFortureUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendToServerLuckShootingOpen();
}
// Closing in the middle of a run has to do what Run would have done after its last wait: report
// the end to the server and tell the prize. After a finished run neither is repeated.
void WheelOfFortureUILogic::HideUI() {
  if (mRun && !mRun->IsOver()) {
    mRun->Stop();
    SendToServerLuckShootingEffectEnd();
    TellPrize();
  }   // the prize is his all the same
  mRun.reset();
  Screen::HideUI();
}
void WheelOfFortureUILogic::ReloadDatas() {
  // A redraw now would put out the running light and could mark the prize as won before the light
  // gets there. What is skipped here isn't lost, as Run reloads at its end.
  if (mRun && !mRun->IsOver()) return;   // it ends with this
  ShowWheels();
  // With no wheel open mActivity is 0 and there may be no row. The methods below use the row
  // without a test, so this has to stay ahead of them.
  if (!Wheel()) return;
  mGround.SetActive(!Wheel()->publicitymap.empty());
  mGround->path = PathManager::GetGUILuckyShootingPath(Wheel()->publicitymap);
  ShowPrizes();
  ShowPrices();
  ShowChests();
  ShowTasks();
}

void WheelOfFortureUILogic::ShowWheels() {
  mActivities = OpenWheels();
  // Chooses anew only when the present wheel has left the list, so an ordinary reload doesn't ask
  // the server for the page again. With no wheel left it chooses 0.
  if (!mActivities.Contains(mActivity)) Choose(mActivities.empty() ? 0 : mActivities[0]);
  // When the list is empty the search ends at begin(), which gives index 0.
  mWheels.SetCurTagIndex(int(std::ranges::find(mActivities, mActivity) - mActivities.begin()));
  mWheels.Fill(mActivities.size(), [&](WheelTag& tag, int i) {
    tag.mLabel->text = ToText(GetMetaData<StdLuckyShootingActivity>(int(mActivities[i]))->activityname);
    tag.mRedPoint.SetActive(HasWheelNews(mActivities[i]));
  });
}
// Empties the winners, since they belong to the wheel before; OnWinners fills them again. It
// doesn't redraw: OnWheel reloads after it, and ShowWheels is already part of a reload.
void WheelOfFortureUILogic::Choose(std::uint32_t activity) {
  mActivity = activity;
  mWinners.Fill(0, [](Winner&, int) {});
  if (activity) SendToServerLockShootingPage(activity);
}
void WheelOfFortureUILogic::OnWheel(int tab) {
  // The list may be shorter than the row of tabs. During a run the wheel can't be changed, because
  // the light is on its way to a prize of this one.
  if (tab >= int(mActivities.size()) || (mRun && !mRun->IsOver())) return;
  Choose(mActivities[tab]);
  ReloadDatas();
}
void WheelOfFortureUILogic::OnWinners(const TSM_LUCKYSHOOTING_LOG& winners) {
  // Shows the first five entries of the log at most, in the order they came.
  mWinners.Fill(std::min<std::size_t>(winners.log.size(), 5), [&](Winner& line, int i) {
    const LogUnit& won = *winners.log[i];
    line.mName->text = won.owner_name;
    line.mPrize->text =
        Format("{0} ×{1}", GameUtil::GetItemName(int(won.item_id)), view::GroupedNumber(won.item_count));
  });
}

void WheelOfFortureUILogic::ShowPrizes() {
  const auto info = InfoOf(mActivity);
  // The ring is redrawn only when the server names exactly as many prizes as there are places.
  // With fewer or more, the cells keep what they had.
  if (!info || info->ItemIndexs.size() != std::size(mPrizes)) return;
  List<int> filled;
  for (const std::uint32_t id : info->ItemIndexs) {
    const auto prize = GetMetaData<StdLuckyShootingPackage>(int(id));
    // Positions count from 1 in the table and from 0 in mPrizes, so position 8 fills mPrizes[7].
    // Anything outside 1 to 8 would reach past the array.
    if (!prize || prize->position < 1 || prize->position > int(std::size(mPrizes))) continue;
    if (filled.Contains(prize->position)) continue;   // the first one has the place
    filled.push_back(prize->position);
    Prize& cell = *mPrizes[prize->position - 1];
    cell.UpdateData(std::uint32_t(prize->itemid), ToText(prize->num));
    cell.mWon.SetActive(info->HitRecords.Contains(id));
    cell.mEffect.SetActive(prize->effect == 1);
  }
  // Puts out the lamps but leaves mLight as it is, so the next run sets out from where the last
  // one stopped.
  for (int i = 0; i < int(std::size(mPrizes)); ++i) mPrizes[i]->mLight.SetActive(false);
}

void WheelOfFortureUILogic::ShowPrices() {
  const auto info = InfoOf(mActivity);
  const auto wheel = Wheel();
  const bool isForMoney = wheel->consumptiontype == kForMoney;
  // The price is that of the next draw: after three draws in this round the fourth is looked up,
  // and without info the first. A wheel that takes tickets has price 0 here and shows a text
  // instead.
  const int price = isForMoney ? PriceOfWheel(mActivity, info ? int(info->CurrentRoundOfTimes) + 1 : 1) : 0;
  StandsFor(mDraw.Object(), Format("{0} {1}", mActivity, price));
  mPriceIcon.SetActive(isForMoney);
  mPrice->text = !isForMoney ? Localise("ID_Lottery_Darw") : price < 0 ? Localise("ID_Data_Error") : ToText(price);
  mTickets->text = isForMoney ? "" : Localise("ID_LuckyShootRemaining_number", info ? info->LuckyShootingTicket : 0);
  const int rounds = RoundsUntilRarePrize(mActivity, info ? int(info->LuckyShootingRounds) : 0);
  mCertain->text = rounds ? Localise("ID_LuckyShootRoundValue", rounds) : "";

  const bool isManual = wheel->ismanual == 1;
  mRefresh.SetActive(isManual);
  mRefreshPrice.SetActive(isManual);
  const bool isLast = info && int(info->LuckyShootingRounds) >= wheel->Rounds;
  const int refresh = PriceOfWheelRefresh(*wheel, info ? int(info->ManualRefreshTimes) : 0);
  // The icon appears only for a refresh that can still be made and costs something. Its state then
  // decides the next line: either a price is written, or the text for the last round or a free
  // refresh.
  mRefreshIcon.SetActive(isManual && !isLast && refresh > 0);
  if (mRefreshIcon.IsActive()) return ShowPrice(Cost(wheel->currencytype, refresh), *mRefreshPrice, *mRefreshIcon);
  mRefreshPrice->text = Localise(isLast ? "ID_Has_reached_the_maximum_round" : "ID_Shop_FreeOne");
  // The same label also carries the price, so its colour is set again along with the text.
  mRefreshPrice->color = Colour4();
}

// Runs on its own when tasks change, not only as part of ReloadDatas. If the wheel has no tasks,
// an open task list is closed too.
void WheelOfFortureUILogic::ShowTasks() {
  constexpr std::uint32_t kWaits = 1;   // status
  const auto tasks = TasksOfWheel(mActivity);
  mTaskButton.SetActive(!tasks.empty());
  mTaskNews.SetActive(AnyOf(tasks, [](auto& task) { return task->status == kWaits; }));
  if (tasks.empty()) mTasks->HideUI();
}
void WheelOfFortureUILogic::ShowChests() {
  const auto info = InfoOf(mActivity);
  const auto rewards = ChestsOfWheel(mActivity);
  mProgress.SetActive(!rewards.empty());
  // The last chest is taken for the one that needs most, so ChestsOfWheel has to give them in
  // rising order. The floor of 1 keeps the divisions below from dividing by zero.
  const int most = rewards.empty() ? 1 : std::max(rewards.back()->num, 1);
  mProgress->Set(std::min(1.f, float(info ? info->LuckyShootingTimes : 0) / float(most)));
  const float width = mProgress->foreground->width;
  mChests.Fill(rewards.size(), [&](Chest& chest, int i) {
    // Places are measured from the middle of the bar. On a bar 400 wide whose last chest needs
    // 100, the chest for 25 stands at (0.25 - 0.5) * 400 = -100.
    chest.Show(*rewards[i], (float(rewards[i]->num) / float(most) - 0.5f) * width);
  });
}
void WheelOfFortureUILogic::Chest::Init() { AddPressCallback(mRoot, {this, &Chest::OnPress}); }
void WheelOfFortureUILogic::Chest::Show(const StdLuckyShootingReward& reward, float place) {
  const auto info = InfoOf(std::uint32_t(reward.activityid));
  const bool isTaken = info && info->RewardRecords.Contains(std::uint32_t(reward.id));
  mReward = reward.id;
  mItem = reward.itemId;
  // Due means known to the server's info, not yet taken, and enough draws made. The red point and
  // OnClick both go by this one flag.
  mIsDue = info && !isTaken && int(info->LuckyShootingTimes) >= reward.num;
  mRoot->position.x = place;
  mNeeded->text = ToText(reward.num);
  mSign->spriteName = isTaken ? "tick" : "chest";
  mRedPoint.SetActive(mIsDue);
}
void WheelOfFortureUILogic::Chest::OnClick() {
  if (mIsDue) SendToServerLuckShootingShootingAward(Owner<WheelOfFortureUILogic>().mActivity, std::uint32_t(mReward));
}
void WheelOfFortureUILogic::Chest::OnPress(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowTip(TipData(mItem), &pressed) : HideTip();
}

void WheelOfFortureUILogic::OnClickDraw() {
  if (!mActivity || (mRun && !mRun->IsOver())) return;
  const auto info = InfoOf(mActivity);
  // Only a wheel paid with tickets is checked here, and only when its info is known. Otherwise the
  // request goes out and the answer is left to the server.
  if (Wheel()->consumptiontype != kForMoney && info && !info->LuckyShootingTicket)
    return ShowErrorMsg(PROTO_ERROR::eError_LuckyShootingTicket_Lack);
  // Comes before the request, so that the waiting has begun when the answer arrives. TellPrize is
  // its counterpart, called from OnHit, Run or HideUI, whichever ends the draw.
  AwaitPrize();
  SendToServerLuckShooting(mActivity);
}
void WheelOfFortureUILogic::OnHit(const TSM_LUCKYSHOOTING_HITITEM& hit) {
  const auto prize = FindMetaData<StdLuckyShootingPackage>(int(hit.hititem));
  // The answer may be for a wheel that was left meanwhile, or name a prize without a row. The draw
  // is then closed at once, with the prize told and the end reported, but no run.
  if (hit.activityid != mActivity || !prize) {   // no light runs to it
    TellPrize();
    return SendToServerLuckShootingEffectEnd();
  }
  mRun = Run(prize);
}
Routine WheelOfFortureUILogic::Run(Row<StdLuckyShootingPackage> prize) {
  constexpr int kPrizes = 8, kRounds = 3, kTick = 12;
  // Three full rounds, then the way from the present light to the prize. From light 2 to position
  // 6 that is 24 + (6 - 1 - 2 + 8) % 8 = 27 steps, ending at (2 + 27) % 8 = 5, the place of
  // position 6. The added 8 keeps the remainder from going negative when the prize lies behind the
  // light.
  const int steps = kRounds * kPrizes + (prize->position - 1 - mLight + kPrizes) % kPrizes;
  for (int step = 1; step <= steps; ++step) {
    mPrizes[mLight]->mLight.SetActive(false);
    mLight = (mLight + 1) % kPrizes;
    mPrizes[mLight]->mLight.SetActive(true);
    UISoundPlayer::PlayUISound(kTick);
    const int left = steps - step;
    // Steps take 0.05 s until eight are left. From there each takes 0.045 s longer than the one
    // before: 0.095 s with eight left, 0.455 s after the last.
    co_await Seconds(left > 8 ? 0.05f : 0.05f + 0.045f * float(9 - left));   // slower and slower
  }
  co_await Seconds(0.4f);
  SendToServerLuckShootingEffectEnd();
  TellPrize();
  mRun.reset();
  ReloadDatas();
}

void WheelOfFortureUILogic::OnClickRefresh() {
  const auto info = InfoOf(mActivity);
  if (!info || int(info->LuckyShootingRounds) >= Wheel()->Rounds) return;
  // A function and not a number, so that the price can be worked out anew from the info of the
  // moment. The id is copied because mActivity may change while the dialog is open.
  const auto price = [id = mActivity] {
    const auto now = InfoOf(id);
    return PriceOfWheelRefresh(*GetMetaData<StdLuckyShootingActivity>(int(id)), now ? int(now->ManualRefreshTimes) : 0);
  };
  const Callback ask = AtPrice(price, [id = mActivity] { SendToServerLuckShootingRefereshManual(id); });
  const bool isRare = Datas<LuckyShooting>().IsHasRateInLuckyShootData(mActivity);
  const auto askAgain = [ask] {
    ShowDialog(DialogData(Localise("ID_Do_you_decide_to_refresh_the_Rare_items"), Localise("ID_OK"), ask,
                          Localise("ID_Cancel")));
  };
  const PriceTag cost{.currency = Wheel()->currencytype, .money = price()};
  // When the wheel's data reports a rare chance, OK leads to a second question first, and only its
  // OK runs the refresh. Otherwise the first OK runs it directly.
  ShowDialog(DialogData(WithPrice(Localise("ID_Do_you_decide_to_refresh_the_lottery"), cost), Localise("ID_OK"),
                        isRare ? Callback(askAgain) : ask, Localise("ID_Cancel")));
}
void WheelOfFortureUILogic::OnClickPreview() {
  constexpr int kRare = 5;   // quality
  List<Row<StdLuckyShootingPackage>> rare;
  for (const auto& item : RowsWhere(&StdLuckyShootingItem::activityid, int(mActivity)))
    for (const auto& prize : RowsWhere(&StdLuckyShootingPackage::packageid, item->packageid))
      if (prize->quality >= kRare) rare.push_back(prize);
  // Without a prize of quality 5 or higher there is nothing to list, so a toast takes the place of
  // the preview.
  if (rare.empty()) return ShowToast(Localise("ID_eError_LuckyShootingCantPreview"));
  List<ItemPreviewUILogic::Item> items;
  for (const auto& prize : SortedBy(&StdLuckyShootingPackage::pvevieworder, rare))
    items.push_back({prize->itemid, prize->num});
  ItemPreviewUILogic::OpenUI(Localise("ID_LotteryShop_zuozhanshi002"), items);
}
void WheelOfFortureUILogic::OnClickHelp() {
  const auto wheel = Wheel();
  ShowHelp(wheel ? ToText(wheel->Describe) : "ID_LuckeyShootingHelpInfo", wheel ? ToText(wheel->activityname) : "");
}
