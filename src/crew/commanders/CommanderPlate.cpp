// Tells a commander's story.
#include "crew/commanders/CommanderPlate.h"

#include "data/global/crew/members.h"
#include "tables/StdMemberProp.h"

// Fills the plate from the commander's row and the given facts. Only the player's own view offers
// something: engaging him while the crew lacks him, sharing him once it has him. For somebody
// else's commander both stay hidden.
void CommanderPlate::Show(const CommanderInfoShowInfo& who, const Row<StdMemberProp>& row,
                          const List<CommanderFact>& facts) {
  const std::string about = ToText(row->describe);
  mName->text = ToText(row->member_name);
  mDesc->text = about;
  mDescTitle.SetActive(!about.empty());
  mNoDesc.SetActive(about.empty());
  mInfoGrid.Fill(facts.size(),
                 [&](CommanderInfoCell& cell, int i) { cell.ReloadData(facts[i].first, facts[i].second); });
  const bool isOwned = bool(Datas<Members>().GetCommanderProp(row->memberid));
  mOffer.SetActive(who.mIsSelf && !isOwned);
  mShareButton.SetActive(who.mIsSelf && isOwned);
  mOffer->Show(row);
  mShareButton->Show(row->memberid);
}
