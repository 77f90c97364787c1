// Friends of other servers have no bonds.
#include "social/friends/FriendCard.h"

#include "core/lookups/player_names.h"
#include "data/global/social/companions.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "social/friends/NewFriendUILogic.h"
#include "social/friends/bonds/bonds.h"
#include "tables/StdRelationshipLevel.h"
using namespace PROTO_COMPANION;

// Fills a friend's card from one item: the person, the closeness, the bond and the battle.
// ShowFriend stores the item before anything else, because ShowBond and the click read it from
// mItem. Closeness needs Data, and without it both of its widgets are hidden.
void FriendCloseness::Show(const FriendItemData& item) {
  mIcon.SetActive(bool(item.Data));
  mValue.SetActive(bool(item.Data));
  if (!item.Data) return;
  mValue->text = ToText(item.Data->unValue);
  mIcon->spriteName = GameUtil::GetFriendCohesionIcon(int(item.Data->unValue));
}

void FriendCard::ShowFriend(const Ref<FriendItemData>& item) {
  mItem = item;
  ShowPerson(PersonOf(*item));
  mCloseness->Show(*item);
  ShowBond();
  // 0 stands in when there is no flag or when a derived card chooses not to tell of battles.
  ShowBattle(item->Flag && TellsBattle() ? int(item->Flag->fight_flag) : 0);
}

void FriendCard::ShowBond() {
  const Bond* bond = FindBond(mItem->Companion);
  mBond.SetActive(bond);
  mBondLevel.SetActive(bond);
  mBondPage.SetActive(bond);
  // What follows reads Companion, relying on a found bond to mean that there is one.
  if (!bond) return;
  mBond->text = Localise(bond->name);
  mBond->color = bond->colour;
  // A level without a row in the table leaves both texts empty, while the bond's name still shows.
  const auto level = GetStdRelationShip(int(mItem->Companion->unLevel), bond->type);
  mBondLevel->text = level ? ToText(level->LevelName) : "";
  mBondPage->text = level ? ToText(level->PageName) : "";
}

EChackType FriendCard::LookType() const { return LookTypeOf(*mItem); }
// The kind comes through the virtual LookType, so a derived card can change what the box offers
// without a click method of its own.
void FriendCard::OnClickFriendItem() { Owner<FriendWindow>().ShowBombBox({mItem, LookType(), mRoot}); }
