/*
 * Shows what a card player holds in four purses and explains two of them while they are held down.
 * Update reads the amounts afresh at each call, three from the currencies and the vouchers from
 * the storage.
 */
#include "minigames/cards/CardPurses.h"

#include "core/doors/tips.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "messages/WARSHIP.h"
#include "minigames/cards/LandBuyTimeCardUILogic.h"
using namespace WARSHIP;

void BuyBeans() { Open<LandBuyTimeCardUILogic>(int(LandBuyTimeCardUILogic::Beans)); }

// Hooks up the press events of beans and vouchers only; the other two have no explanation.
void CardPurses::Init() {
  EventListener::Get(mBeans.Object()).onPress += {this, &CardPurses::OnPressBean};
  EventListener::Get(mVouchers.Object()).onPress += {this, &CardPurses::OnPressVoucher};
}
void CardPurses::Update() {
  const auto show = [](Purse& purse, int amount) { purse.mLabel->text = GameUtil::SpiltMoney(std::uint32_t(amount)); };
  show(*mGold, GameUtil::GetCurrencyNum(ECurrencyType_Diamond));
  show(*mDiamond, GameUtil::GetCurrencyNum(ECurrencyType_SuperDiamond));
  show(*mVouchers, int(Datas<Storage>().GetStuffCountByStdID(kCardVoucher)));
  show(*mBeans, GameUtil::GetCurrencyNum(ECurrencyType_DDZ_Bean));
}
// The event comes for both press and release, so letting go hides the tip again.
static void Explain(const char* text, SceneObject& purse, bool isPressed) {
  isPressed ? ShowBattleTip({.Desc = Localise(text), .mType = Tip_Bottom}, &purse) : HideBattleTip();
}
void CardPurses::OnPressBean(SceneObject& purse, bool isPressed) {
  Explain("ID_eError_DDZ_douzimiaoshu", purse, isPressed);
}
void CardPurses::OnPressVoucher(SceneObject& purse, bool isPressed) {
  Explain("ID_eError_DDZ_jiuquanmiaoshu", purse, isPressed);
}
