// Goes from step to step as cutscenes end.
#include "lobby/new_ships/ObtainWarShipUILogic.h"

#include "core/device/game_quality.h"
#include "core/doors/lobby.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/ship_lists.h"
#include "data/tables/property_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/figures.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "lobby/showcase/DepotShipController.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"

// Presents ships one by one as a small state machine. Show puts the best ship first, filters if
// asked and opens the screen with a Reveal; OnOpen unpacks it and ShowUI starts the first step.
// From then on OnUpdate watches the cutscene that belongs to mObtainState and takes the next step
// when it has ended. At the quay it waits for the next button, which begins again with the
// following ship. The steps share mCacheShips, whose front is the ship at hand until NextStep3
// takes it off.
const TemplateOf<ObtainWarShipUILogic> kTemplate{"ObtainWarShipFrame"};
const TemplateOf<ObtainWarShipShowUILogic> kShipShow{"MilitarySuppliesRaffleAssembleSub/ObtainWarShipShow"};

// Which ships get what

static bool HasCutscene(const CommonShipConvertItemData& ship, const StdWarship& row) {
  // Two thresholds: from the first on every ship gets a cutscene, from the second on only one that
  // brings no items. With 5 and 3, a ship of quality 4 has one if Items is empty and none
  // otherwise.
  const int always = GameUtil::GetStdGlobalVariablesInt(Variable::RevealedQuality),
            whenNew = GameUtil::GetStdGlobalVariablesInt(Variable::RevealedQualityOfNew);
  return row.Ship_Quality >= always || (ship.Items.empty() && row.Ship_Quality >= whenNew);
}

ObtainWarShipUILogic::Ships ObtainWarShipUILogic::FilterLimitShip(const Ships& ships) {
  Ships kept;
  for (const auto& ship : ships) {
    const auto row = FindMetaData<StdWarship>(ship.ShipId);
    if (!row) LogWarn(Ui, "FilterLimitShip {0} is null", ship.ShipId);
    if (row && HasCutscene(ship, *row)) kept.push_back(ship);
  }
  return kept;
}

static void BringBestToFront(ObtainWarShipUILogic::Ships& ships) {
  int best = 1;   // common ones stay where they are
  std::size_t place = 0;
  for (std::size_t i = 0; i < ships.size(); ++i) {
    const auto row = FindMetaData<StdWarship>(ships[i].ShipId);
    // Strictly greater, so the first of several equally good ships wins.
    if (row && row->Ship_Quality > best) {
      best = row->Ship_Quality;
      place = i;
    }
  }
  // Moves one ship and keeps the order of the others: qualities 2, 4, 3, 5 become 5, 2, 4, 3. The
  // std::min keeps the end within an empty list.
  std::rotate(ships.begin(), ships.begin() + place, ships.begin() + std::min(place + 1, ships.size()));
}

bool ObtainWarShipUILogic::Show(Ships& ships, ObtainSource source, Callback func, bool isSkipAnimation) {
  BringBestToFront(ships);
  // Filtering keeps the order, so the best ship is still in front. The caller's own list shrinks
  // with it.
  if (isSkipAnimation) ships = FilterLimitShip(ships);
  if (ships.empty()) {
    func();
    return false;
  }
  Open<ObtainWarShipUILogic>(Reveal{ships, source, std::move(func), isSkipAnimation});
  return true;
}

ObtainWarShipUILogic::ObtainWarShipUILogic() { SetNotPush(true); }
ObtainWarShipUILogic::~ObtainWarShipUILogic() = default;

void ObtainWarShipUILogic::InitDatas(const Reveal& reveal) {
  mCacheShips = reveal.ships;
  // Kept apart because mCacheShips gets shorter with each ship, while the choice of draw scene
  // depends on the full number.
  mShipCount = reveal.ships.size();
  mObtainSource = reveal.source;
  func = reveal.then;
  isSkipAnimation = reveal.skips;
}

