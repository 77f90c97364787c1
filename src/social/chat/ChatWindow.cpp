// Opens the boxes that lie over the lines, and closes them first.
#include "social/chat/ChatWindow.h"

#include "data/global/player/server_settings.h"
#include "data/global/player/servers.h"
#include "data/global/social/chat.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_RED_PACKET.h"

// Keeps what both chat windows share: opening names the server and leaves the room shown before,
// showing resets the marks of the last visit, and hiding takes the emoji panel and the player box
// along. Events open the boxes above it; OnClose takes these away one by one before Leave shuts
// the window.
void ChatWindow::OnOpen(const Any&) {
  const auto& server = Datas<Servers>().DepotServerInfo;
  mServer->text = server ? Localise(server->name.Get()) : "";
  mRoom->Leave();
}
void ChatWindow::ShowUI(const Any& param) {
  Datas<LobbyFlags>().MemberInfoDetialState = 0;
  Datas<LobbyChat>().GuildChatInviteCount.Clear();
  Screen::ShowUI(param);
}
void ChatWindow::HideUI() {
  mInput->ClosePhiz();
  mBox->HideUI();
  Screen::HideUI();
}
void ChatWindow::OnClose() {
  // One call closes one layer: with a packet box and the emoji panel open, the first takes the
  // box, the second the panel, the third the window.
  for (Screen* above : std::initializer_list<Screen*>{&*mBox, &*mPacketInfo, &*mPhrase, &*mPackets})
    if (above->IsVisible()) return above->OnClose();
  if (mInput->IsPhizOpen()) return mInput->ClosePhiz();
  Leave();
}
void ChatWindow::Leave() {
  Datas<LobbyFlags>().MemberInfoDetialState = 0;   // it doesn't come back by itself
  Close();
}

void ChatWindow::ChatTab::Selected(bool isChosen) {
  TagItem::Selected(isChosen);
  mLast->color = isChosen ? Colour4{0.05f, 0.17f, 0.25f, 1} : Colour4{0.49f, 0.58f, 0.66f, 1};
}
constexpr float kAboveLast = 11;   // a tab's name, as its template places it
void ChatWindow::ChatTab::ShowNews(const std::string& lastLine, int unread) {
  mLast->text = lastLine;
  mTagLabel.Object().position.y = lastLine.empty() ? 0 : kAboveLast;
  mRedPoint.SetActive(unread > 0);
  mCount->text = unread > 99 ? "99+" : ToText(unread);
}

void ChatWindow::ShowPhrase(const PROTO_RED_PACKET::TREDPACKAGE_INFO& packet) {
  mPhrase->ShowUI(Ref<PROTO_RED_PACKET::TREDPACKAGE_INFO>(packet));
}
void ChatWindow::ShowPacketInfo(const PROTO_RED_PACKET::TSM_RESP_PACKAGE_DETAIL& details) {
  const auto& packets = details.lstPackageInfo;
  // Details without a packet, or whose first packet nobody has drawn from, open nothing.
  if (!packets.empty() && !packets[0]->record.empty()) mPacketInfo->ShowUI(packets[0]);
}
