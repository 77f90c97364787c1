// Leads from tab to tab, and from one commander to the next.
#include "crew/commanders/CommanderUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/nations.h"
#include "core/lookups/ship_grades.h"
#include "crew/commanders/CommanderSubGradeUILogic.h"
#include "crew/commanders/CommanderSubLevelUILogic.h"
#include "crew/commanders/CommanderSubSkillUILogic.h"
#include "crew/equipment/CommanderSubEquipBagUILogic.h"
#include "crew/equipment/CommanderSubEquipUILogic.h"
#include "data/global/crew/members.h"
#include "engine/lang/localise.h"
#include "engine/widgets/key_light.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/common/help.h"
using enum COMMANDER_VIEW_TYPE;
using namespace PROTO_MEMBER;

// Runs a commander's page: opening stores who is shown, the tabs decide which sub-page lies on
// top, and that page is then handed its data. OpenSubUI is the one way to change tabs, both on
// opening and on a click. ReloadDatas refills the plate, the arrows and the page on top without
// changing the tab. The arrows replace the commander in mWho and go through the same reload, so
// the player stays on the tab he was on.
const TemplateOf<CommanderUILogic> kTemplate{"Commonder/CommanderFrame"};

// Without a member nothing opens and an error is logged. A commander who isn't engaged goes
// through the overload with an id, which passes a null member on purpose.
void CommanderUILogic::ShowCommanderInfo(const Ref<TMemberProp>& member, bool isSelf, COMMANDER_VIEW_TYPE view) {
  if (!member) return LogError(Ui, "member data should not be null!");
  Open<CommanderUILogic>(CommanderInfoShowInfo{member, int(member->std_id), isSelf, view});
}
void CommanderUILogic::ShowCommanderInfo(int stdId, bool isSelf, COMMANDER_VIEW_TYPE view) {
  Open<CommanderUILogic>(CommanderInfoShowInfo{nullptr, stdId, isSelf, view});
}

void CommanderUILogic::OnOpen(const Any& param) {
  CommanderScreen::OnOpen(param);
  // The old choices are dropped before OpenSubUI hands the page its data, or the page would take
  // them up again. Without a member the wanted view is ignored for INFO, the one tab that is open
  // then.
  ResetStatus();
  OpenSubUI(Member() ? mWho.mViewType : INFO);
}

// Tabs

void CommanderUILogic::ResetStatus() {
  // A page that hasn't been made yet has no choice to forget, so it is passed over.
  if (mSkills.IsMade()) mSkills->ResetStatus();
  if (mGrades.IsMade()) mGrades->ResetStatus();
  if (mEquips.IsMade()) mEquips->ResetStatus();
  if (mEquipBag.IsMade()) mEquipBag->ResetStatus();
}
void CommanderUILogic::ShowTabs() {
  static constexpr const char* kCaptions[] = {"ID_Skill", "ID_Rank_Level", "ID_Ranklevel001", "ID_CommanderEquip_23",
                                              "ID_CommanderEquip_24"};
  for (int i = 0; i < int(std::size(mTabs)); ++i) {
    Tab& tab = *mTabs[i];
    // Views are numbered from 1 and the array from 0: the third tab, i = 2, gets the view with
    // value 3. The slots in mTabs, the captions and the enum must therefore keep the same order.
    tab.mView = COMMANDER_VIEW_TYPE(i + 1);
    const bool isOpen = tab.mView == INFO || Member();
    tab.mLabel->text = Localise(kCaptions[i]);
    tab.GetGameObject()->GetOrAdd<PadTab>().isChosen = tab.mView == mWho.mViewType;
    tab.mChosen.SetActive(tab.mView == mWho.mViewType);
    // One of three looks is on at a time for an open tab that is chosen, an open one that isn't,
    // and a closed one. A closed tab can't be clicked either.
    tab.mNegative.SetActive(!isOpen);
    tab.mNormal.SetActive(isOpen && tab.mView != mWho.mViewType);
    tab.mClick->isEnabled = isOpen;
  }
}
void CommanderUILogic::OpenSubUI(COMMANDER_VIEW_TYPE view) {
  mWho.mViewType = view;
  ShowTabs();
  // Only the branch for the wanted view is evaluated, so the other pages aren't touched here. A
  // view without a branch of its own falls to the skills, as it does in SetSubUIData.
  const Weak<UIBase> page = view == LEVELUP    ? Weak<UIBase>(&*mLevels)
                            : view == UPGRADE  ? Weak<UIBase>(&*mGrades)
                            : view == Equip    ? Weak<UIBase>(&*mEquips)
                            : view == EquipBag ? Weak<UIBase>(&*mEquipBag)
                                               : Weak<UIBase>(&*mSkills);
  // A page that is on top already stays there and just gets new data. Otherwise the old one is
  // taken off first, so that tabs don't pile up on each other.
  if (GetSubTopUI() != page) {
    PopAllUI();
    PushUIBase(page);
  }
  SetSubUIData();
}
void CommanderUILogic::SetSubUIData() {
  switch (mWho.mViewType) {
    case LEVELUP: return mLevels->Set(Member());
    case UPGRADE: return mGrades->Set(Member());
    case Equip: return mEquips->Set(Member());
    // The bag is given no commander; it is just told to reload.
    case EquipBag: return mEquipBag->ReloadDatas();
    default: return mSkills->Set(Member(), mWho.mPropStdId);
  }
}

