// Which server the player enters, and how servers look in the title screen and in their list.
#pragma once
#include "data/global/player/servers.h"
#include "engine/widgets/widget.h"

void ChooseServer();   // after the list or the account changed
void PickServer(
    const Ref<PROTO_SVRLIST::TRoomSvrInfo>& server);   // by the player: holds until the title screen comes again
void AutoAccessRoomServer();   // in one edition nobody chooses at first: the first game begins by itself
int FindLastServerId();        // where the account played last; below 1: nowhere yet

struct ServerStatus {
  const char* text;   // a key; none for states that we don't know
  Colour4 color;
};
const ServerStatus& StatusOf(const PROTO_SVRLIST::TRoomSvrInfo& server);
std::string TextOf(const ServerStatus& status);
std::string ServerBadge(const PROTO_SVRLIST::TRoomSvrInfo& server);   // "Recommended", "Last Login" or nothing
