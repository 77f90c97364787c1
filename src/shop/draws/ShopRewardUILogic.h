// What a draw brought: cards fly in and turn over one by one, and wait for each great prize. Then it may be drawn
// again.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "handlers/items/items.h"
#include "handlers/shops/shops.h"
#include "shop/draws/ShopDraw.h"
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"
#include "ui/sharing/SNSShareUILogic.h"

class ShopSpecialGoodsUILogic;
namespace PROTO_SHOP {
struct TLottery;
struct TSM_SHOP_SHOW_ITEM;
}

class ShopRewardUILogic : public Screen {
 public:
  ShopRewardUILogic();
  ~ShopRewardUILogic() override;
  void Draw(const ShopDraw& draw);   // asks for it
  void ShowResult(const PROTO_SHOP::TSM_SHOP_LOTTERY& result);
  void ReloadDatas() override;
  void OnClose() override;   // not while cards are turning
  void HideUI() override;
  bool IsRevealing() const { return mReveal && !mReveal->IsOver(); }

 private:
  struct RewardItem : ItemCell {   // a card: it lies face down until it is turned
    RewardItem();
    void UpdateData(const PROTO_SHOP::TLottery& prize);
    void PlayItemEffect();       // flies in
    void PlayParticleEffect();   // turns over
    void Uncover();
    bool IsGreat() const;
    Child<Sprite> mBackground{this, "BGSprite"}, mItemType{this, "ItemType"}, mEffectBG{this, "EffectBG"};
    Node mExpSprite{this, "ExpSprite"}, mLockCondition{this, "LockCondition"};
    Node mGlow[2]{{this, "YRLA_ui_shangcheng_choujiang_lan"}, {this, "YRLA_ui_shangcheng_choujiang_cheng"}};
    Node mLanding[2]{{this, "YRLA_fx_ui_fanzhuang_ding_lan"}, {this, "YRLA_fx_ui_fanzhuang_ding_huang"}};
    Node mTurning[2]{{this, "YRLA_fx_ui_fanzhuang_bule"}, {this, "YRLA_fx_ui_fanzhuang_orange"}};
    std::uint32_t mAmount = 0;
  };
  struct MustGetReward : ItemCell {
    MustGetReward();
    std::string Init(const PROTO_SHOP::TLottery& prize);   // and what it is, in words
    using ItemCell::Init;
    Child<Sprite> mBackground{this, "BGSprite"};
    Node mExpSprite{this, "ExpSprite"}, mEffectBG{this, "EffectBG"};
  };
  Routine Reveal();
  void ShowCertain(const List<Ref<PROTO_SHOP::TLottery>>& prizes);
  void ShowAgain();
  Routine AwaitCards();
  void HoldBackNews(bool isHeld);
  bool IsForCoins() const;
  void OnClickAgainButton() { Draw(mDraw); }
  void OnClickDoneButton();

  Child<Label> mBuyNumberLabel{this, "BuyNumberLabel"}, mMustItemDesc{this, "MustItemDesc"};
  GUIGrid<RewardItem> mRewardItems{this, "RewardGrid", "RewardItem"};
  GUIGrid<MustGetReward> mMustGetRewards{this, "MustRewardGrid", "MustRewardItem"};
  Click mAgainButton{this, "RewardAgainButton", &ShopRewardUILogic::OnClickAgainButton};
  Click mDoneButton{this, "DoneButton", &ShopRewardUILogic::OnClickDoneButton, "ID_OK"};
  Child<Label> mAgainLabel{this, "RewardAgainButton/Label", "ID_Shop_BuyAgain"}, mPrice{this, "Again/Price"};
  Child<Sprite> mMoneyIcon{this, "Again/BtnBG_3"};
  Child<Label> mRebateNumber{this, "Rebate/DiscountNumber"};
  Node mRebate{this, "Rebate"}, mVouchers{this, "DiscountVolumes"};
  Click mShareButton{this, "SNSShareButton",
                     [] { SNSShareUILogic::CaptureScreenAndShowShare(SNSShareUILogic::LUCKDRAW); }, "ID_Share"};
  Child<Label> mVoucherNumber{this, "DiscountVolumes/Number"};
  Page<ShopSpecialGoodsUILogic> mSpecial{this, "Special"};
  WhileShown mChanges{this, &ShopRewardUILogic::ReloadDatas, OnReceiveShopRefresh, OnReceiveDiscountUpdate};

  Node mShine[3]{{this, "YRLA_fx_ui_shangcheng_yinb_n"},   // behind the cards: for coins, for diamonds, aimed
                 {this, "YRLA_fx_ui_shangcheng_jinbi_n"},
                 {this, "YRLA_ui_shangcheng_night/glow"}};
  ShopDraw mDraw;
  std::optional<Routine> mReveal;
  Ref<PROTO_SHOP::TSM_SHOP_SHOW_ITEM> mDrawn;   // as a list tells it, if a battle ends the show
};
