// Compares two keepsakes, and shows what one has learned from the other.
#include "ships/keepsakes/ExclusiveInheritSubUILogic.h"

#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/keepsake_growth.h"
#include "data/global/ships/keepsakes.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "ships/keepsakes/KeepsakeStrongerSubUIUILogic.h"
#include "tables/StdKeepsake.h"
using PROTO_KEEPSAKE::TKeepsake;

// Puts two keepsakes side by side, previews what the left one would reach, and asks the server to
// pass the right one's growth to it. SetKeepsakeInfo2 fills the sides, the inherit button opens
// the question through Ask, Send makes the request, and the server's answer starts the timed
// ShowInheritance. While that routine is held in mShow, redrawing, selecting and asking are
// refused. mLeftOld keeps the earlier record, so that the last panel can mark the gains.
const TemplateOf<ExclusiveInheritSubUILogic> kTemplate{"Exclusive/ExclusiveInheritSubFrame"};

void ExclusiveInheritSubUILogic::OnOpen(const Any&) {
  mLeft = mLeftOld = mRight = nullptr;
  mLastKind = 0;
}
void ExclusiveInheritSubUILogic::ShowUI(const Any& param) {
  TakeNewRecords();
  TabPage::ShowUI(param);
  for (const Node* panel : {&prefabPnlPropertys, &prefabPnlUpSuccess, &prefabPnlUpSuccessPropertyTips, &EffectPre})
    panel->SetActive(false);
}
void ExclusiveInheritSubUILogic::HideUI() {
  // Cut short, the routine can't clear mShow itself, and ReloadDatas would go on returning early.
  // ShowUI hides the effect that may be left on.
  if (mShow) mShow->Stop();
  mShow.reset();
  TabPage::HideUI();
}

void ExclusiveInheritSubUILogic::ReloadDatas() {
  if (mShow) return;
  const auto kind = FindMetaData<StdKeepsake>(int(mLastKind));
  const bool isAny = mLeft || mRight;
  mLeftInfo->UpdateInfo(mLeft);
  mRightInfo->UpdateInfo(mRight);
  lblInheritTips.SetActive(!isAny);
  goCost.SetActive(isAny);
  List<CostItem> bill;
  // One filled side is enough for a price. The kind placed last sets it, and with no such row the
  // bill stays empty.
  if (isAny && kind) AddMoneyLast(bill, PriceOfInheriting(*kind));
  grdNeedItem.Fill(bill.size(), [&](CostCell& cell, int i) { cell.Show(bill[i]); });
}

void ExclusiveInheritSubUILogic::TakeNewRecords() {
  // mLeftOld is not fetched again here: it would then match the new record, and no gain could be
  // marked.
  for (Ref<TKeepsake>* side : {&mLeft, &mRight})
    if (*side) *side = Datas<Keepsakes>().GetKeepsakeByID((*side)->KeepsakeID);
}
void ExclusiveInheritSubUILogic::ReceiveLock() {
  TakeNewRecords();
  ReloadDatas();
}

// Sides

void ExclusiveInheritSubUILogic::PrefabExclusiveInfo::UpdateInfo(const Ref<TKeepsake>& keepsake) {
  goExclusiveInfo.SetActive(bool(keepsake));
  goChangeExclusive.SetActive(!keepsake);
  if (keepsake) mDetails->Show(*keepsake, Ids::Down);
}
void ExclusiveInheritSubUILogic::PrefabExclusiveInfo::ClickSelect() {
  auto& page = Owner<ExclusiveInheritSubUILogic>();
  page.OpenSelectKeepsake(this == &*page.mLeftInfo);
}
void ExclusiveInheritSubUILogic::OpenSelectKeepsake(bool isLeft) {
  if (!mShow) Owner<KeepsakeStrongerSubUIUILogic>().OpenInheritSelectSubUILogic(isLeft);
}

void ExclusiveInheritSubUILogic::SetKeepsakeInfo2(const Ref<TKeepsake>& keepsake, bool isLeft) {
  const auto isSame = [&](const Ref<TKeepsake>& other) { return other && other->KeepsakeID == keepsake->KeepsakeID; };
  // With A left and B right, choosing B for the left first puts A right, then B left. Had the left
  // been empty, the right would become empty. The other side goes first, while this side still
  // holds its old keepsake.
  if (isSame(isLeft ? mRight : mLeft)) Place(isLeft ? mLeft : mRight, !isLeft);
  Place(keepsake, isLeft);
  ReloadDatas();
}
void ExclusiveInheritSubUILogic::Place(const Ref<TKeepsake>& keepsake, bool isLeft) {
  isLeft ? mLeft = mLeftOld = keepsake : mRight = keepsake;
  if (keepsake) mLastKind = keepsake->KeepsakeStdID;
}

