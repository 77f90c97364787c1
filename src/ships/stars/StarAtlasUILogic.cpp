// Shows a star map, and leads from one to the next.
#include "ships/stars/StarAtlasUILogic.h"

#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/bonus_texts.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/ships/star_cards.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/WARSHIP.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdUiSound.h"
#include "ui/common/help.h"
using namespace PROTO_STARMAP;
using namespace WARSHIP;

// Drives the star map screen: it shows one map, moves to another with an animation, and opens the
// panels for cards, suits, properties and levels. mStarAtlasId is the map on display and
// mNextStarAtlasId the one wanted; they differ during the first half of a change. SetStarAtlasInfo
// is what makes the wanted map the shown one. While a change runs, most buttons do nothing and
// ReloadDatas waits, and EndChange can cut it short at any point. Server answers end in a redraw
// of the places or the panels.
const TemplateOf<StarAtlasUILogic> kTemplate{"StarAtlasFrame"};

void StarAtlasUILogic::OpenUI(std::uint32_t starAtlasId, int openType) {
  mOpenType = openType;
  Open<StarAtlasUILogic>(starAtlasId);
}

void StarAtlasUILogic::LoadResource() {
  // Runs its body once, so tabs are not filled again and the drag handlers are not added twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  const auto maps = EveryStarMap();
  mStarAtlasTabItemList.Fill(maps.size(), [&](StarAtlasTabItem& cell, int i) {
    cell.id = std::uint32_t(maps[i]->id);
    cell.mLblName->text = maps[i]->starAtlasNameTab;
  });
  // Suits count from 1, buttons from 0.
  for (int i = 0; i < 4; ++i) mSuits[i]->suit = i + 1;
  auto& listener = EventListener::Get(*mPnlStarsMapBG);
  listener.onDrag += {this, &StarAtlasUILogic::OnSwipe};
  listener.onDragEnd += {this, &StarAtlasUILogic::OnSwipeEnd};
}

void StarAtlasUILogic::OnOpen(const Any& param) {
  const auto maps = EveryStarMap();
  if (const int* asked = param.TryGet<int>()) mNextStarAtlasId = std::uint32_t(*asked);
  // With no map wanted yet, the last one in the list is taken.
  if (!mNextStarAtlasId && !maps.empty()) mNextStarAtlasId = std::uint32_t(maps.back()->id);
  // The side panels report to OnSidePanel as they hide, possibly before any map is set; that
  // method checks for it.
  mPnlSuits->HideUI();
  mPnlMapPropertyInfo->HideUI();
  mPnlStarMapUpLevel->HideUI();
  ReturnToMap();
}
void StarAtlasUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mTabs->SetRootActive(mOpenType == 0);
  mTabs->Show(StarTabs::StarMap);
  constexpr int kMusic = 122;
  const auto music = FindMetaData<StdUiSound>(kMusic);
  if (mOpenType != 0 && music) GameQuality::ChangeAudioBGMMusic(music->sound);
  // The preview comes up once: the choice is stored before it is shown.
  if (!OwnChoice(ToText(PrefsType_StarMapInlayAndPray))) {
    KeepOwnChoice(ToText(PrefsType_StarMapInlayAndPray), 1);
    FunctionPreviewHelper::CheckPreview(FunctionPreviewHelper::StarMapInlayAndPray, true);
  }
  // Breathe never ends by itself, so a second ShowUI would otherwise leave two of them running.
  if (mBreath) mBreath->Stop();
  mBreath = Breathe();
}
void StarAtlasUILogic::HideUI() {
  if (mBreath) mBreath->Stop();
  EndChange();
  // Has to come before Screen::HideUI, after which IsVisible would no longer tell that the music
  // was changed. Hiding a screen that is not shown leaves the music alone.
  if (IsVisible() && mOpenType != 0) GameQuality::ResumeOldAudioBGMMusic();
  Screen::HideUI();
}

