// The rules name the cards; what a way leads to is its TeamModeType.
#include "social/teams/TeamModeUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/text/calendar.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/matches/season.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/social/social_team.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVP.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdTeamMatchMode.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"

// Offers the ways to a team as cards, opens the two ways of a touched card, and sends the request
// that belongs to the way touched. The card's id travels through ShowTeamModeSelectWnd to the
// window, which fills both ways from that table row. Checks run at the touch, not before: first
// the rank lock, then the ship and its stars, then for some ladder ways the score. The touch
// itself doesn't open the waiting window; a message about the search does, or the search kept in
// SocialTeam.
static const TemplateOf<TeamModeUILogic> kTemplate{"TeamModeFrame"};

enum TeamModeType {
  Team_Mode_Invalid,
  Team_Nomal_FreeTeam,
  Team_Nomal_FullService_FreeTeam,
  Team_Ladder_FreeTeam,
  Team_Ladder_FullService_FreeTeam,
  Team_Nomal_FullService_RandomTeam,
  Team_Ladder_FullService_RandomTeam
};
enum { kUsual = 1, kLadder };   // StdTeamMode.battle_mode, Match_Mode

// An empty row stands for no chosen ship, which spares callers the null pointer of
// SelectPlayerShip.
static Row<StdWarship> ChosenShip() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  return ship ? ship->GetStdWarship() : Row<StdWarship>();
}

// The cards

void TeamModeUILogic::OnOpen(const Any&) { mSelectWnd->HideUI(); }
void TeamModeUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // A search may have begun before this screen was shown, so the waiting window is set from the
  // store at once and not just at the next message.
  OnSearchChange();
  SendToServerGetMatchServerList();
}
void TeamModeUILogic::ReloadDatas() {
  const auto rows = EveryRow<StdTeamMatchMode>();
  mCards.Fill(rows.size(), [&](TeamModeItem& card, int i) { card.Fill(*rows[i]); });
}
void TeamModeUILogic::ShowTeamModeSelectWnd(int mode) { mSelectWnd->ShowUI(mode); }

void TeamModeUILogic::TeamModeItem::Fill(const StdTeamMatchMode& row) {
  mId = row.id;
  mPicture->spriteName = "poster/" + row.BGTexture;
  mModeName->text = row.newname;
  mTip2->text = row.desc;
  mEngeryIcon.SetActive(row.fuel > 0);
  mFuel->text = std::to_string(row.fuel);
  const int rank = Datas<Player>().MilitaryRank();
  // The card covers two rank ranges, the first taken to lie below the second. With 1 to 5 and 8 to
  // 12, ranks 6 and 7 fall between them and are locked, as are 0 and 13; 5 and 8 are open.
  const bool isBetween = rank > row.militarymax1 && rank < row.militarymin2;
  mLockNode.SetActive(rank < row.militarymin1 || isBetween || rank > row.militarymax2);
  // Names the lower of the two least ranks, the first at which one of the ways opens. It is set
  // even on an open card, since the touch reads it only behind the lock.
  mLockLabel->text = Localise("ID_TeamMatchMilitaryLimitTip1",
                              GameUtil::GetMilitaryRankName(std::min(row.militarymin1, row.militarymin2)));
}
void TeamModeUILogic::TeamModeItem::OnClickTeamModeItem() {
  if (mLockNode.IsActive()) return ShowToast(mLockLabel->text);
  Owner<TeamModeUILogic>().ShowTeamModeSelectWnd(mId);
}

// A search for any team that has a place

