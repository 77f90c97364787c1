/*
 * Shows a finished hand from one report: a line for each player, the sign of victory or defeat,
 * and on request a list of what multiplied the stake. OnOpen keeps the report in mResult, and
 * ReloadDatas draws the rows and signs from it, doing nothing while there is none. A row's button
 * goes back through its owner to ShowMultiples, which reads the same report again.
 */
#include "minigames/cards/LandResultUILogic.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/view/controls.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
using namespace PROTO_DDZ_ARENA_BATTLE;

const TemplateOf<LandResultUILogic> kTemplate{"LandResultFrame"};

// Null when the player is not among those reported; both callers test for it.
static Ref<TPlayerReport> Own(const TSCM_DDZ_REPORT_CLASSIC& result) {
  return FindBy(result.Player_Report, &TPlayerReport::RoleID, Datas<Player>().RoleId());
}

void LandResultUILogic::OnOpen(const Any& param) {
  if (const auto* report = param.TryGet<Ref<Result>>()) mResult = *report;
  HideMultiples();
}
void LandResultUILogic::ReloadDatas() {
  if (!mResult) return;
  const auto own = Own(*mResult);
  const bool isWon = own && own->Camp == mResult->Winer_Camp;
  // Somebody without a line in the report sees neither sign.
  mSuccess.SetActive(own && isWon);
  mFail.SetActive(own && !isWon);
  const auto& people = mResult->Player_Report;
  mPeople.Fill(people.size(), [&](PrefabHuman& row, int i) { row.Show(*people[i], *mResult); });
}
void LandResultUILogic::PrefabHuman::Show(const Report& report, const Result& result) {
  mName->text = ToText(report.RoleName);
  mScore->text = ToText(result.Base_Score);
  mMultiple->text = ToText(report.Multiple);
  mBean->text = view::GroupedNumber(report.Bean);
  // A cost, shown with a minus. It is widened to a signed type first, since an unsigned number
  // would wrap round when negated.
  mBaseBean->text = view::GroupedNumber(-std::int64_t(result.Base_Bean));
  mLandlord.SetActive(report.Camp == ECamp_Dizhu);
  // Just his own row has the button, as ShowMultiples explains the player's own multiple.
  mBtnMultiple.SetActive(ToText(report.RoleID) == Datas<Player>().RoleId());
}
void LandResultUILogic::PrefabHuman::ClickMutiply() { Owner<LandResultUILogic>().ShowMultiples(); }

// What has doubled the stake, as far as it concerns him.
void LandResultUILogic::ShowMultiples() {
  const auto own = Own(*mResult);
  if (!own) return;
  // A null text keeps a kind out of the list: the landlord can see the line for Spring, the others
  // the one for UnSpring.
  const char* spring = own->Camp == ECamp_Dizhu ? "ID_DDZ_beilv04" : nullptr;
  const char* unSpring = own->Camp == ECamp_Dizhu ? nullptr : "ID_DDZ_beilv05";
  const std::pair<std::size_t, const char*> kinds[] = {{EMultipleType_CallPointMax, "ID_DDZ_beilv02"},
                                                       {EMultipleType_CardBright, "ID_DDZ_beilv01"},
                                                       {EMultipleType_Bomb, "ID_DDZ_beilv03"},
                                                       {EMultipleType_Spring, spring},
                                                       {EMultipleType_UnSpring, unSpring}};
  List<std::string> lines;
  for (const auto& [kind, text] : kinds) {
    // The list is indexed by kind and may be shorter than that; a kind beyond its end counts as 1,
    // and a factor of 1 gets no line.
    const std::uint32_t times = kind < mResult->MultipleList.size() ? mResult->MultipleList[kind] : 1;
    if (text && times > 1) lines.push_back(Localise(text, times));
  }
  mLines.Fill(lines.size(), [&](Line& line, int i) { line.mText->text = lines[i]; });
  mMultiply.SetActive(true);
}
