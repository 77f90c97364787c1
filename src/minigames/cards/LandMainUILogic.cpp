// The server tells how many play where; a room that is too dear offers beans instead.
#include "minigames/cards/LandMainUILogic.h"

#include "core/doors/card_game.h"
#include "core/doors/dialogs.h"
#include "core/lookups/player_names.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/task_manager.h"
#include "handlers/player/currencies.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/WARSHIP.h"
#include "tables/StdDDZArena.h"
#include "tables/StdDDZMatchQueue.h"
#include "tables/StdDDZParam.h"
#include "tables/StdHeadIcon.h"
#include "ui/common/help.h"

const TemplateOf<LandMainUILogic> kTemplate{"LandMainFrame"};

void AskForFreeBeans() {
  constexpr int kPoor = 202, kUsually = 1000;   // StdDDZParam
  const auto limit = FindMetaData<StdDDZParam>(kPoor);
  // The limit itself still counts as poor: without row 202 it is 1000, so 1000 beans ask and 1001
  // don't.
  if (GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_DDZ_Bean) <= (limit ? limit->Param : kUsually))
    SendToServerDDZGivenBeansInfo();
}
void AskForCardTasks() {
  List<std::uint32_t> tasks;
  for (const auto& room : EveryRow<StdDDZArena>())
    if (room->TaskManageId) tasks.push_back(std::uint32_t(room->TaskManageId));
  SendToServerTaskStdIdList(tasks);
}

void CardFace::Show() {
  const int head = Datas<Player>().PlayerStdHeadIconID;
  const std::string icon = GameUtil::BigHeadIcon(head);
  // Without an icon the picture shown before is kept.
  if (!icon.empty()) mHeadIcon->path = icon;
  const auto row = FindMetaData<StdHeadIcon>(head);
  // Rank 1, or a head without a row, gets silver. Exactly one frame is visible.
  const bool isGold = row && row->unlock_rank > 1;
  mGoldFrame.SetActive(isGold);
  mSilverFrame.SetActive(!isGold);
}

void LandMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Old numbers of players shouldn't stand there until the answer to the request below arrives.
  for (int i = 0; i < mRooms.Size(); ++i) mRooms[i].SetRoomNum(0);
  OnSendToServerDDZArenaInfo();
  OnSendToServerDDZArenaSuccessInfo();
  SendToServerGetCurrency({WARSHIP::ECurrencyType_DDZ_Bean});
  AskForCardTasks();
  AskForFreeBeans();
}
void LandMainUILogic::ReloadDatas() {
  mMoney->Update();
  mFace->Show();
  const auto rooms = EveryRow<StdDDZArena>();
  mRooms.Fill(rooms.size(), [&](Room& cell, int i) { cell.Show(*rooms[i]); });
}
// The new count may have fallen to the limit, so free beans are asked for again here and not only
// when the hall opens.
void LandMainUILogic::UpdateBeanCount() {
  ReloadDatas();
  AskForFreeBeans();
}

// The server counts by match queue, the hall shows rooms; the queue's ArenaId leads from one to
// the other. Gives null for an unknown queue or one whose room isn't in the grid.
LandMainUILogic::Room* LandMainUILogic::RoomOfQueue(std::uint32_t matchQueue) {
  const auto queue = FindMetaData<StdDDZMatchQueue>(int(matchQueue));
  for (int i = 0; queue && i < mRooms.Size(); ++i)
    if (mRooms[i].Id() == queue->ArenaId) return &mRooms[i];
  return nullptr;
}
void LandMainUILogic::ReceiveArenaInfo(const PROTO_SOCIAL_DDZ::TSCM_DDZ_MATCH_QUEUE_LIST& queues) {
  // StdArenaId is used as the id of a match queue here, not of a room.
  for (const auto& queue : queues.ArenaList)
    if (Room* room = RoomOfQueue(queue->StdArenaId)) room->SetRoomNum(queue->PlayerNum);
}
void LandMainUILogic::ReceiveArenaSuccessInfo(const PROTO_SOCIAL_DDZ::TSCM_DDZ_WIN_STREAK& streaks) {
  for (const auto& streak : streaks.WinStreakDatas)
    if (Room* room = RoomOfQueue(streak->StdMatchQueueID)) room->SetSuccessNum(streak->Count);
}

void LandMainUILogic::Room::OnClick() {
  // A room he may not enter opens no table. The dialog's first button leads to BuyBeans instead.
  if (!CanPlay())
    return ShowDialog(
        DialogData(Localise("ID_DDZ_weijiesuo"), Localise("ID_DDZ_userDescribe_009"), BuyBeans, Localise("ID_Cancel")));
  const auto queues = RowsWhere(&StdDDZMatchQueue::ArenaId, Id());
  // If a room has several queues, the last one in the table is taken. A room without a queue does
  // nothing when clicked.
  if (!queues.empty()) OpenCardTable(std::uint32_t(queues.back()->Id), CardTable::FromHall);
}
void LandMainUILogic::OnClickHelpButton() { ShowHelp("ID_DDZ_userDescribe_006"); }
