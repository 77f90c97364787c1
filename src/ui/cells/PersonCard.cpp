// Where a player's data comes from, and how a card shows them.
#include "ui/cells/PersonCard.h"

#include "core/device/path_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "core/text/durations.h"
#include "data/global/activities/facebook_gifts.h"
#include "data/global/matches/season.h"
#include "data/global/social/friends.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "tables/StdRoleTitle.h"
#include "ui/cells/ship_group_badges.h"
#include "ui/framework/touch.h"

// Turns two kinds of player data into one Person, and draws a Person on a card. The PersonOf
// functions settle what differs between the sources, such as the ladder icon and whether somebody
// is here, so ShowPerson needs to know only Person. ShowPerson sets every part of the card, and
// hands the title to RoleTitleBanner, which remembers the last one built to avoid building it
// again. ShowBattle is separate: it decides whether the online text or the fighting text is
// visible, while ShowPerson writes only the content of the former.
static std::string LadderIconOf(const PROTO_COMMON::TRoleInfo& role) {
  if (!DoubleLadderIsOpen()) return PlayerShipHelper::GetSprotsIconName(int(role.LadderScore), ELadderType_All);
  // On equal scores the team ladder is shown: 1500 and 1500 give the team icon, 1501 alone against
  // 1500 gives the single one.
  const bool isBetterAlone = role.LadderScore_team < role.LadderScore_single;
  return isBetterAlone ? PlayerShipHelper::GetSprotsIconName(int(role.LadderScore_single), ELadderType_Single)
                       : PlayerShipHelper::GetSprotsIconName(int(role.LadderScore_team), ELadderType_Team);
}
Person PersonOf(const PROTO_COMMON::TRoleInfo& role) {
  // Either sign is enough: no logout time, or the friends' data saying that he is online. In the
  // second case the logout time is dropped, since left must be 0 for somebody who is here.
  const bool isHere = role.Logout == 0 || Datas<Friends>().SocialFriendIsOnline(role.ID);
  // Country and isOfNetwork keep their defaults here, so such a card has neither flag nor network
  // mark.
  return {.roleId = role.ID,
          .name = role.Name,
          .fleet = role.FleetName,
          .server = role.SvrName,
          .ladderIcon = LadderIconOf(role),
          .head = int(role.HeadIcon),
          .level = int(role.Level),
          .vip = int(role.VipLevel),
          .title = int(role.RoleTitleStdID),
          .hasMedal = role.manualflag != 0,
          .left = isHere ? 0 : std::int64_t(role.Logout),
          .shipGroups = role.ship_collect};
}
Person PersonOf(const FriendItemData& item) {
  // Data wins if both are there; SocialFriendInfo is used only without it, and with neither the
  // Person is empty.
  if (!item.Data) return item.SocialFriendInfo ? PersonOf(*item.SocialFriendInfo) : Person();
  const PROTO_FRIEND::TFriendData& data = *item.Data;
  // The offline time and the ship groups come from Flag, not from Data. Without Flag, left is 0,
  // which counts as being here, and the groups are empty.
  return {
      .roleId = data.role_id,
      .name = data.name,
      .fleet = data.team_name,
      .ladderIcon = PlayerShipHelper::GetSprotsIconName(int(data.sports), int(data.ladder_type)),
      .head = int(data.head_icon),
      .level = int(data.role_level),
      .vip = int(data.vip_level),
      .title = int(data.RoleTitleStdID),
      .country = int(data.country),
      .hasMedal = data.manualflag != 0,
      .isOfNetwork = !GameUtil::IsDomesticArea() && Datas<FacebookData>().mFriends.Contains(ToText(data.facebook_id)),
      .left = item.Flag ? std::int64_t(item.Flag->offline_time) : 0,
      .shipGroups = item.Flag ? item.Flag->ship_collcet : List<std::uint32_t>()};
}

