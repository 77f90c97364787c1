// A row is a line of texts: place, name, military rank, score, honour, server.
#include "ships/page/HonorTypeRankLogic.h"

#include "core/lookups/player_names.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/scene_objects.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdRoleRank.h"
#include "ui/cells/rank_badges.h"
using namespace PROTO_RANKING;

const TemplateOf<HonorTypeRankLogic> kTemplate{"ShipResearchFrameSub/ShipHonorTypeRankPanel"};

// Takes the ship's id from an int; with any other parameter mShip keeps its earlier value. The
// ranking is built anew at each opening, so no rows of a ship seen before can stay in it.
void HonorTypeRankLogic::OnOpen(const Any& param) {
  if (const int* ship = param.TryGet<int>()) mShip = std::uint32_t(*ship);
  mRanking = Ranking(eRankingType_TopHonor_Type, mShip);
}
void HonorTypeRankLogic::ReloadDatas() {
  // Two different functions are called OwnRow here: the ranking's tells whether the player has a
  // row at all, and this class's makes the row that is drawn. The second reads through the first
  // when he is placed, so it must stay behind this check.
  mOwn->SetRootActive(bool(mRanking.OwnRow()));
  if (mRanking.OwnRow()) mOwn->Show(OwnRow(), true);
  mRanks.Fill(mRanking.Rows().size());
}
void HonorTypeRankLogic::ShowRank(HonorTypeRankItem& cell, int row) {
  const Ranking::Row& shown = *mRanking.Rows()[row];
  cell.Show(shown, shown.rank == mRanking.OwnRank());
}
// The row number that the list passes is not used: the ranking itself knows which page comes next.
// A count of 0 means there is nothing to ask for, and no message goes out. The ship's id goes
// along as the one extra value of the request.
void HonorTypeRankLogic::AskForRanks(int) {
  const auto page = mRanking.NextPage();
  if (page.count) SendToServerHeadRankingDataSimple3(eRankingType_TopHonor_Type, page.begin, page.count, {mShip});
}
void HonorTypeRankLogic::OnReciveDatas(const TSM_RANKING_RESULT_TEMPLATE_3& sheet) {
  // A sheet that the ranking doesn't take changes nothing, neither the heads nor the rows.
  if (!mRanking.AddRankDatas3(sheet)) return;
  // Bounded by both sides: with four labels the last two heads keep their text, and with eight the
  // last two labels are dropped.
  for (std::size_t i = 0; i < std::min(sheet.Labels.size(), std::size(mHeads)); ++i)
    mHeads[i]->text = Localise(ToText(sheet.Labels[i]->name));
  ReloadDatas();
}

// A player without a place still gets a full line, made from his own data in the column order that
// HonorTypeRankItem::Show reads by index. Score and honour are "0", and the server stays empty
// where none is known.
Ranking::Row HonorTypeRankLogic::OwnRow() const {
  if (mRanking.OwnRank()) return *mRanking.OwnRow();
  const auto server = Datas<Servers>().DepotServerInfo;
  return {.custom_values = {Localise("ID_Rank_NotListed"), Datas<Player>().PlayerInfo->Name,
                            ToText(Datas<Player>().MilitaryRank()), "0", "0", server ? server->name : Text("")}};
}

void HonorTypeRankLogic::HonorTypeRankItem::Show(const Ranking::Row& row, bool isOwn) {
  constexpr int kGold = 3;
  constexpr Colour4 kOwn{0.42f, 0.976f, 0.839f, 1}, kOther{0.93f, 0.96f, 0.98f, 1};
  // A row may have fewer texts than there are columns. A missing one reads as "-", which parses to
  // 0 below and so counts as no honour.
  const auto cell = [&](std::size_t n) { return row.custom_values.size() > n ? ToText(row.custom_values[n]) : "-"; };
  const bool isFirst = row.rank >= 1 && row.rank <= 3;
  const RankBadge badge = GetRankSpriteAndColor(row.rank);
  // Switched both ways, so that a cell filled again for another row keeps nothing of the last one:
  // places 1 to 3 get ground and medal, any other gets the text.
  mGround.SetActive(isFirst);
  mMedal.SetActive(isFirst);
  mPlace.SetActive(!isFirst);
  if (isFirst) {
    mGround->spriteName = badge.ground;
    mMedal->spriteName = badge.sprite;
  }
  const auto rank = FindMetaData<StdRoleRank>(ParseOrZero(cell(2)));
  mPlace->text = cell(0);
  mName->text = cell(1);
  mScore->text = cell(3);
  mServer->text = Localise(cell(5));   // servers may have a key
  // A military rank that isn't in the table is shown as it came.
  mRank->text = rank ? ToText(rank->rankname) : cell(2);
  mName->color = isOwn ? kOwn : kOther;
  const int honour = ParseOrZero(cell(4));
  mHonour.SetActive(honour != 0);
  mNoHonour.SetActive(honour == 0);
  mNoHonour->text = "-";
  mHonour->spriteName = GameUtil::GetShipHonorTypeSprite(honour);
  GameUtil::CreateParticle(&mHonour.Object(),
                           honour == kGold ? "YRLA_ui_ShipHonorTypeRankPanelHonorTypeSp_HonorTypeSp" : "");
}
