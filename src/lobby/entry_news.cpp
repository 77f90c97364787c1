// Which of the lobby's buttons have news: something to take, to read or to answer.
#include "core/lookups/global_variables.h"
#include "core/text/calendar.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/digger.h"
#include "data/global/activities/funds.h"
#include "data/global/activities/navigation.h"
#include "data/global/activities/period.h"
#include "data/global/activities/red_points.h"
#include "data/global/activities/seven_days.h"
#include "data/global/activities/sign_in.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/crew/support_officers.h"
#include "data/global/guides/handbook.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/guild.h"
#include "data/global/items/ammunition.h"
#include "data/global/laboratory/training_maps.h"
#include "data/global/market/munition_store.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/player/head_icons.h"
#include "data/global/player/player.h"
#include "data/global/player/role_titles.h"
#include "data/global/player/server_settings.h"
#include "data/global/player/server_time.h"
#include "data/global/player/tasks.h"
#include "data/global/ships/casting.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/daily_recharge.h"
#include "data/global/shops/exchange.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/global/social/chat.h"
#include "data/global/social/companions.h"
#include "data/global/social/friends.h"
#include "data/global/social/mail.h"
#include "data/global/social/presents.h"
#include "data/global/worldmap/escorts.h"
#include "data/tables/queries.h"
#include "lobby/entry_rules.h"
#include "lobby/feature_unlocks.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_SUBSCRIBE.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "messages/PROTO_WARSHIP.h"
#include "ships/AWarship.h"
#include "ships/advancement.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "tables/StdWarship.h"
#include "ui/common/RedPontStateController.h"

static bool WasSeen(RedPontStateController::ERedPonntState entry) {
  return Datas<RedPontStateController>().HaveState(entry);
}
static bool AnyOf(const auto& records, auto isOne) {
  for (const auto& record : records)
    if (isOne(record)) return true;
  return false;
}

bool HasTaskNews() {
  const auto waits = [](auto& task) { return task->status == PROTO_TASK::ETaskStatus_waitReward; };
  const auto& tasks = Datas<Tasks>();
  return AnyOf(tasks.GetMTaskInfos(ETaskType_Everyday), waits) ||
         AnyOf(tasks.GetMTaskInfos(ETaskType_Achievement), waits);
}
bool HasActivityNews() {
  return AnyOf(Datas<Activities>().GetAllActivityList(), [](auto& one) { return IsRedPoint(one->type, int(one->id)); });
}
bool HasCastingNews() {
  return AnyOf(Datas<CastShips>().CastShipSelfShipDic,
               [](auto& ship) { return Datas<CastShips>().CastShipCanGetStageAward(ship.first); });
}

// The bar at the bottom
bool HasSkillNews() { return Datas<LobbyFlags>().SkillRedPoint && !WasSeen(RedPontStateController::eJiNeng); }
bool HasStorageNews() {
  const auto& flags = Datas<LobbyFlags>();
  return flags.StorageRedPoint || flags.StorageViceEquipRedPoint || Datas<Ammunition>().StorageCannonBallRedPoint;
}
static bool IsResearchDone(const WarShipTaskData& task) {
  const auto ship = GetMetaData<StdWarship>(int(task.WarShipID));
  const auto own = Datas<Warships>().GetWarship(int(task.WarShipID));
  return task.TaskMessage->status == 1 && own && own->Warship->Elitewarship != 1 && ship &&
         ship->level >= GameUtil::GetStdGlobalVariablesInt(24);
}
bool HasResearchNews() {
  return !WasSeen(RedPontStateController::eYanFa) &&
         AnyOf(Datas<ShipTasks>().WarShipTaskDatas, [](auto& task) { return IsResearchDone(*task.second); });
}
// A limit of type 0 names the VIP level from which on the goods are sold.
static bool MayBuy(const PROTO_SHOP::TShopItem& item) {
  if (item.ShopGoods.empty()) return false;
  const auto& goods = *item.ShopGoods[0];
  return goods.BuyCountAdd + goods.MaxBuyCount > goods.CurBuyCount && AnyOf(goods.Limit, [](auto& limit) {
           return limit->type == 0 && int(limit->value) <= Datas<Player>().PlayerVIPLevel;
         });
}
bool HasShopNews() {
  constexpr std::uint32_t kVipShop = 82;
  const auto shop = Datas<Shops>().GetShopData(kVipShop);
  return shop && shop->itemList && AnyOf(shop->itemList->items, [](auto& item) { return MayBuy(*item); });
}

