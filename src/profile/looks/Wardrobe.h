// What all wardrobes share: a button that does what it says, and a clock for what is lent.
#pragma once
#include "ui/framework/screen.h"

class Wardrobe : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnUpdate() override;

 protected:
  // What the button says, and what a touch does then; without an action it can't be pressed.
  void Offer(const Click& button, const std::string& caption, std::function<void()> action = {});
  void OnUse();
  virtual void ShowTime() {}                       // each second
  static std::string TimeLeft(std::int64_t end);   // by the server's clock; 0: for ever

 private:
  std::function<void()> mAction;
  std::int64_t mSecond = 0;
};
