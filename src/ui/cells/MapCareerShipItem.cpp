// Takes away what only the player's ships have.
#include "ui/cells/MapCareerShipItem.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarshipAI.h"
#include "tables/StdWarshipAIObject.h"
#include "ui/cells/limited_time.h"

// Shows a ship with her bonuses and the time left of her loan. For one of the player's, the id
// stays in mLoanedShip, from which each Update works out the time again. A ship given by id and
// rank is built as a default warship without bonuses, and the computer's ship takes that same path
// before her name is replaced and some signs are hidden.
void MapCareerShipItem::SetData(const AWarship& own) {
  mFace->Show(own);
  ShowBonuses(mBonuses, BonusesOf(own));
  mLoanedShip = int(own.StdWarshipID());
  Update();
}

void MapCareerShipItem::SetData(int ship, int rank) {
  // Cleared before Update, or a reused cell would go on showing the loan of the ship before.
  mLoanedShip = 0;
  Update();
  mBonuses.Fill(0, [](PlayerShipJiaCheng&, int) {});
  const Ref<AWarship> shown = AWarship::CreateDefaultWarship(std::uint32_t(ship), true, rank);
  SetRootActive(bool(shown));
  // When no ship can be made, the whole cell stays hidden.
  if (!shown) return;
  shown->Warship->Rank = std::uint32_t(rank);
  mFace->Show(*shown);
}
void MapCareerShipItem::SetData(const StdWarshipAI& ship, const Row<StdWarshipAIObject>& person) {
  SetData(ship.warshipID, ship.rank);
  if (person) mName->text = ToText(person->WarshipName);
  for (const Node* node : {&mQuality, &mStar, &mStarSlot, &mLeaf}) node->SetActive(false);
}

void MapCareerShipItem::Update() {
  const float end = mLoanedShip ? Datas<Warships>().GetLimitShipById(mLoanedShip) : 0;
  mLimit.SetActive(end > 0);
  mLimitValue->text = LimitedTimeLeft(end);
}
