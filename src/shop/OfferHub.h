// A screen of offers: their tabs at the left, and the page of the chosen one. The welfare screens and the gifts are
// such.
#pragma once
#include <typeindex>

#include "handlers/activities/task_manager.h"
#include "handlers/shops/cards.h"
#include "handlers/shops/payments.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

class OfferHub : public Screen {
 public:
  ~OfferHub() override;
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& Param) override { ShowUI(Param); }
  void HideUI() override;
  void OnClose() override;   // a window of its page goes first
  void ReloadDatas() override;
  void OnUpdate() override;   // the back key has closed its page: it goes with it

 protected:
  struct Offer {
    int id;
    std::string caption;
    const std::type_info* page;   // a Screen with a template of its own
    bool hasNews = false;
    Any param;           // for its page
    std::string badge;   // a sprite; none: the tab has no room for it
    bool isLit = true;   // its badge
    bool isNew = false;
  };
  int mTab = 0;    // the chosen one's id; until it is there, the first is shown
  int mOpen = 0;   // the tab that it shows
  Any mParam;      // for its page, once, in place of its own
  Child<Label> mTitle{this, "Title"};

 private:
  virtual List<Offer> Offers() = 0;                                         // in their order
  virtual std::optional<Offer> OfferWithoutTab(int /*id*/) { return {}; }   // that can be asked for all the same
  void ShowTabs();
  void ShowPage(const Offer& offer);
  void OnTag(int index);

  struct OfferTag : LabelledTag {
    void Show(const Offer& offer);
    Node mRedPoint{this, "RedPoint"};
    Child<Sprite> mBadge{this, "BadgeIcon?"};
    Node mNewMark{this, "NewMark?"};
  };
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<OfferTag> mTags{this, "TypeGrid", &OfferHub::OnTag, "Type"};
  Node mPages{this, "Pages"};
  Click mCloseButton{this, "CloseButton", &OfferHub::OnClose};
  WhileShown mNews{this,
                   &OfferHub::ReloadDatas,
                   DelegateOnReceiveCardList,
                   DelegateOnReceiveCardUpdate,
                   OnReceiveRechargeItems,
                   OnReceiveServerTaskManagerUpdate};

  List<int> mShown;                                                // ids of the tabs
  std::map<std::type_index, std::unique_ptr<UIBase>> mMadePages;   // several tabs may share one
};
