// Tabs on the left, the page's picture on the right.
#include "ui/notices/AnnouncementUILogic.h"

#include "core/stages/run_flags.h"
#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_ACTIVITY;

const TemplateOf<AnnouncementUILogic> kTemplate{"Announcement/AnnouncementFrame"};
constexpr int kTabsInView = 5;

static std::string Picture(const std::string& id) { return Format("Announcement/{0}", id); }

// Pages are for players of some levels, or accounts of some age; 0 as the upper end: there is none.
static bool IsFor(const TJumpPhoto& page) {
  const auto isWithin = [](std::uint32_t value, std::uint32_t least, std::uint32_t most) {
    return value >= least && (most == 0 || value <= most);
  };
  const auto role = Datas<Player>().PlayerInfo;
  // A negative level would turn into a huge unsigned one and pass every lower limit, so it counts
  // as 0.
  const auto vip = std::uint32_t(std::max(Datas<Player>().PlayerVIPLevel, 0));
  return role && isWithin(role->Level, page.lv_min, page.lv_max) && isWithin(vip, page.vip_min, page.vip_max) &&
         isWithin(std::uint32_t(role->CreateTime), page.tm_create_min, page.tm_create_max);
}

void AnnouncementUILogic::ReloadDatas() {
  mPages.clear();
  if (const auto news = Datas<Activities>().jUMP_PHOTO)
    for (const auto& page : news->jump_photo_list)
      if (IsFor(*page)) mPages.push_back(page);
  // Tabs and ChoosePage share the index into mPages, so it must be filtered and sorted before
  // either uses it.
  Sort(mPages, [](auto& a, auto& b) { return a->sort_value < b->sort_value; });
  // The chosen tab stays if there still is one at its index; with tab 4 chosen and 3 pages left,
  // the first one is taken.
  const int last = mButtons.CurTagIndex() < int(mPages.size()) ? mButtons.CurTagIndex() : 0;
  mButtons.SetCurTagIndex(last);
  mButtons.Fill(mPages.size(),
                [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(mPages[i]->label_name.Get()); });
  mPageDown.SetActive(mPages.size() > kTabsInView);
  // ChoosePage reads the page without a check, so an empty list must not get there.
  if (!mPages.empty()) ChoosePage(last);
}

void AnnouncementUILogic::ChoosePage(int index) {
  const TJumpPhoto& page = *mPages[index];
  mBackGround->path = Picture(page.photo_id);
  List<Ref<TJumpButton>> buttons;
  // A button's picture is named by its id, so one without an id gets no cell.
  for (const auto& button : page.jump_btns)
    if (!button->btn_id.Get().empty()) buttons.push_back(button);
  // Cells get the size of the background widget, since KeptInside needs it to hold them on the
  // page.
  mJumpButtons.Fill(buttons.size(), [&](JumpButton& cell, int i) {
    cell.Show(*buttons[i], {mBackGround->width, mBackGround->height});
  });
}

// Wherever it is said to stand, it stays on the page.
static float KeptInside(int place, int size, float page) {
  // Places count from the middle of the page: a button 200 wide on a page of 1280 may go (1280 -
  // 200) / 2 = 540 either way, so 700 becomes 540. One larger than the page has no room and stands
  // in the middle.
  const float room = std::max(page - float(size), 0.f) / 2;
  return std::clamp(float(place), -room, room);
}
void AnnouncementUILogic::JumpButton::Show(const TJumpButton& button, glm::vec2 page) {
  // Target and parameter are kept in the cell, because the click comes later and has no button
  // data at hand.
  mTarget = button.jumpid;
  mParam = button.param.Get();
  mPicture->path = Picture(button.btn_id);
  mPicture->width = float(button.width);
  mPicture->height = float(button.height);
  mPicture.Object().position = {KeptInside(button.x, button.width, page.x), KeptInside(button.y, button.height, page.y),
                                0};
}
void AnnouncementUILogic::JumpButton::ClickJumpBtn() {
  if (mTarget > 0) QuickUI::ShowQuickUI(mTarget, mParam);
}

void AnnouncementUILogic::OnChangeIsPopupToggle() {
  // Ticked, the setting holds the current day as year, month and day without separators; unticked,
  // it is empty. It is written to the device at once.
  Datas<PlayerSetting>().Annoucement = mIsPopupToggle->Value() ? ToText(Now(), "yyyyMMdd") : "";
  LocalDeviceDataManager::WritePlayerSetting();
}

void AnnouncementUILogic::OnClose() {
  gRunFlags.ShowAnnouncement = false;
  Close();
}
