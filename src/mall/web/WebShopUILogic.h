// The mall as a page of the web, where there is a WebView: it buys through the client, which tells it what came of it.
#pragma once
#include "handlers/shops/mall.h"
#include "mall/web/WebView.h"
#include "ui/framework/screen.h"

bool OpenMallOnTheWeb();   // false: this player's mall is the client's own

class WebShopUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void HideUI() override;

 private:
  void OnMessage(const std::string& path, const Dict<std::string, std::string>& arguments);
  void TellCoins(int type);
  void SendGoodsBuy(const std::string& goods);   // once the player has said yes
  void AskToBuy(int id);
  void Buy();
  void Tell(const char* call, const std::string& json);   // runs in the page
  void OnBought(const PROTO_SOCIAL_GMDP_SHOP::TSCM_GMDP_SHOP_BUY_RESULT& result);
  void OnFailed();
  void Reload();

  Node mMobile{this, "Mobile"};   // where the page lies
  Click mCloseButton{this, "CloseButton", &WebShopUILogic::Close};
  WhileShown mResults{this, &WebShopUILogic::OnBought, OnDelegateReceiveMessageWebShopBuyGoodsBack};
  WhileShown mGoods{this, &WebShopUILogic::AskToBuy, WebShopRequest::OnDelegateWebShopGoodsInfo};
  WhileShown mFailures{this, &WebShopUILogic::OnFailed, OnDelegateReceiveMessageWebShopBuyGoodsFail};
  WhileShown mLostAnswers{this, &WebShopUILogic::Reload, OnMallAnswerLost};
  std::unique_ptr<WebView> mView;
  struct {
    int id = 0, count = 0;
    List<MallPick> picks;
    std::string price;   // that the open question names
  } mWish;               // what the page wants the player to buy
};
