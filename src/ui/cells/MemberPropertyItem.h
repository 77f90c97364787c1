// A line of what somebody of the crew gives to his ship; what he can't do yet is grey, with the level or the stage that
// it takes. Fragment `CrewGain`.
//   GUIGrid<MemberPropertyItem> mGains{this, "PropertyGrid", "PropertyItem"};
//   MemberPropertyManager::GetPropertyText(…);
#pragma once
#include "engine/widgets/label.h"
#include "ui/framework/gui_grid.h"

struct MemberProperty;
namespace PROTO_MEMBER {
struct TMemberProp;
}

class MemberPropertyItem : public GUIGridCell {
 public:
  enum E_Style { Style1, Style2 };   // by the colours of their values
  struct Standing {                  // of whom it is judged by
    int stage = 0, level = 0, rank = 0;
  };
  void ReloadDatas(const MemberProperty& property, const Standing& who, E_Style style = Style1);

 private:
  void ReloadBuff(const MemberProperty& buff, const Standing& who, E_Style style);
  void ReloadProperty(const MemberProperty& property, const Standing& who, E_Style style);

  Child<Label> mPropertyLabel{this, "PropertyLabel"}, mLevelLabel{this, "LevelLabel?"};
  Node mBreachSprite{this, "BreachSprite?"};
};

namespace MemberPropertyManager {
using Rows = GUIGrid<MemberPropertyItem>;
// What he gives by his level; false: only what counts now.
void GetPropertyText(const PROTO_MEMBER::TMemberProp& info, Rows& rows, MemberPropertyItem::E_Style style,
                     bool isShowAllProperty = true);
// And by his stage, after so many breakthroughs.
void GetBuffText(const PROTO_MEMBER::TMemberProp& info, Rows& rows, MemberPropertyItem::E_Style style,
                 std::uint32_t pormote_rank);
}