void StarAtlasUILogic::ReturnToMap() {
  // Must precede ReloadDatas, which does nothing during a change. The wanted map is then shown at
  // once, without the rest of the animation.
  EndChange();
  SetAllCurrency({ECurrencyType_Gold});
  mPnlScardInfo->HideUI();
  mPnlScardChange->HideUI();
  ReloadDatas();
}
void StarAtlasUILogic::ReloadDatas() {
  if (!IsChanging()) SetStarAtlasInfo(mNextStarAtlasId);
}

void StarAtlasUILogic::SetStarAtlasInfo(std::uint32_t id) {
  const auto map = FindMetaData<StdStarAtlas>(id);
  // An unknown id leaves the former map in place, mStarAtlasId included.
  if (!map) return;
  mStarAtlasId = id;
  mLblTitle->text = map->starAtlasName;
  mLblMapDes->text = map->starMapDiscribe;
  mTexMapFlag->path = PathManager::GetStarCardIconPath(map->starCardIcon);
  mSky->view = {map->starCardInlayAngle, -30};
  mTwelveIcon->SetAngles({0, 0, map->starCardInlayAngle});
  // The scale turns against the ring, so it takes the negative angle here and in the animation.
  mScale->SetAngles({0, 0, -map->starCardInlayAngle});
  const int last = mStarAtlasTabItemList.Size() - 1;
  for (int i = 0; i <= last; ++i) {
    if (mStarAtlasTabItemList[i].id != id) continue;
    mStarAtlasTabItemList[i].mToggle->SetQuietly(true);
    // The first map has no left arrow and the last no right one; a single map has neither.
    mBtnLeftMap.SetActive(i > 0);
    mBtnRightMap.SetActive(i < last);
  }
  for (const auto& button : mSuits) button->mCount->text = ToText(CountOfSuit(id, button->suit));
  SetMapLevel();
  mPnlStarCard->ShowUI();
  if (mPnlSuits->IsVisible()) mPnlSuits->ReloadDatas();
  if (mPnlMapPropertyInfo->IsVisible()) mPnlMapPropertyInfo->ReloadDatas();
}
void StarAtlasUILogic::SetMapLevel() {
  const auto map = Datas<StarMaps>().GetStarMapData(mStarAtlasId);
  // A map the player has no data for shows level 0, and both level buttons are off.
  mLblLevel->text = Localise("ID_UtilityLV_1", map ? map->StarMapLv : 0);
  mBtnUpLevel->isEnabled = mBtnUpLevelReset->isEnabled = bool(map);
}

// From one map to the next

void StarAtlasUILogic::StarAtlasTabItem::OnClick() {
  // A toggle may also report being switched off; only the tab switched on leads anywhere.
  if (mToggle->Value()) Owner<StarAtlasUILogic>().ChangeTo(id);
}
void StarAtlasUILogic::ChangeTo(std::uint32_t id) {
  // The clicked tab has already lit up, so the light goes back to the map the running change leads
  // to.
  if (IsChanging()) return LightTab(mNextStarAtlasId);
  if (id != mStarAtlasId) mChange = ShowMapNextMapTween(id);
}
void StarAtlasUILogic::LightTab(std::uint32_t id) {
  for (int i = 0; i < mStarAtlasTabItemList.Size(); ++i)
    mStarAtlasTabItemList[i].mToggle->SetQuietly(mStarAtlasTabItemList[i].id == id);
}
// Finds the shown map among the tabs and takes its neighbour; a step past either end does nothing.
void StarAtlasUILogic::GoBy(int step) {
  for (int i = 0; i < mStarAtlasTabItemList.Size(); ++i)
    if (mStarAtlasTabItemList[i].id == mStarAtlasId && i + step >= 0 && i + step < mStarAtlasTabItemList.Size())
      return ChangeTo(mStarAtlasTabItemList[i + step].id);
}

