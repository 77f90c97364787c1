// It goes by his role, so that nobody else is meant when somebody leaves.
#include "social/teams/SocialTeamMemberInfo.h"

#include "core/text/enumeration.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/ships/property_texts.h"
#include "data/global/social/friends.h"
#include "data/global/social/social_team.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/nobility.h"
#include "engine/lang/localise.h"
#include "handlers/social/friends.h"
#include "handlers/social/social_friends.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tables/StdMemberProp.h"
#include "tables/StdMemberRank.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdWeapon.h"
using PROTO_SOCIAL_TEAM::stTeamMember;

// Shows what is known about one member of the team and offers to befriend, whisper to or kick him.
// Only his role id is kept, and the member is looked up again for each display and click. The
// facts come from three stores: the team for ship, commander, pet and weapons, Friends for ladder
// and fleet, and Countries for his place on the world map. Facts that are still unknown are left
// out of the list.
static const TemplateOf<SocialTeamMemberInfo> kTemplate{"SocialTeamMemberInfoFrame"};

void SocialTeamMemberInfo::OnOpen(const Any& param) {
  // A parameter of another type, or none, leaves mShown as it was.
  if (const Shown* given = param.TryGet<Shown>()) mShown = *given;
}
void SocialTeamMemberInfo::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  // Asked for only when the store has nothing on him yet. Until then NobilityOf is empty and its
  // line is missing.
  if (!Datas<Countries>().GetSLGRoleInfo(mShown.roleId)) SendToServerCountryRoleInfo(mShown.roleId);
}
Ref<stTeamMember> SocialTeamMemberInfo::MemberOf(const std::string& role) const {
  return Datas<SocialTeam>().GetSocialTeamMemberInfo(role);
}
void SocialTeamMemberInfo::Kick(const std::string& role) { SendToServerSocialTeamKick(role); }
SocialTeamMemberInfo::Ladder SocialTeamMemberInfo::LadderOf(const PROTO_COMMON::TRoleInfo& role) const {
  // While the double ladder is open, teams have a score and counts of their own; otherwise the
  // common ones apply. Score, fights and wins are switched together, so the rate of wins fits the
  // score beside it.
  if (!DoubleLadderIsOpen()) return {role.LadderScore, role.LadderFightCount, role.LadderWinCount};
  return {role.LadderScore_team, role.LadderFightCount_team, role.LadderWinCount_team};
}
// A figure of 0 counts as unknown and becomes an empty text, which ReloadDatas then drops together
// with its label.
static std::string IfKnown(std::uint32_t figure) { return figure ? ToText(figure) : ""; }

static std::string WeaponsOf(const stTeamMember& member) {
  List<std::string> names;
  for (const auto& suit : member.WeaponSuit)
    if (const auto weapon = FindMetaData<StdWeapon>(int(suit->WeaponSuitID))) names.push_back(ToText(weapon->name));
  return Enumerate(names);
}
static std::string CommanderOf(const stTeamMember& member) {
  const auto row =
      member.Commander ? FindMetaData<StdMemberProp>(int(member.Commander->Commander_StdID)) : Row<StdMemberProp>();
  if (!row) return "";
  // The letter's rank counts from 0 and the table's rows from 1, so rank 0 reads row 1. Without a
  // row the commander is still named, just without a rank.
  const auto rank = FindMetaData<StdMemberRank>(int(member.Commander->Commander_Rank) + 1);
  return Localise("ID_zudui_xinxizhanshi001", ToText(row->member_name), rank ? ToText(rank->rank_name) : "");
}
static std::string PetOf(const stTeamMember& member) {
  const auto row =
      member.Pokemon ? FindMetaData<StdPokemonSpe>(int(member.Pokemon->Pokemon_StdID)) : Row<StdPokemonSpe>();
  return row ? Localise("ID_zudui_xinxizhanshi002", ToText(row->name), member.Pokemon->Pokemon_star) : "";
}

