// The card game's session, and what is told when it ends.
#include "core/stages/poker_land_stage.h"

#include "core/device/game_quality.h"
#include "core/doors/card_game.h"
#include "core/doors/dialogs.h"
#include "core/event_points.h"
#include "core/stages/run_flags.h"
#include "data/global/minigames/landlord.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
#include "net/session/net_data_processor.h"
#include "ui/framework/screen.h"

// Keeps the card game's own session, beside whichever stage is current. Entering it resets the
// count of retries and connects; OnUpdate then times the attempt and begins another when no answer
// comes. Success and failure both clear enterConnect, which stops that clock. A failure during a
// hand asks the player whether to close the table or return to it.
constexpr float kPatience = 15;   // seconds that an attempt may stay without answer
// ConnectTimes goes up before each retry, so the first attempt and five retries make six. With 15
// seconds for each, the sixth begins after about 75 seconds, and from then on OnUpdate leaves it
// to its callbacks.
constexpr int kMostRetries = 5;

PokerLandStage& PokerLandStage::Instance() {
  static PokerLandStage stage;
  return stage;
}
void PokerLandStage::DisConnect() { NetDataProcessor::DisConnect(CON_Poker, " Poker DisConnect"); }
void PokerLandStage::PlayMianSenceBGSound() { GameQuality::ResumeOldAudioBGMMusic(); }

void PokerLandStage::OnEnterStage(StageType) {
  ConnectTimes = 0;
  Connect();
}

void PokerLandStage::Connect() {
  enterConnect = true;
  ConnectTimeOffset = 0;
  DisConnect();
  NetDataProcessor::Connect(CON_Poker, NetSubSystem::SERVER_PokerLand_IP, NetSubSystem::SERVER_PokerLand_PORT,
                            NetSubSystem::SERVER_Poker_SOCKET_TYPE, OnConnectPokerServerFailed, [] {
                              enterConnect = false;
                              PointEvent(LandGamePokerSVRCompleted);
                            });
}

// Time counts only while automatic connection is on, the lobby is connected and the game is open.
// Otherwise the clock stands still and goes on later from where it was.
void PokerLandStage::OnUpdate() {
  const bool mayTry = gRunFlags.AutoConnect && NetDataProcessor::IsConnected(CON_Depot) && IsOpen;
  if (!mayTry || !enterConnect || ConnectTimes >= kMostRetries) return;
  ConnectTimeOffset += gClock.delta;
  if (ConnectTimeOffset > kPatience) {
    ++ConnectTimes;
    Connect();
  }
}

static void CloseTable() { CloseByName("LandClassicLogic"); }
static void ReturnToTable() {   // where the hand may go on: a page without a line has no way out
  OpenCardTable(Datas<Landlord>().LandEnterMatchQueueID, CardTable::FromHall);
}
static bool IsCutOff() { return PokerLandStage::IsOpen && !NetDataProcessor::IsConnected(CON_Poker); }

void PokerLandStage::OnConnectPokerServerFailed() {
  using namespace PROTO_DDZ_ARENA_BATTLE;
  enterConnect = false;
  if (!IsOpen) return;
  auto& game = Datas<Landlord>();
  // The range test relies on the order of the states in EGameStatus: from DealWaitReady to
  // BattleStart, both included, a hand is under way and the player is asked.
  if (game.LandGameState < EGameStatus_DealWaitReady || game.LandGameState > EGameStatus_BattleStart)
    game.LandOpenType = 0;
  else {
    DialogData data(Localise("ID_PokerGane_PoKerServerFail"), Localise("ID_OK"), CloseTable, Localise("ID_Cancel"),
                    ReturnToTable);
    data.mIsCancelGolden = true;   // without him it is played on with his beans
    ShowUntilAnswered(data, IsCutOff);
  }
}
