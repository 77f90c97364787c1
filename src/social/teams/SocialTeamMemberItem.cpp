// The player himself is drawn from his own data, others from what was asked about them.
#include "social/teams/SocialTeamMemberItem.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/scenes/scene_objects.h"
#include "data/global/matches/season.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/global/ships/warships.h"
#include "data/global/social/friends.h"
#include "data/global/social/social_team.h"
#include "data/global/social/team_ships.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "match/preparation/CompanionCards.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_WARSHIP.h"
#include "social/teams/weapon_suits.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipMedal.h"
#include "teams/voice_marks.h"
#include "ui/cells/head_skins.h"
#include "ui/framework/touch.h"

// Fills one berth of a team's room from a member's record, or empties it when there is none.
// UpdateItemData stores the record and the role id first; the Show methods then read both from
// mInfo and mRoleId, so they have to run after it. How the member looks comes from LooksOfMember,
// which asks the player's own stores for himself and the friends' store for others. ShowState
// comes after the stamp of a new member, because it relies on mWasReady having been reset. Voice
// and volume are also redrawn by signals between two updates.
static List<std::uint32_t> OwnShipGroups() {
  const auto own = Datas<ShipCollections>().ShipCollect;
  return own ? own->ship_collect : List<std::uint32_t>();
}
// Score and ladder have to be chosen together, since ShowPlayer looks up the ladder's icon by
// both: a team score read on the common ladder could give the wrong icon.
SocialTeamMemberItem::Looks SocialTeamMemberItem::LooksOfMember() const {
  const bool isDouble = DoubleLadderIsOpen();
  const int ladder = isDouble ? ELadderType_Team : ELadderType_All;
  const Player& player = Datas<Player>();
  if (mRoleId == player.RoleId()) {
    const HEAD_SKIN& skin = Datas<HeadIcons>().GetHEAD_SKIN();
    // A SkinShowId other than 0 wins; with 0 the worn skin is taken.
    return {.skin = int(skin.SkinShowId ? skin.SkinShowId : skin.wearID),
            .head = player.PlayerStdHeadIconID,
            .rank = player.MilitaryRank(),
            .score = isDouble ? player.PlayerInfo->LadderScore_team : player.PlayerInfo->LadderScore,
            .ladder = ladder,
            .frame = player.PlayerInfo->RoleFrameStdID,
            .shipGroups = OwnShipGroups()};
  }
  const auto* known = Datas<Friends>().SocialOtherPlayerInfo.TryGet(mRoleId);
  // Nothing is known of him yet, neither an entry nor a filled one. The fields not named keep the
  // defaults of Looks: head 1, no rank, score 0, no badges.
  if (!known || !*known) return {.ladder = isDouble ? ELadderType_Single : ELadderType_All};
  const PROTO_COMMON::TRoleInfo& other = **known;
  return {.skin = int(other.HeadSkinStdid),
          .head = std::max(int(other.HeadIcon), 1),
          .rank = int(other.MilitaryRank),
          .score = isDouble ? other.LadderScore_team : other.LadderScore,
          .ladder = ladder,
          .frame = other.FrameStdID,
          .shipGroups = other.ship_collect};
}

// The tween takes 0.2 seconds and ends at scale 1 from either side: a new member grows from 0.8,
// the ready mark shrinks from 1.8.
static void Stamp(SceneObject& object, float from) {   // it comes down to its own size
  object.scale = glm::vec3(from);
  TweenScale::Begin(object, 0.2f, glm::vec3(1));
}

void SocialTeamMemberItem::UpdateItemData(const Ref<Member>& member) {
  mInfo = member;
  const std::string role = member ? ToText(member->Role->RoleID) : "";
  // The exchange hands back the former id, so isNew holds when the berth changes hands and not
  // when the same member is drawn again. A free place stores an empty id, so whoever comes next is
  // new.
  const bool isNew = std::exchange(mRoleId, role) != role;
  StandsFor(*mRoot, role);
  mMember.SetActive(bool(member));
  mInviteButton.SetActive(!member);
  // Everything below reads through mInfo, which is null for a free place.
  if (!member) return;
  ShowPlayer();
  ShowShip();
  ShowCompanions();
  if (isNew) {
    Stamp(*mMember, 0.8f);
    // Has to come before ShowState. If a ready member is replaced by another ready one, the old
    // true would keep the newcomer's ready mark from being stamped.
    mWasReady = false;
  }
  ShowState();
  ShowVoice();
}

