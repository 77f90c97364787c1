// Explorations of the maritime centre: how well a team does, and what that earns.
#pragma once
#include "data/global/port/port_works.h"
#include "data/tables/meta_data.h"

class AWarship;
struct StdNPExplore;

namespace MaritimeHelper {
float CalcExploreDegree(const StdNPExplore& voyage, const List<Ref<AWarship>>& ships);   // what they add to it
// In all, with the centre's science: percent, within the voyage's bounds.
float FullDegree(const StdNPExplore& voyage, const List<Ref<AWarship>>& ships);
List<Ref<AWarship>> TeamOf(const StdNPExplore& voyage);   // under way, or being prepared; the friend's ship comes last
std::string DegreeText(float degree);                     // "64.5%", never rounded up

struct Finds {
  List<MaritimeAwardItem> usual, better;
};
Finds FindsAt(int awardGroup, int degree);
List<MaritimeAwardItem> GetMaritimeAccidentAward(int awardGroup);

int GetSupportPosCountWithLevel(int science);    // ships that can be lent
int GetNextSupportPosUnLockLevel(int science);   // the level that lets lend another one; 0: none does
bool IsOfAnEvent(const StdNPExplore& voyage);
bool GetActivityExploreIsOpen(const StdNPExplore& voyage);   // its event runs

Ref<AWarship> FriendsShip(std::uint32_t ship, std::uint32_t rank);   // as he has it
List<Ref<AWarship>> FreeShips();                                     // that aren't at sea, lent, or only on loan
}
