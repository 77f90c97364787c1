// The home port's buildings and works, which several answers begin and end.
#pragma once
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
using PortWork = PROTO_NAVALPORTBUILDING::NPWorkData;

std::uint32_t PortLevel(Room& room, std::uint32_t building);                        // 0: not there
std::uint32_t PortEffect(Room& room, std::uint32_t kind, std::uint32_t building);   // ten-thousandths, or pieces
List<Ref<PortWork>>& PortWorks(Room& room);
bool HasFactoryPlace(Room& room);   // false: he was offered another place
void BeginWork(Room& room, PortWork work, std::int64_t seconds);
void RefuseArsenal(Room& room, std::uint32_t error);
void RefuseShipyard(Room& room, std::uint32_t error);
void RemoveWork(Room& room, const Ref<PortWork>& work);
Ref<PortWork> PortWorkOf(Room& room, const Text& id);
Ref<PortWork> FinishedWork(Room& room, const Text& id);   // none: there is no such one, or it still runs

void DressBuilding(Room& room, std::uint32_t building, std::uint32_t skin);   // 0: none

void TellEffects(Room& room);   // what levels, science and good spirits bring, after one of them has changed
void TellAcademy(Room& room);   // academy.cpp: what they add to recruitments and trainings

// port_tasks.cpp: what the port's tasks count; `building` is where it happens, and 0 anywhere
enum class PortDeed {
  Made = 2205,
  Collected,
  Recruited,
  Trained,
  Sailed,
  Visited,
  Liked,
  Dressed = 2213,
  Hurried,
  BrokeThrough
};
void DidAtPort(Room& room, PortDeed deed, std::uint32_t building = 0, std::uint32_t count = 1);

// spirits.cpp: StdNPRewardBuff
void AddSpirits(Room& room, PROTO_NAVALPORTBUILDING::TSM_NP_EFFECT_LIST& effects);
void CheerByHarvest(Room& room);   // now and then
void CheerByVisit(Room& room, const Text& name, const std::string& role);
List<Ref<PROTO_NAVALPORTBUILDING::NPRewardBuffData>> SpiritsAt(Room& room, const std::string& role);

// port_news.cpp: what is written down, as StdNPMassage words it
enum class PortNews : std::uint32_t {
  Opened = 1001,
  Built,
  Researched,
  MadeMore,
  Made,
  Collected,
  Spirit,
  Liked,
  SpiritOfVisit,
  Recruited,
  CrewTrained = 1012,
  CommanderTrained,
  Retired = 1016,
  Voyage,
  Surprise,
  ShipRaised,
  LookOver,
  WeaponRaised
};
void Write(Room& room, PortNews kind, const List<std::string>& words, const std::string& role = "");   // who liked it
template <class... Words>
void Report(Room& room, PortNews kind, const Words&... words) {
  Write(room, kind, {ToText(words)...});
}
}
