// What quick purchases and uses ask of the server.
#include "ui/common/purchases.h"
#include "core/device/game_prefs.h"
#include "core/lookups/items.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "handlers/shops/shops.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "tables/StdCurrencyConver.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPainting.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/purchases/EngeryTipUILogic.h"
#include "ui/common/purchases/ItemUseConfirmUILogic.h"
#include "ui/common/purchases/QuickBuyMaterialUILogic.h"
#include "ui/common/purchases/QuickExchangeGoldDialogUILogic.h"
#include "ui/common/purchases/QuickUseItemUILogic.h"
#include "ui/common/purchases/QuicklyPurchaseMaterialsUILogic.h"
using namespace PROTO_ITEM;

namespace {
struct Purchases : Lobby, testing::Test {
  Purchases() {
    SetMetaData(StdItem_Stuff{.id = 1, .can_quick_buy = 1, .quick_buy_currency_type = 2, .quick_buy_price = 5});
    SetMetaData(StdItem_Stuff{.id = 2});
    Hold(1, 4);
    Datas<Currencies>().CurrencyDic[WARSHIP::ECurrencyType_Gold] = 1000;
  }
  static void Spend() {   // whoever pays hears of that
    const std::int64_t gold = Datas<Currencies>().GetAmount(WARSHIP::ECurrencyType_Gold);
    Datas<Currencies>().SetAmount(WARSHIP::ECurrencyType_Gold, gold - 1);
  }
  void Hold(std::uint32_t kind, std::uint32_t count) {
    Datas<Storage>().AddStorageItem(TCltItemInfo{.ItemID = 100 + kind, .StdItemId = kind, .Count = count});
  }
  std::uint32_t Bought() const { return Sent(CM_ITEM_QUICK_BUY).Count; }
};
}

TEST_F(Purchases, OnlyWhatIsMissingIsBought) {
  GamePrefs::SetIntValue(PrefsType_QuicklypurchaseQuickToggle, 1);
  const auto& list = GetUI<QuicklyPurchaseMaterialsUILogic>();
  ShowSkipShopUI({{1, 4}, {2, 9}});   // the one is there, the other isn't sold so
  Frame();
  Touch(list, "AllbuyButton");
  Pass(0.1f);
  EXPECT_EQ(Bought(), 0u);
  EXPECT_FALSE(list.IsVisible());
  ShowSkipShopUI({{1, 10}});
  Frame();
  EXPECT_EQ(TextsOf(list, "lblNumber"), "[ff0000]4/10[-]");
  EXPECT_EQ(TextOf(list, "AllbuyButton/Label"), Localise("ID_Button_AllBuyFor", "30 " + GameUtil::GetCurrencyText(2)));
  Pass(1);   // he reads the new list
  Touch(list, "AllbuyButton");
  EXPECT_EQ(Bought(), 6u);
  EXPECT_EQ(Sent(CM_ITEM_QUICK_BUY).Price, 5u);
}

TEST_F(Purchases, WhatHasGoneMeanwhileIsNotBoughtUnread) {
  GamePrefs::SetIntValue(PrefsType_QuicklypurchaseQuickToggle, 1);
  const auto& list = GetUI<QuicklyPurchaseMaterialsUILogic>();
  ShowSkipShopUI({{1, 10}});
  Frame();
  Receive(SM_ITEM_REMOVE, {.ItemID = 101});
  for (const std::uint32_t bought : {0u, 10u}) {
    Touch(list, "AllbuyButton");
    EXPECT_EQ(Bought(), bought);
    Pass(1);
  }
}

TEST_F(Purchases, NoMoreIsBoughtThanHeHasAgreedTo) {
  GamePrefs::SetIntValue(PrefsType_QuicklypurchaseQuickToggle, 0);
  const auto& list = GetUI<QuicklyPurchaseMaterialsUILogic>();
  for (const auto& [heldByThen, bought] : {std::pair(4u, 6u), {1u, 6u}, {8u, 2u}}) {
    Hold(1, 4);
    ShowSkipShopUI({{1, 10}});
    Frame();
    Touch(list, "AllbuyButton");
    Hold(1, heldByThen);
    Answer();
    EXPECT_EQ(Bought(), bought) << heldByThen;
    Spend();
  }
}

