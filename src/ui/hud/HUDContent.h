// Markers over a map or a 3D scene, one for each thing in view; what leaves the view gives its marker to another.
//   SLGHUDContent<int, GridMarker> mGrids{this, "GridMarker"};      // copies that node; GridMarker is a HUDItem
//   if (GridMarker* marker = mGrids.UpdateHUDPos(gridId, place)) marker->mName->text = …;
#pragma once
#include "ui/framework/gui_grid.h"

class Camera;
using HUDItem = GUIGridCell;   // what markers derive from

// Where a point of the 3D scene appears on the interface, for displays that float over ships. Behind the camera: far
// out of view.
glm::vec3 PlaceInView(const Camera& camera, glm::vec3 point);

class AnyMarkers : public NodeMember {
 protected:
  AnyMarkers(MemberOwner* owner, const char* path) : NodeMember(owner, path, nullptr) {}
  ~AnyMarkers();
  std::unique_ptr<GUIGridCell> Take();
  void PutBack(std::unique_ptr<GUIGridCell> marker);
  static bool IsInView(const GUIGridCell& marker);

 private:
  virtual std::unique_ptr<GUIGridCell> NewMarker() const = 0;
  void Find(MemberOwner& owner, List<std::string>& missing) override;
  MemberOwner* mOwner = nullptr;
  List<std::unique_ptr<GUIGridCell>> mPool;
};

template <class Key, class Marker>
class SLGHUDContent : public AnyMarkers {
 public:
  SLGHUDContent(MemberOwner* owner, const char* path) : AnyMarkers(owner, path) {}

  // Moves it to a place in the world of its panel. None: that is out of view.
  Marker* UpdateHUDPos(const Key& key, glm::vec3 place) {
    auto& marker = mShown[key];
    if (!marker) marker = Take();
    marker->GetGameObject()->SetWorldPosition(place);
    if (IsInView(*marker)) return GetHudItem(key);
    Remove(key);
    return nullptr;
  }
  Marker* GetHudItem(const Key& key) {   // none: it isn't shown
    auto* marker = mShown.TryGet(key);
    return marker ? static_cast<Marker*>(marker->get()) : nullptr;
  }
  void Remove(const Key& key) {
    auto* marker = mShown.TryGet(key);
    if (!marker) return;
    PutBack(std::move(*marker));
    mShown.Remove(key);
  }
  void KeepOnly(auto isWanted) {
    List<Key> gone;
    for (auto& [key, marker] : mShown)
      if (!isWanted(key)) gone.push_back(key);
    for (const Key& key : gone) Remove(key);
  }
  void UpdateHUDVisable() {   // after the view has moved: takes back what is no longer in it
    KeepOnly([this](const Key& key) { return IsInView(*mShown[key]); });
  }
  void Clear() {
    while (mShown.Count()) Remove((*mShown.begin()).first);
  }

 private:
  std::unique_ptr<GUIGridCell> NewMarker() const override { return MakeAs<GUIGridCell, Marker>(); }
  Dict<Key, std::unique_ptr<GUIGridCell>> mShown;
};
