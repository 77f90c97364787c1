// Where the battle's screen has its panels, sights and keys, and what floats over the sea: that keeps clear of them and
// of all that comes before it.
#pragma once
#include "engine/scene/scene_object.h"
#include "engine/widgets/widget.h"

enum class Floating { ShipBars, Flags, Aircraft, HitArrow, EnemyArrows, Numbers };   // the first ones choose first

class HudPlaces : public Component {
 public:
  static HudPlaces& Around(const SceneObject& part);   // of the screen that this is a part of
  void Awake() override;
  void Update() override;
  void AddPanels(const SceneObject& screen);                    // what stands on a panel that came later
  const List<Bounds>& Panels() const { return mPanelPlaces; }   // they would cover what lies below them
  const List<Bounds>& Sights() const { return mSightPlaces; }   // nothing may cover them
  const List<Bounds>& Keys() const { return mKeyPlaces; }       // the player's, at the lower corners, and instruments
  const List<Bounds>& Instruments() const { return mInstrumentPlaces; }   // how fast she is, how whole, how long down
  const List<Bounds>& Of(Floating kind) const { return mFloating[int(kind)]; }
  void Float(Floating kind, List<Bounds> places) { mFloating[int(kind)] = std::move(places); }
  List<Bounds> TakenFor(Floating kind) const;   // by sights, keys and what comes before it; panels are in the way, too
  // How far out on its way from the middle to the rim an arrow has room: 1, or less; 0: there is none. It goes there
  // from where it was, and jumps over others.
  float PartForArrow(Floating kind, glm::vec2 middle, glm::vec2 rim, float size, float was);

 private:
  using Nodes = List<Weak<SceneObject>>;
  List<Bounds> PlacesOf(const Nodes& nodes) const;   // of those that are seen
  Nodes mPanels, mSights, mKeys, mInstruments;
  List<Bounds> mPanelPlaces, mSightPlaces, mKeyPlaces, mInstrumentPlaces;
  List<Bounds> mFloating[int(Floating::Numbers) + 1];
  float mUpdateTime = 0;   // until the keys are looked at again
};
