// The hall before the three shops: a card each, with what runs out first.
#include "engine/lang/localise.h"
#include "events/live_shops/live_cards.h"
#include "messages/WARSHIP.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"

// Shows a card for each live shop that is open, and a click on it leads to that shop's screen.
// ShowUI opens the live shops and HideUI closes them; in between, OnLiveShopChange makes
// ReloadDatas pick the open ones from kShops, in the order of that table, and fill the cards anew.
struct HallShop {
  LiveShop shop;
  const char *title, *nothing, *screen, *poster;
};
constexpr HallShop kShops[] = {
    {LiveShop::Lottery, "ID_HeartBeat_Lottery", "ID_HeartBeat_Lottery", "HeartBeatLotteryUILogic", "福利底图1"},
    {LiveShop::Funding, "ID_HeartBeat_Funding", "ID_HeartBeat_CrownFundingForeShowInfo", "HeartBeatCrowdFundingUILogic",
     "福利底图2"},
    {LiveShop::Auction, "ID_HeartBeat_Auction", "ID_HeartBeat_AuctionForeShowInfo", "HeartBeatAuctionUILogic",
     "福利底图3"}};

class HeartBeatMainUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    OpenLiveShops();
  }
  void HideUI() override {
    // Asked before Screen::HideUI, while the hall still counts as visible, so a hall that was not
    // up closes nothing.
    if (IsVisible()) CloseLiveShops();
    Screen::HideUI();
  }
  void ReloadDatas() override {
    mMoney->SetAllCurrency({WARSHIP::ECurrencyType_Diamond, WARSHIP::ECurrencyType_Gold});
    // The list holds pointers into kShops, which lasts as long as the program. A card can
    // therefore keep its mShop for a later click, though this list is gone by then.
    List<const HallShop*> open;
    for (const HallShop& shop : kShops)
      if (IsLiveShopOpen(shop.shop)) open.push_back(&shop);
    mCards.Fill(open.size(), [&](Card& card, int i) { card.Show(*open[i]); });
  }

 private:
  struct Card : GUIGridCell {
    void Show(const HallShop& shop);
    void OnClick() { OpenByName(mShop->screen); }
    const HallShop* mShop = nullptr;
    Child<Sprite> mPoster{this, "Avator"};
    Child<Label> mTitle{this, "TitleLabel"}, mNothing{this, "ShowInfoLabel"};
    Node mNothingNode{this, "ShowInfo"};
    GUIGrid<LiveLineCell> mLines{this, "PropertyGrid", "Line"};
    Click mClick{this, ".", &Card::OnClick};
  };
  Child<Label> mTitle{this, "Title", "ID_HeartBeatLotteryText"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  GUIGrid<Card> mCards{this, "CardGrid", "Card"};
  Click mCloseButton{this, "CloseButton", &HeartBeatMainUILogic::Close};
  WhileShown mChanges{this, &HeartBeatMainUILogic::ReloadDatas, OnLiveShopChange};
};
const TemplateOf<HeartBeatMainUILogic> kTemplate{"HeartBeatMainFrame"};

void HeartBeatMainUILogic::Card::Show(const HallShop& shop) {
  mShop = &shop;
  const auto lines = FirstLinesOf(shop.shop);
  mPoster->spriteName = shop.poster;
  mTitle->text = Localise(shop.title);
  mNothing->text = Localise(shop.nothing);
  // A shop can be open and yet have no lines; its card then shows the text for that case, and the
  // grid below stays empty.
  mNothingNode.SetActive(lines.empty());
  mLines.Fill(lines.size(), [&](LiveLineCell& line, int i) { line.Show(lines[i]); });
}
