// Where a festival's pass gains experience.
#include "data/global/activities/navigation.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/picture.h"
#include "tables/StdNavigation.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/screen.h"

// Lists the places where experience can be gained and leads to the one that is pressed.
// ReloadDatas makes a cell of each open row of StdNavigation, ordered by Rank, and leaves the
// activity's number in it. A press hands that number to JumpNavigation, which finds the matching
// button in the navigation data and follows its jump.
class ThemeWarorderJumpUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct JumpItem : GUIGridCell {
    void ClickJump() { Owner<ThemeWarorderJumpUILogic>().JumpNavigation(mActivity); }
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mTitle{this, "TaskJumpTitle"}, mDesc{this, "TaskJumpDesc"};
    Click mJump{this, "JumpBtn", &JumpItem::ClickJump, "ID_ThemeWarorder_GoTo"};
    int mActivity = 0;
  };
  void JumpNavigation(int activity);
  Child<Label> mTitle{this, "TitleName", "ID_ThemeWarorder_GetEnergy"};
  GUIGrid<JumpItem> mJumps{this, "JumpGrid", "JumpItem"};
  Click mCloseButton{this, "Close", &ThemeWarorderJumpUILogic::Close};
};
const TemplateOf<ThemeWarorderJumpUILogic> kTemplate{"ThemeWarorderJumpFrame"};

void ThemeWarorderJumpUILogic::ReloadDatas() {
  const auto places =
      SortedBy(&StdNavigation::Rank, RowsWhere<StdNavigation>([](auto& row) { return row.IsOpen >= 1; }));
  mJumps.Fill(places.size(), [&](JumpItem& cell, int i) {
    const auto& place = *places[std::size_t(i)];
    // The column holds text; what can't be parsed becomes 0.
    cell.mActivity = ParseOrZero<int>(place.JumpId);
    cell.mIcon->path = "Gui/Textures/" + place.Round1;
    // LoadingTime1 and unEnoughNotice serve as the keys of title and description here, whatever
    // their names suggest.
    cell.mTitle->text = Localise(ToText(place.LoadingTime1));
    cell.mDesc->text = Localise(ToText(place.unEnoughNotice));
  });
}
void ThemeWarorderJumpUILogic::JumpNavigation(int activity) {
  // Closes before the jump, so that the next page doesn't open on top of this one. If no button
  // has the activity, closing is all that happens.
  Close();
  for (const auto& button : GetActivityNavigationData().ButtonList)
    if (button.ActivityID == activity) return void(QuickUI::ShowQuickUI(button.JumpTo));
}