void ObtainWarShipUILogic::OnOpen(const Any& param) {
  if (const auto* reveal = param.TryGet<Reveal>()) InitDatas(*reveal);
}
void ObtainWarShipUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // The screen is used again, so everything an earlier run may have left is cleared before
  // StartPlay.
  mObtainState = invalid;
  CloseShipShow();
  HideShipInfo();
  if (mBlack) SetAlphaOf(*mBlack, 0);
  StartPlay();
}

void ObtainWarShipUILogic::OnClose() {   // the back key and the skip button: whatever is still to come
  // Must come before the cutscene is stopped: in any other cutscene state OnUpdate would take the
  // silence for its end and go on to the next step.
  mObtainState = invalid;
  TimelineSwitcher::StopTimeline();
  CloseShipShow();
  mCacheShips.clear();
  Close();
  // Emptied as it is called, so a reveal's callback runs once. It comes last, when the screen is
  // already closed and the list cleared.
  std::exchange(func, {})();
}

void ObtainWarShipUILogic::CloseShipShow() {
  // IsMade is asked first, since a page that was never built has nothing to close.
  if (mShipShow.IsMade() && mShipShow->IsVisible()) mShipShow->OnClose();
}

// From step to step

static void LeaveDrawScene() { RevertDrawCards(); }

void ObtainWarShipUILogic::Play(TimelineSwitcher::shipTimeline type, ObtainState state) {
  List<int> ships;
  // Passes all the ships that are left: a draw scene lines them up, while the scenes at the quay
  // look at the first alone.
  for (const auto& ship : mCacheShips) ships.push_back(ship.ShipId);
  TimelineSwitcher::PlayTimeLine(type, ships);
  mObtainState = state;
}

void ObtainWarShipUILogic::StartPlay() {
  // No draw scene when skipping. NextStep1 leaves the draw cards itself in that case, so it need
  // not happen here.
  if (func && isSkipAnimation) return NextStep1();
  if (func) LeaveDrawScene();
  if (mObtainSource != Choujiang) return NextStep1();
  // Any number above one plays Tendraws, even two.
  Play(mShipCount > 1 ? TimelineSwitcher::Tendraws : TimelineSwitcher::Singledraw, TimelineChoujiang);
}

void ObtainWarShipUILogic::NextStep1() {
  // Ids without a row are dropped here, so the row read below is there to be used.
  while (!mCacheShips.empty() && !GetMetaData<StdWarship>(mCacheShips[0].ShipId))
    mCacheShips.erase(mCacheShips.begin());
  // OnClose is the end for a finished list too, so the callback also runs when the player has seen
  // every ship.
  if (mCacheShips.empty()) return OnClose();
  const auto row = GetMetaData<StdWarship>(mCacheShips[0].ShipId);
  // Must be made before UpdateShipDefaultInfo, because ShowProperties reads its figures from this
  // ship.
  CurwarShipInfo = AWarship::CreateDefaultWarship(std::uint32_t(row->id), false, 10);
  UpdateShipDefaultInfo(*row);
  HideShipInfo();
  if (isSkipAnimation) LeaveDrawScene();
  if (const auto ship = DepotShipController::NewDepotShipController(CurwarShipInfo))
    ship->SetWaveParticleActive(GameQuality::Quality() > Quality_Middle);
  // A ship without a cutscene isn't launched either; she goes straight to the quay.
  if (HasCutscene(mCacheShips[0], *row))
    Play(TimelineSwitcher::ShipShow, TimelineShowShip);
  else
    NextStep3();
}

void ObtainWarShipUILogic::NextStep2() {
  HideShipInfo();
  Play(TimelineSwitcher::ShipEnterWater, TimelineEnterWater);
}

