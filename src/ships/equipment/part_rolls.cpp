// Decides whether a run goes on.
#include "ships/equipment/part_rolls.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/items/extra_parts.h"
#include "messages/PROTO_EXTRAPART.h"
#include "ui/cells/prices.h"
using namespace ShipUnitsUtil;

// Rolls a part's properties by requests to the server and decides after each answer whether
// another follows. Roll and RollTen check and ask, Start sets the length of the run and notes the
// price, Send uses up one roll, and Continue sends again or ends the run. Locks of refines are
// kept here; those of reforms come from the part's record, corrected by requests still on their
// way. Begin has to come first, as it sets the place through which the part is looked up each
// time.
std::string NameOfTarget(int quality) {
  const char* key = quality == Purple   ? "ID_UnitJingLianZiseYiShang"
                    : quality == Orange ? "ID_UnitJingLianChengseYiShang"
                                        : "ID_UnitJingLianHongseYiShang";
  return GetQualityColor(quality) + Localise(key) + "[-]";
}

void PartRolls::Begin(const PartPlace& place, Kind kind) {
  mPlace = place;
  mKind = kind;
  mLocks.clear();
  mAsked.clear();
  mWon.clear();
  // Only the switch for reforms goes back to one, as it depends on the part's selectprops; that of
  // refines carries over to the next part.
  mIsTen[Reform] = false;
  End();
}

void PartRolls::SwitchTen() {
  const Ref<Part> part = mPlace.Part();
  // Only switching on is refused: a reform already set to ten can still be switched back once
  // selectprops is empty.
  if (mKind == Reform && !IsTen() && (!part || part->selectprops.empty()))
    return ShowToast(Localise("ID_UnitGaiZaobukexuanze"), Refusal);
  mIsTen[mKind] = !mIsTen[mKind];
}

// The part must exist: callers look for it first, as they must before CountOpen too.
int PartRolls::CountLocks() const {
  int locks = 0;
  for (int i = 0; i < int(mPlace.Part()->props.size()); ++i) locks += IsLocked(i);
  return locks;
}
Cost PartRolls::CostOfNext() const {
  const Ref<Part> part = mPlace.Part();
  return !part ? Cost() : (mKind == Reform ? CostOfReform : CostOfRefine)(*part, CountLocks());
}
Cost PartRolls::InsteadOfMaterial() const {
  const Ref<Part> part = mPlace.Part();
  return !part ? Cost() : (mKind == Reform ? InsteadOfReform : InsteadOfRefine)(*part, CountLocks());
}

int PartRolls::PriceInstead() const { return InsteadOfMaterial().money; }
bool PartRolls::IsRolled(int i) const { return mKind == Refine || mPlace.Part()->props[i]->isreform; }
bool PartRolls::IsLocked(int i) const {
  if (mKind == Refine) return mLocks.contains(i);
  const Ref<Part> part = mPlace.Part();
  const bool isAsked = mAskedOf == part && mAsked.contains(i);
  // A request on its way turns round what the record says: an open property that was asked about
  // reads as locked, and a locked one as open. When the place holds another record, mAskedOf no
  // longer matches and islock alone counts.
  return part->props[i]->islock != isAsked;
}
int PartRolls::CountOpen() const {
  int open = 0;
  for (int i = 0; i < int(mPlace.Part()->props.size()); ++i) open += IsRolled(i) && !IsLocked(i);
  return open;
}
void PartRolls::ToggleLock(int i) {
  const Ref<Part> part = mPlace.Part();
  if (!part || i >= int(part->props.size())) return;
  const bool isLocked = IsLocked(i);
  // With two open, the first lock passes and the second is refused; unlocking never is.
  if (!isLocked && CountOpen() <= 1) return ShowToast(Localise("ID_eError_ExtraPart_LockNumError"), Refusal);
  if (mKind == Reform) {
    // Notes that belong to an earlier record go first, or they would turn round locks of the new
    // one.
    if (std::exchange(mAskedOf, part) != part) mAsked.clear();
    // A second touch before the answer takes the note back. The request below uses isLocked as it
    // was read before this change.
    if (!mAsked.erase(i)) mAsked.insert(i);
    (isLocked ? SendToServerExtraPartUnLockProp : SendToServerExtraPartLockProp)(part->partid,
                                                                                 part->props[i]->szpropid);
  } else if (isLocked)
    mLocks.erase(i);
  else
    mLocks.insert(i);
}