// The map fades, the rings turn twice and on to the next one's place, and that fades in.
Routine StarAtlasUILogic::ShowMapNextMapTween(std::uint32_t id) {
  constexpr float kFade = 1.5f;
  constexpr int kTurns = 117;   // in StdUiSound
  const auto next = GetMetaData<StdStarAtlas>(id), now = GetMetaData<StdStarAtlas>(mStarAtlasId);
  // Set at once, so that a change cut short by EndChange still arrives at the new map with the
  // next reload.
  mNextStarAtlasId = id;
  float way = next->starCardInlayAngle - now->starCardInlayAngle;
  // Keeps the rings turning one way. From 300 to 30 degrees the difference is -270, which becomes
  // 90; equal angles give a full 360.
  if (way <= 0) way += 360;
  // The start is set by hand, so the turn does not depend on the angle the ring happens to have.
  // It lasts as long as both fades together, 3 s.
  const auto turn = [&](const Node& ring, float from, float by) {
    TweenRotation& tween = TweenRotation::Begin(*ring, 2 * kFade, {0, 0, from + by});
    tween.from = {0, 0, from};
  };
  // The two extra turns are 720 degrees: from 300 to 30 the ring goes 810, ending at 1110, which
  // is 30 again.
  turn(mTwelveIcon, now->starCardInlayAngle, way + 720);
  turn(mScale, -now->starCardInlayAngle, -way - 720);
  TweenAlpha::Begin(*mPnlStarsMapBG, kFade, 0);
  UISoundPlayer::PlayUISound(kTurns);
  co_await Seconds(kFade);
  // Called directly, since ReloadDatas holds back during a change. It comes when the map has faded
  // out, so the exchange is not seen.
  SetStarAtlasInfo(id);
  TweenAlpha::Begin(*mPnlStarsMapBG, kFade, 1);
  co_await Seconds(kFade);
  mPnlStarCard->PlayAllCardEffect();
}
void StarAtlasUILogic::EndChange() {
  if (!IsChanging()) return;
  mChange->Stop();
  mChange.reset();
  // Stopping the routine does not stop tweens it has begun; left alone, they would go on fading
  // the map and turning the rings.
  for (const Node* node : {&mPnlStarsMapBG, &mTwelveIcon, &mScale})
    for (const auto& tween : (*node)->GetAll<Tweener>()) Destroy(Weak<Component>(&*tween));
  // The fade may have been cut at any alpha, even 0, so the map is made visible again.
  SetAlphaOf(*mPnlStarsMapBG, 1);
}

void StarAtlasUILogic::OnSwipeEnd(SceneObject&) {
  constexpr float kSlidingDistance = 80;
  // Takes the distance gathered so far and clears it, so the next swipe starts from zero.
  const glm::vec2 way = std::exchange(mSwiped, glm::vec2(0));
  // The sideways part must exceed the other by more than 80: (100, 10) counts, (100, 30) does not.
  // A swipe to the right goes to the map before.
  if (std::abs(way.x) > std::abs(way.y) + kSlidingDistance) GoBy(way.x > 0 ? -1 : 1);
}

Routine StarAtlasUILogic::Breathe() {
  constexpr float kPause = 5;
  co_await Seconds(0.4f);
  mPnlStarCard->PlayAllCardEffect();
  for (;;) {
    co_await Seconds(kPause);
    mPnlStarCard->PlayCardHuxiEffect();
  }
}

// Places

void StarAtlasUILogic::OpenPnlScardInfo(std::uint32_t slotId, int slotType) {
  if (IsChanging()) return;
  // A filled place shows its card, an empty one goes straight to the choice of cards for its kind.
  if (CardInPlace(mStarAtlasId, slotId))
    mPnlScardInfo->ShowUI(slotId);
  else
    OpenPnlScardChange(slotType, slotId);
}
void StarAtlasUILogic::OpenPnlScardChange(int cardType, std::uint32_t slotId) {
  mPnlScardInfo->HideUI();
  mPnlScardChange->Open(cardType, slotId);
}

// Buttons

