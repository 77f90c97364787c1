// Keeps a count within what there is.
#include "ui/common/purchases/CountChoice.h"

#include "engine/lang/parse.h"

void CountChoice::Init() {
  mInput->onLeave += {this, &CountChoice::OnLeave};
  mInput->onChange += {this, &CountChoice::OnType};
}

void CountChoice::Choose(std::int64_t count) {
  mInput->SetQuietly(ToText(std::clamp<std::int64_t>(count, 1, mMost)));
  onChange();
}
void CountChoice::Offer(int count, int most) {
  mMost = std::max(most, 1);
  Choose(count);
}

// Held for a second, a button steps in every frame, and half a second later by one more each time.
int CountChoice::Step(const HeldButton& button) const {
  if (mStepsOnly) return button.HeldSeconds() < 1;
  return 1 + std::max(int((button.HeldSeconds() - 1) / 0.5f), 0);
}
void CountChoice::OnAdd() { Choose(Count() + Step(mAddButton)); }
void CountChoice::OnDis() { Choose(Count() - Step(mDisButton)); }

// A price follows each letter.
void CountChoice::OnType() { ParseOrZero<std::int64_t>(mInput->Value()) > mMost ? Choose(mMost) : onChange(); }

// What is no number stands for all.
int CountChoice::Count() const {
  std::int64_t typed = mMost;
  TryParse(mInput->Value(), typed);
  return int(std::clamp<std::int64_t>(typed < 0 ? -typed : typed, 1, mMost));
}
