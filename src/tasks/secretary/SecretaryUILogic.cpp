/*
 * Lists the secretary's entries for one of two modes and lets a figure say a line that suits the
 * mode. ShowUI asks the servers about the chosen ship; each answer is put into mAnswers and
 * redraws the list, so progress texts fill in as the answers come. ReloadDatas picks the table
 * rows, and each Entry gets its text, flag and destination from the functions of the Secretary
 * namespace. mTaskType is both the filter for the entries and the id of the voice row.
 */
#include "tasks/secretary/SecretaryUILogic.h"

#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdSecretaryTask.h"
#include "tables/StdSecretaryVoice.h"
#include "ui/common/widgets/GuideGirl.h"
using Secretary::TaskType;

const TemplateOf<SecretaryUILogic> kTemplate{"SecretaryFrame"};

void SecretaryUILogic::OnOpen(const Any&) { mTaskType = Doing; }
void SecretaryUILogic::ShowUI(const Any& param) {
  // The answers belong to one ship, and another may have been chosen since the last visit. With no
  // ship nothing is asked and they stay empty.
  mAnswers = {};
  if (const auto ship = Datas<Warships>().SelectPlayerShip()) {
    SendToServerHeadRankingDataSimple3(PROTO_RANKING::eRankingType_TopHonor_Type, 1, 2, {ship->StdWarshipID()});
    SendServerTaskInfo(ship->StdWarshipID(), 0);
  }
  Screen::ShowUI(param);
  SetCosplay();
}
void SecretaryUILogic::HideUI() {
  // A spoken line can last longer than the visit.
  UISoundPlayer::StopSoundBlend();
  Screen::HideUI();
}

void SecretaryUILogic::OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& ranking) {
  // Other rankings can arrive through the same callback and would overwrite the place of honour.
  if (ranking.ranking_type != PROTO_RANKING::eRankingType_TopHonor_Type) return;
  mAnswers.rank = ranking.own_row;
  ReloadDatas();
}
void SecretaryUILogic::ReceiveTaskInfo(const PROTO_KEEPSAKE::TSCM_TASK_INFO& task) {
  mAnswers.keepsake = task;
  ReloadDatas();
}

void SecretaryUILogic::ShowTab(Mode mode) {
  // Stores the new mode and compares the old one, so a tap on the open tab neither rebuilds the
  // list nor makes her speak again.
  if (std::exchange(mTaskType, mode) == mode) return;
  ReloadDatas();
  mEntries.ShowFromStart();
  SetCosplay();
}

void SecretaryUILogic::ReloadDatas() {
  mDoingMark.SetActive(mTaskType == Doing);
  mRankMark.SetActive(mTaskType == Rank);
  const auto rows = RowsWhere<StdSecretaryTask>([this](const StdSecretaryTask& row) {
    return row.TaskMode == mTaskType && row.ShowSwitch == 1 && Secretary::IsDue(TaskType(row.TaskChildType));
  });
  mEntries.Fill(rows.size(), [&](Entry& entry, int i) {
    entry.UpdateInfo(rows[i], mAnswers);
    entry.mGoOn->normalSprite = i == 0 ? "primary" : "secondary";   // what comes next
  });
}

void SecretaryUILogic::SetCosplay() {
  static constexpr std::pair<std::string StdSecretaryVoice::*, LocalText StdSecretaryVoice::*> kLines[]{
      {&StdSecretaryVoice::sound1, &StdSecretaryVoice::sound1_describe},
      {&StdSecretaryVoice::sound2, &StdSecretaryVoice::sound2_describe},
      {&StdSecretaryVoice::sound3, &StdSecretaryVoice::sound3_describe},
      {&StdSecretaryVoice::sound4, &StdSecretaryVoice::sound4_describe},
      {&StdSecretaryVoice::sound5, &StdSecretaryVoice::sound5_describe},
      {&StdSecretaryVoice::sound6, &StdSecretaryVoice::sound6_describe}};
  constexpr float kSpeaks = 2;   // seconds
  const auto row = GetMetaData<StdSecretaryVoice>(mTaskType);
  if (!row) return;
  // The first blank voice ends the list, even if later columns are filled.
  const auto end = std::ranges::find_if(kLines, [&](auto& line) {
    const std::string& voice = (*row).*line.first;
    return voice.empty() || voice == "-1";   // both say that there are no more
  });
  // With three voices the pick is 0, 1 or 2. If the first is already blank the count is 0, and the
  // maximum raises it to 1 so that index 0 is still taken.
  const auto [voice, words] = kLines[RandomRange(0, std::max(int(end - kLines), 1))];
  GuideGirl::On(*mFigure).Show(row->HeadResources, kSpeaks);
  mWords->text = ToText((*row).*words);
  UISoundPlayer::PlayUISoundBlend((*row).*voice);
}

void SecretaryUILogic::Entry::UpdateInfo(const Row<StdSecretaryTask>& row, const Secretary::Answers& answers) {
  mStdData = row;
  mName->text = ToText(row->TaskName);
  mDescription->text = ToText(row->TaskDescribe);
  const std::string progress = Secretary::GetTaskProgress(TaskType(row->TaskChildType), answers);
  // A TaskOpenID of 0 means that the entry has no condition.
  const bool isOpen = !row->TaskOpenID || FunctionPreviewHelper::GetIsFunctionVisible(row->TaskOpenID);
  mProgress->text = isOpen ? progress : ToText(row->TaskNotOpenDes);
  SetFlag(*row);
  const List<std::string> parts = Split(progress, "/");
  mLine.SetActive(row->ShowRank == 0);
  // Only a text with a slash can fill the bar: "3/10" sets it to 0.3, while a name has one part
  // and leaves it hidden. A total of 0 gives an empty bar instead of a division by zero.
  mBar.SetActive(row->ShowRank == 1 && parts.size() > 1);
  float done = 0, all = 0;
  if (parts.size() > 1 && TryParse(parts[0], done) && TryParse(parts[1], all)) mBar->Set(all > 0 ? done / all : 0);
}

void SecretaryUILogic::Entry::SetFlag(const StdSecretaryTask& row) {
  enum { kNone, kHot, kTarget, kRunning };
  // Being on right now overrides the logo from the table.
  const int flag = Secretary::IsHot(TaskType(row.TaskChildType)) ? kHot : row.TaskLogo;
  mFlag.SetActive(flag != kNone);
  mFlag->spriteName = flag == kRunning ? "xsms_ing" : flag == kTarget ? "xsms_biao" : "xsms_hot";
}

void SecretaryUILogic::Entry::OnbtnGoOnClick() { Secretary::GoTo(*mStdData); }
