// Whether the list or the room is shown follows from the server's wish.
#include "events/wishes/PromisePoolFrameUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/minigames/wish_pool.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/lucky_shooting.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_WISHPOOL.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdModule.h"
#include "tables/StdWishItem.h"
#include "tables/StdWishPool.h"
#include "ui/common/help.h"
using namespace PROTO_WISHPOOL;

const TemplateOf<PromisePoolFrameUILogic> kTemplate{"PromisePoolFrame"};
const TemplateOf<PromisePoolFrameUILogic::Granted> kGrantedTemplate{"SpecialGoodsFrame"};

// The server's target wish, on which ReloadDatas bases its choice between list and room. Without
// pool info it looks up id 0.
static Row<StdWishItem> TargetRow() {   // none: he hasn't wished for anything
  const auto& pool = Datas<WishPool>().WishPoolInfo;
  return FindMetaData<StdWishItem>(pool ? int(pool->TargetWishItemId) : 0);
}
static int Points() { return Datas<WishPool>().WishPoolInfo ? int(Datas<WishPool>().WishPoolInfo->WishValue) : 0; }
static std::string PriceOf(const StdWishItem& wish) {
  return wish.unitprice >= 1 ? Localise("ID_EveryTimeExpense", wish.unitprice) : "";
}
// Returns -1 for a wish without limit, 0 for one used up, otherwise the number left. Until the
// server has told of the wish, the table's full number is taken. Callers must tell -1 from 0, as
// only 0 closes a wish.
int WishesLeft(const StdWishItem& wish) {
  if (!wish.forpurchasing) return -1;
  const auto told = Datas<WishPool>().GetWishPoolWishItem(std::uint32_t(wish.Id));
  return told ? int(told->WishResidueCount) : wish.forpurchasing;
}

// Forgets the earlier choice, so that ShowChoice starts with the first wish of the tab.
void PromisePoolFrameUILogic::OnOpen(const Any&) { mWish = 0; }
void PromisePoolFrameUILogic::ShowUI(const Any& param) {
  Datas<WishPool>().WishPoolRedPointSstatus = false;
  Screen::ShowUI(param);
  SendToServerWishPoolInfo();
}
void PromisePoolFrameUILogic::ReloadDatas() {
  // A reload now could change the room for the list behind the granted prize. ShowGranted makes up
  // for it with a reload of its own.
  if (mIsGranting) return;   // it ends with this
  const auto pool = GetMetaData<StdWishPool>(1);
  mPoints->text = Format("{0}/{1}", Points(), pool ? pool->WishValueMax : 0);
  const bool hasWish = bool(TargetRow());
  mChoice.SetActive(!hasWish);
  mRoom.SetActive(hasWish);
  hasWish ? ShowRoom() : ShowChoice();
}
void PromisePoolFrameUILogic::OnClickHelp() { ShowHelp("ID_PromisePool_HelpInfo"); }

// The choice