// The player and others
bool HasRoleTitleNews() {   // owns something to wear, and wears none
  const auto role = Datas<Player>().PlayerInfo;
  const auto& titles = Datas<RoleTitles>();
  return (!titles.mRoleTitleInfos.empty() && titles.mQuipedTitleID == 0) ||
         (role && Datas<HeadIcons>().FrameUnitDic.Count() > 0 && role->RoleFrameStdID == 0);
}
static bool IsApplication(const Ref<PROTO_FRIEND::TFriendData>& other) {
  return other->relation_type == PROTO_FRIEND::E_RELATION_TYPE_WAIT_OPT;
}
bool ApplyFriendPointIgnoreOil() { return AnyOf(Datas<Friends>().FriendDatas.FriendDatas, IsApplication); }
bool ApplyFriendPoint() {
  const auto& friends = Datas<Friends>().FriendDatas.FriendDatas;
  if (friends.empty()) return false;
  const auto sentFuel = [](auto& one) { return one->vit_status_recv == PROTO_FRIEND::E_VIT_STATUS_RECV_WAIT; };
  return AnyOf(friends, sentFuel) || AnyOf(friends, IsApplication) ||
         !Datas<Companions>().GetCompanionApplyList().empty();
}
bool ApplySocialFriendPoint() { return !Datas<Friends>().FriendDatas.SocialFriendApplyRelationDatas.empty(); }
bool HasFriendNews() {
  const auto& presents = Datas<Presents>();
  return ApplyFriendPoint() || ApplySocialFriendPoint() || presents.PresentFriendPoint() ||
         presents.AskPresentFriendPoint();
}
bool HasMailNews() {
  const auto mails = Datas<Mail>().EmailList;
  return mails && AnyOf(mails->Emails, [](auto& mail) { return !mail->isread; });
}
bool HasChatNews() { return Datas<LobbyChat>().ChatRedPointSstatus || Datas<LobbyChat>().ChatInviteRedPoint; }
bool HasPetNews() {
  return PetShopHaveCostFreeItem() || (HavePetCanCom() && !WasSeen(RedPontStateController::ePetCom));
}
bool HasWorldMapNews() {
  return AnyOf(Datas<Escorts>().EscrotIngList,
               [](auto& escort) { return escort->Status == PROTO_SOCIAL_SLG_ESCORT::EEscortComplete; });
}
bool HasBattleLabNews() {
  return Datas<TrainingMaps>().IsShowShipTrainingMapRedpoint() || Datas<SupportOfficers>().IsSuppotOfficerComposeTip();
}