void RoleTitleBanner::Show(int titleId, bool isAtSea) {
  const auto title = titleId ? FindMetaData<StdRoleTitle>(titleId) : Row<StdRoleTitle>();
  SetRootActive(bool(title));
  // Only the id is compared. Since a missing title returns before the exchange, mShown survives
  // hiding: Show(7), Show(0), Show(7) builds the banner once and then merely activates it again.
  if (!title || std::exchange(mShown, titleId) == titleId) return;
  mName->text = ToText(title->name);
  // A title need not fill all three places, so whatever the previous one left there is cleared
  // first.
  for (int i = 0; i < 3; ++i) {
    mBackgrounds[i]->path.clear();
    GameUtil::CreateParticle2(mEffects[i], "");
  }
  // A picture goes with its column, and the position says where it lands: position1 = 2 and
  // position2 = -1 put customid1 in the middle and end the loop. A 0 or anything above 3 is
  // skipped without ending it.
  const std::pair<int, const std::string&> pictures[] = {
      {title->position1, title->customid1}, {title->position2, title->customid2}, {title->position3, title->customid3}};
  for (const auto& [place, picture] : pictures) {   // from 1: left, middle, right; -1: no more
    if (place < 0) break;
    if (place >= 1 && place <= 3) mBackgrounds[place - 1]->path = PathManager::GetUserTitlePath(picture);
  }
  const StdRoleTitle& row = *title;
  const int places[2][3] = {{row.effectPoint1, row.effectPoint2, row.effectPoint3},
                            {row.battlePoint1, row.battlePoint2, row.battlePoint3}};
  // Unlike the pictures, an effect is chosen by place and not by column: effectPoint1 = 3 plays
  // effectRight at the right.
  const std::string* effects[2][3] = {{&row.effectLeft, &row.effectMid, &row.effectRight},
                                      {&row.battleLeft, &row.battleMid, &row.battleRight}};
  // The flag serves as index: false takes the effect columns, true the battle columns.
  for (const int place : places[isAtSea]) {   // each place has an effect of its own
    if (place < 0) break;
    if (place >= 1 && place <= 3) GameUtil::CreateParticle2(mEffects[place - 1], *effects[isAtSea][place - 1]);
  }
}

// The header only declares ShipGroupBadge, so the grid is made and destroyed in here, where the
// full type is included.
PersonCard::PersonCard() : mBadges(std::make_unique<GUIGrid<ShipGroupBadge>>(this, "ShipGroupGrid", "ShipGroupItem")) {}
PersonCard::~PersonCard() = default;

static std::string WhenHere(std::int64_t left) {
  if (left == 0) return Localise("ID_Friends_IsOnline");
  // The time away is raised to at least 1, so a result of 0 or less never reaches the formatting.
  const std::int64_t away = std::max<std::int64_t>(GameUtil::OffineTime(left), 1);
  const std::string span =
      GameUtil::TimerMoreThanOneMonth(away) ? Localise("ID_FriendsOffline_Month") : GameUtil::FormatTimerString(away);
  return span + Localise("ID_Friends_Time");
}

void PersonCard::ShowBattle(int status) {
  static constexpr const char* kTexts[] = {"", "ID_Friends_FightingStatus_Match", "ID_Friends_FightingStatus_Prepare",
                                           "ID_Friends_FightingStatus_Fighting"};
  // Any status outside 1 to 3 brings the online text back. The first entry of kTexts is there only
  // so that a status can be its own index, as 2 for Prepare.
  const bool isShown = status >= 1 && status <= 3;
  mFighting.SetActive(isShown);
  mIsOnline.SetActive(!isShown);
  if (isShown) mFighting->text = Localise(kTexts[status]);
}
void PersonCard::ShowPerson(const Person& person) {
  // Somebody away gets a face tinted to 60 of 255, about 0.24, in each colour channel, and a text
  // colour of his own.
  constexpr Colour4 kAway{60 / 255.f, 60 / 255.f, 60 / 255.f, 1}, kHereText{0.44f, 0.86f, 0.56f, 1},
      kAwayText{0.58f, 0.66f, 0.75f, 1};
  const bool isHere = person.left == 0;
  StandsFor(*mRoot, person.roleId);
  mName->text = person.name;
  mTeam->text = person.fleet.empty() ? Localise("ID_Friends_NoTeamName") : person.fleet;
  mFace->path = GameUtil::BigHeadIcon(person.head);
  mFace->color = isHere ? Colour4() : kAway;
  mIsOnline->text = WhenHere(person.left);
  mIsOnline->color = isHere ? kHereText : kAwayText;
  mStars->spriteName = PlayerShipHelper::GetShipStar(person.level);
  mLadder.SetActive(!person.ladderIcon.empty());
  mLadder->spriteName = person.ladderIcon;
  mVip.SetActive(person.vip != 0);
  mVip->spriteName = GameUtil::GetNewVipName(person.vip);
  mFlag.SetActive(!GameUtil::IsDomesticArea() && person.country != 0);
  // The flag is looked up only when it shows, that is abroad and with a country other than 0.
  if (mFlag.IsActive()) mFlag->spriteName = GameUtil::GetFlagName(person.country, CountryType_Small, &*mFlag);
  mMedal.SetActive(person.hasMedal);
  mNetwork.SetActive(person.isOfNetwork);
  GameUtil::CreateParticle2(mMedal, person.hasMedal ? "YRLA_fx_ui_NewFriendsFrame_touxiang" : "");
  mTitle->Show(person.title);
  ShowShipGroups(*mBadges, person.shipGroups);
}
