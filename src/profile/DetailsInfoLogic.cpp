// Writes every node at each showing: nothing stays of the captain before.
#include "profile/DetailsInfoLogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "core/switches.h"
#include "core/text/dates.h"
#include "core/text/numbers.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/player/servers.h"
#include "data/global/port/port_messages.h"
#include "data/global/worldmap/countries.h"
#include "data/global/worldmap/nobility.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/rounding.h"
#include "engine/view/controls.h"
#include "engine/widgets/clipboard.h"
#include "lobby/level_up/military_ranks.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "profile/UserInfoFlowerAndEggUILogic.h"
#include "profile/UserInfoUILogic.h"
#include "profile/looks/NewTitleUILogic.h"
#include "tables/StdCollectColour.h"
#include "tables/StdRoleRank.h"
#include "tables/StdSLGCountry.h"
#include "tables/StdServerName.h"
#include "ui/common/QuickUI.h"
using namespace WARSHIP;
using PROTO_ROLE::TcltRoleInfo;

// Fills a captain's page from one UserInfoData: Show passes it, or the role in it, to smaller
// methods that each write their own nodes. It sets mIsOwn first, because ShowPerson and ShowRank
// read it at once and several click handlers read it later. Touches switch the tab, open the flag
// panel, open other screens or call the owning UserInfoUILogic. The flag and copy handlers work on
// the player's own data and not on the profile shown.
enum { kMain = 1, kSingle, kTeam };

static std::string Ratio(std::int64_t part, std::int64_t whole, float unit = 1) {   // at most one decimal
  return ToText(whole > 0 ? GameUtil::Round(float(part) * unit / float(whole), 1, false) : 0.0f);
}
// The 100 goes in before the rounding, so 1 of 3 gives 33.3; rounding first would leave 0.3 and
// then 30.
static std::string Percent(std::int64_t part, std::int64_t whole) { return Ratio(part, whole, 100); }

void DetailsInfoLogic::Show(const UserInfoData& profile) {
  // PlayerInfo here and Adept further down are dereferenced without a test, so the caller must
  // have both before showing the page.
  const TcltRoleInfo& role = *profile.PlayerInfo;
  mIsOwn = profile.IsPlayerSelf;
  ShowPerson(profile);
  ShowRank(role);
  ShowFleet(profile);
  ShowNobility(role);
  ShowCollection(role);
  ShowDeeds(profile);
  ShowLadder(role);
  ShowShipTypes(mShipTypes, profile);
  ShowOwnButtons(mIsOwn);
  mFrameShip->UpdateInfo(profile);
  mShipRecord->text =
      Localise("ID_StrongestShipRecordNum", profile.Adept->AdeptWarshipFightCount, profile.Adept->AdeptWarshipWinCount);
}

void DetailsInfoLogic::ShowPerson(const UserInfoData& profile) {
  const TcltRoleInfo& role = *profile.PlayerInfo;
  mHeadIcon->path = GameUtil::BigHeadIcon(profile.PlayerStdHeadIconID);
  mName->text = role.Name;
  mTitle->Show(profile.RoleTitleStdID);
  // HasTitleToWear takes no profile and so cannot speak of another captain; hence the test of
  // mIsOwn.
  mTitle->ShowNews(mIsOwn && HasTitleToWear());
  const bool hasPresents = GameUtil::GetStdGlobalVariablesInt(Variable::HasFlowersAndEggs, 1) == 1;
  mFlowers.SetActive(hasPresents);
  mEggs.SetActive(hasPresents);
  mFlowers->text = ToText(role.flowerCnt);
  mEggs->text = ToText(role.eggCnt);
  // A time of 0 means that none is known, and would otherwise be written as a date.
  mSince->text = role.CreateTime ? ToText(LocalTime(role.CreateTime), "yyyy/MM/dd") : "";
  const auto server = FindMetaData<StdServerName>(int(role.SvrID));
  // Adds underline marks and the copy caption for display only. OnCopyId and OnCopyServer fetch
  // the bare values again, so none of this reaches the clipboard.
  const auto copied = [](const std::string& text) { return "[u]" + text + "[/u]" + Localise("ID_idfuzhianniu"); };
  mId->text = copied(Localise("ID_wanjia_zhanghao", ToText(role.RoleNumID)));
  mServer->text = server ? copied(ToText(server->servername)) : "";
}

