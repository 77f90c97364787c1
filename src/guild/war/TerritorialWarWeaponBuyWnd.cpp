/*
 * Lets a player choose a war weapon and buy one piece of it. ReloadDatas draws the offers that
 * still have stock, and chooses the first if nothing is chosen yet. A click on an offer writes the
 * shared mChosen and draws everything again, because both the highlight and the fleet toggle
 * depend on it. OnClickOk checks the choice against the current list, names the price in a dialog
 * and sends the purchase from its OK button.
 */
#include "guild/war/TerritorialWarWeaponBuyWnd.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/matches/clan_war.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "guild/GuildDialog.h"
#include "guild/war/war_rules.h"
#include "tables/StdClanWarsWeapon.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_FLEET_CLANWARS;

const TemplateOf<TerritorialWarWeaponBuyWnd> kTemplate{"TerritorialWarBuyWeapon"};

void TerritorialWarWeaponBuyWnd::OnOpen(const Any&) {
  mChosen = 0;
  mFleetMoney->Set(false);
}
void TerritorialWarWeaponBuyWnd::ReloadDatas() {
  const auto offers =
      Where(Datas<ClanWar>().GetClarWarWeaponShopList(), [](const auto& offer) { return offer->mum != 0; });
  // Only a choice of 0 is replaced, so a redraw after somebody's purchase doesn't move the
  // player's selection to another weapon.
  if (!mChosen && !offers.empty()) mChosen = offers[0]->weaponstdid;
  mOffers.Fill(offers.size(),
               [&](Offer& cell, int i) { cell.UpdateInfo(*offers[i], offers[i]->weaponstdid == mChosen); });
  const auto row = FindMetaData<StdClanWarsWeapon>(int(mChosen));
  mSoldOut.SetActive(offers.empty());
  mOk.SetActive(!offers.empty());
  // Paying from the fleet needs an officer and a weapon whose row has both a fleet item and an
  // amount above zero.
  mFleetMoney.SetActive(!offers.empty() && IsWarOfficer() && row && row->FleetShareItemID > 0 &&
                        row->FleetShareItemNum > 0);
}
void TerritorialWarWeaponBuyWnd::Offer::UpdateInfo(const TWeaponShop& offer, bool isChosen) {
  mWeapon = offer.weaponstdid;
  mCount->text = Format("×{0}", offer.mum);
  mSelect.SetActive(isChosen);
  const auto row = FindMetaData<StdClanWarsWeapon>(int(mWeapon));
  // The grid may reuse this cell, so it is shown again as well as hidden, depending on whether the
  // table knows the weapon.
  SetRootActive(bool(row));
  if (!row) return;
  mIcon->path = PathManager::GetSkillIconPath(ToText(row->WeaponIcon));
  mName->text = ToText(row->WeaponName);
  mDesc->text = ToText(row->WeaponDesc);
  mPrice->text = ToText(row->MoneyCount);
  mMoney->spriteName = GameUtil::GetNewCurrencyIcon(row->MoneyType);
}
void TerritorialWarWeaponBuyWnd::Offer::OnClick() {
  auto& shop = Owner<TerritorialWarWeaponBuyWnd>();
  shop.mChosen = mWeapon;
  shop.ReloadDatas();
}

// The toggle may still be ticked from another weapon when it is hidden, so a tick counts only
// while the toggle is active.
bool TerritorialWarWeaponBuyWnd::IsFleetPaying() const { return mFleetMoney.IsActive() && mFleetMoney->Value(); }
void TerritorialWarWeaponBuyWnd::OnClickOk() {
  const auto row = FindMetaData<StdClanWarsWeapon>(int(mChosen));
  if (!row) return;
  const auto isChosen = [this](const auto& offer) { return offer->weaponstdid == mChosen && offer->mum != 0; };
  if (!AnyOf(Datas<ClanWar>().GetClarWarWeaponShopList(), isChosen))   // another member was faster
    return ShowToast(Localise("ID_TerritorialWarWeaponShopNull"), Refusal);
  // The weapon and the way of paying are fixed here and copied into the purchase, so what is sent
  // matches the price that the dialog names.
  const bool isFleet = IsFleetPaying();
  // The fleet's item may have no row; the price then shows its amount without a name.
  const auto funds = FindMetaData<StdItem_Stuff>(row->FleetShareItemID);
  const std::string price = isFleet ? Format("{0} {1}", row->FleetShareItemNum, funds ? ToText(funds->item_name) : "")
                                    : Format("{0} {1}", row->MoneyCount, GameUtil::GetCurrencyText(row->MoneyType));
  const auto buy = [weapon = mChosen, isFleet] {
    SendToServerClanWarsBuyWeapon(weapon, isFleet ? EWeaponBuyType_FleetGold : EWeaponBuyType_Gold, 1);
  };
  AskInGuild(DialogData(
      Localise("ID_TerritorialWarIsTrueUseBuy") + " [FFCF5C]" + price + "[-] " + Localise("ID_TerritorialWarIsTrueBuy"),
      Localise("ID_OK"), {this, buy}, Localise("ID_Cancel")));
}
