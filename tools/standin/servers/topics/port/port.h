// The home port's buildings and works, which several answers begin and end.
#pragma once
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
using PortWork = PROTO_NAVALPORTBUILDING::NPWorkData;

std::uint32_t PortLevel(Room& room, std::uint32_t building);                        // 0: not there
std::uint32_t PortEffect(Room& room, std::uint32_t kind, std::uint32_t building);   // ten-thousandths
List<Ref<PortWork>>& PortWorks(Room& room);
bool HasFactoryPlace(Room& room);   // false: he was offered another place
void BeginWork(Room& room, PortWork work, std::int64_t seconds);
void RefuseArsenal(Room& room, std::uint32_t error);
void RefuseShipyard(Room& room, std::uint32_t error);
void RemoveWork(Room& room, const Ref<PortWork>& work);
Ref<PortWork> PortWorkOf(Room& room, const Text& id);
Ref<PortWork> FinishedWork(Room& room, const Text& id);   // none: there is no such one, or it still runs

void DressBuilding(Room& room, std::uint32_t building, std::uint32_t skin);   // 0: none

// port_news.cpp: a kind of StdNPMassage, and what stands in its places; `role`: whoever liked it
void Report(Room& room, std::uint32_t kind, const List<std::string>& words, const std::string& role = "");
void TellAcademy(Room& room);   // academy.cpp: what levels and science add to recruitments and trainings
}