void TeamModeUILogic::OnReceiveSearchTeam(const PROTO_SOCIAL_TEAM_PVP::TSCM_TEAMPVP_SEARCH_TEAM& search) {
  mSelectWnd->HideUI();
  mTeamMatchWnd->ShowUI(int(search.Match_Mode));
}
static Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_MEMBER_INFO> OwnSearch() {   // operations have a page of their own
  const auto search = Datas<SocialTeam>().SocialMemberMatchInfo;
  // Null unless a search is running and has no PVEId, so callers need a single test.
  return search && search->IsSearch && !search->PVEId ? search : nullptr;
}
void TeamModeUILogic::OnSearchChange() {
  const auto search = OwnSearch();
  // The visibility test keeps a repeated message about the same search from opening the window a
  // second time.
  if (!search)
    mTeamMatchWnd->HideUI();
  else if (!mTeamMatchWnd->IsVisible())
    mTeamMatchWnd->ShowUI(int(search->Match_Mode));
}
void TeamMatchWnd::OnOpen(const Any& param) {
  const int* mode = param.TryGet<int>();
  if (mode) mMatchModeLabel->text = Localise(*mode == kLadder ? "ID_Match_LadderMatch" : "ID_Match_NomalMatch");
  // With a stored search the clock goes on from its beginning: opened again after 40 seconds, it
  // shows 40 and not 0. Without one, as when another kind of search was answered, it counts from
  // now.
  mBegan = OwnSearch() ? Datas<SocialTeam>().SearchBegan : GameTime();
  if (const auto ship = Datas<Warships>().SelectPlayerShip()) mMyShipItem->SetShip(int(ship->StdWarshipID()));
}
void TeamMatchWnd::OnUpdate() { mTimeLabel->text = GameUtil::FormatTimerStringMinuteSecond(int(GameTime() - mBegan)); }

// The two ways of a card

void TeamModeSelectWnd::OnOpen(const Any& param) {
  // Without an int in the parameter the card chosen last stays.
  if (const int* mode = param.TryGet<int>()) mCurSelectModeType = *mode;
}
void TeamModeSelectWnd::OnClickMask() { HideUI(); }
void TeamModeSelectWnd::ReloadDatas() {
  const auto ship = ChosenShip();
  mShipName->text = ship ? ToText(ship->name) : "";
  // A row exists only if a ship is selected, so testing it first keeps the second SelectPlayerShip
  // from being followed when it is null.
  const bool isElite = ship && Datas<Warships>().SelectPlayerShip()->Warship->Elitewarship == 1;
  mShipType.SetActive(bool(ship));
  mEliteMark.SetActive(isElite);
  if (ship) mShipType->spriteName = PlayerShipHelper::GetShipType(ship->type, isElite);
  mEliteMark->spriteName = GameUtil::GetWarShipEliteStatus(ship, isElite);
  if (const auto row = FindMetaData<StdTeamMatchMode>(mCurSelectModeType)) {
    mSelect1->Fill(*row, 1);
    mSelect2->Fill(*row, 2);
  }
}

static bool IsToday(const std::string& weekdays) {   // "0|6": Sunday and Saturday
  return Split(weekdays, "|").Contains(std::to_string(LocalTime(CurServerTime()).DayOfWeek()));
}
// Group 1 reads the first set of columns, any other number the second. The stars and the type are
// kept in fields because the touch needs them when the row is no longer at hand.
void TeamModeSelectWnd::TeamModeSelect::Fill(const StdTeamMatchMode& row, int group) {
  const bool isFirst = group == 1;
  const int fuel = isFirst ? row.g1fuel : row.g2fuel, rank = Datas<Player>().MilitaryRank();
  const int leastRank = isFirst ? row.militarymin1 : row.militarymin2;
  const int mostRank = isFirst ? row.militarymax1 : row.militarymax2;
  mLeastStars = isFirst ? row.starmin1 : row.starmin2;
  mMostStars = isFirst ? row.starmax1 : row.starmax2;
  mTeamModeType = isFirst ? row.g1function : row.g2function;
  mPicture->spriteName = "poster/" + (isFirst ? row.g1BGTexture : row.g2BGTexture);
  mModeName->text = isFirst ? row.newg1name : row.newg2name;
  mLimitDesc->text =
      Localise("ID_TeamMatchShipLimitTip1", GameUtil::GetStarText(mLeastStars), GameUtil::GetStarText(mMostStars));
  mLimitDesc1->text = IsToday(isFirst ? row.LimitWeek1 : row.LimitWeek2)
                          ? ToText(isFirst ? row.LimitDescribe1 : row.LimitDescribe2)
                          : "";
  mEngeryIcon.SetActive(fuel > 0);
  mFuel->text = std::to_string(fuel);
  // Both ends belong to the range: with 3 to 7, ranks 3 and 7 are open, 2 and 8 locked.
  mLockNode.SetActive(rank < leastRank || rank > mostRank);
  mLockLabel->text = Localise("ID_TeamMatchMilitaryLimitTip2", GameUtil::GetMilitaryRankName(leastRank));
  // Has to come after mTeamModeType is set, because FindMode reads it to tell ladder from usual
  // and free from matched.
  FindMode(ToText(isFirst ? row.g1desc : row.g2desc));
}
void TeamModeSelectWnd::TeamModeSelect::FindMode(const std::string& description) {
  const bool isLadder = mTeamModeType == Team_Ladder_FreeTeam || mTeamModeType == Team_Ladder_FullService_FreeTeam ||
                        mTeamModeType == Team_Ladder_FullService_RandomTeam;
  const bool isFree = mTeamModeType == Team_Nomal_FreeTeam || mTeamModeType == Team_Ladder_FreeTeam;
  const auto ship = ChosenShip();
  // Takes the first row of the right battle mode. A free team asks nothing of the ship; the others
  // need its level within the row's limits, so a ship of 5 fits 4 to 6 but not 6 to 8. Without a
  // ship they find no row, and the id becomes 0.
  const auto mode = FirstRow<StdTeamMode>([&](const StdTeamMode& row) {
    const bool fits = ship && row.min_ship_level <= ship->level && ship->level <= row.max_ship_level;
    return row.battle_mode == (isLadder ? kLadder : kUsual) && (isFree || fits);
  });
  mTeamModeId = mode ? mode->mode_id : 0;
  const auto role = Datas<Player>().PlayerInfo;
  // Just the ladder's text is a format, with the score put in; 0 stands in until the player's data
  // is there.
  mModeDesc->text = isFree ? "" : isLadder ? Format(description, role ? role->LadderScore : 0) : description;
}

