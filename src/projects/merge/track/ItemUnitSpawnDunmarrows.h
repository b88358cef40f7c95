#pragma once

#include "ui/lists/ListItem.h"
#include "world/input/DraggableObjectType.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Image;
class ParticleSystem;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSlot;
class PanelTrack;
class Way;
class Waypoint;

// A unit that runs laps on the track. Each time it reaches a Finish or a Start, its slot is paid what it has
// earned since the last time.
class ItemUnitSpawnDunmarrows : public ListItem, public virtual IDroppableObject {
 public:
  Ref<engine::Image>
      icon;  // its picture, which looks to the left; half its width is how near it goes to a point
  Ref<engine::TextGraphic> level;
  float speed = 100;  // units of the canvas a second, for a unit with the speed 1
  int32_t soundGetEarningOnWay = 3;
  int32_t effectGetEarningOnWay = 3;
  int32_t effectTrail = 9;
  int32_t effectPutUnitToWay = 2;
  float delayMovement = 0.15f;   // seconds before it sets off
  Ref<engine::Transform> cargo;  // shown on the way to the right

  // Takes the way, the track, the slot and whether the track is being built after the start: then nothing is
  // played.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitSpawn; }
  DraggableObjectType Type() const { return DraggableObjectType::Unit; }
  Morvik::DataSlot* DataSlot() const { return dataSlot_; }

  // For the pointer events of its template.
  void OnAccelerate();
  void OnDrop();
  void OnReturnClick();
  void OnPointerClick();
  void OnPointerDown();
  void OnPointerUp();
  // It counts as dropped on the track.
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  float HalfWidth() const;
  void MakeEffects(bool isPutOn);
  void GoTo(Waypoint* waypoint);
  void Reach(Waypoint* waypoint);
  void GetEarning();
  // Turns it towards its point.
  void Swap();

  Link<Waypoint> currentWaypoint_;
  Link<Morvik::Way> way_;
  Link<Morvik::DataSlot> dataSlot_;
  Ref<engine::ParticleSystem> getEarningParticles_;
  Link<PanelTrack> panel_;
};

}  // namespace Morvik
