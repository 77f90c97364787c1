// Those who are here come first; of them, those who ask for most.
#include "social/friends/ApplyRelationUI.h"

#include "core/doors/dialogs.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "social/friends/NewFriendUILogic.h"
#include "tables/StdRelationshipText.h"
using namespace PROTO_COMPANION;
using namespace PROTO_FRIEND;

// Collects the open requests, sorts them into rows and sends the player's answer to each. On the
// live server they come from the friend list and the companion list, otherwise from the social
// list. Answer tells the kinds apart by whether the item has Data, then by its ApplyType. It only
// sends; the rows change when a later event makes ReloadDatas run again.
const TemplateOf<ApplyRelationUI> kTemplate{"FriendFrameSubUI/FriendApplySubUI"};

static bool HasApplications() {
  // On the live server a waiting companion request is enough by itself to mark the tab.
  return NewFriendUILogic::IsLiveServerFlag()
             ? ApplyFriendPointIgnoreOil() || !Datas<Companions>().GetCompanionApplyList().empty()
             : ApplySocialFriendPoint();
}
const TabOf<NewFriendUILogic> kTab{Friend_Apply, "ApplyFriendButton", "ID_Friends_Apply", typeid(ApplyRelationUI),
                                   HasApplications};

void ApplyRelationUI::ReloadDatas() {
  if (NewFriendUILogic::IsLiveServerFlag()) {
    mItemsData = Datas<Friends>().GetFriendList(E_RELATION_TYPE_WAIT_OPT);
    for (const auto& item : Datas<Companions>().GetCompanionApplyList()) mItemsData.push_back(item);
  } else {
    // Entries without SocialFriendInfo are left out, because Answer takes the role id from it.
    mItemsData = Where(Datas<Friends>().GetSocialFriendApplyRelationList(PROTO_SOCIAL_FRIEND::ERELATION_TYPE_RecvApply),
                       [](auto& item) { return bool(item->SocialFriendInfo); });
  }
  // Pairs compare their first part first, and false comes before true, so a left of 0 leads. The
  // minus puts higher types first: among those with left 0, type 3 gives (false, -3) and stands
  // before type 1 with (false, -1).
  const auto place = [](const FriendItemData& item) { return std::pair(PersonOf(item).left != 0, -item.ApplyType); };
  Sort(mItemsData, [=](auto& a, auto& b) { return place(*a) < place(*b); });
  mRows.Fill(mItemsData.size());
}

void ApplyRelationUI::ApplyRelationItem::UpdateFriendsItem(const Ref<FriendItemData>& item) {
  // Both tables are indexed by ApplyType and must follow the order of the relation values. Their
  // first entries are empty and only keep the index free of a shift.
  static constexpr const char* kKinds[] = {"", "ID_Friend_Apply", "ID_Comrade_Apply", "ID_Fere_Apply",
                                           "ID_Bosom_Apply"};
  static constexpr Colour4 kColours[] = {{},
                                         {178 / 255.f, 221 / 255.f, 216 / 255.f, 1},
                                         {99 / 255.f, 192 / 255.f, 1, 1},
                                         {1, 115 / 255.f, 145 / 255.f, 1},
                                         {1, 115 / 255.f, 145 / 255.f, 1}};
  mItem = item;
  const Person person = PersonOf(*item);
  ShowPerson(person);
  mCloseness->Show(*item);
  mServer.SetActive(!person.server.empty());
  mServer->text = person.server;
  const int type = item->ApplyType;
  // An unknown type hides the label, which also keeps it from reading outside the two tables.
  const bool isKnown = type >= ERelationShip_Friend && type <= ERelationShip_Companion2;
  mType.SetActive(isKnown);
  if (isKnown) {
    mType->text = Localise(kKinds[type]);
    mType->color = mWords->color = kColours[type];
  }
  // The texts are numbered one below the type, so type 3 asks for list 2.
  const auto texts = GetStdRelationTextList(type - 1);
  // The check for an empty list also guards the modulo below against dividing by zero.
  mWords.SetActive(isKnown && type > ERelationShip_Friend && !texts.empty());
  // With a hash of 17 and 5 texts the third one, index 2, is shown. std::hash promises equal
  // results only within one run of the program.
  const std::size_t own = std::hash<std::string>()(person.name);   // his words stay the same
  if (mWords.IsActive()) mWords->text = ToText(texts[own % texts.size()]->text);
}
void ApplyRelationUI::ApplyRelationItem::OnClickFriendItem() {
  Owner<FriendWindow>().ShowBombBox({mItem, ELookChackType_Apply, mRoot});
}

void ApplyRelationUI::ApplyRelationItem::Answer(bool accepts) {
  if (!mItem->Data) {
    const std::string role = mItem->SocialFriendInfo->ID;
    return accepts ? SendToServerSocialFriendAccept(role) : SendToServerSocialFriendRefuse(role);
  }
  const int type = mItem->ApplyType;
  // A friend request is answered by its relation id, the other kinds by the role id.
  if (type == ERelationShip_Friend)
    return SendToServerFriendOPT(int(mItem->Data->relation_id), accepts ? E_FRIEND_OPT_ACCEPT : E_FRIEND_OPT_REFUSE);
  // The role is copied, as the dialog may call this later, when the row already shows someone
  // else.
  const auto answer = [=, role = std::string(mItem->Data->role_id)] {
    accepts ? SendToServerCompanionAccept(role, type) : SendToServerCompanionRefuse(role);
  };
  // A comrade is answered at once; the types that remain are confirmed in a dialog first.
  if (type == ERelationShip_Battle) return answer();
  ShowDialog(DialogData(Localise(accepts ? "ID_Partner_Apply_Yes_tips" : "ID_Partner_Apply_No_tips"), Localise("ID_OK"),
                        answer, Localise("ID_Cancel")));
}