void SocialTeamMemberItem::ShowPlayer() {
  const Looks looks = LooksOfMember();
  const auto skin = FindMetaData<StdHeadSkin>(looks.skin);
  // A skin with a row in the table brings its own picture; without a row the ordinary head icon is
  // drawn.
  mFace->path = skin ? PathManager::GetIconHeadPath(skin->ResourcesName) : GameUtil::BigHeadIcon(looks.head);
  ShowFigure(*mFigure, *mFace, skin);
  GameUtil::CreateParticle2(&mFace->Object(), skin ? skin->SkinInSpcEffects3 : "");
  // Rank 0 means none: the icon is hidden and the label emptied, or the rank of the one drawn here
  // before would stay.
  mRankIcon.SetActive(looks.rank > 0);
  if (looks.rank > 0) mRankIcon->path = GameUtil::GetNewMilitaryRankIcon(looks.rank);
  mRankLevel->text = looks.rank > 0 ? GameUtil::GetMilitaryRankName(looks.rank) : "";
  mLadder->spriteName = PlayerShipHelper::GetSprotsIconName(int(looks.score), looks.ladder);
  // Name and server come from the team's record and not from Looks, so they are there even while
  // nothing else is known of him.
  mPlayerName->text = mInfo->Role->RoleName;
  mServerName->text = mInfo->Role->SvrName;
  mCaptain.SetActive(mInfo->IsCaptain);
  mFrame->Show(looks.frame);
  ShowShipGroups(mShipGroups, looks.shipGroups);
  mSkinButton.SetActive(mRoleId == Datas<Player>().RoleId());
}

void SocialTeamMemberItem::ShowShip() {
  // An id the table doesn't know counts as no ship, just as an empty choice does.
  const auto row = FindMetaData<StdWarship>(int(mInfo->WarshipStdID));
  mHaveShip.SetActive(bool(row));
  mNoShip.SetActive(!row);
  const bool isSelf = mRoleId == Datas<Player>().RoleId();   // nobody chooses for others
  mChooseShip->text = Localise(isSelf ? "ID_SocialTeamPVEChooseShip" : "ID_eError_Team_NotSelectShip");
  mChooseRing.SetActive(isSelf);
  if (!row) return;
  // For his own ship the rank in the player's store goes before the one in the team's record. With
  // 5 in the store and 3 in the record, 5 is shown; if the ship isn't found or its rank is 0, it
  // is 3.
  const auto own = isSelf ? Datas<Warships>().GetWarship(row->id) : nullptr;
  const Ref<AWarship::Record> record =
      PROTO_WARSHIP::TWarshipData{.StdWarshipID = mInfo->WarshipStdID,
                                  .Rank = own && own->Rank() ? own->Rank() : mInfo->WarshipRank,
                                  .Elitewarship = mInfo->IsElite,
                                  .HonorType = GameUtil::IsShowHonorInRoomMode() ? mInfo->HonorType : 0};
  mShip->Show(*New<AWarship>(record, false));
  ShowGear();
  // A type of 0 means there is no substitute, and the icon is left as it is.
  if (const int type = SubstituteTypeOf(*mInfo)) mShipType->spriteName = PlayerShipHelper::GetNewShipType_D(type);
}

void SocialTeamMemberItem::ShowGear() {
  constexpr Colour4 kShining{1, 0.74f, 0.37f, 1};
  constexpr std::uint32_t kBest = 5;   // stars of a keepsake
  const auto medal = PlayerShipHelper::MedalOfShip(mInfo->WarshipMedal, mInfo->WarshipStdID);
  if (medal && !medal->SpecialEffectFlag.empty()) mShipName->color = kShining;
  const std::string suit = SignOfWeaponSuits(*mInfo);
  mWeaponSuit.SetActive(!suit.empty());
  mWeaponSuit->spriteName = suit;
  // Counts the suits in the record and stops at 4: with six of them it still says 4.
  mSuitLevel->text = std::to_string(std::min<std::size_t>(mInfo->WeaponSuit.size(), 4));
  // One suit whose skill is effective is enough for the glow.
  mSuitGlow.SetActive(std::ranges::any_of(mInfo->WeaponSuit, [](auto& one) { return one->SkillIsEffective; }));
  mKeepsake.SetActive(mInfo->KeepsakeStdID != 0);
  mKeepsake->spriteName = mInfo->KeepsakeStar == kBest ? "xinwuicon_a_2" : "xinwuicon_b_2";
}

