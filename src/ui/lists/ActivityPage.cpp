// Finds an activity's page.
#include "ui/lists/ActivityPage.h"

#include "core/text/dates.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
using PROTO_ACTIVITY::TActivity;

// Finds the page for an activity by its type and fills in what such pages share.
// ActivityPages::Show looks the type up among the registered classes, makes the page at its first
// use and pushes it with the activity as its parameter. ShowUI keeps that activity; ReloadDatas
// does nothing until there is one, then writes the common texts before the page's own Draw.
void ActivityPage::ShowUI(const Any& param) {
  const auto* activity = param.TryGet<Ref<TActivity>>();
  if (!activity || !*activity) return;
  mTActivity = *activity;
  LoadResource();   // some begin their lists anew before they ask
  Ask();
  TabPage::ShowUI(param);
}
void ActivityPage::ReloadDatas() {
  if (!mTActivity) return;
  mTitle.Set(&Label::text, Localise(ToText(mTActivity->title)));
  mContent.Set(&Label::text, Localise(ToText(mTActivity->Content)));
  mPeriod.Set(&Label::text, PeriodOf(*mTActivity));
  Draw();
  OnActivityPageDrawn();
}
std::string PeriodOf(const TActivity& activity) {
  const std::string times = SpanText(activity.StartTime, activity.StopTime);
  return times.empty() ? "" : Format("[52F804]{0}: [-][dbf4ff]{1}[-]", Localise("ID_ActivityTime"), times);
}

// Lives inside a function so that it exists at the first registration, even when that comes from a
// global object in another source file.
static Dict<std::uint32_t, const std::type_info*>& Pages() {
  static Dict<std::uint32_t, const std::type_info*> pages;
  return pages;
}
void RegisterActivityPage(std::uint32_t type, const std::type_info& page) { Pages()[type] = &page; }

ActivityPages::ActivityPages(UIBase* owner, const char* path) : NodeMember(owner, path, nullptr), mOwner(owner) {}
ActivityPages::~ActivityPages() = default;
bool ActivityPages::Show(const Ref<TActivity>& activity) {
  const auto type = ValueAt(Pages(), activity->type);
  if (!type) return false;
  // Keyed by class, so activity types registered for the same class share one page.
  auto& page = mMade[*type];
  if (!page) page = NewPage(*type, Object(), mOwner);
  const bool isOpen = mOwner->GetSubTopUI().Get() == page.get();
  if (isOpen && mShown == activity) return true;
  if (!isOpen) mOwner->PopAllUI();
  mShown = activity;
  mOwner->PushUIBase(page.get(), activity);
  return true;
}
