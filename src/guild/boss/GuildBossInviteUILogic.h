// Members of the guild who are here, to invite to the player's team against the boss.
#pragma once
#include "guild/raids/GuidlInviteUILogic.h"

class GuildBossInviteUILogic : public GuidlInviteUILogic {
  void SendToServerInvite(const List<std::string>& roles) override;
};
