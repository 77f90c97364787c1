// Asks the server to refine, and shows how it went.
#include "ships/keepsakes/ExclusiveRefineUILogic.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/money.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/keepsakes.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdKeepsakeRefineConsume.h"
#include "tables/StdPropShow.h"
#include "ui/common/help.h"
#include "ui/framework/objects.h"
using PROTO_KEEPSAKE::TKeepsake;
using PROTO_KEEPSAKE::TSubProp;

// Lets the player tick properties of one keepsake, sends them to be refined once or ten times, and
// shows the answer. ClickRefine either sends a single request or starts RefineTen; the answers
// come through ReceiveRefine, which redraws, shows the result and plays the effects. mIsAnswered
// links the two, telling the run that its last request was met. An open result window holds the
// next round back.
const TemplateOf<ExclusiveRefineUILogic> kTemplate{"Exclusive/ExclusiveRefineFrame"};

Ref<TKeepsake> ExclusiveRefineUILogic::Keepsake() const { return Datas<Keepsakes>().GetKeepsakeByID(mKeepsakeId); }
static Row<StdKeepsakeRefineConsume> PriceFor(const Ref<TKeepsake>& keepsake) {
  // A none at any point, be it keepsake, kind or price row, comes out as no price.
  const auto kind = keepsake ? KindOf(*keepsake) : Row<StdKeepsake>();
  return kind ? FindMetaData<StdKeepsakeRefineConsume>(kind->RefineConsumeID) : Row<StdKeepsakeRefineConsume>();
}

// A run belongs to the keepsake that it began with.
void ExclusiveRefineUILogic::OnOpen(const Any& param) {
  if (const auto* keepsake = param.TryGet<std::string>()) {
    if (mRun && mKeepsakeId != *keepsake) {
      // A stopped run doesn't reach its own SetRunning(false), so the buttons are given back here.
      mRun->Stop();
      SetRunning(false);
    }
    mKeepsakeId = *keepsake;
  }
  mChosen.clear();
  CloseResult();
  // A run that goes on for the same keepsake keeps the texts for ten; otherwise the page starts
  // with one.
  SetTenCount(mIsRunning);
}
void ExclusiveRefineUILogic::OnClose() {
  // An open result window is dealt with first; the page itself doesn't close here while a run is
  // going.
  if (winRefineUp.IsActive()) return CloseResult();
  if (!mIsRunning) Close();
}

void ExclusiveRefineUILogic::ReloadDatas() {
  const auto keepsake = Keepsake();
  if (!keepsake) return Close();
  const auto kind = KindOf(*keepsake);
  mFace->UpdateInfo(*keepsake);
  btnChangeCount.SetActive(kind && kind->IsCanTenRefine == 1);
  const auto& properties = keepsake->SubPropS;
  // Ticks are dropped for properties that are gone or have reached their highest value. This comes
  // before the cells and the price, which both read mChosen.
  std::erase_if(mChosen, [&](std::uint32_t id) {
    return std::ranges::none_of(properties, [&](auto& one) { return one->PropStdID == id && !IsAtHighest(*one); });
  });
  listGrdProp.Fill(properties.size(), [&](PrefabProp& cell, int i) {
    cell.Reflesh(*properties[i], mChosen.Contains(properties[i]->PropStdID));
  });
  ShowPrice();
}
void ExclusiveRefineUILogic::ShowPrice() {
  const auto price = PriceFor(Keepsake());
  listGrdGetItem.SetActive(bool(price));
  lblCurrencyDesc.SetActive(price && price->IsLackConsumeOther == 1);
  if (!price) return;
  const int count = int(mChosen.size());
  ShowCosts(listGrdGetItem, CostOfRefining(*price, count));
  // With nothing ticked this counts as one: a LackConsumeNum of 50 gives 50 for none or one, and
  // 150 for three.
  lblCurrencyDesc->text = Localise("ID_ExclusiveRefine13", price->LackConsumeNum * std::max(1, count),
                                   GameUtil::GetCurrencyText(price->LackConsumeType));
}

