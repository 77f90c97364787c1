// Where the things come from that an entry of the adviser takes, with a way to each place.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/lists/TagUI.h"

struct StdAdviserStrongSource;

enum class SourcesOf { Things, Materials };   // materials have a list for each colour

class AdviserPnlGotoInfo : public GUIGridCell {
 public:
  void Show(SourcesOf what, int sources);   // a Group of StdAdviserStrongSource

 private:
  enum Frame { Recommended = 1, RecommendedWords = 11, Words };   // words lead nowhere; all others: plain
  struct ItemData {
    int bg = 0, jumpId = 0;   // bg: a Frame
    std::string icon, des, jumpTips;
  };
  struct Item : GUIGridCell {
    void UpdateInfo(const ItemData& data);
    void OnClick();
    Child<Sprite> mGround{this, "SprBG"}, mIcon{this, "SprIcon"};
    Child<Label> mName{this, "LblName"}, mRecommendLabel{this, "LblRecommend", "ID_TuiJianMiaoShuZi"};
    Node mRecommend{this, "SprRecommend"};
    Click mTouch{this, ".", &Item::OnClick};
    ItemData mData;
  };
  static List<ItemData> ItemsOf(const Row<StdAdviserStrongSource>& source);
  void OnBtnQuanlityClick(int index);
  void ShowItems();
  void OnBtnCloseClick() { SetRootActive(false); }

  Child<Label> mTitle{this, "LblTitle", "ID_Adviser_PnlGetResTitle"},
      mTips{this, "LblTips", "ID_StdStrong_laiyuantishi"};
  TagUI<LabelledTag> mColours{this, "GridGerResBtns", &AdviserPnlGotoInfo::OnBtnQuanlityClick};
  GUIGrid<Item> mItems{this, "GridJump"};
  Click mClose{this, "BtnGotoClose", &AdviserPnlGotoInfo::OnBtnCloseClick};
  List<Row<StdAdviserStrongSource>> mSources;   // one for each colour that can be chosen
  Row<StdAdviserStrongSource> mFirst;           // it says with which of them a group begins
};
