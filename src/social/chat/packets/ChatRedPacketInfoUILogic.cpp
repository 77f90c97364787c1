// Draws what the server tells of a packet.
#include "social/chat/packets/ChatRedPacketInfoUILogic.h"

#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_RED_PACKET.h"
#include "social/chat/packets/packets.h"
#include "ui/chat/chat_cards.h"
using namespace PROTO_RED_PACKET;

// Both screens take a packet in OnOpen, keep it in mInfo and draw it in ReloadDatas. The first
// shows the packet with its shares, one grid cell for each opening record; the second shows the
// phrase and, once confirmed, asks the server to open the packet. A parameter of another kind
// leaves mInfo as it was, and without a packet ReloadDatas draws nothing.
void ChatRedPacketInfoUILogic::OnOpen(const Any& packet) {
  if (const auto* given = packet.TryGet<Ref<TREDPACKAGE_INFO>>()) mInfo = *given;
}
void ChatRedPacketInfoUILogic::ReloadDatas() {
  if (!mInfo) return;
  const TREDPACKAGE_INFO& packet = *mInfo;
  static constexpr const char* kIcons[] = {"", "normal", "luck", "word"};
  mInfoTitle->text = NewChatHelpUtil::PacketHeading(packet);
  mInfoContent->text = NewChatHelpUtil::PacketContent(packet);
  mMoneyNumber->text = ToText(packet.totalMoney);
  mInfoType->text = NewChatHelpUtil::GetRedPacketTypeName(packet.type);
  mInfoNumber->text = Localise("ID_ChatRedPacket_PacketNumber", packet.totalSize);
  mMoneyTypeIcon->spriteName = GameUtil::GetCurrencyIcon(int(packet.currencyType));
  // A type past the table, such as 9, takes entry 0 instead of reading beyond the end.
  mRedPacketTypeIcon->spriteName = kIcons[packet.type < std::size(kIcons) ? packet.type : 0];
  // The player has a share only if a record bears his role; otherwise the label tells him that it
  // is empty.
  const bool isMine = bool(FindBy(packet.record, &OPEN_RECORD::roleId, Datas<Player>().RoleId()));
  mInfoReceiveLabel->text = Localise(isMine ? "ID_CharRedPacket_IsReceive" : "ID_CharRedPacket_IsEmpty");
  mShares.Fill(packet.record.size());
}
void ChatRedPacketInfoUILogic::ShowShare(InfoReceiveItem& cell, int row) {
  const OPEN_RECORD& share = *mInfo->record[row];
  cell.mName->text = ToText(share.roleName);
  cell.mNumber->text = ToText(share.getmoney);
}

void ChatRedPacketPasswordUILogic::OnOpen(const Any& packet) {
  if (const auto* given = packet.TryGet<Ref<TREDPACKAGE_INFO>>()) mInfo = *given;
}
void ChatRedPacketPasswordUILogic::ReloadDatas() {
  if (mInfo) mPhrase->text = NewChatHelpUtil::PacketContent(*mInfo);
}
void ChatRedPacketPasswordUILogic::OnClickReceiveBtn() {
  // Nothing is typed here: OpenPacket sends back the content that the packet already carries.
  OpenPacket(*mInfo);
  HideUI();
}
