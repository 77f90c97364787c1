// Friends who are more than that: comrades, partners, best friends. Who asked whom to become one, and their tasks.
#pragma once
#include "data/global/social/friends.h"

struct StdRelationshipClient;
struct StdRelationshipLevel;
struct StdRelationshipText;
namespace PROTO_COMPANION {
struct CompanionUnit;
struct LogUnit;
}
namespace PROTO_COMPANION_TASK {
struct TTaskInfo;
struct TTaskUint;
}

inline namespace GlobalDatas {
struct Companions : Facet {
  // By the friend's role id
  Dict<std::string, Ref<PROTO_COMPANION::CompanionUnit>> CompanionDict;
  Dict<std::string, int> CompanionApplyDict;    // who asked the player, for which ERelationShip
  Dict<std::string, int> CompanionApplyDict2;   // whom the player asked
  Dict<std::string, Ref<PROTO_COMPANION_TASK::TTaskInfo>> CompanionTaskDict;

  List<Ref<PROTO_COMPANION::LogUnit>> PartnersLogs;

  // News for the player, until he has seen it
  bool FirstTimePartnerOpen = false;      // he has a partner now
  List<std::string> ComradeLevelUpList;   // whose comradeship has grown
  std::string RelievedPartner;            // with whom the server was asked to end it, since its time is over
  double RelieveAgainAt = 0;              // by gClock

  List<Ref<PROTO_COMPANION_TASK::TTaskUint>> GetCompanionTaskInfo(const std::string& roleId) const;
  Ref<FriendItemData> GetPartnerData() const;                       // partner or best friend
  List<Ref<FriendItemData>> GetCompanionApplyList() const;          // friends who asked the player
  List<Ref<FriendItemData>> GetCompanionDataList(int type) const;   // ERelationShip
};

Row<StdRelationshipLevel> GetStdRelationShip(int level, int type);
Row<StdRelationshipClient> GetStdRelationShipClient(int type, int level);
List<Row<StdRelationshipText>> GetStdRelationTextList(int type);
}

namespace GameUtil {
int GetRelationShipMaxNumber(int type);   // how many such relations (ERelationShip) the player may have
}
