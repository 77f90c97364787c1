// Questions and notices.
#include "core/doors/dialogs.h"
#include "../opener.h"
#include "core/doors/tips.h"
#include "core/doors/updates.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_STAMINA.h"
#include "settings/BattleChatSettingDialog.h"
#include "ui/common/dialogs/InputDialogUILogic.h"
#include "ui/common/dialogs/small_dialogs.h"
#include "ui/common/help.h"
#include "ui/common/purchases.h"
#include "ui/gallery/goods_samples.h"

// Opens each dialog with sample texts, mostly through the function that shows that kind. Question
// returns a new DialogData on every call, so no two dialogs share one. Screens that need more get
// a function of their own, which prepares the data first, either in the global player data or in
// the object passed along.
static Ref<DialogData> Question() { return New<DialogData>("Set sail?", "Yes", Callback(), "No"); }
static void SellFuel() {
  // BuyOilUILogic is opened by name without arguments, so its figures must be in the player's data
  // beforehand.
  Datas<Player>().PlayerStaminaBuyInfo = PROTO_STAMINA::TSM_STAMINA_BUY_INFO{1, 1, 50, 120, 6};
  OpenByName("BuyOilUILogic");
}
static void AskForLine() {
  ShowBattleSettingDialog(
      New<BattleChatSettingDialogData>(BattleChatSettingDialogData::Input, "Your line", Callback()));
}
static void ShowBox() {
  // The box is itself one of the sample goods, which means SampleGoods(1) has to yield at least
  // one item.
  PROTO_SHOP::TSM_SHOP_ALLITEM box{.ItemID = std::uint32_t(SampleGoods(1)[0])};
  std::uint32_t place = 0;
  // place counts the items as they are added: the first three get 0 in their last field and the
  // later ones 1, so the box shows both groups.
  for (const int item : SampleGoods(8))
    box.Items.push_back(PROTO_SHOP::TFleetItem{std::uint32_t(item), 5, place++ < 3 ? 0u : 1u});
  ShowBoxContents(box);
}
const Opener kOpeners[] = {
    {"TipsBoxUILogic", ShowBox},
    {"SelectMaterialUILogic", [] { ShowSelect({SampleGoods(1)[0], 5}); }},
    {"UpdateTipUILogic", [] { ShowUpdateTipTwoButton("A new version is there.", "Update", {}, "Later", {}); }},
    {"UpdateDownloadDialogUILogic", [] { ShowUpdateDownloadDialog(Question()); }},
    {"BuyOilUILogic", SellFuel},
    {"BattleChatSettingDialogUILogic", AskForLine},
    {"DialogUILogic", [] { ShowDialog(Question()); }},
    {"NewDialogUILogic", [] { ShowNewDialog(Question()); }},
    {"InputDialogUILogic",
     [] {
       // Kept as InputDialogData for now, since mOpenType and mInputDesc are set through it.
       const auto question = New<InputDialogData>("What is she called?", "Yes", Callback(), "No");
       question->mOpenType = InputDialogData::InputAndText;
       question->mInputDesc = "Her name";
       // The explicit Ref<DialogData> passes the question on under its base type; without it, Open
       // would be given a reference to the derived type.
       Open<InputDialogUILogic>(Ref<DialogData>(question));
     }},
    {"EnsureDialogUI", [] { ShowCountDownDialog(Question()); }},
    {"PayDialogUI", [] { AskToPay("60 diamonds", "¥ 6", {}); }},
    {"MustReadDialogUI", [] { Open<MustReadDialogUI>(New<DialogData>(Localise("ID_Pay_Unknown"), "Yes")); }},
    {"QuitGameDialogUILogic", [] { ShowQuitConfirmDialog(Question()); }},
    {"CostDialogUILogic", [] { ShowCostDialog(New<CostDialogData>("Repair?", "It costs 5", 1, 5, "Yes")); }},
    {"ConfirmDialogUILogic", [] { ShoConfirmDialog("Sure?", {}, 0); }},
    {"TipsNotTodayDialogUILogic", [] { AskUnlessNotToday("sample", "Again?", {}); }},
    {"CommonHelpUILogic", [] { ShowHelp("ID_GoldExchangeHelpDesc"); }},
    {"SimpleInputUILogic", [] { AskForText({}); }},
    {"MessageBoxLogic", [] { ShowMessageBox("Ready"); }},
};
