// Each list offers what goes with the rest.
#include "match/rooms/RoomChoices.h"

#include "data/global/matches/room_kinds.h"
#include "tables/StdGlobalRoom.h"

// Links the four drop-downs to the callbacks of the owner. A list reports only an index, which is
// looked up in the same choices for mKind that Show has listed, so Show has to run before a choice
// can be made. Nothing is changed here: the owner gets the new kind or size and calls Show again.
void RoomChoices::Init() {
  const auto may = [this] { return !mayChange || mayChange(); };
  for (int wish = 0; wish < 3; ++wish) {
    mWishes[wish]->mayOpen = may;
    mWishes[wish]->onChosen = [this, wish](int choice) { OnWish(wish, choice); };
  }
  mSizes->mayOpen = may;
  mSizes->onChosen = [this](int choice) { onSize(GetRoomSizes(*mKind)[choice]); };
}
void RoomChoices::OnWish(int wish, int choice) {
  const auto choices = GetRoomChoices(*mKind, RoomWish(wish));
  // When no kind fits the wish, the owner isn't told and the old one stays.
  if (const auto kind = GetRoomKindWith(*mKind, RoomWish(wish), choices[choice].value)) onKind(kind);
}

void RoomChoices::Show(const StdGlobalRoom& kind, int size) {
  mKind = FindMetaData<StdGlobalRoom>(kind.ID);
  for (int wish = 0; wish < 3; ++wish) {
    List<std::string> names;
    // Stays -1 when the kind's value isn't among the choices, and the list then shows "-".
    int chosen = -1;
    for (const auto& choice : GetRoomChoices(kind, RoomWish(wish))) {
      if (choice.value == ValueOf(kind, RoomWish(wish))) chosen = int(names.size());
      names.push_back(choice.name);
    }
    mWishes[wish]->Show(chosen < 0 ? "-" : names[chosen], names, chosen);
  }
  List<std::string> names;
  int chosen = -1;
  for (const int one : GetRoomSizes(kind)) {
    if (one == size) chosen = int(names.size());
    names.push_back(RoomSizeText(one, one));
  }
  mSizes->Show(RoomSizeText(size, size), names, chosen);
}
