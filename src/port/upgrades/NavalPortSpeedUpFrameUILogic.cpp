// What is chosen never exceeds what lies in store, nor what the work can take.
#include "port/upgrades/NavalPortSpeedUpFrameUILogic.h"

#include "core/doors/port.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/port/port_messages.h"
#include "data/global/port/port_view.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/WARSHIP.h"
#include "port/main/work_texts.h"
#include "tables/StdItem_Stuff.h"
#include "ui/framework/touch.h"
using namespace PROTO_NAVALPORTBUILDING;

const TemplateOf<NavalPortSpeedUpFrameUILogic> kTemplate{"NavalPortSpeedUpFrame"};

// Looked up anew on each use, since a work can end while the window is open; null then means it is
// gone, and the callers check for that.
static Ref<NPWorkData> Work(const std::string& id) { return Datas<PortWorks>().GetNavalWorkInfoByWorkId(id); }

void NavalPortSpeedUpFrameUILogic::OnOpen(const Any& param) {
  constexpr int kUnfolds = 90;
  if (const std::string* id = param.TryGet<std::string>()) mStrworkId = *id;
  // Choice, number and hint start afresh for each opening. ReloadDatas picks the first pile when
  // this id matches nothing in store.
  mSelectItemId = 0;
  mnUseNum = 1;
  bShowToast = false;
  UISoundPlayer::PlayUISound(kUnfolds);
}
void NavalPortSpeedUpFrameUILogic::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  // Follows the base call, because the answer comes through mQuoted, which listens while the
  // window is shown.
  AskForQuote();
}

void NavalPortSpeedUpFrameUILogic::AskForQuote() {
  // The old quote goes first. Until the answer arrives no price is shown, and neither button sends
  // anything.
  mQuote.reset();
  if (Work(mStrworkId)) SendToServerNavalPortRoleRequestAccelerate(mStrworkId);
}
void NavalPortSpeedUpFrameUILogic::OnQuote(const PROTO_NAVALPORTROLE::TSM_NP_REQUEST_ACCELERATE& quote) {
  if (ToText(quote.workid) != mStrworkId) return;   // it was for another one
  mQuote = Quote{quote.goldnum, quote.canacctime};
  // The new limit may be lower than the chosen number, and the redraw ends in ShowCount, which
  // cuts it down.
  ReloadDatas();
}
void NavalPortSpeedUpFrameUILogic::OnWork(const Ref<NPWorkData>& work) {
  if (ToText(work->workid) != mStrworkId) return;
  // The same handler serves updates and deletions, so the work is looked up again; one that is
  // gone or finished closes the window.
  const auto now = Work(mStrworkId);
  if (!now || now->status == WorkStatus_finish) return Close();
  AskForQuote();   // what is left costs less, and takes fewer items
  ReloadDatas();
}

// Cheap ones first
List<Ref<PROTO_ITEM::TCltItemInfo>> NavalPortSpeedUpFrameUILogic::FilterSpeedUpItems() const {
  constexpr int kSpeedUps = 27;   // item_type
  const auto work = Work(mStrworkId);
  if (!work) return {};
  const auto rowOf = [](const Ref<Pile>& item) { return GetMetaData<StdItem_Stuff>(int(item->StdItemId)); };
  // A pile qualifies if it is a speed-up and its first parameter is either 0, for any work, or the
  // type of this very work.
  auto items = Where(Datas<Storage>().mStorageItemsList, [&](const Ref<Pile>& item) {
    const auto row = rowOf(item);
    return row && row->item_type == kSpeedUps &&
           (row->item_to_xxx_param1 == 0 || row->item_to_xxx_param1 == int(work->worktype));
  });
  Sort(items, [&](const Ref<Pile>& a, const Ref<Pile>& b) {
    // Quality decides, then the kind, then the pile's own id. With that last key no two piles are
    // equal, so their order doesn't change between reloads. rowOf can't be null here, as the
    // filter has dropped piles without a row.
    return std::tuple(rowOf(a)->item_quality, a->StdItemId, a->ItemID) <
           std::tuple(rowOf(b)->item_quality, b->StdItemId, b->ItemID);
  });
  return items;
}