// False: the ladder doesn't take the chosen ship, and the player has been told what it takes.
bool TeamModeSelectWnd::TeamModeSelect::MayShipSail() const {
  const auto role = Datas<Player>().PlayerInfo;
  const bool isDouble = DoubleLadderIsOpen();
  std::string rule;
  // While the double ladder is open the team score decides, otherwise the common one. The call
  // receives rule to write into, and that text is what the toast shows. A ship must be chosen
  // before this runs; OnClickTeamModeSelect sees to it.
  if (role && PlayerShipHelper::IsShipStarLimitByScore(ChosenShip()->id,
                                                       int(isDouble ? role->LadderScore_team : role->LadderScore), rule,
                                                       isDouble ? ELadderType_Team : ELadderType_All))
    return true;
  ShowToast(rule);
  return false;
}

// The order matters: each test ends with its own message, so the player hears of the first
// obstacle. FindTeam reads the chosen ship without a test and must therefore stay last. Both star
// limits are allowed values.
void TeamModeSelectWnd::TeamModeSelect::OnClickTeamModeSelect() {
  if (mLockNode.IsActive()) return ShowToast(mLockLabel->text);
  const auto ship = ChosenShip();
  if (!ship) return ShowToast(Localise("ID_Match_Warship_Failed"));
  if (ship->level < mLeastStars || ship->level > mMostStars) return ShowToast(mLimitDesc->text);
  FindTeam();
}
// Leaving by break closes the whole screen, leaving by return keeps it open. The random ways
// return, since the waiting window they lead to is part of this screen.
void TeamModeSelectWnd::TeamModeSelect::FindTeam() {
  const auto ship = std::uint32_t(ChosenShip()->id), mode = std::uint32_t(mTeamModeId);
  switch (mTeamModeType) {
    case Team_Ladder_FreeTeam:
      // A ladder way without a fitting row ends here, with the screen still open; with one it
      // shares the sending below.
      if (!mode) return;
      [[fallthrough]];
    case Team_Nomal_FreeTeam:
      if (mode) SendToServerSocialTeamCreate(mode, 0);
      break;
    case Team_Ladder_FullService_FreeTeam:
      // A refused ship leaves the screen open, so that the player can read the toast and choose
      // again.
      if (mode && !MayShipSail()) return;
      [[fallthrough]];
    case Team_Nomal_FullService_FreeTeam:
      if (mode)
        SendToServerSocialCreateSearch(mTeamModeType == Team_Nomal_FullService_FreeTeam ? kUsual : kLadder, ship);
      break;
    case Team_Ladder_FullService_RandomTeam:
      // No row of StdTeamMode is needed here: the request carries the kind of battle and the ship,
      // so mTeamModeId isn't tested.
      if (MayShipSail()) SendToServerSocialTeamPVPCreateSearchTeam(kLadder, ship);
      return;
    case Team_Nomal_FullService_RandomTeam: return SendToServerSocialTeamPVPCreateSearchTeam(kUsual, ship);
    default: return;
  }
  Owner<TeamModeUILogic>().OnClose();
}
