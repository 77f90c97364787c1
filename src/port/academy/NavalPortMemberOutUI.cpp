// Whoever serves, trains or is too good to lose isn't listed.
#include "port/academy/NavalPortMemberOutUI.h"

#include "core/doors/port.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_grades.h"
#include "crew/feeding.h"
#include "data/global/crew/growth.h"
#include "data/global/crew/members.h"
#include "data/global/port/academy_places.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/port/academy.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
using PROTO_MEMBER::TMemberProp;

const TemplateOf<NavalPortMemberOutUI> kTemplate{"NavalPortMemberOutFrame"};
// kMost limits both single touches and the toggle for all. kShipTypes is the number of tabs
// besides the first.
constexpr int kMost = 20, kShipTypes = 6, kFewestStars = 3;

void NavalPortMemberOutUI::OnOpen(const Any&) {
  mSelected.clear();
  mAshore.SetActive(true);
  mTabs.SetCurTagIndex(0);
  // Seven tabs: 0 stands for all types, and 1 to 6 are the types themselves.
  mTabs.Fill(kShipTypes + 1, [](LabelledTag& tag, int i) {
    tag.mLabel->text = i ? PlayerShipHelper::GetShipTypeName(i) : Localise("ID_ALL");
  });
}

// Needs a table row that allows retirement, at least three stars, and no training under way.
// Service isn't tested here; ReloadDatas asks for it separately.
static bool MayLeave(const Ref<TMemberProp>& member) {
  const auto row = FindMetaData<StdMemberProp>(int(member->std_id));
  return row && row->isretire && row->memberstar >= kFewestStars && !NavalPortMemberHelp::TrainingOf(member->obj_id);
}

int NavalPortMemberOutUI::FewestStars() const { return kFewestStars; }

// Whoever got a post or a training meanwhile, on another page, isn't listed any more, and stays.
void NavalPortMemberOutUI::ReloadDatas() {
  // Must come before ShowChoice, which reads each chosen member without testing for null.
  std::erase_if(mSelected, [](auto& id) {
    const auto member = Datas<Members>().GetMemberProp(id);
    return !member || Datas<Members>().GetMemberIsServiceing(id) || !MayLeave(member);
  });
  NewMemberNotServedUIBase::ReloadDatas();
  ShowChoice();
}
void NavalPortMemberOutUI::OnClickTag(int) {
  // The choice belongs to one tab, so nobody can be dismissed from a tab that is out of sight.
  mSelected.clear();
  ReloadDatas();
}
List<Ref<TMemberProp>> NavalPortMemberOutUI::GetMemberData(int memberType) const {
  List<Ref<TMemberProp>> members;
  // Types count from 1, but the crew's list is asked from 0: tab 3 asks for 2 alone, and -1 goes
  // through all six.
  for (int type = 1; type <= kShipTypes; ++type)
    if (GetWarshipType() == -1 || GetWarshipType() == type)
      for (const auto& member : Datas<Members>().GetMemberPropList(std::uint32_t(type - 1), false, memberType))
        if (MayLeave(member)) members.push_back(member);
  return members;
}

void NavalPortMemberOutUI::OnSelectedMemberItem(const Ref<TMemberProp>& member) {
  // Erasing doubles as the test: if nothing was removed, he wasn't chosen and is added now. The
  // limit applies to adding alone, so a full choice can still be reduced.
  if (std::erase(mSelected, ToText(member->obj_id)) == 0) {
    if (int(mSelected.size()) >= kMost) return ShowToast(Localise("ID_NavalPort_AcademyRetireOverLimit"), Refusal);
    mSelected.push_back(member->obj_id);
  }
  RefreshHighLights();
  ShowChoice();
}
// Switching on adds to what is already chosen, in listed order, until twenty are reached.
// Switching off empties the choice.
void NavalPortMemberOutUI::OnClickAllSelectedToggle() {
  const bool isOn = mAllSelectedToggle->Value();
  if (!isOn) mSelected.clear();
  if (isOn)
    for (const auto& member : Listed())
      if (int(mSelected.size()) < kMost && !mSelected.Contains(ToText(member->obj_id)))
        mSelected.push_back(member->obj_id);
  RefreshHighLights();
  ShowChoice();
}

// Reads a column whose name is put together at run time. One that isn't an int, or is negative,
// counts as 0.
static int ColumnOf(const Row<StdMemberProp>& row, const std::string& name) {
  const Any value = GetProperty(row, name);
  const int* number = value.TryGet<int>();
  return number ? std::max(*number, 0) : 0;
}
void NavalPortMemberOutUI::ShowChoice() {
  Dict<int, int> gains;   // items
  for (const std::string& id : mSelected) {
    const auto member = Datas<Members>().GetMemberProp(id);
    if (const auto row = FindMetaData<StdMemberProp>(int(member->std_id)))
      gains[row->retireitemid] += ColumnOf(row, Format("retireitem{0}num", member->stage));
  }
  List<std::pair<int, int>> items;
  for (const auto& [item, count] : gains)
    if (count > 0) items.push_back({item, count});
  mGetItems.Fill(items.size(),
                 [&](TaskItemContentItem& cell, int i) { cell.ReloadDatas(items[i].second, items[i].first); });
  mSelectedMemberValue->text = Format("{0}  {1} / {2}", Localise("ID_HaveSeleced"), mSelected.size(), kMost);
  // The toggle is on once as many are chosen as can be: with 35 listed that is 20, with 8 listed
  // it is 8. An empty list leaves it off.
  const std::size_t most = std::min<std::size_t>(Listed().size(), kMost);
  mAllSelectedToggle->SetQuietly(!mSelected.empty() && mSelected.size() >= most);
  mOutButton->SetState(mSelected.empty() ? Button::State::Disabled : Button::State::Normal, true);
}

// Any one of these is enough to make OnClickOutButton ask first: a stage or level of 2, or five
// stars.
static bool IsValuable(const std::string& id) {
  const auto member = Datas<Members>().GetMemberProp(id);
  const auto row = FindMetaData<StdMemberProp>(int(member->std_id));
  return member->stage >= 2 || member->level >= 2 || (row && row->memberstar >= 5);
}
void NavalPortMemberOutUI::OnClickOutButton() {
  // Drops whoever has got a post or a training since he was chosen, before anything is sent.
  ReloadDatas();
  if (mSelected.empty()) return ShowToast(Localise("ID_NavalPort_AcademyOutErrorTip"), Refusal);
  // Holds its own copy of the ids, because it empties mSelected before it sends them and may run
  // much later, from the dialog.
  const auto dismiss = [this, ids = mSelected] {
    mSelected.clear();   // a second touch doesn't ask again
    ReloadDatas();
    SendToServerAcademyOutMember(ids);
  };
  List<Ref<TMemberProp>> chosen;
  for (const std::string& id : mSelected) chosen.push_back(Datas<Members>().GetMemberProp(id));
  // Without anyone valuable, and with no losses from the whole group, they go at once without a
  // question.
  if (!AnyOf(mSelected, IsValuable) && LossesWith(chosen).empty()) return dismiss();
  ShowNavalPortDialog(
      DialogData(Localise("ID_NavalPort_AcademyOutAffirmTip"), Localise("ID_OK"), dismiss, Localise("ID_Cancel")));
}
