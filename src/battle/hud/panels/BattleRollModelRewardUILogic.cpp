/*
 * Lets the players of a battle roll for its rewards, two rounds in view at a time. ReloadDatas
 * picks the rounds from the shared RollRewards data and hands each to its slot, which shows the
 * choice or the winner and runs its own countdown. A click goes through Answer to the server, and
 * the buttons and texts change when the data does. The list of reports is filled separately, so
 * that a new report doesn't redraw the rounds.
 */
#include "battle/hud/panels/BattleRollModelRewardUILogic.h"

#include <cmath>

#include "core/doors/battle.h"
#include "core/text/enumeration.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_ARENA_LOGIC;

const TemplateOf<BattleRollModelRewardUILogic> kTemplate{"BattleRollModelRewardFrame"};

// Can be called repeatedly with the same value: a screen that is already open isn't opened again.
void ShowRollRewards(bool isOpen) {
  constexpr const char* kScreen = "BattleRollModelRewardUILogic";
  if (!isOpen) return CloseByName(kScreen);
  if (!IsOpenByName(kScreen)) Open<BattleRollModelRewardUILogic>();
}

// Accepts an empty reward and an item without a row; both give an empty name.
static std::string ItemName(const Ref<TRollReward>& reward) {
  const auto item = reward ? FindMetaData<StdItem_Stuff>(int(reward->Reward->Item_id)) : Row<StdItem_Stuff>();
  return item ? std::string(item->item_name) : "";
}
static std::string PlayerName(const std::string& roleId) {   // none: nobody
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const auto player = battle ? FindBy(battle->players, &PROTO_ARENA_LOADING::ArenaPlayer::roleid, roleId) : nullptr;
  return player ? ToText(player->rolename) : "";
}
static bool IsOwn(const std::string& roleId) { return roleId == Datas<Player>().RoleId(); }

void BattleRollModelRewardUILogic::ShowUI(const Any& param) {
  constexpr float kChatComes = 0.5f;   // seconds
  Screen::ShowUI(param);
  if (BattleChatUILogic::IsWanted())
    RegisteAndStartTimer(kChatComes, [this] {
      mChat->ShowUI(nullptr);
      mChat->KeepOpen();
    });
}

// Rounds

void BattleRollModelRewardUILogic::ReloadDatas() {
  const auto& rolls = Datas<RollRewards>();
  const auto count = std::uint32_t(rolls.RollRewardList.size());
  // With up to two rewards the pair is always 1 and 2. Otherwise it is the current round and the
  // next, or at the last round the one before: of 5 rewards, round 3 shows 3 and 4, round 5 shows
  // 5 and 4.
  const std::uint32_t current = rolls.RollRewardRoundCompleted() ? count : rolls.GetCurRollRewardRound(),
                      first = count <= 2 ? 1 : current, second = first < count ? first + 1 : first - 1;
  // Odd rounds go to the first slot and even ones to the second. When round 3 gives way to 4,
  // round 4 stays where it was and only the first slot changes, to 5.
  mRounds[0]->Show(rolls.GetRollRewardInfoByRound(first % 2 ? first : second));
  mRounds[1]->Show(rolls.GetRollRewardInfoByRound(first % 2 ? second : first));
  List<std::string> all;
  for (const auto& reward : rolls.RollRewardList)
    all.push_back(Counted(ItemName(reward), ToText(reward->Reward->Item_count)));
  mDes->text = Enumerate(all);
  ShowReports();
}
void BattleRollModelRewardUILogic::OnUpdate() {
  for (auto& round : mRounds) round->SetCountDown();
}

static std::string WinnerOf(const TRollReward& reward, const std::string& item) {
  // The own role is tested before the name is looked up, so the player's own win doesn't depend on
  // the list of players.
  if (IsOwn(reward.RoleID)) return Localise("ID_BattleRollModelReward_Winner_ME", item);
  const std::string winner = PlayerName(reward.RoleID);
  return winner.empty() ? Localise("ID_BattleRollModelReward_NoWinner")
                        : Localise("ID_BattleRollModelReward_Winner", winner, item);
}

