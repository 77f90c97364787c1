// An event whose chests hold commanders: one is opened, or ten. Opened with its TActivity.
#pragma once
#include "engine/scene/routine.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "handlers/activities/lottery_core.h"
#include "handlers/items/items.h"
#include "handlers/shops/payments.h"
#include "ui/cells/Common2023Item.h"
#include "ui/common/rewards.h"
#include "ui/lists/TabPage.h"

struct DrawPrice;
struct StdLotteryCore;
struct StdLotteryCoreShow;
namespace PROTO_ACTIVITY {
struct TActivity;
}

class CommanderOpenBoxUILogic : public TabPage {
 public:
  ~CommanderOpenBoxUILogic() override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  struct MainPrize : GUIGridCell {
    void Show(const StdLotteryCoreShow& prize);
    void OnClickCellButton();
    Slot<Common2023Item> mItem{this, "Item"};
    Click mInfo{this, "btnInfo", &MainPrize::OnClickCellButton};
    Child<Label> mAgain{this, "Again"};   // what one that he has turns into
    int mCommander = 0;                   // of StdMemberProp; 0: it is something else
  };
  struct PrefabCurrency : GUIGridCell {   // a part of a price
    void Init() override;
    void Show(int itemId, const std::string& amount);   // 0: it is free
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Texture> mIcon{this, "texCurrencyIcon"};
    Child<Label> mPrice{this, "lblCurrencyPrice"};
    int mItemId = 0;
  };
  struct PrefabPrice : GUIGridCell {   // a button with its price
    void Show(const DrawPrice& price);
    void OnClick();
    GUIGrid<PrefabCurrency> mParts{this, "Price", "Part"};
    Child<Label> mVoucher{this, "lblVoucher"};
    Click mDraw{this, "btnDraw", &PrefabPrice::OnClick};
    std::string mRead;
  };
  struct PrizeGroup : GUIGridCell {   // of one quality, with its chance
    Child<Label> mTitle{this, "lblRewardTitle"};
    GUIGrid<Common2023Item> mItems{this, "listGrdItem", "goprefabItem"};
  };
  DrawPrice PriceOf(bool isSingle) const;
  void ShowBest();   // in place of a chest
  void RefreshLotteryInfo();
  void Draw(bool isSingle);
  void ShowPaid();
  template <int type>   // of StdLotteryCoreRecharge
  void OnPay();
  void ReceiveWAY(const PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY& msg);
  Routine Open(int box, bool isGrand);
  void Complete();
  bool ShowCards();   // false: there are none
  void EndDraw();
  void Suppress(bool isDrawing);   // of gains that the cards show anyway
  void OnbtnRewardShowClick();
  void HidePreview() { mPreview.SetActive(false); }
  void OnbtnHelpClick();
  void OnbtnShopJump();

  Child<Label> mTitle{this, "lblTitle"}, mTimeTitle{this, "lblTimeTitle", "ID_CommanderEquipLottery_3"},
      mTime{this, "lblTime"}, mHint{this, "lblHint", "ID_ActivityDrawRotary6000188_tip"}, mDetails{this, "lblDetails"},
      mLimit{this, "lblLimit"}, mSure{this, "lblSure"}, mSureCount{this, "lblSureCount"}, mRound{this, "lblRound"},
      mSkipLabel{this, "lblSkip", "ID_linglongbaoxiang_tiaoguio"};
  Child<ProgressBar> mSureBar{this, "pbarSure"};
  GUIGrid<MainPrize> mMainPrizes{this, "grdMain", "cellMain"};
  Slot<PrefabPrice> mPrices[2]{{this, "priceOne"}, {this, "priceTen"}};
  Click mPayOne{this, "payOne", &CommanderOpenBoxUILogic::OnPay<1>},
      mPayTen{this, "payTen", &CommanderOpenBoxUILogic::OnPay<2>};   // with real money
  Node mChest{this, "Chest"}, mBestStage{this, "BestStage"};
  Child<Texture> mBest{this, "Best"};
  Child<Toggle> mSkip{this, "tglSkip"};
  Node mAnimation{this, "goOpenBox"}, mLight{this, "goLight"}, mGrandLight{this, "goGrandLight"};
  Child<TweenScale> mBoxTween{this, "texBox"};
  Child<Texture> mBox{this, "texBox"};
  Click mRewardShow{this, "btnRewardShow", &CommanderOpenBoxUILogic::OnbtnRewardShowClick, "ID_linglongbaoxiang_yulan"};
  Click mHelp{this, "btnHelp", &CommanderOpenBoxUILogic::OnbtnHelpClick};
  Click mShop{this, "btnShop", &CommanderOpenBoxUILogic::OnbtnShopJump, "ID_CommanderOpenBoxShopJump"};

  Node mPreview{this, "prefabRewardShow"};
  Child<Label> mPreviewTitle{this, "lblRewardShowTitle", "ID_linglongbaoxiang_commander"};
  GUIGrid<PrizeGroup> mGroups{this, "listGrdGrid", "prefabTemplate"};
  Click mClosePreview{this, "btnClose", &CommanderOpenBoxUILogic::HidePreview};
  WhileShown mDrawn{this, &CommanderOpenBoxUILogic::ReceiveWAY, TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_WAY>()};
  WhileShown mRefused{this, &CommanderOpenBoxUILogic::EndDraw,
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_ERROR>()};
  WhileShown mChanges{this, &CommanderOpenBoxUILogic::ReloadDatas, OnReceiveStorageUpdate, OnReceiveRechargeItems,
                      TypeEvent<PROTO_LOTTERY_CORE::TSCM_LOTTERY_CORE_INFO>()};
  WhileShown mClosed{this, &CommanderOpenBoxUILogic::EndDraw, OnDelegateReceiveItemToastClickClose};

  Ref<PROTO_ACTIVITY::TActivity> mActivity;
  Row<StdLotteryCore> mLottery;
  std::string mBestShown;       // a prize of the rules, and its effect
  List<ToastData> mToasts;      // of the last draw, until they are shown
  bool mHasConverted = false;   // some of them were his already, and became something else
};
