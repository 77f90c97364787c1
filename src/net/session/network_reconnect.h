// Keeps the lobby's and the battle's sessions up: when to try again, and when to give up. Main thread only.
#pragma once
#include <functional>
#include <string>

enum class ReconnectStage { Other = 0, Depot = 3, Arena = 4, Guide = 6, SLG = 8 };   // numbered as the stages are

// What the game knows at this moment.
struct ReconnectSituation {
  ReconnectStage stage = ReconnectStage::Other;
  bool autoConnect = true;   // off after a removal for idling
  bool isRoleLocked = false;
  bool isSceneLoading = false;
  bool isWatching = false;   // somebody else's battle
  bool hasMatchStart = false;
  bool hasArenaFailedMsg = false;   // a text for the player is waiting
  float battleTime = 0;             // left on the battle's clock
};

// What the game shall do. Unset ones are skipped.
struct ReconnectHooks {
  std::function<ReconnectSituation()> situation;
  std::function<void(int attempt)> showOutage;   // "connection lost"; 0: no attempt's number
  std::function<void()> showReconnected;         // only on an outage screen that is there
  std::function<void()> hideOutage;              // only in its form "connection lost"
  std::function<void()> offerLogin;              // the dialog that leads back to the login
  std::function<void()> showArenaFailedMsg;      // its button tries the match again, or ends it
  std::function<void()> forgetArenaFailedMsg, forgetMatchStart;
  std::function<void(bool)> setShowAutoUI;
  std::function<void()> leaveArena, enterDepotStage, stepToStageByLoadingNetLoss;
  std::function<void()> onDepotUp, onArenaUp;   // what else follows a connection: the card game's matters
};
inline ReconnectHooks gReconnectHooks;

class NetworkReconnect {
 public:
  // Each frame, from the stage; seconds since the last. True: the session is up, or on its way.
  static void CheckReconnect(float elapsed);   // the lobby stage's, with all that follows
  static bool CheckReconnectDepot(float elapsed);
  static bool CheckReconnectArena(float elapsed);
  static void ResetAttempts();   // when the lobby is entered
  static void OnDepotReady();    // when the lobby server says so
  static void OnArenaReady();    // and the battle's

  // To the addresses that NetSubSystem holds.
  static void ConnectDepotServer(const std::string& why);
  static void ConnectArenaServer(const std::string& why);

  static void OnConnectDepotServerSuccess();
  static void OnConnectDepotServerFailed();
  static void OnConnectArenaServerSuccess();
  static void OnConnectArenaServerFailed();

  static inline int ConnectDepotTimes = 0, ConnectArenaTimes = 0;

 private:
  static void TryDepotAgain(const ReconnectSituation& game, float elapsed);
  static void TryArenaAgain();
  static inline bool sDepotFailed = false;   // only then it is tried again
  static inline float ConnectDepotTimeOffset = 0, ConnectArenaTimeOffset = 0;
  static inline float sDepotWaiting = 0, sArenaWaiting = 0;   // for a session that is connecting
};
