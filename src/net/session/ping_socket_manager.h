// Leads the client into a battle: measures the battle server's gateways, tells the lobby server which one it takes,
// connects there, and tries again when nothing comes of it. Main thread only.
#pragma once
#include "messages/PROTO_ACTION.h"
#include "net/session/ping_socket.h"
#include "net/transport/name_lookup.h"

struct CacheAddress {
  std::string address;   // a name or a number
  int port = 0;
  std::string type;
  std::uint32_t socketType = 2;
};

struct GatewayTypes {                // editions differ. A gateway without a type is always measured
  List<std::string> measured{"1"};   // none: all
  std::string spare = "3";           // for when all others fail
  std::string preferred;             // among equals
};

class PingSocketManager {
 public:
  static void ConnectArenaServer(const List<CacheAddress>& candidates,   // for a match, or to watch one
                                 const GatewayTypes& types = {});
  static void ConnectArenaServer(const std::string& ip, int port, std::uint32_t socketType);   // without measuring
  static void Update(float elapsed);                                                           // once a frame; seconds
  static void Clear();   // when the scene ends that asked for the battle
  static bool IsPinging() { return sRound > 0; }

  using GatewayList = List<Ref<PROTO_ACTION::TGatewayInfo>>;
  static const GatewayList& GetGateWayInfo() { return sGatewayInfo; }   // for the battle server
  static void ClearGateWayInfo() { sGatewayInfo.clear(); }

 private:
  struct Candidate : CacheAddress {
    explicit Candidate(const CacheAddress& given) : CacheAddress(given), lookup(given.address) {}
    void Resolve();
    float Measured() const { return socket ? socket->ConnectTime() : PingSocket::kNoPing; }
    bool IsMeasured() const { return type.empty() || sTypes.measured.empty() || sTypes.measured.Contains(type); }
    bool IsBetterThan(const Candidate& other) const;
    NameLookup lookup;
    bool isResolved = false;
    std::unique_ptr<PingSocket> socket;
  };
  static void StartRound();
  static void StartSockets();
  static void EndRound();
  static void KeepMeasurements();
  static void Choose(const Candidate* choice, bool isMeasured, const std::string& reason);
  static void WatchConnection(float elapsed);

  static inline GatewayTypes sTypes;
  static inline std::vector<Candidate> sCandidates;
  static inline int sRound = 0;   // 0: none under way
  static inline float sRoundTime = 0;
  static inline bool sIsConnecting = false;
  static inline float sConnectTime = 0;
  static inline GatewayList sGatewayInfo;
};
