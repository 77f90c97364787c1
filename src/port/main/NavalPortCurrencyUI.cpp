// Amounts side by side, each as wide as it is long, and all of them in the middle.
#include "port/main/NavalPortCurrencyUI.h"

#include "core/doors/tips.h"
#include "data/global/port/port_buildings.h"
#include "engine/lang/localise.h"
#include "messages/WARSHIP.h"
#include "port/place/NavalPortController.h"
#include "ui/cells/purse_watch.h"
#include "ui/common/purchases.h"
#include "ui/framework/touch.h"
using namespace WARSHIP;

// Shows five currencies in one centred row and answers touches on them. UpdateGoldDiamond gives
// each amount its currency and text, adds up the widths, and then places the amounts from left to
// right; WatchPurse is given it as the callback for changes of the purse. The order here must
// match that of mAmounts, since the two are paired by index.
static constexpr ECurrencyType kCurrencies[] = {ECurrencyType_Gold, ECurrencyType_Diamond, ECurrencyType_SuperDiamond,
                                                ECurrencyType_Skin, ECurrencyType_Building};
constexpr float kGap = 10;

static std::string TipOf(int currency) {
  switch (currency) {
    case ECurrencyType_Gold: return Localise("ID_DisplaySilverCoin");
    case ECurrencyType_Diamond: return Localise("ID_DisplayGoldCoin");
    case ECurrencyType_SuperDiamond: return Localise("ID_DisplayDiamond");
    case ECurrencyType_Building: return Localise("ID_DisplayTheAbsorption");
    // Of the five currencies in the row, only ECurrencyType_Skin comes here.
    default: return Localise("ID_DisplayCoat");
  }
}

void NavalPortCurrencyUI::Amount::Init() {
  AddClickCallback(mRoot, {this, &Amount::OnClick});
  AddPressCallback(mRoot, {this, &Amount::OnPress});
}
void NavalPortCurrencyUI::Amount::OnClick() {
  NavalPortController& port = NavalPortController::GetController();
  // Clicks count only after SetClickable and while the port isn't busy. The two currencies without
  // a line below do nothing when clicked, though a press still shows their tip.
  if (!Owner<NavalPortCurrencyUI>().mHasClickAction || port.IsBusy()) return;
  if (currency == ECurrencyType_Gold) port.GoToBuilding(NavalPortHelper::SHANG_HUI);
  if (currency == ECurrencyType_Building) port.GoToBuilding(NavalPortHelper::WU_ZI_ZHONG_XIN);
  if (currency == ECurrencyType_Diamond) ShowQuickExchangeGoldDialog(0);
}
void NavalPortCurrencyUI::Amount::OnPress(SceneObject& pressed, bool isPressed) {
  if (!Owner<NavalPortCurrencyUI>().mHasClickAction) return;
  isPressed ? ShowBattleTip({.Desc = TipOf(currency), .mType = Tip_Bottom}, &pressed) : HideBattleTip();
}

// With x = -100, an icon 30 wide and a value 50 wide, the icon stands at -100 and the value at
// -70, the collider is 80 wide around -60, and the next amount begins at -10.
float NavalPortCurrencyUI::Amount::Place(float x) {
  const float width = mIcon->width + mValue->width;
  // Each x is counted from the middle of the row, which holds only if the amount's own root has no
  // offset.
  mRoot->position = glm::vec3(0);
  mIcon.Object().position.x = x;
  mValue.Object().position.x = x + mIcon->width;
  if (const auto box = mRoot->Get<BoxCollider>()) {
    box->size = {width, 40, 1};
    box->center = {x + width / 2, 0, 0};
  }
  return x + width + kGap;
}

void NavalPortCurrencyUI::Init() { WatchPurse(*mRoot, {this, &NavalPortCurrencyUI::UpdateGoldDiamond}); }
void NavalPortCurrencyUI::UpdateGoldDiamond() {
  // The loop adds a gap after each amount, one more than lies between them, and this start takes
  // it back. Five amounts 80 wide give -10 + 5 * 90 = 440, so the row begins at -220.
  float whole = -kGap;
  for (std::size_t i = 0; i < std::size(mAmounts); ++i) {
    Amount& amount = *mAmounts[i];
    amount.currency = kCurrencies[i];
    amount.mValue->text = AmountText(amount.currency);
    amount.mValue->overflow = Label::Overflow::ResizeFreely;
    // Text and overflow must be set before this, and the width read after it, because both the sum
    // and Place depend on the fitted width.
    amount.mValue->Fit();
    whole += amount.mIcon->width + amount.mValue->width + kGap;
  }
  float x = -whole / 2;
  for (auto& amount : mAmounts) x = amount->Place(x);
}
