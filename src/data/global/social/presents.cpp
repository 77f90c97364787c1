// Keeps the lists of presents, one entry for each PtCltID.
#include "data/global/social/presents.h"

#include "core/device/game_prefs.h"
#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "tables/StdPresent.h"
using namespace PROTO_SOCIAL_PRESENT;

// What was done today, by friend
static std::uint32_t CountOf(const List<Ref<TActionRole>>& actions, const std::string& friendId,
                             std::uint32_t TActionRole::* counter) {
  const Ref<TActionRole> action = FindBy(actions, &TActionRole::Action_RoleID, friendId);
  // No entry means that nothing was counted for this friend, so the answer is 0 and no entry is
  // made.
  return action ? (*action).*counter : 0;
}
// A friend's entry holds both counters, gifts and requests. The pointer to member picks the one to
// change, so both kinds share one search and one entry.
static void AddTo(List<Ref<TActionRole>>& actions, const std::string& friendId, std::uint32_t TActionRole::* counter,
                  int count) {
  Ref<TActionRole> action = FindBy(actions, &TActionRole::Action_RoleID, friendId);
  // The counter is unsigned, so the sum is made as an int and held at 0 or more: 2 with a count of
  // -3 becomes 0 and doesn't wrap to a huge number.
  if (action) return void((*action).*counter = std::max(0, int((*action).*counter) + count));
  action = TActionRole{.Action_RoleID = friendId};
  (*action).*counter = 1;
  actions.push_back(action);
}
std::uint32_t Presents::CheckMySelfGiftPresentForRole(const std::string& id) const {
  return CountOf(MySelfActionList, id, &TActionRole::Today_Give_Send_Count);
}
std::uint32_t Presents::SendAskForPresentForRole(const std::string& id) const {
  return CountOf(MySelfActionList, id, &TActionRole::Today_Blag_Send_Count);
}
void Presents::AddGifgPresentMySelfAction(const std::string& id, int count) {
  AddTo(MySelfActionList, id, &TActionRole::Today_Give_Send_Count, count);
}
void Presents::AddAskPresentMySelfAction(const std::string& id, int count) {
  AddTo(MySelfActionList, id, &TActionRole::Today_Blag_Send_Count, count);
}

// Received ones
static auto Find(auto& gifts, std::uint32_t id) {
  // Gives end() for an unknown id, which callers must test before they use the result.
  // PresentBase_Info is read without a check, so gifts in the list need one.
  return std::find_if(gifts.begin(), gifts.end(), [=](auto& gift) { return gift->PresentBase_Info->PtCltID == id; });
}
Ref<TPresentGive> Presents::GetMySelfRecvPresentByPresentId(std::uint32_t id) const {
  const auto found = Find(MySelfRecvPresentList, id);
  return found == MySelfRecvPresentList.end() ? nullptr : *found;
}
void Presents::AddMySelfRecvPresentCanGet(const Ref<TPresentGive>& present) {
  if (present->GetStatus == EGetStatus_CanGet) MySelfRecvPresentList.push_back(present);
}
// A known gift is replaced at its place, so the order stays. An unknown one goes to the end,
// whatever its status.
void Presents::UpdateMySelfRecvPresent(const Ref<TPresentGive>& present) {
  const auto found = Find(MySelfRecvPresentList, present->PresentBase_Info->PtCltID);
  if (found == MySelfRecvPresentList.end())
    MySelfRecvPresentList.push_back(present);
  else
    *found = present;
}
// Changes the stored message itself, so others who hold the same Ref see the new status. A gift
// that was taken stays in the list until it is removed, and an unknown id is ignored.
void Presents::UpdateMySelfRecvPresent(std::uint32_t id, int status, std::uint32_t time) {
  const Ref<TPresentGive> present = GetMySelfRecvPresentByPresentId(id);
  if (present) {
    present->GetStatus = EGetStatus(status);
    present->GetStatusSetime = time;
  }
}
void Presents::RemoveMySelfRecvPresent(std::uint32_t id) {
  const auto found = Find(MySelfRecvPresentList, id);
  // Erasing end() is undefined, so an id that isn't there has to be caught here.
  if (found != MySelfRecvPresentList.end()) MySelfRecvPresentList.erase(found);
}

void Presents::UpdataMySelfSendAskPresent(const Ref<TPresent>& present) {
  PutBy(MySelfSendAskPresentList, present, &TPresent::PtCltID);
}
void Presents::UpdataRecvAskPresent(const Ref<TPresent>& present) {
  PutBy(MySelfRecvAskPresentList, present, &TPresent::PtCltID);
}
void Presents::RemoveMySelfRecvAskPresent(std::uint32_t id) {
  RemoveBy(MySelfRecvAskPresentList, &TPresent::PtCltID, id);
}

std::int64_t GlobalDatas::SecondsLeft(const TPresent& present) {
  const auto row = FindMetaData<StdPresent>(int(present.PresentStdID));
  // The 64-bit sum lets the result fall below zero. Sent at 1,000 with ShowValidSecond 600, a
  // present has 100 seconds left at 1,500 and -100 at 1,700. Without a row in StdPresent the
  // answer is 0, so it counts as gone.
  return row ? std::int64_t(present.Send_Time) + row->ShowValidSecond - CurServerTime() : 0;
}
bool Presents::PresentFriendPoint() const {
  return std::any_of(MySelfRecvPresentList.begin(), MySelfRecvPresentList.end(), [](const Ref<TPresentGive>& gift) {
    // Both tests are needed, since a gift whose time has run out can still be in the list as one
    // to take.
    return gift->GetStatus == EGetStatus_CanGet && SecondsLeft(*gift->PresentBase_Info) > 0;
  });
}

// The role id in the key keeps what one role has seen apart from the other roles on the same
// device.
static std::string SeenKey() { return Datas<Player>().RoleId() + "AskPresentFriendPoint"; }
bool Presents::AskPresentFriendPoint() const {
  // Compares how many were seen with how many are there now: after 2 seen, a third request gives
  // the hint until SeeAskPresents stores 3.
  return GamePrefs::GetInt(SeenKey()) < int(MySelfRecvAskPresentList.size());
}
void Presents::SeeAskPresents() const { GamePrefs::SetInt(SeenKey(), int(MySelfRecvAskPresentList.size())); }
