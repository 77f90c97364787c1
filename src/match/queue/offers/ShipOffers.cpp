// The server names the offer and its price; what was bought comes back with the next message.
#include "match/queue/offers/ShipOffers.h"

#include "core/doors/dialogs.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "data/gains/AProperty.h"
#include "data/global/matches/team.h"
#include "data/global/player/money.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ShipPaintingHelp.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "handlers/matches/match_search.h"
#include "messages/PROTO_MATCH.h"
#include "tables/StdMatchBuyParameter.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "ui/cells/prices.h"
using namespace PROTO_MATCH;

// Fills the three cards that can stand beside the waiting ship, and sends what the player picks on
// them. The ship and paint cards are drawn from the Recomm_Main of the search they are given,
// while their buy buttons ask Offer again at the click, since the search may have ended or changed
// by then. The skills card works from the ship instead and remembers her type for its two buttons.
// The clicks only send requests; the cards change when their update methods are next called.
static Ref<TRecommendMain> Offer() {   // none: the search is over
  const auto search = Datas<MatchSearch>().MatchEnterData;
  return search ? search->Recomm_Main : nullptr;
}

// A ship

int ShipPush::EstimateGain(const Search& search) {
  const auto guess = FindMetaData<StdMatchBuyParameter>(1);
  const auto& offer = *search.Recomm_Main;
  // Without the table row there is nothing to guess from, and the gain is 0.
  if (!guess) return 0;
  if (offer.Recomm_Type == ERecommendType_FullRankWarship) {
    const auto own = Datas<Warships>().GetWarship(int(search.selectWarshipId));
    if (!own) return 0;
    // One draw is the base, a second is the step for each rank. The step is drawn once and
    // multiplied: rank 5 offered against an own rank 3 adds it twice.
    return RandomRange(guess->p, guess->p2) +
           RandomRange(guess->rangep1, guess->rangep2) * (int(offer.Warship_Rank) - int(own->Rank()));
  }
  const auto offered = FindMetaData<StdWarship>(int(offer.Warship_StdId)),
             queued = FindMetaData<StdWarship>(int(search.selectWarshipId));
  if (!offered || !queued) return 0;
  // The same sum with quality in place of rank. The difference may be negative: quality 3 offered
  // against a queued 5 takes the step off twice.
  return RandomRange(guess->m, guess->m2) +
         RandomRange(guess->rangem1, guess->rangem2) * (offered->shipquality - queued->shipquality);
}

void ShipPush::UpdateShipPush(const Search& search, PushPlace place) {
  // Without an offer the card keeps what it showed before.
  if (!search.Recomm_Main) return;
  const auto& offer = *search.Recomm_Main;
  const bool isFullRank = offer.Recomm_Type == ERecommendType_FullRankWarship, isBought = offer.is_activity;
  const auto ship = FindMetaData<StdWarship>(int(offer.Warship_StdId));
  mOtherShipItem->UpdateShipData(int(offer.Warship_StdId), offer.Warship_Rank);
  mWarshipChange->text =
      Localise(isFullRank ? "ID_PushMatchStrengthenWarShip_FullStage" : "ID_PushMatchStrengthenWarShip");
  const std::string name = ship ? ToText(ship->name) : "";   // twice in some languages
  mActiveShipTitle->text =
      isFullRank ? Localise("ID_PushMatchShipActiveDesc2") : Localise("ID_PushMatchShipActiveDesc", name, name);
  mBuyButton.SetText(Localise(isFullRank ? "ID_PushMatchShipDesc2" : "ID_PushMatchShipDesc1"));
  mBuyIcon->spriteName = GameUtil::GetCurrencyIcon(int(offer.currency_type));
  mBuyValue->text = ToText(offer.currency_count);
  NameCurrency(*mBuyValue, int(offer.currency_type));
  const std::array guessed{offer.Warship_StdId, offer.Warship_Rank, search.selectWarshipId};
  // The exchange stores the new triple and gives back the old one. Since EstimateGain is random,
  // it runs only when a ship or the rank has changed; otherwise the percentage would jump at each
  // update.
  if (std::exchange(mGuessed, guessed) != guessed) mGain = EstimateGain(search);
  mBuyDesc2->text = Localise("ID_PushMatchWinningProbabilityInfo", mGain);
  mBuyItem.SetActive(!isBought);
  // The title of the bought ship shows only when the caller left the place open.
  mActiveShip.SetActive(isBought && place == PushPlace_Any);
  // A given place wins. With Any, a bought ship goes to the centre and one still for sale to the
  // right.
  PlacePushCard(*mRoot, place != PushPlace_Any ? place : isBought ? PushPlace_Centre : PushPlace_Right);
}
// The type of the offer decides what is bought: a full rank for the same ship, or else the ship
// herself. Nothing is sent once the search is over.
void ShipPush::OnClickBuyButton() {
  if (const auto offer = Offer())
    SendToServerRoomMatchBuy(offer->Warship_StdId, offer->Recomm_Type == ERecommendType_FullRankWarship
                                                       ? EBuyType_Warship_FullRank
                                                       : EBuyType_Warship);
}

