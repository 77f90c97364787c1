// Which of the lobby's buttons for the player, ships, crew and others have news: something to take, to read or to
// answer. activity_news.cpp knows the others.
#include "core/lookups/global_variables.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/casting_event.h"
#include "data/global/activities/red_points.h"
#include "data/global/crew/member_news.h"
#include "data/global/crew/support_officers.h"
#include "data/global/guild/guild.h"
#include "data/global/items/ammunition.h"
#include "data/global/items/storage.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/player/RedPontStateController.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/tasks.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/social/chat.h"
#include "data/global/social/companions.h"
#include "data/global/social/friends.h"
#include "data/global/social/mail.h"
#include "data/global/social/presents.h"
#include "data/global/worldmap/escorts.h"
#include "data/tables/queries.h"
#include "lobby/entry_rules.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdDayRestrict.h"
#include "tables/StdWarship.h"

// Answers for one button at a time whether it has news, from the player's data as it stands at the
// call, and changes nothing. Most questions join several independent reasons, of which one is
// enough. Some also ask WasSeen: once the button's state is set in RedPontStateController, the
// news stays hidden although its cause remains. The friend questions build on each other, and the
// research and weapon questions read the same ship tasks by different rules.
static bool WasSeen(RedPontStateController::ERedPonntState entry) {
  return Datas<RedPontStateController>().HaveState(entry);
}

// Only everyday tasks and achievements count here; one of the two is enough.
bool HasTaskNews() {
  const auto& tasks = Datas<Tasks>();
  return tasks.SetRedPointShow(ETaskType_Everyday) || tasks.SetRedPointShow(ETaskType_Achievement);
}
// The first that is done decides. Some give their reward only to owners of the month card.
bool HasDayTaskNews() {
  constexpr std::uint32_t kDone = 1;
  constexpr int kForMonthCard = 3;   // daytaskcategory
  const auto task = FindBy(Datas<Tasks>().ListSpecialTask, &PROTO_SPECIALTASK::stSpecialTask::status, kDone);
  if (!task) return false;
  const auto limit = GetMetaData<StdDayRestrict>(int(task->stdTaskRestrictId));
  const auto card = Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_Month);
  // A task without a restriction row, or with a category other than 3, is news at once. Category 3
  // also needs a month card with days left: RemainDays of 1 is enough, 0 is not.
  return !limit || limit->daytaskcategory != kForMonthCard || (card && card->RemainDays > 0);
}
bool HasActivityNews() { return ActivityPointShow(Datas<Activities>().GetAllActivityList()); }
// One of three chances is enough: a reward of the player's own, a stage reward or a possible
// donation.
bool HasCastingNews() {
  const auto& event = Datas<CastingEvent>();
  return event.CanTakeOwnReward() || event.CanTakeStageReward() || event.CanDonate();
}

// The bar at the bottom
bool HasMemberNews() { return !WasSeen(RedPontStateController::eMember) && MemberHelp::HasCrewRedPoint(); }
// Without GuildInfo there is no news, whatever the other fields hold. With it, a waiting
// application, a lottery count other than 0 or a red packet to receive is enough.
bool HasGuildNews() {
  const auto& guild = Datas<Guild>();
  return guild.GuildInfo &&
         (!guild.GuildApply.empty() || guild.GuildLotteryCount() != 0 || guild.IsHasGuildRedPackCanRecive());
}
bool HasSkillNews() { return Datas<LobbyFlags>().SkillRedPoint && !WasSeen(RedPontStateController::eJiNeng); }
// Joins three separate sources: the items, the flag for StorageViceEquipRedPoint and the one for
// cannonballs. No seen state hides them here.
bool HasStorageNews() {
  const auto& flags = Datas<LobbyFlags>();
  return HasStorageItemNews() || flags.StorageViceEquipRedPoint || Datas<Ammunition>().StorageCannonBallRedPoint;
}
// A task with status 1 counts only if the player owns the ship, its Elitewarship is not yet 1, and
// its level in StdWarship reaches global variable 24. If that variable were 5, a ship of level 4
// would give no news and one of level 5 would.
static bool IsResearchDone(const WarShipTaskData& task) {
  const auto ship = GetMetaData<StdWarship>(int(task.WarShipID));
  const auto own = Datas<Warships>().GetWarship(int(task.WarShipID));
  return task.TaskMessage->status == 1 && own && own->Warship->Elitewarship != 1 && ship &&
         ship->level >= GameUtil::GetStdGlobalVariablesInt(24);
}
// The seen state comes first, so once it is set the tasks are not searched at all.
bool HasResearchNews() {
  return !WasSeen(RedPontStateController::eYanFa) &&
         AnyOf(Datas<ShipTasks>().WarShipTaskDatas, [](auto& task) { return IsResearchDone(*task.second); });
}
// Works on the selected ship alone, and without one there is no news. The parts are tried first,
// and a single one that can level up settles the answer; then come the ship's own level and her
// finished tasks.
bool HasWeaponNews() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  if (!ship) return false;
  for (int part = 0; part < AWarship::kParts; ++part)
    if (ShipAdvancement::CanLevelUpPart(*ship, part)) return true;
  // Looser than IsResearchDone: it asks for a finished task of this ship, but not for the ship's
  // level in the table.
  const auto isHers = [&](auto& task) {
    return task.second->WarShipID == std::uint32_t(ship->StdWarshipID()) && task.second->TaskMessage->status == 1;
  };
  const auto own = Datas<Warships>().GetWarship(int(ship->StdWarshipID()));
  // The tasks count only while the owned ship's Elitewarship is not 1; a level-up counts either
  // way.
  return ShipAdvancement::CheckShipLevelUp(*ship) ||
         (own && own->Warship->Elitewarship != 1 && AnyOf(Datas<ShipTasks>().WarShipTaskDatas, isHers));
}
// The argument picks the overload that takes a shop id, so this is no recursion. It gives callers
// a question without parameters, fixed to shop 82.
bool HasShopNews() {
  constexpr std::uint32_t kVipShop = 82;
  return HasShopNews(kVipShop);
}

