// The map of a festival: its events, where they are and when, and the ways to its shops and rankings. What stands on it
// comes from a file: data/global/activities/navigation.h.
#include "core/doors/toasts.h"
#include "core/event_points.h"
#include "core/scenes/scene_objects.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/navigation.h"
#include "data/global/activities/red_points.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/web_shop.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "handlers/activities/activities.h"
#include "handlers/shops/mall.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitationStage.h"
#include "ui/cells/currency_bars.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/screen.h"

// Draws the festival map from GetActivityNavigationData and sends its places and side buttons
// through one Jump. ReloadDatas fills a cell for each entry of ButtonList and shows a side button
// only if it has a target and, for some, if its shop, gifts or ranking are there. ShowUI asks for
// the theme gifts first; when goods news comes in while the map is shown, mGifts runs ReloadDatas
// again, because the gift button depends on it.
class ActivityNavigationUILogic : public Screen {
 public:
  void LoadResource() override;
  void ShowUI(const Any& param) override {
    WebShopRequest::RequestGoodsOf(webshopGift_ThemeGifts);
    Screen::ShowUI(param);
  }
  void ReloadDatas() override;

 private:
  // One place on the map. Show stores mData and mCanJump and OnClick reads them, so a click goes
  // by the state at the last reload: an event that begins while the map stays open can be entered
  // only after the next one.
  struct PrefabActivity : GUIGridCell {
    void Show(const ActivityNavigationButtonData& place);
    void OnClick();
    Child<Texture> mBG{this, "texBG"};
    Child<Label> mName{this, "lblName"}, mTime{this, "lblActivityTime"},
        mStatus{this, "lblStatus", "ID_ActivityNavigation_End"},
        mNotOpen{this, "lblNotOpen", "ID_ActivityNavigation_NotOpen"};
    Node mLock{this, "sprLock"}, mRed{this, "goRed"}, mEffect{this, "go_EffectNode"};
    Click mTouch{this, ".", &PrefabActivity::OnClick};
    ActivityNavigationButtonData mData;
    bool mCanJump = false;
  };
  // What analytics get in place of an activity's id
  enum { Gifts = 99997, Ranking, ThemeShop };
  static void Jump(const std::string& where, int code, const std::string& name);
  void OnClickActivity() { Jump(GetActivityNavigationData().ActivityJumpTo, Gifts, "Activity"); }
  void OnClickRank() { Jump(GetActivityNavigationData().RankJumpTo, Ranking, "Rank"); }
  void OnClickGlobalRank() { Jump(GetActivityNavigationData().Rank1JumpTo, Ranking, "Rank"); }
  void OnClickShop() { Jump(GetActivityNavigationData().ShopJumpTo, ThemeShop, "Shop"); }
  void OnClickShop1() { Jump(GetActivityNavigationData().Shop1JumpTo, Gifts, "Shop1"); }

  WhileShown mGifts{this, &ActivityNavigationUILogic::ReloadDatas, WebShopRequest::OnDelegateWebShopGoodsInfo};
  Slot<TopBarUI> mTopBar{this, "goprefabTopBar"};
  GUIGrid<PrefabActivity> mPlaces{this, "Places", "prefabActivity"};
  Click mActivity{this, "btnJumpActivity", &ActivityNavigationUILogic::OnClickActivity,
                  "ID_ActivityNavigation_JumpActivity"};
  Click mRank{this, "btnJumpRank", &ActivityNavigationUILogic::OnClickRank, "ID_ActivityNavigation_Rank"};
  Click mRank1{this, "btnJumpRank1", &ActivityNavigationUILogic::OnClickGlobalRank, "ID_ActivityNavigation_BP_Rank"};
  Click mShop{this, "btnJumpShop", &ActivityNavigationUILogic::OnClickShop, "ID_ActivityNavigation_Shop"};
  Click mShop1{this, "btnJumpShop1", &ActivityNavigationUILogic::OnClickShop1, "ID_ActivityNavigation_Shop1"};
};
const TemplateOf<ActivityNavigationUILogic> kTemplate{"ActivityNavigationFrame"};

