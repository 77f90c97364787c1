// Reads what an event means from its row.
#include "events/voyage/PeriodDialog.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/period.h"
#include "data/global/crew/members.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/ships/ASkillProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "data/global/ships/ship_lists.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "events/voyage/PeriodActivityMainUILogic.h"
#include "handlers/activities/period.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_SKILL.h"
#include "messages/WARSHIP.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "tables/StdPeriodEvent.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"
#include "ui/cells/prices.h"
#include "ui/cells/ship_pictures.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_PERIODACTIVITY;

// Turns a StdPeriodEvent row into offers, shows them and sends the player's answer. The columns
// are named by group and place, so n = 2 and place = 3 read value2_3, and OffersOf decides by
// eventAction1 what each one means. ShowEvent, ShowResult and ShowPrizes fill the same panel and
// leave in mThen what its button will do. Where there is a choice, a click on an offer goes
// through Choose and a question to Ask; elsewhere the button asks directly. Choose keeps the ship
// in mChosenShip, by which ShowResult later finds it.
static int ValueOf(const StdPeriodEvent& event, int n, int place) {
  return NumberedColumn(Row<StdPeriodEvent>(&event), Format("value{0}_", n), place);
}
static std::string GradeText(int rank, int level) {
  return Format("{0} · {1}", Localise("ID_Member_NStage", rank), Localise("ID_UtilityLV_1", level));
}
PeriodDialog::Offer PeriodDialog::ShipOffer(int id, int price) {
  const auto ship = FindMetaData<StdWarship>(id);
  // An empty offer has no name, and OffersOf drops those at its end, so an unknown id simply
  // disappears from the list.
  if (!ship) return {};
  // The id goes in twice: first as the choice that is sent to the server, later as the ship whose
  // picture, stars and ownership the cell looks up.
  return {id, price, "", ToText(ship->name), GameUtil::GetShipTypeName(ship->type), id, ToText(ship->ship_describe)};
}
PeriodDialog::Offer PeriodDialog::WeaponOffer(int id, int rank, int level) {
  const auto weapon = FindMetaData<StdWeapon>(id);
  if (!weapon) return {};
  return {0, 0, PathManager::GetItemIconPath(ToText(weapon->icon_id)), ToText(weapon->name), GradeText(rank, level)};
}
PeriodDialog::Offer PeriodDialog::MemberOffer(int id, const std::string& detail) {
  const auto member = FindMetaData<StdMemberProp>(id);
  // A missing StdMember row costs just the portrait; without the StdMemberProp row there is no
  // offer.
  const auto looks = member ? FindMetaData<StdMember>(member->membericonid) : Row<StdMember>();
  if (!member) return {};
  return {0, 0, looks ? PathManager::GetIconHeadPath(looks->icon) : "", ToText(member->member_name), detail};
}

// What a ship carries of the types that the event names; it names none: all.
List<PeriodDialog::Offer> PeriodDialog::WeaponsOf(const StdPeriodEvent& event) {
  const auto ship = GetAwarShip(event.value1_1);
  List<int> types;
  // A type stands at place 2 and counts if place 1 of its group is filled. In the first group
  // place 1 is the ship itself: a ship with value1_2 = 3, and value2_1 = 1 with value2_2 = 5, give
  // the types 3 and 5.
  for (int n = 1; n <= 5; ++n)
    if (const int type = ValueOf(event, n, 2); type > 0 && ValueOf(event, n, 1)) types.push_back(type);
  List<Offer> offers;
  // The first type being 0 means no filter at all, whatever the other groups hold. A ship that
  // isn't found gives an empty list.
  for (const auto& weapon : ship ? ship->GetUnlockWeapons() : List<Ref<AWeapon>>())
    if (weapon && (event.value1_2 == 0 || types.Contains(weapon->GetStdWeaponType())))
      offers.push_back(WeaponOffer(int(weapon->StdWeaponID()), int(weapon->Rank()), int(weapon->Level())));
  return offers;
}
// The player's own ones of the chosen team
List<PeriodDialog::Offer> PeriodDialog::SkillsOf(int shipType) {
  constexpr int kHighestStar = 5;
  // Set by Choose when the player picked a team at an earlier event, so these offers depend on
  // that answer.
  const int team = int(Datas<PeriodActivity>().PeriodSelectSkillType);
  List<Offer> offers;
  for (const std::uint32_t id : Datas<ShipSkills>().mSkillShow) {
    const auto row = FindMetaData<StdSkill>(id);
    // Despite its name the call is used here for the player's own skill: a null drops the skill,
    // and its rank and level are read from what it returns.
    const auto own = Datas<ShipSkills>().IsNotHaveSkill(id);
    if (row && own && row->apply_warshiptype == shipType && row->skill_team == team && row->star <= kHighestStar)
      offers.push_back({0, 0, PathManager::GetSkillIconPath(row->icon), ToText(row->name),
                        GradeText(int(own->skill_rank), int(own->skill_level))});
  }
  return offers;
}
static Row<StdSkill> SkillOfOfficer(const StdPeriodEvent& event) {   // none: the event isn't about one
  const bool isOfficers = event.eventAction1 == EVENT_CommonderUp || event.eventAction1 == EVENT_GetCommonder;
  // For both kinds the officer's id is at value1_3. An empty row tells Show to keep the event's
  // own text.
  const auto officer = isOfficers ? FindMetaData<StdMemberProp>(event.value1_3) : Row<StdMemberProp>();
  return officer ? FindMetaData<StdSkill>(officer->SkillID1) : Row<StdSkill>();
}