// The player and others
bool HasRoleTitleNews() {   // owns something to wear, and wears none
  // Titles and head frames are judged apart, and an id of 0 means that none is worn. A player who
  // wears a title but owns frames and wears none still has news. The frames also need PlayerInfo,
  // so before it is there only titles count.
  const auto role = Datas<Player>().PlayerInfo;
  const auto& titles = Datas<RoleTitles>();
  return (!titles.mRoleTitleInfos.empty() && titles.mQuipedTitleID == 0) ||
         (role && Datas<HeadIcons>().FrameUnitDic.Count() > 0 && role->RoleFrameStdID == 0);
}
// Shared by the two questions below, so both mean the same by a waiting application.
static bool IsApplication(const Ref<PROTO_FRIEND::TFriendData>& other) {
  return other->relation_type == PROTO_FRIEND::E_RELATION_TYPE_WAIT_OPT;
}
// Leaves out the fuel and the companions that ApplyFriendPoint also looks at.
bool ApplyFriendPointIgnoreOil() { return AnyOf(Datas<Friends>().FriendDatas.FriendDatas, IsApplication); }
bool ApplyFriendPoint() {
  const auto& friends = Datas<Friends>().FriendDatas.FriendDatas;
  if (friends.empty()) return false;
  // Fuel that waits to be received is marked on the friend's own record, so one pass over the list
  // finds it.
  const auto sentFuel = [](auto& one) { return one->vit_status_recv == PROTO_FRIEND::E_VIT_STATUS_RECV_WAIT; };
  return AnyOf(friends, sentFuel) || AnyOf(friends, IsApplication) ||
         !Datas<Companions>().GetCompanionApplyList().empty();
}
bool ApplySocialFriendPoint() { return !Datas<Friends>().FriendDatas.SocialFriendApplyRelationDatas.empty(); }
// ApplyFriendPoint and ApplySocialFriendPoint read different lists, so both must be asked;
// presents and requests for presents add two more reasons.
bool HasFriendNews() {
  const auto& presents = Datas<Presents>();
  return ApplyFriendPoint() || ApplySocialFriendPoint() || presents.PresentFriendPoint() ||
         presents.AskPresentFriendPoint();
}
bool HasMailNews() { return Datas<Mail>().HasUnread(); }
bool HasChatNews() { return Datas<LobbyChat>().ChatRedPointSstatus || Datas<LobbyChat>().ChatInviteRedPoint; }
// A free item in the pet shop is news even after ePetCom is set; that state hides only the second
// reason.
bool HasPetNews() {
  return PetShopHaveCostFreeItem() || (HavePetCanCom() && !WasSeen(RedPontStateController::ePetCom));
}
// Only an escort with the completed status counts; others in the list give no news.
bool HasWorldMapNews() {
  return AnyOf(Datas<Escorts>().EscrotIngList,
               [](auto& escort) { return escort->Status == PROTO_SOCIAL_SLG_ESCORT::EEscortComplete; });
}
// Buildings in the finished queue are one reason; the other is that one of the two earning
// buildings is full, and a partly filled one does not count.
bool HasPortNews() {
  const auto& earnings = Datas<MoneyBuildings>();
  return !Datas<PortWorks>().GetNavalPortBuildFinishQueue().empty() || earnings.IsFull(NavalPortHelper::SHANG_HUI) ||
         earnings.IsFull(NavalPortHelper::WU_ZI_ZHONG_XIN);
}
// Either the training maps or the support officers can give the laboratory news; the officers are
// asked only when the maps have none.
bool HasBattleLabNews() {
  return Datas<TrainingMaps>().IsShowShipTrainingMapRedpoint() || Datas<SupportOfficers>().IsSuppotOfficerComposeTip();
}