void PartRolls::OnRefused() {
  mAsked.clear();
  End();
}

bool PartRolls::HasReached(int quality) const {
  const Ref<Part> part = mPlace.Part();
  // Locked properties don't count, because the next roll leaves them alone.
  for (int i = 0; i < int(part->props.size()); ++i)
    if (!IsLocked(i) && QualityOf(*part->props[i], int(part->rank)) >= quality) return true;
  return false;
}

void PartRolls::Roll() {
  mIsMany = false;
  AskAndStart();
}
void PartRolls::RollTen() {
  mIsMany = true;
  AskAndStart();
}
void PartRolls::NoteWishes() {
  const Ref<Part> part = mPlace.Part();
  // Erasing by iterator takes out one copy only. With 5, 5 and 7 wanted and 5 and 7 left, one 5
  // remains, so the part's properties with propid 5 are noted as won.
  for (const auto& left : part->selectprops)
    if (const auto wish = mWanted.find(left->propid); wish != mWanted.end()) mWanted.erase(wish);
  for (const auto& property : part->props)
    if (mWanted.contains(property->propid)) mWon.insert(property->szpropid);
}
bool PartRolls::HoldsWish() const {
  const Ref<Part> part = mPlace.Part();
  for (int i = 0; mKind == Reform && i < int(part->props.size()); ++i)
    if (!IsLocked(i) && mWon.contains(part->props[i]->szpropid)) return true;
  return false;
}
void PartRolls::AskAndStart() {
  const Ref<Part> part = mPlace.Part();
  if (!part) return;
  if (CountOpen() == 0) return ShowToast(Localise("ID_eError_ExtraPart_AllLock"), Refusal);
  const int quality = mKind == Refine && IsTen() ? target : Purple;
  const Callback start = AtPrice([this] { return PriceInstead(); }, {this, &PartRolls::Start});
  if (HoldsWish()) return ShoConfirmDialog(Localise("ID_UnitsGaiZaoWishTips"), start, 0);
  // A run of reforms with wishes left starts without the question about good properties; a wish
  // already won has been asked about above.
  const bool isWanted = mKind == Reform && IsTen() && !part->selectprops.empty();
  if (isWanted || !HasReached(quality)) return Start();
  ShoConfirmDialog(
      Localise(mKind == Reform ? "ID_UnitsGaiZaoHaveTips" : "ID_UnitsJiangLianHaveTips", NameOfTarget(quality)), start,
      0);
}
void PartRolls::Start() {
  constexpr int kRun = 10;
  mLeft = IsTen() ? kRun : 1;
  mPriceInstead = PriceInstead();
  Send();
}
void PartRolls::Send() {
  const Ref<Part> part = mPlace.Part();
  if (!part) return End();
  List<std::string> kept;
  for (int i = 0; i < int(part->props.size()); ++i)
    if (IsLocked(i)) kept.push_back(part->props[i]->szpropid);
  // Counted when sent: a run of ten has 9 left after its first request, and Continue stops at 0.
  --mLeft;
  mWanted.clear();
  for (const auto& wish : part->selectprops) mWanted.insert(wish->propid);
  (mKind == Reform ? SendToServerExtraPartReForm : SendToServerExtraPartReFine)(part->partid, kept, mIsMany);
}

void PartRolls::Continue(bool isGood) {
  const Ref<Part> part = mPlace.Part();
  if (!part) return End();
  // Must be read before NoteWishes, which takes entries out of mWanted. With 3 wishes sent and 2
  // left, the sizes differ and the run is over.
  const std::size_t wanted = mWanted.size();
  if (mKind == Reform) NoteWishes();
  if (mLeft <= 0 || PriceInstead() != mPriceInstead) return End();   // the material is used up: money would be taken
  const bool isOver = mKind == Refine ? HasReached(target) : part->selectprops.size() != wanted;
  isGood && !isOver ? Send() : End();
}
