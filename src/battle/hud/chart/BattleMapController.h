// Where the battle tells the sea chart what to show. It may be told before the chart is there: that waits.
#pragma once
#include "battle/hud/chart/ChartMarks.h"

class ActorController;
class BattleMapLogic;
class ShipMapItem;
namespace PROTO_ARENA_LOGIC {
struct TSM_INIT_FLAG;
struct TSM_INIT_FLAG_MULTISTAGE;
}

class BattleMapController {
 public:
  static BattleMapController& MapInstance();
  static void ClearMapController();   // the chart has ended; the next battle begins with nothing
  Weak<BattleMapLogic> MapUILogic() const { return mMapLogic; }
  void SetBattleMapLogic(BattleMapLogic& screen);   // the first one stays

  void AddController(ActorController& actor);
  List<Weak<ActorController>> TakeActors() { return std::exchange(mActors, {}); }   // that came since the last time

  // Other things. ChartMarks.h lists them.
  void ShowMark(ChartMark kind, int unit, const ChartPlace& place);   // also moves it
  void ResizeMark(ChartMark kind, int unit, float radius);
  void HideMark(ChartMark kind, int unit);
  void FollowMark(ChartMark kind, ActorController& craft, bool show);
  void ShowWaitingMarks();   // once there is a chart

  // On the mark of a ship: effects by name, and where a skill of the player's own will strike.
  void ShowShipEffect(const ActorController& actor, const std::string& effect);
  void HideShipEffect(const ActorController& actor, const std::string& effect);
  void SetAimCrossVisable(const ActorController& actor, bool visible);
  void SetAimCircleVisable(const ActorController& actor, bool visible);
  void SetAimTargetSize(const ActorController& actor, float size);
  bool GetAimTargetVisable(const ActorController& actor) const;

  const List<Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG>>& Flags() const { return mFlags; }
  const List<Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG_MULTISTAGE>>& FlagsMultistage() const { return mFlagsMultistage; }
  void AddBattleFlag(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG>& flag);
  void AddBattleFlagMultistage(const Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG_MULTISTAGE>& flag);

 private:
  struct WaitingMark {
    ChartMark kind;
    int unit;
    ChartPlace place;
  };
  WaitingMark* Waiting(ChartMark kind, int unit);
  ChartMarks* Marks() const;                                 // none: there is no chart yet
  ShipMapItem* ItemOf(const ActorController& actor) const;   // none: she isn't on the chart
  List<Weak<ActorController>> mActors;
  List<Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG>> mFlags;
  List<Ref<PROTO_ARENA_LOGIC::TSM_INIT_FLAG_MULTISTAGE>> mFlagsMultistage;
  List<WaitingMark> mWaiting;
  List<std::pair<ChartMark, Weak<ActorController>>> mWaitingCraft;
  Weak<BattleMapLogic> mMapLogic;
};
