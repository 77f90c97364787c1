// Where pets are drawn, one at a time or ten.
#pragma once
#include "data/global/player/currencies.h"
#include "engine/widgets/effect_picture.h"
#include "handlers/crew/pets.h"
#include "ui/lists/TabPage.h"

// Joins two offers, one for a single draw and one for ten, with a banner and a link to the month
// cards. Both offers are Draw cells: each remembers its own way of drawing, so one click handler
// serves them both.
class PetShopWndUILogic : public TabPage {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Draw : GUIGridCell {
    void Show(PROTO_POKEMON::ELotteryWay way);
    void OnClickBuyButton();
    Child<Label> mPrice{this, "Price"}, mDiscount{this, "Discount"}, mTicketLabel{this, "DiscountItemLabel"};
    Child<Sprite> mIcon{this, "Icon"};
    Node mTicket{this, "DiscountItem"};
    Click mBuyButton{this, "BuyButton", &Draw::OnClickBuyButton};
    // An ELotteryWay held as an int. Show writes it and the click handler casts it back, so Show
    // has to run before a click.
    int mWay = 0;
  };
  void OnClickGoToMonthCard();

  Child<Texture> mShopTexture{this, "ShopTexture"};
  Child<SkeletalFigure> mPetIcon{this, "PetIcon"};
  Child<Label> mActivityDesc{this, "ShopActivityDesc"}, mNextTimeMustHave{this, "NextTimeMustHave"};
  Child<Label> mTitle{this, "PetShopDesc", "ID_PetShopTitleDesc"}, mDesc{this, "PetShopDesc2", "ID_PetShopDesc"};
  Slot<Draw> mOne{this, "BuyOne"}, mTen{this, "BuyTen"};
  Click mGoToMonthCard{this, "GoToMonthCard", &PetShopWndUILogic::OnClickGoToMonthCard};
  // The purse counts as well as the draw info, since the highlighted button depends on what the
  // player can pay.
  WhileShown mChanges{this, &PetShopWndUILogic::ReloadDatas, OnDelegatePokemonLotteryInfo, OnPurseChange};
};
