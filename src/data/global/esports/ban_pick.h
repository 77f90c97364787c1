// Before an e-sports battle the camps take turns to ban ships and to pick theirs. A turn says who acts (camp and place;
// 0: all of them) and for whom (places; none: the whole camp; a single 0: for oneself).
#pragma once
#include "data/global/store.h"

struct StdESportsBP;
struct StdESportsMap;
struct StdESportsWarship;
namespace PROTO_SOCIAL_ESPORTS {
struct TSCM_ESPORTS_BP_BAN;
struct TSCM_ESPORTS_BP_PICK;
struct TSCM_ESPORTS_BP_TURN;
struct TSCM_ESPORTS_SWAP_WARSHIP_ANSWER;
struct TSCM_ESPORTS_SWAP_WARSHIP_ASK;
struct stESMember;
}

inline namespace GlobalDatas {
enum ESTimeType { ESBpStartWaiting, ESBattleStart };
enum ESEAuthority {
  SelectMap,
  StartGame,
  StopGame,
  Kick,
  Ban,
  PickSelf,
  PickOther,
  SwapMaster,
  SwapPos,
  SwapCaptain,
  SwapShip,
  SwapWithNoShip
};

struct TurnClock {            // seconds
  int own = 0, reserve = 0;   // for this turn; then of what the camp has for all its turns
  bool isActing = false;
};

struct EsportsBanPick : Facet {
  using TSCM_ESPORTS_BP_TURN = PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_BP_TURN;
  using TSCM_ESPORTS_BP_BAN = PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_BP_BAN;
  using TSCM_ESPORTS_BP_PICK = PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_BP_PICK;
  using TSCM_ESPORTS_SWAP_WARSHIP_ASK = PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_SWAP_WARSHIP_ASK;
  using stESMember = PROTO_SOCIAL_ESPORTS::stESMember;

  // In order of arrival. They are empty while nobody plays.
  List<Ref<TSCM_ESPORTS_BP_TURN>> EsportTurnInfo;
  List<Ref<TSCM_ESPORTS_BP_BAN>> EsportBanInfo;
  List<Ref<TSCM_ESPORTS_BP_PICK>> EsportPickInfo;
  List<Ref<TSCM_ESPORTS_SWAP_WARSHIP_ASK>> mEsportsSwapShips;   // that wait for an answer
  bool IsEsportsMapRandom = true;

  void AddEsportBPInfo(const TSCM_ESPORTS_BP_TURN& bpInfo);
  void AddEsportBanInfo(const TSCM_ESPORTS_BP_BAN& bpInfo);
  void AddEsportPickInfo(const TSCM_ESPORTS_BP_PICK& bpInfo);
  void AddEsportsBanWarship(int camp, std::uint32_t warship);

  Ref<TSCM_ESPORTS_BP_TURN> GetLastEsportBPInfo() const;
  Ref<TSCM_ESPORTS_BP_TURN> GetEsportBPInfo(std::uint32_t bpTurn) const;
  Ref<TSCM_ESPORTS_BP_BAN> GetLastEsportBanInfo() const;
  Ref<TSCM_ESPORTS_BP_BAN> GetEsportBanInfo(std::uint32_t bpTurn) const;
  Ref<TSCM_ESPORTS_BP_PICK> GetLastEsportPickInfo() const;
  Ref<TSCM_ESPORTS_BP_PICK> GetEsportPickInfo(std::uint32_t bpTurn) const;
  List<Ref<TSCM_ESPORTS_BP_BAN>> GetEsportsBanInfoList(int camp) const;

  void AddEsportsTime(ESTimeType type, std::uint32_t time) { mEsportsTimes[type] = time; }
  std::uint32_t GetEsportsTime(ESTimeType type) const;   // 0: unknown

  // Members who want each other's ship.
  void AddEsportsSwapShip(const TSCM_ESPORTS_SWAP_WARSHIP_ASK& ask);
  void RemoveEsportsSwapShip(const Ref<TSCM_ESPORTS_SWAP_WARSHIP_ASK>& ask);                          // refused
  void RemoveEsportsSwapShip(const PROTO_SOCIAL_ESPORTS::TSCM_ESPORTS_SWAP_WARSHIP_ANSWER& answer);   // done
  void RemoveEsportsSwapShip(const std::string& formRole, const std::string& toRole);
  List<Ref<TSCM_ESPORTS_SWAP_WARSHIP_ASK>>& GetEsportsSwapShipList() { return mEsportsSwapShips; }

  // Who acts in a turn.
  List<Ref<stESMember>> GetLastEsportsBpMember(int camp) const;   // for whom the camp acts now
  TurnClock ClockOf(int camp, std::int64_t now) const;            // now: the server's time
  bool IsEsportsMemberBping(std::uint32_t bpTurn, const std::string& role) const;
  int GetEsportsMemberBpMemberCount(std::uint32_t bpTurn, const std::string& role) const;   // ships to ban or pick
  bool IsEsportMemeberPickShipOver(std::uint32_t bpTurn, const std::string& role) const;
  bool IsEsportsMemberBped(std::uint32_t bpTurn, const Ref<stESMember>& member) const;   // the turn is for that member

  void Clear();   // all but the turns: a room that is told anew goes on with them

 private:
  Dict<int, std::uint32_t> mEsportsTimes;
};

// The player's room.
List<std::uint32_t> GetEsportsBanWarships(int camp);
std::uint32_t GetEsportsBanInfo(int camp, int index);   // of these; 0: none
bool IsEsportsShipBaned(std::uint32_t warshipId);
bool IsEsportsWarhipPicked(int camp, std::uint32_t warship);
int GetEsportsShipLimit(int type);        // ships of an EWarShipType in a camp; 0: no map is chosen, -1: no limit
int GetEsportsSelectdShipNum(int type);   // how many the player's camp has picked
int GetEsportsRoomCampMemebrMaxCount(std::uint32_t esportsId, int camp);   // of a type of room
std::uint32_t GetEsportsMemeberEmptyPos(int camp);                         // 0: full
int GetEsportsMemeberCamp(const std::string& role);
bool IsEsportRoomMaster(const std::string& roleId);
bool IsEsportsRoomLastMember();
bool IsEsportsMemeberIndentify(const std::string& role, int identity);   // has all these bits of ESIdentity
bool IsEsporsMemeberHasAuthority(int identity, ESEAuthority authority);
bool IsEsporsMemeberHasAuthority(const std::string& role, ESEAuthority authority);

// The rules.
List<Row<StdESportsWarship>> GetEsportsWarshipByShipType(int warShipType);
List<Row<StdESportsMap>> GetEsportsRoomMaps(int groupID);
Row<StdESportsBP> GetEsportsBpData(std::uint32_t esportId, int bpTurn);
}
