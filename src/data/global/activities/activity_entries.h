// What is on: the activities that the server lists, notices, and functions that it has closed.
#pragma once
#include "data/global/store.h"

namespace PROTO_ACTIVITY {
struct TActivity;
struct TNotice;
struct TSM_JUMP_PHOTO;
}
namespace PROTO_RECHARGE_LOGIN {
struct TRewardStatus;
struct TSM_RECHARGE_LOGIN_INFO;
}

inline namespace GlobalDatas {
struct Activities : Facet {
  using TActivity = PROTO_ACTIVITY::TActivity;

  // By their place in the server's list, which keeps gaps.
  void AddActivityEntry(int Id, const Ref<TActivity>& Info) { mActivityEntry[Id] = Info; }
  void ClearActivityEntry() { mActivityEntry.Clear(); }
  void DeleteActivityEntry(int Id) { mActivityEntry.Remove(Id); }
  int GetActivityEntryCount() const { return int(mActivityEntry.Count()); }
  Ref<TActivity> GetActivityEntryByIndex(int index) const;
  const Dict<int, Ref<TActivity>>& GetActivityEntries() const { return mActivityEntry; }

  // By id and type (EActivityType). The first that matches; none when there is none.
  List<Ref<TActivity>> GetAllActivityList() const;
  Ref<TActivity> GetActivityEntryByActivityId(int id) const;
  List<Ref<TActivity>> GetActivityByActivityTypeList(int type) const;
  Ref<TActivity> GetActivityByActivityType(int type) const;
  Ref<TActivity> GetActivityByActivityTypeAndId(int type, int id) const;
  Ref<TActivity> GetActivityByActivityTypeAndTypeEx(int type, int typeex) const;
  Dict<std::uint32_t, Ref<TActivity>> GetCarnivalInvationTActivity() const;   // carnivals, by id

  // Notices, and what a login still has to show.
  List<Ref<PROTO_ACTIVITY::TNotice>> GameNotice, CackLoginAds;
  Ref<PROTO_ACTIVITY::TSM_JUMP_PHOTO> jUMP_PHOTO;   // pages that a login shows; none: there are none
  bool mIsOpenGameNotice = false;                   // the notice was shown
  List<std::uint32_t> mPopupList;                   // notices that have popped up by themselves
  bool mIsOpenRechargeAd = true;                    // these are still to be shown

  // Rewards for logging in after a purchase.
  Ref<PROTO_RECHARGE_LOGIN::TSM_RECHARGE_LOGIN_INFO> LoginRechargeInfo;
  void SetRechargeLoginInfo(const PROTO_RECHARGE_LOGIN::TSM_RECHARGE_LOGIN_INFO& msg);
  void UpdateRechargeLoginInfo(const Ref<PROTO_RECHARGE_LOGIN::TRewardStatus>& msg);

 private:
  Dict<int, Ref<TActivity>> mActivityEntry;
};

bool IsServerCloseFunction(int functionId);
bool IsActivityOpen(const PROTO_ACTIVITY::TActivity& activity);   // for this player
bool IsActivityOpen(int type);

bool GetCampFightOpen();
bool GetCampFightInActiveState();
bool GetCampFightInExchangeState();   // over, but its shop is open
bool GetCarnivalOpen();
bool GetCarnivalInvationOpen();
bool GetRegressionOpen();   // for players who came back
bool GetJiangChiOpen();     // the jackpot
bool GetChainPackOpen();
bool GetYaoJiangOpen();   // lucky shooting
}

// For the lobby's button, and whoever else asks
bool IsInShowTime(const Ref<PROTO_ACTIVITY::TActivity>& activity);
bool IsInShowTime(int activityType);   // an activity of that type
