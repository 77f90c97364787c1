// What the lobby's screens leave for each other, and what waits until the lobby can show it.
#pragma once
#include "data/global/store.h"

namespace PROTO_CLIENT_FLEET {
struct TSM_PUSH_FLEET_RECOMMEND;
}
namespace PROTO_LADDER {
struct TSM_LADDER_RANK_UP;
}

inline namespace GlobalDatas {
struct LobbyState : Facet {
  // Waits to be shown
  Ref<PROTO_LADDER::TSM_LADDER_RANK_UP> NewLadderRankUp;
  Ref<PROTO_CLIENT_FLEET::TSM_PUSH_FLEET_RECOMMEND> GuildRecommend;
  int PortLevelBefore = 0;       // several levels may have come since
  bool EnterWaterShow = false;   // the launch of a great ship was shown
  int WatchWaterShipId = 0;      // whose launch he asked for in the home port

  // New players
  bool ReceiveroleSucces = false, ReceiveCreateRoleSucces = false;   // the lobby closes the screens of roles
  std::string SelectRoleId;                                          // chosen since the login; empty: none was
  bool EnterXinshouScene = false;                                    // a role is being made

  // The tutorial's finger hides meanwhile.
  bool GiftShowUI = false, RankGuidShowUI = false;

  bool FirstToDepotFinish = false;   // the requests after the login are under way
  bool OpenInvite = false;           // the window of invitations is there
};
}
