// Writes the list after each change, so that a crash loses nobody.
#include "data/global/social/chat_partners.h"

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/device/files.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_COMMON.h"
#include "net/codec/record_json.h"
using namespace CHAT_SERVICE;

// Keeps the partners of private talks in one JSON file for each role. GetHistoryMembers loads the
// file as long as mRole is empty, and the other public methods reach the list through it, so each
// of them works on a loaded list. AddHistory, RemoveHistory and SetRole change the list in memory
// first and then have SaveHistory write it out whole.
static std::string FileOf(const std::string& role) {
  return PathManager::GetPersistentPath() + "Tuv/" + GameUtil::SafeFileName(role) + "/History.data";
}

void HistoryChatMembers::LoadHistory() {
  // If the player's role isn't known yet, mRole stays empty: the next question tries to load
  // again, and SaveHistory writes nothing meanwhile.
  mRole = Datas<Player>().RoleId();
  mHistorys.clear();
  // The file holds a bare array, which is wrapped as the Partners field so that it can be read as
  // a record.
  const auto kept = mRole.empty()
                        ? nullptr
                        : FromJson<ChatPartners>("{\"Partners\":" + GameUtil::GetStringFromFile(FileOf(mRole)) + "}");
  if (!kept) return;
  // If a role stands in the file twice, the first entry wins, which is the more recent one.
  for (const auto& partner : kept->Partners)
    if (!FindBy(mHistorys, &HistoryMember::RoleId, partner->RoleId))
      mHistorys.push_back(HistoryMember{partner->RoleId, int(partner->GroupId), partner->ImId});
}
void HistoryChatMembers::SaveHistory() const {
  if (mRole.empty()) return;
  std::string partners;
  for (const auto& member : mHistorys) {
    ChatPartner partner{.RoleId = member->RoleId, .GroupId = std::uint32_t(member->GroupId)};
    if (!member->ImId.empty()) partner.ImId = member->ImId;
    partners += (partners.empty() ? "" : ",") + ToJson(partner);
  }
  const std::string kByteOrderMark = "\xEF\xBB\xBF";
  // A failed write is only logged; the list in memory stays as it is, and the next change writes
  // all of it again.
  if (!WriteFileAtomically(FileOf(mRole), kByteOrderMark + "[" + partners + "]", true))
    LogError(Data, "the partners of private talks can't be kept");
}

const List<Ref<HistoryMember>>& HistoryChatMembers::GetHistoryMembers() {
  if (mRole.empty()) LoadHistory();
  return mHistorys;
}
Ref<HistoryMember> HistoryChatMembers::GetHistoryMemebr(const std::string& role) {
  return FindBy(GetHistoryMembers(), &HistoryMember::RoleId, role);
}
Ref<HistoryMember> HistoryChatMembers::GetHistoryMemebrByIm(const std::string& account) {
  return account.empty() ? nullptr : FindBy(GetHistoryMembers(), &HistoryMember::ImId, account);
}

void HistoryChatMembers::AddHistory(const std::string& role, int group, const std::string& account) {
  if (role.empty() || role == Datas<Player>().RoleId()) return;
  const Ref<HistoryMember> known = GetHistoryMemebr(role);
  // Whoever is in front already needs no move and no write. A known partner means that the list
  // isn't empty, so its first element exists.
  if (known && known == mHistorys[0]) return;
  if (known) std::erase(mHistorys, known);
  // A known partner moves with his record, so the account and role data learned before are kept.
  mHistorys.insert(mHistorys.begin(), known ? known : Ref<HistoryMember>(HistoryMember{role, group, account}));
  SaveHistory();
}
void HistoryChatMembers::RemoveHistory(const std::string& role) {
  if (GetHistoryMemebr(role)) {
    RemoveBy(mHistorys, &HistoryMember::RoleId, role);
    SaveHistory();
  }
}
bool HistoryChatMembers::SetRole(const Ref<PROTO_COMMON::TRoleInfo>& role) {
  const auto member = GetHistoryMemebr(role->ID);
  if (!member) return false;
  member->RoleInfo = role;
  // An empty account ends the test before the exchange, so it can't wipe out a known one.
  // Otherwise the exchange stores the new account and gives back the old; if both are equal,
  // nothing that the file holds has changed, as RoleInfo isn't written.
  if (role->IM_Accid.Get().empty() || std::exchange(member->ImId, role->IM_Accid.Get()) == role->IM_Accid.Get())
    return true;
  SaveHistory();
  return true;
}
