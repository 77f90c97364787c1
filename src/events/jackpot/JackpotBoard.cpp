// The server draws; the light only runs to where it says.
#include "events/jackpot/JackpotBoard.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/jackpots.h"
#include "data/global/items/storage.h"
#include "data/global/minigames/jackpot.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/shops/shops.h"
#include "messages/PROTO_JACKPOT.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdJackpotActivity.h"
#include "tables/StdJackpotItem.h"
#include "tables/StdJackpotRewardEx.h"
#include "ui/cells/prices.h"
#include "ui/common/currency_sources.h"
#include "ui/common/rewards/prize_news.h"
using namespace PROTO_JACKPOT;

// Shows one jackpot and plays its draw. ShowJackpot sets mActivity and opens it; ReloadDatas then
// fills prizes, boxes, pool, price and winners from the JackPotData and the rule row of that
// activity. OnDraw checks the price and sends the request, OnHit takes the answer and starts Run,
// which moves the light and then tells the prize. While the light runs, ReloadDatas leaves the
// cells alone and OnDraw refuses; a reload at the end of Run catches up.
enum Quality { Great = 2, Pool };
enum { Tick = 12, Won = 40, Fanfare = 81 };   // of StdUiSound

static JackPotData& DataOf(std::uint32_t activity) { return *Datas<JackPots>().JackPotDatas(activity); }

Row<StdJackpotActivity> JackpotBoard::Rules() const {
  return mActivity ? FindMetaData<StdJackpotActivity>(int(mActivity)) : Row<StdJackpotActivity>();
}
void JackpotBoard::ShowJackpot(std::uint32_t activity) {
  // Set before ShowUI, so that whatever the showing refreshes reads the new jackpot. With 0,
  // Rules() is an empty row and nothing is opened.
  mActivity = activity;
  ShowUI();
  mWon.SetActive(false);
  if (mActivity) OpenJackpot(mActivity);
}
void JackpotBoard::HideUI() {   // the prize is his all the same
  // Cut short while the light moves, Run never gets to its own TellPrize, so the prize is told
  // here.
  if (IsRunning()) {
    mRun->Stop();
    TellPrize();
  }
  mRun.reset();
  // Asked before Screen::HideUI, while the board still counts as visible; a board that was not up
  // sends no close.
  if (IsVisible() && mActivity) CloseJackpot(mActivity);
  Screen::HideUI();
}
bool JackpotBoard::CloseWindow() {
  const bool wasOpen = mWon.IsActive();
  mWon.SetActive(false);
  return wasOpen;
}

