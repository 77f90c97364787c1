// Draws, lets the light run, and goes on as long as there are draws and somebody looks on.
#include "guild/wheel/GuildWelfareUILogic.h"

#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/guild/guild.h"
#include "data/global/records.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "guild/GuildMainUILogic.h"
#include "guild/log/event_texts.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_SHOP.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/objects.h"
using namespace PROTO_CLIENT_FLEET;
using namespace PROTO_SHOP;

enum { Tick = 30, Won = 31 };   // of StdUiSound

static bool HasDraws() { return Datas<Guild>().GuildLotteryCount() != 0; }
static bool IsThere() { return !AuditIsOpen(); }
const TemplateOf<GuildWelfareUILogic> kTemplate{"GuildFrameSub/WelfarePanel"};
const TabOf<GuildMainUILogic> kTab{
    T_Welfare_ID, "WelfareTab", "ID_Guild_Welfare", typeid(GuildWelfareUILogic), HasDraws, nullptr, IsThere};

static Ref<sShopDatas> GetShopDatas() {   // the guild's draws; none: there are none on this server
  // The first fleet shop found is taken. Shops whose status hasn't come are passed over.
  for (const auto& [id, shop] : Datas<Shops>().ShopDatas)
    if (shop->statu && shop->statu->ShowType == EShopShowType_Fleet) return shop;
  return nullptr;
}
static Ref<TShopItem> GetDrawn() {   // what is drawn from at the moment
  const auto shop = GetShopDatas();
  if (!shop || !shop->itemList) return nullptr;
  // An item without goods is refused here, which is why the callers may read ShopGoods[0] without
  // asking.
  for (const auto& item : shop->itemList->items)
    if (int(item->ShopItemID) == Datas<Guild>().GuildLotteryItem && !item->ShopGoods.empty()) return item;
  return nullptr;
}

GuildWelfareUILogic::GuildWelfareUILogic()
    : mRecords([](int start, int count) { OnSendToServerGuildAskDayRecord(EDynamicType_Draw, start, count); }) {}
GuildWelfareUILogic::~GuildWelfareUILogic() = default;

void GuildWelfareUILogic::OnOpen(const Any&) { mIsOnKeyLottery = true; }
void GuildWelfareUILogic::ShowUI(const Any& param) {
  // Forgets the shown pool, so that the prizes are asked for again each time the page is shown.
  mShownPool = -1;
  TabPage::ShowUI(param);
  if (const auto shop = GetShopDatas()) SendToServerShopGetItemList(shop->statu->ShopID);
  Light(-1);
  // Does nothing while the shop's items are still on their way; ReloadDatas tries again later.
  AskForPool();
  mRecords.Begin();
  ReLoadRecordItem();
}
void GuildWelfareUILogic::HideUI() {
  End();
  TabPage::HideUI();
}
void GuildWelfareUILogic::End() {
  // Both routines must stop: the light's run is held in mRoll, apart from the draws that wait for
  // it.
  for (auto* running : {&mRun, &mRoll}) {
    if (*running) (*running)->Stop();
    running->reset();
  }
  // A stopped LotteryStart never reaches its own release of the toasts, so it is done here.
  SetPauseToast(false);
}
void GuildWelfareUILogic::ReloadDatas() {
  mLuckTimeVelue->text = Localise("ID_Guild_LotteryNum", Datas<Guild>().GuildLotteryCount());
  mStartLabel->text = Localise(mIsOnKeyLottery ? "ID_GuildWelfare_OneKeyLottery" : "ID_GuildWelfare_OneLottery");
  // The button names the mode that it would switch to, the start button the present one.
  mOneKeyLotteryButton.SetText(Localise(mIsOnKeyLottery ? "ID_Guild_OneLottery" : "ID_Guild_OneKeyLottery"));
  SetLotteryButtonStatus();
  // New prizes during a run would change the panels under the moving light. LotteryStart asks for
  // them itself between draws.
  if (!mRun) AskForPool();
}
void GuildWelfareUILogic::SetLotteryButtonStatus() {
  mStartButton->isEnabled = !mRun && HasDraws();
  mOneKeyLotteryButton->isEnabled = !mRun;
}

// The prizes

