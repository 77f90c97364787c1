// Opens chests.
#include "crew/lotteries/CommanderOpenBoxUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "core/random.h"
#include "core/scenes/effects_over.h"
#include "core/text/dates.h"
#include "crew/commanders/CommanderInfoUILogic.h"
#include "data/global/activities/draw_price.h"
#include "data/global/activities/lottery_core.h"
#include "data/global/crew/members.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreLimit.h"
#include "tables/StdLotteryCorePool.h"
#include "tables/StdLotteryCoreRecharge.h"
#include "tables/StdLotteryCoreShow.h"
#include "tables/StdMemberProp.h"
#include "tables/StdWarship.h"
#include "ui/cells/CellLotteryDrawBtn.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
#include "ui/lists/ActivityPage.h"
#include "ui/reveals/best_prize.h"
using namespace PROTO_LOTTERY_CORE;

// Runs the page on which chests are opened, from prices and prizes to the cards of what was won.
// ShowUI picks the lottery and ReloadDatas fills the page. A click compares the price with the one
// last shown and then Draw sends the request. ReceiveWAY turns the answer into cards in mToasts
// and pauses other toasts; Open plays the chest and Complete hands the cards over. ShowCards
// empties mToasts as it shows them, so leaving the page halfway neither loses a card nor shows it
// twice.
const TemplateOf<CommanderOpenBoxUILogic> kTemplate{"ActivityFrameSub/CommanderOpenBoxFrame"};
const ActivityPageOf<CommanderOpenBoxUILogic> kPage{PROTO_ACTIVITY::ID_ActivityBox,
                                                    PROTO_ACTIVITY::ID_ActivityCommanderBox};

// A battle ends all screens without hiding them.
CommanderOpenBoxUILogic::~CommanderOpenBoxUILogic() { Suppress(false); }

void CommanderOpenBoxUILogic::ShowUI(const Any& param) {
  // Kept to tell whether another lottery has been opened; for the same one the preview of the
  // prizes may stay open.
  const auto before = mLottery;
  if (const auto* activity = param.TryGet<Ref<PROTO_ACTIVITY::TActivity>>()) {
    mActivity = *activity;
    mLottery = GetStdLotteryCoreGlobel(*mActivity);
  }
  Screen::ShowUI(param);
  mAnimation.SetActive(false);
  if (mLottery != before) HidePreview();
  // Has to be undone when the page goes, which both HideUI and the destructor do.
  Suppress(true);
}
void CommanderOpenBoxUILogic::HideUI() {
  // Lifts the pause on toasts first, since an opening cut short here never reaches Complete.
  EndDraw();
  Suppress(false);
  Screen::HideUI();
  ShowCards();   // what he has won is his all the same
}
// Sets three flags of the global Warships data together. They outlive this page, so each true
// needs a later false.
void CommanderOpenBoxUILogic::Suppress(bool isShown) {
  Warships& ships = Datas<Warships>();
  ships.WarShipToItemControl = ships.GetWarShipControl = ships.ItemToItemControl = isShown;
}

// What there is to win

