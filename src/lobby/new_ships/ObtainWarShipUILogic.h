// New ships come one after another: a cutscene for the best, then each at the quay with what there is to know of her.
#pragma once
#include "core/callback.h"
#include "lobby/new_ships/timelines.h"
#include "ui/cells/Common2025UIShip.h"
#include "ui/common/OneByOne.h"

struct PropDetail;

// What stands beside a ship at the quay.
class ObtainWarShipShowUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // CommonShipConvertItemData
  void OnClose() override;

 private:
  Slot<Common2025UIPrefabShipInfo> mPlate{this, "Plate"};
  Child<Label> mItemCount{this, "ItemCountLabel"};
  GUIGrid<Common2025Item> mItems{this, "ItemGrid"};
};

class ObtainWarShipUILogic : public OneByOne<Screen> {
 public:
  enum ObtainSource { Nomal, Choujiang };   // Choujiang: a draw, which has a cutscene of its own
  using Ships = List<CommonShipConvertItemData>;

  // Brings the best one to the front of the caller's list too. With `isSkipAnimation` only those that get a cutscene
  // are left. False when nothing is shown: then `func` has run already.
  static bool Show(Ships& ships, ObtainSource source, Callback func, bool isSkipAnimation);
  static Ships FilterLimitShip(const Ships& ships);   // those that get a cutscene

  ObtainWarShipUILogic();
  ~ObtainWarShipUILogic() override;
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // a Reveal
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  void OnClose() override;

  void ShowShipInfo(int index);   // 1, 3, 5: a panel fades in; 2, 4, 6: it fades out
  void PlayWhite();
  void PlayBlack();

 private:
  struct Reveal {
    Ships ships;
    ObtainSource source;
    Callback then;
    bool skips;
  };
  enum ObtainState { invalid, TimelineChoujiang, TimelineShowShip, TimelineEnterWater, ShowShipModel };
  struct ShipWeaponDesc : GUIGridCell {
    Child<Label> mShipWeaponName{this, "ShipWeaponName"}, mShipWeaponCount{this, "ShipWeaponCount"};
  };
  struct WarshipProperty : GUIGridCell {
    void UpdatePropertyOther(const PropDetail& property);
    Child<Label> mPropertyLabel{this, "PropertyLabel"}, mValueLabel{this, "ValueLabel"};
  };

  void InitDatas(const Reveal& reveal);
  void StartPlay();
  void Play(TimelineSwitcher::shipTimeline type, ObtainState state);
  void NextStep1();   // the next ship
  void NextStep2();   // she is launched
  void NextStep3();   // she lies at the quay
  void UpdateNextStep();
  void UpdateSkipButton();
  void UpdateShipDefaultInfo(const StdWarship& ship);
  void ShowWeapons(const StdWarship& ship);
  void ShowProperties();
  void HideShipInfo();
  void CloseShipShow();
  void OnSignal(const std::string& cue);
  void OnClickNext();
  void OnClickBG();

  Click mbtnJamp{this, "btnJamp", &ObtainWarShipUILogic::OnClose, "ID_ObtainWarshipJampButton"};
  Click mbtnNext{this, "btnNext", &ObtainWarShipUILogic::OnClickNext, "ID_ObtainWarshipNextButton"};
  Click mBg{this, "BG", &ObtainWarShipUILogic::OnClickBG};
  Node mBlack{this, "Black?"}, mShipInfos[3]{{this, "ShipInfo1?"}, {this, "ShipInfo2?"}, {this, "ShipInfo3?"}};
  Child<Label> mShipTypeLabel{this, "ShipTypeLabel?", "ID_TypeofWarships"}, mShipType{this, "ShipType?"};
  Child<Label> mShipNameLabel{this, "ShipNameLabel?", "ID_WarshipName"}, mShipName{this, "ShipName?"};
  Child<Label> mShipFeatureLabel{this, "ShipFeatureLabel?", "ID_WarshipFeature"}, mShipFeature{this, "ShipFeature?"};
  Child<Label> mShipWeaponLabel{this, "ShipWeaponLabel?", "ID_ObtainWarshipWeaponInfo"};
  Child<Label> mShipInfoLabels[3]{{this, "ShipInfoLabel1?"}, {this, "ShipInfoLabel2?"}, {this, "ShipInfoLabel3?"}};
  GUIGrid<ShipWeaponDesc> mWeaponGrid{this, "WeaponGrid", "ShipWeapon"};
  GUIGrid<WarshipProperty> mPropertyGrid{this, "PropertyGrid", "Property"};
  Page<ObtainWarShipShowUILogic> mShipShow{this, "CenterAnchor"};
  WhileShown mSignals{this, &ObtainWarShipUILogic::OnSignal, TimelineSwitcher::OnSignal};

  ObtainState mObtainState = invalid;
  ObtainSource mObtainSource = Nomal;
  Ships mCacheShips;   // still to be shown, the current one first until she lies at the quay
  std::size_t mShipCount = 0;
  Ref<AWarship> CurwarShipInfo;
  Callback func;
  bool isSkipAnimation = false;
  double LastClickBgTime = 0;
  bool jampShowOrHide = false;   // a touch has brought the skip button into view
};
