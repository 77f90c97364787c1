// Shows what a star card gives, and how it rises.
#include "ships/stars/StarMapPackageCardInfoUILogic.h"

#include <cmath>

#include "core/sound/ui_sound_player.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/ships/star_cards.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/events.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdStarAtlas.h"

// Shows one star card in large, either at once or after a short animation in which two copies of
// its earlier state slide together. Show and ShowAim store the cards before they open the screen,
// since ReloadDatas and ShowUI read them from there. A set mStarCardAim means that the rise is
// still to be played or is playing: it hides the plain view and blocks turning until PlayAim or
// HideUI clears it.
const TemplateOf<StarMapPackageCardInfoUILogic> kTemplate{"StarMapPackageCardInfoFrame"};

void StarMapPackageCardInfoUILogic::Show(const Ref<Card>& starCard) { ShowAim(starCard, nullptr); }
void StarMapPackageCardInfoUILogic::ShowAim(const Ref<Card>& starCard, const Ref<Card>& starCardAim) {
  auto& screen = GetUI<StarMapPackageCardInfoUILogic>();
  screen.mStarCard = starCard;
  // Also written when it is null, so that a plain Show cannot inherit the rise of an earlier call.
  screen.mStarCardAim = starCardAim;
  Open<StarMapPackageCardInfoUILogic>();
}

void StarMapPackageCardInfoUILogic::LoadResource() {
  // Without this return a second load would subscribe OnTurn again, and each drag would count
  // twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  EventListener::Get(*mTurnArea).onDrag += {this, &StarMapPackageCardInfoUILogic::OnTurn};
}
void StarMapPackageCardInfoUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (mStarCardAim) mPlaying = PlayAim();
}
void StarMapPackageCardInfoUILogic::HideUI() {
  // The routine moves the cards frame by frame and ends with a sound, so it is stopped before the
  // screen goes.
  if (mPlaying) mPlaying->Stop();
  mStarCardAim = nullptr;
  Screen::HideUI();
}

void StarMapPackageCardInfoUILogic::ReloadDataLock() {
  if (!mStarCard) return;
  // Takes the card now held under the same id, because an update may have replaced the object. If
  // the id is no longer there, the card already shown stays.
  if (const auto* own = Datas<StarMaps>().StarMapCardInfo.TryGet(mStarCard->StarCardSId)) mStarCard = *own;
  mLock->normalSprite = mStarCard->IsBreakLock ? "secondary/lock" : "secondary/key";
  mLock.SetText(Localise(mStarCard->IsBreakLock ? "ID_StarCardBag_IsKept" : "ID_StarCardBag_Keep"));
}

void StarMapPackageCardInfoUILogic::ReloadDatas() {
  ReloadDataLock();
  ShowPlain(!mStarCardAim);
  if (!mStarCard) return;
  const StarCard card(*mStarCard);
  mCard->Show(*mStarCard);
  mTitleLabel->text = card.level ? Localise("ID_StarCardUpLevelNameCombination", card.Name(), card.level) : card.Name();
  mDesignColor->spriteName = StarSuitSprite(card.suit);
  mQuality->text = StarQualityName(card.quality);
  mAttribute->text = GameUtil::GetStarCardEntriesDes(*mStarCard);
  std::string extra;
  for (const std::string& line : GameUtil::GetStarCardRedLines(*mStarCard)) extra += line + "\n";
  if (const auto map = FindMetaData<StdStarAtlas>(mStarCard->StarMapId))
    extra += Format("\n[769bc2]{0}[-]", map->starAtlasName);
  mExtraAttribute->text = extra;
  mTurn = {};
  ShowTurn();
}

// The rise

void StarMapPackageCardInfoUILogic::ShowPlain(bool isPlain) {
  mInfo.SetActive(isPlain);
  mCardObj.SetActive(isPlain);
  mAim.SetActive(!isPlain);
  mFlash.SetActive(false);
}
// Two cards of the level before slide into one.
Routine StarMapPackageCardInfoUILogic::PlayAim() {
  constexpr float kSeconds = 2, kWay = 300;
  constexpr int kRisen = 107;   // in StdUiSound
  mCardAim1->Show(*mStarCardAim);
  mCardAim2->Show(*mStarCardAim);
  for (float time = 0; time < kSeconds; time += gClock.delta) {
    // Falls evenly from 300 to 0 in two seconds: after 0.5 seconds it is 300 * (1 - 0.25) = 225,
    // so the cards stand at -225 and 225.
    const float left = kWay * (1 - time / kSeconds);
    mCardAim1->GetGameObject()->position.x = -left;
    mCardAim2->GetGameObject()->position.x = left;
    co_await NextFrame();
  }
  // Cleared only now, which also lets OnTurn accept drags again.
  mStarCardAim = nullptr;
  ShowPlain(true);
  // Must follow ShowPlain, which switches the flash off.
  mFlash.SetActive(true);
  UISoundPlayer::PlayUISound(kRisen);
}

// Turning

void StarMapPackageCardInfoUILogic::OnTurn(SceneObject&, glm::vec2 by) {
  constexpr float kDegrees = 0.5f;   // for each unit
  if (mStarCardAim) return;
  mTurn += by * kDegrees;
  ShowTurn();
}
// Imitates a turn by narrowing the card with the cosine of each angle. At 120 degrees round the
// upright axis the cosine is -0.5, so the back is shown at half width. The lower limits keep a
// card seen edge-on from vanishing: at 90 degrees it is still 0.02 wide or 0.3 high.
void StarMapPackageCardInfoUILogic::ShowTurn() {
  const float around = std::cos(glm::radians(mTurn.x)), over = std::cos(glm::radians(mTurn.y));
  mBehind.SetActive(around < 0);
  mCardObj->scale = {std::max(0.02f, std::abs(around)), std::max(0.3f, std::abs(over)), 1};
}

void StarMapPackageCardInfoUILogic::OnLock() {
  // Asks for the opposite state and changes nothing here; icon and text follow when the update
  // message calls ReloadDataLock.
  SendToServerStarCardBreakLock(mStarCard->StarCardSId, !mStarCard->IsBreakLock);
}