void ActivityNavigationUILogic::LoadResource() {
  // Keeps a second call from loading the screen and setting up the top bar again.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mTopBar->Init(Localise("ID_ActivityNavigation_Title"));
}
void ActivityNavigationUILogic::ReloadDatas() {
  const auto& data = GetActivityNavigationData();
  mPlaces.Fill(data.ButtonList.size(),
               [&](PrefabActivity& cell, int i) { cell.Show(data.ButtonList[std::size_t(i)]); });
  const auto& stage = Datas<ThemeWarOrder>().ThemeWarStageInfo;
  // The stage can be null; the empty row then keeps the second ranking button hidden below.
  const auto row = stage ? FindMetaData<StdInvitationStage>(int(stage->ID)) : Row<StdInvitationStage>();
  mRank.SetActive(!data.RankJumpTo.empty());
  mRank1.SetActive(!data.Rank1JumpTo.empty() && row && row->RankType2 > 0);
  mShop.SetActive(!data.ShopJumpTo.empty() && Datas<WebShop>().IsOpenWebshopFunc(webshopGood_CarnivalGoods));
  mShop1.SetActive(!data.Shop1JumpTo.empty());
  mActivity.SetActive(!data.ActivityJumpTo.empty() && Datas<WebShop>().IsHaveTimeGoods(webshopGift_ThemeGifts));
}

void ActivityNavigationUILogic::PrefabActivity::Show(const ActivityNavigationButtonData& place) {
  constexpr Colour4 kGrey{0.5f, 0.5f, 0.5f, 1}, kWhite{1, 1, 1, 1};
  // A copy, since OnClick needs the target and id long after the reference passed in here.
  mData = place;
  const auto activity = Datas<Activities>().GetActivityEntryByActivityId(place.ActivityID);
  const std::int64_t now = CurServerTime();
  // A place without an activity entry counts as ahead: locked, grey and closed to clicks. Both
  // ends belong to the event: with start 100 and stop 200 it is ahead at 99, open from 100 to 200
  // and over at 201.
  const bool isAhead = !activity || now < activity->StartTime, isOver = activity && now > activity->StopTime;
  mCanJump = !isAhead && !isOver;
  // Without an entry the place's own name is used. OnClick passes the text on to analytics, so
  // what is logged is the name as shown.
  mName->text = activity ? Localise(ToText(activity->title)) : Localise(place.ButtonName);
  mTime->text = activity ? SpanText(activity->StartTime, activity->StopTime, "MM/dd") : "";
  mTime.SetActive(!isOver);
  mStatus.SetActive(isOver);
  mLock.SetActive(isAhead);
  mNotOpen.SetActive(isAhead);
  mRed.SetActive(activity && IsRedPoint(activity->type, place.ActivityID));
  mBG.SetActive(!place.BGName.empty());
  mBG->path = "Gui/Textures/" + place.BGName;
  mBG->color = isAhead ? kGrey : kWhite;
  mBG->width = int(place.BGSize.x);
  mBG->height = int(place.BGSize.y);
  // The cell itself is moved to ButtonPos on the next line, so the picture gets only the
  // difference. With ButtonPos (300, 100) and BGPos (320, 90) the offset is (20, -10), which
  // brings it back to BGPos.
  mBG->Object().position = place.BGPos - place.ButtonPos;
  GetGameObject()->position = place.ButtonPos;
  // TitleScale is in hundredths: 80 gives 0.8. The cast to float keeps the fraction.
  mName->Object().scale = glm::vec3(float(place.TitleScale) / 100);
  GameUtil::CreateParticle2(mEffect, place.Partical);
}
void ActivityNavigationUILogic::PrefabActivity::OnClick() {
  // Refuses both what is ahead and what is over, with the same words.
  if (!mCanJump) return ShowToast(Localise("ID_ActivityNavigation_CantJump"), Refusal);
  Jump(mData.JumpTo, mData.ActivityID, mName->text);
}
// An empty target opens nothing and logs nothing, so a place that is open but has no JumpTo
// ignores the click silently. Otherwise code is the activity's id for a place and one of the
// enum's numbers for a side button. With military rank 12, VIP level 3 and theme 7 named Spring, a
// ranking button logs 12|3|7_99998|Spring_Rank|2.
void ActivityNavigationUILogic::Jump(const std::string& where, int code, const std::string& name) {
  if (where.empty()) return;
  const auto& data = GetActivityNavigationData();
  QuickUI::ShowQuickUI(where);
  PointEvent(ActivityNavigationPoint, Format("{0}|{1}|{2}_{3}|{4}_{5}|2", Datas<Player>().MilitaryRank(),
                                             Datas<Recharge>().CurVIPLV, data.ThemeID, code, data.ThemeName, name));
}
