// A few labels take turns, each on a lane of its own.
#include "port/casting/BarrageUILogic.h"

#include "core/text/typed_text.h"
#include "data/global/player/player.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"

// Keeps a queue of messages and sends them across the screen on five lanes. ReloadDatas fills the
// queue from the ship's list, OnMessage and AddTempData add to it, and OnUpdate moves the labels
// and lets Send take the first text when the pause is over and the next lane is free.
const TemplateOf<BarrageUILogic> kTemplate{"BarrageParme"};
constexpr int kLanes = 5;
constexpr float kHalfWay = 620, kSpeed = 130, kLaneHeight = 30;   // units, units a second

void BarrageUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mLines.Fill(kLanes, [](Line& line, int) { line.SetRootActive(false); });
}
void BarrageUILogic::ReloadDatas() {
  mWaiting.clear();
  if (const auto list = Datas<CastShips>().CastShipMessageList)
    for (const auto& message : list->Messages) mWaiting.push_back(ToText(message->Text));
}
void BarrageUILogic::AddTempData(const std::string& text) { mWaiting.insert(mWaiting.begin(), text); }
void BarrageUILogic::OnMessage(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_MESSAGE_RECV& message) {
  const auto list = Datas<CastShips>().CastShipMessageList;
  const bool isOfThisShip =
      list && list->CastshipStdID == message.CastshipStdID && list->Owner_RoleID == message.Owner_RoleID;
  const bool isOwn = message.Message->Sender_Role_Info->RoleID.Get() == Datas<Player>().RoleId();   // it flies already
  if (!isOfThisShip || isOwn) return;
  const bool isForPlayer = message.Owner_RoleID.Get() == Datas<Player>().RoleId();   // others' ships can wait
  // On the player's own ship a new message goes before all that wait, so of two such the later one
  // flies first.
  mWaiting.insert(isForPlayer ? mWaiting.begin() : mWaiting.end(), ToText(message.Message->Text));
}

void BarrageUILogic::OnUpdate() {
  constexpr double kPause = 1.4;   // seconds
  Screen::OnUpdate();
  for (int i = 0; i < mLines.Size(); ++i) {
    auto& object = *mLines[i].GetGameObject();
    object.position.x -= kSpeed * gClock.delta;
    // From 620 to -1240 are 1860 units, some 14 seconds at 130 a second.
    if (object.position.x < -2 * kHalfWay) object.SetActive(false);
  }
  // It is enough to look at the lane whose turn it is: lanes start in turn and labels are equally
  // fast, so this one is the first to be free again.
  if (mWaiting.empty() || gClock.seconds < mNext || mLines[mLane].GetGameObject()->IsActive()) return;
  mNext = gClock.seconds + kPause;
  Send(mLines[mLane], mLane);
  mLane = (mLane + 1) % kLanes;
}
void BarrageUILogic::Send(Line& line, int lane) {
  line.mText->text = OnOneLine(mWaiting[0]);
  mWaiting.erase(mWaiting.begin());
  line.GetGameObject()->position = {kHalfWay, -kLaneHeight * float(lane), 0};
  line.SetRootActive(true);
}
