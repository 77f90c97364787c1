/*
 * Runs the screen for a round of trade: it draws the goods and buyers held in the shared
 * GoldExchange data, sends the player's choice to the server and asks for purchases on the
 * merchants' behalf. A purchase is only a request; the screen changes when events reach
 * ReloadDatas, OnTurn, OnGame, OnResult or OnFinish. OnTurn redraws and, when a merchant is next,
 * starts MerchantsTurn, which waits before it sends. mIsMerchantsTurn keeps two of these waits
 * from overlapping. PlayOtherPlayerAni, kept in the shared data, decides how long the wait is and
 * whether merchants speak.
 */
#include "minigames/trade/SmallGameDianJinLogic.h"

#include <cmath>

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/lookups/player_names.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/minigames/gold_exchange.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_GOLD_EXCHANGE_GAME.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdGoldExchangeGoods.h"
#include "tables/StdGoldExchangeNPC.h"
#include "tables/StdGoldSpeak.h"
using namespace PROTO_GOLD_EXCHANGE_GAME;

const TemplateOf<SmallGameDianJinLogic> kTemplate{"SmallGameDianJinFrame"};

constexpr float kWords = 2.4f;   // seconds that they can be read

static GoldExchange& Trade() { return Datas<GoldExchange>(); }
// A merchant's name comes from the table by npc_id, and a missing row gives an empty name. A buyer
// who isn't an NPC is taken to be the player.
static std::string NameOf(const TBuyPlayer& buyer) {
  if (!buyer.is_npc) return ToText(Datas<Player>().PlayerInfo->Name);
  const auto merchant = FindMetaData<StdGoldExchangeNPC>(int(buyer.npc_id));
  return merchant ? ToText(merchant->Name) : "";
}

void SmallGameDianJinLogic::OnOpen(const Any&) { mGameResult.SetActive(false); }
void SmallGameDianJinLogic::ShowUI(const Any& param) {
  // A wait from an earlier showing may have ended before it cleared the flag. Left true, it would
  // keep OnTurn from starting a merchant's purchase again.
  mIsMerchantsTurn = false;
  Screen::ShowUI(param);
  SendToServerDianJinAskBaseData();
  SendToServerDianJinAskGoldExchangeData();
}
void SmallGameDianJinLogic::OnClose() {
  SendToServerDianJinAskBaseData();
  Close();
}
void SmallGameDianJinLogic::ReloadDatas() {
  mPlayGame.SetActive(!Trade().DianJinIsInGame());
  mEndGame.SetActive(Trade().DianJinIsInGame());
  mAnimation.SetActive(Trade().DianJinIsInGame());
  mSkips.SetActive(!Trade().PlayOtherPlayerAni);
  List<Ref<TGOOD>> goods;
  for (const auto& [index, good] : Trade().GetDianJinGoodList()) goods.push_back(good);
  // Goods are shown by rising index, whatever order the source gives.
  Sort(goods, [](auto& a, auto& b) { return a->index < b->index; });
  mGoods.Fill(goods.size(), [&](ResItem& item, int i) { item.UpdateResInfo(*goods[i]); });
  List<Ref<TBuyPlayer>> buyers;
  for (const auto& [index, buyer] : Trade().GetDianJinPlayerList()) buyers.push_back(buyer);
  // Buyers run the other way: indexes 0, 1, 2 appear as 2, 1, 0.
  Sort(buyers, [](auto& a, auto& b) { return a->index > b->index; });
  mBuyers.Fill(buyers.size(), [&](PlayerItem& item, int i) { item.Show(*buyers[i]); });
}