// Him

std::string CommanderUILogic::StateText() const {
  if (!mWho.mIsSelf) return "-";
  if (!Member()) return Localise("ID_Commander_NotGet");
  // A ship type of 0 stands for a commander who serves on no ship, and gets the other text.
  const std::uint32_t type = Datas<MemberGroups>().GetCommanderServiceShipType(Member()->obj_id, 0);
  return type ? Localise("ID_Commander_State0", PlayerShipHelper::GetShipTypeName(int(type)))
              : Localise("ID_Commander_State3");
}
void CommanderUILogic::ReloadDatas() {
  CommanderScreen::ReloadDatas();
  if (const auto row = Kind()) {
    const auto looks = GetMetaData<StdMember>(row->membericonid);
    mPlate->Picture().path = looks ? PathManager::GetIconHeadPath(looks->Newzhihuiguandatu) : "";
    mPlate->Show(mWho, row,
                 {{Localise("ID_Commander_Nation"), GameUtil::GetCountryName(row->itemcountry)},
                  {Localise("ID_Commander_State"), StateText()},
                  {Localise("ID_Commander_Level"), ToText(Level())},
                  {Localise("ID_Commander_Stage"), RankName()}});
  }
  const bool hasOthers = mWho.mIsSelf && Datas<Members>().GetCommanderCount() > 1;
  mLeft.SetActive(hasOthers);
  mRight.SetActive(hasOthers);
  // Before the first tab has been pushed there is no page to fill; OpenSubUI does it then.
  if (GetSubTopUI()) {
    ShowTabs();
    SetSubUIData();
  }
}

void CommanderUILogic::SwitchCommander(int step) {
  auto all = Datas<Members>().GetCommanderList();
  // The list is a copy, so sorting it by id leaves the stored one as it is and gives the arrows a
  // fixed order.
  Sort(all, [](auto& a, auto& b) { return a->std_id < b->std_id; });
  const int count = int(all.size());
  if (count < 2) return;
  int place = 0;
  for (int i = 0; i < count; ++i)
    if (Member() && all[i]->obj_id == Member()->obj_id) place = i;
  // Adding count keeps the remainder from going below zero: with 3 commanders, a step of -1 from
  // place 0 gives (0 - 1 + 3) % 3 = 2, the last one. This holds for steps no larger than the
  // count. When there is no member, place stays 0 and the step is counted from there.
  mWho.mMember = all[(place + step + count) % count];
  ReloadDatas();
}
void CommanderUILogic::ClickHelp() { ShowHelp("ID_CommanderEquip_FunDesc"); }