void CommanderOpenBoxUILogic::ReloadDatas() {
  if (!mActivity) return;
  mTime->text = SpanText(mActivity->StartTime, mActivity->StopTime);
  if (mTime->text.empty()) mTime->text = Localise("ID_Period_NevelExpire");
  mTitle->text = Localise(ToText(mActivity->title));
  // Time and title need the activity only, so they are shown even if no lottery was found.
  if (!mLottery) return;
  constexpr std::size_t kPlaces = 3;
  const auto main = Where(GetStdLotteryCoreShowMain(mLottery), [](auto& prize) { return prize->IsMain == 1; });
  // Shows three main prizes at most, in table order; with two there are two cells.
  mMainPrizes.Fill(std::min(kPlaces, main.size()), [&](MainPrize& cell, int i) { cell.Show(*main[i]); });
  mDetails->text = Localise(mLottery->ShowParam3);
  ShowBest();
  const int ways[] = {mLottery->LotteryStyleID1, mLottery->LotteryStyleID2};
  // A way of drawing without a consume row gets no price block. Index 0 is the single draw and
  // index 1 the other, as PrefabPrice::OnClick relies on.
  for (int i = 0; i < 2; ++i) mPrices[i]->SetRootActive(bool(FindMetaData<StdLotteryCoreConsume>(ways[i])));
  mPrices[0]->Show(PriceOf(true));
  mPrices[1]->Show(PriceOf(false));
  mPrices[0]->mDraw.SetText(Localise("ID_ActivityDrawRotary6000188_btn1"));
  mPrices[1]->mDraw.SetText(Localise("ID_ActivityDrawRotary6000188_btn2"));
  ShowPaid();
  RefreshLotteryInfo();
}
// A number in ShowParam2 names the item outright, even if that leads to no row. Otherwise the
// table decides.
static Row<StdItem_Stuff> BestItem(const Row<StdLotteryCore>& lottery) {
  constexpr int kBest = 7;   // Quality
  if (const int item = ParseOrZero(lottery->ShowParam2)) return FindMetaData<StdItem_Stuff>(item);
  const auto prizes = GetStdLotteryCoreShow(lottery);
  // Pairs compare their first part first, and false comes before true, so quality 7 wins over the
  // rest and the lowest weight decides among equals. Of quality 7 with weight 50, quality 7 with
  // weight 5 and quality 6 with weight 1, the second is chosen. Without quality 7 the lowest
  // weight of all wins.
  const auto best = std::ranges::min_element(
      prizes, {}, [](auto& prize) { return std::pair(prize->Quality != kBest, prize->Weight); });
  return best == prizes.end() ? Row<StdItem_Stuff>() : FindMetaData<StdItem_Stuff>((*best)->ItemId);
}
// Up to type 3, ShowParam2 is the name of a picture; an empty or numeric one names none. Type 10
// takes the picture of its best item. Other types get an empty path, and ShowBest then falls back
// on the chest.
static std::string BestPicture(const Row<StdLotteryCore>& lottery) {   // of what isn't alive
  constexpr int kLastShip = 3, kItem = 10;                             // Type
  const std::string& name = lottery->ShowParam2;
  if (lottery->Type <= kLastShip)
    return name.empty() || ParseOrZero(name) ? "" : PathManager::GetActivityOpenBoxPath(name);
  const auto item = lottery->Type == kItem ? BestItem(lottery) : Row<StdItem_Stuff>();
  return item ? GameUtil::GetItemTexture2DPath(*item) : "";
}
void CommanderOpenBoxUILogic::ShowBest() {
  // Joins the fields that identify the best prize into one key. ReloadDatas runs after each
  // opening, and with an unchanged key the prize on display isn't started again.
  const std::string best = Format("{0} {1} {2}", mLottery->Type, mLottery->ShowParam2, mLottery->ShowParam5);
  if (std::exchange(mBestShown, best) == best) return;   // it moves
  const bool isAlive = ShowBestPrize(*mLottery, *mBestStage);
  mBest->path = isAlive ? "" : BestPicture(mLottery);
  // The chest appears only if there is neither a living prize nor a picture.
  mChest.SetActive(!isAlive && mBest->path.empty());
  GameUtil::ShowEffectOver(*mBest, mLottery->ShowParam5);
}
// Sorts the prize by item type: a member of type kCommander gets the info button, and a warship
// may have an item that replaces it. For anything else both lookups stay empty, and the cell shows
// just the item.
void CommanderOpenBoxUILogic::MainPrize::Show(const StdLotteryCoreShow& prize) {
  constexpr int kCommander = 10;   // membertype
  mItem->UpdateData(std::uint32_t(prize.ItemId), ToText(prize.ItemCnt));
  const auto item = FindMetaData<StdItem_Stuff>(prize.ItemId);
  const auto member = item && item->item_type == EItemType_Member
                          ? FindMetaData<StdMemberProp>(item->item_to_xxx_param1)
                          : Row<StdMemberProp>();
  // 0 marks a prize that is no commander; it hides the button that would pass the id on.
  mCommander = member && member->membertype == kCommander ? member->memberid : 0;
  mInfo.SetActive(mCommander != 0);
  const auto ship = item && item->item_type == EItemType_Warship ? FindMetaData<StdWarship>(item->item_to_xxx_param1)
                                                                 : Row<StdWarship>();
  const auto instead = ship ? FindMetaData<StdItem_Stuff>(ship->ZoomId_lottery) : Row<StdItem_Stuff>();
  mAgain->text =
      instead ? Localise("ID_CommanderOpenBox_AgainShip", instead->item_name) : Localise("ID_CommanderOpenBox_Again");
  // The note on winning it again appears only for something already owned, and only for a
  // commander or for a ship whose ZoomId_lottery leads to an item.
  mAgain.SetActive(mItem->IsOwn() && (mCommander || instead));
}
void CommanderOpenBoxUILogic::MainPrize::OnClickCellButton() {
  // An owned commander is shown with his own data, any other by his id alone.
  const auto own = Datas<Members>().GetCommanderProp(mCommander);
  if (own)
    CommanderInfoUILogic::ShowCommanderInfo(*own, true, COMMANDER_VIEW_TYPE::INFO);
  else
    CommanderInfoUILogic::ShowCommanderInfo(mCommander, true, COMMANDER_VIEW_TYPE::INFO);
}

