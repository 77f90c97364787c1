// Lets drawn cards fly in and turn over. Whatever still moves ends with the next draw.
#include "ships/stars/StarAtlasRewardSubUI.h"

#include "core/sound/ui_sound_player.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/stars/StarAtlasPrayUILogic.h"
using Cards = List<Ref<PROTO_STARMAP::TStarCardData>>;

// Lays out drawn cards, lets them land face down and turns them over on a click. OnOpen fills the
// grid and starts one Land per card; a click on a card, or on the background for all of them,
// starts Turn. Each cell holds one routine at a time in mMoving, and mHasLanded and mIsFaceDown
// tell what a click may do.
void StarAtlasRewardSubUI::OnOpen(const Any& param) {
  const Cards& cards = param.Get<Cards>();
  constexpr float kFirstRow = 121;   // above the middle, where a single card stands
  mCards->scale = glm::vec3(cards.size() == 1 ? 1.5f : 1);
  mCards->position.y = cards.size() == 1 ? 0 : kFirstRow;
  mCards.Fill(cards.size(), [&](CardRewardItem& cell, int i) {
    cell.Show(*cards[i]);
    // Cells are used again, so the routine of the last draw must end before a new one takes its
    // place in mMoving.
    cell.Stop();
    // Cards start a tenth of a second apart: the first after 0.15 s, the tenth after 1.05 s.
    cell.mMoving = cell.Land(0.1f * float(i) + 0.15f);
  });
  SetCloseTips();
}
void StarAtlasRewardSubUI::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  Owner<StarAtlasPrayUILogic>().SetPnlMainShow(false);
}
void StarAtlasRewardSubUI::HideUI() {
  for (int i = 0; i < mCards.Size(); ++i) mCards[i].Stop();
  Owner<StarAtlasPrayUILogic>().SetPnlMainShow(true);
  Screen::HideUI();
}

Routine StarAtlasRewardSubUI::CardRewardItem::Land(float delay) {
  constexpr float kSeconds = 0.3f, kBelow = -800;
  mHasLanded = false;
  mIsFaceDown = true;
  mBack.SetActive(true);
  mFlash.SetActive(false);
  // A turn that was cut short can leave the body squeezed, so its scale is put back.
  mBody->scale = glm::vec3(1);
  mBody->position.y = kBelow;
  co_await Seconds(delay);
  TweenPosition::Begin(*mBody, kSeconds, glm::vec3(0));
  co_await Seconds(kSeconds);
  mHasLanded = true;
}

Routine StarAtlasRewardSubUI::CardRewardItem::Turn(float delay) {
  constexpr float kHalf = 0.14f;
  constexpr int kTurns = 120;   // in StdUiSound
  // Cleared before the wait: a second click then finds nothing to turn, and the tip already counts
  // this card as shown.
  mIsFaceDown = false;
  co_await Seconds(delay);
  UISoundPlayer::PlayUISound(kTurns);
  // Squeezes the card to 2% of its width; the back is taken away at that moment, when hardly any
  // of it is seen, and the card widens again.
  TweenScale::Begin(*mBody, kHalf, {0.02f, 1.08f, 1});
  co_await Seconds(kHalf);
  mBack.SetActive(false);
  mFlash.SetActive(true);
  TweenScale::Begin(*mBody, kHalf, glm::vec3(1));
}
void StarAtlasRewardSubUI::CardRewardItem::OnCardBackClick() {
  // A card in flight ignores clicks, as does one already turned. Otherwise Turn would replace a
  // Land that still runs.
  if (!mHasLanded || !mIsFaceDown) return;
  mMoving = Turn(0);
  Owner<StarAtlasRewardSubUI>().SetCloseTips();
}

bool StarAtlasRewardSubUI::IsHaveShowCardBack() const {
  for (int i = 0; i < mCards.Size(); ++i)
    if (mCards[i].mIsFaceDown) return true;
  return false;
}
void StarAtlasRewardSubUI::SetCloseTips() {
  mLblTips->text =
      Localise(IsHaveShowCardBack() ? "ID_StarAtlasPray_ShowAllCardReward" : "ID_StarAtlasPray_CloseUITips");
}

void StarAtlasRewardSubUI::OnSprFrameBGClick() {
  // One card in flight blocks the whole click, closing included.
  for (int i = 0; i < mCards.Size(); ++i)
    if (!mCards[i].mHasLanded) return;
  if (!IsHaveShowCardBack()) return OnClose();
  // Only cards still face down take a step of the delay: the first turns at 0 s, the next at 0.05
  // s, then 0.1 s.
  float delay = 0;
  for (int i = 0; i < mCards.Size(); ++i)
    if (mCards[i].mIsFaceDown) mCards[i].mMoving = mCards[i].Turn(std::exchange(delay, delay + 0.05f));
  SetCloseTips();
}