List<PeriodDialog::Offer> PeriodDialog::OffersOf(const StdPeriodEvent& event, bool isDone) {
  const auto value = [&](int n, int place) { return ValueOf(event, n, place); };
  List<Offer> offers;
  switch (event.eventAction1) {
    case EVENT_SelWarShip:
    case EVENT_WarshipChange:
      // Up to three ships, with zeros skipped. Place 4 is a price, and it is read for a change of
      // ships alone; the first choice is free.
      for (int place = 1; place <= 3; ++place)
        if (const int id = value(1, place))
          offers.push_back(ShipOffer(id, event.eventAction1 == EVENT_WarshipChange ? value(1, 4) : 0));
      break;
    case EVENT_SelSkill:
      // Place 1 is the type of ship, places 2 and 3 are the teams. The icon goes by the place, the
      // name by the team's number less one.
      for (int place = 2; place <= 3; ++place)
        offers.push_back({value(1, place), 0, place == 2 ? "Gui/Icons/salvo" : "Gui/Icons/shield",
                          GameUtil::GetSkillGroupTypeName(value(1, 1), value(1, place) - 1),
                          Localise("ID_Period_ClickSelect")});
      break;
    case EVENT_WarshipUp: {
      const auto before = FindMetaData<StdWarship>(value(1, 1));
      // Once the event is done the ship is shown as what it has become, provided that its row
      // names a successor.
      offers.push_back(ShipOffer(isDone && before && before->upShipID ? before->upShipID : value(1, 1), 0));
      break;
    }
    case EVENT_WeaponUp_Warship: return WeaponsOf(event);
    case EVENT_SkillUp: return SkillsOf(value(1, 1));
    case EVENT_WeaponUp:
      // Each group is one weapon: id, rank and level, so value2_1 to value2_3 describe the second.
      // Members below are laid out the same way.
      for (int n = 1; n <= 5; ++n)
        if (value(n, 1) > 0) offers.push_back(WeaponOffer(value(n, 1), value(n, 2), value(n, 3)));
      break;
    case EVENT_MemberUp:
      for (int n = 1; n <= 5; ++n)
        if (value(n, 1) > 0) offers.push_back(MemberOffer(value(n, 1), GradeText(value(n, 2), value(n, 3))));
      break;
    case EVENT_CommonderUp:
    case EVENT_GetCommonder: {
      const auto skill = SkillOfOfficer(event);
      offers.push_back(MemberOffer(value(1, 3), skill ? Localise("ID_Period_SpecialSkill", ToText(skill->name)) : ""));
      break;
    }
    default: break;
  }
  return Where(offers, [](const Offer& offer) { return !offer.name.empty(); });   // whom the rules know
}

