// Shows the banner for the side that has won.
#include "battle/hud/news/BattleFinishShowLogic.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/camp_scores.h"
#include "battle/hud/modes.h"
#include "battle/ships/ShipController.h"
#include "core/device/game_quality.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/matches/arena.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"

// Remembers the points of the camps and, once the server names the winner, shows one of four
// banners with a reason. OnReport overwrites a camp's points with the newest value, so they are
// totals and not sums. OnOpen takes just the winning camp from the message; Reason works out the
// rest from the points, the ships afloat and the clock. The reports therefore have to be heard
// before the banner opens.
void BattleFinishShowLogic::OnReport(const Any& body) {
  constexpr std::uint32_t kPoints = 28;   // a field of the report
  const auto& report = *body.Get<Ref<PROTO_ARENA_LOGIC::TSM_CAMP_REPORT_UPDATE>>();
  for (auto& field : report.Report)
    if (field->ID == kPoints) mPoints[std::uint32_t(report.CampID)] = int(field->Value);
}

static bool AreAllSunk(bool ofTeam) {
  // A player without a ship controller counts as sunk, and so does a side with no fighters at all.
  return std::ranges::all_of(FightersOf(ofTeam), [](const Ref<NetPlayerInfo>& player) {
    return !player->Controller || player->Controller->IsDie();
  });
}
// Where both sides earn points
std::string BattleFinishShowLogic::Reason(bool hasWon) const {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  // An empty reason leaves the banner without an explanation.
  if (!HasScores() || !battle || battle->win_value < 2) return "";
  const std::uint32_t mine = Datas<Arena>().GetMyLoadingCamp();
  int ours = 0, theirs = 0;
  // A camp that hasn't reported stays at 0, and whichever isn't the player's own counts as theirs.
  for (const auto& [camp, points] : mPoints) (camp == mine ? ours : theirs) = points;
  const std::string side = hasWon ? "_Won" : "_Lost";
  // The causes are tried in order, full points first, and it is the winner's points that count:
  // with a goal of 1000, a defeat needs theirs at 1000 or more.
  if ((hasWon ? ours : theirs) >= int(battle->win_value))
    return Localise("ID_Finish_FullPoints" + side, battle->win_value);
  // Asks about the losing side: after a victory the enemies, after a defeat the team.
  if (AreAllSunk(!hasWon)) return Localise("ID_Finish_AllSunk" + side);
  constexpr float kTimeIsUp = 3;   // seconds left, at most: the clocks differ
  // With more than three seconds left, time can't have ended the battle.
  if (Battle().GetGameTimeFloat() > kTimeIsUp && BattleMode() == WARSHIP::emBattleType_Crystal)
    return Localise("ID_Finish_Crystal" + side);
  return ours == theirs ? Localise("ID_Finish_Level") : Localise("ID_Finish_Time", ours, theirs);
}

void BattleFinishShowLogic::OnOpen(const Any& victory) {
  CameraEffectManager::EnableCameraBlur();   // until the scene ends
  // Goes before the message is checked, so without a valid one no banner shows.
  for (const Node* banner : {&goSuccess, &goFail, &goWatch_blue, &goWatch_red}) banner->SetActive(false);
  const auto* message = victory.TryGet<Ref<PROTO_ARENA_LOGIC::TSM_SEND_VICTORY_CAMP>>();
  if (!message || !*message) return;
  const std::uint32_t winner = std::uint32_t((*message)->camp_id);
  const bool hasWon = winner == Datas<Arena>().GetMyLoadingCamp();
  const bool looksOn = bool(Datas<Arena>().GameWatch);   // who was sunk for good has a side still
  // Looking on comes first: such a player sees the winner's colour, not a victory or defeat of his
  // own.
  const Node& banner = looksOn ? (winner == 1 ? goWatch_blue : goWatch_red) : hasWon ? goSuccess : goFail;
  banner.SetActive(true);
  // Both labels get the text, since each belongs to its own banner and at most one of those is
  // visible.
  mWhyWon->text = mWhyLost->text = Reason(hasWon);
  banner->scale = glm::vec3(1.6f);
  TweenValue::Begin(*banner).Scale(*banner, glm::vec3(1), 0.3f);
  GameQuality::ChangeAudioBGMMusic(hasWon || looksOn ? "victory" : "defeat");
}
