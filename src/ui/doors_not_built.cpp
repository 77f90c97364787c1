// Doors to screens that aren't built yet. Who builds one defines its door beside it and deletes it here.
#include "ui/common/toasts.h"
#include "ui/doors.h"

void StartTutorialBattle() { NOT_BUILT_YET("the tutorial battle"); }
void DoGuidTask(int id) { NOT_BUILT_YET(Format("guide task {0}", id)); }
void StartWorldMap() { NOT_BUILT_YET("the world map"); }
void UpdateGuildRedPoints() { NOT_BUILT_YET("the guild's red points"); }
int WebShopGoodsLeft(int goodsId) { return NOT_BUILT_YET(Format("web shop goods {0}", goodsId)), -1; }
void BuyWebShopGoods(int goodsId, int) { NOT_BUILT_YET(Format("buying web shop goods {0}", goodsId)); }
