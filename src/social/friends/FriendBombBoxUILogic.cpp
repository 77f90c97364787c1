// Offers what fits, and asks before what can't be undone.
#include "social/friends/FriendBombBoxUILogic.h"

#include "core/doors/chat.h"
#include "core/doors/dialogs.h"
#include "core/doors/profile.h"
#include "core/doors/toasts.h"
#include "data/global/social/friends.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/picture.h"
#include "handlers/matches/watching.h"
#include "handlers/social/companions.h"
#include "handlers/social/friends.h"
#include "handlers/social/social_friends.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "social/friends/bonds/bonds.h"
#include "social/friends/presents/FriendGiftItemsUILogic.h"
#include "tables/StdGlobalVariables.h"
using namespace PROTO_COMPANION;
using namespace PROTO_FRIEND;

// Shows the actions that fit a touched player and carries out the chosen one. LookTypeOf derives
// the kind of row from the bond: none gives Friend, ERelationShip_Battle gives Comrade, another
// gives Partner. The opener passes the kind in a Touched, OnOpen stores it, and ReloadDatas shows
// the buttons and then places the box. The click methods work from mTouched, using Data where it
// is there and SocialFriendInfo otherwise, and all but the one for watching hide the box first.
EChackType LookTypeOf(const FriendItemData& known) {
  const Bond* bond = FindBond(known.Companion);
  return !bond                                ? ELookChackType_Friend
         : bond->type == ERelationShip_Battle ? ELookChackType_Comrade
                                              : ELookChackType_Partner;
}

void FriendBombBoxUILogic::OnOpen(const Any& param) {
  // A param of another type leaves the last Touched in place.
  if (const Touched* touched = param.TryGet<Touched>()) mTouched = *touched;
}
void FriendBombBoxUILogic::ReloadDatas() {
  if (!mTouched.who) return;
  // The box takes its height from the buttons in the grid, so it must be settled first which of
  // them show.
  ShowActions();
  SetPanelPosition();
}
// Data goes first; an item without it must have SocialFriendInfo.
std::string FriendBombBoxUILogic::RoleId() const {
  const FriendItemData& who = *mTouched.who;
  return who.Data ? who.Data->role_id : who.SocialFriendInfo->ID;
}

static const char* RelieveCaption(const CompanionUnit& bond) {
  if (bond.unRelationType == ERelationShip_Battle) return "ID_Relieve_Comrade";
  // A time that is set means the parting has already begun, so the button offers to call it off.
  // OnClickRelieveComradeButton tests in the same order, and the two must agree, or the caption
  // would promise something else than the click does.
  if (bond.relieve_time) return "ID_Relieve_Cancel";
  return bond.unRelationType == ERelationShip_Companion ? "ID_Relieve_Fere" : "ID_Relieve_BestFriend";
}
void FriendBombBoxUILogic::ShowActions() {
  const FriendItemData& who = *mTouched.who;
  // For rows of the kinds Apply and Add both flags are false, which leaves only the profile and
  // the chat.
  const bool isFriend = mTouched.as == ELookChackType_Friend;
  const bool isBound = mTouched.as == ELookChackType_Comrade || mTouched.as == ELookChackType_Partner;
  mGift.SetActive(isFriend || isBound);
  mAsk.SetActive(isFriend || isBound);
  mDelete.SetActive(isFriend);
  mBlackList.SetActive(isFriend);
  mWatch.SetActive((isFriend || isBound) && who.Data && who.Data->IsPermitWatch);
  // The caption below reads Companion, so the button may show only when there is one.
  mRelieve.SetActive(isBound && who.Companion);
  if (mRelieve.IsActive()) mRelieve.SetText(Localise(RelieveCaption(*who.Companion)));
}

// It hangs down from the row, but stays on the screen.
void FriendBombBoxUILogic::SetPanelPosition() {
  constexpr float kLowest = -285;
  constexpr int kEdges = 25;
  mGrid->Reposition();
  // Five buttons of height 50 make 5 * 50 + 25 = 275. The top may then be no lower than -285 + 275
  // = -10: a row at -120 gets its box at -10, a row at 40 keeps 40.
  mBG->height = int(mGrid->GetChildList().size()) * int(mGrid->cellHeight) + kEdges;
  // When the row no longer exists, the box is placed as if the distance were 0.
  const float above = mTouched.row ? PlaceOnScreen(*mTouched.row).y - PlaceOnScreen(*mRoot).y : 0;
  // The distance is measured on the screen, while position counts in the box's own scale.
  const float top = above / ScreenScale(*mBox);
  mBox->position.y = std::max(top, kLowest + float(mBG->height));
}