void DetailsInfoLogic::ShowRank(const TcltRoleInfo& role) {
  constexpr int kMostStars = 5;
  constexpr float kAboveRanks = 64;   // as in the template
  const int level = int(role.Level);
  mRankIcon->path = GameUtil::GetMilitaryRankIcon(int(role.MilitaryRank));
  mRankName->text = GetRoleRankName(int(role.MilitaryRank));
  mStars->spriteName = GameUtil::StarsName(level);
  // At level 4 the slot for the fifth star is shown; from level 5 on there is no further star, and
  // the node is hidden.
  mNextStar.SetActive(level < kMostStars);
  mNextStar->spriteName = GameUtil::StarSlotsName(level + 1);
  mRanks->SetRootActive(mIsOwn);   // the server tells nobody else's experience
  // The height is set outright and not added to, so showing page after page doesn't move the
  // panels further each time.
  mPanels->position.y = mIsOwn ? kAboveRanks : 0;
  if (mIsOwn) mRanks->Show(role);
}

void DetailsInfoLogic::ShowFleet(const UserInfoData& profile) {
  // A job needs a fleet to belong to, and -1 stands for having none.
  const bool hasJob = !profile.FleetName.empty() && profile.FleetJob != -1;
  mFleetTitle->text = Localise("ID_Guild_Title") + ":";
  mFleetBanner->path = profile.FleetName.empty() ? "" : "banner:" + profile.FleetName;
  mFleetBanner.SetActive(!profile.FleetName.empty());
  mFleetName->text = profile.FleetName.empty() ? Localise("ID_UserInfo_FleetName") : profile.FleetName;
  mJobLabel->text = Localise("ID_Guild_Job") + ":";
  mJobLabel.SetActive(hasJob);
  mJob.SetActive(hasJob);
  mJob->text = GameUtil::GetGuildPositionName(profile.FleetJob);
}

void DetailsInfoLogic::ShowNobility(const TcltRoleInfo& role) {
  const auto noble = Datas<Countries>().GetSLGRoleInfo(role.Id);
  // Either lookup may find nothing: a captain without country data, or a country without a row.
  // Both end in an empty row, and the line stays blank.
  const auto country = noble ? FindMetaData<StdSLGCountry>(int(noble->CountryID)) : Row<StdSLGCountry>();
  mNobility->text = country ? Localise("ID_StdSLGPersonmiaoshu02", country->des, GetNobleRankName(role.PeerageId)) : "";
}

void DetailsInfoLogic::ShowCollection(const TcltRoleInfo& role) {
  const float count = role.warcollect ? float(role.warcollect->count) : 0;
  const float total = role.warcollect ? float(role.warcollect->total) : 0;
  // A missing or empty collection gives 0 and is never divided by. Noise has to go before the text
  // is cut, or a value a hair below a whole number would lose a tenth.
  const float percent = total > 0 ? WithoutNoise(count / total * 100, 1) : 0;
  std::string text = ToText(percent);   // cut, never rounded: 100 is for those who have all
  const std::size_t point = text.find('.');
  // Keeps one digit after the point: 66.666 becomes 66.6, 99.97 becomes 99.9, and a bare 50
  // becomes 50.0.
  text = point == text.npos ? text + ".0" : text.substr(0, point + 2);
  int band = 0;
  // The last bound that is reached wins, so the bounds must stay in rising order. 66.6 gives band
  // 60, 19.9 gives band 0, and everything from 95 up gives 95.
  for (const int from : {20, 40, 60, 80, 95})
    if (percent >= float(from)) band = from;
  // More than 100 percent skips the table and takes the default colour, as does a band that has no
  // row.
  const auto row = percent <= 100 ? FindMetaData<StdCollectColour>(band) : Row<StdCollectColour>();
  const std::string colour = row ? ToText(row->Colour) : "fffee3";
  mCollected->text = role.warcollect ? Format("{0}/{1}", role.warcollect->count, role.warcollect->total) : "";
  mCollectedPart->text = Format("[{0}]{1}%[-]", colour, text);
  // Two units a percent on top of a stub of 26: 0 gives 26, 50 gives 126 and 100 gives 226. The
  // cap holds the bar there if count exceeds total.
  mCollectedBar->width = std::min(std::floor(2 * percent) + 26, 226.0f);
}

