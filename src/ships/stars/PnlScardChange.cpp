// Lists what fits, and sends what is laid in.
#include "ships/stars/PnlScardChange.h"

#include "data/global/player/bonus_texts.h"
#include "handlers/ships/star_maps.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/stars/StarAtlasUILogic.h"

// Lists the cards that fit one place and lays in the chosen one, or several at once. Open stores
// the kind and the place first, since Search needs the kind to gather cards and Inlay needs the
// place to send them.
void PnlScardChange::Open(int cardType, std::uint32_t slotId) {
  mCardType = cardType;
  mCardSlotId = slotId;
  LoadResource();
  for (int i = 0; i < 4; ++i) mSuits[i]->suit = i + 1;
  mInpSearch->SetQuietly("");
  ShowUI();
  Search();
}

// Forgets the choice and returns to the top, whereas ReloadDatas alone keeps both.
void PnlScardChange::Search() {
  mChosen.clear();
  ReloadDatas();
  mCards.ShowFromStart();
}
void PnlScardChange::ReloadDatas() {
  const std::string& wanted = mInpSearch->Value();
  StarCards fitting =
      Datas<StarMaps>().GetStarMapCards(Owner<StarAtlasUILogic>().StarAtlasId(), std::uint32_t(mCardType), mSuitList);
  if (!wanted.empty())
    std::erase_if(fitting, [&](const auto& card) {
      // The search looks in the text of the card's properties and minds upper and lower case.
      return GameUtil::GetStarCardProperty(*card).find(wanted) == std::string::npos;
    });
  mCardDataList = SortedStarCards(fitting);
  for (const auto& button : mSuits) button->mState.SetActive(mSuitList.Contains(button->suit));
  mBtnOneKeyInlay->isEnabled = !mCardDataList.empty();
  mCards.Fill(mCardDataList.size());
}
void PnlScardChange::ShowCard(CardItem& cell, int row) {
  cell.Show(*mCardDataList[row]);
  cell.mBtnChange.SetActive(IsChosen(row));
}

void PnlScardChange::OnBtnSuitClick(int suit) {
  if (!std::erase(mSuitList, suit)) mSuitList.push_back(suit);
  // Unticking the last suit ticks all four: {2} without 2 becomes {1, 2, 3, 4}.
  if (mSuitList.empty()) mSuitList = {1, 2, 3, 4};
  Search();
}

// Compared by the card's id, not its row, so the choice survives a new sorting.
bool PnlScardChange::IsChosen(int row) const { return ToText(mCardDataList[row]->StarCardSId) == mChosen; }
void PnlScardChange::Choose(int row) {
  mChosen = mCardDataList[row]->StarCardSId;
  // A cell's number need not be its row, hence Index().
  for (int i = 0; i < mCards.Size(); ++i) mCards[i].mBtnChange.SetActive(mCards[i].Index() == row);
}
void PnlScardChange::Inlay(int row) {
  const std::uint32_t map = Owner<StarAtlasUILogic>().StarAtlasId();
  const auto card = mCardDataList[row];   // the answers draw the list anew
  // A filled place is emptied before the new card is sent.
  if (Datas<StarMaps>().CheckStarMapAllegationInlayInfoByStarMap(map, mCardSlotId))
    SendToServerStarCardDemount(map, mCardSlotId);
  SendToServerStarCardInlay(map, mCardSlotId, card->StarCardStdId, card->StarCardSId);
}
void PnlScardChange::OnBtnOneKeyInlayClick() {
  const std::uint32_t map = Owner<StarAtlasUILogic>().StarAtlasId();
  // Plans by kind and suits; the search text plays no part.
  for (const InlaidCard& one : PlanInlay(map, mCardType, mSuitList))
    SendToServerStarCardInlay(map, one.place, one.card->StarCardStdId, one.card->StarCardSId);
}