void FriendBombBoxUILogic::OnClickUserInfoButton() {
  // mTouched is still read after this call, here and in the other click methods, so hiding the box
  // must not clear it.
  HideUI();
  const auto& other = mTouched.who->SocialFriendInfo;
  ShowProfile(RoleId(), other ? other->SvrID : 0);
}
void FriendBombBoxUILogic::OnClickChatButton() {
  HideUI();
  const auto& friendHere = mTouched.who->Data;
  const auto& other = mTouched.who->SocialFriendInfo;
  friendHere ? OpenWhisperPanel(friendHere->name, RoleId())
             : OpenWhisperPanel(other->Name, RoleId(), int(other->SvrID));
}
void FriendBombBoxUILogic::OnClickGiftItemsButton() {
  HideUI();
  Open<FriendGiftItemsUILogic>(FriendGiftItemsUILogic::Wish{mTouched.who, FriendGiftItemsUILogic::Gift});
}
void FriendBombBoxUILogic::OnClickAskItemsButton() {
  HideUI();
  Open<FriendGiftItemsUILogic>(FriendGiftItemsUILogic::Wish{mTouched.who, FriendGiftItemsUILogic::Ask});
}
void FriendBombBoxUILogic::OnClickWatchGame() {
  const auto flag = mTouched.who->Flag;
  // A missing flag counts as not fighting. The box stays open, so the player can pick something
  // else after the toast.
  if (flag && flag->fight_flag == E_FIGHT_STATUS_Fighting)
    SendToServerFriendWatchGame(RoleId(), PROTO_ROOM_WATCH::EWatchType_Friend);
  else
    ShowToast(Localise("ID_Battle_WatchError"));
}

// Cancel is given no action, so declining sends nothing.
static void Ask(const std::string& question, Callback agreed) {
  ShowDialog(DialogData(question, Localise("ID_OK"), std::move(agreed), Localise("ID_Cancel")));
}
void FriendBombBoxUILogic::OnClickDeleteFriendButton() {
  HideUI();
  if (!mTouched.who->Data) return SendToServerSocialFriendDelete(RoleId());
  // The relation id is copied into the callback, since mTouched may name someone else by the time
  // it runs.
  Ask(Localise("ID_Friend_EnsureDelete", mTouched.who->Data->name),
      [relation = int(mTouched.who->Data->relation_id)] { SendToServerFriendOPT(relation, E_FRIEND_OPT_DELETE); });
}
void FriendBombBoxUILogic::OnClickBlackListButton() {
  HideUI();
  const auto data = mTouched.who->Data;
  if (!data) return SendToServerAddSocialBlackList(RoleId(), 0);
  const auto limit = FindMetaData<StdGlobalVariables>(Variable::CloseFriendship);
  // With a limit of 500, a value of 500 isn't close yet and 501 is.
  const bool isClose = std::int64_t(data->unValue) > (limit ? limit->type_int : 99'999'999);   // no rule: none is
  Ask(Localise(isClose ? "ID_Friend_EnsureDelete" : "ID_isconfirm_jion_blacklist", data->name),
      [=, role = RoleId(), relation = int(data->relation_id)] {
        // A close friend is deleted before he is blocked, and the question names the deletion too.
        // For the others the block alone is sent.
        if (isClose) SendToServerFriendOPT(relation, E_FRIEND_OPT_DELETE);
        SendToServerAddBlackList(role, relation);
      });
}

void FriendBombBoxUILogic::OnClickRelieveComradeButton() {
  HideUI();
  const CompanionUnit& bond = *mTouched.who->Companion;
  const std::string role = RoleId();
  // A comrade bond ends through its own request and a dialog with a countdown, unlike the partner
  // bonds below.
  if (bond.unRelationType == ERelationShip_Battle)
    return ShowCountDownDialog(DialogData(
        Localise("ID_Ensure_Comrade_Relieve"), Localise("ID_OK"),
        [role] { SendToServerCompanionRelieve(role, ERelationShip_Friend); }, Localise("ID_Cancel")));
  // Calling off a parting is sent at once, with no question.
  if (bond.relieve_time) return SendToServerCompanionCancelRelieve(role);
  const std::string name =
      Localise(bond.unRelationType == ERelationShip_Companion ? "ID_Friend_Fere" : "ID_Friend_BestFriend");
  Ask(Localise("ID_Partner_Relieve_Ensure", name, name), [role] { SendToServerCompanionRelieveComp(role); });
}
