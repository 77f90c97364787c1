// The systems of a great ship that can be worked on, and how far she is. A finished layer gives way to the next.
#pragma once
#include "data/global/ships/casting.h"
#include "engine/scene/routine.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/tween.h"
#include "ui/framework/screen.h"

class CastShipSystems : public GUIGridCell {
 public:
  void Show(const CastShipRecord& ship);   // a layer that fades goes first, unless the ship is another one
  void PlayCastShipXiaoShiSys();           // the layer is finished
  void PlayCastShipSysZhanKai();           // she was begun
  void PlayCastshipSuccess(std::uint32_t systemId);
  void UpdateRandomParticle();   // once a frame: what isn't finished sparkles now and then
  bool IsFading() const { return mFading && !mFading->IsOver(); }

 private:
  class CastShipSystemItem : public GUIGridCell {
   public:
    void Show(const StdCastsys& row, const CastShipRecord& ship);
    void PlayXiaoshi();
    void PlayZhanKai();
    void EndXiaoshi();
    void Flash(const Node& effect);
    int GetCastsysStaus() const { return mCastSystatus; }
    std::uint32_t Id() const { return mId; }
    Node mCastShipingSuccess{this, "CastShipingSuccess"}, mRandom{this, "Random"};

   private:
    void ShowValues(const StdCastsys& row, const Ref<PROTO_SOCIAL_CASTSHIP::TCastsys>& info);
    void Fade(float from, float to, float delay);
    void OnClickItem();

    Child<Label> mName{this, "Name"}, mMyProgressValue{this, "MyProgressValue"},
        mOtherProgressValue{this, "OtherProgressValue"};
    Child<Label> mProgressLabel{this, "ProgressLabel", "ID_CastshipSystemProgress"},
        mFinishLabel{this, "FinishLabel", "ID_CastShipSystemFinish"},
        mNotStartLabel{this, "NotStartLabel", "ID_CastShipSystemNotStart"};
    Child<Sprite> mSystemBG{this, "SystemBG"}, mBGLine{this, "BGLine"}, mAllProgress{this, "Allground"},
        mMyProgress{this, "MyProgress"};
    Child<Texture> mSystemIcon{this, "SystemIcon"};
    Child<TweenAlpha> mFade{this, "."};
    Node mCastShiping{this, "CastShiping"}, mCastShipFinish{this, "CastShipFinish"},
        mCastShipNotStart{this, "CastShipNotStart"}, mXiaoshi{this, "Xiaoshi"}, mZhanKai{this, "ZhanKai"};
    Click mClick{this, ".", &CastShipSystemItem::OnClickItem};
    std::uint32_t mId = 0;
    int mCastSystatus = 0;
  };

  void Draw();
  void ShowProgress(const StdCastship& row);
  Routine FadeLayer();

  GUIGrid<CastShipSystemItem> mItems{this, "Systems", "SystemItem"};
  Child<ProgressBar> mAllProgressBar{this, "AllProgressBar"};
  Child<Label> mAllProgressLabel{this, "AllProgressLabel", "ID_CastshipSystemProgress"},
      mAllProgressValue{this, "AllProgressValue"};
  Child<Sprite> mScale1{this, "Scale1"}, mScale2{this, "Scale2"};
  CastShipRecord mShip;
  std::optional<Routine> mFading;
  float mSparkleIn = 6;   // seconds
};
