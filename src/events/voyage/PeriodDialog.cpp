// Reads what an event means from its row.
#include "events/voyage/PeriodDialog.h"

#include "core/doors/dialogs.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/period.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "events/voyage/PeriodActivityMainUILogic.h"
#include "handlers/activities/period.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/WARSHIP.h"
#include "tables/StdMemberProp.h"
#include "tables/StdPeriodEvent.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_PERIODACTIVITY;

List<PeriodDialog::Offer> PeriodDialog::OffersOf(const StdPeriodEvent& event) {
  const Row<StdPeriodEvent> row(&event);
  const auto value = [&](int n, int place) {
    const Any number = GetProperty(row, Format("value{0}_{1}", n, place));
    return number.TryGet<int>() ? number.Get<int>() : 0;
  };
  const auto shipOf = [](int id, int price) {
    const auto ship = GetMetaData<StdWarship>(id, false);
    return Offer{id, price, "", ship ? ToText(ship->name) : "", ship ? GameUtil::GetShipTypeName(ship->type) : "", id};
  };
  List<Offer> offers;
  switch (event.eventAction1) {
    case EVENT_SelWarShip:
    case EVENT_WarshipChange:
      for (int place = 1; place <= 3; ++place)
        if (const int id = value(1, place))
          offers.push_back(shipOf(id, event.eventAction1 == EVENT_WarshipChange ? value(1, 4) : 0));
      break;
    case EVENT_SelSkill:
      for (int place = 2; place <= 3; ++place)
        offers.push_back({value(1, place), 0, place == 2 ? "Gui/Icons/salvo" : "Gui/Icons/shield",
                          GameUtil::GetSkillGroupTypeName(value(1, 1), value(1, place)),
                          Localise("ID_Period_ClickSelect")});
      break;
    case EVENT_WarshipUp: {
      const auto before = GetMetaData<StdWarship>(value(1, 1), false);
      offers.push_back(shipOf(before && before->upShipID ? before->upShipID : value(1, 1), 0));
      break;
    }
    case EVENT_WeaponUp_Warship: offers.push_back(shipOf(value(1, 1), 0)); break;
    case EVENT_WeaponUp:
      for (int n = 1; n <= 5; ++n)
        if (const auto weapon = GetMetaData<StdWeapon>(value(n, 1), false))
          offers.push_back({0, 0, "Gui/Icons/maingun3", ToText(weapon->name), Localise("ID_UtilityLV_1", value(n, 3))});
      break;
    case EVENT_MemberUp:
      for (int n = 1; n <= 5; ++n)
        if (const auto member = GetMetaData<StdMemberProp>(value(n, 1), false))
          offers.push_back(
              {0, 0, "Gui/Icons/crew", ToText(member->member_name), Localise("ID_UtilityLV_1", value(n, 3))});
      break;
    case EVENT_CommonderUp:
    case EVENT_GetCommonder:
      if (const auto officer = GetMetaData<StdMemberProp>(value(1, 3), false))
        offers.push_back({0, 0, "Gui/Icons/crew", ToText(officer->member_name), ""});
      break;
    default: break;
  }
  return offers;
}