// Shows how near the guaranteed prize is and how much of the limited item has been won. Info,
// counts and limit may each be missing: counts then read as 0, and without a limit the text for
// unlimited gains is used.
void CommanderOpenBoxUILogic::RefreshLotteryInfo() {
  constexpr int kRound = 10;
  const auto info = Datas<LotteryCore>().GetLotteryInfo(std::uint32_t(mLottery->Id));
  const auto counts = GetLotteryDrawCntInfo(info);
  const auto limit = FindMetaData<StdLotteryCoreLimit>(mLottery->ActivityGetItemWay);
  const auto won =
      info && limit ? FindBy(info->ItemLimit, &TItemLimit::ItemStdID, std::uint32_t(limit->LimitItem)) : nullptr;
  const int got = won ? int(won->ItemCnt) : 0, most = limit ? limit->ItemCnt : 0;
  // With no limit, most is 0, and the first test keeps 0 of 0 from passing for a limit reached.
  const bool isOver = most > 0 && got >= most;
  mLimit->text = most > 0 ? Localise("ID_MaxGainCount", got, most) : Localise("ID_MaxGainTimes");
  const int loop = GuaranteedWithin(*mLottery);
  const int must = counts ? int(counts->MustCnt) : 0;
  mSure->text = Localise(isOver ? "ID_linglongbaoxiang_nothing" : "ID_ActivityDrawRotary6000188_baodi");
  mSureCount->text = isOver ? Localise("ID_linglongbaoxiang_nothing_jindu") : Format("{0}/{1}", must, loop);
  // A limit reached fills the bar. Otherwise 30 of 50 gives 0.6, and a loop of 0 leaves it empty
  // instead of dividing by zero.
  mSureBar->Set(isOver ? 1 : loop ? float(must) / float(loop) : 0);
  // Counts within the current round of ten: 37 draws show 7, and 40 show 0 again.
  mRound->text = Localise("ID_CommanderOpenBoxTips", counts ? int(counts->LotteryResCnt) % kRound : 0);
}

void CommanderOpenBoxUILogic::OnbtnRewardShowClick() {
  if (!mLottery) return;
  const auto prizes = GetStdLotteryCoreShow(mLottery);
  List<List<Row<StdLotteryCoreShow>>> groups;
  int weights = 0;
  for (const auto& prize : prizes) {
    // Starts a group whenever the quality differs from that of the prize before, so the grouping
    // depends on table order: 7, 7, 6 makes two groups, while 7, 6, 7 would make three.
    if (groups.empty() || groups.back()[0]->Quality != prize->Quality) groups.push_back({});
    groups.back().push_back(prize);
    weights += prize->Weight;
  }
  mPreview.SetActive(true);
  mGroups.Fill(groups.size(), [&](PrizeGroup& cell, int i) {
    int weight = 0;
    for (const auto& prize : groups[i]) weight += prize->Weight;
    // The group's share of the whole weight: prizes of 5 and 15 out of 200 make 10.0%. A total of
    // 0 shows 0.0%.
    const std::string chance = Format("{0:F1}%", weights ? 100.f * float(weight) / float(weights) : 0.f);
    cell.mTitle->text = Localise(Format("ID_colorAdd_hongsegailv_{0}", groups[i][0]->Quality), chance);
    cell.mItems.Fill(groups[i].size(), [&](Common2023Item& item, int j) {
      item.UpdateData(std::uint32_t(groups[i][j]->ItemId), ToText(groups[i][j]->ItemCnt));
    });
  });
}

// A draw

