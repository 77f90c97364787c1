// The three lines that toasts slide up on, and the queue before them.
#pragma once
#include "core/doors/toasts.h"
#include "ui/framework/screen.h"

class ToastUILogic : public Screen {
 public:
  ToastUILogic();
  bool IsHidePreUI() const override { return false; }
  bool IsBaseUI() const override { return true; }
  void OnUpdate() override;
  void Add(const ToastData& toast);
  bool IsBusy() const;

  bool mIsPauseToast = false;
  PauseType pauseType = PauseType::NoPause;
  List<ToastData> mToastDatas;   // those that wait

 private:
  struct ToastItem : GUIGridCell {
    void Init() override;
    void InitToast(const ToastData& data);
    void ShowText();
    void ToastFinished();
    void HurryUp();

    Child<Label> mDescLabel{this, "Description"}, mFlowerOrEggNum{this, "FlowerOrEggNum"};
    Child<Sprite> mMsgBg{this, "Background"}, mFlowerOrEgg{this, "FlowerOrEgg"}, mFlowerOrEggBg{this, "FlowerOrEggBg"};
    glm::vec3 mStart{0};
    ToastData mData;
    double mBeganAt = 0;
  };
  bool IsHeld() const;
  bool IsAddedToAnother(const ToastData& toast);
  void KeepAway();
  float TextBetween(float low, float high) const;
  Slot<ToastItem> mToasts[3]{{this, "Toast1"}, {this, "Toast2"}, {this, "Toast3"}};
  bool IsSpeedUp = false;
  double mLastTime = -1;   // when the last line began to slide
  float mLastSlide = 1;    // how long it does, in seconds
};
