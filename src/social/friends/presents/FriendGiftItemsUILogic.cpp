// Given is what the player holds; asked for may be anything.
#include "social/friends/presents/FriendGiftItemsUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "data/global/items/storage.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "handlers/social/presents.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPresent.h"
#include "ui/cells/PersonCard.h"
#include "ui/chat/chat_texts.h"

// Lets the player choose one present, to give to a friend or to ask him for. OnOpen stores the
// wish and clears the choice, ReloadDatas fills the grid from the present table, and a clicked
// cell reports back through Choose. The wish's type decides the texts, which cells can be chosen
// and which request goes out. mChosen indexes both mPresents and mItems, so the two must keep the
// same order.
const TemplateOf<FriendGiftItemsUILogic> kTemplate{"FriendFrameSubUI/FriendGiftItemsSubUI"};

void FriendGiftItemsUILogic::OnOpen(const Any& param) {
  if (const Wish* wish = param.TryGet<Wish>()) mWish = *wish;
  // A choice from an earlier opening must not be sent to the new friend.
  mChosen = -1;
}

void FriendGiftItemsUILogic::ReloadDatas() {
  constexpr int m_PresenType = 1001;
  const bool isAsked = mWish.type == Ask;
  mLblTitle->text = Localise(isAsked ? "ID_Friend_AskItemTitle" : "ID_Friend_GiftItemTitle");
  mLblDes1->text = Localise(isAsked ? "ID_Friend_AskItemDes1" : "ID_Friend_GiftItemDes1");
  mBtnGift.SetText(Localise(isAsked ? "ID_Friend_BtnAskTxt" : "ID_Friend_BtnGiftTxt"));
  mPresents = RowsWhere(&StdPresent::PresentType, m_PresenType);
  mItems.Fill(mPresents.size(), [&](GiftItem& cell, int i) {
    cell.SetInfo(*mPresents[i], isAsked);
    // Set on each fill, so that a reload while the screen is open keeps the chosen cell marked.
    cell.ShowEffect(i == mChosen);
  });
}
void FriendGiftItemsUILogic::Choose(int index) {
  mChosen = index;
  // Goes through all cells, because the one marked before has to lose its mark.
  for (int i = 0; i < mItems.Size(); ++i) mItems[i].ShowEffect(i == index);
}

FriendGiftItemsUILogic::GiftItem::GiftItem()
    : ItemCell({"TexIcon", "LblName", "LblCount", "Star?", "LimitTime?", "LimitTimeValue?"}) {
  mListsContents = false;
}
void FriendGiftItemsUILogic::GiftItem::SetInfo(const StdPresent& present, bool isAsked) {
  const int held = int(Datas<Storage>().GetStuffCountByStdID(std::uint32_t(present.GiveItemID)));
  SetActive(ShowItem(std::uint32_t(present.GiveItemID), ToText(held)));
  // The lines below read the item's row, so a cell without one stops here.
  if (!Item()) return;
  // A wish may name what the player lacks; a gift needs at least one in storage. With 0 held, a
  // gift's cell is drawn at half light and OnClick ignores it.
  mCanChoose = isAsked || held > 0;
  mSprBG->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
  const float light = mCanChoose ? 1 : 0.5f;
  mIcon->color = mCount->color = mSprBG->color = {light, light, light, 1};
  mName->color = ColourOf(171, 218, 240, mCanChoose ? 255 : 180);
}
void FriendGiftItemsUILogic::GiftItem::OnClick() {
  if (mCanChoose) Owner<FriendGiftItemsUILogic>().Choose(Index());
}

void FriendGiftItemsUILogic::OnClickBtnGift() {
  const bool isAsked = mWish.type == Ask;
  if (mChosen < 0)
    return ShowToast(Localise(isAsked ? "ID_Friend_UnSelectAskPresentTip" : "ID_Friend_UnSelectGiftPresentTip"),
                     Refusal);
  // A wish goes out at once, while a gift is sent only from the dialog's OK.
  if (isAsked) return Send();
  ShowDialog(DialogData(PutIn(Localise("ID_Friend_GiftPresentTips"),
                              {ToText(mItems[mChosen].Item()->item_name), AsTyped(PersonOf(*mWish.of).name)}),
                        Localise("ID_OK"), {this, &FriendGiftItemsUILogic::Send}, Localise("ID_Cancel")));
}
void FriendGiftItemsUILogic::Send() {
  // Both functions have the same signature, so one pointer picks the request and the arguments are
  // written once.
  const auto send = mWish.type == Ask ? SendToServerAskPresent : SendToServerGiftPresent;
  send(PersonOf(*mWish.of).roleId, std::uint32_t(mPresents[mChosen]->id), bool(mWish.of->Data));
  Close();
}
