// The six countries of the world map: what those who govern them, their fleets and their people share.
#pragma once
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TCountryInfo>>& AllCountries(Room& room);           // they are founded with this
Ref<PROTO_SOCIAL_SLG_COUNTRY::TCountryInfo> CountryBy(Room& room, std::uint32_t id);   // none: there is no such one
List<std::uint32_t> PostsOf(Room& captain);                                            // StdSLGCountryJob
bool MayInCountry(Room& captain, int action);   // by them: StdSLGCountryJobAction

// Her fleets, the one that has given most first: Value is its id, and how much.
List<Ref<PROTO_SOCIAL_SLG_COUNTRY::TRankRow>>& FleetsOf(Room& room, std::uint32_t country);
std::uint32_t GivenAt(std::uint32_t place);                                   // in a week, by those whom nobody plays
void GrantPolicies(Room& room, std::uint32_t country, std::uint32_t place);   // country_sciences.cpp

// country_weeks.cpp
void CountForCountry(Room& captain, std::uint32_t merit);   // she and his fleet rise by it
std::int64_t EndOfCountriesWeek(Room& room);                // their places bring prizes then
}
