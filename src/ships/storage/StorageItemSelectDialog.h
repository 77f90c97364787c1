// A box from which the player chooses: he ticks as many things as it gives, and gets them from each of his boxes. Also
// the gift of a lottery of paints. A screen with such a choice inside it declares
//   Part<StorageItemSelectDialog> mSelectDialog{this, "SelectItemDialog"};   fragment `ItemChoice`
// All others open SelectItemUILogic.
#pragma once
#include "data/tables/meta_data.h"
#include "handlers/items/items.h"
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"

struct StdPaintingShopBox;

class StorageItemSelectDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Show(int selectId, int goodId, int count);                  // the row of StdItem_Select, the box, and how many
  void Show(const Row<StdPaintingShopBox>& box, bool isPreLook);   // isPreLook: it can't be claimed yet
  void ReloadDatas() override;

 private:
  struct Choice {
    std::uint32_t itemId, count;
  };
  struct StorageItemSelectItem : ItemCell {
    StorageItemSelectItem();
    void Init() override;
    void Show(const Choice& choice, bool isTicked);

   private:
    void ShowKind();
    void OnSelect() { Owner<StorageItemSelectDialog>().Tick(Index()); }
    void OnPreview();
    Child<Sprite> mBG{this, "ItemBackground"}, mShipType{this, "ShipType"}, mButtonInfoSprite{this, "Info"};
    Node mExpSprite{this, "ExpSprite?"}, mGetLabel{this, "GetLabel?"};
    Child<Label> mShipTypeName{this, "ShipTypeName?"};
    Click mSelectButton{this, "SelectButton", &StorageItemSelectItem::OnSelect};
    Click mPreviewButton{this, "PreviewButton?", &StorageItemSelectItem::OnPreview};
  };

  void Show(const List<Choice>& choices, int most);
  void Tick(int index);
  void ShowCount();
  void OnClickOK();
  void OpenBoxes();
  void ClaimPaint();
  void OnChange(const StorageUpdataDate& change);

  Child<Label> mTitle{this, "UpTitle", "ID_StorageSelectGoosTitle"}, mSelectCount{this, "SelectNum"};
  GUIGrid<StorageItemSelectItem> mGrid{this, "RewardGrid", "RewardItem"};
  Click mOkButton{this, "OKButton", &StorageItemSelectDialog::OnClickOK};
  Click mCloseButton{this, "CloseSellButton", &StorageItemSelectDialog::Close};
  WhileShown mChanges{this, &StorageItemSelectDialog::OnChange, OnReceiveStorageUpdate};

  List<Choice> mChoices;
  List<int> mTicked;   // places in mChoices, oldest first
  int mSelectMax = 0, mGoodId = 0, mCount = 0;
  Row<StdPaintingShopBox> mPaintBox;         // none: boxes from the storage
  bool mCanClaim = true, mIsAsked = false;   // the server was asked to open boxes
};

// The same on a screen of its own.
class SelectItemUILogic : public StorageItemSelectDialog {
 public:
  static void Show(const StdItem_Stuff& box, int count);
};