void PeriodDialog::Show(const StdPeriodEvent& event, const std::string& title, const List<Offer>& offers) {
  mEvent = event.eventID;
  mTitle->text = title, mUp->text = event.desUp, mDown->text = event.desDown;
  mPrizes.Fill(0, [](PrizeCell&, int) {});
  mOfferNode.SetActive(true), mPrizeNode.SetActive(false);
  mOffers.Fill(offers.size(), [&](OfferCell& cell, int i) { cell.Show(offers[i], mIsChoice); });
}
void PeriodDialog::ShowEvent(const StdPeriodEvent& event) {
  ShowUI();
  mIsChoice = event.eventAction1 == EVENT_SelWarShip || event.eventAction1 == EVENT_WarshipChange ||
              event.eventAction1 == EVENT_SelSkill;
  const char* title = event.eventAction1 == EVENT_SelWarShip      ? "ID_Period_SelectShip_Title"
                      : event.eventAction1 == EVENT_WarshipChange ? "ID_Period_ChangeShip_Title"
                      : event.eventAction1 == EVENT_SelSkill      ? "ID_Period_SelectSkill_Title"
                                                                  : "ID_Member_Advanced";
  Show(event, Localise(title), OffersOf(event));
  mButton.SetActive(!mIsChoice), mCloseButton.SetActive(true);
  mButton->isEnabled = true;
  mButton.SetText(Localise("ID_Member_Advanced"));
  mThen = {this, [this] { Ask(int(Datas<PeriodActivity>().PeriodSelectSkillType)); }};
}
void PeriodDialog::ShowResult(const StdPeriodEvent& event) {
  constexpr int kFanfare = 81;   // of StdUiSound
  if (event.eventAction1 == EVENT_SelSkill) return HideUI();
  ShowUI();
  UISoundPlayer::PlayUISound(kFanfare);
  mIsChoice = false;
  List<Offer> offers = OffersOf(event);
  const int chosen = int(Datas<PeriodActivity>().PeriodCurSelectShipId);
  if (event.eventAction1 == EVENT_SelWarShip || event.eventAction1 == EVENT_WarshipChange)
    offers = Where(offers, [=](const Offer& offer) { return offer.ship == chosen; });
  Show(event,
       Localise(event.eventAction1 == EVENT_GetCommonder ? "ID_Period_Commander_Get" : "ID_Period_Congratulations"),
       offers);
  mButton.SetActive(true), mCloseButton.SetActive(false);
  mButton->isEnabled = true;
  mButton.SetText(Localise("ID_OK"));
  mThen = {this, [this] { Close(); }};
}
void PeriodDialog::ShowPrizes(const std::string& text, const List<CostItem>& prizes, Callback take) {
  ShowUI();
  mTitle->text = Localise("ID_Period_Reward_Title"), mUp->text = text, mDown->text = "";
  mOffers.Fill(0, [](OfferCell&, int) {});
  mOfferNode.SetActive(false), mPrizeNode.SetActive(true);
  ::ShowPrizes(mPrizes, prizes);
  mButton.SetActive(true), mCloseButton.SetActive(true);
  mButton->isEnabled = true;
  mButton.SetText(Localise("ID_Receive"));
  mThen = std::move(take);
}
void PeriodDialog::GiveButtonsBack() {
  mButton->isEnabled = true;
  mCloseButton.SetActive(true);
}
void PeriodDialog::OnButton() {
  mButton->isEnabled = false;   // until the server has answered
  const Callback then = mThen;
  then();
}

void PeriodDialog::OfferCell::Show(const Offer& offer, bool isForSale) {
  mOffer = offer;
  mName->text = offer.name, mDetail->text = offer.detail;
  if (const auto ship = GetMetaData<StdWarship>(offer.ship, false))
    SetShipPicture(*ship, *mPicture);
  else
    mPicture->path = offer.picture;
  mPriceNode.SetActive(isForSale && offer.price > 0 &&
                       int(Datas<PeriodActivity>().PeriodCurSelectShipId) != offer.ship);
  mPrice->text = GameUtil::SpiltMoney(std::uint32_t(offer.price));
  mChosen.SetActive(isForSale && offer.ship && int(Datas<PeriodActivity>().PeriodCurSelectShipId) == offer.ship);
}
void PeriodDialog::OfferCell::OnClick() {
  auto& dialog = Owner<PeriodDialog>();
  if (dialog.mIsChoice && !mChosen.IsActive()) dialog.Choose(mOffer);
}
void PeriodDialog::Choose(const Offer& offer) {
  const std::string question =
      !offer.ship   ? Localise("ID_Period_Select_Skill_Tips", GameUtil::GetRomanNum(offer.choice), offer.name)
      : offer.price ? Localise("ID_Period_ChangeShip_Tips", offer.price, offer.detail, offer.name)
                    : Localise("ID_Period_SelectShip_Tips", offer.detail, offer.name);
  ShowDialog(DialogData(question, Localise("ID_OK"),
                        {this,
                         [this, offer] {
                           if (GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_SuperDiamond) < offer.price)
                             return void(QuickUI::ShowQuickUI(QuickUI_ChongZhi));
                           Ask(offer.choice);
                         }},
                        Localise("ID_Period_ReSelect")));
}
void PeriodDialog::Ask(int choice) {
  SendToServerPeriodActivityEvent(Owner<PeriodActivityMainUILogic>().Period(), std::uint32_t(mEvent),
                                  std::uint32_t(choice));
}
