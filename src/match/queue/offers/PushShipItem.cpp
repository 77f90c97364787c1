// The title says why she is shown.
#include "match/queue/offers/PushShipItem.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/pick.h"
#include "data/global/matches/team.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "ui/cells/limited_time.h"
using namespace PROTO_MATCH;

// Fills and places the card of a ship in the match queue. Each overload of UpdateShipData builds
// an AWarship to draw, one from a bare id and rank, the other from the player's record, and hands
// it to Show for the face, the title and the player's frame. The bonuses and the time limit are
// then set by the overload itself. Placing is a separate step: ShowShipPosition moves the card
// through PlacePushCard and switches the frame and the effects.
static std::string TitleOfOffer() {
  const auto search = Datas<MatchSearch>().MatchEnterData;
  const auto offer = search ? search->Recomm_Main : nullptr;
  if (!offer) return "";
  std::string key = offer->Recomm_Type == ERecommendType_ChangeWarship     ? "ID_Match_Cur_Battle_RecommendShip"
                    : offer->Recomm_Type == ERecommendType_FullRankWarship ? "ID_Match_Cur_Battle_Full_RecommendShip"
                                                                           : "";
  // An offer of another type has an empty key, which must stay empty and not become a bare
  // "_HaveBuy".
  if (!key.empty() && offer->is_activity) key += "_HaveBuy";
  return LocaliseAny(key);
}

void PushShipItem::UpdateShipData(int ship, std::uint32_t rank) {
  const Ref<AWarship::Record> record = PROTO_WARSHIP::TWarshipData{.StdWarshipID = std::uint32_t(ship), .Rank = rank};
  const Ref<AWarship> offered = New<AWarship>(record, false);
  const auto row = offered->GetStdWarship();
  Show(*offered, TitleOfOffer());
  // An id without a row gives an empty list, so no bonuses are shown for it.
  ShowBonuses(mBonuses, row ? BonusesOf(*row) : List<Ref<PROTO_WARSHIP::TProfitUnit>>());
  mLimitTimeBase.SetActive(false);
}

void PushShipItem::UpdateShipData(const AWarship& ship) {
  const auto search = Datas<MatchSearch>().MatchEnterData;
  Ref<AWarship::Record> record = *ship.Warship;
  // Cleared before the ship to draw is built, so honour shows only in a mode that has it.
  if (!search || !GameUtil::IsShowHonorInMatchMode(int(search->Mode))) record->HonorType = 0;
  Show(*New<AWarship>(record, false), Localise("ID_Match_Cur_Battle_Ship"));
  ShowBonuses(mBonuses, BonusesOf(ship));
  const float end = Datas<Warships>().GetLimitShipById(int(ship.StdWarshipID()));
  // An end of 0 or less counts as no limit.
  mLimitTimeBase.SetActive(end > 0);
  mLimitTime->text = LimitedTimeLeft(end);
}

void PushShipItem::Show(const AWarship& ship, const std::string& title) {
  mFace->Show(ship, ShipFace::Page);
  mShipTitle->text = title;
  const auto role = Datas<Player>().PlayerInfo;
  mFrame->Show(role ? role->RoleFrameStdID : 0);
}

void PushShipItem::ShowShipPosition(PushPlace place) {
  // Any keeps the position, frame and effects from before.
  if (place == PushPlace_Any) return;
  PlacePushCard(*mRoot, place);
  mFrame.SetActive(place != PushPlace_Right);
  mGlow.SetActive(place != PushPlace_Right);
  mSparkles.SetActive(place == PushPlace_Centre);
}
void PlacePushCard(SceneObject& card, PushPlace place) {
  constexpr float kAside = 268;
  // Left is -268 and right 268; the centre and Any both come to 0.
  card.position.x = place == PushPlace_Left ? -kAside : place == PushPlace_Right ? kAside : 0;
}