DrawPrice CommanderOpenBoxUILogic::PriceOf(bool isSingle) const {
  // Built anew on each call, so the result reflects the lottery and holdings of that moment and
  // shouldn't be kept for a later draw.
  const int consume = isSingle ? mLottery->LotteryStyleID1 : mLottery->LotteryStyleID2;
  return DrawPrice(*mLottery, FindMetaData<StdLotteryCoreConsume>(consume),
                   isSingle ? ELotteryWay_sigle : ELotteryWay_ten, DrawRule::Office);
}
void CommanderOpenBoxUILogic::PrefabCurrency::Init() { AddPressCallback(mRoot, {this, &PrefabCurrency::OnPress}); }
void CommanderOpenBoxUILogic::PrefabCurrency::OnPress(SceneObject& pressed, bool isPressed) {
  // The tip lasts as long as the finger is down. A cell without an item, as for a free draw, has
  // nothing to show and takes the other branch.
  isPressed&& mItemId ? ShowTip(TipData(mItemId), &pressed) : HideTip();
}
void CommanderOpenBoxUILogic::PrefabCurrency::Show(int itemId, const std::string& amount) {
  mItemId = itemId;
  mIcon.SetActive(itemId != 0);
  if (itemId) mIcon->path = GameUtil::GetItemIcon(itemId);
  mPrice->text = amount;
  NameCurrency(*mPrice, itemId);
}
void CommanderOpenBoxUILogic::PrefabPrice::Show(const DrawPrice& price) {
  const int voucher = int(price.voucher);
  // Remembers the price in words as the player saw it; OnClick compares against this.
  mRead = CostInWords(price);
  StandsFor(mDraw.Object(), price.IsFree() ? kFreeNow : mRead);
  mVoucher->text = voucher ? VoucherText(voucher, GameUtil::GetCurrencyOrItemNum(voucher)) : "";
  // Item 0 hides the icon, so a free draw is one cell with nothing but its text.
  if (price.IsFree()) return mParts.Fill(1, [](PrefabCurrency& cell, int) { cell.Show(0, Localise("ID_Free")); });
  mParts.Fill(price.parts.size(), [&](PrefabCurrency& cell, int i) {
    const auto& part = price.parts[i];
    cell.Show(part.itemId, ReducedText(part.before, part.count));
  });
}
void CommanderOpenBoxUILogic::PrefabPrice::OnClick() {
  auto& screen = Owner<CommanderOpenBoxUILogic>();
  // Tells the two price blocks apart by address, so they need no field for it.
  const bool isSingle = this == &*screen.mPrices[0];
  // If the price is no longer the one shown, the click only updates the block, and the player has
  // to click again to draw.
  if (!HasPriceChanged(mRead, [&] { Show(screen.PriceOf(isSingle)); })) screen.Draw(isSingle);
}
void CommanderOpenBoxUILogic::Draw(bool isSingle) {
  if (!mLottery) return;
  const DrawPrice price = PriceOf(isSingle);
  // What can't be paid sends no request. The callback handed over calls Draw again, which works
  // out the price afresh and so checks once more.
  if (!price.CanPay()) return OfferMoreDraws(*mLottery, price, {this, [this, isSingle] { Draw(isSingle); }});
  SendLOTTERY_CORE_WAY(std::uint32_t(mLottery->Id), isSingle, price.voucher);
}

// Some chests are opened for real money, too.
static Ref<PROTO_RECHARGE::TItemInfo> ProductOf(const StdLotteryCore& lottery, int type) {
  // The type separates the single purchase from the tenfold one of the same lottery. Without a row
  // there is no product, and ShowPaid hides the button.
  const auto row = FirstRow<StdLotteryCoreRecharge>(
      [&](auto& one) { return one.StdLotteryCoreStdID == lottery.Id && one.type == type; });
  return row ? Datas<Recharge>().GetRechargeById(row->Recharge) : nullptr;
}
void CommanderOpenBoxUILogic::ShowPaid() {
  constexpr float kYuan = 0.01f;
  const auto show = [&](auto& button, int type, const char* caption) {
    const auto product = ProductOf(*mLottery, type);
    button.SetActive(bool(product));
    // Prices come in hundredths: 600 is shown as 6.
    if (product) button.SetText(Localise(caption, float(product->Price) * kYuan));
  };
  show(mPayOne, 1, "ID_linglongbaoxiang_buy1");
  show(mPayTen, 2, "ID_linglongbaoxiang_buy10");
}
// The type is fixed for each button when the code is compiled and must match the number ShowPaid
// uses for it, or the caption and the purchase would differ.
template <int type>
void CommanderOpenBoxUILogic::OnPay() {
  Pay(ProductOf(*mLottery, type));
}

