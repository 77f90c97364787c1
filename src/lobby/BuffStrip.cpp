// Shows what helps the player now.
#include "lobby/BuffStrip.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/text/server_time.h"
#include "data/global/player/buff_items.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Buff.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/limited_time.h"
#include "ui/framework/touch.h"

// Gathers the items whose buff row exists and whose end still lies ahead, and fills the grid with
// one cell for each. A cell keeps its row from Show, so that a later press can build the tip from
// that row and from the icon path already set. As the list is made anew on each call, an item
// leaves the strip at the first refresh after its end.
void BuffStrip::SetBuffInfo() {
  struct Running {
    int item;
    Row<StdItem_Buff> buff;
    float end;
  };
  List<Running> running;
  for (const auto& [id, record] : Datas<BuffItems>().GetManagerItemDic()) {
    const auto item = GetMetaData<StdItem_Stuff>(int(id));
    const auto buff = item ? GetMetaData<StdItem_Buff>(item->item_to_xxx_param1) : Row<StdItem_Buff>();
    // An item that ends exactly now is already left out.
    if (buff && record.time > GameTime()) running.push_back({int(id), buff, record.time});
  }
  mBuffGrid.Fill(running.size(),
                 [&](BuffItem& cell, int i) { cell.Show(running[i].item, running[i].buff, running[i].end); });
}

void BuffStrip::BuffItem::Init() { AddPressCallback(mRoot, {this, &BuffItem::OnPressBuffItem}); }

void BuffStrip::BuffItem::Show(int itemId, Row<StdItem_Buff> buff, float endTime) {
  mBuffItem = buff;
  mRoot->name = std::to_string(itemId);
  mBuffSprite->path = PathManager::GetBuffIconPath(buff->itembuff_icon);
  mBuffCD->text = LimitedTimeLeft(endTime);
}

void BuffStrip::BuffItem::OnPressBuffItem(SceneObject&, bool isPressed) {
  // The release arrives here too and takes the tip away, as does a press on a cell without a row.
  if (!isPressed || !mBuffItem) return HideTip();
  TipData tip;
  tip.mcfgID = mBuffItem->id;
  tip.mType = Tip_Auto;
  tip.mSize = 70;
  tip.Tex = mBuffSprite->path;
  tip.Name = Format("[ffff00]{0}[-]", ToText(mBuffItem->itembuff_name));
  tip.Desc = ToText(mBuffItem->itembuff_desc);
  ShowTip(tip, mRoot);
}