void DetailsInfoLogic::ShowDeeds(const UserInfoData& profile) {
  const auto total = [&](int kind) { return profile.GetTotal(kind); };
  // Losses have no total of their own here: they are battles less wins, so whatever was not won
  // counts as lost.
  const std::int64_t battles = total(E_WARSHIP_TOTAL_FightCount), wins = total(E_WARSHIP_TOTAL_Win);
  // The order is that of the labels in mDeeds, and nothing but the position ties a text to its
  // label.
  const std::string texts[]{ToText(battles),
                            ToText(wins),
                            ToText(battles - wins),
                            ToText(total(E_WARSHIP_TOTAL_MVP)),
                            ToText(total(E_WARSHIP_TOTAL_AtkKill)),
                            ToText(total(E_WARSHIP_TOTAL_Die)),
                            Percent(total(E_WARSHIP_TOTAL_AtkHit), total(E_WARSHIP_TOTAL_AtkCount)) + " %",
                            ToText(total(E_WARSHIP_TOTAL_AtkKillMax)),
                            Ratio(total(E_WARSHIP_TOTAL_AtkKill), battles),
                            view::GroupedNumber(total(E_WARSHIP_TOTAL_AtkOutMax)),
                            view::GroupedNumber(profile.Integral),
                            view::GroupedNumber(profile.SeasonIntegral),
                            ToText(profile.PlayerInfo->chicken_count_all)};
  // Runs over the texts, not the labels: a text added above needs a label at the same place in
  // mDeeds, or the index leaves the array.
  for (std::size_t i = 0; i < std::size(texts); ++i) mDeeds[i]->text = texts[i];
}

void DetailsInfoLogic::ShowLadder(const TcltRoleInfo& role) {
  const bool hasTwo = GameUtil::IsFunctionActive(FunctionSwitch::TwoLadders);
  // The single ladder gives way to the two, and shows only after at least one battle, with a score
  // that isn't negative and a client version that is high enough.
  const bool hasOne = !hasTwo && role.LadderFightCount && role.LadderScore >= 0 &&
                      Datas<Servers>().GetCurClientVersion() >= YiDianSanDianEr;
  mDoubleLadder.SetActive(hasTwo);
  mLadder.SetActive(hasOne);
  mLadderRate.SetActive(hasOne);
  // These are written even while the node is hidden; without battles Percent gives 0.
  mLadderScore->text = ToText(role.LadderScore);
  mLadderRate->text = Percent(role.ladderWinCount, role.LadderFightCount) + "%";
  mLadderBadge->spriteName = PlayerShipHelper::GetSprotsIconName(int(role.LadderScore), kMain);
  ShowSide(mTeam, role.LadderScore_team, role.LadderFightCount_team, role.LadderWinCount_team, kTeam);
  ShowSide(mSingle, role.LadderScore_single, role.LadderFightCount_single, role.LadderWinCount_single, kSingle);
}
// Writes one of the two ladders. The helpers get kind to choose badge and division, while the
// texts know only team or not, so any other kind gets the words of the single ladder.
void DetailsInfoLogic::ShowSide(const LadderSide& side, std::int64_t score, std::uint32_t battles, std::uint32_t wins,
                                int kind) {
  const bool isTeam = kind == kTeam;
  const std::string division = PlayerShipHelper::GetLadderParagraphName(int(score), kind);
  side.mBadge->spriteName = PlayerShipHelper::GetSprotsIconName(int(score), kind);
  // A score may have no division name; the sprite is then hidden.
  side.mDivision.SetActive(!division.empty());
  side.mDivision->spriteName = division;
  side.mScore->text = Localise(isTeam ? "ID_DetailsInfoTeamLadderValue" : "ID_DetailsInfoSingleLadderValue", score);
  // Without battles the rate stays blank, so that nobody reads 0 percent as a run of defeats.
  side.mRate->text = battles ? Localise(isTeam ? "ID_DetailsInfoTeamSuccessValue" : "ID_DetailsInfoSingleSuccessValue",
                                        Percent(wins, battles))
                             : "";
}

void DetailsInfoLogic::ShowOwnButtons(bool isOwn) {
  for (const Click* button : {&mRenameButton, &mFrameButton, &mSkinButton, &mEffectsButton, &mCopyId, &mCopyServer})
    button->SetActive(isOwn);
  const Player& player = Datas<Player>();
  mShareButton.SetActive(isOwn && SNSShareUILogic::GetShareSDKOpen());
  // At the highest rank there are no further rewards to list, so the button goes.
  mRewardButton.SetActive(isOwn && !MilitaryRankHelper::GetIsMaxMilitaryRank(player.MilitaryRank()));
  mFrameNews.SetActive(HasFrameToWear());
  mFlagButton.SetActive(isOwn && GameUtil::IsFunctionActive(FunctionSwitch::Flags));
  // This is the player's own flag whoever is shown, and PlayerInfo may still be null here. The
  // sprite sits under the flag button, which only the owner gets.
  const std::string flag =
      player.PlayerInfo ? GameUtil::GetFlagName(int(player.PlayerInfo->Country), CountryType_Large) : "";
  mFlag->spriteName = flag.empty() ? "pennant" : flag;   // he has chosen none yet
  // A panel left open would otherwise still stand there at the next showing.
  mFlagPanel.SetActive(false);
}

