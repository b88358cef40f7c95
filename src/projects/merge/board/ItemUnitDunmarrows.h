#pragma once

#include "ui/lists/ListItem.h"
#include "world/input/DraggableObjectType.h"
#include "world/input/IDraggableObject.h"
#include "world/input/IDroppableObject.h"

namespace engine {
class Button;
class Canvas;
class Group;
class Image;
class ParticleSystem;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSlot;
class RateUsHelperDunmarrows;
class ReferenceUnit;
enum class UnitState : int32_t;

// The unit in a slot of the board, or the closed box in which it came. It is dragged to another place, and
// merges with an equal unit that is dropped on it.
class ItemUnitDunmarrows : public ListItem, public virtual IDraggableObject, public virtual IDroppableObject {
 public:
  Ref<engine::Image> caseImage;
  Ref<engine::Image> caseShade;  // where the box will land, until it has
  Ref<engine::Image> icon0;
  Ref<engine::Image> icon1;  // on the same spot; during a merge the two part and meet again
  Ref<engine::TextGraphic> level;
  Ref<engine::Transform> levelHolder;
  Ref<engine::Button> mainButton;
  Ref<engine::Button> returnButton;  // back from the track
  Ref<engine::Group> group;
  Ref<engine::Sprite> caseUsual;
  Ref<engine::Sprite> caseShop;
  Ref<engine::Sprite> caseGold;
  Ref<engine::Canvas> caseCanvas;  // a box falls in front of everything and lands in the layer of its row
  Ref<engine::Transform> effectParent;
  Ref<RateUsHelperDunmarrows> rateUsHelper;
  int32_t soundMerge = 1, effectMerge = 1;
  int32_t effectMergeHighlighter = 13;  // goes on while an equal unit is dragged
  int32_t soundOpenCase = 5, effectOpenCase = 5;
  int32_t soundLandingCase = 8, effectLandingCase = 8;
  int32_t soundReturnUnit = 9;
  int32_t soundPutUnitToWay = 2;
  int32_t soundStartUnitDrag = 13;
  int32_t soundSwapUnits = 13;

  // Takes the drawing order and the slot.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnit; }
  // The slot has changed, but not its kind of unit.
  virtual void UpdateInfo();
  Morvik::DataSlot* DataSlot() const { return dataSlot_; }
  // The kind that it shows.
  const std::string& UnitId() const { return unitId_; }
  // The drawing order of its row.
  void SetLayer(int32_t layer);
  // The track has accepted it.
  void PutIntoWay();

  // For the events of its template.
  void OnStartDrag();
  void OnEndDrag();
  void OnDrop();
  void OnPointerClick(int32_t button);
  void OnPointerDown(int32_t button);
  void OnPointerUp(int32_t button);
  void OnReturnClick();

  void DestroySelf() override;
  // Before what they move is gone.
  virtual void StopTweens();
  std::string Icon() override;
  engine::Sprite* Sprite() override;
  DraggableObjectType Type() override { return DraggableObjectType::Unit; }
  void OnStartDragObject() override;
  void OnEndDragObject() override;
  void OnDropObject(IDraggableObject* draggableObject) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenDisabled() override;
  void WhenDestroyed() override;

  // Where things begin that come down from the sky, above their own place.
  static constexpr engine::Vector3 fall = {0, 2400, 0};

  Ref<Morvik::DataSlot> dataSlot_;
  std::string unitId_;

 private:
  bool IsIn(UnitState state) const;
  ReferenceUnit* Unit() const;

  void Fall();
  void OnLanding();
  void MakeHighlighter();
  void OnSetDraggable(IDraggableObject* draggableObject);

  void Swap(Morvik::DataSlot* other);
  void Merge(Morvik::DataSlot* other);
  // Until then the dragged unit exists only here, so whatever ends the animation early calls it too.
  void CompleteMerge();
  void OnMerge(ReferenceUnit* nextUnit);
  void Announce(ReferenceUnit* nextUnit);
  void OnMergeAnimated();

  int64_t currentLevel_ = 0;
  int32_t caseLayer_ = 2;
  bool landed_ = false;
  bool isMerging_ = false;
  std::string merged_;           // the kind of the dragged unit, while it merges
  Ref<ReferenceUnit> nextUnit_;  // and what comes of it
  Ref<engine::ParticleSystem> highlighter_;
};

}  // namespace Morvik
