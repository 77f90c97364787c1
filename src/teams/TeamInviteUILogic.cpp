// Lists who is here. Friends who are in a battle are left out.
#include "teams/TeamInviteUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/guild/guild.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "handlers/social/social_team.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"

static const TemplateOf<SocialPveInvitePlayerFrame> kTemplate{"SimpleInvitePlayerFrame"};

static List<Person> FriendsHere() {
  const Friends& friends = Datas<Friends>();
  List<Person> here;
  // A friend without a Flag counts as away. One with an offline time or in a fight is left out,
  // too.
  for (const auto& item : friends.GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND))
    if (item->Flag && !item->Flag->offline_time && !item->Flag->fight_flag) here.push_back(PersonOf(*item));
  const int rank = FunctionPreviewHelper::GetFunctionUnlockLevel(FunctionPreviewHelper::SocialPve);
  for (const auto& item : friends.GetSocialFriendRelationList(PROTO_SOCIAL_FRIEND::ERELATION_TYPE_Friend))
    if (const auto role = item->SocialFriendInfo;
        role && friends.SocialFriendIsOnline(role->ID) && int(role->MilitaryRank) > rank)
      here.push_back(PersonOf(*item));
  return here;
}
static List<Person> FleetHere() {
  const auto fleet = Datas<Guild>().GuildInfo;
  List<Person> here;
  // Without a fleet the column is empty, which Offer accepts.
  if (!fleet) return here;
  for (const auto& member : fleet->member)
    if (member->is_online && ToText(member->role_id) != Datas<Player>().RoleId())
      here.push_back(
          {.roleId = member->role_id,
           .name = member->name,
           .ladderIcon = PlayerShipHelper::GetSprotsIconName(int(member->ladder_Score), int(member->ladder_type)),
           .level = int(member->role_level),
           .vip = int(member->vip_level)});
  return here;
}

static std::string BondWith(const std::string& role) {   // empty: no more than friends
  const auto friendly = Datas<Friends>().GetIsPlayerFriend(role);
  // No companion record gives 0, which ends in an empty text just as plain friendship does.
  const int type = friendly && friendly->Companion ? int(friendly->Companion->unRelationType) : 0;
  return type > PROTO_COMPANION::ERelationShip_Friend ? GameUtil::GetFrindRelationshipName(type) : "";
}

void TeamInviteUILogic::OnOpen(const Any&) {
  // Ticks last for one opening only. They are cleared here and not in ReloadDatas, which also runs
  // while the window is open and must keep them.
  mFriends->mChosen.clear();
  mGuild->mChosen.clear();
}
void TeamInviteUILogic::ReloadDatas() {
  mFBFriend.SetActive(!GameUtil::IsDomesticArea());
  // A hidden toggle never filters, whatever value it holds; so its visibility has to be set before
  // it is read.
  const bool isOnlyOfNetwork = mFBFriend.IsActive() && mFBFriend->Value();
  mFriends->Offer(Where(FriendsHere(), [=](const Person& one) { return one.isOfNetwork || !isOnlyOfNetwork; }));
  mGuild->Offer(FleetHere());
}

// The columns

void TeamInviteUILogic::Column::Offer(const List<Person>& people) {
  // The new people must be in place first: the ticks are pruned against them, then the rows and
  // the number are drawn from both. If A and B are ticked and B goes offline, A stays ticked and B
  // won't be invited.
  mPeople = people;
  std::erase_if(mChosen, [&](const std::string& role) {
    return std::ranges::none_of(mPeople, [&](const Person& one) { return one.roleId == role; });
  });
  mRows.Fill(mPeople.size());
  ShowNumber();
}
void TeamInviteUILogic::Column::ShowNumber() {
  mNumber->text = Format("{0}/{1}", mChosen.size(), mPeople.size());
  // Comparing sizes is enough to see whether everybody is ticked, because Offer keeps in mChosen
  // only those who are still listed. An empty list doesn't count as all.
  const bool isAll = !mPeople.empty() && mChosen.size() == mPeople.size();
  mAll.SetText(Localise(isAll ? "ID_Team_Uncheck" : "ID_Team_SelectAll"));
  mAll.SetActive(!mPeople.empty());
}
void TeamInviteUILogic::Column::ShowRow(Row& row, int index) {
  const Person& person = mPeople[index];
  // The row remembers the role itself, so that a touch needs no look into mPeople.
  row.mRole = person.roleId;
  row.mName->text = person.name;
  const std::string bond = BondWith(person.roleId);
  // One label for three notes: the server goes before the bond, and the bond before the fleet.
  row.mNote->text = !person.server.empty() ? person.server : !bond.empty() ? bond : person.fleet;
  row.mStar->spriteName = PlayerShipHelper::GetShipStar(person.level);
  row.mLadder.SetActive(!person.ladderIcon.empty());
  row.mLadder->spriteName = person.ladderIcon;
  row.mVIP.SetActive(person.vip > 0);
  row.mVIP->spriteName = GameUtil::GetNewVipName(person.vip);
  // The tick is drawn from mChosen, so it survives a refill of the rows.
  row.mTick.SetActive(mChosen.Contains(person.roleId));
}
void TeamInviteUILogic::Column::Row::OnClickSelect() {
  Column& column = Owner<Column>();
  // std::erase returns how many it removed: 0 means he wasn't ticked, so he is added. One call
  // thus serves both ways.
  if (!std::erase(column.mChosen, mRole)) column.mChosen.push_back(mRole);
  mTick.SetActive(column.mChosen.Contains(mRole));
  column.ShowNumber();
}
void TeamInviteUILogic::Column::OnClickSelectAll() {
  // Has to be read before mChosen is cleared. With 3 of 5 ticked a touch ticks all 5; with 5 of 5
  // it unticks them.
  const bool isAll = mChosen.size() == mPeople.size();
  mChosen.clear();
  if (!isAll)
    for (const Person& person : mPeople) mChosen.push_back(person.roleId);
  // Only the ticks change here, so the rows are not filled again.
  for (int i = 0; i < mRows.Size(); ++i) mRows[i].mTick.SetActive(!isAll);
  ShowNumber();
}

// The invitation

void TeamInviteUILogic::OnClickInviteButton() {
  // Two different refusals: here there is nobody to tick, further down nobody was ticked. The
  // window stays open after both.
  if (mFriends->mPeople.empty() && mGuild->mPeople.empty())
    return ShowToast(Localise("ID_Error_Team_InviteFriendNull"));
  List<std::string> roles = mFriends->mChosen;
  for (const std::string& role : mGuild->mChosen) {
    // Who is a friend and also in the fleet may be ticked in both columns; removing him before
    // adding him invites him once. Friends A, B and fleet B, C give A, B, C.
    std::erase(roles, role);
    roles.push_back(role);
  }
  if (roles.empty()) return ShowToast(Localise("ID_Error_Team_InviteFailure"));
  SendToServerInvite(roles);
  ShowToast(Localise("ID_Error_Team_InviteOK"));
  Close();
}
void SocialPveInvitePlayerFrame::SendToServerInvite(const List<std::string>& roles) {
  SendToServerSocialTeamInvite(roles);
}
