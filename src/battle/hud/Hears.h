// A member that hears one of the battle's own events as long as its owner lives, and a panel only while it has its
// object, shown or not:
//   Hears mKills{this, MsgCmd_PlayerKillInfo, &BattleNoticeLogic::OnPlayerKillShip};
#pragma once
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "ui/framework/members.h"

class Hears : public Tracked {
 public:
  template <class Panel, class Base, class... Body>
  Hears(Panel* panel, MsgCommand event, void (Base::*method)(Body...)) : mEvent(event) {
    if constexpr (std::derived_from<Panel, MemberOwner>) mPanel = panel;
    mHeard.Add({panel, method});
    GameManager::RegisteMsgFunc({this, &Hears::Hear}, MsgType_Arena, mEvent);
  }
  ~Hears() override {
    if (GameManager::Exists()) GameManager::UnRegisteMsgFunc({this, &Hears::Hear}, MsgType_Arena, mEvent);
  }
  Hears(const Hears&) = delete;

 private:
  void Hear(const Any& body) {   // a login makes every panel, without an object
    if (!mPanel || mPanel->GetGameObject()) mHeard(body);
  }
  const MemberOwner* mPanel = nullptr;
  Notification<const Any&> mHeard;
  const MsgCommand mEvent;
};
