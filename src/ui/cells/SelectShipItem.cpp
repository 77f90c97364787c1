// Shows one of the player's ships.
#include "ui/cells/SelectShipItem.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/nations.h"
#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/variable_ids.h"
#include "engine/widgets/events.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/cells/limited_time.h"

// Draws one ship into a cell, on the new card or the old button as a global variable decides; only
// the one in use is filled. Show keeps the ship's id before anything else, because ShowTimeLimit
// finds the end of her stay by that id. The time can therefore be refreshed on its own, but only
// after Show has run.
static bool ShowsCards() { return GameUtil::GetStdGlobalVariablesInt(Variable::HasShipCards, 1) == 1; }
// A touch chooses her; by itself the card would open her screen.
void SelectShipItem::Init() { mCard.Object().Get<BoxCollider>()->SetEnabled(false); }

void SelectShipItem::Show(const Ref<AWarship>& warship, bool isChosen) {
  mShipId = warship->StdWarshipID();
  const bool isCard = ShowsCards();
  mCard.SetActive(isCard);
  mOldShip.SetActive(!isCard);
  isCard ? mCard->RefreshData(warship) : mOldShip->Show(*warship);
  mHighlight.SetActive(isChosen);
  mFamilyIcon->spriteName = GameUtil::GetFlagName(warship->GetStdWarship()->State, CountryType_Large);
  mFamilyIcon.SetActive(!AuditIsOpen());
  // Written even for type 0; the next line hides the sprite then.
  mHonorType->spriteName = GameUtil::GetShipHonorTypeSprite(int(warship->HonorType()));
  mHonorType.SetActive(warship->HonorType() > 0);
  mLock.SetActive(warship->Warship->LockStatus != 0);
  ShowBonuses(mBonuses, BonusesOf(*warship));
  ShowTimeLimit();
}

void SelectShipItem::ShowTimeLimit() {
  const float end = Datas<Warships>().GetLimitShipById(mShipId);
  // An end of 0 or less means that she has no limit, and the label hides.
  mLimitTime.SetActive(end > 0);
  mLimitTime->text = LimitedTimeLeft(end);
}