static void Centre(ScrollView& scroll, bool isFitting) {   // what doesn't fit begins at the left
  scroll.contentPivot = isFitting ? Pivot::Centre : Pivot::Left;
  scroll.ResetPosition();
}
void PeriodDialog::Show(const StdPeriodEvent& event, const std::string& title, const List<Offer>& offers) {
  mEvent = event.eventID;
  mTitle->text = title;
  mUp->text = event.desUp;
  mDown->text = event.desDown;
  // For an officer the skill's description replaces the lower text. It uses the level and stage of
  // the player's own officer, or level 1 and stage 0 when he isn't there yet.
  if (const auto skill = SkillOfOfficer(event)) {
    const auto officer = Datas<Members>().GetCommanderProp(event.value1_3);
    mDown->text =
        ASkill::GetSkillDesc(skill->id, officer ? int(officer->level) : 1, officer ? int(officer->stage) : 0, 0);
  }
  // Offers and prizes share the panel, so each side empties the other's grid and hides its scroll
  // view; ShowPrizes does the reverse.
  mPrizes.Fill(0, [](Prize&, int) {});
  mOfferScroll.SetActive(true);
  mPrizeScroll.SetActive(false);
  // The cells take mIsChoice at this moment, so it has to be set before Show is called, as both
  // callers do.
  mOffers.Fill(offers.size(), [&](OfferCell& cell, int i) { cell.Show(offers[i], mIsChoice); });
  Centre(*mOfferScroll, offers.size() <= 3);
}
void PeriodDialog::ShowEvent(const StdPeriodEvent& event) {
  ShowUI();
  // In these three kinds a click on an offer is the answer, which is why the button is hidden
  // below; in the others the button confirms the whole event.
  mIsChoice = event.eventAction1 == EVENT_SelWarShip || event.eventAction1 == EVENT_WarshipChange ||
              event.eventAction1 == EVENT_SelSkill;
  const char* title = event.eventAction1 == EVENT_SelWarShip      ? "ID_Period_SelectShip_Title"
                      : event.eventAction1 == EVENT_WarshipChange ? "ID_Period_ChangeShip_Title"
                      : event.eventAction1 == EVENT_SelSkill      ? "ID_Period_SelectSkill_Title"
                                                                  : "ID_Member_Advanced";
  Show(event, Localise(title), OffersOf(event, false));
  mButton.SetActive(!mIsChoice);
  mCloseButton.SetActive(true);
  mButton.SetText(Localise("ID_Member_Advanced"));
  // Sends the team chosen earlier as the answer, read at the press and not when the dialog opens.
  mThen = {this, [this] { Ask(int(Datas<PeriodActivity>().PeriodSelectSkillType)); }};
}
void PeriodDialog::ShowResult(const StdPeriodEvent& event) {
  constexpr int kFanfare = 81;   // of StdUiSound
  // Choosing a team brings nothing to look at, so the dialog just closes.
  if (event.eventAction1 == EVENT_SelSkill) return HideUI();
  ShowUI();
  UISoundPlayer::PlayUISound(kFanfare);
  mIsChoice = false;
  List<Offer> offers = OffersOf(event, true);
  const bool isShipChosen = event.eventAction1 == EVENT_SelWarShip || event.eventAction1 == EVENT_WarshipChange;
  // The row still lists all the ships that were on offer; the one that Choose remembered is kept.
  if (isShipChosen) offers = Where(offers, [this](const Offer& offer) { return offer.ship == mChosenShip; });
  Show(event,
       Localise(event.eventAction1 == EVENT_GetCommonder ? "ID_Period_Commander_Get" : "ID_Period_Congratulations"),
       offers);
  if (isShipChosen) {
    // Has to follow Show, which writes both texts from the event.
    mUp->text = event.desDown;
    mDown->text = "";
  }   // the question is answered
  mButton.SetActive(true);
  // Without a close button the player goes on by OK, and so CheckLimit gets its turn after the
  // result.
  mCloseButton.SetActive(false);
  mButton.SetText(Localise("ID_OK"));
  mThen = {this, [this] {
             Close();
             Owner<PeriodActivityMainUILogic>().CheckLimit();
           }};
}
void PeriodDialog::ShowPrizes(const std::string& text, const List<CostItem>& prizes, std::size_t extras,
                              Callback take) {
  ShowUI();
  mTitle->text = Localise("ID_Period_Reward_Title");
  mUp->text = text;
  mDown->text = "";
  mOffers.Fill(0, [](OfferCell&, int) {});
  mOfferScroll.SetActive(false);
  mPrizeScroll.SetActive(true);
  ::ShowPrizes(mPrizes, prizes);
  // The last ones are the extras: of 5 prizes with 2 extras, i = 3 and i = 4 are marked, as 3 + 2
  // >= 5. The cells have to be filled before they are reached by index.
  for (std::size_t i = 0; i < prizes.size(); ++i) mPrizes[int(i)].mExtra.SetActive(i + extras >= prizes.size());
  Centre(*mPrizeScroll, prizes.size() <= 8);
  mButton.SetActive(true);
  mCloseButton.SetActive(true);
  mButton.SetText(Localise("ID_Receive"));
  mThen = std::move(take);
}
void PeriodDialog::OnButton() {
  // Runs a copy, because the action may open another view of this dialog, and that would replace
  // mThen while it is still running.
  const Callback then = mThen;
  then();
}