void BattleRollModelRewardUILogic::PrefabRoundInfo::Show(const Ref<TRollReward>& shown) {
  reward = shown;
  // Any redraw lifts the block on a second answer; from then on the RollType decides whether one
  // can be sent.
  mHasAnswered = false;
  SetRootActive(bool(reward));
  if (!reward) return;
  const bool isOver = reward->RollType == ReportFromType_Over, isOpen = reward->RollType == ReportFromType_Start;
  // Has to be worked out before mIsRunning and round are overwritten below. If the same round was
  // already running, as when an answer turns Start into Point, the countdown keeps its beginning.
  const bool goesOn = mIsRunning && round == reward->Round;
  mIsRunning = !isOver && reward->RollType != ReportFromType_Null;
  round = reward->Round;
  if (!goesOn) mBegan = gClock.seconds;
  mItem->UpdateData(reward->Reward->Item_id, Format("{0}", reward->Reward->Item_count));
  mRound->text = Format("{0}/{1}", reward->Round, Datas<RollRewards>().RollRewardList.size());
  mChoice.SetActive(!isOver);
  mWinner.SetActive(isOver);
  mTime.SetActive(!isOver);
  mCountDown.SetActive(!isOver);
  mWinner->text = isOver ? WinnerOf(*reward, ItemName(reward)) : "";
  // While the round is open both buttons work; after an answer only the one that was chosen stays
  // enabled.
  mSieve->isEnabled = isOpen || reward->RollType == ReportFromType_Point;
  mGiveUp->isEnabled = isOpen || reward->RollType == ReportFromType_GiveUp;
  SetCountDown();
}
void BattleRollModelRewardUILogic::PrefabRoundInfo::SetCountDown() {
  if (!reward) return;
  // At least 1, as it is the divisor for the bar. With a RollTime of 15 and 4.2 seconds gone, 10.8
  // are left: the bar stands at 0.72 and the number, rounded up, at 11. A round that isn't running
  // shows its full time.
  const float whole = std::max(float(reward->RollTime), 1.f),
              left = mIsRunning ? std::max(float(reward->RollTime) - float(gClock.seconds - mBegan), 0.f) : whole;
  mTime->Set(left / whole);
  mCountDown->text = Format("{0}", WholePart(std::ceil(left)));
}
void BattleRollModelRewardUILogic::PrefabRoundInfo::Answer(bool wantsIt) {
  // The exchange stands last, so the flag is set only if the round is open. A second click before
  // the next Show finds it set and sends nothing.
  if (!reward || reward->RollType != ReportFromType_Start || std::exchange(mHasAnswered, true)) return;
  OnSendToServerRollReward(reward->Round, wantsIt);
}

// What everybody did, the latest first

static std::string TextOf(const TSM_ROLL_REPORTFROM& report) {
  // The round may have no reward in the list; ItemName copes with that, and the count falls back
  // to 0.
  const auto reward = Datas<RollRewards>().GetRollRewardInfoByRound(report.Round);
  const std::string name = PlayerName(report.RoleId);
  const bool isOwn = IsOwn(report.RoleId);
  switch (report.ReportFromType) {
    case ReportFromType_Start:
      return Localise("ID_BattleRollModelRewardStart", ItemName(reward), reward ? reward->Reward->Item_count : 0);
    case ReportFromType_Point:
      return isOwn ? Localise("ID_BattleRollModelReward_Point1", report.RollCnt)
                   : Localise("ID_BattleRollModelReward_Point", name, report.RollCnt);
    case ReportFromType_GiveUp:
      return isOwn ? Localise("ID_BattleRollModelReward_GiveUp1") : Localise("ID_BattleRollModelReward_GiveUp", name);
    case ReportFromType_Over:
      return name.empty() ? Localise("ID_BattleRollModelReward_NoWinner")
                          : Localise("ID_BattleRollModelReward_Over", name, ItemName(reward));
    // Another player's limit gives an empty text, though the report still takes up a row.
    case ReportFromType_DailyCntLimit: return isOwn ? Localise("ID_BattleRollModelReward_CntLimit") : "";
    default: return "";
  }
}
void BattleRollModelRewardUILogic::ShowReports() {
  const auto& reports = Datas<RollRewards>().RollReportFromList;
  mReports.Fill(reports.size(), [&](PrefabReportFromItem& row, int i) {
    // The newest report is the last in the list, so of 4 reports row 0 shows index 3 and row 3
    // shows index 0.
    row.mText->text = TextOf(*reports[reports.size() - 1 - std::size_t(i)]);
  });
}