void SmallGameDianJinLogic::ResItem::UpdateResInfo(const TGOOD& good) {
  // Stored before the row is looked up, because Buy and OnResult know a good by this index and not
  // by its table id. A good without a table row hides its whole cell.
  mGood = good.index;
  const auto row = FindMetaData<StdGoldExchangeGoods>(int(good.id));
  SetRootActive(bool(row));
  if (!row) return;
  mPicture->path = PathManager::GetDianJinBGPicPath(row->Image);
  mName->text = ToText(row->Name);
  mDesc->text = ToText(row->Desc);
  mMoneyIcon->spriteName = GameUtil::GetCurrencyIcon(row->BuyCurrencyType);
  mPrice->text = ToText(row->CurrencyCount);
  mNumber->text = Localise("ID_DianJin_SurplusItemNum", good.remain_count);
  mOver.SetActive(!good.remain_count);
  mNumber.SetActive(good.remain_count > 0);
}
void SmallGameDianJinLogic::ResItem::Speak(const std::string& words) {
  mWords->text = words;
  mSpeak.SetActive(!words.empty());
  SceneObject& bubble = *mSpeak;
  // The bubble grows for 0.2 s, stays for 2.4 - 0.6 = 1.8 s and fades for 0.4 s, which adds up to
  // kWords, the time MerchantsTurn waits. Change one part and the 0.6 has to follow.
  bubble.scale = glm::vec3(0.3f);
  // The last fade left the bubble at alpha 0, so without this the next words would stay invisible.
  SetAlphaOf(bubble, 1);
  TweenValue::Begin(bubble).Scale(bubble, glm::vec3(1), 0.2f).Wait(kWords - 0.6f).Fade(bubble, 0, 0.4f);
}
void SmallGameDianJinLogic::ResItem::OnClickItem() { Owner<SmallGameDianJinLogic>().Buy(mGood); }

void SmallGameDianJinLogic::PlayerItem::Show(const TBuyPlayer& buyer) {
  // For the player the lookup uses id 0 and counts on finding no row, so that the head falls back
  // to the player's own.
  const auto merchant = FindMetaData<StdGoldExchangeNPC>(buyer.is_npc ? int(buyer.npc_id) : 0);
  const int head = merchant ? ParseOrZero(merchant->Head) : Datas<Player>().PlayerStdHeadIconID;
  // If no icon is found, the picture that is already there stays.
  if (const std::string icon = GameUtil::BigHeadIcon(head); !icon.empty()) mHeadIcon->path = icon;
  mName->text = NameOf(buyer);
  const bool isNow = Trade().CurWaitBuyIndex() == buyer.index;
  mSelect.SetActive(isNow);
  mWaiting.SetActive(!isNow);
  // Takes the old amount and stores the new one in a single step. A reload with unchanged money
  // then finds before equal to money and starts no second roll: 100 to 250 rolls once, and 250 to
  // 250 does nothing.
  const std::int64_t money = buyer.exchange_money ? buyer.exchange_money->count : 0,
                     before = std::exchange(mShown, money);
  mMoney->text = ToText(money);
  if (money > before)   // rolls up
    TweenValue::Begin(mMoney.Object()).Change(float(before), float(money), 1, [label = &*mMoney, money](float amount) {
      // Adding 0.5 before the cut rounds to the nearest whole, so 249.6 shows 250. The minimum
      // keeps float rounding from showing more than was really raised.
      label->text = ToText(std::min(std::int64_t(amount + 0.5f), money));
    });
}

// Turns

