// Washing takes the eggs from the captain's page; who threw them stays in the list.
#include "profile/UserInfoFlowerAndEggUILogic.h"

#include "core/doors/dialogs.h"
#include "core/lookups/global_variables.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/markup.h"
#include "handlers/matches/tip_off.h"

// Lists who gave the captain flowers or eggs, and offers to wash the eggs off for a price. OnOpen
// chooses the kind, ReloadDatas fetches the records of that kind, and ShowGift writes one row for
// each of them. Washing goes through a confirmation, and only its OK sends the request.
const TemplateOf<UserInfoFlowerAndEggUILogic> kTemplate{"UserInfoFlowerAndEggFrame"};

void UserInfoFlowerAndEggUILogic::OnOpen(const Any& param) {
  // Without an int the kind stays as it was, which is flowers on a new screen.
  if (const int* kind = param.TryGet<int>()) mKind = PrefsType(*kind);
}
void UserInfoFlowerAndEggUILogic::ReloadDatas() {
  const bool isEggs = mKind == PrefsType_Egg;
  mRecords = GiftsTo(Datas<Player>().RoleId(), mKind);
  mTitle->text = Localise(isEggs ? "ID_SlipperRecord" : "ID_FlowerRecord");
  // Needs both: the egg list, and the global variable at exactly 1.
  mEliminate.SetActive(isEggs && GameUtil::GetStdGlobalVariablesInt(Variable::CanWashOffEggs) == 1);
  mPriceIcon->spriteName = GameUtil::GetCurrencyIcon(GameUtil::GetStdGlobalVariablesInt(Variable::EggWashCurrency));
  mPrice->text = ToText(GameUtil::GetStdGlobalVariablesInt(Variable::EggWashPrice));
  // Comes after mRecords is filled, since ShowGift looks up its row there by index.
  mGifts.Fill(mRecords.size());
}
void UserInfoFlowerAndEggUILogic::ShowGift(UserInfoFlowerAndEggMember& row, int i) {
  const bool isEggs = mKind == PrefsType_Egg;
  const GiftRecord& gift = mRecords[i];
  row.mSprite->spriteName = isEggs ? "tian_xie" : "tian_hua";
  row.mGiver->text = Localise(isEggs ? "ID_SlippersRankGiftRecord" : "ID_FlowerRankGiftRecord", AsWritten(gift.giver));
  row.mCount->text = gift.count;
  row.mTime->text = gift.time;
}
// Nothing is changed here, neither the list nor the price. The captain's page reloads when the
// server reports the eggs cleared.
void UserInfoFlowerAndEggUILogic::OnEliminate() {
  const int price = GameUtil::GetStdGlobalVariablesInt(Variable::EggWashPrice);
  const int currency = GameUtil::GetStdGlobalVariablesInt(Variable::EggWashCurrency);
  ShowDialog(DialogData(
      Localise("ID_SlipperClearSureTwo", price, GameUtil::GetCurrencyText(currency)), Localise("ID_OK"),
      [] { SendToServerROOM_TIP_CLEAR_EGG(1); }, Localise("ID_Cancel")));
}