void ObtainWarShipUILogic::NextStep3() {
  // Starts from full black and clears, which covers the jump from the cutscene to the quay.
  PlayWhite();
  mObtainState = ShowShipModel;
  TimelineSwitcher::StopTimeline();
  HideShipInfo();
  // The page needs the front entry, so the entry is erased only afterwards. From then on the list
  // holds just the ships to come, and an empty one means that this is the last.
  PushUIBase(&*mShipShow, mCacheShips[0]);
  mCacheShips.erase(mCacheShips.begin());
  const bool isLast = mCacheShips.empty();
  mbtnNext.SetText(Localise(isLast ? "ID_ObtainWarshipEnd" : "ID_ObtainWarshipNextButton"));
  if (!isLast) {
    mbtnJamp.SetActive(true);
    // UpdateSkipButton may have faded the button out during the cutscene, so being active is not
    // enough to make it visible.
    TweenAlpha::Begin(mbtnJamp.Object(), 0.3f, 1);
  }
}

void ObtainWarShipUILogic::OnClickNext() {
  // The page goes first, or it would stand over the next ship's cutscene.
  CloseShipShow();
  NextStep1();
}

void ObtainWarShipUILogic::OnUpdate() {
  Screen::OnUpdate();
  if (mObtainState == invalid) return;
  UpdateNextStep();
  UpdateSkipButton();
}

void ObtainWarShipUILogic::UpdateNextStep() {
  // The quay has no cutscene and is left by button only. A cutscene that could not be loaded isn't
  // playing either, so the chain goes on instead of hanging. The value is taken once, and each
  // update takes one step at most, though that step changes the state.
  const bool isOver = mObtainState != ShowShipModel && !TimelineSwitcher::IsPlaying();
  if (isOver && mObtainState == TimelineChoujiang)
    NextStep1();
  else if (isOver && mObtainState == TimelineShowShip)
    NextStep2();
  else if (isOver && mObtainState == TimelineEnterWater)
    NextStep3();
  const bool isAtQuay = mObtainState == ShowShipModel;
  // At the quay there is something to skip only while ships remain.
  mbtnJamp.SetActive(isAtQuay ? !mCacheShips.empty() : TimelineSwitcher::IsPlaying());
  mbtnNext.SetActive(isAtQuay);
  mBg.SetActive(!isAtQuay);   // it only catches touches during cutscenes
}

// A touch brings it, and three seconds without one take it away.
void ObtainWarShipUILogic::OnClickBG() {
  // Renewed by each touch, even while the button shows; only the first touch starts the fade.
  LastClickBgTime = gClock.seconds;
  if (std::exchange(jampShowOrHide, true)) return;
  SetAlphaOf(mbtnJamp.Object(), 0.01f);
  TweenAlpha::Begin(mbtnJamp.Object(), 0.3f, 1);
}
void ObtainWarShipUILogic::UpdateSkipButton() {
  // Touches at 10 and 12 seconds start the fade at 15. At the quay the button stays.
  if (mObtainState == ShowShipModel || !jampShowOrHide || gClock.seconds - LastClickBgTime < 3) return;
  jampShowOrHide = false;
  TweenAlpha::Begin(mbtnJamp.Object(), 0.3f, 0);
}

// What cutscenes ask for

void ObtainWarShipUILogic::OnSignal(const std::string& cue) {
  if (cue.find("endblack") != cue.npos) return PlayWhite();
  if (cue.find("startblack") != cue.npos) return PlayBlack();
  int index = 1;
  TryParse(cue, index);
  ShowShipInfo(index);
}

void ObtainWarShipUILogic::ShowShipInfo(int index) {
  // Two numbers share a panel: 1 and 2 give 0, 3 and 4 give 1, 5 and 6 give 2. So 4 fades the
  // second panel out. A panel missing from the template is passed over.
  if (index < 1 || index > 6 || !mShipInfos[(index - 1) / 2]) return;
  SceneObject& panel = *mShipInfos[(index - 1) / 2];
  const bool comes = index % 2 == 1;
  panel.SetActive(true);
  SetAlphaOf(panel, comes ? 0 : 1);
  TweenAlpha::Begin(panel, comes ? 0.67f : 0.33f, comes ? 1 : 0);
}
void ObtainWarShipUILogic::HideShipInfo() {
  // Switches the panels off, while an even cue just fades them and leaves them active.
  for (const Node& panel : mShipInfos) panel.SetActive(false);
}