// A paint

void PaintingPush::UpdatePaintInfo(const TSM_ROOM_MATCH_ENTER& search) {
  const auto offer = search.Recomm_Main;
  if (!offer) return;
  mBuyItem.SetActive(!offer->is_activity);
  mBuyButton->isEnabled = !offer->is_activity;
  mBuyButton.SetText(Localise(offer->is_activity ? "ID_PushMatchBuyPainting_HaveBuy" : "ID_BuyPainting"));
  const auto paint = FindMetaData<StdPainting>(int(offer->skin_id));
  // The state of the button is already right here; without a row the price, picture and bonuses
  // stay as they were.
  if (!paint) return;
  mBuyIcon->spriteName = GameUtil::GetCurrencyIcon(int(offer->currency_type));
  mBuyValue->text = ToText(offer->currency_count);
  mShipPaintItem->InitAlone(*paint);
  List<Ref<PropDetail>> gains;
  // The bonuses are put in a list because the grid asks for its cells by number.
  if (const auto set = ShipPaintingHelp::GetPaintProperty(paint->combat_attributes))
    for (const auto& [place, gain] : set->MProperDic) gains.push_back(gain);
  mPropertys.Fill(gains.size(), [&](PropertyItem& cell, int i) { cell.InitBonus(*gains[i]); });
}
void PaintingPush::OnClickBuyButton() {
  const auto asked = Offer();
  if (!asked) return;
  // Holds the paint id from the click. If paint 12 was asked about and the offer is now 15, or
  // gone, nothing is sent.
  const auto buy = [paint = asked->skin_id] {   // the next search has another offer
    if (const auto offer = Offer(); offer && offer->skin_id == paint) SendToServerRoomMatchBuy(paint, EBuyType_Skin);
  };
  // Reads the price of the present offer and falls back to the one asked about, so there is a
  // price even after the search ends.
  const auto price = [asked] {
    const auto offer = Offer() ? Offer() : asked;
    return std::pair(offer->currency_type, offer->currency_count);
  };
  const auto paint = FindMetaData<StdPainting>(int(asked->skin_id));
  ShowDialog(
      DialogData(Localise("ID_Matchbuy_Item_TZ_isbuy", asked->currency_count,
                          GameUtil::GetCurrencyText(int(asked->currency_type)), paint ? ToText(paint->name) : ""),
                 Localise("ID_OK"), AtPrice(price, {this, buy}), Localise("ID_Cancel")));
}

// The skills

void SkillPush::UpdateSkillInfo(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  if (!row) return;
  // Choose depends on this: while the type is 0, both buttons do nothing.
  mShipType = row->type;
  const std::uint32_t chosen = Datas<ShipSkills>().GetCurSelectSkillGroup(std::uint32_t(mShipType));
  for (int i = 0; i < 2; ++i) {
    mGroups[i]->mName->text = GameUtil::GetSkillGroupTypeName(mShipType, i);
    // Exactly one group is marked: 0 marks the first, and anything else the second.
    mGroups[i]->mSelect.SetActive((chosen != 0) == (i != 0));
  }
}
// Sends only a real change. The mark isn't moved here; UpdateSkillInfo sets it from the group held
// in ShipSkills.
void SkillPush::Choose(std::uint32_t group) {
  if (mShipType && group != Datas<ShipSkills>().GetCurSelectSkillGroup(std::uint32_t(mShipType)))
    SendToServerMatchChangeSkillTeam(std::uint32_t(mShipType), group);
}
