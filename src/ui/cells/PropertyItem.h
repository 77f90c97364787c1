// One property of a ship, a weapon or a paint: its name, its value, and how it grows or differs.
//   GUIGrid<PropertyItem> mPropertys{this, "Propertys", "PropertyItem"};   then   cell.Init(*detail, next, …);
// Fragment `GrowthRow`. A template leaves out what it doesn't show.
#pragma once
#include "engine/widgets/label.h"
#include "ui/framework/gui_grid.h"

struct PropDetail;

class PropertyItem : public GUIGridCell {
 public:
  void Init() override;
  void Init(const PropDetail& detail);   // and what is added to it
  // Marked in gold where it differs from the other one.
  void InitComparison(const PropDetail& detail1, const Ref<PropDetail>& detail2, bool bComparison);
  // And what the next rank, or another item, makes of it: +12 in green; with ChangeColor also what gets worse, in red.
  // Sign -1: how it differs from the other one.
  void Init(const PropDetail& detail, const Ref<PropDetail>& nextDetail, int sign, bool changeColor, bool showAddValue);
  void InitBonus(const PropDetail& detail);   // of a paint: +12, always green

  void PlayAnimation(int type);   // 1: the blue mark, if it has grown; any other: the orange one
  void StopAnimation();
  bool GetEffectActive() const;
  void UpdateEffectActive(bool active);   // rows that scroll out of view hide their marks
  glm::vec3 GetEffectPos() const;

 private:
  float ShowValue(const PropDetail& property);
  void ShowGrowth(float difference, int property, bool showsLoss);

  Child<Label> mName{this, "PropertyLabel"}, mValue{this, "ValueLabel?"}, mAddValue{this, "AddValueLabel?"};
  Node mValueBg{this, "Bg?"}, mValueAnimation{this, "Bg/Animation?"}, mAddValueBg{this, "AddBg?"};
  Node mLanSeOb{this, "LanSe?"}, mChengSeOb{this, "ChengSe?"};
  Node mBlueEffect{this, "LanSe/YRLA_fx_ui_peijianjinjie_jindu_lanse?"};
  Node mOrangeEffect{this, "YRLA_fx_ui_peijianjinjie_jindu_chengse?"};
};
