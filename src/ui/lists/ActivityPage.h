// A page of the activity centre: it shows one activity. A page is its nodes, what it asks the server for, and how it
// draws itself from the store; beside its class stands for which activities it is there:
//   const ActivityPageOf<SigninLogic> kPage{PROTO_ACTIVITY::ID_Signin};
// What lights an activity's red point is asked of HasActivityNews (data/global/activities/red_points.h).
#pragma once
#include <map>
#include <typeindex>

#include "messages/PROTO_ACTIVITY.h"
#include "ui/lists/TabPage.h"

inline Notification<> OnActivityPageDrawn;   // something may have been taken: red points are to be drawn anew

class ActivityPage : public TabPage {
 public:
  void ShowUI(const Any& param) override;   // a Ref<TActivity>; nothing happens without one
  void ReloadDatas() override;              // for notices, too

 protected:
  virtual void Ask() {}   // whenever it is shown
  virtual void Draw() = 0;
  const PROTO_ACTIVITY::TActivity& Activity() const { return *mTActivity; }

 private:
  Ref<PROTO_ACTIVITY::TActivity> mTActivity;
  Child<Label> mTitle{this, "ActivityTitle?"}, mContent{this, "ContentLabel?"}, mPeriod{this, "ActivityTime?"};
};
std::string PeriodOf(const PROTO_ACTIVITY::TActivity& activity);   // "Time: 2026/12/24 05:00-2027/01/07 05:00"

// Any screen that takes a Ref<TActivity> may be a page.
void RegisterActivityPage(std::uint32_t activityType, const std::type_info& page);
template <std::derived_from<UIBase> Page>
struct ActivityPageOf {
  template <std::same_as<PROTO_ACTIVITY::EActivityType>... Types>
  explicit ActivityPageOf(Types... types) {
    (RegisterActivityPage(std::uint32_t(types), typeid(Page)), ...);
  }
};

// What the centre declares: `ActivityPages mPages{this, "RightWnd"};`. Pages stand below that node, each made when it
// is first shown. One that shows the activity already isn't begun anew: news reach it by themselves.
class ActivityPages : public NodeMember {
 public:
  ActivityPages(UIBase* owner, const char* path);
  ~ActivityPages();
  bool Show(const Ref<PROTO_ACTIVITY::TActivity>& activity);   // false: no page is for it, and nothing has changed

 private:
  UIBase* const mOwner;
  Ref<PROTO_ACTIVITY::TActivity> mShown;
  std::map<std::type_index, std::unique_ptr<UIBase>> mMade;
};