void GuildWelfareUILogic::AskForPool() {
  const auto drawn = GetDrawn();
  // ReloadDatas comes here on every change of the counts; a pool that is already shown isn't asked
  // for or shuffled again.
  if (!drawn || int(drawn->ShopItemID) == mShownPool) return;
  Datas<Shops>().mEItemRequestType = EItemRequestType::ERequsetType_Default;
  SendToServerShopAllItem(int(drawn->ShopGoods[0]->ItemStdID));
}
void GuildWelfareUILogic::OnReceivePool() {
  const auto drawn = GetDrawn();
  if (!drawn) return;
  // Prizes without a table row are dropped, because a panel given one would keep its former prize.
  auto pool = Where(Datas<Shops>().GetLotteryShopItem(int(drawn->ShopGoods[0]->ItemStdID)),
                    [](const auto& prize) { return bool(FindMetaData<StdItem_Stuff>(prize->ItemID)); });
  // Leaving before mShownPool is set lets a later call ask again, and keeps the remainder below
  // from dividing by zero.
  if (pool.empty()) return;
  mShownPool = int(drawn->ShopItemID);
  GameUtil::Shuffle(pool);
  // With five prizes, panel 5 shows prize 0 again. With more than twelve, some are left out, and
  // PanelOf finds them a place if they are won.
  for (std::size_t i = 0; i < kPanels; ++i) mShopItems[i]->ReloadDatas(pool[i % pool.size()]->ItemID);   // a few: again
}
void GuildWelfareUILogic::ShopItem::ReloadDatas(std::uint32_t itemId) {
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  if (!item) return;
  mItemId = itemId;
  mStageStar.SetActive(item->warshiporweapon_star > 0);
  mStageStar->spriteName = GameUtil::StarsName(item->warshiporweapon_star);
  mPrizeStage->spriteName = GameUtil::GoodsFrame(item->item_quality);
  mPrizeIcon->path = GameUtil::GetItemIcon(item);
  mPrizeName->text = ToText(item->item_name);
}

// A draw

void GuildWelfareUILogic::OnClickStartButton() {
  // A second press during a run is ignored, so only one routine draws at a time.
  if (mRun || !HasDraws() || !GetDrawn()) return;   // the shop's list may still be on its way
  Replay(mStartBurst);
  // Toasts are held back during the run, until LotteryStart ends or End stops it.
  SetPauseToast(true);
  mRun = LotteryStart();
  // Has to follow the assignment, as the buttons are disabled by mRun being set.
  SetLotteryButtonStatus();
}
void GuildWelfareUILogic::OnClickOneKeyLotteryButton() {
  mIsOnKeyLottery = !mIsOnKeyLottery;
  ReloadDatas();
}
bool GuildWelfareUILogic::AskToDraw() {
  const auto shop = GetShopDatas();
  const auto drawn = GetDrawn();
  if (!shop || !drawn) return false;
  const TShopGoods& goods = *drawn->ShopGoods[0];
  // Cleared before the purchase is sent, so that a prize found afterwards belongs to this draw and
  // not to the last.
  mPrize = 0;
  SendToServerShopBuy({.ShopID = shop->statu->ShopID,
                       .ShopItemID = drawn->ShopItemID,
                       .ItemID = goods.ItemStdID,
                       .BuyCount = 1,
                       .Price = goods.Price});
  return true;
}
void GuildWelfareUILogic::OnReceiveShopFleetLotteryReward(const TSM_SHOP_LOTTERY& answer) {
  // An answer without prizes leaves mPrize at 0, which ends the run.
  if (!answer.lottery.empty()) mPrize = answer.lottery[0]->item_id;
}
int GuildWelfareUILogic::PanelOf(std::uint32_t itemId) {
  for (int i = 0; i < kPanels; ++i)
    if (mShopItems[i]->mItemId == itemId) return i;
  // No panel shows the prize, so it replaces the one seven ahead of the light: from panel 8 that
  // is 15 % 12 = 3. Seven is never a full round, so the lit panel itself isn't changed. With no
  // light, -1 counts as 0 and panel 7 is taken.
  const int panel = (std::max(mLit, 0) + 7) % kPanels;
  mShopItems[panel]->ReloadDatas(itemId);
  return panel;
}
void GuildWelfareUILogic::Light(int panel) {
  // Every panel is set, which also puts out the flash of the last win.
  for (int i = 0; i < kPanels; ++i) mShopItems[i]->SetBackgroundLight(i == panel);
  mLit = panel;
}

