// Only a text: what the server has to say, and how long it holds.
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "ui/lists/ActivityPage.h"

class ActivityNotice : public ActivityPage {
  void Draw() override {
    mTitle->text = Localise(ToText(Activity().title));
    mNoticeContent->text = Localise(ToText(Activity().Content));
    mScrollView->ResetPosition();
  }
  Child<Label> mTitle{this, "TitleLabel"}, mNoticeContent{this, "NoticeContent"};
  Child<ScrollView> mScrollView{this, "ScrollView"};
};
const TemplateOf<ActivityNotice> kTemplate{"ActivityFrameSub/Notice"};
const ActivityPageOf<ActivityNotice> kPage{PROTO_ACTIVITY::ID_Notice};
