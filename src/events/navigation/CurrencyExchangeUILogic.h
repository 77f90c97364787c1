// Money for an event's own currency, when the player lacks some of that:
//   if (!CurrencyExchangeUILogic::Show(activityId, missing, [this] { Draw(); })) …
#pragma once
#include "core/callback.h"
#include "handlers/shops/exchange.h"
#include "ui/common/purchases/CountChoice.h"
#include "ui/framework/screen.h"

namespace PROTO_EXCHANGE {
struct TExchangeData;
struct TSM_COUNT;
}

class CurrencyExchangeUILogic : public Screen {
 public:
  // Offers as many exchanges as bring what is missing. `then` runs once it is his, if he had chosen that. False: the
  // activity has no such offer. With an item: only what brings that.
  static bool Show(std::uint32_t activity, std::uint32_t missing, Callback then = {}, int itemId = 0);
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;
  void HideUI() override;

 private:
  int Yield() const;   // of one exchange
  int Most() const;    // that he can pay, in one request
  void Begin(const PROTO_EXCHANGE::TExchangeData& offer, std::uint32_t missing, Callback then);
  void ShowPrices();
  void OnClickOk();
  void OnExchanged(std::uint32_t exchange);
  void OnOffers();
  void LetGo();   // toasts of items waited for the answer

  Child<Label> mTitle{this, "lblTitle", "ID_Sundrel_Dajunxu_02"}, mTips{this, "lblTips"};
  Child<Label> mLeftPrice{this, "lblLeftMoneyPrice"}, mRightPrice{this, "lblRightMoneyPrice"};
  Child<Texture> mLeftIcon{this, "texLeftMoneyPriceIcon"}, mRightIcon{this, "texRightMoneyPriceIcon"};
  Slot<CountChoice> mChoice{this, "Count"};
  Click mCancel{this, "btnCancel", &CurrencyExchangeUILogic::Close, "ID_Cancel"};
  Click mOk{this, "btnOk", &CurrencyExchangeUILogic::OnClickOk, "ID_OK"};
  Click mCloseButton{this, "btnClose", &CurrencyExchangeUILogic::Close};
  WhileShown mChanges{this, &CurrencyExchangeUILogic::ShowPrices, mChoice->onChange};
  WhileShown mOffers{this, &CurrencyExchangeUILogic::OnOffers, DelegateOnReceiveExChange};
  WhileShown mAnswers{this, &CurrencyExchangeUILogic::OnExchanged, DelegateOnReceiveExChangeCount};
  WhileShown mRefusals{this, &CurrencyExchangeUILogic::LetGo, OnExchangeRefused};
  Ref<PROTO_EXCHANGE::TExchangeData> mOffer;
  std::uint32_t mMissing = 1;
  bool mIsEnough = true;   // what he can exchange
  Callback mThen;
};