Routine GuildWelfareUILogic::LotteryStart() {
  constexpr float kPause = 1;
  do {
    if (!AskToDraw()) break;
    // The purchase must be over before mPrize is read; if it is still 0 then, nothing was won and
    // the run ends.
    co_await Until([] { return !IsPaying(); });
    if (!mPrize) break;
    const int panel = PanelOf(mPrize);
    // A single draw gets the long, slowing run, and drawing all the short one. The mode can't
    // change meanwhile, since its button is disabled.
    mRoll = Roll(panel, !mIsOnKeyLottery);
    co_await Until(*mRoll);
    UISoundPlayer::PlayUISound(Won);
    mShopItems[panel]->Flash();
    // The win has been told, so the record list, held back while mPrize was set, may now show it.
    mPrize = 0;
    ReLoadRecordItem();
    co_await Seconds(kPause);
    AskForPool();   // the next draw may be from another box
  } while (mIsOnKeyLottery && HasDraws() && IsVisible());
  mRun.reset();
  SetPauseToast(false);
  // Comes after mRun is reset, or the buttons would stay disabled and the pool wouldn't be asked
  // for.
  ReloadDatas();
  ReLoadRecordItem();
}
Routine GuildWelfareUILogic::Roll(int to, bool isSlow) {
  constexpr float kStep = 0.05f, kSlower = 0.01f;
  constexpr int kRounds = 3, kSlowSteps = 21;
  // The short run goes on from where the light rests: from panel 10 to 2 it is (2 - 10 + 12) % 12
  // = 4 steps.
  int steps = (to - mLit + kPanels) % kPanels;
  if (isSlow) {
    Light(-1);
    // The light starts before panel 0, hence the extra step: for panel 4 it takes 36 + 4 + 1 = 41
    // steps, three rounds and then panels 0 to 4.
    steps = kRounds * kPanels + to + 1;
  }
  // The same panel won twice would give no steps, so the light goes round once.
  if (steps == 0) steps = kPanels;
  float wait = kStep;
  while (steps-- > 0) {
    Light((mLit + 1) % kPanels);
    UISoundPlayer::PlayUISound(Tick);
    // The last 21 waits grow by a hundredth of a second each, from 0.06 to 0.26. After the final
    // step there is no wait, so the win is told at once.
    if (isSlow && steps <= kSlowSteps) wait += kSlower;
    if (steps > 0) co_await Seconds(wait);
  }
}

// Who won today

void GuildWelfareUILogic::ReLoadRecordItem() {
  // During a draw the list would give the prize away before the light stops. LotteryStart calls
  // again once it has.
  if (mRun && (mPrize || IsPaying())) return;
  mTexts.clear();
  for (const auto& record : mRecords.NewestFirst())
    if (record->param.size() >= 2)
      if (const std::string goods = GoodsText(record->param[0], record->param[1]); !goods.empty())
        mTexts.push_back(Localise("ID_Guild_DynamicDraw", ToText(record->operater_name), goods));
  mRows.Fill(mTexts.size(), mRecords.All().size());
}
void GuildWelfareUILogic::ShowRecord(WelfareItem& cell, int row) {
  // The list can have more rows than texts, for instance when a record came during a draw and its
  // text is still held back.
  if (row < int(mTexts.size())) cell.mLuckDrawVelue->text = mTexts[row];
  cell.mBackground.SetActive(row % 2);
}
void GuildWelfareUILogic::OnReceiveGuildDayRecord(const TSM_DAY_RECORD& answer) {
  // Records of other kinds come through the same event and don't belong in this list.
  if (answer.type != EDynamicType_Draw) return;
  mRecords.Receive(answer.start_index, answer.dynamic);
  ReLoadRecordItem();
}
void GuildWelfareUILogic::OnReceiveNewRecord(const TSM_ADD_DAY_RECORD& news) {
  if (news.type != EDynamicType_Draw) return;
  // The record is kept even in the middle of a draw; only its text waits for the light.
  mRecords.Push(news.dynamic);
  mRows.GrowOnTop();
  ReLoadRecordItem();
}