void JackpotBoard::ReloadDatas() {
  // Stands before the early return, so the button is locked even when the rest is left alone.
  mDraw->isEnabled = !IsRunning();
  if (!Rules() || IsRunning()) return;   // it ends with this
  const JackPotData& data = DataOf(mActivity);
  // Four above, one at the right, four below, one at the left
  static constexpr glm::vec3 places[kPrizes] = {{-201, 200, 0},  {-67, 200, 0},  {67, 200, 0},  {201, 200, 0},
                                                {298, 0, 0},     {201, -200, 0}, {67, -200, 0}, {-67, -200, 0},
                                                {-201, -200, 0}, {-298, 0, 0}};
  // The places go clockwise from the upper left, and cell i shows JackpotItem[i]; Light and Run
  // count by the same number. With any other count than ten no cell is made, and OnHit then tells
  // the prize without a run.
  mPrizes.Fill(data.JackpotItem.size() == kPrizes ? kPrizes : 0, [&](Prize& cell, int i) {
    cell.GetGameObject()->position = places[i];
    cell.Show(*data.JackpotItem[i]);
  });
  const auto boxes = data.JackPotRewardExs();
  mBoxes.Fill(boxes.size(), [&](Box& box, int i) { box.Show(*boxes[i]); });
  ShowPool();
  ShowPrice();
  ShowWinners();
}
void JackpotBoard::Prize::Show(const TJackpotItem& prize) {
  const auto row = GetMetaData<StdJackpotItem>(int(prize.JackpotItemID));
  // The pool is no item, so its node takes the place of the item cell. A prize without a row
  // counts as neither pool nor great, and its item cell is not filled.
  const bool isPool = row && row->quality == Pool;
  mItem->SetActive(!isPool);
  mPool.SetActive(isPool);
  mGreat.SetActive(row && row->quality == Great);
  mLight.SetActive(false);
  if (row && !isPool) mItem->UpdateData(std::uint32_t(row->itemid), GameUtil::SpiltMoney(prize.JackpotItemNum));
}
void JackpotBoard::ShowPool() {
  const JackPotData& data = DataOf(mActivity);
  const auto rules = Rules();
  // At least 1, because the bar divides by it.
  const int pool = int(data.JackpotNum), full = std::max(rules->luckyvalue, 1);
  mPool->text = GameUtil::SpiltMoney(data.JackpotNum);
  GameUtil::SetCurrency(&*mPoolIcon, rules->potcurrencytype);
  // With picpoint1 at 100 and picpoint2 at 500, a pool of 99 shows vault_1, 100 to 500 vault_2,
  // and 501 vault_3.
  mPoolPicture->path = Format("Gui/Textures/vault_{0}", pool < rules->picpoint1 ? 1 : pool <= rules->picpoint2 ? 2 : 3);
  mLuck->text = Localise("ID_JACKPOT_XYZLabel", data.LuckyValue, rules->luckyvalue);
  mLuckBar->Set(std::min(1.f, float(data.LuckyValue) / float(full)));
}
void JackpotBoard::ShowPrice() {
  const auto rules = Rules();
  const int tickets = int(Datas<Storage>().GetStuffCountByStdID(rules->voucheritemid));
  mPriceIcon.SetActive(tickets == 0);
  GameUtil::SetCurrency(&*mPriceIcon, rules->potcurrencytype);
  // Kept for OnDraw to compare. The number of tickets is left out: going from 3 to 2 changes the
  // label but not this, while using the last one does.
  mRead = tickets ? "ticket" : ToText(rules->priceonce);
  mPrice->text = tickets ? Localise("ID_JACKPOT_WPCJ", tickets) : ToText(rules->priceonce);
  NameCurrency(*mPrice, tickets ? 0 : rules->potcurrencytype);
}
static std::string TierOf(const TLogUnit& won) {
  static constexpr const char* kTiers[] = {"", "ID_JACKPOT_Conguatulate_log_yiDJ", "ID_JACKPOT_Conguatulate_log_erDJ",
                                           "ID_JACKPOT_Conguatulate_log_sanDJ"};
  // The table has four entries, so 3 is the last level looked up; a higher one gives an empty text
  // instead of reading past the end.
  return won.reward_lv < std::size(kTiers) ? Localise(kTiers[won.reward_lv]) : "";
}
static std::string PrizeOf(const TLogUnit& won) {
  return Format("{0} ×{1}", GameUtil::GetItemName(int(won.item_id)), won.item_num);
}
std::string TopWinner(const JackPotData& jackpot) {
  const auto& top = jackpot.TopRole;
  if (!top) return Localise("ID_JACKPOT_NoOneGet_Text");
  const auto item = FindMetaData<StdItem_Stuff>(int(top->item_id));
  // Without the item's row there is neither name nor colour for the prize, so the whole text stays
  // empty.
  if (!item) return "";
  return Format("[C8DCF0]{0}[-] [969696]{1}[-]\n[489ECF]{2}[-] [969696]{3}[-]{4}{5} *{6}[-]", top->role_name,
                top->svr_name, TierOf(*top), Localise("ID_GetSkinMoney"),
                PlayerShipHelper::GetGoodsColor(item->item_quality), item->item_name, top->item_num);
}
void JackpotBoard::ShowWinners() {
  const JackPotData& data = DataOf(mActivity);
  mTop->text = TopWinner(data);
  const std::size_t shown = std::min<std::size_t>(data.LogList.size(), 7);
  mWinners.Fill(shown, [&](Winner& line, int i) {   // the newest first
    const TLogUnit& won = *data.LogList[data.LogList.size() - 1 - std::size_t(i)];
    line.mName->text = won.role_name;
    line.mPrize->text = PrizeOf(won);
    line.mTier->text = TierOf(won);
  });
}

