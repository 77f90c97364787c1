/*
 * Lets the player pick a leader for the team of a TeamEditor. ChooseFor notes the editor and its
 * present leader, ReloadDatas builds the filtered and sorted list, and ShowCard draws each row
 * from it. A click on a card moves only the mark; the editor learns of the choice in
 * ClickSureSelected.
 */
#include "world/teams/DazuZaVareCommanderListUILogic.h"

#include "core/lookups/feature_switches.h"
#include "data/global/crew/commander_offers.h"
#include "data/global/crew/members.h"
#include "data/global/records.h"
#include "data/global/worldmap/escort_bonuses.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
#include "world/teams/TeamEditor.h"

// The war map has a list of its own in the rules of screens; it is the same.
class SLGMapCommanderListUILogic : public DazuZaVareCommanderListUILogic {};

const TemplateOf<DazuZaVareCommanderListUILogic> kTemplate{"DazuZaVareCommanderListFrame"};
const TemplateOf<SLGMapCommanderListUILogic> kWarTemplate{"DazuZaVareCommanderListFrame"};

void DazuZaVareCommanderListUILogic::ChooseFor(TeamEditor& editor) {
  auto& list = GetUI<DazuZaVareCommanderListUILogic>();
  list.mEditor = &editor;
  // The present leader starts out marked. With 0, nobody leads, and confirming without a click
  // changes nothing.
  list.mCurSelectedMemberId = int(editor.Leader());
  PushUI(list, nullptr);
}

void DazuZaVareCommanderListUILogic::ReloadDatas() {
  // A commander must both belong to the player and pass the filter of mCountries, which also
  // decides the order below.
  mCommanderList = Where(Commander::GetCommanderList(), [this](auto& row) {
    return Datas<Members>().HasCommander(row->memberid) && mCountries->Has(row->memberid);
  });
  Sort(mCommanderList,
       [this](auto& a, auto& b) { return mCountries->PlaceOf(a->memberid) < mCountries->PlaceOf(b->memberid); });
  mGrid.Fill(mCommanderList.size());
  mCountries->Show();
}
void DazuZaVareCommanderListUILogic::OnCountry() {
  ReloadDatas();
  mGrid.ShowFromStart();
}
void DazuZaVareCommanderListUILogic::ShowCard(Card& card, int row) {
  const auto& commander = mCommanderList[std::size_t(row)];
  // Without an editor the team is -1, and the card hides its team badge for numbers below 0.
  card.Show(commander, mEditor ? mEditor->TeamLedBy(std::uint32_t(commander->memberid)) : -1,
            commander->memberid == mCurSelectedMemberId);
}

void DazuZaVareCommanderListUILogic::Card::Show(const Row<StdMemberProp>& commander, int team, bool isChosen) {
  ReloadData(commander, false);
  const auto bonuses = CacluteEscortCommondertProperty(std::uint32_t(commander->memberid));
  mBonuses.Fill(bonuses.size(), [&](EscortPropertyItem& line, int i) { line.UpdatePrpoerty(bonuses[i]); });
  mFormationIDBg.SetActive(team >= 0);
  mFormationIDLabel->text = Localise("ID_RichManFormation", team);
  mSelectBox.SetActive(isChosen);
}
void DazuZaVareCommanderListUILogic::Card::OnClickCellButton() {
  auto& list = Owner<DazuZaVareCommanderListUILogic>();
  list.mCurSelectedMemberId = mMemberProp->memberid;
  // Filling again takes the mark off the old card and puts it on this one.
  list.mGrid.Fill(list.mCommanderList.size());
}

void DazuZaVareCommanderListUILogic::ClickSureSelected() {
  // With nobody chosen, or when the editor refuses a change, the screen just closes.
  if (mEditor && mCurSelectedMemberId && mEditor->MayChange()) {
    mEditor->Lead(std::uint32_t(mCurSelectedMemberId));
    mEditor->TeamChanged();
  }
  Close();
}