TEST_F(Purchases, AllIsBoughtOrNothing) {
  GamePrefs::SetIntValue(PrefsType_QuicklypurchaseQuickToggle, 1);
  SetMetaData(StdItem_Stuff{.id = 3, .can_quick_buy = 1, .quick_buy_currency_type = 2, .quick_buy_price = 5});
  const auto& list = GetUI<QuicklyPurchaseMaterialsUILogic>();
  ShowSkipShopUI({{1, 10}, {3, 4}});   // for 30 and 20
  Frame();
  for (const auto& [gold, bought] : {std::pair(49u, 0u), {50u, 4u}}) {
    Datas<Currencies>().CurrencyDic[WARSHIP::ECurrencyType_Gold] = gold;
    Touch(list, "AllbuyButton");
    EXPECT_EQ(Bought(), bought) << gold;
    Pass(1);
  }
}

TEST_F(Purchases, ATypedCountIsHeldWithinWhatIsLeft) {
  auto& dialog = GetUI<QuickBuyMaterialUILogic>();
  const struct {
    const char* typed;
    int most;
    std::uint32_t bought;
  } cases[] = {{"-5", 999, 1}, {"5000", 30, 30}, {"abc", 999, 1}, {"7", 999, 7}};
  for (const auto& [typed, most, bought] : cases) {
    dialog.SetMax(most);
    dialog.ShowUI(QuickBuyParam{1, 10});
    GetUIComponet<InputField>(*dialog.GetGameObject(), "Input")->Set(typed);
    Touch(dialog, "BuyButton");
    EXPECT_EQ(Bought(), bought) << typed;
    Spend();
    Pass(0.5f);
  }
  dialog.SetMax(0);
  dialog.ShowUI(QuickBuyParam{1, 10});
  Touch(dialog, "BuyButton");
  EXPECT_EQ(Bought(), 7u) << "nothing was left, nothing is sent";
}

TEST_F(Purchases, AnOrderWaitsWhileAnotherPageCoversIt) {
  auto& dialog = GetUI<QuickBuyMaterialUILogic>();
  dialog.SetMax(30);
  Open<QuickBuyMaterialUILogic>(QuickBuyParam{1, 10});
  Pass(1);
  GetUIComponet<InputField>(*dialog.GetGameObject(), "Input")->Set("7");
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  Touch(dialog, "BuyButton");
  EXPECT_EQ(Bought(), 7u);
}

TEST_F(Purchases, AnExchangeTakesWholeUnits) {
  SetMetaData(StdCurrencyConver{.StdCurrencyConverID = 1,
                                .FromMoneyType = 11,
                                .ToMoneyType = 1,
                                .Coefficient = 10,
                                .CoefficientTo = 1,
                                .UnitNum = 1,
                                .CurrencyConverSwitch = 1});
  Datas<Currencies>().SetAmount(11, 1234);
  const auto& dialog = GetUI<QuickExchangeGoldDialogUILogic>();
  ShowQuickExchangeGoldDialog(5000);
  Frame();
  EXPECT_EQ(TextsOf(dialog, "MoneyCount"), "1230, 123");
  GetUIComponet<Slider>(*dialog.GetGameObject(), "ProgressBar")->Set(0.5f);
  EXPECT_EQ(TextsOf(dialog, "MoneyCount"), "600, 60");
  Touch(dialog, "BuyButton");
  EXPECT_EQ(Sent(PROTO_DIAMOND::CM_CURRENCY_EXCHAGE).exchange_cnt, 600u);
  SetLocalText("closed", "Come back later");
  SetMetaData(StdCurrencyConver{.StdCurrencyConverID = 2, .CurrencyConvertips = {"closed"}});
  ShowQuickExchangeGoldDialog(0, 2);
  EXPECT_EQ(Toasts().back(), "Come back later");
}

