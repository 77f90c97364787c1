// Ships as cards: in lists, as what a draw has won, and as a plate over a ship in the scene. A touch opens the ship's
// own screen. Fragments `ShipCard2025`, `LotteryShip` and `ShipPlate`.
#pragma once
#include "engine/widgets/tween.h"
#include "engine/world/particle_effect.h"
#include "ui/cells/Common2023Item.h"

class AWarship;
struct StdWarship;

struct CommonShipConvertItemData {   // a ship that a draw gave
  int ShipId = 0;
  std::uint32_t Param = 0;   // 1: she was at her highest already, and became something else
  List<Common2023ItemData> Items;
};

class Common2025UIShip : public GUIGridCell {
 public:
  static std::unique_ptr<Common2025UIShip> Create(MemberOwner& owner, SceneObject& parent, float scale);
  void Init() override;
  void InitData(std::function<void(int shipId)> action) { func = std::move(action); }   // before her screen opens
  void SetShip(int id) { shipId = id, RefreshData(); }
  void RefreshData();
  void RefreshData(const Ref<AWarship>& warship);   // none: stays as it was
  void UpdateScore();

 private:
  void OnClick();
  void ShowHints(const AWarship& warship);

  Child<Sprite> sprQuality{this, "sprQuality"}, sprShipType{this, "sprShipType"}, sprStar{this, "sprStar"};
  Child<Sprite> sprPrefermentTips{this, "sprPrefermentTips"}, sprZoomTips{this, "sprZoomTips"};
  Child<Sprite> sprShipRevamp{this, "sprShipRevamp?"};
  Child<Label> lblName{this, "lblName"}, lblShipRevamp{this, "lblShipRevamp"}, lblScore{this, "lblScore"};
  Child<Label> lblScoreTips{this, "lblScoreTips?", "ID_collection_45_system"};
  Child<Texture> texShip{this, "texShip"};
  Node sprLock{this, "sprLock"}, ShipProgress{this, "ShipProgress"}, ShipScore{this, "ShipScore"},
      grdTips{this, "grdTips"};
  Node sprProgress[5]{{this, "sprProgress1"},
                      {this, "sprProgress2"},
                      {this, "sprProgress3"},
                      {this, "sprProgress4"},
                      {this, "sprProgress5"}};
  int shipId = 0;
  std::function<void(int)> func;
};

class Common2025UILotteryShip : public GUIGridCell {
 public:
  void Init() override;
  void RefreshData(const CommonShipConvertItemData& convert);
  void PlayEffects();   // for the best ones

 private:
  void OnClick();
  void ShowConversion(const AWarship& warship, const StdWarship& ship, const List<Common2023ItemData>& items);

  Child<Texture> texQuality{this, "texQuality"}, texShip{this, "texShip"}, texItemIcon{this, "texItemIcon"};
  Child<Sprite> sprShipType{this, "sprShipType"};
  Child<Label> lblName{this, "lblName"}, lblNew{this, "lblNew", "ID_Sundrel_Dajunxu_15"};
  Child<Label> lblConverMax{this, "lblConverMax", "ID_Sundrel_Dajunxu_16"}, lblPermitUpZoom{this, "lblPermitUpZoom"};
  Child<Label> lblItemNum{this, "lblItemNum"};
  Child<ParticleEffect> mEffect{this, "YRLA_fx_ui_LotteryShipRewardShowFrame_teshuka?"};
  int shipID = 0;
};

// Her quality in a word and a sign.
class CommonShipQualify : public GUIGridCell {
 public:
  void Refresh(Row<StdWarship> ship);

 private:
  Child<Sprite> sprShipQuality{this, "sprShipQuality?"};
  Child<Label> lblShipQuality{this, "lblShipQuality?"}, lblShipAdvancedQuality{this, "lblShipAdvancedQuality?"};
};

class Common2025UIPrefabShipInfo : public GUIGridCell {
 public:
  static std::unique_ptr<Common2025UIPrefabShipInfo> Create(MemberOwner& owner, SceneObject& parent);
  void Init() override;
  void Refresh(int shipId, glm::vec3 position,
               int mode);                                       // mode 1, 2: two grounds; any other keeps what it has
  void SetShowQuickUI(bool show) { btnShow.SetActive(show); }   // whether a touch leads to her screen
  void SetActive(bool active) { SetRootActive(active); }
  void AddCommonTweenAlpha();
  void PlayTweenAlpha(float startDelay, float duration);   // fades in

 private:
  void OnClick();
  Slot<CommonShipQualify> mQualify{this, "."};
  Child<Sprite> sprShipType{this, "sprShipType"}, sprPointTo{this, "sprPointTo?"}, sprBGQuality{this, "sprBGQuality?"};
  Child<Label> lblShipName{this, "lblShipName"};
  Node btnShow{this, "btnShow?"};
  Weak<TweenAlpha> tweenAlpha;
  int shipId = 0;
};
