// At the start of some battles the player chooses one of his training maps. Who doesn't gets the first one.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_ARENA_LOGIC {
struct TLaboratoryChartList;
}

class TrainingMapSelectUILogic : public Screen {
 public:
  void OnOpen(const Any& offer) override;   // TSM_LABORATORY_CHART_LIST
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override {}   // the server's answer closes it
  bool IsHidePreUI() const override { return false; }

 private:
  struct TrainingMapItem : GUIGridCell {
    void Init(const PROTO_ARENA_LOGIC::TLaboratoryChartList& map);
    Child<Label> mName{this, "Name"}, mRank{this, "Rank"}, mAbout{this, "SkillDes"}, mEffect{this, "Effect"},
        mBooks{this, "UseBooksNum"};
    Child<Texture> mPicture{this, "Picture"};
    struct Light : GUIGridCell {
      Child<Sprite> mSprite{this, "."};
    };
    GUIGrid<Light> mLights{this, "LightGrd", "Light"};   // a lit one for each book in its slots
    Click mUse{this, "UseButton", &TrainingMapItem::OnUseClick, "ID_TrainingMapBattleUse"};
    void OnUseClick() { Owner<TrainingMapSelectUILogic>().Choose(Index()); }
  };
  void Choose(int index);

  Child<Label> mNotice{this, "Notice", "ID_TrainingMapBattleNotice"}, mTime{this, "Time"};
  GUIGrid<TrainingMapItem> mItems{this, "MapGrid", "Item"};
  List<Ref<PROTO_ARENA_LOGIC::TLaboratoryChartList>> mMaps;
  int mWaitTime = 0;   // seconds that are left
  float mPassed = 0;   // of the next one
};