// Called each time the panel opens, so the list is fresh. Each cell keeps the id that its click
// will send.
void DetailsInfoLogic::ShowFlags() {
  const List<int> flags = GameUtil::PlayersFlags();
  mFlags.Fill(flags.size(), [&](FlagItem& cell, int i) {
    cell.mFlagID = flags[i];
    cell.mIcon->spriteName = GameUtil::GetFlagName(flags[i], CountryType_Small);
  });
}
void DetailsInfoLogic::OnFlag() {
  mFlagPanel.SetActive(!mFlagPanel.IsActive());
  if (mFlagPanel.IsActive()) ShowFlags();
}
// Sends the choice and closes the panel. The flag on the page is not touched here; ShowOwnButtons
// writes it from the player's data.
void DetailsInfoLogic::FlagItem::OnClickItem() {
  SendToServerChangeFlag(std::uint32_t(mFlagID));
  Owner<DetailsInfoLogic>().mFlagPanel.SetActive(false);
}

void DetailsInfoLogic::OnPortrait() {
  constexpr int kPortraits = 11;   // of StdUiSound
  // Tested before the sound, so a touch that does nothing is silent too.
  if (!mIsOwn || gSwitches.IsReView) return;
  UISoundPlayer::PlayUISound(kPortraits);
  Owner<UserInfoUILogic>().ShowPortraits();
}
void DetailsInfoLogic::OnTitle() {
  if (mIsOwn) Open<NewTitleUILogic>();
}
void DetailsInfoLogic::OnFlowers() {
  if (mIsOwn) Open<UserInfoFlowerAndEggUILogic>(int(PrefsType_Flower));
}
void DetailsInfoLogic::OnEggs() {
  if (mIsOwn) Open<UserInfoFlowerAndEggUILogic>(int(PrefsType_Egg));
}
// Panels and buttons are set as opposites: the button of the open tab is hidden, and the one
// leading to the other tab is shown.
void DetailsInfoLogic::ShowTab(bool isOfShips) {
  mDataTitle->text = Localise(isOfShips ? "ID_UserInfo_WarShipStatistics" : "ID_UserInfo_CombatData");
  mStatistics.SetActive(isOfShips);
  mCombatData.SetActive(!isOfShips);
  mCombatDataButton.SetActive(isOfShips);
  mStatisticsButton.SetActive(!isOfShips);
}
// Kept out of ShowTab, which OnOpen calls as well without a touch.
static void SoundTable() {
  constexpr int kTable = 14;   // of StdUiSound
  UISoundPlayer::PlayUISound(kTable);
}
void DetailsInfoLogic::OnStatistics() {
  SoundTable();
  ShowTab(true);
}
void DetailsInfoLogic::OnCombatData() {
  SoundTable();
  ShowTab(false);
}
void DetailsInfoLogic::OnRename() { Owner<UserInfoUILogic>().ShowRename(); }
void DetailsInfoLogic::OnNextRanks() { Owner<UserInfoUILogic>().ShowNextRanks(); }
void DetailsInfoLogic::OnFrame() {
  const int needed = GameUtil::GetStdGlobalVariablesInt(Variable::ProfileFrameRank);
  // The needed rank itself is enough; below it the toast names that rank and no frames are shown.
  if (Datas<Player>().MilitaryRank() < needed)
    return ShowToast(Localise("ID_eError_Frame_SetUp", GetRoleRankName(needed)), Refusal);
  Owner<UserInfoUILogic>().ShowFrames();
}
void DetailsInfoLogic::OnShipCollection() { QuickUI::ShowQuickUI(QuickUI_ShipCollectRank); }

static void Copy(const std::string& text) {
  // Nothing to copy leaves the clipboard as it is, and no toast claims success.
  if (text.empty()) return;
  CopyToClipboard(text);
  ShowToast(Localise("ID_idfuzhianniu_chenggong"));
}
// Takes the player's own number, which is right because mCopyId is active only on his own page.
void DetailsInfoLogic::OnCopyId() { Copy(ToText(Datas<Player>().PlayerInfo->RoleNumID)); }
void DetailsInfoLogic::OnCopyServer() {
  const auto server = FindMetaData<StdServerName>(int(Datas<Player>().PlayerInfo->SvrID));
  if (server) Copy(ToText(server->servername));
}
