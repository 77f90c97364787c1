// Friends of other servers have no fuel to give, but the name of their server.
#include "social/friends/RelationFriendItem.h"

#include "core/lookups/player_names.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "social/friends/NewFriendUILogic.h"
#include "tables/StdRelationshipLevel.h"
using namespace PROTO_COMPANION;
using namespace PROTO_FRIEND;

void RelationFriendItem::UpdateFriendsItem(const Ref<FriendItemData>& item) {
  mItem = item;
  const Person person = PersonOf(*item);
  ShowPerson(person);
  const bool isFromHere = bool(item->Data);
  for (const NodeMember* part :
       std::initializer_list<const NodeMember*>{&mReceive, &mHandsel, &mCohesionIcon, &mCohesion})
    part->SetActive(isFromHere);
  mServer.SetActive(!isFromHere);
  mServer->text = person.server;
  ShowBond();
  ShowBattle();
  if (!isFromHere) return;
  mCohesion->text = ToText(item->Data->unValue);
  mCohesionIcon->spriteName = GameUtil::GetFriendCohesionIcon(int(item->Data->unValue));
  ShowFuel();
}

void RelationFriendItem::ShowFuel() {
  mReceive->isEnabled = mItem->Data->vit_status_recv == E_VIT_STATUS_RECV_WAIT;
  mHandsel->isEnabled = mItem->Data->vit_status_send == E_VIT_STATUS_SEND_NO;
}

// Comrades, partners and best friends
void RelationFriendItem::ShowBond() {
  const auto bond = mItem->Companion;
  const bool isBound = bond && bond->unRelationType != ERelationShip_Friend;
  mBond.SetActive(isBound), mBondLevel.SetActive(isBound), mBondPage.SetActive(isBound);
  if (!isBound) return;
  const bool isComrade = bond->unRelationType == ERelationShip_Battle;
  mBond->text = Localise(isComrade                                         ? "ID_Friend_Comrade"
                         : bond->unRelationType == ERelationShip_Companion ? "ID_Friend_Fere"
                                                                           : "ID_Friend_BestFriend");
  mBond->color = isComrade ? Colour4{99 / 255.f, 192 / 255.f, 1, 1} : Colour4{1, 115 / 255.f, 145 / 255.f, 1};
  const auto level = GetStdRelationShip(int(bond->unLevel), bond->unRelationType);
  if (level) mBondLevel->text = ToText(level->LevelName), mBondPage->text = ToText(level->PageName);
}

// Stands in the place of "online", if his battle may be watched.
void RelationFriendItem::ShowBattle() {
  static constexpr const char* kTexts[] = {"", "ID_Friends_FightingStatus_Match", "ID_Friends_FightingStatus_Prepare",
                                           "ID_Friends_FightingStatus_Fighting"};
  const int status = mItem->Flag ? int(mItem->Flag->fight_flag) : 0;
  const bool isShown = status >= 1 && status <= 3 && mItem->Data->IsPermitWatch;
  mFighting.SetActive(isShown), mIsOnline.SetActive(!isShown);
  if (isShown) mFighting->text = Localise(kTexts[status]);
}

void RelationFriendItem::OnClickFriendItem() {
  const int bond = mItem->Companion ? int(mItem->Companion->unRelationType) : 0;
  const EChackType as = bond == ERelationShip_Battle  ? ELookChackType_Comrade
                        : bond > ERelationShip_Battle ? ELookChackType_Partner
                                                      : ELookChackType_Friend;
  Owner<NewFriendUILogic>().ShowBombBox({mItem, as, mRoot});
}
void RelationFriendItem::OnClickReceiveBtn() { SendToServerFriendReceiveEngery(int(mItem->Data->relation_id)); }
void RelationFriendItem::OnClickHandselBtn() { SendToServerFriendHandselEngery(int(mItem->Data->relation_id)); }
