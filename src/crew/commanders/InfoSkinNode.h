// A commander's skins: a touch tries one on; those that the player has can be worn.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

// Declares the grid of skins and its cells, each with a nested grid of property lines. The node
// owns the selection as an id, and the cells merely show it. RefreshData must come before the
// skins can be asked for, since they are looked up by the stored commander.
struct StdMemberSkin;
namespace PROTO_MEMBER {
struct TMemberProp;
}

class InfoSkinNode : public GUIGridCell {
 public:
  void RefreshData(const Ref<PROTO_MEMBER::TMemberProp>& commander);
  bool IsShowButton() const;   // there are skins for him
  // Stores the id and moves the mark; an id that no cell has leaves none marked.
  void SetSelectedSkin(std::uint32_t skinId);
  std::uint32_t SelectedSkinId() const { return mSelectedSkinId; }

 private:
  struct SkinMemberCell : GUIGridCell {
    struct Line : GUIGridCell {
      Child<Label> mText{this, "."};
    };
    void Refresh(const StdMemberSkin& skin);
    void RefreshProp(const StdMemberSkin& skin);
    void OnClickCell();

    Node mCoverSprite{this, "CoverSprite"}, mSelected{this, "Selected"};
    Child<Texture> mSkinIcon{this, "SkinIcon"};
    Child<Label> mSkinName{this, "SkinName"};
    GUIGrid<Line> mProperties{this, "PropertyTable", "property"};
    Click mClick{this, ".", &SkinMemberCell::OnClickCell};
    // Taken from the row in Refresh; the click and the mark both go by it.
    std::uint32_t mSkinId = 0;
  };
  List<Row<StdMemberSkin>> Skins() const;

  GUIGrid<SkinMemberCell> mSkinMemberGrid{this, "SkinGrid"};
  Ref<PROTO_MEMBER::TMemberProp> mCommander;
  std::uint32_t mSelectedSkinId = 0;   // 0: none
};
