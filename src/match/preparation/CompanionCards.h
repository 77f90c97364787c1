// Cards of whom or what a captain takes along: commanders, pets, devices. One of them can be chosen; nothing is sent.
//   Slot<CompanionCards> mPets{this, "Pets"};   mPets->Show(pets, chosen);   // fragment `CompanionCards`
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_MEMBER {
struct TMemberProp;
}
namespace PROTO_POKEMON {
struct TPokemonData;
}

struct Companion {
  std::uint32_t id = 0;
  std::string name, picture;
  std::string frame, grade, rank;   // sprites; no rank: it has none
  int level = 0;                    // 0: it has none
};
Companion CommanderCard(std::uint32_t id, int kind, int stage, int level);   // kind: of StdMemberProp
Companion CompanionFrom(const PROTO_MEMBER::TMemberProp& commander);
Companion CompanionFrom(const PROTO_POKEMON::TPokemonData& pet);

class CompanionCards : public GUIGridCell {
 public:
  void Show(const List<Companion>& all, std::uint32_t chosen);   // 0: none of them
  std::uint32_t Chosen() const { return mChosen; }

 private:
  struct Card : GUIGridCell {
    void OnClick() { Owner<CompanionCards>().Choose(mId); }
    std::uint32_t mId = 0;
    Click mTouch{this, ".", &Card::OnClick};
    Child<Sprite> mFrame{this, "Frame"}, mGrade{this, "Grade"}, mRank{this, "Rank"};
    Child<Texture> mPicture{this, "Picture"};
    Child<Label> mName{this, "Name"}, mLevel{this, "Level"};
    Node mMark{this, "Mark"};
  };
  void ShowCard(Card& card, int index);
  void Choose(std::uint32_t id);

  List<Companion> mAll;
  std::uint32_t mChosen = 0;
  GUIGrid<Card> mCards{this, "PreviewGrid", &CompanionCards::ShowCard, "Card"};
};