void JackpotBoard::Box::Show(const StdJackpotRewardEx& reward) {
  const JackPotData& data = DataOf(std::uint32_t(reward.activityid));
  const bool isTaken = data.GetRewardExRecordsGetState(std::uint32_t(reward.id));
  mReward = reward.id;
  // With a count of 10, nine draws are too few and the tenth makes it due, until it is taken.
  // OnClick claims by this flag alone.
  mIsDue = !isTaken && int(data.CountOfRewardEx) >= reward.count;
  mItem->UpdateData(std::uint32_t(reward.itemid), reward.number > 1 ? ToText(reward.number) : "");
  mItem->SetMark(isTaken ? PrizeCell::Mark::Taken : mIsDue ? PrizeCell::Mark::Due : PrizeCell::Mark::None);
  mItem->MakeWay(mIsDue);
  mCount->text = Localise("ID_JACKPOT_LJXC", reward.count);
  mDot.SetActive(mIsDue);
}
void JackpotBoard::Box::OnClick() {
  if (mIsDue) ClaimJackpotReward(Owner<JackpotBoard>().mActivity, std::uint32_t(mReward));
}

void JackpotBoard::OnDraw() {
  const auto rules = Rules();
  if (!rules || IsRunning() || HasPriceChanged(mRead, [this] { ShowPrice(); })) return;
  const bool hasTicket = Datas<Storage>().GetStuffCountByStdID(rules->voucheritemid) > 0;
  // What the purse is short of: a price of 100 with 70 in hand gives 30. Zero or less means he can
  // pay, and with a ticket it does not matter.
  const int currency = rules->potcurrencytype, lacking = rules->priceonce - GameUtil::GetCurrencyNum(currency);
  if (!hasTicket && lacking > 0)
    return currency == WARSHIP::ECurrencyType_Diamond ? OfferDiamonds(lacking)
                                                      : GameUtil::JumpCurrencyAcquisitionClick(currency);
  // The wait for the prize and the hold on toasts are set up before the request goes out, so they
  // are in place when the answer comes.
  AwaitPrize();
  HoldToasts(this, [this] { return IsRunning(); });
  // A ticket goes first, even when he has the money.
  hasTicket ? DrawWithTicket(mActivity, std::uint32_t(rules->voucheritemid), std::uint32_t(rules->voucheritemnum))
            : DrawForMoney(mActivity, std::uint32_t(rules->potcurrencytype), std::uint32_t(rules->priceonce));
}
void JackpotBoard::OnHit(const TSM_JACKPOT_HIT& hit) {
  // An answer for another activity, or a board without cells, has nothing for the light to run
  // past, so the prize is told at once.
  if (hit.ActivityID != mActivity || !mPrizes.Size()) return TellPrize();
  const auto row = GetMetaData<StdJackpotItem>(int(hit.JackpotItem->JackpotItemID));
  mWonNum->text = GameUtil::SpiltMoney(hit.JackpotItem->JackpotItemNum);
  // The remainder keeps the place within the ten cells.
  mRun = Run(int(hit.JackpotItem->JackpotIndex) % kPrizes, row);
  mDraw->isEnabled = false;
}
Routine JackpotBoard::Run(int place, Row<StdJackpotItem> prize) {
  const bool isGreat = prize && prize->quality >= Great, isPool = prize && prize->quality == Pool;
  // 50 and 60 are whole laps of ten, so the last step falls on the prize: place 3 takes 53 steps,
  // or 63 for a great one, and both end at Light(3). The pool counts as great too, as its quality
  // is the higher number. Keep these bases multiples of kPrizes.
  const int steps = (isGreat ? 60 : 50) + place;
  HoldToasts(this, [this] { return IsRunning(); });   // once more: the answer may have come late
  for (int step = 1; step <= steps; ++step) {
    Light(step % kPrizes);
    UISoundPlayer::PlayUISound(Tick);
    const int left = steps - step;
    // Only the last nine steps slow down: with 8 left the wait is 0.095 seconds, with none left
    // 0.455.
    co_await Seconds(left > 8 ? 0.05f : 0.05f + 0.045f * float(9 - left));   // slower and slower
  }
  if (isGreat) co_await Seconds(0.6f);   // a moment of silence
  UISoundPlayer::PlayUISound(isPool ? Fanfare : Won);
  // The hold is lifted before the prize is told, so that its news is not kept back as well.
  SetPauseToast(false);
  mWon.SetActive(isPool);
  TellPrize();
  // The light rests on the prize for a second; the reload then puts it out, as Prize::Show
  // switches mLight off.
  co_await Seconds(1);
  mRun.reset();
  ReloadDatas();
}
void JackpotBoard::Light(int place) {
  for (int i = 0; i < mPrizes.Size(); ++i) mPrizes[i].mLight.SetActive(i == place);
}
