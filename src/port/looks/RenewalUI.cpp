/*
 * Keeps a skin's id and a number of days, draws the texts and the price from them, and sends both
 * to the server when the player agrees. OnOpen has to set the id before ReloadDatas or the
 * purchase looks up the row.
 */
#include "port/looks/RenewalUI.h"

#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "handlers/port/port_skins.h"
#include "tables/StdNPSkinBuild.h"

Row<StdNPSkinBuild> RenewalUI::Skin() const { return GetMetaData<StdNPSkinBuild>(mSkinId); }
void RenewalUI::OnOpen(const Any& skin) {
  mSkinId = skin.Get<int>();
  mDays = 1;
}
void RenewalUI::ReloadDatas() {
  const auto skin = Skin();
  mTitle->text = ToText(skin->skinName);
  mAbout->text = ToText(skin->EffectDes);
  mTime->text = skin->time ? Localise("ID_Timer_OnlyDay", mDays) : Localise("ID_NavalPort_Skin_TimeForever");
  // A skin whose time is 0 lasts for ever, so there are no days to choose and mDays stays at the 1
  // that OnOpen gave it.
  mMinus.SetActive(skin->time != 0);
  mAdd.SetActive(skin->time != 0);
  mPrice->Show(*skin, mDays);
}
void RenewalUI::Count(int step) {
  constexpr int kMost = 99;
  // At 1 day a step of -1 gives 0 and is brought back to 1; at 99 a step of 1 gives 100 and is
  // brought back to 99.
  mDays = std::clamp(mDays + step, 1, kMost);
  ReloadDatas();
}
void RenewalUI::OnClickGoButton() {
  const auto skin = Skin();
  // At 200 a day, 3 days need 600 of that currency. A pair with no currency or no amount is
  // skipped. The first currency that falls short is named in the toast, and then nothing is sent
  // and the window stays open.
  for (const auto& [currency, amount] :
       {std::pair(skin->moneytype1, skin->moneynum1 * mDays), std::pair(skin->moneytype2, skin->moneynum2 * mDays)})
    if (currency && amount && !GameUtil::GetCanAffordPrice(amount, currency))
      return ShowToast(Localise("ID_Currency_Cant_Afford", GameUtil::GetCurrencyText(currency)), Refusal);
  SendToServerNavalPortSkinBuy(std::uint32_t(mSkinId), std::uint32_t(mDays));
  Close();
}
