// Saved sets of a star map's cards: `OpenByName("StarSaveProjectUILogic", mapId)`.
#pragma once
#include "data/global/ships/star_cards.h"
#include "handlers/ships/star_maps.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/loadouts/SavedSets.h"

// Manages the saved card sets of one star map on top of SavedSets, which does the choosing and
// naming. The overrides supply the sets and send the requests; the Receive methods take the
// answers into mProjects. ShowContents finds the cards of the chosen set, or those in the map now,
// and gives them to two groups, which draw the gains of one kind each.
class StarSaveProjectUILogic : public SavedSets {
 public:
  // Only the captions for adding and saving differ; the base keeps its own for the rest.
  StarSaveProjectUILogic() : SavedSets({.add = "ID_StarCardSave_Add", .save = "ID_StarCardSave_Save"}) {}
  void OnOpen(const Any& param) override;   // the map's id
  void ShowUI(const Any& param) override;

 protected:
  List<Set> Sets() const override;
  void ShowContents(std::int64_t id) override;
  void Create(const std::string& name) override;
  void Save(const Set& set) override;
  void Apply(std::uint32_t id) override;
  void Remove(std::uint32_t id) override;
  void Rename(std::uint32_t id, const std::string& name) override;

 private:
  // One gain: its text, and an icon if it has a suit.
  struct Gain : GUIGridCell {
    Child<Label> mName{this, "lblName"};
    Child<Sprite> mSuit{this, "sprSuitIcon"};
  };
  struct Group : GUIGridCell {   // what cards of one kind give
    // `places` is just the number after the slash in the title; it limits nothing.
    void Show(const StarCards& cards, int kind, const char* title, int places);
    Child<Label> mTitle{this, "lblStarDesc"};
    GUIGrid<Gain> mGains{this, "listGrdStarDesc", "prefabStarDesc"};
  };
  // Replaces the sets, and after a creation also chooses the worn one.
  void ReceiveProjectList(const PROTO_STARMAP::TSM_STARMAP_PROJECT_LIST& msg);
  void ReceiveProjectUpdate(const PROTO_STARMAP::TSM_STARMAP_PROJECT_UPDATE& msg);
  void ReceiveProjectRemove(const PROTO_STARMAP::TSM_STARMAP_PROJECT_REMOVE& msg);
  void ReceiveProjectChangeName(const PROTO_STARMAP::TSM_STARMAP_PROJECT_CHANGE_NAME& msg);

  // mCardErr shows when a saved set names cards that can't be found.
  Child<Label> mStarMap{this, "lblStarMap"}, mCardErr{this, "lblCardErr", "ID_StarCardSave_LackErr"};
  Slot<Group> mAuxiliary{this, "Sup"}, mScattered{this, "Scatt"};
  WhileShown mLists{this, &StarSaveProjectUILogic::ReceiveProjectList, OnDelegateReceiveSTARMAP_PROJECT_LIST};
  WhileShown mUpdates{this, &StarSaveProjectUILogic::ReceiveProjectUpdate, OnDelegateReceiveSTARMAP_PROJECT_UPDATE};
  WhileShown mRemovals{this, &StarSaveProjectUILogic::ReceiveProjectRemove, OnDelegateReceiveSTARMAP_PROJECT_REMOVE};
  WhileShown mNames{this, &StarSaveProjectUILogic::ReceiveProjectChangeName,
                    OnDelegateReceiveSTARMAP_PROJECT_CHANGE_NAME};

  // The answers are filtered by it; it stays when the screen is opened without an id.
  std::uint32_t mStarAtlasId = 0;
  bool isAppend = false;   // the next list has a new one, which is worn
  // Sets of this map alone, emptied by OnOpen until the list arrives.
  List<Ref<PROTO_STARMAP::TStarMapProject>> mProjects;
};
