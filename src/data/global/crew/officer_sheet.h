// What screens say of a support officer: whom the player has and whom he may have, by their rows in the rules.
#pragma once
#include "data/global/crew/support_officers.h"

struct StdSupportOfficerIntimacy;
struct StdSupportOfficerLvUP;

inline namespace GlobalDatas {
List<Row<StdSupportOfficer>> ShownOfficers();                          // by rank
List<Row<StdSupportOfficer>> OfficersFor(int shipType);                // the player's first; 0: of every type
bool HelpsType(const Row<StdSupportOfficer>& officer, int shipType);   // EWarShipType
std::string HelpedTypes(const Row<StdSupportOfficer>& officer);        // their names; empty: he helps them all
std::string NameOfOfficer(const Row<StdSupportOfficer>& officer);      // that the player gave him, else his own
Row<StdSupportOfficerStarUP> StarsOf(const Row<StdSupportOfficer>& officer);

// Something that he adds. What is no single property has a text instead.
struct OfficerLine {
  enum Kind { Growth, Intimacy, Skin } kind = Growth;
  std::string name, value, text;
  int level = 0;
  int unlocksAt = 0;                  // this much intimacy; 0: it counts already
  Row<StdSupportOfficerLvUP> row{};   // of one that grows
};
List<OfficerLine> LinesOf(const Row<StdSupportOfficer>& officer, bool isPreview);   // preview: at the highest level

constexpr int kLastOfficerStar = 6;
int HighestLevel(const Row<StdSupportOfficerLvUP>& property);
int ValueAtLevel(const Row<StdSupportOfficerLvUP>& property, int level);   // level 0 gives nothing

// Each step of his intimacy unlocks something.
struct OfficerIntimacy {
  enum Unlocks { Story = 1, Property, Item };
  int points = 0;
  List<Row<StdSupportOfficerIntimacy>> steps;
  Row<StdSupportOfficerIntimacy> Next() const;   // none: he can't come any closer
  int Highest() const;
};
OfficerIntimacy IntimacyOf(const Row<StdSupportOfficer>& officer);
}
