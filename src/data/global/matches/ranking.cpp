// Puts the pages together.
#include "data/global/matches/ranking.h"

#include "data/global/records.h"
#include "data/global/ships/casting.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/Stdranking.h"
using namespace PROTO_RANKING;

// Merges the pages of a ranking into one list sorted by place and works out which page to ask for
// next. Each entry point first checks that the answer belongs to this list, brings its rows into
// the common form where needed, and hands them to Add with the player's own place. Add replaces
// rows that it knows, so a page may come twice. NextPage reads how far mRows reaches, and the
// questions about the own place compare mOwnRank with the rules.
void Ranking::Add(std::uint32_t ownRank, const Ref<Row>& ownRow, const List<Ref<Row>>& rows) {
  // After a page with own rank 12, one with rank 0 and no row leaves 12 standing. The first answer
  // always sets mOwnRow, if only to a row that holds nothing but the rank.
  if (ownRow || ownRank || !mOwnRow) {   // pages beyond the last place may leave it out
    mOwnRank = ownRank;
    mOwnRow = ownRow ? ownRow : Ref<Row>(TRankingResultRow{.rank = ownRank});
  }
  for (const auto& row : rows) {   // a page may come again, and several may share a place
    const auto known = std::ranges::find_if(mRows, [&](const Ref<Row>& other) {
      // With an id column the id alone decides, so a captain whose place has changed is replaced,
      // not listed twice.
      const bool isThere = mIdColumn || (other->rank == row->rank && other->role_name == row->role_name);
      return isThere && other->role_id == row->role_id;
    });
    if (known == mRows.end())
      mRows.push_back(row);
    else
      *known = row;
  }
  // NextPage relies on this order when it takes the last row's rank as the furthest place.
  Sort(mRows, [](auto& a, auto& b) { return a->rank < b->rank; });
}

bool Ranking::AddRankDatas(const TSM_RANKING_RESULT& answer) {
  if (int(answer.ranking_type) != mType) return false;
  Add(answer.own_rank, answer.own_row, answer.rows);
  return true;
}

// Place, name, and what that sheet has besides
static Ref<TRankingResultRow> RowOf(const TSheetRow& cells, std::size_t idColumn) {
  TRankingResultRow row{.custom_values = cells.value};
  if (!cells.value.empty()) row.rank = ParseOrZero<std::uint32_t>(ToText(cells.value[0]));
  if (cells.value.size() > 1) row.role_name = cells.value[1];
  // Cell 0 is the place, which leaves idColumn 0 free to mean that the sheet has no ids.
  if (idColumn && cells.value.size() > idColumn) row.role_id = cells.value[idColumn];
  return row;
}
static List<Ref<TRankingResultRow>> RowsOf(const List<Ref<TSheetRow>>& sheet, std::size_t idColumn) {
  List<Ref<TRankingResultRow>> rows;
  for (const auto& cells : sheet) rows.push_back(RowOf(*cells, idColumn));
  return rows;
}
bool Ranking::AddRankDatas2(const TSM_RANKING_RESULT_TEMPLATE_2& sheet) {
  if (int(sheet.ranking_type) != mType) return false;
  Add(sheet.own_rank, sheet.own_row ? RowOf(*sheet.own_row, mIdColumn) : Ref<Row>(), RowsOf(sheet.row, mIdColumn));
  return true;
}
bool Ranking::AddRankDatas3(const TSM_RANKING_RESULT_TEMPLATE_3& sheet) {
  // A sheet without params passes, and so does any sheet when mParam is 0.
  const bool isOther = mParam && !sheet.params.empty() && !sheet.params.Contains(mParam);
  if (int(sheet.ranking_type) != mType || isOther) return false;
  const auto own = sheet.own_row ? RowOf(*sheet.own_row, mIdColumn) : Ref<Row>();
  // The own place is read from the own row's first cell; without that row it is 0, and Add keeps
  // what it knew.
  Add(own ? own->rank : 0, own, RowsOf(sheet.row, mIdColumn));
  // Emptied first, or each further page would append the labels again.
  mColumns.clear();
  for (const auto& column : sheet.Labels) mColumns.push_back(ToText(column->name));
  return true;
}

bool Ranking::AddLaunches(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_RANK_RESULT& answer) {
  if (answer.CastshipStdID != mParam || answer.RankID != PROTO_SOCIAL_CASTSHIP::ECastshipRankID_Castend) return false;
  List<Ref<Row>> rows;
  for (const auto& node : answer.RankNode_List) {
    if (!node->Role_Info) continue;
    rows.push_back(Row{.rank = node->Rank,
                       .role_id = node->Role_Info->RoleID,
                       .role_name = node->Role_Info->Role_Name,
                       .value1 = node->RankValue,
                       .values = {GetServerName(node->Role_Info->RoomSvrID, 0)}});
  }
  // The answer names only the player's place, so his row is sought in this page and then among the
  // earlier ones.
  const auto own = FindBy(rows, &Row::rank, answer.Self_Rank);
  Add(answer.Self_Rank, own ? own : FindBy(mRows, &Row::rank, answer.Self_Rank), rows);
  return true;
}

Ranking::Page Ranking::NextPage() const {
  constexpr int kRows = 50;   // for lists without rules
  const auto rules = FindMetaData<Stdranking>(mType);
  const int last = mRows.empty() || mIdColumn ? 0 : int(mRows.back()->rank);   // places may be left out, too
  // 48 rows ending at place 50 continue at 51; 52 rows ending there, with shared places, continue
  // at 53. With an id column only the rows count.
  const int begin = std::max(int(mRows.size()), last) + 1;
  int count = kRows;
  // Never asks beyond shownum: with shownum 100, dragload 20 and begin 91, count is 10; at begin
  // 101 it is 0 and the list is complete.
  if (rules) count = std::min(begin == 1 ? rules->firstload : rules->dragload, rules->shownum - begin + 1);
  if (count <= 0) return {};
  return {begin, count};
}

bool Ranking::IsOwnShown() const {
  const auto rules = FindMetaData<Stdranking>(mType);
  return mOwnRank > 0 && rules && int(mOwnRank) <= rules->shownum;
}
bool Ranking::IsOwnListed() const {
  constexpr int kOnlyShown = 2;   // a place beyond the last one that is shown doesn't count
  const auto rules = FindMetaData<Stdranking>(mType);
  // Without rules, or with another value in uv_tiling_v, any place above 0 counts as listed.
  return mOwnRank > 0 && !(rules && rules->uv_tiling_v == kOnlyShown && !IsOwnShown());
}
std::string Ranking::GetOwnRankStr() const {
  return IsOwnListed() ? Format("{0}", mOwnRank) : Localise("ID_Rank_NotListed");
}
