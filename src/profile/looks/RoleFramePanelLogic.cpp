// Frames that are lent stand in the list only while the captain has them.
#include "profile/looks/RoleFramePanelLogic.h"

#include "core/device/path_manager.h"
#include "core/text/durations.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_ROLE.h"
#include "profile/UserInfoData.h"
#include "tables/StdFrame.h"
#include "tables/StdFrameType.h"
#include "ui/framework/touch.h"

// Lists the frames the captain can see, tries the chosen one on his ship's card and offers to
// wear, take off or buy it. OnOpen starts from the worn frame, ShowUI asks the server for the
// list, and touches and server events lead to ReloadDatas. That fills mKinds and mListed, from
// which the cells and the touch on a kind read by index, then settles mSelected and calls
// ShowChosen. Ownership is looked up in FrameUnitDic each time rather than kept.
static Ref<PROTO_FRAME::FrameUnit> OwnedFrame(int id) {
  const auto* frame = Datas<HeadIcons>().FrameUnitDic.TryGet(std::uint32_t(id));
  return frame ? *frame : nullptr;
}
static std::uint32_t Worn() { return Datas<Player>().PlayerInfo->RoleFrameStdID; }

void RoleFramePanelLogic::OnOpen(const Any&) {
  const auto first = FindMetaData<StdFrameType>(1);
  // The kind of row 1 is open at first; without that row, 0 lists all kinds.
  mKind = first ? first->type : 0;
  mSelected = Worn();
  mSortList.SetActive(false);
}
void RoleFramePanelLogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Sent after the screen is up, since mChanges, which reloads when the list arrives, listens
  // while it is shown.
  SendToServerFrameList();
}

List<Row<StdFrame>> RoleFramePanelLogic::Listed() const {
  auto frames = RowsWhere<StdFrame>([this](const StdFrame& frame) {
    // An owned frame is listed whatever its show says. One he lacks needs show 1 and a time of 0
    // or less, so a frame with a term stays out.
    const bool isListed = OwnedFrame(frame.id) || (frame.show == 1 && frame.time <= 0);
    return isListed && (mKind == 0 || frame.type == mKind);
  });
  Sort(frames, [](auto& a, auto& b) {
    const bool isWorn = std::uint32_t(a->id) == Worn();
    // The worn frame goes first and the rest by falling sort: 3, 8 and 5 with 3 worn give 3, 8, 5.
    return isWorn != (std::uint32_t(b->id) == Worn()) ? isWorn : a->sort > b->sort;
  });
  return frames;
}

void RoleFramePanelLogic::ReloadDatas() {
  mKinds = EveryRow<StdFrameType>();
  mListed = Listed();
  mSorts.Fill(mKinds.size(), [&](FrameSortItem& item, int i) { item.mName->text = ToText(mKinds[i]->typename_); });
  for (const auto& kind : mKinds)
    if (kind->type == mKind) mSort.SetText(ToText(kind->typename_));
  // A frame that was lost or is of another kind gives way to the first row, or to 0 if there is
  // none.
  if (!std::ranges::any_of(mListed, [&](auto& frame) { return std::uint32_t(frame->id) == mSelected; }))
    mSelected = mListed.empty() ? 0 : std::uint32_t(mListed[0]->id);
  mFrames.Fill(mListed.size());
  ShowChosen();
}
void RoleFramePanelLogic::ShowRow(RoleFrameTreeItem& cell, int row) {
  const StdFrame& frame = *mListed[row];
  cell.mId = std::uint32_t(frame.id);
  cell.mName->text = ToText(frame.Name);
  cell.mWorn.SetActive(std::uint32_t(frame.id) == Worn());
  cell.mGround->spriteName = std::uint32_t(frame.id) == mSelected ? "button_活动_选中" : "button_活动_未选中";
}
void RoleFramePanelLogic::RoleFrameTreeItem::OnClickItemBtn() {
  auto& panel = Owner<RoleFramePanelLogic>();
  panel.mSelected = mId;
  panel.ReloadDatas();
}
void RoleFramePanelLogic::FrameSortItem::OnClickItem() {
  auto& panel = Owner<RoleFramePanelLogic>();
  // Index counts in the order in which mSorts was filled from mKinds, so the two must stay in
  // step.
  panel.mKind = panel.mKinds[Index()]->type;
  panel.mSortList.SetActive(false);
  panel.ReloadDatas();
}

void RoleFramePanelLogic::ShowChosen() {
  const auto frame = FindMetaData<StdFrame>(int(mSelected));
  mPlayerName->text = Datas<Player>().PlayerInfo->Name;
  mShip->UpdateInfo(OwnProfile());
  mShip->UpdataFrameInfo(mSelected);
  mUse.SetActive(bool(frame));
  // These are reset before the early return, so nothing of the previous frame stays when no row is
  // found.
  mBuy.SetActive(false);
  mNotOwned.SetActive(false);
  mLimit.SetActive(bool(frame));
  if (!frame) return;
  // The first strip takes long4; the other three follow in order from long1.
  const std::string* strips[] = {&frame->long4, &frame->long1, &frame->long2, &frame->long3};
  for (std::size_t i = 0; i < std::size(strips); ++i) mStrips[i]->path = PathManager::GetUserFramePath(*strips[i]);
  mGetBy->text = ToText(frame->buyDes);
  mUseBy->text = ToText(frame->useDes);
  // A time of -1 means there is no term to show; 0 still shows the line, with the text for
  // forever.
  mLimit.SetActive(frame->time != -1);
  ShowTime();

  // Both a currency and an amount are needed; a row with just one of them counts as not for sale.
  const bool isForSale = frame->moneytype > 0 && frame->moneynum > 0;
  StandsFor(mUse.Object(), OwnedFrame(frame->id) ? "his" : "for sale");   // a lent one may run out
  if (const auto own = OwnedFrame(frame->id)) {
    const bool isWorn = Worn() == mSelected;
    // Wearing names the captain's own copy by its frameid, while buying sends the id of the table
    // row. One button does both ways: isWorn, copied here, decides between taking off and putting
    // on.
    Offer(mUse, Localise(isWorn ? "ID_Frame_TakeOff" : "ID_FrameEnable"),
          [id = ToText(own->frameid), isWorn] { SendToServerFrameAdorn(id, isWorn ? Frame_TakeOff : Frame_Wear); });
  } else if (isForSale) {
    mPriceIcon->spriteName = GameUtil::GetCurrencyIcon(frame->moneytype);
    mPrice->text = ToText(frame->moneynum);
    mBuy.SetActive(true);
    Offer(mUse, Localise("ID_Shop_BuyTitle"), [id = mSelected] { SendToServerFrameGet(id); });
  } else {
    // Neither owned nor for sale: there is nothing to press, so a label takes the place of the
    // button.
    mUse.SetActive(false);
    mNotOwned.SetActive(true);
  }
}
void RoleFramePanelLogic::ShowTime() {
  const auto frame = FindMetaData<StdFrame>(int(mSelected));
  if (!frame) return;
  const auto own = OwnedFrame(frame->id);
  // A time of 0 is asked first, so endtime does not count for a frame without a term. Otherwise an
  // owned frame shows what is left, and one he lacks the whole term.
  mTime->text = frame->time == 0 ? Localise("ID_Frame_State_forever")
                : own            ? TimeLeft(std::int64_t(own->endtime))
                                 : GameUtil::RefreshTimeString(frame->time, true);
}
