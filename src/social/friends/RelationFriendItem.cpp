// Friends of other servers have no fuel to give, but the name of their server.
#include "social/friends/RelationFriendItem.h"

#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "data/global/social/presents.h"
#include "engine/scene/routine.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "handlers/social/friends.h"
#include "handlers/social/presents.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
using namespace PROTO_FRIEND;

// Fills one row from a friend and sends what its buttons ask for. Data is there only for a friend
// of this server, and without it the row shows the server's name and no fuel. A present being
// asked for also takes the fuel buttons away, and puts the button for asking in their place unless
// this friend was asked already. Clicks use the item and the present id stored by the last fill.
void RelationFriendItem::UpdateFriendsItem(const Ref<FriendItemData>& item, std::uint32_t askedPresent) {
  ShowFriend(item);
  mServer.SetActive(!item->Data);
  mServer->text = PersonOf(*item).server;
  ShowFuel(askedPresent);
  UpdateAskAndGiftPresent(askedPresent);
  if (item->IsComradeLevelUp) PlayComradeLevelUpEffect();
}

bool RelationFriendItem::TellsBattle() const { return mItem->Data && mItem->Data->IsPermitWatch; }

// The id of the present arrives here as a bool: 0 shows the fuel, any other id hides it.
void RelationFriendItem::ShowFuel(bool isAsking) {
  const bool isShown = mItem->Data && !isAsking;
  mReceive.SetActive(isShown);
  mHandsel.SetActive(isShown);
  // Past this point Data is read without a check, which only a shown row allows.
  if (!isShown) return;
  mReceive->isEnabled = mItem->Data->vit_status_recv == E_VIT_STATUS_RECV_WAIT;
  mHandsel->isEnabled = mItem->Data->vit_status_send == E_VIT_STATUS_SEND_NO;
}
void RelationFriendItem::OnClickReceiveBtn() { SendToServerFriendReceiveEngery(int(mItem->Data->relation_id)); }
void RelationFriendItem::OnClickHandselBtn() { SendToServerFriendHandselEngery(int(mItem->Data->relation_id)); }

void RelationFriendItem::UpdateAskAndGiftPresent(std::uint32_t askedPresent) {
  const Presents& all = Datas<Presents>();
  const std::string role = PersonOf(*mItem).roleId;
  // Any present asked of this friend counts, not just the one now chosen.
  const bool wasAsked = all.SendAskForPresentForRole(role) != 0;
  mAskedToday->spriteName = wasAsked ? "NewExchange_Icon_AskForPresent2" : "NewExchange_Icon_AskForPresent";
  mGivenToday->spriteName =
      all.CheckMySelfGiftPresentForRole(role) ? "NewExchange_Icon_GiftPresent2" : "NewExchange_Icon_GiftPresent";
  // Kept for the click, which comes later and is given no id.
  mAskedPresent = askedPresent;
  mAsk.SetActive(askedPresent && !wasAsked);
}
void RelationFriendItem::OnClickBtnAskPresentFlag() {
  SendToServerAskPresent(PersonOf(*mItem).roleId, mAskedPresent, false);
}

// The row can be destroyed during either wait, so the effect is held weakly and looked at again
// after each.
static Routine Flash(Weak<SceneObject> effect) {
  co_await Seconds(0.2f);
  if (effect) effect->SetActive(true);
  co_await Seconds(0.8f);
  if (effect) effect->SetActive(false);
}
void RelationFriendItem::PlayComradeLevelUpEffect() {
  // ReloadDatas of the list sets the flag from ComradeLevelUpList, so a role left in it would
  // flash again at each reload.
  std::erase(Datas<Companions>().ComradeLevelUpList, PersonOf(*mItem).roleId);
  // Rows share the item with the list, so a second fill before the next reload must not find the
  // flag still set.
  mItem->IsComradeLevelUp = false;
  Flash(mLevelUp);
}
