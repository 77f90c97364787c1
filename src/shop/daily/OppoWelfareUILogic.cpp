// The server says which days there are, and where the player stands.
#include "shop/daily/OppoWelfareUILogic.h"

#include "core/doors/account.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_PRIVILEGE.h"
#include "ui/common/lobby_entries.h"
using namespace PROTO_PRIVILEGE;

// Shows up to seven daily rewards in fixed slots and claims the next one with a single button.
// Showing it locks the button and asks for the state; PrivilegeInfo then sets the slots and
// unlocks the button if a reward is due today. PrivilegeAward marks a confirmed claim without
// asking for the list again.
const TemplateOf<OppoWelfareUILogic> kTemplate{"OPPOFrame"};
const LobbyEntry kEntry{
    "OppoWelfare", "ID_Privilege_Store", "OppoWelfareUILogic", FunctionPreviewHelper::OPPOVIP, {.isDue = [] {
      return SDKConnectorManager::GetChannelCode() == "1";
    }}};

void OppoWelfareUILogic::ShowUI(const Any& Param) {
  PopUp::ShowUI(Param);
  // Locked until the answer comes, because mDay may still be from an earlier showing.
  mGetAwardButton->isEnabled = false;
  SendServerPrivilegeInfo(1);
}

void OppoWelfareUILogic::PrivilegeInfo(const TSCM_PRIVILEGE_INFO& info) {
  mDay = info.day;
  bool hasToday = false;
  for (std::size_t i = 0; i < std::size(mOppoAwardItems); ++i) {
    // Slots beyond the server's list are hidden; entries beyond the seventh are not shown.
    mOppoAwardItems[i]->SetActive(i < info.Awardlist.size());
    if (i >= info.Awardlist.size()) continue;
    const TGetAward& award = *info.Awardlist[i];
    // With info.day 3, day 4 is due, provided nothing was claimed today. OnClickGetAward sends the
    // same mDay + 1.
    const bool isToday = info.IsCanGet && !info.todayIsGet && award.Days == info.day + 1;
    hasToday |= isToday;
    // If the player can't get rewards at all, even past days show as Coming.
    mOppoAwardItems[i]->Show(award, isToday ? Today : info.IsCanGet && award.Days <= info.day ? Claimed : Coming);
  }
  mGetAwardButton->isEnabled = hasToday;
}
void OppoWelfareUILogic::PrivilegeAward(const TSCM_PRIVILEGE_GETAWARD& award) {
  if (!award.isget) return;
  mGetAwardButton->isEnabled = false;
  // Found by day, not by slot index, as the server decides which day stands where.
  for (auto& item : mOppoAwardItems)
    if (item->mUDay == award.day) return item->SetState(Claimed);
}

OppoWelfareUILogic::OppoAwardItem::OppoAwardItem()
    : ItemCell({"Item", "Name", "Count?", "Star?", "LimitTime?", "LimitTimeValue?"}) {}
void OppoWelfareUILogic::OppoAwardItem::Show(const TGetAward& award, State state) {
  mUDay = award.Days;
  mDay->text = Localise("ID_Carnival_Day", award.Days);
  if (ShowItem(award.ItemID, "")) mName->text = Format("×{0}", award.Count);
  SetState(state);
}
void OppoWelfareUILogic::OppoAwardItem::SetState(State state) {
  constexpr std::uint32_t kGreatDay = 7;
  const Colour4 open{1, 224 / 255.f, 142 / 255.f, 1}, over{198 / 255.f, 198 / 255.f, 198 / 255.f, 1};
  // Day 3 claimed gives OPPO_hupo_sevenday3, day 7 due today OPPO_hupo_sevendayd2. The numbers of
  // State are thus part of the picture names.
  mStatus->spriteName = Format("OPPO_hupo_sevenday{0}{1}", mUDay < kGreatDay ? "" : "d", int(state));
  mDay->color = mName->color = state == Claimed ? over : open;
  mIcon->color = state == Claimed ? over : Colour4();
}
