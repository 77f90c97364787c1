// The newer cells of an item: a rich one with marks and up to five grounds, and a lean one. Fragments `Item2023` and
// `Item2025`.
#pragma once
#include "ui/cells/ItemCell.h"

struct Common2023ItemData {
  std::uint32_t ItemId = 0, ItemCount = 0;
};

namespace UIUtil2023 {
// The sprite of a ground by quality. Scale 1 to 3: small, middle, large; 4, 5: large and small, in the style of 2025.
std::string GetItemBG(int quality, int scale);
}

class Common2023Item : public ItemCell {
 public:
  Common2023Item();
  void Init() override;
  virtual void UpdateData(std::uint32_t id, const std::string& count, int index = 0);   // leaves the marks
  void SetItemName(const std::string& key);

  // Marks, hidden until they are asked for: it can be claimed, it is locked, it is out of reach.
  void SetCanReward(bool active) { sprCanReward.SetActive(active); }
  void SetLock(bool active) { sprStatusLock.SetActive(active); }
  void SetGray(bool active) { sprSetGray.SetActive(active); }
  // What a screen's own template has besides; nothing happens when it hasn't.
  void SetOtherSprite(const std::string& name, const std::string& spriteName);
  void SetOtherLabel(const std::string& name, const std::string& desc);
  void SetOtherActive(const std::string& name, bool active);

  const Child<Texture>& TxtIcon() const { return mIcon; }
  const Child<Label>& LblName() const { return mName; }

 private:
  Child<Sprite> sprBgLittle{this, "sprBgLittle?"}, sprBgLittle2025{this, "sprBgLittle2025?"},
      sprBgMiddle{this, "sprBgMiddle?"}, sprBgBig{this, "sprBgBig?"}, sprBgBig2025{this, "sprBgBig2025?"};
  Child<Sprite> sprQualityBG{this, "sprQualityBG?"}, sprShipType{this, "sprShipType?"};
  Node sprStatusLock{this, "sprStatusLock?"}, sprCanReward{this, "sprCanReward?"}, sprSetGray{this, "sprSetGray?"};
};

class Common2025Item : public ItemCell {
 public:
  Common2025Item();
  virtual void UpdateData(std::uint32_t id, const std::string& count, int index = 0);
  const Child<Texture>& TxtIcon() const { return mIcon; }

 private:
  Child<Sprite> sprQualityBG{this, "sprQualityBG?"};
};
