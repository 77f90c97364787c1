// Asks the server each time that it is opened.
#include "career/rewards/PveCarrerRankPanel.h"

#include "core/lookups/player_names.h"
#include "core/text/durations.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_RANKING.h"

// Asks for the fastest victories over one stage and shows them in fixed places. OnOpen sends the
// request, OnReciveDatas keeps the answer's rows, and ReloadDatas fills the places from them.
const TemplateOf<PveCarrerRankPanel> kTemplate{"PveCarrerFrameSub/PveCarrerRankPanel"};

void PveCarrerRankPanel::OnOpen(const Any& param) {
  if (const int* stage = param.TryGet<int>()) {
    // Otherwise the times of the stage looked at before would stand here until the answer comes.
    mRankDatas.clear();
    SendToServerHeadRankingDataSimple3(PROTO_RANKING::eRankingType_MyCareerBossSpeed, 1, int(std::size(mRankList)),
                                       {std::uint32_t(*stage)});
  }
}
void PveCarrerRankPanel::OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& msg) {
  // Answers for other rankings arrive by the same delegate.
  if (msg.ranking_type != PROTO_RANKING::eRankingType_MyCareerBossSpeed) return;
  mRankDatas = msg.row;
  ReloadDatas();
}

void PveCarrerRankPanel::ReloadDatas() {
  mTips.SetActive(mRankDatas.empty());
  for (std::size_t i = 0; i < std::size(mRankList); ++i) {
    // With two rows the third place is hidden; with none, only the tip remains.
    mRankList[i].SetActive(i < mRankDatas.size());
    if (i < mRankDatas.size()) mRankList[i]->UpdateItem(*mRankDatas[i]);
  }
}
void PveCarrerRankPanel::PveCarrerRankItem::UpdateItem(const PROTO_RANKING::TSheetRow& row) {
  enum { kName = 1, kHead, kSeconds, kAddition };   // of its texts
  // A row may be shorter than expected: a missing text is empty, so the name gets no brackets, and
  // a missing time counts as 0.
  const auto text = [&](std::size_t at) { return at < row.value.size() ? ToText(row.value[at]) : std::string(); };
  mName->text = text(kName) + (text(kAddition).empty() ? "" : "(" + text(kAddition) + ")");
  mIcon->path = GameUtil::BigHeadIcon(ParseOrZero(text(kHead)));
  mPassTime->text = Localise("ID_PveCarrer_PassTimeInfo",
                             GameUtil::FormatVavUzTimerString(ParseOrZero<std::int64_t>(text(kSeconds))));
}
