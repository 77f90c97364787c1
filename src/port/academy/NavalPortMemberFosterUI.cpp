/*
 * Puts three panels behind one row of tabs and shows one of them at a time. ShowUI labels the tabs
 * and hands the current index to OnTab, which shows that panel and hides the rest. OnUpdate passes
 * frames on to visible panels only.
 */
#include "port/academy/NavalPortMemberFosterUI.h"

#include "engine/lang/localise.h"

const TemplateOf<NavalPortMemberFosterUI> kTemplate{"NavalPortMemberFosterFrame"};

void NavalPortMemberFosterUI::OnOpen(const Any&) { mTabs.SetCurTagIndex(0); }
void NavalPortMemberFosterUI::ShowUI(const Any& param) {
  static constexpr const char* kNames[] = {"ID_NavalPort_AcademyRecruit", "ID_NavalPort_MemberTrain",
                                           "ID_NavalPort_TrainCommadner"};
  Screen::ShowUI(param);
  mTabs.Fill(std::size(kNames), [](LabelledTag& tag, int i) { tag.mLabel->text = Localise(kNames[i]); });
  OnTab(mTabs.CurTagIndex());
}
void NavalPortMemberFosterUI::OnTab(int tab) {
  // Same order as kNames, since one index picks from both.
  UIBase* const tabs[] = {&*mRecruit, &*mTrain, &*mCommanderTrain};
  for (int i = 0; i < int(std::size(tabs)); ++i) i == tab ? tabs[i]->ShowUI() : tabs[i]->HideUI();
}
void NavalPortMemberFosterUI::OnUpdate() {
  Screen::OnUpdate();
  for (UIBase* tab : std::initializer_list<UIBase*>{&*mRecruit, &*mTrain, &*mCommanderTrain})
    if (tab->IsVisible()) tab->OnUpdate();
}