// Needs two answers that come separately: the country from Countries and the peerage from Friends.
// If either is missing, the text is empty.
static std::string NobilityOf(const std::string& roleId) {   // his country on the world map, and his rank there
  const auto* known = Datas<Friends>().SocialOtherPlayerInfo.TryGet(roleId);
  const auto role = Datas<Countries>().GetSLGRoleInfo(roleId);
  const auto country = role ? FindMetaData<StdSLGCountry>(int(role->CountryID)) : Row<StdSLGCountry>();
  return country && known && *known
             ? Localise("ID_StdSLGPersonmiaoshu03", ToText(country->des), GetNobleRankName((*known)->PeerageId))
             : "";
}

void SocialTeamMemberInfo::ReloadDatas() {
  const auto member = MemberOf(mShown.roleId);
  // He has left the team, so there is nothing more to show.
  if (!member) return Close();
  mPlayerName->text = member->Role->RoleName;
  mServerName->text = member->Role->SvrName;
  List<std::pair<const char*, std::string>> facts;
  const auto* known = Datas<Friends>().SocialOtherPlayerInfo.TryGet(mShown.roleId);
  // Two tests, because the store may have no entry for him or an entry with an empty Ref.
  if (known && *known) {
    const PROTO_COMMON::TRoleInfo& role = **known;
    const Ladder ladder = LadderOf(role);
    // Whole percents, rounded down: 7 wins in 9 fights are 700 / 9 = 77%. Someone without a fight
    // gets 100%, which also avoids dividing by zero.
    facts = {{"ID_FleetName001", role.FleetName},
             {"ID_Match_LadderScore", ToText(ladder.score)},
             {"ID_Rank_WinRate", Format("{0}%", ladder.fights ? ladder.wins * 100 / ladder.fights : 100)}};
    mFlower->text = ToText(role.flowerCnt);
    mEgg->text = ToText(role.eggCnt);
  } else {
    mFlower->text = mEgg->text = "0";
  }
  facts.push_back({"ID_CountryName_", NobilityOf(mShown.roleId)});
  // These three describe the chosen ship and mean nothing before he has one.
  if (member->WarshipStdID) {
    facts.push_back({"ID_HonorType", GameUtil::ShowHonorTypeDesc(int(member->WarshipStdID), int(member->HonorType))});
    facts.push_back({"ID_Adviser_Capacity", IfKnown(member->FightCapcity)});
    facts.push_back({"ID_yueshengdengji", IfKnown(member->WarshipZoomLv)});
  }
  facts.push_back({"ID_zudui_zhihuiguan", CommanderOf(*member)});
  facts.push_back({"ID_zudui_jixiangwu", PetOf(*member)});
  facts.push_back({"ID_zudui_wuqitaozhuang", WeaponsOf(*member)});
  // Has to happen before Fill, which takes both the number of cells and each cell's index from
  // this list.
  std::erase_if(facts, [](auto& fact) { return fact.second.empty(); });
  mFacts.Fill(facts.size(), [&](Fact& cell, int i) {
    cell.mName->text = Localise(facts[i].first);
    cell.mValue->text = facts[i].second;
  });
  const auto self = MemberOf(Datas<Player>().RoleId());
  mAddFriend.SetActive(!Datas<Friends>().IsFriend(mShown.roleId));
  // Open only to members whose server has the same name as the player's own. If the player himself
  // isn't found in the team, the button is disabled as well.
  mAddFriend->isEnabled = self && ToText(self->Role->SvrName) == ToText(member->Role->SvrName);
  mKick.SetActive(self && self->IsCaptain);
}

void SocialTeamMemberInfo::OnAddFriend() {
  const auto member = MemberOf(mShown.roleId), self = MemberOf(Datas<Player>().RoleId());
  // Members of the same server get the ordinary friend request. In all other cases, also when one
  // of the two has left the team meanwhile, the social one is sent, which needs only the role id.
  if (member && self && member->Role->SvrID == self->Role->SvrID)
    SendToServerFriendAdd(mShown.roleId);
  else
    SendToServerSocialFriendAdd(mShown.roleId);
  Close();
}
void SocialTeamMemberInfo::OnPrivateFriend() {
  // Fetched before closing; the Ref keeps the member alive for the last line. The whisper starts
  // only after this window is closed, and not at all if he has left or no callback was given.
  const auto member = MemberOf(mShown.roleId);
  Close();
  if (member && mShown.whisper) mShown.whisper(member->Role->RoleName);
}
void SocialTeamMemberInfo::OnKick() {
  Kick(mShown.roleId);
  Close();
}
