// A member of panels that hears one of the battle's own events as long as the panel lives, shown or not:
//   Hears mKills{this, MsgCmd_PlayerKillInfo, &BattleNoticeLogic::OnPlayerKillShip};
#pragma once
#include "core/game_manager.h"
#include "core/local_messages.h"

class Hears {
 public:
  template <class Panel, class Base, class... Body>
  Hears(Panel* panel, MsgCommand event, void (Base::*method)(Body...)) : mMethod(panel, method), mEvent(event) {
    GameManager::RegisteMsgFunc(mMethod, MsgType_Arena, mEvent);
  }
  ~Hears() {
    if (GameManager::Exists()) GameManager::UnRegisteMsgFunc(mMethod, MsgType_Arena, mEvent);
  }
  Hears(const Hears&) = delete;

 private:
  const MessageProcessor mMethod;
  const MsgCommand mEvent;
};
