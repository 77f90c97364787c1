// Looks for fleets of a country by their name; three lists of ranges narrow what is found.
#pragma once
#include "ui/cells/DropDown.h"

namespace PROTO_SOCIAL_SLG_COUNTRY {
struct TRankRow;
}

class FleetSearch : public GUIGridCell {
 public:
  void Init() override;
  bool Finds(const PROTO_SOCIAL_SLG_COUNTRY::TRankRow& fleet) const;
  std::function<void()> onFind;   // another question

 private:
  using Range = std::pair<int, int>;   // both ends belong to it
  struct Choice {
    const char* caption;
    List<Range> ranges;
    int chosen = 0;   // 0: any, then those ranges
    bool Holds(int value) const;
  };
  void AddRanges();
  void ShowChoice(int which);
  void OnFind();

  enum { Place, Members, Contribution };
  Choice mChoices[3]{
      {"ID_StdSLGCountry_Details04", {}}, {"ID_StdSLGCountry_Details08", {}}, {"ID_StdSLGCountry_Details09", {}}};
  Slot<DropDown> mLists[3]{{this, "FindRank"}, {this, "FindHead"}, {this, "FindDegree"}};
  Child<InputField> mInput{this, "FindSocialFriendInput"};
  Click mFind{this, "FindButton", &FleetSearch::OnFind, "ID_Guild_Find"};
  std::string mName;   // a part of it
};