static ToastData CardOf(const ItemToastData& item) { return {.mItemToastData = item}; }
// Builds the cards from the answer. The checks come first, so an answer for another lottery
// changes nothing here. Converted items get cards of their own, and a prize that was converted
// carries its conversion along as well.
void CommanderOpenBoxUILogic::ReceiveWAY(const TSCM_LOTTERY_CORE_WAY& msg) {
  // An answer without LotteryInfo brings no result, so the toasts are released and nothing opens.
  if (!msg.LotteryInfo) return EndDraw();
  if (!mLottery || int(msg.LotteryInfo->StdLotteryCorelID) != mLottery->Id) return;
  TakeItemsLeft();
  ShowCards();   // of chests that are still opening: others were paid in the store meanwhile
  bool isGrand = false;
  mHasConverted = !msg.ConverData.empty();
  // Other messages about the gains wait, or they would give the result away before the chest is
  // open.
  SetPauseToast(true);
  for (const auto& converted : msg.ConverData)
    for (const auto& item : converted->ConverItem)
      mToasts.push_back(CardOf(
          {.itemId = int(item->ItemStdID), .mNumber = int(item->ItemCnt), .itemType = ItemToastData::ItemType_Must}));
  for (std::size_t i = 0; i < msg.LotteryAward.size(); ++i) {
    const auto prize = FindMetaData<StdLotteryCorePool>(int(msg.LotteryAward[i]));
    if (!prize) continue;
    // Compares the position in the award list as well as the item: if the same prize is won at
    // positions 2 and 5 and only the later one was converted, just that card shows it.
    const auto converted = std::find_if(msg.ConverData.begin(), msg.ConverData.end(),
                                        [&](auto& one) { return int(one->ID) == prize->ItemID && one->Index == i; });
    // One prize with IsShow 1 is enough for the grand light over the whole draw.
    isGrand |= prize->IsShow == 1;
    mToasts.push_back(CardOf({.itemId = prize->ItemID,
                              .mNumber = prize->ItemCnt,
                              .Effect_type = prize->IsShow,
                              .converItem = converted == msg.ConverData.end() ? nullptr : *converted}));
  }
  // Converted items were put in first; mixing spreads them among the prizes.
  GameUtil::Shuffle(mToasts);
  // Skipping, or having no card at all, goes straight to the end that the animation would reach.
  if (mSkip->Value() || mToasts.empty()) return Complete();
  // atoi gives 0 for text that doesn't begin with a number, so the picture is then that of box 0.
  Open(std::atoi(ToText(mLottery->ShowParam4).c_str()), isGrand);
}
Routine CommanderOpenBoxUILogic::Open(int box, bool isGrand) {
  mAnimation.SetActive(true);
  mLight.SetActive(false);
  mGrandLight.SetActive(false);
  mBoxTween->Play(true);
  mBoxTween->ResetToBeginning();
  mBoxTween->Play(true);
  mBox->path = PathManager::GetActivityOpenBoxPath(Format("xiangzi_xiangzi{0}_1", box));
  // Waits for the length of the tween and half a second more, so the open chest doesn't replace
  // the closed one while it still moves.
  co_await Seconds(mBoxTween->duration + 0.5f);
  (isGrand ? mGrandLight : mLight).SetActive(true);
  mBox->path = PathManager::GetActivityOpenBoxPath(Format("xiangzi_xiangzi{0}_2", box));
  co_await Seconds(1);
  // The page may have been hidden during the waits. HideUI has then already shown the cards and
  // released the toasts.
  if (IsVisible()) Complete();
}
void CommanderOpenBoxUILogic::Complete() {
  mAnimation.SetActive(false);
  // Without cards nothing else would follow, so the pause set by ReceiveWAY is lifted here.
  if (!ShowCards()) EndDraw();
  ReloadDatas();
}
bool CommanderOpenBoxUILogic::ShowCards() {
  if (mToasts.empty()) return false;
  // The exchange empties the list before the cards are shown, so a second call returns false
  // instead of repeating them. The extra caption appears only if the last answer held a
  // conversion.
  ShowItemToastOne(std::exchange(mToasts, {}), mHasConverted ? "ID_ActivityDrawRotary6000188_trans" : "", 0, 5, false);
  return true;
}
// May be called without a draw under way, as HideUI does each time.
void CommanderOpenBoxUILogic::EndDraw() { SetPauseToast(false); }

void CommanderOpenBoxUILogic::OnbtnHelpClick() {
  if (mLottery) ShowHelp(Localise(mLottery->Rule));
}
void CommanderOpenBoxUILogic::OnbtnShopJump() {
  QuickUI::ShowQuickUI(QuickUI_WebShopGoods, int(webshopGood_DrawCardGoods));
}
