// The sea behind the draw of fish: they swim about, a harpoon turns after the nearest, and each hit brings a prize up.
//   auto& sea = SmallGameFishing2DShow::In(*mTexGame);
//   sea.Init();                                            // while the draw's screen is open; Stop() when it closes
//   sea.ShowMeiRenYu(isBigRewardLeft);
//   co_await sea.PlayTenDraw(hasBigReward, [this](glm::vec2 place) { return PlayDropItem(place); });
#pragma once
#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"

class SmallGameFishing2DShow : public Component {
 public:
  // A prize leaves the water there: a point of the screen, as the interface counts. The draw ends when all have
  // arrived.
  using Drop = std::function<Routine(glm::vec2 place)>;

  static SmallGameFishing2DShow& In(SceneObject& place);   // made when it is first asked for; one for each place
  void Init();
  void Stop();                       // shots that are under way bring nothing any more
  void ShowMeiRenYu(bool isShown);   // the mermaid stands for the big reward
  Routine PlayOneDraw(bool isBigReward, Drop drop);
  Routine PlayTenDraw(bool isBigReward, Drop drop);
  Routine PlayHundredDraw(bool isBigReward, Drop drop);

  void Update() override;
  int FishCount() const { return int(mFish.size()); }

 private:
  void Bind();
  struct Fish {
    Weak<SceneObject> object;
    float speed = 0, wave = 0, frequency = 0, swum = 0, fright = 0, stunned = -1;   // stunned: seconds since it was hit
    bool isToTheRight = true;
  };
  struct Bullet {
    Weak<SceneObject> object;
    glm::vec2 direction{0, 1};
    float flown = 0;
    bool isBigReward = false, isOver = false;
    std::optional<glm::vec2> end;   // where its prize comes up; none: the scene has stopped
  };
  void AddFish(bool isThere);   // or it comes in from a side
  void Swim(Fish& fish);
  void Strike(Fish& fish);
  void Fly(Bullet& bullet);
  void End(Bullet& bullet, std::optional<glm::vec2> place);
  std::shared_ptr<Fish> Nearest() const;
  void Aim();
  void Recoil(float strength);
  std::shared_ptr<Bullet> Fire(const SceneObject& from, const SceneObject* target, bool isBigReward);
  Routine Follow(std::shared_ptr<Bullet> bullet, Drop drop);
  Routine WaitForAll(List<Routine> drops);
  glm::vec2 OnScreen(glm::vec2 place) const;   // from the swim area
  Weak<SceneObject> Part(const char* name) const;

  glm::vec2 mHalf{0};   // of the swim area
  Weak<SceneObject> mRound, mMuzzle, mMermaid, mBullet;
  List<Weak<SceneObject>> mKinds;
  List<std::shared_ptr<Fish>> mFish;
  List<std::shared_ptr<Bullet>> mBullets;
  bool mIsRunning = false, mAims = true;
};
