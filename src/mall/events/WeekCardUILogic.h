// An event's week cards: bought once, they pay on seven days.
#pragma once
#include "core/type_events.h"
#include "data/global/activities/week_cards.h"
#include "mall/MallScreen.h"
#include "messages/PROTO_ACTIVITY_REWARD_CARD.h"
#include "ui/cells/Common2023Item.h"
#include "ui/lists/TagUI.h"

// Ties the page's widgets to their handlers. One list holds the days and the purchase alike, and a
// row's button reports to the page that owns the row. A tab, news of goods and the card messages
// all end in ReloadDatas, while errors only raise a message. The page itself keeps just the cards
// and their activity, and reads the rest again for each drawing.
class WeekCardUILogic : public MallScreen {
 public:
  static void Open(int activity);
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;   // an activity
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnGoodsInfo(int) override { ReloadDatas(); }

 private:
  // The index goes unused, because ReloadDatas asks mCardTabs which tab is chosen.
  void OnTag(int) { ReloadDatas(); }
  void OnClickGetReward();
  void OnClickBuyButton();
  void ClickHelp();
  void OnReceiveCardERROR(const PROTO_ACTIVITY_REWARD_CARD::TSCM_ARC_ERROR& error);
  Ref<webShopGoodsUnit> Goods() const;

  struct PrefabItem : GUIGridCell {
    void ShowPurchase(const Ref<webShopGoodsUnit>& goods, bool isBought);
    void ShowDay(const WeekCardDay& day, bool isBought);
    void ShowRewards(const List<CostItem>& rewards);
    void OnClickButton();
    GUIGrid<Common2025Item> mItems{this, "listGrdItems", "goItem"};
    Child<Label> mName{this, "lbl_Name"}, mState{this, "lbl_State"};
    Click mButton{this, "btn_GetReward", &PrefabItem::OnClickButton};
    Node mMask{this, "go_mask"};
    bool mBuys = false;
  };
  Child<Label> mTitle{this, "lbl_Title", "ID_WeekCard_Title"}, mDesc{this, "lblDesc"}, mDesc2{this, "lblDesc2"},
      mTime{this, "lbl_Time"};
  TagUI<LabelledTag> mCardTabs{this, "grd_Cards", &WeekCardUILogic::OnTag, "btnWeekCard"};
  GUIGrid<PrefabItem> mRows{this, "listGrdReward", "prefabItem"};
  Click mHelpButton{this, "btn_HelpButton", &WeekCardUILogic::ClickHelp};
  Click mCloseButton{this, "btn_CloseButton", &WeekCardUILogic::Close};
  // Either message redraws the page, so a changed card shows without the player doing anything.
  WhileShown mCards{this, &WeekCardUILogic::ReloadDatas, TypeEvent<PROTO_ACTIVITY_REWARD_CARD::TSCM_ARC_INFO>(),
                    TypeEvent<PROTO_ACTIVITY_REWARD_CARD::TSCM_ARC_CARD_LIST>()};
  WhileShown mErrors{this, &WeekCardUILogic::OnReceiveCardERROR,
                     TypeEvent<PROTO_ACTIVITY_REWARD_CARD::TSCM_ARC_ERROR>()};

  // Tab i stands for mWeekCards[i]; a new order here needs the tabs filled again.
  List<Row<StdARCActivityRewardCard>> mWeekCards;
  int mActivity = 0;
};
