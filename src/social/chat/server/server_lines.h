// What the server's own chat tells, as lines. It comes as messages of many classes.
#pragma once
#include "engine/lang/any.h"
#include "social/chat/lines/ChatRow.h"

enum EChatType {   // where a line stands, and where the player writes
  EChatType_Public,
  EChatType_Private,
  EChatType_Broadcast = 4,
  EChatType_Fleet,
  EChatType_Default,
  EChatType_Team,
  EChatType_Nation,
  EChatType_SLGCountry   // of the world map
};
struct ServerLine {
  EChatType channel = EChatType_Default;   // it stands among all lines only
  ChatRow row;
  const char* mark = nullptr;   // among all lines, in place of the channel's
  bool isUnwanted = false;      // a call for stars that the player has switched off: among all lines it is left out
};
std::optional<ServerLine> LineOf(const Any& message);   // none: nothing that is shown
EChatType ChannelOfPacket(std::uint32_t channel);       // that of a red packet