static std::int64_t SecondsOf(const PROTO_ITEM::TCltItemInfo& item) {
  const auto row = GetMetaData<StdItem_Stuff>(int(item.StdItemId));
  // 0 stands for "takes nothing off", and Most treats it as a pile of no use.
  return row ? row->item_to_xxx_param2 : 0;
}

void NavalPortSpeedUpFrameUILogic::ReloadDatas() {
  ShowWork();
  const auto items = FilterSpeedUpItems();
  // A choice that still exists is kept across reloads together with its number; otherwise the
  // cheapest pile is chosen, with one piece.
  if (!items.empty() && !Datas<Storage>().GetStuffCountByStdUID(mSelectItemId)) {   // the last ones are used up
    mSelectItemId = items[0]->ItemID;
    mnUseNum = 1;
  }
  mGrid.Fill(items.size(), [&](NavalPortSpeedUpItem& cell, int i) {
    cell.UpdataInfo(*items[i]);
    cell.mSelectSprite.SetActive(items[i]->ItemID == mSelectItemId);
  });
  if (const auto scroll = mGrid.GetParentScrollView()) scroll->RestrictWithinBounds(true);   // few stand in the middle
  mNotHaveItemLabel.SetActive(items.empty());
  mItemSpeedUpButton->SetState(items.empty() ? Button::State::Disabled : Button::State::Normal, true);
  ShowCount();
}

void NavalPortSpeedUpFrameUILogic::ShowWork() {
  const auto work = Work(mStrworkId);
  mGoldSpeedUpNeedIcon->spriteName = GameUtil::GetCurrencyIcon(WARSHIP::ECurrencyType_Diamond);
  // Left blank until the server has named a price.
  mGoldSpeedUpCount->text = mQuote ? ToText(mQuote->diamonds) : "";
  mRemaining->text = Localise("ID_NavaPortRemainingTime", "");
  mWorkState->text = Localise(work ? "ID_NavalPortWorking" : "ID_NavalPortWorkFinish");
  // For a work that has ended the state text changes, but the building's and the work's names stay
  // as they were.
  if (!work) return;
  mBuildName->text = GetBuildingNameWithBuildingId(int(work->buildingid));
  mWorkName->text = WorkName(int(work->buildingid), int(work->worktype));
}

std::uint32_t NavalPortSpeedUpFrameUILogic::Most(const Pile& item) const {
  const std::int64_t each = SecondsOf(item);
  const auto work = Work(mStrworkId);
  if (!mQuote || !work || each <= 0) return 0;
  // The quoted seconds were true when the quote came, while the clock runs on, so the smaller of
  // the two is what can still be saved.
  const std::int64_t left = std::min<std::int64_t>(mQuote->seconds, WorkClock(*work).Left());   // it goes on meanwhile
  // Rounds up, so that a last piece may be used in part: 1000 seconds left at 300 each give (1000
  // + 299) / 300 = 4. With 3 in the pile the answer is 3, and with nothing left to save it is 0.
  return std::uint32_t(std::min<std::int64_t>(item.Count, (left + each - 1) / each));
}

void NavalPortSpeedUpFrameUILogic::ShowCount() {
  const auto item = Datas<Storage>().GetStuffCountByStdUID(mSelectItemId);
  // Without a quote Most returns 0, which would wipe out the player's number, so it is left alone
  // until the answer is there.
  if (item && mQuote) mnUseNum = std::min(mnUseNum, Most(*item));
  StandsFor(mItemSpeedUpButton.Object(), mSelectItemId);
  mUseNumber->text = ToText(item ? mnUseNum : 0);
  // The time for the whole number chosen: 3 pieces of 300 seconds show as 900 seconds.
  mItemSpeedUpValue->text = GameUtil::FormatTimerStringClock(item ? SecondsOf(*item) * mnUseNum : 0);
}

