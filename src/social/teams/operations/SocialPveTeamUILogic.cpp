// The team's mode is the id of its battle.
#include "social/teams/operations/SocialPveTeamUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "match/modes/mode_news.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "social/teams/operations/QuickSelectUILogic.h"
#include "social/teams/operations/SocialPveTeamSelectShipFrame.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalTypeAll.h"

// Fills the team room's hooks for battles against the computer. ShowBattle turns the team's mode
// into mStdGlobalPVE, and choosing a ship, preparing, starting and closing all go by that row
// afterwards. A captain's change of level is only requested from the server; the room shows it
// once the team itself carries the new mode.
static const TemplateOf<SocialPveTeamUILogic> kTemplate{"SocialPveTeamFrame"};

void SocialPveTeamUILogic::LoadResource() {
  TeamRoom::LoadResource();
  // Members see the level but can't open the list.
  mTeamDifficulty->mayOpen = [] { return IsCaptain(); };
  mTeamDifficulty->onChosen = [this](int i) {
    // The index is a place in mLevels, which works because ShowLevels hands the drop-down its
    // names from that same list. Entries with battle 0 can't be chosen.
    if (const int battle = mLevels[i].battle) SendToServerSocialTeamPveChangeId(std::uint32_t(battle));
  };
}

void SocialPveTeamUILogic::ShowBattle(const stTeam& team) {
  mStdGlobalPVE = OperationOf(team.Team_Mode);
  // For an unknown mode the row stays null and the labels keep what they showed, so the other
  // methods check the row themselves or pass on the null.
  if (!mStdGlobalPVE) return;
  const int type = mStdGlobalPVE->PVEType;
  mPVEName->text = mStdGlobalPVE->Name;
  mPveRecommendTitle->text = Localise(type == kTrials ? "ID_SocialTeamPveShipLimitDesc" : "ID_SocialTeamPveRecommend");
  mAdvice->ShowAdvice(mStdGlobalPVE->RecommendedNumber);
  mAttempts->Show(mStdGlobalPVE);
  // These two types show no hot hours; OnUpdate still writes the hidden label.
  const bool hasHours = type != kFestival && type != kSealedCharts;
  mHotTimeLabel.SetActive(hasHours);
  mHotTimeValue.SetActive(hasHours);
  ShowLevels(*mStdGlobalPVE);
  ShowFleet(team, mStdGlobalPVE->PeopleNumber);
}
void SocialPveTeamUILogic::ShowLevels(const StdGlobalPVE& battle) {
  mLevels = LevelsToChoose(battle);
  // A single level leaves nothing to choose, so the drop-down disappears. The empty check stands
  // first so that the family is only looked up when there are levels.
  const bool isAlone = mLevels.empty() || LevelsOf(*FamilyOf(battle)).size() < 2;
  mTeamDifficulty->SetRootActive(!isAlone);
  if (isAlone) return;
  const int level = PlaceAmong(mLevels, battle.Id);
  // PlaceAmong gives a negative place if the battle isn't in the list; the label is then empty
  // instead of reading outside mLevels.
  mTeamDifficulty->Show(level < 0 ? "" : mLevels[level].name, NamesOf(mLevels), level);
}
void SocialPveTeamUILogic::ShowFleet(const stTeam& team, int wanted) {   // how many of his own fleet came along
  constexpr Colour4 kEnough{0, 1, 0, 1}, kTooFew{1, 0, 0, 1};
  const auto fleet = Datas<Guild>().GuildInfo;
  // The player counts himself; others count once their details are known and name the same fleet.
  // Until then they are left out, and the count is drawn again when role details arrive. It
  // dereferences the fleet, so it may only run when there is one.
  const auto isOfFleet = [&](const Ref<PROTO_SOCIAL_TEAM::stTeamMember>& member) {
    const std::string role = member->Role->RoleID;
    const auto* known = Datas<Friends>().SocialOtherPlayerInfo.TryGet(role);
    return role == Datas<Player>().RoleId() || (known && *known && ToText((*known)->FleetName) == ToText(fleet->name));
  };
  const int here = fleet ? int(std::ranges::count_if(team.Members, isOfFleet)) : 0;
  mFleetMemberNum->text = Format("{0}/{1}", here, wanted);
  // With 3 of his fleet here and 5 wanted it reads 3/5 in red, at 5/5 green. Nobody here is red
  // even if none are wanted.
  mFleetMemberNum->color = here > 0 && here >= wanted ? kEnough : kTooFew;
}
void SocialPveTeamUILogic::OnUpdate() {
  TeamRoom::OnUpdate();
  // The hours depend on the clock and not on news, so they are written at each update.
  mHotTimeValue->text = HotHours();
}

// Each window gets the team's mode as an int, because that is the type it looks for in its
// parameter. If the battle is unknown, the ordinary ship window opens.
void SocialPveTeamUILogic::ShowSelectShipFrame() {
  constexpr int kLeaderOfTheWeek = 7;   // PVEType: a commander and a pet come along
  const auto team = OwnTeam();
  if (!team) return;
  if (mStdGlobalPVE && mStdGlobalPVE->PVEType == kLeaderOfTheWeek)
    Open<QuickSelectUILogic>(int(team->Team_Mode));
  else if (mStdGlobalPVE && mStdGlobalPVE->PVEType == kFestival)
    OpenByName("FestivalPVETeamSelectShipUILogic", int(team->Team_Mode));   // it has ships of its own
  else
    Open<SocialPveTeamSelectShipFrame>(int(team->Team_Mode));
}
void SocialPveTeamUILogic::Prepare(int ship) { GamePlayerBattleDataShowUILogic::ShowTeam(ship, mStdGlobalPVE); }
void SocialPveTeamUILogic::StartBattle(const stTeam& team) {
  if (!mStdGlobalPVE) return;
  // Exactly the minimum is enough: where 3 are needed, 2 get the message and nothing is sent.
  if (int(team.Members.size()) < mStdGlobalPVE->MiniPlayerCount)
    return ShowToast(Localise("ID_SocialPveNotEnoughPeople"));
  SendToServerSocialTeamPVEBattleEnter(std::uint32_t(mStdGlobalPVE->Id));
}
// Only festival battles take this way back; all others leave as the base room does. A festival
// list that is already open isn't opened twice.
void SocialPveTeamUILogic::OnClose() {   // its battle stands in the festival's list
  if (!mStdGlobalPVE || mStdGlobalPVE->PVEType != kFestival) return TeamRoom::OnClose();
  constexpr int kNightWatch = 2;   // PVEType of StdFestivalPVEDetail
  Close();
  if (!IsOpenByName("FestivalPVEMainUILogic")) OpenByName("FestivalPVEMainUILogic", kNightWatch);
}
// While the battle is unknown, calling for company stays allowed.
bool SocialPveTeamUILogic::IsOpenToOthers() const { return !mStdGlobalPVE || mStdGlobalPVE->PVEType != kSealedCharts; }