// Activities and offers
bool HasDailyRechargeNews() {
  const auto& offer = Datas<DailyRecharge>();
  return offer.DailyRechargeInfo
             ? offer.IsCanReceiveDailyRechargeReward() || offer.IsCanReceiveDailyLoginRewardOrDailyTaskReward()
             : !WasSeen(RedPontStateController::eMeiRiTuihui);
}
bool HasHandBookNews() {
  const auto& book = Datas<Handbook>();
  return !book.GetManualFinishedTaskList().empty() || (book.IsManualFinished() && !book.IsManualFianlRewardRecived()) ||
         book.IsCurManualTaskFinished();
}
bool HasCarnivalNews() {
  const std::uint32_t group = OnlyCarnivalGroup();
  return GameUtil::GetStdGlobalVariablesInt(172) == 0 ? IsIntegrationWarorderRedPoint(0, 0)
                                                      : group && IsHasCarnivalTaskCanGetReward(group);
}
bool HasThreeDayRewardNews() {   // days since the purchase, which is the first
  const auto rewards = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo;
  if (!rewards || rewards->BuyTime == 0) return false;
  const std::uint32_t day = LocalTime(CurServerTime()).DayNumber() - LocalTime(rewards->BuyTime).DayNumber() + 1;
  return AnyOf(rewards->GetInfo, [=](auto& reward) {
    return reward->GetDay <= day && reward->Status == PROTO_FIRST_RECHARGE::EmAwardStatus_NotGet;
  });
}
bool HasNavigationNews() {
  return AnyOf(GetActivityNavigationData().ButtonList, [](auto& button) {
    const auto activity = Datas<Activities>().GetActivityEntryByActivityId(button.ActivityID);
    return activity && IsRedPoint(activity->type, button.ActivityID);
  });
}
bool HasArmsDealerNews() {
  const auto dealer = Datas<MunitionStore>().MunitionStoreInfo;
  return dealer && dealer->boxnum_total != 0;
}
bool HasChainPackNews() { return !WasSeen(RedPontStateController::eXianShiLiBao); }
bool HasSmallGameNews() {
  return FunctionPreviewHelper::GetIsShowUnlockEffect(FunctionPreviewHelper::ZhanBei) || GetRecordRedPointState();
}
bool HasPlayerDrawNews() { return FunctionPreviewHelper::GetIsShowUnlockEffect(FunctionPreviewHelper::YaoJiang); }
bool HasThe8DayNews() { return Datas<SignIn>().CanReceive8DAYReward(); }
bool HasNewExchangeNews() { return Datas<Exchange>().FriendExchangeRedPiont(); }
bool HasPeriodNews() { return Datas<PeriodActivity>().CanGetAwards(PeriodActivityGroupType::NewPlayer); }
bool HasEndLessNews() { return Datas<Guild>().GuildPveRedPointOpen(); }
bool HasWorldBossNews() { return Datas<WorldBoss>().GetShowRedPoint(); }
bool HasVipNews() { return Datas<Recharge>().MainUIVIPRedPointState; }

bool HasWeaponNews() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  if (!ship) return false;
  for (int part = 0; part < AWarship::kParts; ++part)
    if (ShipAdvancement::CanLevelUpPart(*ship, part)) return true;
  const auto isHers = [&](auto& task) {
    return task.second->WarShipID == std::uint32_t(ship->StdWarshipID()) && task.second->TaskMessage->status == 1;
  };
  const auto own = Datas<Warships>().GetWarship(int(ship->StdWarshipID()));
  return ShipAdvancement::CheckShipLevelUp(*ship) ||
         (own && own->Warship->Elitewarship != 1 && AnyOf(Datas<ShipTasks>().WarShipTaskDatas, isHers));
}

// A finished task before the one that runs now.
bool HasTaskChainNews() {
  constexpr int kChapter = 4;   // missionsType
  const auto& known = Datas<NoviceGuidance>().MainlineGuidance;
  for (const auto& step : SortedBy(&StdTaskMainLine::order, EveryRow<StdTaskMainLine>())) {
    const auto* task = known.TryGet(std::uint32_t(step->taskId));
    if (!task) continue;
    const bool isNow =
        ((*task)->status == 0 && !(*task)->isskip) || (step->missionsType == kChapter && (*task)->status == 1);
    if (isNow) return false;
    if ((*task)->status == 1) return true;
  }
  return false;
}

bool HasNewcomerNews() {
  const auto role = Datas<Player>().PlayerInfo;
  if (!role) return false;
  const int day = GameUtil::DelayDayTimer(role->CreateTime, CurServerTime()) + 1;
  return AnyOf(Datas<SevenDays>().NewcomerTasks, [=](auto& task) {
    const auto row = GetMetaData<StdTaskManage>(int(task->taskstdid));
    return task->status == 1 && row && row->daytime <= day;
  });
}
bool HasFirstWeekNews() {
  return AnyOf(Datas<SevenDays>().The7dayTaskList, [](auto& task) { return task->status == 1; });
}

bool HasWelfareNews() {
  const auto& funds = Datas<Funds>();
  const auto first = Datas<Cards>().mFirstRecharge;
  return (first && first->status == PROTO_DIAMOND::ERewardStatus_waitReward) || funds.FundTaskHasBeenCompleted() ||
         (funds.mSubcriptionStatus == 1 && funds.mSubcriptionReward && funds.mSubcriptionReward->status == 0) ||
         FunctionPreviewHelper::GetIsShowUnlockEffect(FunctionPreviewHelper::FuLi);
}
bool HasLimitTimeGiftNews() { return Datas<LimitTimeGifts>().IsNewLimitTimeGift; }
bool HasPeakBattleNews() { return !WasSeen(RedPontStateController::eDianFengZhiZhan); }