void NavalPortSpeedUpFrameUILogic::Select(std::uint32_t itemId) {
  // A new pile may show the hint again; a click on the same one doesn't bring it back.
  if (itemId != mSelectItemId) bShowToast = false;
  mSelectItemId = itemId;
  mnUseNum = 1;
  // Just the marks change, so the grid needn't be filled again.
  for (int i = 0; i < mGrid.Size(); ++i) mGrid[i].mSelectSprite.SetActive(mGrid[i].mItemId == itemId);
  ShowCount();
}

void NavalPortSpeedUpFrameUILogic::Count(int step) {
  // Without a quote the limit would be 0 and a step would clear the number.
  if (!mQuote) return;
  const auto item = Datas<Storage>().GetStuffCountByStdUID(mSelectItemId);
  if (!item) return ShowToast(Localise("ID_NoAccelerantionItemsSelected"));
  const std::uint32_t most = Most(*item);
  if (step < 0) bShowToast = false;
  // The hint is for a plus at the limit when the work, not the store, sets it: 10 in the pile, 4
  // of use, 4 chosen. The exchange stands last, so the flag is set only when the hint really
  // appears, and further presses stay quiet.
  if (step > 0 && mnUseNum >= most && most < item->Count && !std::exchange(bShowToast, true))
    ShowToast(Localise("ID_HaveToUseTheMaximumNumber"));
  // Worked out as int, because 0 - 1 in unsigned numbers would wrap to a huge value; here it
  // becomes -1 and is clamped to 0.
  mnUseNum = std::uint32_t(glm::clamp(int(mnUseNum) + step, 0, int(most)));
  ShowCount();
}

void NavalPortSpeedUpFrameUILogic::OnUpdate() {
  PopUp::OnUpdate();
  const auto work = Work(mStrworkId);
  // Without a work the bars and times keep their last values.
  if (!work) return;
  const WorkClock clock(*work);
  mAllProgressBar->SetQuietly(clock.Done());
  mCanSpeedUpProgressBar->SetQuietly(clock.Done(mQuote ? mQuote->seconds : 0));
  mRemainingTime->text =
      clock.IsDue() ? Localise("ID_ArsenalComingToAnEnd") : GameUtil::FormatTimerStringClock(clock.Left());
  // The quoted time shrinks with the clock once less than that is left.
  mCanSpeedUpTime->text =
      mQuote ? GameUtil::FormatTimerStringClock(std::min<std::int64_t>(mQuote->seconds, clock.Left())) : "";
}

void NavalPortSpeedUpFrameUILogic::OnClickGoldSpeedUpButton() {
  if (!mQuote) return;
  // The id is copied, because the window may show another work by the time the dialog is answered.
  // The work is looked up again then, as it may have ended meanwhile.
  const auto ok = [id = mStrworkId] {
    if (Work(id)) SendToServerNavalPortRoleGoldAccelerate(id);
  };
  ShowNavalPortDialog(DialogData(Localise("ID_Navalport_SpeedUp_Ask_Info", mQuote->diamonds), Localise("ID_OK"), ok,
                                 Localise("ID_Cancel")));
}
void NavalPortSpeedUpFrameUILogic::OnClickItemSpeedUpButton() {
  const auto item = Datas<Storage>().GetStuffCountByStdUID(mSelectItemId);
  ShowCount();   // he may have waited, and needs fewer
  // A number of 0 gets the same message as no pile at all, be it the player's choice or the limit.
  if (!item || mnUseNum == 0) return ShowToast(Localise("ID_NoAccelerantionItemsSelected"));
  // The pile was chosen by its ItemID, but the request names the kind by StdItemId.
  if (Work(mStrworkId) && mQuote)
    SendToServerNavalPortRoleItemAccelerate(mStrworkId, int(item->StdItemId), int(mnUseNum));
}

void NavalPortSpeedUpFrameUILogic::NavalPortSpeedUpItem::UpdataInfo(const Pile& item) {
  // Kept for the click and for Select, which compares it to move the mark.
  mItemId = item.ItemID;
  SetActive(ShowItem(item.StdItemId, ToText(item.Count)));
  mStar.SetActive(false);
  if (Item()) mQuality->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  mTime->text = GameUtil::FormatTimerStringClock(SecondsOf(item));
}
