// Titles and posts of the rules, in their colours.
#include "social/chat/server/speakers.h"

#include <limits>

#include "core/lookups/feature_switches.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_ROLE.h"
#include "social/chat/lines/ChatRow.h"
#include "tables/StdFleetMemLimit.h"
#include "tables/StdRoleTitle.h"
#include "ui/chat/chat_texts.h"

// Gathers what is known of a speaker and adds it to a chat row. SpeakerOf looks first at the
// player's own data, then among the other players already stored, and both ways pass through
// TakeLadder, which picks the score. ShowSpeaker then appends title and fleet to the name the row
// already has, so the name must be set before it runs, and a second call on the same row would add
// them again.
template <class Role>
static void TakeLadder(Speaker& he, const Role& role) {
  he.ladder = role.LadderScore;
  if (!DoubleLadderIsOpen()) return;
  // On a tie the team score is taken. With 1600 alone and 1500 in a team the result is 1600 and
  // ELadderType_Single. While the double ladder is closed, ladderType keeps ELadderType_All.
  const bool isBetterAlone = role.LadderScore_team < role.LadderScore_single;
  he.ladder = isBetterAlone ? role.LadderScore_single : role.LadderScore_team;
  he.ladderType = isBetterAlone ? ELadderType_Single : ELadderType_Team;
}
static Speaker Self(const PROTO_ROLE::TcltRoleInfo& role) {
  Speaker he{.title = role.RoleTitleStdID};
  TakeLadder(he, role);
  if (const auto fleet = Datas<Guild>().GuildInfo) {
    he.fleet = fleet->name;
    he.fleetLevel = fleet->level;
    he.post = Datas<Guild>().GetGuildMemberJob(role.Id);
  }
  return he;
}
Speaker SpeakerOf(const std::string& roleId) {
  const auto self = Datas<Player>().PlayerInfo;
  if (self && roleId == self->Id.Get()) return Self(*self);
  const auto role = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, roleId);
  // Someone unknown gets the defaults: no fleet, and a ladder of -1, which ShowSpeaker leaves out.
  if (!role) return {};
  Speaker he{
      .fleet = role->FleetName, .fleetLevel = role->FleetLv, .post = role->FleetJob, .title = role->RoleTitleStdID};
  TakeLadder(he, *role);
  return he;
}

static std::string FleetOf(const Speaker& he) {   // "【Dawn Fleet—Captain】"
  if (!he.fleetLevel || he.fleet.empty()) return "";
  // A post below 0 isn't looked up, so the fleet then stands without a post, as in "【Dawn Fleet】".
  const auto post = he.post < 0 ? Row<StdFleetMemLimit>() : FirstRow(&StdFleetMemLimit::ID, int(he.post));
  const std::string postName = post && post->Display ? "—" + ToText(post->Postname) : "";
  return GameUtil::GetFleetNameColor(int(he.fleetLevel)) + "【" + AsTyped(he.fleet) + postName + "】[-]";
}
void ShowSpeaker(ChatRow& row, const Speaker& he) {
  if (const auto title = FindMetaData<StdRoleTitle>(int(he.title)))
    row.name += " " + GameUtil::GetRoltTitleColor(title->quality, "【" + ToText(title->listname) + "】");
  if (const std::string fleet = FleetOf(he); !fleet.empty()) row.name += " " + fleet;
  // The range is checked before the score is narrowed to int. 4294967295, for one, is above
  // 2147483647 and leaves the ladder picture unset.
  if (he.ladder >= 0 && he.ladder <= std::numeric_limits<std::int32_t>::max())
    row.ladder = PlayerShipHelper::GetSprotsIconName(int(he.ladder), int(he.ladderType));
  if (!GameUtil::IsDomesticArea()) row.flag = GameUtil::GetFlagName(int(he.nation), CountryType_Small);
}
