// The steps of the chain. A step that has nothing to show starts the next one at once.
#include "lobby/login_pop_ups.h"

#include "core/stages/run_flags.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/digger.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/whole_datas.h"
#include "data/global/records.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/recharge_ads.h"
#include "data/tables/feature_ids.h"
#include "data/tables/meta_data.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "tables/StdSudokuLimit.h"
#include "ui/notices/GameNoticeUILogic.h"
#include "ui/notices/pop_up_queue.h"

// Runs the login pop-ups as a chain over the shared PopUpQueue. ShowRechargeUILogic tries the
// adverts, GetLoginAdPopup the announcement, and then the queue takes over with the entries that
// AddGameLobbyFirstLoginEvents put in. A queued step with nothing to show passes on through
// EndTurnOf, which takes its entry out before it opens the queue again. While the guide is
// unfinished, GetLoginAdPopup goes to NoticeLogic instead of the announcement.
static void EndTurnOf(MainUIElasticFrameEnum popUp) {
  Datas<PopUpQueue>().RemoveMainUIElasticFrame(popUp);
  Datas<PopUpQueue>().OpenMainUIElasticFrame();
}

static bool IsDiggerDue() {
  const auto digger = DiggerAcitityData();
  const auto now = CurServerTime();
  return digger && digger->Status == PROTO_ACTIVITY::EActivityStatus_Open && now >= digger->ShowStartTime &&
         now < digger->ShowStopTime && IsShowDiggerFrame();   // last, because it notes that it was asked
}
static void OpenSmallGameActivityDigger() {
  // The turn ends here only when nothing is due or the screen fails to open; otherwise the entry
  // stays in the queue.
  if (!IsDiggerDue() || !OpenByName("SmallGameActivityDiggerUILogic")) EndTurnOf(MainUIElasticFrameEnum::DiggerGame);
}

static void OfferWelfareOnce() {
  auto& setting = Datas<PlayerSetting>();
  // Any time other than zero means the offer was made. With no new gift nothing is noted, so a
  // later call can still make it.
  if (setting.StraightUpWelfareTime || !AnyOf(StraightUpGifts(), IsNew)) return;
  Datas<LimitTimeGifts>().AddGiftInfoQueue(LimitTimeGifts::kWelfareOffer);
  setting.StraightUpWelfareTime = CurServerTime();
  LocalDeviceDataManager::WritePlayerSetting();
}
static void OpenLimitedTimeGiftUILogic() {
  // Comes first, so that an offer made just now is already added when NextGiftToPopUp is asked.
  OfferWelfareOnce();
  if (IsOpenByName("LimitedTimeGiftUILogic")) return;
  const int gift = NextGiftToPopUp();
  if (!gift || !OpenByName("LimitedTimeGiftUILogic", gift)) EndTurnOf(MainUIElasticFrameEnum::LimitedTimeGift);
}

static bool MayDig() {
  // Row 1 holds the limits. Rank and VIP level must both be reached, and without the row nobody
  // may dig.
  const auto limit = GetMetaData<StdSudokuLimit>(1);
  return limit && Datas<Player>().MilitaryRank() >= limit->rank && Datas<Player>().PlayerVIPLevel >= limit->viplv;
}
void AddGameLobbyFirstLoginEvents() {
  using enum MainUIElasticFrameEnum;
  auto& queue = Datas<PopUpQueue>();
  queue.AddMainUIElasticFrame({GameNotice, NoticeLogic});
  if (MayDig()) queue.AddMainUIElasticFrame({DiggerGame, OpenSmallGameActivityDigger});
  queue.AddMainUIElasticFrame({LimitedTimeGift, OpenLimitedTimeGiftUILogic});
}

void ShowRechargeUILogic() {
  if (!gRunFlags.ShowAutoUI) return;
  // Reads and clears the flag in one go, so the adverts get one try, and later calls go on to the
  // second step until the flag is set again.
  const bool isFirst = std::exchange(Datas<Activities>().mIsOpenRechargeAd, false);
  const bool hasAds = isFirst && Datas<WholeDatas>().GuideFinish && !Datas<RechargeAds>().ShowRechargeAdList().empty();
  if (!hasAds || !OpenByName("RechargeAdUILogic", &GetLoginAdPopup)) GetLoginAdPopup();
}

static bool IsAnnouncementDue() {
  const auto pages = Datas<Activities>().jUMP_PHOTO;
  return gRunFlags.ShowAnnouncement && pages && !pages->jump_photo_list.empty() &&
         Datas<PlayerSetting>().Annoucement != ToText(Now(), "yyyyMMdd");
}
static void PopupLoginAd() {
  if (!gRunFlags.ShowAutoUI || !GetUI<DepotMainUILogic>().IsVisible()) return;
  if (!IsAnnouncementDue() || !OpenByName("AnnouncementUILogic")) Datas<PopUpQueue>().OpenMainUIElasticFrame();
}
void GetLoginAdPopup(int) { Datas<WholeDatas>().GuideFinish ? PopupLoginAd() : NoticeLogic(); }

std::uint32_t CheckNoticePopup() {
  auto& news = Datas<Activities>();
  std::uint32_t first = 0;
  for (const auto& notice : news.GameNotice) {
    // Notes each new notice, not just the one it returns: with 4 noted before and 7 and 9 new, it
    // returns 7 and the next call returns 0.
    if (!notice->popup || news.mPopupList.Contains(notice->id)) continue;
    news.mPopupList.push_back(notice->id);
    if (first == 0) first = notice->id;
  }
  return first;
}

void NoticeLogic() {
  using enum MainUIElasticFrameEnum;
  auto& news = Datas<Activities>();
  if (!FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::DepotNotice)) return EndTurnOf(GameNotice);
  const bool isFirst = !std::exchange(news.mIsOpenGameNotice, true);
  if (news.GameNotice.empty()) return EndTurnOf(GameNotice);
  // Asked outside the condition below, where a true isFirst would cut it short and leave the new
  // notices unnoted.
  const bool isNew = CheckNoticePopup() != 0;
  if (!Datas<WholeDatas>().GuideFinish || !(isFirst || isNew) || !gRunFlags.ShowAutoUI) return;
  Open<GameNoticeUILogic>();
}
