// The rules say where each system stands, and what comes before it.
#include "port/casting/CastShipSystems.h"

#include "core/device/path_manager.h"
#include "core/random.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/port/ship_casting.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "port/casting/NavalPortCastShipUILogic.h"
#include "tables/StdCastship.h"
#include "tables/StdCastsys.h"
#include "ui/framework/objects.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Shows the systems of a great ship that are open and unfinished, and her progress as a whole.
// Show keeps the record and calls Draw, which fills the grid and the bar. When a layer is
// finished, PlayCastShipXiaoShiSys starts the routine FadeLayer: the old systems shine and fade,
// then Draw brings the next ones and their entrance plays. While mFading runs, Show for the same
// ship only stores the record, and clicks on a system do nothing.
static int NetValue(const TCastsys& info) {
  return int(info.CastValue_Self + info.CastValue_Fans - info.Damped_CastValue);
}

void CastShipSystems::Show(const CastShipRecord& ship) {
  // Compared before mShip is overwritten. The new record is kept even if the fade goes on, so that
  // FadeLayer ends with the latest state.
  const bool isSame = ship && mShip && ship->CastshipStdID == mShip->CastshipStdID;
  mShip = ship;
  if (IsFading() && isSame) return;
  if (mFading) mFading->Stop();
  mFading.reset();
  Draw();
}
void CastShipSystems::Draw() {
  const auto row = mShip ? GetMetaData<StdCastship>(int(mShip->CastshipStdID)) : Row<StdCastship>();
  if (!row) return;
  List<Row<StdCastsys>> open;
  for (const auto& system : RowsWhere(&StdCastsys::CastsysGroupId, row->CastsysGroupId))
    if (bTheCastShipSystemIsUnlock(system, mShip) && !bTheCastShipSystemIsFinish(system, mShip)) open.push_back(system);
  mItems.Fill(open.size(), [&](CastShipSystemItem& item, int i) {
    // An item may still carry the effects and the alpha of the layer before, so these are cleared
    // first. The line that PlayXiaoshi hid is set again by Show.
    item.EndXiaoshi();
    item.Show(*open[i], mShip);
  });
  ShowProgress(*row);
}
void CastShipSystems::ShowProgress(const StdCastship& row) {
  std::int64_t whole = 0;
  for (const auto& system : RowsWhere(&StdCastsys::CastsysGroupId, row.CastsysGroupId)) whole += system->CastValueAll;
  const int share = ShareOfCast(CashShipAllProgressValue(mShip), whole);
  mAllProgressBar->Set(float(share) / 10'000);
  mAllProgressValue->text = Format("{0}.{1}{2}%", share / 100, share / 10 % 10, share % 10);
  const float width = mAllProgressBar->foreground->width;
  const auto mark = [&](const Child<Sprite>& scale, int at, const char* reached, const char* ahead) {
    // Places the mark from the middle of the bar: 3000 on a width of 400 gives (0.3 - 0.5) * 400 =
    // -80.
    scale.Object().position.x = (float(at) / 10'000 - 0.5f) * width;
    scale->spriteName = share >= at ? reached : ahead;
  };
  mark(mScale1, row.calibration1, "30+", "30-");
  mark(mScale2, row.calibration2, "90+", "90-");
}

void CastShipSystems::PlayCastShipXiaoShiSys() {
  if (!IsFading()) mFading = FadeLayer();
}
Routine CastShipSystems::FadeLayer() {
  constexpr float kSeen = 2, kFades = 0.4f;   // seconds: its last system shines before it goes
  for (int i = 0; i < mItems.Size(); ++i) {
    // The grid still holds the old layer; it is shown once more with the new record, so that its
    // last system appears as finished.
    if (const auto row = GetMetaData<StdCastsys>(int(mItems[i].Id()))) mItems[i].Show(*row, mShip);
    mItems[i].PlayXiaoshi();
  }
  co_await Seconds(kSeen + kFades);
  // Draw is called directly, as Show would turn back while this routine runs. The entrance has to
  // follow it, because EndXiaoshi inside Draw would hide the effect again.
  Draw();
  PlayCastShipSysZhanKai();
}
void CastShipSystems::PlayCastShipSysZhanKai() {
  for (int i = 0; i < mItems.Size(); ++i) mItems[i].PlayZhanKai();
}
void CastShipSystems::PlayCastshipSuccess(std::uint32_t id) {
  for (int i = 0; i < mItems.Size(); ++i)
    if (mItems[i].Id() == id) mItems[i].Flash(mItems[i].mCastShipingSuccess);
}
void CastShipSystems::UpdateRandomParticle() {
  mSparkleIn -= gClock.delta;
  if (mSparkleIn >= 0) return;
  // Set before the search, so a layer with nothing unfinished is looked at again only after the
  // next wait.
  mSparkleIn = float(RandomRange(6, 11));
  List<int> unfinished;
  for (int i = 0; i < mItems.Size(); ++i)
    if (mItems[i].GetCastsysStaus() != ECastsysStatus_Castend) unfinished.push_back(i);
  if (unfinished.empty()) return;
  auto& item = mItems[unfinished[RandomRange(0, int(unfinished.size()))]];
  item.Flash(item.mRandom);
}

// A system

void CastShipSystems::CastShipSystemItem::Show(const StdCastsys& row, const CastShipRecord& ship) {
  mId = std::uint32_t(row.Id);
  const auto info = GetCastShipCastingSysInfo(mId, ship);
  // A system without a record counts as not begun. The status has to be set before ShowValues,
  // which reads it.
  mCastSystatus = info ? int(info->Castsys_Status) : ECastsysStatus_NULL;
  const bool isOver = mCastSystatus == ECastsysStatus_Castend, isCast = mCastSystatus == ECastsysStatus_Casting;
  mName->text = ToText(row.castname);
  mSystemIcon->path = PathManager::GetCastShipSystemIcon(row.CastIcon);
  mSystemIcon->color = isOver || isCast ? Colour4(1, 1, 1, 1) : Colour4(0.5f, 0.5f, 0.5f, 1);
  mSystemBG->spriteName = isOver ? "铸造完" : isCast ? "铸造中" : "铸造前";
  mCastShipNotStart.SetActive(!isOver && !isCast);
  mCastShipFinish.SetActive(isOver);
  mCastShiping.SetActive(!isOver);
  ShowValues(row, info);
  mBGLine->spriteName = ToText(row.linename);
  mBGLine.SetActive(!mBGLine->spriteName.empty());
  mBGLine.Object().position = {row.linex, row.liney, 0};
  mRoot->position = {row.castcoordinatex, row.castcoordinatey, 0};
}
void CastShipSystems::CastShipSystemItem::ShowValues(const StdCastsys& row, const Ref<TCastsys>& info) {
  // Damping is taken off the sum but not off the helpers' own figure below: 300 of the captain's
  // and 200 of the helpers' with 50 damped show 450 in all, and still 200 for the helpers.
  const int net = info ? std::max(NetValue(*info), 0) : 0;
  const bool isOver = mCastSystatus == ECastsysStatus_Castend;
  const auto part = [&](std::int64_t value) { return float(ShareOfCast(value, row.CastValueAll)) / 10'000; };
  // A finished system gets full bars, whatever its values add up to.
  mAllProgress->fillAmount = isOver ? 1 : part(net);
  mMyProgress->fillAmount = isOver ? 1 : part(info ? info->CastValue_Self : 0);
  mMyProgressValue->text = Format("{0}/{1}", net, row.CastValueAll);
  mOtherProgressValue->text =
      Localise("ID_CastShipSystemFansProgress", info ? info->CastValue_Fans : 0, row.CastValueFans);
}

void CastShipSystems::CastShipSystemItem::Fade(float from, float to, float delay) {
  mFade->from = from;
  mFade->to = to;
  mFade->delay = delay;
  // The same tween serves both ways, so it has to be wound back before it plays with the new ends.
  mFade->ResetToBeginning();
  mFade->PlayForward();
}
void CastShipSystems::CastShipSystemItem::Flash(const Node& effect) { Replay(effect); }
void CastShipSystems::CastShipSystemItem::PlayXiaoshi() {
  mXiaoshi.SetActive(true);
  mBGLine.SetActive(false);
  // The delay of 2 seconds is the kSeen of FadeLayer; change both together, or the next layer
  // comes too early or too late.
  Fade(1, 0, 2);
}
void CastShipSystems::CastShipSystemItem::PlayZhanKai() {
  Fade(0, 1, 0);
  Flash(mZhanKai);
}
void CastShipSystems::CastShipSystemItem::EndXiaoshi() {
  mFade->SetEnabled(false);
  SetAlphaOf(*mRoot, 1);
  for (const Node* effect : {&mXiaoshi, &mZhanKai, &mCastShipingSuccess, &mRandom}) effect->SetActive(false);
}
void CastShipSystems::CastShipSystemItem::OnClickItem() {
  if (!Owner<CastShipSystems>().IsFading()) Owner<NavalPortCastShipUILogic>().OnClickSelectSystem(mId);
}
