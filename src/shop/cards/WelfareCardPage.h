// One of the cards that pay for ever: what it brings at once, what it pays each day, and its price. Each has a class
// and a template of its own, since their words and pictures differ.
#pragma once
#include "shop/welfare/PrizeShip.h"
#include "shop/welfare/WelfareItemCell.h"
#include "ui/framework/screen.h"

namespace PROTO_DIAMOND {
enum ECardId : std::int32_t;
struct TCard;
}
namespace PROTO_RECHARGE {
struct TItemInfo;
}
inline namespace GlobalDatas {
struct Cards;
struct Recharge;
}

class WelfareCardPage : public Screen {
 public:
  void ReloadDatas() override;

 protected:
  struct Kind {
    PROTO_DIAMOND::ECardId id;
    bool Cards::* isNew;   // until the page was seen
    Ref<PROTO_RECHARGE::TItemInfo> Recharge::* product;
  };
  explicit WelfareCardPage(const Kind& kind) : mKind(kind) {}
  Ref<PROTO_DIAMOND::TCard> Card() const;   // none: the server hasn't told of it

 private:
  void OnClickBuyButton();
  const Kind mKind;
  Node mOffer{this, "Offer"};   // what is said only to those who don't have it
  GUIGrid<WelfareItemCell> mAtOnce{this, "ItemGrid", "Item"}, mDaily{this, "RewardGrid", "Item"};
  Click mBuyButton{this, "BuyButton", &WelfareCardPage::OnClickBuyButton};
};

class WelfareNewWelfare : public WelfareCardPage {
 public:
  WelfareNewWelfare();
  void ReloadDatas() override;

 private:
  Child<Label> mMedal{this, "Medal"};
};
class WelfareMemberCard : public WelfareCardPage {
 public:
  WelfareMemberCard();
  void ReloadDatas() override;

 private:
  Child<Label> mBattles{this, "Battles"};
};

// With a ship, and more for those who decide soon.
class WelfareForeverCard : public WelfareCardPage {
 public:
  WelfareForeverCard();
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  void ShowTimeLeft();
  struct Line : GUIGridCell {
    Child<Label> mText{this, "Label"};
  };
  Slot<PrizeShip> mShip{this, "Ship"};
  GUIGrid<Line> mLines{this, "PropertyGrid", "Property"};
  Node mLimit{this, "LimitNode"};
  Child<Label> mLimitTime{this, "LimitTimeLabel"};
  GUIGrid<WelfareItemCell> mLimitItems{this, "LimitGrid", "Item"};
  double mTickAt = 0;
};