// Team_Mode is looked up as a battle's id for PVE teams only; for another type of team, or with no
// team, the row stays empty and the answer is false.
static bool IsAgainstLeaderOfTheWeek() {   // they come along only there
  constexpr int kLeaderOfTheWeek = 7;      // PVEType
  const auto& info = Datas<SocialTeam>().SocialTeamInfo;
  const bool isOperation = info && info->Team->Team_Type == PROTO_SOCIAL_TEAM::ETeamType_PVE;
  const auto battle = isOperation ? FindMetaData<StdGlobalPVE>(int(info->Team->Team_Mode)) : Row<StdGlobalPVE>();
  return battle && battle->PVEType == kLeaderOfTheWeek;
}
void SocialTeamMemberItem::ShowCompanions() {
  const auto commander = mInfo->Commander;
  const auto pet = mInfo->Pokemon;
  const bool hasCompanions = IsAgainstLeaderOfTheWeek();
  // The reference is tested before the id, as a record may come without a commander or a pet.
  // Below, the active node stands for the whole test, so the references can be followed there.
  mCommander.SetActive(hasCompanions && commander && commander->Commander_StdID);
  mPet.SetActive(hasCompanions && pet && pet->Pokemon_StdID);
  if (mCommander.IsActive()) {
    const Companion he = CommanderCard(commander->Commander_StdID, int(commander->Commander_StdID),
                                       int(commander->Commander_Rank), int(commander->Commander_Level));
    mCommanderFrame->spriteName = he.frame;
    mCommanderFace->path = he.picture;
  }
  // This return ends the method, so whatever doesn't concern the pet belongs above it.
  if (!mPet.IsActive()) return;
  const Companion it = CompanionFrom({.pokemon_stdid = pet->Pokemon_StdID,
                                      .pokemon_sex = PROTO_POKEMON::EPokemonSex(pet->Pokemon_Sex),
                                      .pokemon_starlv = pet->Pokemon_star,
                                      .pokemon_israre = pet->Pokemon_IsRare});
  mPetFrame->spriteName = it.frame;
  mPetFace->path = it.picture;
}

// The signal may come while the place is free, hence the test. The leading :: picks the free
// function; without it the name would find this method, which takes no arguments.
void SocialTeamMemberItem::ShowVoice() {
  if (!mInfo) return;
  mVoice.SetActive(LiveVoice::EnableRecord());
  ::ShowVoice(*mVoice, mRoleId);
}
void SocialTeamMemberItem::ShowVolume() {
  if (mInfo) ::ShowVolume(*mVoice, mRoleId);
}
// The touch lies under the Member node, which is hidden while the place is free, so mInfo is there
// when it comes.
void SocialTeamMemberItem::OnVoice() { SilenceOrHear(mRoleId, mInfo->Role->RoleName); }

void SocialTeamMemberItem::ShowThatHeCantSail() {
  mHaveShip.SetActive(false);
  mNoShip.SetActive(false);
  mState.SetActive(true);
  mStateText->text = Localise("ID_Team_NotBattleText");
}
// The captain gets no mark even if his record says ready.
void SocialTeamMemberItem::ShowState() {   // a captain is ready when he says that it begins
  const bool isReady = mInfo->IsReady && !mInfo->IsCaptain;
  // A missing answer reads the same as a refusal: only a stored true changes the text.
  const bool* hasAgreed = Datas<SocialTeam>().SocialPVETeamCofirmDic.TryGet(mRoleId);
  mStateText->text = Localise(hasAgreed && *hasAgreed ? "ID_SocialTeamPVETrueReady" : "ID_SocialTeamPVEReady");
  mState.SetActive(isReady);
  // Stamped only on the step from not ready to ready, so later redraws leave the mark at rest.
  if (isReady && !mWasReady) Stamp(*mState, 1.8f);
  mWasReady = isReady;
}
