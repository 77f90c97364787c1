// Shows an inlaid card, as the store has it now.
#include "ships/stars/PnlCardInfo.h"

#include "core/doors/toasts.h"
#include "data/global/ships/star_cards.h"
#include "engine/lang/localise.h"
#include "handlers/ships/star_maps.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/stars/StarAtlasUILogic.h"

// Shows the card in one place of the star map and lets the player exchange, remove or lock it.
// Only the place's id is kept; Card looks the card up anew each time, so an update is seen at the
// next drawing.
void PnlCardInfo::OnOpen(const Any& param) { mSlotId = std::uint32_t(param.Get<int>()); }
Ref<PROTO_STARMAP::TStarCardData> PnlCardInfo::Card() const {
  return CardInPlace(Owner<StarAtlasUILogic>().StarAtlasId(), mSlotId);
}

void PnlCardInfo::ReloadDatas() {
  const auto card = Card();
  // A place that has become empty closes the panel.
  if (!card) return HideUI();
  const std::string kind =
      Localise(StarCard(*card).kind == StarCard::Scattered ? "ID_StarMapCard_CardType3" : "ID_StarMapCard_CardType1");
  mLblTitle->text = Localise("ID_StarCardUpLevelNameCombination", kind, card->Level);
  mFace->Show(*card);
  mBtnLock.SetText(Localise(card->IsLock ? "ID_StarMap_Unlock" : "ID_StarMap_Lock"));
}

// An empty place counts as locked too, so OnBtnChange may use Card() without a check of its own.
bool PnlCardInfo::IsLocked() const {
  const auto card = Card();
  if (card && !card->IsLock) return false;
  ShowToast(Localise("eError_StarMap_CardLocked"));
  return true;
}
void PnlCardInfo::OnBtnChange() {
  if (!IsLocked()) Owner<StarAtlasUILogic>().OpenPnlScardChange(StarCard(*Card()).kind, mSlotId);
}
void PnlCardInfo::OnBtnRemove() {
  if (!IsLocked()) SendToServerStarCardDemount(Owner<StarAtlasUILogic>().StarAtlasId(), mSlotId);
}
void PnlCardInfo::OnBtnUnLock() {
  // Sends the opposite of the present state, and skips IsLocked because a locked card must be
  // unlockable.
  if (const auto card = Card())
    SendToServerStarCardLock(Owner<StarAtlasUILogic>().StarAtlasId(), mSlotId, card->StarCardSId, !card->IsLock);
}
