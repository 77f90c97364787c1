// Nothing is listed before the gateway's address has come.
#include "market/BourseMainUILogic.h"

#include "core/event_points.h"
#include "core/game_manager.h"
#include "data/global/player/player.h"
#include "data/global/player/second_password.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/player/second_password.h"
#include "market/trades.h"
#include "messages/PROTO_BOURSE.h"
#include "profile/security/SecondPasswordUILogic.h"
#include "tables/StdBourseOpen.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"

// Runs the market screen: it picks the tabs that the rules allow, asks the server for what the
// market needs, and puts the right page below the chosen tab. Showing the screen only sends the
// requests; the first page opens when the gateway's address arrives, as pages ask for goods as
// soon as they are shown. Eight kinds of tab share three pages, and each page asks this screen in
// its OnOpen which kind it stands for. Results of trades come in here too and are passed to the
// page in view.
const TemplateOf<BourseMainUILogic> kTemplate{"BourseMainFrame"};

// The caption is a text key, put through Localise when the tabs are filled.
struct MarketTab {
  BourseSubUIType type;
  const char *name, *caption;   // name: as the rules call it
};
// The order here is the order on screen. mShown holds places in this table, so a new row needs a
// type that OpenSubUI handles and a name spelt as in BtnSort.
constexpr MarketTab kTabs[] = {{BourseSubUIType::Buy, "btnBuy", "ID_Shop_BuyTitle"},
                               {BourseSubUIType::Notice, "btnNotice", "ID_Bourse_Noticeitle"},
                               {BourseSubUIType::Interest, "btnInterest", "ID_Bourse_InterestTitle"},
                               {BourseSubUIType::Sell, "btnSell", "ID_Sell"},
                               {BourseSubUIType::Selling, "btnSelling", "ID_Bourse_Selling"},
                               {BourseSubUIType::Auction, "btnAuction", "ID_Bourse_Auction"},
                               {BourseSubUIType::Buyed, "btnBuyed", "ID_Bourse_Buyed"},
                               {BourseSubUIType::Selled, "btnSelled", "ID_Bourse_Selled"}};

// The rules choose the tabs but don't order them: "btnSell|btnBuy" gives {0, 3}, so Buy still
// comes first. All of them show if row 1 is missing; a row that names none gives an empty list.
static List<int> TabsShown() {   // without a word in the rules: all
  const auto rules = FindMetaData<StdBourseOpen>(1);
  const List<std::string> names = rules ? Split(rules->BtnSort, "|") : List<std::string>();
  List<int> tabs;
  for (int i = 0; i < int(std::size(kTabs)); ++i)
    if (!rules || names.Contains(std::string(kTabs[i].name))) tabs.push_back(i);
  return tabs;
}

void BourseMainUILogic::LoadResource() {
  // Loading again stops here, so mShown stays as it was worked out the first time.
  if (IsInitUI()) return;
  Screen::LoadResource();
  constexpr int kGold = 2, kBlackGold = 26;
  mMoney->SetAllCurrency({kGold, kBlackGold});
  mShown = TabsShown();
}
void BourseMainUILogic::OnOpen(const Any&) { mTabs.SetCurTagIndex(0); }
void BourseMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Two steps: i is the place on screen, mShown[i] the place in kTabs. With btnNotice left out,
  // the second tab has i = 1 and mShown[1] = 2, which is Interest.
  mTabs.Fill(mShown.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = Localise(kTabs[mShown[i]].caption); });
  // The answer to the address request ends in OnGatewayURL, which goes back to the first tab, so a
  // restored screen must return before it is sent.
  if (IsShowUIRestored()) return;   // his tab is open still, and nobody asks for his password again
  PointEvent(BousrseOpen, Format("{0}|{1}", Datas<Player>().MilitaryRank(), Datas<Recharge>().CurVIPLV));
  SendToServerBourseFollowGoodsList();
  SendToServerBourseGatewayURL();
  SendToServerBourseShelfCDGoods();
  SendQERUEST_DATE();
}
// The index has to be set before OpenSubUI, which reads it to choose the page.
void BourseMainUILogic::OnGatewayURL() {
  mTabs.SetCurTagIndex(0);
  mTabs.Fill(mShown.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = Localise(kTabs[mShown[i]].caption); });
  OpenSubUI();
}
void BourseMainUILogic::OnPasswordInfo() {   // nobody trades without one
  // With another window on top, the password window stays away.
  const auto top = GameManager::UIManager().GetTopUI();
  if (!Datas<SecondPassword>().IshaveSecondPassword() && top.Get() == this) SecondPasswordUILogic::AutoOpen();
}
BourseSubUIType BourseMainUILogic::CurBourseSubUIType() const {
  // A negative index turns into a huge number here, so the one comparison below catches -1 as well
  // as an index past the end or an empty mShown. All of these give None.
  const std::size_t tab = std::size_t(mTabs.CurTagIndex());
  return tab < mShown.size() ? kTabs[mShown[tab]].type : BourseSubUIType::None;
}
// The old page goes first, and so does the "nothing here" tip it may have left on. A page is
// popped and pushed even if the new tab uses the same one, because its OnOpen is where it learns
// its tab.
void BourseMainUILogic::OpenSubUI() {
  PopAllUI();
  ShowNoInfoTips(false);
  switch (CurBourseSubUIType()) {
    case BourseSubUIType::Buy:
    case BourseSubUIType::Notice:
    case BourseSubUIType::Sell: return PushUIBase(&*mBourseUILogic);
    case BourseSubUIType::Interest:
    case BourseSubUIType::Selling:
    case BourseSubUIType::Auction: return PushUIBase(&*mBourseSellingUILogic);
    case BourseSubUIType::Buyed:
    case BourseSubUIType::Selled: return PushUIBase(&*mBourseTransactionNotes);
    // No tab to show: the room below stays empty.
    case BourseSubUIType::None: return;
  }
}

void BourseMainUILogic::ShowNoInfoTips(bool isEmpty, float middle) {
  // Set at each call, so a page that gives no middle puts the tip back to 0 after the goods page
  // has moved it beside its list.
  mNoInfoTips->position.x = middle;
  mNoInfoTips.SetActive(isEmpty);
}
void BourseMainUILogic::ReceiveourseBourseResult(const PROTO_BOURSE::TSCM_BOURSE_RESULT& result) {
  // On failure the listing in hand may be out of date, so it is asked for again and no page is
  // told of a trade.
  if (!TellOutcome(result)) return AskAboutTraded(CurBourseSubUIType());   // somebody may have bid more
  // Following isn't a trade; the page of watched goods hears of it through its own event.
  if (result.Type == PROTO_BOURSE::EFollow) return;
  // A page whose tab was not opened yet isn't made, so IsMade has to be asked before anything is
  // called on it.
  if (mBourseUILogic.IsMade() && mBourseUILogic->IsVisible()) mBourseUILogic->OnTraded(result.Type);
  if (mBourseSellingUILogic.IsMade() && mBourseSellingUILogic->IsVisible())
    mBourseSellingUILogic->OnTraded(result.Type);
}
void BourseMainUILogic::OnHelp() { ShowHelp("ID_Bourse_Help"); }
void BourseMainUILogic::OnPassword() { SecondPasswordUILogic::AutoOpen(); }
