// Lists friends, and buys the paint in the name of the chosen one.
#include "ships/paints/ShipPaintGiveUI.h"

#include <algorithm>

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "data/global/player/money.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "handlers/ships/skins.h"
#include "messages/PROTO_FRIEND.h"
#include "ships/paints/ShipPaintingUILogic.h"
#include "tables/StdPainting.h"
#include "ui/cells/PersonCard.h"

// Runs a gift in two steps: the first screen filters friends by name and remembers one of them,
// the second shows the paint, the friend and the price and sends the purchase. A PaintGift carries
// paint, time and friend from step to step, passing through the workshop's ConfirmGift. Both
// screens look the friend up in the current friends data when they reload, so one who is gone is
// dropped from the choice or closes the confirmation.
static void ShowVip(const Child<Sprite>& badge, int vip) {
  badge.SetActive(vip != 0);
  badge->spriteName = GameUtil::GetNewVipName(vip);
}

// Each opening starts without a friend and without a search, even when no gift is passed and the
// former paint and time stay.
void ShipPaintGiveUI::OnOpen(const Any& param) {
  if (const auto* gift = param.TryGet<PaintGift>()) mGift = *gift;
  mGift.friendId.clear();
  mSought.clear();
}
void ShipPaintGiveUI::ReloadDatas() {
  List<Person> found;
  for (const auto& one : Datas<Friends>().GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND))
    if (const Person person = PersonOf(*one); person.name.find(mSought) != std::string::npos) found.push_back(person);
  mFriendGrid.Fill(found.size(), [&](PaintFriendItem& cell, int i) { cell.Show(found[i]); });
  mShowAllFriends.SetActive(!mSought.empty());
  // A chosen friend who is not in the filtered list is forgotten, so that OK can't act on somebody
  // who isn't shown.
  if (std::ranges::find(found, mGift.friendId, &Person::roleId) == found.end()) mGift.friendId.clear();
  ShowChosen();
}
void ShipPaintGiveUI::PaintFriendItem::Show(const Person& person) {
  mId = person.roleId;
  mFriendName->text = person.name;
  mFace->path = GameUtil::BigHeadIcon(person.head);
  mSprotsIcon->spriteName = person.ladderIcon;
  mStar->spriteName = GameUtil::StarsName(person.level);
  ShowVip(mVIP, person.vip);
  // Stripes the list: cells 0, 2, 4 show their background, the odd ones don't.
  mBG->SetAlpha(Index() % 2 ? 0 : 1);
}

// Changes only the check marks, so the list needn't be filled again.
void ShipPaintGiveUI::Choose(const std::string& id) {
  mGift.friendId = id == mGift.friendId ? "" : id;
  ShowChosen();
}
void ShipPaintGiveUI::ShowChosen() {
  for (int i = 0; i < mFriendGrid.Size(); ++i)
    mFriendGrid[i].mSelect->SetAlpha(!mGift.friendId.empty() && mFriendGrid[i].mId == mGift.friendId);
}
// The former choice goes with the former filter. The input field is emptied as well, so mSought
// alone tells what the list is filtered by.
void ShipPaintGiveUI::Find(const std::string& name) {
  mSought = name;
  mGift.friendId.clear();
  mSearchFriend->Set("");
  ReloadDatas();
}
void ShipPaintGiveUI::OnClickSearchButton() {
  // An empty name is refused here because Find takes it to mean all friends, which has a button of
  // its own.
  if (mSearchFriend->Value().empty()) return ShowToast(Localise("ID_Paint_SearchNameNotNull"), Refusal);
  Find(mSearchFriend->Value());
}
void ShipPaintGiveUI::OnClickInviteButton() {
  if (mGift.friendId.empty()) return ShowToast(Localise("ID_Paint_Please_SelectRole"), Refusal);
  Owner<ShipPaintingUILogic>().ConfirmGift(mGift);
}

void ShipPaintGiveConfirmUI::OnOpen(const Any& param) {
  if (const auto* gift = param.TryGet<PaintGift>()) mGift = *gift;
}
void ShipPaintGiveConfirmUI::ReloadDatas() {
  const auto paint = GetMetaData<StdPainting>(mGift.paint);
  const auto found = Datas<Friends>().GetIsPlayerFriend(mGift.friendId);
  // Both are needed below, so the screen closes before reading either of them.
  if (!paint || !found) return Close();
  const Person person = PersonOf(*found);
  const PaintPrice price = PriceOf(*paint, mGift.time);
  mPaintItem->InitAlone(*paint);
  mPaintItem->ShowOnShip(Owner<ShipPaintingUILogic>().Filter().ship);
  mPaintItem->SetGivePaintDay(*paint, mGift.time);
  mFriendLabel->text = person.name;
  ShowVip(mVIP, person.vip);
  mMoneyIcon->spriteName = GameUtil::GetCurrencyIcon(price.money);
  mMoneyCount->text = ToText(price.count);
  mMoneyCount->color = GameUtil::GetPriceColor(price.count, price.money);
}
void ShipPaintGiveConfirmUI::OnClickBuyAndGive() {
  // Worked out anew from the gift, by the same PriceOf that gave the price on the screen.
  const PaintPrice price = PriceOf(*GetMetaData<StdPainting>(mGift.paint), mGift.time);
  SendToServerGiveSkin(std::uint32_t(mGift.paint), std::uint32_t(mGift.time), std::uint32_t(price.money),
                       std::uint32_t(price.count), mGift.friendId);
}
