// The player himself is drawn from his own data, others from what was asked about them.
#include "social/teams/SocialTeamMemberItem.h"

#include "core/device/path_manager.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/matches/season.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdWarship.h"

namespace {
struct Looks {
  int skin = 0, head = 1, rank = 0;
  std::int64_t score = 0;
};
}   // namespace
static Looks LooksOf(const std::string& role) {   // of a stranger: a plain face
  const bool isDouble = DoubleLadderIsOpen();
  const Player& player = Datas<Player>();
  if (role == player.RoleId()) {
    const HEAD_SKIN& skin = Datas<HeadIcons>().GetHEAD_SKIN();
    return {.skin = int(skin.SkinShowId ? skin.SkinShowId : skin.wearID),
            .head = player.PlayerStdHeadIconID,
            .rank = player.MilitaryRank(),
            .score = isDouble ? player.PlayerInfo->LadderScore_team : player.PlayerInfo->LadderScore};
  }
  const auto* known = Datas<Friends>().SocialOtherPlayerInfo.TryGet(role);
  if (!known || !*known) return {};
  const PROTO_COMMON::TRoleInfo& other = **known;
  return {.skin = int(other.HeadSkinStdid),
          .head = std::max(int(other.HeadIcon), 1),
          .rank = int(other.MilitaryRank),
          .score = isDouble ? other.LadderScore_team : other.LadderScore};
}

static void Stamp(SceneObject& object, float from) {   // it comes down to its own size
  object.scale = glm::vec3(from);
  TweenScale::Begin(object, 0.2f, glm::vec3(1));
}

void SocialTeamMemberItem::UpdateItemData(const Ref<Member>& member) {
  mInfo = member;
  const std::string role = member ? ToText(member->Role->RoleID) : "";
  const bool isNew = std::exchange(mRoleId, role) != role;
  mMember.SetActive(bool(member)), mInviteButton.SetActive(!member);
  if (!member) return;
  ShowPlayer(), ShowShip();
  if (isNew) Stamp(*mMember, 0.8f), mWasReady = false;
  ShowState();
}

void SocialTeamMemberItem::ShowPlayer() {
  const Looks looks = LooksOf(mRoleId);
  const auto skin = GetMetaData<StdHeadSkin>(looks.skin, false);
  mFace->path = skin ? PathManager::GetIconHeadPath(skin->ResourcesName) : GameUtil::GetHeadIcon(looks.head, false);
  mRankIcon.SetActive(looks.rank > 0);
  if (looks.rank > 0) mRankIcon->path = GameUtil::GetNewMilitaryRankIcon(looks.rank);
  mRankLevel->text = looks.rank > 0 ? GameUtil::GetMilitaryRankName(looks.rank) : "";
  mLadder->spriteName = PlayerShipHelper::GetSprotsIconName(int(looks.score), DoubleLadderIsOpen() ? 3 : 1);
  mPlayerName->text = mInfo->Role->RoleName, mPlayerName->supportEncoding = false;
  mServerName->text = mInfo->Role->SvrName;
  mCaptain.SetActive(mInfo->IsCaptain);
  mVoice->Show(mRoleId);
}

void SocialTeamMemberItem::ShowShip() {
  const auto row = GetMetaData<StdWarship>(int(mInfo->WarshipStdID), false);
  mHaveShip.SetActive(bool(row)), mNoShip.SetActive(!row);
  mChooseShip->text = Localise("ID_SocialTeamPVEChooseShip");
  if (!row) return;
  const Ref<AWarship::Record> record = PROTO_WARSHIP::TWarshipData{.StdWarshipID = mInfo->WarshipStdID,
                                                                   .Rank = mInfo->WarshipRank,
                                                                   .Elitewarship = mInfo->IsElite,
                                                                   .HonorType = mInfo->HonorType};
  mShip->Show(*New<AWarship>(record, false));
  if (mInfo->ReplaceShipType) mShipType->spriteName = PlayerShipHelper::GetNewShipType_D(int(mInfo->ReplaceShipType));
}

void SocialTeamMemberItem::ShowState() {   // a captain is ready when he says that it begins
  const bool isReady = mInfo->IsReady && !mInfo->IsCaptain;
  mState.SetActive(isReady);
  if (isReady && !mWasReady) Stamp(*mState, 1.8f);
  mWasReady = isReady;
}