// Asking

void ExclusiveInheritSubUILogic::OnbtnInheritClick() {
  if (mShow) return;
  if (!mLeft || !mRight) return ShowToast(Localise("ID_ExclusiveInherit_PleaseSelectKeessake"));
  if (mLeft->KeepsakeID == mRight->KeepsakeID)
    return ShowToast(Localise("ID_ExclusiveInherit_PleaseSelectOtherKeessake"));
  Ask();
}
void ExclusiveInheritSubUILogic::Line::Compare(std::uint32_t left, std::uint32_t right) {
  SprUp.SetActive(right > left);
  NoChange.SetActive(right <= left);
}
void ExclusiveInheritSubUILogic::Ask() {
  prefabPnlPropertys.SetActive(true);
  // Each value is judged by itself and the larger one shown: star 2, rank 5, level 10 against star
  // 4, rank 3, level 30 gives 4, 5 and 30.
  goStar->Compare(mLeft->Star, mRight->Star);
  goRank->Compare(mLeft->Rank, mRight->Rank);
  goLevel->Compare(mLeft->Level, mRight->Level);
  ShowStars(mStarReached, std::max(mLeft->Star, mRight->Star));
  ShowRank(mRankReached, std::max(mLeft->Rank, mRight->Rank));
  mLevelReached->text = Localise("ID_Keepsake_Level", std::max(mLeft->Level, mRight->Level));
}
void ExclusiveInheritSubUILogic::Send() {
  // The sides are checked again, as ReceiveLock may have replaced them while the question was
  // open. The giver's id goes first, the learner's second.
  if (mLeft && mRight) SendServerKeepSakeInherit(mRight->KeepsakeID, mLeft->KeepsakeID);
}

// Learning

void ExclusiveInheritSubUILogic::OnReciveKeepsakeInherit() {
  if (!mLeft || !mRight || mShow) return;
  CloseQuestion();
  mShow = ShowInheritance();
}
Routine ExclusiveInheritSubUILogic::ShowInheritance() {
  constexpr float kLeaves = 0.5f, kWhole = 3;   // seconds
  constexpr int kLearned = 55;                  // in StdUiSound
  EffectPre.SetActive(true);
  co_await Seconds(kLeaves);
  // Just the picture is emptied at 0.5 seconds; mRight stays set until the whole 3 seconds are
  // over.
  mRightInfo->UpdateInfo(nullptr);
  co_await Seconds(kWhole - kLeaves);
  EffectPre.SetActive(false);
  UISoundPlayer::PlayUISound(kLearned);
  mLeft = mLeft ? Datas<Keepsakes>().GetKeepsakeByID(mLeft->KeepsakeID) : nullptr;
  mRight = nullptr;
  // Cleared before ReloadDatas, which returns at once while it is set.
  mShow.reset();
  ReloadDatas();
  if (mLeft) ShowSuccess();
}
void ExclusiveInheritSubUILogic::ShowSuccess() {
  prefabPnlUpSuccess.SetActive(true);
  ShowStars(mNewStar, mLeft->Star);
  ShowRank(mNewRank, mLeft->Rank);
  mNewLevel->text = Localise("ID_Keepsake_Level", mLeft->Level);
}
void ExclusiveInheritSubUILogic::OpenPnlUpSuccessPropertyTips() {
  prefabPnlUpSuccess.SetActive(false);
  prefabPnlUpSuccessPropertyTips.SetActive(true);
  const auto properties = mLeft ? InOrder(*mLeft, Ids::Down) : List<Ref<PROTO_KEEPSAKE::TSubProp>>();
  const bool isSame = !mLeftOld || mLeftOld == mLeft;
  grdRankProp.Fill(properties.size(), [&](GrownLine& line, int i) {
    const auto& property = *properties[i];
    line.Show(property, isSame ? Gain::None : GainOf(property, *mLeftOld),
              mLeftOld ? SameIn(*mLeftOld, property) : nullptr);
  });
  grdRankProp.ShowFromStart();
}
void ExclusiveInheritSubUILogic::CloseTips() {
  prefabPnlUpSuccessPropertyTips.SetActive(false);
  // The grown record becomes the new base for comparing, and its kind sets the price again.
  Place(mLeft, true);
  ReloadDatas();
}