void SmallGameDianJinLogic::Buy(std::uint32_t good) {
  const auto wanted = Trade().GetDianJinGood(good);
  // Leaves quietly when no game is on, when a merchant is next, or when the good is unknown or
  // sold out. The null check must come before remain_count is read.
  if (!Trade().DianJinIsInGame() || Trade().CurDianJinWaitIsNpc() || !wanted || !wanted->remain_count) return;
  SendToServerDianJinAskExchange(Trade().CurWaitBuyIndex(), good);
}
// OnGame calls this as well, so a game that opens with a merchant's turn also gets its purchase.
void SmallGameDianJinLogic::OnTurn() {
  ReloadDatas();
  if (Trade().CurDianJinWaitIsNpc() && !mIsMerchantsTurn) MerchantsTurn();
}
Routine SmallGameDianJinLogic::MerchantsTurn() {
  // Set before the first wait, so that further turn or game events during the wait only redraw.
  mIsMerchantsTurn = true;
  // With animations on, the wait lasts as long as a speech bubble; with them off, 0.1 s is enough.
  co_await Seconds(Trade().PlayOtherPlayerAni ? kWords : 0.1f);
  // Has to be asked again after each wait, since the turn may have passed on or the screen may
  // have been hidden meanwhile.
  const auto isTheirs = [this] { return IsVisible() && Trade().CurDianJinWaitIsNpc(); };
  // Holds the purchase back while IsPaying() is true, but gives up at once if the turn is no
  // longer a merchant's.
  co_await Until([=] { return !isTheirs() || !IsPaying(); });
  // Cleared before the early return, so both ways out leave OnTurn free to start the next
  // merchant. The buyer's index is read only afterwards and is therefore the current one.
  mIsMerchantsTurn = false;
  if (!isTheirs()) co_return;
  constexpr std::uint32_t kAny = 1;   // the server chooses what a merchant buys
  SendToServerDianJinAskExchange(Trade().CurWaitBuyIndex(), kAny);
}
void SmallGameDianJinLogic::OnGame() {
  OnTurn();
  if (Trade().DianJinIsInGame() && Trade().IsNewDianJinGame()) ShowToast(Localise("ID_RaiseStart"), Positive);
}
static std::string WordsOf(const TSM_EXCHANGE_RESULT& result) {
  const auto buyer = Trade().GetDianJinPlayerInfo(result.buy_player_index);
  // A band includes its lower bound but not its upper one: with bands 1 to 2 and 2 to 3, a rate of
  // 2 belongs to the second.
  const auto rows = RowsWhere<StdGoldSpeak>(
      [&](auto& one) { return result.critical_rate >= one.MinCritsValue && result.critical_rate < one.MaxCritsValue; });
  // Only good indexes 0 to 2 have a column of words. An empty result makes Speak hide the bubble,
  // and the check for no rows protects back() below.
  if (!buyer || rows.empty() || result.good_index > 2) return "";
  const auto& row = rows.back();   // bands may overlap: the last one counts
  const std::string& all = result.good_index == 0 ? row->Spreak1 : result.good_index == 1 ? row->Spreak2 : row->Spreak3;
  const auto lines = Split(all, "|");
  return Localise(lines[std::size_t(RandomRange(0, int(lines.size())))], NameOf(*buyer),
                  result.get_currency ? result.get_currency->count : 0);
}
void SmallGameDianJinLogic::OnResult(const TSM_EXCHANGE_RESULT& result) {
  constexpr float kLucky = 2;   // times the usual money
  const auto buyer = Trade().GetDianJinPlayerInfo(result.buy_player_index);
  // Played before the return below, so a merchant's purchase is still heard when its words are
  // skipped.
  UISoundPlayer::PlayUISound(result.critical_rate >= kLucky ? "touziyinxiao004" : "touziyinxiao007");
  if (buyer && buyer->is_npc && !Trade().PlayOtherPlayerAni) return;
  for (int i = 0; i < mGoods.Size(); ++i)
    if (mGoods[i].mGood == result.good_index) mGoods[i].Speak(WordsOf(result));
}
void SmallGameDianJinLogic::OnFinish(const TSM_EXCHANGE_GAME_FINISH& finish) {
  const std::uint32_t raised = finish.exchange_money ? finish.exchange_money->count : 0;
  // A limit of 0 counts as nothing raised, which avoids dividing by it. 300 of 400 gives 75%, and
  // 500 of 400 is held at 100%.
  const float part = finish.max_exchange_count ? float(raised) / float(finish.max_exchange_count) : 0;
  const int percent = int(std::nearbyint(100 * std::min(part, 1.f)));
  mDescription->text = Localise("ID_DianJin_GameOverInfo", raised, Format("{0}%", percent));
  mGameResult.SetActive(true);
  UISoundPlayer::PlayUISound("touziyinxiao009");
  ReloadDatas();
}

void SmallGameDianJinLogic::OnClickPlayGameBtn() {
  if (Trade().DianJinIsInGame()) return;
  SendToServerDianJinAskStartGame();
  OnceHeAgrees(SendToServerDianJinAskBaseData);   // tells that it is on
}
void SmallGameDianJinLogic::OnClickEndGameBtn() {
  if (!Trade().DianJinIsInGame()) return;
  ShowDialog(DialogData(Localise("ID_DianJinAskIfItIsOver"), Localise("ID_OK"), SendToServerDianJinAskCloseGame,
                        Localise("ID_Cancel")));
}
void SmallGameDianJinLogic::OnClickAnimtionButton() {
  // The switch outlives the screen because it sits in the shared data. MerchantsTurn reads it when
  // its wait begins, so a change takes effect from the next wait on.
  Trade().PlayOtherPlayerAni = !Trade().PlayOtherPlayerAni;
  mSkips.SetActive(!Trade().PlayOtherPlayerAni);
}
