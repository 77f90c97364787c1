// Moves one line of text from the right to the left.
#include "ui/notices/NoticeUILogic.h"

#include "core/device/game_prefs.h"
#include "core/game_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/stages/depot_stage.h"
#include "core/stages/slg_stage.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/whole_datas.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_SOCIAL_CHAT.h"
#include "net/codec/handlers.h"
#include "tables/StdNotice.h"

const TemplateOf<NoticeUILogic> kTemplate{"NoticeParme"};

// Who hears of them

static bool gIsPaused = false;

static bool MayShow() {   // not over the login, a battle or the tutorial
  const StageType stage = GameManager::StageManager().GetCurStageType();
  if (stage == StageType_SLG) return SLGStage::SLGReady;
  return DepotStage::DepotReady && Datas<WholeDatas>().GuideFinish;
}

void ShowNoticeUILogic() {
  if (!gIsPaused && !Datas<NoticeQueue>().Notices.empty() && MayShow()) GetUI<NoticeUILogic>().ShowUI();
}
void SetNoticesPaused(bool paused) {
  gIsPaused = paused;
  paused ? GetUI<NoticeUILogic>().ForceFinished() : ShowNoticeUILogic();
}

void AddNotice(NoticeItem notice) {
  if (!GamePrefs::GetBoolValue(PrefsType_PushNotification_HorseRaceLamp, true)) return;
  const bool isTemplate = notice.mContentType != ENoticeContentType_Text;
  if (!isTemplate || GetMetaData<StdNotice>(int(notice.mTemplateId)))
    Datas<NoticeQueue>().Notices.push_back(std::move(notice));
  ShowNoticeUILogic();
}

static NoticeItem Filled(ENoticeContentType type, std::uint32_t templateId, const List<Text>& params) {
  return {type, "", templateId, {params.begin(), params.end()}};
}
static void OnReceiveTemplateNotice(const PROTO_COMMON::TSM_TEMPLATE_NOTICE& msg) {
  AddNotice(Filled(ENoticeContentType_Param, msg.TemplateId, msg.Params));
}
static void OnReceiveHorseLamp(const PROTO_CHAT::TSM_HORSE_LAMP& msg) {
  AddNotice({ENoticeContentType_Text, msg.Text, 0, {}});
}
static void OnReceiveChatHorse(const PROTO_SOCIAL_CHAT::TSCM_CHAT_HORSE& msg) {
  if (!AuditIsOpen()) AddNotice(Filled(ENoticeContentType_Param1, msg.TemplateID, msg.Params));
}
const Handlers kNotices{
    {PROTO_COMMON::SM_TEMPLATE_NOTICE, OnReceiveTemplateNotice},
    {PROTO_CHAT::SM_HORSE_LAMP, OnReceiveHorseLamp},
    {PROTO_SOCIAL_CHAT::SCM_CHAT_HORSE, OnReceiveChatHorse},
};

// The banner itself

void NoticeUILogic::LoadResource() {
  if (IsInitUI()) return;
  Screen::LoadResource();
  mNoticeContent->overflow = Label::Overflow::ResizeFreely;
  mTweenPosition->from = mNoticeContent.Object().position;
  mTweenPosition->onFinished += {this, &NoticeUILogic::OnTweenFinished};
}

void NoticeUILogic::ReloadDatas() {
  constexpr float kSpeed = 80;   // units a second
  auto& waiting = Datas<NoticeQueue>().Notices;
  if (mIsRunning || waiting.empty()) return;
  const NoticeItem notice = waiting[0];
  waiting.erase(waiting.begin());
  mIsRunning = true;
  mNoticeContent->text = Trim(Replace(notice.FormatContent(), "\n", ""));
  mNoticeContent->Fit();
  const float way = mTweenPosition->from.x + mNoticeContent->width;
  mTweenPosition->to = {-way, 0, 0};
  mTweenPosition->duration = way / kSpeed;
  mTweenPosition->ResetToBeginning();
  mTweenPosition->PlayForward();
}

void NoticeUILogic::Clear() {
  mIsRunning = false;
  mNoticeContent->text.clear();
}
void NoticeUILogic::OnTweenFinished() {
  Clear();
  if (Datas<NoticeQueue>().Notices.empty())
    HideUI();
  else
    ReloadDatas();
}
void NoticeUILogic::ForceFinished() {
  if (!IsInitUI()) return;
  Clear();
  mTweenPosition->SetEnabled(false);
  HideUI();
}