static void Fade(const Node& black, float from, float to) {
  if (!black) return;
  SetAlphaOf(*black, from);
  TweenAlpha::Begin(*black, 0.2f, to);
}
// Both work on the same black node: this one uncovers the picture, PlayBlack covers it.
void ObtainWarShipUILogic::PlayWhite() { Fade(mBlack, 1, 0); }
void ObtainWarShipUILogic::PlayBlack() { Fade(mBlack, 0, 1); }

// The panels

void ObtainWarShipUILogic::UpdateShipDefaultInfo(const StdWarship& ship) {
  mShipType.Set(&Label::text, GameUtil::GetShipTypeNameLong(ship.type));
  mShipName.Set(&Label::text, ship.name);
  mShipFeature.Set(&Label::text, Localise(ship.Feature_junxu));
  const std::string* texts[] = {&ship.Description1_junxu, &ship.Description2_junxu, &ship.Description3_junxu};
  for (int i = 0; i < 3; ++i) mShipInfoLabels[i].Set(&Label::text, Localise(*texts[i]));
  ShowWeapons(ship);
  ShowProperties();
}

void ObtainWarShipUILogic::ShowWeapons(const StdWarship& ship) {
  const List<int> types = GetPropertyList<int>(ship, "WeaponType"), counts = GetPropertyList<int>(ship, "WeaponNum");
  // The first type below 1 ends the list: 3, 5, 0, 2 give two cells. WeaponNum is read at the same
  // places, so it must reach as far.
  const auto end = std::find_if(types.begin(), types.end(), [](int type) { return type < 1; });
  mWeaponGrid.Fill(std::size_t(end - types.begin()), [&](ShipWeaponDesc& weapon, int i) {
    weapon.mShipWeaponName->text = Format("({0})", PlayerShipHelper::GetWeaponTypeName(types[i]));
    weapon.mShipWeaponCount->text = Format("{0} {1}", counts[i], PlayerShipHelper::GetWeaponTypeUnit(types[i]));
  });
}

void ObtainWarShipUILogic::ShowProperties() {
  static constexpr int shown[] = {AtSea::Speed, AtSea::Armour, AtSea::SharedSight, AtSea::UnderwaterSight};
  const Ref<AProperty> all = CurwarShipInfo->GetWarShipMaxProperty();
  List<Ref<PropDetail>> found;
  // A property the ship lacks gets no cell, and without any properties the grid is filled with
  // none.
  for (const int id : shown)
    if (const auto property = all ? all->GetPropDetailWithPropId(id) : nullptr) found.push_back(property);
  mPropertyGrid.Fill(found.size(), [&](WarshipProperty& cell, int i) { cell.UpdatePropertyOther(*found[i]); });
}

void ObtainWarShipUILogic::WarshipProperty::UpdatePropertyOther(const PropDetail& property) {
  const float value = property.mList.empty() ? 0 : property.mList[0];
  mPropertyLabel->text = property.mPropShow->Name;
  mValueLabel->text =
      AsMeasure(ToText(GameUtil::PropShownValue(property.mId, value))) + GameUtil::PropUnit(property.mId);
}

// Beside the ship at the quay

void ObtainWarShipShowUILogic::OnOpen(const Any& param) {
  const auto& ship = param.Get<CommonShipConvertItemData>();
  mPlate->Refresh(ship.ShipId, mPlate.Object().position, 0);
  mPlate->SetShowQuickUI(false);
  mItemCount->text = ship.Items.empty() ? "" : Localise("ID_ObtainWarShipItemCount");
  mItems.Fill(ship.Items.size(), [&](Common2025Item& item, int i) {
    item.UpdateData(ship.Items[i].ItemId, ToText(ship.Items[i].ItemCount), i);
  });
}
void ObtainWarShipShowUILogic::OnClose() {
  // Undoes the push in NextStep3: first out of sight, then off the owner's stack.
  HideUI();
  if (mOwner) mOwner->PopUIBase();
}