// The places show their suits while those are listed.
void StarAtlasUILogic::OnSidePanel() {
  mInfo.SetActive(!mPnlSuits->IsVisible() && !mPnlMapPropertyInfo->IsVisible());
  // Also reached from OnOpen, when the screen may not be visible or have a map yet; the places are
  // left alone then.
  if (IsVisible() && mStarAtlasId) mPnlStarCard->ReloadDatas();
}
void StarAtlasUILogic::SuitButton::OnClick() {
  auto& screen = Owner<StarAtlasUILogic>();
  if (!screen.IsChanging()) {
    // The property panel and the suits are never left open together; OnBtnShowPropertyClick does
    // the same the other way round.
    screen.mPnlMapPropertyInfo->HideUI();
    screen.mPnlSuits->ShowUI(suit);
  }
}
void StarAtlasUILogic::OnBtnHelpClick() {
  ShowHelp("ID_StarMap_CardInlay_HelpContent", "ID_StarMap_CardInlay_HelpTiltle",
           FunctionPreviewHelper::StarMapInlayAndPray, Localise("ID_StarMap_CardInlay_SprHelpContent"));
}
void StarAtlasUILogic::OnBtnShowPropertyClick() {
  if (IsChanging()) return;
  mPnlSuits->HideUI();
  mPnlMapPropertyInfo->ShowUI();
}
void StarAtlasUILogic::OnBtnUpLevelClick() {
  if (!IsChanging()) mPnlStarMapUpLevel->ShowUI(true);
}
void StarAtlasUILogic::OnBtnUpLevelReset() {
  if (!IsChanging()) mPnlStarMapUpLevel->ShowUI(false);
}
void StarAtlasUILogic::ClickBtnSaveProject() {
  if (!IsChanging()) OpenByName("StarSaveProjectUILogic", mStarAtlasId);
}
void StarAtlasUILogic::OnBtnOneKeyRemoveClick() {
  if (IsChanging()) return;
  ShowDialog(DialogData(Localise("ID_StarAtlas_SecondYes"), Localise("ID_OK"), {this, &StarAtlasUILogic::RemoveAll},
                        Localise("ID_Cancel")));
}
void StarAtlasUILogic::RemoveAll() {
  // Looked up anew, as the dialog was open in between and the map may have no data.
  const auto map = Datas<StarMaps>().GetStarMapData(mStarAtlasId);
  if (!map) return;
  // Goes over a copy. Each unlocked card gets its own request; a locked one stays and gives a
  // toast.
  for (const auto& card : StarCards(map->StarCardData))   // answers shorten the list
    if (card->IsLock)
      ShowToast(Localise("eError_StarMap_CardLocked"));
    else
      SendToServerStarCardDemount(mStarAtlasId, card->StarSlotId);
}

// Answers

void StarAtlasUILogic::OnInlay(const TSM_STARMAP_STARCARD_INLAY& msg) {
  constexpr int kInlaid = 118;   // in StdUiSound
  // Comes first because it ends a running change and redraws the places: the effect below plays
  // only for a cell that is marked as filled.
  ReturnToMap();
  mPnlStarCard->PlayCardEffect(msg.StarSlotId);
  UISoundPlayer::PlayUISound(kInlaid);
  const auto card = Datas<StarMaps>().GetStarMapCardInfo(msg.StarMapId, msg.StarSlotId);
  if (!card) return;
  ShowToast(GameUtil::GetStarCardEntriesDes(*card));
  for (const std::string& line : GameUtil::GetStarCardRedLines(*card))
    if (!line.empty()) ShowToast(line);
  // An open suit panel moves to the suit of the new card, whichever it showed before.
  if (mPnlSuits->IsVisible()) mPnlSuits->ShowUI(StarCard(*card).suit);
}
void StarAtlasUILogic::OnLock() {
  // The list of free cards is closed, while an open card panel stays and is only refreshed.
  mPnlScardChange->HideUI();
  if (mPnlScardInfo->IsVisible()) mPnlScardInfo->ReloadDatas();
  mPnlStarCard->ReloadDatas();
}
void StarAtlasUILogic::OnLevel() {
  SetMapLevel();
  mPnlScardChange->HideUI();
  mPnlScardInfo->HideUI();
  if (mPnlStarMapUpLevel->IsVisible()) mPnlStarMapUpLevel->ReloadDatas();
}
