// Counts what the chosen ones give.
#include "crew/NewMemberChooseUI.h"

#include "core/doors/toasts.h"
#include "core/text/enumeration.h"
#include "crew/NewMemberMainUILogic.h"
#include "crew/feeding.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
using PROTO_MEMBER::TMemberProp;

// Keeps the ids of those chosen to be fed to one eater and sums up the exp they give. Choose sets
// eater and ids before the screen is shown, a touch on a card adds or removes one, and
// OnClickOKButton hands the list to the frame's Feed.
NewMemberChooseUI::NewMemberChooseUI() : NewMemberNotServedUIBase(Max) {
  mLimits[Star] = {4, 5};   // nobody spends them by mistake
}

void NewMemberChooseUI::Choose(const std::string& eater, const List<std::string>& chosen) {
  mCurUseObjId = eater;
  mCurSelectedMember = chosen;
}
void NewMemberChooseUI::ReloadDatas() {
  // ShowChoice looks up these ids and uses the results unchecked, so whoever is gone must be
  // dropped first.
  std::erase_if(mCurSelectedMember, [](auto& id) { return !Datas<Members>().GetMemberProp(id); });
  NewMemberNotServedUIBase::ReloadDatas();
  ShowChoice();
}
List<Ref<TMemberProp>> NewMemberChooseUI::GetMemberData(int memberType) const {
  return GetFoodFor(mCurUseObjId, memberType, mLimits[Warship]);
}

void NewMemberChooseUI::ShowChoice() {
  int exp = 0;
  for (const std::string& id : mCurSelectedMember)
    exp += MemberHelp::GetUplvConvertExp(*Datas<Members>().GetMemberProp(id));
  mSelectedMemberValue->text =
      Labelled(Localise("ID_HaveSeleced"), Format("{0} / {1}", mCurSelectedMember.size(), kMostEaten));
  mGetUpLVExpValue->text = Localise("ID_Member_GetUpLvExpValue", exp);
}

void NewMemberChooseUI::OnSelectedMemberItem(const Ref<TMemberProp>& member) {
  const std::string id = member->obj_id;
  // A result above 0 means he was chosen and the touch has just taken him out; 0 means he is to be
  // added.
  if (std::erase(mCurSelectedMember, id) == 0) {
    if (int(mCurSelectedMember.size()) >= kMostEaten) return;
    if (const std::string reason = WhyNotEaten(*member); !reason.empty()) return ShowToast(reason);
    mCurSelectedMember.push_back(id);
  }
  RefreshHighLights();
  ShowChoice();
}

void NewMemberChooseUI::OnClickOKButton() {   // the cheapest first: with them the others may be spared
  List<std::string> food;
  // The filters aren't passed here, so those chosen and then filtered out of sight still go along.
  for (const auto& member : GetFoodFor(mCurUseObjId))
    if (mCurSelectedMember.Contains(member->obj_id)) food.push_back(member->obj_id);
  Owner<NewMemberMainUILogic>().Feed(food);
}
