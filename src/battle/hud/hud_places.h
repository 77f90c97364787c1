// Where the battle's screen has its panels, sights and keys: what floats over the sea keeps clear of them.
#pragma once
#include "engine/scene/scene_object.h"
#include "engine/widgets/widget.h"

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

 private:
  using Nodes = List<Weak<SceneObject>>;
  List<Bounds> PlacesOf(const Nodes& nodes) const;   // of those that are seen
  Nodes mPanels, mSights, mKeys, mInstruments;
  List<Bounds> mPanelPlaces, mSightPlaces, mKeyPlaces, mInstrumentPlaces;
  float mUpdateTime = 0;   // until the keys are looked at again
};
