// What is said in a room: by all, by the player's side, or by his fleet. Fragment `RoomChatStrip`.
#pragma once
#include "handlers/matches/rooms.h"
#include "teams/Chat.h"

class RoomChat : public Chat {
 public:
  void Init() override;

 protected:
  List<Line> Lines() override;
  bool Say(const std::string& text) override;
  void SendClip(const std::string& clip) override { SendToServerRoomVoice(clip); }

 private:
  enum Channel { WholeRoom, OwnSide, Fleet };
  static Line Said(Channel channel, const std::string& name, const std::string& text);
  void OnClickChatTypeButton();   // the next one that he may use
  void ShowChannel();
  void OnVoice(const PROTO_CLIENT_GLOBAL_ROOM::TSM_VOICE& spoken);
  bool MayUse(Channel channel) const;
  Channel mChannel = WholeRoom;
  Click mChatTypeButton{this, "ChatTypeButton", &RoomChat::OnClickChatTypeButton};
  WhileShown mVoice{this, &RoomChat::OnVoice, OnReceiveRoomVoice};
  WhileShown mSaid{this, &RoomChat::UpdateChatData, OnReceiveRoomChat};
};