// Properties

static std::string Refined(const StdKeepsakeProp& property, int value) {
  return Format("{0}{1}", RefinedValue(property.PropID, float(value)), GameUtil::PropUnit(property.PropID));
}
void ExclusiveRefineUILogic::PrefabProp::Reflesh(const TSubProp& property, bool isChosen) {
  // A redraw for the same property leaves its effects alone; a cell that gets another property
  // puts them out. So mId is compared before it is set.
  if (mId != property.PropStdID) {
    goSuccessPar.SetActive(false);
    goFailPar.SetActive(false);
  }
  mId = property.PropStdID;
  Show(property);
  const auto row = FindMetaData<StdKeepsakeProp>(int(mId));
  const bool isFull = IsAtHighest(property);
  lblRankPropValue->text = row ? Refined(*row, property.Value) : "";
  lblPropValueMax->text = row ? Format("{0}{1}", GameUtil::PropShownValue(row->PropID, HighestValue(property)),
                                       GameUtil::PropUnit(row->PropID))
                              : "";
  lblLuckValue->text = Format("{0}/{1}", property.Lucky, row ? row->MaxLuckyCount : 0);
  lblRefineAdd->text = Format("{0}%", RefineChance(property));
  texMax.SetActive(isFull);
  lblMaxValue.SetActive(isFull);
  btnChoose.SetActive(!isFull);
  sprChoose->spriteName = isChosen ? "选择对" : "选择空";
}

void ExclusiveRefineUILogic::Tick(std::uint32_t property) {
  const auto keepsake = Keepsake();
  const auto kind = keepsake ? KindOf(*keepsake) : Row<StdKeepsake>();
  // Erasing nothing means that the tick is new, and just then the limit counts: with
  // RefinePropMaxNum 3 a fourth gets a toast. Taking a tick away works at any number.
  if (std::erase(mChosen, property) == 0) {
    if (!kind || int(mChosen.size()) >= kind->RefinePropMaxNum) return ShowToast(Localise("ID_ExclusiveRefine16"));
    mChosen.push_back(property);
  }
  ReloadDatas();
}

// Requests

void ExclusiveRefineUILogic::SetTenCount(bool isTen) {
  mIsTen = isTen;
  btnChangeCount.SetText(Localise(isTen ? "ID_ExclusiveRefine14" : "ID_ExclusiveRefine7"));
  btnRefine.SetText(Localise(isTen ? "ID_ExclusiveRefine8" : "ID_ExclusiveRefine15"));
}
static bool CanPay(const std::string& id) {
  const auto price = PriceFor(Datas<Keepsakes>().GetKeepsakeByID(id));
  if (price && CanRefineOne(*price)) return true;
  ShowToast(Localise("ID_ExclusiveRefine_ItemNotEnough"));
  return false;
}
void ExclusiveRefineUILogic::ClickRefine() {
  const auto keepsake = Keepsake();
  if (!keepsake || mIsRunning) return;
  List<std::uint32_t> properties;   // as they stand
  // Follows the keepsake's own order: with a, b, c there, ticking c and then a sends a, c. With no
  // ticks the list is empty.
  for (const auto& property : keepsake->SubPropS)
    if (mChosen.Contains(property->PropStdID)) properties.push_back(property->PropStdID);
  if (mIsTen)
    mRun = RefineTen(mKeepsakeId, properties);
  else if (CanPay(mKeepsakeId))
    SendServerKeepsakeRefine(mKeepsakeId, properties);
}
// Both parameters are copies, because the routine outlives ClickRefine. Ticks changed during the
// run don't alter what it sends.
Routine ExclusiveRefineUILogic::RefineTen(std::string keepsake, List<std::uint32_t> properties) {
  constexpr int kTimes = 10;
  SetRunning(true);
  for (int i = 0; i < kTimes; ++i) {
    if (winRefineUp.IsActive()) co_await Until([this] { return !winRefineUp.IsActive(); });
    if (!CanPay(keepsake)) break;
    // Reset before sending, or the answer of an earlier round would pass for this one.
    mIsAnswered = false;
    SendServerKeepsakeRefine(keepsake, properties);
    co_await Seconds(0.2f);
    co_await Until([] { return !IsPaying(); });
    if (!mIsAnswered) break;   // refused, or he was asked and has cancelled
  }
  SetRunning(false);
}
void ExclusiveRefineUILogic::SetRunning(bool isRunning) {
  mIsRunning = isRunning;
  btnClose->isEnabled = btnRefine->isEnabled = btnChangeCount->isEnabled = !isRunning;
}

