// The pages of the gallery, and how one leads to the next.
#pragma once
#include "ui/cells/Common2023Item.h"
#include "ui/cells/Common2025UIShip.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/ShipFlage.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"
#include "ui/notices/InviteNotice.h"

// They are filled as soon as they are bound, so that uicheck sees them full.
class GalleryPage : public Screen {
 public:
  // Runs for every page below, as none of them overrides it again; what differs from page to page
  // belongs in FillSamples.
  void LoadResource() override;

 protected:
  // Empty rather than pure, so that a page with nothing to fill, such as GalleryControls, can do
  // without it.
  virtual void FillSamples() {}

 private:
  void OnNext();
  // Bound here once, by the names of the buttons; the derived pages inherit both and declare
  // neither.
  Click mBack{this, "BackButton", &GalleryPage::OnClose}, mNext{this, "NextButton", &GalleryPage::OnNext};
};

class GalleryControls : public GalleryPage {};

class GalleryCards : public GalleryPage {
  void FillSamples() override;
  Slot<InviteNotice> mInvitation{this, "Invitation"};
};

class GalleryItems : public GalleryPage {
  void FillSamples() override;
  // The type of a grid's cells is fixed when it is declared, so each of the four kinds of item
  // needs a grid of its own.
  GUIGrid<SimpleItemBase> mOlder{this, "Older"};
  GUIGrid<NewSimpleItemBase> mNewer{this, "Newer"};
  GUIGrid<Common2023Item> mRich{this, "Rich"};
  GUIGrid<Common2025Item> mLean{this, "Lean"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "Money"};
  Slot<NewPlayerGoldDimaondUI> mStrip{this, "Strip"};
};

class GalleryShips : public GalleryPage {
  void FillSamples() override;
  GUIGrid<Common2025UIShip> mCards{this, "Cards"};
  GUIGrid<Common2025UILotteryShip> mDrawn{this, "Drawn"};
  GUIGrid<Common2025UIPrefabShipInfo> mPlates{this, "Plates"};
  Slot<ShipFlage> mTags{this, "Tags"};
};

class GalleryIcons : public GalleryPage {
  void FillSamples() override;
  struct IconCell : GUIGridCell {
    Child<Texture> mIcon{this, "Icon"};   // a sprite of that name may be a face
    Child<Label> mName{this, "Name"};
  };
  GUIGrid<IconCell> mIcons{this, "Icons"};
};

class GalleryDialogs : public GalleryPage {
  void FillSamples() override;
  // The click is bound to the cell, not to the page. OnClick takes no argument, so which opener
  // was pressed has to follow from the cell itself.
  struct Opener : GUIGridCell {
    void OnClick();
    Click mButton{this, "Button", &Opener::OnClick};
  };
  GUIGrid<Opener> mOpeners{this, "Openers"};
};
