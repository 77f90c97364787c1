// Lists what hasn't run out and whose sender is known; his role is asked for as soon as a present comes.
#include "social/friends/presents/FriendPresentUI.h"

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "data/global/social/presents.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "social/friends/NewFriendUILogic.h"
#include "social/friends/presents/FriendGiftItemsUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPresent.h"
#include "ui/framework/touch.h"
using namespace PROTO_SOCIAL_PRESENT;

namespace {
// Differs from its base only in the open type. It needs to be a type of its own because templates
// and tabs are registered by type, though both pages use the same layout path.
struct FriendAskUI : FriendPresentUI {   // the same for wishes
  FriendAskUI() : FriendPresentUI(Ask) {}
};
}
const TemplateOf<FriendPresentUI> kTemplate{"FriendFrameSubUI/FriendPresentPanel"};
const TemplateOf<FriendAskUI> kAskTemplate{"FriendFrameSubUI/FriendPresentPanel"};

static bool HasPresents() { return Datas<Presents>().PresentFriendPoint(); }
static bool HasWishes() { return Datas<Presents>().AskPresentFriendPoint(); }
const TabOf<NewFriendUILogic> kPresents{Friend_GiftItems, "GiftItemsBtn", "ID_Friends_TabPresent",
                                        typeid(FriendPresentUI), HasPresents};
const TabOf<NewFriendUILogic> kWishes{Friend_AskItems, "AskItemsBtn", "ID_Friends_TabAskForPresent",
                                      typeid(FriendAskUI), HasWishes};

// None: his role is still on its way.
static Ref<FriendItemData> FindFriend(const std::string& roleId) {
  // Friends come first, then roles that were fetched for other players. Such a role is wrapped in
  // a new entry on each call, with only SocialFriendInfo filled in here.
  const Friends& friends = Datas<Friends>();
  if (const auto here = friends.GetIsPlayerFriend(roleId)) return here;
  const auto role = ValueAt(friends.SocialOtherPlayerInfo, roleId);
  return role ? Ref<FriendItemData>(FriendItemData{.SocialFriendInfo = role}) : nullptr;
}

// Takes the received wishes, or the base part of each received gift, depending on the tab. Both
// pass the same last filter, which drops a present with exactly 0 seconds left.
List<Ref<TPresent>> FriendPresentUI::Lasting() const {
  const Presents& all = Datas<Presents>();
  List<Ref<TPresent>> presents;
  if (mOpenType == Ask)
    presents = Where(all.MySelfRecvAskPresentList, [](auto& wish) { return wish->Fromto_Type == EFromtoType_Recv; });
  else
    for (const auto& gift : all.MySelfRecvPresentList) presents.push_back(gift->PresentBase_Info);
  return Where(presents, [](auto& one) { return SecondsLeft(*one) > 0; });
}
void FriendPresentUI::ShowUI(const Any& param) {
  List<std::string> unknown;   // he may play on another server, or the first answer was lost
  // Each unknown sender is asked about once: three presents from one stranger make one request.
  for (const auto& present : Lasting())
    if (const std::string role = present->Action_RoleID; !FindFriend(role) && !unknown.Contains(role))
      unknown.push_back(role);
  for (const std::string& role : unknown) SendToServerRoleInfoForPresents(role);
  TabPage::ShowUI(param);
}
void FriendPresentUI::ReloadDatas() {
  const Presents& all = Datas<Presents>();
  mPresents = Where(Lasting(), [](auto& one) { return bool(FindFriend(one->Action_RoleID)); });
  // Sorted before the grid is filled, since ShowRow looks presents up by index.
  Sort(mPresents, [](auto& a, auto& b) { return a->Send_Time > b->Send_Time; });
  mRows.Fill(mPresents.size());
  const bool waits = mOpenType == Present && all.PresentFriendPoint();   // perhaps from somebody whom nobody knows
  // When something waits from an unknown sender the list can be empty, yet the notice that nothing
  // came stays hidden.
  mNoPresents.SetActive(mPresents.empty() && !waits);
  mNoPresentsText->text =
      Localise(mOpenType == Ask ? "ID_Friends_NotAskPresentReceive" : "ID_Friends_NotPresentReceive");
  // Shown while something waits or rows are left, and the sprite tells the two apart: one row and
  // nothing waiting gives the secondary look. The wishes tab has no such button.
  mReceiveAll.SetActive(waits || (mOpenType == Present && !mPresents.empty()));
  mReceiveAll->normalSprite = waits ? "primary" : "secondary";
  if (mOpenType != Ask) return;
  // Read before SeeAskPresents, which marks the wishes as seen and would hide that there was news.
  const bool hadNews = all.AskPresentFriendPoint();
  all.SeeAskPresents();   // also when there are fewer: else the next ones wouldn't be news
  if (hadNews) OnUpdateFriendRedPoint();
}
void FriendPresentUI::ShowRow(FriendPresentItem& row, int index) {
  // ReloadDatas kept only presents whose sender was found. The row relies on that, as it
  // dereferences the friend.
  row.UpdateFriendsItem(FindFriend(mPresents[index]->Action_RoleID), mPresents[index], mOpenType);
}