// Results

void ExclusiveRefineUILogic::ReceiveRefine(const KeepsakeRefinement& refinement) {
  // Answers for another keepsake are dropped before mIsAnswered is set, so they can't keep a run
  // going.
  if (refinement.keepsakeId != mKeepsakeId) return;
  mIsAnswered = true;
  // Comes first, so that the cells carry their present ids when the changes are matched to them
  // below.
  ReloadDatas();
  ShowResult(refinement.changes);
  for (const RefineValueChange& change : refinement.changes)
    for (int i = 0; i < listGrdProp.Size(); ++i)
      if (listGrdProp[i].mId == change.propID) listGrdProp[i].Play(change);
}
void ExclusiveRefineUILogic::PrefabProp::Play(const RefineValueChange& change) {
  // Any difference counts as better: 120 to 126 plays the success effect, 120 to 120 the failure.
  const bool isBetter = change.curValue != change.lastValue;
  const Node& effect = isBetter ? goSuccessPar : goFailPar;
  ShowToast(
      Format("{0} {1}", lblRankPropName->text, Localise(isBetter ? "ID_ExclusiveRefine10" : "ID_ExclusiveRefine11")));
  Replay(effect);
  // A second start while the first still runs would read red as the colour to restore, and the
  // label would stay red.
  if (change.times > 1 && (!mCritical || mCritical->IsOver())) mCritical = PlayCriticalTime();
}
Routine ExclusiveRefineUILogic::PrefabProp::PlayCriticalTime() {
  constexpr float kHalf = 0.25f;   // seconds
  const Colour4 before = lblRefineAdd->color;
  lblRefineAdd->color = {1, 0, 0, 1};
  TweenScale::Begin(lblRefineAdd.Object(), kHalf, glm::vec3(1.2f));
  co_await Seconds(kHalf);
  TweenScale::Begin(lblRefineAdd.Object(), kHalf, glm::vec3(1));
  co_await Seconds(kHalf);
  lblRefineAdd->color = before;
}

void ExclusiveRefineUILogic::ShowResult(const List<RefineValueChange>& changes) {
  constexpr int kBetter = 55;   // in StdUiSound
  List<RefineValueChange> seen = changes;
  // Unchanged values are taken out; if none is left, there is neither sound nor window. Of three
  // changes with one unchanged, two rows are shown.
  std::erase_if(seen, [](auto& change) { return change.curValue == change.lastValue; });
  if (seen.empty()) return;
  UISoundPlayer::PlayUISound(kBetter);
  winRefineUp.SetActive(true);
  listGrdRefineUp.Fill(seen.size(), [&](PrefabRefineUp& cell, int i) { cell.Reflesh(seen[i]); });
}
void ExclusiveRefineUILogic::PrefabRefineUp::Reflesh(const RefineValueChange& change) {
  const auto row = FindMetaData<StdKeepsakeProp>(int(change.propID));
  // The change gives just an id and a value, so the other fields keep their defaults. The two
  // value texts are written after this.
  Show(TSubProp{.PropStdID = change.propID, .Value = change.curValue});
  lblLastValue->text = row ? Refined(*row, change.lastValue) : "";
  lblRankPropValue->text = row ? Refined(*row, change.curValue) : "";
}

void ExclusiveRefineUILogic::ClickHelp() {
  ShowHelp("ID_xinwu_shuxingjinglian_bangzhu", Localise("ID_ExclusiveRefine"));
}
