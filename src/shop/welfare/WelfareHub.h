// What both welfare screens are: a row of tabs, and the page of the chosen one. Each page is a Screen with a template
// of its own, and says beside its class whose it is:
//   const WelfareTab kTab{MONTHCARD, "ID_FuLi_TAG3", typeid(NewWelfareMonthCard)};
#pragma once
#include "data/global/shops/welfare_tabs.h"
#include "handlers/activities/funds.h"
#include "handlers/activities/task_manager.h"
#include "handlers/ships/ship_increase.h"
#include "handlers/shops/cards.h"
#include "handlers/shops/payments.h"
#include "handlers/shops/subscription.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

struct WelfareTab {
  WelfareTab(WELFARE_TAG tag, const char* caption, const std::type_info& page);
  const int tag;
  const char* const caption;
  const std::type_info& page;
};

class WelfareHub : public Screen {
 public:
  ~WelfareHub() override;
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& Param) override;   // a WelfarePage; none: the tab that was left last
  void OnPushedAgain(const Any& Param) override { ShowUI(Param); }
  void HideUI() override;
  void OnClose() override;   // a window of its page goes first
  void ReloadDatas() override;

 protected:
  explicit WelfareHub(WELFARE_TAG first) : mTab(first) {}
  int mTab;

 private:
  virtual List<int> Tabs() = 0;
  void ShowPage();
  void OnTag(int index);

  struct WelfareTagCell : TagItem {
    void Show(const WelfareTab& tab, bool isChosen);
    Child<Label> mLabel{this, "Label"};
    Node mRedPoint{this, "RedPoint"};
    Child<Sprite> mBadge{this, "BadgeIcon?"};
  };
  Child<Label> mTitle{this, "Title"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<WelfareTagCell> mTags{this, "TypeGrid", &WelfareHub::OnTag, "Type"};
  Node mPages{this, "Pages"};
  Click mCloseButton{this, "CloseButton", &WelfareHub::OnClose};
  WhileShown mCards{this,
                    &WelfareHub::ReloadDatas,
                    DelegateOnReceiveCardList,
                    DelegateOnReceiveCardUpdate,
                    DelegateOnReceiveFirstRechargeUpdate,
                    OnReceiveRechargeItems,
                    OnDelegateReceiveTryDriveCount};
  WhileShown mFunds{this,
                    &WelfareHub::ReloadDatas,
                    DelegateOnReceiveSubcriptionStatus,
                    DelegateOnReceiveSubcriptionReward,
                    OnDelegateReceiveFundList,
                    OnDelegateReceiveFundUpdate,
                    OnDelegateReceiveFundTaskList,
                    OnDelegateReceiveFundBuyNumUpdate};

  List<int> mShown;   // tabs, in their order
  Any mParam;         // for the page
  std::map<int, std::unique_ptr<UIBase>> mMadePages;
};
