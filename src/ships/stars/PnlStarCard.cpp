// Puts the places where the rules want them.
#include "ships/stars/PnlStarCard.h"

#include "core/device/path_manager.h"
#include "core/random.h"
#include "data/global/ships/star_cards.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/stars/StarAtlasUILogic.h"
#include "tables/StdStarAtlasProgram.h"
#include "ui/framework/objects.h"

// Lays the places of the current star map out as cells and keeps each one in step with the card it
// holds. ReloadDatas takes the map from the owning screen, makes cells until there are enough, and
// hands each place and its card to StarCardItem::Show. What Show stores there (slotId, slotType,
// isFilled) is what clicks and effects go by later, so effects belong after a reload.
void PnlStarCard::ReloadDatas() {
  const auto& screen = Owner<StarAtlasUILogic>();
  const auto places = PlacesOfStarMap(screen.StarAtlasId());
  mTemplate.SetActive(false);
  while (mItemList.size() < places.size()) {
    mItemList.push_back(std::make_unique<StarCardItem>());
    mItemList.back()->Bind(*this, &NewUIObjectInstance(mTemplate));
  }
  for (std::size_t i = 0; i < mItemList.size(); ++i) {
    // Cells beyond this map's places are hidden, not destroyed, and keep what they last showed.
    // With 12 cells and 9 places, the last three go dark.
    mItemList[i]->SetRootActive(i < places.size());
    if (i >= places.size()) continue;
    const auto card = CardInPlace(screen.StarAtlasId(), std::uint32_t(places[i]->id));
    mItemList[i]->Show(*places[i], card, screen.AreSuitsShown());
  }
}

void PnlStarCard::StarCardItem::Show(const StdStarAtlasProgram& place, const Ref<PROTO_STARMAP::TStarCardData>& record,
                                     bool showsSuit) {
  constexpr float kSizes[]{1.3f, 1.1f, 0.8f};   // of main, auxiliary and scattered stars
  // Guards the index into kSizes below: a place of another kind is hidden before its size is
  // looked up.
  const bool isKnown = place.slotType >= StarCard::Main && place.slotType <= StarCard::Scattered;
  SetRootActive(isKnown);
  if (!isKnown) return;
  slotId = std::uint32_t(place.id);
  slotType = place.slotType;
  isFilled = bool(record);
  mRoot->position = {place.starPositionX, place.starPositionY, 0};
  mRoot->scale = glm::vec3(kSizes[slotType - 1]);
  // An empty place goes through the same lines with a default StarCard, so its socket, level and
  // pictures are set anew and nothing of an earlier card stays.
  const StarCard card = record ? StarCard(*record) : StarCard();
  mSprBg->spriteName = Format("starsocket_{0}", card.quality);
  mSprIcon.SetActive(!isFilled);
  mTexIcon.SetActive(isFilled && !showsSuit);
  mSprSuitIcon.SetActive(isFilled && showsSuit);
  mTexIcon->path = PathManager::GetStarCardIconPath(card.Picture());
  mSprSuitIcon->spriteName = StarSuitSprite(card.suit);
  mUpLevelBg.SetActive(card.level != 0);
  mLevel->text = Format("+{0}", card.level);
  // The record may be null; isFilled comes first so that it is not read then.
  mLocked.SetActive(isFilled && record->IsLock);
  mEffect.SetActive(false);
  mHuxiEffect.SetActive(false);
}
void PnlStarCard::StarCardItem::OnClick() { Owner<StarAtlasUILogic>().OpenPnlScardInfo(slotId, slotType); }
void PnlStarCard::StarCardItem::Play(const Node& effect) { Replay(effect, isFilled); }

void PnlStarCard::PlayAllCardEffect() {
  for (const auto& item : mItemList) item->Play(item->mEffect);
}
void PnlStarCard::PlayCardEffect(std::uint32_t slotId) {
  for (const auto& item : mItemList)
    if (item->slotId == slotId) item->Play(item->mEffect);
}
void PnlStarCard::PlayCardHuxiEffect() {
  // A hidden cell can still have isFilled set from a larger map, hence the check for active ones.
  List<StarCardItem*> filled;
  for (const auto& item : mItemList)
    if (item->isFilled && item->GetGameObject()->IsActive()) filled.push_back(item.get());
  if (filled.empty()) return;
  // Counted against all cells, hidden ones too: of 10, six filled give two effects and five give
  // one. Both draws are independent and may hit the same card.
  const int times = filled.size() > mItemList.size() / 2 ? 2 : 1;
  for (int i = 0; i < times; ++i) {
    StarCardItem& item = *filled[RandomRange(0, int(filled.size()))];
    item.Play(item.mHuxiEffect);
  }
}
