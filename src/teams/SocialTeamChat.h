// A team's talk that never goes through the chat service: `Slot<SocialTeamChat> mChat{this, "Chat"};`, fragment
// `TeamChat`. No screen has it yet; the rooms of teams show a Chat.
#pragma once
#include "teams/Chat.h"

class SocialTeamChat : public Chat {
 public:
  void ClearChatItem() {
    Datas<LobbyChat>().TeamDataList.clear();
    UpdateChatData();
  }

 protected:
  List<Line> Lines() override { return ToldLines(); }
  bool Say(const std::string& text) override {
    Tell(text);
    return true;
  }
};
