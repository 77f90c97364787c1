/*
 * Lists the guild's members by their war score, the highest first. ReloadDatas copies and sorts
 * them into mMembers, and the grid then asks ShowPerson for each row it needs.
 */
#include "guild/war/TerritorialWarPersonScoreUILogic.h"

#include "core/lookups/player_names.h"
#include "data/global/guild/guild.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdRoleRank.h"
using PROTO_CLIENT_FLEET::TMember;

const TemplateOf<TerritorialWarPersonScoreUILogic> kTemplate{"TerritoralWarPersonScroeFrame"};

void TerritorialWarPersonScoreUILogic::ReloadDatas() {
  const auto& guild = Datas<Guild>().GuildInfo;
  mMembers = guild ? guild->member : List<Ref<TMember>>();   // a copy: other lists have their own order
  // Stable, so members with equal scores keep the order of the guild list and do not jump about at
  // each reload.
  std::stable_sort(mMembers.begin(), mMembers.end(),
                   [](const auto& a, const auto& b) { return a->clanwarsscore > b->clanwarsscore; });
  // Only the number of rows is given; ShowPerson, bound to the grid in the header, fills the cells
  // from mMembers.
  mPersons.Fill(mMembers.size());
}
void TerritorialWarPersonScoreUILogic::ShowPerson(Person& cell, int row) {
  const TMember& member = *mMembers[std::size_t(row)];
  const auto rank = FindMetaData<StdRoleRank>(int(member.military_rank));
  cell.mName->text = ToText(member.name);
  cell.mPost->text = GameUtil::GetGuildPositionName(member.job);
  // A rank without a table row shows a dash.
  cell.mRank->text = rank ? ToText(rank->rankname) : "-";
  cell.mScore->text = ToText(member.clanwarsscore);
  // The ground shows on rows 1, 3, 5 and so on, which gives the list its stripes.
  cell.mGround.SetActive(row % 2 == 1);
}