void FriendPresentUI::OnUpdate() {
  // Works about once a second. The next time is counted from now, so a long pause leads to one
  // tick and not to several: a tick at 10.4 sets the next to 11.4.
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  // A present that has run out needs a full reload, since its row goes and the later ones move up.
  // The reload writes the times too, so the loop below isn't needed then.
  if (AnyOf(mPresents, [](auto& one) { return SecondsLeft(*one) <= 0; })) return ReloadDatas();
  for (int i = 0; i < mRows.Size(); ++i) mRows[i].SetPresentLoseTime();
}

// A row

void FriendPresentUI::FriendPresentItem::Init() {
  AddPressCallback(mPicture, {this, &FriendPresentItem::OnPressPresent});
}
void FriendPresentUI::FriendPresentItem::UpdateFriendsItem(const Ref<FriendItemData>& friendData,
                                                           const Ref<TPresent>& present, OpenType as) {
  mFriend = friendData;
  // Both references are stored before the calls below, which read them, as do the click handlers
  // later.
  mPresent = present;
  for (const Click* button : {&mGet, &mAgree, &mRefuse}) StandsFor(button->Object(), present->PtCltID);   // one of his
  const Person person = PersonOf(*mFriend);
  ShowPerson(person);
  mServer.SetActive(!person.server.empty());
  mServer->text = person.server;
  mHint->text = Localise(as == Ask ? "ID_FirendGift_AskForOnePresent" : "ID_FriendGiftPresent_GiftOnePresent");
  ShowPresent();
  ShowStatus(as);
  SetPresentLoseTime();
}
// Goes from the present's id to its table row, and from there to the item it gives. An unknown
// present yields an empty row: ShowPresent then leaves name and picture blank, and OnPressPresent
// shows no tip.
static Row<StdItem_Stuff> ItemOf(const TPresent& present) {
  const auto row = FindMetaData<StdPresent>(int(present.PresentStdID));
  return row ? GetMetaData<StdItem_Stuff>(row->GiveItemID) : Row<StdItem_Stuff>();
}
void FriendPresentUI::FriendPresentItem::ShowPresent() {
  const auto item = ItemOf(*mPresent);
  mPresentName->text = item ? ToText(item->item_name) : "";
  mFrame->spriteName = GameUtil::GoodsFrame(item ? item->item_quality : 0);
  mPicture->path = item ? GameUtil::GetItemTexture2DPath(*item) : "";
}
void FriendPresentUI::FriendPresentItem::ShowStatus(OpenType as) {
  const Presents& all = Datas<Presents>();
  // The status belongs to the received gift, while the row holds only its base part, so the gift
  // is looked up by id.
  const auto gift = all.GetMySelfRecvPresentByPresentId(mPresent->PtCltID);
  // A wish waits while its action type is BLAG, a present while its gift can be fetched. A gift
  // that isn't found counts as not waiting, so the state label takes the place of the button.
  const bool waits =
      as == Ask ? mPresent->Action_Type == EActionType_BLAG : gift && gift->GetStatus == EGetStatus_CanGet;
  mGet.SetActive(as == Present && waits);
  mAgree.SetActive(as == Ask && waits);
  mRefuse.SetActive(as == Ask && waits);
  mState.SetActive(!waits);
  mGiveBack.SetActive(as == Present);
  // The button stays after a present was given back and only its text changes; OnClickGiveBack
  // then answers with a toast.
  mGiveBack.SetText(Localise(all.CheckMySelfGiftPresentForRole(mPresent->Action_RoleID) ? "ID_Present_GiveBacked"
                                                                                        : "ID_Present_GiveBack"));
}
void FriendPresentUI::FriendPresentItem::SetPresentLoseTime() {
  // A present may run out between two ticks, so -1 is shown as 0 until OnUpdate takes the row
  // away.
  mLoseTime->text = GameUtil::FormatTimerString(std::max<std::int64_t>(SecondsLeft(*mPresent), 0));
}

void FriendPresentUI::FriendPresentItem::OnPressPresent(SceneObject& pressed, bool isPressed) {
  const auto item = ItemOf(*mPresent);
  if (!item) return;
  // The tip lasts as long as the press, since the release arrives here with isPressed false.
  isPressed ? ShowTip(TipData(item->id), &pressed) : HideTip();
}
void FriendPresentUI::FriendPresentItem::OnClickFriendItem() {
  Owner<FriendWindow>().ShowBombBox({mFriend, LookTypeOf(*mFriend), mRoot});
}
void FriendPresentUI::FriendPresentItem::OnClickGet() { SendToServerGetPresent(mPresent->PtCltID); }
void FriendPresentUI::FriendPresentItem::OnClickAgree() { SendToServerAgreeGiftPresent(mPresent->PtCltID); }
// Refusing a wish means asking the server to remove it.
void FriendPresentUI::FriendPresentItem::OnClickRefuse() { SendToServerRemovePresent(mPresent->PtCltID); }
void FriendPresentUI::FriendPresentItem::OnClickGiveBack() {
  // Asked again at the click, as the answer may have changed since the row was drawn.
  if (Datas<Presents>().CheckMySelfGiftPresentForRole(mPresent->Action_RoleID))
    return ShowToast(Localise("ID_Present_GiveBackedDes"));
  Open<FriendGiftItemsUILogic>(FriendGiftItemsUILogic::Wish{mFriend, FriendGiftItemsUILogic::Gift});
}