void PromisePoolFrameUILogic::ShowChoice() {
  const auto pool = GetMetaData<StdWishPool>(1);
  if (!pool) return;
  List<std::string> names;
  mTabs.clear();
  // There are five name columns, so more tabs than that can't be named, whatever the table's total
  // says.
  for (int n = 1; n <= std::min(pool->tabtotalnum, 5); ++n) {
    const int type = NumberedColumn(pool, "tabtype", n);
    // A tab without a wish to show is left out, so tag numbers and column numbers may differ. If
    // column 2 is skipped, tag 1 stands for column 3; mTabs and names grow together to keep them
    // matched.
    if (!FirstRow<StdWishItem>([=](const StdWishItem& wish) { return wish.isshow == 1 && wish.tab == type; })) continue;
    const LocalText columns[] = {pool->tabname1, pool->tabname2, pool->tabname3, pool->tabname4, pool->tabname5};
    mTabs.push_back(type);
    names.push_back(ToText(columns[n - 1]));
  }
  mTags.Fill(mTabs.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = names[i]; });
  // Without tabs there is no type to look up below, and mTabs would be read past its end.
  if (mTabs.empty()) return;

  List<Row<StdWishItem>> wishes;
  for (const auto& wish : SortedBy(&StdWishItem::order, RowsWhere(&StdWishItem::tab, mTabs[mTags.CurTagIndex()])))
    if (wish->isshow == 1) wishes.push_back(wish);
  // The first wish exists because a tab is listed only when it has one to show. A choice already
  // made survives the reload.
  if (!mWish) mWish = wishes[0]->Id;
  mWishes.Fill(wishes.size(), [&](PromiseItem& item, int i) { item.Show(*wishes[i]); });
  ShowWish();
}
void PromisePoolFrameUILogic::PromiseItem::Show(const StdWishItem& wish) {
  mWish = wish.Id;
  UpdateData(std::uint32_t(wish.itemID), ToText(wish.itemnum));
  // Only 0 is done; a wish without limit gives -1 and stays open.
  mDone.SetActive(WishesLeft(wish) == 0);
  mSelect.SetActive(Owner<PromisePoolFrameUILogic>().mWish == wish.Id);
}
void PromisePoolFrameUILogic::PromiseItem::OnPress(SceneObject& pressed, bool isPressed) {
  SimpleItemBase::OnPress(pressed, isPressed);
  auto& pool = Owner<PromisePoolFrameUILogic>();
  // The whole choice is redrawn, because the select sign has to leave the old cell as well.
  // Pressing the chosen wish again changes nothing.
  if (isPressed && pool.mWish != mWish) {
    pool.mWish = mWish;
    pool.ShowChoice();
  }
}
void PromisePoolFrameUILogic::ShowWish() {
  const auto wish = GetMetaData<StdWishItem>(mWish);
  if (!wish) return;
  const int left = WishesLeft(*wish);
  mChosen->UpdateData(std::uint32_t(wish->itemID), ToText(wish->itemnum));
  mDescription->text = ToText(wish->describetext) + "\n" + ToText(wish->SpecialDec);
  mPrice->text = PriceOf(*wish);
  mLeft->text = left < 0    ? Localise("ID_PromiseItemUnlimited")
                : left == 0 ? Localise("ID_PromiseItemFinish")
                            : Localise("ID_RemainingCanBuyTimes", left);
  // Both a count above 0 and the -1 of an unlimited wish leave the button usable.
  mMakeWish->isEnabled = left != 0;
}
void PromisePoolFrameUILogic::OnWish() {
  // Only asks the server. The room appears when a later reload finds the target set.
  if (const auto wish = GetMetaData<StdWishItem>(mWish))
    SendToServerWishPoolTarget(std::uint32_t(wish->Id), std::uint32_t(wish->itemID));
}

// The room

