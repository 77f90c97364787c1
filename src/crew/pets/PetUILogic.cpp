// Leads to the pets' screens.
#include "crew/pets/PetUILogic.h"

#include "core/doors/tips.h"
#include "data/global/player/money.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "handlers/crew/pets.h"
#include "messages/WARSHIP.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using namespace WARSHIP;

// A frame around tab pages: it picks the page to open with, shows the two currencies, and decides
// whether closing leaves the frame or goes back to the handbook. That decision rests on
// mShopButtonNeedBack, which GoToShop sets and OnTab clears on any tab but the shop. The jumps at
// the top open the handbook tab, one of them leaving a kind for it to pick up.
const TemplateOf<PetUILogic> kTemplate{"PetFrame"};

const QuickUI::Jump kJumps[]{
    {QuickUI_PetHandBook, FunctionPreviewHelper::Pet, [](const Any&) { Open<PetUILogic>(Type_HandBookButton); }},
    {QuickUI_Specific_Pet_Book, FunctionPreviewHelper::Pet,
     [](const Any& kind) { Open<PetUILogic>(Type_HandBookButton).PetBookJump(QuickUI::NumberIn(kind, 0)); }}};

constexpr int kStardustItem = 2129;

void PetUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  AddPressCallback(mIntegralBtn, {this, &PetUILogic::OnPressIntegralBtn});
  AddPressCallback(mStarBtn, {this, &PetUILogic::OnPressStarBtn});
}

void PetUILogic::OnOpen(const Any& param) {
  const int* tab = param.TryGet<int>();
  // A tab asked for wins. Without one, a pending way back keeps the current tab, and otherwise the
  // pets at home open.
  mTabs.Choose(tab ? *tab : mShopButtonNeedBack ? mTabs.Chosen() : Type_PetButton);
}
void PetUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  SendServerPOKEMON_GOT_AWARD_INFO();
  if (!GetSubTopUI()) mTabs.Choose(mTabs.Chosen());   // it was closed as another page came over it
}
void PetUILogic::HideUI() {
  PopAllUI();
  Screen::HideUI();
}
void PetUILogic::OnClose() {
  // The first close in the shop only changes the tab; OnTab then drops the flag, so the next close
  // really closes.
  if (mTabs.Chosen() == Type_ShopButton && mShopButtonNeedBack) return mTabs.Choose(Type_HandBookButton);
  Close();
}
void PetUILogic::GoToShop() {
  // Set before the tab is chosen; OnTab leaves it alone because the shop is the one tab it spares.
  mShopButtonNeedBack = true;
  mTabs.Choose(Type_ShopButton);
}
void PetUILogic::OnTab() {
  if (mTabs.Chosen() != Type_ShopButton) mShopButtonNeedBack = false;
}

void PetUILogic::ReloadDatas() {
  mIntegral->text = GameUtil::SpiltMoney(std::uint32_t(GameUtil::GetCurrencyNum(ECurrencyType_Score)));
  mStar->text = ToText(GameUtil::GetCurrencyNum(ECurrencyType_Stardust));
  mTabs.ShowNews();
}

void PetUILogic::OnClickHelpButton() { ShowHelp("ID_PetHelpDesc"); }
void PetUILogic::OnPressIntegralBtn(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowBattleTip({Localise("ID_DisplayMilitary"), Tip_Bottom}, &pressed) : HideBattleTip();
}
void PetUILogic::OnPressStarBtn(SceneObject& pressed, bool isPressed) {
  isPressed ? ShowTip(TipData(kStardustItem), &pressed) : HideTip();
}
