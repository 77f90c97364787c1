// While the player waits to come back: how long, and what he can do about it. Against a world boss he may also bring
// back those who fight for him, while he fights on himself.
#pragma once
#include "battle/hud/Hears.h"
#include "ui/framework/screen.h"

struct ReturnPrice;

class ReviveBox : public GUIGridCell {
 public:
  void Update();   // every tenth of a second

 private:
  // What a button offers, and what it costs; without a price it is free.
  struct Offer {
    std::string caption;
    void (ReviveBox::*accept)();
    int price = 0, currency = 0, item = 0;   // item: of StdItem_Stuff, paid in place of money
    bool isAffordable = true;
  };
  struct OfferButton : GUIGridCell {
    void Show(const Offer& offer);
    void OnClick();
    Click mSelf{this, ".", &OfferButton::OnClick};
    Child<Label> mFree{this, "Free"}, mCaption{this, "Caption"}, mPrice{this, "MoneyValue"};
    Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
    Child<Texture> mItemIcon{this, "ItemIcon"};
    void (ReviveBox::*mAccept)() = nullptr;
    bool mIsPriced = false;
  };

  // What each kind of battle tells and offers
  static Offer OfferAt(const ReturnPrice& price, const char* caption, void (ReviveBox::*accept)());
  List<Offer> OffersOfClanWar();
  List<Offer> OffersOfMoba();
  List<Offer> OffersOfWorldBoss();
  List<Offer> OffersOfHelpers() const;
  List<Offer> UsualOffers();
  void ShowWait(const List<Offer>& offers);

  void OnClickReliveNow();
  void OnClickBattleReliveNow();
  void OnClickBattleLeaveButton();
  void OnClickWorldBossButton();
  void OnClickAIiReliveButton();

  std::string mPrices;      // that stand there: they rise when another ship is sunk
  double mQuietUntil = 0;   // of gClock: until then a touch was meant for the fight, or for another price
  Node mReliveObj{this, "Relive"};
  Child<Label> mReliveLabel{this, "ReliveLabel"}, mTime{this, "ReliveTime"},
      mReliveRemainTimes{this, "RemainReliveTime"};
  GUIGrid<OfferButton> mOffers{this, "Offers", "Offer"}, mHelpers{this, "HelpersReturn", "HelpersOffer"};
  Click mLeaveButton{this, "BattleLeaveButton", &ReviveBox::OnClickBattleLeaveButton, "ID_BattleLeave"};
};