TEST_F(Purchases, AsManySuperDiamondsAreOfferedAsTheLackingOnesTake) {
  SetMetaData(StdCurrencyConver{.StdCurrencyConverID = 1,
                                .FromMoneyType = 11,
                                .ToMoneyType = 1,
                                .Coefficient = 1,
                                .CoefficientTo = 10,
                                .CurrencyConverSwitch = 1});
  Datas<Currencies>().SetAmount(11, 50);
  const auto& dialog = GetUI<QuickExchangeGoldDialogUILogic>();
  for (const auto& [missing, offered] : {std::pair(20, "2, 20"), {21, "3, 30"}, {900, "50, 500"}}) {
    OfferDiamonds(missing);
    Frame();
    EXPECT_EQ(TextsOf(dialog, "MoneyCount"), offered);
    Touch(dialog, "ConfirmCloseButton");
    Pass(0.5f);
  }
}

TEST_F(Purchases, FuelComesFromAPileThatHasSome) {
  SetMetaData(StdGlobalVariables{.ID = Variable::FuelItems, .type_string = "1"});
  Datas<Storage>().AddStorageItem(TCltItemInfo{.ItemID = 201, .StdItemId = 1, .Count = 2});
  Receive(SM_ITEM_UPDATE, {.ItemID = 101, .Count = 0});
  ShowEngeryTipsUI();
  Frame();
  Touch(GetUI<EngeryTipUILogic>(), "UseButton");
  EXPECT_EQ(Sent(CM_ITEM_USE).ItemID, 201u);
}

TEST_F(Purchases, FullFuelIsNotUsedUp) {
  SetMetaData(StdItem_Stuff{.id = 6, .item_type = 6, .item_to_xxx_param1 = 5, .IfQuickUse = 1});
  Hold(6, 10);
  Datas<Storage>().AddQuickUseItemList(106, 6, 10);
  Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{};
  QuickUseItemUILogic card;
  card.Init(nullptr, &GetUICameraByLayer(LAYER_UI)->Object().Adopt(NewFromTemplate("QuickUseItem")));
  card.ShowUI(nullptr);
  EXPECT_EQ(TextOf(card, "lblNumber"), "10");
  Datas<Player>().PlayerStaminaInfo = PROTO_STAMINA::TSM_STAMINA{.Value = 9999};
  Touch(card, "UseBtn");
  EXPECT_EQ(Sent(CM_ITEM_USE).Count, 0u);
  EXPECT_EQ(Toasts().size(), 1u);
  Datas<Player>().PlayerStaminaInfo = PROTO_STAMINA::TSM_STAMINA{.Value = 9990};
  Touch(card, "UseBtn");
  EXPECT_EQ(Sent(CM_ITEM_USE).Count, 2u) << "there is room for 9";
  Touch(card, "Close");
  EXPECT_FALSE(IsShown(card, "ItemQuickUse"));
}

TEST_F(Purchases, TheNextQuestionKeepsNothingOfTheLast) {
  const auto& dialog = GetUI<ItemUseConfirmUILogic>();
  TSM_ITEM_USE_REQ ask{.ItemID = 101, .ItemStdID = 1, .Count = 2};
  ask.GetItemList.push_back(PROTO_ITEM::TItem{.ItemStdID = 2, .Count = 20});
  ShowItemUseConfirmDialog(ask);
  Frame();
  EXPECT_EQ(TextOf(dialog, "CurrencyNum"), "x20");
  Touch(dialog, "OKButton");
  EXPECT_EQ(Sent(CM_ITEM_USE_CONFIRM).Count, 2u);
  Pass(0.1f);
  ShowItemUseConfirmDialog({.ItemStdID = 2});
  Frame();
  EXPECT_FALSE(IsShown(dialog, "CurrencyNum"));

  SetMetaData(StdPainting{.id = 9, .name = "Orange"});
  SetMetaData(StdItem_Stuff{.id = 3, .item_type = EItemType_Skin, .item_to_xxx_param1 = 9});
  Touch(dialog, "CancelButton");
  Pass(0.5f);
  ShowItemUseConfirmDialog({.ItemStdID = 3});
  Frame();
  EXPECT_EQ(TextOf(dialog, "PaintingItem/SkinName"), "Orange");
  EXPECT_FALSE(IsShown(dialog, "Item"));
}