void PromisePoolFrameUILogic::ShowRoom() {
  constexpr int kPlaces = 18;
  // Used below without a test, so there must be a target before this method is called; ReloadDatas
  // and OnHit both check for one.
  const auto wish = TargetRow();
  const auto item = GetMetaData<StdItem_Stuff>(wish->itemID);
  const auto room = GetMetaData<StdModule>(wish->module);
  const auto pool = GetMetaData<StdWishPool>(1);
  mTarget->UpdateData(std::uint32_t(wish->itemID), ToText(wish->itemnum));
  mTargetName->text = Localise("ID_ThisTimePromise", item ? ToText(item->item_name) : "");
  mTargetPrice->text = PriceOf(*wish);
  const auto& state = *Datas<WishPool>().WishPoolInfo;
  if (pool)
    mHowToEarn->text =
        Format("{0}\n{1}\n\n{2}\n{3}", ToText(pool->conditionstext11),
               Localise(pool->conditionstext12.key, state.NEED_ADD_Diamond), ToText(pool->conditionstext21),
               Localise(pool->conditionstext22.key, state.NEED_DEC_Gold));
  mPlaces.clear();
  // The room's table numbers its positions from 1, the places count from 0: with only positions 1
  // and 4 set, the presents stand at places 0 and 3. Without a room row none are shown.
  for (int n = 1; room && n <= kPlaces; ++n)
    if (NumberedColumn(room, "position", n) > 0) mPlaces.push_back(std::uint32_t(n - 1));
  mPresents.Fill(mPlaces.size(), [&](PromiseRewardItem& present, int i) { present.Show(mPlaces[i]); });
}
void PromisePoolFrameUILogic::PromiseRewardItem::Show(std::uint32_t place) {
  constexpr int kInRow = 6;
  mPlace = place;
  // Three rows of six, centred on the middle. Place 0 is at x = -2.5 * 112 = -280, y = 158; place
  // 8 is column 2 of the second row, at x = -56, y = 0.
  mRoot->position.x = (float(place % kInRow) - 2.5f) * 112;
  mRoot->position.y = (1 - float(place / kInRow)) * 158;
  // What the server knows to be opened shows its item; any other place shows a closed present.
  const auto found = Datas<WishPool>().GetWishPoolShootItem(place);
  mPresent.SetActive(!found);
  mFound.SetActive(bool(found));
  if (found) UpdateData(found->ItemId, ToText(found->ItemNum));
}
void PromisePoolFrameUILogic::OnUpdate() {
  const auto wish = TargetRow();
  const auto told = wish ? Datas<WishPool>().GetWishPoolWishItem(std::uint32_t(wish->Id)) : nullptr;
  // The expiry is made a signed 64-bit number first, so that a time already past gives a negative
  // difference. An empty text is then read as expired, while a wish the server hasn't told of
  // shows nothing.
  const std::string left = told ? GameUtil::TimeLeft(std::int64_t(told->ExpireTime) - CurServerTime()) : "";
  mEnds->text = !told          ? ""
                : left.empty() ? Localise("ID_MainPromisePoolTimeExpires")
                               : Localise("ID_PromisePoolEndDate") + " " + left;
}

void PromisePoolFrameUILogic::OpenPresent(std::uint32_t place) {
  const auto wish = TargetRow();
  if (!wish) return;
  // Checked before asking, so that too few points give a message at once and no request is sent.
  if (Points() < wish->unitprice) return ShowErrorMsg(PROTO_ERROR::eError_WishPool_WishValueLack);
  SendToServerWishPoolShooting(std::uint32_t(wish->Id), place);
}
void PromisePoolFrameUILogic::OnHit(const TSM_WISHPOOL_HIT& hit) {
  constexpr int kOpened = 49;
  // Shows the opened present straight away. The target is tested because ShowRoom can't do without
  // one.
  if (TargetRow()) ShowRoom();
  UISoundPlayer::PlayUISound(kOpened);
  // An ordinary present ends here with the report to the server. Only the wished item goes on to
  // the reset of the wish and the granting.
  if (!hit.IsWishItem) return SendToServerLuckShootingEffectEnd();
  Datas<WishPool>().ResetWishPoolWish(hit.ShootItems->WishItemId);
  ShowGranted({hit.ShootItems->ItemId, hit.ShootItems->ItemNum});
}
Routine PromisePoolFrameUILogic::ShowGranted(SpecialGoodsItemData prize) {
  // Raised before anything is shown, so that no reload gets in between, and lowered again before
  // the ReloadDatas at the end, which would otherwise return at once.
  mIsGranting = true;
  mGranted->ShowUI(prize);
  co_await Until([this] { return !mGranted->IsVisible(); });   // he has touched it
  co_await Seconds(1);
  mIsGranting = false;
  ReloadDatas();
}
void PromisePoolFrameUILogic::OnGiveUp() {
  const auto wish = TargetRow();
  const auto told = wish ? Datas<WishPool>().GetWishPoolWishItem(std::uint32_t(wish->Id)) : nullptr;
  if (!told) return;
  // A wish that has run out is reset without a question, as nothing is left to lose. One still
  // running asks first, and one the server hasn't told of was turned away above.
  if (std::int64_t(told->ExpireTime) <= CurServerTime()) return SendToServerWishPoolReset();
  ShowDialog(DialogData(Localise("ID_WishPoolAskIfItIsOver"), Localise("ID_OK"), SendToServerWishPoolReset,
                        Localise("ID_Cancel")));
}
