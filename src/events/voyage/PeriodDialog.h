// What happens on the way: a ship or a skill is chosen, weapons, crew and officers are raised, a chest is opened.
#pragma once
#include "data/global/items/cost.h"
#include "engine/widgets/scroll_view.h"
#include "ui/cells/PrizeCell.h"
#include "ui/framework/screen.h"

struct StdPeriodEvent;

class PeriodDialog : public Screen {   // a part of the voyage's screen
 public:
  void ShowPrizes(const std::string& text, const List<CostItem>& prizes, std::size_t extras,
                  Callback take);                 // the last ones are extras
  void ShowEvent(const StdPeriodEvent& event);    // that begins, or the change of ships
  void ShowResult(const StdPeriodEvent& event);   // it has succeeded
  void ReloadDatas() override {}

 private:
  struct Offer {   // a ship, a weapon, somebody…
    int choice = 0, price = 0;
    std::string picture, name, detail;
    int ship = 0;
    std::string about;
  };
  struct OfferCell : GUIGridCell {
    void Show(const Offer& offer, bool isForSale);
    void OnClick();
    bool mIsHeld = false;   // a ship that would have a price, but is his already
    Offer mOffer;
    Child<Texture> mPicture{this, "Picture"};
    Child<Label> mName{this, "Name"}, mDetail{this, "Detail"}, mPrice{this, "Price/Label"}, mAbout{this, "ShipDes"},
        mHeld{this, "CurSelectLabel"};
    Child<Sprite> mStars{this, "CurStar"};
    Node mPriceNode{this, "Price"}, mChosen{this, "Select"};
    Click mClick{this, ".", &OfferCell::OnClick};
  };
  struct Prize : PrizeCell {
    Node mExtra{this, "ExpendSign"};
  };
  static Offer ShipOffer(int id, int price);
  static Offer WeaponOffer(int id, int rank, int level);
  static Offer MemberOffer(int id, const std::string& detail);
  static List<Offer> WeaponsOf(const StdPeriodEvent& event);
  static List<Offer> SkillsOf(int shipType);
  static List<Offer> OffersOf(const StdPeriodEvent& event, bool isDone);
  void Show(const StdPeriodEvent& event, const std::string& title, const List<Offer>& offers);
  void Choose(const Offer& offer);
  void Ask(int choice);
  void OnButton();

  int mEvent = 0, mChosenShip = 0;   // the voyage itself may tell of her only after the result
  bool mIsChoice = false;            // a touch on an offer takes it
  Callback mThen;                    // of the button
  Child<Label> mTitle{this, "Title"}, mUp{this, "Tips"}, mDown{this, "Desc"};
  Child<ScrollView> mOfferScroll{this, "OfferScroll"}, mPrizeScroll{this, "RewardScroll"};
  GUIGrid<OfferCell> mOffers{this, "OfferGrid", "Offer"};
  GUIGrid<Prize> mPrizes{this, "RewardGrid", "RewardItem"};
  Click mButton{this, "OKButton", &PeriodDialog::OnButton};
  Click mCloseButton{this, "CloseDialogButton", &PeriodDialog::Close};
};
