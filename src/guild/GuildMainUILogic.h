// The guild's screen: tabs for its members, and for everybody else the way into one.
#pragma once
#include "core/doors/guild.h"
#include "guild/finding/GuildFindUILogic.h"
#include "handlers/guild/guild.h"
#include "handlers/player/currencies.h"
#include "shop/goods/ShopBuyUILogic.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TabPages.h"

class GuildMainUILogic : public Screen {
 public:
  struct Place {
    EGuildTagType tab = T_Home_ID;
    std::uint32_t raid = 0;
  };
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // a Place; none: home
  void ShowUI(const Any& param) override;
  void OnPushedAgain(const Any& param) override;
  void HideUI() override;
  void OnClose() override;   // from where another tab led back to that one
  void ReloadDatas() override;

  void OnClickTag(EGuildTagType tab);
  void ShowSea(bool isClear);               // behind a tab that leaves it free; else it is blurred
  std::uint32_t CurSelectDuplicateid = 0;   // the raid to show; 0: the one of before

 private:
  bool IsFinding() const { return GetSubTopUI().Get() == &*mFinding; }
  void IsJoinGruild();   // shows what fits the player: a tab, or the way into a guild
  void OnTab();
  void GuildRefreshUI(ERefreshUI what, const Any& detail);
  void OnPackageOpened(const PROTO_CLIENT_FLEET::TSM_FLEET_REDPACKAGE&) { ReloadDatas(); }
  void OnClickSettingButton();
  void OnClickMailButton();
  void OnClickExplainBtn();
  void OnPressUserToken(SceneObject& pressed, bool isPressed);

  Click mCloseButton{this, "GuildCloseButton", &GuildMainUILogic::OnClose};
  Click mExplainBtn{this, "Explain", &GuildMainUILogic::OnClickExplainBtn};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Node mTagGrid{this, "TagGrid"}, mTools{this, "Tools"}, mUserToken{this, "UserToken"};
  Child<Label> mUserTokenCount{this, "UserToken/Label"};
  TabPages mTabs{this, "FunctionTypeGrid", "JoinedGuild", &GuildMainUILogic::OnTab};
  Page<GuildFindUILogic> mFinding{this, "JoinedGuild"};
  Part<ShopBuyUILogic> mBuy{this, "Buy"};
  Click mSettingButton{this, "SettingButton", &GuildMainUILogic::OnClickSettingButton};
  Click mMailButton{this, "Mail", &GuildMainUILogic::OnClickMailButton};
  WhileShown mNews{this, &GuildMainUILogic::GuildRefreshUI, DelegateOnReceiveGuildRefreshUI};
  WhileShown mChanges{this, &GuildMainUILogic::ReloadDatas, OnDelegateReceiveUpdateCurrencyInfo,
                      DelegateOnReceiveFleetRedPackageInfo, OnReceiveShopGuildRed};
  WhileShown mPackages{this, &GuildMainUILogic::OnPackageOpened, DelegateOnUpdateFleetRedPackageInfo};
  EGuildTagType mAsked = T_Home_ID;
  int mLedTo = T_Count, mLedFrom = T_Count;   // tabs: none, or where a jump led from the other
};