void PeriodDialog::OfferCell::Show(const Offer& offer, bool isForSale) {
  mOffer = offer;
  mName->text = offer.name;
  mDetail->text = offer.detail;
  mAbout->text = offer.about;
  const auto ship = FindMetaData<StdWarship>(offer.ship);
  mStars.SetActive(bool(ship));
  if (ship) {
    SetShipPicture(*ship, *mPicture);
    mStars->spriteName = PlayerShipHelper::GetShipStar(ship->level);
  } else
    mPicture->path = offer.picture;
  const bool isCurrent = offer.ship && int(Datas<PeriodActivity>().PeriodCurSelectShipId) == offer.ship;
  // Being held matters for offers with a price. A free ship can be picked even if the player owns
  // it already.
  mIsHeld = offer.price > 0 && (isCurrent || Datas<Warships>().GetHaveOwnShipDic().Contains(std::uint32_t(offer.ship)));
  mPriceNode.SetActive(isForSale && offer.price > 0 && !mIsHeld);
  mPrice->text = GameUtil::SpiltMoney(std::uint32_t(offer.price));
  mHeld.SetActive(isForSale && mIsHeld);
  // The ship that is sailing now is named as such, even if it also counts as owned.
  mHeld->text = Localise(isCurrent ? "ID_Period_CurSelect" : "ID_Shop_Have");
  mChosen.SetActive(isForSale && isCurrent);
}
void PeriodDialog::OfferCell::OnClick() {
  auto& dialog = Owner<PeriodDialog>();
  // Results and upgrades use the same cells, but there a click does nothing; nor does it on a ship
  // that is held.
  if (dialog.mIsChoice && !mIsHeld) dialog.Choose(mOffer);
}
void PeriodDialog::Choose(const Offer& offer) {
  // No ship means a team of skills, a price means a change of ships, and what remains is the free
  // first choice.
  const std::string question =
      !offer.ship   ? Localise("ID_Period_Select_Skill_Tips", GameUtil::GetRomanNum(offer.choice), offer.name)
      : offer.price ? Localise("ID_Period_ChangeShip_Tips", offer.price, offer.detail, offer.name)
                    : Localise("ID_Period_SelectShip_Tips", offer.detail, offer.name);
  const auto event = [this] { return mEvent; };   // another may begin while he reads
  // The offer is captured by value, since the argument belongs to a cell that may be refilled
  // before the player answers.
  const auto choose = [this, offer] {
    // The money is checked at the confirmation, so what was spent or bought meanwhile counts. With
    // too little the top-up page opens and nothing is sent or remembered.
    if (GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_SuperDiamond) < offer.price)
      return void(QuickUI::ShowQuickUI(QuickUI_ChongZhi));
    // Stored before Ask, so that it is in place when the result arrives: the ship for ShowResult,
    // the team for SkillsOf and the later upgrade.
    if (offer.ship)
      mChosenShip = offer.ship;
    else
      Datas<PeriodActivity>().PeriodSelectSkillType = std::uint32_t(offer.choice);
    Ask(offer.choice);
  };
  ShowDialog(DialogData(question, Localise("ID_OK"), AtPrice(event, {this, choose}), Localise("ID_Period_ReSelect")));
}
void PeriodDialog::Ask(int choice) {
  // For a ship the choice is its id, for a team its number, and for an upgrade the team chosen
  // before.
  SendToServerPeriodActivityEvent(Owner<PeriodActivityMainUILogic>().Period(), std::uint32_t(mEvent),
                                  std::uint32_t(choice));
}
