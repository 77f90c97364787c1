// The fight of two camps: a choice that is for good, their home, and what there is to do. The servers open it, once
// they have told how the camps stand: SendToServerCampBaseData().
#pragma once
#include "events/camps/CampFightCampHome.h"
#include "events/camps/CampFightCampMenu.h"
#include "events/camps/CampFightCampSelect.h"
#include "handlers/activities/task_manager.h"
#include "handlers/matches/camp_fight.h"
#include "shop/goods/ShopBuyUILogic.h"
#include "shop/goods/ShopStuffUILogic.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/told_while_shown.h"

class CampFightShop : public ShopStuffUILogic {};

class CampFightUILogic : public Screen {
 public:
  ~CampFightUILogic() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void ShowCampSelectPage();
  void ShowCampHomePage();
  void ShowCampMenuPage();
  void ShowShop(bool isShown);   // a tab of the menu

 private:
  enum Page { Select, Home, Menu };
  void Show(Page page);
  void OnJoined(bool hasJoined);
  void OnLike(std::uint32_t camp, std::uint32_t place) { mCampHome->ShowDianZanEffect(camp, place); }

  Page mPage = Select;
  Child<Label> mTitle{this, "CampFightTitle"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RTAnchor"};
  Click mCloseButton{this, "CloseButton", &CampFightUILogic::OnClose};
  Slot<CampFightCampSelect> mCampSelect{this, "CampSelect"};
  Slot<CampFightCampHome> mCampHome{this, "CampHome"};
  Slot<CampFightCampMenu> mCampMenu{this, "CampMenu"};
  ::Page<CampFightShop> mShop{this, "CampMenu/Shop"};
  Part<ShopBuyUILogic> mBuy{this, "Buy"};
  WhileShown mChanges{this, &CampFightUILogic::ReloadDatas, OnCampFightChange, OnReceiveServerTaskManagerUpdate};
  WhileShown mJoin{this, &CampFightUILogic::OnJoined, OnCampJoined};
  WhileShown mLikes{this, &CampFightUILogic::OnLike, OnCampLike};
  ToldWhileShown mClosed{this, nullptr, SendToServerCampCloseUI};
};
