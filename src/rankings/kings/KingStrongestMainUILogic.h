// The strongest of the ladder, alone and in teams, and those to whom the others gave most flowers.
#pragma once
#include <map>

#include "rankings/kings/king_boxes.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TagUI.h"

// Holds the rankings' pages and the boxes opened from them. The family tag picks a set of lists,
// the list tag one of them, and ReloadDatas shows its page. Details lead on to choosing a ship or
// editing a saying, each of which closes the details first.
class KingStrongestMainUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void ShowDetails(const Ref<RankRow>& king);
  void ChooseShip(const King& king);
  void EditSaying(const King& king);

 private:
  struct Tag : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"};
  };
  void OnFamily(int) {
    // The other family may have fewer lists, so the old index must not reach ReloadDatas.
    mLists.SetCurTagIndex(0);
    ReloadDatas();
  }
  void OnList(int) { ReloadDatas(); }
  void OnClickKingLadderShop();

  Click mClose{this, "CloseButton", &KingStrongestMainUILogic::Close};
  Click mShop{this, "KingLadderShop", &KingStrongestMainUILogic::OnClickKingLadderShop, "ID_KingLadderShop"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<Tag> mFamilies{this, "FamilyGrid", &KingStrongestMainUILogic::OnFamily, "Tag"};
  // Hidden when the family has a single list.
  Node mListBar{this, "DoubleRank"};
  TagUI<Tag> mLists{this, "ListGrid", &KingStrongestMainUILogic::OnList, "Tag"};
  Node mPagesRoot{this, "Pages"};
  Part<KingDetailsBoxUILogic> mDetails{this, "DetailsBox"};
  Part<KingSelectShipUILogic> mSelectShip{this, "SelectShip"};
  Part<KingUpdateSayingUILogic> mSaying{this, "SayingPanel"};
  // Keyed by the list's address, so the lists must outlive this screen.
  std::map<const RankList*, std::unique_ptr<KingRankLogic>> mPages;
  // Not owned: points into mPages.
  KingRankLogic* mShown = nullptr;
};
