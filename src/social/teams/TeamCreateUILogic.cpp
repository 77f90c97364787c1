#include "social/teams/TeamCreateUILogic.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "tables/StdTeamMode.h"

const TemplateOf<TeamCreateUILogic> kCreate{"TeamCreateFrame"};

constexpr int kLevels = 6;   // ETeamMode, from 1

void TeamCreateUILogic::ReloadDatas() {
  mLevels.Fill(kLevels, [](Level& tag, int i) {
    const auto row = GetMetaData<StdTeamMode>(i + 1, false);
    tag.mLabel->text = row ? ToText(row->dis_name) : Localise(Format("ID_Team_Level_{0}", i + 1));
  });
}
void TeamCreateUILogic::OnClickCreateButton() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  SendToServerCreateTeam({.WarshipStdID = ship ? ship->StdWarshipID() : 0,
                          .Team_Mode = std::uint32_t(mLevels.CurTagIndex()) + 1,
                          .Battle_Mode = 0});
}
