// The recommendation is forgotten with the answer.
#include "guild/recruiting/RecommendGuildUILogic.h"

#include "core/doors/guild.h"
#include "data/global/player/lobby_state.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "handlers/guild/guild.h"
#include "messages/PROTO_CLIENT_FLEET.h"

// Shows the guild held in LobbyState's GuildRecommend and, if the player agrees, applies to it and
// opens the guild screen. The recommendation is dropped when the pop-up is hidden for good.
const TemplateOf<RecommendGuildUILogic> kTemplate{"RecommendGuildFrame"};

void RecommendGuildUILogic::ReloadDatas() {
  const auto proposed = Datas<LobbyState>().GuildRecommend;
  // Cleared before the early return, so that without a recommendation no earlier guild can be
  // applied to.
  mFleetId.clear();
  if (!proposed || !proposed->recommend) return;
  const auto& guild = *proposed->recommend;
  mFleetId = guild.fleet_id;
  mArms->path = "Gui/Icons/Fleet/arms:" + ToText(guild.name);
  mGuildName->text = guild.name;
  mGuildLevel->text = Localise("ID_Guild_Level") + " " + ToText(guild.level);
  mGuildNum->text = Format("{0} {1}/{2}", Localise("ID_Guild_NumOfPeople"), guild.team_num, guild.max_num);
}
void RecommendGuildUILogic::HideUI() {
  // Asked before the base class hides the pop-up, while the answer still tells closing from
  // covering.
  const bool isOver = !IsOpenByName(GetUIID());   // covered by another screen, it comes back
  PopUp::HideUI();
  if (isOver) Datas<LobbyState>().GuildRecommend = nullptr;
}
void RecommendGuildUILogic::OnClickAddButton() {
  // Copied first, because closing runs HideUI, and nothing after it should rest on this pop-up's
  // fields.
  const std::string guild = mFleetId;
  Close();
  if (!guild.empty()) OnSendToServerApplyJoinGuild(guild);
  OpenGuild();
}
