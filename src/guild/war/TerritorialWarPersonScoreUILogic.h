// What each member of the fleet has won in the war, the best first.
#pragma once
#include "handlers/matches/clan_wars.h"
#include "ui/common/PopUp.h"

namespace PROTO_CLIENT_FLEET {
// A declaration is enough for the list of Refs below; fields are read only in the .cpp.
struct TMember;
}

// Keeps its own sorted list between reloads, because cells are filled by row number and not from
// the guild data directly.
class TerritorialWarPersonScoreUILogic : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  struct Person : GUIGridCell {
    Child<Label> mName{this, "Name"}, mPost{this, "ItemPos"}, mRank{this, "ItemTitle"}, mScore{this, "ItemScore"};
    Node mGround{this, "Bg"};
  };
  // The row must be a valid index into mMembers, which holds as long as the grid was filled with
  // its size.
  void ShowPerson(Person& cell, int row);

  Child<Label> mTitle{this, "TitleLabel", "ID_Territorial_PersonScore_Desc"},
      mHeads[4]{{this, "GuildMember", "ID_Guild_GuildMember"},
                {this, "Title", "ID_Rank_PlayerRankName"},
                {this, "Position", "ID_Guild_Job"},
                {this, "Score", "ID_Rank_Score"}};
  GUIGrid<Person> mPersons{this, "Grid", &TerritorialWarPersonScoreUILogic::ShowPerson, "Item"};
  Click mClose{this, "RewardCloseButton", &TerritorialWarPersonScoreUILogic::OnClose};
  // A new score can change the order, so the whole list is sorted again and not just one cell
  // updated.
  WhileShown mNews{this, &TerritorialWarPersonScoreUILogic::ReloadDatas, OnDelegateOnReceiveClanWarUpdateScore};
  // Change it only together with a refill of mPersons, or rows and members no longer match.
  List<Ref<PROTO_CLIENT_FLEET::TMember>> mMembers;
};
